/*
 * Exercises the database layer on real files. Most tests lay a fresh VELMO.MDB and open it through
 * two connections, so that what one writes can be read, blocked or overtaken by the other.
 * Expected errors pass through a helper that turns an exception into its number and text, which
 * the tests then match. Some tests start Stations on the same file, others damage, remove or lock
 * the file itself, and the last one needs no database: it checks how numbers and dates are read
 * and written.
 */
#include "desk.h"
#include "platform/database/database.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"
#include "station.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <gtest/gtest.h>

#include <QFile>
#include <QTemporaryDir>
#include <QTest>

namespace
{

// The directory is filled as soon as it exists and deleted together with this object.
struct ProgramFolder : QTemporaryDir {
    ProgramFolder() { layProgramFolder(path()); }
};

// The main database, opened by two stations.
class Databases : public testing::Test
{
protected:
    // The setting belongs to a connection, so each of the two needs it. SQLite then no longer
    // waits for the disk on a write, which keeps the tests quick.
    Databases()
    {
        for (Database *station : {&here, &there})
            station->execute("PRAGMA synchronous = OFF");
    }

    // Gives the column's values joined by commas; NULLs are left out and an empty table gives an
    // empty text. The tests count on the rows being visited in key order. Both names go into the
    // SQL unquoted, so they must be plain identifiers.
    QString column(const QString &table, const QString &name)
    {
        return here.value("SELECT group_concat(" + name + ") FROM " + table).toString();
    }

    // The order of these members matters: the folder must be laid before its path is used, and as
    // members are destroyed from the last to the first, both connections close before the
    // directory is deleted.
    const ProgramFolder folder;
    const QString file = folder.filePath("VELMO.MDB");
    Database here{file};
    Database there{file};
};

// What the failure of a step tells, with its number; empty when it did not fail.
template <class Step> QString failure(Step step)
{
    try {
        step();
        return {};
    } catch (const std::exception &error) {
        // The blank after the number lets a test match "3021 " without also accepting a longer
        // number that begins the same way.
        return QString::number(errorNumber(error)) + ' ' + error.what();
    }
}

// Stores a row with a single column set and leaves rows standing on it. When update throws, the
// row stays pending in rows, and a later update can still store it.
void add(Recordset &rows, const QString &column, const QVariant &value)
{
    rows.addNew();
    rows.set(column, value);
    rows.update();
}

} // namespace

TEST_F(Databases, ARecordsetMovesOverRowsThatComeAndGo)
{
    Recordset lines(here, "LINHA");
    // Without a current row a move returns false and the key is 0, while reading a column is an
    // error.
    EXPECT_FALSE(lines.moveNext());
    EXPECT_EQ(lines.key(), 0);
    EXPECT_TRUE(failure([&] { lines.text("NOME"); }).startsWith("3021 "));
    for (const char *name : {"A", "B", "C", "D"})
        add(lines, "NOME", name);
    EXPECT_EQ(lines.text("NOME"), "D"); // what was added is the current row
    // A new recordset reads the first row without having been moved, and has a position of its
    // own.
    EXPECT_EQ(Recordset(here, "LINHA").text("NOME"), "A");

    // Case does not matter, so "b" finds B. The search that fails after it leaves B as the current
    // row.
    EXPECT_TRUE(lines.findFirst(equals("NOME", "b")));
    EXPECT_FALSE(lines.findFirst(equals("NOME", "X")));
    EXPECT_EQ(lines.text("NOME"), "B");

    // After a removal no row is current, but the place is kept: with B gone, the next row is C and
    // the one before C is A.
    lines.remove();
    EXPECT_EQ(lines.key(), 0);
    EXPECT_TRUE(failure([&] { lines.edit(); }).startsWith("3021 "));
    EXPECT_TRUE(lines.moveNext());
    EXPECT_EQ(lines.text("NOME"), "C");
    EXPECT_TRUE(lines.movePrevious());
    EXPECT_EQ(lines.text("NOME"), "A");

    // The number of the last row is free now, and is not used again.
    EXPECT_TRUE(lines.moveLast());
    lines.remove();
    add(lines, "NOME", "E");
    // The four names got the keys 1 to 4. B (2) and D (4) are gone, and E gets 5 although 4 is
    // free.
    EXPECT_EQ(column("LINHA", "CODIGO"), "1,3,5");
}

