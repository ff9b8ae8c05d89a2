/*
 * Plays one station at work on a shared database until it dies in the middle of a chosen step.
 * workUntilDeath() prepares the connection, reports ready and waits for a character; then work()
 * draws weighted random steps, each with a random order profile, and a finished step prints what
 * it did. Steps look first, may pause and then act, so other stations can get in between; a
 * Refusal that follows is reported as a collision and the loop goes on. An update hook counts the
 * written rows and ends the process at the fatal one.
 */
#include "shift.h"

#include "archive/archive.h"
#include "finance/entries.h"
#include "fiscal/receipt.h"
#include "orders/rules/lifecycle.h"
#include "parts/stock.h"
#include "purchasing/delivery.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <sqlite3.h>

#include <QFileInfo>
#include <QRandomGenerator>
#include <QThread>

#include <cstdio>

namespace
{

// Stands in where a window would fill fields of the order's row, and leaves the row alone.
const OrderBook::Boxes untouched = [](Recordset &) {};

void say(const QString &line)
{
    std::puts(line.toUtf8().constData());
    // The process ends by _Exit, which need not flush; a line still in the buffer would hide a
    // step that was done.
    std::fflush(stdout);
}

// Each step looks at the file, and acts on what it saw a moment later, as somebody at a window does. It does
// nothing when it finds nothing to work on.
class Shift
{
public:
    Shift(Database &general, quint32 seed)
        : m_general(general), m_fiscal(QFileInfo(general.file()).path() + "/NCMCFOP.MDB"), m_dice(seed)
    {
    }

    [[noreturn]] void work(const QString &fatalStep);

    void create()
    {
        if (m_general.value("SELECT count(*) FROM OS").toInt() >= 4)
            return;
        const qint64 order = book().create([this](Recordset &row) {
            row.set("NOMECLIENTE", "ANA");
            row.set("AGRAVO", oneOf({0.0, 12.34}));
            row.set("FRANQUIA", oneOf({0, 0, 50}));
        });
        tell(order);
    }

    void validate()
    {
        if (const qint64 order = anyOrder("OS IS NULL")) {
            book().validate(order, untouched);
            tell(order);
        }
    }

    void add()
    {
        if (const qint64 order = anyOrder("FECHAMENTO IS NULL")) {
            book().changeLines(order, untouched, [this](OrderLines &lines) { lines.add(anyLine()); });
            tell(order);
        }
    }

    void change()
    {
        withAnyLine([this](OrderLines &lines, int item) {
            lines.change(item, anyLine());
            return 0;
        });
    }

    void exclude()
    {
        withAnyLine([this](OrderLines &lines, int item) {
            lines.exclude(item, "PEÇA");
            return m_profile->keepsExcludedLines ? 0 : -1;
        });
    }

    void close()
    {
        Recordset row(m_general, "OS");
        // The order may have been closed or removed since anyOrder saw it, so the row is looked at
        // again before a bill is drawn from it.
        if (!row.moveTo(anyOrder("FECHAMENTO IS NULL AND TOTAL > 0")) || !row.isNull("FECHAMENTO"))
            return;
        OrderBill bill = OrderBill::of(row);
        OrderTotals totals = bill.totals;
        totals.setPercent(oneOf({0.0, 3.3}));
        bill.setTotals(totals);
        bill.form = "CHEQUES";
        bill.count = oneOf({1, 2, 3, 7, 10});
        // A pause between reading the totals and closing, in which another station can still
        // change the order.
        hesitate();
        book().close(row.key(), untouched, bill, anyClosingDay());
        tell(row.key());
    }

    void reopen()
    {
        const qint64 order = anyOrder("FECHAMENTO IS NOT NULL AND OS IS NOT NULL");
        if (!order)
            return;
        m_profile = &serviceOrderProfile();
        if (book().reopen(order, true) != OrderBook::Reopening::Done)
            throw Refusal("reopened meanwhile");
        tell(order);
    }

    void discard()
    {
        if (const qint64 order = anyOrder("FECHAMENTO IS NULL")) {
            book().remove(order);
            tell(order);
        }
    }

