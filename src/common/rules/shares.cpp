/*
 * Divides whole cents, so the last share takes the remainder: 0,05 in three is 0,01, 0,01 and
 * 0,03.
 */
#include "common/rules/shares.h"

#include "platform/database/values.h"

QList<double> sharesOf(double amount, int count)
{
    if (count < 1)
        return {};
    const qint64 cents = qRound64(inCents(amount) * 100);
    const qint64 share = cents / count;
    QList<double> shares(count, double(share) / 100);
    shares.last() = double(cents - share * (count - 1)) / 100;
    return shares;
}
