#pragma once

#include <QString>

// Opens a new letter in the user's mail program. Nothing happens when the desk has none.
void writeMail(const QString &address, const QString &subject);
