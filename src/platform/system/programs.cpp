#include "platform/system/programs.h"

#include "platform/system/settings.h"

#include <QDesktopServices>
#include <QFileInfo>
#include <QProcess>
#include <QUrl>

namespace
{

// No shell reads the line, and a file is one argument whatever its name holds.
void start(const QString &line, const QStringList &files = {})
{
    const QStringList words = QProcess::splitCommand(line);
    if (!words.isEmpty())
        QProcess::startDetached(words.first(), words.mid(1) + files);
}

} // namespace

void startProgram(const Settings &settings, const QString &line)
{
    start(settings.value(line));
}

bool openFile(const Settings &settings, const QString &file)
{
    const QString line = "anexos/" + QFileInfo(file).suffix().toLower();
    if (!settings.has(line))
        return false;
    const QString program = settings.value(line);
    if (program.isEmpty())
        QDesktopServices::openUrl(QUrl::fromLocalFile(file));
    else
        start(program, {file});
    return true;
}
