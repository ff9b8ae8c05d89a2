/*
 * Checks the books of a database after two station processes have worked on it at once and each
 * has died in a chosen step. In each round work() runs the stations and notes in TOLD what they
 * said they stored, and audit() compares the tables with those notes. Database and notes carry
 * over from round to round. The rounds go on until each kind of step, and the collision, has
 * happened often enough.
 */
#include "desk.h"

#include "platform/database/values.h"
#include "qex/coupon.h"
#include "shift.h"
#include "station.h"

#include <gtest/gtest.h>

namespace
{

// TOLD holds what the stations have said that they stored.
const char *const views[] = {
    "CREATE TEMP TABLE TOLD (STEP TEXT, SUBJECT INTEGER, AMOUNT DOUBLE)",
    "CREATE INDEX TOLD_STEP ON TOLD (STEP, SUBJECT)",
    R"(CREATE TEMP VIEW ORDERS AS
       SELECT CODIGO, OS, FECHAMENTO, VLRPECAS, VLRMAO, AGRAVO, VLRDESC, TOTAL, FRANQUIA, PARCELAS FROM OS UNION ALL
       SELECT CODIGO, OS, FECHAMENTO, VLRPECAS, VLRMAO, AGRAVO, VLRDESC, TOTAL, FRANQUIA, PARCELAS FROM OSM)",
    R"(CREATE TEMP VIEW LINES AS
       SELECT CODIGO, TIPO, CODDESC, QTD, VLRUNI FROM ITEMOS UNION ALL
       SELECT CODIGO, TIPO, CODDESC, QTD, VLRUNI FROM ITEMOSM)",
};

