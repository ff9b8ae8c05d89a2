/*
 * Drives the order windows Form81, Form82 and Form11 as a user would, by keys, typed boxes and
 * clicks, and then compares what reached the database, the messages, the printouts and the boxes
 * themselves. GoogleTest builds the fixture anew for each test, so a test starts from the rows
 * inserted in the constructor plus its own changes. A typical test opens a window with open() or
 * showing(), acts on the returned Screen, and reads the outcome through said() and stored(). Where
 * a test loops over cases, the database carries over from one case to the next, so the loop has to
 * reset whatever rows the cases depend on.
 */
#include "desk.h"
#include "refusals.h"

#include "platform/database/database.h"
#include "platform/database/values.h"

#include <gtest/gtest.h>

namespace
{

// Controls are addressed by name, and these names mean the same action in each order window that
// the tests use them in. That is what lets one loop run over several windows.
const QString save = "Command3D6", clear = "Command3D2", reopen = "Command3D27", receipt = "Command3D37",
              addLine = "Command3D17", changeLine = "Command3D18", excludeLine = "Command3D19";
// The share is the percentage of the first instalment. The later box holds the amount of an
// instalment after the first, or of the single one: 100 in three parts at 50% less 10 gives 45 and
// then 22,5 there, while one instalment gives 100.
const QString closingDate = "MaskEdBox5", total = "MaskEdBox12", share = "MaskEdBox22", later = "MaskEdBox15",
              lineTotal = "MaskEdBox17";
// Amounts of the first three instalments, in order. A box beyond the chosen count reads empty, as
// with two instalments in the take-back test.
const QStringList values = {"MaskEdBox36", "MaskEdBox35", "MaskEdBox34"};
// Compared as a whole, so title, colon and accents must match what the window reports.
const QString leftOpen = "ATENÇÃO: GRAVADA EM ABERTO: FALTA A DATA DE FECHAMENTO";

// Order 1 comes from the order screen, is open and holds two filters for 100.
class QuickOrders : public testing::Test
{
protected:
    // The codes that the tests use follow the order of insertion. DITO is salesperson 3 but
    // mechanic 2, and BETO has no mechanic of his name, so a code taken from the wrong register
    // shows up in the results.
    QuickOrders()
    {
        desk.run(
            "INSERT INTO CLIENTES (NOME, NIVEL, CPF, BLOQUEIO) VALUES ('ANA SOUZA', 2, '52998224725', 'S')");
        desk.run("INSERT INTO VENDEDOR (NOME) VALUES ('BETO'), (NULL), ('DITO')");
        desk.run("INSERT INTO MECANICO (NOME) VALUES ('CARLOS'), ('DITO')");
        // F1 costs 50, but 45 for a customer of level 2 such as ANA SOUZA, so the price tells
        // which level was applied. V1 has no price for that level and stays at 20. The stock of 1
        // for V1 lets a sale bring it exactly to 0.
        desk.run("INSERT INTO PECAS (CODIGO, NOME, CODFOR, ESTOQUE, PRVENDA, NV2, PRCUSTO, ICM) VALUES "
                 "('F1', 'FILTRO DE ÓLEO', 'W7', 10, 50, 45, 30, 18), ('V1', 'VELA (JOGO)', NULL, 1, 20, "
                 "NULL, 8, NULL)");
        desk.run("INSERT INTO \"SERVIÇOS\" (CODIGO, NOME, HORAS, VALOR, CUSTO, ISS, COMISS) VALUES "
                 "('T1', 'TROCA DE FILTRO', 1.5, 80, 20, 5, 10)");
        // The line below has a unit cost of 25 and a commission of 3, unlike the 30 in the
        // register of parts. A test can therefore tell a value kept from the order from one
        // fetched anew. GARANTIA, KM and QUEIXA2 are there to prove that a window leaves them
        // alone.
        desk.run(
            "INSERT INTO OS (OS, GENERO, TIPO, CLIENTE, NOMECLIENTE, NIVEL, PLACA, VEICULO, KM, AR, QUEIXA2, "
            "VLRPECAS, TOTAL, DESCP) VALUES ('120251', 'O', 'GARANTIA', 1, 'ANA SOUZA', 2, 'ABC1D23', 'GOL', "
            "'45000', 'S', 'RUÍDO', 100, 100, 50)");
        desk.run(
            "INSERT INTO ITEMOS (CODIGO, ITEM, TIPO, CODDESC, DESCRICAO, QTD, VLRUNI, VLRTOT, CUSUNI, "
            "CUSTOT, "
            "CODMEC, NOMMEC, COMISS) VALUES (1, 1, 'P', 'F1', 'FILTRO', 2, 50, 100, 25, 50, 1, 'CARLOS', 3)");
    }

    Screen open(const QString &window) { return desk.open(window, {.MODO = 1}); }
    // Leaving the code box with Tab is what loads order 1; typing the number alone is not relied
    // on here.
    Screen showing(const QString &window) { return open(window).type("Text1", "1").press(Qt::Key_Tab); }
    // Runs one query per column, so an aggregate such as count(*) can stand beside a plain column
    // without affecting it. The second argument is pasted behind FROM and may carry WHERE or ORDER
    // BY; with ORDER BY ITEM DESC the newest line is read.
    QString stored(const QStringList &columns, const QString &from)
    {
        QStringList cells;
        for (const QString &column : columns)
            cells.append(desk.value("SELECT " + column + " FROM " + from));
        return cells.join('|');
    }
    // Reading also empties the list, so a result holds just what was reported since the last call.
    // A bare said() in a test throws away messages that would otherwise spoil the next comparison.
    QString said() { return desk.messages().join(" / "); }

    Desk desk;
};

} // namespace

