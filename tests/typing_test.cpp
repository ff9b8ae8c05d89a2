// The way from the fingers to the window: keys that come without a rest, presses that set off a look-up,
// texts that are typed again.

#include "desk.h"

#include "platform/controls/button.h"
#include "platform/controls/field.h"

#include <QTableView>
#include <QTest>
#include <QTimer>

#include <gtest/gtest.h>

namespace
{

// Order 1 is ANA's, open, with four filters at a price that the register no longer has. Order 2 is a budget
// of BRUNO's.
void fill(Desk &desk)
{
    // The codes used further down rest on the order of the rows: client 1 must be ANA and 2 BRUNO,
    // and the ITEMOS row with CODIGO 1 belongs to the first order. Its 4 x 50 makes the 200 in
    // VLRPECAS and TOTAL, while the register sells the same filter at 80, so a test can tell an
    // old line from a new one.
    for (const QString &sql : QStringList{
             "CLIENTES (NOME) VALUES ('ANA'), ('BRUNO')", "VENDEDOR (NOME) VALUES ('BETO')",
             "MECANICO (NOME) VALUES ('BETO')", "XANCOS (XCONTA) VALUES ('CAIXA')",
             "CIAS (CODIGO, NOME) VALUES (1, 'ANA'), (2, 'MIA')",
             "CREDOR (NOME, FAB) VALUES ('ANA PECAS', 'S'), ('MIA PECAS', 'S')",
             "PECAS (CODIGO, NOME, CODFAB, ESTOQUE, PRAQUISICAO, PRCUSTO, PRVENDA, NCM, CODSER) VALUES "
             "('F1', 'FILTRO', 1, 100, 30, 30, 80, '22071090', '0'), ('O1', 'OLEO', 2, 100, 20, 0, 40, "
             "'22071090', '0')",
             "\"SERVIÇOS\" (CODIGO, NOME, NCS, VALOR) VALUES ('T1', 'TROCA', '22071090', 70)",
             "JUROS (FORMA, PAR2) VALUES ('CHEQUES', 1)",
             "OS (OS, GENERO, CLIENTE, NOMECLIENTE, CODMEC, MECANICO, PLACA, CHASSIS, VEICULO, KM, QUEIXA2, "
             "VLRPECAS, TOTAL) VALUES "
             "('120251', 'O', 1, 'ANA', 1, 'BETO', 'ABC1D23', '9BW1', 'GOL', '45000', 'RUIDO', 200, 200), "
             "(NULL, 'O', 2, 'BRUNO', 1, 'BETO', 'XYZ9A88', '9BW2', 'UNO', '100', 'FREIO', 0, 0)",
             "ITEMOS (CODIGO, ITEM, TIPO, CODDESC, DESCRICAO, QTD, VLRUNI, VLRTOT, CODMEC, NOMMEC, NCM, "
             "CFOP) VALUES "
             "(1, 1, 'P', 'F1', 'FILTRO', 4, 50, 200, 1, 'BETO', '22071090', '5102')",
             "\"CHECK\" (CLIENTE, PLACA, KM) VALUES ('ANA', 'ABC1D23', '50000')",
             "NF (NUMERO, NOMCLI) VALUES ('12', 'ANA'), ('13', 'MARIANA')",
             "GARANTIAS (NUMSERIE, CODCLIENTE, NOMCLIENTE, NOMPECA) VALUES ('G1', 1, 'ANA', 'FILTRO'), "
             "('G2', 1, 'ANA', 'OLEO')",
             "REQUISICAO (REQUISICAO, CODCRE, NOMCRE, FATURA, VALOR, DATREQ, VENCIMENTO) VALUES ('P1', 1, "
             "'ANA PECAS', '7', 60, '2025-01-02', '2025-02-01')"})
        desk.run("INSERT INTO " + sql);
}

// GoogleTest builds a new object for every TEST_F, so each starts from a freshly filled desk and
// may write to it. The Presses tests make a Desk of their own inside their loops, because there
// every case needs untouched data.
class Typing : public testing::Test
{
protected:
    Typing() { fill(desk); }

