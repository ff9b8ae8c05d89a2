#include "desk.h"

#include "orders/rules/instalmentdates.h"
#include "orders/rules/lifecycle.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"

#include <gtest/gtest.h>

namespace
{

const QDate closingDay(2025, 1, 31);

class OrderRules : public testing::Test
{
protected:
    OrderRules()
    {
        desk.run(
            "INSERT INTO PECAS (CODIGO, NOME, CODFOR, ESTOQUE, PRVENDA, NV3, PRCUSTO, ICM, CODSER) VALUES "
            "('F*1', 'FILTRO', 'W7', 10, 50, 40, 30, 18, '0'), ('F21', 'ÓLEO', NULL, NULL, 20, NULL, NULL, "
            "NULL, 'T1'), ('T1', 'TROCA', NULL, 5, 1, NULL, NULL, NULL, NULL)");
        desk.run("INSERT INTO \"SERVIÇOS\" (CODIGO, NOME, HORAS, VALOR, NIVEL2, ISS) VALUES "
                 "('T1', 'TROCA', 1.5, 80, 70, 5)");
    }

    OrderBook book(const OrderProfile &profile = serviceOrderProfile())
    {
        return {general, *desk.brumela.BDFISCAL, profile};
    }
    static OrderBook::Boxes boxes(const QVariantMap &values = {})
    {
        return [values](Recordset &row) {
            for (const auto &[column, value] : values.asKeyValueRange())
                row.set(column, value);
        };
    }
    void add(qint64 order, const OrderLine &line, const OrderProfile &profile = serviceOrderProfile())
    {
        book(profile).changeLines(order, boxes(), [&](OrderLines &lines) { lines.add(line); });
    }
    // A validated order of 1000: 2,5 filters and labour.
    qint64 order(const QVariantMap &values = {})
    {
        const qint64 code = book().create(boxes({{"NOMECLIENTE", "ANA"},
                                                 {"CLIENTE", 7},
                                                 {"PLACA", "ABC1234"},
                                                 {"VEICULO", "GOL"},
                                                 {"FORMA", "CHEQUES"}}));
        add(code, {.TIPO = "P", .CODDESC = "f*1", .QTD = 2.5, .VLRUNI = 40});
        add(code, {.TIPO = "S", .CODDESC = "T1", .VLRUNI = 900});
        book().validate(code, boxes(values));
        return code;
    }
    OrderBill bill(qint64 order)
    {
        Recordset row(general, "OS");
        row.moveTo(order);
        return OrderBill::of(row);
    }
    void close(qint64 order, const OrderProfile &profile = serviceOrderProfile())
    {
        book(profile).close(order, boxes(), bill(order), closingDay);
    }
    // Rows with their columns between bars.
    QStringList rows(const QString &sql)
    {
        QStringList found;
        for (Query query(general, sql); query.next();) {
            QStringList cells;
            for (int i = 0; i < query.columns(); ++i)
                cells.append(query.value(i).typeId() == QMetaType::Double ? numberText(query.number(i))
                                                                          : query.text(i));
            found.append(cells.join('|'));
        }
        return found;
    }
    QString row(const QString &sql) { return rows(sql).join(" / "); }
    QString stock() { return row("SELECT ESTOQUE FROM PECAS ORDER BY IDLINHA"); }
    static QString refusal(const std::function<void()> &step)
    {
        try {
            step();
        } catch (const Refusal &refused) {
            return QString::fromUtf8(refused.what());
        }
        return {};
    }
    static QString number(qint64 code)
    {
        const QDate today = QDate::currentDate();
        return QString("%1%2%3").arg(today.month()).arg(today.year()).arg(code);
    }

    Desk desk;
    Database &general = *desk.brumela.BDGERAL;
};

QString valuesOf(const OrderBill &bill)
{
    QStringList values;
    for (const OrderInstalment &one : bill.plan)
        if (one.value)
            values.append(numberText(*one.value));
    return values.join(' ');
}

} // namespace

