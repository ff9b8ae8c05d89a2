/*
 * Looks up a typed piece of a description in NCM, lays the hits in the list and then waits for the
 * list's signals. A pick is read again by its key and fills both boxes; giving up, or finding
 * nothing, puts back the description of the code still standing there. Only a pick changes the
 * code box, so until then the description can be restored from it.
 */
#include "common/ncmsearch.h"

#include "platform/controls/resultlist.h"
#include "platform/controls/textbox.h"
#include "platform/database/recordset.h"
#include "platform/windows/window.h"

namespace
{

// A code that stands beside the piece keeps its own description.
void giveDescriptionBack(Database &fiscal, const NcmSearch &controls)
{
    Recordset row(fiscal, "NCM");
    // When the table lacks the code, the typed piece stays in the box.
    if (row.findFirst(equals("CODIGO_NCM", controls.code->text())))
        controls.description->setText(row.text("DESCRICAO_NCM"));
}

void search(Database &fiscal, const NcmSearch &controls)
{
    const QString piece = controls.description->text();
    if (piece.isEmpty())
        return message("INFORME O CÓDIGO NCM OU PARTES DA DESCRIÇÃO", "ATENÇÃO!");
    Query found = select(fiscal, "IDLINHA, DESCRICAO_NCM", "NCM", like("DESCRICAO_NCM", contains(piece)),
                         "ORDER BY IDLINHA");
    if (controls.list->showRows(found, controls.area))
        return;
    message("NCM NÃO ENCONTRADO", "ATENÇÃO!");
    giveDescriptionBack(fiscal, controls);
}

void showPickedCode(Database &fiscal, const NcmSearch &controls, qint64 key)
{
    Recordset row(fiscal, "NCM");
    if (!row.moveTo(key))
        return message("NCM NÃO ENCONTRADO", "ATENÇÃO!");
    controls.code->setText(row.text("CODIGO_NCM"));
    controls.description->setText(row.text("DESCRICAO_NCM"));
    controls.next->setFocus();
}

} // namespace

void offerNcmSearch(Window &window, Database &fiscal, const NcmSearch &controls)
{
    // The handlers keep a copy of the controls but only a reference to the database, which must
    // therefore outlive the window's signals.
    window.onClick(controls.button, [&fiscal, controls] { search(fiscal, controls); });
    QObject::connect(controls.list, &ResultList::picked, &window, [&fiscal, controls](qint64 key) {
        guarded([&] { showPickedCode(fiscal, controls, key); });
    });
    QObject::connect(controls.list, &ResultList::givenUp, &window, [&fiscal, controls] {
        guarded([&] { giveDescriptionBack(fiscal, controls); });
        controls.description->setFocus();
    });
}
