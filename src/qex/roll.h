#pragma once

#include "qex/coupon.h"

// The texts of a paper roll that is so many characters wide. They are plain ASCII, which every printer reads
// alike and none takes for a command.
class Roll
{
public:
    explicit Roll(int columns) : m_columns(columns) {}
    int columns() const { return m_columns; }

    // The pieces of a receipt in their order, and the whole receipt.
    QString head(const Coupon::Head &head);
    QString item(const Coupon::Item &item);
    QString foot(const Coupon::Payment &payment) const;
    QString wholeReceipt(const Coupon &coupon);

    // A slip of its own, or the end of a receipt that was broken off.
    QString notice(const QString &text) const;

private:
    QString centred(const QString &text) const;
    QString leftAndRight(const QString &left, const QString &right = {}) const;
    QString rule() const;

    int m_columns;
    int m_items = 0;  // items since the head
    double m_sum = 0; // the total of these items
};
