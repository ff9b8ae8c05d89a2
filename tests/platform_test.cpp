/*
 * Drives real controls with simulated keys, clicks and focus changes, and compares the texts,
 * messages and table rows that come of it. The Platform tests share a fixture that opens a window
 * with its controls on a desk; each test then hangs its own rules on them before it plays the
 * user. Reading the desk's messages also empties them, so a comparison covers only what was told
 * since the last reading. Tests of real dialogs queue their keys with a zero timer first, because
 * the call that opens the dialog does not return until it is answered.
 */
#include "desk.h"
#include "platform/controls/button.h"
#include "platform/controls/choices.h"
#include "platform/controls/datebox.h"
#include "platform/controls/field.h"
#include "platform/controls/grid.h"
#include "platform/controls/keyboard.h"
#include "platform/controls/moneybox.h"
#include "platform/controls/overlay.h"
#include "platform/controls/textbox.h"
#include "platform/system/programs.h"
#include "platform/windows/application.h"
#include "registers/costcentres.h"

#include <SQLiteCpp/Database.h>
#include <gtest/gtest.h>
#include <sqlite3.h>

#include <QApplication>
#include <QClipboard>
#include <QFile>
#include <QTest>
#include <QTimer>
#include <QVBoxLayout>

namespace
{

// A window with a control of each kind. What its rules do is up to the test.
class Sample : public Window
{
public:
    explicit Sample(BRUMELA &brumela, const Handover &given = {}) : Window(brumela, given)
    {
        auto *column = new QVBoxLayout(this);
        // The controls are created without a parent by the member initialisers, before this body
        // runs. Adding them to the window's layout makes them its children, so the window deletes
        // them.
        for (QWidget *control :
             std::initializer_list<QWidget *>{name, code, date, month, price, tick, list, act, exit}) {
            column->addWidget(control);
        }
        tick->setObjectName("tick");
        list->setObjectName("list");
        list->setEntries({"SP", "RJ"});
        name->setObjectName("name");
        code->setObjectName("code");
        date->setObjectName("date");
        month->setObjectName("month");
        month->setMonthOnly(true);
        price->setObjectName("price");
        act->setObjectName("act");
        exit->setObjectName("exit");
        exit->setProperty("role", "exit");
        ready();
        // Closes the window even while a rule would hold the user in a box;
        // ARuleMayKeepTheUserInABox counts on that.
        onClick(exit, [this] { close(); });
        // Tests that click at once, without entering a box first, rely on the cursor being here:
        // their click is what leaves this box.
        name->setFocus();
    }

    using Window::handBack;

    TextBox *name = new TextBox;
    TextBox *code = new TextBox;
    DateBox *date = new DateBox;
    DateBox *month = new DateBox;
    MoneyBox *price = new MoneyBox;
    CheckBox *tick = new CheckBox;
    ComboBox *list = new ComboBox;
    Button *act = new Button;
    Button *exit = new Button;
};

// The order of the members matters: the desk must exist before it can open the window, and the
// reference is taken from the opened screen. The cast holds because open<Sample>() made the
// window.
class Platform : public testing::Test
{
protected:
    Desk desk;
    Screen screen = desk.open<Sample>();
    Sample &sample = static_cast<Sample &>(*screen.window());
};

} // namespace

// A change to another window and back, or a box that is switched off under the cursor, must not
// run a leave rule. Only the Tab at the end is a real move from box to box.
TEST_F(Platform, ABoxIsLeftOnlyForAnotherOneOfItsWindow)
{
    QStringList events;
    sample.onLeave(sample.name, [&] { events.append("left name"); });
    sample.onEnter(sample.code, [&] { events.append("entered code"); });

    QLineEdit other; // another window
    other.show();
    other.activateWindow();
    other.setFocus();
    QApplication::processEvents();
    sample.activateWindow();
    QApplication::processEvents();
    screen.enter("name");
    // Switching off the box that has the cursor makes Qt move the focus on to the next one. So the
    // code box is entered although nobody left the name box, which gives the single event expected
    // below.
    sample.name->setEnabled(false);
    sample.name->setEnabled(true);
    screen.enter("name");
    EXPECT_EQ(events, QStringList("entered code"));
    events.clear();

    screen.press(Qt::Key_Tab);
    EXPECT_EQ(events, QStringList({"left name", "entered code"}));
}

