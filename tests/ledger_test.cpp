/*
 * Drives the ledger windows through Desk and Screen and compares stored rows, messages, printed
 * text and focus with exact strings. Tests on the Ledger fixture start from seeded lookup tables
 * and an open Form13, and call addEntries when they need stored entries. A step types into a box
 * by its name or clicks a button, and a query or the message list then shows the effect. Reading
 * desk.messages() or desk.printouts() empties it, so a check sees just what came since the last
 * reading, and an unread message spills into the next one. desk.answer is the reply to the
 * questions that the windows ask.
 */
#include "desk.h"
#include "finance/amountinwords.h"
#include "platform/controls/grid.h"
#include "platform/controls/resultlist.h"
#include "refusals.h"

#include <gtest/gtest.h>

namespace
{

// Names that hold each other, and a supplier and a customer with the code 1.
class Ledger : public testing::Test
{
protected:
    // Runs after the members below are initialised, so Form13 is already open when these rows are
    // written. The tests therefore also depend on the window reading its lookup tables after it
    // was opened. The rows get their codes in the order of insertion, counted from 1 in each
    // table, and the tests rely on those codes.
    Ledger()
    {
        desk.run("INSERT INTO REGISTRO (NOME, CIDADE) VALUES ('OFICINA MODELO LTDA', 'CAMPINAS')");
        desk.run("INSERT INTO XANCOS (XCONTA, XAGENC, XAGDIG) VALUES ('CAIXA LOJA', '1234', '5'), ('CAIXA', "
                 "'', '')");
        desk.run("INSERT INTO CUSTOS VALUES (1, 'ALUGUEL DO GALPÃO'), (2, 'ALUGUEL')");
        desk.run("INSERT INTO CREDOR (NOME) VALUES ('ANA PEÇAS'), ('IMOBILIÁRIA SOL')");
        // The apostrophe in the first name breaks a query that pastes names in without escaping
        // them. The two customers called ANA have the codes 3 and 4, so a test can tell whether a
        // pick carried the code of the chosen row or was looked up again by name.
        desk.run("INSERT INTO CLIENTES (NOME) VALUES ('JOSÉ D''ÁVILA'), ('BIA'), ('ANA'), ('ANA')");
    }

    // Entries as the closing of an order writes them, and a cheque of the workshop's.
    void addEntries()
    {
        desk.run("INSERT INTO OS (OS, STA1, STA2) VALUES ('52024100001', '0', '0')");
        // On an empty table these become the entries 1, 2 and 3. The first two are receivables on
        // order 52024100001, instalments 1 and 2, unpaid; the third is a paid payable, whose
        // VALORR is negative. Centre 8 is deliberately absent from CUSTOS, which has just 1 and 2.
        // The cheques 7701 and 1770 both contain 77, which the cheque search needs.
        desk.run(
            "INSERT INTO CTASPAGAR (TIPO, BANCO, CENTRO, NOMECENTRO, CREDOR, NOMECREDOR, CONTA, FATURA, "
            "PARCELA, "
            "VENCIMENTO, PAGAMENTO, VALORR, DOLAR, VALORU, CHEQUE, DESCRICAO) VALUES "
            "('C', 'B', 8, 'CLIENTES', 2, 'BIA', '1', '52024100001', 1, '2024-05-01', NULL, 100, 1, 100, "
            "'7701', "
            "'REF.: PARC.: 1'), "
            "('C', 'B', 8, 'CLIENTES', 2, 'BIA', '1', '52024100001', 2, '2024-06-01', NULL, 117, 1, 117, "
            "NULL, "
            "'REF.: PARC.: 2'), "
            "('D', 'P', 2, 'ALUGUEL', 2, 'IMOBILIÁRIA SOL', '1', 'NF 5', NULL, '2024-04-30', '2024-05-31', "
            "-1234.5, 1, -1234.5, '1770', 'ALUGUEL DE ABRIL')");
    }

    // Fills what an entry needs before it can be saved: kind, party 1, due date 31/01/2024,
    // account and amount. Code 1 is a supplier for kind D and a customer for kind C. The account
    // is typed as 01 and stored as 1, so the leading zero is covered too.
    void typeEntry(const QString &kind, const QString &amount)
    {
        form.type("Text10", kind).type("Text11", "p").type("Text18", "1").type("MaskEdBox1", "31012024");
        form.type("Text7", "01").type("MaskEdBox15", amount);
    }

    Screen &show(const QString &code) { return form.type("Text1", code).click("Command3D30"); }
    // These columns of all entries, with | between columns and ; between entries.
    QString all(const QString &columns)
    {
        // Turns "CODIGO FATURA" into CODIGO || '|' || FATURA, so a column expression must not
        // contain a space. A NULL in one column makes the whole row NULL, and group_concat skips
        // it: with three entries and one payment, all("PAGAMENTO") gives one date. Wrap a column
        // in ifnull to keep such rows. NOT INDEXED makes SQLite scan the table itself, as a scan
        // of an index could list the entries in another order.
        return desk.value("SELECT group_concat(" + columns.split(' ').join(" || '|' || ") +
                          ", ';') FROM CTASPAGAR NOT INDEXED");
    }
    // Makes matching writes fail until the test drops the trigger BROKEN; a second call before
    // that fails, because the name is taken. The argument continues the words CREATE TRIGGER
    // BROKEN BEFORE, so it may end in a WHEN clause that hits a single row. ABORT undoes just the
    // failing statement and leaves an open transaction alive, so earlier writes vanish only if the
    // window rolls them back itself.
    void failWrites(const QString &when)
    {
        desk.run("CREATE TRIGGER BROKEN BEFORE " + when + " BEGIN SELECT raise(ABORT, 'x'); END");
    }

    // Must stay above form, because members are initialised in the order of declaration and form
    // is opened from desk. They are destroyed in the reverse order, so the desk outlives the
    // screen.
    Desk desk;
    Screen form = desk.open("Form13");
};

} // namespace

TEST(AmountInWords, SpellsReaisAndCentavos)
{
    // Spacing is part of the result, including the double space before "e" and the one after a
    // bare "Reais". 0.29 times 100 is slightly below 29 in binary, so cutting off instead of
    // rounding would spell 28. 0.999 rounds up to one real. Zero and negative amounts give an
    // empty text, and so does 99999.996, which rounds to 100000.00.
    const std::pair<double, const char *> amounts[] = {
        {1234.56, "Hum Mil e Duzentos e Trinta e Quatro Reais  e Cinquenta e Seis Centavos"},
        {21345.67, "Vinte e Hum Mil e Trezentos e Quarenta e Cinco Reais  e Sessenta e Sete Centavos"},
        {16600, "Dezesseis Mil e Seissentos Reais "},
        {20005, "Vinte Mil e Cinco Reais "},
        {1100, "Hum Mil e Cem Reais "},
        {150.5, "Cento e Cinquenta Reais  e Cinquenta  Centavos"},
        {100.01, "Cem Reais Um Centavo"},
        {17.1, "Dezessete Reais Dez Centavos"},
        {0.999, "Hum Reais "},
        {0.21, "Vinte e Um Centavos"},
        {0.29, "Vinte e Nove Centavos"},
        {0, ""},
        {-5, ""},
        {99999.996, ""},
    };
    for (const auto &[amount, words] : amounts)
        EXPECT_EQ(FAZEXTENSO(amount), QString(words));
}

