/*
 * Adds up the lines of an order and keeps its totals in step while sums, discount or percentage
 * change. setSum() and setPercent() hand over to setDiscount(), which works out the total anew. No
 * flag records whether a total was typed over or a discount given in per cent; both are inferred
 * by comparing amounts.
 */
#include "orders/rules/totals.h"

#include "platform/database/condition.h"
#include "platform/database/values.h"

#include <algorithm>
#include <cmath>

namespace
{

bool isSameAmount(double a, double b)
{
    // Half a cent, with a margin for binary rounding: 10.00 and 10.005 count as the same, 10.00
    // and 10.01 do not.
    return std::fabs(a - b) < 0.00501;
}

} // namespace

LineSums sumLines(Database &general, const OrderProfile &profile, qint64 order)
{
    LineSums sums;
    Query line =
        select(general, "TIPO, VLRTOT, CUSTOT, QTD, ISS, ICM, IPI", profile.lines, equals("CODIGO", order));
    while (line.next()) {
        const QString kind = line.text(0);
        if (kind == "P") {
            sums.parts += line.number(1);
            sums.partsCost += line.number(2);
        } else if (kind == "S" || kind == "T") {
            sums.labour += line.number(1);
            sums.labourCost += line.number(2);
        }
        // Outsourced lines, "T", count as labour but add no hours.
        if (kind == "S")
            sums.hours += line.number(3);
        sums.ISS += line.number(4);
        sums.ICM += line.number(5);
        sums.IPI += line.number(6);
    }
    return sums;
}

double OrderTotals::owedByCustomer() const
{
    // A deductible of 0 leaves the whole total to the customer. Of a total of 1000, a deductible
    // of 300 leaves him 300, and one of 1200 leaves him 1000.
    return inCents(deductible > 0 ? std::min(deductible, total) : total);
}

double OrderTotals::owedByInsurer() const
{
    // Subtracting amounts that are already rounded makes both shares add up to the total in cents.
    return inCents(inCents(total) - owedByCustomer());
}

bool OrderTotals::agreesWith(const LineSums &sums) const
{
    return isSameAmount(labour, sums.labour) && isSameAmount(parts, sums.parts);
}

bool OrderTotals::isDiscountTooLarge() const
{
    return discount > 0 && inCents(discount) > inCents(sum());
}

void OrderTotals::setSum(double newLabour, double newParts, double newExtras)
{
    // This and byPercent must be worked out from the old sums, before these are overwritten below.
    const bool typedOver = !isSameAmount(total, sum() - discount);
    if (typedOver && isSameAmount(labour, newLabour) && isSameAmount(parts, newParts) &&
        isSameAmount(extras, newExtras))
        return;
    // With a sum of 200, 10 per cent and a discount of 20, a new sum of 300 gives a discount of 30
    // and a total of 270. Had 25 been typed as the discount, it would stay 25 and the total be
    // 275.
    const bool byPercent = percent != 0 && isSameAmount(discount, sum() * percent / 100);
    labour = newLabour;
    parts = newParts;
    extras = newExtras;
    setDiscount(byPercent ? sum() * percent / 100 : discount);
}

void OrderTotals::setPercent(double newPercent)
{
    percent = newPercent;
    setDiscount(sum() * percent / 100);
}

void OrderTotals::setDiscount(double newDiscount)
{
    discount = newDiscount;
    total = sum() - discount;
}

bool OrderTotals::dropExcessDiscount()
{
    if (!isDiscountTooLarge())
        return false;
    setPercent(0);
    return true;
}

OrderTotals OrderTotals::mergedWith(const OrderTotals &seen, const OrderTotals &stored) const
{
    if (stored == seen)
        return *this;
    OrderTotals merged = stored;
    OrderTotals followed = seen; // tells an amount that was typed from one that only followed
    // The same edits are replayed on both copies. If extras raised the total from 100 to 120,
    // followed also says 120 and the stored side keeps its own result; a typed 110 differs and is
    // carried over.
    for (OrderTotals *totals : {&merged, &followed}) {
        if (extras != seen.extras)
            totals->setSum(totals->labour, totals->parts, extras);
        if (percent != seen.percent)
            totals->setPercent(percent);
    }
    // The discount goes before the total, since setDiscount() would overwrite a total carried over
    // earlier.
    if (!isSameAmount(discount, followed.discount)) {
        merged.setDiscount(discount);
        followed.setDiscount(discount);
    }
    if (!isSameAmount(total, followed.total))
        merged.total = total;
    if (deductible != seen.deductible)
        merged.deductible = deductible;
    return merged;
}
