#pragma once

#include <QDate>
#include <QList>

#include <functional>
#include <optional>

class DateBox;
class TextBox;
class Window;

// The due dates of a requisition on the screen. Each date but the first may be worked out from the box before
// it, which holds a number of days after the first date. It then follows the first date; a typed one stays.
class DueDates
{
public:
    // `dayBoxes` are those of the second to the last date.
    void start(Window &window, const QList<TextBox *> &dayBoxes, std::function<bool()> isNew);

    // Runs an `action` that fills or empties the screen. The day counts belong to no requisition and stay for
    // the next.
    void keepDaysWhile(const std::function<void()> &action);

private:
    struct Due {
        TextBox *days;
        DateBox *date;

        std::optional<QDate> after(const std::optional<QDate> &first) const; // none without both
    };
    void workOut(const Due &due);
    void followFirst();

    DateBox *m_first = nullptr;
    std::optional<QDate> m_countedFrom; // the last first date on which the cursor came
    QList<Due> m_dues;
    std::function<bool()> m_isNew;
};
