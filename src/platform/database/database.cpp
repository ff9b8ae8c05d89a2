/*
 * Opens an SQLite file that several stations share, runs statements on it and turns SQLite's
 * failures into Error with a readable reason. A Query borrows a prepared statement through
 * prepared(), binds its values, steps through the rows and hands the statement back in its
 * destructor for later use with the same SQL. Transactions nest by a counter: the outermost begins
 * and commits, and one that ends without commit() undoes the whole. Actions given to afterCommit()
 * wait for that outcome. While another station holds the file, SQLite calls waitForLock() until
 * the patience runs out.
 */
#include "platform/database/database.h"

#include "platform/database/condition.h"
#include "platform/database/textmatch.h"
#include "platform/database/values.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <sqlite3.h>

#include <QFileInfo>
#include <QThread>

#include <utility>

namespace
{

// How long a station waits for another one, in milliseconds. A save has to outlast the longest print; a user
// who only starts the program has nothing to lose.
constexpr int patienceAtOpening = 2000;
constexpr int patienceAtWork = 30000;

// An empty result tells translated() to show SQLite's own message instead.
QString reasonFor(ErrorNumber number)
{
    switch (number) {
    case ErrorNumber::OutOfMemory:
        return "memória insuficiente";
    case ErrorNumber::DuplicateKey:
        return "código já existente";
    case ErrorNumber::DiskFull:
        return "disco cheio";
    case ErrorNumber::ReadOnly:
        return "o arquivo está somente para leitura";
    case ErrorNumber::ReadFailed:
    case ErrorNumber::WriteFailed:
        return "falha de disco ou de rede";
    case ErrorNumber::Damaged:
        return "o arquivo está danificado ou não é um banco de dados";
    case ErrorNumber::CannotOpen:
        return "o arquivo não pode ser aberto";
    case ErrorNumber::Locked:
        return "em uso por outra estação";
    default:
        return {};
    }
}

ErrorNumber numberFor(const SQLite::Exception &error)
{
    const int extended = error.getExtendedErrorCode();
    switch (error.getErrorCode()) {
    case SQLITE_NOMEM:
        return ErrorNumber::OutOfMemory;
    case SQLITE_CONSTRAINT:
        // Another broken constraint, such as NOT NULL, is WrongValue. reasonFor() has no text for
        // it, so SQLite's message is shown.
        return extended == SQLITE_CONSTRAINT_UNIQUE || extended == SQLITE_CONSTRAINT_PRIMARYKEY
                   ? ErrorNumber::DuplicateKey
                   : ErrorNumber::WrongValue;
    case SQLITE_FULL:
        return ErrorNumber::DiskFull;
    case SQLITE_READONLY:
        return ErrorNumber::ReadOnly;
    case SQLITE_IOERR:
        return extended == SQLITE_IOERR_READ || extended == SQLITE_IOERR_SHORT_READ
                   ? ErrorNumber::ReadFailed
                   : ErrorNumber::WriteFailed;
    case SQLITE_CORRUPT:
    case SQLITE_NOTADB:
        return ErrorNumber::Damaged;
    case SQLITE_CANTOPEN:
        return ErrorNumber::CannotOpen;
    case SQLITE_BUSY:
    case SQLITE_LOCKED:
        return ErrorNumber::Locked;
    default:
        break;
    }
    const std::string_view text = error.what();
    // SQLite reports a missing table or column with its general error code, so only the message
    // tells them apart.
    if (text.find("no such table") != text.npos)
        return ErrorNumber::TableMissing;
    if (text.find("no such column") != text.npos)
        return ErrorNumber::ColumnMissing;
    return ErrorNumber::Other;
}

Error translated(const SQLite::Exception &error, const QString &file)
{
    const ErrorNumber number = numberFor(error);
    const QString reason = reasonFor(number);
    return Error(number, QFileInfo(file).fileName() + ": " +
                             (reason.isEmpty() ? QString::fromUtf8(error.what()) : reason));
}

int comparePtbr(void *, int lengthA, const void *a, int lengthB, const void *b)
{
    return compareTexts({static_cast<const char *>(a), std::size_t(lengthA)},
                        {static_cast<const char *>(b), std::size_t(lengthB)});
}

// MATCHES(pattern, text). The pattern is prepared once and kept for all rows of the statement.
void matchesFunction(sqlite3_context *context, int, sqlite3_value **arguments)
{
    // The text is asked for before its size, since sqlite3_value_text() may convert the value and
    // so change the number of bytes.
    const auto bytes = [](sqlite3_value *value) {
        const auto *text = reinterpret_cast<const char *>(sqlite3_value_text(value));
        return text ? std::string_view(text, std::size_t(sqlite3_value_bytes(value))) : std::string_view();
    };
    if (sqlite3_value_type(arguments[1]) == SQLITE_NULL)
        return;
    auto *pattern = static_cast<TextPattern *>(sqlite3_get_auxdata(context, 0));
    if (!pattern) {
        // The first row is answered from the local pattern, because SQLite may delete the kept one
        // as soon as it is handed over. It also drops it when the statement is reset, so a reused
        // statement does not meet the pattern of an earlier use.
        const TextPattern fresh(bytes(arguments[0]));
        sqlite3_result_int(context, fresh.matches(bytes(arguments[1])));
        sqlite3_set_auxdata(context, 0, new TextPattern(fresh),
                            [](void *kept) { delete static_cast<TextPattern *>(kept); });
        return;
    }
    sqlite3_result_int(context, pattern->matches(bytes(arguments[1])));
}

// CENTS(amount)
void centsFunction(sqlite3_context *context, int, sqlite3_value **arguments)
{
    // Without a result the function returns Null, so a missing amount does not become 0.
    if (sqlite3_value_type(arguments[0]) != SQLITE_NULL)
        sqlite3_result_double(context, inCents(sqlite3_value_double(arguments[0])));
}

// A missing date is stored as Null. An empty text would make an unpaid bill look paid.
void bindDate(SQLite::Statement &statement, int index, const QString &date)
{
    if (date.isEmpty())
        statement.bind(index);
    else
        statement.bind(index, date.toStdString());
}

void bind(SQLite::Statement &statement, int index, const QVariant &value)
{
    if (value.isNull())
        return statement.bind(index);
    switch (value.typeId()) {
    case QMetaType::Bool:
    case QMetaType::Int:
    case QMetaType::UInt:
    case QMetaType::LongLong:
        return statement.bind(index, int64_t(value.toLongLong()));
    case QMetaType::Double:
        return statement.bind(index, value.toDouble());
    case QMetaType::QDate:
        return bindDate(statement, index, value.toDate().toString(Qt::ISODate));
    case QMetaType::QDateTime:
        return bindDate(statement, index, value.toDateTime().toString("yyyy-MM-dd HH:mm:ss"));
    default:
        return statement.bind(index, value.toString().toStdString());
    }
}

ColumnKind declaredKind(const QString &declared)
{
    static const std::map<QString, ColumnKind> kinds = {{"SMALLINT", ColumnKind::Whole16},
                                                        {"INTEGER", ColumnKind::Whole32},
                                                        {"DOUBLE", ColumnKind::Number},
                                                        {"DATE", ColumnKind::Date},
                                                        {"DATETIME", ColumnKind::DateAndTime}};
    const auto found = kinds.find(declared.toUpper());
    return found == kinds.end() ? ColumnKind::Text : found->second;
}

} // namespace

