#pragma once

#include <QStringList>

class Database;

// A station's shift: a seeded random mix of the steps that move stock and money, on the few orders and the
// parts P1 to P3 that it shares with the others. It tells what it has stored, one fact in a line: "close 7 1"
// is the step, its order, part or entry, and an amount. "collision 0 1" is a step that was refused because
// another station came first.
//
// The shift ends as by a power cut, inside a step of the kind `fatalStep`: at one of its writes, mostly the
// last. So what it has told is exactly what must be in the file.
[[noreturn]] void workUntilDeath(Database &database, quint32 seed, const QString &fatalStep);

QStringList shiftSteps();
