#pragma once

#include <QString>

class Database;
class Recordset;

// The sheet of an inspection job as it is stored: a row in VISTO1 and one in VISTO2, under the job's number.

constexpr int linesOfPage = 16;

QString tableOfPage(int page);

// The row is asked and not the screen: another desk may have closed the job since it was shown.
void refuseWhenClosed(Recordset &job);

// Gives the job that `job` stands on the sums of its pages, if it has any: TOTSEG and TOTFOR.
void storeTotals(Recordset &job);

void removePages(Database &general, const QString &number);