// Each query lists what breaks its rule.
const struct {
    // A rule holds when its query gives no row. Several rules count a stored row as 1 and the note
    // of its making as -1: an order created and still there gives 1 - 1 = 0, one created and
    // discarded gives -1 + 1 = 0, and any other sum is an offender. For the stock, 10 delivered, 2
    // withdrawn and 3 in closed orders must leave 5.
    const char *rule, *offenders;
} rules[] = {
    {"stock is what came in less what went out",
     R"(SELECT CODIGO FROM PECAS P WHERE 1e-9 < abs(ifnull(ESTOQUE, 0)
          - (SELECT total(AMOUNT) FROM TOLD WHERE STEP = 'deliver' AND SUBJECT = P.IDLINHA)
          + (SELECT total(AMOUNT) FROM TOLD WHERE STEP = 'withdraw' AND SUBJECT = P.IDLINHA)
          + (SELECT total(QTD) FROM LINES WHERE TIPO = 'P' AND upper(CODDESC) = P.CODIGO
               AND CODIGO IN (SELECT CODIGO FROM ORDERS WHERE FECHAMENTO IS NOT NULL))))"},
    {"no speck of the arithmetic stays in the stock",
     "SELECT CODIGO FROM PECAS WHERE ESTOQUE <> round(ESTOQUE, 6)"},
    {"payables are what was delivered, at 50 apiece",
     R"(SELECT total(VALORR) FROM CTASPAGAR WHERE TIPO = 'D'
        HAVING CENTS(total(VALORR)) <> (SELECT CENTS(-50 * total(AMOUNT)) FROM TOLD WHERE STEP = 'deliver'))"},
    {"an order is there once, from its creation to its deletion",
     R"(SELECT CODIGO FROM (SELECT CODIGO, 1 AS N FROM ORDERS UNION ALL
          SELECT SUBJECT, iif(STEP = 'create', -1, 1) FROM TOLD WHERE STEP IN ('create', 'discard'))
        GROUP BY CODIGO HAVING sum(N) <> 0)"},
    {"no code is given twice",
     "SELECT SUBJECT FROM TOLD WHERE STEP = 'create' GROUP BY SUBJECT HAVING count(*) > 1"},
    {"an order is closed when it was closed once more than reopened",
     R"(SELECT CODIGO FROM (SELECT CODIGO, FECHAMENTO IS NOT NULL AS N FROM ORDERS UNION ALL
          SELECT SUBJECT, iif(STEP = 'close', -1, 1) FROM TOLD WHERE STEP IN ('close', 'reopen'))
        GROUP BY CODIGO HAVING sum(N) <> 0)"},
    {"the archive holds what was archived, all of it closed",
     R"(SELECT count(*) FROM OSM HAVING count(FECHAMENTO) < count(*)
          OR count(*) <> (SELECT total(AMOUNT) FROM TOLD WHERE STEP = 'archive'))"},
    {"no line is doubled or lost",
     R"(SELECT CODIGO FROM (SELECT CODIGO, 1 AS N FROM LINES UNION ALL
          SELECT SUBJECT, -AMOUNT FROM TOLD WHERE STEP IN ('add', 'exclude'))
        GROUP BY CODIGO HAVING sum(N) <> 0)"},
    {"lines lie where their order lies",
     R"(SELECT CODIGO FROM ITEMOS WHERE CODIGO IN (SELECT CODIGO FROM OSM) UNION
        SELECT CODIGO FROM ITEMOSM WHERE CODIGO NOT IN (SELECT CODIGO FROM OSM))"},
    {"the sums of an order are those of its lines",
     R"(SELECT CODIGO FROM ORDERS LEFT JOIN LINES USING (CODIGO) GROUP BY CODIGO
        HAVING abs(ifnull(VLRPECAS, 0) - total(QTD * VLRUNI * (TIPO = 'P'))) > 1e-6
          OR abs(ifnull(VLRMAO, 0) - total(QTD * VLRUNI * (TIPO IN ('S', 'T')))) > 1e-6
          OR abs(VLRPECAS + VLRMAO + AGRAVO - VLRDESC - TOTAL) > 1e-6)"},
    {"a closed order's receivables are its instalments and add up to it; an open one has none",
     R"(SELECT O.CODIGO FROM ORDERS O LEFT JOIN CTASPAGAR ON FATURA IN (O.OS, CAST(O.CODIGO AS TEXT))
        GROUP BY O.CODIGO HAVING iif(FECHAMENTO IS NULL, count(VALORR) > 0,
          CENTS(total(VALORR)) <> CENTS(TOTAL)
          OR count(VALORR) <> O.PARCELAS + (FRANQUIA > 0 AND FRANQUIA < CENTS(TOTAL))))"},
    {"every receivable has its order",
     R"(SELECT CODIGO FROM CTASPAGAR WHERE TIPO = 'C' AND FATURA NOT IN
          (SELECT OS FROM ORDERS WHERE OS IS NOT NULL UNION SELECT CAST(CODIGO AS TEXT) FROM ORDERS))"},
    {"entries are whole cents", "SELECT CODIGO FROM CTASPAGAR WHERE VALORR IS NOT CENTS(VALORR)"},
    {"an entry is paid when it was settled",
     R"(SELECT CODIGO FROM CTASPAGAR
        WHERE (PAGAMENTO IS NOT NULL) <> (CODIGO IN (SELECT SUBJECT FROM TOLD WHERE STEP = 'settle')))"},
    {"an order knows which of its first instalments are paid",
     R"(SELECT O.CODIGO FROM OS O JOIN CTASPAGAR ON FATURA = O.OS WHERE PARCELA <= 3 AND (PAGAMENTO IS NOT NULL)
          <> (CASE PARCELA WHEN 1 THEN STA1 WHEN 2 THEN STA2 ELSE STA3 END IS '1'))"},
    {"one warranty for an order that was ever closed, one invoice for one that had a receipt",
     R"(SELECT NAME FROM (SELECT NUMSERIE AS NAME, 1 AS N FROM GARANTIAS UNION ALL SELECT NUMERO, 1 FROM NF UNION ALL
          SELECT DISTINCT iif(STEP = 'close', 'OS', 'CF') || SUBJECT, -1 FROM TOLD WHERE STEP IN ('close', 'receipt'))
        GROUP BY NAME HAVING sum(N) <> 0)"},
    {"the rows of the receipt are of one order",
     R"(SELECT group_concat(CPF) FROM CUPON
        HAVING count(DISTINCT CPF) <> EXISTS (SELECT 1 FROM TOLD WHERE STEP = 'receipt'))"},
};

class Books : public testing::Test
{
protected:
    Books()
    {
        // The folder has to be laid out before the database in it is opened, which is why general
        // is an optional that is filled here.
        layProgramFolder(folder.path());
        general.emplace(folder.filePath("VELMO.MDB"));
        // Concerns this connection alone. It gives up protection against a power cut, which the
        // test does not need: here processes die, not the machine.
        general->execute("PRAGMA synchronous = OFF");
        general->execute("INSERT INTO PECAS (IDLINHA, CODIGO) VALUES (1, 'P1'), (2, 'P2'), (3, 'P3')");
        // The table and the views are temporary, so they belong to this connection: the stations
        // do not see them, and the file stays as the program knows it.
        for (const char *sql : views)
            general->execute(sql);
    }

