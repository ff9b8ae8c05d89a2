#include "parts/prices.h"

#include "platform/database/condition.h"

namespace
{

// The levels that have a percentage follow the sale price.
void readjust(Database &database, const Condition &parts, double factor)
{
    database.execute("UPDATE PECAS SET PRVENDA = PRVENDA * ?1, "
                     "NV2 = ifnull((PN2 / 100 + 1) * (PRVENDA * ?1), NV2), "
                     "NV3 = ifnull((PN3 / 100 + 1) * (PRVENDA * ?1), NV3) WHERE " +
                         parts.sql(),
                     QVariantList{factor} + parts.values(database, "PECAS"));
}

} // namespace

double shareOf(double base, double percent)
{
    return percent / 100 * base;
}

double raisedBy(double price, double percent)
{
    return (percent / 100 + 1) * price;
}

void REAJUSTAFAB(Database &database, qint64 maker, double factor)
{
    readjust(database, equals("CODFAB", maker), factor);
}

void REAJUSTALINHA(Database &database, qint64 line, double factor)
{
    readjust(database, equals("CODLIN", line), factor);
}

void REAJUSTAFABLINHA(Database &database, qint64 maker, qint64 line, double factor)
{
    readjust(database, equals("CODFAB", maker) && equals("CODLIN", line), factor);
}
