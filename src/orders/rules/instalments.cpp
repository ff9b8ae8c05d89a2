/*
 * Holds the bill of an order: its totals, payment form and plan of instalments, read from a row by
 * of() and written by storeIn(). Changed totals, counts or amounts are spread over the columns in
 * use, while the last column may hold the insurer's part. complete() rounds off the plan and
 * fault() names the first thing that forbids it. mergedWith() joins the bill typed here with one
 * stored elsewhere.
 */
#include "orders/rules/instalments.h"

#include "common/rules/shares.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"

#include <algorithm>
#include <span>

namespace
{

// One of so many equal parts, without the odd cents.
double evenPart(double amount, int parts)
{
    return sharesOf(amount, parts).first();
}

bool hasValue(const OrderInstalment &one)
{
    return one.value.value_or(0) != 0;
}

QVariant orNull(const QString &text)
{
    return isBlank(text) ? QVariant() : QVariant(text);
}

} // namespace

bool OrderInstalment::isEmpty() const
{
    return isBlank(bank) && isBlank(cheque) && value.value_or(0) == 0 && !due.isValid();
}

OrderBill OrderBill::of(Recordset &order)
{
    const auto number = [&](const QString &column) { return order.value(column).toDouble(); };
    OrderBill bill;
    bill.totals = {.labour = number("VLRMAO"),
                   .parts = number("VLRPECAS"),
                   .extras = number("AGRAVO"),
                   .percent = number("DESCONTO"),
                   .discount = number("VLRDESC"),
                   .total = number("TOTAL"),
                   .deductible = number("FRANQUIA")};
    if (order.isNull("TOTAL")) // nobody has typed it over
        bill.totals.setDiscount(bill.totals.discount);
    bill.form = order.text("FORMA");
    bill.count = order.value("PARCELAS").toInt();
    for (int i = 0; i < mostInstalments; ++i) {
        const QString k = QString::number(i + 1);
        // The value is parsed from text so that a blank column stays without a value. Zero is
        // something else: fault() accepts it and refuses a blank.
        bill.plan[i] = {order.text("BCO" + k), order.text("CHQ" + k), parseNumber(order.text("VLR" + k)),
                        order.value("DAT" + k).toDate()};
    }
    return bill;
}

void OrderBill::storeIn(Recordset &order, const OrderProfile &profile) const
{
    order.set("VLRMAO", totals.labour);
    order.set("VLRPECAS", totals.parts);
    order.set("AGRAVO", totals.extras);
    order.set("DESCONTO", totals.percent);
    order.set("VLRDESC", totals.discount);
    order.set("TOTAL", totals.total);
    order.set("FRANQUIA", totals.deductible);
    order.set("VALORPAR", rest(profile));
    const auto stored = [&](const QString &column) {
        return order.isAdding() ? QVariant() : order.value(column);
    };
    // A blank form or a count of zero leaves the row's own terms. A stored count of zero or null
    // passes for one, so entering 1 over it is no change.
    const bool otherTerms = (!isBlank(form) && form != stored("FORMA").toString()) ||
                            (count > 0 && count != std::max(stored("PARCELAS").toInt(), 1));
    if (otherTerms && !profile.looksUpRate) // the stored rate belongs to the earlier terms
        order.set("TAXA", {});
    if (!isBlank(form))
        order.set("FORMA", form);
    if (count > 0)
        order.set("PARCELAS", count);
    if (count > 0 && (!profile.firstAsShare || !stored("VALORPAR1").isNull()))
        order.set("VALORPAR1", firstValue());
    // Every column is written, the empty ones as null, so that a shortened plan leaves nothing
    // behind in the row.
    for (int i = 0; i < mostInstalments; ++i) {
        const QString k = QString::number(i + 1);
        order.set("BCO" + k, orNull(plan[i].bank));
        order.set("CHQ" + k, orNull(plan[i].cheque));
        order.set("VLR" + k, plan[i].value ? QVariant(*plan[i].value) : QVariant());
        order.set("DAT" + k, plan[i].due.isValid() ? QVariant(plan[i].due) : QVariant());
    }
}

