/*
 * Walks through a table one row at a time in the order of its key and changes rows by that key.
 * Moves and searches all end in read(), which fetches a single row with a query of its own and
 * keeps a copy for value() and text(). Changes are gathered by set() between addNew() or edit()
 * and update(), which writes them in one statement and reads the row again. Reading another row
 * before update() drops them.
 */
#include "recordset.h"

#include "values.h"

#include <limits>

namespace
{

// A value as its column keeps it: typed texts are converted, what does not convert is refused.
QVariant stored(const Column &column, const QVariant &value)
{
    if (value.isNull())
        return {};
    const bool typed = value.typeId() == QMetaType::QString;
    const auto refuse = [&](ErrorNumber number) {
        return Error(number, column.name + ": valor inválido \"" + value.toString() + '"');
    };
    switch (column.kind) {
    case ColumnKind::Text:
        // toString() would write a decimal point; numberText() keeps one and a half as 1,5.
        return value.typeId() == QMetaType::Double ? numberText(value.toDouble()) : value.toString();
    case ColumnKind::Number:
    case ColumnKind::Whole16:
    case ColumnKind::Whole32: {
        const std::optional<double> number = typed ? parseNumber(value.toString()) : value.toDouble();
        if (!number)
            throw refuse(ErrorNumber::WrongValue);
        if (column.kind == ColumnKind::Number)
            return *number;
        const double most = column.kind == ColumnKind::Whole16 ? std::numeric_limits<qint16>::max()
                                                               : std::numeric_limits<qint32>::max();
        // The limits are checked before rounding: for Whole16, 32767,4 is refused although it
        // would round to 32767, while -32768 still fits.
        if (*number > most || *number < -most - 1)
            throw refuse(ErrorNumber::TooLarge);
        return wholeNumber(*number);
    }
    case ColumnKind::Date:
    case ColumnKind::DateAndTime: {
        if (!typed)
            return value;
        const std::optional<QDate> date = parseDate(value.toString());
        if (!date)
            throw refuse(ErrorNumber::WrongValue);
        return *date;
    }
    }
    return value;
}

QVariant cell(const Query &row, int index, ColumnKind kind)
{
    if (row.isNull(index))
        return {};
    switch (kind) {
    case ColumnKind::Date:
        return QDate::fromString(row.text(index).left(10), Qt::ISODate);
    case ColumnKind::DateAndTime:
        return QDateTime::fromString(row.text(index), Qt::ISODate);
    case ColumnKind::Text:
        return row.text(index);
    default:
        return row.value(index);
    }
}

} // namespace

Recordset::Recordset(Database &database, const QString &table) : m_database(database), m_name(table) {}

const Table &Recordset::table()
{
    if (!m_table)
        m_table = &m_database.table(m_name);
    return *m_table;
}

// The condition may hold question marks, filled from the values in their order; the last argument
// is empty or " DESC" and belongs to the key. When no row fits, the current row and pending
// changes stay as they were, so moveNext() on the last row returns false and remains there.
bool Recordset::read(const QString &condition, const QVariantList &values, const QString &order)
{
    const QString key = quoted(table().key);
    Query row(m_database,
              "SELECT " + key + ", * FROM " + quoted(m_name) + " WHERE " + condition + " ORDER BY " + key +
                  order + " LIMIT 1",
              values);
    if (!row.next())
        return false;
    cancelUpdate();
    m_fresh = false;
    m_present = true;
    m_key = row.whole(0);
    m_row.clear();
    // The key was selected in front of the star, so column i of the table is found at i + 1.
    for (int i = 0; i < table().columns.size(); ++i)
        m_row.append(cell(row, i + 1, table().columns[i].kind));
    return true;
}

// The first row is read only when something needs it. In an empty table the recordset stays fresh,
// so each later call looks again.
void Recordset::standOnFirst()
{
    if (m_fresh)
        moveFirst();
}

void Recordset::needRow()
{
    standOnFirst();
    if (!m_present)
        throw Error(ErrorNumber::NoCurrentRow, m_name + ": nenhum registro atual");
}

bool Recordset::moveFirst()
{
    return read("1", {}, "");
}

bool Recordset::moveLast()
{
    return read("1", {}, " DESC");
}

bool Recordset::moveNext()
{
    standOnFirst();
    return read(quoted(table().key) + " > ?", {m_key}, "");
}

