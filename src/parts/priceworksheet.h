#pragma once

#include <QHash>
#include <QList>

class MoneyBox;
class Window;
namespace Ui
{
class Form9;
}

// From the price paid to the cost, to the sale price, to the prices of the customer levels. Each step is
// computed as the user tabs past it, but only when something that it reads has changed: prices that were
// typed by hand or readjusted don't follow from the boxes above them.
class PriceWorksheet
{
public:
    PriceWorksheet(Window &window, Ui::Form9 &ui);

    void takeAsStored(); // after the boxes were filled or emptied

private:
    using Boxes = QList<MoneyBox *>;
    struct Share {
        MoneyBox *percent, *amount;
    };
    struct Sum {
        MoneyBox *base;
        QList<Share> shares;
        MoneyBox *total;
    };

    void applyPercent(MoneyBox *base, const Share &share, double (*formula)(double, double));
    bool addUp(const Sum &sum);
    void resetLevels();
    bool isDue(MoneyBox *result);
    bool isLacking(const MoneyBox *result) const;
    QList<double> inputsOf(MoneyBox *result) const;

    const Sum m_cost, m_sale;
    MoneyBox *const m_firstLevel;
    const QList<Share> m_levels;
    QHash<MoneyBox *, Boxes> m_inputs;                 // what each computed box follows from
    QHash<const MoneyBox *, QList<double>> m_madeFrom; // and what those held when it got its number
    QHash<const MoneyBox *, QString> m_stored;
};