QVariant typedValue(ColumnKind kind, const QString &text)
{
    const auto valueOf = [](const auto &parsed) { return parsed ? QVariant(*parsed) : QVariant(); };
    switch (kind) {
    case ColumnKind::Text:
        return text;
    case ColumnKind::Number:
        return valueOf(parseNumber(text));
    case ColumnKind::Whole16:
    case ColumnKind::Whole32:
        // 45.000 loses its dot first, so that a whole number typed with thousands is read as
        // 45000.
        return valueOf(parseNumber(withoutThousandsDots(text)));
    default:
        return valueOf(parseDate(text));
    }
}

QVariant variantOf(const RawValue &value)
{
    if (const auto *text = std::get_if<std::string_view>(&value))
        return QString::fromUtf8(text->data(), qsizetype(text->size()));
    if (const auto *whole = std::get_if<qint64>(&value))
        return *whole;
    if (const auto *number = std::get_if<double>(&value))
        return *number;
    return {};
}

int Table::find(const QString &column) const
{
    if (const auto place = places.constFind(column); place != places.constEnd())
        return *place;
    for (qsizetype i = 0; i < columns.size(); ++i)
        if (columns[i].name.compare(column, Qt::CaseInsensitive) == 0)
            return int(i);
    return -1;
}

int Table::indexOf(const QString &column) const
{
    if (const int place = find(column); place >= 0)
        return place;
    throw Error(ErrorNumber::ColumnMissing, name + ": coluna " + column + " inexistente");
}

