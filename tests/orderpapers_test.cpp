/*
 * Prints the papers of order 7 and checks their text, both what must stand there and what must
 * not. Tests first change the rows of OS and ITEMOS to bring about their case, often through
 * close(), which turns the budget into a closed order, and then call expect() to print and
 * compare. Many of the UPDATE statements have no WHERE and so touch order 8 too, but no test
 * prints that order.
 */
#include "orders/papers.h"

#include "desk.h"
#include "platform/reports/report.h"

#include <gtest/gtest.h>

namespace
{

// Order 7, a budget after a crash, and order 8, which must not show on its papers.
class OrderPapers : public testing::Test
{
protected:
    OrderPapers()
    {
        desk.run("INSERT INTO REGISTRO (NOME, CNPJ, ENDERECO, NUMERO, BAIRRO, CIDADE, UF, CEP, FONE1) VALUES "
                 "('OFICINA MODELO LTDA', '11222333000181', 'AVENIDA BRASIL', '1000', 'CENTRO', 'CAMPINAS', "
                 "'SP', '13010100', '(19) 3333-4444')");
        desk.run("INSERT INTO CLIENTES (NOME, CPF, TELEFONE, ENDERECO, NUMERO, BAIRRO, CIDADE, UF) VALUES "
                 "('JOSÉ', '12ABC34501DE35', '(19) 99876-5432', 'RUA DAS FLORES', '12', 'VILA NOVA', "
                 "'CAMPINAS', 'SP')");
        // The total of 1700 fits the items below: parts 900 + 120 = 1020, services 300 + 400 =
        // 700, plus 30 in AGRAVO, less the discount of 50. Tests that expect no adjustment line
        // rely on this.
        desk.run(
            "INSERT INTO OS (CODIGO, COTACAO, CLIENTE, NOMECLIENTE, MECANICO, PLACA, VEICULO, ANOMOD, COR, "
            "KM, CHASSIS, PRISMA, ENTRADA, EAS, PREV, VIST, QUEIXA2, RESSALVAS, AGRAVO, VLRDESC, TOTAL) "
            "VALUES (7, '2026-03-02', 1, 'JOSÉ DA CONCEIÇÃO', 'MÁRIO ALVES', 'ABC1D23', 'COROLLA XEI 2.0', "
            "'2019/2020', 'PRATA', '84500', '9BRBD3HE0L0123456', '14', '2026-03-02', '08:30', "
            "'2026-03-20', '2026-03-04', 'BATIDA NA DIANTEIRA', 'RISCO NA PORTA', 30, 50, 1700)");
        desk.run("INSERT INTO OS (CODIGO, NOMECLIENTE) VALUES (8, 'OUTRO')");
        // Types S and T both count as services. FAROL has neither quantity nor price and must not
        // be printed at all.
        desk.run("INSERT INTO ITEMOS (CODIGO, ITEM, TIPO, CODDESC, DESCRICAO, QTD, VLRUNI, VLRTOT) VALUES "
                 "(7, 1, 'P', 'PC100', 'PARA-CHOQUE DIANTEIRO', 1, 900, 900), "
                 "(7, 2, 'S', 'S12', 'FUNILARIA', 2.5, 120, 300), (7, 3, 'X', ' ', 'FAROL', 0, 0, 0), "
                 "(7, 4, 'T', 'S40', 'PINTURA', 1, 400, 400), (7, 5, 'P', 'GR7', 'GRAMPO', 8, 15, 120), "
                 "(8, 1, 'P', 'V', 'VELA', 1, 9, 9)");
    }

    void expect(void (*print)(BRUMELA &, qint64), const QStringList &shown, const QStringList &hidden = {})
    {
        print(desk.brumela, 7);
        const QString paper = desk.printouts().join('\n');
        qsizetype at = 0;
        for (const QString &text : shown) {
            // Each search starts where the last text was found, so the texts must be listed in the
            // order of the paper. The position is not moved past the match, so listing a text
            // twice does not prove that it stands there twice.
            at = paper.indexOf(text, at);
            // On failure this leaves expect() but not the calling test, and the hidden texts then
            // go unchecked.
            ASSERT_GE(at, 0) << qPrintable(text + " lacks, or is out of order, in\n" + paper);
        }
        for (const QString &text : hidden + QStringList{"FAROL", "OUTRO", "VELA"})
            EXPECT_FALSE(paper.contains(text)) << qPrintable(text + " stands in\n" + paper);
    }

