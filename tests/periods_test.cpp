/*
 * Checks the figures on the papers of May 2024, and the state export, against sums worked out by
 * hand. Periods seeds finished rows by SQL and prints through Form29 for a period or Form23 for a
 * month. SmallMonth lets OrderBook and the purchasing, order and ledger windows write a month, so
 * the same papers are also held against what the program itself stores. Rows that do not belong on
 * a paper carry the name FORA, which expectOnPaper forbids. Expected cells are parted by tabs and
 * numbers have a decimal comma.
 */
#include "desk.h"
#include "orders/rules/lifecycle.h"
#include "platform/database/recordset.h"
#include "refusals.h"

#include <gtest/gtest.h>

namespace
{

// The papers of May 2024.
class Periods : public testing::Test
{
protected:
    void run(std::initializer_list<const char *> statements)
    {
        for (const char *statement : statements)
            desk.run(statement);
    }

    // The mode picks the paper and party is the code of one creditor or customer, which only some
    // modes heed. Nothing is checked here: after a refusal the list is empty and the message waits
    // for the caller to read it.
    QStringList printPeriod(int mode, const QString &party = {})
    {
        Screen form = desk.open("Form29", {.MODO = mode, .CODCREDREL = party});
        form.type("MaskEdBox1", "01052024").type("MaskEdBox2", "31052024").click("Command3D2");
        form.click("Command3D3");
        return desk.printouts();
    }

    QString printMonth(const Handover &given)
    {
        desk.open("Form23", given).type("MaskEdBox1", "052024").click("Command3D2").click("Command3D3");
        return desk.printouts().join('\n');
    }

    // The columns of a table's rows, with | between columns, ; between rows and ~ for Null.
    QString rows(const QString &columns, const QString &table)
    {
        // For "A B" this gives ifnull(A, '~') || '|' || ifnull(B, '~'). Without the ifnull a
        // single Null would make the whole row Null, and group_concat would silently skip it. The
        // columns are split at blanks, so an expression containing a blank cannot be passed.
        const QString row = "ifnull(" + columns.split(' ').join(", '~') || '|' || ifnull(") + ", '~')";
        return desk.value("SELECT group_concat(" + row + ", ';') FROM " + table);
    }

    // Orders as the order windows leave them. 1 and 2 are closed on the first and the last day, 2 as a
    // budget; 3 is a counter sale, 4 a budget still, 5 and 6 lie just outside the month.
    void addOrders()
    {
        // The items of order 1 come to 200 + 90 + 100 + 50 = 440 against a total of 400, a
        // discount of 40. Its first item still carries the mechanic's old name, and both mechanics
        // now have the same one, so only the code tells them apart. TER marks outside work with
        // 'S' alone; Null, blank and 'N' all mean none. The last statement gives orders 4 to 6 an
        // item of 999 each, which would stand out in any sum.
        run({"INSERT INTO MECANICO (CODIGO, NOME, CSS, CSSP) VALUES (1, 'JOSÉ SOUZA', 30, 5), (2, 'JOSÉ "
             "SOUZA', "
             "40, NULL)",
             "INSERT INTO OS (CODIGO, OS, TIPO, NOMECLIENTE, FECHAMENTO, VLRMAO, VLRPECAS, TOTAL, FORMA) "
             "VALUES "
             "(1, '520241', NULL, 'ANA', '2024-05-01', 350, 90, 400, 'C.CRÉDITO'), "
             "(2, NULL, NULL, 'BIA', '2024-05-31', 133.35, 0, 133.35, 'DINHEIRO'), "
             "(3, '520243', 'VENDA BALCÃO', 'CAIO', '2024-05-10', 0, 70, 70, 'DINHEIRO'), "
             "(4, NULL, NULL, 'FORA', NULL, 999, 0, 999, NULL), "
             "(5, '420245', 'VENDA BALCÃO', 'FORA', '2024-04-30', 999, 0, 999, 'DINHEIRO'), "
             "(6, '520246', 'VENDA BALCÃO', 'FORA', '2024-06-01', 999, 0, 999, 'DINHEIRO')",
             "INSERT INTO ITEMOS (CODIGO, ITEM, TIPO, CODDESC, DESCRICAO, QTD, VLRTOT, COMISS, CODMEC, "
             "NOMMEC, TER) "
             "VALUES (1, 1, 'S', 'S1', 'FREIOS', 2, 200, 10, 1, 'JOSE SOUSA', NULL), "
             "(1, 2, 'P', 'P1', 'VELA', 3, 90, 2, 1, 'JOSÉ SOUZA', ' '), "
             "(1, 3, 'S', 'S2', 'RETÍFICA', 1, 100, 0, 1, 'JOSÉ SOUZA', 'S'), "
             "(1, 4, 'T', ' ', 'GUINCHO', 1, 50, 0, 1, 'JOSÉ SOUZA', ' '), "
             "(1, 5, 'X', ' ', 'FORA', 0, 0, 10, 0, ' ', ' '), "
             "(2, 1, 'S', 'S1', 'FREIOS', 1, 133.35, 10, 2, 'JOSÉ SOUZA', 'N'), "
             "(3, 1, 'P', 'P1', 'VELA', 1, 30, NULL, 0, ' ', NULL), "
             "(3, 2, 'P', 'P2', 'ÓLEO', 1, 40, NULL, 0, ' ', NULL)",
             "INSERT INTO ITEMOS (CODIGO, ITEM, TIPO, CODDESC, DESCRICAO, QTD, VLRTOT, COMISS, CODMEC) "
             "SELECT CODIGO, 1, 'S', 'S9', 'FORA', 9, 999, 10, 1 FROM OS WHERE CODIGO > 3"});
    }

