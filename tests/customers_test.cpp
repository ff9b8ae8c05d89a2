/*
 * Works through the customer window Form4: the way through its boxes by keyboard, the checks
 * before a save, the addresses that follow a postal code, searches, rights, mail and printouts.
 * Each Customers test gets a Desk of its own, whose database, postal code file in
 * desk.brumela.folder and user settings in desk.brumela can be altered, for the most part before
 * the window opens. A Screen then acts on the controls by name, and the test compares boxes,
 * focus, messages and stored rows. Customers get the codes 1, 2, 3 in the order in which they are
 * added. Only the table of postal code ranges is tested without a window.
 */
#include "desk.h"
#include "mailprogram.h"
#include "refusals.h"

#include "platform/controls/resultlist.h"
#include "registers/customers.h"
#include "registers/postalcodes.h"

#include <QApplication>

#include <gtest/gtest.h>

namespace
{

const QString save = "Command3D17", discard = "Command3D16", search = "Command3D15", clear = "Command3D22",
              leave = "Command3D11", first = "Command3D19";

// A desk whose workshop has some customers, all complete.
class Customers : public testing::Test
{
protected:
    // Fills what a save asks for, so a test can change one box and save without a complaint. The
    // billing columns are left out, and several tests rely on that. The values are bound and not
    // pasted into the statement, so names with quotes arrive unchanged.
    void add(const QString &name, const QString &contact = {})
    {
        desk.run(
            "INSERT INTO CLIENTES (NOME, CONTATO, PESSOA, CPF, TIPO, TIPOC, NIVEL, CEP, ENDERECO, NUMERO, "
            "CIDADE, UF, CODIBGE, TELEFONE) VALUES (?, ?, 'Física', '52998224725', 'Final', 3, 2, "
            "'58010000', 'RUA A', '1', 'JOAO PESSOA', 'PB', '2507507', '3222')",
            {name, contact});
    }

    Desk desk;
};

} // namespace

TEST_F(Customers, ANewOneIsTypedWithoutTheMouse)
{
    // The file keeps postal codes as numbers, so 01999123 is stored without its leading zero and
    // must still be found when typed with it.
    Database(desk.brumela.folder + "/CEPVELMO.MDB")
        .execute("INSERT INTO SP (CEP, \"ENDEREÇO\", Localidade, BAI_INI) "
                 "VALUES (1999123, 'Rua Augusta', 'São Paulo', 'Consolação')");
    Screen form = desk.open<Form4>();
    // The rows are the tab order. An empty "typed" only passes the box, a blank presses the space
    // bar, and an empty "shown" is not compared. After the postal code, the street, district, city
    // and state are passed untouched and must be filled already, and the billing boxes must repeat
    // them.
    const struct {
        QString box, typed, shown;
    } steps[] = {
        {"Text1", "", ""},
        {"Text2", "José & Filhos", "José & Filhos"},
        {"Check3D3", "", "N"},
        {"Combo2", "Jurídica", "Jurídica"},
        {"Text17", "11.222.333/0001-81", "11222333000181"},
        {"Text3", "ISENTO", "ISENTO"},
        {"Combo1", "Frota", "Frota"},
        {"Option1", " ", ""},
        {"Text6", "Ana", "Ana"},
        {"MaskEdBox6", "07051980", "07/05/1980"},
        {"Text7", "01999123", "01999123"},
        {"Text4", "", "RUA AUGUSTA"},
        {"Text20", "15", "15"},
        {"Text9", "", "CONSOLAÇÃO"},
        {"Text5", "", "SÃO PAULO"},
        {"Combo3", "", "SP"},
        {"Text8", "3222-1111", "3222-1111"},
        {"Combo5", "", ""},
        {"Text15", "", "RUA AUGUSTA"},
        {"Text18", "", ""},
        {"Text14", "", "CONSOLAÇÃO"},
        {"Text19", "", "SÃO PAULO"},
        {"Combo4", "", "SP"},
        {"Text16", "", "3222-1111"},
        {"Text13", "Ana@Exemplo.com.br", "ana@exemplo.com.br"},
    };
    for (const auto &step : steps) {
        // The focus is compared before anything is typed, so that it shows where the Tab key led
        // and not where the typing went.
        EXPECT_EQ(form.focus(), step.box);
        if (step.typed == " ")
            form.press(Qt::Key_Space);
        else if (!step.typed.isEmpty())
            form.type(step.box, step.typed);
        form.press(Qt::Key_Tab);
        if (!step.shown.isEmpty()) {
            EXPECT_EQ(form.text(step.box), step.shown);
        }
    }
    // Nobody typed this code: it follows from the city and the state that the postal code brought.
    EXPECT_EQ(form.text("Text21"), "3550308");
    form.click(save);
    EXPECT_EQ(desk.messages(), QStringList{"Inclusão: Cliente Cadastrado com Código: 1"});
    const QStringList columns = {"NOME", "PESSOA",   "CPF",     "TIPOC",  "NIVEL",
                                 "NASC", "ENDERECO", "CODIBGE", "BAICOB", "BLOQUEIO"};
    // The date typed as 07051980 is stored as 1980-05-07. No step touches the price level, so the
    // 1 in NIVEL is what a new customer starts with.
    EXPECT_EQ(desk.value("SELECT " + columns.join(" || '|' || ") + " FROM CLIENTES"),
              "José & Filhos|Jurídica|11222333000181|1|1|1980-05-07|RUA AUGUSTA|3550308|CONSOLAÇÃO|N");
    // The window is empty again after the save, with the cursor in the name, ready for the next
    // customer.
    EXPECT_EQ(form.text("Text5") + form.text("Combo3") + form.text("Text21"), "");
    EXPECT_EQ(form.focus(), "Text2");
}

