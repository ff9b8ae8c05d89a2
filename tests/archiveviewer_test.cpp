/*
 * Drives Form61 by typed text, clicks and key presses, and compares what the window shows, says
 * and writes with the archive tables OSM and ITEMOSM. The fixture fills the tables of its Desk,
 * then lets archiveMonth move the orders closed in January 2024, and each test opens the window on
 * the result. Look-ups start when a box is left, so a test types and then presses Tab or clicks
 * elsewhere. Reading the messages also empties them, so a check speaks of what was said since the
 * last reading.
 */
#include "desk.h"

#include "archive/archive.h"
#include "platform/controls/field.h"
#include "platform/controls/grid.h"

#include <gtest/gtest.h>

namespace
{

const QString first = "Command3D8", previous = "Command3D9", next = "Command3D10", last = "Command3D26",
              clear = "Command3D2";
const QString noMore = "ATENÇÃO: NAO HÁ MAIS REGISTROS CADASTRADOS";
const QString notFound = "ATENÇÃO!: ORÇAMENTO NÃO ENCONTRADO";

// The orders 1 to 4 are archived: a full one, an old counter sale, a bare one, and one more of the first car.
// Order 5, of that car too, is still at work.
class ArchiveViewer : public testing::Test
{
protected:
    // No insert gives a CODIGO, so the codes 1 to 5 follow from the order of the rows. The lines
    // below and the tests refer to these codes, so a new order belongs at the end.
    ArchiveViewer()
    {
        desk.run("INSERT INTO CLIENTES (NOME, NIVEL) VALUES ('ANA SOUZA', 2)");
        desk.run("INSERT INTO MECANICO (NOME) VALUES ('CARLOS')");
        desk.run("INSERT INTO PECAS (CODIGO, NOME, CODFOR, ESTOQUE, PRVENDA, NV2, ICM) VALUES "
                 "('F1', 'FILTRO', 'W7', 5, 70, 60, 18), ('V1', 'VELA', 'N4', 1, 20, NULL, NULL)");
        // The stored name differs from the one in CLIENTES, which lets a test tell which of the
        // two was shown or printed. The sums agree: 100 + 100 - 10 = 190, and so do the
        // instalments, 133 + 57 = 190.
        desk.run(
            "INSERT INTO OS (OS, TIPO, COTACAO, ABERTURA, FECHAMENTO, CLIENTE, NOMECLIENTE, NIVEL, CODMEC, "
            "MECANICO, PLACA, CHASSIS, VEICULO, BLOQ, AUTORIZ, ENTRADA, EAS, SAIDA, SAS, QUEIXA, VLRMAO, "
            "VLRPECAS, DESCP, TOTAL, FORMA, PARCELAS, VALORPAR1, VLR1, VLR2, DAT1, DAT2, CHQ1, PREV) VALUES "
            "('120241', 'GARANTIA', '2024-01-02', '2024-01-03', '2024-01-31', 1, 'ANA DE SOLTEIRA', 2, 1, "
            "'CARLOS', 'ABC1D23', '9BW1', 'GOL 1.0', 'S', '77', '2024-01-03', '08:15', '2024-01-31', "
            "'17:40', 'RUÍDO', 100, 100, 10, 190, 'DINHEIRO + CHEQUES', 2, 133, 133, 57, '2024-02-05', "
            "'2024-03-10', '0451', '2024-01-20')");
        // The plates test exact matching: order 3 has one character less than ABC1D23, and order 4
        // has the same plate in small letters. Order 5 has no closing date, which keeps it out of
        // the archive.
        desk.run(
            "INSERT INTO OS (GENERO, FECHAMENTO, PLACA, VEICULO) VALUES ('V', '2024-01-31', NULL, NULL), "
            "('O', '2024-01-31', 'ABC1D2', 'UNO'), ('O', '2024-01-31', 'abc1d23', 'GOL 1.6'), "
            "('O', NULL, 'ABC1D23', 'GOL NOVO')");
        desk.run(
            "INSERT INTO ITEMOS (CODIGO, ITEM, TIPO, CODDESC, DESCRICAO, QTD, VLRUNI, VLRTOT, ICM) VALUES "
            "(1, 1, 'T', NULL, 'RETÍFICA', 1, 100, 100, 0), (1, 2, 'X', ' ', 'CORREIA', 0, 0, 0, 0), "
            "(1, 4, 'P', 'V1', 'VELA ANTIGA', 2, 50, 100, 12), (5, 1, 'P', 'F1', 'FILTRO', 1, 1, 1, 0)");
        archiveMonth(*desk.brumela.BDGERAL, {2024, 1, 1});
    }

