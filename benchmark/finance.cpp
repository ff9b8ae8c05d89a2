/*
 * Plays through the ledger in Form13, from finding an entry to printing and settling it, then
 * prints the cash flow and the cheques from Form35 and a cost centre's cash flow from Form56. What
 * is read from entry 25000 feeds the later searches, so the first lookup has to succeed.
 */
#include "measure.h"

static const Group finance("finance", [](Bench &bench) {
    Screen form = bench.opening("Open the ledger", "Form13");
    form.type("Text1", "25000");
    bench.step("Find an entry by its code", [&] { form.click("Command3D30"); });
    EXPECT_TRUE(form.isEnabled("Command3D29"));
    const QString invoice = form.text("Text3");
    const QString name = form.text("Combo2");

    form.click("Command3D26").type("Text3", invoice);
    bench.step("Find an entry by its order", [&] { form.enter("Text8"); });
    EXPECT_EQ(form.text("Combo2"), name);
    bench.printing("Print its receipt", [&] { form.click("Command3D32"); });
    bench.printing("Print its boleto", [&] { form.click("Command3D25"); });
    form.type("MaskEdBox2", "02012024");
    bench.step("Settle it", [&] { form.click("Command3D28"); });

    // Without its last letter the name is only a piece: SILVA would become SILV. That leads to the
    // list, not to a single entry.
    form.type("Combo2", name.chopped(1));
    bench.step("Find entries by a piece of the name", [&] { form.click("Command3D30"); });
    EXPECT_TRUE(form.isVisible("List1"));
    form.click("Command3D26").type("Text17", "1055");
    bench.step("Find cheques", [&] { form.click("Command3D7"); });
    EXPECT_TRUE(form.isVisible("MSFlexGrid1"));
    bench.printing("Print all pending entries", [&] { form.click("Command3D20"); });
    form.closeFrame();

    for (const auto &[mode, step] : {std::pair(45, "A month's cash flow"), {1414, "A month's cheques"}}) {
        Screen dialog = bench.open("Form35", {.MODO = mode});
        dialog.type("Text1", QString::number(mode == 45 ? 1 : 2));
        // addMonths() stays within the month: from 31 March it goes to the last day of February.
        dialog.type("MaskEdBox1", QDate::currentDate().addMonths(-1).toString("ddMMyyyy"));
        bench.printing(step, [&] { dialog.click("Command3D2"); });
        dialog.closeFrame();
    }

    Screen centre = bench.opening("Open the cash flow of a cost centre", "Form56", {.MODO = 455});
    centre.type("Text3", "4").type("MaskEdBox1", QDate::currentDate().addMonths(-1).toString("MMyyyy"));
    bench.printing("A month's cash flow of a cost centre", [&] { centre.click("Command3D1"); });
});
