#include "parts/stock.h"

#include "platform/database/values.h"

#include <cmath>

double remainingStock(double stock, double taken)
{
    return std::round((stock - taken) * 1e6) / 1e6 + 0.0;
}

// Inside the transaction no other desk can change the stock between reading and writing it.
void takeFromStock(Database &database, Recordset::Key key, double quantity)
{
    Transaction transaction(database);
    Recordset part(database, "PECAS");
    if (!part.moveTo(key))
        throw Error(ErrorNumber::RowGone, {});
    part.edit();
    part.set("ESTOQUE", remainingStock(part.value("ESTOQUE").toDouble(), quantity));
    part.set("ULTIMAS", QString(part.text("ULTIMAS") + " BAIXA AVULSA EM " + dateText(QDate::currentDate())));
    part.update();
    transaction.commit();
}
