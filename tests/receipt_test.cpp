#include "desk.h"
#include "fiscal/receiptprompt.h"
#include "refusals.h"

#include <QFile>
#include <QTest>

#include <gtest/gtest.h>

namespace
{

// As much of an order window as the prompt needs.
class PromptWindow : public Window
{
public:
    PromptWindow(BRUMELA &brumela, const Handover &given) : Window(brumela, given)
    {
        auto *button = new Button(this);
        button->setObjectName("Command3D37");
        resize(500, 250);
        ready();
        new ReceiptPrompt(
            *this, brumela, button, [this] { return shown; }, InvoiceCustomer::OfTheOrder);
    }
    // The prompt asks for this through the lambda at each use, so a test can change the order
    // while the frame is open.
    qint64 shown = 57;
};

class Receipt : public testing::Test
{
protected:
    Receipt()
    {
        desk.run(
            "INSERT INTO CLIENTES (CODIGO, NOME, CPF) VALUES (7, 'ANA', '52998224725'), (8, 'BIA', NULL)");
        desk.run(
            "INSERT INTO OS (CODIGO, OS, CLIENTE, NOMECLIENTE, FECHAMENTO, FORMA, TOTAL) VALUES "
            "(57, '5202457', 7, 'ANA', '2024-05-07', 'DINHEIRO', 2600), "
            "(58, NULL, 8, 'BIA', '2024-05-08', NULL, 0.5), (59, NULL, NULL, ' ', '2024-05-09', NULL, 1)");
        // Item 5 is inserted first, so a receipt that comes out as 1, 3, 5 was sorted by ITEM.
        desk.run(
            "INSERT INTO ITEMOS (CODIGO, ITEM, TIPO, CODDESC, DESCRICAO, QTD, VLRUNI, VLRTOT, SIT) VALUES "
            "(57, 5, 'T', NULL, 'RETIFICA', 1, 0.5, 0.5, NULL), "
            "(57, 1, 'P', '12345678901234567890', 'AMORTECEDOR DIANTEIRO ESQUERDO A GAS', 2, 1234.5, 2469, "
            "'060'), (57, 2, 'X', 'V1', 'VELA', 4, NULL, 80, NULL), "
            "(57, 3, 'S', '9', 'TROCA', 1.5, 100, 150, NULL), (58, 1, 'P', NULL, NULL, 1, 0.5, 0.5, NULL)");
    }

    void show(qint64 order) { static_cast<PromptWindow *>(form.window())->shown = order; }
    // An empty CUPON gives an empty string, because group_concat over no rows is NULL.
    QString rows(const QString &columns)
    {
        return desk.value("SELECT group_concat(" + columns + ", '; ') FROM CUPON");
    }
    // quote() keeps NULL, '' and 0.0 apart in the result, which plain text would blur.
    QString invoice(const QString &number, const QString &columns)
    {
        QStringList values;
        for (const QString &column : columns.split(' '))
            values.append(desk.value("SELECT quote(" + column + ") FROM NF WHERE NUMERO = ?", {number}));
        return values.join(' ');
    }
    void handOver(qint64 order, InvoiceCustomer customer = InvoiceCustomer::OfTheOrder)
    {
        handOverReceipt(*desk.brumela.BDGERAL, order, "000", customer);
    }

