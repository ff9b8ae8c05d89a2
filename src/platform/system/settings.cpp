/*
 * Answers questions about the program's ini file. The constructor fixes the path, and value() and
 * has() each open the file through a QSettings of their own, so the path is all they share.
 */
#include "platform/system/settings.h"

#include "platform/database/error.h"

#include <QDir>
#include <QSettings>

Settings::Settings(const QString &folder) : m_file(QDir::toNativeSeparators(folder + "/TARVIK14M.ini")) {}

QString Settings::value(const QString &name) const
{
    const QVariant found = QSettings(m_file, QSettings::IniFormat).value(name);
    // A setting that is there but empty is valid and comes back as an empty text.
    if (!found.isValid())
        throw Error(ErrorNumber::FileMissing, m_file + ": falta a linha " + name);
    // Qt reads a text with commas as a list.
    return found.typeId() == QMetaType::QStringList ? found.toStringList().join(", ") : found.toString();
}

bool Settings::has(const QString &name) const
{
    return QSettings(m_file, QSettings::IniFormat).contains(name);
}
