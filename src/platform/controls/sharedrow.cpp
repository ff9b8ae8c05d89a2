/*
 * Keeps a save from mixing the changes of two desks in one row. The stored text of each column is
 * compared with what its box showed at first and what it holds now. check() refuses a save where
 * both desks have touched one group, checkAll() where another desk has changed any box with a
 * column. After a refusal, merge() sets the user's entries aside, has the stored row shown and
 * lays the entries over it.
 */
#include "platform/controls/sharedrow.h"

#include "platform/controls/message.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"

#include <QAbstractButton>
#include <QHash>

#include <algorithm>

namespace
{

// Some windows store 0 for an empty box.
bool saysNothing(const QString &text)
{
    return isBlank(text) || text == "0";
}

// The texts in the boxes of a line, without its tick boxes; none for a free line.
QStringList textsOf(const QList<Field *> &line)
{
    QStringList texts;
    for (const Field *field : line)
        if (!saysNothing(field->fieldText()) && !dynamic_cast<const QAbstractButton *>(field))
            texts.append(field->fieldText());
    return texts;
}

} // namespace

QStringList numbered(const QString &columns, int count)
{
    QStringList groups;
    for (int number = 1; number <= count; ++number)
        groups.append(QString(columns).replace('#', QString::number(number)));
    return groups;
}

Overtaken::Overtaken() : Refusal("ESTE REGISTRO FOI ALTERADO POR OUTRA ESTAÇÃO! NADA FOI GRAVADO.") {}

// Keeps the order of the columns, by which merge() matches one line with another. Pairs and lines
// may name only columns that have a Field in the window, since the pointers are used as they come.
QList<Field *> SharedRow::fieldsOf(const QString &columns) const
{
    QList<Field *> fields;
    for (const QString &column : columns.split(' '))
        fields.append(dynamic_cast<Field *>(controlOf(m_window, column)));
    return fields;
}

// A stored value that this screen shows too is not counted as another desk's change.
bool SharedRow::isChangedElsewhere(const Field &field, const QString &stored)
{
    // Shown "5", stored "7": changed elsewhere while the box says "5", but not once the user has
    // typed "7" too. Shown empty and stored "0" is no change either.
    return stored != field.m_shown && stored != field.m_untouched && stored != field.fieldText() &&
           !(saysNothing(stored) && saysNothing(field.m_shown));
}

void SharedRow::check(Recordset &row) const
{
    QStringList here, elsewhere;
    forEachField(m_window, [&](Field &field, QWidget &control) {
        const QString column = columnOf(control);
        if (field.isTouched())
            here.append(column);
        if (!column.isEmpty() && isChangedElsewhere(field, row.text(column)))
            elsewhere.append(column);
    });
    // One touched column and one changed elsewhere are enough, even if they differ: with "QTD1
    // VLU1", a QTD1 typed here and a VLU1 changed elsewhere throw. Only columns named in a group,
    // a pair or a line count.
    for (const QString &group : m_together.groups + m_together.pairs + m_together.lines) {
        // Split into whole names, so that QTD1 is not found in QTD10.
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
        if (!columnOf(control).isEmpty() && isChangedElsewhere(field, row.text(columnOf(control))))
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

    // What is laid over the stored row later, by box. `covers` tells whether the entry may be
    // marked as replacing another desk's.
    QHash<Field *, Entry> own;
    const auto keep = [&](const QList<Field *> &fields, bool covers = true) {
        for (Field *field : fields)
            own[field] = {field->fieldText(), field->m_typed, field->isChanged(), covers};
    };
    forEachField(m_window, [&](Field &field, QWidget &control) {
        if (field.isTouched() && !columnOf(control).isEmpty())
            keep({&field}, !field.isTyped()); // a box that the user has emptied himself follows its rule
    });
    // A pair is kept whole though one box was touched; otherwise the user's code could end up
    // beside the other desk's name. This also overwrites the entries made above, so `covers` is
    // true for them.
    for (const QString &pair : m_together.pairs)
        if (isTouched(fieldsOf(pair)))
            keep(fieldsOf(pair));
    QList<std::pair<QList<Field *>, QStringList>> added; // lines, with their texts
    QList<QList<Field *>> unused;
    // Untouched lines may serve as a refuge. A touched one may move there only if it was free when
    // shown; a line that had texts before keeps its place, with just its touched boxes laid over.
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

    // Overwrites the boxes, so everything above must have been copied by now, and what follows
    // reads the stored row from them.
    guarded(show);

    QString words = QString::fromUtf8(Overtaken().what()) +
                    "\nA TELA MOSTRA OS DADOS ATUAIS COM AS SUAS ALTERAÇÕES. CONFIRA E GRAVE NOVAMENTE.";
    // Lines that another desk has filled meanwhile are no longer free.
    unused.removeIf([](const QList<Field *> &line) { return !textsOf(line).isEmpty(); });
    for (const auto &[line, texts] : added) {
        const QStringList theirs = textsOf(line);
        // The place is still free, or both desks have entered the same: the line stays where it
        // is.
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
        // Must come before setFieldText(), while the box still holds the stored text to compare
        // with.
        field->m_replacesTheirs = entry.covers && field->fieldText() != entry.text;
        field->setFieldText(entry.text);
        field->m_typed = entry.typed;
        if (entry.changed)
            field->markChanged();
    }
    // Runs once the user's entries are back, so that it computes from the mixed screen; the
    // message comes last, over the finished result.
    guarded(workOut);
    message(words, Overtaken().title);
}
