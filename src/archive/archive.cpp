#include "archive/archive.h"

#include "platform/database/condition.h"

namespace
{

Condition closedIn(const QDate &month)
{
    return inMonth("FECHAMENTO", month.month(), month.year());
}

// All columns of the table, so that one which the archive lacks stops the move instead of being lost. Only
// the counter IDLINHA is left out: each table counts for itself.
QString columnsOf(Database &database, const QString &table)
{
    QStringList names;
    for (const Column &column : database.table(table).columns)
        if (column.name != "IDLINHA")
            names.append(quoted(column.name));
    return names.join(", ");
}

int moveRows(Database &database, const QString &from, const QString &to, const Condition &which)
{
    const QVariantList values = which.values(database, from);
    database.execute(QString("INSERT INTO %1 (%2) SELECT %2 FROM %3 WHERE %4 ORDER BY rowid")
                         .arg(to, columnsOf(database, from), from, which.sql()),
                     values);
    return database.execute("DELETE FROM " + from + " WHERE " + which.sql(), values);
}

} // namespace

int countClosedOrders(Database &database, const QDate &month)
{
    const Condition closed = closedIn(month);
    return database.value("SELECT count(*) FROM OS WHERE " + closed.sql(), closed.values(database, "OS"))
        .toInt();
}

int archiveMonth(Database &database, const QDate &month)
{
    const Condition closed = closedIn(month);
    Transaction transaction(database);
    moveRows(database, "ITEMOS", "ITEMOSM",
             Condition::fromSql("CODIGO IN (SELECT CODIGO FROM OS WHERE " + closed.sql() + ')',
                                closed.values(database, "OS")));
    const int orders = moveRows(database, "OS", "OSM", closed);
    transaction.commit();
    return orders;
}
