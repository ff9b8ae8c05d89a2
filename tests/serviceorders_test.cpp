/*
 * Drives the work order window through its boxes, buttons and keys, then compares what it shows
 * and says with what reaches the database. A fixture fills the tables anew for each test, with one
 * open order of two lines; most tests show that order, type into it and press save or F2. Many
 * play a second desk by changing the tables with SQL behind the open window. Two rules recur: a
 * press that would store figures the user has not yet seen is held back once, and what was typed
 * by hand outlives what was filled in. Reading the messages also empties them, so each check sees
 * only what was said since the one before.
 */
#include "desk.h"
#include "refusals.h"

#include "orders/workorder.h"
#include "platform/database/values.h"

#include <QScrollBar>

#include <gtest/gtest.h>

namespace
{

// The controls are addressed by their names in the window, so these constants carry the meaning
// the tests rely on. The four line buttons act on the item panel, while the others act on the
// whole order.
const QString save = "Command3D6", clear = "Command3D2", discard = "Command3D3", validate = "Command3D5",
              reopen = "Command3D27", addLine = "Command3D17", changeLine = "Command3D18",
              excludeLine = "Command3D19", removeLine = "Command3D35";
// In the ordinary window firstInstalment is an amount. Under the quick order profile the same box
// is a percentage, and balance there is the amount of each remaining instalment, as the test of
// the panels shows.
const QString closingDate = "MaskEdBox5", total = "MaskEdBox12", percent = "MaskEdBox13",
              firstInstalment = "MaskEdBox22", balance = "MaskEdBox15";
// The amounts of instalments one, two and three, in that order. Tests index this list, so its
// order matters.
const QStringList values = {"MaskEdBox36", "MaskEdBox35", "MaskEdBox34"};
// What a closing says when it succeeds. Tests compare the whole text, so a further message or
// question in the same press makes them fail.
const QString closed = "ATENÇÃO: GARANTIA PARA ORDEM DE SERVIÇO GERADA E FECHADA.";

// Order 1 is open and comes to 200: two filters and their change.
class ServiceOrders : public testing::Test
{
protected:
    // The codes are not given here but follow from the order of insertion: ANA SOUZA is customer 1
    // and again 3, JOÃO DEVE is 2, CARLOS is mechanic 1 and DITO 2. The tests use these numbers
    // directly, so a row put in between would shift them.
    ServiceOrders()
    {
        // Two customers share a name but not a level, so a look-up by name alone cannot tell them
        // apart. JOÃO DEVE is the blocked one, whom an order may not be saved for.
        desk.run("INSERT INTO CLIENTES (NOME, NIVEL, BLOQUEIO) VALUES ('ANA SOUZA', 2, 'N'), ('JOÃO DEVE', "
                 "3, 'S'), "
                 "('ANA SOUZA', 3, NULL)");
        desk.run("INSERT INTO MECANICO (NOME) VALUES ('CARLOS'), ('DITO')");
        // F1 has a price of its own for level 2, 45 instead of 50, which lets a test read the
        // level from the price. It names T1 as its related service. V1 has a single piece in
        // stock, and V2 is inactive and must stay out of look-ups.
        desk.run("INSERT INTO PECAS (CODIGO, NOME, CODFOR, ESTOQUE, PRVENDA, NV2, PRCUSTO, ICM, NCM, CODSER, "
                 "ATIVO) "
                 "VALUES ('F1', 'FILTRO DE ÓLEO', 'W7', 10, 50, 45, 30, 18, '22071090', 'T1', 'S'), "
                 "('V1', 'VELA', NULL, 1, 20, NULL, NULL, NULL, '22071090', '0', NULL), "
                 "('V2', 'VELA ANTIGA', NULL, 0, 9, NULL, NULL, NULL, NULL, '0', 'N')");
        desk.run("INSERT INTO \"SERVIÇOS\" (CODIGO, NOME, HORAS, VALOR, ISS) VALUES ('T1', 'TROCA DE "
                 "FILTRO', 2, 80, 5)");
        // CHEQUES is the only form of payment with rates, and 4.5 is the rate for three
        // instalments. Tests that need another form either add a row or expect to be told that it
        // is missing.
        desk.run("INSERT INTO JUROS (FORMA, PAR1, PAR3) VALUES ('CHEQUES', 1, 4.5)");
        desk.run("INSERT INTO OS (OS, GENERO, ABERTURA, CLIENTE, NOMECLIENTE, NIVEL, CODMEC, MECANICO, "
                 "PLACA, CHASSIS, "
                 "VEICULO, KM, COR, AR, AUTORIZ, QUEIXA2, VLRMAO, VLRPECAS, TOTAL) VALUES ('120251', 'O', "
                 "'2025-01-20', "
                 "1, 'ANA SOUZA', 2, 1, 'CARLOS', 'ABC1D23', '9BW1', 'GOL 1.0', '45000', 'PRATA', 'S', '77', "
                 "'RUÍDO NO MOTOR', 100, 100, 200)");
        // The stored line of F1 differs on purpose from the part's record: its cost is 25 and not
        // 30, its ICM 12 and not 18, and its mechanic is DITO while the order has CARLOS. A test
        // can thus see whether a value came from the line, the part or the order.
        desk.run(
            "INSERT INTO ITEMOS (CODIGO, ITEM, TIPO, CODDESC, DESCRICAO, QTD, VLRUNI, VLRTOT, CUSUNI, "
            "CUSTOT, ICM, "
            "CODMEC, NOMMEC, NCM, CFOP, COMPRADO) VALUES "
            "(1, 1, 'P', 'F1', 'FILTRO', 2, 50, 100, 25, 50, 12, 2, 'DITO', '22071090', '5405', 'LOJA'), "
            "(1, 2, 'T', NULL, 'TROCA', 1, 100, 100, NULL, 60, 0, 1, 'CARLOS', NULL, '5102', NULL)");
    }

    // MODO 2 opens the same window in a stricter manner, in which an order needs a registered
    // customer. The other tests use 1.
    Screen open(int MODO = 1) { return desk.open("Form11", {.MODO = MODO}); }
    Screen showing(const QString &code = "1") { return open().type("Text1", code).press(Qt::Key_Tab); }
    // Each column is read by a query of its own and the cells are joined with '|'. NULL comes out
    // as an empty cell. Since the text is pasted into the SQL, a column may be an expression such
    // as count(*), and from may carry a WHERE or an ORDER BY that decides which row is read.
    QString stored(const QStringList &columns, const QString &from = "OS")
    {
        QStringList cells;
        for (const QString &column : columns)
            cells.append(desk.value("SELECT " + column + " FROM " + from));
        return cells.join('|');
    }
    // Takes the messages away as it reads them. Tests also call it for that effect alone, before a
    // step whose messages they want to see by themselves.
    QString said() { return desk.messages().join(" / "); }
    // Through every control, back to the start.
    static void tabAround(Screen &form)
    {
        form.enter("Text1");
        // The loop has no body because press and focus do the work in its condition. The limit of
        // 200 ends it when a box refuses to let the cursor go, so a caller must still check that
        // it came back to Text1.
        for (int tabs = 0; tabs < 200 && form.press(Qt::Key_Tab).focus() != "Text1"; ++tabs) {
        }
    }

    // Belongs to the fixture, which GoogleTest builds anew for each test, so the tables and
    // messages of one test never reach the next.
    Desk desk;
};

} // namespace

// Walks one order from the plate to the booked instalments without the mouse, except for a few
// clicks near the end. The steps build on each other: the budget gets code 2, its items give the
// total, F11 turns it into a service order, and the closing books it.
TEST_F(ServiceOrders, FromThePlateToTheClosingByKeyboard)
{
    Screen form = open(2);
    // Types wherever the cursor is. That makes the order of the boxes part of the test: a box that
    // moves in the tab order receives the wrong text.
    const auto type = [&](const QString &text) { form.type(form.focus(), text).press(Qt::Key_Tab); };
    EXPECT_LE(form.window()->width(), 1270);
    EXPECT_LE(form.window()->height(), 700);

    form.press(Qt::Key_F3);
    type("abc1d23");
    EXPECT_TEXT(texts(form, {"Text4", "Combo2", "Text20", "Text16", "Text6", "Check1"}),
                "1|ANA SOUZA|2|GOL 1.0|45000|S");
    form.type("Text7", "REVISÃO").press(Qt::Key_F2);
    EXPECT_TEXT(said(), "ATENÇÃO!: PREENCHIMENTO OBRIGATÓRIO - MECÂNICO");
    form.type(form.focus(), "dito").press(Qt::Key_F2);
    EXPECT_TEXT(said(), "Inclusão: Orçamento Cadastrado com Código: 2 / ATENÇÃO: Você deseja incluir Ítens?");
    EXPECT_TEXT(texts(form, {"Text1", "Label85", "Text12", "Combo3"}), "2|ORÇ|0|DITO");

    // Customer 1 has level 2, so F1 costs 45 and three pieces make 135. F6 stores the line and
    // brings in its related service of 80, which gives 215. The service's ISS is 5 per cent of 80,
    // hence 4.
    type("filtro de óleo");
    form.press(Qt::Key_Tab);
    type("3");
    EXPECT_TEXT(texts(form, {"Text10", "Text36", "MaskEdBox16", "MaskEdBox17"}), "F1|W7|45|135");
    form.press(Qt::Key_F6);
    EXPECT_TRUE(said().contains("Serviço relacionado"));
    EXPECT_TEXT(texts(form, {"Text12", "Combo5", "MaskEdBox10", total}), "2||80|215");
    EXPECT_TEXT(stored({"QTD", "ISS", "NOMMEC"}, "ITEMOS WHERE CODIGO = 2 AND ITEM = 2"), "1|4|DITO");

    form.press(Qt::Key_F11);
    const QDate today = QDate::currentDate();
    // The number of a validated order is made of month, year and code without padding: order 2
    // validated in March 2025 would be 320252.
    EXPECT_EQ(texts(form, {"Text2", "Label85", "MaskEdBox6"}),
              QString("%1%2").arg(today.month()).arg(today.year()) + "2|O.S|" + dateText(today));

    form.press(Qt::Key_F7);
    // The closing date, 5 of extras and 10 per cent of discount: 215 + 5 = 220, less 22 is 198.
    for (const QString &text : QStringList{"31012025", "5", "10"})
        type(text);
    form.press(Qt::Key_Tab).press(Qt::Key_Tab).press(Qt::Key_Tab);
    // The first instalment of 99,99 leaves 98,01 for two. Half of that is 49,005, so the second
    // gets 49 and the last takes the odd cent with 49,01. A month after 31/01 is 28/02, because
    // February has no 31st.
    for (const QString &text : QStringList{"cheques", "3", "99,99"})
        type(text);
    EXPECT_TEXT(texts(form, QStringList{total, balance, "MaskEdBox60", "MaskEdBox29"} + values),
                "198|98,01|4,5|28/02/2025|99,99|49|49,01");
    form.click("Command3D21").press(Qt::Key_Escape);
    form.press(Qt::Key_F2);
    EXPECT_EQ(said(), closed);
    EXPECT_TEXT(stored({"count(*)", "ROUND(SUM(VALORR), 2)", "FORMA"}, "CTASPAGAR"), "3|198|CHEQUES");
    // Closing is what takes the three filters out of the stock of 10.
    EXPECT_TEXT(stored({"ESTOQUE"}, "PECAS"), "7");
    EXPECT_TEXT(stored({"TAXA", "VALORPAR1", "NIVEL"}, "OS WHERE CODIGO = 2"), "4.5|99.99|2");
    EXPECT_TEXT(texts(form, {"Text1", "Combo2", "Text20", total}) + form.focus(), "||1|Text1");
}

// The stored figures deliberately do not agree with each other: 3 per cent of 200 is 6, but the
// discount is 20. If leaving a box without typing worked anything out again, one of these values
// would change.
TEST_F(ServiceOrders, PassingThroughChangesNothing)
{
    desk.run(
        "UPDATE OS SET FORMA = 'CARNET', PARCELAS = 2, VLR1 = 120, VLR2 = 60, CHQ2 = '881', VLRDESC = 20, "
        "DESCONTO = 3, TOTAL = 180, ENTRADA = '2025-01-02', EAS = '08:00', AGRAVO = 0, BLOQ = 'S'");
    Screen form = showing();
    form.type("Text18", "AZUL").click("Command3D12");
    // Collects the text of each control that is a Field, so a new box is covered without being
    // named here.
    const auto everything = [&] {
        QStringList all;
        for (QWidget *control : controlsOf(form.window()))
            if (const auto *field = dynamic_cast<Field *>(control))
                all.append(field->fieldText());
        return all;
    };
    const QStringList before = everything();
    tabAround(form);
    EXPECT_EQ(form.focus(), "Text1");
    EXPECT_EQ(everything(), before);
    EXPECT_EQ(said(), "");
}