TEST_F(Ledger, APayableKeepsItsSignThroughAFailedWriteAndAChange)
{
    typeEntry("d", "150");
    // The refused insert must leave the typed values in the boxes, as the second click saves
    // without typing anything again. It must also use up no code, because the entry is then
    // announced as number 1.
    failWrites("INSERT ON CTASPAGAR");
    form.click("Command3D28");
    EXPECT_TRUE(desk.messages().value(0).startsWith("REGISTRO BLOQUEADO"));
    desk.run("DROP TRIGGER BROKEN");
    form.click("Command3D28");
    EXPECT_EQ(desk.messages(), QStringList{"Inclusão: Lançamento Cadastrado com Código: 1"});
    EXPECT_EQ(all("TIPO BANCO CONTA NOMECREDOR PARCELAS VALORR DOLAR VALORU"),
              QString("D|P|1|ANA PEÇAS|1|-150.0|1.0|150.0"));

    // The box shows 150 although -150.0 is stored, and the sign is put back from the kind on
    // saving. Saving the shown entry unchanged must therefore give -150.0 again, and changing the
    // kind to c must give 150.0. ANA PEÇAS stays because no customer has that name; reading code 1
    // as a customer would have put JOSÉ D'ÁVILA there.
    EXPECT_EQ(show("1").text("MaskEdBox15"), "150");
    EXPECT_EQ(form.text("Text9"), "CAIXA LOJA");
    form.click("Command3D28");
    EXPECT_EQ(all("VALORR"), "-150.0");
    show("1").type("Text10", "c").click("Command3D28");
    EXPECT_EQ(all("VALORR NOMECREDOR"), QString("150.0|ANA PEÇAS"));
}

TEST_F(Ledger, RefusesWhatIsMissingOrNotAllowed)
{
    // The steps follow the order of the checks: account, then party, then kind. Typing NINGUEM
    // over party 1 makes the party unknown again, and typing the code 1 restores it, so the kind X
    // is reached last. A refusal also moves the focus to the box at fault.
    form.click("Command3D28");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - CONTA"});
    typeEntry("X", "10");
    form.type("Combo2", "NINGUEM").click("Command3D28");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - CREDOR"});
    form.type("Text18", "1").click("Command3D28");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - TIPO (C ou D) "});
    EXPECT_EQ(form.focus(), "Text10");
    EXPECT_EQ(all("CODIGO"), "");

    addEntries();
    for (const char *flag : {"ICP", "CCP", "PCP"})
        desk.brumela.PERMISSOES[flag] = "N";
    for (const char *button :
         {"Command3D28", "Command3D10", "Command3D30", "Command3D7", "Command3D25", "Command3D32",
          "Command3D13", "Command3D22", "Command3D21", "Command3D17", "Command3D20", "Command3D34"}) {
        form.click(button);
        EXPECT_EQ(desk.messages(), QStringList{refusedFlag}) << button;
    }
    // Leaving the invoice box looks up its entry without a button press. Without the right to
    // consult, this lookup stays silent and shows nothing, whereas the buttons above answer with a
    // refusal.
    form.type("Text3", "NF 5").enter("Text8");
    EXPECT_EQ(desk.messages(), QStringList());
    EXPECT_EQ(form.text("Text1"), "");
}

TEST_F(Ledger, OnlyAPaidReceivableMarksItsOrder)
{
    addEntries();
    // The two flags are read as one text, STA1 for instalment 1 and STA2 for instalment 2, so 01
    // means that just the second is paid.
    const auto states = [this] { return desk.value("SELECT STA1 || STA2 FROM OS"); };
    show("1").click("Command3D28");
    desk.answer = false; // the order's number is meant, not its entry
    show("3").type("Text3", "52024100001").type("Text8", "1").click("Command3D28");
    desk.answer = true;
    EXPECT_EQ(desk.messages().size(), 1);
    EXPECT_EQ(states(), "00");

    // Paying an entry writes both the entry and its order. When the order cannot be written, the
    // payment must be taken back too, so the list still holds just the date of entry 3. The next
    // click repeats the save from the boxes, and both writes go through.
    failWrites("UPDATE ON OS");
    show("2").type("MaskEdBox2", "03062024").click("Command3D28");
    EXPECT_EQ(desk.messages().size(), 1);
    EXPECT_EQ(all("PAGAMENTO"), "2024-05-31");
    desk.run("DROP TRIGGER BROKEN");
    form.click("Command3D28");
    EXPECT_EQ(states(), "01");
    EXPECT_EQ(all("PAGAMENTO"), "2024-06-03;2024-05-31");

    // Entry 2 is paid, so renumbering it as instalment 1 moves the mark from STA2 to STA1. Once
    // entry 1 is paid as well, moving entry 2 back sets STA2 but must leave STA1 alone. Deleting
    // entry 1 then clears STA1, as no paid receivable for that instalment remains.
    show("2").type("Text8", "1").click("Command3D28");
    EXPECT_EQ(states(), "10");
    show("1").type("MaskEdBox2", "03062024").click("Command3D28");
    show("2").type("Text8", "2").click("Command3D28");
    EXPECT_EQ(states(), "11"); // the other entry has paid the first instalment
    show("1").click("Command3D29");
    EXPECT_EQ(states(), "01");
}

TEST_F(Ledger, APaymentMadeByMistakeIsTakenBack)
{
    // The join has no condition between the tables and relies on there being one order. Without
    // ifnull, a removed payment would turn the whole text into NULL and hide the flag.
    const QString paid =
        "SELECT STA1 || '|' || ifnull(PAGAMENTO, '') FROM OS, CTASPAGAR WHERE CTASPAGAR.CODIGO = 1";
    addEntries();
    show("1").type("MaskEdBox2", "03062024").click("Command3D28");
    EXPECT_EQ(desk.value(paid), "1|2024-06-03");
    show("1").type("MaskEdBox2", "").click("Command3D28");
    EXPECT_EQ(desk.value(paid), "0|");
}

