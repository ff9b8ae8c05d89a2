/*
 * Does the arithmetic of the stock, carries a part's new code into the tables that refer to it,
 * and books single withdrawals.
 */
#include "parts/stock.h"

#include "platform/controls/sharedrow.h"
#include "platform/database/values.h"

#include <cmath>

// Rounds to six decimals: 0.3 less 0.1 becomes 0.2, and less 0.2 becomes 0. Adding 0.0 turns a
// negative zero into a plain one.
double remainingStock(double stock, double taken)
{
    return std::round((stock - taken) * 1e6) / 1e6 + 0.0;
}

// Opens no transaction of its own, so a caller that needs all of these updates or none must have
// one open.
void renamePart(Database &database, const QString &before, const QString &code)
{
    if (code == before)
        return;
    const auto rename = [&](const QString &table, const QString &column, const QString &rows = "1") {
        database.execute(
            QString("UPDATE %1 SET %2 = ?1 WHERE %2 = ?2 AND %3").arg(quoted(table), column, rows),
            {code, before});
    };
    for (const QString &table : QStringList{"ITEMOS", "ITEMOSM"})
        rename(table, "CODDESC", "TIPO = 'P'"); // a service may have the same code
    for (const QString &column : numbered("CODPEC#", 15))
        rename("REQUISICAO", column);
    rename("COTACAO", "CODIGO");
    for (const QString &column : numbered("SIM#", 5))
        rename("PECAS", column);
}

// Inside the transaction no other desk can change the stock between reading and writing it.
void takeFromStock(Database &database, Recordset::Key key, double quantity)
{
    Transaction transaction(database);
    Recordset part(database, "PECAS");
    // Throwing here leaves the transaction uncommitted. The caller has to catch the error.
    if (!part.moveTo(key))
        throw Error(ErrorNumber::RowGone, {});
    part.edit();
    part.set("ESTOQUE", remainingStock(part.value("ESTOQUE").toDouble(), quantity));
    part.set("ULTIMAS", QString(part.text("ULTIMAS") + " BAIXA AVULSA EM " + dateText(QDate::currentDate())));
    part.update();
    transaction.commit();
}
