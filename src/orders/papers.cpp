/*
 * Opens the printed papers by filling in a report template and printing it. The papers of a single
 * order go through print(), which first makes sure that the order still exists, then sets titles,
 * user and selection. The list of pending orders, the plate history and the requisitions call
 * their reports directly, without that check.
 */
#include "orders/papers.h"

#include "platform/database/error.h"
#include "platform/windows/brumela.h"

namespace
{

// Where a title is empty, the paper or its preview takes the template's title.
void print(BRUMELA &brumela, const QString &name, qint64 code, const QString &windowTitle = {},
           const QString &title = {})
{
    // The number may be in either table, so one row from OS or OSM is enough. Null means that both
    // lack it, and the refusal comes before any preview opens.
    if (brumela.BDGERAL
            ->value("SELECT 1 FROM OS WHERE CODIGO = ?1 UNION ALL SELECT 1 FROM OSM WHERE CODIGO = ?1",
                    {code})
            .isNull())
        throw Refusal("ESTE REGISTRO FOI EXCLUÍDO POR OUTRA ESTAÇÃO!");
    ReportControl report = brumela.report(name);
    report.setWindowTitle(windowTitle);
    report.setFormula("TITU", title);
    report.setFormula("OPERA", brumela.IDUSUARIO);
    report.setSelection(equals("OS.CODIGO", code));
    report.print();
}

} // namespace

void printOrder(BRUMELA &brumela, qint64 code)
{
    print(brumela, "EMITOS.RPT", code, "EMISSÃO DE OS COM PREÇOS");
}

void printOrderWithoutPrices(BRUMELA &brumela, qint64 code)
{
    print(brumela, "EMITOSSP.RPT", code, "EMISSÃO DE OS SEM PREÇOS");
}

// Uses the same template as printOrder(), but with a fixed title in place of the template's own.
void printQuickOrder(BRUMELA &brumela, qint64 code)
{
    print(brumela, "EMITOS.RPT", code, "EMISSÃO DE OS COM PREÇOS", "ORDEM DE SERVIÇO");
}

void printCounterSale(BRUMELA &brumela, qint64 code)
{
    print(brumela, "EMIVEN.RPT", code, "EMISSÃO DE VENDA BALCÃO", "VENDA BALCÃO");
}

void printProgress(BRUMELA &brumela, qint64 code)
{
    print(brumela, "ANDAMENT.RPT", code);
}

void printOrderLabel(BRUMELA &brumela, qint64 code)
{
    print(brumela, "ETIQOS.RPT", code, "ETIQUETA DE OS");
}

void printPendingOrders(BRUMELA &brumela)
{
    brumela.report("RELOS.RPT").print();
}

void printPlateHistory(BRUMELA &brumela, const QString &plate)
{
    ReportControl report = brumela.report("RELTOSP.RPT");
    report.setSelection(equals("OS.PLACA", plate));
    report.print();
}

void LEPECREQ(BRUMELA &brumela, const QString &part)
{
    ReportControl report = brumela.report("RELPECRQ.RPT");
    // The part goes in as a formula, not as a selection, so the template itself has to use it.
    report.setFormula("COD", part.trimmed());
    report.print();
}
