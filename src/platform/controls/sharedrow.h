#pragma once

#include "platform/controls/field.h"
#include "platform/database/error.h"

#include <QStringList>

#include <functional>

// What belongs together in a row is stored from one screen. Each text names columns, separated by blanks.
struct Together {
    QStringList groups;
    QStringList pairs; // groups that say one thing, as a code and its name: a change of one keeps them all
    QStringList lines; // groups of one shape, of which a desk takes the next free one
};
// numbered("QTD# VLU#", 2) is "QTD1 VLU1" and "QTD2 VLU2".
QStringList numbered(const QString &columns, int count);

// A save that would mix what two desks have changed.
struct Overtaken : Refusal {
    Overtaken();
};

// The row that a window shows, while other desks may change it.
class SharedRow
{
public:
    SharedRow(QWidget *window, const Together &together = {}) : m_window(window), m_together(together) {}

    // In the transaction of a save: throws Overtaken when this desk and another have changed one group.
    void check(Recordset &row) const;
    // Throws Overtaken when another desk has changed anything that the window shows.
    void checkAll(Recordset &row) const;
    // Once the save's transaction is undone: `show` shows the stored row, the user's changes are laid over
    // it, `workOut` computes what follows from both, and he is told. His next save stores that screen.
    void merge(
        const std::function<void()> &show, const std::function<void()> &workOut = [] {}) const;

private:
    static bool isChangedElsewhere(const Field &field, const QString &stored);
    QList<Field *> fieldsOf(const QString &columns) const;

    QWidget *m_window;
    Together m_together;
};
