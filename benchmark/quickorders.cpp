/*
 * Times a counter sale from the customer to the printout, mostly by function keys in one Form81.
 * F2 serves twice, first to begin the sale and later to close it, so the steps cannot change
 * places.
 */
#include "measure.h"

static const Group quickOrders("quickorders", [](Bench &bench) {
    bench.opening("Open the quick order", "Form82", {.MODO = 1}).closeFrame();
    Screen form = bench.opening("Open the counter sale", "Form81", {.MODO = 1});

    form.type("Combo2", bench.value("SELECT NOME FROM CLIENTES WHERE CODIGO = 49000"));
    bench.step("Look the customer up", [&] { form.press(Qt::Key_Tab); });
    form.type("Text3", "1").press(Qt::Key_Tab);
    bench.step("Begin a sale", [&] { form.press(Qt::Key_F2); });
    // Kept to prove later that F8 brings back this very sale.
    const QString code = form.text("Text1");

    form.type("Combo5", bench.value("SELECT NOME FROM PECAS WHERE IDLINHA = 29000"));
    bench.step("Look a part up by its name", [&] { form.press(Qt::Key_Tab); });
    bench.step("Add it", [&] { form.press(Qt::Key_F6); });
    // Unlike the name above, the code gets no Tab first, so this step times the lookup and the
    // adding together.
    form.type("Text10", bench.value("SELECT CODIGO FROM PECAS WHERE IDLINHA = 29001"));
    bench.step("Look a part up by its code and add it", [&] { form.press(Qt::Key_F6); });
    EXPECT_EQ(form.text("Text12"), "2");

    form.type("MaskEdBox6", "31012025").press(Qt::Key_Tab);
    bench.step("Close the sale", [&] { form.press(Qt::Key_F2); });
    bench.step("Show it again", [&] { form.press(Qt::Key_F8); });
    EXPECT_EQ(form.text("Text1"), code);
    // A filled MaskEdBox5 shows that the sale came back closed.
    EXPECT_NE(form.text("MaskEdBox5"), "");
    bench.printing("Print it", [&] { form.press(Qt::Key_F9); });
});
