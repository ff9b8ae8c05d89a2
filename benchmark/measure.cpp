//     bench FOLDER [NAME]      FOLDER holds the installed program; its databases are made here

#include "measure.h"

#include "fill.h"
#include "platform/windows/application.h"

#include <QApplication>
#include <QElapsedTimer>
#include <QLoggingCategory>

#include <sys/resource.h>

#include <cstdio>

namespace
{

QStringList missedAims;

std::multimap<QString, void (*)(Bench &)> &groups()
{
    static std::multimap<QString, void (*)(Bench &)> all;
    return all;
}

void say(const QString &line)
{
    std::puts(qUtf8Printable(line));
    std::fflush(stdout);
}

// The other programs of the machine only ever make a step slower.
double quickest(const std::function<double()> &time)
{
    double best = time();
    for (int i = 1; i < 5; ++i)
        best = std::min(best, time());
    return best;
}

bool isError(const QString &message)
{
    return message.contains("ERRO DETECTADO") || message.contains("TENTE NOVAMENTE") ||
           message.contains("PREENCHIMENTO INCORRETO");
}

// False when it failed.
bool runGroup(const QString &folder, void (*steps)(Bench &))
{
    const testing::TestResult &failures = testing::UnitTest::GetInstance()->ad_hoc_test_result();
    const int before = failures.total_part_count();
    layWorkshop(folder);
    try {
        Bench bench(folder);
        steps(bench);
        for (const QString &message : bench.messages())
            EXPECT_FALSE(isError(message)) << message.toStdString();
    } catch (const std::exception &error) {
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
    for (Database *database : {brumela.BDGERAL.get(), brumela.BDAGENDA.get()})
        database->execute("PRAGMA synchronous = FULL");
}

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
    const QString miss = time > aim ? QString("  > %1").arg(aim) : QString();
    say(line + miss + remark);
    if (time > aim)
        missedAims.append(line + miss);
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

void Bench::repeat(const QString &name, const Work &work, double aim)
{
    report(name, quickest([&] { return timed(work); }), aim);
}

void Bench::compare(const QString &name, const Work &work, const Work &bare, double aim)
{
    const double ours = quickest([&] { return timed(work); });
    const double theirs = quickest([&] { return milliseconds(bare); });
    report(name, ours, aim, QString("  (%1 x bare SQL)").arg(ours / theirs, 0, 'f', 1));
}

Screen Bench::opening(const QString &step, const QString &window, const Handover &given, double aim)
{
    Window *opened = nullptr;
    this->step(
        step, [&] { opened = open(window, given).window(); }, aim);
    if (!opened)
        throw std::runtime_error(window.toStdString() + " did not open");
    return Screen(opened);
}

int main(int argc, char **argv)
try {
    if (qEnvironmentVariableIsEmpty("QT_QPA_PLATFORM"))
        qputenv("QT_QPA_PLATFORM", "offscreen");
    QLoggingCategory::setFilterRules("default.warning=false"); // what a screen that isn't there can't do
    QApplication application(argc, argv);
    dress(application);
    const QString folder = application.arguments().value(1);
    const QString wanted = application.arguments().value(2);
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
    say(QString("\nPeak memory: %1 MB").arg(used.ru_maxrss / 1024));
    if (!missedAims.isEmpty())
        say("Missed their aims:\n" + missedAims.join('\n'));
    if (!failed.isEmpty())
        say("FAILED: " + failed.join(", "));
    else if (missedAims.isEmpty())
        say("Every step met its aim.");
    return failed.isEmpty() ? 0 : 1;
} catch (const std::exception &error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