TEST_F(Databases, ANewRowIsTheCurrentOneWhateverOthersAdd)
{
    Recordset ours(here, "LINHA");
    Recordset theirs(there, "LINHA");
    ours.addNew();
    ours.set("NOME", "OURS");
    add(theirs, "NOME", "THEIRS");
    // The key is given when the row is stored, not when it is begun: THEIRS came in between and
    // took 1.
    EXPECT_EQ(ours.update(), 2);
    add(theirs, "NOME", "LATER");
    // LATER is the last row of the table by now, so going to the last row would not find what was
    // just added.
    EXPECT_EQ(ours.text("NOME"), "OURS");

    // Reading the table while a row is being added does not drop that row.
    Recordset fresh(here, "LINHA");
    fresh.addNew();
    // The pending row has no name yet; text reads THEIRS from the first row, which makes the new
    // name THEIRS2.
    fresh.set("NOME", fresh.text("NOME") + '2');
    fresh.update();
    EXPECT_EQ(column("LINHA", "NOME"), "THEIRS,OURS,LATER,THEIRS2");

    // Key 2 is OURS, the row on which ours still stands. Its edit goes through although the row
    // has gone, and it is update that reports the loss.
    theirs.moveTo(2);
    theirs.remove();
    ours.edit();
    ours.set("NOME", "GONE");
    EXPECT_TRUE(failure([&] { ours.update(); }).startsWith("3167 "));
}

// A walk reads ahead, yet meets every row as this program left it, and sees the changes of other stations a
// moment later.
TEST_F(Databases, AWalkSeesWhatChangesOnTheWay)
{
    Recordset lines(here, "LINHA");
    for (int i = 0; i < 100; ++i)
        add(lines, "NOME", "OLD");
    // Keys run from 1 to 100, so the first row and twenty moves end on key 21, with key 22 next.
    const auto walkToRow21 = [&] {
        lines.moveFirst();
        for (int i = 0; i < 20; ++i)
            lines.moveNext();
    };
    walkToRow21();
    here.execute("UPDATE LINHA SET NOME = 'NEW'");
    here.execute("DELETE FROM LINHA WHERE CODIGO = 22");
    int seen = 0;
    while (lines.moveNext())
        seen += lines.text("NOME") == "NEW";
    // Of 100 rows, 21 have been passed and one is deleted, which leaves 78. A lower count would
    // mean that a row read ahead was shown with its old name, or skipped.
    EXPECT_EQ(seen, 78);

    walkToRow21();
    there.execute("UPDATE LINHA SET NOME = 'THEIRS'");
    // Changes of another connection may show up late; after this pause the rows read ahead must no
    // longer be used.
    QTest::qSleep(25);
    lines.moveNext();
    EXPECT_EQ(lines.text("NOME"), "THEIRS");

    walkToRow21();
    there.execute("UPDATE LINHA SET NOME = 'LATER'");
    // There is no pause here: beginning a transaction must by itself make the walk read afresh, or
    // a change could be based on a value that is out of date.
    const Transaction transaction(here); // from here on nobody else can change a row
    lines.moveNext();
    EXPECT_EQ(lines.text("NOME"), "LATER");
}

