/*
 * Gives drop-downs their lines through one model interface, either from a fixed list of texts or
 * from a table's column. data() takes its text from at(). The table kind counts its rows in
 * refresh(), reads them in pages as at() asks for them, and keeps the pages until the next
 * refresh(). Its count, pages and rowOf() share one filter and one order, name and then rowid, so
 * that a row number means the same entry in all of them.
 */
#include "platform/controls/entries.h"

#include "platform/database/textmatch.h"
#include "platform/database/values.h"

namespace
{

class FixedEntries : public Entries
{
public:
    FixedEntries(const QStringList &texts, QObject *parent) : Entries(parent), m_texts(texts) {}

    int rowCount(const QModelIndex &parent) const override
    {
        return parent.isValid() ? 0 : int(m_texts.size());
    }
    Entry at(int row) const override { return {row, m_texts.value(row)}; }
    int rowOf(const Entry &entry) const override { return int(entry.key); }

    QList<Entry> holding(const QString &piece, int most) const override
    {
        const TextPattern inside(contains(piece).toStdString());
        const TextPattern atStart((piece + '*').toStdString());
        QList<Entry> leading, others;
        // Only enough leading entries end the loop early, because a later text that begins with
        // the piece still goes before those that merely hold it. With most = 2, the piece "an" and
        // the texts joana, ana, andre, the result is ana, andre.
        for (int row = 0; row < m_texts.size() && leading.size() < most; ++row) {
            const std::string text = m_texts[row].toStdString();
            if (inside.matches(text))
                (atStart.matches(text) ? leading : others).append(at(row));
        }
        return (leading + others).mid(0, most);
    }

private:
    const QStringList m_texts;
};

class TableEntries : public Entries
{
public:
    TableEntries(Database &database, const QString &table, const QString &column, const Condition &where,
                 QObject *parent)
        : Entries(parent), m_database(database), m_table(table), m_column(column), m_name(quoted(column)),
          m_listed(where && Condition::on(column, "> ''"))
    {
    }

    int rowCount(const QModelIndex &parent) const override { return parent.isValid() ? 0 : m_count; }

    void refresh() override
    {
        // Counted before the reset begins, so that a query that throws leaves the old entries in
        // place.
        const int now = count({});
        beginResetModel();
        m_count = now;
        m_pages.clear();
        endResetModel();
    }

    Entry at(int row) const override
    {
        constexpr int pageSize = 200;
        // Row 450 lies on page 2, which is read from offset 400, as its entry 50.
        const int page = row / pageSize;
        try {
            if (!m_pages.contains(page))
                m_pages.insert(page, read({}, pageSize, page * pageSize));
        } catch (const Error &) {
            // At() is called while the list is painted, where no message can open.
            m_pages.insert(page, {});
        }
        return m_pages[page].value(row % pageSize);
    }

    QList<Entry> holding(const QString &piece, int most) const override
    {
        const QString plain = withoutAccents(piece);
        // The range from the piece to the piece followed by U+FFFD stands for "begins with".
        const Condition atStart = between(m_column, plain, QString(plain + QChar(0xFFFD)));
        const QList<Entry> leading = read(atStart, most);
        // Excluding atStart keeps the leading entries from coming twice. With most = 10 and 7
        // leading entries, at most 3 others are read.
        return leading + read(like(m_column, contains(piece)) && !atStart, most - int(leading.size()));
    }

    // Qt calls match() for the letters typed into a list. Its own version would read row after row.
    QModelIndexList match(const QModelIndex &start, int, const QVariant &value, int,
                          Qt::MatchFlags flags) const override
    try {
        if (m_count == 0 || !flags.testFlag(Qt::MatchStartsWith))
            return {};
        const QString typed = withoutAccents(value.toString());
        const auto fits = [&](int row) {
            return withoutAccents(at(row).text).startsWith(typed, Qt::CaseInsensitive);
        };
        // A current entry that still fits keeps its place. Otherwise rowOf() counts the names
        // sorted before the typed letters, which gives the first candidate: for ANA, BRUNO, CARLA
        // and "CA" that is row 2.
        const int row = start.isValid() && fits(start.row()) ? start.row() : rowOf({0, typed});
        // The row equals m_count when all names sort before the typed letters.
        return row < m_count && fits(row) ? QModelIndexList{index(row)} : QModelIndexList();
    } catch (const Error &) {
        return {};
    }

    int rowOf(const Entry &entry) const override
    {
        // Repeats the order of read() as a count: smaller names, then equal names with a smaller
        // rowid. If ANA stands first with the rowids 5 and 9, key 9 is row 1.
        return count(Condition::on(m_column, "< ?", {entry.text})) +
               count(equals(m_column, entry.text) && Condition::fromSql("rowid < ?", {entry.key}));
    }

private:
    int count(const Condition &where) const
    {
        Query rows = select(m_database, "count(*)", m_table, where && m_listed);
        return rows.next() ? int(rows.whole(0)) : 0;
    }

    QList<Entry> read(const Condition &where, int most, int skipped = 0) const
    {
        const Condition wanted = where && m_listed;
        Query rows(m_database,
                   "SELECT rowid, " + m_name + " FROM " + quoted(m_table) + " WHERE " + wanted.sql() +
                       " ORDER BY " + m_name + ", rowid LIMIT ? OFFSET ?",
                   wanted.values(m_database, m_table) + QVariantList{most, skipped});
        QList<Entry> found;
        while (rows.next())
            found.append({rows.whole(0), rows.text(1)});
        return found;
    }

    Database &m_database;
    const QString m_table, m_column, m_name;
    const Condition m_listed;
    int m_count = 0;
    // Mutable because at() is const and yet fills the pages.
    mutable QHash<int, QList<Entry>> m_pages;
};

} // namespace

QVariant Entries::data(const QModelIndex &index, int role) const
{
    const bool asksText = index.isValid() && (role == Qt::DisplayRole || role == Qt::EditRole);
    return asksText ? QVariant(at(index.row()).text) : QVariant();
}

Entries *fixedEntries(const QStringList &texts, QObject *parent)
{
    return new FixedEntries(texts, parent);
}

Entries *tableEntries(Database &database, const QString &table, const QString &column, const Condition &where,
                      QObject *parent)
{
    return new TableEntries(database, table, column, where, parent);
}
