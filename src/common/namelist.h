#pragma once

#include "platform/database/recordset.h"

#include <functional>

class ComboBox;
class Window;

// Helpers for a drop-down of the names in a table, from which a name is picked or into which one is typed.

// Runs the rule when the user picks an entry, a namesake too, or leaves the list after typing in it.
void onName(Window &window, ComboBox *list, const std::function<void()> &rule);

// Goes to the row that was picked, or else to the first whose NOME is the text. False when there is none.
bool findNamedRow(Recordset &rows, const ComboBox &list, const Condition &listed = {});
