/*
 * Plays a user through the job window and the two pages behind it, then looks into VISTORIAS,
 * VISTO1, VISTO2 and LOGUI with SQL. Saving a job opens the first page and blocks the job window;
 * advancing stores that page and opens the second, and advancing there releases the job window
 * again. The fixture gives each test its own Desk, so a test sees only the jobs that it adds or
 * types. Reading the messages also empties them, so each check covers what was said since the
 * check before.
 */
#include "desk.h"

#include "platform/controls/datebox.h"
#include "platform/controls/grid.h"

#include <gtest/gtest.h>

namespace
{

// The names hold for the job window, except advance, which is a button on both pages.
const QString save = "Command3D17", discard = "Command3D16", consult = "Command3D15", clear = "Command3D12",
              first = "Command3D19", advance = "Command3D1";
const QString notFound = "ATENÇÃO!: VISTORIA NÃO ENCONTRADA";

class Inspections : public testing::Test
{
protected:
    // Writes to the table directly, past the window: no page opens and LOGUI gets no entry, so a
    // later count of LOGUI shows only what the window itself logged. Calls without a name give
    // jobs of the same customer, and all jobs share one plate and one CPF, which the look-ups
    // below rely on.
    void add(const QString &number, const QString &name = "ANA")
    {
        desk.run("INSERT INTO VISTORIAS (NUMSERIE, NOMCLIENTE, CIA, ABERTURA, VEICULO, PLACA, CPF) VALUES "
                 "(?, ?, 'SEGURA BEM S.A.', '2024-05-07', 'GOL', 'ABC1234', '52998224725')",
                 {number, name});
    }

    Screen jobs() { return desk.open("Form14", {.MODO = 691}); }
    // Meant for a table with one job, as only the first value comes back. A missing total shows as
    // 0, and %g drops trailing zeros, so 1150.50 reads 1150.5.
    QString totals() { return desk.value("SELECT printf('%g|%g', TOTSEG, TOTFOR) FROM VISTORIAS"); }
    // The table may bring a condition along, as in "VISTORIAS WHERE KM IS NULL". The count is
    // text, so adding counts joins their digits: 1, 1 and 0 give "110".
    QString count(const QString &table) { return desk.value("SELECT count(*) FROM " + table); }

    Desk desk;
};

} // namespace

