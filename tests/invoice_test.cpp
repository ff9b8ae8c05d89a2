/*
 * Plays a user at the invoice window Form7: orders are loaded, saved under typed numbers, looked
 * up, printed and cancelled, and the rows in NF are compared. An order too long for one invoice
 * becomes a chain, in which each save loads the lines for the next one. The fixture lays the order
 * in the database, and load() and save() carry the usual steps, so the tests only state where they
 * depart from them.
 */
#include "desk.h"
#include "refusals.h"

#include "platform/controls/grid.h"

#include <gtest/gtest.h>

#include <QRegularExpression>

namespace
{

class Invoices : public testing::Test
{
protected:
    // One letter for each line's kind. Lines are numbered 2, 4, 6, cost 10 each and are named after their
    // place.
    void addOrder(const QString &number, const QString &kinds)
    {
        // Each call adds this customer again, but the order always belongs to customer 1, so the
        // codes of customers added later depend on the number of calls.
        desk.run("INSERT INTO CLIENTES (NOME, CPF, ENDERECO, NUMERO, CIDADE, UF) "
                 "VALUES ('JOÃO D''ÁVILA', '52998224725', 'RUA DAS FLORES', '12', 'SANTOS', 'SP')");
        desk.run("INSERT INTO OS (OS, CLIENTE, NOMECLIENTE, DAT1, VLR1) "
                 "VALUES (?, 1, 'JOÃO D''ÁVILA', '2024-06-10', 1234.5)",
                 {number});
        // The highest CODIGO in OS is the order just added. For i = 3 the line has item 6, code
        // C3, name LINHA 3 and SIT T3.
        for (int i = 1; i <= kinds.size(); ++i)
            desk.run(
                "INSERT INTO ITEMOS (CODIGO, ITEM, TIPO, CODDESC, DESCRICAO, QTD, VLRUNI, VLRTOT, SIT) "
                "SELECT max(CODIGO), 2 * ?1, ?2, 'C' || ?1, 'LINHA ' || ?1, 2.5, 4, 10, 'T' || ?1 FROM OS",
                {i, QString(kinds[i - 1])});
    }

    // The item counts the order's parts and not its line numbers: 23 starts at the 23rd part. The
    // date is typed last, after the order has filled the window.
    Screen &load(const QString &order, const QString &item = "1")
    {
        form.type("Text51", order).type("Text52", item).click("Command3D6");
        return form.type("MaskEdBox1", "07052024");
    }

    Screen &save(const QString &number) { return form.type("Text1", number).click("Command3D1"); }

    QString printout() { return desk.printouts().join(' '); }

    // One text for each invoice, in which an empty column leaves two blanks side by side. The four
    // columns are the caller's, the total is always last.
    QStringList stored(const QString &columns)
    {
        return desk.brumela.BDGERAL->texts("SELECT printf('%s %s %s %s %g', " + columns +
                                           ", VALORTOTAL) FROM NF");
    }

    Desk desk;
    // Declared after desk, because it is opened from it and must be gone before it.
    Screen form = desk.open("Form7");
};

const QString loaded = "ATENÇÃO: DADOS DA NOTA CARREGADOS";
const QString nextLoaded = loaded + "! DIGITE O NÚMERO DA NOTA SUBSEQUENTE!!!!";
const QString rest = "ATENÇÃO: SERÁ GERADA OUTRA NOTA FISCAL COM OS ÍTENS RESTANTES!";
const QString taken = "ATENÇÃO!: JÁ EXISTE NF COM ESTE NÚMERO!";

} // namespace

TEST_F(Invoices, AChainHoldsEveryPartOnce)
{
    addOrder("100", "SSSSSSSTX" + QString(23, 'P') + 'S' + QString(22, 'P'));
    load("100");
    EXPECT_EQ(desk.messages(),
              (QStringList{"ATENÇÃO: A NOTA COMPORTA 5 SERVIÇOS. SERVIÇOS QUE NÃO COUBERAM: 2",
                           "ATENÇÃO: SERÁ GERADA OUTRA NOTA FISCAL COM OS ÍTENS A PARTIR DE 23!", loaded}));
    save("1");
    EXPECT_EQ(desk.messages(), (QStringList{rest, nextLoaded}));

    form.click("Command3D4");
    EXPECT_TRUE(printout().contains("LINHA 31"));
    form.click("Command3D1"); // the number is still that of the first invoice
    EXPECT_EQ(form.focus(), QString("Text1"));
    save("2");
    save("1");
    EXPECT_EQ(desk.messages(), (QStringList{taken, nextLoaded, taken}));
    save("3");
    EXPECT_EQ(stored("PEC1, SIT1, PEC22, NOMS1"),
              (QStringList{"C10 T10 C31 LINHA 1 270", "C32 T32 C54 LINHA 33 230", "C55 T55   10"}));
    EXPECT_EQ(form.text("Text4"), QString());

    // Starting at part 23 must build the second invoice of the chain again, down to the same
    // total.
    load("100", "23");
    EXPECT_EQ(desk.messages(), (QStringList{rest, loaded}));
    save("4");
    EXPECT_EQ(stored("PEC1, SIT1, PEC22, NOMS1").last(), QString("C32 T32 C54 LINHA 33 230"));
}

