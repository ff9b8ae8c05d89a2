/*
 * Takes the wizard in Form21 through its pages to a mailing of 10,000 customers and counts them in
 * TMPETI, then prints addresses on two papers.
 */
#include "measure.h"

static const Group marketing("marketing", [](Bench &bench) {
    Screen form = bench.opening("Open the marketing wizard", "Form21");
    form.enter("Option3D2").press(Qt::Key_Space).click("Command1");
    form.enter("Option3D10").press(Qt::Key_Space).click("Command2");
    form.enter("Option3D6").press(Qt::Key_Space).click("Command4").type("Text2", "1").type("Text1", "10000");
    bench.step("Make a mailing of 10,000 customers", [&] { form.click("Command7"); });
    EXPECT_EQ(bench.value("SELECT count(*) FROM main.TMPETI"), "10000");

    for (const QString paper : {"ETIQC.RPT", "ENV1C.RPT"}) {
        ReportControl control = bench.brumela.report(paper);
        // Both papers get the same selection, so their times can be compared.
        control.setSelection(inMonth("CLIENTES.NASC", 5));
        bench.printing("Address a month's birthdays, " + paper, [&] { control.print(); });
    }
});
