/*
 * Tests the windows that keep the registers, by clicking and typing as a user would and then
 * comparing boxes, focus, messages and stored rows. A Desk supplies the database, the user's
 * rights and the answer to questions, and a Screen drives one window on it. Reading
 * desk.messages() also empties it, so a test reads it, sometimes for nothing, before the step
 * whose messages it wants to see alone. The first tests walk through what the registers share, by
 * button roles where names differ; the later ones take searches, typed codes and the peculiarities
 * of single windows.
 */
#include "desk.h"
#include "refusals.h"

#include "platform/controls/button.h"
#include "platform/controls/resultlist.h"
#include "registers/agreements.h"
#include "registers/cardinterest.h"
#include "registers/costcentres.h"
#include "registers/insurers.h"
#include "registers/services.h"

#include <QApplication>
#include <QTest>

#include <gtest/gtest.h>

namespace
{

// The windows' own spelling, without the tilde; the comparison is exact.
const QStringList noRow = {"ATENÇÃO: NAO HA REGISTROS CADASTRADOS"};

// Gives each form type a plain function of the same signature, so that a table of cases can hold
// it as a pointer.
template <class Form> Screen opened(Desk &desk)
{
    return desk.open<Form>();
}

// Lets one test drive windows whose buttons have different names. The first button with the role
// is taken; a missing one throws, which fails the test instead of passing over the step.
Screen &clickRole(Screen &form, const QString &role)
{
    for (const Button *button : form.window()->findChildren<Button *>())
        if (button->role() == role)
            return form.click(button->objectName());
    throw std::runtime_error("no button to " + role.toStdString());
}

} // namespace

// The whole life of the smallest register: what holds here holds for all of them.
TEST(Registers, CostCentresAreKept)
{
    Desk desk;
    Screen form = desk.open<Form91>();
    EXPECT_TRUE(desk.hub->isBlocked());
    EXPECT_EQ(form.focus(), "Text2");

    // A new database has the cost centres on which the program itself books.
    EXPECT_TEXT(texts(form.click("Command3D11"), {"Text1", "Text2"}), "4|PAGTO DE PEÇAS/SERVIÇOS");
    // The codes jump from 4 to 8, so a move looks for the next row there is and doesn't count up
    // by one.
    EXPECT_TEXT(texts(form.click("Command3D13"), {"Text1", "Text2"}), "8|RECEBIMENTO DE CLIENTES");
    desk.run("DELETE FROM CUSTOS");
    form.click("Command3D15").click("Command3D13");
    EXPECT_EQ(desk.messages(), noRow);
    // Blanks alone don't fill a required box.
    form.type("Text2", "  ").click("Command3D17");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - CENTRO DE CUSTO"});

    for (const char *name : {"OFICINA", "PINTURA", "FROTA"})
        form.type("Text2", name).click("Command3D17");
    // The three get 9, 10 and 11: numbering goes on after the 8 that was deleted, although the
    // table was empty.
    EXPECT_EQ(desk.messages().last(), "Inclusão: Centro de Custo Cadastrado com Código: 11");
    EXPECT_EQ(form.text("Text2"), "");

    // After an addition the new row is the current one.
    form.click("Command3D13");
    // FROTA, added last, is current, so there is nothing after it, and one step back is PINTURA
    // with code 10.
    EXPECT_EQ(desk.messages(), noRow);
    form.click("Command3D10");
    EXPECT_EQ(form.text("Text1") + form.text("Text2"), "10PINTURA");

    // A row is on the screen, so saving changes row 10 in place and, unlike an addition, says
    // nothing.
    form.type("Text2", "FUNILARIA").click("Command3D17");
    EXPECT_EQ(desk.value("SELECT group_concat(XCONTA) FROM CUSTOS"), "OFICINA,FUNILARIA,FROTA");
    EXPECT_TRUE(desk.messages().isEmpty());

    // A row deleted leaves a gap from which the moves go on.
    form.click("Command3D11").click("Command3D13");
    EXPECT_TRUE(form.isEnabled("Command3D16"));
    desk.answer = false;
    form.click("Command3D16");
    // A refused question keeps all three rows, but the window no longer offers the deletion until
    // a row is fetched again.
    EXPECT_FALSE(form.isEnabled("Command3D16"));
    EXPECT_EQ(desk.value("SELECT count(*) FROM CUSTOS"), "3");
    desk.answer = true;
    // Row 10 is deleted, and the next move starts from its code and reaches 11.
    form.click("Command3D11").click("Command3D13").click("Command3D16").click("Command3D13");
    EXPECT_EQ(form.text("Text2"), "FROTA");

    form.click("Command3D14");
    EXPECT_FALSE(form.isOpen());
    EXPECT_FALSE(desk.hub->isBlocked());
}

