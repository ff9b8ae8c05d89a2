#pragma once

#include <QDate>

class Database;

// The archive (OSM, ITEMOSM) takes the orders that were closed in one month. `month` is any day of it.

int closedOrdersOf(Database &database, const QDate &month);

// Moves them there for good, with their lines and their codes, all or none. Returns how many they were.
int archiveMonth(Database &database, const QDate &month);
