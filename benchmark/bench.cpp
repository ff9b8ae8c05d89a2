// Measures the daily steps in a workshop of ten years, each beside the same work done by bare SQL.
//
//     bench FOLDER      the program's folder, with its databases; they are filled at the first run

#include "mainwindow/modules.h"
#include "platform/database/recordset.h"
#include "platform/reports/previewwindow.h"
#include "platform/windows/application.h"
#include "platform/windows/brumela.h"
#include "registers/customers.h"

#include <SQLiteCpp/SQLiteCpp.h>

#include <QApplication>
#include <QElapsedTimer>
#include <QFile>
#include <QLoggingCategory>
#include <QProcess>

#include <sys/resource.h>

#include <cstdio>
#include <optional>

namespace
{

// Wall-clock time of a single call. Counting in nanoseconds keeps the fraction: 250,000 ns come
// out as 0.25 ms, where whole milliseconds would give 0.
template <class Work> double milliseconds(Work work)
{
    QElapsedTimer timer;
    timer.start();
    work();
    return double(timer.nsecsElapsed()) / 1e6;
}

// The other programs of the machine only ever make a step slower.
template <class Work> double quickest(Work work)
{
    // This run and the nine of the loop make ten, so the work must be repeatable and leave things
    // as it found them.
    double best = milliseconds(work);
    for (int i = 0; i < 9; ++i)
        best = std::min(best, milliseconds(work));
    return best;
}

// `steps`: into how many the work is spread for the user.
void printRow(const char *name, double ours, std::optional<double> bare = {}, int steps = 1)
{
    // In milliseconds, and compared with the time of one step, not of the whole row.
    constexpr double noticed = 100;
    std::printf("%-52s %10.2f", name, ours);
    if (bare)
        std::printf(" %10.2f %6.1f", *bare, ours / *bare);
    else
        std::printf(" %10s %6s", "", "");
    // The two marks are independent. 250 ms against 100 ms of bare SQL in one step earns both;
    // 5,000 ms spread over 1,000 steps is 5 ms each and earns no second mark, whatever the ratio.
    std::printf("%s%s\n", bare && ours > 2 * *bare ? "  > 2 x SQL" : "",
                ours / steps > noticed ? "  > 0.1 s" : "");
    std::fflush(stdout);
}

// Steps that are measured both ways. The second connection is as the first, but used without the layer.
struct Steps {
    BRUMELA &brumela;
    Database &layer = *brumela.BDGERAL;
    // Members are initialised in the order of their declaration: `plain` needs the file of
    // `layer`, and `sql` refers into `plain`. Moving one up would use a member that doesn't exist
    // yet.
    Database plain{layer.file()};
    SQLite::Database &sql = plain.handle();
    qint64 seen = 0; // keeps the compiler from leaving out what is only read

    void openRecordsets()
    {
        QStringList tables;
        Query names(
            layer,
            "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite%' LIMIT 30");
        while (names.next())
            tables.append(names.text(0));
        // The statement is a temporary, prepared anew for each table, so the bare time includes
        // the preparing as well as the first row.
        const double bare = quickest([&] {
            for (const QString &table : tables)
                SQLite::Statement(sql, "SELECT * FROM " + quoted(table).toStdString() + " LIMIT 1")
                    .executeStep();
        });
        const auto open = [&] {
            for (const QString &table : tables)
                Recordset(layer, table).key();
        };
        // A single run, because a second one could profit from what the first left behind. The row
        // after it takes the best of ten; both are held against the same bare time.
        printRow("Open 30 recordsets and read their first rows", milliseconds(open), bare);
        printRow("The same in the next window", quickest(open), bare);
    }

    void walk()
    {
        // One text for both sides, so that they differ only in the way the rows are fetched.
        const char *const names = "SELECT CODIGO, NOME FROM CLIENTES ORDER BY CODIGO LIMIT 10000";
        // Adding the number and the length of the text to `seen` forces both columns to be read
        // and converted, here and on the bare side.
        const double query = quickest([&] {
            Query rows(layer, names);
            while (rows.next())
                seen += rows.whole(0) + rows.text(1).size();
        });
        printRow("Walk 10,000 customers by Query, two columns", query, quickest([&] {
                     SQLite::Statement rows(sql, names);
                     while (rows.executeStep())
                         seen += rows.getColumn(0).getInt() +
                                 QString::fromUtf8(rows.getColumn(1).getText()).size();
                 }));
        // The recordset is made inside the timed work, so opening it counts too. Each field is
        // asked for by its column's name, as a window would do it.
        const double moves = quickest([&] {
            Recordset rows(layer, "CLIENTES");
            for (int i = 0; i < 10000; ++i, rows.moveNext())
                for (const Column &column : rows.table().columns)
                    seen += rows.text(column.name).size();
        });
        printRow("Walk them by Recordset::moveNext, all 30 columns", moves, quickest([&] {
                     SQLite::Statement rows(sql, "SELECT * FROM CLIENTES ORDER BY CODIGO LIMIT 10000");
                     while (rows.executeStep())
                         for (int i = 0; i < rows.getColumnCount(); ++i)
                             seen += QString::fromUtf8(rows.getColumn(i).getText()).size();
                 }));
    }

