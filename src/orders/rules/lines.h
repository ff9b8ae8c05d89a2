#pragma once

#include "orders/rules/pricing.h"
#include "orders/rules/profile.h"

class Recordset;

// A line of an order, as an item panel holds it. Blank texts are not stored.
struct OrderLine {
    QString TIPO; // "P" part, "S" service, "T" outsourced work, "X" excluded
    QString CODDESC, DESCRICAO;
    double QTD = 1;
    double VLRUNI = 0;
    std::optional<double> typedTotal; // instead of quantity times price
    double CUSUNI = 0;
    double CUSTOT = 0;
    std::optional<double> typedCost; // instead of cost(), for a line that is added
    double COMISS = 0;
    TaxRates rates;
    QString TER;
    QString CODMEC, NOMMEC;
    QString COMPRADO, NF;
    QString NCM, DESCNCM, CFOP;

    static OrderLine of(const PricedItem &item, const PriceTerms &terms);
    static OrderLine of(Recordset &stored); // its rates are its taxes over its total

    double total() const { return typedTotal.value_or(QTD * VLRUNI); }
    double tax(double rate) const { return total() * rate / 100; }
    // The cost of outsourced work is typed; that of a part or a service follows the quantity.
    double cost() const { return TIPO == "P" || TIPO == "S" ? QTD * CUSUNI : CUSTOT; }

    bool operator==(const OrderLine &) const = default;
};

// Changes to the lines of one order. They are steps for OrderBook::changeLines(), which makes this object
// inside its transaction and brings the totals up to date.
class OrderLines
{
public:
    OrderLines(Recordset &order, Database &fiscal, const OrderProfile &profile);

    int add(const OrderLine &line); // gives the line's number
    void change(int item, const OrderLine &line);
    // Leaves a note in the order's complaint. Whether the line stays, emptied, is up to the profile.
    void exclude(int item, const QString &description);
    void remove(int item);

private:
    Recordset storedLine(int item);
    void write(Recordset &row, int item, const OrderLine &line);
    void writeApproximateTaxes(Recordset &row, int item, const OrderLine &line);

    Recordset &m_order;
    Database &m_fiscal;
    const OrderProfile &m_profile;
};
