/*
 * Turns km texts into a number of months and adds such a number to a day, giving nothing where no
 * sensible result exists.
 */
#include "vehiclecare/projection.h"

#include "platform/database/values.h"

#include <cmath>
#include <limits>

namespace
{

// 0 for a text that is no number, or too large a number.
qint64 kilometres(const QString &text)
{
    const double number = parseNumber(withoutThousandsDots(text.trimmed())).value_or(0);
    return std::abs(number) > std::numeric_limits<qint32>::max() ? 0 : wholeNumber(number);
}

} // namespace

std::optional<qint64> monthsToRun(const QString &currentKm, const QString &dueKm, const QString &kmPerMonth)
{
    const qint64 current = kilometres(currentKm);
    const qint64 due = kilometres(dueKm);
    const qint64 average = kilometres(kmPerMonth);
    if (current == 0 || due == 0 || average == 0)
        return {};
    // (42500 - 50000) / 3000 is -2.5 and gives -2.
    return wholeNumber(double(due - current) / double(average));
}

std::optional<QDate> monthsLater(const QDate &day, qint64 months)
{
    constexpr int wholeCalendar = 9999 * 12;
    // Checked before the cast to int, which a huge quotient would overflow.
    if (std::abs(months) > wholeCalendar)
        return {};
    // The way through the text drops a day that can't be read back from it.
    return parseDate(dateText(day.addMonths(int(months))));
}
