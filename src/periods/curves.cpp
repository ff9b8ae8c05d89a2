/*
 * Copies the description, code and quantity of sold order lines into TMPETI; the two public
 * functions differ only in the item type they pass.
 */
#include "periods/curves.h"

#include "common/rules/scratchlist.h"

namespace
{

void listSoldLines(Database &database, const Period &period, const QString &kind)
{
    beginScratchList(database);
    // The text and the values of this condition go into the same statement, so both must come from
    // the same object.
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
