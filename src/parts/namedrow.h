#pragma once

#include "platform/database/recordset.h"

class ComboBox;

// The suppliers that make parts.
Condition makers();

// Moves to the row that a list of names means: the one that was picked, or else the first with the typed
// name.
bool findNamedRow(Recordset &rows, const ComboBox &list, const Condition &listed = {});
