#pragma once

class QString;
class Recordset;

// Both go to the first row whose column holds exactly what was typed. When there is none, they take the text
// as a pattern, or as a piece of the code. False when nothing is found.

bool findCodeOrPattern(Recordset &rows, const QString &column, const QString &typed);
bool findCodeOrPiece(Recordset &rows, const QString &column, const QString &typed);
