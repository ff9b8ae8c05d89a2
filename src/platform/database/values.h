#pragma once

#include <QDate>
#include <QString>
#include <QTime>
#include <QVariant>

#include <optional>

// Between texts and values, always the Brazilian way, whatever the machine's settings.

// Plain number: decimal comma, no thousands separator, up to 15 digits, never rounded to cents.
QString numberText(double number);

// A typed number: decimal comma or point, full stops between thousands allowed. Empty when the text is no
// number. "1.250", which may be either, is one and a quarter.
std::optional<double> parseNumber(const QString &text);
// For money and km, where thousands are likely: "1.250" becomes "1250". Other texts stay as they are.
QString withoutThousandsDots(const QString &text);

// Money as boxes show it: $1.234,50, negatives as ($1.234,50); `sign` is the text before the digits.
QString moneyText(double number, const QString &sign = "$");

// Money as grids show it: 1.234,50 and, below one, ,50.
QString groupedText(double number);
QString groupedOrEmpty(const QVariant &stored); // nothing for Null

// Money as papers show it: 1.234,50 and, below one, 0,50.
QString paperText(double number);

// An amount rounded to cents as boxes, grids and papers show it, and as papers add it up: 16,665 is 16,67.
double inCents(double amount);

// Half to the even neighbour: 2,5 is 2 and 3,5 is 4.
qint64 wholeNumber(double number);

QString dateText(const QDate &date); // dd/mm/yyyy
QString timeText(const QTime &time); // hh:mm

// A complete, real date typed as dd/mm/yyyy (or d/m/yyyy); 31/02/2024 is none.
std::optional<QDate> parseDate(const QString &text);

// The letters without their accents: Conceição becomes Conceicao.
QString withoutAccents(const QString &text);

// Whether two names are equal but for case and accents.
bool isSameName(const QString &a, const QString &b);
// Whether a name begins with the other one: ANA SILVA may be ANA.
bool extendsName(const QString &name, const QString &other);

// True for a text of blanks only.
bool isBlank(const QString &text);