TEST_F(Platform, ARuleMayKeepTheUserInABox)
{
    int clicks = 0;
    sample.onClick(sample.act, [&] { ++clicks; });
    // Would add a second message to the lists compared below if a click elsewhere ran the rules of
    // boxes that the cursor has not been in.
    sample.onLeave(sample.code, [] { message("the user has never been in this box"); });
    sample.onLeave(sample.name, [&] {
        if (sample.name->text() == "1")
            return;
        message("ERRADO");
        sample.stayIn(sample.name);
    });
    const QStringList once = {"ERRADO"};

    // Each of these reacts to the mouse in its own way: a click, a tick, a list that drops down.
    // None of it may happen while the rule holds the user, and the refusal is told once per
    // attempt, not twice.
    for (QWidget *control : std::initializer_list<QWidget *>{sample.act, sample.tick, sample.list}) {
        QTest::mouseClick(control, Qt::LeftButton, {}, {8, control->height() / 2});
        QApplication::processEvents();
        EXPECT_EQ(desk.messages(), once);
        EXPECT_EQ(screen.focus(), "name");
    }
    EXPECT_EQ(clicks, 0);
    EXPECT_FALSE(sample.tick->isChecked());
    EXPECT_FALSE(sample.list->view()->isVisible());
    screen.press(Qt::Key_Tab);
    EXPECT_EQ(desk.messages(), once);
    EXPECT_EQ(screen.focus(), "name");

    // With "1" the rule returns early, so both clicks get through and the count goes from 0 to 2.
    screen.type("name", "1").click("act").click("act");
    EXPECT_EQ(desk.messages(), QStringList());
    EXPECT_EQ(clicks, 2);

    // A box that can't take the cursor keeps nobody.
    sample.code->setEnabled(false);
    // The rule names a box that is switched off. The cursor can't go there, so the click on the
    // button counts as usual and makes it 3.
    sample.onLeave(sample.price, [&] { sample.stayIn(sample.code); });
    screen.enter("price").click("act");
    EXPECT_EQ(clicks, 3);

    // The name rule would refuse "2", but the exit button closes the window all the same.
    screen.type("name", "2").click("exit");
    EXPECT_FALSE(screen.isOpen());
}

// Boxes are entered by focus in the first pass and by click in the second. The code box, the date
// box and the clicked list lose their old text to the first key, while the name box, which has no
// type-over, keeps its text.
TEST_F(Platform, TypingReplacesWhatABoxHeld)
{
    sample.code->setTypeOver(true);
    sample.code->setText("12");
    sample.name->setText("OFICINA");
    sample.list->setEditable(true);
    const auto typeNine = [&](QWidget *box, bool byClick) {
        // Moves away first, so that the box is really entered anew and the key counts as the first
        // one in it.
        screen.enter("exit");
        if (byClick)
            QTest::mouseClick(box, Qt::LeftButton, {}, {3, box->height() / 2});
        else
            box->setFocus();
        QApplication::processEvents();
        screen.press(Qt::Key_9);
    };
    for (const bool byClick : {false, true}) {
        // The date must be whole again before the next pass enters another control: the
        // "9_/__/____" left by the last one is unfinished and would hold the cursor.
        sample.date->setText("07/05/2024");
        sample.list->setText("SP");
        typeNine(sample.code, byClick);
        if (byClick)
            typeNine(sample.list->lineEdit(), true);
        typeNine(sample.name, byClick);
        typeNine(sample.date, byClick);
        EXPECT_EQ(screen.text("code"), "9");
        EXPECT_EQ(screen.text("date"), "9_/__/____");
        EXPECT_EQ(screen.text("list"), byClick ? "9" : "SP");
    }
    // This box is not reset between the passes, so it has gathered one 9 from each of them, both
    // in front of the old text.
    EXPECT_EQ(screen.text("name"), "99OFICINA");

    // A look into the list counts as a click into the box.
    screen.type("date", "").enter("exit");
    // Five pixels from the right edge is the arrow, so this opens the list instead of placing a
    // cursor in the text. After Escape the next key still replaces everything.
    QTest::mousePress(sample.list, Qt::LeftButton, {}, {sample.list->width() - 5, sample.list->height() / 2});
    QTest::keyClick(sample.list->view(), Qt::Key_Escape);
    QApplication::processEvents();
    EXPECT_EQ(screen.press(Qt::Key_8).text("list"), "8");
}

TEST_F(Platform, BoxesFilterWhatUsersPutInAndNothingElse)
{
    sample.code->setProperty("keys", "Digits");
    sample.code->setMaxLength(4);
    // A text set by the program passes both the filter and the limit of 4. The Backspace that
    // follows takes off one letter and doesn't cut the rest down to what a user could have typed.
    sample.code->setText("código antigo");
    EXPECT_EQ(screen.text("code"), "código antigo");
    screen.enter("code").press(Qt::Key_End).press(Qt::Key_Backspace);
    EXPECT_EQ(screen.text("code"), "código antig");

    // The filter drops a, - and the full stop, which leaves 12345, and the limit then cuts it to
    // 1234.
    EXPECT_EQ(screen.type("code", "1a2-3.45").text("code"), "1234");
    // Pasting obeys the same two rules: x9y8 765 becomes 98765 and then 9876. Everything is
    // selected first, or the full box would have no room for it.
    QApplication::clipboard()->setText("x9y8 765");
    screen.press(Qt::Key_A, Qt::ControlModifier).press(Qt::Key_V, Qt::ControlModifier);
    EXPECT_EQ(screen.text("code"), "9876");

    // Pairs a value of the "keys" property with what is left of the one text typed for all of
    // them. Letters that don't fit are dropped, not converted, so "Capitals" keeps only the Z; but
    // "Name", "Email" and "Plate" turn é into e.
    const struct {
        const char *keys;
        const char *taken;
    } cases[] = {
        {"", "aZ9 é@,-._/'"}, {"Digits", "9"},   {"Name", "aZ9 e,-./"}, {"Email", "aZ9e@-._"},
        {"Amount", "9,-."},   {"Capitals", "Z"}, {"DateKeys", "9/"},    {"Plate", "aZ9e@,._/'"},
    };
    // The typed text has 12 characters. Under the old limit of 4 the cases would show the cut and
    // not the filter.
    sample.code->setMaxLength(99);
    for (const auto &test : cases) {
        sample.code->setProperty("keys", test.keys);
        EXPECT_EQ(screen.type("code", "aZ9 é@,-._/'").text("code"), test.taken) << test.keys;
    }
}