Database::Database(const QString &file) : m_file(file), m_patience(patienceAtOpening)
{
    const QFileInfo info(file);
    if (!info.isFile())
        throw Error(ErrorNumber::FileMissing, info.fileName() + ": arquivo não encontrado");
    // SQLite takes a file without content for a new database.
    if (info.size() == 0)
        throw Error(ErrorNumber::Damaged, info.fileName() + ": " + reasonFor(ErrorNumber::Damaged));
    // SQLite opens a file lazily. The SELECT at the end of the exec() below makes it read the
    // file, so a damaged or locked one fails here, under the short patience, and not at the first
    // real question.
    try {
        // Only one thread uses a connection, so SQLite needs no mutex.
        m_handle = std::make_unique<SQLite::Database>(file.toStdString(),
                                                      SQLite::OPEN_READWRITE | SQLite::OPEN_NOMUTEX);
        sqlite3 *raw = m_handle->getHandle();
        // SQLite keeps `this` for as long as the connection lives, so the object must stay at its
        // address.
        sqlite3_busy_handler(
            raw,
            [](void *self, int round) -> int { return static_cast<Database *>(self)->waitForLock(round); },
            this);
        // SQLite would take a misspelt column name in double quotes for a text.
        sqlite3_db_config(raw, SQLITE_DBCONFIG_DQS_DML, 0, nullptr);
        sqlite3_db_config(raw, SQLITE_DBCONFIG_DQS_DDL, 0, nullptr);
        sqlite3_create_function(raw, "CENTS", 1, SQLITE_UTF8 | SQLITE_DETERMINISTIC, nullptr, centsFunction,
                                nullptr, nullptr);
        sqlite3_create_collation(raw, "PTBR", SQLITE_UTF8, nullptr, comparePtbr);
        sqlite3_create_function(raw, "MATCHES", 2, SQLITE_UTF8 | SQLITE_DETERMINISTIC, nullptr,
                                matchesFunction, nullptr, nullptr);
        // A write-ahead log needs memory that stations on a shared folder do not have in common. A large
        // change (up to so many pages) stays in memory until its commit, so the others can read meanwhile.
        // The cache (in kB) holds a register whole, which a list by name reads out of order; a sort that
        // outgrows it goes on in a temporary file of this machine.
        m_handle->exec("PRAGMA journal_mode = DELETE; PRAGMA synchronous = FULL; PRAGMA temp_store = FILE; "
                       "PRAGMA cache_size = -16000; "
                       "PRAGMA cache_spill = 20000; SELECT count(*) FROM sqlite_master");
        // SQLite falls back to reading only, without an error, when the file may not be written.
        if (sqlite3_db_readonly(raw, "main") == 1)
            throw Error(ErrorNumber::ReadOnly, info.fileName() + ": " + reasonFor(ErrorNumber::ReadOnly));
    } catch (const SQLite::Exception &error) {
        throw translated(error, file);
    }
    m_patience = patienceAtWork;
}

Database::~Database() = default;

bool Database::waitForLock(int round)
{
    constexpr int nap = 5; // milliseconds
    constexpr int noticed = 100;
    // With naps of 5 ms, a patience of 2000 ends at round 400 and one of 30000 at round 6000.
    // False makes SQLite give up with SQLITE_BUSY, which numberFor() turns into Locked.
    if (round * nap >= m_patience)
        return false;
    // Called in each round from 20 on, in the middle of an SQLite call, so it must not change this
    // connection. The time it takes is not counted as waiting.
    if (round * nap >= noticed && whileWaiting)
        whileWaiting();
    QThread::msleep(nap);
    return true;
}

const Table &Database::knownTable(const QString &name)
{
    const auto known = m_tables.find(name);
    if (known != m_tables.end())
        return known->second;
    Table table{name, "rowid", {}, {}};
    Query columns(*this, "SELECT name, type, pk FROM pragma_table_info(?)", {name});
    while (columns.next()) {
        table.places[columns.text(0)] = int(table.columns.size());
        table.columns.append({columns.text(0), declaredKind(columns.text(1))});
        // A single primary key column declared exactly INTEGER is SQLite's other name for the
        // rowid, so its own name can serve as the key.
        if (columns.whole(2) && columns.text(1) == "INTEGER")
            table.key = columns.text(0);
    }
    static const Table none;
    // A missing table is not remembered, so one that is created later is found at the next call.
    return table.columns.isEmpty() ? none : m_tables.emplace(name, table).first->second;
}