TEST_F(Ledger, AnInvoiceBringsItsNextInstalmentToBePaid)
{
    addEntries();
    // Typing the invoice and moving on shows its first unpaid instalment, so paying entry 1 brings
    // up entry 2. With both paid, the lookup falls back to entry 1 instead of showing nothing.
    for (const char *code : {"1", "2", "1"}) { // the last time, both are paid
        EXPECT_EQ(form.type("Text3", "52024100001").enter("Text8").text("Text1"), code);
        form.type("MaskEdBox2", "03062024").click("Command3D28");
    }
}

TEST_F(Ledger, SearchesShowThePickedEntryAndSaveNoCopy)
{
    addEntries();
    // The name is searched as a part and without regard to case: "bi" is in BIA twice and in
    // IMOBILIÁRIA once, hence three codes. The last match is the one shown at first. The ASSERT
    // stops the test here, since the next lines read the list by position.
    form.type("Combo2", "bi").click("Command3D30");
    auto *codes = form.find<ResultList>("List1");
    ASSERT_EQ(codes->count(), 3);
    EXPECT_EQ(form.text("Text1"), "3");
    form.choose("List1", codes->text(0));
    EXPECT_EQ(form.text("Text1"), "1");

    form.type("Text17", "77").click("Command3D7");
    const auto *grid = form.find<Grid>("MSFlexGrid1");
    ASSERT_EQ(grid->rowCount(), 2);
    EXPECT_EQ(grid->text(0, 3), "");
    EXPECT_EQ(grid->text(1, 3), "31/05/2024");
    form.choose("MSFlexGrid1", "-1.234,50");
    EXPECT_EQ(form.text("Text1"), "3");
    EXPECT_FALSE(grid->isVisible());
    form.click("Command3D7").press(Qt::Key_Escape);
    EXPECT_FALSE(grid->isVisible());
    form.type("Text17", "9").click("Command3D7");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: CHEQUE NÃO ENCONTRADO"});

    show("99");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: MOVIMENTO NAO ENCONTRADO"});
    // After a code that was not found, saving must not store what is left in the boxes as a new
    // entry. Had it done so, a further code would appear beside 1 and 3 in the last check.
    form.click("Command3D28");
    show("2").click("Command3D29");
    EXPECT_EQ(all("CODIGO"), "1;3");
}

TEST_F(Ledger, AnEqualInvoiceNumberShowsItsEntryButAsksBeforeTypingIsLost)
{
    addEntries();
    // An invoice must match as a whole, so 5 does not find NF 5, though case is ignored further
    // down. Nothing else was typed yet, so showing the entry of 52024100001 loses nothing and
    // needs no question.
    EXPECT_EQ(form.type("Text3", "5").enter("Text8").text("Text1"), "");
    EXPECT_EQ(form.type("Text3", "52024100001").enter("Text8").text("Text1"), "1");
    EXPECT_EQ(desk.messages(), QStringList());

    form.click("Command3D26");
    typeEntry("D", "10");
    // With the reply false, the typing is kept and stored as entry 4 with -10, which gives two
    // messages, the question and the notice of the insert. With the reply true, a stored entry is
    // shown and the typed 20 is dropped, so no -20.0 appears in the list.
    desk.answer = false;
    form.type("Text3", "nf 5").click("Command3D28");
    EXPECT_EQ(desk.messages().size(), 2);
    typeEntry("D", "20");
    desk.answer = true;
    form.type("Text3", "NF 5").click("Command3D28");
    EXPECT_EQ(form.text("Text1"), "4");
    EXPECT_EQ(all("VALORR"), "100.0;117.0;-1234.5;-10.0");
}

TEST_F(Ledger, AnotherInvoiceTypedOverAShownOneAsksWhichEntryIsMeant)
{
    addEntries();
    form.type("Text3", "52024100001").enter("MaskEdBox2");
    desk.answer = false; // a correction
    form.type("Text3", "NF 5").click("Command3D28");
    EXPECT_EQ(desk.messages().size(), 1);
    EXPECT_EQ(all("CODIGO FATURA"), "1|NF 5;2|52024100001;3|NF 5");
    desk.answer = true;
    // Entry 1 then gets the same text as entry 3, but S/N raises no question, so it is not taken
    // as pointing to a particular entry. That typing is never saved, and entry 1 keeps NF 5 in the
    // last check.
    desk.run("UPDATE CTASPAGAR SET FATURA = 'S/N' WHERE CODIGO = 3");
    show("1").type("Text3", "S/N").enter("MaskEdBox2");
    EXPECT_EQ(desk.messages(), QStringList());
    // With the code box emptied, the invoice decides which entry is meant. Entry 1 was renamed to
    // NF 5, so 52024100001 now leads to entry 2 alone, and after the question the typed payment
    // date lands there.
    form.type("Text1", "").type("Text3", "52024100001").type("MaskEdBox2", "03062024").click("Command3D28");
    EXPECT_EQ(desk.messages().size(), 1);
    EXPECT_EQ(all("CODIGO FATURA ifnull(PAGAMENTO,'')"), "1|NF 5|;2|52024100001|2024-06-03;3|S/N|2024-05-31");
}

TEST_F(Ledger, PicksAndCodesFindTheRightRow)
{
    EXPECT_EQ(form.choose("Combo1", "ALUGUEL").text("Text12"), "2");
    EXPECT_EQ(form.click("Command3D11").choose("List3", "CAIXA").text("Text7"), "2");
    EXPECT_EQ(form.focus(), "MaskEdBox15");
    EXPECT_EQ(form.choose("Combo2", QString("IMOBILIÁRIA SOL")).text("Text18"), "2");
    // Three names contain "ana": ANA PEÇAS and the two customers ANA. The third Down reaches
    // customer 4, and the code must come from that row, since a search for the name would also fit
    // customer 3.
    form.type("Combo2", "ana").press(Qt::Key_Down).press(Qt::Key_Down).press(Qt::Key_Down).press(Qt::Key_Tab);
    EXPECT_EQ(form.focus(), "Text3");
    EXPECT_EQ(form.text("Text18"), "4");
    EXPECT_EQ(form.type("Text10", "D").enter("Text4").text("Combo2"), "ANA");
    EXPECT_EQ(form.type("Combo2", "bia").enter("Text4").text("Text18"), "2");

    // The digits of 40000 begin with those of 4000, so a lookup that stops after four digits would
    // show CURTO. Then code 1 gives supplier ANA PEÇAS under kind D, and changing the kind to c
    // looks the same code up again among the customers.
    desk.run("INSERT INTO CREDOR (CODIGO, NOME) VALUES (4000, 'CURTO'), (40000, 'LONGO')");
    EXPECT_EQ(form.type("Text18", "40000").press(Qt::Key_Tab).text("Combo2"), "LONGO");
    EXPECT_EQ(form.type("Text18", "1").press(Qt::Key_Tab).text("Combo2"), QString("ANA PEÇAS"));
    EXPECT_EQ(form.focus(), "Text3");
    EXPECT_EQ(form.type("Text10", "c").enter("Text4").text("Combo2"), QString("JOSÉ D'ÁVILA"));
    EXPECT_EQ(form.type("Text7", "1").press(Qt::Key_Tab).focus(), "MaskEdBox15");
    EXPECT_EQ(desk.messages(), QStringList());

    // An unknown account clears the account name and sends the focus to the button that lists the
    // accounts, while an unknown cost centre keeps the focus in its own box.
    EXPECT_EQ(form.type("Text7", "1-1").press(Qt::Key_Tab).focus(), "Command3D11");
    EXPECT_EQ(form.text("Text9"), "");
    EXPECT_EQ(form.type("Text12", "9").press(Qt::Key_Tab).focus(), "Text12");
    EXPECT_EQ(desk.messages(),
              (QStringList{"ATENÇÃO!: CONTA NAO ENCONTRADA", "ATENÇÃO!: CUSTO NAO ENCONTRADO"}));
}

