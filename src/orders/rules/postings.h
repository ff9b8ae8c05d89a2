#pragma once

#include "orders/rules/instalments.h"

// What the closing of an order writes into other tables, and what its reopening takes back. All of these are
// steps inside a transaction of OrderBook; `order` stands on the stored row.

void BAIXAESTOQUE(Recordset &order);
void VOLTAESTOQUE(Recordset &order);

// Writes the order's one certificate, or renews it.
void GERAGARANTIA(Recordset &order, const OrderProfile &profile);

// Writes the insurer's receivable, if there is one, and then a receivable for each instalment.
void writeOrderReceivables(Recordset &order, const OrderBill &bill, const QString &agreement,
                           const OrderProfile &profile);
bool hasPaidReceivables(Recordset &order);
void deleteOrderReceivables(Recordset &order);