    void close()
    {
        // The customer owes the 1000 of FRANQUIA in two parts, 600 + 400, which leaves 1700 - 1000
        // = 700 to the insurer. VLR10 is filled although PARCELAS is 2, to show that amounts
        // beyond that count are not printed.
        desk.run(
            "UPDATE OS SET OS = '320267', ABERTURA = '2026-03-05', FECHAMENTO = '2026-03-19', FRANQUIA = "
            "1000, FORMA = 'CHEQUES', PARCELAS = 2, DAT1 = '2026-03-19', VLR1 = 600, BCO1 = '001', CHQ1 = "
            "'850123', DAT2 = '2026-04-19', VLR2 = 400, VLR10 = 1700 WHERE CODIGO = 7");
    }

    Desk desk;
};

} // namespace

// The user's name is half of his login.
TEST_F(OrderPapers, TheUserIsNamedByHisNumber)
{
    desk.run("UPDATE USUARIOS SET IDENT = 1234, NOME = 'SEGREDO'");
    desk.brumela.IDUSUARIO = 1234;
    for (const auto paper : {printOrder, printOrderWithoutPrices, printQuickOrder, printCounterSale})
        expect(paper, {"Emitido por 1234"}, {"SEGREDO"});
}

TEST_F(OrderPapers, ABudgetAddsUpToItsTotal)
{
    expect(printOrder,
           {"ORÇAMENTO DE EXECUÇÃO DE", "nº 7", "12.ABC.345/01DE-35", "ABC1D23",
            "FUNILARIA\t2,5\t120,00\t300,00", "PINTURA", "Serviços\t700,00", "PARA-CHOQUE", "GRAMPO",
            "Peças\t1.020,00", "Extras\t30,00", "Desconto\t-50,00", "R$ 1.700,00", "Autorizo"},
           {"Ajuste", "Franquia", "Parcela", "Forma"});
    // The items still add up to 1700, so the paper must explain the missing 50 in a line of its
    // own.
    desk.run("UPDATE OS SET TOTAL = 1650");
    expect(printOrder, {"Ajuste\t-50,00", "R$ 1.650,00"});
    desk.run("DELETE FROM ITEMOS WHERE CODIGO = 7");
    // Without items, a NULL total must print as zero and the lines for empty amounts must go.
    desk.run("UPDATE OS SET TOTAL = NULL, AGRAVO = NULL, VLRDESC = 0");
    expect(printOrder, {"BATIDA", "R$ 0,00"}, {"Subtotal", "Extras", "Desconto"});
}

TEST_F(OrderPapers, OnlyATotalThatWasTypedOverIsAdjusted)
{
    // Printed amounts must add up to the printed total. In the first row 139.90 - 6.995 = 132.905
    // prints as 132,91, so the discount shows as 6,99 and not 7,00. In the fourth, two items of
    // 10.005 print as 10,01 each, making 20,02 against 20,01; the exact sum equals the total, so
    // the cent is called Arredondamento. In the last row the exact sum is 20 and the total 20.01,
    // so the same cent is an Ajuste.
    const struct {
        double first, second, discount, total;
        const char *ending;
    } cases[] = {
        {100, 39.9, 6.995, 132.905, "139,90\nDesconto\t-6,99\n \tTOTAL   R$ 132,91"},
        {100, 39.9, 6.995, 132.91, "139,90\nDesconto\t-6,99\n \tTOTAL   R$ 132,91"},
        {100, 39.9, 6.995, 130, "139,90\nDesconto\t-7,00\nAjuste\t-2,90\n \tTOTAL   R$ 130,00"},
        {10.005, 10.005, 0, 20.01, "20,02\nArredondamento\t-0,01\n \tTOTAL   R$ 20,01"},
        {10.004, 10.004, 0.01, 19.998, "20,00\nDesconto\t-0,01\nArredondamento\t0,01\n \tTOTAL   R$ 20,00"},
        {10, 10, 0, 20.01, "20,00\nAjuste\t0,01\n \tTOTAL   R$ 20,01"},
    };
    desk.run("DELETE FROM ITEMOS WHERE TIPO <> 'P'");
    for (const auto &[first, second, discount, total, ending] : cases) {
        // Only items 1 and 5 of the order are left by now, so they take the first and the second
        // amount.
        desk.run("UPDATE ITEMOS SET VLRTOT = iif(ITEM = 1, ?, ?)", {first, second});
        desk.run("UPDATE OS SET AGRAVO = NULL, VLRDESC = ?, TOTAL = ?", {discount, total});
        expect(printOrder, {ending});
        expect(printCounterSale, {ending});
    }

    // The last row left VLRDESC at 0, so the history has to get its discount from the amounts:
    // 132,91 - 139,90 = -6,99.
    desk.run("UPDATE OS SET VLRPECAS = 139.9, TOTAL = 132.905");
    // Wrapped because the history is asked for by plate, while expect() passes an order number;
    // without a capture the lambda still converts to the plain function pointer.
    expect([](BRUMELA &brumela, qint64) { printPlateHistory(brumela, "ABC1D23"); },
           {"132,91", "descontos: -6,99"});
}