TEST_F(QuickOrders, ASaleOfTwoPartsGoesToItsPaperAndReceiptByKeyboard)
{
    Screen form = open("Form81");
    // Types into whatever box has the focus and moves on with Tab. The sale below thus also checks
    // the tab order: a box put in between would receive the wrong text.
    const auto type = [&](const QString &text) { form.type(form.focus(), text).press(Qt::Key_Tab); };
    EXPECT_LE(form.window()->width(), 1270);
    EXPECT_LE(form.window()->height(), 700);
    EXPECT_FALSE(form.isVisible(reopen) || form.isVisible("Text14") || form.isVisible("Combo3"));

    form.press(Qt::Key_F2);
    EXPECT_TEXT(said(), "ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - NOME");
    type("ana souza"); // the counter does not ask whether she is blocked
    type("1");
    form.press(Qt::Key_Tab).press(Qt::Key_Space);
    EXPECT_TEXT(said(), "Inclusão: Orçamento Cadastrado com Código: 2 / ATENÇÃO: Você deseja incluir Ítens?");
    // The order number is the month without a leading zero, the year and then the code: order 2 in
    // January 2025 would be 120252.
    const QString number = QDate::currentDate().toString("Myyyy") + "2";
    EXPECT_EQ(texts(form, {"Text2", "Text4", "Combo1", "Text12"}), number + "|1|BETO|0");

    type("filtro de óleo");
    form.press(Qt::Key_Tab);
    type("2");
    form.press(Qt::Key_F6);
    form.type(form.focus(), "vela (").press(Qt::Key_Down);
    form.press(Qt::Key_F6).press(Qt::Key_F7).press(Qt::Key_Tab);
    // Two filters at the level 2 price of 45 make 90, and the vela adds 20, hence 110. The closing
    // date was not typed; passing its box with Tab proposed today.
    EXPECT_EQ(texts(form, {total, closingDate}), "110|" + dateText(QDate::currentDate()));
    form.click("Command3D21").press(Qt::Key_Escape).press(Qt::Key_F2);
    EXPECT_TEXT(said() + form.text("Text1"), "");
    EXPECT_TEXT(stored({"GENERO", "TIPO", "NIVEL", "PLACA", "AR", "CUSTO", "STA1"}, "OS WHERE CODIGO = 2"),
                "O|VENDA BALCÃO|2| |N|0|0");
    // The closing took 2 of 10 filters and the only vela out of stock.
    EXPECT_TEXT(stored({"group_concat(ESTOQUE)"}, "PECAS"), "8.0,0.0");
    EXPECT_EQ(stored({"count(*)", "VALORR", "CENTRO", "DESCRICAO", "FATURA"}, "CTASPAGAR"),
              "1|110|8|REF.: PARC.: 1|" + number);
    EXPECT_TEXT(stored({"NUMSERIE", "CODCLIENTE"}, "GARANTIAS"), "OS2|0");

    form.press(Qt::Key_F8).press(Qt::Key_F10);
    EXPECT_TEXT(form.text("Text49"), "52998224725");
    form.press(Qt::Key_Return);
    EXPECT_TRUE(said().contains("CUPOM GRAVADO"));
    // The receipt has one row for each of the two items, and the amount paid is repeated in them
    // as text with a decimal comma.
    EXPECT_TEXT(stored({"count(*)", "ValorPago"}, "CUPON") + '|' + stored({"NUMERO", "CODCLI"}, "NF"),
                "2|110,00|CF2|0");

    form.press(Qt::Key_F9);
    const QString paper = desk.printouts().join(' ');
    EXPECT_TRUE(paper.startsWith(QString("EMISSÃO DE VENDA BALCÃO")) && paper.contains("VELA (JOGO)"))
        << paper.toStdString();

    form.click(receipt).click("Command3D8");
    EXPECT_FALSE(form.isVisible("Text49"));
}

TEST_F(QuickOrders, AnOrderOfAnotherWindowKeepsWhatHasNoBoxHere)
{
    Screen form = showing("Form81");
    // The changed line becomes 3 x 50 = 150, keeping its own price, while the added filter is
    // priced from the register at 45. Together they make the 195 expected below.
    form.type("Text11", "3").click(changeLine).type("Text10", "F1").click(addLine);
    EXPECT_TEXT(form.text(total), "195"); // at the order's level, without its discount on parts
    form.click(excludeLine).click(save);
    EXPECT_EQ(said(), leftOpen);
    // This window shows no plate, vehicle or kilometres, so saving must leave those columns as
    // they were. The cost of 75 is 3 x 25, the unit cost stored in the line and not the 30 of the
    // register.
    EXPECT_TEXT(stored({"TIPO", "PLACA", "VEICULO", "KM", "AR", "NIVEL", "CUSTO", "TOTAL"}, "OS"),
                "GARANTIA|ABC1D23|GOL|45000|S|2|75|150");
    EXPECT_TRUE(desk.value("SELECT QUEIXA2 FROM OS").startsWith(QString("RUÍDO EXCLUÍDO ÍTEM 2")));
    EXPECT_TEXT(stored({"count(*)", "NOMMEC", "COMISS"}, "ITEMOS"), "1|CARLOS|3");
}

TEST_F(QuickOrders, AServiceNeedsAFitterAndProposesTheAttendant)
{
    // Two names that differ only by the accent become mechanics 3 and 4. The attendant JOAO must
    // find 4, so the lookup may not stop at the first name that matches loosely.
    desk.run("INSERT INTO MECANICO (NOME) VALUES ('JOÃO'), ('JOAO')");
    desk.run("INSERT INTO VENDEDOR (NOME) VALUES ('JOAO')");
    Screen form = open("Form82");
    form.type("Combo2", "DE PASSAGEM").type("Text14", "XYZ9A88").type("Text16", "UNO").click(save);
    said();
    form.type("Text10", "T1").click(addLine);
    EXPECT_TEXT(said(), "ATENÇÃO: SERVIÇO SEM MECÂNICO!");
    form.type("Combo3", "NINGUEM").press(Qt::Key_Tab);
    EXPECT_TEXT(said(), "ATENÇÃO!: MONTADOR NÃO ENCONTRADO");
    form.type("Combo3", "carlos").click(addLine);
    // With no fitter typed, the attendant is proposed and his code is looked up among the
    // mechanics. DITO gives 2 although he is salesperson 3, and BETO, who is no mechanic, gives 0.
    for (const QString &attendant : QStringList{"joao", "dito", "beto"})
        form.type("Combo1", attendant).type("Combo5", "troca de filtro").click(addLine);
    EXPECT_TEXT(stored({"group_concat(NOMMEC || CODMEC)", "MIN(COMISS)"}, "ITEMOS WHERE CODIGO = 2"),
                "CARLOS1,JOAO4,DITO2,BETO0|10");
    // Four services of 1.5 hours give 6 hours. The labour cost is 6 x 20 = 120, and the tax is 5%
    // of 6 x 80 = 480, which is 24.
    EXPECT_TEXT(stored({"TIPO", "PLACA", "CLIENTE", "CUSMAO", "HORAS", "ISS"}, "OS WHERE CODIGO = 2"),
                "VENDA OS|XYZ9A88||120|6|24");
    form.click("Command3D31").click("Command3D1");
    EXPECT_TRUE(form.isVisible("MaskEdBox18"));
    EXPECT_TRUE(desk.printouts().join(' ').contains(QString("ORDEM DE SERVIÇO")));
    // The order is now loaded in the order screen, where a further line must take over BETO with
    // code 0. Code 1 would turn him into CARLOS.
    form.closeFrame();
    form = open("Form11").type("Text1", "2").press(Qt::Key_Tab);
    form.type("Text10", "V1").type("Text52", "22071090").click(addLine);
    EXPECT_TEXT(stored({"NOMMEC || CODMEC"}, "ITEMOS ORDER BY ITEM DESC"), "BETO0"); // mechanic 1 is CARLOS
}

