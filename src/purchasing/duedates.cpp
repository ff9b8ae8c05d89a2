#include "purchasing/duedates.h"

#include "platform/controls/datebox.h"
#include "platform/controls/textbox.h"
#include "platform/database/values.h"
#include "platform/windows/window.h"
#include "purchasing/requisition.h"

void DueDates::start(Window &window, const QList<TextBox *> &dayBoxes, std::function<bool()> isNew)
{
    m_isNew = std::move(isNew);
    m_first = fieldOf<DateBox>(&window, dueDateColumn(1));
    for (int i = 0; i < dayBoxes.size(); ++i) {
        m_dues.append({dayBoxes[i], fieldOf<DateBox>(&window, dueDateColumn(i + 2)), {}});
        window.onLeave(dayBoxes[i], [this, i] { workOutDate(m_dues[i]); });
    }
}

void DueDates::keepDaysWhile(const std::function<void()> &action)
{
    QStringList days;
    for (const Due &due : m_dues)
        days.append(due.days->text());
    action();
    for (Due &due : m_dues) {
        due.days->setText(days.takeFirst());
        due.countedFrom = m_first->text();
    }
}

void DueDates::workOutDate(Due &due)
{
    const std::optional<QDate> first = m_first->date();
    if (!first || isBlank(due.days->text()))
        return;
    const bool changed = due.days->isChanged() || due.countedFrom != m_first->text();
    if (changed || (m_isNew() && due.date->text().isEmpty()))
        due.date->setDate(first->addDays(due.days->text().toInt()));
    due.days->settle();
    due.countedFrom = m_first->text();
}