// Prices and taxes follow from the options, so an option that looks chosen must really be chosen.
TEST_F(Customers, OptionsAreChosenByKeys)
{
    add("ANA");
    Screen form = desk.open<Form4>();
    form.click("Option3").click(clear).enter("Combo1").press(Qt::Key_Tab);
    EXPECT_EQ(form.focus(), "Option1"); // and not where the former customer had his mark
    // An arrow key must choose the option it moves to and not just put the focus there, so the
    // frame answers 2.
    form.press(Qt::Key_Right);
    EXPECT_EQ(form.text("Frame1"), "2");
    form.press(Qt::Key_Tab);
    EXPECT_EQ(form.focus(), "Text6");

    // The stored customer has level 2, so the Tab key enters the group at the second option, and
    // the arrow leads from there to 3.
    form.click(first).enter("Check3D2").press(Qt::Key_Tab);
    EXPECT_EQ(form.focus(), "Option3D2");
    form.press(Qt::Key_Right);
    EXPECT_EQ(form.text("NIVEL"), "3");
}

TEST_F(Customers, WhatIsMissingIsNamedPieceByPiece)
{
    // The row holds only a placeholder street and a state, so nearly every check has something to
    // find.
    desk.run("INSERT INTO CLIENTES (ENDERECO, UF) VALUES ('PREENCHIMENTO PROVISÓRIO', 'SP')");
    Screen form = desk.open<Form4>({.MODO = 555, .CODSEL = "1"});
    const QString asked = "ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - ";
    // The rows follow the order of the window's checks. "cursor" is given where the focus goes to
    // another control than the one to be filled. Text4 comes twice, as the placeholder street has
    // a message of its own and an empty street the usual one. A zero is enough for the postal code
    // and the tax number.
    const struct {
        QString box, text, answer, cursor;
    } steps[] = {
        {"Frame1", "3", asked + "TIPO DE CONTRIBUINTE", "Option3"},
        {"Text2", "ANA", asked + "NOME"},
        {"Text20", "1", asked + "NÚMERO"},
        {"Text21", "3548500", asked + "CÓDIGO IBGE", "Combo5"},
        {"Text4", "", "ATENÇÃO!:  PARA EMISSÃO DE NF PREENCHIMENTO OBRIGATORIO - ENDEREÇO"},
        {"Text4", "RUA A", asked + "ENDEREÇO"},
        {"Text5", "SANTOS", asked + "CIDADE"},
        {"Combo1", "Final", asked + "TIPO"},
        {"Combo2", "Física", asked + "PESSOA"},
        {"Text7", "0", asked + "CEP"},
        {"Text8", "3222", asked + "TELEFONE"},
        {"Text17", "0", asked + "CPF/CGC"},
    };
    // Each save names one missing thing. Its answer is filled in only afterwards, so the next save
    // gets one check further.
    for (const auto &step : steps) {
        form.click(save);
        EXPECT_EQ(desk.messages().join('|'), step.answer);
        EXPECT_EQ(form.focus(), step.cursor.isEmpty() ? step.box : step.cursor);
        // Text boxes, lists and option groups are all filled through Field. The cast to a
        // reference throws if a control is none, so a wrong name can't pass unnoticed.
        dynamic_cast<Field &>(*form.find(step.box)).setFieldText(step.text);
    }
    form.click(save);
    EXPECT_TRUE(desk.messages().isEmpty());
    EXPECT_EQ(desk.value("SELECT NOME FROM CLIENTES"), "ANA");
}

