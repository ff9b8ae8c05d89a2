#pragma once

class QString;
class Recordset;

// Both go to the first row whose column holds exactly what was typed. Only when there is none do they look
// further. False when nothing is found.

bool findCodeOrPattern(Recordset &rows, const QString &column, const QString &typed);
bool findCodeOrPiece(Recordset &rows, const QString &column, const QString &typed);