// Blanks behind a typed name go when the box is left, but a text that is only a blank stays, and
// so does a text that the program has set.
TEST_F(Platform, ANameIsTakenWithoutTheBlankBehindIt)
{
    sample.list->setEditable(true);
    sample.list->setEntries({"Física", "SP "}); // somebody has stored a blank
    for (const QString &box : QStringList{"name", "list"}) {
        const auto left = [&](const QString &typed) {
            return screen.type(box, typed).enter("code").text(box);
        };
        EXPECT_EQ(left("ANA S  "), "ANA S");
        EXPECT_EQ(left(" "), " ");
        // The reference cast goes from the widget to its Field side and throws if the control has
        // none, so a wrong box can't pass unnoticed.
        dynamic_cast<Field &>(*screen.find(box)).setFieldText("ANA ");
        EXPECT_EQ(screen.enter(box).enter("code").text(box), "ANA ");
    }
    // Without its blank the typed text finds the entry, whatever the accent. An entry that is
    // itself stored with a blank is left as it is when chosen, so it still matches its row.
    EXPECT_EQ(screen.type("list", "fisica ").enter("code").text("list"), "Física");
    EXPECT_EQ(screen.choose("list", "SP ").enter("code").text("list"), "SP ");
}

TEST_F(Platform, ALongTextIsShownWholeAndNotTypedFurther)
{
    // Lives on the stack under a parent. It is destroyed at the end of the test, before the
    // window, and takes itself off the window's children.
    MemoBox notes(&sample);
    notes.setObjectName("notes");
    notes.setMaxLength(4);
    notes.show();
    // Six characters against a limit of 4: the text set by the program is shown whole, but the
    // next key adds nothing.
    notes.setText("antigo");
    screen.enter("notes").press(Qt::Key_9);
    EXPECT_EQ(notes.text(), "antigo");
    EXPECT_EQ(screen.type("notes", "12345").text("notes"), "1234");
    QApplication::clipboard()->setText("abc");
    // Two Backspaces turn 1234 into 12. That leaves room for two characters, so only "ab" of the
    // pasted "abc" goes in.
    screen.press(Qt::Key_Backspace).press(Qt::Key_Backspace).press(Qt::Key_V, Qt::ControlModifier);
    EXPECT_EQ(notes.text(), "12ab");
}

// A text that isn't among the entries is shown but must not become one, so the count stays at the
// two entries of the sample.
TEST_F(Platform, AListKeepsAForeignTextOnlyWhileItIsShown)
{
    for (const char *text : {"XX", "RJ", ""}) {
        sample.list->setText(text);
        EXPECT_EQ(screen.text("list"), text);
        EXPECT_EQ(sample.list->count(), 2);
    }
}

TEST_F(Platform, AnOverlayKeepsItsPlace)
{
    Grid grid(&sample);
    QLabel prompt("CPF/CNPJ", &sample);
    // The second round places the overlays again at another width, so a position remembered from
    // the first round would show up.
    for (const int width : {500, 700}) {
        sample.resize(width, 500);
        showOver(&grid, sample.name);
        showAmid(&prompt, sample.name);
        sample.showMinimized();
        QApplication::processEvents();
        sample.showNormal();
        QApplication::processEvents();
        // The layout gives the name box a new geometry here. The grid must take it over whole,
        // while the prompt keeps its own size and only moves its centre.
        sample.resize(width + 100, 600);
        QApplication::processEvents();
        EXPECT_EQ(grid.geometry(), sample.name->geometry());
        EXPECT_EQ(prompt.geometry().center(), sample.name->geometry().center());
        EXPECT_EQ(prompt.size(), prompt.sizeHint());
    }
}

TEST_F(Platform, AFileIsOpenedByItsKindWhateverItsName)
{
    QFile settings(desk.brumela.folder + "/TARVIK14M.ini");
    ASSERT_TRUE(settings.open(QIODevice::WriteOnly));
    // Makes "opening" a text file visible: the command creates an empty file under the path it is
    // given. A kind without an entry, as the .exe below, is refused.
    settings.write("[anexos]\ntxt=cp /dev/null\n");
    settings.close();
    // The file appears under exactly this name only if the path reaches the program as one
    // argument, with no shell splitting it at the blanks or acting on the semicolon, the $ and the
    // quotes. The capitals in .TXT must still match the txt entry.
    const QString file = desk.brumela.folder + "/a b; touch $HOME 'c'.TXT";
    EXPECT_FALSE(openFile(desk.brumela.settings, desk.brumela.folder + "/foto.exe"));
    EXPECT_TRUE(openFile(desk.brumela.settings, file));
    // The program runs on its own after openFile() has returned, so the file may take a moment to
    // appear.
    EXPECT_TRUE(QTest::qWaitFor([&] { return QFile::exists(file); }));
    EXPECT_FALSE(QFile::exists(desk.brumela.folder + "/foto.exe"));
}