TEST_F(QuickOrders, TheNoteOfADeletedLineIsNoComplaintOnThePaper)
{
    // Reloads order 2 in a fresh window before printing, so the paper shows what was stored and
    // not what the boxes still held.
    const auto paper = [this] {
        Screen form = open("Form82").type("Text1", "2").press(Qt::Key_Tab).click("Command3D1");
        form.closeFrame();
        return desk.printouts().join(' ');
    };
    Screen quick = open("Form82");
    quick.type("Combo2", "DE PASSAGEM").type("Text16", "UNO").click(save);
    quick.type("Text10", "F1").click(addLine).type("Text10", "V1").click(addLine).click(excludeLine);
    quick.closeFrame();
    // The blanks around the note are part of what is stored, and it is this automatic text alone
    // that must not count as a complaint.
    EXPECT_TEXT(stored({"QUEIXA2"}, "OS WHERE CODIGO = 2"), "  EXCLUÍDO ÍTEM 2 ");
    EXPECT_FALSE(paper().contains("Reclamação"));

    // What is told at the order screen later is one, also behind the note.
    Screen form = open("Form11").type("Text1", "2").press(Qt::Key_Tab).enter("Text7");
    // Ctrl+End puts the cursor behind the existing note, so that RUIDO is appended and the note
    // stays in front of it.
    form.press(Qt::Key_End, Qt::ControlModifier).burst("RUIDO");
    form.type("Combo1", "CARLOS").click(save).closeFrame();
    EXPECT_TRUE(paper().contains("Reclamação EXCLUÍDO ÍTEM 2 RUIDO"));
}

// Salesperson 1 and mechanic 1 stand in the same column.
TEST_F(QuickOrders, AnOrderCountsForWhoeverWasEnteredLast)
{
    // Opens the staff window for code 1, asks for its report for January 2025 and tells whether
    // the order's customer is printed. Both windows are closed again, since the function is called
    // repeatedly.
    const auto countsFor = [this](const QString &staff) {
        Screen person = desk.open(staff).type("Text1", "1");
        Screen month = person.click("Command3D1").opened();
        month.type("MaskEdBox1", "012025").click("Command3D2").closeFrame();
        person.closeFrame();
        return desk.printouts().join(' ').contains("ANA SOUZA");
    };
    // The report is limited to a month, so the order has to be opened inside the one that
    // countsFor() asks for.
    desk.run("UPDATE OS SET ABERTURA = '2025-01-02'");
    // Going from one kind of window to the other and back tests the change in both directions.
    // After each save the order must count for one person and no longer for the other, although
    // both have code 1.
    for (const QString &window : QStringList{"Form82", "Form11", "Form82"}) {
        const bool sells = window == "Form82";
        showing(window).type("Combo1", sells ? "BETO" : "CARLOS").click(save).closeFrame();
        EXPECT_EQ(countsFor("Form8"), sells);
        EXPECT_EQ(countsFor("Form6"), !sells);
    }
    showing("Form11").type("Text47", "JOÃO").type("Combo1", "CARLOS").click(save).closeFrame();
    EXPECT_TEXT(stored({"MOTORISTA"}, "OS"), "JOÃO");
}

TEST_F(QuickOrders, AStoredOrderPassesToAnotherCustomerWithHisCodeAndLevel)
{
    // BRUNO becomes customer 2 with level 3 and CARLA customer 3 without a level, which an order
    // has to store as level 1. A name that is not in the register also gets level 1.
    desk.run("INSERT INTO CLIENTES (NOME, NIVEL) VALUES ('BRUNO', 3), ('CARLA', NULL)");
    desk.run("UPDATE CLIENTES SET BLOQUEIO = 'N'");
    const struct {
        QString box, keys, stored; // Tab goes from the code to the name
    } cases[] = {
        {"Text4", "2{F2}", "1|ANA SOUZA|2"}, // the user has yet to see whose code it is
        {"Text4", "2{F2}{F2}", "2|BRUNO|3"},
        {"Text4", "2{Tab}{Tab}{F2}", "2|BRUNO|3"},
        {"Text4", "2{Tab}{Del}{Tab}{F2}", "2|BRUNO|3"},
        {"Text4", "2{Tab}{Shift+Tab}{Del}{Tab}{F2}", "2|BRUNO|3"},
        {"Text4", "2{Tab}PASSANTE{F2}", "|PASSANTE|1"},
        {"Combo2", "bruno{F2}", "2|BRUNO|3"},
        {"Combo2", "BRU{Down}{Return}{Shift+Tab}3{F2}{F2}", "3|CARLA|1"},
        {"Combo2", "PASSANTE{Shift+Tab}0{F2}", "0|PASSANTE|1"},
        {"Combo2", "PASSANTE{Shift+Tab}3{Backspace}{F2}", "|PASSANTE|1"},
    };
    for (const QString &window : QStringList{"Form81", "Form82", "Form11"})
        for (const auto &[box, keys, customer] : cases) {
            // The cases overwrite the customer of the same order, so it goes back to ANA SOUZA
            // before each one. Otherwise a case that stores nothing could pass on the result of
            // the case before it.
            desk.run("UPDATE OS SET CLIENTE = 1, NOMECLIENTE = 'ANA SOUZA', NIVEL = 2, CODMEC = 2, "
                     "MECANICO = 'DITO'");
            Screen form = showing(window).enter(box).burst(keys);
            EXPECT_EQ(stored({"CLIENTE", "NOMECLIENTE", "NIVEL"}, "OS"), customer)
                << (window + ' ' + keys + said()).toStdString();
            form.closeFrame();
        }
}

TEST_F(QuickOrders, TheNextCustomerIsAskedAboutBeforeHeTakesOverAnOrder)
{
    desk.run("INSERT INTO CLIENTES (NOME) VALUES ('BRUNO')");
    desk.run("UPDATE CLIENTES SET BLOQUEIO = 'N'");
    desk.run("UPDATE OS SET CODMEC = 2, MECANICO = 'DITO'");
    // The question comes when another person is named and the plate changes too, or when the order
    // has no plate to compare. One difference alone counts as a correction, and so do a fuller
    // form of the same name and a name given in place of DE PASSAGEM.
    const struct {
        QString stored, name, plate;
        bool asks;
    } cases[] = {
        {"1, 'ANA SOUZA', 'ABC1D23'", "BRUNO", "XYZ0000", true},
        {"1, 'ANA SOUZA', 'ABC1D23'", "DE PASSAGEM", "XYZ0000", true},
        {"1, 'ANA SOUZA', NULL", "BRUNO", "", true},
        {"NULL, 'RUI', 'ABC1D23'", "BRUNO", "XYZ0000", true},
        {"1, 'ANA SOUZA', 'ABC1D23'", "BRUNO", "", false},      // a wrong customer is corrected
        {"1, 'ANA', 'ABC1D23'", "ANA SOUZA", "XYZ0000", false}, // she has another name in the register now
        {"NULL, 'RUI', 'ABC1D23'", "RUI LIMA", "XYZ0000", false},
        {"0, 'DE PASSAGEM', NULL", "BRUNO", "XYZ0000", false}, // he gives his name
        {"1, 'ANA SOUZA', 'ABC1D23'", "", "XYZ0000", false},   // another car of hers
    };
    for (const QString &window : QStringList{"Form81", "Form82", "Form11"})
        for (const auto &[customer, name, plate, asks] : cases) {
            SCOPED_TRACE((window + customer + name + plate).toStdString());
            // SQLite assigns the three columns as one row value, so the text of a case must hold
            // exactly customer code, name and plate, in that order.
            desk.run("UPDATE OS SET (CLIENTE, NOMECLIENTE, PLACA) = (" + customer + ')');
            Screen form = showing(window);
            if (!plate.isEmpty())
                form.type("Text14", plate).press(Qt::Key_Tab);
            if (!name.isEmpty())
                form.type("Combo2", name).press(Qt::Key_Tab);
            // Drops whatever the typing reported, so that the check below sees just the messages
            // of the save.
            said();
            const QString before = stored({"NOMECLIENTE"}, "OS"), after = name.isEmpty() ? before : name;
            // The first save is answered with no. If the question came, the old name must still be
            // stored; for ANA SOUZA to BRUNO that means ANA SOUZA now and BRUNO after the second
            // click. The boxes must keep the typed name meanwhile, because nothing is typed again.
            desk.answer = false;
            form.click(save);
            desk.answer = true;
            EXPECT_EQ(said().contains("TROCAR O CLIENTE?"), asks);
            EXPECT_EQ(stored({"NOMECLIENTE"}, "OS"), asks ? before : after);
            if (asks)
                form.click(save);
            EXPECT_EQ(stored({"NOMECLIENTE"}, "OS"), after);
            form.closeFrame();
        }
}

