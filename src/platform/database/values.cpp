/*
 * Writes numbers and dates as text with a decimal comma and the day first, reads such texts back,
 * and compares names regardless of accents and case. The formats with two decimals take both
 * digits and sign from inCents(), so the two cannot disagree. numberText() shows at most 15
 * significant digits instead. The parsers return nullopt for what they cannot read.
 */
#include "platform/database/values.h"

#include <QRegularExpression>

#include <algorithm>
#include <cmath>

namespace
{

QString withDots(const QString &digits)
{
    QString grouped = digits;
    // Working from the right keeps the remaining positions valid: 1234567 gets a dot at 4, then at
    // 1.
    for (qsizetype i = grouped.size() - 3; i > 0; i -= 3)
        grouped.insert(i, '.');
    return grouped;
}

// Digits with two decimals: 1.234,50.
QString withTwoDecimals(double number, bool zeroBeforeComma)
{
    const QString plain = QString::number(std::fabs(inCents(number)), 'f', 2);
    QString whole = withDots(plain.chopped(3));
    if (!zeroBeforeComma && whole == "0")
        whole.clear();
    return whole + ',' + plain.right(2);
}

bool isNegativeInCents(double number)
{
    return inCents(number) < 0;
}

// The sign is judged after rounding, so -0,004 shows as zero without a minus.
QString minus(double number)
{
    return isNegativeInCents(number) ? QString("-") : QString();
}

bool hasThousandsDots(const QString &digits)
{
    static const QRegularExpression grouped("^-?[1-9]\\d{0,2}(\\.\\d{3})+(,\\d*)?$");
    return grouped.match(digits).hasMatch();
}

} // namespace

QString numberText(double number)
{
    // Sums carry binary dust: 1234,56 - 1200 is 34,5599999999999.
    if (const double clean = std::round(number * 1e6) / 1e6; std::fabs(number - clean) < 1e-9)
        number = clean;
    // Zero has no logarithm. 1234,5 has 4 digits before the comma, which leaves 11 decimals.
    const int before = number == 0 ? 1 : std::max(1, int(std::floor(std::log10(std::fabs(number)))) + 1);
    if (before > 15)
        return QString::number(number, 'g', 15).replace('.', ',');
    QString text = QString::number(number, 'f', 15 - before);
    // With 15 whole digits there are no decimals, and the closing zeros belong to the number.
    if (text.contains('.')) {
        while (text.endsWith('0'))
            text.chop(1);
        if (text.endsWith('.'))
            text.chop(1);
    }
    return text == "-0" ? QString("0") : text.replace('.', ',');
}

std::optional<double> parseNumber(const QString &text)
{
    static const QRegularExpression plain("^-?(\\d+([.,]\\d*)?|[.,]\\d+)$");
    QString digits = text.trimmed();
    // The plain form goes first: 1.234 is read as 1,234, but 1.234,50 as 1234,5.
    if (!plain.match(digits).hasMatch()) {
        if (!hasThousandsDots(digits))
            return std::nullopt;
        digits.remove('.');
    }
    return digits.replace(',', '.').toDouble();
}

// Unlike in parseNumber(), a lone 1.234 counts as grouped here and becomes 1234.
QString withoutThousandsDots(const QString &text)
{
    return text.contains('.') && hasThousandsDots(text.trimmed()) ? text.trimmed().remove('.') : text;
}

// Brackets replace the minus: -1234,5 with the sign "R$ " gives (R$ 1.234,50).
QString moneyText(double number, const QString &sign)
{
    const QString text = sign + withTwoDecimals(number, true);
    return isNegativeInCents(number) ? '(' + text + ')' : text;
}

QString groupedText(double number)
{
    return minus(number) + withTwoDecimals(number, false);
}

QString groupedOrEmpty(const QVariant &stored)
{
    return stored.isNull() ? QString() : groupedText(stored.toDouble());
}

QString paperText(double number)
{
    return minus(number) + withTwoDecimals(number, true);
}

// The small push away from zero lifts 1,005 to 1,01 and takes -1,005 to -1,01.
double inCents(double amount)
{
    // Half a cent is often stored as a little less, the more so after a subtraction.
    return std::round(amount * 100 * (1 + 1e-15) + std::copysign(1e-6, amount)) / 100 + 0.0; // never -0
}

// Halves go to the even neighbour in the default rounding mode: 2,5 gives 2 and 3,5 gives 4. The
// caller checks the range first, as toStored() does.
qint64 wholeNumber(double number)
{
    return qint64(std::nearbyint(number));
}

QString dateText(const QDate &date)
{
    return date.toString("dd/MM/yyyy");
}

QString timeText(const QTime &time)
{
    return time.toString("HH:mm");
}

std::optional<QDate> parseDate(const QString &text)
{
    static const QRegularExpression pattern("^(\\d{1,2})/(\\d{1,2})/(\\d{4})$");
    const auto match = pattern.match(text.trimmed());
    const QDate date(match.captured(3).toInt(), match.captured(2).toInt(), match.captured(1).toInt());
    // The pattern lets 31/02/2024 through; isValid() refuses it.
    if (!match.hasMatch() || !date.isValid())
        return std::nullopt;
    return date;
}

QString withoutAccents(const QString &text)
{
    // Decomposition splits É into E and a combining mark, which is then dropped.
    return text.normalized(QString::NormalizationForm_D).removeIf([](QChar c) { return c.isMark(); });
}

bool isSameName(const QString &a, const QString &b)
{
    return withoutAccents(a).compare(withoutAccents(b), Qt::CaseInsensitive) == 0;
}

// Also true when both names are equal.
bool extendsName(const QString &name, const QString &other)
{
    return withoutAccents(name).startsWith(withoutAccents(other), Qt::CaseInsensitive);
}

bool isBlank(const QString &text)
{
    return text.trimmed().isEmpty();
}
