#include "platform/database/condition.h"

#include <QDate>

namespace
{

bool hasWildcard(const QString &pattern)
{
    return pattern.contains('*') || pattern.contains('?') || pattern.contains('#') || pattern.contains('[');
}

QString twoDigits(int number)
{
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
    condition.m_values = values;
    return condition;
}

Condition operator&&(const Condition &a, const Condition &b)
{
    if (a.isEmpty())
        return b;
    if (b.isEmpty())
        return a;
    return Condition::fromSql('(' + a.m_sql + ") AND (" + b.m_sql + ')', a.m_values + b.m_values);
}

Condition operator||(const Condition &a, const Condition &b)
{
    if (a.isEmpty() || b.isEmpty())
        return {};
    return Condition::fromSql('(' + a.m_sql + ") OR (" + b.m_sql + ')', a.m_values + b.m_values);
}

Condition operator!(const Condition &a)
{
    return Condition::fromSql("NOT (" + a.sql() + ')', a.m_values);
}

Condition equals(const QString &column, const QVariant &value)
{
    return Condition::fromSql(quoted(column) + " = ?", {value});
}

Condition differs(const QString &column, const QVariant &value)
{
    return Condition::fromSql('(' + quoted(column) + " = ?) IS NOT 1", {value});
}

Condition above(const QString &column, const QVariant &value)
{
    return Condition::fromSql(quoted(column) + " > ?", {value});
}

Condition between(const QString &column, const QVariant &first, const QVariant &last)
{
    return Condition::fromSql(quoted(column) + " BETWEEN ? AND ?", {first, last});
}

Condition isNull(const QString &column)
{
    return Condition::fromSql(quoted(column) + " IS NULL");
}

Condition like(const QString &column, const QString &pattern)
{
    if (!hasWildcard(pattern))
        return equals(column, pattern);
    return Condition::fromSql("MATCHES(?, " + quoted(column) + ')', {pattern});
}

QString contains(const QString &typed)
{
    return '*' + typed + '*';
}

Condition inMonth(const QString &column, int month, int year)
{
    const QDate first(year, month, 1);
    return between(column, first, first.addMonths(1).addDays(-1));
}

Condition inMonth(const QString &column, int month)
{
    return Condition::fromSql("strftime('%m', " + quoted(column) + ") = ?", {twoDigits(month)});
}

Condition onDayOfYear(const QString &column, int day, int month)
{
    return Condition::fromSql("strftime('%d/%m', " + quoted(column) + ") = ?",
                              {twoDigits(day) + '/' + twoDigits(month)});
}
