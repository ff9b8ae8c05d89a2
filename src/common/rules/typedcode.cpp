/*
 * Tries ever looser conditions and stops at the first that finds a row, so an exact match wins
 * over a pattern or another spelling.
 */
#include "common/rules/typedcode.h"

#include "platform/database/recordset.h"
#include "platform/database/values.h"

bool findCodeOrPattern(Recordset &rows, const QString &column, const QString &typed)
{
    return rows.findFirst(equals(column, typed)) || rows.findFirst(like(column, typed));
}

bool findCodeOrPiece(Recordset &rows, const QString &column, const QString &typed)
{
    return rows.findFirst(equals(column, typed)) || rows.findFirst(like(column, contains(typed)));
}

QList<Condition> spellings(const QString &column, const QString &typed)
{
    return {equals(column, typed), sameName(column, typed), sameName(column, typed + ' ')};
}

bool findName(Recordset &rows, const QString &column, const QString &typed, const QList<Condition> &among)
{
    if (isBlank(typed))
        return false;
    // The spelling is the outer loop: an exactly spelled row that meets only the last condition
    // still comes before one with other accents that meets the first.
    for (const Condition &spelled : spellings(column, typed))
        for (const Condition &which : among)
            if (rows.findFirst(spelled && which))
                return true;
    return false;
}
