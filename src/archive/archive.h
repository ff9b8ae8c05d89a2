#pragma once

#include <QDate>

class Database;

// How many working orders were closed in a month. `month` is any day of it.

int countClosedOrders(Database &database, const QDate &month);

// Moves the orders closed in a month into the archive (OSM, ITEMOSM) for good, with their lines and their
// codes, all or none. Returns how many were moved.
int archiveMonth(Database &database, const QDate &month);
