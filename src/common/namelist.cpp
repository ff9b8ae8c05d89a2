#include "common/namelist.h"

#include "platform/controls/choices.h"
#include "platform/database/values.h"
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
    return !isBlank(list.text()) && rows.findFirst(sameName("NOME", list.text()) && listed);
}
