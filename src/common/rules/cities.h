#pragma once

#include <QStringList>

class Database;

// The states as every address of the system lists them.
const QStringList &states();
QStringList statesByName();

// The cities of a state, by name, from the fiscal database.
QStringList citiesOf(Database &fiscal, const QString &state);

// The IBGE code of a city; empty when the state has no city of that name.
QString ibgeCode(Database &fiscal, const QString &city, const QString &state);