TEST_F(Ledger, CodesAndNamesAreStoredAgreeing)
{
    addEntries();
    desk.run("INSERT INTO CREDOR (NOME) VALUES ('BIA')"); // supplier 3, and customer 2
    const QString required = "ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - CREDOR";
    // Expected rows read party code, party name, centre code, centre name. A known code brings its
    // name, and an unknown one such as 77 empties it. Code 0 keeps a name that has no record,
    // which is why NINGUEM passes with it and is refused without it. An emptied box changes
    // nothing stored. A centre may be free text: OBRAS is kept with no code. Where an answer is
    // given, the save is refused and the row stays as it was.
    const struct {
        QStringList typed; // over entry 1, a receivable of BIA's with the centre 8, CLIENTES
        QString stored, answer = {};
    } cases[] = {
        {{"Text18=3"}, "3|ANA|8|CLIENTES"},
        {{"Text18=77"}, "77||8|CLIENTES"},
        {{"Text18=0"}, "0|BIA|8|CLIENTES"},
        {{"Text18=0", "Combo2=NINGUEM"}, "0|NINGUEM|8|CLIENTES"},
        {{"Combo2=NINGUEM", "Text18=0"}, "0|NINGUEM|8|CLIENTES"},
        {{"Text18="}, "2|BIA|8|CLIENTES"},
        {{"Combo2="}, "2|BIA|8|CLIENTES"},
        {{"Combo2=jose d'avila"}, "1|JOSÉ D'ÁVILA|8|CLIENTES"},
        {{"Combo2=NINGUEM"}, "2|BIA|8|CLIENTES", required},
        {{"Text18=4", "Combo2=ANA"}, "4|ANA|8|CLIENTES"},
        {{"Text18=4", "Combo2=BIA", "Text18=1"}, "1|JOSÉ D'ÁVILA|8|CLIENTES"},
        // What the user said of the party last is looked up again for the other kind.
        {{"Text10=D", "Combo2=BIA"}, "3|BIA|8|CLIENTES"},
        {{"Text10=D", "Combo2=BIA", "Text10=C"}, "2|BIA|8|CLIENTES"},
        {{"Text10=D", "Text18=1", "Text10=C"}, "1|JOSÉ D'ÁVILA|8|CLIENTES"},
        {{"Text10=D"}, "3|BIA|8|CLIENTES"},
        {{"Text12=2"}, "2|BIA|2|ALUGUEL"},
        {{"Combo1=aluguel"}, "2|BIA|2|ALUGUEL"},
        {{"Combo1=OBRAS"}, "2|BIA||OBRAS"},
        {{"Combo1=OBRAS", "Text12=1"}, "2|BIA|1|ALUGUEL DO GALPÃO"},
        {{"Text12=9"}, "2|BIA|8|CLIENTES", "ATENÇÃO!: CUSTO NAO ENCONTRADO"},
    };
    const auto stored = [this] {
        return desk.value("SELECT ifnull(CREDOR, '') || '|' || ifnull(NOMECREDOR, '') || '|' || "
                          "ifnull(CENTRO, '') || '|' || ifnull(NOMECENTRO, '') FROM CTASPAGAR");
    };
    for (const auto &[typed, wanted, answer] : cases) {
        SCOPED_TRACE(typed.join(' ').toStdString());
        show("1");
        // A step is split at the first equals sign only, and an empty right side clears the box.
        // The order of the steps matters, because a later code or name for the party wins over an
        // earlier one.
        for (const QString &step : typed)
            form.type(step.section('=', 0, 0), step.section('=', 1));
        form.click("Command3D28");
        EXPECT_EQ(stored(), wanted);
        EXPECT_EQ(desk.messages().join('|'), answer);
        // The cases share entry 1, so its row is put back and the form is cleared before the next
        // one. Otherwise a result would depend on the cases before it.
        desk.run("UPDATE CTASPAGAR SET TIPO = 'C', CREDOR = 2, NOMECREDOR = 'BIA', CENTRO = 8, "
                 "NOMECENTRO = 'CLIENTES' WHERE CODIGO = 1");
        form.click("Command3D26");
    }
}

TEST_F(Ledger, OnlyADeletedAccountMayStayUnknown)
{
    addEntries();
    typeEntry("D", "10");
    // The second click shows that pressing save again does not push an unknown account through. A
    // new entry needs an account in the table, whereas the stored entry below may keep account 1
    // after all accounts are deleted. It can then still be paid, but the series frame does not
    // open for it.
    form.type("Text7", "9").click("Command3D28").click("Command3D28");
    const QString unknown = "ATENÇÃO!: CONTA NAO ENCONTRADA";
    EXPECT_EQ(desk.messages(), QStringList({unknown, unknown}));
    EXPECT_EQ(form.focus(), "Command3D11");
    EXPECT_EQ(all("CODIGO"), "1;2;3");

    desk.run("DELETE FROM XANCOS");
    EXPECT_FALSE(show("1").click("Command3D10").isVisible("Frame1"));
    EXPECT_EQ(desk.messages(), QStringList({unknown, unknown}));
    form.type("MaskEdBox2", "05052024").click("Command3D28");
    EXPECT_EQ(desk.messages(), QStringList());
    // The expected text is the payment date 2024-05-05 followed directly by the account 1.
    EXPECT_EQ(desk.value("SELECT PAGAMENTO || CONTA FROM CTASPAGAR"), "2024-05-051");
}

