/*
 * Writes stored values as the text that a report prints. formatNamed() turns a template's word
 * into a Format, and written() applies it; a text that does not fit its format comes out as stored
 * instead of raising an error.
 */
#include "platform/reports/formats.h"

#include "platform/database/values.h"

#include <QLocale>
#include <QMap>

#include <algorithm>

namespace
{

// Puts digits and letters into the zeros of a pattern; a text of another length, or with punctuation, stays
// as it was typed.
QString patterned(const QString &text, const QString &pattern)
{
    const bool bare = std::ranges::all_of(text, [](QChar sign) { return sign.isLetterOrNumber(); });
    // 01310100 with 00000-000 becomes 01310-100. The length is compared first, which also keeps
    // back() from being called on an empty text.
    if (!bare || text.size() != pattern.count('0') || !text.back().isDigit())
        return text;
    QString result;
    int next = 0;
    for (const QChar sign : pattern)
        result += sign == '0' ? text[next++].toUpper() : sign;
    return result;
}

QString dateWritten(const QVariant &value, Format format)
{
    const QString text = value.toString();
    const QDate date = QDate::fromString(text.left(10), Qt::ISODate);
    if (!date.isValid())
        return text;
    if (format == Format::LongDate)
        return QLocale(QLocale::Portuguese, QLocale::Brazil).toString(date, "d 'de' MMMM 'de' yyyy");
    // In 2024-05-07 14:30:00 the date takes ten signs, the separator one and the time the next
    // five; seconds are dropped.
    const QTime time = QTime::fromString(text.mid(11, 5), "HH:mm");
    return format == Format::DateAndTime && time.isValid() ? dateText(date) + ' ' + timeText(time)
                                                           : dateText(date);
}

} // namespace

std::optional<Format> formatNamed(const QString &word)
{
    static const QMap<QString, Format> formats = {
        {"money", Format::Money},         {"number", Format::Number},        {"date", Format::Date},
        {"longdate", Format::LongDate},   {"datetime", Format::DateAndTime}, {"00", Format::TwoDigits},
        {"taxnumber", Format::TaxNumber}, {"cep", Format::PostalCode},       {"short", Format::Short},
    };
    const auto found = formats.find(word);
    return found == formats.end() ? std::nullopt : std::optional(*found);
}

QString written(const QVariant &value, Format format)
{
    if (value.isNull())
        return {};
    // Everything but texts and dates counts as a number, so a text like 1234.5 stays as stored
    // even under Money.
    const bool isNumber = value.typeId() != QMetaType::QString && value.typeId() != QMetaType::QDate;
    switch (format) {
    case Format::Money:
        return isNumber ? paperText(value.toDouble()) : value.toString();
    case Format::Date:
    case Format::LongDate:
    case Format::DateAndTime:
        return dateWritten(value, format);
    case Format::TwoDigits:
        // 7 becomes 07, and 123 stays whole.
        return value.toString().rightJustified(2, '0');
    case Format::TaxNumber:
        // Eleven signs are taken for a CPF; other lengths get the CNPJ pattern, which patterned()
        // fills only for fourteen.
        return patterned(value.toString(), value.toString().size() == 11 ? QString("000.000.000-00")
                                                                         : QString("00.000.000/0000-00"));
    case Format::PostalCode:
        return patterned(value.toString(), "00000-000");
    case Format::Plain:
    case Format::Number:
    case Format::Short:
        break;
    }
    return isNumber ? numberText(value.toDouble()) : value.toString();
}
