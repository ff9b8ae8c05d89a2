/*
 * Times a receipt for the closed order with the highest code and checks that CUPON holds a row
 * afterwards.
 */
#include "fiscal/receipt.h"
#include "measure.h"

static const Group receipt("receipt", [](Bench &bench) {
    const qint64 order = bench.value("SELECT max(CODIGO) FROM OS WHERE FECHAMENTO IS NOT NULL").toLongLong();
    bench.step("Hand a receipt over",
               [&] { handOverReceipt(*bench.brumela.BDGERAL, order, "0", InvoiceCustomer::Zero); });
    EXPECT_NE(bench.value("SELECT count(*) FROM CUPON"), "0");
});