// An order is reached by its code, by a pattern on its number, or by the arrows. A code that is
// not found leaves the cursor in the code box.
TEST_F(ServiceOrders, AnOrderIsOpenedByItsKeysOrTheArrows)
{
    desk.run("INSERT INTO OS (GENERO, TIPO, QUEIXA) VALUES ('V', 'VENDA BALCÃO', 'ANTIGA')");
    Screen form = showing("9");
    EXPECT_TEXT(said() + form.focus(), "ATENÇÃO!: ORÇAMENTO NÃO ENCONTRADOText1");
    // The star stands for any beginning, so *251 finds 120251.
    form.click(clear).type("Text2", "*251").press(Qt::Key_Tab);
    EXPECT_TEXT(texts(form, {"Text1", "Text2", "Text12", "ItemKind", "MaskEdBox58"}), "1|120251|2|T|0");
    // Order 2 is a counter sale. Calling it up by its code brings a message and leaves order 1 on
    // the screen, while Command3D26 does step on to it.
    form.type("Text1", "2").press(Qt::Key_Tab);
    EXPECT_TRUE(said().contains("VENDA BALCÃO"));
    EXPECT_EQ(form.text("Text1"), "1");
    form.click("Command3D26");
    EXPECT_TEXT(texts(form, {"Label85", "Text7", "Text12", "Text14", "Combo5"}), "VEN|ANTIGA|0||");
    form.click("Command3D10");
    EXPECT_TEXT(said(), "ATENÇÃO: NAO HÁ MAIS REGISTROS CADASTRADOS");
    // The arrow goes back to order 1, and the discard deletes that one, so only order 2 is left.
    // With no order shown the button is disabled.
    form.click("Command3D9").click(discard);
    EXPECT_TEXT(stored({"group_concat(CODIGO)"}), "2");
    EXPECT_FALSE(form.isEnabled(discard));
}

// The latest order of the plate may lie in OSM as well as in OS: here code 5 in OSM beats code 1.
// The block on the car still comes from OS, so the two sources are combined. Saving is then
// refused for the blocked customer, and his boxes are emptied.
TEST_F(ServiceOrders, ThePlateBringsItsLatestOrderAndItsCustomerIsTested)
{
    desk.run("UPDATE OS SET BLOQ = 'S'");
    desk.run("INSERT INTO OSM (CODIGO, PLACA, CLIENTE, NOMECLIENTE, KM) VALUES (5, 'ABC1D23', 2, 'JOÃO "
             "DEVE', '9')");
    Screen form = open();
    form.type("Text14", "ABC1D23").press(Qt::Key_Tab);
    EXPECT_TRUE(said().contains("VEÍCULO BLOQUEADO!"));
    EXPECT_TEXT(texts(form, {"Combo2", "Text6", "Text16", "Check13"}), "JOÃO DEVE|9||S");
    form.click(save);
    EXPECT_TEXT(said(), "ATENÇÃO: DADOS DE CLIENTE DEVEM SER CONFIRMADOS!");
    EXPECT_EQ(texts(form, {"Text4", "Combo2"}), "|");

    desk.run("UPDATE OS SET BLOQ = 'N'");
    desk.run("INSERT INTO OS (PLACA) VALUES ('XYZ1')");
    // Three attempts to block a car: without a plate, with a piece of one and with a whole one in
    // lower case. Only the last names a car that is known, so only XYZ1 gets its S and the first
    // order keeps its N.
    form.click(clear).click("Check13").press(Qt::Key_Tab).click(clear);
    form.type("Text14", "ABC").click("Check13").press(Qt::Key_Tab).click(clear);
    form.type("Text14", "xyz1").click("Check13").press(Qt::Key_Tab);
    EXPECT_EQ(stored({"group_concat(BLOQ)"}), "N,S");
}

// Two customers are called ANA SOUZA, so a name alone must not replace a code that already fits
// it. Typing the name after code 3 keeps 3, whereas choosing the name from the list takes the
// entry's own customer, 1 with level 2.
TEST_F(ServiceOrders, TheCustomersCodeAndLevelFollowHisName)
{
    Screen form = showing();
    const QStringList customer = {"Text4", "Text20", "Combo2"};
    form.type("Text4", "3").press(Qt::Key_Tab).type("Combo2", "ana souza").press(Qt::Key_Tab);
    EXPECT_TEXT(texts(form, customer), "3|3|ANA SOUZA");
    form.choose("Combo2", "ANA SOUZA").press(Qt::Key_Tab);
    EXPECT_TEXT(texts(form, customer), "1|2|ANA SOUZA");
    form.type("Text4", "8").press(Qt::Key_Tab);
    EXPECT_TEXT(said() + form.focus(), "ATENÇÃO!: CLIENTE NÃO ENCONTRADOCombo2");
    // A name that is not registered is stored without a code and at level 1. The apostrophe also
    // shows that the name reaches the database unharmed by the SQL around it.
    form.type("Combo2", "D'ÁVILA").click(save);
    EXPECT_TEXT(stored({"CLIENTE", "NIVEL", "NOMECLIENTE"}), "|1|D'ÁVILA");

    form.closeFrame();
    // In MODO 2 the same customer without a code is refused.
    form = open(2).type("Text1", "1").press(Qt::Key_Tab).click(save);
    EXPECT_TEXT(said(), "ATENÇÃO!: PREENCHIMENTO OBRIGATÓRIO - CLIENTE CADASTRADO");
    form.click(clear).choose("Combo6", "VENDA BALCÃO").press(Qt::Key_Tab);
    EXPECT_TEXT(texts(form, {"Text4", "Combo2", "Text7"}) + form.focus(),
                "0|CLIENTE AVULSO|VENDA AVULSACommand3D6");
    // The counter sale had filled in the customer and the work. When the kind changes again, its
    // own entries go, but PNEU stays because it was typed over them.
    form.type("Text7", "PNEU").choose("Combo6", "SOCORRO").press(Qt::Key_Tab);
    EXPECT_EQ(texts(form, {"Text4", "Combo2", "Text7"}), "||PNEU");
}

// Each road leaves customer 1 for a moment, by an empty box, another code or a warranty, and ends
// where the order keeps him. His agreed level must come through as well: F1 at 45 proves level 2,
// since the ordinary price is 50.
TEST_F(ServiceOrders, ACustomerWhoStaysKeepsHisPriceLevel)
{
    desk.run("INSERT INTO GARANTIAS (NUMSERIE, CODCLIENTE, NOMCLIENTE) VALUES ('G1', 2, 'JOÃO DEVE')");
    const QStringList roads[] = {{"Combo2", ""},
                                 {"Text4", "3", "Text4", "2"},
                                 {"Text4", "3", "Text4", "", "Combo2", ""},
                                 {"Text15", "G1", "Combo2", "JOÃO DEVE"}};
    // A road is a flat list of box and text, taken two at a time. The level is set back first so
    // that one road cannot hide the failure of the one before.
    for (const QStringList &road : roads) {
        desk.run("UPDATE OS SET NIVEL = 2");
        Screen form = showing();
        for (int i = 0; i < road.size(); i += 2)
            form.type(road[i], road[i + 1]).press(Qt::Key_Tab);
        form.type("Text10", "F1").click(addLine);
        EXPECT_EQ(stored({"CLIENTE", "NIVEL"}) + '|' +
                      stored({"VLRUNI"}, "ITEMOS WHERE TIPO = 'P' ORDER BY ITEM DESC"),
                  "1|2|45")
            << road.join(' ').toStdString();
        form.closeFrame();
    }
}

// A check list brings its customer, car and mileage, and the car's earlier order adds what the
// list lacks, such as the chassis. The colour AZUL was typed before and is left alone.
TEST_F(ServiceOrders, ACheckListTellsOfABlockedCarAndFillsWhatIsEmpty)
{
    desk.run("UPDATE OS SET BLOQ = 'S'");
    desk.run(
        "INSERT INTO \"CHECK\" (CLIENTE, VEICULO, PLACA, KM) VALUES ('RUI', 'GOL G5', 'ABC1D23', '52000'), "
        "('BIA', 'UNO', 'UNO0001', '7')");
    const QStringList car = {"Combo2", "Text4", "Text16", "Text6", "Text17", "Text18", "Check1", "Check13"};
    Screen form = open().type("Text18", "AZUL").type("Text35", "1").press(Qt::Key_Tab);
    EXPECT_TRUE(said().contains("VEÍCULO BLOQUEADO!"));
    EXPECT_EQ(texts(form, car), "RUI||GOL G5|52000|9BW1|AZUL|S|S");
    // With the second list, what the first one and its plate had brought must go, the chassis and
    // the block included. Only the typed colour remains.
    form.type("Text35", "2").press(Qt::Key_Tab); // the first check list was the wrong one
    EXPECT_EQ(said() + texts(form, car), "BIA||UNO|7||AZUL|N|N");

    form.click(clear).type("Text7", "REVISÃO").type("Combo1", "DITO").type("Text35", "1").press(Qt::Key_F2);
    EXPECT_EQ(stored({"BLOQ", "CHASSIS", "KM"}, "OS WHERE CODIGO = 2"), "S|9BW1|52000");
    // A later order of the same plate with NULL for the block says nothing about it, so the S of
    // the order before must still be found.
    desk.run("INSERT INTO OS (PLACA) VALUES ('ABC1D23')"); // a quick order, which has no box for the block
    desk.messages();
    form.click(clear).type("Text14", "ABC1D23").press(Qt::Key_Tab);
    EXPECT_TRUE(said().contains("VEÍCULO BLOQUEADO!"));
}

// The old order carries level 1, but its customer is now registered with level 2. A new order goes
// by the customer's record, so F1 costs 45, whichever of plate and check list comes first.
TEST_F(ServiceOrders, ACheckListPricesAtItsCustomersOwnLevel)
{
    desk.run("UPDATE OS SET NIVEL = 1");
    desk.run("INSERT INTO \"CHECK\" (CLIENTE, PLACA, KM) VALUES ('ANA SOUZA', 'ABC1D23', '52000')");
    const QStringList boxes = {"Text4", "Text20", "Text6"};
    Screen form = open().type("Text35", "1").press(Qt::Key_Tab);
    EXPECT_EQ(texts(form, boxes), "1|2|52000");
    // Typing a shorter plate and then the same one again must not lose the mileage of the check
    // list, 52000, to the 45000 of the old order.
    EXPECT_EQ(texts(form.type("Text14", "ABC1D2").type("Text14", "abc1d23").press(Qt::Key_Tab), boxes),
              "1|2|52000");
    EXPECT_EQ(form.type("Text10", "F1").press(Qt::Key_Tab).text("MaskEdBox16"), "45");
    EXPECT_EQ(texts(form.click(clear).type("Text14", "ABC1D23").press(Qt::Key_Tab), boxes), "1|2|45000");
    EXPECT_EQ(texts(form.type("Text35", "1").press(Qt::Key_Tab), boxes), "1|2|52000");
}

// What a plate brings is only lent: a plate that is not found takes it all back, and the level
// returns to 1. The customer was renamed beforehand, and the plate shows his present name and
// level and not those stored on the order.
TEST_F(ServiceOrders, AnotherPlateTakesBackWhatTheWrongOneBrought)
{
    desk.run("UPDATE OS SET BLOQ = 'S', NIVEL = 1");
    desk.run("UPDATE CLIENTES SET NOME = 'ANA LIMA' WHERE CODIGO = 1");
    const QStringList car = {"Text4", "Combo2", "Text20", "Text16", "Text6", "Text18", "Check1", "Check13"};
    Screen form = open();
    const auto plate = [&](const QString &text) {
        form.type("Text14", text).enter("Text4").enter("Combo2").enter("Text7"); // passing changes nothing
        return texts(form, car);
    };
    EXPECT_EQ(plate("ABC1D23"), "1|ANA LIMA|2|GOL 1.0|45000|PRATA|S|S");
    EXPECT_EQ(plate("ABC1D32"), "||1||||N|N");
    // A pattern is enough when it finds a car, and the box then shows the whole plate.
    EXPECT_EQ(plate("abc*"), "1|ANA LIMA|2|GOL 1.0|45000|PRATA|S|S");
    EXPECT_EQ(form.text("Text14"), "ABC1D23");

    // The customer and the mileage are now typed by hand. Neither the right plate nor the wrong
    // one may replace them, while the car and its colour still come and go with the plate.
    form.type("Combo2", "rui").type("Text6", "46000").type("Text14", "ABC1D23").press(Qt::Key_Tab);
    EXPECT_EQ(texts(form, car), "|rui|1|GOL 1.0|46000|PRATA|S|S");
    EXPECT_EQ(plate("ABC1D32"), "|rui|1||46000||N|N");
}

