/*
 * Ties one rule to both ways of choosing a name, typing and picking, and finds the row by the
 * picked key before falling back on the text.
 */
#include "common/namelist.h"

#include "common/rules/typedcode.h"
#include "platform/controls/choices.h"
#include "platform/windows/window.h"

void onName(Window &window, ComboBox *list, const std::function<void()> &rule)
{
    window.onChange(list, rule);
    QObject::connect(list, &QComboBox::activated, &window, [rule] { guarded(rule); });
}

bool findNamedRow(Recordset &rows, const ComboBox &list, const Condition &listed)
{
    if (list.pickedKey())
        return rows.moveTo(list.pickedKey());
    return findName(rows, "NOME", list.text(), {listed});
}
