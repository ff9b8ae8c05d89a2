#include "common/rules/cities.h"

#include "platform/database/database.h"
#include "platform/database/values.h"

namespace
{

// Boxes for cities take neither accents nor apostrophes, so SAO PAULO has to find São Paulo. No two cities of
// a state have the same plain letters.
QString plainLetters(const QString &name)
{
    QString letters;
    for (const QChar c : withoutAccents(name))
        if (c.isLetterOrNumber())
            letters += c.toUpper();
    return letters;
}

} // namespace

const QStringList &states()
{
    static const QStringList list = {"AC", "AM", "AP", "RR", "RO", "PA", "TO", "MT", "MS", "GO",
                                     "DF", "MG", "SP", "RJ", "ES", "PR", "PB", "SC", "RS", "BA",
                                     "SE", "AL", "RN", "CE", "MA", "PI", "FN", "PE"};
    return list;
}

QStringList statesByName()
{
    QStringList list = states();
    list.sort();
    return list;
}

QStringList citiesOf(Database &fiscal, const QString &state)
{
    return fiscal.texts("SELECT CIDADE FROM TCU WHERE SIGLA = ? AND CIDADE IS NOT NULL ORDER BY CIDADE",
                        {state});
}

QString ibgeCode(Database &fiscal, const QString &city, const QString &state)
{
    const QString wanted = plainLetters(city);
    Query rows(fiscal, "SELECT CIDADE, CODIBGE FROM TCU WHERE SIGLA = ? AND CIDADE IS NOT NULL", {state});
    while (rows.next())
        if (plainLetters(rows.text(0)) == wanted)
            return rows.text(1);
    return {};
}