TEST_F(OrderRules, AnItemIsPricedByLevelAndDiscount)
{
    const struct {
        QString code;
        PriceTerms terms;
        QString found;
    } cases[] = {
        {"f*1", {1, 10, 50}, "P F*1 45"}, {"F*1", {2}, "P F*1 50"},       {"F*1", {3}, "P F*1 40"},
        {"F2?", {1}, "P F21 20"},         {"T1", {2, 50, 10}, "S T1 63"}, {"O'X", {1}, ""},
    };
    for (const auto &[code, terms, found] : cases) {
        const auto item = itemByCode(general, code);
        EXPECT_EQ(item ? item->kind + ' ' + item->code + ' ' + numberText(item->price(terms)) : QString(),
                  found);
    }
    EXPECT_EQ(itemByName(general, "troca")->kind, "P");
    EXPECT_EQ(itemByName(general, "oleo")->linkedService, "T1");
    EXPECT_EQ(itemByFactoryCode(general, "w7")->linkedService, "");
    desk.run("INSERT INTO PECAS (CODIGO, NOME) VALUES ('F3', 'OLEO'), ('F4', 'BICO ')");
    EXPECT_EQ(itemByName(general, "oleo")->code + itemByName(general, "óleo")->code, "F3F21");
    EXPECT_EQ(itemByName(general, "bico")->code, "F4"); // from when blanks behind a name were stored
    desk.run("UPDATE \"SERVIÇOS\" SET HORAS = 0");
    EXPECT_EQ(itemByCode(general, "T1")->quantity, 1);

    // A retired part gives way to whatever has its name now.
    desk.run("UPDATE PECAS SET ATIVO = 'N' WHERE NOME IN ('TROCA', 'OLEO') AND CODIGO <> 'F21'");
    EXPECT_EQ(itemByName(general, "troca")->code + itemByName(general, "oleo")->code, "T1F21");
    desk.run("INSERT INTO PECAS (CODIGO, NOME) VALUES ('T9', 'TROCA')");
    EXPECT_EQ(itemByName(general, "troca")->code, "T9");
}

TEST_F(OrderRules, TheTotalKeepsExtrasAndDiscountWhenLinesChange)
{
    const qint64 byPercent = order({{"AGRAVO", 100}, {"DESCONTO", 10}, {"VLRDESC", 110}});
    const qint64 byAmount = order({{"DESCONTO", 10}, {"VLRDESC", 30}});
    for (const qint64 code : {byPercent, byAmount}) {
        add(code, {.TIPO = "T", .QTD = 2, .VLRUNI = 40, .CUSTOT = 55});
        add(code, {.TIPO = "S", .QTD = 0.5, .VLRUNI = 40, .CUSUNI = 10, .rates = {.ISS = 5}});
    }
    EXPECT_EQ(rows("SELECT VLRMAO, VLRPECAS, VLRDESC, TOTAL, HORAS, CUSTO, ISS FROM OS"),
              QStringList({"1000|100|120|1080|1,5|60|1", "1000|100|30|1070|1,5|60|1"}));
}

TEST_F(OrderRules, ATypedTotalHoldsWhileTheSumsOfTheLinesDo)
{
    const qint64 code = order({{"TOTAL", 950}}); // stored by the validation
    const auto totalAtPrice = [&](double price) {
        book().changeLines(code, boxes(), [&](OrderLines &lines) {
            lines.change(2, {.TIPO = "S", .CODDESC = "T1", .VLRUNI = price, .NOMMEC = "DITO"});
        });
        return row("SELECT TOTAL FROM OS");
    };
    EXPECT_EQ(totalAtPrice(900), "950");
    EXPECT_EQ(totalAtPrice(800), "900");
}

TEST_F(OrderRules, TaxesAndCostsOfTheLinesAreStoredAndSummed)
{
    desk.run("UPDATE PECAS SET IPI = 4");
    const qint64 code = book().create(boxes());
    add(code, OrderLine::of(*itemByCode(general, "F*1"), {}));
    add(code, {.TIPO = "S", .QTD = 2, .VLRUNI = 40, .CUSUNI = 10, .rates = {.ISS = 5}});
    EXPECT_EQ(row("SELECT ISS, ICM, IPI, CUSTOT FROM ITEMOS"), "0|9|2|30 / 4|0|0|20");
    EXPECT_EQ(row("SELECT ISS, ICM, IPI, CUSPECAS, CUSMAO, CUSTO FROM OS"), "4|9|2|30|20|50");
}

