/*
 * Checks how the four databases are made, filled and repaired, on real files in temporary folders.
 * A test lays a folder out, damages or interrupts something where needed, runs a setup step and
 * reads the outcome back through value(), or compares raw bytes where nothing may have changed.
 * complaint() turns a thrown Error into text, so a failure is checked by what it tells the user.
 * layInterrupted() stages a killed writer; repairWatched() stages failing reads and competing
 * writers by replacing SQLite's read calls for the whole process while one repair runs.
 */
#include "setup/setup.h"

#include "desk.h"
#include "files.h"
#include "platform/database/database.h"
#include "platform/system/password.h"
#include "platform/system/settings.h"

#include <SQLiteCpp/Database.h>

#include <QDir>
#include <QFile>
#include <QTemporaryDir>

#include <gtest/gtest.h>
#include <sqlite3.h>

#include <filesystem>
#include <unistd.h>

namespace
{

const QString data = QStringLiteral(DATA_FOLDER);

// What the failure of a step tells the user; empty when it did not fail.
template <class Step> std::string complaint(Step step)
{
    try {
        step();
        return {};
    } catch (const Error &error) {
        return error.what();
    }
}

// The connection lives for this one statement only, so no lock or cached page outlasts the call
// and the test may rewrite the file right after.
QVariant value(const QTemporaryDir &folder, const char *database, const QString &sql)
{
    return Database(folder.filePath(database)).value(sql);
}

// A folder as a killed import of postal codes leaves it: half written, with its journal.
void layInterrupted(const QTemporaryDir &killed)
{
    QTemporaryDir folder;
    layProgramFolder(folder.path());
    layProgramFolder(killed.path());
    Database codes(folder.filePath("CEPVELMO.MDB"));
    // With a cache of one page and spilling allowed, SQLite must write changed pages into the
    // database before the commit, having saved the old ones in the journal first.
    codes.execute("PRAGMA cache_size = 1");
    codes.execute("PRAGMA cache_spill = 1");
    Transaction unfinished(codes);
    codes.execute("WITH n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 9000) INSERT INTO SP "
                  "(CEP) SELECT i FROM n");
    // The copies must be taken while the transaction is open: once it ends without a commit, the
    // rollback shortens the database again and the journal no longer counts.
    for (const QString &file : QStringList{"CEPVELMO.MDB", "CEPVELMO.MDB-journal"})
        write(killed.filePath(file), read(folder.filePath(file)));
}

// What a repair complains of, when `fails` is asked before each of SQLite's reads.
std::string repairWatched(const QTemporaryDir &folder, std::function<bool()> fails)
{
    // SQLite takes a plain function pointer, and a lambda that captures cannot become one; the
    // question therefore sits in static storage, replaced at every call.
    static std::function<bool()> asked;
    asked = std::move(fails);
    const auto watched = +[](int file, void *bytes, size_t count, off_t at) -> ssize_t {
        // -1 with errno set to EIO is how pread reports a failing disk, which SQLite turns into an
        // I/O error rather than a damaged database.
        return asked() ? (errno = EIO, -1) : pread(file, bytes, count, at);
    };
    sqlite3_vfs *system = sqlite3_vfs_find(nullptr);
    for (const char *call : {"pread", "pread64"})
        system->xSetSystemCall(system, call, reinterpret_cast<sqlite3_syscall_ptr>(watched));
    const std::string said = complaint([&] { repairDatabases(folder.path()); });
    // A null name puts every system call back to its default; the watcher would otherwise stay in
    // force for the tests that follow.
    system->xSetSystemCall(system, nullptr, nullptr);
    return said;
}

const QByteArray taxColumns = "codigo;ex;tipo;descricao;nacionalfederal;importadosfederal;estadual;municipal;"
                              "vigenciainicio;vigenciafim;chave;versao;fonte\r\n";
const QByteArray release = ";20/02/2026;31/03/2026;3CA397;26.1.E;FONTE\r\n";
// The text is in Windows-1252, not UTF-8, and holds a semicolon inside its quotes. The letter
// after \xe7 is written as \x61 because a hex escape swallows every hex digit that follows, and a
// is one.
const QByteArray goods = "01012100;;0;\"Pe\xe7\x61s \x93novas\x94; usadas\";13.45;15.45;4.14;0.00" + release;
const QByteArray service = "101011000;;1;\"Servicos\";13.45;15.45;0.00;4.33" + release;
const QByteArray cityService = "4001;;2;\"Obras de arte\";13.45;15.45;0.00;3.90" + release;

} // namespace

