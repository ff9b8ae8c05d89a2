// Times each window and each report that the menus and the toolbar offer, once. The list comes from menu.cpp.

#include "measure.h"

#include "common/modes.h"

#include <QAction>
#include <QScopedValueRollback>

#include <future>
#include <set>
#include <thread>

namespace
{

// Joins the menus' items with the toolbar's and drops repeated actions. Two items are the same
// when window, mode and list all agree; the menu's are added first, so its name and caption win
// over the toolbar's.
QList<MenuItem> everythingOffered()
{
    QList<MenuItem> items = menuItems();
    for (const Tool &tool : tools())
        items.append({0, tool.name, tool.caption, {}, tool.action});
    std::set<std::tuple<QString, int, QString>> seen;
    // emplace() reports whether the key was new, so the first item with a key stays and later ones
    // go.
    items.removeIf([&](const MenuItem &item) {
        return !seen.emplace(item.action.window, item.action.mode, item.action.list).second;
    });
    return items;
}

// Day, month and year without separators, as the masked boxes are typed: 5 March 2024 becomes
// 05032024.
QString typed(const QDate &day)
{
    return day.toString("ddMMyyyy");
}

// Returns the dialog open and filled in, but not started, so that the caller can time the button
// alone. Form23 takes a single month, the previous one, and ignores `months`.
Screen dialogFor(Bench &bench, const QString &window, const Handover &given, int months = 1)
{
    const QDate today = QDate::currentDate();
    Screen dialog = bench.open(window, given);
    if (window == "Form23")
        return dialog.type("MaskEdBox1", today.addMonths(-1).toString("MMyyyy"));
    // Nothing is overdue in this workshop, so what is open lies in the days to come.
    const QDate last = today.addDays(5);
    // The day after the same date `months` earlier, so that the period holds whole months without
    // a day too many. On 10 June 2024 the last day is 15 June and the first 16 May, or 16 June
    // 2023 for 12 months.
    return dialog.type("MaskEdBox1", typed(last.addMonths(-months).addDays(1)))
        .type("MaskEdBox2", typed(last));
}

// Filling in the dialog stays outside the timing. The dialog is closed afterwards, so the next
// report starts without it.
void printPeriod(Bench &bench, const QString &name, const QString &window, const Handover &given,
                 int months = 1, double aim = unnoticed)
{
    Screen dialog = dialogFor(bench, window, given, months);
    bench.printing(
        name, [&] { dialog.click("Command3D2"); }, aim);
    dialog.closeFrame();
}

const Group windows("menus: windows", [](Bench &bench) {
    Window *second = nullptr;
    // A second main window beside the one that the bench already holds, so the loading of fonts
    // isn't counted here.
    bench.step("Open the main window", [&] { (second = new Form2(bench.brumela))->show(); });
    delete second;
    // Form29 serves many modes, so it is left out of the loop and opened once below for all of
    // them.
    for (const MenuItem &item : everythingOffered())
        if (const Action &action = item.action; !action.window.isEmpty() && action.window != "Form29")
            bench.opening(item.caption, action.window, {.MODO = action.mode}).closeFrame();
    bench.opening("The dialog of a period", "Form29", {.MODO = 23}).closeFrame();
    bench.step("Mark the active and inactive parts", [&] { bench.mainWindow->updateParts(); });
    bench.printing("What happens today", [&] { bench.mainWindow->remind(); });
});

const Group lists("menus: lists", [](Bench &bench) {
    // Lists have no dialog: triggering the main window's own action, found by the item's name,
    // prints at once.
    for (const MenuItem &item : everythingOffered())
        if (!item.action.list.isEmpty())
            bench.printing(item.caption,
                           [&] { bench.mainWindow->findChild<QAction *>(item.name)->trigger(); });
});

const Group periods("menus: reports of a month", [](Bench &bench) {
    for (const MenuItem &item : everythingOffered()) {
        const Action &action = item.action;
        // The export for the state is timed below by step(), without printing()'s demand that
        // something was printed.
        if (action.window == "Form23" || (action.window == "Form29" && action.mode != OfPeriod::stateExport))
            printPeriod(bench, item.caption, action.window, {.MODO = action.mode});
    }
    printPeriod(bench, "A mechanic's attendances", "Form23", {.MODO = 34, .CODMECREL = "3"});
    printPeriod(bench, "Pending entries by payment form", "Form29", {.MODO = 1414});
    printPeriod(bench, "A creditor's entries of a year", "Form29", {.MODO = 1514, .CODCREDREL = "250"}, 12);
    printPeriod(bench, "A year's ABC curve of parts", "Form29", {.MODO = 100}, 12, wholeTable);
    printPeriod(bench, "A year's ABC curve of services", "Form29", {.MODO = 101}, 12, wholeTable);

    Screen dialog = dialogFor(bench, "Form29", {.MODO = OfPeriod::stateExport});
    bench.step("Export a month's invoices for the state", [&] { dialog.click("Command3D2"); });
});

// Reports of ten years take the most memory, and keep the other desks waiting longest.
const Group longest("menus: reports of ten years", [](Bench &bench) {
    // 120 months reach back ten years. The aim is the time that a save at another desk will wait,
    // not what a user would leave unnoticed.
    for (const MenuItem &item : everythingOffered())
        if (item.action.window == "Form29" && item.action.mode != OfPeriod::stateExport)
            printPeriod(bench, item.caption, "Form29", {.MODO = item.action.mode}, 120, patienceOfASave);

    // The other desk is a thread here, which must not touch the cursor.
    const QScopedValueRollback quiet(Database::whileWaiting, {});
    Screen dialog = dialogFor(bench, "Form29", {.MODO = 346}, 120);
    // Needs std::launch::async: a deferred task would run only at get(), after the print. It opens
    // its own connection in its own thread and waits 100 ms, so that the print below is under way
    // when it tries to store its row.
    auto waited = std::async(std::launch::async, [file = bench.brumela.BDGERAL->file()] {
        Database other(file);
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        return milliseconds([&] { other.execute("INSERT INTO CUSTOS (XCONTA) VALUES ('PINTURA')"); });
    });
    dialog.click("Command3D2");
    // get() waits until the insert is through and throws here what the thread threw.
    bench.report("A save at another desk during the longest print", waited.get(), patienceOfASave);
});

} // namespace