    // Two stations work side by side, until each has died in its step.
    void work(quint32 seed, const QString &oneDiesIn, const QString &twoDiesIn)
    {
        // Doubling the seed keeps the stations apart across rounds: seed 3 gives 6 and 7, seed 4
        // gives 8 and 9.
        Station one(QString("shift %1 %2").arg(2 * seed).arg(oneDiesIn), general->file());
        Station two(QString("shift %1 %2").arg(2 * seed + 1).arg(twoDiesIn), general->file());
        // Each phase is finished for both stations before the next begins. Both are busy before
        // either is let go, and both are let go before the first wait for an end; otherwise they
        // would work one after the other.
        for (const auto phase : {&Station::waitUntilBusy, &Station::letGo, &Station::waitUntilDone})
            for (Station *station : {&one, &two})
                (station->*phase)();
        // A line has three words, the step, its subject and an amount, one for each column of
        // TOLD. The column types turn the last two into numbers.
        for (const QString &line : one.told() + two.told())
            general->execute("INSERT INTO TOLD VALUES (?, ?, ?)", QVariant(line.split(' ')).toList());
    }

    void audit()
    {
        for (const auto &[rule, offenders] : rules)
            EXPECT_EQ(general->texts(offenders).join(' '), QString()) << rule;
        // Until a receipt has been noted there is none to add up.
        if (timesTold("receipt") == 0)
            return;
        const Coupon coupon = readCoupon(*general);
        // The surcharge and the items must make up what was paid: two items at 10.00 and a
        // surcharge of 0.50 need a payment of 20.50.
        double sum = coupon.payment.surcharge;
        for (const Coupon::Item &item : coupon.items)
            sum += item.quantity * item.price;
        EXPECT_EQ(inCents(sum), coupon.payment.paid) << "the receipt is whole";
    }

    int timesTold(const QString &step)
    {
        return general->value("SELECT count(*) FROM TOLD WHERE STEP = ?", {step}).toInt();
    }

    // The kinds of step that have not happened often enough yet to prove anything.
    QStringList tooRare()
    {
        // A collision is noted in TOLD like a step but is not one of shiftSteps(), so it is added
        // by hand.
        QStringList steps = shiftSteps() << "collision";
        steps.removeIf([this](const QString &step) { return timesTold(step) >= 5; });
        return steps;
    }

    // Declared before the database, so that it is destroyed after it: the file is closed by the
    // time its folder is removed.
    QTemporaryDir folder;
    std::optional<Database> general;
};

} // namespace

// BOOKS_SEED=7 gives another mix. How the two stations interleave is up to the machine.
TEST_F(Books, BalanceWhileTwoStationsCollideAndDieInEveryKindOfStep)
{
    constexpr int mostRounds = 100;
    // Without the variable this is 0. Each value has a hundred seeds of its own, 7 has 700 to 799,
    // and the limit on the rounds keeps them from overlapping.
    const int seed = qEnvironmentVariableIntValue("BOOKS_SEED");
    const QStringList steps = shiftSteps();
    // The first condition lets each station die once in each kind of step; the second adds rounds
    // while a step is still too rare.
    for (int round = 0; round < steps.size() || !tooRare().isEmpty(); ++round) {
        ASSERT_LT(round, mostRounds) << "too rare: " << tooRare().join(' ').toStdString();
        // The stations die in neighbouring steps: 0 and 1 in the first round, 1 and 2 in the
        // second. The remainder leads from the last step back to the first.
        work(seed * mostRounds + round, steps[round % steps.size()], steps[(round + 1) % steps.size()]);
        audit();
        // The database carries over, so an offence would be reported again in each later round.
        // The first round that fails is the one to look at.
        ASSERT_FALSE(HasFailure()) << "in round " << round;
    }
    EXPECT_EQ(general->value("PRAGMA integrity_check"), "ok");
    // Puts the counts into the test report, where a step that barely reaches its five can be
    // noticed.
    for (const QString &step : steps + QStringList{"collision"})
        RecordProperty(step.toStdString(), timesTold(step));
}
