/*
 * Passes on to Register what mechanics and salespeople have in common and adds their attendance
 * report. A derived window calls start after setupUi, since Staff holds pointers to its boxes.
 */
#include "registers/staff.h"

#include "common/modes.h"
#include "platform/controls/moneybox.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"

#include <QAbstractButton>

void StaffRegister::start(const Staff &staff)
{
    Register::start({.table = staff.table,
                     .added = staff.added,
                     .required = {{staff.name, "PREENCHIMENTO OBRIGATORIO - NOME"},
                                  {staff.telephone, "PREENCHIMENTO OBRIGATORIO - TELEFONE"}},
                     .first = staff.code,
                     .afterSave = staff.name,
                     .together = staff.together,
                     .name = staff.name,
                     .number = staff.taxNumber,
                     .address = staff.address});
    // The lambda keeps its own copy of `staff`, because the caller's structure is gone by the time
    // somebody clicks.
    onClick(staff.attendance, [this, staff] { reportAttendance(staff); });
}

void StaffRegister::reportAttendance(const Staff &staff)
{
    if (!brumela.allowsReports() || isBlank(staff.code->text()) || !checkBoxes())
        return;
    // The zero is written into the box itself, so the user sees the number that goes to Form23.
    if (isBlank(staff.returnValue->text()))
        staff.returnValue->setNumber(0);
    open("Form23", {.MODO = OfMonth::attendances,
                    .CODMECREL = staff.code->text(),
                    .RETOREL = staff.returnValue->number(),
                    .salesperson = staff.salespeople});
}