TEST_F(Databases, ValuesAreKeptTheWayTheirColumnsWantThem)
{
    // A refused value has its error number in stored and nothing in shown. Halves go to the even
    // neighbour in CODFAB, so "2,5" gives 2 and "3,5" gives 4, and 3000000000 is too large for it.
    // A date loses its time of day, an invalid QDate becomes NULL, and FALTA is a column that
    // PECAS lacks.
    const struct {
        const char *column;
        QVariant given;
        const char *stored; // as SQL writes it, or the number of the error
        // What text gives right after the row is stored, and again after moving to it by key.
        const char *shown;
    } cases[] = {
        {"NOME", "D'Ávila 100%", "'D''Ávila 100%'", "D'Ávila 100%"},
        {"NOME", 1234.5, "'1234,5'", "1234,5"},
        {"NOME", "", "''", ""},
        {"ESTOQUE", "1.234,56", "1234.56", "1234,56"},
        {"ESTOQUE", "0,1", "0.1", "0,1"},
        {"ESTOQUE", QVariant(), "NULL", ""},
        {"ESTOQUE", "12 PÇS", "13", ""},
        {"ESTOQUE", "", "13", ""},
        {"CODFAB", "2,5", "2", "2"},
        {"CODFAB", "3,5", "4", "4"},
        {"CODFAB", "3000000000", "6", ""},
        {"DULT", "29/02/2024", "'2024-02-29'", "29/02/2024"},
        {"DULT", "29/02/2023", "13", ""},
        {"DULT", QDate(2024, 5, 7), "'2024-05-07'", "07/05/2024"},
        {"DULT", QDate(), "NULL", ""},
        {"DULT", QDateTime(QDate(2024, 5, 7), QTime(8, 30)), "'2024-05-07'", "07/05/2024"},
        {"FALTA", 1, "3265", ""},
    };
    for (const auto &test : cases) {
        Recordset parts(here, "PECAS");
        const QString failed = failure([&] {
            parts.addNew();
            // CODIGO may not repeat, so each case uses its position in the list: "0" for the
            // first, "1" for the second.
            parts.set("CODIGO", QString::number(&test - cases));
            parts.set(test.column, test.given);
            parts.update();
        });
        const std::string which = test.column + (" " + test.given.toString().toStdString());
        if (!failed.isEmpty()) {
            EXPECT_EQ(failed.section(' ', 0, 0), test.stored) << which;
            continue;
        }
        // quote writes a value as an SQL literal and so shows its type as well: '1234,5' is a
        // text, 1234.56 a number, and NULL differs from ''.
        const QString sql = "SELECT quote(" + QString(test.column) + ") FROM PECAS WHERE rowid = ?";
        EXPECT_EQ(here.value(sql, {parts.key()}).toString(), test.stored) << which;
        EXPECT_EQ(parts.text(test.column), test.shown) << which;
        parts.moveTo(parts.key());
        EXPECT_EQ(parts.text(test.column), test.shown) << which;
    }
    Recordset parts(here, "PECAS");
    // The first case has already stored CODIGO "0", so a second one is refused as a duplicate.
    EXPECT_TRUE(failure([&] { add(parts, "CODIGO", "0"); }).startsWith("3022 "));
}