// The box has two texts: the one to be read and stored, without sign or thousands, and the one
// that is shown when the cursor has left.
TEST_F(Platform, MoneyIsKeptAsAPlainNumber)
{
    screen.type("price", "1234,5").enter("name");
    EXPECT_EQ(screen.text("price"), "1234,5");
    EXPECT_EQ(sample.price->shownText(), "$1.234,50");
    EXPECT_EQ(screen.type("price", "").enter("name").text("price"), "");
    // The quotient is given with 15 significant digits, two before the comma and 13 behind it, and
    // the digits beyond them are dropped.
    sample.price->setNumber(100.0 / 3);
    EXPECT_EQ(screen.text("price"), "33,3333333333333");
}

TEST_F(Platform, ADateIsWholeOrMissing)
{
    EXPECT_EQ(screen.enter("date").enter("name").text("date"), "");
    screen.type("date", "07052024").enter("name");
    EXPECT_EQ(sample.date->date(), QDate(2024, 5, 7));
    // Six digits are month and year, and the date taken for them is the first of that month.
    screen.type("month", "022024").enter("name");
    EXPECT_EQ(sample.month->date(), QDate(2024, 2, 1));
    EXPECT_EQ(desk.messages(), QStringList());

    // The first has all its digits but names a 31 February, the second stops after the month. Both
    // are told once and keep the cursor in the box; an empty box lets go of it.
    for (const char *wrong : {"31022024", "0705"}) {
        screen.type("date", wrong).enter("name");
        EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: DATA INVALIDA"}) << wrong;
        EXPECT_EQ(screen.focus(), "date");
    }
    EXPECT_EQ(screen.type("date", "").enter("name").focus(), "name");
}

TEST_F(Platform, AnOpenerWaitsUntilItsWindowIsLeft)
{
    // While the sample is open, the hub that opened it neither closes nor opens another window;
    // open() then returns null, so callers must be ready for that.
    EXPECT_FALSE(desk.hub->close());
    EXPECT_TRUE(desk.hub->isVisible());
    EXPECT_FALSE(desk.hub->open<Sample>());
    EXPECT_TRUE(sample.windowFlags() & Qt::WindowCloseButtonHint);

    // What the window hands back may make the opener go on to the next one.
    QString chosen;
    Sample *next = nullptr;
    // The callback has run by the time the window is closed. It opens a further window from the
    // same opener, which must be free again at that moment, or open() would give null.
    Screen second(sample.open<Sample>({.MODO = 5}, [&](const Handover &back) {
        chosen = back.CODSEL;
        next = sample.open<Sample>();
    }));
    static_cast<Sample *>(second.window())->handBack({.CODSEL = "12"});
    second.closeFrame();
    EXPECT_EQ(chosen, "12");
    ASSERT_TRUE(next);
    EXPECT_TRUE(next->isVisible() && sample.isBlocked());
    // Blocking ends step by step: closing the last window frees the sample, and closing the sample
    // below frees the hub.
    Screen(next).click("exit");
    EXPECT_FALSE(sample.isBlocked());
    screen.closeFrame();
    EXPECT_FALSE(desk.hub->isBlocked());
}

TEST_F(Platform, TheOpenerGetsTheKeyboardBack)
{
    Screen(sample.open<Sample>({})).closeFrame();
    EXPECT_EQ(QApplication::activeWindow(), &sample);
}

TEST_F(Platform, ABlockedWindowPassesTheKeyboardOn)
{
    // Makes a chain of three: the hub is blocked by the sample and the sample by this one. The
    // keyboard given to the hub has to end up in the last of them, not in the one next to it.
    const Screen inner(sample.open<Sample>());
    desk.hub->activateWindow(); // as xfwm4 does after a message
    QApplication::processEvents();
    EXPECT_TRUE(QTest::qWaitFor([&] { return QApplication::activeWindow() == inner.window(); }));
}

TEST_F(Platform, AnErrorIsShownWithItsNumberAndWorkGoesOn)
{
    sample.onClick(sample.act, [&] { desk.run("INSERT INTO PECAS (NOME) VALUES ('X')"); });
    // Leaving the name box comes before the click, so this error is told first. It doesn't stop
    // the click, whose own failure is the second message.
    sample.onLeave(sample.name, [] { throw std::runtime_error("quebrou"); });
    screen.click("act");
    EXPECT_EQ(desk.messages(),
              QStringList({"ERRO DETECTADO 3001\nquebrou",
                           "ERRO DETECTADO 13\nVELMO.MDB: NOT NULL constraint failed: PECAS.CODIGO"}));
    EXPECT_EQ(screen.type("name", "A").text("name"), "A");
}

