/*
 * Carries values between a window's controls and a database row, and records what was shown, typed
 * and brought, so that a save can tell the user's changes from another desk's. showFields() fills
 * the controls and sets that record through rememberStored(). writeFields() compares against it,
 * applies each control's rule to blank text, and renews the record once the row is stored.
 */
#include "platform/controls/field.h"

#include "platform/controls/message.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"

#include <QPointer>

#include <algorithm>

void Field::rememberStored(const QString &stored)
{
    // The two records can differ: m_shown is the row's own text, while takeAsShown() reads back
    // what the control makes of it.
    m_shown = stored;
    m_typed.reset();
    m_brought.reset();
    m_replacesTheirs = false;
    takeAsShown();
}

bool Field::namesAnother() const
{
    return !isSameName(fieldText(), m_untouched);
}

void Field::cutBlanksBehind()
{
    QString text = fieldText();
    while (text.endsWith(' '))
        text.chop(1);
    if (!isTyped() || text.isEmpty() || text == fieldText())
        return;
    // noteTyping() has to follow, or m_typed would keep the longer text and isTyped() would turn
    // false.
    setFieldText(text);
    noteTyping();
}

QWidget *controlOf(const QWidget *window, const QString &column)
{
    for (QWidget *control : controlsOf(window))
        if (columnOf(*control) == column)
            return control;
    throw std::logic_error("no control has the column " + column.toStdString());
}

void showFields(QWidget *window, Recordset &row)
{
    forEachField(window, [&](Field &field, QWidget &control) {
        const QString column = columnOf(control);
        if (column.isEmpty())
            return;
        const QString text = row.text(column);
        field.setFieldText(text);
        field.rememberStored(text);
    });
}

void clearFields(QWidget *window)
{
    forEachField(window, [](Field &field, QWidget &) {
        field.setFieldText({});
        field.rememberStored({});
    });
}

void writeFields(QWidget *window, Recordset &row)
{
    forEachField(window, [&](Field &field, QWidget &control) {
        const QString column = columnOf(control);
        QString rule = control.property("rule").toString();
        if (column.isEmpty() || rule == "show")
            return;
        if (!row.isAdding() && !field.isTouched() && row.text(column) != field.m_shown)
            return; // another desk has changed the column since
        // Such a text must be able to empty the column, so "keep" acts as "null" here.
        const bool replaces = field.m_replacesTheirs || field.isBrought();
        if (replaces && rule != "zero" && rule != "always")
            rule = "null";
        QString text = field.fieldText();
        if (isBlank(text)) {
            if (!row.isAdding() && text == field.m_shown && !replaces && !row.isNull(column))
                return; // the stored value shows as nothing, or another desk has filled the column
            if (rule == "zero")
                text = "0";
            else if (rule == "null")
                text.clear();
            else if (rule != "always")
                return;
        }
        // An unchanged text is spared when a row is changed: with cut = 10, a stored text of 12
        // characters still equals m_shown below and is not shortened by a mere save.
        if (const int most = control.property("cut").toInt();
            most && (row.isAdding() || text != field.m_shown))
            text.truncate(most);
        // Typing the shown text again still sets m_typed, so it is written, even over another
        // desk's newer value.
        if (!row.isAdding() && text == field.m_shown && !field.m_typed && !field.isBrought())
            return;
        row.set(column, rule == "null" && text.isEmpty() ? QVariant() : QVariant(text));
        // The callback may run after the window is gone. The field is part of the control, so the
        // QPointer tells whether the reference still holds.
        row.whenStored([&field, text, alive = QPointer(&control)] {
            if (alive)
                field.rememberStored(text);
        });
    });
}

bool isCorrected(const QWidget *window, const QList<const QWidget *> &but)
{
    return std::ranges::any_of(controlsOf(window), [&](const QWidget *control) {
        const auto *field = dynamic_cast<const Field *>(control);
        return field && !columnOf(*control).isEmpty() && !but.contains(control) && field->isCorrected();
    });
}

bool acceptsPaper(bool lacksTyped)
{
    return !lacksTyped ||
           confirm("HÁ ALTERAÇÕES NÃO GRAVADAS, QUE O PAPEL NÃO TERÁ. IMPRIMIR ASSIM MESMO?", "ATENÇÃO");
}

bool isFilled(QWidget *box, const QString &complaint, const QString &title)
{
    // The cast to a reference throws std::bad_cast if the box is not a Field.
    if (!isBlank(dynamic_cast<Field &>(*box).fieldText()))
        return true;
    message(complaint, title);
    box->setFocus();
    return false;
}

QString columnOf(const QWidget &control)
{
    return control.property("column").toString();
}
