#pragma once

#include <QString>

// CPF of a person (11 digits) and CNPJ of a company (14 places, of which the first twelve may be letters).
// The last two digits check the rest.

// The digits of a postal code or telephone that may be typed with its usual punctuation.
QString digitsOf(const QString &text);
// The digits and letters of a tax number without its punctuation, the letters as capitals.
QString taxNumberOf(const QString &text);

// The message for an invalid tax number; empty for a valid one. The "0" of a walk-in customer is accepted.
QString taxNumberFault(const QString &number);