// Where the registers differ from each other.
TEST(Registers, EachHasItsOwnTextsAndCursorPlaces)
{
    // One box that must be filled: a text that satisfies it, and the name by which the complaint
    // calls it when it is empty.
    struct Required {
        QString box, text, missing;
    };
    // The required boxes stand in the order in which the window checks them. An empty added means
    // that the window stores a new row without a message; quietAtEnds, that a move beyond the last
    // row says nothing.
    const struct {
        Screen (*open)(Desk &);
        QString table;
        QList<Required> required;
        QString added, afterSave, afterDelete;
        bool quietAtEnds = false;
    } registers[] = {
        {opened<Form93>,
         "LINHA",
         {{"Text2", "FREIOS", "NOME"}},
         "Linha Cadastrada com Código: 1",
         "Text2",
         "Text2"},
        {opened<Form3>,
         "SERVIÇOS",
         {{"Text1", "A1", "CÓDIGO"}, {"Text4", "120013100", "NCS"}, {"Text13", "REVISAO", "NOME DO SERVIÇO"}},
         "Serviço Cadastrado com Código: A1",
         "Text13",
         "Text1"},
        {opened<Form10>,
         "CIAS",
         {{"Text2", "SEGURA", "NOME"}, {"Text1", "77", "CÓDIGO DA SUSEP"}},
         "",
         "Text1",
         "Text1",
         true},
        {opened<Form37>,
         "JUROS",
         {{"Combo4", "CARNET", "FORMA DE PAGAMENTO"}},
         "Forma de Pagamento cadastrada com código: 1",
         "Combo4",
         "Combo4"},
        {opened<Form22>,
         "CONVENIOS",
         {{"Text2", "FROTA SUL", "NOME"}},
         "Convênio Cadastrado com Código: 1",
         "Text2",
         "Text1",
         true},
    };
    for (const auto &kind : registers) {
        SCOPED_TRACE(kind.table.toStdString());
        // A new database for each register, so that the first row gets code 1 and no rights are
        // left over from the turn before.
        Desk desk;
        Screen form = kind.open(desk);
        const auto count = [&] { return desk.value("SELECT count(*) FROM \"" + kind.table + '"'); };
        // On an empty register even the windows that are quiet at their ends must speak.
        clickRole(form, "next");
        EXPECT_EQ(desk.messages(), noRow);
        // Each save stops at the first box still empty. For CIAS the first asks for NOME and puts
        // the cursor in Text2; once that is filled, the second asks for the code in Text1.
        for (const Required &required : kind.required) {
            clickRole(form, "save");
            EXPECT_EQ(desk.messages().last(), "ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - " + required.missing);
            EXPECT_EQ(form.focus(), required.box);
            form.type(required.box, required.text);
        }
        desk.brumela.NIVELACESSO = "LORD";
        clickRole(form, "save");
        EXPECT_EQ(desk.messages().last(), onlyConsults);
        EXPECT_EQ(count(), "0");
        // The refused save left the entry on the screen, so the same click now stores it with
        // nothing typed again.
        desk.brumela.NIVELACESSO = "MANTRA";
        clickRole(form, "save");
        // The whole list is compared, so a window without an added text must have said nothing at
        // all.
        EXPECT_EQ(desk.messages(),
                  kind.added.isEmpty() ? QStringList() : QStringList{"Inclusão: " + kind.added});
        EXPECT_EQ(form.focus(), kind.afterSave);

        clickRole(form, "last");
        clickRole(form, "next");
        EXPECT_EQ(desk.messages(), kind.quietAtEnds ? QStringList() : noRow);
        // A move that finds no further row must leave the current one in its boxes.
        EXPECT_EQ(form.text(kind.required.last().box), kind.required.last().text);
        desk.brumela.NIVELACESSO = "LORD";
        clickRole(form, "delete");
        EXPECT_EQ(desk.messages(), QStringList{onlyConsults});
        desk.brumela.NIVELACESSO = "MANTRA";
        // No answer is set here: the desk says yes to the question unless a test tells it
        // otherwise.
        clickRole(form, "delete");
        EXPECT_EQ(count(), "0");
        EXPECT_EQ(form.focus(), kind.afterDelete);
    }
}

