/*
 * Keeps a supplier's name and code in step by looking up the chosen name in CREDOR.
 */
#include "purchasing/supplierchoice.h"

#include "common/namelist.h"
#include "common/rules/makers.h"
#include "platform/controls/choices.h"
#include "platform/controls/textbox.h"
#include "platform/database/recordset.h"

void SupplierChoice::CARREGAFAB(Window &window, Database &database, const std::function<void()> &then) const
{
    name->setSource(database, "CREDOR", "NOME", makers());
    // The two pointers are copied into the handler, so the SupplierChoice itself may be gone by
    // then. The Database is held by reference and must outlive the handler.
    onName(window, name, [*this, &database, then] {
        lookUp(database);
        then();
    });
}

void SupplierChoice::lookUp(Database &database) const
{
    Recordset supplier(database, "CREDOR");
    const bool found = findNamedRow(supplier, *name);
    code->setText(found ? supplier.text("CODIGO") : QString());
    if (found && name->text() != supplier.text("NOME"))
        name->setText(supplier.text("NOME"));
    name->settle();
}