// A form on neither this list nor that of isPaidLater() gives false in both, so one is not the
// opposite of the other.
bool OrderBill::isPaidAtOnce() const
{
    return QStringList{"DINHEIRO", "C.CRÉDITO", "C.DÉBITO", "DINHEIRO + C.CRÉDITO", "DINHEIRO + C.DÉBITO",
                       "CORTESIA", "PIX"}
        .contains(form, Qt::CaseInsensitive);
}

bool OrderBill::isPaidLater() const
{
    return QStringList{"BOLETO BANCÁRIO", "CADERNETA", "CARNET", "CHEQUES", "DINHEIRO + CHEQUES"}.contains(
        form);
}

// Keeps loops within the plan and divisions away from zero, even for a count of 0 or one that
// fault() will refuse.
int OrderBill::inUse() const
{
    return std::clamp(count, 1, mostInstalments);
}

bool OrderBill::hasInsurersColumn() const
{
    return totals.deductible > 0 && count < mostInstalments;
}

bool OrderBill::bills(int column) const
{
    // With three instalments and a deductible these are columns 0, 1, 2 and the last.
    return column < inUse() || (hasInsurersColumn() && column == mostInstalments - 1);
}

bool OrderBill::hasValues() const
{
    return std::ranges::any_of(std::span(plan).first(inUse()), hasValue);
}

bool OrderBill::isPlanned() const
{
    const OrderInstalment &first = plan.front(); // a reopened order has zeros too, but no due dates
    return hasValues() || (totals.owedByCustomer() == 0 && first.value && first.due.isValid());
}

double OrderBill::planned() const
{
    double sum = 0;
    for (const OrderInstalment &one : std::span(plan).first(inUse()))
        sum += inCents(one.value.value_or(0));
    return inCents(sum);
}

double OrderBill::firstValue() const
{
    if (hasValues())
        return plan.front().value.value_or(0);
    return count > 0 ? evenPart(totals.owedByCustomer(), inUse()) : 0;
}

double OrderBill::firstShare() const
{
    const double owed = totals.owedByCustomer();
    // Equal parts give the exact share: 100.00 in three is a third, not the 33.33 that the rounded
    // first value would yield. Nothing owed must not reach the division below.
    if (owed == 0 || inUse() == 1 || firstValue() == evenPart(owed, inUse()))
        return 100.0 / inUse();
    return inCents(firstValue() / owed * 100);
}

// The profile decides the meaning. Of 100.00 in three with a first instalment of 40.00, this is
// either the balance of 60.00 or one later instalment of 30.00.
double OrderBill::rest(const OrderProfile &profile) const
{
    const double owed = totals.owedByCustomer();
    if (!profile.firstAsShare)
        return inCents(owed - firstValue());
    return hasValues() ? plan[inUse() > 1 ? 1 : 0].value.value_or(0) : evenPart(owed, inUse());
}

// Expects at least one column in use from the given one on.
void OrderBill::spread(double amount, int from)
{
    for (const double share : sharesOf(amount, inUse() - from))
        plan[from++].value = share;
}

void OrderBill::fillInsurersColumn(const QDate &closing)
{
    if (!hasInsurersColumn())
        return;
    plan.back().value = totals.total;
    // Without a closing date the column keeps the date it has.
    if (closing.isValid())
        plan.back().due = closing.addMonths(mostInstalments - 1);
}

void OrderBill::schedule(const QDate &closing)
{
    emptyBeyondCount();
    // Bank and cheque stay; values and dates go, because fillIn() leaves alone what is already
    // there.
    for (OrderInstalment &one : std::span(plan).first(inUse()))
        one = {one.bank, one.cheque, {}, {}};
    fillIn(closing);
}

