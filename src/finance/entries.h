#pragma once

#include "platform/database/recordset.h"

#include <QDate>

#include <optional>

// The rules of CTASPAGAR, one payable ("D") or receivable ("C") instalment in each row.

// Payables are stored below zero, and shown and typed without the sign. Turns a stored amount into the shown
// one, and back.
double withSignOf(const QString &kind, double amount);

// When the current entry is a paid receivable of an order, that order's instalment is marked as paid. Before
// the entry changes or goes, the mark is taken back, unless another entry has paid that instalment too.
// Orders keep the mark for their first six instalments only.
void markInstalmentPaid(Recordset &entry, bool paid = true);

struct Series {
    QDate due;                 // of the entry that the series follows
    std::optional<int> parcel; // that entry's instalment number
    int count = 0;

    bool isPossible() const { return count > 0 && count <= 32767 && due.addMonths(count).year() <= 9999; }
};

// Adds `count` unpaid entries, all or none, each a month later than the one before and with the next
// instalment number. `writeModel` fills each new row with the columns of the entry that the series follows.
void addSeries(Recordset &entries, Series series, const std::function<void()> &writeModel);
