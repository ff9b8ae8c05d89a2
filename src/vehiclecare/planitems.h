#pragma once

#include <QList>
#include <QString>

// One of the twenty-six things that a maintenance plan looks after.
struct PlanItem {
    QString text;   // what the papers call it
    QString column; // the beginning of its two columns in MANUT

    QString kmColumn() const;
    QString dateColumn() const;
};

// In the order of the papers. Customers are called for the first few.
const QList<PlanItem> &planItems();
constexpr int itemsForCustomers = 8;
