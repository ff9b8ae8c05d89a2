/*
 * Times the plain registers with one loop over a table: show the last record, change and save it,
 * search, print, close. What a window lacks is left empty in its row, and the loop then skips that
 * part. Card interest, the purchases from a supplier and the customer window do not fit this
 * pattern and have steps of their own.
 */
#include "measure.h"

static const Group registers("registers", [](Bench &bench) {
    const struct {
        QString window, rows;
        QString nameBox = {}, piece = {}; // the box to search in, and what is typed there
        QStringList prints = {};          // the buttons that print
    } registers[] = {
        {"Form4", "customers", "Text2", "silva"},
        {"Form5", "suppliers", "Text2", "silva"},
        {"Form3", "services", "Text13", "troca"},
        {"Form6", "mechanics", "Text2", "a", {"Command3D14", "Command3D5"}},
        {"Form8", "salespeople", "Text2", "a", {"Command3D14"}},
        {"Form10", "insurers", "Text2", "a"},
        {"Form22", "agreements", "Text2", "a", {"Command3D14"}},
        {"Form12", "accounts"},
        {"Form91", "cost centres"},
        {"Form93", "part lines"},
    };
    for (const auto &[window, rows, nameBox, piece, prints] : registers) {
        Screen form = bench.open(window);
        // The button is found by its role, since the windows need not give it the same name.
        bench.step("Show the last of the " + rows, [&] { form.click(Bench::button(form, "last")); });
        EXPECT_TRUE(form.isEnabled(Bench::button(form, "delete")));
        // Windows without a search box, such as Form12, are changed through Text2 instead.
        const QString changed = nameBox.isEmpty() ? "Text2" : nameBox;
        // The added 1 makes the record differ from the stored one, so that the save has something
        // to write.
        form.type(changed, form.text(changed) + '1');
        const qint64 before = bench.brumela.BDGERAL->revision();
        bench.step("Save it", [&] { form.click(Bench::button(form, "save")); });
        // The revision must have grown; otherwise the step would have timed a save that wrote
        // nothing.
        EXPECT_GT(bench.brumela.BDGERAL->revision(), before);
        if (!nameBox.isEmpty()) {
            form.type(nameBox, piece);
            bench.step("Search them for \"" + piece + '"', [&] { form.click("Command3D15"); });
            EXPECT_TRUE(form.isVisible("List1"));
        }
        for (const QString &button : prints)
            bench.printing("Print them, " + button, [&] { form.click(button); });
        form.closeFrame();
    }

    Screen interest = bench.open("Form37");
    bench.step("Show the last card interest", [&] { interest.click(Bench::button(interest, "last")); });
    interest.closeFrame();

    Screen supplier = bench.open("Form5");
    // Brings up a supplier, untimed, for the printout to work on.
    supplier.click(Bench::button(supplier, "first"));
    bench.printing("Print the purchases from a supplier", [&] { supplier.click("Command3D12"); });
});

static const Group customers("registers: a customer", [](Bench &bench) {
    // The handover carries the customer's code, so the window must open with customer 30 already
    // shown, and the three printouts are about him.
    Screen form = bench.opening("Open a customer from an order", "Form4", {.MODO = 555, .CODSEL = "30"});
    EXPECT_EQ(form.text("Text1"), "30");
    bench.printing("Print his payments", [&] { form.click("Command3D1"); });
    bench.printing("Print his services", [&] { form.click("Command3D12"); });
    bench.printing("Print his maintenance", [&] { form.click("Command3D2"); });
    form.closeFrame();

    form = bench.open("Form4");
    form.type("Text1", "49000");
    // The button that searches by name in the loop above finds a customer by code when Text1 is
    // filled.
    bench.step("Show a customer by his code", [&] { form.click("Command3D15"); });
    EXPECT_NE(form.text("Text2"), "");
});
