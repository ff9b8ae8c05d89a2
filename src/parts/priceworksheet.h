#pragma once

#include <QHash>
#include <QList>
#include <QSet>

class MoneyBox;
class Window;
namespace Ui
{
class Form9;
}

// From the price paid to the cost, to the sale price, to the prices of the customer levels. Each step is
// computed as the user tabs past it, but only when something that it reads was typed or computed: prices that
// were typed by hand or readjusted don't follow from the boxes above them.
class PriceWorksheet
{
public:
    PriceWorksheet(Window &window, Ui::Form9 &ui);

    void takeAsStored(); // after the boxes were filled or emptied
    // After the user's changes were laid over another desk's: the steps that the user had passed are computed
    // again from the merged boxes. What he has typed stays.
    void workOutAgain();

private:
    using Boxes = QList<MoneyBox *>;
    struct Share {
        MoneyBox *percent, *amount;
    };
    struct Sum {
        MoneyBox *base;
        QList<Share> shares;
        MoneyBox *total;

        double value() const;
    };

    void applyPercent(MoneyBox *base, const Share &share, double (*formula)(double, double));
    bool addUp(const Sum &sum);
    void resetLevels();
    bool put(MoneyBox *result, double number);
    bool markDependentsDue(MoneyBox *box, bool wasEmpty);
    bool isDue(MoneyBox *result) const;
    bool isLacking(const MoneyBox *result) const;

    const Sum m_cost, m_sale;
    MoneyBox *const m_firstLevel;
    const QList<Share> m_levels;
    QHash<MoneyBox *, Boxes> m_inputs; // what each computed box follows from
    QSet<MoneyBox *> m_due;            // the computed boxes that are older than one of their inputs
    bool m_typedIn = false;            // whether any price box was typed in since the part was shown
    bool m_enteredEmpty = false;       // the box with the cursor was empty when the cursor came
};