// The buyer's name and mileage win over those of the car's last order, in whatever order they are
// entered. The car itself, its colour and its AR still come from the plate. An entry made by the
// window, such as the customer of a counter sale, gives way to the plate instead.
TEST_F(ServiceOrders, ACarThatWasSoldStaysWithWhoeverBringsIt)
{
    desk.run("INSERT INTO CLIENTES (NOME, NIVEL) VALUES ('EVA', 3)");
    desk.run("INSERT INTO \"CHECK\" (CLIENTE, KM) VALUES ('RUI', '51000')");
    const QString car = "ABC1D23|GOL 1.0|PRATA|S";
    // Each road is paired with the order that should be stored. EVA is customer 4, because three
    // were there before. LIA is not registered, so her code is empty and her level 1.
    const std::pair<QStringList, QString> roads[] = {
        {{"Text14", "ABC1D23", "Combo2", "eva", "Text6", "52000"}, "4|EVA|3|52000|" + car},
        {{"Combo2", "eva", "Text6", "52000", "Text14", "ABC1D23"}, "4|EVA|3|52000|" + car},
        {{"Text4", "4", "Text6", "52000", "Text14", "ABC1D32", "Text14", "ABC1D23"}, "4|EVA|3|52000|" + car},
        {{"Text35", "1", "Combo2", "eva", "Text6", "52000", "Text14", "ABC1D23"}, "4|EVA|3|52000|" + car},
        {{"Text4", "4", "Text4", "", "Text14", "ABC1D23"}, "4|EVA|3|45000|" + car},
        {{"Combo2", "eva", "Combo2", "", "Text14", "ABC1D23"}, "4|EVA|3|45000|" + car},
        {{"Text4", "3", "Text14", "ABC1D23", "Text4", ""}, "3|ANA SOUZA|3|45000|" + car},
        {{"Combo2", "LIA", "Text14", "ABC1D23"}, "|LIA|1|45000|" + car},
        {{"Text6", "52000", "Text14", "ABC1D23"}, "1|ANA SOUZA|2|52000|" + car},
        {{"Combo6", "VENDA BALCÃO", "Text14", "ABC1D23"}, "1|ANA SOUZA|2|45000|" + car},
    };
    for (const auto &[road, wanted] : roads) {
        Screen form = open();
        for (int i = 0; i < road.size(); i += 2)
            if (road[i] == "Combo6")
                form.choose(road[i], road[i + 1]).press(Qt::Key_Tab);
            else
                form.type(road[i], road[i + 1]).press(Qt::Key_Tab);
        form.type("Text7", "PNEU").type("Combo1", "DITO").click(save);
        EXPECT_EQ(
            stored({"coalesce(CLIENTE, '')", "NOMECLIENTE", "NIVEL", "KM", "PLACA", "VEICULO", "COR", "AR"},
                   "OS ORDER BY CODIGO DESC"),
            wanted)
            << road.join(' ').toStdString();
        // Without this the new order would be the plate's latest, and the next road would start
        // from EVA's data and not from ANA SOUZA's.
        desk.run("DELETE FROM OS WHERE CODIGO > 1");
        form.closeFrame();
    }
}

// Where both know a value, the check list wins over the plate's last order, and the order only
// fills the gaps: RUI and 52000 come from the list, PRATA from the order. The result must be the
// same for either sequence.
TEST_F(ServiceOrders, ACheckListKnowsBetterThanThePlateWhicheverComesFirst)
{
    desk.run(
        "INSERT INTO \"CHECK\" (CLIENTE, VEICULO, PLACA, KM) VALUES ('RUI', 'GOL G5', 'ABC1D23', '52000'), "
        "('BIA', 'GOL G5', NULL, '53000'), ('EVA', 'UNO', 'UNO0001', '7')");
    const QStringList car = {"Text35", "Text4", "Combo2", "Text14", "Text16", "Text6", "Text18"};
    // The three outcomes that several roads share. BIA's list has no plate, so the plate typed
    // beside it is accepted as hers; ana is what the plate brings on its own.
    const QString rui = "1||RUI|ABC1D23|GOL G5|52000|PRATA", bia = "2||BIA|ABC1D23|GOL G5|53000|PRATA",
                  ana = "|1|ANA SOUZA|ABC1D23|GOL 1.0|45000|PRATA";
    const std::pair<QStringList, QString> roads[] = {
        {{"Text35", "1"}, rui},
        {{"Text14", "ABC1D23", "Text35", "1"}, rui},
        {{"Text35", "1", "Text14", "ABC1D32", "Text14", "ABC1D23"}, rui},
        {{"Text35", "2", "Text14", "ABC1D23"}, bia},
        {{"Text14", "ABC1D23", "Text35", "2"}, bia},
        {{"Text35", "3", "Text14", "UNO0002"}, "3|||UNO0002|||"}, // not her car
        {{"Text35", "2", "Text35", "", "Text14", "UNO0002"}, "|||UNO0002|||"},
        {{"Text14", "ABC1D23", "Text35", "1", "Text35", ""}, ana},
        {{"Text14", "ABC1D23", "Text4", "", "Combo2", "", "Text14", "ABC1D23"}, ana},
    };
    // One window serves all the roads, so clearing must also forget which list and plate had
    // filled the boxes.
    Screen form = open();
    for (const auto &[road, wanted] : roads) {
        form.click(clear);
        for (int i = 0; i < road.size(); i += 2)
            form.type(road[i], road[i + 1]).press(Qt::Key_Tab);
        EXPECT_EQ(texts(form, car), wanted) << road.join(' ').toStdString();
    }
}

// An order first saved without a plate, or with another one, never asked about the block of
// ABC1D23. When that plate is added later, the save must not store an N that would then count as
// the car's latest word.
TEST_F(ServiceOrders, AnOrderSavedBeforeItsPlateFreesNoBlockedCar)
{
    desk.run("UPDATE OS SET BLOQ = 'S'");
    for (const QString &firstPlate : QStringList{"", "XYZ1"}) {
        Screen form = open().type("Text14", firstPlate).type("Combo2", "RUI").type("Text16", "GOL");
        form.type("Text7", "PNEU").type("Combo1", "DITO").click(save).type("Text14", "ABC1D23").click(save);
        said();
        form.type("Text14", "ABC1D23").press(Qt::Key_Tab);
        EXPECT_TRUE(said().contains("VEÍCULO BLOQUEADO!")) << firstPlate.toStdString();
        form.closeFrame();
    }
}

// A quick order records less about the car. Being the latest, it decides customer and car name,
// and what it lacks is taken from the older order, so the chassis and the colour are still found.
TEST_F(ServiceOrders, AQuickOrderHidesNothingOfTheCar)
{
    Screen quick =
        desk.open("Form82").type("Combo2", "RUI").type("Text14", "ABC1D23").type("Text16", "GOL G5");
    quick.click(save).closeFrame();
    Screen form = open().type("Text14", "ABC1D23").press(Qt::Key_Tab);
    EXPECT_EQ(texts(form, {"Combo2", "Text16", "Text6", "Text17", "Text18", "Check1"}),
              "RUI|GOL G5|45000|9BW1|PRATA|S");
}

// Order 2 has no word on the block. Saving a new colour on it must leave NULL there and not N, or
// the S of order 1 would be overruled. Only a user who clears the box himself frees the car, as
// order 3 shows.
TEST_F(ServiceOrders, SavingALaterQuickOrderDoesNotFreeABlockedCar)
{
    desk.run("UPDATE OS SET BLOQ = 'S'");
    desk.run("INSERT INTO OS (PLACA, NOMECLIENTE, VEICULO, QUEIXA2, CODMEC, MECANICO) VALUES "
             "('ABC1D23', 'RUI', 'GOL', 'ÓLEO', 1, 'CARLOS')");
    Screen form = showing("2").type("Text18", "AZUL").click(save);
    EXPECT_EQ(stored({"COR", "BLOQ"}, "OS WHERE CODIGO = 2"), "AZUL|");
    form.type("Text14", "ABC1D23").press(Qt::Key_Tab);
    EXPECT_TRUE(said().contains("VEÍCULO BLOQUEADO!"));
    form.click("Check13").type("Text7", "PNEU").type("Combo1", "DITO").click(save);
    EXPECT_EQ(stored({"BLOQ"}, "OS WHERE CODIGO = 3"), "N");
}

// The first click stores the block at once, without a save. Taking it back must therefore reach
// the database too and may not be treated as an unchanged box.
TEST_F(ServiceOrders, ABlockThatIsTakenBackIsNotLeftOnTheOrder)
{
    desk.run("UPDATE OS SET BLOQ = 'N'");
    Screen form = showing().click("Check13").press(Qt::Key_Tab);
    EXPECT_EQ(stored({"BLOQ"}), "S");
    form.click("Check13").click(save);
    EXPECT_EQ(stored({"BLOQ"}), "N");
}

// The counterpart to passing through unchanged: a code or name that is missing beside its partner
// is completed when the cursor leaves. The customer's code and level follow his name, and the
// mechanic's name and code complete each other.
TEST_F(ServiceOrders, PassingThroughFillsWhatIsStillEmpty)
{
    desk.run("UPDATE OS SET CLIENTE = NULL, NIVEL = 1");
    Screen form = showing();
    form.enter("Combo2").type("Combo1", "").enter("Text3").type("Text37", "").enter("Combo3").enter("Text7");
    EXPECT_EQ(texts(form, {"Text4", "Text20", "Combo1", "Text37"}), "1|2|CARLOS|1");
}

// Each link opens another window that must already show the record in question. At the end nothing
// has been said and the order is still there.
TEST_F(ServiceOrders, TheLinksShowTheCustomerThePartAndTheAttachments)
{
    desk.run("UPDATE OS SET ANEXO1 = 'laudo.pdf'");
    Screen form = showing().click("Command3D12");
    const QMap<QString, QString> links = {
        {"Command3D20", "ANA SOUZA"}, {"Picture1", "FILTRO DE ÓLEO"}, {"Command3D38", "laudo.pdf"}};
    // Any line edit of the opened window may hold the wanted text, so the test does not depend on
    // the names of its controls.
    for (const auto &[button, wanted] : links.asKeyValueRange()) {
        Screen other = form.click(button).opened();
        QStringList shown;
        for (const QLineEdit *box : controlsOf<QLineEdit>(other.window()))
            shown.append(box->text());
        EXPECT_TRUE(shown.contains(wanted)) << button.toStdString();
        other.closeFrame();
        form.window()->activateWindow();
    }
    EXPECT_EQ(said() + form.text("Text1"), "1");
}

// The part's code is often put right from the order that names it.
TEST_F(ServiceOrders, APartRenamedFromItsOrderKeepsItsNewCodeThere)
{
    // The part is renamed in its own window while the order stays open behind it. The item panel
    // must take over the new code, and a quantity typed meanwhile must survive.
    Screen form = showing().click("Command3D12");
    const auto rename = [&](const QString &code) {
        Screen part = form.click("Picture1").opened();
        part.type("Text1", code).press(Qt::Key_Tab).click("Command3D21").closeFrame();
        desk.messages();
    };
    rename("F2");
    form.click("Command3D12").type("Text11", "3");
    rename("F3");
    EXPECT_EQ(texts(form, {"Text10", "Text11"}), "F3|3");
    form.click(changeLine).click(changeLine);
    EXPECT_EQ(stored({"CODDESC", "QTD"}, "ITEMOS WHERE ITEM = 1"), "F3|3");
}

// Four ways to fill an order from a key. The warranty ran out two days ago, which is told but does
// not stop the look-up, and its part only fills an empty car box: MOTOR comes in, but a typed GOL
// is kept.
TEST_F(ServiceOrders, WarrantyChassisAuthorisationAndCheckListAreLookedUp)
{
    desk.run("INSERT INTO GARANTIAS (NUMSERIE, CODCLIENTE, NOMCLIENTE, NOMPECA, ATE) VALUES ('G1', 3, 'ANA "
             "SOUZA', "
             "'MOTOR', ?)",
             {QDate::currentDate().addDays(-2)});
    desk.run("INSERT INTO \"CHECK\" (CLIENTE, VEICULO, PLACA) VALUES ('RUI', 'UNO', 'UNO0001')");
    Screen form = open();
    form.type("Text15", "g1").press(Qt::Key_Tab);
    EXPECT_TRUE(said().endsWith("HÁ 2 DIAS"));
    EXPECT_EQ(texts(form, {"Text4", "Text20", "Text16"}), "3|3|MOTOR");
    form.type("Text16", "GOL").type("Text15", "G1").press(Qt::Key_Tab);
    EXPECT_EQ(form.text("Text16"), "GOL");
    said();
    form.type("Text14", "UNO").click("Command3D28").choose("MSFlexGrid3", "RUI");
    EXPECT_EQ(texts(form, {"Text35", "Text4", "Text20", "Combo2", "Text14"}), "1||1|RUI|UNO0001");
    // Authorisation 77 belongs to order 1, so another order may not use it.
    form.type("Text50", "77").press(Qt::Key_Tab);
    EXPECT_TEXT(said() + form.text("Text50"), "ATENÇÃO!: AUTORIZAÇÃO JÁ CONCEDIDA PARA ORÇAMENTO: 1");
    form.type("Text17", "9bw1").press(Qt::Key_Tab);
    EXPECT_TRUE(said().contains("DESEJA CONSULTAR?"));
    // By now order 1 itself is shown. Typing its own number back is no duplicate, so nothing is
    // said.
    form.type("Text50", "7").press(Qt::Key_Tab).type("Text50", "77").press(Qt::Key_Tab);
    EXPECT_EQ(said() + texts(form, {"Text1", "Text50"}), "1|77");
}