    Desk desk;
};

// Rows that the templates must pass over are named FORA.
void expectOnPaper(const QString &paper, const QStringList &lines)
{
    // A line is sought as a piece of the whole paper, so neither its place nor the order of the
    // lines is tested.
    for (const QString &line : lines)
        EXPECT_TRUE(paper.contains(line)) << qPrintable(line) << "\nis not in\n" << qPrintable(paper);
    EXPECT_FALSE(paper.contains("FORA")) << qPrintable(paper);
}

// A month that the order rules, the purchasing and the ledger write themselves. Only the registers are given.
class SmallMonth : public Periods
{
protected:
    // The codes follow the order of insertion, and the steps below rely on them: ANA, BIA and DORA
    // are customers 1 to 3, PEÇAS SUL is supplier 1 and the two mechanics are 1 and 2.
    SmallMonth()
    {
        run({"INSERT INTO CLIENTES (NOME, TELEFONE) VALUES ('ANA', '1111'), ('BIA', '2222'), ('DORA', NULL)",
             "INSERT INTO CREDOR (NOME, FAB, TELEFONE) VALUES ('PEÇAS SUL', 'S', '3333'), ('SOL', 'N', "
             "'4444')",
             "INSERT INTO MECANICO (NOME, CSS, CSSP) VALUES ('JOSÉ', 30, 5), ('JOSÉ', 40, 0)",
             "INSERT INTO PECAS (CODIGO, NOME, PRCUSTO) VALUES ('P1', 'VELA', 12.5)",
             "INSERT INTO JUROS (FORMA, PAR1, PAR2, PAR3) VALUES ('C.CRÉDITO', 2, 3, 4)",
             "INSERT INTO XANCOS (XCONTA) VALUES ('CAIXA')", "INSERT INTO CUSTOS VALUES (1, 'ALUGUEL')"});
        // The order of these calls is fixed. Orders are numbered as they are created, 1 and 2
        // here, 3 and 4 in sell(), and the ledger can only pay what the steps before it have
        // entered.
        repair();
        sell();
        workOutsideTheMonth();
        buy();
        keepTheLedger();
        // Renamed after all orders are written: they hold JOSÉ, while the papers must show the
        // register's JOSÉ SOUZA.
        run({"UPDATE MECANICO SET NOME = 'JOSÉ SOUZA'"});
    }

    QString printCashFlow(const QString &window, int mode, const QString &code)
    {
        Screen form = desk.open(window, {.MODO = mode});
        // Form35 takes a whole day and Form56 a month, and the code goes into a different box. The
        // paper of Form35 still covers all of May, not just the 15th.
        if (window == "Form35")
            form.type("Text1", code).type("MaskEdBox1", "15052024").click("Command3D2");
        else
            form.type("Text3", code).type("MaskEdBox1", "052024").click("Command3D1");
        form.closeFrame();
        return desk.printouts().join('\n');
    }

    QString printList(const QString &name)
    {
        desk.brumela.report(name).print();
        return desk.printouts().join('\n');
    }

private:
    static OrderBook::Boxes boxes(const QVariantMap &values = {})
    {
        // The values are captured by copy because the returned function runs after the argument
        // has gone. Called without values, it leaves the row untouched.
        return [values](Recordset &row) {
            for (const auto &[column, value] : values.asKeyValueRange())
                row.set(column, value);
        };
    }

    static OrderLine line(const QString &kind, const QString &code, const QString &name, double quantity,
                          double price, const QString &mechanic = {}, double commission = 0)
    {
        return {.TIPO = kind,
                .CODDESC = code,
                .DESCRICAO = name,
                .QTD = quantity,
                .VLRUNI = price,
                .COMISS = commission,
                .CODMEC = mechanic,
                .NOMMEC = mechanic.isEmpty() ? "" : "JOSÉ"};
    }

    OrderBook book(const OrderProfile &profile = serviceOrderProfile())
    {
        return {*desk.brumela.BDGERAL, *desk.brumela.BDFISCAL, profile};
    }

    // Returns the order's CODIGO, which the later steps use to find it. The lines are added one at
    // a time, each in a change of its own, as at the screen.
    qint64 create(OrderBook book, const QVariantMap &header, const QList<OrderLine> &lines)
    {
        const qint64 order = book.create(boxes(header));
        for (const OrderLine &line : lines)
            book.changeLines(order, boxes(), [&](OrderLines &stored) { stored.add(line); });
        return order;
    }

    void close(OrderBook book, qint64 order, const QString &form, const QDate &day)
    {
        Recordset row(*desk.brumela.BDGERAL, "OS");
        row.moveTo(order);
        // The bill is read from the row just moved to, so it holds the totals that the stored
        // lines produced; only the form of payment is set by hand.
        OrderBill bill = OrderBill::of(row);
        bill.form = form;
        book.close(order, boxes(), bill, day);
    }

    // Closes an order by card, on the order screen, which looks the rate up.
    void closeOnScreen(qint64 order, const QString &day, const QString &count, const QString &box,
                       const QString &amount)
    {
        // The box decides what the amount means: 40 in MaskEdBox39 is the discount of order 1, 200
        // in MaskEdBox58 is BIA's own share of order 2. The other 433,35 of her 633,35 then falls
        // to the insurer.
        Screen form = desk.open("Form11", {.MODO = 1});
        form.type("Text1", QString::number(order))
            .press(Qt::Key_Tab)
            .type("MaskEdBox5", day)
            .type(box, amount);
        form.choose("Combo4", QString("C.CRÉDITO")).type("Text8", count).click("Command3D6").closeFrame();
    }