TEST_F(OrderRules, InstalmentsAddUpToTheCent)
{
    OrderBill bill{.totals = {.total = 100}, .count = 3};
    bill.schedule(closingDay);
    EXPECT_EQ(valuesOf(bill), "33,33 33,33 33,34");
    EXPECT_EQ(bill.plan[1].due, QDate(2025, 2, 28));
    EXPECT_EQ(bill.plan[2].due, QDate(2025, 3, 31));
    bill.setFirstValue(49.99);
    EXPECT_EQ(valuesOf(bill), "49,99 25 25,01");
    bill.setLaterValues(30);
    EXPECT_EQ(valuesOf(bill), "40 30 30");
    bill.setTotals({.total = 1000, .deductible = 200});
    EXPECT_EQ(valuesOf(bill), "66,66 66,66 66,68 1000");
    bill.setTotals({.total = 90});
    EXPECT_EQ(valuesOf(bill), "30 30 30");
    EXPECT_EQ(bill.plan[1].due, QDate(2025, 2, 28));
}

TEST_F(OrderRules, APlanMadeBeforeTheFirstLineFollowsTheTotal)
{
    OrderBill bill{.count = 3};
    bill.schedule(closingDay);
    bill.setTotals({.total = 100});
    EXPECT_EQ(valuesOf(bill), "33,33 33,33 33,34");
    EXPECT_EQ(bill.firstOfMonthlyDates(), closingDay);
    bill.plan[1].due = closingDay;
    EXPECT_FALSE(bill.firstOfMonthlyDates().isValid());
}

// Each case calls up an order in two instalments, due on 10/01 and 10/02, and goes on as the desk does.
TEST_F(OrderRules, DueDatesFollowTheClosingDateUnlessTheyWereAgreedOn)
{
    const QDate january(2025, 1, 1), february(2025, 2, 1);
    InstalmentDates dates;
    OrderBill bill;
    using Step = std::function<void()>;
    const auto closeOn = [&](int day) {
        return Step([&, day] { dates.follow(bill, january.addDays(day - 1)); });
    };
    const Step stayOpen = [&] { dates.follow(bill, {}); };
    const auto planAgain = [&](int day) {
        return Step([&, day] { dates.schedule(bill, january.addDays(day - 1)); });
    };
    const auto agreeOn = [&](int instalment, const QDate &day) { // typed and stored, here or at another desk
        return Step([&, instalment, day] { bill.plan[instalment].due = day, dates.noteAgreed(bill); });
    };
    const auto payBy = [&](const QString &form) { return Step([&, form] { bill.form = form; }); };
    const struct {
        QString cheque; // of the first instalment
        QList<Step> steps;
        QString due;
    } cases[] = {
        {"", {closeOn(15)}, "15/01 15/02"},
        {"", {closeOn(5)}, "10/01 10/02"},
        {"", {closeOn(15), closeOn(5)}, "10/01 10/02"},
        {"", {planAgain(15), closeOn(5)}, "05/01 05/02"},
        {"", {agreeOn(0, january.addDays(25)), closeOn(15)}, "26/01 15/02"},
        {"", {closeOn(15), agreeOn(1, february.addDays(19)), closeOn(20)}, "20/01 20/02"},
        {"", {closeOn(15), agreeOn(1, february.addDays(9)), closeOn(20)}, "20/01 10/02"}, // as it was
        {"", {agreeOn(1, february.addDays(19)), planAgain(15)}, "15/01 15/02"},
        {"881", {closeOn(15)}, "10/01 15/02"},
        {"881", {planAgain(15)}, "10/01 15/02"},
        {"881", {agreeOn(0, january.addDays(25)), planAgain(15)}, "26/01 15/02"},
        {"881", {payBy("DINHEIRO"), closeOn(15)}, "15/01 15/02"},
        {"881", {payBy("DINHEIRO"), closeOn(15), payBy("CHEQUES"), closeOn(15)}, "10/01 15/02"},
        {"", {payBy("Pix"), closeOn(5)}, "05/01 05/02"}, // paid at once
        {"", {payBy("Pix"), closeOn(5), payBy("CHEQUES"), closeOn(5)}, "10/01 10/02"},
        {"", {payBy("Pix"), closeOn(5), stayOpen}, "10/01 10/02"},
        {"", {payBy("PROMISSÓRIA"), closeOn(5)}, "10/01 10/02"},
    };
    for (const auto &[cheque, steps, due] : cases) {
        bill = {.totals = {.total = 100}, .form = "CHEQUES", .count = 2};
        bill.schedule(january.addDays(9));
        bill.plan[0].cheque = cheque;
        dates.callUp(bill);
        for (const Step &step : steps)
            step();
        EXPECT_EQ(bill.plan[0].due.toString("dd/MM ") + bill.plan[1].due.toString("dd/MM"), due)
            << "case " << &due - &cases[0].due;
    }
}