TEST(Setup, MakesWholeDatabasesOnce)
{
    QTemporaryDir folder;
    EXPECT_TRUE(makeDatabases(folder.path(), data, Settings(data)));
    EXPECT_EQ(QDir(folder.path()).entryList(QDir::AllEntries | QDir::NoDotAndDotDot),
              QStringList({"AGENDAM.MDB", "CEPVELMO.MDB", "NCMCFOP.MDB", "VELMO.MDB"}));
    EXPECT_EQ(value(folder, "NCMCFOP.MDB", "SELECT count(*) FROM TCU"), 5571);
    EXPECT_EQ(value(folder, "NCMCFOP.MDB", "SELECT CODIBGE FROM TCU WHERE CIDADE = 'SÃO PAULO'"), "3550308");
    EXPECT_EQ(value(folder, "CEPVELMO.MDB", "SELECT typeof(CEP) FROM SP"), "integer");
    EXPECT_EQ(value(folder, "VELMO.MDB", "SELECT count(*) FROM REGISTRO"), 0);
    EXPECT_EQ(value(folder, "VELMO.MDB", "SELECT ECC || ACW || OCU FROM USUARIOS WHERE NOME = 'gjzbhu'"),
              "SSS");

    const QString mentor = value(folder, "VELMO.MDB", "SELECT NOTRE5 FROM DAMUS").toString();
    EXPECT_TRUE(isPassword(mentor, "GUSTOF"));
    EXPECT_FALSE(isPassword(mentor, "GUSTOG"));
    EXPECT_FALSE(isPassword("", ""));

    // The next start finds the databases, and needs no first passwords any more.
    EXPECT_FALSE(makeDatabases(folder.path(), data, Settings(folder.path())));
}

TEST(Setup, MakesNothingWhereADatabaseWasLostOrASettingIsWrong)
{
    QTemporaryDir folder;
    const QByteArray settings = read(data + "/TARVIK14M.ini");
    const struct {
        QByteArray line, wrong;
    } cases[] = {{"senha_magica=VOLTRA", "senha_magica=curta"},
                 {"senha_lord=CANBUX", "senha_lord=VOLTRA"}, // the clerk would enter at another level
                 {"usuario=GJZBHU", "usuario="},
                 {"usuario=GJZBHU", "usuario=GERENTE"}}; // the login takes six letters
    for (const auto &[line, wrong] : cases) {
        write(folder.filePath("TARVIK14M.ini"), QByteArray(settings).replace(line, wrong));
        const std::string text =
            complaint([&] { makeDatabases(folder.path(), data, Settings(folder.path())); });
        // The message has to name the setting: for senha_magica=VOLTRA the text up to the equals
        // sign gives "senha_magica deve".
        EXPECT_NE(text.find(line.left(line.indexOf('=')) + " deve"), text.npos)
            << wrong.data() << ": " << text;
        EXPECT_EQ(QDir(folder.path()).entryList(QDir::AllEntries | QDir::NoDotAndDotDot),
                  QStringList("TARVIK14M.ini"));
    }

    // A journal without its database is reason enough to refuse: SQLite could play the old pages
    // into a new file of the same name.
    write(folder.filePath("VELMO.MDB-journal"), "what a crash left behind");
    EXPECT_NE(complaint([&] { makeDatabases(folder.path(), data, Settings(data)); }).find("VELMO.MDB"),
              std::string::npos);

    write(folder.filePath("VELMO.MDB"), "the workshop's own");
    const std::string missing = complaint([&] { makeDatabases(folder.path(), data, Settings(data)); });
    EXPECT_NE(missing.find("NCMCFOP.MDB, AGENDAM.MDB, CEPVELMO.MDB"), std::string::npos) << missing;
    EXPECT_EQ(QDir(folder.path()).entryList({"*.MDB"}), QStringList("VELMO.MDB"));
}