    Desk desk;
    // Declared after desk because it is opened on it. Both are built before the constructor's body
    // runs, so the window is already open when the rows are inserted.
    Screen form = desk.open<PromptWindow>();
};

TEST_F(Receipt, GoesToQexByKeyboard)
{
    QFile qex(desk.brumela.folder + "/QEX");
    ASSERT_TRUE(qex.open(QIODevice::WriteOnly));
    qex.write("#!/bin/sh\ntouch started\n");
    qex.setPermissions(QFile::ReadOwner | QFile::ExeOwner);
    // The script must be closed before it is started: its text may still be buffered, and Linux
    // refuses to run a file that is open for writing.
    qex.close();

    form.click("Command3D37");
    EXPECT_EQ(form.focus(), "Text49");
    form.press(Qt::Key_Return);
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO: CUPOM GRAVADO"});
    EXPECT_FALSE(form.isVisible("Frame2"));
    // QEX runs as a process of its own, so its mark may appear some time after the click returns.
    EXPECT_TRUE(QTest::qWaitFor([&] { return QFile::exists(desk.brumela.folder + "/started"); }));
    // The code is cut to 13 characters and the description to 29. A broken quantity can't be
    // printed, so 1.5 at 100 becomes 1 at 150,00. VELA, of type X, is left out.
    EXPECT_EQ(rows("printf('%s|%s|%s|%s', quote(txtCodigo), txtDescricao, txtQtde, txtValorUnitario)"),
              "'1234567890123'|AMORTECEDOR DIANTEIRO ESQUERD|2|1.234,50; '9'|TROCA|1|150,00; "
              "NULL|RETIFICA|1|0,50");
    // The items add up to 2469 + 150 + 0.5 = 2619.5 and the order's total is 2600, hence D for a
    // discount of 19,50. DISTINCT gives one row because all items carry the same values.
    EXPECT_EQ(
        desk.brumela.BDGERAL->texts(
            "SELECT DISTINCT printf('%s %s %s %s %s %s %s %s %s %s %s %s', CPF, txtAliquota, "
            "TipoQuantidade, CasasDecimais, TipoDesconto, txtDesconto, FormaPagamento, AcrescimoDesconto, "
            "TipoAcrescimoDesconto, ValorAcrescimoDesconto, ValorPago, Mensagem) FROM CUPON"),
        QStringList{"52998224725 1800 I 2 % 0000 DINHEIRO D $ 19,50 2.600,00 Obrigado, volte sempre!"});
    EXPECT_EQ(invoice("CF57", "CODCLI NOMCLI OS EMISSAO VENCTO VALORTOTAL TXA BASEICM TXB"),
              "'7' 'ANA' '5202457' '2024-05-07' '2024-05-07' 2600.0 'CUPOM FISCAL' 0.0 NULL");
    // Unlike the receipt, the record keeps the whole code and the quantity of 1.5. RETIFICA, of
    // type T, is in neither the second part nor the second service.
    EXPECT_EQ(invoice("CF57", "PEC1 QTD1 VALORT1 SIT1 MEDI1 NOME2 QTD22 NOMS1 QTS1 VALORUS1 NOMS2"),
              "'12345678901234567890' 2.0 2469.0 '060' '' '' 0.0 'TROCA' 1.5 100.0 ''");
}

TEST_F(Receipt, IsThisDesksWhenQexStartsHoweverLongTheMessageStood)
{
    // Plays another desk that hands over order 58 while the message is open. The former handler is
    // captured before the assignment replaces it, and still gives the answer.
    messages().answer = [this, read = messages().answer](const QString &text, const QString &title,
                                                         bool asks) {
        if (text == "CUPOM GRAVADO")
            handOver(58);
        return read(text, title, asks);
    };
    form.click("Command3D37").press(Qt::Key_Return);
    // Three rows with Ana's CPF mean that order 57 is in CUPON again; order 58 would have left a
    // single row with 000.
    EXPECT_EQ(rows("CPF"), "52998224725; 52998224725; 52998224725");
}

TEST_F(Receipt, TakesACnpjThatIsTypedWithItsPunctuationWhole)
{
    form.click("Command3D37").type("Text49", "12.abc.345/01de-35").click("Command3D39");
    // Fifteen characters take in the first separator, which proves that nothing follows the 14 of
    // the number.
    EXPECT_EQ(rows("CPF").left(15), "12ABC34501DE35;");
}

TEST_F(Receipt, ReplacesTheOneBeforeAndIsFiledOnce)
{
    const QString sums = "AcrescimoDesconto || ' ' || ValorAcrescimoDesconto || ' ' || ValorPago";
    handOver(57);
    handOver(58, InvoiceCustomer::Zero);
    EXPECT_EQ(rows(sums), "A 0000 ,50");
    desk.run("UPDATE OS SET TOTAL = 10.5 WHERE CODIGO = 58");
    handOver(58);
    // The item costs 0.5 and the total is now 10.5, so the difference of 10,00 is a surcharge, A.
    EXPECT_EQ(rows(sums), "A 10,00 10,50");
    EXPECT_EQ(desk.value("SELECT count(*) FROM NF"), "2");
    // The second hand-over of order 58 changed the receipt but not its record, which still has the
    // total 0.5 and the customer 0.
    EXPECT_EQ(invoice("CF58", "CODCLI OS VALORTOTAL PEC1 NOME1"), "'0' NULL 0.5 '' NULL");
}

TEST_F(Receipt, CarriesMoreLinesThanItsInvoiceRecord)
{
    for (int item = 1; item <= 29; ++item)
        desk.run("INSERT INTO ITEMOS (CODIGO, ITEM, TIPO, DESCRICAO, QTD, VLRUNI) VALUES (59, ?, ?, ?, 1, 1)",
                 {item, item <= 6 ? "S" : "P", item});
    handOver(59);
    EXPECT_EQ(desk.value("SELECT count(*) FROM CUPON"), "29");
    // Items 1 to 6 are services and 7 to 29 parts, so the 22nd part is item 28. A blank customer
    // name is filed as NULL.
    EXPECT_EQ(invoice("CF59", "NOMS5 NOME1 NOME22 CODCLI NOMCLI"), "'5' '7' '28' NULL NULL");
}

TEST_F(Receipt, NeverKeepsTheBuyerBefore)
{
    form.click("Command3D37");
    show(58);
    // The order changed behind the open frame. Bia has no CPF, so the box must become empty and
    // not keep Ana's number.
    form.click("Command3D39");
    EXPECT_EQ(form.text("Text49"), "");
    form.type("Text49", "  ").click("Command3D39").press(Qt::Key_Escape);
    EXPECT_FALSE(form.isVisible("Frame2"));
    show(59);
    form.click("Command3D37");
    EXPECT_EQ(form.text("Text49"), "00000000000000");
    EXPECT_EQ(desk.messages(), (QStringList{"ATENÇÃO: NÃO PODE ESTAR VAZIO. PREECHA COM ZEROS",
                                            "ATENÇÃO: CLIENTE NÃO CADASTRADO!"}));
    EXPECT_EQ(rows("CPF"), "");
}

TEST_F(Receipt, ThatIsRefusedLeavesTheOneBefore)
{
    handOver(58);
    form.click("Command3D37");
    // The changes pile up, so each new obstacle must be noticed before the former ones. In another
    // order, an early one would hide the rest.
    const struct {
        QString meanwhile, answer;
    } cases[] = {
        {"CREATE TRIGGER BROKEN BEFORE INSERT ON NF BEGIN SELECT RAISE(FAIL, 'x'); END", "TENTE NOVAMENTE!"},
        {"UPDATE ITEMOS SET VLRUNI = NULL WHERE ITEM = 5", "VERIFIQUE: VALOR UNITÁRIO DE PEÇA INCORRETO!!"},
        {"UPDATE ITEMOS SET TIPO = 'X'", "ATENÇÃO: NÃO HÁ ÍTENS NESTA OS!"},
        {"UPDATE OS SET FECHAMENTO = NULL", "ATENÇÃO: OS NÃO FECHADA!"},
    };
    for (const auto &test : cases) {
        desk.run(test.meanwhile);
        form.click("Command3D39");
        const QStringList told = desk.messages();
        EXPECT_TRUE(told.size() == 1 && told[0].contains(test.answer)) << told.join('|').toStdString();
        // Order 58's receipt survives even when the insert into NF fails. RAISE(FAIL) undoes
        // nothing by itself, so the hand-over has to roll back what it did to CUPON.
        EXPECT_EQ(rows("ValorPago"), ",50");
    }
}

TEST_F(Receipt, NeedsTheRightsAndAClosedOrder)
{
    show(0);
    form.click("Command3D37");
    show(57);
    desk.brumela.NIVELACESSO = "LORD";
    form.click("Command3D37");
    desk.brumela.PERMISSOES["ACD"] = "N";
    form.click("Command3D37");
    // Order 0 doesn't exist and counts as not closed. The level is still LORD at the last click,
    // so the flag ACD is looked at before the level.
    EXPECT_EQ(desk.messages(), (QStringList{"ATENÇÃO: OS NÃO FECHADA!", onlyConsults, refusedFlag}));
    EXPECT_FALSE(form.isVisible("Frame2"));
}

TEST_F(Receipt, TellsOfAMissingQex)
{
    form.click("Command3D37").click("Command3D39");
    // The fixture puts no QEX in the folder, so starting it fails after the receipt is stored.
    EXPECT_TRUE(desk.messages().last().contains("O CUPOM NÃO FOI IMPRESSO"));
}

} // namespace
