/*
 * Works out due dates from the closing date and keeps, for each column, whether its day was
 * scheduled, stored or agreed on. callUp() starts from a stored bill, noteAgreed() records days
 * that differ from dueDate(), and schedule(), fillIn() and follow() write dates into the bill. A
 * typed day must be noted before follow() runs, which would otherwise overwrite it.
 */
#include "orders/rules/instalmentdates.h"

#include "platform/database/values.h"

#include <algorithm>

void InstalmentDates::callUp(const OrderBill &stored)
{
    *this = {};
    m_areKnown = true;
    const QDate first = stored.firstOfMonthlyDates();
    m_wasPaidLater = !isBlank(stored.form) && !stored.isPaidAtOnce();
    // Dates that are not monthly give a null first day, so each of them counts as agreed on.
    for (int i = 0; i < mostInstalments; ++i)
        if (const auto &[bank, cheque, value, day] = stored.plan[i]; day.isValid())
            m_dues[i] = {day == first.addMonths(i) ? StoredPlan : StoredAgreement, day, !isBlank(cheque)};
}

void InstalmentDates::noteAgreed(const OrderBill &bill)
{
    // With a closing on 10 March, a second instalment typed as 15 April becomes an agreement. An
    // emptied day goes back to the schedule.
    for (int i = 0; i < mostInstalments; ++i)
        if (const QDate day = bill.plan[i].due; day != dueDate(bill, i))
            m_dues[i] = day.isValid() ? Due{Agreement, day, m_dues[i].hadCheque} : Due();
}

void InstalmentDates::schedule(OrderBill &bill, const QDate &closing)
{
    // The bill's own schedule() empties the dates, so those of earlier cheques are read from this
    // copy.
    const OrderBill before = bill;
    bill.schedule(closing);
    m_closing = closing;
    for (int i = 0; i < mostInstalments; ++i) {
        m_dues[i].source = Schedule;
        if (keepsChequeDate(before, i) && before.plan[i].due.isValid())
            m_dues[i].day = before.plan[i].due; // another one may have been typed just now
        if (i < bill.inUse())
            bill.plan[i].due = dueDate(bill, i);
    }
}

void InstalmentDates::fillIn(OrderBill &bill, const QDate &closing)
{
    // Blank dates are marked first, since they can't be told from the others once the bill is
    // filled.
    for (int i = 0; i < mostInstalments; ++i)
        if (!bill.plan[i].due.isValid())
            m_dues[i].source = Schedule;
    bill.fillIn(closing);
    m_closing = closing;
    m_awaitsClosing = false;
}

bool InstalmentDates::follow(OrderBill &bill, const std::optional<QDate> &closing)
{
    const bool hadSchedule = !m_awaitsClosing && (m_closing.isValid() || m_dues.front().source == StoredPlan);
    m_hasClosing = closing.has_value();
    m_closing = closing.value_or(m_closing);
    if (!m_closing.isValid())
        return hadSchedule;
    m_areKnown = true;
    for (int i = 0; i < mostInstalments; ++i) // what is left from a longer plan stays as it is
        if (bill.plan[i].due.isValid() && (bill.count == 0 || bill.bills(i)))
            bill.plan[i].due = dueDate(bill, i);
    return hadSchedule;
}

// A cheque that was taken earlier bears its date, unless it was swapped for another payment.
bool InstalmentDates::keepsChequeDate(const OrderBill &bill, int instalment) const
{
    return m_dues[instalment].hadCheque && !isBlank(bill.plan[instalment].cheque) &&
           (isBlank(bill.form) || bill.form.contains("CHEQUE"));
}

QDate InstalmentDates::dueDate(const OrderBill &bill, int instalment) const
{
    const auto &[source, day, hadCheque] = m_dues[instalment];
    const QDate scheduled = m_closing.addMonths(instalment);
    if (source == Agreement || keepsChequeDate(bill, instalment))
        return day;
    // A stored second date of 10 April becomes 20 April when the closing is 20 March, but stays
    // when it is 1 March.
    if (source == Schedule || (m_wasPaidLater && bill.isPaidAtOnce() && m_hasClosing))
        return scheduled;
    return source == StoredPlan ? std::max(day, scheduled) : day;
}