bool Recordset::movePrevious()
{
    standOnFirst();
    return read(quoted(table().key) + " < ?", {m_key}, " DESC");
}

bool Recordset::moveTo(Key key)
{
    return read(quoted(table().key) + " = ?", {key}, "");
}

bool Recordset::findFirst(const Condition &condition)
{
    return read(condition.sql(), condition.values(), "");
}

bool Recordset::findLast(const Condition &condition)
{
    return read(condition.sql(), condition.values(), " DESC");
}

bool Recordset::findNext(const Condition &condition)
{
    standOnFirst();
    // The brackets keep an OR within the condition from escaping the key limit, since AND binds
    // tighter. The key comes last in the values because its mark does.
    return read('(' + condition.sql() + ") AND " + quoted(table().key) + " > ?",
                condition.values() + QVariantList{m_key}, "");
}

bool Recordset::findPrevious(const Condition &condition)
{
    standOnFirst();
    return read('(' + condition.sql() + ") AND " + quoted(table().key) + " < ?",
                condition.values() + QVariantList{m_key}, " DESC");
}

Recordset::Key Recordset::key()
{
    standOnFirst();
    return m_present ? m_key : 0;
}

// Gives the row as last read; what set() has gathered appears only after update().
QVariant Recordset::value(const QString &column)
{
    needRow();
    return m_row[table().indexOf(column)];
}

QString Recordset::text(const QString &column)
{
    const QVariant found = value(column);
    switch (found.typeId()) {
    case QMetaType::Double:
        return numberText(found.toDouble());
    case QMetaType::QDate:
        return dateText(found.toDate());
    case QMetaType::QDateTime:
        return dateText(found.toDate()) + ' ' + timeText(found.toTime());
    default:
        return found.toString();
    }
}

bool Recordset::isNull(const QString &column)
{
    return value(column).isNull();
}

void Recordset::addNew()
{
    cancelUpdate();
    m_state = Adding;
}

void Recordset::edit()
{
    needRow();
    cancelUpdate();
    // Set last, because needRow() may read a row and cancelUpdate() goes back to Reading as well.
    m_state = Editing;
}

void Recordset::set(const QString &column, const QVariant &value)
{
    if (m_state == Reading)
        throw Error(ErrorNumber::NoCurrentRow, m_name + ": nenhuma alteração iniciada");
    const int index = table().indexOf(column);
    m_changes[index] = stored(table().columns[index], value);
}

Recordset::Key Recordset::update()
{
    if (m_state == Reading)
        throw Error(ErrorNumber::NoCurrentRow, m_name + ": nenhuma alteração iniciada");
    QStringList names;
    // keys() and values() of the changes come in the same order, so each name meets its own value.
    for (const int index : m_changes.keys())
        names.append(quoted(table().columns[index].name));
    Key key = m_key;
    if (m_state == Adding) {
        const QString marks = QStringList(names.size(), "?").join(", ");
        m_database.execute(
            "INSERT INTO " + quoted(m_name) +
                (names.isEmpty() ? " DEFAULT VALUES" : " (" + names.join(", ") + ") VALUES (" + marks + ')'),
            m_changes.values());
        key = m_database.lastKey();
    } else if (!names.isEmpty()) {
        // For columns A and B the join gives "A = ?, B", and the text behind it adds the last "=
        // ?".
        const int changed = m_database.execute("UPDATE " + quoted(m_name) + " SET " + names.join(" = ?, ") +
                                                   " = ? WHERE " + quoted(table().key) + " = ?",
                                               m_changes.values() + QVariantList{m_key});
        if (changed == 0)
            throw Error(ErrorNumber::RowGone, m_name + ": o registro foi excluído por outra estação");
    }
    // Reached only on success; after an error the changes are kept, and update() may be tried
    // again.
    cancelUpdate();
    moveTo(key);
    return key;
}

void Recordset::cancelUpdate()
{
    m_state = Reading;
    m_changes.clear();
}

void Recordset::remove()
{
    needRow();
    const int removed = m_database.execute(
        "DELETE FROM " + quoted(m_name) + " WHERE " + quoted(table().key) + " = ?", {m_key});
    if (removed == 0)
        throw Error(ErrorNumber::RowGone, m_name + ": o registro já foi excluído por outra estação");
    // The old key is kept, so moveNext() and movePrevious() go on from where the row stood, while
    // value() and edit() throw until another row is read.
    m_present = false;
    cancelUpdate();
}