TEST_F(Invoices, NeverTakesTheLinesOfAnotherOrder)
{
    // One part more than an invoice holds, so a rest is waiting after loading, which must not slip
    // into an invoice for something else.
    addOrder("100", QString(23, 'P'));
    addOrder("200", "P");
    load("100").click("Command3D12").type("Text5", "1").type("MaskEdBox1", "07052024");
    save("1");
    // Only the order number is typed over, without loading. The lines of 100 have to go, since
    // they would be stored under 200.
    load("100").type("Text51", "200");
    save("2");
    load("200");
    desk.messages();
    // A failed load must also drop the lines of 200 that are still on the window.
    load("300");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: ORÇAMENTO NÃO ENCONTRADO"});
    save("3");
    load("100").type("Text51", "");
    save("4");
    EXPECT_EQ(stored("NUMERO, OS, CODCLI, PEC1"),
              (QStringList{"1  1  0", "2 200 1  0", "3 300 1  0", "4  1  0"}));
}

// The name is printed with the CPF of the code.
TEST_F(Invoices, ACustomersCodeAndNameAreStoredAsOne)
{
    addOrder("100", "P");
    desk.run("INSERT INTO CLIENTES (NOME) VALUES ('MARIA')");
    desk.run("INSERT INTO OS (OS) VALUES ('200')"); // a counter sale without a customer
    // Each road lists its steps as box=text, in the order typed. The later step decides: a known
    // code or name brings its partner along, an unknown code 77 clears the name, and an order
    // without a customer leaves the chosen one alone.
    const struct {
        QStringList typed;
        QString stored;
    } roads[] = {
        {{"Text5=2"}, "2|MARIA"},
        {{"Text4=maria"}, "2|MARIA"},
        {{"Text51=100", "Text5=2"}, "2|MARIA"},
        {{"Text51=100", "Text4=maria"}, "2|MARIA"},
        {{"Text51=100", "Text51=200", "Text4=MARIA"}, "2|MARIA"},
        {{"Text5=2", "Text51=200"}, "2|MARIA"},
        {{"Text5=2", "Text51=100"}, "1|JOÃO D'ÁVILA"},
        {{"Text5=2", "Text5=77"}, "77|"},
        {{"Text5=77", "Text4=PEDRO"}, "77|PEDRO"},
        {{"Text4=PEDRO", "Text5=0"}, "0|PEDRO"},
    };
    int number = 0;
    for (const auto &[typed, wanted] : roads) {
        form.type("MaskEdBox1", "07052024");
        for (const QString &step : typed)
            form.type(step.section('=', 0, 0), step.section('=', 1));
        save(QString::number(++number));
        // The newest row comes first, which is the one just saved.
        EXPECT_EQ(desk.value("SELECT CODCLI || '|' || NOMCLI FROM NF ORDER BY IDLINHA DESC"), wanted)
            << typed.join(' ').toStdString();
    }
    form.type("Text4", "PEDRO").type("Text5", "").type("MaskEdBox1", "07052024");
    save("X");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - CLIENTE"});
}