TEST_F(OrderRules, AMixedPaymentHasTheRateOfWhatIsNotCash)
{
    desk.run("INSERT INTO JUROS (FORMA, PAR3) VALUES ('C.CRÉDITO', 4.5), ('DINHEIRO', 9)");
    EXPECT_EQ(interestRate(general, "DINHEIRO + C.CRÉDITO", 3), 4.5);
    EXPECT_EQ(interestRate(general, "DINHEIRO", 3), 0);
    EXPECT_FALSE(interestRate(general, "CARNET", 3));
}

TEST_F(OrderRules, ANumberedOrderGetsApproximateTaxesOrNoLine)
{
    desk.brumela.BDFISCAL->execute(
        "INSERT INTO NCM (CODIGO_NCM, prc_municipal, prc_federal, CHAVE) VALUES ('999', 2.5, 12.5, 'K')");
    const qint64 code = order();
    add(code, {.TIPO = "P", .QTD = 2, .VLRUNI = 100, .NCM = "999"});
    EXPECT_EQ(row("SELECT IMPMUN, IMPEST, IMPFED, CHAVE, SIT FROM ITEMOS WHERE ITEM = 3"), "5||25|K|X");
    EXPECT_EQ(refusal([&] { add(code, {.TIPO = "P", .VLRUNI = 1, .NCM = "99"}); }),
              QString("NCM/NBS NÃO ENCONTRADO! VERIFIQUE O ITEM: 4"));
    EXPECT_EQ(row("SELECT count(*), (SELECT TOTAL FROM OS) FROM ITEMOS"), "3|1200");
}

TEST_F(OrderRules, AnExcludedLineStaysOrGoesByTheWindow)
{
    const qint64 code = order({{"QUEIXA2", "RUÍDO"}});
    const auto exclude = [&](const OrderProfile &profile, int item) {
        book(profile).changeLines(code, boxes(), [&](OrderLines &lines) { lines.exclude(item, "FILTRO"); });
    };
    exclude(serviceOrderProfile(), 1);
    exclude(quickOrderProfile(), 2);
    EXPECT_NE(refusal([&] { exclude(quickOrderProfile(), 2); }), "");
    EXPECT_EQ(row("SELECT ITEM, TIPO, VLRTOT FROM ITEMOS"), "1|X|0");
    EXPECT_EQ(row("SELECT QUEIXA2, TOTAL FROM OS"), "RUÍDO EXCLUÍDO ÍTEM 1 FILTRO EXCLUÍDO ÍTEM 2 FILTRO|0");
}

