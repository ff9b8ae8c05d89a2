#pragma once

#include "platform/database/condition.h"

#include <QDate>

// From the first day to the last, both included.
struct Period {
    QDate first;
    QDate last;

    // The rows whose date lies in the period, at whatever time of the day.
    Condition holds(const QString &column) const
    {
        return Condition::on(column, ">= ?", {first}) && Condition::on(column, "< ?", {last.addDays(1)});
    }
};