const Table &Database::table(const QString &name)
{
    const Table &table = knownTable(name);
    if (table.columns.isEmpty())
        throw Error(ErrorNumber::TableMissing,
                    QFileInfo(m_file).fileName() + ": tabela " + name + " inexistente");
    return table;
}

ColumnKind Database::kindOf(const QString &table, const QString &column)
{
    const Table &found = knownTable(table);
    // For an unknown column find() gives -1 and value() a default column, so nothing is thrown
    // here; SQLite reports the wrong name when it prepares the statement.
    return found.columns.value(found.find(column)).kind;
}

std::unique_ptr<SQLite::Statement> Database::prepared(const QString &sql)
{
    // When a part of a transaction has failed, what follows in it would be stored on its own.
    if (m_transactions > 0 && sqlite3_get_autocommit(m_handle->getHandle()))
        throw Error(ErrorNumber::Other, QFileInfo(m_file).fileName() + ": a operação foi desfeita");
    // A statement leaves m_idle while it is in use, so a second Query with the same SQL, inside
    // the loop of the first, gets one of its own.
    const auto idle = m_idle.find(sql);
    if (idle == m_idle.end())
        return std::make_unique<SQLite::Statement>(*m_handle, sql.toStdString());
    auto statement = std::move(idle->second);
    m_idle.erase(idle);
    return statement;
}

void Database::giveBack(const QString &sql, std::unique_ptr<SQLite::Statement> statement)
{
    constexpr std::size_t mostKept = 300;
    if (!statement || m_idle.size() >= mostKept)
        return;
    // tryReset() does not throw, which matters because ~Query() comes here. Outside a transaction
    // the reset also lets go of the file's read lock. Clearing the bindings keeps old values out
    // of a later use.
    statement->tryReset();
    statement->clearBindings();
    m_idle[sql] = std::move(statement);
}

int Database::execute(const QString &sql, const QVariantList &values)
{
    Query statement(*this, sql, values);
    while (statement.next())
        ;
    // SQLite counts the rows of the last INSERT, UPDATE or DELETE; after another statement, such
    // as BEGIN, the number is an older one.
    return m_handle->getChanges();
}

QVariant Database::value(const QString &sql, const QVariantList &values)
{
    Query rows(*this, sql, values);
    const QVariant first = rows.next() ? rows.value(0) : QVariant();
    // Unlike the destructor's tryReset(), this passes a failure on. `first` is already a copy and
    // outlives the row. A missing row and a Null both give an empty QVariant.
    rows.finish();
    return first;
}

QStringList Database::texts(const QString &sql, const QVariantList &values)
{
    Query rows(*this, sql, values);
    QStringList found;
    while (rows.next())
        found.append(rows.text(0));
    return found;
}

qint64 Database::revision() const
{
    // A transaction that changes 3 rows adds 5: one at its start, three for the rows, one at its
    // end. The end has to count because a rollback changes the data but not SQLite's total.
    // Changes by other connections are not in it.
    return m_boundaries + sqlite3_total_changes(m_handle->getHandle());
}

void Database::afterCommit(std::function<void()> action)
{
    // m_outcome is set while a transaction is open; without one there is nothing to wait for.
    // After a rollback the queued actions are dropped without being run.
    if (m_outcome)
        m_afterCommit.push_back(std::move(action));
    else
        action();
}

bool Database::holdsLock() const
{
    return m_transactions > 0 || sqlite3_txn_state(m_handle->getHandle(), nullptr) != SQLITE_TXN_NONE;
}

void Database::makePrivate(const QString &table)
{
    // Only the definition is copied, not the rows. For this connection the temporary table then
    // hides the one in the file wherever its name stands without "main".
    QString sql =
        value("SELECT sql FROM main.sqlite_master WHERE type = 'table' AND name = ?", {table}).toString();
    if (sql.isEmpty())
        throw Error(ErrorNumber::TableMissing,
                    QFileInfo(m_file).fileName() + ": tabela " + table + " inexistente");
    sql.replace("COLLATE NOCASE", "COLLATE PTBR"); // no other program has to read the private copy
    // SQLite stores a definition with CREATE TABLE in capitals at its start, however it was typed,
    // so that many characters can be replaced blindly.
    execute(sql.replace(0, qstrlen("CREATE TABLE"), "CREATE TEMP TABLE"));
}

