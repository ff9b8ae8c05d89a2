/*
 * Drives two purchasing windows the way a user does, through typed text, clicks and keys, and then
 * checks the messages, the printouts and the rows left in the database. Purchasing seeds a
 * company, two suppliers and two parts; Requisitions works on Form17 and Quotations on Form31 with
 * these seeds. Tests also change the tables directly through desk.run, which stands for another
 * workstation saving at the same time. Reading desk.messages() or desk.printouts() also empties
 * them, so an expectation covers what came since the last reading, and an extra reading between
 * two steps changes what the next one sees.
 */
#include "desk.h"

#include "platform/controls/grid.h"

#include <QApplication>

#include <gtest/gtest.h>

namespace
{

class Purchasing : public testing::Test
{
protected:
    // The window is opened before the rows below exist, so the tests also rely on it reading
    // suppliers and parts when they are needed and not just once at the start.
    explicit Purchasing(const QString &window) : form(desk.open(window))
    {
        desk.run("INSERT INTO REGISTRO (NOME, ENDERECO, NUMERO, CIDADE, UF, FONE1) "
                 "VALUES ('OFICINA MODELO LTDA', 'RUA DAS FLORES', '12', 'CAMPINAS', 'SP', '19 3232-0000')");
        // The order matters: the first supplier gets code 1 and the second code 2, and the
        // expectations below name them by these codes. The second has nothing but a name, so Null
        // columns are covered too.
        desk.run("INSERT INTO CREDOR (NOME, FAB, CPF, ENDERECO, CIDADE, UF, TELEFONE) VALUES "
                 "('AUTOPEÇAS D''ÁVILA', 'S', '11222333000181', 'AV. BRASIL, 900', 'SANTOS', 'SP', '13 "
                 "3222-1000'), "
                 "('CASA DO FREIO', 'S', NULL, NULL, NULL, NULL, NULL)");
        // F1 starts with a Null stock and V2 with 10, so a delivery has to count Null as zero: 3
        // pieces of F1 must give 3, and 2 of V2 must give 12.
        desk.run("INSERT INTO PECAS (CODIGO, NOME, PRCUSTO, ESTOQUE) "
                 "VALUES ('F1', 'FILTRO DE ÓLEO', 12.5, NULL), ('V2', 'VELA DE IGNIÇÃO', 8, 10)");
    }

    // Every row of a query as its values with blanks between them, Null as "-".
    QStringList rows(const QString &sql)
    {
        QStringList found;
        for (Query query(*desk.brumela.BDGERAL, sql); query.next();) {
            QStringList cells;
            // An empty text stays distinct from Null: it leaves two blanks in a row, as in "X9
            // UNO - - 2", where the second column is stored but empty.
            for (int i = 0; i < query.columns(); ++i)
                cells.append(query.isNull(i) ? QString("-") : query.value(i).toString());
            found.append(cells.join(' '));
        }
        return found;
    }

    // Must stay above form: members are initialized in the order of their declaration, and form is
    // made from desk.
    Desk desk;
    Screen form;
};

const QString postingStays =
    "ATENÇÃO!: ESTA ENTREGA JÁ FOI LANÇADA! O ESTOQUE E AS CONTAS A PAGAR FICAM COMO "
    "ESTÃO. SE FOR O CASO, CORRIJA-OS À PARTE.";

class Requisitions : public Purchasing
{
protected:
    Requisitions() : Purchasing("Form17") {}

    // Fills in the number, the invoice, the purchase date and supplier 1, but not the delivery
    // date in MaskEdBox3. That date is what makes a save post stock and payables, so each test
    // decides on it. Returns the form itself to let the calls go on in a chain.
    Screen &typeHeader(const QString &number)
    {
        form.type("Text17", number).type("Text3", "NF 77").type("MaskEdBox1", "05032024");
        return form.choose("Combo2", "AUTOPEÇAS D'ÁVILA");
    }

    void addPending()
    {
        desk.run("INSERT INTO REQUISICAO (REQUISICAO, CODCRE, NOMCRE, FATURA, VALOR, DATREQ, DATESP, "
                 "VENCIMENTO, V2, "
                 "CODPEC1, NOMPEC1, QTD1, VLU1, VLT1, CODPEC3, NOMPEC3, QTD3, VLU3, VLT3) VALUES ('P1', 1, "
                 "'AUTOPEÇAS D''ÁVILA', '9', 1040, '2024-03-05', '2024-03-12', '2024-04-01', '2024-05-03', "
                 "'F1', 'FILTRO DE ÓLEO', 2, 10, 20, 'V2', 'VELA DE IGNIÇÃO', 120, 8.5, 1020)");
    }
};

class Quotations : public Purchasing
{
protected:
    // Gives F1 a model and a dearest purchase, while V2 has neither. A quotation that wrongly
    // keeps data of the former part can thus be told from a right one.
    Quotations() : Purchasing("Form31")
    {
        desk.run("UPDATE PECAS SET MODELO = 'GOL', PMAX = 14, DMAX = '2024-01-02', IMAX = 7, FMAX = 'CASA DO "
                 "FREIO' "
                 "WHERE CODIGO = 'F1'");
    }