TEST_F(Customers, ADateIsTypedOverUnlessSomebodyWasInterruptedInIt)
{
    Screen form = desk.open<Form4>();
    form.type("MaskEdBox6", "3102");
    // Both ways back end with the same focus event; only the reason for leaving differs. The
    // events are processed before the next key, so that work queued by the change of focus is done
    // by then.
    const auto comeBack = [&](Qt::FocusReason left) {
        QFocusEvent out(QEvent::FocusOut, left), in(QEvent::FocusIn, Qt::ActiveWindowFocusReason);
        QApplication::sendEvent(form.find("MaskEdBox6"), &out);
        QApplication::sendEvent(form.find("MaskEdBox6"), &in);
        QApplication::processEvents();
    };
    // Switching to another window is an interruption: the 1 continues 31/02 as the first digit of
    // the year.
    comeBack(Qt::ActiveWindowFocusReason);
    EXPECT_EQ(form.press(Qt::Key_1).text("MaskEdBox6"), "31/02/1___");
    comeBack(Qt::TabFocusReason); // the user had left the box, and a message sent him back
    EXPECT_EQ(form.press(Qt::Key_2).text("MaskEdBox6"), "2_/__/____");

    // A click into the empty box finds the cursor there already, amid the mask.
    form.type("MaskEdBox6", "");
    QTest::mouseClick(form.find("MaskEdBox6"), Qt::LeftButton, {}, {60, 8});
    EXPECT_EQ(form.press(Qt::Key_3).text("MaskEdBox6"), "3_/__/____");
}

TEST_F(Customers, PassingThroughAStoredPostalCodeChangesNothing)
{
    add("ANA");
    desk.run("UPDATE CLIENTES SET CEP = '99999999'"); // of another state, and of no street
    Screen form = desk.open<Form4>({.MODO = 555, .CODSEL = "1"});
    // The code 99999999 lies in RS, but the customer lives in PB. As it wasn't changed, it must
    // neither be looked up nor move the state.
    form.enter("Text7").press(Qt::Key_Tab);
    EXPECT_TRUE(desk.messages().isEmpty());
    EXPECT_EQ(form.text("Combo3"), "PB");
    // The changed code is looked up once and reported as unknown, and its range still gives the
    // state RS. The second pass, without a change, must add no second message.
    form.type("Text7", "99999998").press(Qt::Key_Tab).enter("Text7").press(Qt::Key_Tab);
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO: CEP NÃO ENCONTRADO"});
    EXPECT_EQ(form.text("Combo3"), "RS");
}

