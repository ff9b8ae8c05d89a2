#include "measure.h"

#include "orders/papers.h"

static const Group papers("order papers", [](Bench &bench) {
    BRUMELA &brumela = bench.brumela;
    const QString plate = bench.value("SELECT PLACA FROM OS WHERE CODIGO = 300004");
    bench.step("Print an order", [&] { printOrder(brumela, 300004); });
    bench.step("Print an archived order", [&] { printOrder(brumela, 100004); });
    bench.step("Print the history of a plate", [&] { printPlateHistory(brumela, plate); });
    bench.step("Print the 500 pending orders", [&] { printPendingOrders(brumela); }, 1000);
    EXPECT_EQ(bench.printouts().filter("Nenhum registro").size(), 0);
});