TEST(Setup, TheNextRunFinishesAKilledOne)
{
    const QStringList all = {"AGENDAM.MDB", "CEPVELMO.MDB", "NCMCFOP.MDB", "VELMO.MDB"};
    const struct {
        const char *moment;
        QStringList left;
        bool makes;
    } cases[] = {
        {"while making", {"bancos-em-obra/VELMO.MDB"}, true},
        {"while moving",
         {"AGENDAM.MDB", "CEPVELMO.MDB", "bancos-prontos/NCMCFOP.MDB", "bancos-prontos/VELMO.MDB"},
         true},
        {"and a backup was restored since", all + QStringList("bancos-prontos/VELMO.MDB"), false},
    };
    for (const auto &killed : cases) {
        SCOPED_TRACE(killed.moment);
        QTemporaryDir folder;
        for (const QString &file : killed.left) {
            QDir().mkpath(QFileInfo(folder.filePath(file)).path());
            // Each file holds its own path, which makes its origin visible later:
            // bancos-prontos/VELMO.MDB is 24 bytes long, VELMO.MDB only 9.
            write(folder.filePath(file), file.toUtf8());
        }
        EXPECT_EQ(makeDatabases(folder.path(), data, Settings(data)), killed.makes);
        EXPECT_EQ(QDir(folder.path()).entryList(QDir::AllEntries | QDir::NoDotAndDotDot), all);
        // Nine bytes mean that the restored backup is still in place; a file moved up from
        // bancos-prontos would have 24, and a real database far more.
        EXPECT_EQ(QFileInfo(folder.filePath("VELMO.MDB")).size() == qint64(strlen("VELMO.MDB")),
                  !killed.makes);
    }
}

TEST(Setup, ATaxReleaseReplacesTheTableWholeOrNotAtAll)
{
    QTemporaryDir folder;
    layProgramFolder(folder.path());
    const QString file = folder.filePath("tributos.csv");
    const auto import = [&] { importTaxes(folder.path(), file); };

    QByteArray allGoods = goods + QByteArray(goods).replace(";;0;", ";01;0;"); // an exception shares its code
    // 8998 codes follow the two rows that share 01012100, which makes 9000 goods, and with the two
    // services 9002 rows. mid(8) drops the eight digits of the sample's own code.
    for (int code = 20000002; code < 20009000; ++code)
        allGoods += QByteArray::number(code) + goods.mid(8);
    write(file, taxColumns + allGoods + service + cityService);
    EXPECT_EQ(complaint(import), "");
    EXPECT_EQ(value(folder, "NCMCFOP.MDB", "SELECT count(*) FROM NCM"), 9002);
    EXPECT_EQ(value(folder, "NCMCFOP.MDB",
                    "SELECT CODIGO_NCM || '|' || DESCRICAO_NCM || '|' || TABELA || '|' || "
                    "prc_federal || '|' || prc_importado_federal || '|' || prc_estadual || '|' || "
                    "prc_municipal || '|' || CHAVE || '|' || VERSAO FROM NCM"),
              "01012100|Peças “novas”; usadas|0|13.45|15.45|4.14|0.0|3CA397|26.1.E");

    const struct {
        const char *fault;
        QByteArray content;
        const char *line;
    } cases[] = {
        {"empty", "", "linha 1"},
        {"another table", "CEP;ENDEREÇO\r\n1001000;Praça da Sé\r\n", "linha 1"},
        {"cut inside a line", taxColumns + goods + service + cityService.left(30), "linha 4"},
        {"cut inside the last cell", taxColumns + goods + service + cityService.chopped(4), "linha 4"},
        {"cut between two lines", taxColumns + goods + service, "linha 4"},
        {"cut among the last services",
         taxColumns + goods + service + QByteArray(cityService).replace("4001", "0101"), "linha 5"},
        {"twice", taxColumns + (goods + service + cityService).repeated(2), "linha 5"},
        {"its tail twice", taxColumns + allGoods + (service + cityService).repeated(2), "linha 9004"},
        {"too few goods", taxColumns + allGoods.mid(goods.size()) + service + cityService,
         "8999 mercadorias"},
        {"cut inside a text", taxColumns + goods.left(20), "linha 2"},
        {"leading zero lost", taxColumns + goods.mid(1) + service + cityService, "linha 2"},
        {"decimal comma", taxColumns + goods + QByteArray(service).replace("4.33", "4,33") + cityService,
         "linha 3"},
    };
    for (const auto &damaged : cases) {
        write(file, damaged.content);
        const std::string text = complaint(import);
        EXPECT_NE(text.find(damaged.line), std::string::npos) << damaged.fault << ": " << text;
        EXPECT_EQ(value(folder, "NCMCFOP.MDB", "SELECT count(*) FROM NCM"), 9002) << damaged.fault;
    }
}

