/*
 * Sets up the program in a temporary folder and works its windows as a user would, with focus,
 * keys and mouse clicks. Desk holds the databases and the first window, and collects messages and
 * printouts for the tests to compare. Screen wraps one window, finds controls by their object
 * names and returns itself from its actions so that they can be chained. Actions end by running
 * the pending events, so a check that follows sees their effect. Destroying the Desk deletes the
 * open windows, so a Screen is of use while its Desk lives.
 */
#include "desk.h"

#include "mainwindow/modules.h"
#include "platform/controls/choices.h"
#include "platform/controls/datebox.h"
#include "platform/controls/field.h"
#include "platform/controls/grid.h"
#include "platform/controls/resultlist.h"
#include "platform/reports/previewwindow.h"
#include "platform/reports/printing.h"
#include "platform/reports/report.h"
#include "setup/setup.h"

#include <QApplication>
#include <QRegularExpression>
#include <QTest>

#include <gtest/gtest.h>
#include <qpa/qwindowsysteminterface.h>

#include <filesystem>

namespace
{

// Made once for the whole run; every desk gets a copy.
const QString &freshFolder()
{
    // Both statics are set up on the first call, and the folder stays until the process ends. The
    // ini file is copied before Settings is made for that folder.
    static QTemporaryDir folder;
    static const QString path = [] {
        QFile::copy(QStringLiteral(DATA_FOLDER "/TARVIK14M.ini"), folder.filePath("TARVIK14M.ini"));
        makeDatabases(folder.path(), QStringLiteral(DATA_FOLDER), Settings(folder.path()));
        return folder.path();
    }();
    return path;
}

// With PICTURES set to a folder, a run leaves there what the user saw before each click, and the printouts.
QString pictureFile(const QWidget *window)
{
    // The number runs on through all tests, so the files sort in the order they were made, as in
    // Test-007-Title. A slash in a title would otherwise be taken for a folder.
    static int number = 0;
    const QString folder = qEnvironmentVariable("PICTURES");
    const auto *test = testing::UnitTest::GetInstance()->current_test_info();
    // An empty name tells the callers to save nothing.
    if (folder.isEmpty() || !test)
        return {};
    QDir().mkpath(folder);
    return QStringLiteral("%1/%2-%3-%4")
        .arg(folder, test->name())
        .arg(++number, 3, 10, QChar('0'))
        .arg(window->windowTitle().replace('/', '-'));
}

void takePicture(QWidget *window)
{
    if (const QString file = pictureFile(window); !file.isEmpty())
        window->grab().save(file + ".png");
}

// Deleting one window may delete others in the list. Their QPointers turn null then, and deleting
// null does nothing.
QList<QPointer<Window>> openWindows()
{
    QList<QPointer<Window>> found;
    for (QWidget *widget : QApplication::topLevelWidgets())
        if (auto *window = qobject_cast<Window *>(widget))
            found.append(window);
    return found;
}

void settle()
{
    QApplication::processEvents();
    // processEvents leaves objects marked with deleteLater alone, so they are removed here;
    // otherwise closed windows would still be found.
    QApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
}

// No window manager gives the keyboard back here after a printout or another window, and in an inactive
// window no focus rule runs.
void turnTo(Window *window)
{
    // A blocked window must not come to the front past the one that blocks it.
    if (!window || !window->isVisible() || window->isBlocked() || QApplication::activeWindow() == window)
        return;
    window->activateWindow();
    settle();
}

} // namespace

void layProgramFolder(const QString &folder)
{
    // Qt's own copy waits for the disk with every file.
    const auto copyAll = [&](const QString &from, const QString &pattern) {
        // copy_file throws when the target exists, so the folder must not yet hold files of these
        // names.
        for (const QFileInfo &file : QDir(from).entryInfoList({pattern}, QDir::Files))
            std::filesystem::copy_file(file.filePath().toStdString(),
                                       (folder + '/' + file.fileName()).toStdString());
    };
    copyAll(freshFolder(), "*");
    copyAll(QStringLiteral(TEMPLATE_FOLDER), "*.RPT");
}

