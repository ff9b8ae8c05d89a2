/*
 * Drives the warranty window Form18 and the contract window Form19 as a user would, and checks
 * what they store, print and say. The Desk of each test holds the database and the user's rights
 * and opens the windows; a Screen types and clicks in controls by name, and its calls can be
 * chained. Reading desk.messages() yields what was said since the last reading, so actions and
 * readings must keep their order. The record codes that the tests expect follow from the order of
 * the inserts in the fixture.
 */
#include "desk.h"
#include "refusals.h"

#include "platform/controls/choices.h"
#include "platform/controls/resultlist.h"

#include <gtest/gtest.h>

namespace
{

const QString save = "Command3D17", discard = "Command3D16", consult = "Command3D15", first = "Command3D19",
              number = "Text12", code = "Text1", name = "Combo2";
const QString noCustomer = "ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - CLIENTE";

class Coverages : public testing::Test
{
protected:
    Coverages()
    {
        // The codes become 1, 2 and 3. ANA SILVA exists twice, as 1 and 3, so a window that goes
        // by the name alone is caught taking the wrong one.
        desk.run("INSERT INTO CLIENTES (NOME, CONTRATO) VALUES ('ANA SILVA', 'N'), ('JOÃO LIMA', 'N'), "
                 "('ANA SILVA', 'N')");
        desk.run(
            "INSERT INTO PECAS (CODIGO, NOME, MODELO, DESCR) VALUES ('B60', 'BATERIA', '60AH', 'SELADA'), "
            "('V1', 'VELA', NULL, NULL)");
        // Warranties 1 and 3 share the number OS57, so a number doesn't identify a row either.
        // SILVANO in warranty 2 has the code 0, as he is not among the customers.
        desk.run(
            "INSERT INTO GARANTIAS (NUMSERIE, CODCLIENTE, NOMCLIENTE, CODPECA, NOMPECA, MODPECA, DESPECA, "
            "DE, "
            "ATE, OCORRENCIA) SELECT column1, column2, column3, 'CJ1', 'CONJUNTO DE SERVIÇOS DA OS', "
            "'PEÇAS POSSUEM GARANTIAS ESPECÍFICAS', 'PEÇAS IMPORTADAS NECESSITAM DE 4ª VIA', '2024-05-07', "
            "'2024-06-07', 'GOL PLACA: AAA1111' FROM (VALUES ('OS57', 3, 'ANA SILVA'), "
            "('OS58', 0, 'SILVANO'), ('OS57', 2, 'JOÃO LIMA'))");
    }

    Desk desk;
};

} // namespace

TEST_F(Coverages, AWarrantyIsTypedFromPartAndCustomer)
{
    Screen form = desk.open("Form18");
    // Four saves give four messages: no part, no customer, an unknown customer, and at last no
    // number. NINGUEM is in no register and counts as no customer at all.
    form.click(save).type("Combo1", "bateria").click(save).type(name, "NINGUEM").click(save);
    form.type(name, "joao lima").click(save);
    EXPECT_EQ(desk.messages(), QStringList({"ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - NOME", noCustomer,
                                            noCustomer, "ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - Nº.SERIE"}));
    EXPECT_EQ(form.text("Text11") + form.text("Text10") + form.text("Text7"), QString("B6060AHSELADA"));

    // VELA has no description in the register, so the one typed before must survive the choice of
    // the part.
    form.type("Text7", "IRÍDIO").choose("Combo1", "VELA").type("MaskEdBox1", "07052025");
    form.type(number, "X'1").click(save);
    EXPECT_EQ(desk.messages(), QStringList({"ATENÇÃO!: GARANTIA NAO ENCONTRADA",
                                            "Inclusão: Garantia Cadastrada com Código: X'1"}));
    // An empty start date is stored as NULL, and joining NULL with || would make the whole text
    // NULL, hence quote(). The missing model must be stored as empty text for the same reason.
    EXPECT_EQ(desk.value("SELECT CODPECA || MODPECA || DESPECA || CODCLIENTE || quote(DE) || ATE "
                         "FROM GARANTIAS WHERE CODIGO = 4"),
              QString("V1IRÍDIO2NULL2025-05-07"));
    EXPECT_EQ(form.focus(), number);

    form.type(number, "X'1").choose("Combo1", "VELA");
    EXPECT_TEXT(form.press(Qt::Key_Tab).text("Text7"), "IRÍDIO");
}