    // Saves quotation 1 for F1 with supplier 2 in the first offer and supplier 1 in the second.
    // Part and second supplier are typed in small letters, the latter without accents, and must
    // still be found. The messages are dropped at the end so that a test starts with an empty
    // list.
    void addQuotation()
    {
        form.enter("MaskEdBox9")
            .type("Text8", "SÓ ORIGINAL")
            .type("Text1", "f1")
            .choose("Combo3", "CASA DO FREIO");
        form.type("MaskEdBox1", "1234,5").type("MaskEdBox2", "10052024").type("Combo1", "autopecas d'avila");
        form.click("Command3D21");
        desk.messages();
    }
};

} // namespace

TEST_F(Requisitions, PostsADeliveryOnce)
{
    // The first due date is 10 January 2024. 60 days later is 10 March, because February has 29
    // days that year, and 90 days later is 9 April.
    typeHeader("P1").type("MaskEdBox3", "07032024").type("MaskEdBox4", "10012024");
    form.type("Text10", "60").type("Text11", "90"); // the second date stays empty
    form.type("Text12", "f1").click("Command3D1").type("Text23", "3");
    form.choose("Combo1", "VELA DE IGNIÇÃO").click("Command3D1").type("Text6", "2").type("MaskEdBox10", "");
    form.type("MaskEdBox16", "162,5").click("Command3D22");

    EXPECT_EQ(desk.messages(),
              (QStringList{"LANÇAMENTO CADASTRADO COM CÓDIGO: 1", "LANÇAMENTO CADASTRADO COM CÓDIGO: 2",
                           "LANÇAMENTO CADASTRADO COM CÓDIGO: 3",
                           "Inclusão: Requisição Cadastrada com Código: 1"}));
    // 200,00 in three parts is cut to 66,66 each, and the last one takes the remaining cents:
    // 200,00 - 2 x 66,66 = 66,68. The sum must stay exact. Amounts to be paid are stored as
    // negative.
    EXPECT_EQ(
        rows("SELECT VENCIMENTO, VALORR, VALORU FROM CTASPAGAR"),
        (QStringList{"2024-01-10 -66.66 -66.66", "2024-03-10 -66.66 -66.66", "2024-04-09 -66.68 -66.68"}));
    EXPECT_EQ(
        rows("SELECT DISTINCT TIPO, BANCO, CENTRO, CREDOR, FATURA, PAGAMENTO, DESCRICAO FROM CTASPAGAR"),
        QStringList{"D P 4 1 NF 77 - FORNECIMENTO DE PEÇAS - REQUISIÇÃO: P1"});
    const QString parts = "SELECT ESTOQUE, PRCUSTO, IULT, DULT, PANT FROM PECAS";
    // F1 had no history, so its first purchase is also its previous one, dated by the purchase and
    // not by the delivery. V2 gets its two pieces, but without a unit price its cost and history
    // stay as they were.
    const QStringList posted = {"3 12.5 1 2024-03-05 12.5", "12 8 - - -"};
    EXPECT_EQ(rows(parts), posted);

    // Even emptying the delivery date leads to no second posting.
    form.click("Command3D23").type("MaskEdBox3", "").type("Text23", "4").click("Command3D22");
    form.click("Command3D23").type("MaskEdBox3", "08032024").click("Command3D22");
    EXPECT_EQ(desk.messages(), QStringList(2, postingStays + " GRAVAR ASSIM MESMO?"));
    // The requisition takes the new quantity and date, while the stock of F1 remains at the 3
    // pieces posted first.
    EXPECT_EQ(rows("SELECT QTD1, DATENT FROM REQUISICAO"), QStringList{"4 2024-03-08"});
    EXPECT_EQ(rows(parts), posted);
}

TEST_F(Requisitions, ADeliveryWithoutDueDatesIsDueOnItsDay)
{
    typeHeader("P1").type("MaskEdBox3", "07032024").type("MaskEdBox16", "100").click("Command3D22");
    // A single payable takes the whole amount, due on the delivery date and not on the purchase
    // date of 5 March.
    EXPECT_EQ(rows("SELECT VENCIMENTO, VALORR FROM CTASPAGAR"), QStringList{"2024-03-07 -100"});
}

TEST_F(Requisitions, AChangeAfterTheDeliverySaysThatThePostingStays)
{
    addPending();
    form.click("Command3D19").type("MaskEdBox3", "07032024").click("Command3D22");
    desk.messages();
    // Counts the messages about the delivery since the last call, as reading them empties the
    // list. Calling it once more in between would make the next count too low.
    const auto said = [&] { return desk.messages().filter("ENTREGA").size(); };
    // Quantity 2 is typed again over the same 2 and the price box is merely visited, so the
    // invoice is the one real change.
    form.click("Command3D19")
        .type("Text3", "10")
        .type("Text23", "2")
        .enter("MaskEdBox23")
        .click("Command3D22");
    EXPECT_EQ(said(), 1); // another invoice

    // With the answer no, the question must appear but the stored quantity must remain 2. The 1
    // stays in the form and is saved further down.
    form.click("Command3D19").type("Text23", "1");
    desk.answer = false;
    form.click("Command3D22");
    EXPECT_EQ(said(), 1);
    EXPECT_EQ(rows("SELECT QTD1 FROM REQUISICAO"), QStringList{"2"});
    desk.answer = true;
    desk.run("UPDATE REQUISICAO SET QTD3 = 5");
    form.click("Command3D22").click("Command3D22"); // the first press only shows what the other desk has done
    EXPECT_EQ(said(), 2);
    // Both changes survive: the 1 typed here and the 5 that the other desk stored in the meantime.
    EXPECT_EQ(rows("SELECT QTD1, QTD3 FROM REQUISICAO"), QStringList{"1 5"});

    form.click("Command3D19").type("Text23", "3");
    desk.run("DELETE FROM REQUISICAO");
    form.click("Command3D22"); // and includes it again
    EXPECT_EQ(said(), 1);
    // The two payables are those of the first save, one for each due date, and F1 still has its 2
    // pieces. Including the deleted requisition again must not post it again.
    EXPECT_EQ(rows("SELECT count(*), ESTOQUE FROM CTASPAGAR, PECAS WHERE PECAS.CODIGO = 'F1'"),
              QStringList{"2 2"});
    // Deleting the requisition doesn't undo the posting either, so this too has to say so.
    form.click("Command3D19").click("Command3D17");
    EXPECT_EQ(said(), 1);
}

