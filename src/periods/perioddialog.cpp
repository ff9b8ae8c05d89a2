/*
 * Turns two typed dates into one Period and hands it either to the state export or to the papers
 * of the report that the mode selected at construction.
 */
#include "periods/perioddialog.h"

#include "common/modes.h"
#include "periods/stateexport.h"
#include "platform/windows/brumela.h"

Form29::Form29(BRUMELA &brumela, const Handover &given)
    : Window(brumela, given), m_report(periodReport(given.MODO, given.CODCREDREL))
{
    setupUi(this);
    ready();
    setWindowTitle(m_report.caption);
    onClick(Command3D2, [this] { print(); });
    onClick(Command3D3, [this] { close(); });
    MaskEdBox1->setFocus();
}

void Form29::print()
{
    if (!checkBoxes() || !MaskEdBox1->date() || !MaskEdBox2->date())
        return;
    const Period period = {*MaskEdBox1->date(), *MaskEdBox2->date()};
    // The report of the export mode has no papers, so the mode must be told apart before the loop
    // below.
    if (given.MODO == OfPeriod::stateExport)
        return exportInvoices(period);
    // The papers print what the scratch table holds, so it has to be filled first.
    if (m_report.fillScratchTable)
        m_report.fillScratchTable(*brumela.BDGERAL, period);
    for (const PeriodPaper &paper : m_report.papers)
        paper.print(brumela, period);
}

void Form29::exportInvoices(const Period &period)
{
    if (!brumela.allowsChanges())
        return;
    if (period.last < period.first) // it would replace the last export by an empty one
        return message("A DATA FINAL É ANTERIOR À INICIAL!", "ATENÇÃO!");
    GERAPAULISTA(*brumela.BDGERAL, period);
    message("TERMINADO! PODE SAIR!");
}
