#include "periods/curves.h"

namespace
{

void listSoldLines(Database &database, const Period &period, const QString &kind)
{
    // The scratch table is this program's own, so no other station has to wait for a transaction.
    database.execute("DELETE FROM TMPETI");
    database.execute("INSERT INTO TMPETI (CONTATO) VALUES ('_')"); // the row of an empty list
    const Condition sold = period.holds("OS.FECHAMENTO") && equals("ITEMOS.TIPO", kind);
    database.execute("INSERT INTO TMPETI (NOME, CONTATO, PREMIO) SELECT DESCRICAO, CODDESC, QTD "
                     "FROM OS JOIN ITEMOS ON ITEMOS.CODIGO = OS.CODIGO WHERE " +
                         sold.sql() + " ORDER BY OS.CODIGO, ITEMOS.IDLINHA",
                     sold.values(database));
}

} // namespace

void GERACURVAP(Database &database, const Period &period)
{
    listSoldLines(database, period, "P");
}

void GERACURVAS(Database &database, const Period &period)
{
    listSoldLines(database, period, "S");
}