void OrderBill::fillIn(const QDate &closing)
{
    count = std::max(count, 1);
    // One value is enough to keep the amounts as they are, so other blank ones stay blank. Dates
    // are filled column by column.
    if (!hasValues())
        spread(totals.owedByCustomer(), 0);
    for (int i = 0; i < inUse(); ++i)
        if (!plan[i].due.isValid())
            plan[i].due = closing.addMonths(i);
    fillInsurersColumn(closing);
}

// Adapts the amounts to another count or first instalment. Values that still fit are kept and the
// blank columns share the rest; otherwise all values are dropped, with the bank, cheque and date
// beside them, for planning anew.
void OrderBill::refit(std::optional<double> typedFirst)
{
    const std::span columns = std::span(plan).first(mostInstalments - (hasInsurersColumn() ? 1 : 0));
    const auto dropValues = [&](int from) { // a cheque was written for its value
        std::ranges::replace_if(columns.subspan(from), hasValue, OrderInstalment());
        emptyBeyondCount();
    };
    if (typedFirst) {
        plan.front().value = typedFirst;
        dropValues(1);
    }
    const auto blank = inUse() - int(std::ranges::count_if(columns.first(inUse()), hasValue));
    const double owed = totals.owedByCustomer(), rest = inCents(owed - planned());
    // Of 100.00 in three with 40.00 first, two blanks share 60.00. A first value of 120.00 leaves
    // -20.00 and doesn't fit. The product compares signs, so it also works when the customer gets
    // money back.
    const bool fits = std::ranges::all_of(columns.subspan(inUse()), &OrderInstalment::isEmpty) &&
                      (blank == 0 ? inUse() > 1 || rest == 0 : rest * owed > 0);
    if (fits && hasValues()) {
        QList<double> shares = sharesOf(rest, blank);
        for (OrderInstalment &one : columns.first(inUse()))
            if (!hasValue(one))
                one.value = shares.takeFirst();
        return;
    }
    dropValues(0);
}

QDate OrderBill::firstOfMonthlyDates() const
{
    const QDate first = plan.front().due;
    // Months are counted from the first date, not the previous one: 31 January, 28 February and 31
    // March are monthly.
    for (int i = 0; i < inUse(); ++i)
        if (plan[i].due != first.addMonths(i))
            return {};
    return first;
}

bool OrderBill::replacesAgreed(const OrderBill &before, const QDate &closing) const
{
    const auto old = std::span(before.plan).first(mostInstalments - (before.hasInsurersColumn() ? 1 : 0));
    const int filled = int(std::ranges::count_if(old, hasValue));
    // Odd cents are no agreement: 33.34 beside an even part of 33.33 still counts as even among
    // three.
    const auto isEven = [&](double value) {
        return std::abs(qRound64(100 * (value - evenPart(before.totals.owedByCustomer(), filled)))) < filled;
    };
    for (int i = 0; i < std::ssize(old); ++i)
        if ((hasValue(old[i]) && old[i].value != plan[i].value && !isEven(*old[i].value)) ||
            (old[i].due.isValid() && old[i].due != plan[i].due && old[i].due != closing.addMonths(i)) ||
            (!isBlank(old[i].bank) && old[i].bank != plan[i].bank) ||
            (!isBlank(old[i].cheque) && old[i].cheque != plan[i].cheque))
            return true;
    return false;
}

void OrderBill::setFirstValue(double value)
{
    count = std::max(count, 1);
    // A single instalment is the whole amount, whatever was typed.
    if (count == 1)
        return spread(totals.owedByCustomer(), 0);
    plan.front().value = inCents(value);
    spread(totals.owedByCustomer() - inCents(value), 1);
}

void OrderBill::setLaterValues(double value)
{
    const double owed = totals.owedByCustomer();
    // The first instalment takes the difference: 100.00 in three with later ones of 33.00 makes it
    // 34.00. A single one may be more than what is owed, but not less.
    setFirstValue(owed - inCents(value) * (inUse() - 1));
    if (count == 1)
        plan.front().value = std::max(inCents(value), owed);
}

