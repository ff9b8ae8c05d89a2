/*
 * Asks for a month and prints the report that the handed-over mode selects. The mode's entry in
 * monthReports gives the window title, the template and the date column, from which print() builds
 * the selection.
 */
#include "periods/monthdialog.h"

#include "common/modes.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"

namespace
{

struct MonthReport {
    QString caption;
    QString templateName;
    QString date; // the column that lies in the month
};

// Entries are fetched with at(), which throws for a mode that is not listed, so a new mode needs
// an entry before the window can open.
const std::map<int, MonthReport> monthReports = {
    {OfMonth::attendances, {"Atendimentos no Mês", "RELTOS.RPT", "OS.ABERTURA"}},
    {OfMonth::itemsSold, {"Ìtens comercializados no Mês", "RELPRODV.RPT", "OS.FECHAMENTO"}},
    {OfMonth::invoices, {"Notas Fiscais do Mês", "RELNF.RPT", "NF.EMISSAO"}},
    {OfMonth::counterSales, {"Vendas Balcão no Mês", "RELVBAL.RPT", "OS.FECHAMENTO"}},
    {OfMonth::inspections, {"Vistorias Realizadas no Mês", "RELPVIS.RPT", "VISTORIAS.FECHAMENTO"}},
    {OfMonth::requisitions, {"Requisições do Mês", "RELREQM.RPT", "REQUISICAO.DATENT"}},
};

// Mechanics and salespeople are numbered apart, and an order has one column for both. Where the driver is a
// lone blank, it holds a salesperson.
Condition ordersOf(const QString &code, bool salesperson)
{
    // Code 3 can thus mean two people: with a blank driver it is salesperson 3, with another
    // driver mechanic 3.
    const QString driver = "OS.MOTORISTA";
    return equals("OS.CODMEC", code) && (salesperson ? equals(driver, " ") : differs(driver, " "));
}

} // namespace

Form23::Form23(BRUMELA &brumela, const Handover &given) : Window(brumela, given)
{
    setupUi(this);
    ready();
    setWindowTitle(monthReports.at(given.MODO).caption);
    onClick(Command3D2, [this] { print(); });
    onClick(Command3D3, [this] { close(); });
    MaskEdBox1->setFocus();
}

void Form23::print()
{
    // The date is dereferenced below, so an empty box has to end the call here.
    if (!checkBoxes() || !MaskEdBox1->date())
        return;
    const QDate month = *MaskEdBox1->date();
    const MonthReport &wanted = monthReports.at(given.MODO);
    ReportControl report = brumela.report(wanted.templateName);
    report.setMonth(month);
    // Only month and year narrow the selection; the day makes no difference to it.
    Condition selection = inMonth(wanted.date, month.month(), month.year());
    // This report is about one person, so the selection also needs the code handed over. The
    // others go by date alone.
    if (given.MODO == OfMonth::attendances) {
        report.setFormula("RETO", numberText(given.RETOREL));
        selection = selection && ordersOf(given.CODMECREL, given.salesperson);
    }
    report.setSelection(selection);
    report.print();
}