TEST(Registers, ARowThatAnotherDeskDeletedIsKeptOnTheScreen)
{
    Desk desk;
    desk.run("INSERT INTO CUSTOS VALUES (1, 'OFICINA')");
    Screen form = desk.open<Form91>();
    form.click("Command3D11").type("Text2", "FUNILARIA");
    desk.run("DELETE FROM CUSTOS WHERE XCONTA = 'OFICINA'");
    const QString question =
        "ATENÇÃO!: ESTE REGISTRO FOI EXCLUÍDO POR OUTRA ESTAÇÃO! DESEJA INCLUÍ-LO NOVAMENTE?";
    desk.answer = false;
    // Saved twice to show that a no settles nothing: the entry stays and the question comes again.
    form.click("Command3D17").click("Command3D17");
    EXPECT_EQ(desk.messages(), QStringList({question, question}));
    EXPECT_EQ(form.text("Text2"), "FUNILARIA");
    // These two are the cost centres that a new database brings along.
    EXPECT_EQ(desk.value("SELECT count(*) FROM CUSTOS"), "2");
    desk.answer = true;
    form.click("Command3D17");
    // The row comes back as a new one, with code 9 after the built-in 8, and not under its old
    // code 1.
    EXPECT_EQ(desk.messages(), QStringList({question, "Inclusão: Centro de Custo Cadastrado com Código: 9"}));
}

TEST(Registers, SearchesFindByCodeAndByAPieceOfTheName)
{
    Desk desk;
    // Two rows share a name and the codes are out of order, so the test can tell sorting by name
    // from sorting by code, and the chosen row from its namesake.
    desk.run(
        "INSERT INTO CIAS (CODIGO, NOME, META) VALUES (30, 'PORTO ALTO', 1234.5), (20, 'ALTO MAR', NULL), "
        "(10, 'PORTO ALTO', NULL), (40, 'VALE', NULL)");
    Screen form = desk.open<Form10>();
    const auto *list = form.find<ResultList>("List1");

    // Small letters find capitals, and the piece may stand anywhere in the name: three of the four
    // rows match.
    form.type("Text2", "alto").click("Command3D15");
    EXPECT_EQ(list->count(), 3);
    EXPECT_EQ(list->text(0), "ALTO MAR");
    form.window()->resize(1000, 700);
    // The list follows the frame through resize events, which have to be delivered before the
    // sizes are compared.
    QApplication::processEvents();
    EXPECT_EQ(list->size(), form.find("Frame3D2")->size());
    EXPECT_EQ(form.text("Text1"), "10"); // the last row found is shown while the user chooses
    form.choose("List1", "PORTO ALTO");
    // Row 10 was on the screen and has the same name, so only the code and the META of 1234.5
    // prove that the pick fetched row 30.
    EXPECT_EQ(form.text("Text1") + ' ' + form.text("MaskEdBox11"), "30 1234,5");
    EXPECT_FALSE(form.isVisible("List1"));

    // A name typed over a row is searched for, although the row's code is still there.
    form.type("Text2", "VALE").click("Command3D15").choose("List1", "VALE");
    EXPECT_EQ(form.text("Text1"), "40");

    // A typed code counts before the name. A search that finds nothing takes the former row off the screen.
    form.type("Text1", "99").type("Text2", "VALE").click("Command3D15");
    // The search by code writes NAO and the one by name, below, NÃO. The spelling tells which of
    // the two ran.
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: CIA NAO ENCONTRADA"});
    EXPECT_EQ(form.text("Text1") + form.text("Text2"), "99");
    EXPECT_FALSE(form.isEnabled("Command3D16"));

    // But what the user had begun to enter stays.
    form.type("Text1", "").type("Text2", "NOVA").type("Text3", "ANA").click("Command3D15");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: CIA NÃO ENCONTRADA"});
    EXPECT_EQ(form.text("Text2") + form.text("Text3"), "NOVAANA");
    // Here a single blank is a piece to search for and not an empty box. It finds ALTO MAR and
    // both PORTO ALTO, but not VALE.
    form.type("Text2", " ").click("Command3D15");
    EXPECT_EQ(list->count(), 3);
    form.click("Command3D1").click("Command3D15");
    EXPECT_FALSE(form.isVisible("List1"));
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: INFORME O CODIGO OU PEDAÇOS DO NOME"});
    EXPECT_EQ(form.focus(), "Text2"); // Enter would only ask again
}