// A new look-up must replace everything the item before had put into the panel, including empty
// values. V1 has no supplier and no cost, so those of F1 must not remain beside it.
TEST_F(ServiceOrders, ALookUpLeavesNothingOfTheItemBefore)
{
    Screen form = showing();
    // Two parts hold the word VELA, but the inactive one is not offered. For the same reason the
    // pattern v? finds V1 alone.
    EXPECT_EQ(form.find<ComboBox>("Combo5")->entriesHolding("VELA").size(), 1);
    form.click("Command3D12").type("Text10", "v?").press(Qt::Key_Tab);
    EXPECT_EQ(texts(form, {"Text10", "Combo5", "Text36", "Text11", "MaskEdBox17", "MaskEdBox18", "Text19",
                           "Text53"}),
              "V1|VELA||1|20|0||5102");
    // One piece is in stock and one is asked for, so the warning comes although the quantity
    // itself was not typed.
    form.enter("Text11").press(Qt::Key_Tab);
    EXPECT_TEXT(said(), "ATENÇÃO: O ESTOQUE DESTE PRODUTO FICARÁ ZERADO!");
    // The discount on services turns 80 into 72. The quantity of 2 comes from the service's hours,
    // and the mechanic from the order.
    form.type("MaskEdBox24", "10").choose("Combo5", "TROCA DE FILTRO").press(Qt::Key_Tab);
    EXPECT_EQ(texts(form, {"ItemKind", "Text11", "MaskEdBox16", "Combo3", "Text52"}), "S|2|72|CARLOS|");
    form.click(addLine);
    EXPECT_TEXT(said(), "ATENÇÃO!: PREENCHIMENTO OBRIGATÓRIO - NCM/NBS");
    form.type("Text51", "etilico").click("SSCommand1").choose("List2", "ALCOOL ETILICO DESNATURADO");
    EXPECT_EQ(form.text("Text52") + form.focus(), "22072019Text53");
    form.type("Text10", "NADA").click(addLine);
    EXPECT_TEXT(said() + form.focus(), "ATENÇÃO!: PEÇA OU SERVÇO NÃO ENCONTRADOText10");
    // Neither of the two refused presses has stored a line.
    EXPECT_EQ(stored({"count(*)"}, "ITEMOS"), "2");
}

// A change writes the line and the total at once, but not the closing date, which is only a wish
// until the order is saved.
TEST_F(ServiceOrders, TheShownLineIsChangedExcludedOrRemoved)
{
    Screen form = showing();
    form.type(closingDate, "31012025")
        .type("Text8", "2")
        .choose("Combo4", "DINHEIRO")
        .enter("Text8")
        .enter(balance);
    desk.messages();
    form.click("Command3D21").click("Command3D13").type("Text11", "3").click(changeLine);
    form.click("Command3D21");
    // Three filters at 50 make 150, and the cost stays at the line's own 25 each, hence 75. The
    // ICM is renewed from the part, and DITO remains.
    EXPECT_EQ(stored({"VLRTOT", "CUSTOT", "ICM", "NOMMEC"}, "ITEMOS WHERE ITEM = 1"), "150|75|18|DITO");
    EXPECT_EQ(texts(form, {total, values[0], values[1], closingDate}), "250|125|125|31/01/2025");
    EXPECT_EQ(form.find<Grid>("MSFlexGrid2")->text(0, 3), "150,00");
    EXPECT_EQ(stored({"FECHAMENTO"}), "");

    // Excluding leaves a trace in the order's text and takes the line's value out of the total,
    // while removing deletes the row. After both nothing is left to pay.
    form.press(Qt::Key_Escape).click("Command3D12").click(excludeLine).click("Command3D14").click(removeLine);
    EXPECT_TEXT(said(), "ATENÇÃO: ÍTEM REMOVIDO");
    EXPECT_EQ(texts(form, {"Text12", "ItemKind", total}), "1||0");
    form.type(closingDate, "").click(save);
    EXPECT_TEXT(stored({"QUEIXA2"}), "RUÍDO NO MOTOR EXCLUÍDO ÍTEM 1 FILTRO");
}

// Typing F1 into an empty panel ties it to the line that already has that part. After the refusal
// that tie must be gone, or the change to V1 would overwrite the line of the filters.
TEST_F(ServiceOrders, AChangeThatWasRefusedTiesTheNextItemToNoLine)
{
    desk.run("UPDATE PECAS SET NCM = NULL WHERE CODIGO = 'F1'");
    Screen form = showing().click("SSCommand3").type("Text10", "F1").click(changeLine);
    EXPECT_TEXT(said(), "ATENÇÃO!: PREENCHIMENTO OBRIGATÓRIO - NCM/NCS");
    form.type("Text10", "V1").click(changeLine);
    EXPECT_TRUE(said().contains("MOSTRE PRIMEIRO"));
    EXPECT_EQ(stored({"CODDESC"}, "ITEMOS WHERE ITEM = 1"), "F1");
}

// A value over the limit is refused at both presses, by mouse and by key, and the cursor stays in
// the box at fault. The total of 200 must not move either.
TEST_F(ServiceOrders, DiscountsAndInstalmentsHaveTheirLimits)
{
    // Each value lies just beyond its limit: 5,01 per cent for a level that may give 5, one cent
    // more than the total, 101 per cent, eleven instalments where ten is the most, and 31
    // February.
    const struct {
        QString level, box, typed, complaint;
    } cases[] = {
        {"MANTRA", percent, "5,01", "LIMITE MÁXIMO DE DESCONTO É 5%"},
        {"MANTRA", "MaskEdBox39", "200,01", discountTooLarge},
        {"MENTOR", percent, "101", discountTooLarge},
        {"MENTOR", "Text8", "11", tooManyInstalments},
        {"MENTOR", "MaskEdBox41", "31022025", "DATA INVALIDA"},
    };
    for (const auto &[level, box, typed, complaint] : cases) {
        desk.brumela.NIVELACESSO = level;
        Screen form = showing();
        form.enter(closingDate)
            .press(Qt::Key_3); // the cursor comes for all, or the date would land elsewhere
        // The refusal of MANTRA is told when he types, not by skipping the box.
        EXPECT_EQ(said() + form.focus(), (level == "MANTRA" ? "ATENÇÃO: ACESSO NEGADO!" : "") + closingDate);
        form.type(closingDate, "");
        if (level == "MANTRA") {
            form.type("Text8", "1").press(Qt::Key_Tab);
            EXPECT_TRUE(said().endsWith("ACESSO NEGADO!")); // and asks for no date
        }
        form.type(box, typed).click(save).press(Qt::Key_F2);
        EXPECT_EQ(desk.messages().filter(complaint).size(), 2) << typed.toStdString();
        EXPECT_EQ(form.focus() + form.text(total), box + "200");
        form.closeFrame();
    }
}

// Clearing the item panel or removing a line must not let the user escape from a bad box of the
// order: 11 is both too many instalments and an unknown mechanic. Nothing is stored meanwhile. A
// bad box of the item itself is different, because a new item empties it.
TEST_F(ServiceOrders, ANewItemIsNoWayOutOfARefusedBoxOfTheOrder)
{
    for (const QString &box : QStringList{"Text8", "Text3"}) {
        Screen form = showing().type(box, "11").click("SSCommand3");
        EXPECT_EQ(form.focus(), box);
        form.click(removeLine);
        EXPECT_EQ(stored({"PARCELAS", "CODMEC"}), "|1");
        form.closeFrame();
    }
    Screen form = showing().type("Text10", "NADA").click("SSCommand3");
    EXPECT_EQ(form.text("Text10") + form.focus(), "Combo5");
}

TEST_F(ServiceOrders, ADiscountAboveWhatIsLeftOfTheSumGoes)
{
    const QString discount = "MaskEdBox39", extras = "MaskEdBox14";
    Screen form = showing().type(discount, "150").click(removeLine);
    EXPECT_TRUE(said().contains("O DESCONTO FOI ZERADO"));
    EXPECT_EQ(stored({"VLRDESC", "TOTAL"}) + '|' + stored({"count(*)"}, "ITEMOS"), "0|100|1");

    // Extras of 50 bring the sum to 150, which the discount just equals. With extras of 10 the sum
    // is 110, and the discount has to go again.
    form.type(extras, "50").type(discount, "150").type(extras, "10").click(save);
    EXPECT_TRUE(said().contains("O DESCONTO FOI ZERADO"));
    EXPECT_EQ(texts(form, {discount, total}), "0|110");

    // A hundred per cent of what is left after the removal is 10, the extras alone, so the
    // discount becomes 10 and the total 0.
    form.type(percent, "100").click(removeLine); // a discount in per cent follows the sum
    EXPECT_TEXT(said() + stored({"VLRDESC", "TOTAL"}), "ATENÇÃO: ÍTEM REMOVIDO10|0");
}

// An emptied total means no new total, not zero. An emptied agreement holds for this closing,
// which books on centre 0, but does not erase the one stored on the order. After reopening, the
// stored agreement is used again and books on centre 31.
TEST_F(ServiceOrders, AnEmptiedTotalStaysAndAnEmptiedAgreementBooksNothing)
{
    desk.run("INSERT INTO CUSTOS (XCONPG, XCONTA) VALUES (31, 'FROTA')");
    desk.run("UPDATE OS SET CONVENIO = 'FROTA', FORMA = 'DINHEIRO'");
    Screen form = showing().type("Combo7", "").type(closingDate, "31012025").type(total, "").click(save);
    EXPECT_EQ(stored({"TOTAL", "CONVENIO"}), "200|FROTA");
    EXPECT_EQ(stored({"VALORR", "CENTRO", "NOMECENTRO"}, "CTASPAGAR"), "200|0|RECEBIMENTO DE CLIENTES");

    form.click("Command3D8").click(reopen).type(closingDate, "31012025").click(save).click(save);
    EXPECT_EQ(stored({"CENTRO"}, "CTASPAGAR"), "31");
}

// The stored plan must match what the customer owes, which is the deductible where there is one. A
// no leaves the order open with the cursor in the first amount, and a yes books the plan as it
// stands.
TEST_F(ServiceOrders, InstalmentsThatDoNotAddUpAreAskedAbout)
{
    // The last case must raise no question: the tenth amount lies outside the count of two, and
    // 0.1 + 0.2 is not exactly 0.3 in binary, so the sums have to be compared in cents.
    const struct {
        QString plan, question;
    } cases[] = {
        {"PARCELAS = 2, VLR1 = 200, VLR2 = 100", "SOMAM R$ 300,00, MAS O CLIENTE DEVE R$ 200,00"},
        {"PARCELAS = 1, VLR1 = 199.99", "SOMAM R$ 199,99, MAS O CLIENTE DEVE R$ 200,00"},
        {"PARCELAS = 1, VLR1 = 200, FRANQUIA = 50", "SOMAM R$ 200,00, MAS O CLIENTE DEVE R$ 50,00"},
        {"PARCELAS = 2, VLR1 = 0.1, VLR2 = 0.2, VLR10 = 200, FRANQUIA = 0.3", ""},
    };
    for (const auto &[plan, question] : cases) {
        desk.run("UPDATE OS SET FECHAMENTO = NULL, FORMA = 'DINHEIRO', " + plan);
        desk.answer = false;
        Screen form = showing().type(closingDate, "31012025").click(save);
        if (!question.isEmpty()) {
            EXPECT_TRUE(said().contains(question)) << plan.toStdString();
            EXPECT_EQ(stored({"FECHAMENTO"}) + form.focus(), values[0]);
            desk.answer = true;
            form.click(save);
        }
        // The closing message is one, and a question asked before it makes two.
        EXPECT_EQ(desk.messages().size(), question.isEmpty() ? 1 : 2);
        EXPECT_EQ(stored({"FECHAMENTO"}), "2025-01-31");
        form.closeFrame();
    }
}

// The missing rates are told once and not at each box that is passed. The order can still be
// closed, with no rate stored.
TEST_F(ServiceOrders, AFormWithoutRatesIsToldOnceAndMayBeUsed)
{
    Screen form = showing();
    form.type(closingDate, "31012025").click(save);
    EXPECT_TEXT(said() + form.focus(), "Atenção: Defina o tipo de forma de pagamentoCombo4");
    EXPECT_EQ(stored({"FECHAMENTO"}), "");
    form.choose("Combo4", "CHEQUES").type("Text8", "3").type("Text29", "881").choose("Combo4", "CARNET");
    form.press(Qt::Key_Tab).press(Qt::Key_Tab).press(Qt::Key_Tab);
    EXPECT_TEXT(said() + form.text("MaskEdBox60"), "ATENÇÃO: FORMA DE PAGAMENTO NÃO ENCONTRADA!");
    // The customer pays the deductible of 50 in three parts, 16,66 twice and 16,68 for the odd
    // cents. The other 150 becomes a booking of its own, which makes four.
    form.type("MaskEdBox58", "50").press(Qt::Key_Tab);
    EXPECT_EQ(texts(form, values + QStringList{"MaskEdBox46", "Text29"}), "16,66|16,66|16,68|200|881");
    EXPECT_FALSE(form.isEnabled("MaskEdBox33"));
    form.click(save);
    EXPECT_EQ(said(), closed);
    EXPECT_EQ(stored({"count(*)", "MAX(VALORR)"}, "CTASPAGAR") + stored({"TAXA"}), "4|150");
}

// A line added elsewhere changes the total under the user's eyes, so the first press only shows
// 230. The next press runs into a write by the other desk and fails whole. The last one succeeds,
// books 230 once and leaves the other desk's colour alone.
TEST_F(ServiceOrders, WhatAnotherDeskDidIsNeitherLostNorDoubled)
{
    Screen form = showing();
    form.type(closingDate, "31012025").choose("Combo4", "DINHEIRO");
    desk.run("INSERT INTO ITEMOS (CODIGO, ITEM, TIPO, VLRTOT) VALUES (1, 3, 'S', 30)");
    form.click(save);
    EXPECT_TRUE(said().contains("OUTRA ESTAÇÃO"));
    EXPECT_EQ(form.text(total), "230");

    Database other(desk.brumela.folder + "/VELMO.MDB");
    {
        // Keeps the database locked until the end of the block, which is why the save has to be
        // pressed inside it.
        Transaction busy(other);
        other.execute("UPDATE OS SET COR = 'AZUL'");
        form.click(save);
    }
    EXPECT_TEXT(said(), "ATENÇÃO: PREENCHIMENTO INCORRETO! VERIFIQUE!");
    other.execute("UPDATE OS SET COR = 'AZUL'");
    form.click(save);
    EXPECT_EQ(said(), closed);
    EXPECT_EQ(stored({"COR", "FORMA", "TOTAL"}) + stored({"SUM(VALORR)"}, "CTASPAGAR"),
              "AZUL|DINHEIRO|230230");
}

