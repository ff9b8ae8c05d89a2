/*
 * Works out a chain of price boxes: a base and its share amounts add up to the cost, the cost
 * becomes the base of the sale price, and the sale price feeds the customer levels. The
 * constructor records in m_inputs which boxes each result reads, and m_due holds the results that
 * have to be computed again. A new number marks only the results that read it directly, so the
 * marks travel down the chain one step at a time. The enter and leave handlers compute a step when
 * its result is due or lacking.
 */
#include "parts/priceworksheet.h"

#include "parts/prices.h"
#include "parts/ui_parts.h"
#include "platform/windows/window.h"

// The steps need not check for a text that is no number: a box with such a text can't be left.
PriceWorksheet::PriceWorksheet(Window &window, Ui::Form9 &ui)
    : m_cost{ui.MaskEdBox7,
             {{ui.MaskEdBox22, ui.MaskEdBox6},
              {ui.MaskEdBox13, ui.MaskEdBox5},
              {ui.MaskEdBox14, ui.MaskEdBox4},
              {ui.MaskEdBox15, ui.MaskEdBox3}},
             ui.MaskEdBox1},
      m_sale{ui.MaskEdBox8,
             {{ui.MaskEdBox16, ui.MaskEdBox9},
              {ui.MaskEdBox17, ui.MaskEdBox10},
              {ui.MaskEdBox18, ui.MaskEdBox11},
              {ui.MaskEdBox19, ui.MaskEdBox12}},
             ui.MaskEdBox2},
      m_firstLevel(ui.MaskEdBox21), m_levels{{ui.MaskEdBox24, ui.MaskEdBox20},
                                             {ui.MaskEdBox25, ui.MaskEdBox23}}
{
    // A total follows from its base and amounts, an amount from the base and its percentage. The
    // handler takes base and share by value, because the loop's copy of the sum is gone by the
    // time it runs.
    for (const Sum &sum : {m_cost, m_sale}) {
        m_inputs[sum.total] = {sum.base};
        for (const Share &share : sum.shares) {
            m_inputs[sum.total].append(share.amount);
            m_inputs[share.amount] = {sum.base, share.percent};
            window.onLeave(share.percent,
                           [this, base = sum.base, share] { applyPercent(base, share, shareOf); });
        }
    }
    // The sale base has no entry in m_inputs, so it is never due by itself. It takes the cost only
    // when addUp() has put a new one.
    window.onEnter(m_cost.total, [this] {
        if (addUp(m_cost))
            put(m_sale.base, m_cost.total->number());
    });
    window.onEnter(m_sale.total, [this] { addUp(m_sale); });

    m_inputs[m_firstLevel] = {m_sale.total};
    window.onLeave(m_sale.total, [this] { resetLevels(); });
    for (const Share &level : m_levels) {
        m_inputs[level.amount] = {m_sale.total, level.percent};
        window.onLeave(level.percent, [this, level] { applyPercent(m_sale.total, level, raisedBy); });
    }

    // An amount is a result and also an input of its total. The set gives each box one pair of
    // handlers however often it occurs in the map.
    QSet<MoneyBox *> boxes;
    for (MoneyBox *result : m_inputs.keys())
        for (MoneyBox *box : m_inputs.value(result) + Boxes{result})
            boxes.insert(box);
    for (MoneyBox *box : boxes) {
        window.onEnter(box, [this, box] { m_enteredEmpty = box->text().isEmpty(); });
        window.onChange(box, [this, box] {
            m_typedIn = true;
            markDependentsDue(box, m_enteredEmpty);
        });
    }
}

void PriceWorksheet::takeAsStored()
{
    m_due.clear();
    m_typedIn = false;
}

