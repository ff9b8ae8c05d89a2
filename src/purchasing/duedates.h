#pragma once

#include <QList>
#include <QString>

#include <functional>

class DateBox;
class TextBox;
class Window;

// The due dates of a requisition on the screen. Each date but the first may be worked out from the box before
// it, which holds a number of days after the first date.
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
        QString countedFrom; // the first date when this one was shown or last worked out
    };
    void workOutDate(Due &due);

    DateBox *m_first = nullptr;
    QList<Due> m_dues;
    std::function<bool()> m_isNew;
};