    // 1: 440 less a discount of 40, in three. 2: 633,35, never validated; the customer's 200 in two.
    void repair()
    {
        const auto header = [](int customer, const QString &name, int mechanic) {
            return QVariantMap{{"CLIENTE", customer}, {"NOMECLIENTE", name},
                               {"CODMEC", mechanic},  {"MECANICO", QString("JOSÉ")},
                               {"PLACA", "ABC1D23"},  {"VEICULO", "GOL"},
                               {"KM", "9"},           {"QUEIXA2", "FREIOS"}};
        };
        OrderLine outsourced = line("S", "S2", "RETÍFICA", 1, 100, "1");
        outsourced.TER = "S";
        const qint64 first = create(
            book(), header(1, "ANA", 1),
            {line("S", "S1", "FREIOS", 2, 100, "1", 10), line("P", "P1", "VELA", 3, 30, "1", 2), outsourced,
             line("T", {}, "GUINCHO", 1, 50, "1"), line("S", "S9", "FORA", 1, 999, "1", 10)});
        // Item 5 is the S9 line of 999. Once excluded it must count nowhere, which leaves 200 + 90
        // + 100 + 50 = 440.
        book().changeLines(first, boxes(), [](OrderLines &lines) { lines.exclude(5, "FORA"); });
        book().validate(first, boxes());
        book().save(first, boxes({{"ABERTURA", QDate(2024, 5, 1)}}));
        closeOnScreen(first, "01052024", "3", "MaskEdBox39", "40");

        // 1,5 x 88,90 = 133,35 of labour and 500 for the part make 633,35. As it is never
        // validated, the order counts as a budget on the papers although it is closed.
        const qint64 second =
            create(book(), header(2, "BIA", 2),
                   {line("S", "S1", "FREIOS", 1.5, 88.9, "2", 10), line("P", "P3", "FAROL", 1, 500, "2")});
        closeOnScreen(second, "31052024", "2", "MaskEdBox58", "200");
    }

    // 3: 70 over the counter, to somebody who is not registered. 4: a quick order, reopened to come to 110.
    void sell()
    {
        QVariantMap header = {
            {"NOMECLIENTE", "CAIO"}, {"CODMEC", 1}, {"MECANICO", "VERA"}, {"ABERTURA", QDate(2024, 5, 10)}};
        const OrderBook counter = book(counterSaleProfile());
        close(counter,
              create(counter, header, {line("P", "P1", "VELA", 1, 30), line("P", "P2", "ÓLEO", 2.5, 16)}),
              "DINHEIRO", {2024, 5, 10});

        // Inserting a map replaces the keys already there, so DORA takes CAIO's place while the
        // salesperson and the opening day stay.
        header.insert({{"CLIENTE", 3}, {"NOMECLIENTE", "DORA"}});
        OrderBook quick = book(quickOrderProfile());
        const qint64 order = create(quick, header, {line("S", "S3", "TROCA", 1, 80, "1", 5)});
        close(quick, order, "DINHEIRO", {2024, 5, 15});
        // The first closing, 80 in cash, must be undone completely. What counts is the second: 80
        // + 30 = 110 by card on the 20th.
        quick.reopen(order, false);
        quick.changeLines(order, boxes(),
                          [](OrderLines &lines) { lines.add(line("P", "P1", "VELA", 1, 30)); });
        close(quick, order, "C.CRÉDITO", {2024, 5, 20});
    }

    // Orders of 999 each: closed the day before, closed the day after, reopened, and a budget.
    void workOutsideTheMonth()
    {
        // Each call makes a further order. The two closed ones leave 999 each to be received,
        // outside May; the reopened one and the budget remain as open orders.
        const auto order = [this] {
            return create(book(), {{"NOMECLIENTE", "FORA"}}, {line("S", "S9", "FORA", 1, 999, "1", 10)});
        };
        close(book(), order(), "CARNET", {2024, 4, 30});
        close(book(), order(), "CARNET", {2024, 6, 1});
        const qint64 reopened = order();
        book().validate(reopened, boxes());
        close(book(), reopened, "CARNET", {2024, 5, 15});
        book().reopen(reopened, false);
        order();
    }

    // A purchase of 200, due on 10/05, 30/05 and 09/07.
    void buy()
    {
        Screen form = desk.open("Form17");
        form.type("Text17", "P1").type("Text3", "NF 77").type("MaskEdBox1", "25042024");
        form.choose("Combo2", QString("PEÇAS SUL"))
            .type("MaskEdBox3", "02052024")
            .type("MaskEdBox4", "10052024");
        // 20 and 60 are days after the first due date of 10/05, giving 30/05 and 09/07. Sixteen
        // pieces at the cost price of 12,50 make the 200. Split in three, that is 66,66 twice,
        // with the odd cents in the last instalment, 66,68.
        form.type("Text10", "20").type("Text11", "60").type("Text12", "P1").click("Command3D1");
        form.type("Text23", "16").click("Command3D22").closeFrame();
    }

