#include "platform/database/recordset.h"

#include "platform/database/values.h"

#include <algorithm>
#include <limits>

namespace
{

// A value as its column keeps it: typed texts are converted, what does not convert is refused.
QVariant toStored(const Column &column, const QVariant &value)
{
    if (value.isNull())
        return {};
    const auto refuse = [&](ErrorNumber number) {
        return Error(number, column.name + ": valor inválido \"" + value.toString() + '"');
    };
    const QVariant given =
        value.typeId() == QMetaType::QString ? typedValue(column.kind, value.toString()) : value;
    if (!given.isValid())
        throw refuse(ErrorNumber::WrongValue);
    switch (column.kind) {
    case ColumnKind::Text:
        return given.typeId() == QMetaType::Double ? numberText(given.toDouble()) : given.toString();
    case ColumnKind::Number:
        return given.toDouble();
    case ColumnKind::Whole16:
    case ColumnKind::Whole32: {
        const double most = column.kind == ColumnKind::Whole16 ? std::numeric_limits<qint16>::max()
                                                               : std::numeric_limits<qint32>::max();
        if (given.toDouble() > most || given.toDouble() < -most - 1)
            throw refuse(ErrorNumber::TooLarge);
        return wholeNumber(given.toDouble());
    }
    case ColumnKind::Date:
        return given.toDate();
    default:
        return given;
    }
}

// A stored value as the program uses it: ISO texts become dates.
QVariant fromStored(const Column &column, const QVariant &value)
{
    if (value.isNull())
        return value;
    switch (column.kind) {
    case ColumnKind::Date:
        return QDate::fromString(value.toString().left(10), Qt::ISODate);
    case ColumnKind::DateAndTime:
        return QDateTime::fromString(value.toString(), Qt::ISODate);
    default:
        return value;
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

QList<Recordset::Row> Recordset::rowsOf(const QString &sql, const QVariantList &values)
{
    Query query(m_database, sql, values);
    QList<Row> rows;
    while (query.next()) {
        Row row{query.whole(0), QVariantList(table().columns.size())};
        int column = 0;
        for (QVariant &cell : row.cells)
            cell = query.value(++column);
        rows.append(std::move(row));
    }
    return rows;
}

QList<Recordset::Row> Recordset::read(const QString &condition, const QVariantList &values,
                                      const QString &order, int most)
{
    const QString key = quoted(table().key);
    return rowsOf("SELECT " + key + ", * FROM " + quoted(m_name) + " WHERE " + condition + " ORDER BY " +
                      key + order + " LIMIT " + QString::number(most),
                  values);
}

bool Recordset::standOn(QList<Row> rows)
{
    if (rows.isEmpty())
        return false;
    cancelUpdate();
    makeCurrent(std::move(rows));
    return true;
}

void Recordset::makeCurrent(QList<Row> rows)
{
    noteTransaction();
    Row row = rows.takeFirst();
    m_fresh = false;
    m_present = true;
    m_key = row.key;
    m_row = std::move(row.cells);
    m_ahead = std::move(rows);
}

void Recordset::noteTransaction()
{
    const auto transaction = m_database.transaction();
    if (transaction && transaction != m_readIn && !wasUndone())
        m_keyBefore = m_key;
    m_readIn = transaction;
}

bool Recordset::wasUndone() const
{
    return m_readIn && *m_readIn == Outcome::Undone;
}

void Recordset::readAgain(Key key)
{
    QList<Row> rows = read(quoted(table().key) + " = ?", {key}, "");
    if (!rows.isEmpty())
        return makeCurrent(std::move(rows));
    noteTransaction();
    m_key = key;
    m_present = false;
    m_fresh = key == 0;
}

// Reads the current row again where needed: a new transaction works on the row as it is now, what was read in
// an undone transaction was never stored, and a fresh recordset has yet to read its first row.
void Recordset::refreshCurrentRow()
{
    if (wasUndone()) {
        if (m_state == Editing && m_key != m_keyBefore)
            cancelUpdate(); // it was meant for another row
        readAgain(m_keyBefore);
    } else if (m_present && m_database.transaction() && m_database.transaction() != m_readIn) {
        readAgain(m_key);
    }
    if (!m_fresh)
        return;
    // Reading the first row is no move of the user's, so a row being added is not dropped.
    if (QList<Row> rows = read("1", {}, ""); !rows.isEmpty())
        makeCurrent(std::move(rows));
}

void Recordset::needRow()
{
    refreshCurrentRow();
    if (!m_present)
        throw Error(ErrorNumber::NoCurrentRow, m_name + ": nenhum registro atual");
}

bool Recordset::moveFirst()
{
    return standOn(read("1", {}, ""));
}

bool Recordset::moveLast()
{
    return standOn(read("1", {}, " DESC"));
}

bool Recordset::moveNext()
{
    // Every read is several trips to a shared folder, so a walk takes more rows with each. A user who clicks
    // from row to row is too slow to ever get a row that was read ahead.
    constexpr int blink = 20; // milliseconds
    constexpr int most = 64;
    refreshCurrentRow();
    const bool walking =
        m_readAt.isValid() && m_readAt.elapsed() < blink && m_readRevision == m_database.revision();
    if (walking && !m_ahead.isEmpty())
        return standOn(std::move(m_ahead));
    m_stride = walking ? std::min(2 * m_stride, most) : 1;
    m_readAt.start();
    m_readRevision = m_database.revision();
    return standOn(read(quoted(table().key) + " > ?", {m_key}, "", m_stride));
}

bool Recordset::movePrevious()
{
    refreshCurrentRow();
    return standOn(read(quoted(table().key) + " < ?", {m_key}, " DESC"));
}

bool Recordset::moveTo(Key key)
{
    return standOn(read(quoted(table().key) + " = ?", {key}, ""));
}

bool Recordset::findFirst(const Condition &condition)
{
    return standOn(read(condition.sql(), condition.values(m_database, m_name), ""));
}

bool Recordset::findLast(const Condition &condition)
{
    return standOn(read(condition.sql(), condition.values(m_database, m_name), " DESC"));
}

Recordset::Key Recordset::key()
{
    refreshCurrentRow();
    return m_present ? m_key : 0;
}

QVariant Recordset::value(const QString &column)
{
    needRow();
    const int index = table().indexOf(column);
    return fromStored(table().columns[index], m_row[index]);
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
    // Another desk may have changed the row, or another statement of this transaction.
    if (m_present && !wasUndone()) {
        readAgain(m_key);
        m_present = true; // when the row is gone, update() tells
    }
    needRow();
    cancelUpdate();
    m_state = Editing;
}

void Recordset::set(const QString &column, const QVariant &value)
{
    if (m_state == Reading)
        throw Error(ErrorNumber::NoCurrentRow, m_name + ": nenhuma alteração iniciada");
    const int index = table().indexOf(column);
    m_changes[index] = toStored(table().columns[index], value);
}

Recordset::Key Recordset::update()
{
    if (m_state == Editing && wasUndone())
        refreshCurrentRow();
    if (m_state == Reading)
        throw Error(ErrorNumber::NoCurrentRow, m_name + ": nenhuma alteração iniciada");
    QStringList names;
    for (const int index : m_changes.keys())
        names.append(quoted(table().columns[index].name));
    // The statement that stores the row also reads it. A second statement could fail, and the user would
    // store the row again.
    const QString key = quoted(table().key);
    const QString returning = " RETURNING " + key + ", *";
    QList<Row> written;
    if (m_state == Adding) {
        const QString marks = QStringList(names.size(), "?").join(", ");
        written = rowsOf("INSERT INTO " + quoted(m_name) +
                             (names.isEmpty() ? QString(" DEFAULT VALUES")
                                              : " (" + names.join(", ") + ") VALUES (" + marks + ')') +
                             returning,
                         m_changes.values());
    } else if (names.isEmpty()) {
        written = read(key + " = ?", {m_key}, "");
    } else {
        written = rowsOf("UPDATE " + quoted(m_name) + " SET " + names.join(" = ?, ") + " = ? WHERE " + key +
                             " = ?" + returning,
                         m_changes.values() + QVariantList{m_key});
    }
    const auto waiting = m_whenStored;
    if (!standOn(std::move(written)))
        throw Error(ErrorNumber::RowGone, m_name + ": o registro foi excluído por outra estação");
    for (const auto &action : waiting)
        m_database.afterCommit(action);
    return m_key;
}

void Recordset::cancelUpdate()
{
    m_state = Reading;
    m_changes.clear();
    m_whenStored.clear();
}

void Recordset::remove()
{
    needRow();
    const int removed = m_database.execute(
        "DELETE FROM " + quoted(m_name) + " WHERE " + quoted(table().key) + " = ?", {m_key});
    if (removed == 0)
        throw Error(ErrorNumber::RowGone, m_name + ": o registro já foi excluído por outra estação");
    m_present = false;
    cancelUpdate();
}