TEST_F(QuickOrders, ACodeEmptiedBesideAnUntouchedNameIsNoNamesakes)
{
    // Each register now holds the name twice: customers 1 and 2, mechanics 2 and 3, salespeople 3
    // and 5. The order uses the later one, so a lookup by name that takes the first match would
    // store a wrong code.
    desk.run("INSERT INTO CLIENTES (NOME, NIVEL) VALUES ('ANA SOUZA', 3)");
    desk.run("UPDATE CLIENTES SET BLOQUEIO = 'N'");
    desk.run("INSERT INTO MECANICO (NOME) VALUES ('DITO')");
    desk.run("INSERT INTO VENDEDOR (CODIGO, NOME) VALUES (5, 'DITO')");
    for (const QString &window : QStringList{"Form81", "Form82", "Form11"})
        for (const QString &keys :
             QStringList{"{Del}{F2}", "{Del}{Tab}{F2}", "{Del}{Tab}{Tab}{F2}", "{Del}{Tab}{Shift+Tab}{F2}",
                         "{Del}{Tab}{Shift+Tab}{Tab}{F2}"}) {
            // The order screen looks the person up among the mechanics and the other two windows
            // among the salespeople, so the second DITO is 3 in one and 5 in the others.
            const QString staff = window == "Form11" ? "3" : "5";
            desk.run("UPDATE OS SET CLIENTE = 2, NIVEL = 3, MECANICO = 'DITO', CODMEC = " + staff);
            for (const QString &box : QStringList{"Text4", "Text3"})
                showing(window).enter(box).burst(keys).closeFrame();
            EXPECT_EQ(stored({"CLIENTE", "NIVEL", "CODMEC"}, "OS"), "2|3|" + staff)
                << (window + ' ' + keys + said()).toStdString();
        }

    // Neither a refused code comes back, nor one that went because the register lacks the name.
    showing("Form81").enter("Text4").burst("9{Tab}{Del}{F2}").closeFrame();
    EXPECT_EQ(stored({"CLIENTE"}, "OS"), "2");
    desk.run("UPDATE OS SET MECANICO = 'RUI', CODMEC = 1");
    // RUI is in no register, so his name cannot keep code 1. The second save checks that the
    // dropped code is not restored from what the window remembered.
    showing("Form81").enter("Text3").type("Combo1", "RUI").click(save).click(save).closeFrame();
    EXPECT_EQ(stored({"CODMEC"}, "OS"), "");
}

TEST_F(QuickOrders, ACodeEmptiedOnAClosedOrderIsThatOfTheNewNameOnceItIsReopened)
{
    desk.run("INSERT INTO CLIENTES (NOME, NIVEL) VALUES ('BRUNO', 3)");
    desk.run("UPDATE OS SET FECHAMENTO = '2025-01-31'");
    // No save is pressed. Reopening and changing the line must by themselves carry the typed
    // customer into the order, with code 2 looked up for the new name instead of the old code 1.
    showing("Form82").type("Combo2", "BRUNO").type("Text4", "").click(reopen).click(changeLine);
    EXPECT_EQ(stored({"CLIENTE", "NOMECLIENTE"}, "OS"), "2|BRUNO");
}

TEST_F(QuickOrders, WhoMayNotTypeAPriceTypesTheTotalOfOutsourcedWork)
{
    desk.brumela.NIVELACESSO = "ROOKIE";
    Screen form = showing("Form81");
    EXPECT_FALSE(form.isEnabled("MaskEdBox16"));
    // The typed total of a part is computed again.
    form.type("Text10", "V1").type(lineTotal, "7").type("Text11", "2").click(addLine);
    form.type("Combo5", "RETIFICA").click("Option3").type(lineTotal, "200").type("MaskEdBox21", "10");
    form.type("MaskEdBox20", "").click(addLine);
    EXPECT_TEXT(stored({"TIPO", "VLRTOT", "ISS", "NOMMEC"}, "ITEMOS WHERE ITEM = 3"), "T|200|10| ");
    // The three lines are 100 for the filters, 40 for the vela and 200 for the outsourced work.
    EXPECT_TEXT(form.text(total), "340");

    form.click("Command3D16").type("Text11", "2").click(changeLine);
    // The total of outsourced work is agreed as a whole, so doubling the quantity does not make it
    // 400.
    EXPECT_TEXT(stored({"QTD", "VLRTOT", "ISS"}, "ITEMOS WHERE ITEM = 3"), "2|200|10");
    // The first line gets an agreed total of 90, and including it again untouched must not reprice
    // it: 90 + 40 + 200 = 330. Below, a quantity of 3 does reprice it to 3 x 50 = 150, which gives
    // 390.
    form.click("Command3D12").type(lineTotal, "90").click(changeLine).click("Command3D12").click(changeLine);
    EXPECT_TEXT(form.text(total), "330");
    form.click("Command3D12").type("Text11", "3").click(changeLine);
    EXPECT_TEXT(form.text(total), "390");

    form.type(closingDate, "31012025").click(save).press(Qt::Key_F8).click(receipt).press(Qt::Key_Return);
    // The line has quantity 2 but a total of 200 that was never multiplied. The receipt therefore
    // shows it as one piece at 200,00.
    EXPECT_TEXT(stored({"txtQtde", "txtValorUnitario", "ValorAcrescimoDesconto"},
                       "CUPON WHERE txtDescricao = 'RETIFICA'"),
                "1|200,00|0000");
}