    // Three months' rent of 1000, and the payments.
    void keepTheLedger()
    {
        // Throws away what the earlier steps have said, so that the count below covers the ledger
        // alone.
        desk.messages();
        Screen form = desk.open("Form13");
        form.type("Text10", "D")
            .type("Text11", "P")
            .type("Text12", "1")
            .type("Text18", "2")
            .type("Text3", "ALUGUEL");
        form.type("MaskEdBox1", "05052024")
            .type("Text7", "1")
            .type("Text17", "900")
            .type("MaskEdBox15", "1000");
        // The entry is saved and then repeated twice more, which makes three of 1000. The papers
        // count the 1000, not the 900.
        form.click("Command3D28")
            .click("Command3D27")
            .click("Command3D10")
            .type("Text2", "2")
            .click("Command3D12");
        EXPECT_EQ(desk.messages().size(), 2);

        // The number is given by the program during validation or closing, so it has to be read
        // back before the entry can be sought by its invoice.
        const auto number = [this](int order) {
            return desk.value("SELECT OS FROM OS WHERE CODIGO = ?", {order});
        };
        const std::pair<QString, QString> payments[] = {{number(1), "01052024"},
                                                        {"ALUGUEL", "05052024"},
                                                        {number(3), "10052024"},
                                                        {"NF 77", "31052024"},
                                                        {number(4), "01062024"}};
        // Each round settles one instalment of the invoice. Inside May that makes 133,33 + 70
        // received and 1000 + 66,66 paid; the 110 of order 4 is received on 01/06 and must stay
        // out of May's receipts.
        for (const auto &[invoice, day] : payments) {
            form.type("Text3", invoice).type("MaskEdBox2", day).click("Command3D28");
            EXPECT_EQ(desk.messages(), QStringList()) << qPrintable(invoice);
            form.click("Command3D26");
        }
        form.closeFrame();
    }
};

} // namespace

TEST_F(SmallMonth, ThePapersOfTheOrdersAddUp)
{
    // Parts are 90 + 500 + 70 + 30 = 690 and labour is 350 + 133,35 + 80 = 563,35; less the 40
    // this gives 1.213,35. In mode 341 the towing of 50 stands apart, so services fall to 513,35.
    // The curves go by quantity: VELA has 5 of 8,5 pieces, 58,82 %. ÓLEO brings the running share
    // to 88,24, and its own 29,42 is the difference between the two rounded figures.
    const std::pair<int, QStringList> papers[] = {
        {342, {"Orç. 2", "Ordens: 4\t690,00\t563,35\t-40,00\t1.213,35"}},
        {3421, {"C.CRÉDITO: 3\t1.143,35", "DINHEIRO: 1\t70,00", "Total\t1.213,35"}},
        // The items sold are added up before the discount.
        {341,
         {"VELA\t5\t150,00", "PEÇAS\t690,00", "SERVIÇOS\t513,35", "TERCEIROS\t50,00", "Total\t1.253,35"}},
        {348, {"CAIO\tVERA\tDINHEIRO\t70,00", "Total\t70,00"}},
        {100, {"VELA\t5\t58,82", "ÓLEO\t2,5\t29,42\t88,24", "Classe B - peças: 1"}},
        {101, {"FREIOS\t3,5\t63,64", "Classe A - serviços: 2"}},
        // Labour: 30 % of 280 and 40 % of 133,35. With parts: 5 % of 90 more.
        {347,
         {"JOSÉ SOUZA (1)\t280,00\t\t84,00", "JOSÉ SOUZA (2)\t133,35\t\t53,34", "Total\t413,35\t\t137,34",
          "JOSÉ SOUZA (1)\t370,00\t\t88,50", "SEM MECÂNICO\t100,00", "Total\t1.103,35\t\t141,84"}},
        // 10 % of 200, 2 % of 90 and 5 % of 80; 10 % of 133,35.
        {346,
         {"JOSÉ SOUZA (1)\t520,00\t\t25,80", "JOSÉ SOUZA (2)\t633,35\t\t13,34", "Total\t1.253,35\t\t39,14"}},
    };
    for (const auto &[mode, lines] : papers)
        expectOnPaper(printPeriod(mode).join('\n'), lines);
    expectOnPaper(printMonth({.MODO = 34, .CODMECREL = "1"}), {"Atendimentos: 1\t400,00"});
    // Code 1 is a mechanic as well as a salesperson. As the latter it has the counter sale and the
    // quick order, 70 + 110.
    expectOnPaper(printMonth({.MODO = 34, .CODMECREL = "1", .salesperson = true}),
                  {"Atendimentos: 2\t180,00"});
    expectOnPaper(printMonth({.MODO = 346}), {"Requisições: 1\t200,00"});
    // The two orders still open, the reopened one and the budget, at 999 each.
    EXPECT_TRUE(printList("RELOS.RPT").contains("Total\t1.998,00"));
}

TEST_F(SmallMonth, ThePapersOfTheLedgerAddUp)
{
    // Paying marks the instalment on the order too. Order 1 has one of its three paid, while order
    // 3 has no second instalment and keeps a Null there.
    EXPECT_EQ(rows("STA1 STA2", "OS WHERE CODIGO IN (1, 3)"), QString("1|0;1|~"));
    // Of the purchase, 66,66 was paid on 31/05 and 66,66, due on 30/05, is still open; the last
    // part is due in July. BIA owes 100 and her insurer 433,35, together 533,35. The card fee
    // follows the number of instalments: 4 % of 133,33 is 5,33, 3 % of 100 is 3,00 and 2 % of 110
    // is 2,20, in all 10,53. The counter sale of 70 is in that total without a fee.
    const std::pair<int, QStringList> papers[] = {
        {23, {"PEÇAS SUL\t3333", "Total do período\t66,66"}},
        {40, {"Total do período\t1.066,66"}},
        {272, {"BIA\t2222\t2\t1\tC.CRÉDITO\t100,00", "BIA (SEGURADORA)", "Total do período\t533,35"}},
        {401, {"CAIO", "Total\t203,33"}},
        {1514, {"Total\t133,32", "Pago: 66,66", "Em aberto: 66,66"}},
        {1515, {"ANA", "Total\t133,33"}},
        {1414, {"C.CRÉDITO: 2\t533,35", "SEM FORMA DE PAGAMENTO: 1\t66,66"}},
        // Orders in three instalments, in two and in one; the insurer pays by no card.
        {299,
         {"133,33\t4,00\t5,33", "100,00\t3,00\t3,00", "110,00\t2,00\t2,20", "433,35\t\t\t433,35",
          "Total do período\t846,68\t\t10,53\t836,15"}},
    };
    for (const auto &[mode, lines] : papers)
        expectOnPaper(printPeriod(mode, "1").join('\n'), lines);
    // Received 133,33 + 70, paid 1000 + 66,66; the difference is -863,33.
    expectOnPaper(printCashFlow("Form35", 45, "1"), {"Total\t203,33\t1.066,66", "saídas\t-863,33"});
    expectOnPaper(printCashFlow("Form35", 1414, "1"), {"EMITIDOS: 1\t1.000,00"});
    expectOnPaper(printCashFlow("Form56", 455, "8"), {"RECEBIMENTO DE CLIENTES", "saídas\t70,00"});
    expectOnPaper(printCashFlow("Form56", 455, "4"), {"saídas\t-66,66"});

    // Of all months: 266,67 + 633,35 + 2 x 999 against 133,34 + 2 x 1000.
    EXPECT_TRUE(printList("RELAR1.RPT").contains("Total\t2.898,02"));
    EXPECT_TRUE(printList("RELAP1.RPT").contains("Total\t2.133,34"));
    // What is still to be received less what is still to be paid: 2.898,02 - 2.133,34.
    EXPECT_TRUE(printList("RELPP.RPT").contains("a pagar\t764,68"));
}