TEST_F(Customers, TheAddressFollowsACorrectedPostalCode)
{
    // Rua Onze has no district, which shows below what happens to that box when a lookup has
    // nothing for it.
    Database codes(desk.brumela.folder + "/CEPVELMO.MDB");
    codes.execute("INSERT INTO SP (CEP, \"ENDEREÇO\", Localidade, BAI_INI) VALUES (1999123, 'Rua Augusta', "
                  "'São Paulo', 'Consolação'), (13010999, 'Rua Onze', 'Campinas', NULL)");
    codes.execute("INSERT INTO RJ (CEP, \"ENDEREÇO\", Localidade, BAI_INI) VALUES (20000001, 'Rua do Rio', "
                  "'Rio de Janeiro', 'Lapa')");
    Screen form = desk.open<Form4>();
    const QStringList own = {"Text4", "Text9", "Text5", "Combo3", "Text21"},
                      billing = {"Text15", "Text14", "Text19", "Combo4"};
    const auto typeCode = [&](const QString &code) { form.type("Text7", code).press(Qt::Key_Tab); };

    typeCode("01999123");
    // Passing through a filled box is not typing: all four must still follow the next code.
    for (const char *box : {"Text4", "Text9", "Text5", "Combo3"})
        form.enter(box);
    typeCode("20000001");
    EXPECT_EQ(texts(form, own), "RUA DO RIO|LAPA|RIO DE JANEIRO|RJ|3304557");
    EXPECT_EQ(texts(form, billing), "RUA DO RIO|LAPA|RIO DE JANEIRO|RJ");
    // From here on CENTRO and NITEROI are the user's own words, and no later code may replace
    // them. The billing district was not typed, so it goes on following the own one.
    form.type("Text9", "CENTRO").type("Text19", "NITEROI");
    typeCode("13010999");
    EXPECT_EQ(texts(form, own), "RUA ONZE|CENTRO|CAMPINAS|SP|3509502");
    EXPECT_EQ(texts(form, billing), "RUA ONZE|CENTRO|NITEROI|SP");
    EXPECT_EQ(desk.messages(), QStringList());
    // An unknown code takes away the street, city and city code that the former one brought, so no
    // wrong address is left. The state stays, because the range of the code gives it.
    typeCode("13010998");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO: CEP NÃO ENCONTRADO"});
    EXPECT_EQ(texts(form, own), "|CENTRO||SP|");
    typeCode("01999123");
    EXPECT_TEXT(texts(form, own), "RUA AUGUSTA|CENTRO|SÃO PAULO|SP|3550308");
    EXPECT_EQ(texts(form, billing), "RUA AUGUSTA|CENTRO|NITEROI|SP");
}

TEST_F(Customers, TheBillFollowsTheOwnAddressUnlessItHasAnother)
{
    add("ANA");
    // The billing street equals the own one and follows it to RUA B. The city and state differ and
    // stay SANTOS and SP. The telephone was never set and takes the new 3333.
    desk.run("UPDATE CLIENTES SET ENDCOB = 'RUA A', CIDCOB = 'SANTOS', UFCOB = 'SP'");
    Screen form = desk.open<Form4>({.MODO = 555, .CODSEL = "1"});
    form.type("Text4", "RUA B").type("Text5", "CABEDELO").type("Text8", "3333").click(save);
    EXPECT_EQ(desk.value("SELECT ENDCOB || CIDCOB || UFCOB || TELCOB FROM CLIENTES"), "RUA BSANTOSSP3333");

    // Another street stays in its city, whichever of the own boxes comes first.
    desk.run("UPDATE CLIENTES SET ENDCOB = 'RUA Z', CIDCOB = CIDADE, UFCOB = UF");
    form.click(first)
        .type("Text5", "OLINDA")
        .type("Combo3", "PE")
        .type("Text4", "RUA C")
        .type("Text5", "RECIFE");
    // City and state equalled the own ones, yet they belong to RUA Z and must stay CABEDELO and
    // PB. The telephone equalled the own one too and does follow, as it is no part of the address.
    EXPECT_EQ(texts(form.type("Text8", "4444").enter("Text6"), {"Text15", "Text19", "Combo4", "Text16"}),
              "RUA Z|CABEDELO|PB|4444");
    // A billing box that had nothing of its own follows a correction.
    form.click(clear)
        .type("Text4", "RUA D")
        .type("Text5", "NATALL")
        .type("Text15", "RUA E")
        .type("Text5", "NATAL");
    // RUA E was typed after NATALL had been copied, so it doesn't hold the city fast. In the
    // stored customer above the city was loaded together with the other street.
    EXPECT_EQ(texts(form.enter("Text6"), {"Text15", "Text19"}), "RUA E|NATAL");
}

