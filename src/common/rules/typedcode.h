#pragma once

#include "platform/database/condition.h"

class Recordset;

// Both go to the first row whose column holds exactly what was typed. When there is none, they take the text
// as a pattern, or as a piece of the code. False when nothing is found.

bool findCodeOrPattern(Recordset &rows, const QString &column, const QString &typed);
bool findCodeOrPiece(Recordset &rows, const QString &column, const QString &typed);

// How a typed name may stand in a column, the likeliest first: exactly so, with other accents, or with a
// blank behind it, as older rows hold it.
QList<Condition> spellings(const QString &column, const QString &typed);

// Goes to the row with a typed name. Among namesakes the rows that meet the first condition come first, and
// those that meet none don't count.
bool findName(Recordset &rows, const QString &column, const QString &typed,
              const QList<Condition> &among = {Condition()});
