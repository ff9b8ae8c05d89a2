// The database layer, beside the same work done by bare SQL.

#include "measure.h"

#include "platform/database/recordset.h"

#include <SQLiteCpp/SQLiteCpp.h>

namespace
{

// `plain` is a second connection with the same settings as `layer`, used through bare SQL.
struct Steps {
    Bench &bench;
    Database &layer = *bench.brumela.BDGERAL;
    // Has to stay between `layer` and `sql`: members are initialised in the order of their
    // declaration, and each of these needs the one before it.
    Database plain{layer.file()};
    SQLite::Database &sql = plain.handle();
    qint64 seen = 0; // keeps the compiler from leaving out what is only read

    // Reads each column as text, whatever its type, just as readBare() does, so both sides convert
    // the same fields. It takes a temporary, which lets the caller make the query inside the timed
    // work.
    void read(Query &&rows)
    {
        while (rows.next())
            for (int i = 0; i < rows.columns(); ++i)
                seen += rows.text(i).size();
    }

    // Prepares the statement anew at each call, so preparing is part of the bare time.
    void readBare(const QString &select)
    {
        SQLite::Statement rows(sql, select.toStdString());
        readBare(rows);
    }

    // Leaves the statement at its end. A caller that wants to use it again has to reset it first,
    // as find() does.
    void readBare(SQLite::Statement &rows)
    {
        while (rows.executeStep())
            for (int i = 0; i < rows.getColumnCount(); ++i)
                seen += QString::fromUtf8(rows.getColumn(i).getText()).size();
    }

    void openRecordsets()
    {
        // The list of tables is fetched before the comparison, so neither side pays for it.
        const QStringList tables = layer.texts(
            "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite%' LIMIT 30");
        bench.compare(
            "Open 30 recordsets and read their first rows",
            [&] {
                for (const QString &table : tables)
                    Recordset(layer, table).key();
            },
            [&] {
                for (const QString &table : tables)
                    readBare("SELECT * FROM " + quoted(table) + " LIMIT 1");
            });
    }

    void walk()
    {
        const QString names = "SELECT CODIGO, NOME FROM CLIENTES ORDER BY CODIGO LIMIT 10000";
        bench.compare(
            "Walk 10,000 customers by Query, two columns", [&] { read(Query(layer, names)); },
            [&] { readBare(names); });
        bench.compare(
            "Walk 1,000 by Recordset::moveNext, all columns",
            [&] {
                // Made inside the work, so opening the recordset is timed with the walk.
                Recordset rows(layer, "CLIENTES");
                for (int i = 0; i < 1000; ++i, rows.moveNext())
                    for (const Column &column : rows.table().columns)
                        seen += rows.text(column.name).size();
            },
            [&] { readBare("SELECT * FROM CLIENTES ORDER BY CODIGO LIMIT 1000"); });
    }

    void find()
    {
        // Jumps through the table in strides of 29: 0 gives P00001, 1 gives P00030, 999 gives
        // P28972. No code comes twice.
        const auto code = [](int i) { return QString("P%1").arg(i * 29 + 1, 5, 10, QChar('0')); };
        Recordset parts(layer, "PECAS");
        SQLite::Statement part(sql, "SELECT * FROM PECAS WHERE CODIGO = ?");
        bench.compare(
            "Find a part by its code, 1,000 times",
            [&] {
                for (int i = 0; i < 1000; ++i)
                    seen += parts.findFirst(equals("CODIGO", code(i)));
            },
            [&] {
                for (int i = 0; i < 1000; ++i) {
                    part.bind(1, code(i).toStdString());
                    readBare(part);
                    // Without the reset, SQLite would refuse the next bind.
                    part.reset();
                }
            });
    }

    // Nobody has this name, so every row is read.
    void search()
    {
        Recordset customers(layer, "CLIENTES");
        bench.compare(
            "Find a piece of a name that no customer has",
            [&] { customers.findFirst(like("NOME", contains("ÁVILA NETO"))); },
            [&] { readBare("SELECT * FROM CLIENTES WHERE NOME LIKE '%ÁVILA NETO%'"); });
    }

    // Each repetition leaves its row in CUSTOS. That does no harm to the other groups, because
    // runGroup() has the workshop laid anew before each of them.
    void add()
    {
        Recordset centres(layer, "CUSTOS");
        bench.compare(
            "Add a row, on the disk",
            [&] {
                centres.addNew();
                centres.set("XCONTA", "PINTURA");
                centres.update();
            },
            [&] { sql.exec("INSERT INTO CUSTOS (XCONTA) VALUES ('PINTURA')"); });
    }
};

const Group database("database", [](Bench &bench) {
    Steps steps{bench};
    steps.openRecordsets();
    steps.walk();
    steps.find();
    steps.search();
    steps.add();
});

} // namespace
