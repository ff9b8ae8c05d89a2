#pragma once

#include "platform/database/recordset.h"

// What is left of a stock. 0,3 litres less 0,1 and 0,2 are exactly 0, without a floating-point remainder.
double remainingStock(double stock, double taken);

// Another code for a part: orders, purchases, quotations and similar parts name it by the new one, or they
// would move the stock of no part.
void renamePart(Database &database, const QString &before, const QString &code);

// A withdrawal outside any order or sale, which leaves a note in the part's row.
void takeFromStock(Database &database, Recordset::Key key, double quantity);
