#include "periods/periodreports.h"

#include "periods/curves.h"
#include "platform/reports/reportcontrol.h"
#include "vehiclecare/duelist.h"

namespace
{

void LEMANUT(Database &database, const Period &period)
{
    listMaintenanceDue(database, period.first, period.last);
}

} // namespace

void PeriodPaper::print(ReportControl &report, const Period &period) const
{
    report.reset();
    if (windowPosition)
        report.setWindowPosition(*windowPosition);
    report.setWindowTitle(windowTitle);
    if (!title.isEmpty())
        report.setFormula("TITULO", title);
    report.setPeriod(period.first, period.last);
    if (!date.isEmpty())
        report.setSelection(period.holds(date) && rows);
    report.setTemplate(templateName);
    report.print();
}

PeriodReport periodReport(int mode, const QString &party)
{
    const QString due = "CTASPAGAR.VENCIMENTO";
    const QString paid = "CTASPAGAR.PAGAMENTO";
    const QString closed = "OS.FECHAMENTO";
    const Condition payable = equals("CTASPAGAR.TIPO", "D");
    const Condition receivable = equals("CTASPAGAR.TIPO", "C");
    const Condition pending = isNull(paid);
    const Condition ofParty = equals("CTASPAGAR.CREDOR", party);
    const Condition ownWork = differs("ITEMOS.TER", "S");

    // One paper, one line.
    // clang-format off
    const std::map<int, PeriodReport> reports = {
        {23, {"Contas a Pagar por Período", {
            {"RELAR.RPT", due, payable && pending, "CONTAS A PAGAR NO PERÍODO"}}}},
        {40, {"Contas Pagas por Período", {
            {"RELPG.RPT", paid, payable, "CONTAS PAGAS NO PERÍODO"}}}},
        {272, {"Contas a Receber por Período", {
            {"RELAR.RPT", due, receivable && pending, "CONTAS A RECEBER NO PERÍODO"}}}},
        {401, {"Contas Recebidas por Período", {
            {"RELPGR.RPT", paid, receivable, "CONTAS RECEBIDAS NO PERÍODO"}}}},
        {1514, {"Lançamentos por Credor e Período", {
            {"RELPGR.RPT", due, ofParty && payable, "LANÇAMENTOS DE UM CREDOR NO PERÍODO"}}}},
        {1515, {"Lançamentos por Credor e Período", {
            {"RELPGR.RPT", due, ofParty && receivable, "LANÇAMENTOS DE UM CLIENTE NO PERÍODO"}}}},
        {1414, {"Pendências por Forma", {
            {"RELARP.RPT", due, receivable && pending, "PENDÊNCIAS A RECEBER / FORMA DE PAGAMENTO - CREDITOS",
             "PENDÊNCIAS A RECEBER / FORMA DE PAGAMENTO", 100},
            {"RELARP.RPT", due, payable && pending, "PENDÊNCIAS A PAGAR / FORMA DE PAGAMENTO - DEBITOS",
             "PENDÊNCIAS A PAGAR / FORMA DE PAGAMENTO", 140}}}},
        {299, {"Movimento por Formas de Pagamento", {
            {"RELJUR.RPT", due, receivable, "MOVIMENTO POR FORMAS DE PAGAMENTO / JUROS"}}}},
        {3421, {"Movimentação / Forma de Pagamento", {
            {"RELMRP.RPT", closed, {}, {}, "MOVIMENTAÇÃO POR FORMA DE PAGAMENTO"}}}},
        {34, {"Manutenções Preventivas", {{"RELMP.RPT", {}, {}, "MANUTENÇÕES PREVENTIVAS"}}, LEMANUT}},
        {100, {"CURVA ABC - PEÇAS", {{"CURVAP1.RPT"}}, GERACURVAP}},
        {101, {"CURVA ABC - SERVIÇOS", {{"CURVAS1.RPT"}}, GERACURVAS}},
        {341, {"Ítens Comercializados por Período", {{"RELPRODV.RPT", closed}}}},
        {342, {"Orçamentos Executados por Período", {{"RELOSF.RPT", closed}}}},
        {346, {"Comissão dos Mecânicos - por Ítem", {
            {"RELCOME2.RPT", closed, {}, {}, "COMISSÃO DE MECÂNICO - NO ÍTEM", 110}}}},
        {347, {"Comissão dos Mecânicos", {
            {"RELCOMEC.RPT", closed, ownWork && equals("ITEMOS.TIPO", "S"), {}, "COMISSÃO DE MECÂNICOS SÓ M.O", 110},
            {"RELCOME1.RPT", closed, ownWork, {}, "COMISSÃO DE MECÂNICOS M.O + PEÇAS", 140}}}},
        {348, {"Apuração de Venda Balcão", {
            {"RELVBAL.RPT", closed, equals("OS.TIPO", "VENDA BALCÃO"), {}, "APURAÇÃO DE VENDAS BALCÃO", 110}}}},
        {stateExportMode, {"Arquivo para NF Paulista"}},
    };
    // clang-format on
    return reports.at(mode);
}