    Screen open() { return desk.open("Form61", {.MODO = 1}); }
    Screen showing(const QString &code = "1") { return open().type("Text1", code).press(Qt::Key_Tab); }
    QString said() { return desk.messages().join(" / "); }
    // The name goes in with each text, so two boxes that swapped their contents would also count
    // as a change.
    static QString everyBox(const Screen &form)
    {
        QStringList found;
        for (QWidget *control : form.window()->findChildren<QWidget *>())
            if (const auto *box = dynamic_cast<Field *>(control))
                found.append(control->objectName() + '=' + box->fieldText());
        return found.join('\n');
    }
    // With nothing blocked group_concat gives null, which the tests expect as an empty text.
    QString blocked(const QString &table = "OSM")
    {
        return desk.value("SELECT group_concat(CODIGO) FROM " + table + " WHERE BLOQ = 'S'");
    }

    Desk desk;
};

TEST_F(ArchiveViewer, ShowsAnOrderAsItWasStoredAndLeavesNothingOfItToTheNext)
{
    const QStringList boxes = {"Text2",  "Combo6", "Combo4",      "Text7",       "Text50",     "Text12",
                               "Text53", "Text31", "MaskEdBox20", "MaskEdBox22", "MaskEdBox15"};
    Screen form = showing();
    EXPECT_TEXT(texts(form, boxes), "120241|GARANTIA|DINHEIRO + CHEQUES|RUÍDO|77|4||0451|12|70|57");
    EXPECT_TRUE(form.find<QAbstractButton>("Check13")->isChecked() && form.isVisible("MaskEdBox20"));
    EXPECT_TEXT(form.click("Command3D13").text("Combo5"), "CORREIA");
    EXPECT_TRUE(form.click("Command3D12").find<QAbstractButton>("Option3")->isChecked());
    EXPECT_EQ(form.click("Command3D21").find<Grid>("MSFlexGrid2")->rowCount(), 3);

    // Order 4 has no lines and hardly a field filled, so anything that order 1 left in a box would
    // show here.
    EXPECT_TEXT(texts(form.click(last), boxes), "|||||0|||||");
    EXPECT_FALSE(form.find<QAbstractButton>("Check13")->isChecked());
    EXPECT_TEXT(said(), "");
}

TEST_F(ArchiveViewer, TabbingThroughAnOrderChangesNothingAndMeetsNoButtonThatWrites)
{
    desk.brumela.NIVELACESSO = "MAGICA";
    // Order 4 gets a customer's name without the code and a mechanic's code without the name. A
    // look-up that completed the pair when the box is left would change the screen, and everyBox
    // would show it.
    desk.run("UPDATE OSM SET NOMECLIENTE = 'ANA SOUZA', CODMEC = 1 WHERE CODIGO = 4");
    Screen form = open();
    // Order 2 is left out because the window refuses to show a counter sale.
    for (const QString &code : QStringList{"1", "3", "4"}) {
        const QString shown = everyBox(form.type("Text1", code).press(Qt::Key_Tab));
        QStringList met;
        // The walk ends when the focus is back in Text1. The limit of 200 stops it if the focus
        // never returns there.
        while (met.size() < 200 && form.press(Qt::Key_Tab).focus() != "Text1")
            met.append(form.focus());
        EXPECT_EQ(everyBox(form), shown);
        // Proves that the walk really went through the window; otherwise the buttons would be
        // absent from the list for the wrong reason.
        EXPECT_TRUE(met.contains("Text8") && met.contains("MaskEdBox16"));
        for (const int writing : {3, 5, 6, 17, 18, 19, 27, 35, 37, 38})
            EXPECT_FALSE(met.contains("Command3D" + QString::number(writing))) << writing;
    }
    form.click(clear).type("Combo2", "ANA SOUZA").press(Qt::Key_F2).press(Qt::Key_F6);
    // One comparison for two things: nothing was said, and the archive still has its 4 orders.
    EXPECT_TEXT(said() + desk.value("SELECT count(*) FROM OSM"), "4");
}

TEST_F(ArchiveViewer, FindsOnlyArchivedOrdersAndTheArrowsGoOnFromTheOneFound)
{
    Screen form = open();
    form.click(previous);
    EXPECT_TEXT(form.text("Text1") + said(), noMore);
    form.type("Text1", "5").press(Qt::Key_Tab);
    EXPECT_TEXT(form.focus() + said(), "Text1" + notFound);
    EXPECT_TEXT(form.click(clear).type("Text2", "12024*").press(Qt::Key_Tab).text("Text1"), "1");
    desk.messages();
    // Order 2 is found but not shown, being a counter sale, so the box goes back to 1. The arrow
    // then reaches 3 and not 2, because it goes on from the order found, not from the one on the
    // screen.
    EXPECT_TEXT(form.type("Text1", "2").press(Qt::Key_Tab).text("Text1"), "1");
    EXPECT_TRUE(said().contains("É UMA VENDA BALCÃO"));
    EXPECT_TEXT(form.click(next).text("Text1"), "3");

    // The newest archived order of the plate is order 4, found in spite of its small letters.
    // Order 5 is newer but still at work. The arrow then goes by code, to order 3, which has
    // another plate.
    EXPECT_TEXT(form.click(clear).type("Text14", "ABC1D23").press(Qt::Key_Tab).text("Text16"), "GOL 1.6");
    EXPECT_TEXT(form.click(previous).text("Text1"), "3");
    // From here on questions are answered with no. Order 1 is found by its chassis but not opened,
    // and still the arrow goes on from it to 2.
    desk.answer = false;
    form.click(clear).type("Text17", "9BW1").press(Qt::Key_Tab);
    EXPECT_TRUE(said().contains("DESEJA CONSULTAR?"));
    EXPECT_TEXT(form.click(next).text("Text1"), "2");

    // The quote belongs to the searched text. It has to end in a plain "not found" and leave the
    // shown order alone.
    form.type("Text14", "ZZ'").click("Command3D7");
    EXPECT_TEXT(form.text("Text1") + said(), "2" + notFound);
    // A part of the plate is enough for this search: it lists the orders 1, 3 and 4.
    EXPECT_EQ(form.type("Text14", "1D2").click("Command3D7").find<Grid>("MSFlexGrid1")->rowCount(), 3);
    // The search has moved the place from which the arrows go on: the box still says 2, yet the
    // next order is not 3 but none.
    form.press(Qt::Key_Escape).click(next);
    EXPECT_TEXT(form.text("Text1") + said(), "2" + noMore);
    EXPECT_TEXT(form.type("Text14", "1D2").click("Command3D7").press(Qt::Key_Return).text("Text1"), "1");
    EXPECT_TRUE(form.isEnabled("Command3D16"));
}

TEST_F(ArchiveViewer, WarnsOfTheStockOfThePartThatWasLookedUp)
{
    Screen form = showing();
    // The price of 50 is that of the stored line, 9 * 50 = 450. No part was looked up, so there is
    // no word about stock.
    form.type("Text11", "9").press(Qt::Key_Tab);
    EXPECT_TEXT(form.text("MaskEdBox17") + said(), "450");
    const struct {
        QString box, scarce, plentiful;
    } lookups[] = {{"Text10", "V1", "F1"}, {"Text36", "N4", "W7"}, {"Combo5", "VELA", "FILTRO"}};
    for (const auto &[box, scarce, plentiful] : lookups) {
        form.type(box, plentiful).type("Text11", "4").press(Qt::Key_Tab);
        // The customer's level 2 has the price 60, less 10 percent is 54. Four of them cost 216,
        // of which 18 percent is 38,88. The stock of 5 suffices for 4, so nothing is said.
        EXPECT_TEXT(texts(form, {"MaskEdBox16", "MaskEdBox17", "MaskEdBox20"}) + said(), "54|216|38,88");
        form.type(box, scarce).enter("Text11").press(Qt::Key_Tab);
        EXPECT_TEXT(said(), "ATENÇÃO: O ESTOQUE DESTE PRODUTO FICARÁ ZERADO!");
    }
}

TEST_F(ArchiveViewer, SchedulesOnTheScreenWhenTheDateOrTheCountIsTyped)
{
    const QStringList plan = {"MaskEdBox22", "MaskEdBox36", "MaskEdBox35", "MaskEdBox29", "Text31"};
    Screen form = showing();
    // The second instalment falls a month after 30 January, which is the last day of February, the
    // 29th in 2024. The count is still 2, so each gets 190 / 2 = 95 and the cheque number stays.
    form.type("MaskEdBox5", "30012024").enter("Text8").press(Qt::Key_Tab);
    EXPECT_TEXT(texts(form, plan), "50|95|95|29/02/2024|0451");
    // A new count shares the total anew, 190 / 4 = 47,5 or 25 percent, and drops the cheque
    // number.
    EXPECT_TEXT(texts(form.type("Text8", "4").press(Qt::Key_Tab), plan), "25|47,5|47,5|29/02/2024|");
    // Reading the order again brings back the stored plan, so the new one was on the screen alone.
    form.click(first);
    EXPECT_TEXT(texts(form, plan) + said(), "70|133|57|10/03/2024|0451");
}

TEST_F(ArchiveViewer, BlocksExactlyThePlateAndSaysSoOnlyWhenItDid)
{
    desk.run("UPDATE OSM SET BLOQ = NULL");
    Screen form = open();
    // The mark is stored when the check box is left, not when it is clicked, hence the Tab.
    const auto block = [&](const QString &plate) {
        form.click(clear).type("Text14", plate).click("Check13").press(Qt::Key_Tab);
        return said();
    };
    // No plate, a part of one and a wildcard must each match no order, and then nothing may be
    // reported.
    EXPECT_TEXT(block("") + block("ABC") + block("*"), "");
    desk.brumela.NIVELACESSO = "LORD";
    EXPECT_TRUE(block("ABC1D23").endsWith("APENAS CONSULTAS"));
    EXPECT_TEXT(blocked(), "");
    desk.brumela.NIVELACESSO = "MENTOR";
    EXPECT_TEXT(block("ABC1D23"), "ATENÇÃO: VEÍCULO MARCADO COM STATUS BLOQUEADO!");
    // Order 4 is marked although its plate is in small letters. Order 3 with its shorter plate is
    // not, nor is order 5, which has the plate but lies in OS.
    EXPECT_TEXT(blocked() + blocked("OS"), "1,4");
    form.click(clear).type("Text14", "ABC1D23").press(Qt::Key_Tab);
    EXPECT_TRUE(said().contains("VEÍCULO BLOQUEADO!"));
    form.click(clear).type("Text14", "ABC1D2").click("Check13").click("Command3D11");
    EXPECT_TEXT(desk.value("SELECT BLOQ FROM OSM WHERE CODIGO = 3"), "S");
}

TEST_F(ArchiveViewer, BlocksAlsoWhenLeftByTheFrameAndAfterALockedFile)
{
    showing("3").click("Check13").closeFrame();
    EXPECT_TEXT(blocked() + said(), "1,3ATENÇÃO: VEÍCULO MARCADO COM STATUS BLOQUEADO!");
    // The box is entered but not changed. Had it been stored again, order 4 would be marked too,
    // as it has the plate of order 1.
    showing("1").enter("Check13").closeFrame();
    EXPECT_TEXT(blocked() + said(), "1,3");

    Screen form = showing("4");
    // A second connection holds the file exclusively, so the window's own write fails. The focus
    // must stay in the box, so that the same Tab can try again after the rollback.
    Database other(desk.brumela.BDGERAL->file());
    other.execute("BEGIN EXCLUSIVE");
    form.click("Check13").press(Qt::Key_Tab);
    EXPECT_TEXT(form.focus() + said(), "Check13REGISTRO BLOQUEADO, TENTE NOVAMENTE!: 3260");
    other.execute("ROLLBACK");
    form.press(Qt::Key_Tab);
    EXPECT_TEXT(blocked(), "1,3,4");
}

TEST_F(ArchiveViewer, KeepsItsOrderWhileTheFileIsLocked)
{
    Screen form = showing();
    const QString shown = everyBox(form);
    Database other(desk.brumela.BDGERAL->file());
    other.execute("BEGIN EXCLUSIVE");
    // Each of these buttons has to read the file. A failed reading may neither empty a box nor be
    // reported more than once.
    for (const QString &button :
         {next, last, QString("Command3D7"), QString("Command3D13"), QString("Command3D1")}) {
        EXPECT_EQ(everyBox(form.click(button)), shown) << button.toStdString();
        EXPECT_EQ(desk.messages().filter("3260").size(), 1) << button.toStdString();
    }
    other.execute("ROLLBACK");
    // The failed clicks have not moved the place in the archive either: after order 1 comes order
    // 2.
    EXPECT_TEXT(form.click(next).text("Text1") + said(), "2");
}

TEST_F(ArchiveViewer, FindsACheckListAndShowsItAndTheCustomer)
{
    desk.run("INSERT INTO \"CHECK\" (CLIENTE, VEICULO, PLACA, KM) VALUES ('RUI', 'UNO', 'XYZ9', '10'), "
             "('ANA SOUZA', 'GOL 1.0', 'ABC1D23', '500')");
    Screen form = showing();
    // The first check list is of another car, so the one brought over is number 2.
    form.click("Command3D28").press(Qt::Key_Return);
    EXPECT_TEXT(texts(form, {"Text35", "Combo2", "Text6"}), "2|ANA SOUZA|500");
    Screen list = form.click("Command3D29").opened();
    EXPECT_TRUE(everyBox(list).contains("=ABC1D23"));
    list.closeFrame();
    Screen customer = form.click(first).click("Command3D20").opened();
    // The customer's window shows the present name from CLIENTES, not the one stored in the order.
    EXPECT_TEXT(customer.text("Text2"), "ANA SOUZA");
    customer.click("Command3D11");
    EXPECT_TEXT(form.click(next).text("Text1") + said(), "2");
}

TEST_F(ArchiveViewer, StoresNoStage)
{
    Screen form = showing();
    form.click("Command3D32").type("MaskEdBox49", "21012024").click("Command1");
    EXPECT_TEXT(said(), "ATENÇÃO: ESTA O.S JÁ ESTÁ FECHADA!");
    EXPECT_FALSE(form.isVisible("Frame1"));
    form.click("Command3D32").click(clear).type("MaskEdBox48", "22012024").click("Command1");
    // The expected text is the stored date 2024-01-20 followed by a 0, the count of VIST values
    // that are not null.
    EXPECT_TEXT(said() + desk.value("SELECT group_concat(PREV) || count(VIST) FROM OSM"), "2024-01-200");
}

TEST_F(ArchiveViewer, PrintsTheShownOrderWhateverWasSearched)
{
    // The search leaves ABC in the plate box and a list on the screen. The papers must still be of
    // order 1, with the name and the total stored in it.
    showing().type("Text14", "ABC").click("Command3D7").click("Command3D1").click("Command3D33");
    const QStringList papers = desk.printouts();
    EXPECT_EQ(papers.filter("ANA DE SOLTEIRA").size(), 2);
    EXPECT_EQ(papers.filter("RETÍFICA").filter("190,00").size(), 1);
}

TEST_F(ArchiveViewer, TakesOverOnlyACustomerWhoWasAdded)
{
    Screen form = open();
    // The customer's window is closed without adding anyone, so the typed name has to stay.
    form.type("Combo2", "RUI").click("Command3D15").opened().closeFrame();
    EXPECT_TEXT(form.text("Combo2"), "RUI");
    desk.brumela.CIDADEREG = "SANTOS";
    desk.brumela.UFREG = "SP";
    Screen customers = form.click("Command3D15").opened();
    customers.type("Text2", "BIA")
        .click("Check3D3")
        .type("Text8", "3222")
        .enter("Option3D3")
        .press(Qt::Key_Space);
    customers.click("Command3D17").click("Command3D11");
    EXPECT_TEXT(said(), "Inclusão: Cliente Cadastrado com Código: 2");
    // ANA has code 1, so BIA gets 2. Her level 3 comes over too, and the focus goes on to Text35.
    EXPECT_TEXT(texts(form, {"Text4", "Combo2", "Text20"}) + form.focus(), "2|BIA|3Text35");
    EXPECT_FALSE(form.click(first).click("Command3D15").window()->isBlocked());
}

TEST_F(ArchiveViewer, HidesTheCostsFromTheTwoLowestLevels)
{
    // ROOKIE is the counterpart: it shows that the boxes are there to be seen, so that hiding them
    // from the other two means something.
    for (const QString &level : QStringList{"MANTRA", "LORD", "ROOKIE"}) {
        desk.brumela.NIVELACESSO = level;
        Screen form = showing();
        for (const QString &cost : QStringList{"MaskEdBox7", "MaskEdBox8", "MaskEdBox9", "MaskEdBox18"})
            EXPECT_EQ(form.isVisible(cost), level == "ROOKIE") << (level + ' ' + cost).toStdString();
        form.closeFrame();
    }
}

} // namespace
