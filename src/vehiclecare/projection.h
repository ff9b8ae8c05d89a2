#pragma once

#include <QDate>
#include <QString>

#include <optional>

// The whole months until the odometer shows `dueKm`, negative when it is past that; half a month goes to the
// even neighbour. None when one of the three texts is empty, 0 or no number.
std::optional<qint64> monthsToRun(const QString &currentKm, const QString &dueKm, const QString &kmPerMonth);

// The day `months` after `day`, or the last day of a month that is too short. None when no date box could
// hold it.
std::optional<QDate> monthsLater(const QDate &day, qint64 months);
