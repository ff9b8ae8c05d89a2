#pragma once

#include <QString>

class Database;
class Recordset;

// The sheet of an inspection job as it is stored: a row in VISTO1 and one in VISTO2, under the job's number.

constexpr int linesOfPage = 16;

QString tableOfPage(int page);

// Goes by the stored row and not by the screen: another desk may have closed the job since it was shown.
void refuseWhenClosed(Recordset &job);

// Stores the sums of the job's pages, if it has any, in its TOTSEG and TOTFOR.
void storeTotals(Recordset &job);

void removePages(Database &general, const QString &number);
