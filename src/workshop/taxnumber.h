#pragma once

#include <QString>

// CPF of a person (11 digits) and CNPJ of a company (14). The last two digits check the others.

// The digits of a number that may be typed with its usual punctuation.
QString digitsOf(const QString &text);

// Why the digits are no tax number; empty when they are one. The "0" of a walk-in customer is accepted.
QString taxNumberFault(const QString &digits);