TEST_F(QuickOrders, AnotherItemTakesNothingFromTheLineShownBefore)
{
    const QString name = "Combo5", quantity = "Text11", price = "MaskEdBox16";
    // The stored text lists line number, code, description, quantity, total and cost of the newest
    // line. A leading 2 means that a line was added, a leading 1 that the shown line was changed
    // or that nothing was added.
    const struct {
        QList<std::pair<QString, QString>> typed; // over the two filters at 50
        QString button, stored;
    } cases[] = {
        {{{name, "PARAFUSO"}, {price, "2"}}, addLine, "2||PARAFUSO|1|2|0"},
        {{{quantity, "3"}, {name, "PARAFUSO"}, {price, "2"}}, addLine, "2||PARAFUSO|3|6|0"},
        {{{name, "PARAFUSO"}, {lineTotal, "200"}}, addLine, "2||PARAFUSO|1|200|0"},
        {{{name, "VELA (JOGO)"}}, addLine, "2|V1|VELA (JOGO)|1|20|8"},
        {{{"Text36", "X9"}}, addLine, "1|F1|FILTRO|2|100|50"}, // there is nothing to add
        {{}, addLine, "2|F1|FILTRO|2|100|50"},
        // The same name corrects the shown line.
        {{{name, "FILTRO LONGO"}}, changeLine, "1|F1|FILTRO LONGO|2|100|50"},
        {{{quantity, "3"}, {name, "FILTRO LONGO"}, {quantity, "4"}},
         changeLine,
         "1|F1|FILTRO LONGO|4|200|100"},
        {{{name, "FILTRO LONGO"}, {lineTotal, "90"}}, changeLine, "1|F1|FILTRO LONGO|2|90|50"},
    };
    // Some cases type into the price box, which is disabled for ROOKIE.
    desk.brumela.NIVELACESSO = "MAGICA";
    for (const QString &window : QStringList{"Form81", "Form82"})
        for (const auto &[typed, button, wanted] : cases) {
            desk.run("DELETE FROM ITEMOS WHERE ITEM > 1");
            desk.run("UPDATE ITEMOS SET DESCRICAO = 'FILTRO', QTD = 2, VLRTOT = 100, CUSTOT = 50");
            Screen form = showing(window);
            for (const auto &[box, text] : typed)
                form.type(box, text).press(Qt::Key_Tab);
            form.click(button);
            EXPECT_EQ(stored({"ITEM", "CODDESC", "DESCRICAO", "QTD", "VLRTOT", "CUSTOT"},
                             "ITEMOS ORDER BY ITEM DESC"),
                      wanted);
            form.closeFrame();
        }
}

TEST_F(QuickOrders, AnItemThatWasTypedButNotIncludedIsAskedAbout)
{
    const QString asked = "ATENÇÃO: O ÍTEM DIGITADO NÃO FOI INCLUÍDO! CONTINUAR ASSIM MESMO?";
    // What counts is a difference from the shown line, not the typing itself: a quantity of 2 is
    // what the line already has, and an emptied code or name leaves no item to include.
    const struct {
        QList<std::pair<QString, QString>> typed;
        bool asks;
    } cases[] = {
        {{{"Text10", "V1"}, {"Text11", "4"}}, true},
        {{{"Combo5", "RETIFICA"}}, true},
        {{{"Text11", "3"}}, true}, // of the shown line
        {{{lineTotal, "90"}}, true},
        {{{"Text11", "2"}, {"Combo5", ""}}, false},
        {{{"Text10", ""}}, false},
        {{}, false},
    };
    for (const QString &button : {save, QString("Command3D13"), QString("Command3D16")})
        for (const auto &[typed, asks] : cases) {
            SCOPED_TRACE((button + typed.value(0).second).toStdString());
            Screen form = showing("Form81");
            for (const auto &[box, text] : typed)
                form.type(box, text);
            // Moves the focus out of the last typed box first, so that anything its leaving
            // computes is already in the texts taken for comparison.
            form.enter("MaskEdBox14");
            const QString before = texts(form, {"Text1", "Text10", "Text11", lineTotal});
            desk.answer = false;
            form.click(button);
            // Moving back from the only line goes nowhere, so nothing would be lost and no
            // question is due. The boxes must still be unchanged there, just as after a no.
            const bool drops = asks && button != "Command3D13"; // there is no line before the first
            EXPECT_EQ(said().contains(asked), drops);
            EXPECT_TRUE(!asks || texts(form, {"Text1", "Text10", "Text11", lineTotal}) == before);
            desk.answer = true;
            form.closeFrame();
        }
    // An order that is not stored yet can take no item; the answer "no" to its question may drop one.
    Screen form = open("Form81").type("Combo2", "DE PASSAGEM").type("Text10", "V1").click(addLine);
    EXPECT_TEXT(said(), "ATENÇÃO: GRAVE OU ENCONTRE O ORÇAMENTO ANTES DE INCLUIR ÍTENS!");
    desk.answer = false;
    // The order is stored as number 2 before the question about the waiting item comes. The no
    // leaves V1 in its boxes, and F6 can then include it in that order.
    form.press(Qt::Key_F2);
    EXPECT_TRUE(said().endsWith(asked));
    form.press(Qt::Key_F6);
    EXPECT_EQ(stored({"CODDESC"}, "ITEMOS WHERE CODIGO = 2"), "V1");
}

