/*
 * Takes an order from budget to numbered order to closed order, and back again by reopening. Each
 * public step does its work inside one transaction and commits only at its end, so a Refusal
 * thrown on the way commits nothing. Apart from create(), the steps first read the stored row
 * again through stored() or storedOpen(). Where lines may have changed, SOMAITENS brings the
 * totals and instalments in the row into line with them. close() takes the parts from stock and
 * writes the receivables, and reopen() reverses both.
 */
#include "orders/rules/lifecycle.h"

#include "common/rules/audit.h"
#include "orders/rules/postings.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"

namespace
{

// An order's number is this month, this year and its code, run together.
QString orderNumber(qint64 code)
{
    // The month has no leading zero: code 57 in March 2024 becomes "3202457".
    return QDate::currentDate().toString("Myyyy") + QString::number(code);
}

void write(Recordset &row, const OrderBook::Boxes &boxes)
{
    row.edit();
    boxes(row);
    row.update();
}

// Sets STA1 to STA6, in which the ledger marks instalments as paid, to unpaid. An order with more than six
// instalments gets none.
void GRAVASTATUS(Recordset &row, int count)
{
    constexpr int flags = 6;
    if (count > flags)
        return;
    for (int k = 1; k <= count; ++k)
        row.set("STA" + QString::number(k), "0");
}

} // namespace

OrderBook::OrderBook(Database &general, Database &fiscal, const OrderProfile &profile)
    : m_general(general), m_fiscal(fiscal), m_profile(profile)
{
}

qint64 OrderBook::create(const Boxes &boxes)
{
    Transaction transaction(m_general);
    Recordset row(m_general, m_profile.orders);
    row.addNew();
    row.set("GENERO", "O");
    row.set("FRANQUIA", 0);
    // The profile's values come after the general defaults and before the boxes, so each later
    // source can replace what an earlier one has set.
    for (const auto &[column, value] : m_profile.fixedValues.asKeyValueRange())
        row.set(column, value);
    boxes(row);
    // The code is known only once the row is stored, so a number that contains it needs a second
    // edit.
    const qint64 code = row.update();
    // The log names the customer, or the order's number if it gets one at once.
    QString name = row.text("NOMECLIENTE");
    if (m_profile.numbersAtCreation) {
        name = orderNumber(code);
        row.edit();
        row.set("OS", name);
        row.update();
    }
    logEvent(m_general, "INCLUSÂO DE ORÇAMENTO", name, QString::number(code));
    transaction.commit();
    return code;
}

void OrderBook::save(qint64 order, const Boxes &boxes)
{
    Transaction transaction(m_general);
    Recordset row = storedOpen(order);
    // The boxes are stored first because the bill compared below is read from the row. If its
    // totals agree with the lines, the instalments stay just as the boxes left them.
    write(row, boxes);
    // Another desk may have changed the lines since they were shown here.
    if (!OrderBill::of(row).totals.agreesWith(sumLines(m_general, m_profile, order)))
        SOMAITENS(row);
    transaction.commit();
}

void OrderBook::changeLines(qint64 order, const Boxes &boxes, const std::function<void(OrderLines &)> &step)
{
    Transaction transaction(m_general);
    Recordset row = storedOpen(order);
    // The step works on the same row, so the boxes must be in it first. The sums follow last,
    // since only then are the lines final.
    write(row, boxes);
    OrderLines lines(row, m_fiscal, m_profile);
    step(lines);
    SOMAITENS(row);
    transaction.commit();
}

void OrderBook::validate(qint64 order, const Boxes &boxes)
{
    Transaction transaction(m_general);
    Recordset row = stored(order);
    if (!isBlank(row.text("OS")))
        throw Refusal(orderIsValidated, "ATENÇÃO");
    // A closed budget has its receivables in the ledger already, so its amounts must not move.
    // Those receivables keep the code in FATURA, and receivablesOf() allows for that.
    if (row.isNull("FECHAMENTO")) {
        write(row, boxes);
        SOMAITENS(row);
    }
    row.edit();
    row.set("OS", orderNumber(order));
    row.set("ABERTURA", QDate::currentDate());
    row.update();
    transaction.commit();
}

