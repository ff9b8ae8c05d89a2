#include "purchasing/supplierchoice.h"

#include "platform/controls/choices.h"
#include "platform/controls/textbox.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"
#include "platform/windows/window.h"

void SupplierChoice::CARREGAFAB(Window &window, Database &database, const std::function<void()> &then) const
{
    name->setSource(database, "CREDOR", "NOME", equals("FAB", "S"));
    const auto rule = [*this, &database, then] {
        lookUp(database);
        then();
    };
    QObject::connect(name, &QComboBox::activated, name, [rule] { guarded(rule); });
    window.onChange(name, rule);
}

void SupplierChoice::lookUp(Database &database) const
{
    Recordset supplier(database, "CREDOR");
    if (name->pickedKey() != 0) {
        code->setText(QString::number(name->pickedKey()));
    } else if (!isBlank(name->text()) && supplier.findFirst(sameName("NOME", name->text()))) {
        code->setText(supplier.text("CODIGO"));
        name->setText(supplier.text("NOME"));
    } else {
        code->setText({});
    }
    name->settle();
}