TEST_F(Coverages, TheCodeFollowsOnlyAChangedName)
{
    Screen form = desk.open("Form18");
    // Warranty 1 belongs to customer 3. Passing through the name without changing it must not look
    // it up again, which could end at customer 1.
    form.click(first).enter(name).enter("Text8");
    EXPECT_EQ(form.text(code), QString("3")); // not the first namesake
    auto *names = form.enter(name).find<ComboBox>(name);
    names->pick(names->entriesHolding("ANA").first());
    EXPECT_EQ(form.text(code), QString("1"));
    EXPECT_EQ(form.type(name, "OUTRA").enter("Text8").text(code), QString());
    // The code is 0 here, as in SILVANO's warranty, and it stays 0 with another unknown name,
    // whereas the code of a registered customer was emptied above.
    EXPECT_EQ(form.click("Command3D18").type(name, "OUTRO").enter("Text8").text(code), QString("0"));
    form.closeFrame();
    // A part that no register has loses a code that was typed by mistake.
    form = desk.open("Form18").type("Combo1", "RADIO").type("Text11", "B6").enter("Text8");
    EXPECT_EQ(form.type("Text11", "").enter("Text8").text("Text11"), "");
}

TEST_F(Coverages, ACodeAndItsNameAreStoredAsOne)
{
    // Contract 1 starts with the same customer as warranty 1, so one list of roads serves both
    // windows.
    desk.run("INSERT INTO CONTRATOS (NUMSERIE, CODCLIENTE, NOMCLIENTE) VALUES ('C1', 3, 'ANA SILVA')");
    const QString customer = "CODCLIENTE || '|' || NOMCLIENTE",
                  part = "CODPECA || '|' || NOMPECA || '|' || MODPECA || '|' || DESPECA";
    // The last entry wins where the register knows it: JOÃO LIMA followed by code 1 gives 1|ANA
    // SILVA. A code that it doesn't know, such as 77, stays beside the typed name. When V1
    // replaces BATERIA, the model 60AH goes but the typed IRÍDIO stays.
    const struct {
        QStringList typed; // box=text, or a box that is only passed
        QString columns, stored;
    } roads[] = {
        {{"Text1=2"}, customer, "2|JOÃO LIMA"},
        {{"Text1=3", "Combo2", "Text8"}, customer, "3|ANA SILVA"},
        {{"Combo2=joao lima"}, customer, "2|JOÃO LIMA"},
        {{"Combo2=JOÃO LIMA", "Text1=1"}, customer, "1|ANA SILVA"},
        {{"Combo2=NINGUEM", "Text1=2"}, customer, "2|JOÃO LIMA"},
        {{"Text1=0", "Combo2=FULANO"}, customer, "0|FULANO"},
        {{"Text1=2", "Text1=77", "Combo2=FULANO"}, customer, "77|FULANO"},
        {{"Text11=V1"}, part, "V1|VELA||"},
        {{"Combo1=bateria"}, part, "B60|BATERIA|60AH|SELADA"},
        {{"Combo1=BATERIA", "Text7=IRÍDIO", "Text11=V1"}, part, "V1|VELA||IRÍDIO"},
        {{"Combo1=BATERIA", "Combo1=PNEU", "Text8"}, part, "|PNEU||"},
        {{"Text11=V1", "Text11=X9", "Combo1=PNEU"}, part, "X9|PNEU||"},
    };
    for (const auto &[typed, columns, stored] : roads)
        for (const QString &window : {QString("Form18"), QString("Form19")})
            for (const bool isNew : {false, true}) {
                // Contracts are checked only for their customer. Seven roads run in both windows
                // and five in Form18 alone, each on a stored and on a new record, which makes 38
                // runs on one database.
                if (window == "Form19" && columns == part)
                    continue;
                SCOPED_TRACE((window + (isNew ? " new " : " stored ") + typed.join(' ')).toStdString());
                Screen form = desk.open(window);
                // A new record starts with ANA SILVA, so the road has to replace a customer. Its
                // number is the road's own text, which differs from road to road and so never
                // meets a stored number.
                if (!isNew)
                    form.click(first);
                else
                    form.type(number, typed.join(' ')).type(name, "ANA SILVA");
                if (isNew && window == "Form18")
                    form.type("Combo1", "VELA");
                for (const QString &step : typed)
                    step.contains('=') ? form.type(step.section('=', 0, 0), step.section('=', 1))
                                       : form.enter(step);
                form.click(save).closeFrame();
                // The newest row must come first, since value() gives a single result. The
                // condition "> 1" keeps the stored contract from passing for a new one.
                EXPECT_EQ(desk.value("SELECT " + columns + " FROM " +
                                     (window == "Form18" ? "GARANTIAS" : "CONTRATOS") + " WHERE rowid " +
                                     (isNew ? "> 1 ORDER BY rowid DESC" : "= 1")),
                          stored);
            }
}

