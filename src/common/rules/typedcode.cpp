#include "common/rules/typedcode.h"

#include "platform/database/recordset.h"

bool findCodeOrPattern(Recordset &rows, const QString &column, const QString &typed)
{
    return rows.findFirst(equals(column, typed)) || rows.findFirst(like(column, typed));
}

bool findCodeOrPiece(Recordset &rows, const QString &column, const QString &typed)
{
    return rows.findFirst(equals(column, typed)) || rows.findFirst(like(column, contains(typed)));
}
