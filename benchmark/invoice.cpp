/*
 * Finds, prints and lists invoices in Form7, then makes invoice 50000 from an order and checks
 * that NF holds it exactly once.
 */
#include "measure.h"

static const Group invoices("invoices", [](Bench &bench) {
    Screen form = bench.opening("Open the invoices", "Form7");
    form.type("Text1", "39000");
    bench.step("Find one by its number", [&] { form.press(Qt::Key_Tab); });
    bench.printing("Print it with its instalments", [&] { form.click("Command3D4"); });

    // The button is found by its role, so this doesn't depend on its object name. Clearing keeps
    // the earlier number out of the next search.
    form.click(Bench::button(form, "clear")).type("Text4", "silva");
    bench.step("List those of a common name", [&] { form.click("Command3D15"); });
    EXPECT_TRUE(form.isVisible("MSFlexGrid1"));

    form.click(Bench::button(form, "clear")).type("Text1", "50000");
    bench.step("Type a new number", [&] { form.press(Qt::Key_Tab); });
    form.type("Text51", bench.value("SELECT OS FROM OS WHERE CODIGO = 399004"));
    bench.step("Load an order", [&] { form.click("Command3D6"); });
    form.type("MaskEdBox1", "07052024");
    bench.step("Save the invoice", [&] { form.click("Command3D1"); });
    EXPECT_EQ(bench.value("SELECT count(*) FROM NF WHERE NUMERO = '50000'"), "1");
});