TEST_F(Periods, ARefundShowsTheTelephoneOfTheCustomerNotOfTheSupplierWithHisCode)
{
    // Customer 1 and supplier 1 share a code. The name decides: ANA matches the customer, while
    // NOME ANTIGO matches neither and falls back to the supplier's telephone.
    run({"INSERT INTO CLIENTES (NOME, TELEFONE) VALUES ('ANA', '1111')",
         "INSERT INTO CREDOR (NOME, TELEFONE) VALUES ('PEÇAS SUL', '3333')",
         "INSERT INTO CTASPAGAR (TIPO, CREDOR, NOMECREDOR, VENCIMENTO) VALUES "
         "('D', 1, 'ANA', '2024-05-02'), ('D', 1, 'NOME ANTIGO', '2024-05-02')"});
    expectOnPaper(printPeriod(23).join('\n'), {"ANA\t1111", "NOME ANTIGO\t3333"});
}

TEST_F(Periods, DialogsPrintOnlyWithWholeDates)
{
    Screen month = desk.open("Form23", {.MODO = 346});
    EXPECT_EQ(month.window()->windowTitle(), QString("Requisições do Mês"));
    // An empty date is passed over in silence, whereas a month 13 or a half-typed date is refused
    // with a message. Neither may print, which the last line of the test checks for both windows.
    month.click("Command3D2");
    EXPECT_EQ(desk.messages(), QStringList());
    for (const char *typed : {"132024", "0520"}) {
        month.type("MaskEdBox1", typed).click("Command3D2");
        EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: DATA INVALIDA"});
    }
    month.closeFrame();

    Screen period = desk.open("Form29", {.MODO = 342});
    period.type("MaskEdBox1", "01052024").click("Command3D2");
    EXPECT_EQ(desk.messages(), QStringList());
    period.type("MaskEdBox2", "32052024").click("Command3D2");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: DATA INVALIDA"});
    EXPECT_EQ(desk.printouts(), QStringList());
}

// A single blank in MOTORISTA marks the salesperson's orders; Null, an empty text or a name leaves
// them to the mechanic. The totals are powers of two, so a sum tells which rows were taken: 3 = 1
// + 2 for the mechanic and 12 = 4 + 8 for the salesperson. The spelling of the mechanic's name
// must not matter.
TEST_F(Periods, AttendancesTellMechanicFromSalespersonOfTheSameCode)
{
    // VERA is in both registers, and TIÃO's name was corrected.
    run({"INSERT INTO MECANICO (CODIGO, NOME) VALUES (3, 'VERA')",
         "INSERT INTO OS (TIPO, CODMEC, MECANICO, MOTORISTA, ABERTURA, NOMECLIENTE, TOTAL) VALUES "
         "(NULL, 3, 'TIAO', '', '2024-05-01', 'A', 1), "
         "('VENDA OS', 3, 'Tião', 'JOSÉ', '2024-05-31', 'B', 2), "
         "('VENDA OS', 3, 'VERA', ' ', '2024-05-02', 'C', 4), "
         "('VENDA BALCÃO', 3, NULL, ' ', '2024-05-02', 'D', 8), "
         "(NULL, 3, 'TIÃO', NULL, '2024-06-01', 'FORA', 16), (NULL, 4, 'ZECA', NULL, '2024-05-02', 'FORA', "
         "32)"});
    expectOnPaper(printMonth({.MODO = 34, .CODMECREL = "3", .RETOREL = 12.5}),
                  {"Atendimentos: 2\t3,00", "Retorno: 12,50"});
    expectOnPaper(printMonth({.MODO = 34, .CODMECREL = "3", .salesperson = true}),
                  {"VERA", "Atendimentos: 2\t12,00"});
}