TEST_F(Ledger, ANewCustomerComesBack)
{
    form.type("Text10", "c").type("Text18", "2").click("Command3D2");
    form.opened().closeFrame();
    EXPECT_EQ(form.text("Combo2"), "BIA");

    // Hands back a record as soon as it is built, with the mode it was opened in as part of the
    // name. The result thus shows both that the record returned and which mode the button passed:
    // 334 for a customer, 335 for a supplier.
    struct Adds : Window {
        Adds(BRUMELA &brumela, const Handover &given) : Window(brumela, given)
        {
            handBack({.CODSEL = "9", .NOMESEL = "NOVO " + QString::number(given.MODO)});
        }
    };
    // Both forms get the same factory, so the button may open either one. The window opened before
    // this was closed without handing anything back, and party 2 kept its name.
    desk.brumela.modules["Form4"] = desk.brumela.modules["Form5"] =
        [](BRUMELA &brumela, const Handover &given) -> Window * { return new Adds(brumela, given); };
    form.click("Command3D2").opened().closeFrame();
    EXPECT_EQ(form.text("Text18") + form.text("Combo2"), "9NOVO 334");
    form.type("Text10", "D").click("Command3D2").opened().closeFrame();
    EXPECT_EQ(form.text("Combo2"), "NOVO 335");
}

TEST_F(Ledger, AmountsFollowOnlyWhatWasChanged)
{
    // 300 in 3 instalments gives 100 each, and 100 at the rate 5 gives 20. Passing through the
    // count again must not divide again. A typed 19 survives as long as nothing it depends on
    // changes. The count 2 divides the whole 300, not the shown 100, and so gives 150 and 30. A
    // count of 0 and an empty rate both become 1, which brings back 300.
    form.type("MaskEdBox15", "300").type("MaskEdBox3", "5").type("Text5", "3").enter("Text4");
    form.enter("Text5").enter("Text4");
    EXPECT_EQ(form.text("MaskEdBox15") + '|' + form.text("MaskEdBox4"), "100|20");
    form.type("MaskEdBox4", "19").enter("MaskEdBox15").enter("MaskEdBox3").type("Text5", "3").enter("Text4");
    EXPECT_EQ(form.text("MaskEdBox15") + '|' + form.text("MaskEdBox4"), "100|19");
    form.type("Text5", "2").enter("Text4");
    EXPECT_EQ(form.text("MaskEdBox15") + '|' + form.text("MaskEdBox4"), "150|30");
    form.type("Text5", "0").type("MaskEdBox3", "").enter("Text4");
    EXPECT_EQ(texts(form, {"Text5", "MaskEdBox15", "MaskEdBox3", "MaskEdBox4"}), "1|300|1|300");
}

TEST_F(Ledger, ASeriesIsWrittenWholeOrNotAtAll)
{
    form.type("Text7", "1").click("Command3D10").type("Text2", "3").click("Command3D12");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - TIPO (C ou D) "});
    typeEntry("D", "150");
    form.type("Text8", "1").click("Command3D28").click("Command3D27");
    desk.messages();

    // Three further instalments are asked for, 2 to 4, and the trigger hits the last of them.
    // Instalments 2 and 3 are written by then and must be rolled back, leaving just the entry
    // saved before.
    failWrites("INSERT ON CTASPAGAR WHEN new.PARCELA = 4");
    form.click("Command3D12");
    EXPECT_EQ(desk.messages().size(), 1);
    EXPECT_EQ(all("PARCELA"), "1");
    desk.run("DROP TRIGGER BROKEN");
    form.type("MaskEdBox15", "-150").click("Command3D12");
    // Each due date is a month after the one before: 31 January is cut to 29 February, and the day
    // stays 29 from there on. The amount was typed as -150, and the kind D must not turn it
    // positive.
    EXPECT_EQ(all("PARCELA VENCIMENTO VALORR CREDOR"),
              "1|2024-01-31|-150.0|1;2|2024-02-29|-150.0|1;3|2024-03-29|-150.0|1;4|2024-04-29|-150.0|1");
    EXPECT_FALSE(form.isEnabled("Command3D29") || form.isVisible("Frame1"));
    EXPECT_EQ(form.text("Text7") + form.text("Text2"), "3");
}

TEST_F(Ledger, ASeriesStoresANewFirstMonthAndOwesTheComingOnes)
{
    const auto stored = [this] { return all("PARCELA VENCIMENTO ifnull(PAGAMENTO,'')"); };
    typeEntry("D", "150");
    form.type("Text8", "1").type("MaskEdBox2", "02022024").click("Command3D10");
    // Here the first month was not saved before, so the series has to write it as well. A failure
    // at the second instalment must then leave the table empty.
    failWrites("INSERT ON CTASPAGAR WHEN new.PARCELA = 2");
    form.type("Text2", "1").click("Command3D12");
    EXPECT_EQ(desk.messages().size(), 1);
    EXPECT_EQ(stored(), "");
    desk.run("DROP TRIGGER BROKEN");
    form.click("Command3D12");
    EXPECT_EQ(desk.messages(),
              QStringList{"Inclusão: Lançamento Cadastrado com Código: 1.\nMAIS 1, UM POR MÊS, DE 29/02/2024 "
                          "ATÉ 29/02/2024."});
    EXPECT_EQ(stored(), "1|2024-01-31|2024-02-02;2|2024-02-29|");

    const QStringList saveFirst = {"ATENÇÃO!: GRAVE PRIMEIRO O PAGAMENTO DESTE LANÇAMENTO!"};
    show("2").click("Command3D10").type("MaskEdBox2", "01032024").click("Command3D12"); // it would be lost
    EXPECT_EQ(desk.messages(), saveFirst);
    form.click("Command3D28");
    show("2").click("Command3D12");
    EXPECT_EQ(stored(), "1|2024-01-31|2024-02-02;2|2024-02-29|2024-03-01;3|2024-03-29|");
    EXPECT_EQ(desk.messages(), QStringList{"Inclusão: O LANÇAMENTO 2 FICOU COMO ESTAVA.\nMAIS 1, UM POR MÊS, "
                                           "DE 29/03/2024 ATÉ 29/03/2024."});
    // Emptying the payment box without saving does not block the series, unlike a newly typed
    // payment. The entry keeps its stored payment, and as instalment 3 exists already, a second
    // one is added beside it.
    show("2").type("MaskEdBox2", "").click("Command3D10").click("Command3D12"); // no copy is paid anyway
    EXPECT_EQ(stored(), "1|2024-01-31|2024-02-02;2|2024-02-29|2024-03-01;3|2024-03-29|;3|2024-03-29|");
}