    Screen open(const QString &window) { return desk.open(window, {.MODO = 1}); }
    // Typing the number does not load the order by itself; the Tab that leaves the box sets off
    // the look-up.
    Screen order(const QString &window) { return open(window).type("Text1", "1").press(Qt::Key_Tab); }
    // Reads ITEMOS whole, with no filter by order, so the FILTRO 4 x 50 of fill() leads the
    // expected texts even when a test opens another order or a sale. %g drops empty decimals: 4
    // and 50.0 come out as "FILTRO 4 x 50".
    QString lines()
    {
        return desk.value(
            "SELECT group_concat(printf('%s %g x %g', DESCRICAO, QTD, VLRUNI), ', ') FROM ITEMOS");
    }
    void addInstalments()
    {
        // PAGAMENTO stays NULL in both rows, so a payment made by a test can be told by the parcel
        // number that no longer has NULL there.
        desk.run("INSERT INTO CTASPAGAR (TIPO, BANCO, CREDOR, NOMECREDOR, CONTA, PARCELA, VENCIMENTO, "
                 "VALORR) VALUES "
                 "('C', 'B', 2, 'BRUNO', '1', 1, '2025-01-01', 10), ('C', 'B', 2, 'BRUNO', '1', 2, "
                 "'2025-02-01', 20)");
    }
    // Gives the key kept under UserRole in the first selected row. With nothing selected, value(0)
    // is an invalid index, whose data turns into an empty string, so "" means that no line is
    // marked.
    static QString marked(const Screen &form, const QString &list)
    {
        const QModelIndex line =
            form.find<QAbstractItemView>(list)->selectionModel()->selectedRows().value(0);
        return line.data(Qt::UserRole).toString();
    }

    Desk desk;
};

} // namespace

TEST_F(Typing, AFullStopIsTheCommaUnlessItPartsThousands)
{
    const struct {
        // The same keys are read by the rule of the box: "1.250" becomes 1250 in MaskEdBox15 of
        // Form13, 1,25 in Text11 of Form11 and 1,250 in Text23 of Form17. Where stops can part
        // thousands, "12.50" still becomes 12,50, because two digits behind the stop make no group
        // of three.
        QString window, box, typed, read;
    } cases[] = {
        {"Form26", "MaskEdBox2", "2.5", "2,5"},     {"Form81", "Text11", "3.5", "3,5"},
        {"Form11", "Text11", "1.250", "1,25"},      {"Form13", "MaskEdBox15", "12.50", "12,50"},
        {"Form13", "MaskEdBox15", "1.250", "1250"}, {"Form13", "MaskEdBox15", "1.250,00", "1250,00"},
        {"Form13", "MaskEdBox3", "5.432", "5,432"}, {"Form17", "Text23", "1.250", "1,250"},
        {"Form3", "Text3", "1.5", "1,5"},
    };
    for (const auto &[window, box, typed, read] : cases) {
        Screen form = open(window);
        // The text is compared after Tab, once the box has been left and has had its chance to
        // rewrite what was typed.
        EXPECT_EQ(form.type(box, typed).press(Qt::Key_Tab).text(box), read) << window.toStdString();
        form.closeFrame();
    }
    // A stop must be taken without a word in all the cases above. This also proves the list empty,
    // so that the comparison below sees just the one message of the refused number.
    EXPECT_EQ(desk.messages(), QStringList());

    // Two stops with single digits between them are neither a decimal nor thousands, so the text
    // is refused instead of being read as some number.
    open("Form3").type("Text1", "T1").type("Text3", "1.2.3").click("Command3D17");
    EXPECT_EQ(desk.messages(), QStringList("ATENÇÃO!: VALOR INVALIDO"));
}

TEST_F(Typing, APlateIsWholeWithoutHyphenOrBlankInEveryWindow)
{
    for (const QString &window :
         QStringList{"Form7", "Form11", "Form14", "Form25", "Form33", "Form34", "Form61", "Form82"}) {
        Screen form = open(window);
        // The plate box has no common name across the windows, so it is found by its column.
        const QString plate = controlOf(form.window(), "PLACA")->objectName();
        // "0 KM" keeps its blank: the blank is dropped from something shaped like a plate, not
        // from whatever text is typed there.
        for (const auto &[typed, plain] :
             {std::pair("ABC-1234", "ABC1234"), {"ABC 1D23", "ABC1D23"}, {"0 KM", "0 KM"}})
            EXPECT_EQ(form.type(plate, typed).text(plate), plain) << window.toStdString();
        form.closeFrame();
    }
}