TEST_F(QuickOrders, ChangesAndDeletionsHitTheLineThatTheBoxesName)
{
    desk.run("INSERT INTO PECAS (CODIGO, NOME, PRVENDA) VALUES ('O1', 'OLEO', 30)");
    const QString last = "Command3D16", list = "Command3D21", code = "Text10", name = "Combo5";
    const QString showFirst =
        "ATENÇÃO: MOSTRE PRIMEIRO, ATRAVÉS DAS SETAS, QUAL ÍTEM DEVE SER ALTERADO OU EXCLUÍDO!";
    // The lines are F1, V1 and O1 at the start of each case. A typed item that is on the order
    // decides which line is hit, even over the shown one; an item that is not on it falls back on
    // the shown line, and without one the action is refused.
    const struct {
        QString shows; // before the typing; the boxes are empty after an inclusion
        QList<std::pair<QString, QString>> typed;
        QString button, lines, message;
    } cases[] = {
        {"", {{code, "F1"}, {"Text11", "3"}}, changeLine, "F1 3,V1 1,O1 1", ""},
        {"", {{name, "FILTRO DE ÓLEO"}}, excludeLine, "V1 1,O1 1", ""},
        {"", {}, excludeLine, "F1 2,V1 1", ""},
        {"", {{code, "T1"}}, excludeLine, "F1 2,V1 1,O1 1", showFirst},
        {"", {{code, "T1"}}, changeLine, "F1 2,V1 1,O1 1", showFirst},
        {last, {{code, "F1"}}, excludeLine, "V1 1,O1 1", ""},
        {last, {{code, "T1"}}, changeLine, "F1 2,V1 1,T1 1.5", ""}, // replaces what is shown
        {last, {{name, "OLEO FINO"}}, excludeLine, "F1 2,V1 1", ""},
        {list, {}, excludeLine, "V1 1,O1 1", ""},
        {list, {{"Text11", "3"}}, changeLine, "F1 3,V1 1,O1 1", ""},
    };
    for (const auto &[shows, typed, button, lines, message] : cases) {
        SCOPED_TRACE((shows + typed.value(0).second + button).toStdString());
        desk.run("DELETE FROM ITEMOS");
        desk.run("INSERT INTO ITEMOS (CODIGO, ITEM, TIPO, CODDESC, DESCRICAO, QTD, VLRUNI, VLRTOT) VALUES "
                 "(1, 1, 'P', 'F1', 'FILTRO', 2, 50, 100)");
        Screen form = showing("Form81").type(code, "V1").click(addLine).type(code, "O1").click(addLine);
        if (!shows.isEmpty())
            form.click(shows);
        if (shows == list)
            form.choose("MSFlexGrid2", "FILTRO");
        for (const auto &[box, text] : typed)
            form.type(box, text);
        form.enter("MaskEdBox14");
        said();
        form.click(button);
        EXPECT_EQ(said(), message);
        // The inner query fixes the order in which the lines are joined. Whole quantities come
        // back as 2.0, so the .0 is removed, while the 1.5 hours of the service stay as they are.
        EXPECT_EQ(
            desk.value("SELECT group_concat(CODDESC || ' ' || QTD) FROM (SELECT * FROM ITEMOS ORDER BY ITEM)")
                .replace(".0", ""),
            lines);
        form.closeFrame();
    }

    // Of several lines with one item the shown one is meant.
    desk.run("UPDATE ITEMOS SET CODDESC = 'F1'");
    // All three lines are now F1. The window shows the third one, one step back leads to the
    // second, and that one must go although the first also matches the typed code.
    showing("Form81").click("Command3D13").type(code, "F1").enter("MaskEdBox14").click(excludeLine);
    EXPECT_EQ(stored({"group_concat(ITEM)"}, "ITEMOS"), "1,3");
}

TEST_F(QuickOrders, AQuantityTypedBeforeItsPartCountsForThatPart)
{
    const QString quantity = "Text11", name = "Combo5";
    // A quantity waits for its part when it was typed into empty boxes, and survives a misspelt or
    // wrong name. It is dropped for a register item when it belonged to a shown line or to the
    // part named before it; then V1 starts at 1.
    const struct {
        bool overLine;
        QList<std::pair<QString, QString>> typed;
        QString stored;
    } cases[] = {
        {true, {{quantity, "4"}, {name, "VELA (JOGO)"}}, "1"}, // it was the shown line's
        {false, {{quantity, "4"}, {name, "VELA (JOGO)"}}, "4"},
        {false, {{quantity, "4"}, {name, "VELLA"}, {name, "VELA (JOGO)"}}, "4"},
        {true, {{quantity, "4"}, {name, "VELLA"}, {name, "VELA (JOGO)"}}, "1"},
        {false, {{quantity, "4"}, {name, "FILTRO DE ÓLEO"}, {name, "VELA (JOGO)"}}, "4"}, // the wrong part
        {false, {{name, "FILTRO DE ÓLEO"}, {quantity, "4"}, {name, "VELA (JOGO)"}}, "1"},
        {false, {{quantity, "4"}, {name, "TROCA DE FILTRO"}}, "1.5"}, // a service brings its hours
    };
    for (const auto &[overLine, typed, stored] : cases) {
        // The lines are never put back, so a case over a line relies on one being left over. The
        // fourth case meets the vela that the third one included; mind this when cases are moved
        // or added.
        if (!overLine)
            desk.run("DELETE FROM ITEMOS");
        Screen form = showing("Form82");
        for (const auto &[box, text] : typed)
            form.type(box, text).press(Qt::Key_Tab);
        // The last case includes a service, which is refused without a fitter.
        form.type("Combo3", "CARLOS").click(addLine);
        // The member function needs this-> here, since the case's own field of that name hides it
        // inside the loop.
        EXPECT_EQ(this->stored({"QTD"}, "ITEMOS ORDER BY ITEM DESC"), stored)
            << typed.last().second.toStdString();
        form.closeFrame();
    }
}

TEST_F(QuickOrders, OnlyATypedQuantityDropsAnAgreedTotal)
{
    desk.brumela.NIVELACESSO = "ROOKIE";
    for (const QString &window : QStringList{"Form81", "Form82"}) {
        Screen form = showing(window).type("Text10", "F1").press(Qt::Key_Tab).type(lineTotal, "40");
        // Going back through the boxes with Shift+Tab types nothing, so the agreed 40 has to stay
        // instead of the computed 45.
        form.press(Qt::Key_Backtab).press(Qt::Key_F6);
        EXPECT_EQ(stored({"VLRTOT"}, "ITEMOS ORDER BY ITEM DESC"), "40");
        form.closeFrame();
    }
}

TEST_F(QuickOrders, AnItemThatWaitsIsPricedForTheCustomerWhoIsNamedAfterIt)
{
    Screen form = open("Form81").type("Text10", "F1").press(Qt::Key_Tab);
    // Without a customer the general price of 50 applies; naming ANA SOUZA brings the waiting item
    // to the 45 of level 2 before it is included.
    EXPECT_EQ(form.text(lineTotal), "50");
    EXPECT_EQ(form.type("Combo2", "ANA SOUZA").press(Qt::Key_Tab).text(lineTotal), "45");
    form.press(Qt::Key_F2).press(Qt::Key_F6);
    EXPECT_EQ(stored({"VLRTOT"}, "ITEMOS WHERE CODIGO = 2"), "45");
}

TEST_F(QuickOrders, ASaleWithoutAnOpeningDateIsOpenedOnItsFirstDay)
{
    desk.answer = false;
    Screen form = open("Form81").type("Combo2", "ANA SOUZA").type("Text3", "1").press(Qt::Key_F2);
    form.type("Text1", "2").press(Qt::Key_Tab).type(closingDate, "31012025").press(Qt::Key_F2);
    // SQLite's now is in UTC, so localtime is needed to compare with the day of the desk. The
    // typed closing date lies before the opening and does not pull it back.
    EXPECT_EQ(stored({"ABERTURA = date('now', 'localtime')", "FECHAMENTO"}, "OS WHERE CODIGO = 2"),
              "1|2025-01-31");
}

