#include "parts/prices.h"

#include "platform/database/condition.h"

namespace
{

// The levels follow the sale price, by their percentage or because they only copied it.
void readjust(Database &database, const Condition &parts, double factor)
{
    const QString level = "NV%1 = ifnull((PN%1 / 100 + 1) * (PRVENDA * ?1), "
                          "iif(abs(NV%1 - PRVENDA) < 0.001, PRVENDA * ?1, NV%1))";
    database.execute("UPDATE PECAS SET PRVENDA = PRVENDA * ?1, " + level.arg(2) + ", " + level.arg(3) +
                         " WHERE " + parts.sql(),
                     QVariantList{factor} + parts.values(database, "PECAS"));
}

// The parts of a maker or a line, also those on which its name was typed before it was registered.
Condition named(Database &database, const QString &code, const QString &name, const QString &table,
                qint64 key)
{
    const QString registered =
        database.value("SELECT NOME FROM " + table + " WHERE CODIGO = ?", {key}).toString();
    return equals(code, key) ||
           (Condition::fromSql("ifnull(" + code + ", 0) = 0") && sameName(name, registered));
}

Condition ofMaker(Database &database, qint64 maker)
{
    return named(database, "CODFAB", "NOMFAB", "CREDOR", maker);
}

Condition ofLine(Database &database, qint64 line)
{
    return named(database, "CODLIN", "NOMLIN", "LINHA", line);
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
    readjust(database, ofMaker(database, maker), factor);
}

void REAJUSTALINHA(Database &database, qint64 line, double factor)
{
    readjust(database, ofLine(database, line), factor);
}

void REAJUSTAFABLINHA(Database &database, qint64 maker, qint64 line, double factor)
{
    readjust(database, ofMaker(database, maker) && ofLine(database, line), factor);
}