TEST_F(Databases, TextsAreFoundAsTheyWereTyped)
{
    const QStringList names = {"JOÃO D'ÁVILA", "João \"Jão\" 100%", "A*B",    "AXB",
                               "PEÇA #5",      "PEÇA 55",           "[NOVO]", "_x_"};
    Recordset lines(here, "LINHA");
    for (const QString &name : names) {
        add(lines, "NOME", name);
        // The text is compared too, because a search for "A*B" that took the star as a wildcard
        // could stop at another row.
        EXPECT_TRUE(lines.findFirst(equals("NOME", name)) && lines.text("NOME") == name) << qPrintable(name);
        // contains turns a plain text into a pattern, in which the *, # and [ of the name itself
        // must not keep the name from being found.
        EXPECT_TRUE(lines.findLast(like("NOME", contains(name)))) << qPrintable(name);
    }
    // Case and accents don't count, and a pattern without stars must fit the whole text: "joao"
    // finds nothing. A # takes a digit or itself, so "*#5*" finds both "PEÇA #5" and "PEÇA 55".
    // "*[novo]*" finds names with one of these letters, yet "[novo]" alone finds the row that
    // reads [NOVO].
    const struct {
        const char *pattern;
        QStringList found;
    } cases[] = {
        {"*joão*", {names[0], names[1]}},
        {"*d'á*", {names[0]}},
        {"*JOAO*", {names[0], names[1]}},
        {"joao d'avila", {names[0]}},
        {"joao", {}},
        {"j?ão d*", {names[0]}},
        {"*100%*", {names[1]}},
        {"*\"*", {names[1]}},
        {"*%*", {names[1]}},
        {"*_*", {names[7]}},
        {"a?b", {names[2], names[3]}},
        {"a*b", {names[2], names[3]}},
        {"*#5*", {names[4], names[5]}},
        {"peça [0-9]*", {names[5]}},
        {"*[novo]*", {names[0], names[1], names[6]}},
        {"*[!a-z]5", {names[4], names[5]}},
        {"[novo]", {names[6]}},
        {"x' OR '1'='1", {}},
    };
    for (const auto &test : cases) {
        // sql() and values() belong together: the first holds the places that the second fills.
        // The last pattern shows that a typed quote doesn't become part of the SQL.
        const Condition condition = like("NOME", test.pattern);
        EXPECT_EQ(here.texts("SELECT NOME FROM LINHA WHERE " + condition.sql() + " ORDER BY CODIGO",
                             condition.values(here, "LINHA")),
                  test.found)
            << test.pattern;
    }
    // A search in which every * could stand anywhere ends all the same.
    add(lines, "NOME", QString("A").repeated(200));
    // The text has no B, so a matcher that tried each way of spreading the As over 200 letters
    // would practically not come to an end.
    EXPECT_FALSE(lines.findFirst(like("NOME", "*A*A*A*A*A*A*A*A*A*B*")));
}

TEST_F(Databases, DatesAreFoundByTheirParts)
{
    here.execute("INSERT INTO PECAS (CODIGO, DULT) VALUES ('MAY 7', '2024-05-07'), ('MAY 31', '2023-05-31'), "
                 "('JUNE 7', '2024-06-07'), ('NEVER', NULL)");
    // inMonth without a year takes May of any year, and onDayOfYear takes the day before the
    // month, so 7, 6 is 7 June. Both ends of between are included. A date that doesn't exist finds
    // nothing instead of failing, and differs also finds the NULL of NEVER, which a plain <> in
    // SQL would leave out.
    const struct {
        Condition condition;
        QStringList found;
    } cases[] = {
        {inMonth("PECAS.DULT", 5), {"MAY 7", "MAY 31"}},
        {inMonth("PECAS.DULT", 5, 2023), {"MAY 31"}},
        {onDayOfYear("PECAS.DULT", 7, 6), {"JUNE 7"}},
        {between("PECAS.DULT", QDate(2023, 5, 31), QDate(2024, 5, 7)), {"MAY 7", "MAY 31"}},
        {between("PECAS.DULT", "01/06/2024", "31/12/2024"), {"JUNE 7"}},
        {equals("PECAS.DULT", "31/02/2024"), {}},
        {differs("PECAS.DULT", "07/05/2024"), {"MAY 31", "JUNE 7", "NEVER"}},
    };
    for (const auto &test : cases)
        EXPECT_EQ(here.texts("SELECT CODIGO FROM PECAS WHERE " + test.condition.sql() + " ORDER BY rowid",
                             test.condition.values(here)),
                  test.found);
}