// What was typed to search for is no change of the row that is still shown. When nothing is found, the row
// goes, or what is typed next would be stored over it.
TEST(Registers, ASearchRenamesNothing)
{
    Desk desk;
    desk.run("INSERT INTO \"SERVIÇOS\" (CODIGO, NOME, NCS) VALUES ('1', 'PINTURA', '120013100')");
    desk.run("INSERT INTO PECAS (CODIGO, NOME, CODFOR) VALUES ('1', 'FILTRO', 'W7')");
    // The rows are filled in far enough for a save to pass the checks of required boxes; otherwise
    // the silence expected below would prove nothing.
    desk.run(
        "INSERT INTO CLIENTES (NOME, CPF, PESSOA, TIPO, TIPOC, CEP, ENDERECO, NUMERO, CIDADE, UF, CODIBGE, "
        "TELEFONE, CONTATO) VALUES ('ANA', '0', 'Física', 'Final', 3, '0', 'R', '1', 'SANTOS', 'SP', "
        "'3548500', "
        "'1', 'BIA')");
    desk.run(
        "INSERT INTO CTASPAGAR (CREDOR, NOMECREDOR, TIPO, BANCO, CONTA, VENCIMENTO, VALORR, CHEQUE) VALUES "
        "(1, 'ANA', 'C', 'B', '1', '2025-01-01', 10, '7701')");
    desk.run("INSERT INTO XANCOS (XCONTA) VALUES ('1')");
    const struct {
        QString window, box, button, piece, table, column;
    } searches[] = {{"Form3", "Text13", "Command3D15", "PIN", "\"SERVIÇOS\"", "NOME"},
                    {"Form9", "Text30", "Command3D1", "FIL", "PECAS", "NOME"},
                    {"Form9", "Text30", "Command3D13", "FIL", "PECAS", "NOME"},
                    {"Form9", "Text39", "Command3D4", "W7", "PECAS", "CODFOR"},
                    {"Form4", "Text6", "Command3D3", "B", "CLIENTES", "CONTATO"},
                    {"Form13", "Text17", "Command3D7", "77", "CTASPAGAR", "CHEQUE"}};
    // Each window goes through two rounds: a piece that finds the row, with the list dismissed,
    // and then a text that finds nothing.
    for (const auto &[window, box, button, piece, table, column] : searches) {
        SCOPED_TRACE((window + ' ' + column).toStdString());
        const QString before = desk.value("SELECT " + column + " FROM " + table);
        Screen form = desk.open(window);
        clickRole(form, "first");
        form.type(box, piece).click(button).press(Qt::Key_Escape);
        // Escape chooses nothing, so the box must go back from the piece to the stored text before
        // anything is saved.
        EXPECT_EQ(form.text(box), before);
        desk.messages();
        clickRole(form, "save");
        EXPECT_EQ(desk.messages(), QStringList());

        clickRole(form, "first");
        form.type(box, "XYZ").click(button);
        // The text stays as the start of a new entry, while the row it was typed over is gone from
        // the screen.
        EXPECT_EQ(form.text(box), "XYZ");
        desk.messages();
        clickRole(form, "save");
        // The complaint about another, now empty, box shows that the save took XYZ for a new entry
        // and not for a change of the row.
        EXPECT_EQ(desk.messages().filter("PREENCHIMENTO").size(), 1);
        EXPECT_EQ(desk.value("SELECT " + column + " FROM " + table), before);
        if (window == "Form3") { // what wasn't found by its name is looked for by its code
            EXPECT_EQ(form.type("Text1", "1").press(Qt::Key_Tab).text(box), before);
        }
        form.closeFrame();
    }
}

TEST(Registers, ANameTypedBesideTheListOfASearchIsStored)
{
    Desk desk;
    desk.run("INSERT INTO \"SERVIÇOS\" (CODIGO, NOME, NCS) VALUES ('1', 'PINTURA', '120013100')");
    desk.run("INSERT INTO PECAS (CODIGO, NOME) VALUES ('1', 'PINO')");
    const struct {
        QString window, box, button, table;
    } searches[] = {{"Form3", "Text13", "Command3D15", "\"SERVIÇOS\""},
                    {"Form9", "Text30", "Command3D1", "PECAS"}};
    for (const auto &[window, box, button, table] : searches) {
        Screen form = desk.open(window);
        clickRole(form, "first");
        // The second text is typed while the list is open. It is a real new name, unlike the piece
        // before it, and must not be put back to the stored one when the list goes.
        form.type(box, "PIN").click(button).type(box, "POLIMENTO");
        clickRole(form, "save"); // puts the list away
        EXPECT_EQ(form.text(box), "POLIMENTO");
        clickRole(form, "save");
        EXPECT_EQ(desk.value("SELECT NOME FROM " + table), "POLIMENTO");
        form.closeFrame();
    }
}

