/*
 * Runs a second process on the same database file, so that tests meet real locks and a real sudden
 * end. The constructor starts this very executable again with "--station", a task and the file,
 * and there runStation() picks the work from the task. The two sides talk through pipes: the
 * output says that the station is busy or what it has stored, and closing its input lets a waiting
 * one go.
 */
#include "station.h"

#include "platform/database/database.h"
#include "shift.h"

#include <QCoreApplication>

#include <gtest/gtest.h>

#include <cstdio>

namespace
{

void takeFromStock(Database &database)
{
    database.execute("PRAGMA synchronous = OFF"); // the locks are the same, and the disk need not spin
    for (int i = 0; i < 1000; ++i)
        database.execute("UPDATE PECAS SET ESTOQUE = ESTOQUE - ? WHERE CODIGO = ?", {1, "P1"});
}

void renameLines(Database &database)
{
    database.execute("PRAGMA cache_size = 5"); // so that half a transaction is in the file already
    // Has no end of its own: kill() stops it, or an error.
    for (int round = 0;; ++round) {
        Transaction transaction(database);
        for (int row = 1; row <= 200; ++row)
            database.execute("UPDATE LINHA SET NOME = ? WHERE CODIGO = ?",
                             {QString::number(round).repeated(300), row});
        transaction.commit();
        if (round == 0) {
            std::puts("busy");
            // Output to a pipe waits in a buffer; unflushed, "busy" would not reach
            // waitUntilBusy().
            std::fflush(stdout);
        }
    }
}

} // namespace

Station::Station(const QString &task, const QString &databaseFile)
{
    m_process.setProcessChannelMode(QProcess::ForwardedErrorChannel);
    m_process.start(QCoreApplication::applicationFilePath(), {"--station", task, databaseFile});
}

Station::~Station()
{
    // No process may outlive its test and keep the file open.
    kill();
}

void Station::waitUntilBusy()
{
    EXPECT_TRUE(m_process.waitForReadyRead());
}

void Station::letGo()
{
    m_process.closeWriteChannel();
}

void Station::waitUntilDone()
{
    EXPECT_TRUE(m_process.waitForFinished());
    EXPECT_EQ(m_process.exitCode(), 0);
}

QStringList Station::told()
{
    return QString::fromUtf8(m_process.readAll()).remove('\r').split('\n', Qt::SkipEmptyParts);
}

void Station::kill()
{
    m_process.kill();
    m_process.waitForFinished();
}

int runStation(const QStringList &arguments)
try {
    Database database(arguments.value(1));
    const QStringList task = arguments.value(0).split(' ');
    if (task.first() == "take")
        takeFromStock(database);
    else if (task.first() == "shift")
        workUntilDeath(database, task.value(1).toUInt(), task.value(2));
    else
        renameLines(database);
    return 0;
} catch (const std::exception &error) {
    std::fprintf(stderr, "station: %s\n", error.what());
    return 1;
}
