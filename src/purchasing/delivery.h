#pragma once

#include "platform/database/recordset.h"

// Posts the delivery of a stored requisition: a payable for each due date, and for each line the part's
// stock, cost price and purchase history. All of it is stored or none; a code that names no part is a
// Refusal. Gives the codes of the payables.
//
// Call it inside the transaction that first stores the delivery date. A posted delivery is never taken back.
QList<Recordset::Key> postDelivery(Database &database, Recordset::Key INDICE);