TEST(Registers, ACodeTypedOverARowMeansTheOtherRow)
{
    Desk desk;
    for (const QString &sql : QStringList{
             "CLIENTES (CODIGO, NOME) VALUES (1, 'ANA'), (2, 'BRUNO')",
             "CREDOR (CODIGO, NOME) VALUES (1, 'ANA'), (2, 'BRUNO')",
             "MECANICO (CODIGO, NOME) VALUES (1, 'ANA'), (2, 'BRUNO')",
             "VENDEDOR (CODIGO, NOME) VALUES (1, 'ANA'), (2, 'BRUNO')",
             "CIAS (CODIGO, NOME) VALUES (1, 'ANA'), (2, 'BRUNO')",
             "CONVENIOS (CODCON, NOMECON) VALUES (1, 'ANA'), (2, 'BRUNO')",
             "XANCOS (XCONPG, XCONTA) VALUES (1, 'ANA'), (2, 'BRUNO')",
             "CTASPAGAR (CODIGO, NOMECREDOR, TIPO, BANCO, CONTA, VENCIMENTO, VALORR) VALUES "
             "(1, 'ANA', 'C', 'B', '1', '2025-01-01', 10), (2, 'BRUNO', 'C', 'B', '1', '2025-02-01', 20)"})
        desk.run("INSERT INTO " + sql);
    const struct {
        QString window, name, notFound;
    } registers[] = {{"Form4", "Text2", "CLIENTE NAO ENCONTRADO"},
                     {"Form5", "Text2", "FORNECEDOR/CREDOR NÃO ENCONTRADO"},
                     {"Form6", "Text2", "MECANICO NAO ENCONTRADO"},
                     {"Form8", "Text2", "VENDEDOR NÃO ENCONTRADO"},
                     {"Form10", "Text2", "CIA NAO ENCONTRADA"},
                     {"Form12", "Text2", {}},
                     {"Form13", "Combo2", "MOVIMENTO NAO ENCONTRADO"},
                     {"Form22", "Text2", "CONVÊNIO NAO ENCONTRADO"}};
    for (const auto &[window, name, notFound] : registers)
        for (const QString &button : QStringList{"save", "delete"}) {
            SCOPED_TRACE((window + ' ' + button).toStdString());
            Screen form = desk.open(window);
            // SQLite's total_changes() counts the rows written on the connection so far. If it is
            // the same at the end, nothing was inserted, changed or deleted, which comparing names
            // could miss.
            const QString before = desk.value("SELECT total_changes()");
            clickRole(form, "first");
            // The key must replace the 1 that is in the box, since 12 or 21 would find no row. The
            // button then shows Bruno and does nothing else, because the user has not yet seen the
            // row that would be hit.
            clickRole(form.click("Text1").press(Qt::Key_2), button);
            EXPECT_EQ(form.text(name), "BRUNO");

            // Now a code that doesn't exist: the click is refused and Ana's row is shown again, so
            // that the code and the name on the screen belong together.
            clickRole(form, "first");
            form.type("Text1", "77");
            if (window != "Form10" || button == "delete") { // an insurer may get a new code
                clickRole(form, button);
                EXPECT_EQ(desk.messages(),
                          notFound.isEmpty() ? QStringList() : QStringList{"ATENÇÃO!: " + notFound});
                EXPECT_EQ(form.text(name), "ANA");
            }
            EXPECT_EQ(desk.value("SELECT total_changes()"), before);
            form.closeFrame();
        }
}