TEST_F(Invoices, ShowsPrintsAndCancelsTheRowThatWasPicked)
{
    addOrder("100", "PSP");
    desk.run("INSERT INTO NF (NUMERO, NOMCLI, NOME1) VALUES ('12', 'JOÃO ANTIGO', 'OUTRA')");
    load("100")
        .type("Text2", "VENDA")
        .type("Text39", "1234,5")
        .click("Command3D2")
        .type("Text61", "PEDIDO 55");
    form.click("Command1");
    save("13");
    // Now two invoices bear the number 12, so printing and cancelling must go by the picked row
    // and not by the number.
    desk.run("UPDATE NF SET NUMERO = '12'");
    EXPECT_EQ(stored("BASEICM, VALORIPI, VALORFRETE, TXA").last(), QString("30.0 0.0  PEDIDO 55 30"));

    // "joao" has to find JOÃO, without the accent and in another case.
    form.click("Check3D1")
        .type("Text4", "joao")
        .click("Command3D15")
        .click("Command3D4")
        .click("Command3D15");
    form.choose("MSFlexGrid1", "30,00");
    const Grid *lines = form.find<Grid>("MSFlexGrid2");
    // Parts fill the grid's rows 0 to 21 and services start at row 22, so LINHA 2, a service, is
    // found there.
    EXPECT_EQ(lines->text(0, 1) + lines->text(0, 2) + lines->text(22, 2), QString("2,5LINHA 1LINHA 2"));
    EXPECT_EQ(form.text("Text39"), QString("1.234,50"));
    desk.run("UPDATE NF SET NOMS1 = ''"); // a line without a name counts in the total, so it is printed
    form.click("Command3D4");
    const QString paper = printout();
    EXPECT_TRUE(paper.contains(QRegularExpression("Total\\s+2,5\\s+4,00"))) << paper.toStdString();
    for (const QString &text :
         QStringList{"LINHA 3", "10/06/2024", "1.234,50", "RETENÇÃO", "PEDIDO 55", "RUA DAS FLORES"})
        EXPECT_TRUE(paper.contains(text)) << text.toStdString();
    EXPECT_FALSE(paper.contains("OUTRA"));

    desk.messages();
    form.click("Command3D3").click("Command3D3").click("Command3D13").click("Command3D4");
    EXPECT_EQ(desk.messages(), (QStringList{"ATENÇÃO: Você tem certeza que deseja excluir?\nNF Nº 12",
                                            "ATENÇÃO: ENCONTRE PRIMEIRO A NF A SER EXCLUÍDA!",
                                            "ATENÇÃO: NF EXCLUÍDA!", "NF EXCLUÍDA!"}));
    // Only the picked row is cancelled; the older invoice 12 has IDLINHA 1 and stays. A cancelled
    // invoice no longer prints.
    EXPECT_EQ(desk.value("SELECT group_concat(IDLINHA) FROM NF WHERE EXCLUIDA = 'S'"), QString("2"));
    EXPECT_EQ(desk.printouts(), QStringList());
}

TEST_F(Invoices, AnOrderWithoutACodeDoesNotInheritOne)
{
    addOrder("100", "P");
    desk.run("INSERT INTO OS (OS, NOMECLIENTE) VALUES ('200', 'PEDRO')");
    desk.run("INSERT INTO NF (NUMERO) VALUES ('12')");
    load("100");
    // Order 200 has a name but no code, so the 1 left by order 100 must be emptied, or PEDRO would
    // be stored as another customer.
    EXPECT_TEXT(texts(load("200"), {"Text5", "Text4"}), "|PEDRO");
    // A code typed by hand, in contrast, outlasts loading the order again.
    form.type("Text5", "7");
    load("200");
    save("1#"); // the # is no wildcard, so this is not the invoice 12
    EXPECT_EQ(desk.value("SELECT CODCLI FROM NF WHERE NUMERO = '1#'"), "7");
}

TEST_F(Invoices, LeavesStoredInvoicesAlone)
{
    desk.run("INSERT INTO NF (NUMERO, NOMCLI) VALUES ('12', 'ANA')");
    // Here the star is a wildcard: 1* finds invoice 12 and shows its number. The name typed over
    // it is refused on saving.
    form.type("Text1", "1*").type("Text4", "OUTRA").click("Command3D1");
    EXPECT_EQ(desk.messages(),
              QStringList{"ATENÇÃO!: UMA NF GRAVADA NÃO PODE SER ALTERADA! LIMPE A TELA PARA GERAR OUTRA."});
    EXPECT_EQ(texts(form, {"Text1", "Text4"}), "12|OUTRA");
    form.type("Text1", "12").enter("Text2").click("Check3D1").click("Command3D1").click("Command3D4");
    EXPECT_EQ(texts(form, {"Text1", "Text4"}), "|");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: ENCONTRE PRIMEIRO A NF A SER EMITIDA!"});
    desk.answer = false;
    // After the number has changed to 110, the second click must not ask about invoice 12 again.
    form.type("Text1", "12").click("Command3D3").type("Text1", "110").press(Qt::Key_Tab).click("Command3D3");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO: Você tem certeza que deseja excluir?\nNF Nº 12"});

    desk.answer = true;
    desk.brumela.NIVELACESSO = "LORD";
    form.type("Text1", "12")
        .press(Qt::Key_Tab)
        .click("Command3D3")
        .click("Command3D12")
        .type("Text5", "1")
        .type("MaskEdBox1", "07052024");
    save("13");
    // One refusal for cancelling and one for saving; invoice 12 is untouched and no 13 exists.
    EXPECT_EQ(desk.messages(), QStringList(2, onlyConsults));
    EXPECT_EQ(stored("NUMERO, NOMCLI, EXCLUIDA, OS"), QStringList{"12 ANA   0"});
}