// Without a folder the desk fills a temporary one of its own. A folder that is passed in must
// already hold the program's files, as nothing is copied there.
Desk::Desk(const QString &folder) : brumela(folder.isEmpty() ? m_folder.path() : folder, allModules())
{
    if (folder.isEmpty())
        layProgramFolder(brumela.folder);
    brumela.BDGERAL = std::make_unique<Database>(brumela.folder + "/VELMO.MDB");
    brumela.BDFISCAL = std::make_unique<Database>(brumela.folder + "/NCMCFOP.MDB");
    brumela.BDAGENDA = std::make_unique<Database>(brumela.folder + "/AGENDAM.MDB");
    for (Database *database : {brumela.BDGERAL.get(), brumela.BDAGENDA.get()}) {
        database->execute("PRAGMA synchronous = OFF"); // no test waits for the disk
        // Little patience, so a test that runs into a lock learns of it soon.
        database->setPatience(50);
    }
    brumela.BDGERAL->makePrivate("TMPETI");
    // The names come from the table itself, so a column added to USUARIOS is granted here without
    // further change.
    for (const Column &column : brumela.BDGERAL->table("USUARIOS").columns)
        brumela.PERMISSOES[column.name] = "S";
    brumela.IDUSUARIO = 1;
    brumela.NIVELACESSO = "MENTOR";
    ::messages().answer = [this](const QString &text, const QString &title, bool question) {
        // A message waits for the user, and a lock held meanwhile would stop other stations. BDCEP
        // isn't opened by this constructor, hence the test for null.
        for (const auto *database : {&brumela.BDGERAL, &brumela.BDFISCAL, &brumela.BDAGENDA, &brumela.BDCEP})
            EXPECT_FALSE(*database && (*database)->holdsLock())
                << "other desks would wait until this is read: " << text.toStdString();
        m_messages.append(title.isEmpty() ? text : title + ": " + text);
        // A plain message counts as confirmed; a question gets the answer that the test has set on
        // the desk.
        return !question || answer;
    };
    // The window comes last, when the databases, the permissions and the message hook are in
    // place.
    hub = std::make_unique<Window>(brumela);
    hub->show();
    settle();
}

Desk::~Desk()
{
    // The windows go while the databases are still open and messages can still be answered.
    // printouts is called for its side effect of saving and deleting the previews. The hook is
    // cleared at the end because it refers to this desk.
    hub.reset();
    printouts();
    for (const QPointer<Window> &window : openWindows())
        delete window.data();
    settle();
    ::messages().answer = nullptr;
}

QStringList Desk::messages()
{
    // Hands the list over and leaves an empty one, so each call gives what has come since the
    // last.
    return std::exchange(m_messages, {});
}

QStringList Desk::printouts()
{
    QStringList found;
    for (QWidget *widget : QApplication::topLevelWidgets())
        if (auto *preview = qobject_cast<PreviewWindow *>(widget)) {
            if (const QString file = pictureFile(preview); !file.isEmpty())
                savePdf(preview->report(), preview->windowTitle(), file + ".pdf");
            found.append(preview->windowTitle() + ": " + preview->report().text(0));
            // A preview is reported once: deleting it keeps it out of the next call.
            delete preview;
        }
    // Top-level widgets come in no fixed order, so the list is sorted to be comparable.
    found.sort();
    return found;
}

QString Desk::value(const QString &sql, const QVariantList &values)
{
    return brumela.BDGERAL->value(sql, values).toString();
}

void Desk::run(const QString &sql, const QVariantList &values)
{
    brumela.BDGERAL->execute(sql, values);
}

Screen::Screen(Window *window) : m_window(window)
{
    settle();
}

QWidget *Screen::control(const QString &name) const
{
    // The search also goes down into child windows, which may have a control of the same name;
    // comparing window() keeps to this one. A window that is gone ends in the exception below, as
    // an unknown name does.
    if (m_window)
        for (QWidget *found : m_window->findChildren<QWidget *>(name))
            if (found->window() == m_window)
                return found;
    throw std::runtime_error("no control " + name.toStdString());
}

// Looks at direct children, so a window opened from the new one is reached by calling opened on
// that Screen in turn.
Screen Screen::opened() const
{
    for (Window *child : m_window->findChildren<Window *>(Qt::FindDirectChildrenOnly))
        if (child->isVisible())
            return Screen(child);
    throw std::runtime_error("no window was opened");
}

Screen &Screen::enter(const QString &name)
{
    turnTo(m_window);
    // Arriving as if by Tab runs what the control does on that way in, and what the control being
    // left does on losing the focus.
    control(name)->setFocus(Qt::TabFocusReason);
    settle();
    return *this;
}

// Replaces what the box holds. The focus stays there, so whatever the program does on leaving the
// box happens with the next action.
Screen &Screen::type(const QString &name, const QString &text)
{
    enter(name);
    QWidget *box = control(name);
    // The keys have to reach the line edit inside a combo box, which must therefore be an editable
    // one.
    if (auto *combo = qobject_cast<QComboBox *>(box))
        box = combo->lineEdit();
    QTest::keyClick(box, Qt::Key_A, Qt::ControlModifier);
    QTest::keyClick(box, Qt::Key_Delete);
    // In a DateBox the typing has to start at the first position, wherever clearing has left the
    // cursor.
    if (qobject_cast<DateBox *>(box))
        QTest::keyClick(box, Qt::Key_Home);
    // Each character travels as text with an unknown key code, which also works for accented
    // letters. Code that looks at the key instead of the text won't recognise it.
    for (const QChar c : text)
        QTest::sendKeyEvent(QTest::Click, box, Qt::Key_unknown, QString(c), Qt::NoModifier);
    settle();
    return *this;
}

