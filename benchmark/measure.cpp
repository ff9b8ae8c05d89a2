//     bench FOLDER [NAME]      FOLDER holds the installed program; its databases are made here

#include "measure.h"

#include "fill.h"
#include "platform/controls/button.h"
#include "platform/reports/previewwindow.h"
#include "platform/reports/report.h"
#include "platform/windows/application.h"

#include <QApplication>
#include <QElapsedTimer>
#include <QLoggingCategory>

#include <sys/resource.h>

#include <cstdio>

namespace
{

// Reaching it already counts as a miss.
constexpr long mostMemory = 200; // MB

// Collected over all groups and listed at the end. A missed aim is only told; it doesn't make the
// run fail.
QStringList missedAims;

// Group objects in other files register themselves before main(), in an order that C++ leaves open
// between files. A static inside the function exists from the first call on, whoever comes first.
// The map sorts by name, so the groups run in that order.
std::multimap<QString, void (*)(Bench &)> &groups()
{
    static std::multimap<QString, void (*)(Bench &)> all;
    return all;
}

// Flushed, so that a line is seen before the next long step starts.
void say(const QString &line)
{
    std::puts(qUtf8Printable(line));
    std::fflush(stdout);
}

// The other programs of the machine only ever make a step slower.
double quickest(const std::function<double()> &time)
{
    // Five runs in all; 12, 9, 11, 10 and 13 ms give 9.
    double best = time();
    for (int i = 1; i < 5; ++i)
        best = std::min(best, time());
    return best;
}

// Texts by which the program's own messages are known as errors; report() and runGroup() turn such
// a message into a failure.
bool isError(const QString &message)
{
    return message.contains("ERRO DETECTADO") || message.contains("TENTE NOVAMENTE") ||
           message.contains("PREENCHIMENTO INCORRETO");
}

// False when the group failed.
bool runGroup(const QString &folder, void (*steps)(Bench &))
{
    // No gtest test is running, so failed expectations land in the ad hoc result. It keeps growing
    // from group to group, which is why only the difference from `before` tells about this one.
    const testing::TestResult &failures = testing::UnitTest::GetInstance()->ad_hoc_test_result();
    const int before = failures.total_part_count();
    // Before the Bench, which opens these databases. What an earlier group changed is undone here,
    // so groups don't depend on each other.
    layWorkshop(folder);
    try {
        Bench bench(folder);
        steps(bench);
        for (const QString &message : bench.messages())
            EXPECT_FALSE(isError(message)) << message.toStdString();
    } catch (const std::exception &error) {
        // An exception ends this group only; the next one still runs.
        ADD_FAILURE() << error.what();
    }
    return failures.total_part_count() == before;
}

} // namespace

Group::Group(const char *name, void (*steps)(Bench &))
{
    groups().emplace(QString::fromUtf8(name), steps);
}

double milliseconds(const Bench::Work &work)
{
    QElapsedTimer timer;
    timer.start();
    work();
    return double(timer.nsecsElapsed()) / 1e6;
}

Bench::Bench(const QString &folder) : Desk(folder)
{
    // With FULL, SQLite waits for the disk at each commit, so a timed save includes that wait.
    for (Database *database : {brumela.BDGERAL.get(), brumela.BDAGENDA.get()})
        database->execute("PRAGMA synchronous = FULL");
    brumela.BDGERAL->setPatience(int(patienceOfASave));
    // As at a desk, the main window is there before any other window and has loaded the fonts.
    mainWindow = std::make_unique<Form2>(brumela);
    mainWindow->show();
    // Paints the main window now, or the first step would pay for it.
    QApplication::processEvents();
}

// Handling the pending events belongs to the time, because painting and other queued work are part
// of what the user waits for.
double Bench::timed(const Work &work)
{
    return milliseconds([&] {
        work();
        QApplication::processEvents();
    });
}

void Bench::report(const QString &name, double time, double aim, const QString &remark)
{
    const QString line = QString("  %1 %2 ms").arg(name, -56).arg(time, 9, 'f', 1);
    // Aims under 10 ms are shown with one decimal and others with none: 2.5 stays 2.5, and 300 is
    // 300.
    const QString miss = time > aim ? QString("  > %1").arg(aim, 0, 'f', aim < 10) : QString();
    say(line + miss + remark);
    if (time > aim)
        missedAims.append(line + miss + remark);
    QStringList shown = messages();
    shown.removeDuplicates();
    for (const QString &message : shown) {
        say("      " + message.simplified());
        EXPECT_FALSE(isError(message)) << name.toStdString() << " showed an error";
    }
}