TEST_F(Customers, WhoWalksInLivesInTheWorkshopsCity)
{
    desk.brumela.CIDADEREG = "CAMPINAS";
    desk.brumela.UFREG = "SP";
    Screen form = desk.open<Form4>();
    // Nobody has the code 77, so the window still holds a new customer when the mark is set.
    form.type("Text1", "77").click(search).click("Check3D3");
    EXPECT_EQ(form.text("Text5") + form.text("Text21"), "CAMPINAS3509502"); // from the list of cities
    add("ANA");
    // A stored customer has a city already, and the mark must not overwrite it with the
    // workshop's.
    form.click(first).click("Check3D3");
    EXPECT_EQ(form.text("Text5"), "JOAO PESSOA");
}

TEST_F(Customers, TheCityCodeNeverBelongsToAnotherCity)
{
    add("ANA");
    Screen form = desk.open<Form4>();
    form.enter("Combo5").press(Qt::Key_Tab);
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO: DEFINA O UF ANTES!"});
    EXPECT_EQ(form.focus(), "Text8"); // from the state on, where the message left the cursor

    form.click(first);
    EXPECT_EQ(form.text("Text21"), "2507507");
    // The state is still PB, which has no such city, so the old code must go. With SP the city is
    // found, though it was typed without its accent and apostrophe.
    form.type("Text5", "SANTA BARBARA DOESTE").enter("Text8");
    EXPECT_EQ(form.text("Text21"), "");
    form.type("Combo3", "SP").enter("Text8");
    EXPECT_EQ(form.text("Text21"), "3545803");
    // No city has this name, so the code is emptied and the save stops at the list of cities.
    form.type("Text5", "VILA DO PORTO").click(save);
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - CÓDIGO IBGE"});
    EXPECT_EQ(form.focus(), "Combo5");
    // The list supplies only the code of Santos and leaves the typed place alone. Passing through
    // the unchanged city afterwards must not empty the code again.
    form.choose("Combo5", "Santos").enter("Text5").enter("Text8").click(save);
    EXPECT_EQ(desk.value("SELECT CIDADE || UF || CODIBGE FROM CLIENTES"), "VILA DO PORTOSP3548500");
}

TEST_F(Customers, SavesWhoIsOnTheScreenWhateverWasSearched)
{
    // Customers 1 and 3 have the same name and all three the same contact, so only the code tells
    // who is on the screen.
    for (const char *name : {"JOÃO SILVA", "ANA", "JOÃO SILVA"})
        add(name, "BETO");
    Screen form = desk.open<Form4>();
    form.type("Text2", "joão").click(search);
    const auto *list = form.find<ResultList>("List1");
    ASSERT_EQ(list->count(), 2);
    EXPECT_EQ(form.text("Text1"), "3");
    form.choose("List1", "JOÃO SILVA");
    EXPECT_EQ(form.text("Text1") + form.text("Combo3"), "1PB");

    // The user lists the other customers with the same contact, and goes back to the first one.
    form.click("Command3D3");
    EXPECT_EQ(form.find<ResultList>("List2")->count(), 3);
    // The list of contacts held all three customers, but closing it leaves customer 1 on the
    // screen, and only his telephone may change.
    form.press(Qt::Key_Escape).type("Text8", "9999").click(save);
    EXPECT_EQ(desk.value("SELECT group_concat(TELEFONE) FROM CLIENTES NOT INDEXED"), "9999,3222,3222");

    // A search that finds nobody leaves no other customer on the screen.
    form.click(first).type("Text1", "77").click(search);
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: CLIENTE NAO ENCONTRADO"});
    EXPECT_EQ(form.text("Text1") + form.text("Text2") + form.text("Text4"), "77");
}

