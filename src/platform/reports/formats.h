#pragma once

#include <QString>
#include <QVariant>

#include <optional>

// How a value is written on paper. Templates name these after a colon: VENCIMENTO:date.
enum class Format {
    Plain,       // texts as stored, numbers with a decimal comma
    Money,       // 1.234,50 and 0,50
    Number,      // 1234,5; stands right, as money does
    Date,        // 07/05/2024
    LongDate,    // 7 de maio de 2024
    DateAndTime, // 07/05/2024 14:30
    TwoDigits,   // 07
    TaxNumber,   // CPF or CNPJ with its points
    PostalCode,  // 01310-100
    Short,       // a name or a description: the only kind of value that loses its end where room lacks
};

std::optional<Format> formatNamed(const QString &word);
QString written(const QVariant &value, Format format);

// Values that are compared down a column stand right.
inline bool isFigure(Format format)
{
    return format == Format::Money || format == Format::Number;
}
