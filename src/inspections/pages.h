#pragma once

#include <QString>

class Database;
class Recordset;

// The sheet of an inspection job as it is stored: a row in VISTO1 and one in VISTO2, under the job's number.

constexpr int linesOfPage = 16;

QString tableOfPage(int page);

// Gives the job that `job` stands on the sums of both its pages: TOTSEG and TOTFOR.
void storeTotals(Recordset &job);

void removePages(Database &general, const QString &number);