TEST_F(Databases, ATransactionIsStoredWholeOrNotAtAll)
{
    {
        Transaction whole(here);
        here.execute("INSERT INTO LINHA (NOME) VALUES ('A')");
        // The missing column FALTA throws inside the inner transaction, which is therefore left
        // without a commit. That spoils the outer one as well.
        EXPECT_FALSE(failure([&] {
                         Transaction part(here);
                         here.execute("INSERT INTO LINHA (NOME) VALUES ('B')");
                         here.execute("INSERT INTO LINHA (FALTA) VALUES ('B')");
                     }).isEmpty());
        // Code that goes on after an inner transaction has failed stores nothing either.
        EXPECT_TRUE(
            failure([&] { here.execute("INSERT INTO LINHA (NOME) VALUES ('C')"); }).contains("desfeita"));
        // The outer commit has to fail, or the caller would believe that A was stored.
        EXPECT_TRUE(failure([&] { whole.commit(); }).contains("desfeita"));
    }
    // Even A is gone, though it was written before the inner transaction began.
    EXPECT_EQ(column("LINHA", "NOME"), "");
    // Once the spoiled transaction has ended, the same connection can begin a new one. Reading D
    // through the other connection shows that the commit reached the file.
    Transaction next(here);
    here.execute("INSERT INTO LINHA (NOME) VALUES ('D')");
    next.commit();
    EXPECT_EQ(there.value("SELECT NOME FROM LINHA"), "D");
}

TEST_F(Databases, ANameIsFoundByItsIndexWhateverItsAccents)
{
    here.execute("INSERT INTO CLIENTES (NOME) VALUES ('José da Conceição'), ('JOSE DA CONCEICAO'), "
                 "('JOSE DA CONCEICAO JR'), ('JOS*')");
    // The whole name must agree apart from case and accents, so rows 1 and 2 are found but not the
    // one that ends in JR.
    const Condition jose = sameName("NOME", "jose da conceição");
    const QString sql = "SELECT CODIGO FROM CLIENTES WHERE " + jose.sql() + " ORDER BY CODIGO LIMIT 5";
    EXPECT_EQ(here.texts(sql, jose.values(here)), QStringList({"1", "2"}));
    // The fourth column of a query plan describes the step: SEARCH means that an index or key is
    // used, SCAN that the table is gone through.
    Query plan(here, "EXPLAIN QUERY PLAN " + sql, jose.values(here));
    EXPECT_TRUE(plan.next() && plan.text(3).startsWith("SEARCH"));
    Recordset customers(here, "CLIENTES");
    // Here the star stands for itself. As a wildcard it would have stopped at row 1 instead of row
    // 4.
    EXPECT_TRUE(customers.findFirst(sameName("NOME", "jos*")) && customers.key() == 4);
    // SQLite can take a double-quoted name that fits no column for a text. NOMME would then be
    // equal to NOMME in every row, so an unknown column has to be an error.
    EXPECT_TRUE(failure([&] { customers.findFirst(equals("NOMME", "NOMME")); }).startsWith("3265 "));
}

TEST_F(Databases, ARecordsetFollowsTransactions)
{
    here.execute("INSERT INTO PECAS (CODIGO, ESTOQUE) VALUES ('P1', 10)");
    Recordset parts(here, "PECAS");
    parts.moveFirst();
    there.execute("UPDATE PECAS SET ESTOQUE = ESTOQUE - 3");
    Transaction sale(here);
    parts.edit();
    parts.set("ESTOQUE", parts.value("ESTOQUE").toDouble() - 1);
    parts.update();
    sale.commit();
    // 10 - 3 - 1 = 6. With the 10 that parts had read before the other station's update, the sale
    // would have stored 9 and lost those 3.
    EXPECT_EQ(here.value("SELECT ESTOQUE FROM PECAS").toInt(), 6);

    {
        // This transaction ends without a commit, which takes back the row on which parts stands.
        Transaction undone(here);
        add(parts, "CODIGO", "NEVER");
    }
    there.execute("INSERT INTO PECAS (CODIGO) VALUES ('THEIRS')"); // gets the same key
    // Key 2 now belongs to THEIRS, so a recordset that had kept the key of its undone row would
    // show a row it never went to.
    EXPECT_EQ(parts.text("CODIGO"), "P1");
    EXPECT_EQ(parts.key(), 1);

    {
        Transaction undone(here);
        parts.moveLast();
        parts.edit();
        parts.set("ESTOQUE", 99);
    }
    parts.key();
    // The edit began on THEIRS, inside the transaction that was undone. Even after parts has been
    // asked for its key, the 99 must be refused rather than written to P1.
    EXPECT_THROW(parts.update(), Error) << "the change was meant for the other row";

    Transaction next(here);
    parts.moveFirst();
    // parts read its row just before this change, so edit has to take the row up again: 6 - 2 = 4.
    here.execute("UPDATE PECAS SET ESTOQUE = ESTOQUE - 2");
    parts.edit();
    EXPECT_EQ(parts.text("ESTOQUE"), "4");
}

