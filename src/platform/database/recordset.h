#pragma once

#include "platform/database/condition.h"
#include "platform/database/database.h"

#include <QElapsedTimer>

// A current row on one table. Opening one costs nothing, and nothing is locked until update() stores a
// change.
//
// The row on the screen is not always the current one: a search or a list moves on. So a window remembers the
// key() of the row that it shows and comes back to it with moveTo() before it changes or deletes.
class Recordset
{
public:
    using Key = qint64; // 0: no row

    Recordset(Database &database, const QString &table);

    // Each move reads the row afresh and says whether there was one; without one the current row stays. Rows
    // come in the order in which they were added. A fresh recordset stands on the first row. (A quick run of
    // moveNext() reads rows ahead, but uses none that was read over 20 ms ago or before this program's last
    // change.)
    bool moveFirst();
    bool moveLast();
    bool moveNext();
    bool movePrevious();
    bool moveTo(Key key);

    bool findFirst(const Condition &condition);
    bool findLast(const Condition &condition);

    // The current row. It is read again inside a new transaction; after an undone transaction, the row that
    // was current before is current again.
    Key key();
    QVariant value(const QString &column);
    QString text(const QString &column); // as boxes show it: 1234,5 and 07/05/2024; empty for Null
    bool isNull(const QString &column);

    // Changes stay in memory until update(), which makes the row the current one and returns its key. Without
    // update() the next move, edit() or addNew() drops them.
    void addNew();
    void edit();
    // Texts are converted for number and date columns: error 13 for what is no number or no date.
    void set(const QString &column, const QVariant &value);
    Key update();
    void cancelUpdate();
    bool isAdding() const { return m_state == Adding; }
    // Runs when the change under way is in the file: after update() and the commit of its transaction.
    void whenStored(std::function<void()> action) { m_whenStored.append(std::move(action)); }

    // Deletes the current row. Moves then go on from the gap.
    void remove();

    Database &database() { return m_database; }
    const Table &table();

private:
    struct Row {
        Key key;
        QVariantList cells;
    };
    QList<Row> read(const QString &condition, const QVariantList &values, const QString &order, int most = 1);
    QList<Row> rowsOf(const QString &sql, const QVariantList &values);
    bool standOn(QList<Row> rows); // the first row becomes the current one; the others are read ahead
    void makeCurrent(QList<Row> rows);
    void noteTransaction();
    bool wasUndone() const;
    void readAgain(Key key);
    void refreshCurrentRow();
    void needRow();

    Database &m_database;
    QString m_name;
    const Table *m_table = nullptr;
    Key m_key = 0;          // the current row, also when that row is gone
    bool m_fresh = true;    // stands on the first row, not read yet
    bool m_present = false; // the row at m_key was there when it was read
    QVariantList m_row;
    QList<Row> m_ahead; // rows that follow, read by a walk
    int m_stride = 1;   // how many rows the walk read last
    QElapsedTimer m_readAt;
    qint64 m_readRevision = 0; // Database::revision() when the walk read last
    enum { Reading, Adding, Editing } m_state = Reading;
    QMap<int, QVariant> m_changes;
    QList<std::function<void()>> m_whenStored;
    std::shared_ptr<const Outcome> m_readIn; // the transaction in which the row was read
    Key m_keyBefore = 0;                     // the current row when that transaction began
};