// Goes from the cost down to the levels, since each step reads what the step before has just
// written.
void PriceWorksheet::workOutAgain()
{
    const auto isStale = [this](MoneyBox *result) {
        return std::ranges::any_of(m_inputs.value(result), &Field::isTouched);
    };
    // Touched but not typed means that the number came from a computation, so it may be replaced.
    const auto wasComputed = [](const MoneyBox *result) { return result->isTouched() && !result->isTyped(); };
    for (const Sum &sum : {m_cost, m_sale}) {
        for (const auto &[percent, amount] : sum.shares)
            if (!percent->text().isEmpty() && !amount->isTyped() && (isStale(amount) || amount->isTouched()))
                amount->setNumber(shareOf(sum.base->number(), percent->number()));
        if (wasComputed(sum.total))
            sum.total->setNumber(sum.value());
        // The cost pass has to do this before the sale pass reads the base. The second pass merely
        // repeats the copy.
        if (wasComputed(m_sale.base))
            m_sale.base->setText(m_cost.total->text());
    }
    if (wasComputed(m_firstLevel))
        m_firstLevel->setText(m_sale.total->text());
    for (const auto &[percent, amount] : m_levels)
        if (wasComputed(amount))
            amount->setNumber(raisedBy(m_sale.total->number(), percent->number()));
    // A result that was not touched itself isn't computed here. It becomes due and waits until the
    // user passes it.
    for (MoneyBox *result : m_inputs.keys())
        if (isStale(result) && !result->isTouched())
            m_due.insert(result);
}

double PriceWorksheet::Sum::value() const
{
    double value = base->number();
    for (const Share &share : shares)
        value += share.amount->number();
    return value;
}

// The formula decides what the amount means: for base 200 and 10 per cent, shareOf gives 20 and
// raisedBy gives 220. Without a percentage the amount stays as it is.
void PriceWorksheet::applyPercent(MoneyBox *base, const Share &share, double (*formula)(double, double))
{
    if (!base->text().isEmpty() && !share.percent->text().isEmpty() && isDue(share.amount))
        put(share.amount, formula(base->number(), share.percent->number()));
}

bool PriceWorksheet::addUp(const Sum &sum)
{
    if (!isDue(sum.total))
        return false;
    Boxes read = {sum.base};
    for (const Share &share : sum.shares)
        read += {share.amount, share.percent};
    // Empty boxes are shown as the 0 that they count for. An amount that holds 0 and has lost its
    // mark is neither due nor lacking, so its percentage doesn't fill it again.
    for (MoneyBox *box : read)
        if (box->text().isEmpty()) {
            box->setText("0");
            box->takeAsShown();
            m_due.remove(box);
        }
    return put(sum.total, sum.value());
}

// The levels follow a new sale price, but for one that has a price of its own and no percentage.
void PriceWorksheet::resetLevels()
{
    if (m_sale.total->text().isEmpty())
        return;
    // Must be read before put() overwrites the first level. If that was 50, a level of 50 without
    // a percentage was a copy and follows the new price, while one of 45 is a price of its own and
    // stays.
    const QString before = m_firstLevel->text();
    const bool newPrice = isDue(m_firstLevel) && put(m_firstLevel, m_sale.total->number());
    for (const auto &[percent, amount] : m_levels) {
        const bool ownPrice = percent->text().isEmpty() && amount->number() != 0 && amount->text() != before;
        if ((newPrice && !ownPrice) || isLacking(amount))
            put(amount, raisedBy(m_sale.total->number(), percent->number()));
    }
}

bool PriceWorksheet::put(MoneyBox *result, double number)
{
    // Has to be asked before the number is written, or the box would never count as empty.
    const bool wasEmpty = result->text().isEmpty();
    result->setNumber(number);
    return markDependentsDue(result, wasEmpty);
}

// A number, typed or computed, holds until something that it follows from gets a new one. False when an empty
// box has merely become 0, which is nothing new.
bool PriceWorksheet::markDependentsDue(MoneyBox *box, bool wasEmpty)
{
    // The mark goes even if the function returns early below: the box itself is up to date in
    // either case.
    m_due.remove(box);
    if (wasEmpty && box->number() == 0)
        return false;
    for (MoneyBox *result : m_inputs.keys())
        if (m_inputs.value(result).contains(box))
            m_due.insert(result);
    return true;
}

bool PriceWorksheet::isDue(MoneyBox *result) const
{
    return m_due.contains(result) || isLacking(result);
}

// An empty box is filled only for somebody who works on the prices.
bool PriceWorksheet::isLacking(const MoneyBox *result) const
{
    return m_typedIn && result->text().isEmpty();
}