TEST_F(Databases, AWriteWaitsForAReaderAndTellsWhenItGivesUp)
{
    here.execute("INSERT INTO PECAS (CODIGO, ESTOQUE) VALUES ('P1', 1), ('P2', 1)");
    // RETURNING makes the update yield rows, so that value can run it and give back the new stock.
    const auto takeIn = [&] { return here.value("UPDATE PECAS SET ESTOQUE = 101 RETURNING ESTOQUE"); };
    // A query that stands on a row keeps its connection's read lock, and that keeps the other one
    // from writing. The optional allows the query to be ended from within the hook below.
    std::optional<Query> print(std::in_place, there, "SELECT * FROM PECAS");
    print->next();
    EXPECT_TRUE(there.holdsLock());
    here.setPatience(20);
    EXPECT_TRUE(failure(takeIn).startsWith("3260 "));

    here.setPatience(5000);
    // The hook runs while a database waits for a lock. Closing the reader there lets the write
    // through long before the 5000 are used up. The hook is shared by all databases, so the former
    // one is put back afterwards.
    const auto before = std::exchange(Database::whileWaiting, [&] { print.reset(); });
    EXPECT_EQ(takeIn().toInt(), 101);
    Database::whileWaiting = before;
    EXPECT_EQ(there.value("SELECT sum(ESTOQUE) FROM PECAS").toInt(), 202);
}

TEST_F(Databases, TwoStationsTakeFromTheSameStock)
{
    here.execute("INSERT INTO PECAS (CODIGO, ESTOQUE) VALUES ('P1', 2500)");
    Station one("take", file);
    Station two("take", file);
    one.waitUntilDone();
    two.waitUntilDone();
    // Together the stations take 2000 of the 2500. If one wrote back a stock it had read before
    // the other's change, more than 500 would be left.
    EXPECT_EQ(here.value("SELECT ESTOQUE FROM PECAS"), 500);
}

TEST_F(Databases, AStationThatDiesLeavesAllOfItsChangeOrNothing)
{
    // All rows share one name before and after a rename, so a whole change shows as 200 rows with
    // 1 distinct name, and a half one as 2.
    for (int i = 0; i < 200; ++i)
        here.execute("INSERT INTO LINHA (NOME) VALUES ('')");
    int interrupted = 0;
    for (int moment = 0; moment < 20; ++moment) {
        Station station("rename", file);
        station.waitUntilBusy();
        // Whole-number division gives pauses from 0 to 4 ms, four rounds each, so that the kill
        // falls at different points of the change.
        QTest::qSleep(moment / 4);
        station.kill();
        // A journal still on disk means that the station died during a change. It has to be looked
        // for before the next query, which rolls that change back and clears the journal away.
        interrupted += QFile::exists(file + "-journal");
        EXPECT_EQ(here.value("SELECT count(*) || ' ' || count(DISTINCT NOME) FROM LINHA"), "200 1") << moment;
    }
    EXPECT_GT(interrupted, 0) << "no change was under way, so nothing has been tested";
    EXPECT_EQ(here.value("PRAGMA integrity_check"), "ok");
}

