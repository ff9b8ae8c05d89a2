/*
 * Finds the row behind a name list: a picked key decides alone, while typed text must match and
 * blank text finds nothing.
 */
#include "parts/namedrow.h"

#include "platform/controls/choices.h"
#include "platform/database/values.h"

Condition makers()
{
    return equals("FAB", "S");
}

bool findNamedRow(Recordset &rows, const ComboBox &list, const Condition &listed)
{
    if (list.pickedKey())
        return rows.moveTo(list.pickedKey());
    return !isBlank(list.text()) && rows.findFirst(sameName("NOME", list.text()) && listed);
}