TEST(Registers, ANewEntryTypedOverARowLeavesIt)
{
    // Rows are written as code|name, and typed is in the order of the keystrokes, since a code
    // typed before or after the name must come to the same. Form12 numbers its rows itself: 77 is
    // typed, but 2 is stored. When two codes are typed, the last counts, 14 and not 12.
    const struct {
        QString window, table, row;
        QList<std::pair<QString, QString>> typed;
        QString stored;
    } cases[] = {
        // another code and another name
        {"Form3", "SERVIÇOS", "120|ALINHAMETO", {{"Text1", "13"}, {"Text13", "PINTURA"}}, "13|PINTURA"},
        {"Form3", "SERVIÇOS", "120|ALINHAMETO", {{"Text13", "PINTURA"}, {"Text1", "13"}}, "13|PINTURA"},
        {"Form10", "CIAS", "20|SEGURA", {{"Text1", "21"}, {"Text2", "FIRME"}}, "21|FIRME"},
        {"Form12", "XANCOS", "1|CAIXA", {{"Text1", "77"}, {"Text2", "COFRE"}}, "2|COFRE"},
        // a piece of the code that shows the row
        {"Form3", "SERVIÇOS", "120|ALINHAMETO", {{"Text1", "12"}, {"Text13", "PINTURA"}}, "12|PINTURA"},
        {"Form3", "SERVIÇOS", "120|ALINHAMETO", {{"Text13", "PINTURA"}, {"Text1", "12"}}, "12|PINTURA"},
        {"Form3",
         "SERVIÇOS",
         "120|TROCA PNEU 1",
         {{"Text1", "12"}, {"Text13", "TROCA PNEU 2"}},
         "12|TROCA PNEU 2"},
        {"Form3",
         "SERVIÇOS",
         "120|ALINHAMETO",
         {{"Text1", "12"}, {"Text13", "BALANCEAMENTO"}, {"Text1", "14"}},
         "14|BALANCEAMENTO"},
        // corrections
        {"Form3",
         "SERVIÇOS",
         "120|ALINHAMETO",
         {{"Text1", "12"}, {"Text13", "ALINHAMENTO"}},
         "120|ALINHAMENTO"},
        {"Form3", "SERVIÇOS", "120|ALINHAMETO", {{"Text13", "PINTURA"}}, "120|PINTURA"},
        {"Form3", "SERVIÇOS", "120|ALINHAMETO", {{"Text1", "13"}}, "13|ALINHAMETO"},
        {"Form10", "CIAS", "20|SEGURA", {{"Text1", "21"}}, "21|SEGURA"},
        {"Form12", "XANCOS", "1|CAIXA", {{"Text2", "COFRE"}}, "1|COFRE"},
    };
    for (const auto &[window, table, row, typed, stored] : cases) {
        SCOPED_TRACE((window + ' ' + stored).toStdString());
        Desk desk;
        const QString columns = window == "Form12" ? "XCONPG, XCONTA" : "CODIGO, NOME";
        // Everything before the first bar is the code and the rest is the name, which may contain
        // blanks.
        desk.run("INSERT INTO \"" + table + "\" (" + columns + ") VALUES (?, ?)",
                 {row.section('|', 0, 0), row.section('|', 1)});
        // The window demands an NCS, without which the save would stop before the point of this
        // test.
        if (window == "Form3")
            desk.run("UPDATE \"SERVIÇOS\" SET NCS = '120013100'");
        Screen form = desk.open(window);
        clickRole(form, "first");
        // Leaving the box by Tab sets off the look-up, so that a typed 12 can bring up row 120
        // before the name is entered.
        for (const auto &[box, text] : typed)
            form.type(box, text).press(Qt::Key_Tab);
        // New means that several boxes were typed and the code isn't the row's. The bar matters:
        // 120|ALINHAMETO starts with 12 but not with 12|, so 12|PINTURA is new. A changed code
        // alone, 120 to 13, only renumbers the row.
        const bool isNew = typed.size() > 1 && !row.startsWith(stored.section('|', 0, 0) + '|');
        desk.answer = isNew; // asked only when a piece of a code had shown the row
        clickRole(form, "save");
        // The columns become CODIGO || '|' || NOME, so a new entry gives both rows, such as
        // 120|ALINHAMETO 13|PINTURA, and a correction a single one. The copy is needed because
        // replace() changes its string in place.
        EXPECT_EQ(desk.value("SELECT group_concat(" + QString(columns).replace(", ", " || '|' || ") +
                             ", ' ') FROM \"" + table + '"'),
                  isNew ? row + ' ' + stored : stored);
        EXPECT_EQ(form.text("Text1"), "");
    }
}

TEST(Registers, ASecondClickOnlyMoves)
{
    Desk desk;
    desk.run("INSERT INTO CIAS (CODIGO, NOME) VALUES (10, 'ALFA'), (20, 'BETA'), (30, 'GAMA')");
    Screen form = desk.open<Form10>();
    const auto doubleClick = [&](const QString &button) {
        const QWidget *control = form.find(button);
        // The clicks go to the window and not to the button, so the second one hits whatever lies
        // at that point by then, as it does with a real mouse.
        QTest::mouseDClick(form.window()->windowHandle(), Qt::LeftButton, {},
                           control->mapTo(form.window(), control->rect().center()));
        QApplication::processEvents();
    };
    doubleClick("Command3D13");
    EXPECT_EQ(form.text("Text2"), "GAMA");
    form.click("Command3D1").type("Text2", "A");
    // The first click opens the list. The second must neither choose a row nor search again, so
    // that Return still finds the list and takes its first entry.
    doubleClick("Command3D15");
    form.press(Qt::Key_Return);
    EXPECT_EQ(form.text("Text2"), "ALFA");
    form.type("Text3", "ANA");
    // A second save would meet the emptied window and complain of a required box; the empty list
    // of messages below rules that out.
    doubleClick("Command3D17");
    EXPECT_EQ(desk.value("SELECT CONTATO FROM CIAS"), "ANA");
    EXPECT_EQ(form.focus(), "Text1");
    EXPECT_TRUE(desk.messages().isEmpty());
}