TEST_F(Databases, AFullDiskLosesNothing)
{
    Recordset lines(here, "LINHA");
    add(lines, "NOME", "KEPT");
    // SQLite doesn't lower this limit below the present size, so 1 means the number of pages the
    // file has now.
    here.value("PRAGMA max_page_count = 1"); // the file may not grow any more
    const QString large(1000000, 'X');
    EXPECT_TRUE(failure([&] { add(lines, "NOME", large); }).startsWith("3026 VELMO.MDB: disco cheio"));
    // HALF fits into the file but the large row doesn't. The exception skips the commit, so HALF
    // must vanish too.
    EXPECT_TRUE(failure([&] {
                    Transaction transaction(here);
                    here.execute("UPDATE LINHA SET NOME = 'HALF'");
                    add(lines, "NOME", large);
                    transaction.commit();
                }).startsWith("3026 "));
    EXPECT_EQ(there.value("SELECT group_concat(NOME) FROM LINHA"), "KEPT");
    here.value("PRAGMA max_page_count = 1000000");
    lines.update(); // what was typed is still there
    // These are KEPT and one large row: the second attempt replaced the row left pending by the
    // first.
    EXPECT_EQ(there.value("SELECT count(*) FROM LINHA"), 2);
}

TEST(DatabaseFiles, AFileThatIsNoGoodIsToldAndLeftAsItIs)
{
    const ProgramFolder folder;
    const QString file = folder.filePath("VELMO.MDB");
    QFile source(file);
    ASSERT_TRUE(source.open(QIODevice::ReadOnly));
    const QByteArray good = source.readAll();
    source.close();
    QByteArray noise(20000, 0);
    // A fixed formula gives the same noise in each run, and i * 7919 stays far below the limit of
    // an int.
    for (int i = 0; i < noise.size(); ++i)
        noise[i] = char(i * 7919 >> 3);
    const struct {
        const char *fault;
        QByteArray content;
        const char *message;
    } cases[] = {
        {"noise", noise, "3049 VELMO.MDB: o arquivo está danificado ou não é um banco de dados"},
        {"empty", "", "3049 VELMO.MDB: "},
        {"cut in the middle", good.left(good.size() / 2), "3049 VELMO.MDB: "},
        {"cut in its head", good.left(50), "3049 VELMO.MDB: "},
        {"a text", "[oficina]\nnome=X\n", "3049 VELMO.MDB: "},
        {"noise inside", good.left(4096) + noise + good.mid(4096 + noise.size()), "3049 VELMO.MDB: "},
    };
    for (const auto &test : cases) {
        QFile damaged(file);
        ASSERT_TRUE(damaged.open(QIODevice::WriteOnly));
        damaged.write(test.content);
        damaged.close();
        // With its first 4096 bytes intact a file may open well and fail later, so each table is
        // also read to its last row. Whichever step notices the damage, the number must be the
        // same.
        const QString message = failure([&] {
            Database database(file);
            Query tables(database, "SELECT name FROM sqlite_master WHERE type = 'table'");
            while (tables.next())
                Recordset(database, tables.text(0)).moveLast();
        });
        EXPECT_TRUE(message.startsWith(test.message)) << test.fault << ": " << qPrintable(message);
        // A failed opening must leave each byte as it was, so that the file can still be examined
        // or repaired.
        ASSERT_TRUE(damaged.open(QIODevice::ReadOnly));
        EXPECT_EQ(damaged.readAll(), test.content) << test.fault;
    }
    QFile::remove(file);
    EXPECT_TRUE(
        failure([&] { Database database(file); }).startsWith("3024 VELMO.MDB: arquivo não encontrado"));
    // SQLite can create a missing file on opening, and an empty database would then hide the loss.
    EXPECT_FALSE(QFile::exists(file));

    // A database of something else.
    SQLite::Database(file.toStdString(), SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE)
        .exec("CREATE TABLE FOTOS (X)");
    // This is a sound SQLite file, so it is not reported as damaged; the message names the table
    // it lacks.
    EXPECT_TRUE(failure([&] {
                    Database database(file);
                    Recordset(database, "CLIENTES").moveFirst();
                }).startsWith("3078 VELMO.MDB: tabela CLIENTES"));
}