Query::Query(Database &database, const QString &sql, const QVariantList &values)
    : m_database(database), m_sql(sql)
{
    try {
        m_statement = database.prepared(sql);
        // Parameters count from 1, the columns of a row from 0. A ? without a value stays Null.
        for (qsizetype i = 0; i < values.size(); ++i)
            bind(*m_statement, int(i) + 1, values[i]);
    } catch (const SQLite::Exception &error) {
        throw translated(error, database.file());
    }
}

Query::~Query()
{
    m_database.giveBack(m_sql, std::move(m_statement));
}

bool Query::next()
{
    // After false, finish() has to come before another call, as SQLiteCpp refuses to step a
    // finished statement. The bound values stay, and the rows start again from the first.
    try {
        return m_statement->executeStep();
    } catch (const SQLite::Exception &error) {
        throw translated(error, m_database.file());
    }
}

void Query::finish()
{
    try {
        m_statement->reset();
    } catch (const SQLite::Exception &error) {
        throw translated(error, m_database.file());
    }
}

int Query::columns() const
{
    return m_statement->getColumnCount();
}

QString Query::name(int column) const
{
    return QString::fromUtf8(m_statement->getColumnName(column));
}

QVariant Query::value(int column) const
{
    return variantOf(raw(column));
}

RawValue Query::raw(int column) const
{
    const SQLite::Column cell = m_statement->getColumn(column);
    switch (cell.getType()) {
    case SQLITE_NULL:
        return {};
    case SQLITE_INTEGER:
        return qint64(cell.getInt64());
    case SQLITE_FLOAT:
        return cell.getDouble();
    default:
        // The view points into SQLite's memory and holds only until the next step or reset;
        // value() makes a copy for longer use.
        const char *text = cell.getText();
        return std::string_view(text, std::size_t(cell.getBytes()));
    }
}

QString Query::text(int column) const
{
    const SQLite::Column cell = m_statement->getColumn(column);
    const char *text = cell.getText();
    return QString::fromUtf8(text, cell.getBytes());
}

qint64 Query::whole(int column) const
{
    // Null reads as 0 here; isNull() tells the two apart.
    return m_statement->getColumn(column).getInt64();
}

double Query::number(int column) const
{
    return m_statement->getColumn(column).getDouble();
}

bool Query::isNull(int column) const
{
    return m_statement->isColumnNull(column);
}

Transaction::Transaction(Database &database) : m_database(database)
{
    // Asking for the write lock at once makes two stations wait for each other in turn instead of failing
    // half-way.
    if (m_database.m_transactions == 0) {
        // If this throws, the counter is still untouched and no destructor runs, so nothing has to
        // be undone.
        m_database.execute("BEGIN IMMEDIATE");
        m_database.m_outcome = std::make_shared<Outcome>(Outcome::Open);
    }
    ++m_database.m_transactions;
    ++m_database.m_boundaries;
}

Transaction::~Transaction()
{
    if (m_done)
        return;
    // An inner transaction that failed undoes the outer ones too. SQLite may have rolled back already.
    m_database.handle().tryExec("ROLLBACK");
    // When an inner transaction has rolled back, the outer one is still counted, and prepared()
    // refuses its further statements, COMMIT included. The outer destructor then comes here too,
    // its own ROLLBACK failing quietly in tryExec(), and brings the counter back to 0.
    end(Outcome::Undone);
}

void Transaction::commit()
{
    // An inner commit only lowers the counter. If COMMIT throws, end() is not reached and the
    // destructor rolls back. Call this once at most, or the counter falls twice.
    if (m_database.m_transactions == 1)
        m_database.execute("COMMIT");
    end(Outcome::Stored);
}

void Transaction::end(Outcome outcome)
{
    m_done = true;
    ++m_database.m_boundaries;
    if (--m_database.m_transactions > 0)
        return;
    *std::exchange(m_database.m_outcome, {}) = outcome;
    // The queue is emptied and m_outcome cleared before the actions run, so an action may open a
    // transaction or call afterCommit() itself. One that throws keeps the later ones from running.
    for (const auto &action : std::exchange(m_database.m_afterCommit, {}))
        if (outcome == Outcome::Stored)
            action();
}