TEST_F(Inspections, ANewJobLeadsThroughBothPagesToItsPaper)
{
    desk.run("INSERT INTO REGISTRO (NOME, ENDERECO, CIDADE, UF) VALUES ('OFICINA', 'RUA A', 'NATAL', 'RN')");
    // One company has no name; the list must still let the other be chosen.
    desk.run("INSERT INTO CIAS (CODIGO, NOME) VALUES (1, NULL), (2, 'SEGURA BEM S.A.')");
    // With no vehicles on file, "GOL 1.6" has to be accepted as free text.
    desk.run("DELETE FROM VEICULOS");
    Screen form = jobs();
    EXPECT_EQ(form.text("MaskEdBox6"), QDate::currentDate().toString("dd/MM/yyyy"));
    // The quotes in the number and in the name would end an SQL literal early if they were pasted
    // into a statement.
    form.type("Text15", "24/0'7").choose("Combo6", "SEGURA BEM S.A.").type("Text4", "JOSÉ D'ÁVILA");
    form.type("Combo3", "GOL 1.6").type("Text14", "ABC1D23").type("Text1", "52998224725");
    form.type("Text13", "9BWZZZ377VT004251").type("Text9", "BANCO SUL").type("MaskEdBox7", "800");
    form.type("MaskEdBox8", "10062024").click(save);
    EXPECT_EQ(desk.messages(), QStringList({notFound, "Inclusão: Vistoria Cadastrada com Código: 24/0'7"}));
    // A second log entry would show up here after a comma.
    EXPECT_EQ(desk.value("SELECT group_concat(REMARKS || NOME) FROM LOGUI"),
              QString("INCLUSÂO DE VISTORIAJOSÉ D'ÁVILA"));

    Screen page = form.opened();
    // The cursor is compared before each Tab, so this also checks that the page opens with the
    // cursor in Text10.
    for (const QString box :
         {"Text10", "Text3", "MaskEdBox16", "MaskEdBox23", "Text5", "Text7", "Combo1", "Check3D1", "Text6"}) {
        EXPECT_EQ(page.focus(), box);
        page.press(Qt::Key_Tab);
    }
    page.type("Text10", "5U0807221").type("Text3", "PARA-CHOQUE").type("MaskEdBox16", "1200,5");
    page.type("MaskEdBox23", "777")
        .type("Text5", "SIGILO")
        .type("Text7", "2,5")
        .choose("Combo1", "Funilaria");
    // A negative amount lowers the total: 1200.5 - 50 = 1150.5. The space bar ticks the box
    // without the mouse.
    page.type("Text63", "DESCONTO").type("MaskEdBox32", "-50").enter("Check3D16").press(Qt::Key_Space);
    EXPECT_EQ(page.press(Qt::Key_Tab).focus(), advance);
    page.click(advance);
    EXPECT_EQ(totals(), "1150.5|777");
    // N is the box left alone, S the one ticked with the space bar, and the last 1 says that an
    // unused line is stored as NULL and not as an empty text.
    EXPECT_EQ(desk.value("SELECT PAGO1 || PAGO16 || SETOR1 || (DESC2 IS NULL) FROM VISTO1"), "NSFunilaria1");
    // The second page adds to the first: 1150.5 + 25 = 1175.5. After it the job window is free and
    // empty for the next job.
    form.opened().type("Text4", "PINTURA").type("MaskEdBox2", "25").click(advance);
    EXPECT_EQ(totals(), "1175.5|777");
    EXPECT_FALSE(form.window()->isBlocked());
    EXPECT_EQ(form.text("Text15"), "");

    // A second job is there to show that the paper is confined to the number asked for.
    add("OUTRA", "ALHEIO");
    form.type("Text15", "24/0'7").click("Command3D3").click(clear);
    const QString paper = desk.printouts().join('\n');
    for (const QString shown : {"PARA-CHOQUE", "DESCONTO", "PINTURA", "1.175,50", "529.982.247-25", "800,00"})
        EXPECT_TRUE(paper.contains(shown)) << qPrintable(shown + " in " + paper);
    // What was typed into Text5 and the amount behind TOTFOR are kept off the paper too, although
    // both were entered on the page.
    EXPECT_FALSE(paper.contains("ALHEIO") || paper.contains("SIGILO") || paper.contains("777"));
}

TEST_F(Inspections, AJobIsOfTheDayOnWhichItIsEnteredUnlessAnotherIsTyped)
{
    const QString today = QDate::currentDate().toString(Qt::ISODate);
    // The first round leaves the date alone and expects today; the second types 02052024 and
    // expects that day.
    for (const auto &[typed, stored] : {std::pair<QString, QString>("", today), {"02052024", "2024-05-02"}}) {
        Screen form = jobs();
        // Set by code and not typed, so this old date must not count as the user's choice.
        form.find<DateBox>("MaskEdBox6")->setDate({2024, 5, 3}); // the window was left open
        if (!typed.isEmpty())
            form.type("MaskEdBox6", typed);
        form.type("Text15", "7")
            .type("Text4", "ANA")
            .type("Combo3", "GOL")
            .type("Text14", "ABC1234")
            .click(save);
        EXPECT_EQ(desk.value("SELECT ABERTURA FROM VISTORIAS"), stored);
        // Both rounds use the number 7, and the query above reads just one row.
        desk.run("DELETE FROM VISTORIAS");
        // The page goes first, since the job window is blocked while it is open.
        form.opened().closeFrame();
        form.closeFrame();
    }
}