// The list lies over a tick box, which must not take the second click.
TEST(Services, ADoubleClickOnlyPicks)
{
    Desk desk;
    // Five equal names give the list enough lines to reach down over the tick box.
    for (const char *code : {"1", "2", "3", "4", "5"})
        desk.run("INSERT INTO \"SERVIÇOS\" (CODIGO, NOME, TER) VALUES (?, 'OLEO', 'N')", {code});
    Screen form = desk.open<Form3>();
    form.type("Text13", "OLEO").click("Command3D15");
    const QWidget *tick = form.find("Check3D1");
    // Near the left edge, where the tick itself is, so that a click that got through would really
    // change it.
    const QPoint place = tick->mapTo(form.window(), QPoint(8, tick->height() / 2));
    QTest::mouseDClick(form.window()->windowHandle(), Qt::LeftButton, {}, place);
    EXPECT_FALSE(form.isVisible("List1"));
    // The first click did pick a service, since there is now one to delete.
    EXPECT_TRUE(form.isEnabled("Command3D16"));
    EXPECT_EQ(form.text("Check3D1"), "N");
    EXPECT_EQ(form.focus(), "Text13");
}

TEST(Services, ATypedCodeShowsItsService)
{
    Desk desk;
    desk.run(
        "INSERT INTO \"SERVIÇOS\" (CODIGO, NOME, NCS, CUSTO) VALUES ('110', 'FREIOS', '120013100', 12.5), "
        "('10', 'OLEO', '120013100', NULL)");
    Screen form = desk.open<Form3>();
    // The cases build on each other: 777 finds nothing and therefore keeps FREIOS from the case
    // before.
    const struct {
        const char *typed, *name, *code;
    } cases[] = {{"10", "OLEO", "10"},      // a whole code before a piece of another
                 {"11", "FREIOS", "110"},   // a piece of a code
                 {"777", "FREIOS", "777"}}; // no such code: the shown service may get a new code
    for (const auto &wanted : cases) {
        // The look-up happens when the cursor leaves the code box, here for the name.
        form.type("Text1", wanted.typed).enter("Text13");
        EXPECT_EQ(form.text("Text13"), wanted.name) << wanted.typed;
        EXPECT_EQ(form.text("Text1"), wanted.code) << wanted.typed;
    }
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: SERVIÇO NÃO ENCONTRADO"});

    // Passing through the code box leaves what was typed elsewhere; an emptied cost stays as stored.
    form.type("Text1", "110").type("Text13", "FREIOS E DISCOS").type("MaskEdBox2", "").enter("Text1");
    // The save compares three things at once: the new name, the cost of 12.5 kept although its box
    // was emptied, and today's date in ATUALIZA. A NULL in any of them would make the whole result
    // NULL.
    form.click("Command3D17");
    EXPECT_EQ(desk.value("SELECT NOME || CUSTO || ATUALIZA FROM \"SERVIÇOS\" WHERE CODIGO = '110'"),
              "FREIOS E DISCOS12.5" + QDate::currentDate().toString(Qt::ISODate));

    // The service that appears is not the one that the click was meant for.
    form.type("Text1", "10").click("Command3D17");
    // The save was clicked with FREIOS on the screen and 10 just typed, so the click only brings
    // up OLEO.
    EXPECT_EQ(form.text("Text13"), "OLEO");
    form.click("Command3D4");

    // A code typed last doesn't replace the new service; the database refuses it.
    form.type("Text13", "PINTURA").type("Text4", "120013100").type("Text1", "10").click("Command3D17");
    // With no row on the screen, the typed 10 is the code of an addition. The entry stays, so the
    // user can correct the code alone.
    EXPECT_EQ(desk.messages(), QStringList{"CODIGO JÁ EXISTENTE, TENTE NOVAMENTE!: 3022"});
    EXPECT_EQ(form.text("Text13"), "PINTURA");
}

TEST(Services, GatesComeInTheirOrder)
{
    Desk desk;
    desk.run("INSERT INTO \"SERVIÇOS\" (CODIGO, NOME, NCS) VALUES ('10', 'OLEO', '120013100')");
    Screen form = desk.open<Form3>();
    form.click("Command3D11");
    desk.brumela.NIVELACESSO = "LORD";
    form.click("Command3D17").click("Command3D16").click("Command3D1");
    // No flag is withdrawn yet, so these refusals come from the level alone.
    EXPECT_EQ(desk.messages(), (QStringList{onlyConsults, onlyConsults, refusedLevel}));
    for (const char *flag : {"ACS", "ECS", "PCS", "CCS"})
        desk.brumela.PERMISSOES[flag] = "N";
    form.click("Command3D17").click("Command3D16").click("Command3D1").click("Command3D15");
    // With both against the user, the text shows which is checked first: the level for the save,
    // the flag for the deletion and for Command3D1.
    EXPECT_EQ(desk.messages(), (QStringList{onlyConsults, refusedFlag, refusedFlag, refusedFlag}));
}

