#include "fill.h"

#include "measure.h"
#include "platform/database/condition.h"
#include "setup/setup.h"

#include <SQLiteCpp/SQLiteCpp.h>

#include <QCryptographicHash>
#include <QDate>
#include <QDir>

#include <unistd.h>

#include <cstdio>

namespace
{

QByteArray contents(const QString &path)
{
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

QByteArray allSql(const QString &folder)
{
    QByteArray sql;
    for (const QFileInfo &file : QDir(folder).entryInfoList({"*.sql"}, QDir::Files, QDir::Name))
        sql += contents(file.filePath());
    return sql;
}

// The name of the folder with the filled databases: today's date and a hash of the SQL that fills them.
QString filledName()
{
    const QByteArray sources = allSql(QStringLiteral(DATA_FOLDER)) + allSql(QStringLiteral(FILL_FOLDER));
    return "filled-" + QDate::currentDate().toString(Qt::ISODate) + '-' +
           QString::fromLatin1(QCryptographicHash::hash(sources, QCryptographicHash::Md5).toHex().left(8));
}

void fill(const QString &folder, const Settings &settings)
{
    makeDatabases(folder, QStringLiteral(DATA_FOLDER), settings);
    Database database(folder + "/VELMO.MDB");
    SQLite::Database &sql = database.handle();
    database.execute("ATTACH ? AS schedule", {folder + "/AGENDAM.MDB"});
    sql.exec("PRAGMA journal_mode = OFF; PRAGMA synchronous = OFF; PRAGMA threads = 2");
    // Sorting once is quicker than keeping an index in order row by row.
    const QString ofIndexes = " FROM sqlite_master WHERE type = 'index' AND sql IS NOT NULL";
    const QStringList indexes = database.texts("SELECT sql" + ofIndexes);
    for (const QString &name : database.texts("SELECT name" + ofIndexes))
        database.execute("DROP INDEX " + quoted(name));
    sql.exec(allSql(QStringLiteral(FILL_FOLDER)).toStdString());
    sql.exec(indexes.join(';').toStdString());
}

void refill(QDir &folder, const QString &name)
{
    std::printf("  Filling the workshop... ");
    std::fflush(stdout);
    for (const QFileInfo &old : folder.entryInfoList({"fill*"}, QDir::Dirs))
        QDir(old.filePath()).removeRecursively();
    folder.mkdir("filling");
    const double time = milliseconds([&] { fill(folder.filePath("filling"), Settings(folder.path())); });
    folder.rename("filling", name);
    std::printf("%.0f s\n", time / 1000);
}

// Copies a filled database, unless the copy is unchanged: a copy has its source's time until it is written
// to.
void restore(const QFileInfo &source, const QString &path)
{
    if (QFileInfo(path).lastModified() == source.lastModified())
        return;
    QFile::remove(path + "-journal");
    QFile copy(path);
    copy.remove();
    if (!QFile::copy(source.filePath(), path) || !copy.open(QIODevice::ReadWrite))
        throw std::runtime_error(path.toStdString() + " can't be written");
    copy.setFileTime(source.lastModified(), QFile::FileModificationTime);
    fsync(copy.handle()); // or the first step that stores something would wait for the whole copy
}

} // namespace

void layWorkshop(const QString &path)
{
    QDir folder(path);
    const QString filled = filledName();
    if (!folder.exists(filled))
        refill(folder, filled);
    for (const QFileInfo &file : QDir(folder.filePath(filled)).entryInfoList({"*.MDB"}, QDir::Files))
        restore(file, folder.filePath(file.fileName()));
}