void Bench::step(const QString &name, const Work &work, double aim)
{
    report(name, timed(work), aim);
}

// For work that can be done five times over. step() is for what changes its own starting point,
// such as a save.
void Bench::repeat(const QString &name, const Work &work, double aim)
{
    report(name, quickest([&] { return timed(work); }), aim);
}

// The aim is twice the bare time. With 30 ms against 12 ms the aim is 24, so it is missed, and the
// remark says 2.5 x.
void Bench::compare(const QString &name, const Work &work, const Work &bare)
{
    const double ours = quickest([&] { return timed(work); });
    const double theirs = quickest([&] { return milliseconds(bare); });
    report(name, ours, 2 * theirs, QString("  (%1 x bare SQL)").arg(ours / theirs, 0, 'f', 1));
}

void Bench::printing(const QString &name, const Work &work, double aim)
{
    const double time = timed(work);
    // Pages are counted after the timing, over the previews that are open at this moment.
    int pages = 0;
    for (const QWidget *window : QApplication::topLevelWidgets())
        if (const auto *preview = qobject_cast<const PreviewWindow *>(window))
            pages += preview->report().pageCount();
    report(name, time, aim, QString("  (%1 p.)").arg(pages));
    const QString papers = printouts().join('\n');
    EXPECT_FALSE(papers.isEmpty() || papers.contains("Nenhum")) << name.toStdString() << " printed nothing";
}

// The first button with the role wins. Throwing ends the group at once instead of letting it click
// on nothing.
QString Bench::button(const Screen &form, const QString &role)
{
    for (const Button *button : form.window()->findChildren<Button *>())
        if (button->role() == role)
            return button->objectName();
    throw std::runtime_error("no button for " + role.toStdString());
}

Screen Bench::opening(const QString &step, const QString &window, const Handover &given)
{
    Window *opened = nullptr;
    // The window leaves the timed work through a pointer, because step() returns nothing.
    this->step(step, [&] { opened = open(window, given).window(); });
    if (!opened)
        throw std::runtime_error(window.toStdString() + " did not open");
    return Screen(opened);
}

int main(int argc, char **argv)
try {
    if (qEnvironmentVariableIsEmpty("QT_QPA_PLATFORM"))
        qputenv("QT_QPA_PLATFORM", "offscreen");
    QLoggingCategory::setFilterRules("default.warning=false"); // the offscreen platform's warnings
    QApplication application(argc, argv);
    setUpApplication(application);
    const QString folder = application.arguments().value(1);
    const QString wanted = application.arguments().value(2);
    // NAME may be any part of a group's name: "menus" picks four groups. Without it all remain,
    // since every text contains the empty one.
    std::erase_if(groups(), [&](const auto &group) { return !group.first.contains(wanted); });
    if (folder.isEmpty() || groups().empty())
        throw std::runtime_error("No such group. Usage: ./bench [NAME]");

    QStringList failed;
    for (const auto &[name, steps] : groups()) {
        say(name);
        if (!runGroup(folder, steps))
            failed.append(name);
    }
    rusage used{};
    getrusage(RUSAGE_SELF, &used);
    // Linux counts in kilobytes. It is the peak of the whole run, so it can't be traced to one
    // group.
    const QString memory = QString("Peak memory: %1 MB").arg(used.ru_maxrss / 1024);
    say('\n' + memory);
    if (used.ru_maxrss / 1024 >= mostMemory)
        missedAims.append(QString("  %1  > %2").arg(memory).arg(mostMemory));
    if (!missedAims.isEmpty())
        say("Missed their aims:\n" + missedAims.join('\n'));
    if (!failed.isEmpty())
        say("FAILED: " + failed.join(", "));
    else if (missedAims.isEmpty())
        say("Every step met its aim.");
    // Only failed groups decide the exit code.
    return failed.isEmpty() ? 0 : 1;
} catch (const std::exception &error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
