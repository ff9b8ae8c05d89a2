#pragma once

#include "platform/database/recordset.h"

#include <QDate>

#include <optional>

// The rules of CTASPAGAR, one payable ("D") or receivable ("C") instalment in each row.

// Payables are stored below zero, and shown and typed without the sign. This turns either into the other.
double withSignOf(const QString &kind, double amount);

// When the current entry is a paid receivable of an order, that order's instalment is marked as paid. Orders
// keep the state of their first six.
void markInstalmentPaid(Recordset &entry);

struct Series {
    QDate due;                 // of the model
    std::optional<int> parcel; // of the model
    int count = 0;

    bool isPossible() const { return count <= 32767 && due.addMonths(count).year() <= 9999; }
};

// Adds `count` entries, all or none, each a month later than the one before and with the next instalment
// number. `writeModel` sets the columns of the entry that they follow in the row being added.
void addSeries(Recordset &entries, Series series, const std::function<void()> &writeModel);