    void find()
    {
        // Spreads the lookups over the table instead of walking it in order: 0 gives P00001, 1
        // gives P00030 and 999 gives P28972. 29 and 30000 share no factor, so no code comes twice
        // within the 1,000.
        const auto code = [](int i) {
            return QStringLiteral("P%1").arg(i * 29 % 30000 + 1, 5, 10, QChar('0'));
        };
        // Opened once outside the timing, just as the bare statement below is prepared once. What
        // is compared is the finding alone.
        Recordset parts(layer, "PECAS");
        const double ours = quickest([&] {
            for (int i = 0; i < 1000; ++i)
                seen += parts.findFirst(equals("CODIGO", code(i)));
        });
        SQLite::Statement part(sql, "SELECT * FROM PECAS WHERE CODIGO = ?");
        printRow("Find a part by its code, 1,000 times", ours, quickest([&] {
                     for (int i = 0; i < 1000; ++i) {
                         part.bind(1, code(i).toStdString());
                         seen += part.executeStep();
                         // SQLite refuses to bind a new value to a statement that has been stepped
                         // and not reset, so the next round depends on this.
                         part.reset();
                     }
                 }));
    }

    void search()
    {
        // Nobody has this name, so every row is read.
        Recordset customers(layer, "CLIENTES");
        // The result is dropped; the scan is what costs the time.
        const double ours = quickest([&] { customers.findFirst(like("NOME", contains("ÁVILA NETO"))); });
        printRow(
            "Find a piece of a name that no customer has", ours, quickest([&] {
                // One step is enough: with no match, it returns only after the whole table has
                // been scanned.
                SQLite::Statement(sql, "SELECT * FROM CLIENTES WHERE NOME LIKE '%ÁVILA NETO%'").executeStep();
            }));
        const QString select = "SELECT CODIGO, NOME FROM CLIENTES WHERE %1 ORDER BY NOME";
        // The condition keeps its SQL and its values apart, and both go to the query below. The
        // apostrophe therefore needs no doubling here, unlike in the bare statement, where the
        // name is part of the SQL text.
        const Condition wanted = like("NOME", contains("d'ávila"));
        const double list = quickest([&] {
            Query rows(layer, select.arg(wanted.sql()), wanted.values());
            while (rows.next())
                seen += rows.whole(0) + rows.text(1).size();
        });
        printRow("List the 2,174 customers with a piece of a name", list, quickest([&] {
                     SQLite::Statement rows(sql, select.arg("NOME LIKE '%D''ÁVILA%'").toStdString());
                     while (rows.executeStep())
                         seen += rows.getColumn(0).getInt() +
                                 QString::fromUtf8(rows.getColumn(1).getText()).size();
                 }));
    }

    // In turns, because the disk is quicker at one time than at another.
    void add()
    {
        // The recordset and the prepared insert are both made once, before the timing starts, and
        // serve all 1,000 rounds.
        Recordset centres(layer, "CUSTOS");
        SQLite::Statement insert(sql, "INSERT INTO CUSTOS (XCONTA) VALUES (?)");
        double ours = 0;
        double bare = 0;
        for (int i = 0; i < 1000; ++i) {
            // The two sides alternate row by row, and each adds up its own time, so a slow spell
            // of the disk falls on both.
            ours += milliseconds([&] {
                centres.addNew();
                centres.set("XCONTA", "PINTURA");
                centres.update();
            });
            // No transaction is open on this connection, so SQLite commits each insert by itself
            // and the time includes the wait for that commit.
            bare += milliseconds([&] {
                insert.bind(1, "PINTURA");
                insert.executeStep();
                insert.reset();
            });
        }
        // Clears the 2,000 rows that both sides added, so the table doesn't grow from run to run.
        layer.execute("DELETE FROM CUSTOS");
        // The last argument divides the sum by 1,000 before it is held against the tenth of a
        // second, since the user waits for one row at a time.
        printRow("Add 1,000 rows, each on the disk before the next", ours, bare, 1000);
    }