TEST_F(Requisitions, ADeliveryNamesWhatDoesNotComeIntoStock)
{
    addPending();
    form.click("Command3D19").type("Text48", "").type("Text5", "FRETE").type("MaskEdBox16", "30");
    desk.answer = false;
    form.type("MaskEdBox3", "07032024").click("Command3D22");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: SEM O CÓDIGO DA PEÇA, NÃO ENTRA NO ESTOQUE: FILTRO DE "
                                           "ÓLEO. LANÇAR A ENTREGA ASSIM MESMO?"});
    EXPECT_EQ(rows("SELECT count(*) FROM CTASPAGAR"), QStringList{"0"});
    // The answer is still no, so this save gets through only because nothing is left to ask. Stock
    // then goes from Null to 2 for F1 and from 10 to 130 for V2.
    form.type("Text48", "F1").click("Command3D22");
    EXPECT_EQ(rows("SELECT ESTOQUE FROM PECAS"), QStringList({"2", "130"}));
}

// The part beside "Peça" comes into the line whose quantity was typed first, and covers no other one.
TEST_F(Requisitions, AnAddedPartTakesTheLineThatWaitsForIt)
{
    typeHeader("P1").type("MaskEdBox3", "07032024");
    const QStringList second = {"Text49", "Text5", "Text6", "MaskEdBox10"};
    form.type("MaskEdBox22", "30"); // freight
    form.type("Text6", "4").type("MaskEdBox10", "12").choose("Combo1", "VELA DE IGNIÇÃO");
    desk.answer = false;
    form.click("Command3D22");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: SEM O CÓDIGO DA PEÇA, NÃO ENTRA NO ESTOQUE: R$ 48,00. "
                                           "LANÇAR A ENTREGA ASSIM MESMO?"});
    EXPECT_TEXT(texts(form.click("Command3D1"), second), "V2|VELA DE IGNIÇÃO|4|12");
    EXPECT_EQ(form.text("MaskEdBox22"), "30");

    // Another part in its place brings its own price.
    form.type("MaskEdBox10", "").type("Text49", "").click("Command3D1").type("Text49", "");
    EXPECT_TEXT(texts(form.choose("Combo1", "FILTRO DE ÓLEO").click("Command3D1"), second),
                "F1|FILTRO DE ÓLEO|4|12,5");

    // A price that was typed for the wrong part only stays with the quantity that is still there.
    const auto replacePart = [&](const QStringList &emptied, const QString &price) {
        // Types the price first, then empties the given boxes and, if asked to, types a price once
        // more before the part is added. The order decides the result: a price typed before the
        // quantity was emptied is treated differently from one typed after.
        form.type(second[3], "14");
        for (const QString &box : emptied)
            form.type(box, "");
        if (!price.isEmpty())
            form.type(second[3], price);
        return texts(form.click("Command3D1"), second);
    };
    // The quantity of 4 is still there, so the 14 stays. In the next case the quantity goes too,
    // and F1 brings its own 12,5. In the last one 14 is typed after the emptying and stays again.
    EXPECT_TEXT(replacePart(second.first(2), ""), "F1|FILTRO DE ÓLEO|4|14");
    EXPECT_TEXT(replacePart(second.first(3), ""), "F1|FILTRO DE ÓLEO||12,5");
    EXPECT_TEXT(replacePart(second.first(3), "14"), "F1|FILTRO DE ÓLEO||14");
}

TEST_F(Requisitions, TheNextPurchaseTypedOverAShownOneLeavesIt)
{
    addPending();
    form.click("Command3D19").type("MaskEdBox3", "07032024").click("Command3D22").click("Command3D19");
    desk.messages();
    // Another number and supplier over a shown requisition count as a new one, after a question.
    // P2 must not inherit the delivery date of P1, or it would pass as already delivered.
    form.type("Text17", "P2").choose("Combo2", "CASA DO FREIO").click("Command3D22");
    EXPECT_EQ(desk.messages(), QStringList({"ATENÇÃO!: INCLUIR COMO NOVO REGISTRO?",
                                            "Inclusão: Requisição Cadastrada com Código: 2"}));
    // One that is first due on another day has its own later due dates, even after a refused save.
    for (const QString &invoice : QStringList{"10", ""}) {
        // Leaving the box with Tab looks up requisition 1, so each round starts from its dates of
        // 1 April and 3 May.
        form.type("Text1", "1").press(Qt::Key_Tab).type("Text17", "P3").choose("Combo2", "CASA DO FREIO");
        form.type("Text3", invoice);
        // The empty invoice makes the first save fail. The form must still know afterwards that
        // the second due date came from P1, or 3 May would end up in the new requisition.
        if (invoice.isEmpty())
            form.click("Command3D22").type("Text3", "11");
        form.type("MaskEdBox4", "10042024").click("Command3D22");
    }
    EXPECT_EQ(rows("SELECT REQUISICAO, CODCRE, DATENT, VENCIMENTO, V2 FROM REQUISICAO"),
              QStringList({"P1 1 2024-03-07 2024-04-01 2024-05-03", "P2 2 - 2024-04-01 2024-05-03",
                           "P3 2 - 2024-04-10 -", "P3 2 - 2024-04-10 -"}));
}

