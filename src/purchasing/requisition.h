#pragma once

#include "platform/database/database.h"

// The shape of a row of REQUISICAO. Lines and due dates count from 1, as their columns do.
constexpr int requisitionLines = 15;
constexpr int requisitionDueDates = 12;
QString dueDateColumn(int number);

// The requisitions that hold a part, the oldest first: index, order number, supplier, date as it is shown,
// and quantity, price and total of the first line with that part.
Query purchasesOf(Database &database, const QString &partCode);
