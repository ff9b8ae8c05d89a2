#include "setup/setup.h"

#include "platform/database/condition.h"
#include "platform/database/database.h"

#include <QDir>
#include <QFile>
#include <QTemporaryDir>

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

// A copy is mended first, so that a file beyond repair stays as it is. The copy never takes the file's place:
// a desk that was left open would go on writing into the old one.
void repair(const QDir &folder, const QString &name)
{
    const QTemporaryDir trial;
    for (const QString &file : {name, QString(name + "-journal")})
        if (folder.exists(file) &&
            !(trial.isValid() && QFile::copy(folder.filePath(file), trial.filePath(file))))
            throw Error(ErrorNumber::WriteFailed,
                        QString("%1: não foi possível fazer uma cópia de trabalho em %2")
                            .arg(file, QDir::toNativeSeparators(QDir::tempPath())));
    mend(trial.filePath(name));
    mend(folder.filePath(name));
}

QString whyNotRepaired(const QDir &folder, const QString &name, const Error &error)
{
    // SQLite plays a journal back into whichever file bears its name.
    const QString journal =
        folder.exists(name + "-journal")
            ? QString(" Antes, tire %1-journal da pasta: ele estragaria a cópia.").arg(name)
            : QString();
    switch (error.number()) {
    case ErrorNumber::Damaged:
    case ErrorNumber::DuplicateKey: // rows that no unique index would have let in
    case ErrorNumber::Other:        // a header or a schema that makes no sense
        return name +
               ": DANIFICADO E SEM CONSERTO. O arquivo ficou como estava; restaure a cópia de segurança." +
               journal;
    case ErrorNumber::FileMissing:
        return name + ": NÃO ESTÁ NA PASTA. Restaure a cópia de segurança." + journal;
    default:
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
        try {
            repair(folder, name);
            report.append(name + ": conferido, reindexado e compactado; está em ordem.");
        } catch (const Error &error) {
            failed = true;
            report.append(whyNotRepaired(folder, name, error));
        }
    }
    if (failed)
        throw Error(ErrorNumber::Damaged, report.join('\n'));
    return report.join('\n');
}