TEST_F(Requisitions, KeepsThePurchaseHistory)
{
    const struct {
        QString price, history; // the requisitions of the dearest, cheapest, previous and last purchase
    } purchases[] = {{"10", "1 1 1 1"}, {"12", "2 1 1 2"}, {"12", "2 1 2 3"}, {"9", "2 4 3 4"}};
    for (const auto &[price, history] : purchases) {
        // From the second round on, the number P already exists and the form offers to show that
        // requisition. Answering no keeps the typed one.
        desk.answer = false;
        typeHeader("P").type("MaskEdBox3", "07032024").type("Text48", "F1").type("MaskEdBox23", price);
        form.click("Command3D22");
        // A first purchase fills all four places. The second one at 12 equals the highest price
        // and doesn't replace it, so IMAX stays 2; the 9 then becomes the cheapest and leaves 3 as
        // the previous one. PRCUSTO follows the latest price.
        EXPECT_EQ(rows("SELECT IMAX, IMIN, IANT, IULT, PRCUSTO FROM PECAS").first(), history + ' ' + price);
    }
    // The purchases had a price but no quantity, so the Null stock of F1 ends as 0.
    EXPECT_EQ(rows("SELECT PMAX, PMIN, PANT, PULT, ESTOQUE FROM PECAS").first(), QString("12 9 12 9 0"));
}

TEST_F(Requisitions, StoresNothingOfARefusedPosting)
{
    addPending();
    // Expects one message, no payable and a stock sum of 10, which is V2 alone because sum() skips
    // the Null of F1. The delivery date must remain in its box, since the next attempt is made
    // from the same form.
    const auto expectRefusal = [&](const QString &text) {
        form.click("Command3D22");
        EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: " + text});
        EXPECT_EQ(rows("SELECT count(*) FROM CTASPAGAR UNION ALL SELECT sum(ESTOQUE) FROM PECAS"),
                  (QStringList{"0", "10"}));
        EXPECT_EQ(form.text("MaskEdBox3"), QString("07/03/2024"));
    };
    form.type("Text1", "1").type("MaskEdBox3", "07032024").type("Text50", "V*");
    expectRefusal("PEÇA NÃO ENCONTRADA: V* (LINHA 3). NADA FOI GRAVADO!");
    EXPECT_EQ(rows("SELECT DATENT, CODPEC3 FROM REQUISICAO"), QStringList{"- V2"});

    form.type("Text50", "V2");
    desk.run("UPDATE REQUISICAO SET DATENT = '2024-03-06'");
    expectRefusal("ESTA ENTREGA JÁ FOI LANÇADA POR OUTRA ESTAÇÃO! NADA FOI GRAVADO.");

    desk.run("UPDATE REQUISICAO SET DATENT = NULL");
    // This level may look but not store, and MENTOR below may do both.
    desk.brumela.NIVELACESSO = "LORD";
    expectRefusal("DESCULPE, SUA SENHA PERMITE APENAS CONSULTAS");

    desk.brumela.NIVELACESSO = "MENTOR";
    form.click("Command3D22");
    // After three refusals the same form posts exactly once: 10 + 2 + 120 = 132.
    EXPECT_EQ(rows("SELECT DATENT, sum(ESTOQUE) FROM REQUISICAO, PECAS"), QStringList{"2024-03-07 132"});
}

TEST_F(Requisitions, TotalsFollowChangesAndEmptiedBoxesAreStored)
{
    addPending();
    // A total typed by hand must survive a walk through unchanged boxes. "1.000" is read with the
    // dot as thousands separator.
    form.click("Command3D19")
        .type("Text4", "1.000")
        .enter("Text23")
        .enter("MaskEdBox23")
        .enter("MaskEdBox22");
    EXPECT_EQ(form.enter("Text49").text("Text4"), QString("1000"));
    EXPECT_EQ(form.type("MaskEdBox23", "2,5").enter("Text49").text("Text4"), QString("1025"));
    form.type("Text12", "X9").click("Command3D1");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: PEÇA NÃO ENCONTRADA"});

    form.type("Text50", "").type("Text24", "").type("MaskEdBox5", "").type("MaskEdBox2", "");
    desk.run("UPDATE REQUISICAO SET NOMPEC9 = 'DE OUTRA MESA'");
    form.click("Command3D22").click("Command3D22"); // the first click only shows the other desk's line
    EXPECT_EQ(rows("SELECT VALOR, CODPEC2, CODPEC3, QTD3, VLT3, V2, DATESP, NOMPEC9 FROM REQUISICAO"),
              QStringList{"5 - - - - - 2024-03-12 DE OUTRA MESA"});
}

