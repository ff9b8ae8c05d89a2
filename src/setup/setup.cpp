#include "setup/setup.h"

#include "platform/database/database.h"
#include "platform/database/recordset.h"
#include "platform/system/password.h"
#include "platform/system/settings.h"
#include "setup/csvfile.h"

#include <SQLiteCpp/SQLiteCpp.h>

#include <QDateTime>
#include <QDir>
#include <QLockFile>
#include <QRegularExpression>
#include <QScopeGuard>

#include <algorithm>

namespace
{

// The databases are made in a folder that changes its name when all are whole. So the next run knows what to
// do with whatever a killed run has left.
const QString halfMade = "bancos-em-obra";
const QString finished = "bancos-prontos";

QString fileOf(const QString &folder, const QString &name)
{
    return folder + '/' + name + ".MDB";
}

bool haveDatabases(const QString &folder)
{
    QStringList missing;
    bool traces = false;
    for (const QString &name : databaseNames) {
        const QString file = fileOf(folder, name);
        if (!QFile::exists(file))
            missing.append(name + ".MDB");
        // A journal that outlived its database would be played back into the new one.
        traces = traces || QFile::exists(file) || QFile::exists(file + "-journal");
    }
    if (!missing.isEmpty() && traces)
        throw Error(ErrorNumber::FileMissing,
                    QString("Falta em %2: %1. Restaure a cópia de segurança; nada foi criado.")
                        .arg(missing.join(", "), QDir::toNativeSeparators(folder)));
    return missing.isEmpty();
}

// The statements that make the tables. Text columns without a collation get PTBR, which the files leave out
// to stay readable.
QStringList schema(const QString &file)
{
    static const QRegularExpression textColumn("(\"[^\",]+\"\\s+TEXT)\\b(?! COLLATE)");
    QFile source(file);
    if (!source.open(QIODevice::ReadOnly | QIODevice::Text))
        throw Error(ErrorNumber::FileMissing, QDir::toNativeSeparators(file) + ": arquivo não encontrado");
    QString sql = QString::fromUtf8(source.readAll()).trimmed();
    return sql.replace(textColumn, "\\1 COLLATE PTBR").split(";\n");
}

// A line of the settings that must meet a rule, or somebody could not log in as he should.
QString firstAccessSetting(const Settings &settings, const QString &name, const QString &pattern,
                           const QString &rule, const QStringList &taken = {})
{
    const QString line = "primeiro_acesso/" + name;
    const QString value = settings.value(line);
    if (!QRegularExpression(pattern).match(value).hasMatch() || taken.contains(value))
        throw Error(ErrorNumber::WrongValue, "Corrija " + settings.file() + ": " + line + ' ' + rule);
    return value;
}

void addFirstAccess(Database &database, const Settings &settings)
{
    Recordset passwords(database, "DAMUS");
    passwords.addNew();
    QStringList taken;
    for (const QString &name :
         QStringList{"senha_magica", "senha_mantra", "senha_lord", "senha_rookie", "senha_mentor"}) {
        taken.append(firstAccessSetting(
            settings, name, "^[A-Z]{6}$",
            "deve ter seis letras maiúsculas, sem acentos, e ser diferente das outras senhas", taken));
        passwords.set("NOTRE" + QString::number(taken.size()), hashedPassword(taken.last()));
    }
    passwords.update();

    Recordset users(database, "USUARIOS");
    users.addNew();
    for (const Column &column : users.table().columns)
        if (column.kind == ColumnKind::Text)
            users.set(column.name, "S");
    users.set("NOME",
              firstAccessSetting(settings, "usuario", "^(?=.*\\S).{1,6}$", "deve ter de uma a seis letras"));
    users.set("DTIDENT", QDateTime::currentDateTime());
    users.update();
}

void makeDatabase(const QString &file, const QString &name, const QString &dataFolder,
                  const Settings &settings)
{
    // Database opens no empty file; this writes the first page.
    SQLite::Database(file.toStdString(), SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE)
        .exec("PRAGMA user_version = 0");
    Database database(file);
    Transaction transaction(database);
    for (const QString &statement : schema(dataFolder + '/' + name.toLower() + ".sql"))
        database.execute(statement);
    const QDir rows(dataFolder + "/rows/" + name);
    for (const QFileInfo &table : rows.entryInfoList({"*.csv"}, QDir::Files)) {
        CsvFile source(table.filePath());
        addRows(database, table.completeBaseName(), source);
    }
    if (name == "VELMO")
        addFirstAccess(database, settings);
    transaction.commit();
}

Error notWritable(const QString &folder)
{
    return Error(ErrorNumber::CannotOpen,
                 QDir::toNativeSeparators(folder) + ": não é possível gravar nesta pasta");
}

void makeAll(QDir &folder, const QString &dataFolder, const Settings &settings)
{
    // Whatever fails, the half-made files go away with their folder.
    const auto tidy = qScopeGuard([&] { QDir(folder.filePath(halfMade)).removeRecursively(); });
    if (!folder.mkdir(halfMade))
        throw notWritable(folder.path());
    for (const QString &name : databaseNames)
        makeDatabase(fileOf(folder.filePath(halfMade), name), name, dataFolder, settings);
    if (!folder.rename(halfMade, finished))
        throw notWritable(folder.path());
}

// Whether finished databases wait, and the workshop has not put its own into the folder meanwhile.
bool canMoveIn(const QDir &folder)
{
    const QStringList waiting = QDir(folder.filePath(finished)).entryList(QDir::Files);
    return !waiting.isEmpty() && std::ranges::none_of(waiting, [&](const QString &file) {
        return folder.exists(file) || folder.exists(file + "-journal");
    });
}

void moveIn(QDir &folder)
{
    for (const QString &file : QDir(folder.filePath(finished)).entryList(QDir::Files))
        if (!folder.rename(finished + '/' + file, file))
            throw Error(ErrorNumber::WriteFailed,
                        QDir::toNativeSeparators(folder.filePath(file)) + ": o arquivo não pode ser criado");
    folder.rmdir(finished);
}

} // namespace

bool makeDatabases(const QString &path, const QString &dataFolder, const Settings &settings)
{
    QDir folder(path);
    if (!folder.exists(halfMade) && !folder.exists(finished) && haveDatabases(path))
        return false;
    QLockFile onlyRun(folder.filePath("bancos.lock"));
    onlyRun.setStaleLockTime(0); // the lock of a killed run is known by its process, not its age
    if (!onlyRun.tryLock(30000))
        throw notWritable(path);
    QDir(folder.filePath(halfMade)).removeRecursively();
    if (!canMoveIn(folder)) {
        QDir(folder.filePath(finished)).removeRecursively();
        if (haveDatabases(path))
            return false;
        makeAll(folder, dataFolder, settings);
    }
    moveIn(folder);
    return true;
}