TEST_F(Customers, LevelsAndFlagsGuardEachStep)
{
    add("ANA");
    // "flag" is the right withdrawn for the step, and "shown" tells whether a stored customer is
    // on the screen. That decides which right a save needs: ACC for a change, ICC for a new
    // customer. LORD without ACC gets the answer for his level, so the level is checked before the
    // flag.
    const struct {
        QString level, flag, button, answer;
        bool shown = true;
    } cases[] = {
        {"LORD", "", save, onlyConsults},
        {"LORD", "", discard, onlyConsults},
        {"LORD", "ACC", save, onlyConsults},
        {"MENTOR", "ACC", save, refusedFlag},
        {"MENTOR", "ICC", save, refusedFlag, false},
        {"MENTOR", "ECC", discard, refusedFlag},
        {"MENTOR", "CCC", search, refusedFlag},
        {"MENTOR", "CCC", "Command3D3", refusedFlag},
        {"MENTOR", "PCC", "Command3D1", refusedFlag},
        {"MENTOR", "PCC", "Command3D12", refusedFlag},
        {"MENTOR", "PCC", "Command3D14", refusedFlag},
        {"MENTOR", "PCC", "Command3D2", refusedFlag},
        {"MANTRA", "", "Command3D14", refusedLevel},
        {"MENTOR", "", "Command3D12", "ATENÇÃO: SELECIONE PRIMEIRO UM CLIENTE!", false},
    };
    Screen form = desk.open<Form4>();
    for (const auto &step : cases) {
        // The customer is brought up before the right is withdrawn. Otherwise the refusal could
        // come from this click and not from the button under test.
        form.click(step.shown ? first : clear);
        desk.brumela.NIVELACESSO = step.level;
        desk.brumela.PERMISSOES[step.flag] = "N";
        form.click(step.button);
        EXPECT_EQ(desk.messages(), QStringList{step.answer}) << qPrintable(step.flag + ' ' + step.button);
        // The right is given back, so that the next refusal is due to its own flag alone.
        desk.brumela.PERMISSOES[step.flag] = "S";
    }
    EXPECT_EQ(desk.value("SELECT count(*) FROM CLIENTES"), "1");
}

TEST_F(Customers, HandsBackOnlyWhoWasAdded)
{
    add("ANA");
    QStringList taken;
    const auto take = [&](const Handover &back) {
        taken.append(back.CODSEL + back.NOMESEL + QString::number(back.NIVELCLI));
    };
    Screen form = desk.open<Form4>({.MODO = 333}, take);
    // Saving a stored customer is a change and no addition, so leaving the window hands nobody
    // back.
    form.click(first).click(save).click(leave);
    EXPECT_FALSE(form.isOpen());
    EXPECT_EQ(taken, QStringList());

    form = desk.open<Form4>({.MODO = 333}, take);
    desk.brumela.CIDADEREG = "CAMPINAS";
    desk.brumela.UFREG = "SP";
    desk.brumela.IBGEREG = "3509502";
    form.type("Text2", "BIA ").type("Text8", "3222").click("Check3D3").click("Option3D3");
    // The insert is made to fail once. The typed boxes must survive that, because the same
    // customer is saved again without retyping after the trigger is dropped.
    desk.run("CREATE TRIGGER FULL BEFORE INSERT ON CLIENTES BEGIN SELECT RAISE(ABORT, 'FULL'); END");
    form.click(save);
    EXPECT_EQ(desk.messages(), QStringList{"REGISTRO BLOQUEADO, TENTE NOVAMENTE!: 13"});
    EXPECT_EQ(form.text("Text2") + form.text("Text5"), "BIACAMPINAS");
    desk.run("DROP TRIGGER FULL");
    form.click(save).click(leave);
    // Code 2, the name without its trailing blank, and price level 3. The failed save handed
    // nothing back and used up no code.
    EXPECT_EQ(taken, QStringList{"2BIA3"});
}