// The next bill has neither the payment nor the cheque of the one that it was typed over.
TEST_F(Ledger, TheNextBillTypedOverAShownOneLeavesIt)
{
    // A typed-over entry counts as a new bill when enough of it changed. For entry 3, due on
    // 30/04, a due date of 30/05 alone is enough, while 29/04 is a correction. Party together with
    // due date or invoice is enough, but the party alone is not. An amount retyped as 1234,5
    // equals the stored one and is no change. The expected text is name, invoice, due date,
    // payment and cheque, with a dash for NULL.
    const struct {
        QString code;
        QList<std::pair<QString, QString>> typed;
        QString stored; // empty: a correction, without a question
    } cases[] = {
        {"3", {{"Text18", "1"}, {"MaskEdBox1", "10062024"}}, "ANA PEÇAS||2024-06-10|-|-"},
        {"3", {{"MaskEdBox1", "30052024"}}, "IMOBILIÁRIA SOL|NF 5|2024-05-30|-|-"},
        {"3", {{"MaskEdBox1", "30042025"}, {"Text17", "1771"}}, "IMOBILIÁRIA SOL|NF 5|2025-04-30|-|1771"},
        {"3", {{"Text18", "1"}, {"Text3", "NF 6"}, {"MaskEdBox15", "90"}}, "ANA PEÇAS|NF 6|2024-04-30|-|-"},
        {"3", {{"MaskEdBox1", "29042024"}}, ""},
        {"3", {{"Text18", "1"}}, ""},
        // Of the same party, it has all three of them. A bill may get its number and its due date later.
        {"3",
         {{"Text3", "NF 6"}, {"MaskEdBox1", "10042024"}, {"MaskEdBox15", "90"}},
         "IMOBILIÁRIA SOL|NF 6|2024-04-10|-|-"},
        {"3", {{"Text3", "NF 6"}, {"MaskEdBox1", "10042024"}, {"MaskEdBox15", "1234,50"}}, ""},
        {"3",
         {{"Text3", "NF 6"}, {"MaskEdBox1", "10042024"}, {"MaskEdBox15", ""}, {"MaskEdBox15", "1234,5"}},
         ""},
        {"3",
         {{"Text18", "1"}, {"Text3", "NF 6"}, {"MaskEdBox15", "1234,50"}},
         "ANA PEÇAS|NF 6|2024-04-30|-|-"},
        {"4", {{"Text3", "NF 6"}, {"MaskEdBox1", "10042024"}, {"MaskEdBox15", "90"}}, ""},
        {"1", {{"MaskEdBox1", "01062024"}, {"MaskEdBox2", "01062024"}}, ""},
        {"2",
         {{"Text18", "1"}, {"MaskEdBox1", "10062024"}},
         "JOSÉ D'ÁVILA||2024-06-10|-|-"}, // no part of the order
    };
    for (const auto &[code, typed, stored] : cases) {
        SCOPED_TRACE((code + typed.last().second).toStdString());
        desk.run("DELETE FROM CTASPAGAR");
        addEntries();
        // Shifts whatever codes the insert assigned down to 1, 2 and 3: with 5, 6 and 7 the
        // smallest is 5, so 5 becomes 5 - 5 + 1 = 1. The cases name entries by code, and a copy is
        // recognised by a code above 4.
        desk.run("UPDATE CTASPAGAR SET CODIGO = CODIGO - (SELECT min(CODIGO) FROM CTASPAGAR) + 1");
        desk.run("UPDATE CTASPAGAR SET PARCELA = 1, PARCELAS = 3 WHERE CODIGO = 3");
        desk.run("INSERT INTO CTASPAGAR (CODIGO, TIPO, BANCO, CREDOR, NOMECREDOR, CONTA, FATURA, VENCIMENTO, "
                 "VALORR) "
                 "VALUES (4, 'D', 'P', 1, 'ANA PEÇAS', '1', 'S/N', '2024-04-01', -50)");
        show(code);
        // Tab leaves the box after each step, so that whatever the window does on leaving a box
        // happens in the same order as for a user.
        for (const auto &[box, text] : typed)
            form.type(box, text).press(Qt::Key_Tab);
        form.click("Command3D28");
        EXPECT_EQ(desk.messages().value(0).contains("INCLUIR COMO NOVO"), !stored.isEmpty());
        EXPECT_EQ(desk.value("SELECT NOMECREDOR || '|' || ifnull(FATURA, '') || '|' || VENCIMENTO || '|' || "
                             "ifnull(PAGAMENTO, '-') || '|' || ifnull(CHEQUE, '-') FROM CTASPAGAR WHERE "
                             "CODIGO > 4"),
                  stored);
        EXPECT_EQ(
            desk.value("SELECT count(*) FROM CTASPAGAR WHERE CODIGO > 4 AND FATURA = 'NF 6' AND PARCELA = 1"),
            "0"); // another invoice has its own instalments
        if (!stored.isEmpty()) {
            EXPECT_EQ(desk.value("SELECT VENCIMENTO || PAGAMENTO || CHEQUE FROM CTASPAGAR WHERE CODIGO = 3"),
                      "2024-04-302024-05-311770");
        }
    }
}

TEST_F(Ledger, AChequeThatWasGivenBackLeavesItsEntry)
{
    addEntries();
    show("1").type("Text17", "").click("Command3D28");
    // An emptied cheque box must be stored as NULL; an empty string would make this query return
    // 0.
    EXPECT_EQ(desk.value("SELECT CHEQUE IS NULL FROM CTASPAGAR WHERE CODIGO = 1"), "1");
}

TEST_F(Ledger, OneOfSeveralInstalmentsTellsHowToAddTheOthers)
{
    const auto said = [this] { return desk.messages().join('/').contains("\"Múltiplo\""); };
    typeEntry("D", "300");
    // 300 in three instalments stores one entry of -100, and the message points to the button that
    // adds the rest. The series box then proposes 3 - 1 = 2. With 5 typed as the instalment
    // nothing is left to add, and the proposal stays at 2.
    form.type("Text5", "3").click("Command3D28");
    EXPECT_TRUE(said());
    EXPECT_EQ(show("1").click("Command3D10").text("Text2"), "2");
    EXPECT_EQ(form.type("Text8", "5").click("Command3D10").text("Text2"), "2"); // none is missing
    form.click("Command3D19").click("Command3D26");
    typeEntry("D", "300");
    form.type("Text5", "3").type("Text8", "2").click("Command3D28"); // he adds them one by one
    EXPECT_FALSE(said());
    EXPECT_EQ(all("VALORR"), "-100.0;-100.0");

    show("1").type("MaskEdBox2", "31012024").click("Command3D28"); // it was one of three before
    EXPECT_FALSE(said());
    // The hint depends on the count having changed. Saving a payment on an entry that was already
    // one of three gives none, so the row is set back to one instalment here, and typing 3 brings
    // the hint back.
    desk.run("UPDATE CTASPAGAR SET PARCELAS = 1, VALORR = -300 WHERE CODIGO = 1");
    show("1").type("Text5", "3").click("Command3D28");
    EXPECT_TRUE(said());
}