TEST_F(Typing, ACounterSaleInOneBurst)
{
    // No key waits for the look-up before it. The 12 must land on the second FILTRO and not stick
    // to the OLEO behind it, which goes back to 1. The new lines take the register's prices, 40 +
    // 12 x 80 + 40 = 1040, and the amount due leaves out the 200 of order 1.
    open("Form81").burst("{F4}ANA{Tab}1{Tab}{F2}OLEO{F6}FILTRO{Tab}{Tab}12{F6}OLEO{F7}{Tab}{F6}{F2}");
    EXPECT_TEXT(lines(), "FILTRO 4 x 50, OLEO 1 x 40, FILTRO 12 x 80, OLEO 1 x 40");
    EXPECT_TEXT(desk.value("SELECT group_concat(VALORR) FROM CTASPAGAR"), "1040.0");
}

TEST_F(Typing, AnOrderInOneBurst)
{
    // The order comes to 200 + 40 + 70 = 310. The 10 typed after the date takes off 10 percent,
    // which leaves 279; with 100 typed for the first of two parcels, the second must be 179. A key
    // that got ahead of a look-up would shift these numbers.
    open("Form11").burst(
        "1{F5}oleo{F6}TROCA{F6}{F7}31012025{Tab}{Tab}10{Tab}{Tab}{Tab}{Tab}cheques{Tab}2{Tab}100{Tab}{F2}");
    EXPECT_TEXT(lines(), "FILTRO 4 x 50, OLEO 1 x 40, TROCA 1 x 70");
    EXPECT_TEXT(desk.value("SELECT group_concat(VALORR) FROM CTASPAGAR"), "100.0,179.0");
}

// Whatever the order of the boxes is, a burst must leave the boxes as the same keys do with a rest after
// each.
TEST_F(Typing, ABurstIsTheSameAsSlowKeys)
{
    // The blanks in keys are the rests between the bursts, not keys to be typed. The text in
    // filled must be found at the end, so that two runs which both did nothing cannot pass as
    // equal.
    const struct {
        QString window, box, keys, filled;
    } roads[] = {
        {"Form13", "Combo2",
         "BRU {Down} {Tab} NF7 {Tab} 1 {Tab} 31012025 {Tab} {Tab} {Tab} 1 {Tab} 12.50 {Tab} 5 {Tab}", "NF7"},
        {"Form17", "Text1", "1 {Tab} P2 {Tab} 88 {Tab} 05032025 {Tab} 06032025 {Tab}", "06/03/2025"},
        {"Form17", "Text23", "12 {Tab} 10 {Tab} 130 {Tab}", "130"},
        {"Form32", "Combo5", "OLEO {Tab} {Tab} 12 {Tab}", "88"},
        {"Form9", "MaskEdBox7", "100 {Tab} 18 {Tab} 200 {Tab}", "200"},
    };
    for (const auto &[window, box, keys, filled] : roads) {
        QList<QStringList> screens;
        // The first round sends the pieces one by one, the second joins them into a single burst.
        // Each round opens the window anew, so nothing typed in one is left for the other.
        for (const QStringList &bursts : {keys.split(' '), QStringList(keys.split(' ').join(""))}) {
            Screen form = open(window).enter(box);
            for (const QString &burst : bursts)
                form.burst(burst);
            // The focus is compared too, since a lost or doubled Tab may leave the texts equal and
            // still end in another box.
            screens.append({form.focus()});
            for (QWidget *control : controlsOf(form.window()))
                if (const auto *field = dynamic_cast<Field *>(control))
                    screens.last().append(field->fieldText());
            form.closeFrame();
        }
        EXPECT_EQ(screens[0], screens[1]) << window.toStdString();
        EXPECT_TRUE(screens[1].contains(filled)) << screens[1].join('|').toStdString();
    }
}

TEST_F(Typing, ALetterWithAnAccentWaitsForItsTurn)
{
    Screen form = open("Form81").enter("Combo2");
    // The S is still in the queue when the composed letter is sent straight to the box. If that
    // letter did not line up behind it, the box would read "ÃSO".
    queueKeys(form.window(), "S");
    QInputMethodEvent composed;
    composed.setCommitString("Ã");
    QApplication::sendEvent(form.find("Combo2"), &composed);
    EXPECT_TEXT(form.burst("O").text("Combo2"), "SÃO");
}