// Only the extras and the form of payment were changed here, so the rest is taken from the other
// desk. Its 10 per cent now applies to 300, which gives a discount of 30, a total of 270 and two
// instalments of 135. Until the user has seen this, the stored total stays 180.
TEST_F(ServiceOrders, ASaveKeepsTheBillAndTheCustomerOfAnotherDesk)
{
    Screen form = showing();
    desk.run("UPDATE OS SET DESCONTO = 10, VLRDESC = 20, TOTAL = 180, PARCELAS = 2, VLR1 = 90, VLR2 = 90, "
             "CHQ2 = '881', CLIENTE = 3, NIVEL = 3");
    form.type("MaskEdBox14", "100").choose("Combo4", "DINHEIRO").click(save);
    EXPECT_TRUE(said().contains("OUTRA ESTAÇÃO"));
    EXPECT_EQ(form.text(total) + '|' + stored({"TOTAL"}), "270|180");
    form.click(save);
    EXPECT_EQ(stored({"AGRAVO", "VLRDESC", "TOTAL", "FORMA", "VLR2", "CHQ2", "CLIENTE", "NIVEL"}),
              "100|30|270|DINHEIRO|135|881|3|3");
}

// A deductible from another desk is shown before it is stored, but it must not make the window
// work out the total again, because 180 was typed. This holds both for saving the order and for
// changing a line.
TEST_F(ServiceOrders, ATypedTotalOutlivesTheDeductibleOfAnotherDesk)
{
    for (const QString &button : {save, changeLine}) {
        desk.run("UPDATE OS SET TOTAL = 200, FRANQUIA = 0");
        Screen form = showing().click("Command3D12").type(total, "180");
        desk.run("UPDATE OS SET FRANQUIA = 50");
        form.click(button);
        EXPECT_TRUE(said().contains("OUTRA ESTAÇÃO"));
        EXPECT_EQ(texts(form, {total, "MaskEdBox58"}) + '|' + stored({"TOTAL"}), "180|50|200");
        form.click(save);
        EXPECT_EQ(said() + stored({"TOTAL", "FRANQUIA"}), "180|50");
        form.closeFrame();
    }

    // The bill was not touched here, so there is nothing to show first, and the other desk's
    // deductible is kept.
    Screen form = showing().type("Text18", "AZUL"); // a change outside the bill
    desk.run("UPDATE OS SET FRANQUIA = 70");
    form.click(save);
    EXPECT_EQ(said() + stored({"COR", "FRANQUIA"}), "AZUL|70");
}

// Both a discount of 100 and a typed total of 100 would overwrite the 150 of the other desk. The
// first press says so and the second one goes through.
TEST_F(ServiceOrders, TheTypedTotalOfAnotherDeskIsNotReplacedInSilence)
{
    for (const QString &box : QStringList{"MaskEdBox39", total}) {
        desk.run("UPDATE OS SET TOTAL = 200, VLRDESC = 0");
        Screen form = showing().type(box, "100");
        desk.run("UPDATE OS SET TOTAL = 150");
        form.click(save);
        EXPECT_TRUE(said().contains("OUTRA ESTAÇÃO"));
        EXPECT_EQ(stored({"TOTAL"}), "150");
        form.click(save);
        EXPECT_EQ(said() + stored({"TOTAL"}), "100");
        form.closeFrame();
    }
}

// Typing the name or code that is already shown is still an entry. Both halves must then be
// written together, or ANA SOUZA would stand beside code 7 and CARLOS beside code 2.
TEST_F(ServiceOrders, ANameIsNotStoredBesideTheCodeOfAnotherDesk)
{
    const QStringList roads[] = {{"Combo2", "ANA SOUZA", "Combo1", "CARLOS"}, {"Text4", "1", "Text3", "1"}};
    for (const QStringList &road : roads) {
        Screen form = showing();
        desk.run("UPDATE OS SET CLIENTE = 7, NOMECLIENTE = 'RUI', NIVEL = 1, CODMEC = 2, MECANICO = 'DITO'");
        form.type(road[0], road[1]).type(road[2], road[3]).click(save);
        ASSERT_EQ(stored({"CLIENTE", "NOMECLIENTE", "NIVEL", "CODMEC", "MECANICO"}),
                  "1|ANA SOUZA|2|1|CARLOS");
        form.closeFrame();
    }
}

// The agreement is read from the stored order when it is booked, as the user has not touched that
// box. It changes no amount, so the press is not held back.
TEST_F(ServiceOrders, AClosingBooksOnTheAgreementThatAnotherDeskHasStored)
{
    desk.run("INSERT INTO CUSTOS (XCONPG, XCONTA) VALUES (31, 'FROTA')");
    Screen form = showing().type(closingDate, "31012025").choose("Combo4", "DINHEIRO");
    desk.run("UPDATE OS SET CONVENIO = 'FROTA'");
    form.click(save);
    EXPECT_EQ(stored({"CENTRO"}, "CTASPAGAR"), "31");
}

// The sum is unchanged, yet the user would close over lines he has not seen. The description is
// therefore shown first.
TEST_F(ServiceOrders, AClosingFirstShowsOtherLinesOfTheSameSum)
{
    for (const bool afterOwnStep : {false, true}) {
        desk.run("UPDATE OS SET FECHAMENTO = NULL, FORMA = 'DINHEIRO'");
        Screen form = showing().type(closingDate, "31012025");
        desk.run("UPDATE ITEMOS SET DESCRICAO = DESCRICAO || '!' WHERE ITEM = 2");
        if (afterOwnStep)
            form.click("Command3D12").click(changeLine);
        form.click(save);
        EXPECT_TRUE(said().contains("OS ÍTENS DESTA O.S FORAM ALTERADOS"));
        EXPECT_EQ(stored({"FECHAMENTO"}) + form.text("Combo5"),
                  stored({"DESCRICAO"}, "ITEMOS WHERE ITEM = 2"));
        form.click(save);
        EXPECT_EQ(said(), closed);
        form.closeFrame();
    }
}

// The discount of another desk lowers the total to 180, so the two instalments become 90 each and
// are shown before the closing. The typed cheque number stays with its instalment.
TEST_F(ServiceOrders, AClosingFirstShowsTheDiscountOfAnotherDesk)
{
    Screen form = showing();
    form.type(closingDate, "31012025").choose("Combo4", "DINHEIRO").type("Text8", "2").type("Text29", "881");
    desk.run("UPDATE OS SET DESCONTO = 10, VLRDESC = 20, TOTAL = 180");
    form.click(save);
    EXPECT_TRUE(said().contains("OUTRA ESTAÇÃO"));
    EXPECT_EQ(texts(form, {percent, total, values[1], "Text29"}) + stored({"FECHAMENTO"}), "10|180|90|881");
    form.click(save);
    EXPECT_EQ(said(), closed);
    EXPECT_EQ(stored({"SUM(VALORR)", "MAX(CHEQUE)"}, "CTASPAGAR"), "180|881");

    form.click("Command3D8");
    // The other desk has already opened the order again. Reopening here only empties the date: the
    // stock stays at 8, for the two filters must not be put back by an order that counts as open.
    desk.run("UPDATE OS SET FECHAMENTO = NULL");
    form.click(reopen);
    EXPECT_EQ(form.text(closingDate) + stored({"ESTOQUE"}, "PECAS"), "8");
}

TEST_F(ServiceOrders, AnotherDesksLineWithTheSameNumberIsNotTouched)
{
    Screen form = showing();
    desk.run("DELETE FROM ITEMOS WHERE ITEM = 2");
    desk.run("INSERT INTO ITEMOS (CODIGO, ITEM, TIPO, VLRTOT) VALUES (1, 2, 'S', 30)");
    for (const QString &button : {changeLine, excludeLine, removeLine}) {
        form.click(button);
        EXPECT_TRUE(said().contains("ITEM JÁ EXCLUÍDO!")) << button.toStdString();
    }
    EXPECT_EQ(stored({"VLRTOT"}, "ITEMOS WHERE ITEM = 2"), "30");
    // Ten pieces would use up the whole stock of 10, which is worth a warning. It also shows that
    // the panel can still be used.
    form.click("Command3D12").type("Text11", "10").press(Qt::Key_Tab);
    EXPECT_TRUE(said().contains("ESTOQUE"));
}

TEST_F(ServiceOrders, ChangingALineThatAnotherDeskChangedIsHeldBackOnce)
{
    Screen form = showing().click("Command3D12");
    desk.run("UPDATE ITEMOS SET VLRTOT = 90 WHERE ITEM = 2");
    form.type("Text11", "3").click(changeLine).type("Text10", "F1").type("Text11", "4").click(changeLine);
    EXPECT_EQ(said() + stored({"QTD"}, "ITEMOS WHERE ITEM = 1"), "4");

    // The first press reports the other desk's change and keeps its 7. The second is taken as a
    // decision and writes the whole line, with the kind back at P and a quantity of 5.
    for (const QString &change : QStringList{"QTD = 7", "TIPO = 'X', QTD = 7"}) {
        form.click("Command3D12").type("Text11", "5");
        desk.run("UPDATE ITEMOS SET " + change + " WHERE ITEM = 1");
        form.click(changeLine);
        EXPECT_TRUE(said().contains("POR OUTRA ESTAÇÃO"));
        EXPECT_EQ(stored({"QTD"}, "ITEMOS WHERE ITEM = 1"), "7");
        form.click(changeLine);
        EXPECT_EQ(said() + stored({"TIPO", "QTD"}, "ITEMOS WHERE ITEM = 1"), "P|5");
    }
}

// The same rule for removing and excluding. The update raises the quantity of all the rows, so the
// line shown in each round has changed. An excluded line keeps its row but no quantity, which is
// why the rows are counted by QTD.
TEST_F(ServiceOrders, TakingOutALineThatAnotherDeskChangedIsHeldBackOnce)
{
    Screen form = showing();
    for (const QString &button : {removeLine, excludeLine}) {
        desk.run("UPDATE ITEMOS SET QTD = QTD + 1");
        form.click(button);
        EXPECT_TRUE(said().contains("POR OUTRA ESTAÇÃO")) << button.toStdString();
        EXPECT_EQ(stored({"count(*)"}, "ITEMOS WHERE QTD > 0"), button == removeLine ? "2" : "1");
        form.click(button);
        EXPECT_FALSE(said().contains("POR OUTRA ESTAÇÃO"));
    }
    EXPECT_EQ(stored({"count(*)"}, "ITEMOS WHERE QTD > 0"), "0");
}

// A new item takes the mechanic of the order, even when it is typed over a line of another one. A
// mechanic typed for the item wins, a corrected mechanic of the order carries over, and a changed
// line keeps the one it had.
TEST_F(ServiceOrders, ALineIsDoneByTheOrdersMechanicUnlessAnotherIsTyped)
{
    const struct {
        QList<std::pair<QString, QString>> typed; // over the filters, which DITO has changed
        QString button, mechanic;
    } cases[] = {
        {{{"Text10", "V1"}}, addLine, "1CARLOS"},
        {{{"Combo5", "VELA"}}, addLine, "1CARLOS"},
        {{{"Text37", "2"}, {"Combo5", "VELA"}}, addLine, "2DITO"},
        {{{"Combo3", "DITO"}, {"Text10", "T1"}, {"Text52", "22071090"}}, addLine, "2DITO"},
        {{{"Text10", "V1"}, {"Text3", "2"}}, addLine, "2DITO"}, // the order's is corrected
        {{}, addLine, "2DITO"},
        {{{"Text10", "V1"}}, changeLine, "2DITO"},
        {{{"Combo3", "CARLOS"}, {"Text10", "V1"}}, changeLine, "1CARLOS"},
    };
    for (const auto &[typed, button, mechanic] : cases) {
        desk.run("UPDATE OS SET CODMEC = 1, MECANICO = 'CARLOS'");
        Screen form = showing().click("Command3D12");
        for (const auto &[box, text] : typed)
            form.type(box, text);
        form.click(button);
        const QString line = button == addLine ? "ITEM DESC" : "ITEM";
        EXPECT_EQ(stored({"CODMEC || NOMMEC"}, "ITEMOS ORDER BY " + line), mechanic);
        form.closeFrame();
    }
}