// Whoever is searched for, even by a pattern, the warranty on the screen stays its customer's.
TEST_F(Coverages, ASearchChangesNoWarranty)
{
    Screen form = desk.open("Form18");
    form.type(number, "OS58").type(name, "a*a").click(consult);
    // The star stands for any letters between two A's: ANA SILVA and JOÃO LIMA fit, SILVANO with
    // his single A doesn't.
    EXPECT_EQ(form.find<ResultList>("List1")->count(), 2);
    form.press(Qt::Key_Escape).type("Text8", "TROCADA").click(save);
    EXPECT_TEXT(desk.value("SELECT CODCLIENTE || NOMCLIENTE FROM GARANTIAS WHERE OCORRENCIA = 'TROCADA'"),
                "0SILVANO");
}

TEST_F(Coverages, TheShownWarrantyIsTheOneChangedAndDeleted)
{
    Screen form = desk.open("Form18");
    // The word fits ANA SILVA and SILVANO. The second click must still find both, where a search
    // for either full name would find one.
    form.type(name, "silva").click(consult).click(consult);
    EXPECT_EQ(form.find<ResultList>("List1")->count(), 2);
    form.type(name, "lima").click(consult).choose("List1", "OS57"); // the second warranty with this number
    EXPECT_FALSE(form.isEnabled(number));
    form.click(consult).press(Qt::Key_Escape).type("Text8", "TROCADA").click(save);
    EXPECT_EQ(desk.value("SELECT group_concat(CODIGO) FROM GARANTIAS WHERE OCORRENCIA = 'TROCADA'"),
              QString("3"));

    form.type(number, "os58").click(save); // only shows that warranty, and saves nothing
    EXPECT_EQ(form.text(name), QString("SILVANO"));
    // After a search without a hit the save is refused, because the number still on the screen
    // already belongs to a warranty.
    form.type(name, "XYZ").click(consult).click(save);
    EXPECT_EQ(desk.messages(), QStringList({"ATENÇÃO!: GARANTIAS NÃO ENCONTRADO",
                                            "Atenção: Já existe garantia com este número de série"}));
    form.click(first).click(discard);
    // NOT INDEXED makes SQLite read the table itself and not an index, so the codes are joined in
    // row order.
    EXPECT_EQ(desk.value("SELECT group_concat(CODIGO) FROM GARANTIAS NOT INDEXED"), QString("2,3"));
}