TEST(Services, CodesAndDescriptionsOfTheNbsCompleteEachOther)
{
    Desk desk;
    // The table has rows of its own, which would also match the short pieces of codes used below.
    desk.brumela.BDFISCAL->execute("DELETE FROM NCM");
    desk.brumela.BDFISCAL->execute(
        "INSERT INTO NCM (CODIGO_NCM, DESCRICAO_NCM, TABELA) VALUES ('8708', 'PECA', 0), "
        "('1201', 'CONSERTO', 1), ('1202', 'CONSERTO', 1), ('120', 'LAVAGEM', 1)");
    Screen form = desk.open<Form3>();
    EXPECT_EQ(form.find<QComboBox>("Combo2")->count(), 3);
    // A null description leaves the combo as it is. A whole code goes before a piece, so 120 is
    // LAVAGEM although 1201 contains it; a description chosen afterwards overrules the code, and
    // CONSERTO then gives 1201, the first of its two.
    const struct {
        const char *code, *description, *wantedCode, *wantedDescription;
    } cases[] = {{"1202", nullptr, "1202", "CONSERTO"}, // 1201 has the same description
                 {"02", nullptr, "1202", "CONSERTO"},     {"120", nullptr, "120", "LAVAGEM"},
                 {"120", "CONSERTO", "1201", "CONSERTO"}, {"87", nullptr, "8708", "PECA"},
                 {"", "LAVAGEM", "120", "LAVAGEM"}};
    for (const auto &nbs : cases) {
        form.type("Text4", nbs.code).enter("Combo2");
        if (nbs.description)
            form.type("Combo2", nbs.description);
        // Leaving the combo completes the pair from the description, as leaving Text4 did from the
        // code.
        form.enter("Text3");
        EXPECT_EQ(form.text("Text4"), nbs.wantedCode);
        EXPECT_EQ(form.text("Combo2"), nbs.wantedDescription);
    }
    EXPECT_TRUE(desk.messages().isEmpty());
    form.type("Text4", "999").enter("Text3");
    // A wrong code sends the cursor back to its box. With both boxes empty the same message comes,
    // but the cursor may go on, or the user could not leave.
    EXPECT_EQ(form.focus(), "Text4");
    form.type("Text4", "").type("Combo2", "").enter("Text3");
    EXPECT_EQ(desk.messages(), QStringList(2, "ATENÇÃO!: NCS NÃO ENCONTRADO"));
    EXPECT_EQ(form.focus(), "Text3");
}

TEST(CardInterest, EachPaymentFormHasOneRow)
{
    Desk desk;
    Screen form = desk.open<Form37>();
    form.type("Combo4", "CARNET").type("MaskEdBox1", "2,5").click("Command3D17");
    form.type("Combo4", "CHEQUES").type("MaskEdBox10", "dez").click("Command3D17");
    // A rate that is no number stops the save, and the typed form stays for the next attempt.
    EXPECT_EQ(desk.messages().last(), QString("ATENÇÃO!: VALOR INVALIDO"));
    form.type("MaskEdBox10", "10").click("Command3D17").click("Command3D12");
    // Rates left empty are stored as 0.0. The 2.5 of CARNET doesn't show up in the second row, so
    // the first save had emptied the boxes.
    EXPECT_EQ(desk.value("SELECT group_concat(PAR1 || '/' || PAR2 || '/' || PAR10, ' ') FROM JUROS"),
              "2.5/0.0/0.0 0.0/0.0/10.0");
    desk.messages();

    const QStringList twice = {"ATENÇÃO: VOCÊ JÁ INCLUI ESTÁ FORMA DE PAGAMENTO!"};
    // Capitals make no difference to whether a payment form is already there.
    form.type("Combo4", "carnet").click("Command3D17");
    EXPECT_EQ(desk.messages(), twice);
    form.click("Command3D15").type("Combo4", "CARNET").click("Command3D17");
    EXPECT_EQ(desk.messages(), twice);
    EXPECT_EQ(form.text("Combo4"), "CARNET");
}

TEST(Agreements, TheStateIsKeptAndClearedWithTheScreen)
{
    Desk desk;
    Screen form = desk.open<Form22>();
    form.type("Text2", "FROTA NORTE").choose("Combo3", "PB").click("Command3D17");
    // Joining with NULL would give NULL, so the bar in the result proves that the untouched e-mail
    // is stored as an empty text.
    EXPECT_EQ(desk.value("SELECT ESTADOCON || '|' || EMAILCON FROM CONVENIOS"), "PB|");
    EXPECT_EQ(form.text("Combo3"), "");
    form.type("Text2", "NORTE").click("Command3D15").choose("List1", "FROTA NORTE");
    // The combo was empty after the save, so PB can only have come from the stored row.
    EXPECT_EQ(form.text("Combo3"), "PB");
}
