/*
 * Times the customer window at its first and second opening, then a report of 10,000 customers up
 * to its first page.
 */
#include "measure.h"

static const Group customers("customers", [](Bench &bench) {
    const Handover customer{.MODO = 555, .CODSEL = "25000"};
    // Closed again, so that the second opening doesn't find this one still there.
    bench.opening("Open the first window, on a customer", "Form4", customer, 300).closeFrame();
    Screen form = bench.opening("Open it again", "Form4", customer);
    EXPECT_EQ(form.text("Text1"), "25000");

    ReportControl &control = bench.brumela.freshReport("Form4", "RELCLI.RPT");
    control.setSelection(between("CLIENTES.CODIGO", 1, 10000));
    bench.step(
        "Print 10,000 customers, to the first page", [&] { control.print(); }, 1000);
    EXPECT_EQ(bench.printouts().size(), 1);
});
