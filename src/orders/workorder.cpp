/*
 * Puts the order screen together and ties its buttons to searches, prints and other windows. The
 * constructor makes the header and stages panels on the finished controls, calls assemble, and
 * then runs the three linking methods, each of which covers one group of buttons. The lambdas read
 * the boxes at the moment of the click, so they work on whatever order is shown then.
 */
#include "orders/workorder.h"

#include "common/modes.h"
#include "common/ncmsearch.h"
#include "common/rules/typedcode.h"
#include "orders/itempanel.h"
#include "orders/ordersearch.h"
#include "orders/papers.h"
#include "orders/stages.h"
#include "orders/vehicleheader.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"

WorkOrderWindow::WorkOrderWindow(BRUMELA &brumela, const Handover &given, const OrderProfile &profile)
    : OrderWindow(brumela, given, profile)
{
    setupUi(this);
    // The header looks its controls up by name while it is constructed, so setupUi must already
    // have run.
    new VehicleHeader(*this);
    new StagesPanel(*this);
    assemble();

    searches().searchesBy(Command3D7, Text14, "DIGITE A PLACA DO VEÍCULO!");
    searches().searchesBy(Command3D34, Text16, typePartOfName);
    printsShown(Command3D1, printOrder);
    printsShown(Command3D36, printOrderWithoutPrices);
    printsShown(Command3D33, printProgress);
    offerHistories();
    linkOtherWindows();
    findFiscalCodes();
}

void WorkOrderWindow::offerHistories()
{
    plateHistory->setHidden(profile.archived);
    partRequisitions->setHidden(profile.archived);
    onClick(plateHistory, [this] {
        if (brumela.allows("PCD") && !isBlank(Text14->text()))
            printPlateHistory(brumela, Text14->text());
    });
    onClick(partRequisitions, [this] {
        if (brumela.allows("PCD") && !isBlank(Text10->text()) && brumela.allowsReports())
            LEPECREQ(brumela, Text10->text());
    });
}

void WorkOrderWindow::linkOtherWindows()
{
    onClick(Command3D20, [this] {
        if (!isBlank(Text4->text()))
            open("Form4", {.MODO = Mode::customerOfOrder, .CODSEL = Text4->text()});
    });
    onClick(Command3D29, [this] {
        if (!isBlank(Text35->text()))
            open("Form25", {.MODO = Mode::checkListOfOrder, .CODSEL = Text35->text()});
    });
    // Form9 hands a code back after it has changed the part it was opened with, whether or not the
    // code itself is new.
    onClick(Picture1, [this] {
        if (!isBlank(Text10->text()))
            open("Form9", {.MODO = Mode::partOfOrder, .CODPECA = Text10->text()},
                 [this](const Handover &part) { // which may have got another code
                     if (items().isPending())
                         Text10->setText(part.CODPECA);
                     else
                         items().catchUp();
                 });
    });
    // Form28 looks this number up as CODIGO in OS, the table it takes for every mode but
    // filesOfPart.
    onClick(Command3D38, [this] {
        open("Form28", {.MODO = Mode::filesOfOrder, .CODANEXO = QString::number(shownOrder())});
    });
}

void WorkOrderWindow::findFiscalCodes()
{
    // An emptied box is let through without a look-up; only a code that isn't found keeps the user
    // here.
    onChange(Text52, [this] {
        const QString typed = Text52->text();
        if (isBlank(typed))
            return;
        Recordset code(*brumela.BDFISCAL, "NCM");
        if (findCodeOrPiece(code, "CODIGO_NCM", typed))
            return Text51->setText(code.text("DESCRICAO_NCM"));
        message("NCM/NBS NÃO ENCONTRADO", "ATENÇÃO!");
        stayIn(Text52);
    });
    offerNcmSearch(*this, *brumela.BDFISCAL, {SSCommand1, Text52, Text51, List2, Frame3D2, Text53});
}