TEST_F(Typing, KeysBehindTheOneThatOpensAWindowGoThere)
{
    // The blank presses the focused button, and the window it opens does not exist yet when the
    // rest of the burst is sent. Tab and POSTO must wait for it and must not be typed into Form13.
    Screen form = open("Form13").type("Text10", "D").enter("Command3D2").burst("{Space}{Tab}POSTO");
    EXPECT_TEXT(form.opened().text("Text2"), "POSTO");
}

TEST_F(Typing, AQuestionIsNotAnsweredByTheNextCode)
{
    // With a service tied to every part, adding O1 raises a question, and a yes adds the TROCA
    // line as well.
    desk.run("UPDATE PECAS SET CODSER = 'T1'");
    Screen form = order("Form11");
    // Without a prepared answer a real message box comes up, so the timer has to press its keys
    // from inside the box's own event loop.
    messages().answer = nullptr;
    QTimer reader;
    int enters = 0;
    QObject::connect(&reader, &QTimer::timeout, [&] {
        if (QWidget *question = QApplication::activeModalWidget(); question->inherits("QMessageBox")) {
            QTest::keyClick(question->focusWidget(), Qt::Key_Return);
            ++enters;
            // The first Enter comes at once and must be ignored; setInterval restarts the running
            // timer, so the next comes after a rest of 600 ms and counts. If the first had been
            // taken as the answer, enters would end at 1.
            reader.setInterval(600);
        }
    });
    reader.start(0);
    // The first Enter comes on the heels of letters that the blocked window never got.
    form.type("Text10", "O1").burst("{F6}F1");
    EXPECT_EQ(enters, 2);
    EXPECT_TEXT(lines(), "FILTRO 4 x 50, OLEO 1 x 40, TROCA 1 x 70");
}

TEST_F(Typing, KeysBehindAnAnswerWaitForWhatItSetsOff)
{
    Screen form = open("Form91").type("Text2", "OFICINA");
    messages().answer = nullptr;
    QTimer reader;
    QObject::connect(&reader, &QTimer::timeout, [&] {
        const QWidget *note = QApplication::activeModalWidget();
        if (!note->inherits("QMessageBox"))
            return;
        // Stopped before the keys are queued, as a timer of 0 ms would otherwise fire again while
        // the message is still up and queue them twice.
        reader.stop();
        // Esc ends the message, but the P behind it has to wait until the click has finished
        // emptying the screen. Typed too early it would be wiped out with OFICINA, leaving "OSTO".
        queueKeys(note, "{Esc}P");
    });
    reader.start(0);
    // The screen is emptied after the message that tells the new code.
    EXPECT_TEXT(form.click("Command3D17").burst("OSTO").text("Text2"), "POSTO");
}

TEST_F(Typing, KeysBehindADropDownOrAMessageStayInItsWindow)
{
    Screen requisition = open("Form17").type("Text1", "1").click("Picture2");
    // The click on Picture2 has opened a second window over the first, so there are now two places
    // where a stray key could end up.
    Screen supplier(qobject_cast<Window *>(QApplication::activeWindow()));
    ASSERT_EQ(supplier.window()->objectName(), "Form5");
    // Texts and focus of the window below, taken before any key is queued and compared again at
    // the end.
    const QString before = texts(requisition, {"Text1", "Text17", "Text3"}) + requisition.focus();

    auto *state = fieldOf<QComboBox>(supplier.window(), "UF");
    supplier.enter(state->objectName());
    state->showPopup();
    // The keys are given to the popup itself: Esc closes it, and Tab and the digits must go on in
    // Form5, to the box after the drop-down. The short wait lets the event loop deliver them.
    queueKeys(QApplication::activePopupWidget(), "{Esc}{Tab}13010");
    QTest::qWait(1);
    EXPECT_TEXT(supplier.text(supplier.focus()), "13010");

    messages().answer = nullptr;
    supplier.type("Text2", "");
    // Set up before message(), which does not return until the Esc queued here has closed it.
    // Text2 was emptied and entered just before, so NOVO has to arrive there.
    QTimer::singleShot(0, [] { queueKeys(QApplication::activeModalWidget(), "{Esc}NOVO"); });
    message("AVISO");
    QTest::qWait(1);
    EXPECT_TEXT(supplier.text("Text2"), "NOVO");
    EXPECT_EQ(texts(requisition, {"Text1", "Text17", "Text3"}) + requisition.focus(), before);
}