TEST_F(Requisitions, CountsDaysOnlyWhenSomethingChanged)
{
    addPending();
    // Enters the day count and leaves it again without typing, then reads the second due date. A
    // mere visit must not work the date out again.
    const auto passed = [&] { return form.enter("Text9").enter("Text12").text("MaskEdBox5"); };
    // The 30 is typed before the look-up, and the requisition then brings dates that are 32 days
    // apart. The stored date must win over the count.
    form.type("Text9", "30").click("Command3D19");
    EXPECT_EQ(passed(), QString("03/05/2024"));
    form.type("MaskEdBox4", "10012024");
    EXPECT_EQ(passed(), QString("03/05/2024")); // typed, since it isn't 30 days after the first date
    // An emptied date of the stored requisition stays empty, whereas after Command3D24 below the
    // same emptying lets the count fill it in again: 1 June plus 30 days is 1 July.
    form.type("MaskEdBox5", "");
    EXPECT_EQ(passed(), QString());

    form.click("Command3D24").type("MaskEdBox4", "01062024");
    EXPECT_EQ(passed(), QString("01/07/2024"));
    form.type("MaskEdBox5", "");
    EXPECT_EQ(passed(), QString("01/07/2024"));
}

TEST_F(Requisitions, DatesThatWereWorkedOutFollowTheFirst)
{
    const auto dates = [&] { return texts(form, {"MaskEdBox5", "MaskEdBox6", "MaskEdBox7"}); };
    // The second and third dates come from counts of 30 and 60 days, while the fourth is typed and
    // must not move with the first.
    typeHeader("P1").type("Text9", "30").type("Text10", "60").type("MaskEdBox7", "20052024");
    form.type("MaskEdBox4", "10032024").enter("Text4");
    EXPECT_TEXT(dates(), "09/04/2024|09/05/2024|20/05/2024");
    // Typing over a worked-out date makes it a typed one, so 15 April stays. The third is still 60
    // days after the first and goes to 9 June, even though the first was empty for a moment.
    form.type("MaskEdBox5", "15042024").type("MaskEdBox4", "").type("MaskEdBox4", "10042024").enter("Text4");
    EXPECT_TEXT(dates(), "15/04/2024|09/06/2024|20/05/2024");
    // The count of 90 fills the fifth date, and emptying the count takes it away again, so V5 ends
    // as Null.
    form.type("Text22", "90").enter("Text4").type("Text22", "").click("Command3D22");
    EXPECT_EQ(rows("SELECT VENCIMENTO, V2, V3, V4, V5 FROM REQUISICAO"),
              QStringList{"2024-04-10 2024-04-15 2024-06-09 2024-05-20 -"});

    // After a look-up the dates themselves show what was worked out: 9 June is 60 days after 10
    // April and moves on to 10 June, while 15 April fits no count and stays.
    form.click("Command3D19").type("MaskEdBox4", "11042024").click("Command3D22");
    EXPECT_EQ(rows("SELECT VENCIMENTO, V2, V3, V4 FROM REQUISICAO"),
              QStringList{"2024-04-11 2024-04-15 2024-06-10 2024-05-20"});

    // The counts of the requisition before wait until the user comes to them.
    EXPECT_TEXT((form.type("MaskEdBox4", "01062024").enter("Text4"), dates()), "||");
    // Entering one count fills its own date and no other: 60 days after 1 June is 31 July.
    EXPECT_TEXT((form.enter("Text10").enter("Text4"), dates()), "|31/07/2024|");
}

TEST_F(Requisitions, ThePickedPartIsTheOneInBothBoxes)
{
    form.type("Text12", "F1").type("Combo1", "vela de ignicao").click("Command3D1");
    form.type("Combo1", "FILTRO DE ÓLEO").click("Command3D1");
    form.choose("Combo1", "VELA DE IGNIÇÃO").type("Text12", "F?").click("Command3D1");
    form.type("Combo1", "NADA").click("Command3D1").type("Text12", "X9").click("Command3D1");
    EXPECT_TEXT(texts(form, {"Text48", "Text49", "Text50", "Text51"}), "V2|F1|F1|");
    EXPECT_TEXT(texts(form, {"Text12", "Combo1"}), "X9|NADA");
    const QString notFound = "ATENÇÃO!: PEÇA NÃO ENCONTRADA";
    form.click("Command3D1"); // every press says so
    EXPECT_EQ(desk.messages(), QStringList({notFound, notFound, notFound}));

    form.type("Text12", "F1");
    for (int line = 4; line <= 16; ++line)
        form.click("Command3D1");
    EXPECT_EQ(desk.messages().join('|').left(30), QString("ATENÇÃO!: NÃO HÁ LINHA LIVRE! "));
}

TEST_F(Requisitions, NeverMixesTwoSuppliers)
{
    addPending();
    form.click("Command3D19").choose("Combo2", "CASA DO FREIO").type("Combo2", "AUTOPEÇAS D'ÁVILA");
    // The code must belong to the name that was typed last, not to the one chosen in between.
    EXPECT_EQ(form.enter("Text4").text("Text18"), QString("1"));
    // Part of a name is no supplier. The save stops instead of storing it beside the former code.
    form.type("Combo2", "CASA").click("Command3D22");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - FORNECEDOR"});

    // A look-up that failed leaves no former supplier beside the new name.
    form.type("Combo2", "AUTOPEÇAS D'ÁVILA").enter("Text4").type("Combo2", "CASA DO FREIO");
    // A second connection holds the database exclusively, so the look-up started by leaving the
    // supplier box can't read. The lock must be released before the form is used again.
    Database other(desk.brumela.BDGERAL->file());
    other.execute("BEGIN EXCLUSIVE");
    form.enter("Text4");
    other.execute("ROLLBACK");
    EXPECT_TEXT(form.text("Text18"), "");
    form.type("Combo2", "casa do freio").click("Command3D22");
    EXPECT_EQ(rows("SELECT CODCRE, NOMCRE FROM REQUISICAO"), QStringList{"2 CASA DO FREIO"});
}

