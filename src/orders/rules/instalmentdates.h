#pragma once

#include "orders/rules/instalments.h"

// When the instalments of an open order are due: month by month from the closing date on, but for the days
// that were agreed on.
class InstalmentDates
{
public:
    bool areKnown() const { return m_areKnown; } // once an order was called up, or a closing date given
    void callUp(const OrderBill &stored);        // an empty one forgets all agreements
    // A date that differs from what would follow here was agreed on, here or at another desk.
    void noteAgreed(const OrderBill &bill);

    // Plans equal instalments anew.
    void schedule(OrderBill &bill, const QDate &closing);
    // Plans what a bill lacks.
    void fillIn(OrderBill &bill, const QDate &closing);
    // Another count was given, but no closing date to plan from.
    void awaitClosingDate() { m_awaitsClosing = true; }
    // After another closing date, payment form or cheque. Without a closing date the order stays open. False
    // when there was no schedule before.
    bool follow(OrderBill &bill, const std::optional<QDate> &closing);

private:
    // The dates of a stored monthly plan may have been agreed on or not: they only give way to a later
    // closing date. What was agreed on earlier for a boleto or a cheque doesn't hold for cash.
    enum Source { Schedule, StoredPlan, StoredAgreement, Agreement };
    struct Due {
        Source source = Schedule;
        QDate day;              // as stored or agreed on
        bool hadCheque = false; // when the order was called up
    };
    bool keepsChequeDate(const OrderBill &bill, int instalment) const;
    QDate dueDate(const OrderBill &bill, int instalment) const;

    std::array<Due, mostInstalments> m_dues;
    QDate m_closing;              // the last one that was given
    bool m_hasClosing = false;    // and not emptied since
    bool m_awaitsClosing = false; // a new count still lacks due dates; else the user has emptied them
    bool m_wasPaidLater = false;  // or may have been, as a bank transfer
    bool m_areKnown = false;
};
