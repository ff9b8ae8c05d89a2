#pragma once

#include "platform/database/recordset.h"

// What is left of a stock. 0,3 litres less 0,1 and 0,2 are exactly 0, without a floating-point remainder.
double remainingStock(double stock, double taken);

// A withdrawal outside any order or sale, which leaves a note in the part's row.
void takeFromStock(Database &database, Recordset::Key key, double quantity);
