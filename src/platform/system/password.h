#pragma once

#include <QString>

// The level passwords. The databases keep only their hashes, each with a salt of its own.
QString hashedPassword(const QString &plain);
// False for an empty or foreign hash too.
bool isPassword(const QString &hash, const QString &plain);