TEST_F(Periods, MonthReportsTakeTheirMonth)
{
    addOrders();
    // Only 'S' takes an invoice out, so 10 + 20 remain and the 'N' counts as valid. Inspections go
    // by their closing day, year included, and requisitions by DATENT, not by the day they were
    // asked for.
    run({"INSERT INTO NF (NUMERO, NOMCLI, EMISSAO, VALORTOTAL, EXCLUIDA, CANCELADA) VALUES "
         "('1', 'A', '2024-05-01', 10, NULL, NULL), ('2', 'B', '2024-05-31', 20, 'N', NULL), "
         "('3', 'C', '2024-05-02', 40, 'S', NULL), ('4', 'D', '2024-05-02', 80, NULL, 'S'), "
         "('5', 'FORA', '2024-06-01', 160, NULL, NULL)",
         "INSERT INTO VISTORIAS (NUMSERIE, NOMCLIENTE, FECHAMENTO, TOTSEG, TOTFOR) VALUES "
         "('1', 'A', '2024-05-31', 500, 300), ('2', 'FORA', NULL, 1, 1), ('3', 'FORA', '2023-05-31', 1, 1)",
         "INSERT INTO REQUISICAO (NOMCRE, DATREQ, DATENT, VALOR) VALUES ('A', '2024-04-20', '2024-05-01', "
         "100), "
         "('FORA', '2024-05-02', NULL, 1), ('FORA', '2024-05-30', '2024-06-01', 1)"});
    expectOnPaper(printMonth({.MODO = 341}), {"05/2024", "VELA\t4\t120,00", "Total\t643,35"});
    expectOnPaper(printMonth({.MODO = 343}), {"Total\t30,00"});
    expectOnPaper(printMonth({.MODO = 344}), {"CAIO", "Total\t70,00"});
    expectOnPaper(printMonth({.MODO = 345}), {"Vistorias: 1\t500,00\t300,00"});
    expectOnPaper(printMonth({.MODO = 346}), {"Requisições: 1\t100,00"});
}

TEST_F(Periods, AccountsGoByKindStateAndDay)
{
    // A delivery of 100 in three: its payables are below zero and not rounded.
    run({"INSERT INTO CTASPAGAR (TIPO, CREDOR, NOMECREDOR, VENCIMENTO, PAGAMENTO, VALORR, FORMA) VALUES "
         "('D', 7, 'PEÇAS SUL', '2024-05-01', NULL, -100 / 3.0, NULL), "
         "('D', 7, 'PEÇAS SUL', '2024-05-31', NULL, -100 / 3.0, NULL), "
         "('D', 7, 'FORA', '2024-06-01', NULL, -100 / 3.0, NULL), "
         "('D', 8, 'LUZ', '2024-04-30', '2024-05-01', -70, 'DINHEIRO'), "
         "('D', 7, 'PEÇAS SUL', '2024-05-10', '2024-06-01', -5, 'DINHEIRO'), "
         "('C', 7, 'ANA', '2024-05-31', NULL, 200, 'CHEQUES'), "
         "('C', 7, 'ANA', '2024-05-01', '2024-05-31', 150.5, 'CHEQUES'), "
         "('C', 9, 'BIA', '2024-06-10', '2024-05-20', 1000, 'CARNET'), "
         "('C', 7, 'FORA', '2024-04-30', NULL, 1, 'CHEQUES')"});
    // Each payable is rounded before it is added: twice 33,33 gives 66,66, where the raw sum would
    // show 66,67. Modes 23 and 272 go by the due date of what is unpaid, 40 and 401 by the day of
    // payment. The last two go by the due date and then split by state, so the 5 paid in June
    // still counts as paid.
    const std::pair<int, QStringList> papers[] = {
        {23, {"CONTAS A PAGAR NO PERÍODO", "01/05/2024 a 31/05/2024", "Total do período\t66,66"}},
        {40, {"CONTAS PAGAS NO PERÍODO", "Total do período\t70,00"}},
        {272, {"CONTAS A RECEBER NO PERÍODO", "Total do período\t200,00"}},
        {401, {"CONTAS RECEBIDAS NO PERÍODO", "Total\t1.150,50"}},
        {1514, {"DE UM CREDOR", "Total\t71,66", "Pago: 5,00", "Em aberto: 66,66"}},
        {1515, {"DE UM CLIENTE", "Total\t350,50", "Pago: 150,50", "Em aberto: 200,00"}},
    };
    // Only the papers of one creditor or one customer heed the 7: LUZ with code 8 and BIA with
    // code 9 are part of the sums in modes 40 and 401.
    for (const auto &[mode, lines] : papers)
        expectOnPaper(printPeriod(mode, "7").join('\n'), lines);

    const QStringList pending = printPeriod(1414);
    ASSERT_EQ(pending.size(), 2);
    expectOnPaper(pending[0], {"DEBITOS", "SEM FORMA DE PAGAMENTO: 2\t66,66"});
    expectOnPaper(pending[1], {"CREDITOS", "CHEQUES: 1\t200,00"});
}

TEST_F(Periods, OrdersCountWhenClosed)
{
    addOrders();
    // Parts are 90 + 70 and labour 350 + 133,35. The items come to 643,35, which is 40 more than
    // the orders because they are summed before the discount. On the curves VELA has 4 of 5 pieces
    // and FREIOS 3 of 4 services.
    const std::pair<int, QStringList> papers[] = {
        {342, {"Orç. 2", "Ordens: 3\t160,00\t483,35\t-40,00\t603,35"}},
        {3421, {"C.CRÉDITO: 1\t400,00", "DINHEIRO: 2\t203,35", "Total\t603,35"}},
        {341, {"PEÇAS\t160,00", "FREIOS\t3\t333,35", "SERVIÇOS DE TERCEIROS\t50,00", "Total\t643,35"}},
        {348, {"Total\t70,00"}},
        {100, {"1\tP1\tVELA\t4\t80,00\t80,00", "CLASSE B\n2\tP2\tÓLEO\t1\t20,00\t100,00"}},
        {101, {"1\tS1\tFREIOS\t3\t75,00\t75,00", "2\tS2\tRETÍFICA\t1\t25,00\t100,00"}},
    };
    for (const auto &[mode, lines] : papers)
        expectOnPaper(printPeriod(mode).join('\n'), lines);
}