// Code and name must always mean the same person, whichever box was typed last. For a name that is
// not registered the two windows differ: Form11 refuses it and the line keeps DITO, while Form82
// stores RUI without a code.
TEST_F(ServiceOrders, ALinesMechanicIsOnePersonInBothBoxes)
{
    const QString code = "Text37", name = "Combo3";
    const struct {
        QList<std::pair<QString, QString>> typed; // beside 2 and DITO
        QString mechanic;
    } cases[] = {
        {{{code, "1"}}, "1CARLOS"},      {{{code, "1"}, {name, {}}}, "1CARLOS"}, // passes through the name
        {{{name, "carlos"}}, "1CARLOS"}, {{{name, "carlos"}, {code, "2"}}, "2DITO"}, {{{name, "RUI"}}, "RUI"},
    };
    for (const QString &window : QStringList{"Form11", "Form82"})
        for (const QString &button : {addLine, changeLine})
            for (const auto &[typed, mechanic] : cases) {
                const bool isRefused = mechanic == "RUI" && window == "Form11";
                desk.run("DELETE FROM ITEMOS WHERE ITEM > 1");
                desk.run("UPDATE ITEMOS SET CODMEC = 2, NOMMEC = 'DITO'");
                Screen form = desk.open(window, {.MODO = 1}).type("Text1", "1").press(Qt::Key_Tab);
                // An empty text means that the cursor only passes through the box, which must not
                // undo what was typed in the other one.
                for (const auto &[box, text] : typed)
                    text.isEmpty() ? form.enter(box) : form.type(box, text);
                form.click(button);
                if (mechanic == "RUI") // the press was held back
                    form.click(button);
                EXPECT_EQ(stored({"IFNULL(CODMEC, '') || NOMMEC"}, "ITEMOS ORDER BY ITEM DESC"),
                          isRefused ? "2DITO" : mechanic)
                    << qPrintable(window + ' ' + button + ' ' + typed.last().second);
                form.closeFrame();
            }
}

// A discount changes the price of an item that is not stored yet, never that of a line already in
// the order. F1 at 45 less 20 per cent is 36. With an unregistered customer the level falls to 1,
// and 50 less 20 per cent is 40. A price typed by hand stays at 33.
TEST_F(ServiceOrders, TheDiscountsReachTheItemThatWaitsAndNoOther)
{
    desk.brumela.NIVELACESSO = "MAGICA";
    const QString parts = "MaskEdBox23", services = "MaskEdBox24", price = "MaskEdBox16";
    Screen form = showing().click("Command3D12").type(parts, "10").press(Qt::Key_Tab);
    EXPECT_EQ(form.text(price), "50"); // the line is stored
    form.type("Text10", "F1").type(parts, "20").type(services, "50").press(Qt::Key_Tab);
    EXPECT_EQ(texts(form, {price, "MaskEdBox17"}), "36|36");
    EXPECT_EQ(form.type("Combo2", "RUI").press(Qt::Key_Tab).text(price), "40");
    form.type(price, "33").type(parts, "0").press(Qt::Key_Tab);
    EXPECT_EQ(form.text(price), "33");
}

// When a new count throws away amounts or cheques that were agreed on, the press is held back
// without a message, so that the new plan can be seen. A count that keeps what was typed, or
// replaces only worked-out values, closes at once.
TEST_F(ServiceOrders, ACountThatReplacesAgreedInstalmentsHoldsItsPressBack)
{
    const QString firstDue = "MaskEdBox30";
    const struct {
        QList<std::pair<QString, QString>> typed; // before the count
        QString count;
        bool held;
    } cases[] = {
        {{{values[0], "150"}, {values[1], "50"}}, "3", true},
        {{{values[0], "150"}, {values[1], "50"}}, "1", true},
        {{{firstDue, "10022025"}}, "2", false},
        {{{"Text8", "2"}, {firstInstalment, "150"}}, "3", true},
        {{{"Text8", "2"}, {"Text29", "881"}}, "3", true},
        {{{"Text29", "881"}}, "2", false},
        {{}, "2", false},
        {{{values[0], "100"}, {values[1], "100"}, {firstDue, "31012025"}}, "2", false},
        {{{values[0], "66,68"}, {values[1], "66,66"}, {values[2], "66,66"}}, "3", false},
        {{{"Text8", "3"}, {closingDate, "05022025"}}, "2", false},
        {{{"MaskEdBox58", "90"}, {"Text8", "2"}}, "10", false},
    };
    Screen form = open();
    for (const auto &[typed, count, held] : cases) {
        // value(0) gives an empty pair for the case with no typed boxes, where first() would be
        // invalid.
        SCOPED_TRACE(typed.value(0).second.toStdString() + " and then " + count.toStdString());
        desk.run("UPDATE OS SET PARCELAS = NULL, FORMA = 'DINHEIRO'");
        form.type("Text1", "1").press(Qt::Key_Tab).type(closingDate, "31012025");
        for (const auto &[box, text] : typed)
            form.type(box, text);
        form.type("Text8", count).press(Qt::Key_F2);
        EXPECT_EQ(said(), held ? QString() : closed);
        if (held) {
            form.press(Qt::Key_F2);
            EXPECT_EQ(said(), closed);
        }
        // The window is used for all the cases, so each closing is undone before the next one
        // starts.
        form.type("Text1", "1").press(Qt::Key_Tab).click(reopen).click(clear);
    }
}

// The plan must be the same whether the count comes first or last. What was typed stays, and the
// rest of the 200 is spread over the other instalments: 150 and a count of 3 leave 25 for each of
// the other two.
TEST_F(ServiceOrders, ACountKeepsTheInstalmentsThatWereTypedBeforeIt)
{
    const QString firstDue = "MaskEdBox30", secondDue = "MaskEdBox29";
    // The expected text lists amount, cheque and due date of each booking, with a dash for no
    // cheque. A second amount of 50 makes the first one 150, and due dates not typed follow month
    // by month from the closing date, 31/01, 28/02 and 31/03.
    const struct {
        QList<std::pair<QString, QString>> typed;
        QString stored;
    } cases[] = {
        {{{values[0], "150"},
          {"Text31", "881"},
          {firstDue, "10022025"},
          {values[1], "50"},
          {secondDue, "10032025"},
          {"Text8", "2"}},
         "150.0 881 2025-02-10,50.0 - 2025-03-10"},
        {{{"Text8", "2"},
          {values[0], "150"},
          {"Text31", "881"},
          {firstDue, "10022025"},
          {values[1], "50"},
          {secondDue, "10032025"}},
         "150.0 881 2025-02-10,50.0 - 2025-03-10"},
        {{{values[0], "150"}, {"Text8", "3"}}, "150.0 - 2025-01-31,25.0 - 2025-02-28,25.0 - 2025-03-31"},
        {{{firstInstalment, "150"}, {"Text8", "2"}}, "150.0 - 2025-01-31,50.0 - 2025-02-28"},
        {{{values[1], "50"}, {"Text8", "2"}}, "150.0 - 2025-01-31,50.0 - 2025-02-28"},
        {{{secondDue, "10032025"}, {firstInstalment, "150"}, {closingDate, "01022025"}, {"Text8", "2"}},
         "150.0 - 2025-02-01,50.0 - 2025-03-10"},
        {{{firstInstalment, "150"}, {balance, "50"}, {"Text8", "2"}, {"Text8", "3"}},
         "150.0 - 2025-01-31,25.0 - 2025-02-28,25.0 - 2025-03-31"},
        {{{"Text8", "2"}, {firstInstalment, "150"}, {"Text8", "3"}},
         "150.0 - 2025-01-31,25.0 - 2025-02-28,25.0 - 2025-03-31"},
    };
    for (const auto &[typed, plan] : cases) {
        desk.run("UPDATE OS SET PARCELAS = NULL, FORMA = 'CHEQUES'");
        Screen form = showing().type(closingDate, "31012025");
        for (const auto &[box, text] : typed)
            form.type(box, text);
        // Some of these plans hold the first press back and others do not, so F2 is pressed again
        // only while the order is still open.
        for (int presses = 0; presses < 2 && stored({"FECHAMENTO"}).isEmpty(); ++presses)
            form.press(Qt::Key_F2);
        EXPECT_EQ(
            stored({"group_concat(VALORR || ' ' || IFNULL(CHEQUE, '-') || ' ' || VENCIMENTO)"}, "CTASPAGAR"),
            plan);
        form.type("Text1", "1").press(Qt::Key_Tab).click(reopen).closeFrame();
    }
}

// The 150 was agreed on for a total of 200. The new item makes it 220, and the plan is split
// evenly into 110 and 110. A later count of 4 must not bring the 150 back, so each gets 55.
TEST_F(ServiceOrders, AFirstInstalmentHoldsForTheTotalForWhichItWasTyped)
{
    Screen form = showing().type(closingDate, "31012025").choose("Combo4", "DINHEIRO").type("Text8", "2");
    form.type(firstInstalment, "150").type("Combo5", "VELA").press(Qt::Key_Tab).click(addLine);
    EXPECT_TEXT(texts(form, QStringList{total} + values), "220|110|110|");
    form.type("Text8", "4").press(Qt::Key_Tab);
    EXPECT_TEXT(texts(form, values), "55|55|55");
}

// A second amount, a cheque or a date implies a second instalment, although no count was given.
// The window asks for the count instead of silently booking one payment. Whatever count is then
// typed, the bookings still add up to 200.
TEST_F(ServiceOrders, InstalmentsTypedWithoutACountAreNotDropped)
{
    const std::pair<QString, QString> entries[] = {
        {values[1], "80"}, {"Text29", "881"}, {"MaskEdBox29", "10032025"}};
    for (const auto &[box, text] : entries) {
        desk.run("UPDATE OS SET PARCELAS = NULL");
        Screen form = showing();
        form.type(closingDate, "31012025").choose("Combo4", "DINHEIRO");
        form.type(values[0], "120").type(box, text).click(save);
        EXPECT_TRUE(said().contains("QUANTIDADE DE PARCELAS")) << box.toStdString();
        const QString count = text == "80" ? "1" : "2";
        form.type(form.focus(), count).click(save).click(save); // the first press only shows the new values
        EXPECT_EQ(stored({"count(*)", "SUM(VALORR)"}, "CTASPAGAR"), count + "|200");
        form.type("Text1", "1").press(Qt::Key_Tab).click(reopen).closeFrame();
    }
}

// A discount, a typed total or extras make the typed 150 meaningless, so the plan is split evenly
// and shown before it is booked. The two equal amounts prove that the 150 is gone.
TEST_F(ServiceOrders, ADiscountThatReplacesTypedInstalmentsHoldsItsPressBack)
{
    for (const QString &box : {percent, total, QString("MaskEdBox14")}) {
        Screen form = showing().type(closingDate, "31012025").choose("Combo4", "DINHEIRO");
        form.type("Text8", "2").type(firstInstalment, "150").type(box, "10").click(save);
        EXPECT_EQ(said() + stored({"FECHAMENTO"}), "") << box.toStdString();
        EXPECT_EQ(form.text(values[0]), form.text(values[1]));
        form.click(save);
        EXPECT_EQ(said(), closed);
        form.click("Command3D8").click(reopen).closeFrame();
        desk.run("UPDATE OS SET AGRAVO = 0, DESCONTO = 0, VLRDESC = 0, TOTAL = 200");
    }
}

// Within one sitting the due dates move with the closing date. After the order was put aside they
// are taken as agreed: a later closing still pushes them on, but an earlier one does not pull them
// forward. A date typed by hand does not move.
TEST_F(ServiceOrders, DueDatesFollowTheClosingDateUnlessTheyWereTyped)
{
    // Not a box but a mark for the loop below, which then stores the order unclosed and calls it
    // up again.
    const QString secondDue = "MaskEdBox29", again = "again";
    const struct {
        QList<std::pair<QString, QString>> typed;
        QString due;
    } cases[] = {
        {{{closingDate, "10012025"}, {"Text8", "2"}, {closingDate, "05012025"}}, "2025-01-05|2025-02-05"},
        {{{closingDate, "10012025"}, {"Text8", "2"}, {secondDue, "20022025"}, {closingDate, "15012025"}},
         "2025-01-15|2025-02-20"},
        {{{closingDate, "10012025"}, {"Text8", "2"}, {again, ""}, {closingDate, "15012025"}},
         "2025-01-15|2025-02-15"},
        {{{closingDate, "10012025"}, {"Text8", "2"}, {again, ""}, {closingDate, "05012025"}},
         "2025-01-10|2025-02-10"},
        {{{closingDate, "10012025"},
          {"Text8", "2"},
          {again, ""},
          {closingDate, "05032025"},
          {closingDate, "05012025"}},
         "2025-01-10|2025-02-10"},
        {{{closingDate, "10012025"},
          {"Text8", "2"},
          {again, ""},
          {"Text8", "2"},
          {secondDue, ""},
          {closingDate, "15012025"}},
         "2025-01-15|2025-01-15"}, // an emptied date stays empty
    };
    for (const auto &[typed, due] : cases) {
        Screen form = showing().choose("Combo4", "DINHEIRO");
        for (const auto &[box, text] : typed)
            if (box == again)
                form.type(closingDate, "").click(save).type("Text1", "1").press(Qt::Key_Tab);
            else
                form.type(box, text);
        said();
        form.press(Qt::Key_F2);
        // MIN and MAX skip NULL. In the last case the second instalment has no date, so both give
        // that of the first.
        EXPECT_EQ(said() + stored({"MIN(VENCIMENTO)", "MAX(VENCIMENTO)"}, "CTASPAGAR"), closed + due);
        form.click("Command3D8").click(reopen).closeFrame();
    }
}