TEST_F(Platform, EmptyBoxesAreStoredByTheirRules)
{
    // An empty box with no rule, or with "keep", leaves the old 7 alone; "always" stores the
    // emptiness, and "zero" a nought. A box with "show" is never written, not even when it holds
    // an 8.
    const struct {
        const char *column;
        const char *rule;
        const char *typed;
        const char *stored; // over the old value 7
    } cases[] = {
        {"LOCAL", "", "", "7"},         {"LOCAL", "keep", " ", "7"}, {"LOCAL", "always", "", ""},
        {"ESTOQUE", "zero", "", "0.0"}, {"LOCAL", "show", "8", "7"}, {"LOCAL", "always", "8", "8"},
    };
    sample.tick->setProperty("column", "ATIVO");
    sample.tick->setTristate(true);
    desk.run("INSERT INTO PECAS (CODIGO) VALUES ('P1')");
    Recordset parts(*desk.brumela.BDGERAL, "PECAS");
    for (const auto &test : cases) {
        desk.run("UPDATE PECAS SET LOCAL = '7', ESTOQUE = 7, MODELO = 'OLD'");
        parts.moveFirst();
        // The one code box serves a different column and rule in each case. Both are set before
        // showFields(), which fills the boxes by their column.
        sample.code->setProperty("column", test.column);
        sample.code->setProperty("rule", test.rule);
        sample.name->setProperty("column", "MODELO");
        showFields(&sample, parts);
        fieldOf<TextBox>(&sample, test.column)->setText(test.typed);
        sample.tick->setCheckState(Qt::PartiallyChecked);
        // The name box shows OLD and isn't touched, so writeFields() must leave its column out.
        // Writing each box back would put OLD over the other desk's THEIRS.
        desk.run("UPDATE PECAS SET MODELO = 'THEIRS'"); // by another desk, meanwhile
        parts.edit();
        writeFields(&sample, parts);
        parts.update();
        // A number column gives its 0.0 back as the text "0", so the expected value loses its ".0"
        // as well.
        EXPECT_EQ(parts.value(test.column).toString(), QString(test.stored).remove(".0")) << test.rule;
        EXPECT_EQ(parts.text("MODELO"), "THEIRS");
        EXPECT_TRUE(parts.isNull("ATIVO"));
    }
}

// The box goes from 100 to 150 and back, with a save after each step. If it were compared with the
// text first shown, the second save would take it for unchanged and leave 150 in the table.
TEST_F(Platform, ATextThatReturnsToWhatItWasIsStoredToo)
{
    desk.run("INSERT INTO LINHA (NOME) VALUES ('100')");
    Recordset lines(*desk.brumela.BDGERAL, "LINHA");
    sample.name->setProperty("column", "NOME");
    showFields(&sample, lines);
    for (const char *text : {"150", "100"}) {
        sample.name->setText(text);
        lines.edit();
        writeFields(&sample, lines);
        lines.update();
        EXPECT_EQ(desk.value("SELECT NOME FROM LINHA"), text);
    }
}

TEST_F(Platform, AChangedBoxIsWrittenUntilItIsStoredAndThenNoMore)
{
    desk.run("INSERT INTO LINHA (NOME) VALUES ('SHOWN')");
    Recordset lines(*desk.brumela.BDGERAL, "LINHA");
    sample.name->setProperty("column", "NOME");
    // Opened from the sample, but with a box for a column that LINHA doesn't have. Writing the
    // sample's fields must not reach into this window.
    sample.open<Sample>()->name->setProperty("column", "OF ANOTHER TABLE");
    showFields(&sample, lines);
    // Without the commit the transaction is undone when it goes out of scope, although
    // writeFields() and update() have run.
    const auto save = [&](bool commits) {
        Transaction transaction(lines.database());
        lines.edit();
        writeFields(&sample, lines);
        lines.update();
        if (commits)
            transaction.commit();
    };
    sample.name->setText("OURS");
    // The row is back to SHOWN after this. The box must still count as changed, or the next save
    // would write nothing and OURS would be lost.
    save(false);
    save(true);
    EXPECT_EQ(desk.value("SELECT NOME FROM LINHA"), "OURS");
    desk.run("UPDATE LINHA SET NOME = 'THEIRS'");
    // By now the box is stored and unchanged, so this save leaves the other desk's text in place.
    save(true);
    EXPECT_EQ(desk.value("SELECT NOME FROM LINHA"), "THEIRS");
}

// The rule runs when a box is left with a text that a user has changed and the rule hasn't yet let
// pass. SET comes from the program and is never told, GOOD is told once though the box is left
// twice, and BAD is told at each attempt because it was refused.
TEST_F(Platform, ARuleForChangesPassesOverWhatItHasAccepted)
{
    sample.onChange(sample.name, [&] {
        message(sample.name->text());
        if (sample.name->text() == "BAD")
            sample.stayIn(sample.name);
    });
    sample.name->setText("SET");
    screen.enter("code").type("name", "GOOD").enter("code").enter("name").enter("code");
    screen.type("name", "BAD").enter("code").enter("code");
    EXPECT_EQ(desk.messages(), QStringList({"GOOD", "BAD", "BAD"}));

    // A user who slides off the exit button is still in the box.
    QTest::mousePress(sample.exit, Qt::LeftButton);
    QTest::mouseRelease(sample.exit, Qt::LeftButton, {}, {-20, -20});
    QApplication::processEvents();
    EXPECT_EQ(screen.focus(), "name");
}

// With its sign the box reads 1.250 as 1250. Once the sign is taken away the same typed text reads
// as 1.25, and 1.25,00, with both separators, is no number at all.
TEST_F(Platform, AFullStopSeparatesThousandsOnlyInMoney)
{
    EXPECT_EQ(screen.type("price", "1.250").text("price"), "1250");
    sample.price->setSign({});
    EXPECT_EQ(sample.price->number(), 1.25);
    screen.type("price", "1.25,00").enter("name");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: VALOR INVALIDO"});
    EXPECT_EQ(screen.focus(), "price");
}

