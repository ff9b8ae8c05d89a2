/*
 * Holds a date as masked text: the mask shapes the typing, text() reads it back, and date() and
 * complaint() judge it through parseDate(). Filling by the program ends in setText(), which
 * settles the field, while the user's typing reaches noteTyping() through textEdited and marks it
 * changed.
 */
#include "platform/controls/datebox.h"

#include "platform/controls/boxes.h"
#include "platform/database/values.h"

#include <algorithm>

DateBox::DateBox(QWidget *parent) : QLineEdit(parent)
{
    giveBoxColours(this);
    selectOnEntry(this);
    setMonthOnly(false);
    connect(this, &QLineEdit::textEdited, this, [this] { noteTyping(); });
}

void DateBox::setMonthOnly(bool monthOnly)
{
    m_monthOnly = monthOnly;
    // The mask requires no digit, or Qt would not signal Enter in a half-typed box.
    setInputMask(monthOnly ? QString("00/0000;_") : QString("00/00/0000;_"));
}

QString DateBox::text() const
{
    const QString shown = displayText();
    // The mask's blanks and slashes are part of displayText(), so a digit decides whether anything
    // was typed.
    const bool typed = std::any_of(shown.begin(), shown.end(), [](QChar c) { return c.isDigit(); });
    return typed ? shown : QString();
}

void DateBox::setText(const QString &text)
{
    QLineEdit::setText(text);
    setCursorPosition(0);
    settle();
}

std::optional<QDate> DateBox::date() const
{
    return parseDate(m_monthOnly ? "01/" + text() : text());
}

void DateBox::proposeToday()
{
    if (text().isEmpty())
        setDate(QDate::currentDate());
}

void DateBox::keepToday()
{
    if (!isTyped())
        setDate(QDate::currentDate());
}

// A click would place the cursor amid the empty mask.
void DateBox::mouseReleaseEvent(QMouseEvent *event)
{
    QLineEdit::mouseReleaseEvent(event);
    if (text().isEmpty())
        selectAll();
}

void DateBox::setDate(const QDate &date)
{
    // The month form drops the day and its slash: 05/03/2024 becomes 03/2024.
    setText(m_monthOnly ? dateText(date).mid(3) : dateText(date));
}

QString DateBox::complaint() const
{
    return text().isEmpty() || date() ? QString() : QString("DATA INVALIDA");
}