TEST(Presses, AWriteIsHeldBackOnceWhenItsLookUpChangedTheScreen)
{
    // The last text of a case is still in its box when the button is pressed, so its look-up runs
    // on that press. The user has not seen what it changed, hence the first press must not write
    // and the second must. Typing the same number twice counts as a new look-up as well.
    const struct {
        QString window;
        QList<std::pair<QString, QString>> typed;
        QString button;
    } cases[] = {
        {"Form11", {{"Text1", "1"}}, "Command3D17"},
        {"Form11", {{"Text1", "1"}, {"Text1", "1"}}, "Command3D3"},
        {"Form11", {{"Text17", "9BW2"}}, "Command3D5"},
        {"Form11",
         {{"Combo2", "BRUNO"}, {"Text7", "PNEU"}, {"Combo1", "BETO"}, {"Text35", "1"}},
         "Command3D6"},
        {"Form11",
         {{"Text6", "60000"}, {"Text7", "PNEU"}, {"Combo1", "BETO"}, {"Text35", "1"}},
         "Command3D6"},
        {"Form81", {{"Text1", "1"}, {"Combo5", "NADA"}}, "Command3D17"},
        {"Form81", {{"Text1", "1"}, {"MaskEdBox5", "31012025"}, {"Combo1", "NINGUEM"}}, "Command3D6"},
        {"Form3", {{"Text1", "T1"}, {"Text1", "X9"}}, "Command3D16"},
        {"Form9", {{"Text1", "F1"}, {"Text1", "X9"}}, "Command3D17"},
        {"Form9", {{"Text1", "F1"}, {"Text1", "F1"}}, "Command3D17"},
        {"Form7", {{"Text1", "12"}, {"Text1", "99"}}, "Command3D3"},
        {"Form17", {{"Text1", "1"}, {"Text1", "9"}}, "Command3D17"},
    };
    for (const auto &[window, typed, button] : cases) {
        SCOPED_TRACE((window + ' ' + typed.last().first).toStdString());
        // The second press of a case does write, so the next case needs its own data.
        Desk desk;
        fill(desk);
        Screen form = desk.open(window, {.MODO = 1});
        // Tab comes before each text, which settles the look-up of the box before it. Only the
        // last text is left pending for the button.
        for (const auto &[box, text] : typed)
            form.press(Qt::Key_Tab).type(box, text);
        // SQLite counts here the rows changed on this connection since it was opened, so a write
        // to any table shows, whichever the button touches.
        const auto changes = [&] { return desk.value("SELECT total_changes()"); };
        const QString before = changes();
        const QString key = form.find(button)->property("key").toString();
        // A button that has a key is pressed by that key and the others by a click, so both ways
        // must hold the write back.
        const auto press = [&] { key.isEmpty() ? form.click(button) : form.burst('{' + key + '}'); };
        press();
        EXPECT_EQ(changes(), before);
        // The focus has moved off the button, so a further Enter or blank does not press it
        // unseen.
        EXPECT_NE(form.focus(), button);
        press();
        EXPECT_NE(changes(), before) << desk.messages().join('/').toStdString();
    }
}

TEST_F(Typing, APressPassesWhatALookUpOnlyCompleted)
{
    Screen form = open("Form11");
    // These look-ups put names in capitals and fill in the car of a known plate, but replace
    // nothing that was typed. So a single F2 saves: the order gets number 3 after the two of
    // fill(), and GOL comes from the plate of order 1.
    form.type("Combo2", "ana")
        .type("Text7", "PNEU")
        .type("Combo1", "beto")
        .type("Text14", "ABC1D23")
        .press(Qt::Key_F2);
    EXPECT_TEXT(texts(form, {"Text1", "Text16"}), "3|GOL");
    // The same holds for items: one F6 is enough for a free text, which goes in at 0, and for a
    // code whose name and price are looked up by that very press.
    form.click("Option3").type("Combo5", "RETIFICA").press(Qt::Key_F6).type("Text10", "O1").press(Qt::Key_F6);
    EXPECT_TEXT(lines(), "FILTRO 4 x 50, RETIFICA 1 x 0, OLEO 1 x 40");
}

