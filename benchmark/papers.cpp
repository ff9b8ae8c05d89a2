/*
 * Times the printouts of orders by calling the print functions directly, with no window involved.
 * The plate and the part are read from the database first, so those queries stay out of the
 * measured time.
 */
#include "measure.h"

#include "orders/papers.h"

static const Group papers("order papers", [](Bench &bench) {
    BRUMELA &brumela = bench.brumela;
    const QString plate = bench.value("SELECT PLACA FROM OS WHERE CODIGO = 300004");
    bench.printing("Print an order", [&] { printOrder(brumela, 300004); });
    bench.printing("Print an archived order", [&] { printOrder(brumela, 100004); });
    bench.printing("Print the history of a plate", [&] { printPlateHistory(brumela, plate); });
    const QString part = bench.value("SELECT CODPEC1 FROM REQUISICAO WHERE CODPEC1 NOTNULL");
    bench.printing("Print the requisitions of a part", [&] { LEPECREQ(brumela, part); });
    for (const QString paper : {"EMITOSSP.RPT", "ANDAMENT.RPT", "ETIQOS.RPT"}) {
        ReportControl control = brumela.report(paper);
        // Set before the timing starts; it narrows each of the three reports to order 300004.
        control.setSelection(equals("OS.CODIGO", 300004));
        bench.printing("Print " + paper, [&] { control.print(); });
    }
});
