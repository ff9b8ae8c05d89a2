#pragma once

#include "orders/rules/profile.h"

class Database;

// What the lines of an order add up to. Outsourced work is labour; an excluded line is nothing.
struct LineSums {
    double labour = 0, parts = 0;
    double labourCost = 0, partsCost = 0;
    double hours = 0;
    double ISS = 0, ICM = 0, IPI = 0;
};
LineSums sumLines(Database &general, const OrderProfile &profile, qint64 order);

// From the lines to what the order costs. The total follows every change made through these functions; it
// differs from sum() less the discount only when somebody has typed over it, and then holds while the sums
// do.
struct OrderTotals {
    double labour = 0, parts = 0, extras = 0;
    double percent = 0, discount = 0;
    double total = 0;
    double deductible = 0; // the customer's share of an insured repair

    double sum() const { return labour + parts + extras; }
    double owedByCustomer() const; // in whole cents, like owedByInsurer()
    double owedByInsurer() const;
    bool agreesWith(const LineSums &sums) const;
    bool isDiscountTooLarge() const;

    // A discount that was given in per cent follows the sum; one given as an amount stays.
    void setSum(double newLabour, double newParts, double newExtras);
    void setPercent(double newPercent);
    void setDiscount(double newDiscount);
    // Sets a discount that is larger than the sum to 0. True when it did.
    bool dropExcessDiscount();
    // The totals that another desk has `stored`, with the changes made here since `seen` was shown.
    OrderTotals mergedWith(const OrderTotals &seen, const OrderTotals &stored) const;

    bool operator==(const OrderTotals &) const = default;
};

inline const QString discountTooLarge = "O DESCONTO NÃO PODE SER MAIOR QUE A SOMA DOS VALORES!";
inline const QString discountDropped = "O DESCONTO FOI ZERADO, POIS FICOU MAIOR QUE A SOMA DOS VALORES!";