TEST_F(Typing, AnInvoiceIsNotSavedBehindLinesThatWereDropped)
{
    // Order 2 needs a number that can be typed and the same client as order 1, so that both fit
    // one invoice.
    desk.run("UPDATE OS SET OS = '120252', CLIENTE = 1, NOMECLIENTE = 'ANA' WHERE CODIGO = 2");
    Screen form = open("Form7").type("Text1", "14").type("MaskEdBox1", "07052024");
    form.type("Text51", "120251")
        .type("Text52", "1")
        .click("Command3D6")
        .type("Text51", "120252")
        .click("Command3D1");
    // The other order number drops the line just added. The save that follows at once must not go
    // through, so just the two invoices of fill() remain.
    EXPECT_TEXT(desk.value("SELECT count(*) FROM NF"), "2");
}

TEST_F(Typing, TheSameTextTypedAgainRunsItsRule)
{
    Screen form = order("Form11").type("Text10", "F1").press(Qt::Key_F6);
    // The filter typed now takes the register's 80 and becomes a line of its own beside the old
    // one at 50.
    EXPECT_TEXT(lines(), "FILTRO 4 x 50, FILTRO 1 x 80");
    form.type("MaskEdBox5", "31012025")
        .type("Text8", "3")
        .type("MaskEdBox36", "200")
        .type("MaskEdBox22", "200");
    // The lines come to 200 + 80 = 280. With 200 in the first of three parcels, 80 is left, 40 for
    // each of the other two.
    EXPECT_TEXT(texts(form.press(Qt::Key_Tab), {"MaskEdBox36", "MaskEdBox35", "MaskEdBox34"}), "200|40|40");
    form.closeFrame();

    // Loading the record between the two entries puts other dates on the screen, so the second 30
    // must be worked out anew although its text is the same. 03/03/2025 is 30 days after the
    // stored 2025-02-01, as that February has 28 days.
    form = open("Form17").type("Text9", "30").type("Text1", "1").type("Text9", "30").press(Qt::Key_Tab);
    EXPECT_TEXT(form.text("MaskEdBox5"), "03/03/2025");
    form.closeFrame();

    // The stock was counted, so the number is meant, whatever another desk has sold meanwhile.
    form = open("Form9").type("Text1", "O1").enter("Text30");
    // The window was filled while the stock was 100 and still shows it. If typing 100 over 100
    // passed for no change, the record would keep the 98.
    desk.run("UPDATE PECAS SET ESTOQUE = 98");
    form.type(controlOf(form.window(), "ESTOQUE")->objectName(), "100");
    form.type("MaskEdBox7", "20").enter("MaskEdBox1").enter("MaskEdBox2").click("Command3D21");
    EXPECT_TEXT(
        desk.value("SELECT printf('%g %g %g', ESTOQUE, PRCUSTO, PRVENDA) FROM PECAS WHERE CODIGO = 'O1'"),
        "100 20 20");
}

TEST_F(Typing, AnAmountIsDividedIntoParcelsOnce)
{
    // 300 in 3 parcels gives 100. Typing the 3 again, before or after Tab, must not divide the 100
    // once more; a new amount of 600 is divided afresh, into 200.
    Screen form = open("Form13").type("MaskEdBox15", "300").type("Text5", "3").type("Text5", "3");
    EXPECT_TEXT(form.press(Qt::Key_Tab).type("Text5", "3").press(Qt::Key_Tab).text("MaskEdBox15"), "100");
    EXPECT_TEXT(form.type("MaskEdBox15", "600").type("Text5", "3").press(Qt::Key_Tab).text("MaskEdBox15"),
                "200");
}

TEST_F(Typing, ALookUpThatMetALockedFileIsTriedAgain)
{
    const struct {
        QString window, box, typed, filled, text;
    } cases[] = {{"Form9", "Text1", "F1", "Text30", "FILTRO"}, {"Form32", "Combo5", "OLEO", "Text10", "O1"}};
    // A second connection to the same file, as another desk would have. It holds SQLite's
    // exclusive lock just while the box is left, so that the look-up fails.
    Database other(desk.brumela.BDGERAL->file());
    for (const auto &[window, box, typed, filled, text] : cases) {
        Screen form = open(window).type(box, typed);
        other.execute("BEGIN EXCLUSIVE");
        form.enter(filled);
        other.execute("ROLLBACK");
        // The text in the box has not changed since the failed try. Going in and out once more
        // must still run the look-up, so a failure may not be remembered as done.
        EXPECT_EQ(form.enter(box).enter(filled).text(filled), text);
        form.closeFrame();
    }
}