// A cheque received earlier carries its date, so a closing on 15/01 leaves it at 10/01, while the
// second instalment, without a cheque, goes to 15/02. Taking the cheque away or changing to cash
// ends this, and putting it back restores the earlier date.
TEST_F(ServiceOrders, AChequeTakenEarlierKeepsItsDateUnlessItIsSwappedForCash)
{
    const QString cheque = "Text31", form = "Combo4", kept = "2025-01-10|2025-02-15",
                  swapped = "2025-01-15|2025-02-15";
    const struct {
        QList<std::pair<QString, QString>> typed;
        QString due;
    } cases[] = {
        {{{"Text8", "2"}}, kept},
        {{{cheque, ""}}, swapped},
        {{{cheque, ""}, {cheque, "882"}}, kept},
        {{{"Text8", "3"}, {"Text8", "2"}, {cheque, "881"}}, kept},
        {{{form, "DINHEIRO"}}, swapped},
        {{{form, "DINHEIRO"}, {form, "CHEQUES"}}, kept},
    };
    for (const auto &[typed, due] : cases) {
        Screen order = showing().type(form, "CHEQUES").type(closingDate, "09012025").type("Text8", "2");
        // The closing date moves from 09/01 to 10/01 after the cheque was typed, and in that
        // sitting the due date still follows. It is fixed only once the order is stored.
        order.type(cheque, "881")
            .type(closingDate, "10012025")
            .enter("Text8")
            .type(closingDate, "")
            .click(save);
        order.type("Text1", "1").press(Qt::Key_Tab).type(closingDate, "15012025");
        for (const auto &[box, text] : typed)
            order.type(box, text).press(Qt::Key_Tab);
        said();
        order.press(Qt::Key_F2);
        EXPECT_EQ(said() + stored({"MIN(VENCIMENTO)", "MAX(VENCIMENTO)"}, "CTASPAGAR"), closed + due)
            << typed.last().second.toStdString();
        order.click("Command3D8").click(reopen).closeFrame();
    }
}

// The cheque was stored for 01/01 and its date is then typed as 26/01. Storing another item works
// the plan out again, and so does the new closing date, but neither may bring the old date back.
TEST_F(ServiceOrders, AnotherDateForAChequeOutlivesTheNextItem)
{
    Screen form = showing().type(closingDate, "01012025").choose("Combo4", "CHEQUES").type("Text8", "1");
    form.type("Text31", "881").type(closingDate, "").click(save).type("Text1", "1").press(Qt::Key_Tab);
    form.type("MaskEdBox30", "26012025").type("Combo5", "VELA").press(Qt::Key_F6);
    form.type(closingDate, "05012025").press(Qt::Key_F2);
    EXPECT_EQ(stored({"VENCIMENTO", "CHEQUE"}, "CTASPAGAR"), "2025-01-26|881");
}

// The due date was agreed on before there was a count, a form or a closing date. All three are
// typed later, each could set the date anew, and 16/01 must outlast them.
TEST_F(ServiceOrders, AnAgreedDueDateOutlivesTheTermsOfTheClosing)
{
    desk.run("INSERT INTO JUROS (FORMA, PAR1) VALUES ('BOLETO BANCÁRIO', 0)");
    Screen form = showing().type("MaskEdBox30", "16012025").click(save).type("Text1", "1").press(Qt::Key_Tab);
    form.type(closingDate, "05012025").type("Text8", "1").type("Combo4", "BOLETO BANCÁRIO").press(Qt::Key_F2);
    EXPECT_EQ(stored({"count(*)", "VENCIMENTO"}, "CTASPAGAR"), "1|2025-01-16");
}

// Each case calls up an order with a boleto that was agreed on for 16/01.
TEST_F(ServiceOrders, APickUpPaidOtherwiseLeavesNoBillWithoutADueDate)
{
    // The names stand for the boxes of the form of payment and the count, so the window itself is
    // called order below.
    const QString form = "Combo4", count = "Text8", closing = "05012025";
    const struct {
        QList<std::pair<QString, QString>> typed;
        QString due;
        QVariant leftDue = {}; // from a longer plan
    } cases[] = {
        {{{closingDate, closing}}, "2025-01-16"},
        {{{firstInstalment, "30"}, {count, "2"}, {closingDate, closing}}, "2025-01-16,2025-02-05"},
        {{{count, "2"}, {closingDate, closing}, {"MaskEdBox29", ""}, {closingDate, "06012025"}},
         "2025-01-06,-"}, // emptied on purpose
        {{{form, "DINHEIRO"}, {closingDate, closing}}, "2025-01-05"},
        {{{form, "DINHEIRO"}, {closingDate, closing}}, "2025-01-05", "2025-02-16"},
        {{{closingDate, closing},
          {form, "DINHEIRO"},
          {closingDate, ""},
          {form, "BOLETO BANCÁRIO"},
          {closingDate, closing}},
         "2025-01-16"},
    };
    // DAT2 is written only in the case with a longer plan before. With a count of 1 that leftover
    // date belongs to no instalment and must not be booked.
    for (const auto &[typed, due, leftDue] : cases) {
        desk.run("UPDATE OS SET FORMA = 'BOLETO BANCÁRIO', PARCELAS = 1, VLR1 = 200, DAT1 = '2025-01-16', "
                 "DAT2 = ?",
                 {leftDue});
        Screen order = showing();
        for (const auto &[box, text] : typed)
            order.type(box, text).press(Qt::Key_Tab);
        order.press(Qt::Key_F2).press(Qt::Key_F2);
        EXPECT_EQ(
            stored({"group_concat(IFNULL(VENCIMENTO, '-'))"}, "(SELECT * FROM CTASPAGAR ORDER BY PARCELA)"),
            due);
        order.type("Text1", "1").press(Qt::Key_Tab).click(reopen).closeFrame();
    }
}

// Typing a deductible works the amounts out again but not the dates, so the 27/01 stored by the
// other desk is kept. The filter on the centre leaves out the booking for the part that the
// customer does not pay.
TEST_F(ServiceOrders, ADeductibleLeavesTheDateOfAnotherDesk)
{
    Screen form = showing().type(closingDate, "10012025").choose("Combo4", "DINHEIRO").type("Text8", "1");
    form.type(closingDate, "").click(save).type("Text1", "1").press(Qt::Key_Tab);
    desk.run("UPDATE OS SET DAT1 = '2025-01-27'");
    form.type("MaskEdBox58", "90").type(closingDate, "05012025").click(save).click(save);
    EXPECT_EQ(stored({"VALORR", "VENCIMENTO"}, "CTASPAGAR WHERE NOMECENTRO LIKE '%CLIENTES'"),
              "90|2025-01-27");
}

// Each button that writes is refused while the order is closed. Reopening asks first when an
// instalment has already been paid, and a no leaves everything as it was.
TEST_F(ServiceOrders, AClosedOrderIsOnlyChangedAfterItsReopening)
{
    Screen form = showing();
    form.type(closingDate, "31012025").choose("Combo4", "DINHEIRO").click(save).click("Command3D8");
    desk.messages();
    for (const QString &button : {save, discard, addLine, changeLine, excludeLine, removeLine}) {
        form.click(button);
        EXPECT_TRUE(said().startsWith("ATENÇÃO: ESTA O.S JÁ ESTÁ FECHADA!")) << button.toStdString();
    }
    desk.run("UPDATE CTASPAGAR SET PAGAMENTO = '2025-02-01'");
    desk.answer = false;
    form.click(reopen);
    EXPECT_TRUE(said().contains("JÁ PAGAS"));
    EXPECT_EQ(form.text(closingDate), "31/01/2025");
    desk.answer = true;
    // What was typed before the reopening is kept: customer 3 and the 10 per cent, so 180 is shown
    // as due. The stock is back at 10 and no booking is left, which reads as 100 below.
    form.type("Text4", "3").type(percent, "10").click(reopen);
    EXPECT_EQ(texts(form, {closingDate, values[0], "MaskEdBox30", "Combo4", firstInstalment, balance}),
              "|||DINHEIRO|180|0");
    EXPECT_EQ(stored({"ESTOQUE"}, "PECAS") + stored({"count(*)"}, "CTASPAGAR"), "100");
    form.click(removeLine).type(closingDate, "01022025").click(save).click(save);
    EXPECT_EQ(stored({"VALORR", "VENCIMENTO", "CREDOR"}, "CTASPAGAR"), "90|2025-02-01|3");
}

// After a reopening F2 can store the order without a closing date, so it has to say that the order
// is left open. This would otherwise look like a finished closing.
TEST_F(ServiceOrders, AReopenedOrderIsNotLeftOpenOrClosedOtherwiseUnseen)
{
    const QString leftOpen = "ATENÇÃO: GRAVADA EM ABERTO: FALTA A DATA DE FECHAMENTO";
    Screen form = showing().type(closingDate, "31012025").choose("Combo4", "CHEQUES").type("Text8", "2");
    form.type(firstInstalment, "120").type("Text31", "881").click(save).click("Command3D8").click(reopen);
    said();
    form.type("Text6", "46000").press(Qt::Key_F2);
    EXPECT_EQ(said(), leftOpen);

    // The plan is worked out anew, and is seen before it is stored.
    form.type("Text1", "1").press(Qt::Key_Tab).type("Combo4", "DINHEIRO").press(Qt::Key_F2);
    EXPECT_EQ(said(), leftOpen);
    form.type("Text1", "1").press(Qt::Key_Tab).type(closingDate, "01022025").press(Qt::Key_F2);
    // The typed 120 was for cheques. Paid in cash the 200 is split into 100 and 100, which the
    // first press only shows.
    EXPECT_EQ(said() + texts(form, {values[0], values[1]}), "100|100");
    form.press(Qt::Key_F2);
    EXPECT_EQ(said(), closed);

    // A plan that was worked out takes no second press when it is worked out again.
    form.click("Command3D8").click(reopen).type("Text6", "47000").type(closingDate, "03022025");
    form.press(Qt::Key_F2);
    EXPECT_EQ(said(), closed);

    // A cash sale takes none even when it was put aside.
    form.click("Command3D8").click(reopen).type("Text8", "1").type(closingDate, "").press(Qt::Key_F2);
    said();
    form.type("Text1", "1").press(Qt::Key_Tab).type(closingDate, "04022025").press(Qt::Key_F2);
    EXPECT_EQ(said(), closed);

    // Without a number the order was closed but never validated, so it cannot be opened again in
    // this state.
    desk.run("UPDATE OS SET OS = NULL");
    form.click("Command3D8").click(reopen);
    EXPECT_TEXT(said(), "ATENÇÃO: ESTE ORÇAMENTO FOI FECHADO SEM VALIDAÇÃO! VALIDE-O ANTES DE DESTRAVAR.");
}

// Else the first F2 of the new one would only show its plan.
TEST_F(ServiceOrders, ANewOrderHasNothingOfTheReopenedOneBeforeIt)
{
    Screen form = showing().type(closingDate, "31012025").choose("Combo4", "CHEQUES").type("Text8", "2");
    form.type(firstInstalment, "120").click(save).click("Command3D8").click(reopen).click(clear);
    said();
    form.type("Combo2", "ZE").type("Combo1", "DITO").type("Text7", "REVISÃO").type("Text16", "GOL");
    form.type("Text8", "1").type(closingDate, "01022025").press(Qt::Key_F2);
    EXPECT_TRUE(said().contains("Orçamento Cadastrado com Código: 2"));
}

// Without a plate the name of the car must tell whether it is still the same job. GOL 1.0 begins
// with the word GOL and counts as the same car, but GOLF only shares its letters, so there the
// change of customer is asked about.
TEST_F(ServiceOrders, AWalkInWithoutAPlateIsKnownByHisCar)
{
    const struct {
        QString car;
        bool asks;
    } cases[] = {{"GOL", false}, {"GOL 1.0", false}, {"GOLF", true}, {"UNO", true}};
    for (const auto &[car, asks] : cases) {
        desk.run("UPDATE OS SET CLIENTE = NULL, NOMECLIENTE = 'DE PASSAGEM', PLACA = NULL, VEICULO = 'GOL'");
        Screen form = showing().type("Combo2", "PEDRO").type("Text16", car).click(save);
        EXPECT_EQ(said().contains("TROCAR O CLIENTE?"), asks) << car.toStdString();
        form.closeFrame();
    }
}

// A window may stay open for days, so the date is taken when the budget is stored and not when the
// window was opened. One that was typed is kept.
TEST_F(ServiceOrders, ABudgetHasTheDayOnWhichItIsMadeUnlessAnotherWasTyped)
{
    const QString day = "MaskEdBox4";
    for (const QString &typed : QStringList{"", "02012025"}) {
        Screen form =
            open().type("Combo2", "ZE").type("Combo1", "DITO").type("Text7", "REVISÃO").type("Text16", "GOL");
        // Set through the control and not typed, so that it counts as the window's own date.
        form.find<DateBox>(day)->setDate({2024, 12, 27}); // the window was opened then
        if (!typed.isEmpty())
            form.type(day, typed);
        form.click(save);
        EXPECT_EQ(stored({"COTACAO"}, "OS ORDER BY CODIGO DESC"),
                  typed.isEmpty() ? QDate::currentDate().toString(Qt::ISODate) : "2025-01-02");
        form.closeFrame();
    }
}

