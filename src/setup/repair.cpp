#include "setup/setup.h"

#include "platform/database/condition.h"
#include "platform/database/database.h"

#include <QCryptographicHash>
#include <QDir>
#include <QFile>
#include <QTemporaryDir>

#include <cerrno>
#include <filesystem>

namespace
{

void check(Database &database, const QString &scope = {})
{
    if (database.value("PRAGMA integrity_check" + scope) != "ok")
        throw Error(ErrorNumber::Damaged, {});
}

// DROP INDEX and REINDEX read the old index, and fail on a damaged one. So each index is only struck from the
// schema, and its pages are left for the compacting.
void rebuildIndexes(Database &database)
{
    Transaction transaction(database);
    const QString made = " FROM sqlite_master WHERE type = 'index' AND sql IS NOT NULL";
    const QStringList indexes = database.texts("SELECT sql" + made);
    database.execute("PRAGMA writable_schema = ON");
    database.execute("DELETE" + made);
    database.execute("PRAGMA writable_schema = RESET");
    database.execute("REINDEX"); // the indexes that keep a column unique
    for (const QString &index : indexes)
        database.execute(index);
    transaction.commit();
}

// Opening the file undoes an interrupted change, and the first write takes away a journal that holds no
// change.
void mend(const QString &file)
{
    Database database(file);
    const QStringList tables = database.texts("SELECT name FROM sqlite_master WHERE type = 'table'");
    if (tables.isEmpty()) // the stump of a file passes for a new database
        throw Error(ErrorNumber::Damaged, {});
    rebuildIndexes(database);
    // Compacting would hide a table's damage, by dropping the rows that it can't find.
    for (const QString &table : tables)
        check(database, '(' + quoted(table) + ')');
    database.execute("VACUUM");
    check(database);
}

bool looksDamaged(const Error &error)
{
    switch (error.number()) {
    case ErrorNumber::Damaged:
    case ErrorNumber::DuplicateKey:  // rows that no unique index would have let in
    case ErrorNumber::ColumnMissing: // a header or a schema that makes no sense
    case ErrorNumber::TableMissing:
    case ErrorNumber::Other:
        return true;
    default:
        return false;
    }
}

Error inUse(const QString &file)
{
    return Error(ErrorNumber::Locked, QFileInfo(file).fileName() + ": em uso por outra estação");
}

// Gives a checksum of what it has copied.
QByteArray copyWhole(const QString &file, const QTemporaryDir &place)
{
    const QString name = QFileInfo(file).fileName();
    QFile source(file), copy(place.filePath(name));
    if (!place.isValid() || !copy.open(QIODevice::WriteOnly))
        throw Error(ErrorNumber::WriteFailed,
                    QString("%1: não foi possível fazer uma cópia de trabalho em %2")
                        .arg(name, QDir::toNativeSeparators(QDir::tempPath())));
    if (!source.open(QIODevice::ReadOnly)) // a journal goes when its desk has saved
        throw errno == ENOENT ? inUse(file) : Error(ErrorNumber::ReadFailed, {});
    const qint64 size = source.size();
    QCryptographicHash sum(QCryptographicHash::Md5);
    for (QByteArray piece; !(piece = source.read(1 << 20)).isEmpty(); sum.addData(piece))
        if (copy.write(piece) != piece.size() || !copy.flush())
            throw Error(ErrorNumber::DiskFull, {});
    if (source.error() != QFile::NoError || copy.size() < std::min(size, source.size()))
        throw Error(ErrorNumber::ReadFailed, {});
    return sum.result();
}

// A copy is mended first, so that a file beyond repair stays as it is. The copy never takes the file's place:
// a desk that was left open would go on writing into the old one.
//
// A read that fails looks like damage to SQLite, and so does a copy made while a desk saves. So a file is
// given up only when two copies with the same bytes have failed.
bool canBeMended(const QString &file)
{
    QByteArray sums[2];
    for (QByteArray &sum : sums) {
        const QTemporaryDir trial;
        sum = copyWhole(file, trial);
        if (QFile::exists(file + "-journal"))
            sum += copyWhole(file + "-journal", trial);
        try {
            mend(trial.filePath(QFileInfo(file).fileName()));
            return true;
        } catch (const Error &error) {
            if (!looksDamaged(error))
                throw;
        }
    }
    if (sums[0] != sums[1])
        throw inUse(file);
    return false;
}

// New indexes that find no room to be compacted would only leave the file larger.
void requireRoom(const QFileInfo &file)
{
    std::error_code unknown;
    const auto drive = std::filesystem::space(file.filesystemFilePath(), unknown);
    if (!unknown && drive.capacity > 0 && drive.available / 2 < std::uintmax_t(file.size()))
        throw Error(ErrorNumber::DiskFull, {});
}

// False for a file beyond repair.
bool repair(const QString &file)
try {
    requireRoom(QFileInfo(file));
    if (!canBeMended(file))
        return false;
    mend(file);
    return true;
} catch (const Error &error) {
    if (error.number() == ErrorNumber::DiskFull)
        Database{file}; // undoes an interrupted change, which needs no room
    throw;
}

// Nothing when the database is in order now.
QString whyNotRepaired(const QFileInfo &entry)
{
    // SQLite keeps the journal of a link beside its target, and plays it back into whichever file is there.
    const bool linked = entry.isSymLink() && entry.exists();
    const QString file = linked ? entry.canonicalFilePath() : entry.filePath();
    const QString name = entry.fileName();
    const auto journal = [&] {
        return QFile::exists(file + "-journal")
                   ? QString(" Antes, tire %1-journal da pasta: ele estragaria a cópia.")
                         .arg(linked ? file : name)
                   : QString();
    };
    if (std::error_code unknown; !std::filesystem::exists(entry.filesystemFilePath(), unknown) && !unknown)
        return name + ": NÃO ESTÁ NA PASTA. Restaure a cópia de segurança." + journal();
    try {
        if (repair(file))
            return {};
        return name +
               ": DANIFICADO E SEM CONSERTO. O arquivo ficou como estava; restaure a cópia de segurança." +
               journal();
    } catch (const Error &error) {
        if (error.number() == ErrorNumber::ReadFailed || looksDamaged(error))
            return name +
                   ": NÃO PÔDE SER LIDO. Tente de novo, com uma conta que tenha permissão; se persistir, "
                   "restaure a cópia de segurança." +
                   journal();
        if (error.number() == ErrorNumber::DiskFull)
            return name +
                   ": falta espaço em disco. Libere o dobro do tamanho dele na sua pasta, e o quádruplo em " +
                   QDir::toNativeSeparators(QDir::tempPath()) + ". NÃO FOI REPARADO.";
        return error.text() + ". NÃO FOI REPARADO.";
    }
}

} // namespace

QString repairDatabases(const QString &folder)
{
    QStringList report;
    bool failed = false;
    for (const QString &database : databaseNames) {
        const QString name = database + ".MDB";
        const QString fault = whyNotRepaired(QFileInfo(QDir(folder), name));
        failed = failed || !fault.isEmpty();
        report.append(fault.isEmpty() ? name + ": conferido, reindexado e compactado; está em ordem."
                                      : fault);
    }
    if (failed)
        throw Error(ErrorNumber::Damaged, report.join('\n'));
    return report.join('\n');
}
