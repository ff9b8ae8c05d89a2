/*
 * Installs the build into a temporary folder and runs the real programs there, each with a plugin
 * that plays the user and reports on standard output. The constructor already calls update(), so
 * play() finds the programs in place. A failed set-up throws, while a failed play comes back as a
 * test result.
 */
#include "installation.h"

#include <QProcess>

namespace
{

constexpr int patience = 60000; // milliseconds, for a busy machine

void execute(const QString &program, const QStringList &arguments)
{
    QProcess process;
    process.start(program, arguments);
    // Also catches a program that never started, since the wait then gives false.
    if (!process.waitForFinished(patience) || process.exitCode() != 0)
        throw std::runtime_error(program.toStdString() + ": " + process.readAllStandardError().toStdString());
}

} // namespace

Installation::Installation()
{
    update();
}

void Installation::update() const
{
    execute(QStringLiteral(CMAKE_PROGRAM),
            {"--install", QStringLiteral(BUILD_FOLDER), "--prefix", m_folder.path()});
    // Runs the installed program, so it has to follow the installation.
    execute(file("bancos"), {"criar"});
}

testing::AssertionResult Installation::play(const QString &program, const QStringList &steps,
                                            int exitCode) const
{
    QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
    environment.insert("QT_PLUGIN_PATH", QStringLiteral(BUILD_FOLDER "/tests/plugins"));
    environment.insert("QT_QPA_GENERIC_PLUGINS", "player");
    environment.insert("PLAYER_STEPS", steps.join('\n'));
    QProcess process;
    process.setProcessEnvironment(environment);
    process.start(file(program), QStringList());
    const bool ended = process.waitForFinished(patience);
    const QStringList played =
        QString::fromUtf8(process.readAllStandardOutput()).split('\n', Qt::SkipEmptyParts);

    QString fault;
    // Comes first because it names the step that got stuck: with two lines reported, steps[2]. It
    // also keeps the index in range.
    if (played.size() < steps.size())
        fault = "never came to: " + steps[played.size()];
    else if (!ended)
        fault = "did not end";
    else if (process.exitStatus() != QProcess::NormalExit || process.exitCode() != exitCode)
        fault = "ended with " + QString::number(process.exitCode());
    else
        return testing::AssertionSuccess();
    return testing::AssertionFailure()
           << (program + ' ' + fault + '\n').toStdString() << process.readAllStandardError().toStdString();
}