TEST_F(Requisitions, FindsByIndexAndByNumber)
{
    addPending();
    // The second row has the same number but index 2, and a search by number has to show this
    // newer one.
    addPending();
    form.type("Text17", "p1").click("Command3D22"); // the click must not save the requisition found
    EXPECT_EQ(desk.messages(),
              QStringList{"ATENÇÃO: JÁ EXISTE REQUSIÇÃO PARA ESTE PEDIDO! DESEJA CONSULTAR?"});
    EXPECT_EQ(form.text("Text1"), QString("2"));
    // Nothing may be deleted when the index isn't found. The single message shows that the click
    // went no further.
    form.type("Text1", "7").click("Command3D17");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO: REQUISIÇÃO NÃO ENCONTRADA!"});
    form.type("Text1", "1").enter("Text3").click("Command3D17");
    EXPECT_EQ(rows("SELECT INDICE FROM REQUISICAO"), QStringList{"2"});
}

TEST_F(Requisitions, ListsThePurchasesOfAPart)
{
    addPending();
    // P2 has the part on two lines, once in small letters and without a quantity, and P3 has a
    // code that just begins with V2.
    desk.run("INSERT INTO REQUISICAO (REQUISICAO, CODPEC14, CODPEC15, QTD15) VALUES ('P2', 'v2', 'V2', 5), "
             "('P3', 'V22', NULL, 1)");
    const Grid *grid = form.find<Grid>("MSFlexGrid1");
    form.type("Text3", "BEGUN").type("Text12", "V2").click("Command3D16");
    ASSERT_EQ(grid->rowCount(), 2);
    EXPECT_EQ(grid->text(0, 3) + ' ' + grid->text(0, 4) + ' ' + grid->text(0, 6),
              QString("05/03/2024 120 1.020,00"));
    EXPECT_EQ(grid->text(1, 4), QString());
    EXPECT_FALSE(form.isEnabled("Command3D22"));

    // Escape closes the list and gives back what had been typed. No stored requisition is shown at
    // that point, so deleting stays disabled.
    form.click("Command3D15").click("Command3D16").press(Qt::Key_Escape);
    EXPECT_FALSE(grid->isVisible());
    EXPECT_EQ(form.text("Text3"), QString("BEGUN"));
    EXPECT_FALSE(form.isEnabled("Command3D17"));

    form.click("Command3D16").choose("MSFlexGrid1", "P1");
    EXPECT_EQ(form.text("Text1"), QString("1"));
    EXPECT_TRUE(form.isEnabled("Command3D22") && form.isEnabled("Command3D17") && !grid->isVisible());
}

TEST_F(Requisitions, OpensThePartAndTheSupplier)
{
    // With both boxes empty there is nothing to open, and the form must remain usable.
    form.click("Picture1").click("Picture2");
    EXPECT_FALSE(form.window()->isBlocked());
    Screen part = form.type("Text12", "V?").click("Picture1").opened();
    EXPECT_EQ(part.text("Text1"), QString("V2"));
    part.closeFrame();

    // The first supplier's window is still open when the second one's is asked for.
    QList<Window *> opened;
    for (const QString name : {"CASA DO FREIO", "AUTOPEÇAS D'ÁVILA"}) {
        form.choose("Combo2", name).click("Picture2");
        // The supplier window is reached through the active window, as it opens beside the form
        // without blocking it. The check stops the test before a null pointer is used.
        auto *supplier = qobject_cast<Window *>(QApplication::activeWindow());
        ASSERT_TRUE(supplier && supplier->objectName() == "Form5");
        EXPECT_EQ(Screen(supplier).text("Text2"), name);
        EXPECT_FALSE(form.window()->isBlocked());
        opened.append(supplier);
    }
    for (Window *supplier : opened)
        supplier->close();
}

TEST_F(Requisitions, PrintsTheOrderAndWhatIsPending)
{
    addPending();
    desk.run("INSERT INTO REQUISICAO (REQUISICAO, NOMCRE) VALUES ('P2', 'OUTRO')");
    form.click("Command3D15");
    EXPECT_EQ(desk.printouts(), QStringList());
    EXPECT_EQ(desk.messages(),
              QStringList{"ATENÇÃO!: GRAVE OU ENCONTRE PRIMEIRO A REQUISIÇÃO A SER IMPRESSA!"});
    form.click("Command3D19").click("Command3D15");
    const QString order = desk.printouts().join(' ');
    // The address comes from the supplier's own row, as the requisition stores no more than code
    // and name. The two due dates are printed in one list.
    for (const QString text :
         {"Nº P1", "AV. BRASIL", "VELA DE IGNIÇÃO", "1.040,00", "01/04/2024, 03/05/2024"})
        EXPECT_TRUE(order.contains(text)) << text.toStdString();
    desk.answer = false;
    form.type("Text23", "9").click("Command3D15"); // the supplier would get the old quantity
    EXPECT_EQ(desk.messages().size(), 1);
    EXPECT_EQ(desk.printouts(), QStringList());
    form.click("Command3D19").click("Command3D12");
    // P2 has neither parts nor dates and must still appear among the pending ones.
    EXPECT_TRUE(desk.printouts().join(' ').contains("OUTRO"));

    desk.run("DELETE FROM REQUISICAO");
    form.click("Command3D15");
    EXPECT_EQ(desk.printouts(), QStringList());
    EXPECT_EQ(desk.messages(),
              QStringList{"ATENÇÃO!: ESTE REGISTRO NÃO ESTÁ GRAVADO, OU FOI EXCLUÍDO POR OUTRA ESTAÇÃO!"});
}