TEST(Setup, PostalCodesReplaceTheirStateOnly)
{
    QTemporaryDir folder;
    layProgramFolder(folder.path());
    const auto import = [&](const QStringList &names) {
        QStringList files;
        for (const QString &name : names)
            files.append(folder.filePath(name));
        return complaint([&] { importPostalCodes(folder.path(), files); });
    };
    const QVariant inRio = value(folder, "CEPVELMO.MDB", "SELECT count(*) FROM RJ");

    write(folder.filePath("SP.csv"), "CEP;ENDEREÇO;Localidade;BAI_INI\n01001000;Praça da Sé;São Paulo;Sé\n");
    EXPECT_EQ(import({"SP.csv"}), "");
    EXPECT_EQ(value(folder, "CEPVELMO.MDB", "SELECT \"ENDEREÇO\" FROM SP WHERE CEP = 1001000"),
              "Praça da Sé");
    EXPECT_EQ(value(folder, "CEPVELMO.MDB", "SELECT count(*) FROM RJ"), inRio);

    // One bad file among several stops them all.
    write(folder.filePath("SP.csv"),
          "CEP;ENDEREÇO;Localidade;BAI_INI\n01310100;Avenida Paulista;São Paulo;\n");
    write(folder.filePath("RJ.csv"), "CEP;ENDEREÇO;Localidade;BAI_INI\n20010-000;Rua;Rio de Janeiro;\n");
    EXPECT_NE(import({"SP.csv", "RJ.csv"}).find("RJ.csv, linha 2"), std::string::npos);
    // Had the first file gone in, 1310100 would stand here.
    EXPECT_EQ(value(folder, "CEPVELMO.MDB", "SELECT CEP FROM SP"), 1001000);
}

TEST(Setup, OtherProgramsCanSortWhatIsMeantForThem)
{
    QTemporaryDir folder;
    layProgramFolder(folder.path());
    // Opened without the Database class, so a collation that only that class registers is unknown
    // here. DISTINCT and UNION compare every column, and SQLite refuses an unknown collation even
    // when the table is empty.
    SQLite::Database plain(folder.filePath("VELMO.MDB").toStdString());
    for (const std::string table :
         {"TMPETI", "TIPO10", "TIPO20", "TIPO30", "TIPO40", "TIPO50", "TIPO60", "TIPO90"})
        EXPECT_NO_THROW(plain.exec("SELECT DISTINCT * FROM " + table + " UNION SELECT * FROM " + table))
            << table;
}