Screen &Screen::click(const QString &name)
{
    turnTo(m_window);
    QWidget *button = control(name);
    // These checks note a failure without stopping the test; the click still follows.
    EXPECT_FALSE(m_window->isBlocked()) << "another window is to be left first";
    EXPECT_TRUE(button->isVisible()) << name.toStdString() << " can't be seen";
    takePicture(m_window);
    QTest::mouseClick(button, Qt::LeftButton);
    settle();
    return *this;
}

Screen &Screen::choose(const QString &name, const QString &entry)
{
    turnTo(m_window);
    QWidget *list = control(name);
    if (auto *results = qobject_cast<ResultList *>(list)) {
        int row = 0;
        while (row < results->count() && results->text(row) != entry)
            ++row;
        EXPECT_LT(row, results->count()) << entry.toStdString() << " isn't listed";
        const QRect place = results->visualRect(results->model()->index(row, 0));
        // Item rectangles are in coordinates of the viewport, not of the list with its frame, so
        // the click goes there.
        QTest::mouseClick(results->viewport(), Qt::LeftButton, {}, place.center());
    } else if (auto *grid = qobject_cast<Grid *>(list)) {
        // The whole text of the cell must agree, apart from case; of several such cells the first
        // is clicked.
        const QList<QTableWidgetItem *> cells = grid->findItems(entry, Qt::MatchFixedString);
        if (cells.isEmpty())
            throw std::runtime_error(entry.toStdString() + " isn't in the grid");
        const QRect place = grid->visualItemRect(cells.first());
        QTest::mouseClick(grid->viewport(), Qt::LeftButton, {}, place.center());
    } else if (auto *combo = qobject_cast<ComboBox *>(list)) {
        enter(name);
        const QList<Entries::Entry> listed = combo->entriesHolding(entry);
        // More entries than the one meant may hold the text, so the first that equals it exactly
        // is picked.
        const auto found = std::ranges::find(listed, entry, &Entries::Entry::text);
        if (found == listed.end())
            throw std::runtime_error(entry.toStdString() + " isn't listed");
        combo->pick(*found);
    }
    settle();
    return *this;
}

Screen &Screen::press(Qt::Key key, Qt::KeyboardModifiers modifiers)
{
    turnTo(m_window);
    // The key goes to the control that has the focus in this window; without one nothing is
    // pressed.
    if (QWidget *focused = m_window->focusWidget())
        QTest::keyClick(focused, key, modifiers);
    settle();
    return *this;
}

Screen &Screen::burst(const QString &keys)
{
    turnTo(m_window);
    // Unlike press, this puts all keys in the queue before the first is handled, as when someone
    // types ahead of the program.
    queueKeys(m_window, keys);
    settle();
    settle(); // for what the last key has left to do
    return *this;
}

Screen &Screen::closeFrame()
{
    m_window->close();
    settle();
    return *this;
}

QString Screen::text(const QString &name) const
{
    QWidget *found = control(name);
    // A Field tells its own text. Other controls are asked for their Qt property, and one that has
    // no text gives an empty string.
    if (const auto *field = dynamic_cast<Field *>(found))
        return field->fieldText();
    return found->property("text").toString();
}

bool Screen::isEnabled(const QString &name) const
{
    return control(name)->isEnabled();
}

bool Screen::isVisible(const QString &name) const
{
    return control(name)->isVisible();
}

QString Screen::focus() const
{
    return m_window && m_window->focusWidget() ? m_window->focusWidget()->objectName() : QString();
}

void queueKeys(const QWidget *window, const QString &keys)
{
    // A match is either a name in braces or a single character, so "ab{Return}" gives three keys:
    // a, b and Return.
    static const QRegularExpression oneKey(R"(\{(.+?)\}|.)");
    for (const QRegularExpressionMatch &match : oneKey.globalMatch(keys)) {
        const QString text = match.captured(1).isEmpty() ? match.captured() : QString();
        // A name in braces may carry modifiers, as in {Ctrl+S}, and is sent without text. A plain
        // character uses the code of its capital as the key, 65 for "a", and keeps its own form as
        // the text.
        const QKeyCombination key =
            text.isEmpty() ? QKeySequence(match.captured(1))[0] : Qt::Key(text[0].toUpper().unicode());
        // Asynchronous delivery only queues the press and the release; they are handled when
        // events are next run. The window must have been shown, or it has no handle to send them
        // to.
        for (const QEvent::Type type : {QEvent::KeyPress, QEvent::KeyRelease})
            QWindowSystemInterface::handleKeyEvent<QWindowSystemInterface::AsynchronousDelivery>(
                window->windowHandle(), type, key.key(), key.keyboardModifiers(), text);
    }
}

// Joins the boxes into one text so that a single comparison covers them all; an empty box in the
// middle shows as "A||C".
QString texts(const Screen &form, const QStringList &boxes)
{
    QStringList found;
    for (const QString &box : boxes)
        found.append(form.text(box));
    return found.join('|');
}