TEST_F(Typing, TheMarkedLineIsTheRowInTheBoxes)
{
    addInstalments();
    Screen form = open("Form13").type("Combo2", "BRUNO").click("Command3D30");
    // Key and box are joined, so "22" means row 2 marked and row 2 in the boxes. The list opens on
    // the last parcel, and Up must move both to row 1.
    EXPECT_TEXT(marked(form, "List1") + form.text("Text1"), "22");
    form.press(Qt::Key_Up);
    EXPECT_TEXT(marked(form, "List1") + form.text("Text1"), "11");
    form.type("MaskEdBox2", "05012025").click("Command3D28");
    // The payment must fall on the row that was marked last, parcel 1, and leave parcel 2 open.
    EXPECT_TEXT(desk.value("SELECT group_concat(PARCELA) FROM CTASPAGAR WHERE PAGAMENTO IS NOT NULL"), "1");
    form.closeFrame();

    for (const auto &[window, name, list, key] :
         {std::array<QString, 4>{"Form18", "Combo2", "List1", "Text12"},
          std::array<QString, 4>{"Form7", "Text4", "MSFlexGrid1", "Text1"}}) {
        form = open(window).type(name, "ANA").click("Command3D15");
        // A search marks nothing by itself; the first Down goes to the first row and the second to
        // the second.
        EXPECT_TEXT(marked(form, list), "");
        form.press(Qt::Key_Down).press(Qt::Key_Down);
        // The key of the second row stands before its number: 2 and 13 for the invoice, 2 and G2
        // for the warranty. MARIANA is found as well, since a piece of the name is enough.
        EXPECT_EQ(marked(form, list) + form.text(key), window == "Form7" ? "213" : "2G2");
        EXPECT_TRUE(form.isVisible(list));
        form.closeFrame();
    }
}

TEST_F(Typing, AWriteUnderAListOnlyPutsItAway)
{
    // These lists are results of a search lying over a record. A write pressed there may be meant
    // for either, so it closes the list and leaves the count of changed rows as it was.
    const struct {
        QString window, key, code, box, piece, search, list, write;
    } cases[] = {
        {"Form5", "Text1", "", "Text2", "PECAS", "Command3D15", "List1", "Command3D16"},
        {"Form10", "Text1", "", "Text2", "A", "Command3D15", "List1", "Command3D16"},
        {"Form3", "Text1", "T1", "Text13", "TRO", "Command3D15", "List1", "Command3D17"},
        {"Form9", "Text1", "F1", "Text30", "O", "Command3D1", "MSFlexGrid1", "Command3D21"},
        {"Form7", "Text1", "12", "Text4", "ANA", "Command3D15", "MSFlexGrid1", "Command3D3"},
        {"Form11", "Text1", "1", "Combo2", "ANA", "Command3D4", "MSFlexGrid1", "Command3D19"},
    };
    for (const auto &[window, key, code, box, piece, search, list, write] : cases) {
        Screen form = open(window).type(key, code).type(box, piece).click(search);
        const QString before = desk.value("SELECT total_changes()");
        EXPECT_TRUE(form.isVisible(list)) << window.toStdString();
        EXPECT_FALSE(form.click(write).isVisible(list)) << window.toStdString();
        EXPECT_EQ(desk.value("SELECT total_changes()"), before) << window.toStdString();
        form.closeFrame();
    }
}

TEST(Presses, AWriteUnderTheItemListPutsItAwayAndHappens)
{
    for (const QString &window : QStringList{"Form11", "Form81", "Form82"}) {
        SCOPED_TRACE(window.toStdString());
        Desk desk;
        fill(desk);
        desk.run("UPDATE OS SET FORMA = 'DINHEIRO'");
        Screen form = desk.open(window, {.MODO = 1}).type("Text1", "1");
        // Opens the item list again before each step and hands back the window, so that the next
        // keys can be chained to it.
        const auto list = [&]() -> Screen & { return form.click("Command3D21"); };
        EXPECT_FALSE(list().type("Text11", "3").click("Command3D18").isVisible("MSFlexGrid2"));
        EXPECT_FALSE(list().burst("{F5}OLEO{F6}").isVisible("MSFlexGrid2"));
        // Both presses took effect under the list: the filter went from 4 to 3, which makes 150,
        // and the oil adds 40.
        EXPECT_TEXT(form.text("MaskEdBox12"), "190");

        list().type("Text1", "1").burst("{F6}"); // a look-up still holds its press back
        EXPECT_TEXT(desk.value("SELECT count(*) FROM ITEMOS"), "2");

        form.type("MaskEdBox5", "31012025");
        list().burst("{F2}");
        EXPECT_TEXT(desk.value("SELECT VALORR FROM CTASPAGAR"), "190");
        form.type("Text1", "1");
        list().burst("{F10}0{Return}");
        // Two rows, as many as the order has items, so the keys behind F10 got through although
        // the list was open.
        EXPECT_TEXT(desk.value("SELECT count(*) FROM CUPON"), "2");
    }
}

