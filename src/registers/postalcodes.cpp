/*
 * Finds the state and the address of a postal code. The first five digits choose a state from a
 * fixed list, and the state names the table in which the whole code is then looked up.
 */
#include "registers/postalcodes.h"

#include "platform/database/condition.h"
#include "platform/database/database.h"

namespace
{

// The first five digits of a code tell its state. The ranges follow each other without a gap.
struct Range {
    int last;
    char state[3];
};

constexpr int firstPrefix = 1000;
// Has to stay sorted by `last`, since the search takes the first range that doesn't end below the
// prefix: 69350 passes 69299 and stops at 69399, RR. A state may have several ranges, as AM and GO
// do.
constexpr Range ranges[] = {
    {19999, "SP"}, {28999, "RJ"}, {29999, "ES"}, {39999, "MG"}, {48999, "BA"}, {49999, "SE"}, {56999, "PE"},
    {57999, "AL"}, {58999, "PB"}, {59999, "RN"}, {63999, "CE"}, {64999, "PI"}, {65999, "MA"}, {68899, "PA"},
    {68999, "AP"}, {69299, "AM"}, {69399, "RR"}, {69899, "AM"}, {69999, "AC"}, {72799, "DF"}, {72999, "GO"},
    {73699, "DF"}, {76799, "GO"}, {76999, "RO"}, {77999, "TO"}, {78899, "MT"}, {78999, "RO"}, {79999, "MS"},
    {87999, "PR"}, {89999, "SC"}, {99999, "RS"},
};

// Tables are named after their states, but for TO, whose table is TC.
QString tableOf(const QString &state)
{
    return state == "TO" ? QString("TC") : state;
}

} // namespace

void checkStateTables(Database &postalCodes)
{
    for (const Range &range : ranges)
        postalCodes.table(tableOf(QString::fromLatin1(range.state)));
}

QString stateOfPostalCode(const QString &code)
{
    bool isNumber = false;
    const int prefix = code.left(5).toInt(&isNumber);
    // The size is checked as well because left(5) of a shorter or longer text can be a number too:
    // 12345-678 has nine characters and gets no state.
    if (!isNumber || code.size() != 8 || prefix < firstPrefix)
        return {};
    for (const Range &range : ranges)
        if (prefix <= range.last)
            return QString::fromLatin1(range.state);
    return {};
}

std::optional<PostalAddress> findPostalCode(Database &postalCodes, const QString &code)
{
    const QString state = stateOfPostalCode(code);
    if (state.isEmpty())
        return {};
    // The code is compared as a number, so 01310100 is looked up as 1310100. A table name can't be
    // a parameter; it comes from the list above.
    Query found(postalCodes,
                "SELECT \"ENDEREÇO\", \"Localidade\", \"BAI_INI\" FROM " + quoted(tableOf(state)) +
                    " WHERE CEP = ?",
                {code.toInt()});
    if (!found.next())
        return {};
    return PostalAddress{found.text(0).toUpper(), found.text(1).toUpper(), found.text(2).toUpper()};
}