// The name of mechanic 1 was corrected after the brakes were done, and mechanic 2 is his namesake.
TEST_F(Periods, CommissionsGoByTheMechanicsCode)
{
    addOrders();
    // One print gives two papers, with and without parts. The retífica of 100 and the towing of 50
    // are left out of both, but they do count in the 440 of mode 346 further down.
    const QStringList papers = printPeriod(347);
    ASSERT_EQ(papers.size(), 2);
    // 30 % of 200 and 5 % of 90; 40 % of 133,35. Outside work earns nothing.
    expectOnPaper(papers[0],
                  {"M.O + PEÇAS", "JOSÉ SOUZA (1)\t290,00\t\t64,50", "JOSÉ SOUZA (2)\t133,35\t\t53,34",
                   "SEM MECÂNICO\t70,00", "Total\t493,35\t\t117,84"});
    expectOnPaper(papers[1], {"SÓ M.O", "JOSÉ SOUZA (1)\t200,00\t\t60,00", "Total\t333,35\t\t113,34"});
    // 10 % of 200 and 2 % of 90; 10 % of 133,35.
    expectOnPaper(printPeriod(346).join('\n'), {"JOSÉ SOUZA (1)\t440,00\t\t21,80",
                                                "JOSÉ SOUZA (2)\t133,35\t\t13,34", "Total\t643,35\t\t35,14"});
}

TEST_F(Periods, CardInterestIsThatOfTheOrder)
{
    // The rate kept on the order comes first: 4,5 % of 200 is 9. Without one, as on order 3, the
    // table's rate for its three instalments applies, 4 %. An invoice is matched to OS, or to
    // CODIGO where the order has no number, also among the rows of OSM. SUCATA does not refer to
    // an order although its invoice is 2, so its own count of two gives 3 %. The insurer's share
    // and an instalment paid in cash bear none.
    run({"INSERT INTO JUROS (FORMA, PAR1, PAR2, PAR3) VALUES ('C.CRÉDITO', 2, 3, 4)",
         "INSERT INTO OS (CODIGO, OS, FORMA, PARCELAS, TAXA, FRANQUIA, TOTAL) VALUES "
         "(1, '520241', 'C.CRÉDITO', 3, 4.5, 0, 600), (2, NULL, 'C.CRÉDITO', 3, 5, 0, 600), "
         "(3, '520243', 'DINHEIRO + C.CRÉDITO', 3, NULL, NULL, 600), (4, NULL, 'C.CRÉDITO', 1, 2.5, 200, "
         "400)",
         "INSERT INTO OSM (CODIGO, OS, FORMA, PARCELAS, TAXA) VALUES (5, NULL, 'C.CRÉDITO', 3, 6)"});
    const struct {
        const char *name, *invoice, *description, *form;
        QVariant count;
        const char *line;
    } entries[] = {
        {"NUMERADA", "520241", "REF.: PARC.: 1", "C.CRÉDITO", {}, "4,50\t9,00\t191,00"},
        {"SEM NÚMERO", "2", "REF.: PARC.: 1", "C.CRÉDITO", {}, "5,00\t10,00\t190,00"},
        {"RÁPIDA", "520243", "REF.: PARC.: 1", "DINHEIRO + C.CRÉDITO", {}, "4,00\t8,00\t192,00"},
        {"SEGURADORA", "4", "REF.: PARC.: 1", "C.CRÉDITO", {}, "\t\t200,00"},
        {"SEGURADO", "4", "REF.: PARC.: 1", "C.CRÉDITO", {}, "2,50\t5,00\t195,00"},
        {"ARQUIVADA", "5", "REF.: PARC.: 1", "C.CRÉDITO", {}, "6,00\t12,00\t188,00"},
        {"AVULSA", "2", "SUCATA", "C.CRÉDITO", 2, "3,00\t6,00\t194,00"},
        {"PAGOU EM NOTAS", "520241", "REF.: PARC.: 2", "DINHEIRO", {}, "\t\t200,00"},
    };
    QStringList lines = {"SEGURADORA (SEGURADORA)", "SEGURADO\t4\t\t200,00\t2,50",
                         "Total do período\t1.600,00\t\t50,00\t1.550,00"};
    for (const auto &entry : entries) {
        desk.run("INSERT INTO CTASPAGAR (TIPO, VENCIMENTO, VALORR, NOMECREDOR, FATURA, DESCRICAO, FORMA, "
                 "PARCELAS) "
                 "VALUES ('C', '2024-05-31', 200, ?, ?, ?, ?, ?)",
                 {QString(entry.name), QString(entry.invoice), QString(entry.description),
                  QString(entry.form), entry.count});
        lines.append(QString("\t%1\t\t200,00\t%2").arg(entry.invoice, entry.line));
    }
    expectOnPaper(printPeriod(299).join('\n'), lines);
}

TEST_F(Periods, MaintenanceDueIsListed)
{
    run({"INSERT INTO MANUT (PLACA, CLIENTE, CORREIADT) VALUES ('A', 'ANA', '2024-05-31'), ('B', 'FORA', "
         "'2024-06-01')"});
    expectOnPaper(printPeriod(34).join('\n'), {"ANA", "CORREIA DENTADA\t31/05/2024"});
}

TEST_F(Periods, ACurveThatFailsIsNotPrinted)
{
    addOrders();
    // The trigger lets P1 into the work table and fails on P2. FAIL does not take back what was
    // written before, so half a curve is left there, and it must not reach the paper. One message
    // is due.
    run({"CREATE TEMP TRIGGER FULL BEFORE INSERT ON TMPETI WHEN new.CONTATO = 'P2' "
         "BEGIN SELECT raise(FAIL, 'cheio'); END"});
    EXPECT_EQ(printPeriod(100), QStringList());
    EXPECT_EQ(desk.messages().size(), 1);
}