TEST_F(OrderRules, ClosingPostsReceivablesStockAndWarranty)
{
    desk.run("INSERT INTO CUSTOS (XCONPG, XCONTA) VALUES (30, 'FRÓTA'), (31, 'FROTA')");
    const qint64 code = order({{"PARCELAS", 3}, {"CHQ2", "881"}, {"CHQ7", "OLD"}, {"CONVENIO", "Frota"}});
    add(code, {.TIPO = "P", .CODDESC = "F21", .QTD = 0.1});
    add(code, {.TIPO = "P", .CODDESC = "F21", .QTD = 0.2});
    close(code);
    EXPECT_EQ(rows("SELECT PARCELA, VENCIMENTO, VALORR, CHEQUE FROM CTASPAGAR"),
              QStringList({"1|2025-01-31|333,33|", "2|2025-02-28|333,33|881", "3|2025-03-31|333,34|"}));
    EXPECT_EQ(row("SELECT TIPO, FATURA, CENTRO, NOMECENTRO, CREDOR, FORMA, DESCRICAO FROM CTASPAGAR LIMIT 1"),
              "C|" + number(code) + "|31|FROTA|7|CHEQUES|REF.: PLACA: ABC1234 - VEÍCULO: GOL - PARC.: 1");
    EXPECT_EQ(stock(), "7,5 / -0,3 / 5");
    EXPECT_EQ(row("SELECT NUMSERIE, ATE, CODCLIENTE, OCORRENCIA FROM GARANTIAS"),
              "OS1|2025-02-28|7|GOL PLACA: ABC1234");
    EXPECT_EQ(row("SELECT FECHAMENTO, STA3, STA4, CHQ7 FROM OS"), "2025-01-31|0||");

    for (const auto &step :
         QList<std::function<void()>>{[&] { close(code); }, [&] { add(code, {.TIPO = "T"}); },
                                      [&] { book().save(code, boxes()); }, [&] { book().remove(code); }})
        EXPECT_EQ(refusal(step), "ESTA O.S JÁ ESTÁ FECHADA!");
}

TEST_F(OrderRules, WithADeductibleNothingIsBilledTwice)
{
    close(order({{"FRANQUIA", 300}, {"PARCELAS", 2}, {"BCO10", "341"}}));
    EXPECT_EQ(rows("SELECT FATURA, VALORR, CHEQUE, NOMECENTRO FROM CTASPAGAR"),
              QStringList({"1|700|341|RECEBIMENTO DE SEGURADORA", number(1) + "|150||RECEBIMENTO DE CLIENTES",
                           number(1) + "|150||RECEBIMENTO DE CLIENTES"}));
    for (const QVariantMap &terms :
         {QVariantMap{{"FRANQUIA", 300.05}, {"PARCELAS", 10}}, {{"FRANQUIA", 5000}}}) {
        desk.run("DELETE FROM CTASPAGAR");
        close(order(terms));
        EXPECT_EQ(row("SELECT ROUND(SUM(VALORR), 6) FROM CTASPAGAR"), "1000");
    }
}

TEST_F(OrderRules, AClosingThatCannotFinishWritesNothing)
{
    const qint64 code = order();
    const OrderBill seen = bill(code);
    const auto refused = [&](const std::function<void(OrderBill &)> &spoil) {
        OrderBill spoilt = seen;
        spoil(spoilt);
        return refusal([&] { book().close(code, boxes(), spoilt, closingDay); });
    };
    EXPECT_EQ(refused([](OrderBill &b) { b.form.clear(); }), "Defina o tipo de forma de pagamento");
    EXPECT_EQ(refused([](OrderBill &b) { b.count = 11; }), tooManyInstalments);
    EXPECT_EQ(refused([](OrderBill &b) { b.totals.setDiscount(1001); }), discountTooLarge);
    EXPECT_TRUE(refused([](OrderBill &b) { b.count = 2, b.plan[0].value = 5; }).endsWith("PARCELA 2"));
    EXPECT_TRUE(refused([](OrderBill &b) { b.totals.parts = 1; }).contains("OUTRA ESTAÇÃO"));

    desk.run("CREATE TRIGGER full BEFORE INSERT ON CTASPAGAR BEGIN SELECT RAISE(ABORT, 'full'); END");
    EXPECT_THROW(close(code), Error);
    EXPECT_EQ(row("SELECT FECHAMENTO, (SELECT count(*) FROM GARANTIAS) FROM OS"), "|0");
    EXPECT_EQ(stock(), "10 /  / 5");
}

