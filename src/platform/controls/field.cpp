#include "platform/controls/field.h"

#include "platform/controls/message.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"

#include <QAbstractButton>
#include <QHash>
#include <QPointer>

#include <algorithm>

namespace
{

template <class Action> void forEachField(QWidget *window, Action action)
{
    for (QWidget *control : controlsOf(window))
        if (auto *field = dynamic_cast<Field *>(control))
            action(*field, *control);
}

// Some windows store 0 for an empty box.
bool saysNothing(const QString &text)
{
    return isBlank(text) || text == "0";
}

// What a line says, but for its ticks; nothing when it is free.
QStringList textsOf(const QList<Field *> &line)
{
    QStringList texts;
    for (const Field *field : line)
        if (!saysNothing(field->fieldText()) && !dynamic_cast<const QAbstractButton *>(field))
            texts.append(field->fieldText());
    return texts;
}

} // namespace

void Field::agreeWith(const QString &stored)
{
    m_shown = stored;
    m_typed.reset();
    m_covers = false;
    takeAsShown();
}

// What this screen says too is no news.
bool Field::isChangedElsewhere(const QString &stored) const
{
    return stored != m_shown && stored != m_untouched && stored != fieldText() &&
           !(saysNothing(stored) && saysNothing(m_shown));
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
        field.agreeWith(text);
    });
}

void clearFields(QWidget *window)
{
    forEachField(window, [](Field &field, QWidget &) {
        field.setFieldText({});
        field.agreeWith({});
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
            return; // another desk has changed it since
        if (field.m_covers && rule != "zero" && rule != "always")
            rule = "null";
        QString text = field.fieldText();
        if (isBlank(text)) {
            if (!row.isAdding() && text == field.m_shown && !row.isNull(column))
                return; // it holds something that shows as nothing, or another desk has filled it
            if (rule == "zero")
                text = "0";
            else if (rule == "null")
                text.clear();
            else if (rule != "always")
                return;
        }
        if (const int most = control.property("cut").toInt();
            most && (row.isAdding() || text != field.m_shown))
            text.truncate(most);
        if (!row.isAdding() && text == field.m_shown && !field.m_typed)
            return;
        row.set(column, rule == "null" && text.isEmpty() ? QVariant() : QVariant(text));
        row.whenStored([&field, text, alive = QPointer(&control)] {
            if (alive)
                field.agreeWith(text);
        });
    });
}

QStringList numbered(const QString &columns, int count)
{
    QStringList groups;
    for (int number = 1; number <= count; ++number)
        groups.append(QString(columns).replace('#', QString::number(number)));
    return groups;
}

Overtaken::Overtaken() : Refusal("ESTE REGISTRO FOI ALTERADO POR OUTRA ESTAÇÃO! NADA FOI GRAVADO.") {}

QList<Field *> SharedRow::fieldsOf(const QString &columns) const
{
    QList<Field *> fields;
    for (const QString &column : columns.split(' '))
        fields.append(dynamic_cast<Field *>(controlOf(m_window, column)));
    return fields;
}

void SharedRow::check(Recordset &row) const
{
    QStringList here, elsewhere;
    forEachField(m_window, [&](Field &field, QWidget &control) {
        const QString column = columnOf(control);
        if (field.isTouched())
            here.append(column);
        if (!column.isEmpty() && field.isChangedElsewhere(row.text(column)))
            elsewhere.append(column);
    });
    for (const QString &group : m_together.groups + m_together.pairs + m_together.lines) {
        const auto isInGroup = [columns = group.split(' ')](const QString &one) {
            return columns.contains(one);
        };
        if (std::ranges::any_of(here, isInGroup) && std::ranges::any_of(elsewhere, isInGroup))
            throw Overtaken();
    }
}

void SharedRow::checkAll(Recordset &row) const
{
    forEachField(m_window, [&](Field &field, QWidget &control) {
        if (!columnOf(control).isEmpty() && field.isChangedElsewhere(row.text(columnOf(control))))
            throw Overtaken();
    });
}

void SharedRow::merge(const std::function<void()> &show, const std::function<void()> &workOut) const
{
    struct Entry {
        QString text;
        std::optional<QString> typed;
        bool changed;
        bool covers;
    };
    const auto isTouched = [](const QList<Field *> &fields) {
        return std::ranges::any_of(fields, &Field::isTouched);
    };

    QHash<Field *, Entry> own;
    const auto keep = [&](const QList<Field *> &fields, bool covers = true) {
        for (Field *field : fields)
            own[field] = {field->fieldText(), field->m_typed, field->isChanged(), covers};
    };
    forEachField(m_window, [&](Field &field, QWidget &control) {
        if (field.isTouched() && !columnOf(control).isEmpty())
            keep({&field}, !field.isTyped()); // a box that he has emptied himself follows its rule
    });
    for (const QString &pair : m_together.pairs)
        if (isTouched(fieldsOf(pair)))
            keep(fieldsOf(pair));
    QList<std::pair<QList<Field *>, QStringList>> added; // lines, with their texts
    QList<QList<Field *>> unused;
    for (const QString &columns : m_together.lines) {
        const QList<Field *> line = fieldsOf(columns);
        const auto wasFree = [](const Field *field) {
            return saysNothing(field->m_shown) || dynamic_cast<const QAbstractButton *>(field);
        };
        if (!isTouched(line)) {
            unused.append(line);
        } else if (!textsOf(line).isEmpty() && std::ranges::all_of(line, wasFree)) {
            added.append({line, textsOf(line)});
            keep(line);
        }
    }

    guarded(show);

    QString words = QString::fromUtf8(Overtaken().what()) +
                    "\nA TELA MOSTRA OS DADOS ATUAIS COM AS SUAS ALTERAÇÕES. CONFIRA E GRAVE NOVAMENTE.";
    unused.removeIf([](const QList<Field *> &line) { return !textsOf(line).isEmpty(); });
    for (const auto &[line, texts] : added) {
        const QStringList theirs = textsOf(line);
        if (theirs.isEmpty() || theirs == texts)
            continue;
        if (unused.isEmpty()) {
            words += "\nNÃO HÁ LINHA LIVRE. A SUA ESTÁ NO LUGAR DE: " + theirs.join(' ');
            continue;
        }
        const QList<Field *> free = unused.takeFirst();
        for (qsizetype i = 0; i < line.size(); ++i)
            own.insert(free[i], own.take(line[i]));
    }
    for (const auto &[field, entry] : own.asKeyValueRange()) {
        field->m_covers = entry.covers && field->fieldText() != entry.text;
        field->setFieldText(entry.text);
        field->m_typed = entry.typed;
        if (entry.changed)
            field->markChanged();
    }
    guarded(workOut);
    message(words, Overtaken().title);
}

bool isFilled(QWidget *box, const QString &complaint, const QString &title)
{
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
