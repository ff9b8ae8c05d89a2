/*
 * Keeps the later due dates in step with the first one, by rules that start() hangs on the boxes
 * of a window. Entering the first date remembers it, changing it sends followFirst() over the
 * other dates, and workOut() fills one date from its day count. The rules hold `this`, so the
 * object must live as long as they can run.
 */
#include "purchasing/duedates.h"

#include "platform/controls/datebox.h"
#include "platform/controls/textbox.h"
#include "platform/database/values.h"
#include "platform/windows/window.h"
#include "purchasing/requisition.h"

std::optional<QDate> DueDates::Due::after(const std::optional<QDate> &first) const
{
    if (!first || isBlank(days->text()))
        return {};
    return first->addDays(days->text().toInt());
}

void DueDates::start(Window &window, const QList<TextBox *> &dayBoxes, std::function<bool()> isNew)
{
    m_isNew = std::move(isNew);
    m_first = fieldOf<DateBox>(&window, dueDateColumn(1));
    window.onEnter(m_first, [this] {
        if (m_first->date())
            m_countedFrom = m_first->date();
    });
    window.onChange(m_first, [this] { followFirst(); });
    for (int i = 0; i < dayBoxes.size(); ++i) {
        const Due due = {dayBoxes[i], fieldOf<DateBox>(&window, dueDateColumn(i + 2))};
        m_dues.append(due);
        window.onChange(due.days, [this, due] { workOut(due); });
        // A count put back by keepDaysWhile() was not typed for this requisition, so the change
        // rule may not run; leaving the box fills the empty date instead.
        window.onLeave(due.days, [this, due] {
            if (m_isNew() && due.date->text().isEmpty())
                workOut(due);
        });
    }
}

void DueDates::keepDaysWhile(const std::function<void()> &action)
{
    QStringList days;
    for (const Due &due : m_dues)
        days.append(due.days->text());
    action();
    for (const Due &due : m_dues)
        due.days->setText(days.takeFirst());
}

// When the count is emptied, a worked-out date goes with it, but a typed one stays.
void DueDates::workOut(const Due &due)
{
    if (const std::optional<QDate> date = due.after(m_first->date()))
        due.date->bring(dateText(*date));
    else if (!isBlank(due.days->text()))
        due.date->bring(due.date->text()); // until there is a first date
    else if (due.date->isBrought())
        due.date->bring({});
}

// A stored date no longer tells where it came from. It counts as worked out when it lies as many days after
// the first date as its box says.
void DueDates::followFirst()
{
    // m_countedFrom still holds the date from before the change. When the first date moves from 1
    // March to 5 March, a stored 31 March fits a count of 30 and becomes 4 April.
    for (const Due &due : m_dues) {
        const std::optional<QDate> counted = due.after(m_countedFrom);
        if (due.date->isBrought() || (counted && counted == due.date->date() && !due.date->isTyped()))
            workOut(due);
    }
}