TEST_F(Customers, OpensOnTheOneAskedFor)
{
    add("ANA");
    add("BIA");
    Screen form = desk.open<Form4>({.MODO = 555, .CODSEL = "2"});
    EXPECT_EQ(form.text("Text2"), "BIA");
    EXPECT_TRUE(form.isEnabled(discard));
    form.closeFrame();
    // The code 3 was never given, which looks to the window like a customer deleted in the
    // meantime. It says so and stays empty.
    form = desk.open<Form4>({.MODO = 555, .CODSEL = "3"});
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO: CLIENTE EXCLUÍDO!"});
    EXPECT_EQ(form.text("Text2"), "");
}

TEST_F(Customers, TaxNumbersAreCheckedByTheirDigits)
{
    const QString cpf = "ATENÇÃO: NUMERO DE CIC INVÁLIDO!", cnpj = "ATENÇÃO: NUMERO DE CGC INVÁLIDO!";
    // Dots, dashes and slashes are dropped before the length decides: 529.982.247-26 has 14
    // characters but is judged as a CPF. A valid number is kept bare and in capitals, a wrong one
    // as it was typed. For 529982247 the weighted sums are 295 and 347, which leave 9 and 6 modulo
    // 11 and give the digits 2 and 5, so both 26 and 35 at the end are wrong. Letters are allowed
    // only in the longer CNPJ.
    const struct {
        QString typed, kept, answer;
    } cases[] = {
        {"", "", ""},
        {"0", "0", ""},
        {"52998224725", "52998224725", ""},
        {"529.982.247-25", "52998224725", ""},
        {"529.982.247-26", "529.982.247-26", cpf},
        {"52998224735", "52998224735", cpf},
        {"5299822472", "5299822472", cpf},
        {"ISENTO", "ISENTO", cpf},
        {"11.222.333/0001-81", "11222333000181", ""},
        {"12.abc.345/01DE-35", "12ABC34501DE35", ""},
        {"12.ABD.345/01DE-35", "12.ABD.345/01DE-35", cnpj},
        {"A0000000060", "A0000000060", cpf},
        {"11222333000182", "11222333000182", cnpj},
        {"11222333000171", "11222333000171", cnpj},
        {"112223330001811", "112223330001811", cnpj},
    };
    Screen form = desk.open<Form4>();
    for (const auto &number : cases) {
        SCOPED_TRACE(qPrintable(number.typed));
        form.type("Text17", number.typed).press(Qt::Key_Tab);
        EXPECT_EQ(desk.messages().join('|'), number.answer);
        EXPECT_EQ(form.text("Text17"), number.kept);
        // A wrong number holds the cursor in its box, while a good one lets it go on to Text3.
        EXPECT_EQ(form.focus(), number.answer.isEmpty() ? "Text3" : "Text17");
    }
    // Nobody is held by a number that he can't complete.
    form.click(clear);
    EXPECT_EQ(form.text("Text17") + form.focus(), "Text1");
    form.type("Text17", "1").click(leave);
    EXPECT_FALSE(form.isOpen());
}

TEST(PostalCodes, TellTheState)
{
    // Most cases lie at the edge of a range, such as 68899999 in PA and 68900000 in AP. GO appears
    // on both sides of DF and RO has two ranges, so a state can't be taken for one unbroken
    // stretch. Seven digits give no state.
    const struct {
        QString code, state;
    } cases[] = {
        {"00999999", ""},   {"01000000", "SP"}, {"19999999", "SP"}, {"20000000", "RJ"}, {"58000000", "PB"},
        {"68899999", "PA"}, {"68900000", "AP"}, {"69400000", "AM"}, {"69900000", "AC"}, {"72800000", "GO"},
        {"73000000", "DF"}, {"73700000", "GO"}, {"76800000", "RO"}, {"77000000", "TO"}, {"78900000", "RO"},
        {"99999999", "RS"}, {"0131010", ""},    {"", ""},
    };
    for (const auto &place : cases)
        EXPECT_EQ(stateOfPostalCode(place.code), place.state) << qPrintable(place.code);
}

