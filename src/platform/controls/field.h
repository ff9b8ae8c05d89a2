#pragma once

#include <QString>
#include <QWidget>

#include <optional>

class Recordset;

// A control that holds a value of the window, as text: what a text box says, the date as dd/mm/yyyy, "S" or
// "N" of a tick box, the value of the chosen option. An empty text means that nothing is there.
//
// In the .ui file a control names the column that it stands for, and how an empty one is stored:
//     column   the table's column
//     rule     keep    an empty box leaves the stored value as it was (when no rule is given)
//              always  stored as it is, the empty text too; columns of numbers and dates refuse it (error 13)
//              zero    an empty box is stored as 0
//              null    an emptied box empties the column
//              show    shown, never stored (a counter)
//     cut      stores only so many characters
class Field
{
public:
    virtual ~Field() = default;

    virtual QString fieldText() const = 0;
    virtual void setFieldText(const QString &text) = 0;
    // Why the user can't leave the control as it is; empty when all is well.
    virtual QString complaint() const { return {}; }

    // Whether the user has been at work here since the program filled the control or a rule accepted it. To
    // type or pick the same text again counts, to pass through does not.
    bool isChanged() const { return m_settled != fieldText(); }
    void settle() { m_settled = fieldText(); }
    void markChanged() { m_settled.reset(); }

    // Whether the user, or a rule that he set off, has changed the control since the row was shown.
    bool isTouched() const { return m_typed || isBrought() || fieldText() != m_untouched; }
    // Whether the control says what the user has typed or picked since the row was shown, and not what a rule
    // has worked out.
    bool isTyped() const { return m_typed == fieldText(); }
    // Whether the user has typed or picked here, and the control says something else than the row did.
    bool isCorrected() const { return m_typed && fieldText() != m_untouched; }
    // Whether the control names somebody or something else than when the row was shown.
    bool namesAnother() const;
    // Puts in what follows from something else on the screen: a customer's name from his code, a due date
    // from the closing date. An emptied control empties its column then, whatever its rule. What was brought
    // goes when its source changes, unless the user has typed there since; isBrought() tells.
    void bring(const QString &text)
    {
        setFieldText(text);
        m_brought = text;
    }
    bool isBrought() const { return m_brought == fieldText(); }
    // Says again what the row holds, as if nothing had been typed or brought since it was shown.
    void takeBack()
    {
        setFieldText(m_untouched);
        m_typed.reset();
        m_brought.reset();
    }
    // What the control said when the row was shown.
    QString untouchedText() const { return m_untouched; }
    // Takes the present text as the window's way to show what the row holds, and not as a change of the
    // user's.
    void takeAsShown() { m_untouched = fieldText(); }

protected:
    void noteTyping()
    {
        m_typed = fieldText();
        m_brought.reset();
        markChanged();
    }
    // When the user leaves: a blank typed behind a name would make it another one. A lone blank stays.
    void cutBlanksBehind();

private:
    friend void showFields(QWidget *, Recordset &);
    friend void clearFields(QWidget *);
    friend void writeFields(QWidget *, Recordset &);
    friend class SharedRow;
    void rememberStored(const QString &stored);

    QString m_shown;     // what the row held when it was shown, or what this window has stored since
    QString m_untouched; // what the control said then
    std::optional<QString> m_typed;   // what the user typed or picked last since then
    std::optional<QString> m_brought; // what was brought last, when nothing was typed since
    // The text replaces another desk's value, and is stored even when it is empty.
    bool m_replacesTheirs = false;
    std::optional<QString> m_settled = QString();
};

// The controls of a window, or of a frame in it, without those of the windows that it has opened.
template <class Control = QWidget> QList<Control *> controlsOf(const QWidget *window)
{
    QList<Control *> controls = window->findChildren<Control *>();
    controls.removeIf([own = window->window()](const QWidget *control) { return control->window() != own; });
    return controls;
}

template <class Action> void forEachField(QWidget *window, Action action)
{
    for (QWidget *control : controlsOf(window))
        if (auto *field = dynamic_cast<Field *>(control))
            action(*field, *control);
}

// Shows the current row in the controls that stand for its columns.
void showFields(QWidget *window, Recordset &row);
// Empties every control of the window, also those without a column.
void clearFields(QWidget *window);
// Writes the controls into the row being added or changed. What the user has not touched is not written, so
// that two desks which change different things of one row both keep theirs.
void writeFields(QWidget *window, Recordset &row);
// Whether the user has changed what the window shows of a row, not counting some of the boxes.
bool isCorrected(const QWidget *window, const QList<const QWidget *> &but = {});
// Asks before a paper is printed that lacks what was typed. False when the user wants to store it first.
bool acceptsPaper(bool lacksTyped);

// False after the complaint when the box is blank; the box gets the cursor then.
bool isFilled(QWidget *box, const QString &complaint, const QString &title = "ATENÇÃO!");

QString columnOf(const QWidget &control); // empty for a control without a column

// The control that stands for a column. Rows of boxes are addressed by their columns' numbers:
//
//     fieldOf<MoneyBox>(this, "VLR" + QString::number(instalment))->setNumber(value);
QWidget *controlOf(const QWidget *window, const QString &column);
template <class Control> Control *fieldOf(const QWidget *window, const QString &column)
{
    return qobject_cast<Control *>(controlOf(window, column));
}