TEST_F(QuickOrders, EachDeskComesBackToItsOwnSale)
{
    Screen form = showing("Form81");
    const auto anotherDeskSells = [&] {
        desk.run("INSERT INTO OS (GENERO, NOMECLIENTE) VALUES ('O', 'OUTRO')");
    };
    anotherDeskSells();
    form.type(closingDate, "31012025").click(save);
    // From the emptied window the first F8 brings the sale last handled here, although order 2 is
    // newer. Pressed again while that sale is shown, it goes on to the newest order.
    EXPECT_TEXT(form.press(Qt::Key_F8).text("Text1"), "1");
    EXPECT_TEXT(form.press(Qt::Key_F8).text("Text1"), "2");

    // One save stores the new sale as order 3 and the other puts it away, so that F8 starts from
    // an empty window again.
    form.press(Qt::Key_F12).type("Combo2", "DE PASSAGEM").click(save).click(save);
    anotherDeskSells();
    EXPECT_TEXT(form.press(Qt::Key_F8).text("Text1"), "3");
    form.click("Command3D3");
    EXPECT_TEXT(form.press(Qt::Key_F8).text("Text1"), "4"); // this desk's own sale is deleted
}

TEST_F(QuickOrders, ASaleThatIsLeftOpenSaysSoAndIsFoundAgain)
{
    // Order 2 has no lines, so putting it aside is not worth a warning, unlike order 1, which has
    // an item but no closing date.
    desk.run("INSERT INTO OS (GENERO, NOMECLIENTE) VALUES ('O', 'SEM ÍTENS')");
    for (const QString &window : QStringList{"Form81", "Form82"}) {
        Screen form = showing(window).press(Qt::Key_F2);
        EXPECT_EQ(said() + form.text("Text1"), leftOpen);
        EXPECT_EQ(texts(form.press(Qt::Key_F8), {"Text1", closingDate}), "1|");
        form.type("Text1", "2").press(Qt::Key_Tab).press(Qt::Key_F2);
        EXPECT_EQ(said() + form.text("Text1"), "");
        form.closeFrame();
    }
}

TEST_F(QuickOrders, TheRateOfACardGoesWithItsFormOrCount)
{
    // The stored rate of 4.5 belongs to a card payment in two parts and survives only if both stay
    // the same. The stored first instalment of 70 is computed again in each case: 100 / 2 = 50 or
    // 100 / 4 = 25.
    const struct {
        QString form, count, rateAndFirst;
    } cases[] = {{"C.CRÉDITO", "2", "4.5|50"}, {"DINHEIRO", "2", "|50"}, {"C.CRÉDITO", "4", "|25"}};
    for (const auto &[paidBy, count, rateAndFirst] : cases) {
        desk.run("UPDATE OS SET FECHAMENTO = '2025-01-30', FORMA = 'C.CRÉDITO', PARCELAS = 2, TAXA = 4.5, "
                 "VALORPAR1 = 70");
        Screen form = showing("Form82").click(reopen);
        form.type(closingDate, "31012025").choose("Combo4", paidBy).type("Text8", count).click(save);
        EXPECT_EQ(said() + stored({"TAXA", "VALORPAR1"}, "OS"), rateAndFirst);
        form.closeFrame();
    }
}

TEST_F(QuickOrders, ATypedCostIsIncludedButNotByTheOrderScreen)
{
    const QString cost = "MaskEdBox18", newest = "ITEMOS ORDER BY ITEM DESC";
    desk.run("UPDATE OS SET OS = NULL, CODMEC = 1, MECANICO = 'CARLOS'");
    for (const QString &window : QStringList{"Form81", "Form82", "Form11"}) {
        Screen form = showing(window).click("Command3D31");
        form.type("Text10", "F1").type(cost, "22");
        if (window != "Form11")
            form.type(lineTotal, "40");
        form.click(addLine);
        // The order screen ignores the typed 22 and takes the register's cost of 30. The other two
        // windows keep it, also when the total is typed afterwards.
        EXPECT_EQ(stored({"CUSTOT"}, newest), window == "Form11" ? "30" : "22");
        // A quantity typed after the cost computes it anew in all three windows: 2 x 30 = 60.
        form.type("Text10", "F1").type(cost, "22").type("Text11", "2").click(addLine);
        EXPECT_EQ(stored({"CUSTOT"}, newest), "60");
        form.closeFrame();
    }
}

TEST_F(QuickOrders, TheInstalmentsFollowShareAndDiscountAndAReopeningTakesThemBack)
{
    Screen form = showing("Form82");
    form.enter(share).press(Qt::Key_Tab);
    EXPECT_TEXT(texts(form, {"Text8", share, later}), "1|100|100");
    form.type(closingDate, "31012025").type("Text8", "11").press(Qt::Key_Tab);
    EXPECT_TEXT(said(), "ATENÇÃO: O LIMITE MÁXIMO DE PARCELAMENTO É 10 PARCELAS!");
    form.type("Text8", "3").type("MaskEdBox13", "10").type(share, "101").press(Qt::Key_Tab);
    // The focus is joined to the message because a refused share has to keep the user in its box.
    EXPECT_TEXT(said() + form.focus(), "ATENÇÃO: A 1ª PARCELA DEVE FICAR ENTRE 0 E 100%!" + share);
    form.type(share, "50").press(Qt::Key_Tab);
    // Less the discount of 10 there are 90 to pay: half is 45, and the other half is split into
    // two of 22,5. One month after 31 January falls on the last day of February.
    EXPECT_TEXT(texts(form, values + QStringList{later, "MaskEdBox29"}), "45|22,5|22,5|22,5|28/02/2025");
    form.type("Text8", "")
        .type("MaskEdBox14", "0,99")
        .type(share, "33")
        .type("Text8", "2")
        .press(Qt::Key_Tab);
    // The surcharge of 0,99% makes 90 into 90,891, and 33% of that is 29,994, which is cut to
    // cents.
    EXPECT_TEXT(form.text(values[0]), "29,99"); // whole cents
    form.type("MaskEdBox14", "0").type("Text8", "3").type(share, "50").press(Qt::Key_Tab);

    // Put aside without its closing date, and closed later.
    form.type(closingDate, "").click(save).type("Text1", "1").type(closingDate, "31012025").click(save);
    EXPECT_EQ(said() + stored({"group_concat(VALORR)"}, "CTASPAGAR"), leftOpen + "45.0,22.5,22.5");
    form.type("Text1", "1").press(Qt::Key_Tab).click(reopen);
    // Reopening removes the three instalments, returns the two filters to make 10 in stock again,
    // and empties the closing date.
    EXPECT_TEXT(stored({"count(*)"}, "CTASPAGAR") + '|' + stored({"ESTOQUE"}, "PECAS") +
                    form.text(closingDate),
                "0|10");
}

TEST_F(QuickOrders, DueDatesFollowAClosingDateThatWasOnlyProposed)
{
    Screen form = showing("Form81").type(closingDate, "10012025").type("Text8", "2");
    // The due dates were first worked out from 10 January. After the sale is found again, leaving
    // the opening date box proposes today as the closing date, and the due dates must move along:
    // today and one month later.
    form.type(closingDate, "").click(save).press(Qt::Key_F8).type("MaskEdBox6", "10012025").click(save);
    const QDate today = QDate::currentDate();
    EXPECT_EQ(stored({"MIN(VENCIMENTO)", "MAX(VENCIMENTO)"}, "CTASPAGAR"),
              today.toString(Qt::ISODate) + '|' + today.addMonths(1).toString(Qt::ISODate));
}

