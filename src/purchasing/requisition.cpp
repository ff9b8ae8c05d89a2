#include "purchasing/requisition.h"

namespace
{

// A piece of SQL for every line, with its number in place of #.
QString forEachLine(const QString &sql, const QString &between)
{
    QStringList pieces;
    for (int line = 1; line <= requisitionLines; ++line)
        pieces.append(QString(sql).replace('#', QString::number(line)));
    return pieces.join(between);
}

} // namespace

QString dueDateColumn(int number)
{
    return number == 1 ? QString("VENCIMENTO") : 'V' + QString::number(number);
}

Query purchasesOf(Database &database, const QString &partCode)
{
    QString columns = "INDICE, REQUISICAO, NOMCRE, strftime('%d/%m/%Y', DATREQ)";
    for (const QString &column : QStringList{"QTD#", "VLU#", "VLT#"})
        columns += ", CASE " + forEachLine("WHEN CODPEC# = ?1 THEN " + column, " ") + " END";
    const QString holders = forEachLine("SELECT INDICE FROM REQUISICAO WHERE CODPEC# = ?1", " UNION ALL ");
    return Query(database,
                 "SELECT " + columns + " FROM REQUISICAO WHERE INDICE IN (" + holders + ") ORDER BY INDICE",
                 {partCode});
}