TEST_F(OrderPapers, AClosedOrderTellsWhoPaysWhatAlsoFromTheArchive)
{
    close();
    const QStringList shown = {"ORDEM DE SERVIÇOS",
                               "320267",
                               "GRAMPO",
                               "cliente\t1.000,00",
                               "seguradora\t700,00",
                               "1 de 2\tR$ 600,00",
                               "2 de 2\tR$ 400,00",
                               "19/04/2026"};
    expect(printOrder, shown, {"Parcela 10"});
    // Copying with SELECT * needs OSM and ITEMOSM to have the same columns in the same order as OS
    // and ITEMOS. Once the originals are deleted, the papers can come only from the archive.
    desk.run("INSERT INTO OSM SELECT * FROM OS");
    desk.run("INSERT INTO ITEMOSM SELECT * FROM ITEMOS");
    desk.run("DELETE FROM OS");
    desk.run("DELETE FROM ITEMOS");
    expect(printOrder, shown);
    expect(printProgress, {"Previsão Entrega\t20/03/2026", "Vistoria\t04/03/2026", "Acabamento"});
    expect(printOrderLabel, {"O.S. 320267", "ABC1D23", "JOSÉ"});
}

TEST_F(OrderPapers, ALongOrderNamesItselfOnEveryPage)
{
    close();
    for (int item = 6; item < 60; ++item)
        desk.run(
            "INSERT INTO ITEMOS (CODIGO, ITEM, TIPO, CODDESC, DESCRICAO, QTD, VLRUNI, VLRTOT) VALUES (7, ?, "
            "'P', '7891234567890', 'PARAFUSO SEXTAVADO DO SUPORTE DO MOTOR M10 X 45 MM', 1, 2, 2)",
            {item});
    // The 54 added parts cost 2 each, so 1700 + 108 = 1808 keeps the total in step with the items.
    desk.run("UPDATE OS SET TOTAL = 1808");
    // Built directly from the template, because the test needs the text of a single page. Pages
    // count from 0.
    const Report report(*desk.brumela.BDGERAL, readTemplate(desk.brumela.folder + "/EMITOS.RPT"), {},
                        equals("OS.CODIGO", 7));
    const QString last = report.text(report.pageCount() - 1);
    EXPECT_GT(report.pageCount(), 1);
    // The last page must carry at least one item and the column heading along with the total, not
    // the total alone.
    for (const char *text : {"320267", "Descrição", "PARAFUSO", "R$ 1.808,00", "Assinatura"})
        EXPECT_TRUE(last.contains(text)) << text;
    expect(printOrder, {"PARAFUSO"}, {"Assinatura"});
}

TEST_F(OrderPapers, OtherPapersLeaveOutPricesOrTheVehicle)
{
    close();
    // Quantities stay, so the check looks for ,00 and R$ rather than for every comma.
    expect(printOrderWithoutPrices, {"ORDEM DE SERVIÇOS", "FUNILARIA\t2,5", "GRAMPO\t8"}, {",00", "R$"});
    // One instalment for the whole 1700 and no FRANQUIA make this a plain sale to the customer,
    // with no vehicle to name.
    desk.run("UPDATE OS SET PLACA = NULL, VEICULO = NULL, FRANQUIA = 0, PARCELAS = 1, VLR1 = 1700");
    expect(printCounterSale, {"\tVENDA BALCÃO", "Vendedor", "R$ 1.700,00"}, {"Placa", "veículo"});
}