TEST_F(Ledger, APressThatLacksSomethingSaysWhat)
{
    const std::pair<const char *, QString> presses[] = {
        {"Command3D32", "GRAVE OU ENCONTRE PRIMEIRO O LANÇAMENTO A SER IMPRESSO!"},
        {"Command3D25", "GRAVE OU ENCONTRE PRIMEIRO O LANÇAMENTO A SER IMPRESSO!"},
        {"Command3D10", "PREENCHIMENTO OBRIGATORIO - CONTA"},
        {"Command3D21", "PREENCHIMENTO OBRIGATORIO - CREDOR"},
        {"Command3D3", "PREENCHIMENTO OBRIGATORIO - CREDOR"}};
    for (const auto &[button, words] : presses) {
        form.click(button);
        EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: " + words}) << button;
    }

    addEntries();
    desk.run("UPDATE CTASPAGAR SET CENTRO = NULL WHERE CODIGO = 1");
    show("1").click("Command3D32");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - CENTRO DE CUSTO"});
    EXPECT_EQ(desk.printouts(), QStringList());
    form.click("Command3D26").type("Text1", "2").click("Command3D32"); // its centre is in the table
    EXPECT_EQ(desk.printouts().size(), 1);
}

TEST_F(Ledger, ASeriesNeedsItsRightsAndASaneCount)
{
    typeEntry("D", "150");
    desk.brumela.PERMISSOES["ICP"] = "N";
    EXPECT_FALSE(form.click("Command3D10").isVisible("Frame1"));
    desk.brumela.PERMISSOES["ICP"] = "S";
    desk.brumela.NIVELACESSO = "LORD";
    EXPECT_FALSE(form.click("Command3D10").isVisible("Frame1"));
    desk.brumela.NIVELACESSO = "MENTOR";
    form.click("Command3D10").type("Text2", "32768").click("Command3D12");
    // One month after 01/12/9999 lies in the year 10000, which no longer fits a date with a
    // four-digit year, so a series of two more is refused just like the excessive count before it.
    form.type("MaskEdBox1", "01129999").type("Text2", "2").click("Command3D12");
    const QString invalid = "ATENÇÃO!: VALOR INVALIDO";
    EXPECT_EQ(desk.messages(), QStringList({refusedFlag, onlyConsults, invalid, invalid}));
    EXPECT_EQ(all("CODIGO"), "");
}

TEST_F(Ledger, AReceiptSpellsTheEntryThatItPrints)
{
    addEntries();
    // The amount 5 and the code 2 are typed but not saved or looked up. The paper must come from
    // stored entry 2, with 117,00 in figures and in words, so neither the 5 nor the 100 of the
    // shown entry may be used.
    show("1").type("MaskEdBox15", "5").type("Text1", "2").click("Command3D32");
    QString paper = desk.printouts().join('\n');
    for (const char *words : {"EMISSÃO DE RECIBO", "R$ 117,00", "Cento e Dezessete Reais", "BIA"})
        EXPECT_TRUE(paper.contains(words)) << qPrintable(paper);

    show("3").click("Command3D32");
    paper = desk.printouts().join('\n');
    for (const char *words : {"R$ 1.234,50", "Hum Mil e Duzentos", "Centro de custo", "31 de maio de 2024"})
        EXPECT_TRUE(paper.contains(words)) << qPrintable(paper);
    EXPECT_TRUE(paper.lastIndexOf(QString("IMOBILIÁRIA")) > paper.lastIndexOf("OFICINA"))
        << "the creditor signs";

    EXPECT_EQ(desk.messages(), QStringList()); // another entry's code was typed, and that one is printed

    desk.answer = false;
    desk.run("UPDATE CTASPAGAR SET CENTRO = NULL, NOMECENTRO = NULL WHERE CODIGO = 1");
    // The typed centre 1 is not in the stored entry, so one message and no paper is expected. The
    // sum holds only if exactly one of the two came out.
    show("1").type("Text12", "1").click("Command3D32");
    EXPECT_EQ(desk.messages().size() + desk.printouts().size(), 1); // the receipt needs the cost centre
    // Receipt and payment slip are printed from the stored entry, so an unsaved amount brings a
    // warning for each, and the reply false stops both. Showing the entry again below drops the
    // typing, and the slip then prints although the reply is still false.
    form.type("MaskEdBox15", "90").click("Command3D32").click("Command3D25");
    EXPECT_EQ(desk.messages().filter("QUE O PAPEL NÃO TERÁ").size(), 2);
    show("1").type("Text6", "OUTRA").click("Command3D25");
    EXPECT_EQ(desk.messages().size(), 1);
    EXPECT_EQ(desk.printouts(), QStringList());

    show("1").click("Command3D25");
    paper = desk.printouts().join('\n');
    for (const char *words : {"EMISSÃO DE BOLETO", "1234-5", "01/05/2024", "100,00"})
        EXPECT_TRUE(paper.contains(words)) << qPrintable(paper);
}

TEST_F(Ledger, ReportButtonsOpenTheirDialogs)
{
    addEntries();
    show("1");
    const std::pair<const char *, const char *> dialogs[] = {{"Command3D13", "Contas a Pagar por Período"},
                                                             {"Command3D16", "Contas Pagas por Período"},
                                                             {"Command3D22", "Contas a Receber por Período"},
                                                             {"Command3D23", "Contas Recebidas por Período"},
                                                             {"Command3D4", "Pendências por Forma"},
                                                             {"Command3D18", "CHEQUES NO MÊS"},
                                                             {"Command3D31", "Fluxo de Caixa"},
                                                             {"Command3D49", "Fluxo de Caixa / Centro"}};
    for (const auto &[button, caption] : dialogs) {
        Screen dialog = form.click(button).opened();
        EXPECT_EQ(dialog.window()->windowTitle(), QString(caption));
        dialog.closeFrame();
    }
    // Customer 2 and supplier 2.
    for (const auto &[button, total] :
         {std::pair("Command3D3", "Total\t217,00"), {"Command3D21", "Total\t1.234,50"}}) {
        Screen dialog = form.click(button).opened();
        dialog.type("MaskEdBox1", "01012024").type("MaskEdBox2", "31122024").click("Command3D2").closeFrame();
        EXPECT_TRUE(desk.printouts().join('\n').contains(total)) << button;
    }
    form.click("Command3D20");
    EXPECT_TRUE(desk.printouts().join('\n').contains("a pagar\t217,00"));
    form.click("Command3D17");
    EXPECT_TRUE(desk.printouts().join('\n').contains(QString("ANA PEÇAS")));
}