TEST_F(Quotations, KeepsItsCopyOfTheHistoryUntilAPartIsTyped)
{
    addQuotation();
    const QString stored =
        "SELECT CODIGO, NOMEPEC, MODELO, PMAX, DMAX, DULT, COTCRE1, COTCRE2, RESCOT FROM COTACAO";
    // The F1 typed as "f1" is stored as in the parts table, and the model and dearest purchase are
    // copied from there. DULT is "-" because the part has no last purchase.
    const QStringList first = {"F1 FILTRO DE ÓLEO GOL 14 2024-01-02 - 2 1 SÓ ORIGINAL"};
    EXPECT_EQ(rows(stored), first);
    EXPECT_EQ(desk.value("SELECT DATCOT FROM COTACAO"), QDate::currentDate().toString(Qt::ISODate));

    desk.run("UPDATE PECAS SET PMAX = 99 WHERE CODIGO = 'F1'");
    desk.run("UPDATE COTACAO SET DATCOT = '2024-02-03'");
    // Looks the quotation up, passes through boxes and empties two of them. Unlike in a
    // requisition, emptied boxes here leave the stored values, and the 99 in the parts table must
    // not get into the copy.
    form.type("Text6", "1").enter("MaskEdBox9").type("Text8", "").enter("Text1").type("Combo1", "");
    form.click("Command3D21");
    EXPECT_EQ(rows(stored), first);
    EXPECT_EQ(desk.value("SELECT DATCOT FROM COTACAO"), QString("2024-02-03"));

    // A part that is typed again is looked up again.
    form.click("Command3D22").type("Text1", "f1").click("Command3D21");
    EXPECT_TEXT(desk.value("SELECT PMAX FROM COTACAO"), "99");
}

TEST_F(Quotations, AnotherPartOverAShownOneBeginsANewOne)
{
    const QString stored =
        "SELECT CODIGO, COTNRE1, COTPRE1, COTDAT1, COTNRE2, COTPRE2, DATCOT, RESCOT FROM COTACAO";
    addQuotation();
    desk.run("UPDATE COTACAO SET COTPRE2 = 7, DATCOT = '2024-02-03'");
    const QString first = "F1 CASA DO FREIO 1234.5 2024-05-10 AUTOPEÇAS D'ÁVILA 7 2024-02-03 SÓ ORIGINAL";
    const QString today = QDate::currentDate().toString(Qt::ISODate);

    // The suppliers are asked again; what they said of the former part is not for this one.
    form.type("Text6", "1").type("Text1", "V2").type("MaskEdBox1", "9").click("Command3D21");
    EXPECT_EQ(desk.messages(), QStringList{"Inclusão: Cotação Cadastrada com Código: 2"});
    // Kept are the two suppliers and the newly typed price of 9. The former date, the second price
    // and the remark belong to F1 and become Null, while DATCOT is today.
    const QString second = "V2 CASA DO FREIO 9 - AUTOPEÇAS D'ÁVILA - " + today + " -";
    EXPECT_EQ(rows(stored), QStringList({first, second}));

    // A wrong part that is put right at once changes nothing.
    form.type("Text6", "1")
        .type("Text1", "V2")
        .type("Text1", "F1")
        .type("MaskEdBox3", "8")
        .click("Command3D21");
    EXPECT_EQ(rows(stored), QStringList({QString(first).replace(" 7 ", " 8 "), second}));
    EXPECT_EQ(desk.messages(), QStringList());

    form.type("Text6", "1").type("Text1", "V2").click("Command3D16"); // not the other part's paper
    EXPECT_EQ(desk.printouts(), QStringList());
}