TEST(Setup, ARepairUndoesAnInterruptedChangeAndLeavesNoJournal)
{
    QTemporaryDir killed;
    layInterrupted(killed);
    // The journal of a change that had written nothing yet.
    write(killed.filePath("VELMO.MDB-journal"), QByteArray(512, 0));
    const qint64 swollen = QFileInfo(killed.filePath("CEPVELMO.MDB")).size();

    EXPECT_EQ(repairDatabases(killed.path()).count("em ordem"), 4);
    EXPECT_EQ(QDir(killed.path()).entryList({"*-journal"}), QStringList());
    // Rolling back cuts off the pages that the change had added, and the four rows that SP had
    // before it return.
    EXPECT_LT(QFileInfo(killed.filePath("CEPVELMO.MDB")).size(), swollen);
    EXPECT_EQ(value(killed, "CEPVELMO.MDB", "SELECT count(*) FROM SP"), 4);
}

TEST(Setup, ARepairRebuildsAnIndexAndLeavesADamagedTableAlone)
{
    for (const QString &damaged : QStringList{"CTASPAGAR_FATURA", "CTASPAGAR"}) {
        QTemporaryDir folder;
        layProgramFolder(folder.path());
        const QString file = folder.filePath("VELMO.MDB");
        // Definitions are put in order of name because a rebuild may move them within
        // sqlite_master; page numbers are left out for the same reason.
        const QString schema = "SELECT group_concat(sql) FROM (SELECT sql FROM sqlite_master ORDER BY name)";
        const QVariant tables = value(folder, "VELMO.MDB", schema);
        value(folder, "VELMO.MDB", "INSERT INTO CTASPAGAR (FATURA, VALORR) VALUES ('77', 150)");
        const int page =
            value(folder, "VELMO.MDB", "SELECT rootpage FROM sqlite_master WHERE name = '" + damaged + "'")
                .toInt();
        // Pages count from 1, so page 5 would begin at byte 16384. Replacing 4096 bytes by as many
        // leaves the other pages in place, and a page full of x is no b-tree page.
        const QByteArray bytes = read(file).replace((page - 1) * 4096, 4096, QByteArray(4096, 'x'));
        write(file, bytes);

        const std::string said = complaint([&] { repairDatabases(folder.path()); });
        if (damaged == "CTASPAGAR") {
            // The text starts with the damaged file and ends with a good one, which shows that the
            // damage did not stop the check of the others.
            EXPECT_TRUE(said.starts_with("VELMO.MDB: DANIFICADO") && said.ends_with("em ordem.")) << said;
            EXPECT_TRUE(read(file) == bytes);
        } else {
            EXPECT_EQ(said, "");
            EXPECT_EQ(value(folder, "VELMO.MDB", "SELECT VALORR FROM CTASPAGAR WHERE FATURA = '77'"), 150);
            EXPECT_EQ(value(folder, "VELMO.MDB", schema), tables);
        }
    }
}

TEST(Setup, ARepairAsksForTheBackupOfAStumpOrAGarbledFileAndWarnsOfItsJournal)
{
    QTemporaryDir folder;
    layProgramFolder(folder.path());
    const QString file = folder.filePath("VELMO.MDB");
    value(folder, "VELMO.MDB", "INSERT INTO PECAS (CODIGO) VALUES ('PECA-1'), ('PECA-2')");
    const QByteArray whole = read(file);
    // After the stump, each replacement keeps the file's length, so that no page moves: a
    // collation nobody registers, two rows with one code, an index on a column that its table
    // lacks.
    for (const QByteArray &bytes : {whole.left(1), QByteArray(whole).replace("PTBR", "PTXR"),
                                    QByteArray(whole).replace("PECA-2", "PECA-1"),
                                    QByteArray(whole).replace("(\"FATURA\")", "(\"FATURX\")")}) {
        write(file, bytes);
        const std::string said = complaint([&] { repairDatabases(folder.path()); });
        EXPECT_TRUE(said.starts_with("VELMO.MDB: DANIFICADO") && said.find("journal") == said.npos) << said;
        EXPECT_TRUE(read(file) == bytes);
    }
    // An old journal has to go before the backup comes in, because SQLite could roll its pages
    // into the restored file.
    write(file + "-journal", "x");
    EXPECT_NE(complaint([&] { repairDatabases(folder.path()); }).find("tire VELMO.MDB-journal"),
              std::string::npos);
}