TEST_F(OrderRules, ReopeningTakesBackExactlyWhatWasPosted)
{
    using enum OrderBook::Reopening;
    const qint64 code = order({{"FRANQUIA", 300}, {"PARCELAS", 2}, {"CHQ1", "5"}});
    EXPECT_EQ(book().reopen(code, true), NotPossible);
    close(code);
    desk.run("UPDATE CTASPAGAR SET PAGAMENTO = '2025-02-01' WHERE PARCELA = 2");
    desk.run("INSERT INTO CTASPAGAR (TIPO, FATURA, DESCRICAO) VALUES ('D', ?1, 'a payable'), ('C', '1', 'by "
             "hand'), "
             "('C', ?1 || '0', 'REF.: a longer number')",
             {number(code)});
    EXPECT_EQ(book().reopen(code, false), HasPaidReceivables);
    EXPECT_EQ(stock(), "7,5 /  / 5");
    EXPECT_EQ(book().reopen(code, true), Done);
    EXPECT_EQ(row("SELECT DESCRICAO FROM CTASPAGAR"), "a payable / by hand / REF.: a longer number");
    EXPECT_EQ(stock(), "10 /  / 5");
    EXPECT_EQ(row("SELECT FECHAMENTO, VLR1, DAT1, CHQ1, STA1 FROM OS"), "|0|||");

    for (const QString &notes : QStringList{"GOL PLACA: ABC1D23 SEM VIDROS", "GOL PLACA: 90 DIAS"}) {
        desk.run("UPDATE GARANTIAS SET OCORRENCIA = ?", {notes});
        book().reopen(code, true);
        book().close(code, boxes({{"NOMECLIENTE", "BIA"}, {"VEICULO", "UNO"}, {"PLACA", "XYZ9A88"}}),
                     bill(code), QDate(2025, 5, 5));
        EXPECT_EQ(row("SELECT ATE, NOMCLIENTE, OCORRENCIA FROM GARANTIAS"),
                  "2025-06-05|BIA|UNO PLACA: XYZ9A88 " + notes.section(' ', -2));
    }
    EXPECT_EQ(row("SELECT SUM(VALORR) FROM CTASPAGAR"), "1000");

    // The order's code is the number of another order: the receivables of the two can't be told apart, and
    // stay.
    desk.run("INSERT INTO OSM (CODIGO, OS) VALUES (900, '1')");
    book().reopen(code, true);
    EXPECT_EQ(row("SELECT SUM(VALORR) FROM CTASPAGAR"), "700");
}

TEST_F(OrderRules, APartThatIsTakenBackGoesIntoStockAndItsMoneyOut)
{
    const OrderProfile &quick = quickOrderProfile();
    const qint64 code = book(quick).create(boxes({{"NOMECLIENTE", "ANA"}, {"PARCELAS", 2}}));
    add(code, {.TIPO = "P", .CODDESC = "F*1", .QTD = -1, .VLRUNI = 50.01}, quick);
    for (int times = 0; times < 2; ++times) {
        close(code, quick);
        EXPECT_EQ(stock(), "11 /  / 5");
        EXPECT_EQ(row("SELECT VALORR FROM CTASPAGAR"), "-25 / -25,01");
        EXPECT_EQ(book(quick).reopen(code, false), OrderBook::Reopening::Done);
        EXPECT_EQ(stock() + row("SELECT VALORR FROM CTASPAGAR"), "10 /  / 5");
    }
}

TEST_F(OrderRules, ACounterSaleIsNumberedAtOnceAndClosedPlainly)
{
    const OrderProfile &counter = counterSaleProfile();
    const qint64 code = book(counter).create(boxes({{"NOMECLIENTE", "ANA"}, {"CLIENTE", 7}}));
    add(code, {.TIPO = "P", .CODDESC = "F*1", .VLRUNI = 50, .CUSUNI = 30, .COMISS = 3}, counter);
    close(code, counter);
    EXPECT_EQ(row("SELECT OS, TIPO, CUSTO, PARCELAS, VALORPAR1 FROM OS"),
              number(code) + "|VENDA BALCÃO|0|1|");
    EXPECT_EQ(row("SELECT NOME FROM LOGUI"), number(code));
    EXPECT_EQ(row("SELECT NOMMEC, CODMEC, COMISS, SIT, CUSTOT FROM ITEMOS"), " |0|||30");
    EXPECT_EQ(row("SELECT CENTRO, VALORR, DESCRICAO FROM CTASPAGAR"), "8|50|REF.: PARC.: 1");
    EXPECT_EQ(row("SELECT CODCLIENTE, DE FROM GARANTIAS"), "0|");
}
