#pragma once

#include <QString>

struct BRUMELA;

// The papers of an order, by its CODIGO, as it is stored among the working or the archived ones. Each opens a
// preview, or throws. Who may print is for the window to ask.

// Titled as a budget while the order has no number.
void printOrder(BRUMELA &brumela, qint64 code);
void printOrderWithoutPrices(BRUMELA &brumela, qint64 code);
void printQuickOrder(BRUMELA &brumela, qint64 code);
void printCounterSale(BRUMELA &brumela, qint64 code);

// The stages of the work with their dates.
void printProgress(BRUMELA &brumela, qint64 code);
void printOrderLabel(BRUMELA &brumela, qint64 code);

// The budgets, orders and sales that are not closed yet.
void printPendingOrders(BRUMELA &brumela);
void printPlateHistory(BRUMELA &brumela, const QString &plate);
// Every line of a requisition that names the part.
void LEPECREQ(BRUMELA &brumela, const QString &part);