TEST_F(Inspections, TheNextJobTypedOverAShownOneLeavesIt)
{
    add("101");
    desk.run("INSERT INTO VISTO1 (NUMSERIE) VALUES ('101')");
    // The answer is yes, so the typed data become a new job; that job has no number of its own
    // yet, hence the second message.
    Screen form = jobs().click(first).type("Text4", "RUI").type("Text14", "XYZ0000").click(save);
    EXPECT_EQ(desk.messages(), QStringList({"ATENÇÃO!: INCLUIR COMO NOVO REGISTRO?",
                                            "ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - VISTORIA"}));
    add("104", "ZECA");
    form.type("Text15", "104").press(Qt::Key_Tab); // is taken, which the save would tell
    EXPECT_EQ(form.text("Text4"), "RUI");
    // The list below would otherwise show 104 as well.
    desk.run("DELETE FROM VISTORIAS WHERE NUMSERIE = '104'");
    form.type("Text15", "102").click(save);
    // Job 101 keeps its data, and its old date gives the final 0. Job 102 takes the GOL from the
    // job shown before but not its CPF, which reads "-", and is opened today, which gives 1.
    EXPECT_EQ(desk.value("SELECT group_concat(NUMSERIE || NOMCLIENTE || VEICULO || ifnull(CPF, '-') || "
                         "(ABERTURA = date('now', 'localtime'))) FROM VISTORIAS"),
              "101ANAGOL529982247250,102RUIGOL-1");
    form.opened().closeFrame();

    // Others of the same sitting are opened today, too.
    form.type("Text15", "103")
        .type("Text4", "ZE")
        .type("Combo3", "UNO")
        .type("Text14", "UNO0001")
        .click(save);
    EXPECT_EQ(desk.value("SELECT ABERTURA = date('now', 'localtime') FROM VISTORIAS WHERE NUMSERIE = '103'"),
              "1");
}

TEST_F(Inspections, TotalsAgreeWithTheStoredPages)
{
    add("7");
    // The second page already holds 10 + 5 and 3, which must be counted although this test first
    // stores page one.
    desk.run("INSERT INTO VISTO2 (NUMSERIE, VLCIA1, VLCIA2, VLFOR1) VALUES ('7', '10', '5', '3')");
    Screen form = jobs();
    form.click(first).type("Text15", "8").click(save); // the job keeps its number
    Screen page = form.opened();
    // A lone minus sign is no amount; the page stays open so that it can be corrected.
    page.type("MaskEdBox16", "-").click(advance);
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: VALOR INVALIDO"});
    page.type("MaskEdBox16", "100").click(advance);
    desk.answer = false;
    // With the answer no the page stays open and the job window blocked. Only the yes further down
    // closes it, and the 999 is dropped.
    form.opened().type("MaskEdBox16", "999").enter("Text3").closeFrame();
    ASSERT_TRUE(form.window()->isBlocked());
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: SAIR SEM GRAVAR ESTA PÁGINA?"});
    desk.answer = true;
    form.opened().closeFrame();
    // Page one gives 100, the stored page two 10 + 5, together 115.
    EXPECT_EQ(totals(), "115|3");

    // Drops the question asked by the last closing, so that the next check can expect silence.
    desk.messages();
    // The sheet is only looked at.
    form.click(first).click(save).opened().enter("MaskEdBox16").enter("Combo1").closeFrame();
    EXPECT_EQ(desk.messages(), QStringList());
    // Page one passes unchanged. On page two the 10 is emptied, which leaves 100 + 5 = 105.
    form.click(first).click(save).opened().click(advance);
    form.opened().type("MaskEdBox16", "").click(advance);
    EXPECT_EQ(totals(), "105|3");
    // The page's row was changed and not added a second time, and the emptied amount is NULL,
    // which count(VLCIA1) skips.
    EXPECT_EQ(desk.value("SELECT count(*) || '|' || count(VLCIA1) FROM VISTO2"), "1|0");
}

