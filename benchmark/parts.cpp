/*
 * Times the work with parts: showing, printing, searching, withdrawing from stock and changing
 * prices. The NCM table is filled before the first window opens, because a later search counts on
 * those rows. Form9 stays open through the printing and searching, while the later windows are
 * opened for their own steps.
 */
#include "measure.h"

#include "platform/controls/grid.h"
#include "platform/controls/resultlist.h"

static const Group parts("parts", [](Bench &bench) {
    // About as many codes as the official table has, and as wordy.
    bench.brumela.BDFISCAL->execute(
        "WITH RECURSIVE N(I) AS (SELECT 1 UNION ALL SELECT I + 1 FROM N WHERE I < 15000) "
        "INSERT INTO NCM (CODIGO_NCM, DESCRICAO_NCM, TABELA) SELECT 10000000 + I, "
        "'Outras máquinas e aparelhos mecânicos com função própria, suas partes e acessórios, tipo ' || I, 0 "
        "FROM N");
    bench.opening("Open a part from an order", "Form9", {.MODO = 14, .CODPECA = "P25000"}).closeFrame();
    Screen form = bench.opening("Open the parts", "Form9");
    form.type("Text1", "P25000");
    bench.step("Show a part", [&] { form.enter("Text30"); });
    EXPECT_TRUE(form.isEnabled("Command3D17"));
    bench.printing("Print its sales", [&] { form.click("Command3D25"); });
    bench.printing("Print the parts by line", [&] { form.click("Command3D24"); });
    bench.printing("Print the parts beyond their limits", [&] { form.click("Command3D3"); });
    form.click("Command3D9").press(Qt::Key_Space);
    bench.printing("Print its shelf label", [&] { form.click("Command3D10"); });
    bench.step("Save it", [&] { form.click(Bench::button(form, "save")); });

    for (const QString piece : {"filtro", "a"}) {
        form.type("Text30", piece);
        // The search runs five times, so it must leave the box and the data fit for another run.
        bench.repeat("Search the parts for \"" + piece + '"', [&] { form.click("Command3D1"); });
        EXPECT_GT(form.find<Grid>("MSFlexGrid1")->rowCount(), 1000);
    }
    form.press(Qt::Key_Escape).type("Text45", "acessorios");
    bench.repeat("Search the NCM table", [&] { form.click("SSCommand1"); });
    // The inserted descriptions say "acessórios" and the typed text has no accent, so reaching
    // 15000 also shows that the search ignores accents.
    EXPECT_GE(form.find<ResultList>("List2")->count(), 15000);
    form.closeFrame();

    bench.opening("Open a part's attached files", "Form28", {.MODO = 1, .CODANEXO = "P25000"}).closeFrame();
    Screen withdrawal = bench.open("Form32");
    withdrawal.type("Text10", "P25001").type("Text1", "1");
    bench.step("Withdraw a part from the stock", [&] { withdrawal.click("Command3D2"); });
    // One piece is withdrawn and 6 must remain, so the workshop has to hold 7 of P25001 before
    // this step.
    EXPECT_EQ(bench.value("SELECT ESTOQUE FROM PECAS WHERE CODIGO = 'P25001'"), "6");
    withdrawal.closeFrame();

    // With one line and one price for every part, a single number checks the result: 100 raised by
    // 50 percent is 150, in 30000 rows. Steps that need the workshop's own prices must come before
    // this.
    bench.run("UPDATE PECAS SET CODLIN = 1, PRVENDA = 100");
    Screen prices = bench.open("Form26");
    prices.click("Option2").type("Combo4", bench.value("SELECT NOME FROM LINHA WHERE CODIGO = 1"));
    prices.click("Option4").type("MaskEdBox2", "50");
    bench.step(
        "Readjust all 30,000 prices", [&] { prices.click("Command3D2"); }, wholeTable);
    EXPECT_EQ(bench.value("SELECT count(*) FROM PECAS WHERE PRVENDA = 150"), "30000");
});