TEST_F(Platform, ThousandsThatAreSetHoldOverTheSign)
{
    // Each round pairs the setting with the sign that would by itself lead to the opposite
    // reading. One box gets the sign first, the other last and by property name, and neither order
    // may change the result.
    for (const bool thousands : {true, false}) {
        const QString sign = thousands ? "" : "$";
        MoneyBox signFirst, signLast;
        signFirst.setSign(sign);
        signFirst.setThousands(thousands);
        signLast.setProperty("thousands", thousands);
        signLast.setProperty("sign", sign);
        for (MoneyBox *box : {&signFirst, &signLast}) {
            box->setText("1.250");
            EXPECT_EQ(box->number(), thousands ? 1250 : 1.25);
        }
    }
}

TEST_F(Platform, AListOfATableSuggestsAndTellsNamesakesApart)
{
    // The rows get the keys 1 to 5 in this order. The list leaves out the one without a name and
    // sorts the others: ANA, the two JOSÉ with 2 and 5, then MARIA JOSÉ. That is why it counts 4.
    desk.run("INSERT INTO CLIENTES (NOME) VALUES ('MARIA JOSÉ'), ('JOSÉ'), (NULL), ('ANA'), ('JOSÉ')");
    int picks = 0;
    QObject::connect(sample.list, &QComboBox::activated, [&] { ++picks; });
    sample.list->setEditable(true);
    sample.list->setSource(*desk.brumela.BDGERAL, "CLIENTES", "NOME");

    sample.list->setText("JOSÉ");
    // Leaving the box by Tab only keeps what was typed. A suggestion isn't a choice until the user
    // takes it, so nothing counts as picked.
    screen.enter("list").enter("name").type("list", "jos").press(Qt::Key_Tab);
    EXPECT_EQ(screen.text("list"), "jos");
    EXPECT_EQ(picks, 0);

    // Accent and case don't matter for the search. The Down moves from the first JOSÉ to his
    // namesake, so the key is 5; the text alone couldn't tell the two apart.
    screen.type("list", "jose").press(Qt::Key_Return).press(Qt::Key_Down).press(Qt::Key_Return);
    EXPECT_EQ(screen.text("list"), "JOSÉ");
    EXPECT_EQ(sample.list->pickedKey(), 5);
    screen.press(Qt::Key_Down);
    EXPECT_EQ(screen.text("list"), "MARIA JOSÉ");
    EXPECT_EQ(sample.list->pickedKey(), 1);
    EXPECT_EQ(sample.list->count(), 4);
    EXPECT_EQ(picks, 2);
    // Editing the text breaks its tie to the row, and the key falls back to 0, which stands for no
    // row picked.
    screen.press(Qt::Key_End).press(Qt::Key_Backspace);
    EXPECT_EQ(sample.list->pickedKey(), 0);

    sample.list->setEntries({"Jurídica", "Física", "Forca", "Força"});
    EXPECT_EQ(screen.type("list", "FISICA").enter("name").text("list"), "Física");
    // Forca comes first and matches too if accents are ignored, but the entry with the same
    // accents wins.
    EXPECT_EQ(screen.type("list", "FORÇA").enter("name").text("list"), "Força");
}

TEST_F(Platform, ALongListReadsOnlyWhatIsLookedAt)
{
    // Counts up to 50000 in the query itself and gives only row 7 a name that begins with a U,
    // accented, so that one key must find it.
    desk.run("WITH n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 50000) "
             "INSERT INTO CLIENTES (NOME) SELECT iif(i = 7, 'ÚRSULA', 'CLIENTE ' || i) FROM n");
    sample.list->setSource(*desk.brumela.BDGERAL, "CLIENTES", "NOME");
    int queries = 0;
    sqlite3 *file = desk.brumela.BDGERAL->handle().getHandle();
    // Captures nothing, so that it can be passed as a C function pointer; the counter comes in
    // through the second parameter.
    const auto note = [](unsigned, void *count, void *, void *) { return ++*static_cast<int *>(count); };
    sqlite3_trace_v2(file, SQLITE_TRACE_STMT, note, &queries);

    screen.enter("list").press(Qt::Key_U);
    EXPECT_EQ(screen.text("list"), QString("ÚRSULA"));
    EXPECT_EQ(sample.list->pickedKey(), 7);
    sample.list->showPopup();
    QApplication::processEvents();
    sample.list->hidePopup();
    // The trace holds the address of the local counter and must be off before the test ends.
    sqlite3_trace_v2(file, 0, nullptr, nullptr);
    EXPECT_LT(queries, 40);
}