TEST_F(Coverages, WarrantiesAreSeenOnlyWithTheRight)
{
    desk.brumela.PERMISSOES["CCR"] = "N";
    Screen form = desk.open("Form18");
    // Five actions, five refusals: typing the number of a stored warranty would show it, so that
    // needs the right as well.
    form.click(first).type(number, "OS58").click(consult).click("Command3D14").click("Command3D1");
    EXPECT_EQ(desk.messages(), QStringList(5, refusedFlag));
    EXPECT_EQ(form.text(name), QString());
    desk.brumela.NIVELACESSO = "LORD";
    form.click("Command3D2");
    EXPECT_EQ(desk.messages(), QStringList(refusedLevel));
    EXPECT_EQ(desk.printouts(), QStringList());
}

TEST_F(Coverages, EachPaperHasItsOwnWarranties)
{
    desk.run("INSERT INTO REGISTRO (NOME, CIDADE, UF) VALUES ('OFICINA MODELO LTDA', 'SANTOS', 'SP')");
    Screen form = desk.open("Form18");
    form.click("Command3D2").click("Command3D1");
    EXPECT_EQ(desk.messages(), QStringList({"ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - Nº.SERIE", noCustomer}));
    form.type(number, "OS58").click("Command3D2");
    QString paper = desk.printouts().value(0);
    EXPECT_TRUE(paper.startsWith(QString("EMISSÃO DE TERMO DE GARANTIA")) && paper.contains("SILVANO") &&
                paper.contains("07/06/2024"))
        << qPrintable(paper);
    // Warranty 1 is the only one of customer 3, while Command3D14 below counts all three.
    form.click(first).click("Command3D1");
    paper = desk.printouts().value(0);
    EXPECT_TRUE(paper.contains("ANA SILVA") && paper.contains("Garantias: 1")) << qPrintable(paper);
    form.click("Command3D14");
    EXPECT_TRUE(desk.printouts().value(0).contains("Garantias: 3"));
}

TEST_F(Coverages, AContractAndItsCustomersMarkAreStoredTogether)
{
    // The number of contracts, followed by each customer's mark: 1NSN means one contract, and a
    // mark on the second customer only.
    const QString state =
        "SELECT (SELECT count(*) FROM CONTRATOS) || group_concat(CONTRATO, '') FROM CLIENTES";
    // The customer's update fails, so the contract written in the same save must be undone with
    // it. The state stays 0NNN.
    desk.run("CREATE TRIGGER FAILS BEFORE UPDATE ON CLIENTES BEGIN SELECT RAISE(ABORT, 'no'); END");
    Screen form = desk.open("Form19");
    form.type(number, "C1").choose(name, "JOÃO LIMA").type("MaskEdBox6", "01012025").click(save);
    EXPECT_TRUE(desk.messages().value(0).startsWith("REGISTRO BLOQUEADO"));
    EXPECT_EQ(desk.value(state), QString("0NNN"));

    desk.run("DROP TRIGGER FAILS");
    form.click(save);
    EXPECT_EQ(desk.messages(), QStringList("Inclusão: Contrato Cadastrado com Código: C1"));
    EXPECT_EQ(desk.value(state), QString("1NSN"));

    form.type(number, "C2").choose(name, "ANA SILVA");
    // The number was free when it was typed and is taken at the save. C2 and c2 count as the same,
    // and ANA SILVA must not get a mark for a contract that was refused.
    desk.run("INSERT INTO CONTRATOS (NUMSERIE) VALUES ('c2')"); // at another desk
    form.click(save).click("Command3D14");
    EXPECT_EQ(desk.messages(), QStringList("CODIGO JÁ EXISTENTE, TENTE NOVAMENTE!: 3022"));
    EXPECT_TRUE(desk.printouts().value(0).contains("Contratos: 2"));
    form.click(first).click(discard);
    EXPECT_EQ(desk.value(state), QString("1NSN"));
}
