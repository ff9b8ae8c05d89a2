/*
 * Gives 2,000 closed orders one closing date, times the archiving of that month and counts them in
 * OSM.
 */
#include "measure.h"

static const Group archiving("archiving", [](Bench &bench) {
    bench.run("UPDATE OS SET FECHAMENTO = '2001-03-15' WHERE CODIGO IN "
              "(SELECT CODIGO FROM OS WHERE FECHAMENTO IS NOT NULL ORDER BY CODIGO LIMIT 2000)");
    Screen form = bench.opening("Open the archiving", "Form62");
    // March 2001, the month of the date set above.
    form.type("MaskEdBox1", "032001");
    bench.step(
        "Archive a month of 2,000 orders", [&] { form.click("Command3D1"); }, wholeTable);
    EXPECT_EQ(bench.value("SELECT count(*) FROM OSM WHERE FECHAMENTO = '2001-03-15'"), "2000");
});
