#pragma once

#include <QString>

// An amount as receipts spell it: "Hum Mil e Cem Reais ". Empty unless it lies between 0,01 and 99.999,99.
QString FAZEXTENSO(double amount);
