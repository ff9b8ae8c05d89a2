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

    bool operator==(const OrderInstalment &) const = default;
};

// What an order costs and how it is to be paid. Computed values are whole cents and add up to what the
// customer owes; the odd cents go to the last.
struct OrderBill {
    OrderTotals totals;
    QString form;
    int count = 0; // 0: not said yet
    std::array<OrderInstalment, mostInstalments> plan;

    static OrderBill of(Recordset &order);
    // Into the row being changed, blank instalments too.
    void storeIn(Recordset &order, const OrderProfile &profile) const;

    int inUse() const; // how many columns are the customer's: 1 to 10
    // With a deductible the last column, when the customer does not need it, shows the total for the insurer.
    bool hasInsurersColumn() const;
    bool hasValues() const; // other than 0
    double planned() const; // what the customer's instalments add up to, in whole cents

    // What the two boxes above the plan say, also before it is filled.
    double firstValue() const;
    double firstShare() const;                      // per cent
    double rest(const OrderProfile &profile) const; // the balance, or each later value

    // Even values, due from the closing date on, month by month.
    void schedule(const QDate &closing);
    void setFirstValue(double value);  // the others share the rest
    void setLaterValues(double value); // the first takes the rest
    // When the amount owed changes, the values are spread evenly again. Dates and cheques stay.
    void setTotals(const OrderTotals &changed);
    // Computes what was left to the closing, and empties the columns that are not in use.
    void complete(const QDate &closing);
    // What another desk has stored, with what has been changed here since `seen` was shown.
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
    void fillInsurersColumn(const QDate &closing);
};

// The interest of a payment form for so many instalments; none for a form that has no rates.
std::optional<double> interestRate(Database &general, const QString &form, int count);