TEST(Setup, ARepairCondemnsNoSoundFileForAFailedRead)
{
    QTemporaryDir folder;
    layProgramFolder(folder.path());
    for (const QString &other : QStringList{"VELMO.MDB", "NCMCFOP.MDB", "CEPVELMO.MDB"})
        QFile::remove(folder.filePath(other));
    int reads = 0;
    // A first run counts the reads: the incremented number is never 0, so the answer is false and
    // nothing fails.
    repairWatched(folder, [&] { return !++reads; });
    int told = 0;
    for (int failing = 1; failing <= reads; ++failing) {
        // The counter starts afresh in each run, so one read fails at a time: the 1st, then the
        // 2nd, and so on.
        const std::string said =
            repairWatched(folder, [failing, read = 0]() mutable { return ++read == failing; });
        EXPECT_EQ(said.find("DANIFICADO"), said.npos) << failing;
        told += said.find("AGENDAM.MDB: NÃO PÔDE SER LIDO. Tente de novo") != said.npos;
    }
    EXPECT_GT(told, 0);
}

TEST(Setup, ARepairCondemnsNoFileThatADeskIsSaving)
{
    QTemporaryDir folder;
    layProgramFolder(folder.path());
    const QString file = folder.filePath("VELMO.MDB");
    const QByteArray whole = read(file);
    // Each read finds the file changed by one more save: the counter at the end gives it new bytes
    // every time, and false lets the read itself succeed.
    const auto saveHalf = [&, saves = 0]() mutable {
        write(file, whole.left(8192) + QByteArray::number(++saves));
        return false;
    };
    write(file, whole.left(8192));
    EXPECT_TRUE(repairWatched(folder, saveHalf).starts_with("VELMO.MDB: em uso por outra estação"));

    bool saved = false;
    // Here the save is finished at the first read, so a verdict from the half file must not stand
    // without another look.
    const auto saveRest = [&] {
        if (!std::exchange(saved, true))
            write(file, whole);
        return false;
    };
    EXPECT_EQ(repairWatched(folder, saveRest), "");
}

TEST(Setup, ARepairFindsTheJournalOfALinkedFile)
{
    QTemporaryDir folder, elsewhere;
    layProgramFolder(folder.path());
    layInterrupted(elsewhere);
    const QString link = folder.filePath("CEPVELMO.MDB");
    QFile::remove(link);
    // The journal lies beside the real file; next to the link there is none, so the repair has to
    // follow the link to find it.
    QFile::link(elsewhere.filePath("CEPVELMO.MDB"), link);
    EXPECT_EQ(complaint([&] { repairDatabases(folder.path()); }), "");
    EXPECT_EQ(value(folder, "CEPVELMO.MDB", "SELECT count(*) FROM SP"), 4);
}

TEST(Setup, ARepairWithoutRoomOnlyUndoesAnInterruptedChange)
{
    QTemporaryDir folder;
    layInterrupted(folder);
    const QString file = folder.filePath("CEPVELMO.MDB");
    // A hole at its end makes the file as large as the disk's free room, and takes none of it.
    if (!QFile::resize(file, qint64(std::filesystem::space(file.toStdString()).available)))
        GTEST_SKIP();
    const std::string said = complaint([&] { repairDatabases(folder.path()); });
    EXPECT_NE(said.find("CEPVELMO.MDB: falta espaço"), said.npos) << said;
    // Undoing needs no room for a copy, so the journal is used up and the rows are back although
    // the repair itself was refused.
    EXPECT_FALSE(QFile::exists(file + "-journal"));
    EXPECT_EQ(value(folder, "CEPVELMO.MDB", "SELECT count(*) FROM SP"), 4);
}