TEST_F(Inspections, AFailedSaveLeavesNothingBehind)
{
    add("A7");
    Screen form = jobs();
    // Numbers that differ only in case count as the same, so a7 collides with A7.
    form.type("Text4", "BIA").type("Combo3", "UNO").type("Text14", "X").type("Text15", "a7").click(save);
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO: PREENCHIMENTO INCORRETO! VERIFIQUE!"});
    // The typed name is still there, with one job stored and no log entry: "BIA", "1", "0".
    EXPECT_EQ(form.text("Text4") + count("VISTORIAS") + count("LOGUI"), "BIA10");
    ASSERT_FALSE(form.window()->isBlocked());

    Screen page = form.click(first).click(save).opened();
    // Makes each update of VISTORIAS fail. The page must then leave no row in VISTO1 either, or
    // the sheet and the job's totals would disagree.
    desk.run("CREATE TRIGGER BROKEN BEFORE UPDATE ON VISTORIAS BEGIN SELECT raise(ABORT, 'no'); END");
    page.type("Text3", "PORTA").click(advance);
    EXPECT_TRUE(desk.messages().value(0).startsWith("REGISTRO BLOQUEADO"));
    EXPECT_EQ(page.text("Text3") + count("VISTO1"), "PORTA0");

    // The job vanishes while its page is open. Advancing stores nothing and releases the job
    // window, as there is nothing left to fill in.
    desk.run("DELETE FROM VISTORIAS");
    page.click(advance);
    EXPECT_EQ(desk.messages(), QStringList{notFound});
    EXPECT_EQ(count("VISTO1"), "0");
    EXPECT_FALSE(form.window()->isBlocked());
}

TEST_F(Inspections, OnlyAnOpenJobIsChangedOrDeleted)
{
    add("1*");
    add("12");
    // Taken as a pattern, 1* would also match 12. Deleting it must remove its own three page rows
    // and leave job 12 with its one.
    desk.run("INSERT INTO VISTO1 (NUMSERIE) VALUES ('1*'), ('1*'), ('12')");
    desk.run("INSERT INTO VISTO2 (NUMSERIE) VALUES ('1*')");
    Screen form = jobs();
    form.click(first).click(discard);
    EXPECT_EQ(count("VISTORIAS") + count("VISTO1") + count("VISTO2"), "110");
    desk.messages();

    form.click(first);
    // The window still shows the job as open, so save and discard have to look at the stored row
    // again.
    desk.run("UPDATE VISTORIAS SET FECHAMENTO = '2024-06-01'"); // at another desk
    form.type("Text6", "5").click(save).click(discard).click("Command3D18");
    const QString closed = "ATENÇÃO: ESTA VISTORIA JÁ ESTÁ FECHADA!";
    EXPECT_EQ(desk.messages(), QStringList({closed, closed, "ATENÇÃO: NAO HÁ MAIS REGISTROS CADASTRADOS"}));
    // One job whose KM is still empty, so the typed 5 was not stored, and no log entry.
    EXPECT_EQ(count("VISTORIAS WHERE KM IS NULL") + count("LOGUI"), "10");
}

TEST_F(Inspections, OnlyTheDeskThatClosesAJobStillFillsItsSheet)
{
    add("7");
    Screen form = jobs();
    Screen page = form.click(first).click(save).opened();
    desk.run("UPDATE VISTORIAS SET FECHAMENTO = '2024-06-01'"); // at another desk
    // The page is refused but keeps its text, and nothing reaches VISTO1.
    page.type("MaskEdBox16", "100").click(advance);
    ASSERT_EQ(desk.messages(), QStringList{"ATENÇÃO: ESTA VISTORIA JÁ ESTÁ FECHADA!"});
    EXPECT_EQ(page.text("MaskEdBox16") + '|' + count("VISTO1"), "100|0");
    page.closeFrame();

    desk.run("UPDATE VISTORIAS SET FECHAMENTO = NULL");
    // This time the closing date is typed in this window, so both pages that follow are still
    // accepted: 100 + 20 = 120.
    form.click(first).type("MaskEdBox5", "01062024").click(save);
    form.opened().type("MaskEdBox16", "100").click(advance);
    form.opened().type("MaskEdBox16", "20").click(advance);
    EXPECT_EQ(totals(), "120|0");
}

TEST_F(Inspections, ATypedTotalStaysOnlyWhileThereIsNoSheet)
{
    add("7");
    Screen form = jobs();
    // No page is stored, so the typed 999 stays. Once a row exists in VISTO1, its 10 and 3 win
    // over the typed 888.
    form.click(first).type("MaskEdBox9", "999").click(save).opened().closeFrame();
    EXPECT_EQ(totals(), "999|0");
    desk.run("INSERT INTO VISTO1 (NUMSERIE, VLCIA1, VLFOR1) VALUES ('7', '10', '3')");
    form.click(first).type("MaskEdBox9", "888").click(save).opened().closeFrame();
    EXPECT_EQ(totals(), "10|3");
}

