/*
 * Maps a mode of the dialog to a caption, papers and, for some modes, a function that fills a
 * scratch table, and prints a single paper. periodReport() puts a paper's column, rows and titles
 * together as plain data; print() later joins them with the period that the user typed. A paper
 * without a date column is printed unselected, so the function that fills its table must have run
 * before.
 */
#include "periods/periodreports.h"

#include "common/modes.h"
#include "periods/curves.h"
#include "platform/windows/brumela.h"
#include "vehiclecare/duelist.h"

namespace
{

// Splits the period into two days, because fillScratchTable takes only functions of this
// signature.
void LEMANUT(Database &database, const Period &period)
{
    listMaintenanceDue(database, period.first, period.last);
}

} // namespace

void PeriodPaper::print(const BRUMELA &brumela, const Period &period) const
{
    ReportControl report = brumela.report(templateName);
    if (windowPosition)
        report.setWindowPosition(*windowPosition);
    report.setWindowTitle(windowTitle);
    // Templates such as RELPGR.RPT serve several modes and get their heading here.
    if (!title.isEmpty())
        report.setFormula("TITULO", title);
    report.setPeriod(period.first, period.last);
    // For 1 to 31 March the selection asks for >= 1 March and < 1 April, joined with the paper's
    // own rows. When the date column is empty, `rows` is left out as well.
    if (!date.isEmpty())
        report.setSelection(period.holds(date) && rows);
    report.print();
}

// The map is built anew at each call because two of its entries hold the condition on `party`; a
// static map would keep the first party. A mode that is not a key makes at() throw
// std::out_of_range, so a new mode needs an entry even when it prints nothing, as stateExport has.
PeriodReport periodReport(int mode, const QString &party)
{
    const QString due = "CTASPAGAR.VENCIMENTO";
    const QString paid = "CTASPAGAR.PAGAMENTO";
    const QString closed = "OS.FECHAMENTO";
    // Payable and receivable entries share the table CTASPAGAR and only TIPO tells them apart, so
    // each paper on that table names one of the two.
    const Condition payable = equals("CTASPAGAR.TIPO", "D");
    const Condition receivable = equals("CTASPAGAR.TIPO", "C");
    const Condition pending = isNull(paid);
    const Condition ofParty = equals("CTASPAGAR.CREDOR", party);
    const Condition ownWork = differs("ITEMOS.TER", "S");

    // One paper, one line.
    // clang-format off
    const std::map<int, PeriodReport> reports = {
        {OfPeriod::toPay, {"Contas a Pagar por Período", {
            {"RELAR.RPT", due, payable && pending, "CONTAS A PAGAR NO PERÍODO"}}}},
        {OfPeriod::paid, {"Contas Pagas por Período", {
            {"RELPG.RPT", paid, payable, "CONTAS PAGAS NO PERÍODO"}}}},
        {OfPeriod::toReceive, {"Contas a Receber por Período", {
            {"RELAR.RPT", due, receivable && pending, "CONTAS A RECEBER NO PERÍODO"}}}},
        {OfPeriod::received, {"Contas Recebidas por Período", {
            {"RELPGR.RPT", paid, receivable, "CONTAS RECEBIDAS NO PERÍODO"}}}},
        {OfPeriod::entriesOfCreditor, {"Lançamentos por Credor e Período", {
            {"RELPGR.RPT", due, ofParty && payable, "LANÇAMENTOS DE UM CREDOR NO PERÍODO"}}}},
        {OfPeriod::entriesOfCustomer, {"Lançamentos por Credor e Período", {
            {"RELPGR.RPT", due, ofParty && receivable, "LANÇAMENTOS DE UM CLIENTE NO PERÍODO"}}}},
        {OfPeriod::pendingByPaymentForm, {"Pendências por Forma", {
            {"RELARP.RPT", due, receivable && pending, "PENDÊNCIAS A RECEBER / FORMA DE PAGAMENTO - CREDITOS",
             "PENDÊNCIAS A RECEBER / FORMA DE PAGAMENTO", 100},
            {"RELARP.RPT", due, payable && pending, "PENDÊNCIAS A PAGAR / FORMA DE PAGAMENTO - DEBITOS",
             "PENDÊNCIAS A PAGAR / FORMA DE PAGAMENTO", 140}}}},
        {OfPeriod::interestByPaymentForm, {"Movimento por Formas de Pagamento", {
            {"RELJUR.RPT", due, receivable, "MOVIMENTO POR FORMAS DE PAGAMENTO / JUROS"}}}},
        {OfPeriod::salesByPaymentForm, {"Movimentação / Forma de Pagamento", {
            {"RELMRP.RPT", closed, {}, {}, "MOVIMENTAÇÃO POR FORMA DE PAGAMENTO"}}}},
        {OfPeriod::maintenanceDue, {"Manutenções Preventivas", {{"RELMP.RPT", {}, {}, "MANUTENÇÕES PREVENTIVAS"}}, LEMANUT}},
        {OfPeriod::curveOfParts, {"CURVA ABC - PEÇAS", {{"CURVAP1.RPT"}}, GERACURVAP}},
        {OfPeriod::curveOfServices, {"CURVA ABC - SERVIÇOS", {{"CURVAS1.RPT"}}, GERACURVAS}},
        {OfPeriod::itemsSold, {"Ítens Comercializados por Período", {{"RELPRODV.RPT", closed}}}},
        {OfPeriod::closedOrders, {"Orçamentos Executados por Período", {{"RELOSF.RPT", closed}}}},
        {OfPeriod::commissionsByItem, {"Comissão dos Mecânicos - por Ítem", {
            {"RELCOME2.RPT", closed, {}, {}, "COMISSÃO DE MECÂNICO - NO ÍTEM", 110}}}},
        {OfPeriod::commissions, {"Comissão dos Mecânicos", {
            {"RELCOMEC.RPT", closed, ownWork && equals("ITEMOS.TIPO", "S"), {}, "COMISSÃO DE MECÂNICOS SÓ M.O", 110},
            {"RELCOME1.RPT", closed, ownWork, {}, "COMISSÃO DE MECÂNICOS M.O + PEÇAS", 140}}}},
        {OfPeriod::counterSales, {"Apuração de Venda Balcão", {
            {"RELVBAL.RPT", closed, equals("OS.TIPO", "VENDA BALCÃO"), {}, "APURAÇÃO DE VENDAS BALCÃO", 110}}}},
        {OfPeriod::stateExport, {"Arquivo para NF Paulista"}},
    };
    // clang-format on
    return reports.at(mode);
}
