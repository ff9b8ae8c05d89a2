/*
 * Spells an amount by rounding it to cents and splitting it into reais and centavos, each put in
 * words by its own function from the same tables. The number is the index into the tables, so
 * their empty entries must stay; joined drops them. Zero, negative amounts and those from 100000
 * up give an empty text.
 */
#include "finance/amountinwords.h"

#include "platform/database/values.h"

#include <QStringList>

// The spellings and the blanks, double ones too, are the wording of the workshop's receipts, and are meant.
namespace
{

const QStringList belowTwenty = {
    "",    "Hum",  "Dois", "Três",  "Quatro",   "Cinco",  "Seis",      "Sete",      "Oito",    "Nove",
    "Dez", "Onze", "Doze", "Treze", "Quatorze", "Quinze", "Dezesseis", "Dezessete", "Dezoito", "Dezenove"};
const QStringList tens = {"",          "",         "Vinte",   "Trinta",  "Quarenta",
                          "Cinquenta", "Sessenta", "Setenta", "Oitenta", "Noventa"};
const QStringList hundreds = {"",           "Cento",      "Duzentos",   "Trezentos",  "Quatrocentos",
                              "Quinhentos", "Seissentos", "Setecentos", "Oitocentos", "Novecentos"};

// A null QString equals an empty one, so both kinds of gap go: 105 gives "Cento", "" and "Cinco"
// and becomes "Cento e Cinco".
QString joined(QStringList words)
{
    words.removeAll(QString());
    return words.join(" e ");
}

QString belowHundred(int number)
{
    return number < 20 ? belowTwenty[number] : joined({tens[number / 10], belowTwenty[number % 10]});
}

// Takes 0 to 99999, as the thousands must stay below a hundred. For 21100 they give "Vinte e Hum
// Mil" and the rest is exactly 100, hence "Vinte e Hum Mil e Cem".
QString reaisInWords(int reais)
{
    const int rest = reais % 1000;
    return joined({reais < 1000 ? QString() : belowHundred(reais / 1000) + " Mil",
                   rest == 100 ? QString("Cem") : hundreds[rest / 100], belowHundred(rest % 100)});
}

QString centavosInWords(int centavos)
{
    if (centavos == 0)
        return {};
    if (centavos == 1)
        return "Um Centavo";
    const bool roundTens = centavos >= 20 && centavos % 10 == 0;
    // The tables say "Hum", which centavos don't: 21 becomes "Vinte e Um Centavos".
    return belowHundred(centavos).replace("Hum", "Um") + (roundTens ? QString(" ") : QString()) + " Centavos";
}

} // namespace

QString FAZEXTENSO(double amount)
{
    const double rounded = inCents(amount);
    if (rounded <= 0 || rounded >= 100000)
        return {};
    // Rounded, not cut off: 0,29 times 100 is slightly below 29 as a double.
    const int cents = qRound(rounded * 100);
    const int centavos = cents % 100;
    if (cents < 100)
        return centavosInWords(centavos);
    return reaisInWords(cents / 100) + " Reais " + (centavos >= 20 ? QString(" e ") : QString()) +
           centavosInWords(centavos);
}
