/*
 * Times the period reports, which share the dialog Form29 and differ by the mode handed to it.
 * Each row of the table gets a fresh dialog, and a row that names only its title and mode covers
 * one month with the usual aim.
 */
#include "measure.h"

static const Group periods("periods", [](Bench &bench) {
    const struct {
        const char *step;
        int mode;
        int months = 1;
        double aim = unnoticed;
    } reports[] = {
        {"A month's payables paid", 40},
        {"A month's receivables received", 401},
        {"A month's card interest", 299},
        {"A month's orders", 342},
        {"A month's items", 341},
        {"A month's commissions, both lists", 347, 1, 2 * unnoticed},
        {"A year's ABC curve of parts", 100, 12, 1000},
        {"A year's ABC curve of services", 101, 12, 1000},
    };
    const QDate last = QDate::currentDate();
    for (const auto &report : reports) {
        Screen dialog = bench.open("Form29", {.MODO = report.mode});
        // The period includes both ends: with 15 March as the last day, one month begins on 16
        // February.
        dialog.type("MaskEdBox1", last.addMonths(-report.months).addDays(1).toString("ddMMyyyy"));
        dialog.type("MaskEdBox2", last.toString("ddMMyyyy"));
        bench.step(
            report.step, [&] { dialog.click("Command3D2"); }, report.aim);
        const QString papers = bench.printouts().join('\n');
        // A report without records would be quick for the wrong reason, so it fails the group.
        EXPECT_FALSE(papers.isEmpty() || papers.contains("Nenhum registro"));
        dialog.closeFrame();
    }
});