void OrderBook::close(qint64 order, const Boxes &boxes, OrderBill bill, const QDate &date,
                      const std::optional<QString> &agreement)
{
    // fault() judges a completed bill, so missing values and dates are filled in first. Both
    // happen before the transaction, on this method's own copy of the bill.
    bill.complete(date);
    if (const auto fault = bill.fault(m_profile))
        throw Refusal(fault->text, fault->title);

    Transaction transaction(m_general);
    Recordset row = storedOpen(order);
    const LineSums sums = sumLines(m_general, m_profile, order);
    if (!bill.totals.agreesWith(sums))
        throw ChangedElsewhere(linesChanged);
    write(row, boxes);
    row.edit();
    // The sums and the bill go in after the boxes, so that the bill just checked is what remains
    // in the row.
    storeCostsHoursAndTaxes(row, sums);
    bill.storeIn(row, m_profile);
    row.set("FECHAMENTO", date);
    if (row.isNull("ABERTURA")) // else the month's attendances would lack it
        row.set("ABERTURA", row.value("COTACAO"));
    GRAVASTATUS(row, bill.count);
    // The row must be stored with its closing date before the postings, which read FECHAMENTO,
    // ABERTURA and FORMA from it.
    row.update();
    BAIXAESTOQUE(row);
    GERAGARANTIA(row, m_profile);
    // An agreement that is given but blank still replaces CONVENIO; the payer then names the cost
    // centre.
    writeOrderReceivables(row, bill, agreement.value_or(row.text("CONVENIO")), m_profile);
    transaction.commit();
}

// Every refusal comes before the first change. With evenIfPaid the paid receivables are deleted
// along with the unpaid ones. A closed budget has to be validated before it can be reopened.
OrderBook::Reopening OrderBook::reopen(qint64 order, bool evenIfPaid)
{
    Transaction transaction(m_general);
    Recordset row = stored(order);
    if (!m_profile.reopens || row.isNull("FECHAMENTO") || isBlank(row.text("OS")))
        return Reopening::NotPossible;
    if (!evenIfPaid && hasPaidReceivables(row))
        return Reopening::HasPaidReceivables;
    VOLTAESTOQUE(row);
    deleteOrderReceivables(row);
    row.edit();
    row.set("FECHAMENTO", {});
    // All ten columns are emptied, whatever the count was, so no old date or cheque turns up in
    // the next plan.
    for (int i = 1; i <= mostInstalments; ++i) {
        const QString k = QString::number(i);
        row.set("VLR" + k, 0);
        row.set("DAT" + k, {});
        row.set("BCO" + k, {});
        row.set("CHQ" + k, {});
        row.set("STA" + k, QString(""));
    }
    row.update();
    transaction.commit();
    return Reopening::Done;
}

void OrderBook::remove(qint64 order)
{
    Transaction transaction(m_general);
    // A closed order is refused here, since its stock movement and receivables would outlive it.
    storedOpen(order).remove();
    transaction.commit();
}

Recordset OrderBook::stored(qint64 order)
{
    Recordset row(m_general, m_profile.orders);
    if (!row.moveTo(order)) // deleted or archived at another desk
        throw Refusal(orderNotFound);
    return row;
}

Recordset OrderBook::storedOpen(qint64 order)
{
    Recordset row = stored(order);
    if (!row.isNull("FECHAMENTO"))
        throw Refusal(orderIsClosed, "ATENÇÃO");
    return row;
}

// Starts from the bill in the row, so the boxes must be stored before this is called.
void OrderBook::SOMAITENS(Recordset &row)
{
    const LineSums sums = sumLines(m_general, m_profile, row.key());
    OrderBill bill = OrderBill::of(row);
    OrderTotals totals = bill.totals;
    totals.setSum(sums.labour, sums.parts, totals.extras);
    // The discount can be judged only against the new sum, and must be settled before setTotals()
    // spreads what is owed. The flag keeps the answer of the latest recalculation.
    m_droppedDiscount = totals.dropExcessDiscount();
    bill.setTotals(totals);
    row.edit();
    storeCostsHoursAndTaxes(row, sums);
    bill.storeIn(row, m_profile);
    row.update();
}

// The sums of the lines that OrderBill does not store.
void OrderBook::storeCostsHoursAndTaxes(Recordset &row, const LineSums &sums)
{
    // Counter sales get costs of 0 unless the profile wants them; hours and taxes are stored
    // either way.
    const bool costs = m_profile.costsOfCounterSales || row.text("TIPO") != counterSaleKind;
    row.set("CUSMAO", costs ? sums.labourCost : 0);
    row.set("CUSPECAS", costs ? sums.partsCost : 0);
    row.set("CUSTO", costs ? sums.labourCost + sums.partsCost : 0);
    row.set("HORAS", sums.hours);
    row.set("ISS", sums.ISS);
    row.set("ICM", sums.ICM);
    row.set("IPI", sums.IPI);
}
