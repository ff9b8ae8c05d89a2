/*
 * Looks up the cities of a state, and the code of one city, in the table TCU.
 */
#include "cities.h"

#include "database.h"

QStringList citiesOf(Database &fiscal, const QString &state)
{
    Query rows(fiscal, "SELECT CIDADE FROM TCU WHERE SIGLA = ? AND CIDADE IS NOT NULL ORDER BY CIDADE",
               {state});
    QStringList cities;
    while (rows.next())
        cities.append(rows.text(0));
    return cities;
}

QString ibgeCode(Database &fiscal, const QString &city, const QString &state)
{
    // The state is needed as well, since cities in different states can share a name.
    return fiscal.value("SELECT CODIBGE FROM TCU WHERE CIDADE = ? AND SIGLA = ?", {city, state}).toString();
}
