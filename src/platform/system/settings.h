#pragma once

#include <QString>

// The settings file of the program's folder. Workshops read and change it, so it is commented in Portuguese.
class Settings
{
public:
    explicit Settings(const QString &folder);
    QString file() const { return m_file; } // with its folder, in the separators of this system
    // "grupo/nome"; a setting that the file lacks is an error for the user to hear about.
    QString value(const QString &name) const;
    bool has(const QString &name) const;

private:
    QString m_file;
};
