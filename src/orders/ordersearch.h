#pragma once

#include "orders/orderpanel.h"
#include "platform/controls/grid.h"
#include "platform/database/condition.h"

#include <functional>

// The rows that a search finds, in a grid over the window.
class SearchGrid : public OrderPanel
{
public:
    struct Column {
        QString name;
        Grid::Heading heading;
    };
    // `take` gets the key of the picked row, and says whether the grid can be put away.
    SearchGrid(OrderWindow &window, const QString &grid, const QString &table,
               std::function<bool(qint64)> take);

    qint64 list(const Condition &which, const QList<Column> &columns); // the last key found; 0 for none
    void cleared() override { putAway(m_grid); }

private:
    QStringList textsOf(qint64 key, const QList<Column> &columns) const;

    Grid *const m_grid;
    const QString m_table;
};

// The searches for orders by a piece of the customer's name, of the plate or of the vehicle, as far as the
// window has buttons for them.
class OrderSearch : public OrderPanel
{
public:
    explicit OrderSearch(OrderWindow &window);

    void searchesBy(QAbstractButton *button, QWidget *box, const QString &whenBlank);
    // What the user has typed in a box to search for it. It is not the shown order's, which gets its own
    // back.
    QString searchedText(QWidget *box);

private:
    void BUSCAORC(QWidget *box, const QString &whenBlank);

    SearchGrid *const m_found;
};

inline const QString typePartOfName = "DIGITE AO MENOS UMA PARTE DO NOME";
