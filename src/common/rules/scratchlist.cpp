/*
 * Clears TMPETI before adding the '_' row, which the delete would otherwise take too.
 */
#include "common/rules/scratchlist.h"

#include "platform/database/database.h"

void beginScratchList(Database &general)
{
    general.execute("DELETE FROM TMPETI");
    general.execute("INSERT INTO TMPETI (CONTATO) VALUES ('_')");
}