TEST_F(Platform, AListKeepsItsTextWhateverOtherDesksDo)
{
    desk.run("INSERT INTO CLIENTES (NOME) VALUES ('ANA'), ('JOSE'), ('JOSE')");
    sample.list->setEditable(true);
    sample.list->setSource(*desk.brumela.BDGERAL, "CLIENTES", "NOME");
    Database other(desk.brumela.BDGERAL->file());

    screen.type("list", "jos").press(Qt::Key_Down);
    // Deletes the JOSE with key 2 while the user has the suggestions open. Return must then pick
    // nothing and say so, and not slip on to the JOSE with key 3.
    other.execute("DELETE FROM CLIENTES WHERE CODIGO = 2");
    screen.press(Qt::Key_Return);
    EXPECT_EQ(sample.list->pickedKey(), 0) << "the namesake was not picked";
    EXPECT_EQ(desk.messages().size(), 1);

    // Now the list can't be read at all. The Down and the attempt to open the list each tell it
    // once, the list stays shut and the typed text stays in the box.
    other.execute("BEGIN EXCLUSIVE");
    screen.press(Qt::Key_Down);
    sample.list->showPopup();
    EXPECT_FALSE(sample.list->view()->isVisible());
    EXPECT_EQ(screen.text("list"), "jos");
    EXPECT_EQ(desk.messages().filter("3260").size(), 2);
}

TEST_F(Platform, ADoubleClickInAGridReachesNothingUnderIt)
{
    Grid grid(&sample);
    grid.setHeadings({{"Nome", 100}});
    grid.addRow({"ANA"});
    showOver(&grid, &sample);
    // The grid covers the whole window and goes at the first click, so the second half of a double
    // click lands on the box beneath. That half must be swallowed.
    QObject::connect(&grid, &Grid::picked, &grid, &QWidget::hide);
    int reached = 0;
    QObject::connect(sample.code, &TextBox::doubleClicked, [&] { ++reached; });

    QTest::mouseClick(grid.viewport(), Qt::LeftButton, {}, {5, 5});
    ASSERT_TRUE(grid.isHidden());
    QTest::mouseDClick(sample.code, Qt::LeftButton);
    EXPECT_EQ(reached, 0);
    // A new click on the box itself makes the following double click its own again.
    screen.click("code");
    QTest::mouseDClick(sample.code, Qt::LeftButton);
    EXPECT_EQ(reached, 1);
}

TEST_F(Platform, AWindowBesideStaysUsableWhileARegisterIsOpen)
{
    // The hub opens nothing while the sample is open, so that has to go first.
    screen.closeFrame();
    Window *help = desk.hub->openBeside("Form20");
    // Notes whether Qt ever tells the window that a modal one blocks it. It returns false so that
    // the events still reach the window.
    struct Watcher : QObject {
        bool blocked = false;
        bool eventFilter(QObject *, QEvent *event) override
        {
            blocked = blocked || event->type() == QEvent::WindowBlocked;
            return false;
        }
    } watcher;
    help->installEventFilter(&watcher);
    desk.open<Form91>();
    EXPECT_FALSE(watcher.blocked);
}

TEST(Registers, ARowIsStoredWithItsBelongingsOrNotAtAll)
{
    struct Strict : Form91 {
        using Form91::Form91;
        void storeBelongings(bool) override
        {
            if (rows().text("XCONTA") == "FROTA")
                throw Refusal("RECUSADO");
        }
        // Fails after the row is stored. The row must stay nevertheless, and the second click must
        // not add another, which would read OFICINA,OFICINA below. FROTA, refused while its
        // belongings were stored, must have left no row.
        void stored(bool) override { throw Error(ErrorNumber::Locked, {}); }
    };
    Desk desk;
    Screen form = desk.open<Strict>();
    form.type("Text2", "FROTA").click("Command3D17");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: RECUSADO"});
    EXPECT_EQ(form.text("Text2"), "FROTA");
    form.type("Text2", "OFICINA").click("Command3D17").click("Command3D17");
    EXPECT_EQ(desk.value("SELECT group_concat(XCONTA) FROM CUSTOS WHERE XCONPG > 8"), "OFICINA");
}

TEST(Messages, ASecondEnterDeletesNothing)
{
    // Queued before the call, since it can only run in the event loop of the open question. Return
    // falls on the answer that deletes nothing.
    QTimer::singleShot(0, [] { QTest::keyClick(QApplication::activeModalWidget(), Qt::Key_Return); });
    EXPECT_FALSE(confirm("Excluir?"));
}

TEST(Messages, ATitleIsNotCutOff)
{
    const QString title = "UM TÍTULO BEM MAIS LONGO DO QUE A MENSAGEM";
    QTimer::singleShot(0, [&] {
        QWidget *box = QApplication::activeModalWidget();
        // A box sized by its two-letter text alone would be too narrow. The 100 pixels are room
        // beside the title.
        EXPECT_GT(box->width(), box->fontMetrics().horizontalAdvance(title) + 100);
        box->close();
    });
    message("OK", title);
}

// Eyes on a paper, somebody types on while a question opens.
TEST(Messages, ABlankOfARunningTextIsNoAnswer)
{
    QTimer::singleShot(0, [] {
        QWidget *question = QApplication::activeModalWidget();
        // If the blank counted as a press, the question would close and ask() would return true.
        // As it stays open, Escape answers it with no.
        for (QAbstractButton *button : question->findChildren<QAbstractButton *>())
            if (button->text() == "&Sim")
                QTest::keyClick(button, Qt::Key_Space);
        if (question->isVisible())
            QTest::keyClick(question, Qt::Key_Escape);
    });
    EXPECT_FALSE(ask("Excluir?"));
}