TEST_F(Inspections, LookUpsAskBeforeTheyReplaceWhatWasTyped)
{
    add("1");
    add("2");
    Screen form = jobs();
    desk.answer = false;
    // The plate abc* finds ABC1234, so here the star stands for the rest and case does not matter.
    form.type("Text4", "BIA").type("Text14", "abc*").type("Text1", "52998224725").enter("Text14");
    // Leaves the plate a second time unchanged, which must not bring its question again.
    form.enter("Text4");
    EXPECT_EQ(desk.messages(),
              QStringList({"ATENÇÃO: JÁ EXISTE VISTORIA PARA ESTE VEÍCULO! DESEJA CONSULTAR?",
                           "ATENÇÃO: JÁ EXISTE VISTORIA PARA ESTE CLIENTE! DESEJA CONSULTAR?"}));
    EXPECT_EQ(form.text("Text4"), "BIA");
    desk.answer = true;
    // Clicking save leaves the plate box, and the yes loads a job over the typed data. Job 2 is
    // shown, not 1, and the click itself logs nothing.
    form.type("Text14", "ABC1234").click(save);
    EXPECT_EQ(form.text("Text15") + count("LOGUI"), "20");
}

TEST_F(Inspections, AConsultationEndsByAPickOrByClearing)
{
    add("1", "ANA");
    add("2", "BIA");
    add("3", "MARIANA");
    Screen form = jobs();
    // The first click has no name to look for, the second has one that nobody bears.
    form.click(consult).type("Text4", "zé").click(consult);
    EXPECT_EQ(desk.messages(), QStringList({"ATENÇÃO!: DIGITE AO MENOS UMA PARTE DO NOME", notFound}));
    form.type("Text4", "ana").click(consult);
    // While the list of hits is open nothing can be saved; clearing hides the list and gives the
    // button back.
    EXPECT_FALSE(form.isEnabled(save));
    form.click(clear);
    EXPECT_TRUE(form.isEnabled(save) && !form.isVisible("MSFlexGrid1"));
    form.type("Text4", "ana").click(consult).press(Qt::Key_Tab).press(Qt::Key_Escape).click(consult);
    EXPECT_EQ(form.focus(), "MSFlexGrid1");
    // "ana" is found in ANA and inside MARIANA, but not in BIA.
    EXPECT_EQ(form.find<Grid>("MSFlexGrid1")->rowCount(), 2);
    form.choose("MSFlexGrid1", "MARIANA");
    EXPECT_EQ(form.text("Text15"), "3");
    EXPECT_TRUE(form.isEnabled(save) && form.isEnabled(discard) && form.isEnabled(consult));
}

TEST_F(Inspections, TheListTakesTheMonthOfTheLastClosingDate)
{
    add("1", "MAIO");
    add("2", "JUNHO");
    // IDLINHA 1 closes on 15 May and IDLINHA 2 on 15 June. The first list, printed before any date
    // is touched, takes the later month.
    desk.run("UPDATE VISTORIAS SET FECHAMENTO = printf('2024-%02d-15', 4 + IDLINHA)");
    jobs().click("Command3D14").closeFrame();
    EXPECT_TRUE(desk.printouts().join('\n').contains("JUNHO"));
    // Passing through the closing date of job 1 makes May the month, and a window opened
    // afterwards still uses it.
    jobs().click(first).enter("MaskEdBox5").enter("Text4").closeFrame();
    desk.brumela.NIVELACESSO = "LORD";
    jobs().click("Command3D14").click("Command3D2").click(first).click("Command3D3");
    const QString paper = desk.printouts().join('\n');
    EXPECT_TRUE(paper.contains("MAIO") && !paper.contains("JUNHO")) << qPrintable(paper);
    EXPECT_EQ(desk.messages().filter(QString("NÃO PERMITE ACESSAR")).size(), 2);
}
