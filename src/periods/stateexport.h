#pragma once

#include "periods/period.h"

// Fills the tables TIPO10 to TIPO90 with the sales invoices of a period, in the records of the state's
// invoice programme. When it fails, the tables stay as they were, and a Refusal names the invoice.
void GERAPAULISTA(Database &database, const Period &period);
