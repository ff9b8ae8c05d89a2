#pragma once

#include <QStringList>
#include <QTemporaryDir>

#include <gtest/gtest.h>

// The program's folder as ./run lays it, for tests that start the real programs.
class Installation
{
public:
    Installation();

    void update() const; // installs again
    QString file(const QString &name) const { return m_folder.filePath(name); }

    // Starts a program and plays its user. Succeeds when every step was played and the program has then ended
    // by itself, with this exit code. Each step waits for its control:
    //
    //     see Form2              a control or window of this name, or a label or message that holds this text
    //     type Text1 some text
    //     click Command1         a button by its name or its text
    //     pick menu71            an item of a menu
    testing::AssertionResult play(const QString &program, const QStringList &steps, int exitCode = 0) const;

private:
    QTemporaryDir m_folder;
};
