/*
 * Times maintenance plans, check lists, warranties, contracts and the schedule, each in a group of
 * its own. The plans group first replaces the contents of MANUT with one row for each customer,
 * and its later steps and checks rest on those made-up values. The other groups search what the
 * workshop holds and, for check lists and the schedule, also save a new record and count the rows.
 */
#include "measure.h"

#include "platform/controls/grid.h"
#include "platform/controls/resultlist.h"
#include "vehiclecare/duelist.h"
#include "vehiclecare/planitems.h"

#include <QCalendarWidget>

static const Group plans("vehiclecare: plans", [](Bench &bench) {
    // A larger fleet than the workshop's, with every item planned.
    QStringList columns, days;
    // Both lists grow in step: an item adds its two columns to one and the two matching values to
    // the other, so the INSERT below stays aligned.
    for (const PlanItem &item : planItems()) {
        columns += {item.kmColumn(), item.dateColumn()};
        // Spreads the dates from 700 days ahead to 2949 days back. For customer 25000 and the
        // first item, 25000 % 3650 is 3100, which gives 700 - 3100, or 2400 days ago. The shift of
        // 30 per item keeps the items of a vehicle on different days. With consecutive codes, an
        // item falls due on a given day for about 50000 / 3650, or 13 to 14 vehicles.
        days.append(
            QString("60000, date('now', (700 - (CODIGO + %1) % 3650) || ' days')").arg(days.size() * 30));
    }
    bench.run("DELETE FROM MANUT");
    // The plate is AA and the customer's code, which is how the steps below know that AA25000 and
    // AA40000 exist.
    bench.run("INSERT INTO MANUT (PLACA, CLIENTE, FONE, KMMEDIA, " + columns.join(", ") +
              ") SELECT 'AA' || CODIGO, NOME, '3222-1000', 1000, " + days.join(", ") + " FROM CLIENTES");
    EXPECT_GE(bench.value("SELECT count(*) FROM MANUT").toInt(), 50000);
    const QDate today = QDate::currentDate();
    bench.repeat("List the day's maintenance of 50,000 vehicles",
                 [&] { listMaintenanceDue(*bench.brumela.BDGERAL, today, today); });
    EXPECT_GT(bench.value("SELECT count(*) FROM TMPETI").toInt(), 100);

    bench.opening("Open an order's plan", "Form24", {.PLACAMP = "AA25000"}).closeFrame();
    Screen form = bench.opening("Open the plans", "Form33");
    form.type("Text14", "AA40000");
    bench.step("Find a plan by its plate", [&] { form.enter("Text16"); });
    // The 60000 is the value that the INSERT gave to every item.
    EXPECT_EQ(form.text("Text4"), "60000");
    bench.step("Save it", [&] { form.click(Bench::button(form, "save")); });
});

static const Group checkLists("vehiclecare: check lists", [](Bench &bench) {
    Screen form = bench.opening("Open an order's check list", "Form25", {.MODO = 338, .CODSEL = "25000"});
    EXPECT_EQ(form.text("Text42"), "25000");
    form.type("Text22", "maria de souza");
    bench.step("Search by a customer's name", [&] { form.click("Picture1"); });
    EXPECT_TRUE(form.isVisible("MSFlexGrid1"));
    form.type("Text23", "gol");
    bench.step("Search by a common vehicle", [&] { form.click("Picture2"); });
    EXPECT_TRUE(form.isVisible("MSFlexGrid1"));
    bench.printing("Print one", [&] { form.click("Command3D14"); });
    // Clearing first makes the save store a new check list instead of changing the one found by
    // the search.
    form.click(Bench::button(form, "clear"))
        .type("Text22", "ANA")
        .type("Text23", "GOL 1.6")
        .type("Text40", "AAA1111");
    bench.step("Save one", [&] { form.click(Bench::button(form, "save")); });
    // Exactly one row may match, so the workshop itself must hold no check list for GOL 1.6. CHECK
    // is an SQL keyword and needs the quotes.
    EXPECT_EQ(bench.value("SELECT count(*) FROM \"CHECK\" WHERE VEICULO = 'GOL 1.6'"), "1");
});

static const Group coverages("vehiclecare: warranties and contracts", [](Bench &bench) {
    for (const auto &[window, rows] :
         {std::pair<QString, QString>("Form18", "warranties"), {"Form19", "contracts"}}) {
        Screen form = bench.opening("Open the " + rows, window);
        form.type("Combo2", "silva");
        bench.step("List the " + rows + " of a common name", [&] { form.click("Command3D15"); });
        EXPECT_GT(form.find<ResultList>("List1")->count(), 10);
        // Takes the tenth entry of the list, which is why the line above wants more than 10.
        form.type("Text12", form.find<ResultList>("List1")->text(9));
        bench.step("Find one by its number", [&] { form.enter("Text8"); });
        // The number box is locked once a record is shown, so this tells that the search found
        // one.
        EXPECT_FALSE(form.isEnabled("Text12"));
        if (window == "Form18") {
            bench.printing("Print its certificate", [&] { form.click("Command3D2"); });
            bench.printing("Print those of its customer", [&] { form.click("Command3D1"); });
        }
        bench.printing("Print all " + rows, [&] { form.click("Command3D14"); });
        form.closeFrame();
    }
});

static const Group schedule("vehiclecare: schedule", [](Bench &bench) {
    Screen form = bench.opening("Open the schedule", "Form34");
    bench.step("Pick a day", [&] {
        // Set on the calendar itself: Qt reports a changed selection from code just as it does for
        // a click. Five years back lies well within the ten years of data.
        form.find<QCalendarWidget>("Calendar1")->setSelectedDate(QDate::currentDate().addYears(-5));
    });
    EXPECT_GT(form.find<Grid>("MSFlexGrid1")->rowCount(), 0);

    form.type("Combo2", bench.value("SELECT NOME FROM CLIENTES WHERE CODIGO = 49000"));
    form.type("MaskEdBox1", "07052024").type("MaskEdBox2", "09052024").type("Text16", "GOL");
    form.type("Text14", "AAA1111").type("Text7", "TROCAR A EMBREAGEM");
    bench.step("Schedule a job", [&] { form.click(Bench::button(form, "save")); });
    // The workshop starts with 50000 entries, so one more shows that the job was stored.
    EXPECT_EQ(bench.brumela.BDAGENDA->value("SELECT count(*) FROM AGENDA"), 50001);
});
