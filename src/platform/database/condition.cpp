/*
 * Builds WHERE clauses as SQL text with a ? for each value, beside a list of the values in the
 * same order. Values given through on() remember their column, so that values() can later turn a
 * typed text into that column's kind; those given through fromSql() are bound as they are. The
 * operators join both the SQL and the lists, and select() hands the two to a Query. An empty
 * condition stands for every row, and the operators treat it so.
 */
#include "platform/database/condition.h"

#include "platform/database/values.h"

#include <algorithm>

namespace
{

bool hasWildcard(const QString &pattern)
{
    return pattern.contains('*') || pattern.contains('?') || pattern.contains('#') || pattern.contains('[');
}

QString twoDigits(int number)
{
    // 5 gives 05: the result is compared as text with a piece of a stored date, where the zero
    // counts.
    return QString("%1").arg(number, 2, 10, QChar('0'));
}

} // namespace

QString quoted(const QString &name)
{
    QString result;
    for (QString part : name.split('.')) {
        if (!result.isEmpty())
            result += '.';
        result += '"' + part.replace('"', "\"\"") + '"';
    }
    return result;
}

Condition Condition::fromSql(const QString &sql, const QVariantList &values)
{
    Condition condition;
    condition.m_sql = sql;
    for (const QVariant &value : values)
        condition.m_values.append({{}, value});
    return condition;
}

Condition Condition::on(const QString &column, const QString &test, const QVariantList &values)
{
    Condition condition = fromSql(quoted(column) + ' ' + test, values);
    for (Value &value : condition.m_values)
        value.column = column;
    return condition;
}

QVariantList Condition::values(Database &database, const QString &table) const
{
    QVariantList values;
    for (const auto &[column, value] : m_values) {
        // Only a text tied to a column is converted. A QDate or a number from the program already
        // has its type.
        if (column.isEmpty() || value.typeId() != QMetaType::QString) {
            values.append(value);
            continue;
        }
        const QString owner = column.contains('.') ? column.section('.', 0, 0) : table;
        values.append(typedValue(database.kindOf(owner, column.section('.', -1)), value.toString()));
    }
    return values;
}

Condition Condition::joined(const QString &word, const Condition &other) const
{
    Condition both;
    // The brackets keep an OR inside an AND together. The lists are joined in the order of the two
    // SQL parts, since the marks are filled by position.
    both.m_sql = '(' + m_sql + ") " + word + " (" + other.m_sql + ')';
    both.m_values = m_values + other.m_values;
    return both;
}

Condition operator&&(const Condition &a, const Condition &b)
{
    if (a.isEmpty())
        return b;
    return b.isEmpty() ? a : a.joined("AND", b);
}

Condition operator||(const Condition &a, const Condition &b)
{
    // Every row or something else is still every row, so one empty side makes the whole empty.
    return a.isEmpty() || b.isEmpty() ? Condition() : a.joined("OR", b);
}

Condition operator!(const Condition &a)
{
    Condition opposite = a;
    // sql() turns an empty condition into 1, so its opposite is NOT (1), which no row meets. A
    // comparison with a Null column stays Null under NOT and is not met either, unlike in
    // differs().
    opposite.m_sql = "NOT (" + a.sql() + ')';
    return opposite;
}

Condition equals(const QString &column, const QVariant &value)
{
    return Condition::on(column, "= ?", {value});
}

// The spellings of a name follow each other in an index, the plain one first. Without likelihood() the
// database would rather read the whole table than sort the few rows that it finds there.
Condition sameName(const QString &column, const QString &name)
{
    if (std::none_of(name.begin(), name.end(), [](QChar c) { return c.isLetter(); }))
        return equals(column, name);
    const QString plain = withoutAccents(name);
    // For JOÃO the range starts at JOAO and ends before JOAO followed by character 1, which leaves
    // a longer name such as JOAOZINHO outside.
    return Condition::fromSql(
        QString("likelihood(%1 >= ?, 0.001) AND likelihood(%1 < ?, 0.001)").arg(quoted(column)),
        {plain, QString(plain + QChar(1))});
}

Condition differs(const QString &column, const QVariant &value)
{
    // SQL reads this as (column = ?) IS NOT 1. With a Null column the bracket is Null, which is
    // not 1, so the row is taken.
    return Condition::on(column, "= ? IS NOT 1", {value});
}

Condition above(const QString &column, const QVariant &value)
{
    return Condition::on(column, "> ?", {value});
}

Condition between(const QString &column, const QVariant &first, const QVariant &last)
{
    return Condition::on(column, "BETWEEN ? AND ?", {first, last});
}

Condition isNull(const QString &column)
{
    return Condition::on(column, "IS NULL");
}

Condition like(const QString &column, const QString &pattern)
{
    if (!hasWildcard(pattern))
        return sameName(column, pattern);
    // The pattern has to be the first argument, because matchesFunction() keeps it prepared under
    // argument 0.
    return Condition::fromSql("MATCHES(?, " + quoted(column) + ')', {pattern});
}

QString contains(const QString &typed)
{
    return '*' + typed + '*';
}

Condition inMonth(const QString &column, int month, int year)
{
    const QDate first(year, month, 1);
    // February 2024 runs from 2024-02-01 to 2024-02-29, both included. An impossible month makes
    // invalid dates, which are bound as Null and match nothing.
    return between(column, first, first.addMonths(1).addDays(-1));
}

// Every row is tested, and cutting the stored 2024-05-07 is quicker than reading it as a date.
Condition inMonth(const QString &column, int month)
{
    return Condition::fromSql("substr(" + quoted(column) + ", 6, 2) = ?", {twoDigits(month)});
}

Condition onDayOfYear(const QString &column, int day, int month)
{
    // 7 May is looked for as 05-07, month first as in the stored date.
    return Condition::fromSql("substr(" + quoted(column) + ", 6, 5) = ?",
                              {twoDigits(month) + '-' + twoDigits(day)});
}

Query select(Database &database, const QString &columns, const QString &table, const Condition &where,
             const QString &rest)
{
    return Query(database,
                 "SELECT " + columns + " FROM " + quoted(table) + " WHERE " + where.sql() + ' ' + rest,
                 where.values(database, table));
}

QList<qint64> keysOf(Database &database, const QString &table, const Condition &where)
{
    QList<qint64> keys;
    // Sorted here: with ORDER BY rowid the database would read the whole table and not the index.
    for (Query found = select(database, "rowid", table, where); found.next();)
        keys.append(found.whole(0));
    std::sort(keys.begin(), keys.end());
    return keys;
}