TEST_F(QuickOrders, ASingleInstalmentMayBeAboveTheTotalButNotBelow)
{
    Screen form = showing("Form81").type(closingDate, "31012025").type("Text8", "1");
    form.type(later, "90").press(Qt::Key_Tab);
    // The refused 90 is replaced by the full 100 in both amount boxes, so no low amount stays
    // behind.
    EXPECT_TEXT(said() + texts(form, {share, later, values[0]}),
                "ATENÇÃO: VALOR DE PARCELA UNICA NÃO PODE SER INFERIOR AO VALOR TOTAL!100|100|100");
    form.type(later, "110").press(Qt::Key_Tab);
    // Merely entering the two boxes again must not compute the 110 back to 100.
    EXPECT_EQ(texts(form.enter(later).enter(share), {share, later, values[0]}), "100|110|110");
    form.click(save);
    EXPECT_TRUE(said().contains("SOMAM R$ 110,00, MAS O CLIENTE DEVE R$ 100,00"));
    EXPECT_EQ(stored({"VALORR"}, "CTASPAGAR") + '|' + stored({"TOTAL"}, "OS"), "110|100");
}

TEST_F(QuickOrders, APartIsTakenBackOverTheCounter)
{
    Screen form = open("Form81").type("Combo2", "ANA SOUZA").type(closingDate, "31012025");
    form.type("Text8", "2").click(save).type("Text10", "F1").type("Text11", "-1").click(addLine);
    // One filter returned at 45 owes the customer money, so the instalments are negative, -22,5
    // each. A share of 40% then splits them into -18 and -27, and the stock rises from 10 to 11.
    EXPECT_EQ(texts(form, values), "-22,5|-22,5|");
    form.type(share, "40").click(save);
    EXPECT_EQ(stored({"group_concat(VALORR)"}, "CTASPAGAR") + '|' + stored({"ESTOQUE"}, "PECAS"),
              "-18.0,-27.0|11");
}

TEST_F(QuickOrders, AClosingThatMeetsALockedFileSaysSoAndCanBeRepeated)
{
    Screen form = showing("Form81");
    form.type(closingDate, "31012025");
    {
        Database other(desk.brumela.folder + "/VELMO.MDB");
        // A second connection to the same database file holds the lock. The inner block ends it
        // before the save is repeated.
        Transaction lock(other);
        form.click(save);
    }
    EXPECT_TRUE(said().contains("REGISTRO BLOQUEADO"));
    form.click(save);
    // A single instalment and a stock of 10 - 2 = 8 show that the failed attempt left nothing
    // behind that the second one would have doubled.
    EXPECT_TEXT(stored({"count(*)", "VALORR"}, "CTASPAGAR") + '|' + stored({"ESTOQUE"}, "PECAS"), "1|100|8");
}

TEST_F(QuickOrders, WhatAnotherDeskHasClosedIsNotClosedChangedOrDeletedHere)
{
    Screen form = showing("Form81");
    // The order is closed behind the window's back after it was loaded. Each button therefore has
    // to look at the stored state and not at what the window remembers.
    desk.run("UPDATE OS SET FECHAMENTO = '2025-01-31'");
    form.type(closingDate, "01022025");
    for (const QString &button : {save, changeLine, excludeLine, QString("Command3D3")}) {
        form.click(button);
        EXPECT_TRUE(said().contains(QString("ESTA O.S JÁ ESTÁ FECHADA!"))) << button.toStdString();
    }
    EXPECT_TEXT(stored({"count(*)"}, "CTASPAGAR") + '|' + stored({"ESTOQUE"}, "PECAS") + '|' +
                    stored({"count(*)"}, "OS JOIN ITEMOS USING (CODIGO)"),
                "0|10|1");
}

TEST_F(QuickOrders, PassingThroughChangesNothing)
{
    // Mechanic code 9 is in no register, which tempts a window to correct or complain as the focus
    // passes. The dates, the total and the line must stay as they are too.
    desk.run("UPDATE OS SET COTACAO = '2025-01-02', ABERTURA = '2025-01-03', FECHAMENTO = '2025-01-04', "
             "MECANICO = 'SAIU', CODMEC = 9, FRANQUIA = 40");
    Screen form = showing("Form82");
    const QStringList boxes = {"MaskEdBox4", "MaskEdBox6", closingDate, "Text3",
                               "Text11",     lineTotal,    total,       "Text8"};
    const QString before = texts(form, boxes);
    // Walks round the whole window until the focus is back at the code box. The limit of 200 ends
    // the loop should the focus never return there.
    for (int tabs = 0; tabs < 200 && form.press(Qt::Key_Tab).focus() != "Text1"; ++tabs) {
    }
    EXPECT_EQ(texts(form, boxes) + said(), before);
    EXPECT_TEXT(form.text("MaskEdBox58"), "40");
    EXPECT_FALSE(form.isEnabled("MaskEdBox58"));
}

// A misspelt name would get a stand-in everywhere, and its box or button would silently do nothing.
TEST_F(QuickOrders, EveryOptionalControlIsInSomeOrderWindow)
{
    QMap<QString, int> lacking;
    const QStringList windows = {"Form11", "Form61", "Form81", "Form82"};
    for (const QString &window : windows) {
        Screen form = open(window);
        for (const QObject *standIn : form.find("standIns")->children())
            ++lacking[standIn->objectName()];
        form.closeFrame();
    }
    EXPECT_FALSE(lacking.isEmpty());
    EXPECT_EQ(lacking.keys(int(windows.size())), QStringList());
}

TEST_F(QuickOrders, RightsAndLevels)
{
    desk.brumela.NIVELACESSO = "LORD";
    Screen form = showing("Form82");
    // Each button is refused with the same message at this level, while printing with Command3D7
    // below still works.
    for (const QString &button : {save, addLine, changeLine, excludeLine, reopen, receipt}) {
        form.click(button);
        EXPECT_EQ(said(), onlyConsults) << button.toStdString();
    }
    form.click("Command3D24");
    EXPECT_EQ(said(), refusedLevel);
    form.click("Command3D7");
    EXPECT_TRUE(desk.printouts().join(' ').contains("ABC1D23"));

    form.type("MaskEdBox6", "02012025").press(Qt::Key_Tab);
    EXPECT_TEXT(form.text(closingDate), ""); // this level may not fill the closing date
    EXPECT_TRUE(form.click(clear).isEnabled(closingDate));

    // Switching the single permission off blocks the same print that succeeded above, so the flag
    // is checked apart from the level.
    desk.brumela.PERMISSOES["PCD"] = "N";
    form.type("Text14", "ABC1D23").click("Command3D7");
    EXPECT_TRUE(said().endsWith(refusedFlag));
}
