/*
 * Consults the inspections in Form14 by a piece of a name, saves a job, goes through its sheet and
 * prints a job. Clicks on the sheet go to the window that the form has opened, not to the form.
 */
#include "measure.h"

static const Group inspections("inspections", [](Bench &bench) {
    Screen form = bench.opening("Open the inspections", "Form14", {.MODO = 691});
    form.type("Text4", "SILVA");
    bench.step("Consult by a piece of the name", [&] { form.click("Command3D15"); });
    EXPECT_TRUE(form.isVisible("MSFlexGrid1"));

    bench.run("UPDATE VISTORIAS SET FECHAMENTO = NULL");
    form.click("Command3D13");
    bench.step("Save a job and open its sheet", [&] { form.click("Command3D17"); });
    bench.step("Store page 1 and open page 2", [&] { form.opened().click("Command3D1"); });
    form.opened().click("Command3D1");

    form.click("Command3D13");
    bench.printing("Print a job", [&] { form.click("Command3D3"); });
});
