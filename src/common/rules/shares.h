#pragma once

#include <QList>

// An amount in `count` shares of whole cents that add up to it exactly. The odd cents go to the last: 100 in
// three is 33,33, 33,33 and 33,34.
QList<double> sharesOf(double amount, int count);
