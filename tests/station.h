#pragma once

#include <QProcess>

// Another station of the workshop: this program, started again on the same database file.
class Station
{
public:
    // "take": takes one piece of the part P1 from the stock, a thousand times.
    // "rename": names all rows of LINHA anew in one transaction, again and again.
    // "shift SEED STEP": see shift.h. It is busy once it is ready, and begins at letGo().
    Station(const QString &task, const QString &databaseFile);
    ~Station();

    void waitUntilBusy(); // until the station has done its work at least once
    void letGo();
    void waitUntilDone();
    QStringList told(); // the lines that the station has written
    void kill();        // as a power cut does

private:
    QProcess m_process;
};

// What the station itself runs.
int runStation(const QStringList &arguments);