    void print()
    {
        // Only the reading of the report's rows, with the same range of codes. The printing below
        // also has to build and paint a page, so the ratio shows what comes on top of the SQL.
        const double bare = quickest([&] {
            SQLite::Statement rows(sql, "SELECT CODIGO, NOME, CPF, TELEFONE, CIDADE, UF FROM CLIENTES "
                                        "WHERE CODIGO BETWEEN 1 AND 10000 ORDER BY NOME, CODIGO");
            while (rows.executeStep())
                ++seen;
        });
        ReportControl &control = brumela.report("Form4");
        // Template and selection are set once and stay for all ten prints.
        control.setTemplate("RELCLI.RPT");
        control.setSelection(between("CLIENTES.CODIGO", 1, 10000));
        printRow("Print 10,000 customers, to the first page", quickest([&] {
                     // The preview belongs to this pointer and is destroyed within each run, so
                     // previews don't pile up in memory. Its grab() forces the page to be painted;
                     // without it the time could end before anything is drawn.
                     const std::unique_ptr<PreviewWindow> preview(control.print());
                     preview->grab();
                 }),
                 bare);
    }
};

void openWindow(BRUMELA &brumela)
{
    Window hub(brumela);
    hub.show();
    // The same window twice: the first pass also pays for what is loaded only once, the second
    // shows what a later opening costs.
    for (const char *name : {"Open the first window, on a customer", "Open the next one"}) {
        Window *form = nullptr;
        printRow(name, milliseconds([&] {
                     // grab() renders the window at once, so painting is part of the time even
                     // though no event loop is running.
                     form = hub.open<Form4>({.MODO = 555, .CODSEL = "25000"});
                     form->grab();
                 }));
        form->close();
        // Deferred deletions normally wait for the event loop, which never runs here. Sending them
        // now gets rid of a window that its closing marked for deletion, before the next one is
        // opened.
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    }
}

// Qt tells when a program paints, so the program itself needs nothing for this.
void startProgram(const QString &folder)
{
    QProcess program;
    QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
    environment.insert("QT_LOGGING_RULES", "qt.widgets.painting=true");
    program.setProcessEnvironment(environment);
    // Qt writes its log to the error channel, while readAll() below reads standard output. Merging
    // them brings the painting messages into view.
    program.setProcessChannelMode(QProcess::MergedChannels);
    const double shown = milliseconds([&] {
        program.start(folder + "/TARVIK14M", QStringList());
        while (program.waitForReadyRead() && !program.readAll().contains("Flushing"))
            ;
    });
    printRow("Start the program, to the login window", shown);
    // Ending the program is outside the timing. Waiting for it keeps the QProcess from being
    // destroyed while its process still runs.
    program.kill();
    program.waitForFinished();
}

// A single row in OS counts as filled, so a later run skips all of this and measures the same
// data.
void fill(Database &database)
{
    if (database.value("SELECT count(*) FROM OS").toInt() > 0)
        return;
    std::printf("Filling the workshop...\n");
    std::fflush(stdout);
    QFile rows(QStringLiteral(WORKSHOP_SQL));
    if (!rows.open(QIODevice::ReadOnly))
        throw std::runtime_error("workshop.sql can't be read");
    const double time = milliseconds([&] {
        // One transaction for the whole script spares a commit per statement. If a statement
        // throws, commit() is never reached.
        Transaction transaction(database);
        database.handle().exec(rows.readAll().toStdString());
        transaction.commit();
    });
    std::printf("%.1f s\n", time / 1000);
}

} // namespace

// Sets up the program's state without a login, fills the databases if needed and prints one table
// row per measurement. Anything thrown on the way ends the run with its message and exit code 1.
int main(int argc, char **argv)
try {
    // Must happen before the QApplication is made, which picks its platform then. A platform that
    // is already set in the environment is kept.
    if (qEnvironmentVariableIsEmpty("QT_QPA_PLATFORM"))
        qputenv("QT_QPA_PLATFORM", "offscreen");
    QLoggingCategory::setFilterRules("default.warning=false"); // what a screen that isn't there can't do
    QApplication application(argc, argv);
    dress(application);
    BRUMELA brumela(application.arguments().value(1), allModules());
    brumela.BDGERAL = std::make_unique<Database>(brumela.folder + "/VELMO.MDB");
    brumela.BDFISCAL = std::make_unique<Database>(brumela.folder + "/NCMCFOP.MDB");
    brumela.NIVELACESSO = "MENTOR";
    // There is no login here to grant permissions, so each column of USUARIOS gets an "S".
    for (const Column &column : brumela.BDGERAL->table("USUARIOS").columns)
        brumela.PERMISSOES[column.name] = "S";
    // Has to come before the measurements, which count on customers, parts and orders being there.
    fill(*brumela.BDGERAL);

    std::printf("%-52s %10s %10s %6s\n", "", "ms", "bare SQL", "ratio");
    startProgram(brumela.folder);
    openWindow(brumela);
    Steps steps{brumela};
    steps.openRecordsets();
    steps.walk();
    steps.find();
    steps.search();
    steps.add();
    steps.print();

    rusage used{};
    getrusage(RUSAGE_SELF, &used);
    // Linux gives the peak in kilobytes, hence the division. RUSAGE_SELF leaves out the separate
    // process that startProgram() ran.
    std::printf("%-52s %7.0f MB\n", "Peak memory of all this", double(used.ru_maxrss) / 1024);
} catch (const std::exception &error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