TEST_F(Typing, TheItemListScrollsAndMarksNothing)
{
    // Adds items 2 to 60 to the one of fill(), more than the list can show at once.
    desk.run("WITH n(i) AS (SELECT 2 UNION ALL SELECT i + 1 FROM n WHERE i < 60) "
             "INSERT INTO ITEMOS (CODIGO, ITEM) SELECT 1, i FROM n");
    Screen form = order("Form11").click("Command3D21");
    const auto *list = form.find<QTableView>("MSFlexGrid2");
    // Two down and one up leave row 1 at the top. The digit must be swallowed by the list, neither
    // moving the focus nor typing into a box behind it.
    EXPECT_TEXT(form.burst("{Down}{Down}{Up}1").focus(), "MSFlexGrid2");
    EXPECT_EQ(list->rowAt(0), 1);
    form.burst("{PgDown}");
    EXPECT_GT(list->rowAt(0), 4);
    // The keys scroll the view and do not move a current row, so nothing here can look picked.
    EXPECT_FALSE(list->currentIndex().isValid() || list->selectionModel()->hasSelection());
    EXPECT_FALSE(form.burst("{Return}").isVisible("MSFlexGrid2"));
    form.click("Command3D21");
    EXPECT_EQ(list->rowAt(0), 0);
}

TEST_F(Typing, ALookUpBesideAListHoldsAWriteBackOnlyOnce)
{
    Screen form = open("Form9").type("Text30", "O").click("Command3D1").type("Text1", "F1");
    // This press meets both the open list and the pending look-up of F1. Putting the list away
    // settles both, so the next press must write without being held back again.
    EXPECT_FALSE(form.click("Command3D21").isVisible("MSFlexGrid1"));
    form.type("Text30", "FILTRO DE AR").click("Command3D21");
    EXPECT_TEXT(desk.value("SELECT NOME FROM PECAS WHERE CODIGO = 'F1'"), "FILTRO DE AR");
}

// A message for a line that is only marked would swallow the click that made it, and stop the arrow keys at
// every such line.
TEST_F(Typing, ACancelledInvoiceIsToldWhenItIsPicked)
{
    desk.run("UPDATE NF SET EXCLUIDA = 'S', EMISSAO = '2025-01-02'");
    Screen form = open("Form7").type("Text4", "ANA").click("Command3D15");
    // The two Downs pass over two cancelled invoices in silence; Return picks the second, and
    // exactly one message must come.
    form.press(Qt::Key_Down).press(Qt::Key_Down).press(Qt::Key_Return);
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO: NF EXCLUÍDA!"});
}

TEST_F(Typing, ClearingByKeyLeavesARefusedBox)
{
    // "3102" is no date, and such a box normally keeps the focus until it is corrected. F12 must
    // empty it and go to the first box all the same.
    Screen form = order("Form81").type("MaskEdBox5", "3102").press(Qt::Key_F12);
    EXPECT_TEXT(texts(form, {"Text1", "MaskEdBox5"}) + form.focus(), "|Text1");
}

// Qt presses a button some time after its Alt key.
TEST_F(Typing, AWindowDoesNotEndUnderItsMessage)
{
    Screen form = open("Form81");
    messages().answer = nullptr;
    // Queued before the click below, which does not return while its message is open. Calling
    // click() on the button gets past the block that the message puts on mouse and keys, as a late
    // Alt key would.
    QTimer::singleShot(0, [&] {
        form.find<Button>("Command3D11")->click();
        EXPECT_FALSE(form.window()->close());
        // Ends the message so that the outer click can return; the window must have outlived both
        // tries to close it.
        QApplication::activeModalWidget()->close();
    });
    EXPECT_TRUE(form.click("Command3D6").isOpen());
}