TEST_F(Quotations, ASuppliersCodeAndNameAreOneThing)
{
    // "{Tab}NOVO" after a code means a supplier that isn't on file, so the name is stored without
    // a code. Deleting one of the two boxes keeps the pair. The 77 must stay the last entry,
    // because the button pressed after it has to be Command3D23, which still works while the
    // unknown code holds up the others.
    const struct {
        QString keys, stored; // typed from the code of the second offer on, and what the save then stores
    } roads[] = {{"2", "2 CASA DO FREIO"},
                 {"2{Tab}{Tab}", "2 CASA DO FREIO"},
                 {"{Tab}casa do freio", "2 CASA DO FREIO"},
                 {"{Tab}casa do freio{Shift+Tab}1", "1 AUTOPEÇAS D'ÁVILA"},
                 {"2{Tab}{Del}", "2 CASA DO FREIO"},
                 {"2{Tab}{Shift+Tab}{Del}", "2 CASA DO FREIO"},
                 {"2{Tab}NOVO", "- NOVO"},
                 {"77", "1 AUTOPEÇAS D'ÁVILA"}};
    addQuotation();
    for (const QString button : {"Command3D22", "Command3D23"}) // a stored quotation, and a new one
        for (const auto &[keys, stored] : roads) {
            desk.run("UPDATE COTACAO SET COTCRE2 = 1, COTNRE2 = 'AUTOPEÇAS D''ÁVILA'");
            form.click(button).type("Text1", "F1").type("Combo3", "CASA DO FREIO");
            form.enter("Text3").burst(keys).click("Command3D21");
            // The unknown code stops the save and puts the focus back, so the stored text of this
            // entry isn't compared.
            if (keys == "77") {
                EXPECT_TEXT(desk.messages().last(), "ATENÇÃO!: FORNECEDOR/CREDOR NÃO ENCONTRADO");
                EXPECT_EQ(form.focus(), "Text3");
            } else
                EXPECT_EQ(rows("SELECT COTCRE2, COTNRE2 FROM COTACAO").last(), stored) << keys.toStdString();
        }

    // An emptied box leaves what is stored, also after an unknown name.
    desk.run("UPDATE COTACAO SET COTCRE2 = 1, COTNRE2 = 'AUTOPEÇAS D''ÁVILA'");
    form.click("Command3D23").click("Command3D22"); // the unknown code holds up all other buttons
    form.enter("Text3").burst("{Tab}NOVO{Tab}{Shift+Tab}{Del}").click("Command3D21");
    // The form is empty again, which shows that the save went through and wasn't merely held up.
    EXPECT_EQ(form.text("Text1"), QString());
    EXPECT_EQ(rows("SELECT COTCRE2, COTNRE2 FROM COTACAO").last(), "1 AUTOPEÇAS D'ÁVILA");
    // A new one can do without its second supplier after all.
    form.click("Command3D23").type("Text1", "F1").type("Combo3", "CASA DO FREIO");
    // Here code and name are both emptied, one after the other, and that is what removes the
    // supplier.
    form.enter("Text3").burst("2{Tab}{Del}{Shift+Tab}{Del}").click("Command3D21");
    EXPECT_EQ(rows("SELECT COTCRE2, COTNRE2 FROM COTACAO").last(), "- -");
}

TEST_F(Quotations, AnUnknownPartTakesNothingFromTheFormerOne)
{
    addQuotation();
    form.click("Command3D22").type("Text1", "X9").type("Text2", "UNO").click("Command3D21");
    // The name is stored as an empty text, hence the two blanks, and the model is the one typed.
    // Price and supplier of the dearest purchase are Null; the first supplier is carried over.
    EXPECT_EQ(rows("SELECT CODIGO, NOMEPEC, MODELO, PMAX, FMAX, COTCRE1 FROM COTACAO").last(),
              "X9  UNO - - 2");
}

TEST_F(Quotations, AListingThatFindsNothingBeginsANewOne)
{
    addQuotation();
    // The search for V2 finds nothing, and quotation 1 must not be overwritten with V2 by the save
    // that follows.
    form.type("Text6", "1").type("Text1", "V2").click("Command3D2").click("Command3D21");
    EXPECT_EQ(rows("SELECT CODIGO FROM COTACAO ORDER BY COTACAO"), QStringList({"F1", "V2"}));
}

TEST_F(Quotations, AListingOfAnotherPartBeginsANewOne)
{
    addQuotation();
    desk.run("INSERT INTO COTACAO (CODIGO) VALUES ('V2')");
    const auto listing = [&](const QString &part) {
        return form.type("Text6", "1").type("Text1", part).click("Command3D2").press(Qt::Key_Escape);
    };
    // The list is for the part already shown, so quotation 1 is still there after Escape and the
    // save goes into it. A list for V2 lets go of it, and the next save adds a third row.
    EXPECT_TRUE(listing("f1").isEnabled("Command3D17"));
    form.click("Command3D21");
    EXPECT_FALSE(listing("V2").isEnabled("Command3D17"));
    EXPECT_TEXT(form.text("Text6"), "");
    form.click("Command3D21");
    EXPECT_EQ(rows("SELECT CODIGO FROM COTACAO ORDER BY COTACAO"), QStringList({"F1", "V2", "V2"}));
}

TEST_F(Quotations, ListsPicksAndPrints)
{
    addQuotation();
    // AF12 contains both F and F1. It must be found for the mere piece F but not for F1, which is
    // a part of its own.
    desk.run("INSERT INTO COTACAO (CODIGO, COTNRE4) VALUES ('AF12', 'OUTRO')");
    form.click("Command3D16").type("Text1", "V2").click("Command3D2");
    EXPECT_EQ(desk.messages(), QStringList({"ATENÇÃO!: GRAVE OU ENCONTRE PRIMEIRO A COTAÇÃO A SER IMPRESSA!",
                                            "ATENÇÃO!: COTAÇÃO NÃO ENCONTRADA"}));
    const auto listed = [&](const QString &code) {
        return form.type("Text1", code).click("Command3D2").find<Grid>("MSFlexGrid1")->rowCount();
    };
    EXPECT_EQ(listed("F"), 2);
    EXPECT_EQ(listed("F1"), 1); // a part, and not a piece of a code
    form.click("Command3D16").click("Command3D2").choose("MSFlexGrid1", "1.234,50").click("Command3D16");
    const QString paper = desk.printouts().join(' ');
    // 14,00 is the highest price copied from the part, and OUTRO belongs to the quotation that
    // wasn't picked.
    EXPECT_TRUE(paper.contains("1.234,50") && paper.contains("14,00") && !paper.contains("OUTRO"));

    desk.messages();
    desk.run("DELETE FROM COTACAO");
    form.click("Command3D16");
    EXPECT_EQ(desk.printouts(), QStringList());
    EXPECT_EQ(desk.messages(),
              QStringList{"ATENÇÃO!: ESTE REGISTRO NÃO ESTÁ GRAVADO, OU FOI EXCLUÍDO POR OUTRA ESTAÇÃO!"});
}