TEST_F(Customers, WithoutPostalCodesTheStateIsStillFound)
{
    QFile::remove(desk.brumela.folder + "/CEPVELMO.MDB");
    Screen form = desk.open<Form4>();
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO: SEU BANCO DE CEPs ESTÁ COM PROBLEMAS OU NÃO ESTÁ NO "
                                           "DIRETÓRIO DO PROGRAMA."});
    // Without the file the range of the code still gives the state. The missing file was reported
    // at the opening and must not be reported again for each code.
    form.type("Text7", "77001002").enter("Text4");
    EXPECT_EQ(form.text("Combo3"), "TO");
    EXPECT_TRUE(desk.messages().isEmpty());
}

TEST_F(Customers, AMissingStateIsToldAndTheOthersAreLookedUp)
{
    // One table less is reported, but it must not end the search in the others. The district
    // expected below isn't inserted here, so it comes from the file that the desk starts with.
    Database(desk.brumela.folder + "/CEPVELMO.MDB").execute("DROP TABLE TC");
    Screen form = desk.open<Form4>();
    EXPECT_TRUE(desk.messages().join('|').contains("BANCO DE CEPs ESTÁ COM PROBLEMAS"));
    form.type("Text7", "60165121").enter("Text4");
    EXPECT_EQ(form.text("Text9"), "MUCURIPE");
}

TEST_F(Customers, MailAddressesAreNoCommandLines)
{
    MailProgram mail;
    // The name and the address carry characters that have a meaning in a mailto link. Left as they
    // are, they could add recipients or cut the subject short.
    add("ANA & \"BIA\" ?cc=x");
    desk.run("UPDATE CLIENTES SET EMAIL = 'ana@exemplo.com.br?bcc=x&y'");
    Screen form = desk.open<Form4>({.MODO = 555, .CODSEL = "1"});
    emit form.find<TextBox>("Text13")->doubleClicked();
    // In the customer's data, ?, & and = must arrive as %3F, %26 and %3D. The only bare ones are
    // those that the window puts around subject and body.
    EXPECT_EQ(mail.asked, "mailto:ana@exemplo.com.br%3Fbcc%3Dx%26y?subject="
                          "Ol%C3%A1%2C%20ANA%20%26%20%22BIA%22%20%3Fcc%3Dx&body=%20");
}

TEST_F(Customers, PrintoutsTellOfOneCustomer)
{
    add("D'ÁVILA");
    add("BIA");
    // MINHA marks what belongs to customer 1 and ALHEIA what belongs to customer 2. COMPRA is also
    // customer 1's, but of type D, and must not be printed either.
    desk.run(
        "INSERT INTO CTASPAGAR (TIPO, CREDOR, NOMECREDOR, FATURA, VALORR) VALUES ('C', 1, 'A', 'MINHA', 10), "
        "('D', 1, 'A', 'COMPRA', -10), ('C', 2, 'B', 'ALHEIA', 10)");
    desk.run("INSERT INTO OS (CODIGO, CLIENTE, PLACA) VALUES (1, 1, 'MINHA'), (2, 2, 'ALHEIA')");
    // These rows name their customer by name and not by code, so the apostrophe in D'ÁVILA has to
    // survive the query. The date in 2090 lies ahead and the one in 2020 behind, so the outcome
    // doesn't depend on the day of the test.
    desk.run(
        "INSERT INTO MANUT (PLACA, CLIENTE, TROCADT, CORREIADT) VALUES ('MINHA', 'D''ÁVILA', '2090-12-31', "
        "'2020-01-01'), ('ALHEIA', 'BIA', '2090-12-31', NULL)");
    Screen form = desk.open<Form4>({.MODO = 555, .CODSEL = "1"});
    for (const char *button : {"Command3D1", "Command3D12", "Command3D2"}) {
        SCOPED_TRACE(button);
        form.click(button);
        const QString paper = desk.printouts().join('\n');
        EXPECT_TRUE(paper.contains("MINHA")) << qPrintable(paper);
        EXPECT_FALSE(paper.contains("ALHEIA") || paper.contains("COMPRA") || paper.contains("CORREIA"));
    }
    EXPECT_TRUE(desk.messages().isEmpty());
}
