/*
 * Checks the two check digits of Brazilian tax numbers, after digitsOf() has stripped the
 * punctuation. taxNumberFault() picks person or company by length.
 */
#include "workshop/taxnumber.h"

namespace
{

constexpr int personDigits = 11;
constexpr int companyDigits = 14;

// The digits before a check digit are multiplied by 2, 3, 4 ... from right to left; after `last` the weights
// begin again.
int checkDigit(QStringView digits, int last)
{
    int sum = 0;
    int weight = 2;
    for (auto digit = digits.rbegin(); digit != digits.rend(); ++digit) {
        sum += digit->digitValue() * weight;
        weight = weight == last ? 2 : weight + 1;
    }
    // For "111444777" the sum is 162, which leaves 8, so the digit is 3. A result of 10 or 11
    // becomes 0.
    const int rest = 11 - sum % 11;
    return rest > 9 ? 0 : rest;
}

bool isChecked(QStringView digits, int last)
{
    const auto fits = [&](qsizetype at) {
        return checkDigit(digits.first(at), last) == digits[at].digitValue();
    };
    // The second check digit also covers the first.
    return fits(digits.size() - 2) && fits(digits.size() - 1);
}

} // namespace

QString digitsOf(const QString &text)
{
    QString digits;
    for (const QChar c : text)
        if (c >= '0' && c <= '9')
            digits += c;
    return digits;
}

QString taxNumberFault(const QString &digits)
{
    if (digits == "0")
        return {};
    // Twelve or thirteen digits count as a faulty person's number, fifteen as a faulty company's.
    // The length is tested first, since isChecked() needs at least two digits.
    const bool company = digits.size() >= companyDigits;
    if (digits.size() == (company ? companyDigits : personDigits) && isChecked(digits, company ? 9 : 11))
        return {};
    return company ? QString("NUMERO DE CGC INVÁLIDO!") : QString("NUMERO DE CIC INVÁLIDO!");
}
