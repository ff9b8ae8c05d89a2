#pragma once

#include "platform/database/condition.h"

class Recordset;

// Both go to the first row whose column holds exactly what was typed. When there is none, they take the text
// as a pattern, or as a piece of the code. False when nothing is found.

bool findCodeOrPattern(Recordset &rows, const QString &column, const QString &typed);
bool findCodeOrPiece(Recordset &rows, const QString &column, const QString &typed);

// Goes to the row with a typed name, spelled exactly so or else with other accents. Among namesakes the rows
// that meet the first condition come first, and those that meet none don't count.
bool findName(Recordset &rows, const QString &column, const QString &typed,
              const QList<Condition> &among = {Condition()});