TEST(DatabaseFiles, AReadOnlyFileIsToldAtOnce)
{
    const ProgramFolder folder;
    const QString file = folder.filePath("VELMO.MDB");
    QFile::setPermissions(file, QFile::ReadOwner);
    const bool mayWriteAll = QFile(file).open(QIODevice::ReadWrite); // root may write to a read-only file
    // The immutable flag stops root as well. Setting it may fail, so the file is tried once more,
    // and the test is skipped if it can still be written.
    if (mayWriteAll)
        QProcess::execute("chattr", {"+i", file});
    if (QFile(file).open(QIODevice::ReadWrite))
        GTEST_SKIP() << "this user may write every file";
    EXPECT_EQ(failure([&] { Database database(file); }),
              "3027 VELMO.MDB: o arquivo está somente para leitura");
    // An immutable file can't be deleted, so the flag has to go before the temporary folder does.
    // EXPECT above lets the test get here even after a mismatch.
    if (mayWriteAll)
        QProcess::execute("chattr", {"-i", file});
}

TEST(Values, NumbersAndDatesAreBrazilian)
{
    // Where there is a comma, points separate thousands; a lone point without a comma is the
    // decimal sign, so " 2.125 " is a little over two. Money has two places, with the half cent
    // rounded up ($2,13) and negative amounts in parentheses.
    const struct {
        const char *typed;
        double number; // -1: none
        const char *plain;
        const char *money;
    } numbers[] = {
        {"1234,5", 1234.5, "1234,5", "$1.234,50"},
        {" 2.125 ", 2.125, "2,125", "$2,13"},
        {"45.000,5", 45000.5, "45000,5", "$45.000,50"},
        {"1.234.567,891", 1234567.891, "1234567,891", "$1.234.567,89"},
        {"12.5", 12.5, "12,5", "$12,50"},
        {",5", 0.5, "0,5", "$0,50"},
        {"-3", -3, "-3", "($3,00)"},
        {"0,1", 0.1, "0,1", "$0,10"},
        {"1.23.4", -1, "", ""},
        {"1,2,3", -1, "", ""},
        {"12 R$", -1, "", ""},
        {"1e5", -1, "", ""},
        {"-", -1, "", ""},
        {"", -1, "", ""},
    };
    for (const auto &test : numbers) {
        const std::optional<double> number = parseNumber(test.typed);
        ASSERT_EQ(number.value_or(-1), test.number) << test.typed;
        if (number) {
            EXPECT_EQ(numberText(*number), test.plain);
            EXPECT_EQ(moneyText(*number), test.money);
        }
    }
    // As doubles, 0.1 + 0.2 is slightly more than 0.3 and 1234.56 - 1200 slightly less than 34.56;
    // neither may show in the text.
    EXPECT_EQ(numberText(0.1 + 0.2), "0,3");
    EXPECT_EQ(numberText(1234.56 - 1200), "34,56");
    // By hand this is 1.045, a half cent that a double can't hold exactly. It must still round to
    // 1,05, and to -1,05 with the sign turned.
    EXPECT_EQ(paperText(10.03 * 1.5 - 14), "1,05");
    EXPECT_EQ(paperText(14 - 10.03 * 1.5), "-1,05");
    EXPECT_EQ(groupedText(-0.5), "-,50");
    EXPECT_EQ(parseDate("7/5/2024"), QDate(2024, 5, 7));
    // A date needs slashes, a day, a month and a year of four digits, and it must exist in the
    // calendar.
    for (const char *none : {"31/02/2024", "07/05/24", "5/2024", "07-05-2024", ""})
        EXPECT_FALSE(parseDate(none)) << none;
}
