/*
 * Drives Form61 through one continuous session: stepping through orders, four lookups by a typed
 * key, the searches that fill a grid, and the blocking of a vehicle. Each step starts from the
 * state that the one before it left, so their order matters. The clicks and typing outside the
 * steps are preparation and aren't timed.
 */
#include "measure.h"

static const Group archiveViewer("archive viewer", [](Bench &bench) {
    Screen form = bench.opening("Open the archive", "Form61", {.MODO = 1});
    bench.step("Show the last order", [&] { form.click("Command3D26"); });
    bench.step("Show the one before", [&] { form.click("Command3D9"); });
    EXPECT_EQ(form.text("Text1"), "199999");

    const struct {
        QString box, column, step;
    } lookups[] = {{"Text1", "CODIGO", "Show an order by its code"},
                   {"Text2", "OS", "Show an order by its number"},
                   {"Text17", "CHASSIS", "Show an order by its chassis"},
                   {"Text14", "PLACA", "Look a plate up"}};
    for (const auto &[box, column, step] : lookups) {
        // The key comes from the row with CODIGO 150004 itself, so each lookup has something to
        // find. Only the Tab that leaves the box is timed, not this query or the typing.
        form.click("Command3D2")
            .type(box, bench.value("SELECT " + column + " FROM OSM WHERE CODIGO = 150004"));
        bench.step(step, [&] { form.press(Qt::Key_Tab); });
        EXPECT_NE(form.text("Text16"), "");
    }
    bench.step("Search by plate", [&] { form.click("Command3D7"); });
    EXPECT_TRUE(form.isVisible("MSFlexGrid1"));
    bench.step("Show an order that was found", [&] { form.press(Qt::Key_Return); });
    bench.step("Search by vehicle", [&] { form.click("Command3D34"); });
    bench.step("Search by a whole name", [&] { form.click("Command3D4"); });
    form.press(Qt::Key_Escape).type("Combo2", "SILVA").press(Qt::Key_Tab);
    bench.step("Search by a common name", [&] { form.click("Command3D4"); });
    EXPECT_TRUE(form.isVisible("MSFlexGrid1"));

    form.press(Qt::Key_Escape).click("Check13");
    bench.step("Block a vehicle", [&] { form.press(Qt::Key_Tab); });
    form.click("Command3D2").type("Text2", "131999*");
    bench.step("Look in vain for a number with a wildcard", [&] { form.press(Qt::Key_Tab); });
});
