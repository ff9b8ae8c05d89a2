#pragma once

#include <QtGlobal>

class Database;

// Prices are never rounded here; only what somebody has to pay is.

// A tax, a cost or the profit.
double shareOf(double base, double percent);
// The price of a customer level. A negative percentage lowers it.
double raisedBy(double price, double percent);

// Multiply the sale price of the parts of a maker, of a line, or of both: of all of them or of none.
void REAJUSTAFAB(Database &database, qint64 maker, double factor);
void REAJUSTALINHA(Database &database, qint64 line, double factor);
void REAJUSTAFABLINHA(Database &database, qint64 maker, qint64 line, double factor);
