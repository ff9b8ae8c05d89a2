#pragma once

#include <QtGlobal>

class Database;

// Prices are never rounded here; only what somebody has to pay is.

// The amount of a tax, a cost or the profit that is given in per cent.
double shareOf(double base, double percent);
// The price of a customer level. A negative percentage lowers it.
double raisedBy(double price, double percent);

// Multiply the sale price of the parts of a maker, of a line, or of both, and the customer levels that have a
// percentage. All those prices change, or none.
void REAJUSTAFAB(Database &database, qint64 maker, double factor);
void REAJUSTALINHA(Database &database, qint64 line, double factor);
void REAJUSTAFABLINHA(Database &database, qint64 maker, qint64 line, double factor);
