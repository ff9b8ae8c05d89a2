/*
 * Ties the ledger window's report buttons to dialogs and printed reports. start() connects each
 * button either to a dialog opened in a given mode or to a print method. The two papers of a
 * single entry share one path: entryToPrint() checks the right, finds the stored row and asks
 * whether it may be printed, and printEntry() then fills a template with it. Nothing is kept
 * between clicks, so rights and boxes are read anew each time.
 */
#include "finance/ledgerpapers.h"

#include "common/modes.h"
#include "finance/amountinwords.h"
#include "finance/entries.h"
#include "finance/ui_ledger.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"
#include "platform/windows/window.h"

void LedgerPapers::start()
{
    const struct {
        Button *button;
        QString dialog;
        int mode;
        // True asks for the right PCP alone; the other rows also need allowsReports(). Only
        // toReceive and received set it.
        bool anyLevel = false;
    } dialogs[] = {
        {ui.Command3D13, "Form29", OfPeriod::toPay},
        {ui.Command3D16, "Form29", OfPeriod::paid},
        {ui.Command3D22, "Form29", OfPeriod::toReceive, true},
        {ui.Command3D23, "Form29", OfPeriod::received, true},
        {ui.Command3D4, "Form29", OfPeriod::pendingByPaymentForm},
        {ui.Command3D18, "Form35", Mode::chequesOfAccount},
        {ui.Command3D31, "Form35", Mode::flowOfAccount},
        {ui.Command3D49, "Form56", Mode::flowOfCentre},
    };
    // Each handler takes its own copy of the row, because the table is gone once start() returns,
    // long before a click.
    for (const auto &report : dialogs)
        window.onClick(report.button, [this, report] {
            if (report.anyLevel ? brumela.allows("PCP") : allowsWholeReports())
                window.open(report.dialog, {.MODO = report.mode});
        });
    window.onClick(ui.Command3D21, [this] { openPartyReport(OfPeriod::entriesOfCreditor); });
    window.onClick(ui.Command3D3, [this] { openPartyReport(OfPeriod::entriesOfCustomer); });
    window.onClick(ui.Command3D17, [this] { printCreditors(); });
    window.onClick(ui.Command3D20, [this] { printPending(); });
    window.onClick(ui.Command3D32, [this] { printReceipt(); });
    window.onClick(ui.Command3D25, [this] { printBoleto(); });
}

bool LedgerPapers::allowsWholeReports() const
{
    return brumela.allows("PCP") && brumela.allowsReports();
}

void LedgerPapers::openPartyReport(int mode)
{
    // The box is looked at only when the right is there, so a user without it is not told to fill
    // anything in.
    if (brumela.allows("PCP") && isFilled(ui.Text18, "PREENCHIMENTO OBRIGATORIO - CREDOR"))
        window.open("Form29", {.MODO = mode, .CODCREDREL = ui.Text18->text()});
}

void LedgerPapers::printCreditors()
{
    if (allowsWholeReports())
        brumela.report("RELCRE.RPT").print();
}

void LedgerPapers::printPending()
{
    if (!allowsWholeReports())
        return;
    ReportControl report = brumela.report("RELPP.RPT");
    report.setFormula("TITULO", "LANÇAMENTOS PENDENTES DÉBITOS E CRÉDITOS");
    report.setSelection(isNull("CTASPAGAR.PAGAMENTO"));
    report.print();
}

void LedgerPapers::printReceipt()
{
    std::optional<Recordset> entry = entryToPrint();
    // Text12 has to be filled only for an entry stored without CENTRO; otherwise the second test
    // is skipped.
    if (!entry ||
        (entry->isNull("CENTRO") && !isFilled(ui.Text12, "PREENCHIMENTO OBRIGATORIO - CENTRO DE CUSTO")))
        return;
    // The stored centre goes before the typed one. Centre 2 takes RECPAG.RPT; 1, 3 or any other
    // number takes RECPAG1.RPT.
    const double centre = entry->isNull("CENTRO") ? ui.Text12->number() : entry->value("CENTRO").toDouble();
    printEntry(*entry, centre == 2 ? QString("RECPAG.RPT") : QString("RECPAG1.RPT"), "EMISSÃO DE RECIBO");
}

void LedgerPapers::printBoleto()
{
    if (std::optional<Recordset> entry = entryToPrint())
        printEntry(*entry, "BOLETO.RPT", "EMISSÃO DE BOLETO");
}

// The entry whose code is in the box. It is printed as it is stored, so that the amount in words agrees with
// the figures.
std::optional<Recordset> LedgerPapers::entryToPrint() const
{
    if (!brumela.allows("PCP") ||
        !isFilled(ui.Text1, "GRAVE OU ENCONTRE PRIMEIRO O LANÇAMENTO A SER IMPRESSO!"))
        return {};
    Recordset entry(*brumela.BDGERAL, "CTASPAGAR");
    if (!entry.findFirst(equals("CODIGO", ui.Text1->text()))) {
        message("MOVIMENTO NAO ENCONTRADO", "ATENÇÃO!");
        return {};
    }
    QList<const QWidget *> askedFor;
    if (entry.isNull("CENTRO")) // the receipt needs one
        askedFor = {ui.Text12, ui.Combo1};
    const bool isShown = !ui.Text1->isCorrected(); // else another entry's code was typed
    // When another code was typed, isShown is false and the other boxes are not even compared:
    // they belong to the entry shown before, not to the one just found.
    if (!acceptsPaper(isShown && isCorrected(&window, askedFor)))
        return {};
    return entry;
}

void LedgerPapers::printEntry(Recordset &entry, const QString &templateName, const QString &title)
{
    ReportControl report = brumela.report(templateName);
    report.setWindowPosition(10);
    report.setWindowTitle(title);
    report.setFormula("EXTENSO",
                      FAZEXTENSO(withSignOf(entry.text("TIPO"), entry.value("VALORR").toDouble())));
    // Selects by the key of the row that gave EXTENSO, not by the box, so words and figures come
    // from the same entry.
    report.setSelection(equals("CTASPAGAR.CODIGO", entry.key()));
    report.print();
}
