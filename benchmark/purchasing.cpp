/*
 * Times requisitions and quotations, one window for each group. Both groups first show an existing
 * record, and the steps after it work on what that record left in the form.
 */
#include "measure.h"

#include "platform/controls/grid.h"

static const Group requisitions("requisitions", [](Bench &bench) {
    Screen form = bench.opening("Open the requisitions", "Form17");
    bench.step("Show a requisition", [&] { form.click("Command3D23"); });
    bench.printing("Print it", [&] { form.click("Command3D15"); });

    // Searching for the part of the shown requisition ensures that there is a purchase to list.
    form.type("Text12", form.text("Text48"));
    bench.step("List the purchases of a part", [&] { form.click("Command3D16"); });
    EXPECT_GT(form.find<Grid>("MSFlexGrid1")->rowCount(), 0);

    form.press(Qt::Key_Escape).type("MaskEdBox3", "07052024");
    bench.step("Post a delivery", [&] { form.click("Command3D22"); });
    // The delivery is looked for in the requisition with the highest INDICE; 07052024 from the
    // form is stored as 2024-05-07.
    EXPECT_EQ(bench.value("SELECT DATENT FROM REQUISICAO ORDER BY INDICE DESC"), QString("2024-05-07"));

    form.click(Bench::button(form, "clear")).type("Text12", "P29000");
    bench.step("Add a part to a new one", [&] { form.click("Command3D1"); });
    EXPECT_EQ(form.text("Text48"), "P29000");
});

static const Group quotations("quotations", [](Bench &bench) {
    Screen form = bench.opening("Open the quotations", "Form31");
    bench.step("Show a quotation", [&] { form.click("Command3D22"); });
    bench.printing("Print it", [&] { form.click("Command3D16"); });
    // No part is typed here: the search relies on the quotation shown above.
    bench.step("List the quotations of a part", [&] { form.click("Command3D2"); });
    EXPECT_GT(form.find<Grid>("MSFlexGrid1")->rowCount(), 0);
});