// A paper is printed from the stored order, so values typed since would be missing on it. With the
// answer no, nothing is printed.
TEST_F(ServiceOrders, APaperWithoutWhatWasTypedIsAskedAbout)
{
    const QString print = "Command3D1";
    desk.answer = false;
    Screen form = open().click(print);
    EXPECT_TEXT(said(), "ATENÇÃO: GRAVE OU ENCONTRE O ORÇAMENTO ANTES DE IMPRIMIR!");
    const std::pair<QString, QString> entries[] = {
        {"Text6", "46000"}, {"MaskEdBox14", "15"}, {closingDate, "31012025"}, {"Text10", "F1"}};
    for (const auto &[box, text] : entries) {
        form.type("Text1", "1").press(Qt::Key_Tab).type(box, text).click(print);
        EXPECT_TRUE(said().startsWith("ATENÇÃO: HÁ ALTERAÇÕES NÃO GRAVADAS")) << box.toStdString();
        EXPECT_TRUE(desk.printouts().isEmpty());
        form.click(clear);
    }
    // A value typed again as it was is no change, and neither is a line that has just been stored,
    // so the paper comes without a question.
    form.type("Text1", "1")
        .press(Qt::Key_Tab)
        .type("Text6", "45000")
        .enter("Text8")
        .click(changeLine)
        .click(print);
    said();
    EXPECT_EQ(desk.printouts().size(), 1);
}

// Each button is pressed without its right, and those that write also with a level that may only
// consult. As each press must be refused, order 1 is still there for the next case, even after the
// discard.
TEST_F(ServiceOrders, EveryButtonAsksForItsRight)
{
    const QString noChanges = "DESCULPE, SUA SENHA NÃO PERMITE ALTERAÇÕES!";
    const struct {
        QString button;
        QStringList flags;
        QString refusal;
        bool writes;
    } cases[] = {
        {save, {"ACD"}, refusedFlag, true},           {discard, {"ECD"}, refusedFlag, true},
        {validate, {"ACD"}, refusedFlag, true},       {reopen, {"ACD"}, refusedFlag, true},
        {addLine, {"ACD", "ICD"}, noChanges, true},   {changeLine, {"ACD"}, noChanges, true},
        {excludeLine, {"ACD"}, noChanges, true},      {removeLine, {"ACD"}, noChanges, true},
        {"Command3D4", {"CCD"}, refusedFlag, false},  {"Command3D1", {"PCD"}, refusedFlag, false},
        {"Command3D22", {"PCD"}, refusedFlag, false}, {"Command3D31", {"PRF"}, refusedFlag, false},
    };
    Screen form = showing();
    // A copy, because the loop takes single flags away and puts the whole set back.
    const auto allowed = desk.brumela.PERMISSOES;
    for (const auto &[button, flags, refusal, writes] : cases) {
        for (const QString &flag : flags)
            desk.brumela.PERMISSOES[flag] = "N";
        form.click(button);
        EXPECT_EQ(said(), refusal) << button.toStdString();
        desk.brumela.PERMISSOES = allowed;
        if (!writes)
            continue;
        desk.brumela.NIVELACESSO = "LORD";
        form.click(button);
        EXPECT_EQ(said(), onlyConsults) << button.toStdString();
        desk.brumela.NIVELACESSO = "MENTOR";
    }
    EXPECT_FALSE(form.isEnabled("MaskEdBox16") || form.isVisible("MaskEdBox9"));
    EXPECT_TRUE(form.click("Command3D31").isVisible("MaskEdBox18"));
    form.click(clear).click(validate);
    EXPECT_TRUE(said().contains("GRAVE OU ENCONTRE O ORÇAMENTO"));
}

// The inspection cannot be dated before the delivery forecast is. Command1 stores only the stages,
// so the colour typed beforehand does not slip into the order.
TEST_F(ServiceOrders, StagesComeInTheirOrderAndAreStoredAlone)
{
    Screen form = showing();
    form.type("Text18", "AZUL").click("Command3D32").type("MaskEdBox49", "02022025").press(Qt::Key_Tab);
    EXPECT_TEXT(said() + form.text("MaskEdBox49"), "ATENÇÃO: PREVISÃO ENTREGA NÃO EFETUADA!");
    form.type("MaskEdBox48", "01022025").type("MaskEdBox49", "02022025").click("Command1");
    EXPECT_EQ(stored({"PREV", "VIST", "COR"}), "2025-02-01|2025-02-02|PRATA");
    EXPECT_FALSE(form.isVisible("Frame1"));
}

// A search finds its text anywhere in the name and in either case, so ana brings ANA SOUZA and the
// 70 called MARIANA.
TEST_F(ServiceOrders, ASearchListsEveryHitAndShowsThePickedOne)
{
    // The numbers in the names fall while the codes rise. A list sorted by name would end with
    // code 2, so 71 in the last row shows that it is sorted by code.
    desk.run("WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 70) "
             "INSERT INTO OS (NOMECLIENTE, TOTAL) SELECT 'MARIANA ' || (100 - i), 1234.5 FROM n");
    Screen form = open();
    form.type("Combo2", "ana").click("Command3D4");
    auto *grid = form.find<Grid>("MSFlexGrid1");
    grid->verticalScrollBar()->triggerAction(QAbstractSlider::SliderToMaximum);
    EXPECT_EQ(grid->rowCount(), 71);
    EXPECT_EQ(grid->text(70, 3) + '|' + grid->text(70, 4), "71|1.234,50");
    form.press(Qt::Key_Return);
    EXPECT_EQ(form.text("Text1"), "1");
    EXPECT_FALSE(grid->isVisible());
    form.click("Command3D7").click("Command3D34").press(Qt::Key_Escape);
    EXPECT_FALSE(grid->isVisible());
    form.click("Command3D7").type("Text14", "ZZ");
    EXPECT_FALSE(grid->isVisible());
    form.click("Command3D7");
    EXPECT_TEXT(said(), "ATENÇÃO!: ORÇAMENTO NÃO ENCONTRADO");
}

// A piece typed for a search is not an entry for the order. When the list is left without a pick,
// or nothing is found, the order's own values return, and a save stores those. On a new order
// there is nothing to return to, so the piece stays.
TEST_F(ServiceOrders, ASearchWithoutAPickLeavesTheOrderItsCustomerAndItsCar)
{
    const QStringList own = {"Text4", "Combo2", "Text20", "Text14", "Text16"};
    const std::pair<QString, QString> searches[] = {{"Combo2", "Command3D4"},
                                                    {"Text14", "Command3D7"},
                                                    {"Text16", "Command3D34"},
                                                    {"Text14", "Command3D28"}}; // of check lists
    for (const auto &[box, button] : searches)
        for (const QString &piece : QStringList{"A", "ZZ"}) {
            Screen form = showing().type(box, piece).click(button).press(Qt::Key_Escape);
            EXPECT_EQ(texts(form, own), "1|ANA SOUZA|2|ABC1D23|GOL 1.0") << box.toStdString();
            form.click(save);
            EXPECT_EQ(stored({"CLIENTE", "NOMECLIENTE", "NIVEL", "PLACA", "VEICULO"}),
                      "1|ANA SOUZA|2|ABC1D23|GOL 1.0");
            form.type(box, piece).click(button).press(Qt::Key_Escape); // on a new order
            EXPECT_EQ(form.text(box), piece);
            form.closeFrame();
        }
}

// Checks what the window hands over, not what the other windows do with it.
TEST_F(ServiceOrders, PapersAndOtherWindowsAreGivenTheShownOrder)
{
    Screen form = showing();
    for (const QString &button :
         QStringList{"Command3D1", "Command3D36", "Command3D33", "Command3D23", "Command3D22"}) {
        form.click(button);
        EXPECT_TRUE(desk.printouts().join("").contains("ANA SOUZA")) << button.toStdString();
    }

    // Static, so the lambda below can write to it without capturing it, and so that it is still
    // there for as long as the modules are.
    static Handover told;
    for (const QString &name : QStringList{"Form4", "Form9", "Form24", "Form25", "Form28"})
        desk.brumela.modules[name] = [](BRUMELA &brumela, const Handover &given) {
            told = given;
            return new Window(brumela, given);
        };
    // Gives MODO and then the codes in one text. Those that are not handed over are empty, so a
    // code in the wrong place is only seen when there are two.
    const auto follow = [&](const QString &button) {
        form.click(button).opened().closeFrame();
        return QString::number(told.MODO) + '|' + told.CODSEL + told.CODPECA + told.CODANEXO + told.PLACAMP;
    };
    form.type("Text35", "44").click("Command3D12");
    EXPECT_EQ(follow("Command3D20"), "555|1");
    EXPECT_EQ(follow("Command3D29"), "338|44");
    EXPECT_EQ(follow("Picture1"), "14|F1");
    EXPECT_EQ(follow("Command3D38"), "2|1");
    EXPECT_EQ(follow("Command3D30"), "0|ABC1D23");
    EXPECT_EQ(told.EQUIPMP.join(""), "SNNNNNNNNNN");
}

// The same panels work by percentages under the quick order's profile. Two hours at 80 make 160,
// and a first instalment of 25 per cent is 40, which leaves 60 for each of the other two.
TEST_F(ServiceOrders, ThePanelsServeAQuickOrderByItsProfile)
{
    struct Quick : WorkOrderWindow {
        Quick(BRUMELA &brumela, const Handover &given) : WorkOrderWindow(brumela, given, quickOrderProfile())
        {
        }
    };
    // DITO is the first row of VENDEDOR but the second of MECANICO, so the 2 stored on the line
    // shows which table its code came from.
    desk.run("INSERT INTO VENDEDOR (NOME) VALUES ('DITO')");
    Screen form = desk.open<Quick>();
    form.type("Combo2", "joao deve").type("Combo1", "dito").click(save);
    form.type("Text10", "T1").click(addLine).enter("MaskEdBox6").type("Text8", "3");
    EXPECT_EQ(stored({"CODMEC", "VLRTOT"}, "ITEMOS WHERE CODIGO = 2"), "2|160");
    const QStringList plan = QStringList{firstInstalment, balance} + values;
    form.type(firstInstalment, "25").press(Qt::Key_Tab);
    EXPECT_EQ(texts(form, plan), "25|60|40|60|60");
    // Read the other way round: two instalments of 40 leave 80 for the first, which is 50 per
    // cent.
    form.type(balance, "40").press(Qt::Key_Tab);
    EXPECT_EQ(texts(form, plan), "50|40|80|40|40");
    desk.messages();
    // Twice 81 is 162, more than the 160 due. Twice 80 just fits and leaves 0 for the first
    // instalment.
    form.type(balance, "81").click(save);
    EXPECT_TRUE(said().contains("AS DEMAIS PARCELAS"));
    form.type(balance, "80").click(save);
    EXPECT_EQ(said() + stored({"group_concat(VALORR)"}, "CTASPAGAR"), "0.0,80.0,80.0");
}

// The order is still on the screen, so each print button has to notice that its row is gone before
// it prints.
TEST_F(ServiceOrders, AnOrderThatAnotherDeskDeletedIsNotPrinted)
{
    Screen form = showing();
    desk.run("DELETE FROM OS");
    for (const QString &button : QStringList{"Command3D1", "Command3D36", "Command3D33", "Command3D23"}) {
        form.click(button);
        EXPECT_TEXT(said(), "ATENÇÃO!: ESTE REGISTRO FOI EXCLUÍDO POR OUTRA ESTAÇÃO!");
        EXPECT_TRUE(desk.printouts().isEmpty());
    }
}

// A requisition holds its parts in numbered columns, so F1 may stand in one of them twice and
// gives a row each time. The latest comes first, F10 must not be taken for F1, and the total is 10
// + 2 + 1,5 = 13,5.
TEST_F(ServiceOrders, PrintsTheHistoriesOfThePlateAndOfThePart)
{
    desk.run("INSERT INTO REQUISICAO (NOMCRE, DATREQ, CODPEC1, QTD1, VLU1, CODPEC15, QTD15, VLU15) VALUES "
             "('AUTO SUL', '2024-05-07', 'F1', 2, 30, 'F1', 1.5, 31), ('OUTRO', '2024-05-08', 'F10', 1, 9, "
             "NULL, NULL, NULL), "
             "('NORTE', '2024-06-01', 'V1', 4, 8, 'F1', 10, 28.5)");
    Screen form = open();
    const auto printed = [&](const QString &button) {
        form.click(button);
        return QString(said() + desk.printouts().join(""));
    };
    // Without a plate or a part there is nothing to print, and nothing is said either.
    EXPECT_EQ(printed("plateHistory") + printed("partRequisitions"), QString());

    form.type("Text1", "1").press(Qt::Key_Tab).type("Text10", "F1");
    const QString requisitions = printed("partRequisitions");
    EXPECT_TRUE(requisitions.contains("\nNORTE\t01/06/2024\t3\t10\t28,50\nAUTO SUL\t07/05/2024\t1\t2\t30,00\n"
                                      "AUTO SUL\t07/05/2024\t1\t1,5\t31,00\nTotal\t13,5\t\n"))
        << qPrintable(requisitions);

    // Printing changes nothing, so even the level that may only consult gets both histories. The
    // right to print is still asked for below.
    for (const char *level : {"LORD", "MANTRA"}) {
        desk.brumela.NIVELACESSO = level;
        EXPECT_TRUE(printed("plateHistory").contains("O.S. 120251")) << level;
        EXPECT_EQ(printed("partRequisitions"), printed("Command3D22")) << level;
    }
    desk.brumela.PERMISSOES["PCD"] = "N";
    EXPECT_EQ(printed("plateHistory"), refusedFlag);
    EXPECT_EQ(printed("partRequisitions"), refusedFlag);
    form.closeFrame();
    EXPECT_FALSE(desk.open("Form61").isVisible("partRequisitions"));
}
