#pragma once

#include "orders/rules/totals.h"

#include <QDate>

#include <array>
#include <optional>

class Recordset;

constexpr int mostInstalments = 10;
inline const QString tooManyInstalments = "O LIMITE MÁXIMO DE PARCELAMENTO É 10 PARCELAS!";

struct OrderInstalment {
    QString bank, cheque;
    std::optional<double> value;
    QDate due;

    bool isEmpty() const;
    bool operator==(const OrderInstalment &) const = default;
};

// What an order costs and how it is to be paid. Computed instalments are whole cents and add up to what the
// customer owes; the odd cents go to the last one.
struct OrderBill {
    OrderTotals totals;
    QString form;
    int count = 0; // of instalments; 0 while none is given
    std::array<OrderInstalment, mostInstalments> plan;

    static OrderBill of(Recordset &order);
    // Writes the bill, blank instalments too, into the row being changed.
    void storeIn(Recordset &order, const OrderProfile &profile) const;

    // Whether the form means the closing date, or a date of its own. A bank transfer may mean either.
    bool isPaidAtOnce() const;
    bool isPaidLater() const;

    int inUse() const; // how many columns are the customer's: 1 to 10
    // With a deductible the last column, when the customer does not need it, shows the total for the insurer.
    bool hasInsurersColumn() const;
    bool bills(int column) const; // whether it is the customer's or the insurer's
    bool hasValues() const;       // whether any of the customer's instalments is other than 0
    bool isPlanned() const;       // whether there is a plan; while nothing is owed, its values are all 0
    double planned() const;       // what the customer's instalments add up to, in whole cents

    // The first instalment and the rest, as the two boxes above the plan show them, even while the plan is
    // empty.
    double firstValue() const;
    double firstShare() const;                      // per cent
    double rest(const OrderProfile &profile) const; // the balance, or each later value

    // Plans equal instalments, due month by month from the closing date on.
    void schedule(const QDate &closing);
    // The same for the values, if there are none yet, and for the due dates that are missing.
    void fillIn(const QDate &closing);
    // After another count was given: the instalments without a value share what the others leave. Where the
    // values don't fit the count, they go, and their cheques with them. A typed first one replaces the
    // others.
    void refit(std::optional<double> typedFirst);
    // The day from which all due dates run month by month; none when they don't.
    QDate firstOfMonthlyDates() const;
    // Whether this plan replaces anything of `before` that its schedule, from `closing` on, had not given it.
    // Where the odd cents stand makes no difference.
    bool replacesAgreed(const OrderBill &before, const QDate &closing = {}) const;
    void setFirstValue(double value); // the later instalments share the rest
    // The first instalment takes the rest. A single one has this value, which may not be below what is owed.
    void setLaterValues(double value);
    // When the amount owed changes, the values are spread evenly again. Dates and cheques stay.
    void setTotals(const OrderTotals &changed);
    // Fills in a plan without values or without due dates, and empties the columns that are not in use.
    void complete(const QDate &closing);
    // The bill that another desk has `stored`, with the changes made here since `seen` was shown.
    OrderBill mergedWith(const OrderBill &seen, const OrderBill &stored) const;

    // Why a completed bill can't be closed, and the column to mend.
    struct Fault {
        QString column, text;
        QString title = "ATENÇÃO";
    };
    std::optional<Fault> fault(const OrderProfile &profile) const;

    bool operator==(const OrderBill &) const = default;

private:
    void spread(double amount, int from);
    void emptyBeyondCount();
    void fillInsurersColumn(const QDate &closing);
};

// The interest of a payment form for so many instalments; none for a form that has no rates.
std::optional<double> interestRate(Database &general, const QString &form, int count);