TEST_F(Periods, StateExportTakesTheValidSalesWholeOrNotAtAll)
{
    // Invoices 9, 8 and 7 are valid, the last even with neither CFOP nor customer. Each of the
    // others fails on one point: a and b on the day, c on a missing date, d and e on the CFOP, f
    // as excluded and g as cancelled.
    run({"INSERT INTO REGISTRO (CNPJ) VALUES ('11.222.333/0001-81')",
         "INSERT INTO CLIENTES (CODIGO, NOME, NUMERO, TELEFONE) VALUES (40000, 'ANA', '12', '(11) "
         "98765-4321'), "
         "(2, 'BIA', NULL, NULL)",
         "INSERT INTO NF (NUMERO, EMISSAO, CFOP, CODCLI, EXCLUIDA, CANCELADA) VALUES "
         "('9', '2024-05-31', '5102', '40000', 'N', NULL), ('8', '2024-05-01', '5405', '2', NULL, 'N'), "
         "('7', '2024-05-02', NULL, NULL, NULL, NULL), ('a', '2024-04-30', '5102', '2', NULL, NULL), "
         "('b', '2024-06-01', '5102', '2', NULL, NULL), ('c', NULL, '5102', '2', NULL, NULL), "
         "('d', '2024-05-02', '0', '2', NULL, NULL), ('e', '2024-05-02', '', '2', NULL, NULL), "
         "('f', '2024-05-02', '5102', '2', 'S', NULL), ('g', '2024-05-02', '5102', '2', NULL, 'S')",
         "UPDATE NF SET NOME1 = 'VELA', QTD1 = 4, NOME2 = '', NOME22 = 'ÓLEO', QTD22 = 2, VALORTS1 = 100, "
         "VALORTS2 = 2, VALORTS3 = 4, VALORTS4 = 6, VALORTS5 = 8, VALORTOTAL = 300 WHERE NUMERO = '9'"});
    // The second run has to replace the first; if it added to it, the rows and counts below would
    // double.
    for (int time = 0; time < 2; ++time) {
        EXPECT_EQ(printPeriod(500), QStringList());
        EXPECT_EQ(desk.messages(), QStringList{"TERMINADO! PODE SAIR!"});
    }
    EXPECT_EQ(rows("CNPJ INICIO FIM", "TIPO10"), QString("11222333000181|01/05/2024|31/05/2024"));
    EXPECT_EQ(rows("N_NF X_NOME NRO FONE X_PAIS", "TIPO20"),
              QString("9|ANA|12|(11) 98765|BRASIL;8|BIA|~|~|BRASIL;7|~|~|~|~"));
    // Empty product places are skipped, so invoice 9 gives two rows, from places 1 and 22. An
    // invoice without products still gets one row, which is why the closing record counts 4 of
    // this kind and 3 of the others.
    EXPECT_EQ(rows("N_NF X_PROD Q_COM", "TIPO30"), QString("9|VELA|4.0;9|ÓLEO|2.0;8|~|~;7|~|~"));
    // 120 is the sum of the five service values, 100 + 2 + 4 + 6 + 8.
    EXPECT_EQ(rows("V_NF V_SERV V_ISS", "TIPO40"), QString("300.0|120.0|6.0;~|0.0|0.0;~|0.0|0.0"));
    EXPECT_EQ(rows("Q_REG_20 Q_REG_30 Q_REG_40 Q_REG_50 Q_REG_60", "TIPO90"), QString("3|4|3|3|3"));

    // Breaks the export in the middle, at the second invoice. The message must name that invoice,
    // and the rows of the earlier export must still be there afterwards.
    run({"CREATE TRIGGER BROKEN BEFORE INSERT ON TIPO50 WHEN new.N_NF = '8' BEGIN SELECT raise(ABORT, 'x'); "
         "END"});
    printPeriod(500);
    const QStringList said = desk.messages();
    ASSERT_EQ(said.size(), 1);
    EXPECT_TRUE(said[0].contains("NOTA FISCAL 8 "));
    EXPECT_EQ(rows("N_NF", "TIPO60"), QString("9;8;7"));
    run({"DROP TRIGGER BROKEN"});
    desk.open("Form29", {.MODO = 500})
        .type("MaskEdBox1", "31052024")
        .type("MaskEdBox2", "01052024")
        .click("Command3D2")
        .click("Command3D3");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: A DATA FINAL É ANTERIOR À INICIAL!"});
    EXPECT_EQ(rows("N_NF", "TIPO60"), QString("9;8;7"));

    // The export writes tables, so a level that may only consult is refused, unlike with a plain
    // paper.
    desk.brumela.NIVELACESSO = "LORD";
    printPeriod(500);
    EXPECT_EQ(desk.messages(), QStringList{onlyConsults});
}

TEST_F(Periods, AnEmptyListStillNamesItsMonth)
{
    // Nothing has been entered in this test, so the heading has to take its month from the dialog
    // and not from a row.
    for (const int mode : {34, 341, 343, 344, 345, 346})
        EXPECT_TRUE(printMonth({.MODO = mode, .CODMECREL = "1"}).contains(": 05/2024\n")) << mode;
    desk.run("INSERT INTO XANCOS (XCONPG) VALUES (1)");
    desk.open("Form35", {.MODO = 45}).type("Text1", "1").type("MaskEdBox1", "07052024").click("Command3D2");
    EXPECT_TRUE(desk.printouts().join("").contains(" 05/2024\n"));
}