void OrderBill::setTotals(const OrderTotals &changed)
{
    // These three depend on the totals and must be read before they are replaced.
    const double owedBefore = totals.owedByCustomer();
    const bool wasPlanned = isPlanned();
    const bool hadInsurersColumn = hasInsurersColumn();
    totals = changed;
    if (hadInsurersColumn && !hasInsurersColumn())
        plan.back() = {};
    if (!wasPlanned)
        return;
    // Another amount makes the values equal again, also those typed unevenly, but keeps the dates.
    if (totals.owedByCustomer() != owedBefore)
        spread(totals.owedByCustomer(), 0);
    fillInsurersColumn(plan.back().due.isValid() ? QDate() : plan.front().due);
}

void OrderBill::complete(const QDate &closing)
{
    const auto hasDate = [](const OrderInstalment &one) { return one.due.isValid(); };
    // A plan with values and at least one date is taken as meant, and its other dates stay blank.
    if (!hasValues() || std::ranges::none_of(std::span(plan).first(inUse()), hasDate))
        fillIn(closing);
    count = std::max(count, 1);
    emptyBeyondCount();
    fillInsurersColumn(closing);
}

void OrderBill::emptyBeyondCount()
{
    for (int i = 0; i < mostInstalments; ++i)
        if (!bills(i))
            plan[i] = {};
}

OrderBill OrderBill::mergedWith(const OrderBill &seen, const OrderBill &stored) const
{
    OrderBill followed = seen; // tells a plan that was typed from one that only followed the total
    followed.setTotals(totals);
    if (hasInsurersColumn())
        followed.plan.back().due = plan.back().due; // it only follows the closing date
    // If seen as 50.00 and 50.00, and 60.00 each here after extras of 20.00, the plan only
    // followed the total, so the stored one wins. Count and plan are taken together from one side;
    // setTotals() below then spreads them anew if the amount owed differs.
    OrderBill merged = count == followed.count && plan == followed.plan ? stored : *this;
    merged.form = form == seen.form ? stored.form : form;
    merged.setTotals(totals.mergedWith(seen.totals, stored.totals));
    return merged;
}

std::optional<OrderBill::Fault> OrderBill::fault(const OrderProfile &profile) const
{
    if (profile.needsPaymentForm && isBlank(form))
        return Fault{"FORMA", "Defina o tipo de forma de pagamento", "Atenção"};
    if (count > mostInstalments)
        return Fault{"PARCELAS", tooManyInstalments};
    if (totals.isDiscountTooLarge())
        return Fault{"VLRDESC", discountTooLarge};
    for (int i = 0; i < inUse(); ++i) {
        const QString k = QString::number(i + 1);
        if (!plan[i].value)
            return Fault{"VLR" + k, "PREENCHIMENTO OBRIGATÓRIO - VALOR DA PARCELA " + k, "ATENÇÃO!"};
        if (*plan[i].value < 0 && totals.owedByCustomer() >= 0) // else parts come back, and money goes out
            return Fault{"VLR" + k, "O VALOR DA PARCELA " + k + " NÃO PODE SER NEGATIVO!"};
    }
    return {};
}

std::optional<double> interestRate(Database &general, const QString &form, int count)
{
    if (QStringList{"DINHEIRO", "CORTESIA", "CADERNETA"}.contains(form))
        return 0;
    // Of a mixed form only the part that is not cash has interest.
    const bool mixed =
        QStringList{"DINHEIRO + CHEQUES", "DINHEIRO + C.DÉBITO", "DINHEIRO + C.CRÉDITO"}.contains(form);
    Recordset rates(general, "JUROS");
    // CHEQUES is looked up for DINHEIRO + CHEQUES, and three instalments read PAR3. A form without
    // a row gives no rate, which is not the same as zero.
    if (!rates.findFirst(equals("FORMA", mixed ? form.section(" + ", 1) : form)))
        return {};
    return rates.value("PAR" + QString::number(std::clamp(count, 1, mostInstalments))).toDouble();
}