    void receipt()
    {
        if (const qint64 order = anyOrder("FECHAMENTO IS NOT NULL AND VLRPECAS + VLRMAO > 0")) {
            handOverReceipt(m_general, order, QString::number(order), InvoiceCustomer::Zero);
            tell(order);
        }
    }

    void settle()
    {
        const qint64 code =
            anyKey("SELECT CODIGO FROM CTASPAGAR WHERE PAGAMENTO IS NULL AND FATURA IN (SELECT OS FROM OS)");
        if (!code)
            return;
        Transaction transaction(m_general); // as the ledger window does
        Recordset entry(m_general, "CTASPAGAR");
        // Reopening the order may have removed the entry in the meantime; the throw then leaves
        // the transaction uncommitted.
        if (!entry.moveTo(code))
            throw Refusal("reopened meanwhile");
        entry.edit();
        entry.set("PAGAMENTO", anyClosingDay());
        entry.update();
        markInstalmentPaid(entry);
        transaction.commit();
        tell(code);
    }

    void deliver()
    {
        const int part = oneOf({1, 2, 3});
        const double quantity = anyQuantity();
        Recordset requisition(m_general, "REQUISICAO");
        requisition.addNew();
        for (const QString &line : QStringList{"1", "2"}) {
            requisition.set("CODPEC" + line, QString('P' + QString::number(part)));
            requisition.set("QTD" + line, quantity);
            requisition.set("VLU" + line, 50);
        }
        // Two lines of the same part at 50 each: a quantity of 2.5 gives 250 here, and a report of
        // 5 pieces.
        requisition.set("VALOR", 100 * quantity);
        requisition.set("V2", anyClosingDay());
        requisition.set("V3", anyClosingDay());
        postDelivery(m_general, requisition.update());
        tell(part, 2 * quantity);
    }

    void withdraw()
    {
        const int part = oneOf({1, 2, 3});
        const double quantity = anyQuantity();
        takeFromStock(m_general, part, quantity);
        tell(part, quantity);
    }

    void archive()
    {
        if (const int orders = archiveMonth(m_general, anyClosingDay()))
            tell(0, orders);
    }

private:
    // Repeating a choice makes it likelier: {0, 0, 50} gives 50 once in three draws on average.
    template <class T> T oneOf(std::initializer_list<T> choices)
    {
        return choices.begin()[m_dice.bounded(int(choices.size()))];
    }
    double anyQuantity() { return oneOf({0.1, 0.3, 1.0, 2.5, 4.0}); }
    // Two neighbouring days in different months, so closed orders fall on both sides of a month's
    // end.
    QDate anyClosingDay() { return oneOf({QDate(2025, 1, 31), QDate(2025, 2, 1)}); }
    OrderLine anyLine()
    {
        return {.TIPO = oneOf({"P", "P", "P", "S", "T"}),
                .CODDESC = oneOf({"P1", "p1", "P2", "P3", "UNKNOWN"}),
                .QTD = anyQuantity(),
                .VLRUNI = m_dice.bounded(100, 20000) / 100.0};
    }

    // The key of a random row of the query; 0 when there is no row.
    qint64 anyKey(const QString &sql)
    {
        const QStringList keys = m_general.texts(sql);
        if (keys.isEmpty())
            return 0;
        // The list is read before the pause, so the key may be gone or changed when the caller
        // uses it.
        hesitate();
        return keys[m_dice.bounded(keys.size())].toLongLong();
    }
    qint64 anyOrder(const QString &condition) { return anyKey("SELECT CODIGO FROM OS WHERE " + condition); }

    // `step` says by how many lines the order has grown.
    void withAnyLine(const std::function<int(OrderLines &, int item)> &step)
    {
        const qint64 order = anyOrder("FECHAMENTO IS NULL");
        // Without an order the query asks for the lines of 0 and finds none, so the test of item
        // covers both cases.
        const int item = int(anyKey("SELECT ITEM FROM ITEMOS WHERE CODIGO = " + QString::number(order)));
        if (!item)
            return;
        int growth = 0;
        book().changeLines(order, untouched, [&](OrderLines &lines) { growth = step(lines, item); });
        tell(order, growth);
    }

