#include "measure.h"

static const Group marketing("marketing", [](Bench &bench) {
    Screen form = bench.opening("Open the marketing wizard", "Form21", {}, 300);
    form.enter("Option3D2").press(Qt::Key_Space).click("Command1");
    form.enter("Option3D10").press(Qt::Key_Space).click("Command2");
    form.enter("Option3D6").press(Qt::Key_Space).click("Command4").type("Text2", "1").type("Text1", "10000");
    bench.step(
        "Make a mailing of 10,000 customers", [&] { form.click("Command7"); }, 1000);
    EXPECT_EQ(bench.value("SELECT count(*) FROM main.TMPETI"), "10000");
});