TEST(Messages, AnEnterBehindADroppedMoveIsIgnoredOnce)
{
    for (const Qt::Key move : {Qt::Key_Right, Qt::Key_Tab}) {
        // Keys of the last pass or of an earlier test may be less than 500 ms old. Waiting them
        // out lets both passes start alike.
        QTest::qWait(typedWithin(500) ? 500 : 0);
        QTimer::singleShot(0, [move] {
            QWidget *question = QApplication::activeModalWidget();
            ASSERT_TRUE(QTest::qWaitForWindowActive(question));
            QTest::keyClick(question->focusWidget(), move);
            QTest::keyClick(question->focusWidget(), Qt::Key_Return);
            // The move was dropped, so a Return right behind it might confirm something other than
            // what the user meant and is ignored. The second Return counts, and the yes it gives
            // shows that the focus never moved to the other button.
            ASSERT_TRUE(question->isVisible());
            QTest::keyClick(question->focusWidget(), Qt::Key_Return);
        });
        EXPECT_TRUE(ask("Incluir?"));
    }
}

// The desktop tells only later which window has the keyboard after a dialog.
TEST_F(Platform, AMessageBehindADialogBelongsToTheWindowAtWork)
{
    // With no answer prepared, message() opens a real box, whose parent can be looked at.
    messages().answer = nullptr;
    const auto tellTwiceOver = [](const Screen &form) {
        for (int told = 0; told < 2; ++told) {
            // Leaves Qt without an active window, as it is just after a dialog has closed. The
            // message must find its parent in another way, and the second round does it right
            // behind a dialog.
            QApplication::setActiveWindow(nullptr);
            QTimer::singleShot(0, [&] {
                EXPECT_EQ(QApplication::activeModalWidget()->parentWidget(), form.window());
                QApplication::activeModalWidget()->close();
            });
            message("AVISO");
        }
    };
    tellTwiceOver(screen);
    tellTwiceOver(Screen(sample.openBeside("Form20")));
}

#ifdef Q_OS_LINUX
TEST(Desktop, ItsInputMethodStaysOnlyUnderLatin1)
{
    const QByteArray locale = qgetenv("LC_ALL"), method = qgetenv("QT_IM_MODULE");
    for (const auto &[name, chosen] : {std::pair("pt_BR.utf8", "compose"),
                                       {"C", "compose"},
                                       {"pt_BR", "ibus"},
                                       {"pt_BR.ISO-8859-1", "ibus"}}) {
        // Both variables are set anew for each case, because chooseInputMethod() may have replaced
        // the method in the one before.
        qputenv("LC_ALL", name);
        qputenv("QT_IM_MODULE", "ibus");
        chooseInputMethod();
        EXPECT_EQ(qgetenv("QT_IM_MODULE"), chosen) << name;
    }
    qputenv("LC_ALL", locale);
    qputenv("QT_IM_MODULE", method);
}
#endif

TEST(Messages, AFailedWriteNamesACauseThatIsNeitherTypingNorALock)
{
    Desk desk;
    // SQLite doesn't go below the size the file already has, so this forbids any further page. The
    // 20000 letters set below need new ones, and the write fails for want of room.
    desk.run("PRAGMA max_page_count = 1");
    Screen form = desk.open("Form11")
                      .choose("Combo6", "VENDA BALCÃO")
                      .press(Qt::Key_Tab)
                      .type("Text3", "0")
                      .type("Combo1", "X")
                      .enter("Text7");
    form.find<MemoBox>("Text7")->setText(QString(20000, 'x'));
    // Drops what filling in the form may have told, so that only the two failed writes are
    // compared.
    desk.messages();
    form.click("Command3D6").closeFrame();
    desk.run("PRAGMA query_only = ON");
    desk.open<Form91>().type("Text2", "FROTA").click("Command3D17");
    EXPECT_EQ(desk.messages(),
              QStringList({"ATENÇÃO: PREENCHIMENTO INCORRETO! VERIFIQUE!\nO DISCO ESTÁ CHEIO.",
                           "REGISTRO BLOQUEADO, TENTE NOVAMENTE!: 3027\nO BANCO DE DADOS, OU A PASTA DELE, "
                           "ESTÁ SOMENTE PARA LEITURA."}));
}

// The other station is slow to finish. Nothing of what was typed may be lost.
TEST(Stations, ALockIsToldAndTheScreenStays)
{
    Desk desk;
    Database other(desk.brumela.folder + "/VELMO.MDB");
    Screen form = desk.open<Form91>();
    form.type("Text2", "FUNILARIA 2");
    {
        // Holds the file until the end of this block. The first click meets the lock and leaves
        // the form as it is; the second, after the block, stores the same text without any new
        // typing.
        Transaction theirs(other);
        form.click("Command3D17");
        EXPECT_EQ(desk.messages(), QStringList{"REGISTRO BLOQUEADO, TENTE NOVAMENTE!: 3260"});
        EXPECT_EQ(form.text("Text2"), "FUNILARIA 2");
    }
    form.click("Command3D17");
    EXPECT_EQ(desk.value("SELECT group_concat(XCONTA) FROM CUSTOS WHERE XCONPG > 8"), "FUNILARIA 2");
}