    // Long enough for a station that waits for the lock to get its turn.
    void hesitate() { QThread::msleep(oneOf({0, 0, 0, 6})); }
    OrderBook book() { return {m_general, m_fiscal, *m_profile}; }
    // Called after the work has been done, so a step that dies in its writes is not reported.
    void tell(qint64 subject, double amount = 1)
    {
        say(QString("%1 %2 %3").arg(m_step).arg(subject).arg(amount));
    }
    void countWrite();

    Database &m_general;
    Database m_fiscal;
    QRandomGenerator m_dice;
    const OrderProfile *m_profile = nullptr; // of the window in which the step is done
    QString m_step;
    int m_writes = 0;     // rows that the step has written
    int m_fatalWrite = 0; // 0: none
};

// A weight is the number of copies in the draw: they add up to 30, so add comes up in a fifth of
// the draws.
const struct Step {
    QString name;
    void (Shift::*run)();
    int weight;
} steps[] = {
    {"create", &Shift::create, 3},   {"validate", &Shift::validate, 1}, {"add", &Shift::add, 6},
    {"change", &Shift::change, 2},   {"exclude", &Shift::exclude, 2},   {"close", &Shift::close, 4},
    {"reopen", &Shift::reopen, 3},   {"discard", &Shift::discard, 1},   {"receipt", &Shift::receipt, 2},
    {"settle", &Shift::settle, 2},   {"deliver", &Shift::deliver, 1},   {"withdraw", &Shift::withdraw, 2},
    {"archive", &Shift::archive, 1},
};

void Shift::countWrite()
{
    // The hook runs inside the statement that writes, so _Exit leaves that change uncommitted,
    // with no destructor to roll it back. As the count is at least 1 here, a fatal write of 0 is
    // never met.
    if (++m_writes == m_fatalWrite)
        std::_Exit(0);
}

void Shift::work(const QString &fatalStep)
{
    // Only rows written through the general connection are counted; the fiscal database has its
    // own connection.
    sqlite3_update_hook(
        m_general.handle().getHandle(),
        [](void *self, int, const char *, const char *, sqlite3_int64) {
            static_cast<Shift *>(self)->countWrite();
        },
        this);
    QList<Step> mix;
    for (const Step &step : steps)
        mix += QList<Step>(step.weight, step);

    // The first 30 rounds never kill, and collisions count as rounds.
    constexpr int safeSteps = 30;
    int fatalWrite = m_dice.bounded(2, 20);
    for (int done = 0;; ++done) {
        const Step &step = mix[m_dice.bounded(mix.size())];
        m_step = step.name;
        m_profile = oneOf({&serviceOrderProfile(), &quickOrderProfile(), &counterSaleProfile()});
        m_writes = 0;
        m_fatalWrite = m_step == fatalStep && done >= safeSteps ? fatalWrite : 0;
        try {
            (this->*step.run)();
        } catch (const Refusal &) {
            say("collision 0 1");
            continue;
        }
        // A drawn write can lie beyond what the step writes. Say 15 was drawn and the step wrote 6
        // rows: the limit falls to 6, and a later fatal run dies at its sixth row. A run without
        // writes is left out, since a limit of 0 would mean no death at all.
        if (m_step == fatalStep && m_writes > 0) // now it is known which write is the last
            fatalWrite = std::min(fatalWrite, m_writes);
    }
}

} // namespace

void workUntilDeath(Database &database, quint32 seed, const QString &fatalStep)
{
    database.execute("PRAGMA synchronous = OFF"); // the locks are the same, and the disk need not spin
    database.execute("PRAGMA cache_size = 5");    // so that half a transaction is in the file already
    Shift shift(database, seed);
    say("ready 0 1");
    // Waits for a character on standard input, so whoever starts several stations can release them
    // together.
    std::getchar();
    shift.work(fatalStep);
}

QStringList shiftSteps()
{
    QStringList names;
    for (const Step &step : steps)
        names.append(step.name);
    return names;
}
