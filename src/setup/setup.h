#pragma once

#include <QString>
#include <QStringList>

class Settings;

inline const QStringList databaseNames = {"VELMO", "NCMCFOP", "AGENDAM", "CEPVELMO"};

// Makes the four databases in a folder that has none of them: the tables and rows of `dataFolder`, the first
// user and the first level passwords of the settings. False when all four are there already. When only some
// are, a database was lost: that is an Error, and nothing is made. A run that was killed is finished by the
// next.
bool makeDatabases(const QString &folder, const QString &dataFolder, const Settings &settings);

// Undoes interrupted changes in the four databases, checks them, rebuilds their indexes, compacts them and
// leaves no journal. Returns a line for each. A database beyond repair stays as it was. When one is not
// repaired, the lines come as an Error.
QString repairDatabases(const QString &folder);

// The two imports below replace the rows of whole tables. A file that is damaged, cut off or of another kind
// changes nothing: the Error tells its line. They return how many rows were stored.

// The official table of approximate taxes, as every shop obtains it for its state.
int importTaxes(const QString &folder, const QString &file);
// Postal codes, one file for each state, named after its table: SP.csv.
int importPostalCodes(const QString &folder, const QStringList &files);
