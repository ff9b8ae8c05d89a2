#include "common/codeandname.h"

#include "platform/controls/choices.h"
#include "platform/controls/textbox.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"
#include "platform/windows/window.h"

namespace
{

// Whether a code says that nobody is meant.
bool isNobodys(const QString &code)
{
    return isBlank(code) || parseNumber(code) == 0;
}

Field &fieldOf(QWidget *box)
{
    return dynamic_cast<Field &>(*box);
}

} // namespace

void CodeAndName::start(Window &window, Database &database) const
{
    const auto rows = [&database, table = table] { return Recordset(database, table); };
    const auto lookUpName = [=, *this, &window] { nameChanged(window, rows()); };
    window.onChange(name, lookUpName);
    window.onChange(code, [=, *this, &window] { codeChanged(window, rows()); });
    for (QWidget *box : std::initializer_list<QWidget *>{code, name})
        window.onLeave(box, [=, *this] { fillEmptied(rows()); });
    if (auto *list = qobject_cast<ComboBox *>(name)) {
        list->setSource(database, table, nameColumn, listed);
        QObject::connect(list, &QComboBox::activated, &window, [=] {
            guarded([=] {
                lookUpName();
                list->settle();
            });
        });
    }
}

bool CodeAndName::findNamed(Recordset &rows) const
{
    const auto *list = qobject_cast<ComboBox *>(name);
    if (list && list->pickedKey())
        return rows.moveTo(list->pickedKey());
    const QString typed = fieldOf(name).fieldText();
    const Condition named = sameName(nameColumn, typed);
    return !isBlank(typed) &&
           (rows.findFirst(equals(codeColumn, code->text()) && named) || rows.findFirst(named && listed) ||
            (!(search && search->hasFocus()) && rows.findFirst(like(nameColumn, typed) && listed)));
}

void CodeAndName::nameChanged(Window &window, Recordset rows) const
{
    if (isBlank(fieldOf(name).fieldText()))
        return;
    if (findNamed(rows)) {
        code->bring(rows.text(codeColumn));
        if (fieldOf(name).fieldText() != rows.text(nameColumn))
            fieldOf(name).setFieldText(rows.text(nameColumn));
        return then(&rows);
    }
    const bool hadCode = !isNobodys(code->text()) &&
                         (!codeUnknown.isEmpty() || rows.findFirst(equals(codeColumn, code->text())));
    if (hadCode)
        code->bring({});
    then(nullptr);
    if (nameUnknown.isEmpty())
        return;
    if (hadCode)
        window.holdBackWrite();
    message(nameUnknown, "ATENÇÃO!");
}

void CodeAndName::codeChanged(Window &window, Recordset rows) const
{
    if (isNobodys(code->text()))
        return;
    if (rows.findFirst(equals(codeColumn, code->text()))) {
        code->setText(rows.text(codeColumn));
        fieldOf(name).bring(rows.text(nameColumn));
        return then(&rows);
    }
    if (!codeUnknown.isEmpty()) {
        message(codeUnknown, "ATENÇÃO!");
        return window.stayIn(code);
    }
    if (findNamed(rows)) {
        fieldOf(name).bring({});
        window.holdBackWrite();
    }
    then(nullptr);
}

void CodeAndName::fillEmptied(Recordset rows) const
{
    const bool noCode = isBlank(code->text());
    const bool noName = isBlank(fieldOf(name).fieldText());
    if (noCode == noName || isClosed())
        return;
    if (noCode ? findNamed(rows)
               : !isNobodys(code->text()) && rows.findFirst(equals(codeColumn, code->text()))) {
        code->bring(rows.text(codeColumn));
        fieldOf(name).bring(rows.text(nameColumn));
        then(&rows);
    }
}
