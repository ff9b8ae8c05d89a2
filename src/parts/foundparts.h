#pragma once

#include "platform/database/recordset.h"

#include <QObject>

class Grid;
class QWidget;

// The parts that a search by name found, in a grid over the window. A click on a heading sorts them, and Esc
// puts the grid away.
class FoundParts : public QObject
{
public:
    // `done` gets the key of the part that was picked, or 0.
    FoundParts(Grid *grid, QWidget *area, Database &database, std::function<void(Recordset::Key)> done);

    bool list(const Condition &wanted); // false, with the grid hidden, when no part is found

private:
    void read(const QString &order);
    QStringList textsOf(Recordset::Key key) const;
    void finish(Recordset::Key key);

    Grid &m_grid;
    QWidget &m_area;
    Database &m_database;
    const std::function<void(Recordset::Key)> m_done;
    Condition m_wanted;
};
