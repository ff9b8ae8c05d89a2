#include "common/rules/taxnumber.h"

#include <QRegularExpression>

namespace
{

constexpr int personDigits = 11;
constexpr int companyDigits = 14;

// The digits before a check digit are multiplied by 2, 3, 4 ... from right to left; after `last` the weights
// begin again. A letter counts by its distance from the sign 0: A is 17.
int checkDigit(QStringView digits, int last)
{
    int sum = 0;
    int weight = 2;
    for (auto digit = digits.rbegin(); digit != digits.rend(); ++digit) {
        sum += (digit->unicode() - '0') * weight;
        weight = weight == last ? 2 : weight + 1;
    }
    const int rest = 11 - sum % 11;
    return rest > 9 ? 0 : rest;
}

bool isChecked(QStringView digits, int last)
{
    const auto fits = [&](qsizetype at) {
        return checkDigit(digits.first(at), last) == digits[at].digitValue();
    };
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

QString taxNumberOf(const QString &text)
{
    static const QRegularExpression punctuation("[^0-9A-Z]");
    return text.toUpper().remove(punctuation);
}

QString taxNumberFault(const QString &number)
{
    if (number == "0")
        return {};
    if (number.size() >= companyDigits)
        return number.size() == companyDigits && isChecked(number, 9) ? QString()
                                                                      : QString("NUMERO DE CGC INVÁLIDO!");
    const bool valid = number.size() == personDigits && number == digitsOf(number) && isChecked(number, 11);
    return valid ? QString() : QString("NUMERO DE CIC INVÁLIDO!");
}
