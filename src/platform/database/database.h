#pragma once

#include "platform/database/error.h"

#include <QHash>
#include <QList>
#include <QString>
#include <QVariant>

#include <functional>
#include <map>
#include <memory>
#include <string_view>
#include <variant>

namespace SQLite
{
class Database;
class Statement;
} // namespace SQLite

// What a column holds, read from its declared type.
enum class ColumnKind { Text, Whole16, Whole32, Number, Date, DateAndTime };

// A text as boxes show it, as the value for a column of this kind; invalid when it is no number or no date.
QVariant typedValue(ColumnKind kind, const QString &text);

// A value as the file has it: Null, a whole number, a number or a text in UTF-8.
using RawValue = std::variant<std::monostate, qint64, double, std::string_view>;
QVariant variantOf(const RawValue &value); // invalid for Null

struct Column {
    QString name;
    ColumnKind kind = ColumnKind::Text;
};

struct Table {
    QString name;
    QString key; // the counter column that identifies a row
    QList<Column> columns;
    QHash<QString, int> places; // in `columns`, by name

    int find(const QString &column) const;    // whatever the case; -1 when there is none
    int indexOf(const QString &column) const; // like find(), but error 3265 when there is none
};

// What became of a transaction, for the recordsets that have read or written in it.
enum class Outcome { Open, Stored, Undone };

// An open database file. It opens files that exist and never makes one: a missing file is for the user to
// hear about. Several stations may have the same file open.
class Database
{
public:
    explicit Database(const QString &file);
    ~Database();

    QString file() const { return m_file; }
    const Table &table(const QString &name);
    ColumnKind kindOf(const QString &table, const QString &column); // Text for what is no column of a table

    // Runs one fixed statement with bound values and returns how many rows it changed.
    int execute(const QString &sql, const QVariantList &values = {});
    // The first column of the first row; invalid when there is none.
    QVariant value(const QString &sql, const QVariantList &values = {});
    // The first column of every row: the entries of a drop-down list.
    QStringList texts(const QString &sql, const QVariantList &values = {});
    // A number that grows with every change by this program and with every transaction. While it stays the
    // same, what was read still holds as far as this program knows.
    qint64 revision() const;

    // The transaction under way; null outside of a transaction.
    std::shared_ptr<const Outcome> transaction() const { return m_outcome; }
    // Runs when the transaction under way is stored, never when it is undone, and at once outside of a
    // transaction.
    void afterCommit(std::function<void()> action);
    // True while a transaction or a query that is not read to its end keeps other stations waiting.
    bool holdsLock() const;
    // How long a step waits for another station before it says that the file is locked.
    void setPatience(int milliseconds) { m_patience = milliseconds; }
    // Called again and again while a step waits for another station, so that the user can be shown why
    // nothing happens.
    static inline std::function<void()> whileWaiting;

    // Gives this program a private, empty copy of a table, which hides the shared one.
    void makePrivate(const QString &table);

    SQLite::Database &handle() { return *m_handle; }

private:
    friend class Query;
    friend class Transaction;
    std::unique_ptr<SQLite::Statement> prepared(const QString &sql);
    const Table &knownTable(const QString &name); // a Table without columns when the file lacks it
    bool waitForLock(int round);
    void giveBack(const QString &sql, std::unique_ptr<SQLite::Statement> statement);

    QString m_file;
    std::unique_ptr<SQLite::Database> m_handle; // declared before m_idle, whose statements must end first
    std::map<QString, Table> m_tables;
    std::map<QString, std::unique_ptr<SQLite::Statement>> m_idle; // compiled statements that nobody uses now
    int m_transactions = 0;                                       // how many are nested now
    // Beginnings and ends of transactions so far.
    qint64 m_boundaries = 0;
    std::shared_ptr<Outcome> m_outcome;
    std::vector<std::function<void()>> m_afterCommit;
    int m_patience;
};

// Rows of a query, one after the other:
//
//     Query rows(db, "SELECT CODIGO, NOME FROM LINHA WHERE NOME > ?", {name});
//     while (rows.next())
//         list->add(rows.whole(0), rows.text(1));
class Query
{
public:
    Query(Database &database, const QString &sql, const QVariantList &values = {});
    ~Query();
    Query(const Query &) = delete;
    Query &operator=(const Query &) = delete;

    bool next();
    void finish(); // ends the query early; a statement that writes is stored, or fails, only now
    int columns() const;
    QString name(int column) const;

    QVariant value(int column) const; // invalid for Null
    QString text(int column) const;   // as stored; empty for Null
    qint64 whole(int column) const;
    double number(int column) const;
    bool isNull(int column) const;
    RawValue raw(int column) const; // copies nothing, so a text is gone with the next row

private:
    Database &m_database;
    QString m_sql;
    std::unique_ptr<SQLite::Statement> m_statement;
};

// What belongs together: all of it is stored by commit(), or none of it. Transactions may be nested; the
// outermost decides.
class Transaction
{
public:
    explicit Transaction(Database &database);
    ~Transaction();
    Transaction(const Transaction &) = delete;
    Transaction &operator=(const Transaction &) = delete;

    void commit();

private:
    void end(Outcome outcome);

    Database &m_database;
    bool m_done = false;
};