TEST_F(Ledger, CashFlowsAddUpWhatWasPaidInTheMonth)
{
    form.closeFrame();
    addEntries();
    // The rows are chosen to separate the three reports. DORA is due in May but paid in June, EVA
    // is on account 2, and CAIO and EVA share centre 2 with the stored rent payment.
    desk.run("INSERT INTO CTASPAGAR (TIPO, CENTRO, CONTA, NOMECREDOR, VENCIMENTO, PAGAMENTO, VALORR, CHEQUE) "
             "VALUES "
             "('C', 2, '1', 'CAIO', '2024-05-01', '2024-05-01', 2000, NULL), "
             "('C', 8, '1', 'DORA', '2024-05-20', '2024-06-01', 40, '5'), "
             "('C', 2, '2', 'EVA', '2024-05-20', '2024-05-20', 8, '6')");
    const auto printed = [this](const QStringList &lines) {
        const QString paper = desk.printouts().join('\n');
        for (const QString &line : lines)
            EXPECT_TRUE(paper.contains(line)) << qPrintable(line) << "\nis not in\n" << qPrintable(paper);
    };

    Screen flow = desk.open("Form35", {.MODO = 45});
    // The typed code 01 replaces the account picked from the list. For May on account 1 this
    // leaves CAIO's 2000 and the rent of 1234.50, so the balance is 765.50; DORA falls outside the
    // month and EVA outside the account.
    flow.click("Command3D1").choose("List1", "CAIXA").type("MaskEdBox1", "15052024");
    flow.type("Text1", "01").click("Command3D2").click("Command3D3");
    printed({"CAIXA LOJA", "1.234,50\t765,50", "Total\t2.000,00\t1.234,50", "saídas\t765,50"});

    desk.open("Form35", {.MODO = 1414})
        .type("Text1", "1")
        .type("MaskEdBox1", "15052024")
        .click("Command3D2")
        .closeFrame();
    // The received cheque is that of entry 1, unpaid and due in May; DORA's is also due in May but
    // was paid in June and is not counted. The difference is 100 - 1234.50 = -1134.50.
    printed({"05/2024", "EMITIDOS: 1\t1.234,50", "RECEBIDOS: 1\t100,00", "emitidos\t-1.134,50"});

    Screen centre = desk.open("Form56", {.MODO = 455});
    centre.type("MaskEdBox1", "052024").click("Command3D1");
    EXPECT_EQ(desk.printouts(), QStringList());
    centre.type("Text3", "2").click("Command3D1");
    // The centre report spans accounts, so EVA's 8 joins the 2000: 2008 - 1234.50 = 773.50. Before
    // the centre was typed, nothing was printed.
    printed({"2 ALUGUEL", "Total\t2.008,00\t1.234,50", "saídas\t773,50"});
}

TEST(Accounts, ATypedCodeOverwritesNothing)
{
    Desk desk;
    desk.run("INSERT INTO XANCOS (XCONTA) VALUES ('CAIXA')");
    desk.run("INSERT INTO CTASPAGAR (ULTNUM) VALUES ('41'), (' ')");
    Screen form = desk.open("Form12");
    // Code 1 belongs to CAIXA, but it was typed and not shown from the table, so the account is
    // stored as new under code 2. After Command3D11 has shown CAIXA, saving does change that row.
    // With the code then emptied, the shown 17 goes along into the new account COFRE.
    form.type("Text1", "1").type("Text2", "12345").type("Text4", "0987").click("Command3D17");
    EXPECT_EQ(desk.messages(), QStringList{"Inclusao: Conta Cadastrada com Codigo: 2"});
    EXPECT_EQ(form.click("Command3D11").text("Text7"), "41");
    form.type("Text6", "17").click("Command3D17");
    EXPECT_EQ(desk.value("SELECT group_concat(XCONTA || '/' || XCARTE) FROM XANCOS"), "CAIXA/17,12345/");
    form.click("Command3D11").type("Text1", "").type("Text2", "COFRE").click("Command3D17");
    EXPECT_EQ(desk.value("SELECT group_concat(XCONTA || '/' || XCARTE) FROM XANCOS"),
              "CAIXA/17,12345/,COFRE/17");
}

TEST(BreakEven, EveryResultFollowsEveryInput)
{
    Desk desk;
    Screen form = desk.open("Form36");
    const auto boxes = [&](std::initializer_list<int> numbers) {
        QStringList texts;
        for (const int number : numbers)
            texts.append(form.text("MaskEdBox" + QString::number(number)));
        return texts.join(' ');
    };
    form.enter("MaskEdBox1").type("MaskEdBox3", "1000").press(Qt::Key_Tab);
    EXPECT_EQ(desk.messages(),
              (QStringList{"ATENÇÃO: NÃO PODE HAVER COMISSÃO SE NÃO HOUVER VENDA",
                           "ATENÇÃO: NÃO PODE HAVER MARGEM DE CONTRIBUIÇÃO SE NÃO HOUVER VENDA"}));
    // Each amount goes to the box that has the focus, so the list relies on the tab order of the
    // form.
    for (const char *amount : {"10000", "3000", "1000", "1000", "1500", "500", "300", "700"})
        form.type(form.focus(), amount).press(Qt::Key_Tab);
    // Box 5 is 10000 - 3000 - 2000 = 5000, box 8 is 1500 + 500 + 300 + 700 = 3000, and box 11 is
    // their difference, 2000. Box 12 is 3000 / (5000 / 10000) = 6000. The row below gives the
    // amounts as percentages of 10000.
    EXPECT_EQ(boxes({4, 5, 8, 11, 12}), "2000 5000 3000 2000 6000");
    EXPECT_EQ(boxes({13, 14, 15, 16, 17, 19, 20, 21, 23, 24, 22, 25}), "100 30 10 10 20 50 15 5 3 7 30 20");

    // Box 18 holds the 10000 of before. With 20000, box 5 becomes 15000 and box 12 becomes 3000 /
    // (15000 / 20000) = 4000. With 4000, box 5 is negative and the same division would give
    // -12000; the expected result is 3000, the sum in box 8.
    form.type("MaskEdBox18", "20000").press(Qt::Key_Tab);
    EXPECT_EQ(boxes({5, 11, 12, 14}), "15000 12000 4000 15");
    form.type("MaskEdBox18", "4000").press(Qt::Key_Tab);
    EXPECT_EQ(boxes({5, 11, 12}), "-1000 -4000 3000");
    EXPECT_EQ(desk.messages(), QStringList());
    form.click("Command3D3");
}
