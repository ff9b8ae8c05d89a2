/*
 * Times a working day at the order screen. One Form11 stays open through the whole group, so each
 * step starts from what the one before left in the fields, and the order of the steps matters.
 * Order 399700 supplies a plate for the searches; order 399900 gets an item, is closed and then
 * reopened. Typing and clicks outside bench.step only prepare the screen and are not timed.
 */
#include "measure.h"

#include <QComboBox>

static const Group orders("orders", [](Bench &bench) {
    Screen form = bench.opening("Open the order screen", "Form11", {.MODO = 1});

    form.type("Text1", "399700");
    bench.step("Show an order", [&] { form.press(Qt::Key_Tab); });
    EXPECT_EQ(form.text("Text12"), "5");
    const QString plate = form.text("Text14");

    for (const QString &list : QStringList{"Combo2", "Combo5"}) {
        // The Q goes in untimed, so the step measures a single key: the one that turns the text
        // into QX.
        form.type(list, "Q");
        bench.step("A key in the name list " + list + ", without a hit", [&] { form.press(Qt::Key_X); });
        form.type(list, "");
        bench.step("A key in the name list " + list + ", with many", [&] { form.press(Qt::Key_A); });
        bench.step("Pick one of them", [&] { form.press(Qt::Key_Down).press(Qt::Key_Return); });
        auto *box = form.find<QComboBox>(list);
        bench.step("Drop the whole list down", [&] { box->showPopup(); });
        box->hidePopup();
        form.type(list, "");
    }

    form.click("Command3D2").type("Text14", plate);
    bench.step("Look a plate up", [&] { form.press(Qt::Key_Tab); });
    EXPECT_NE(form.text("Text16"), "");
    bench.step("Search orders by plate", [&] { form.click("Command3D7"); });
    form.type("Combo2", "SILVA").press(Qt::Key_Tab);
    bench.step("Search orders by a common name", [&] { form.click("Command3D4"); });
    EXPECT_TRUE(form.isVisible("MSFlexGrid1"));
    bench.step("Search orders by vehicle", [&] { form.click("Command3D34"); });
    bench.step("Search check lists", [&] { form.click("Command3D28"); });

    form.click("Command3D2").type("Text1", "399900").press(Qt::Key_Tab);
    form.type("Combo5", bench.value("SELECT NOME FROM PECAS WHERE IDLINHA = 29000"));
    bench.step("Look an item up by its name", [&] { form.press(Qt::Key_Tab); });
    // From here to the end of the group, questions are answered with no, also while the order is
    // closed and reopened.
    bench.answer = false;
    bench.step("Add an item", [&] { form.click("Command3D17"); });
    EXPECT_EQ(form.text("Text12"), "6");
    bench.step("Validate a budget", [&] { form.click("Command3D5"); });

    form.type("MaskEdBox5", "31012025").choose("Combo4", "DINHEIRO").type("Text8", "10").press(Qt::Key_Tab);
    bench.step("Close an order in ten instalments", [&] { form.click("Command3D6"); });
    // Calling the order up again makes the next check read the stored date, not the typed one:
    // 31012025 comes back as 31/01/2025.
    form.type("Text1", "399900").press(Qt::Key_Tab);
    EXPECT_EQ(form.text("MaskEdBox5"), "31/01/2025");
    bench.step("Reopen it", [&] { form.click("Command3D27"); });
    EXPECT_EQ(form.text("MaskEdBox5"), "");
});
