#include "desk.h"
#include "refusals.h"

#include "platform/controls/choices.h"
#include "platform/controls/grid.h"

#include <gtest/gtest.h>

namespace
{

const QString save = "Command3D21", discard = "Command3D17", clear = "Command3D23", first = "Command3D19",
              next = "Command3D18";
const QString unknownCode = "ATENÇÃO: NÃO EXISTE PEÇA COM ESTE CÓDIGO";
const QString locked = "REGISTRO BLOQUEADO, TENTE NOVAMENTE!: 3260";

// Three parts, two of them namesakes; of the suppliers called ALFA only the last two make parts.
class Parts : public testing::Test
{
protected:
    Parts()
    {
        desk.run("INSERT INTO CREDOR (NOME, FAB) VALUES ('ALFA', 'N'), ('ALFA', 'S'), ('ALFA', 'S'), "
                 "('BETA', 'S')");
        desk.run("INSERT INTO LINHA (NOME) VALUES ('FILTROS'), ('FREIOS')");
        desk.run("INSERT INTO \"SERVIÇOS\" (CODIGO, NOME) VALUES ('S1', 'TROCA DE OLEO'), ('S2', 'REVISAO')");
        desk.run(
            "INSERT INTO PECAS (CODIGO, NOME, MODELO, LOCAL, ESTOQUE, CODFOR, CODFAB, NOMFAB, CODLIN, "
            "NOMLIN, "
            "CODSER, NOMSER, SIM1, SIT, PRAQUISICAO, PRCUSTO, LUV, VLUV, PRVENDA, PN2, NV2, PULT, DULT, "
            "IULT, "
            "FULT) VALUES ('FO-1', 'FILTRO DE OLEO', 'GOL 1.6', 'A12', 10, 'W712', 4, 'BETA', 1, 'FILTROS', "
            "'S1', 'TROCA DE OLEO', 'FO-2', '5.102', 20, 25, 40, 8, 1234.5, 10, 45, 25, '2024-05-07', 31, "
            "'BETA')");
        desk.run("INSERT INTO PECAS (CODIGO, NOME, ESTOQUE, CODFAB, CODLIN, PRVENDA) VALUES "
                 "('FO-2', 'FILTRO DE OLEO', 3, 2, 1, 50), ('PF-1', 'PASTILHA SEM FILTRO', NULL, 2, 2, 80)");
    }

    Screen show(const QString &code) { return desk.open("Form9", {.MODO = 14, .CODPECA = code}); }
    // The columns of one part with | between them, and - for Null.
    QString stored(const QString &code, const QString &columns)
    {
        QStringList cells;
        for (const QString &column : columns.split(' '))
            cells.append(
                desk.value("SELECT iif(typeof(C) = 'real', printf('%g', C), coalesce(C, '-')) FROM (SELECT " +
                               column + " AS C FROM PECAS WHERE CODIGO = ?)",
                           {code}));
        return cells.join('|');
    }
    static void tabTo(Screen &form, const QString &control)
    {
        for (int most = 40; most > 0 && form.focus() != control; --most)
            form.press(Qt::Key_Tab);
        EXPECT_EQ(form.focus(), control);
    }
    QString prices()
    {
        return stored("FO-1", "PRVENDA") + ' ' + stored("FO-2", "PRVENDA") + ' ' + stored("PF-1", "PRVENDA");
    }

    Desk desk;
};

} // namespace

TEST_F(Parts, ANewOneNeedsOnlyNameAndAFreeCode)
{
    Screen form = desk.open("Form9");
    EXPECT_LE(form.window()->width(), 1270);
    EXPECT_LE(form.window()->height(), 700);
    form.click(save).type("Text30", "VELA").click(save).type("Text1", "v 1").click(save);
    EXPECT_EQ(desk.messages(), QStringList({"ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - NOME",
                                            "ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - CODIGO", unknownCode,
                                            "Inclusão: Peça/Produto Cadastrado com Código: v 1"}));
    EXPECT_EQ(stored("V 1", "ATIVO ESTOQUE CODFAB NOMFAB CODSER CODFOR PRVENDA COMISS NV2"),
              QString("S|0|0|-|0|0|0|0|-"));

    form.type("Text1", "v2").type("Text30", "MINHA");
    desk.run("INSERT INTO PECAS (CODIGO, NOME) VALUES ('V2', 'DA OUTRA MESA')");
    form.click(save);
    EXPECT_EQ(desk.messages(), QStringList({unknownCode, "CODIGO JÁ EXISTENTE, TENTE NOVAMENTE!: 3022"}));
    EXPECT_EQ(form.text("Text30"), QString("MINHA"));
}

TEST_F(Parts, NothingOfThePartBeforeStaysOnTheScreen)
{
    Screen form = show("fo-1");
    EXPECT_EQ(form.text("Text4"), QString("5102"));
    EXPECT_EQ(form.text("MaskEdBox32"), QString("07/05/2024"));
    EXPECT_EQ(form.text("Text17") + form.text("Text24"), QString("3FILTRO DE OLEO"));
    EXPECT_EQ(form.text("Check3D3"), QString("S"));
    form.click("Command1");
    EXPECT_EQ(form.text("Text1"), QString("FO-2"));
    for (const char *box : {"MaskEdBox32", "MaskEdBox33", "Text37", "Text8", "Text24", "Combo3"})
        EXPECT_EQ(form.text(QString::fromUtf8(box)), QString()) << box;
    form.type("Text39", "w7*").click("Command3D4");
    EXPECT_EQ(form.text("Text1"), QString("FO-1"));
    form.closeFrame();

    EXPECT_FALSE(show("SUMIU").isEnabled(discard));
    EXPECT_EQ(desk.messages(),
              QStringList(unknownCode +
                          "! VERIFIQUE A DATA DA OS!\r\nE UMA POSSÍVEL EXCLUSÃO DA PEÇA DO ESTOQUE!"));
}

TEST_F(Parts, ASaveKeepsWhatOtherDesksChangedMeanwhile)
{
    for (const QString code : {"FO-1", "PF-1"}) {
        Screen form = show(code);
        form.type("Text7", "NOVA").enter("Text1").enter("Text2");
        desk.run("UPDATE PECAS SET ESTOQUE = -2, PRVENDA = 99 WHERE CODIGO = ?", {code});
        form.click(save).closeFrame();
        EXPECT_EQ(stored(code, "DESCR ESTOQUE PRVENDA"), QString("NOVA|-2|99"));
    }
}

TEST_F(Parts, AnotherCodeIsAskedForAndAKnownOneOnlyShowsItsPart)
{
    Screen form = show("FO-1");
    desk.answer = false;
    form.type("Text1", "FO-9").click(save).click(save);
    EXPECT_EQ(desk.messages(), QStringList({unknownCode, "ATENÇÃO!: ALTERAR O CÓDIGO DESTA PEÇA?"}));
    EXPECT_EQ(stored("FO-1", "MODELO"), QString("GOL 1.6"));
    desk.answer = true;
    form.click(save);
    EXPECT_EQ(stored("FO-9", "MODELO"), QString("GOL 1.6"));

    desk.messages();
    form.click(first).type("Text1", "pf-1").click(discard);
    EXPECT_EQ(desk.messages(), QStringList());
    EXPECT_EQ(form.text("Text30"), QString("PASTILHA SEM FILTRO"));
    form.type("Text7", "DIANTEIRA").enter("Text1").click(save);
    EXPECT_EQ(stored("PF-1", "DESCR"), QString("DIANTEIRA"));
}

TEST_F(Parts, WhatNamesAPartFollowsItToAnotherCode)
{
    for (const QString table : {"ITEMOS", "ITEMOSM"})
        desk.run("INSERT INTO " + table +
                 " (CODIGO, ITEM, TIPO, CODDESC) VALUES (1, 1, 'P', 'fo-2'), (1, 2, 'S', 'FO-2'), "
                 "(1, 3, 'P', 'FO-1')");
    desk.run("INSERT INTO REQUISICAO (CODPEC1, CODPEC15) VALUES ('FO-1', 'FO-2')");
    desk.run("INSERT INTO COTACAO (CODIGO) VALUES ('FO-2')");
    const auto codes = [this] {
        return desk.value(
            "SELECT (SELECT group_concat(CODDESC) FROM (SELECT * FROM ITEMOS ORDER BY ITEM)) || ' ' || "
            "(SELECT group_concat(CODDESC) FROM (SELECT * FROM ITEMOSM ORDER BY ITEM)) || ' ' || "
            "(SELECT CODPEC1 || ',' || CODPEC15 FROM REQUISICAO) || ' ' || "
            "(SELECT CODIGO FROM COTACAO) || ' ' || "
            "(SELECT SIM1 FROM PECAS WHERE CODIGO = 'FO-1')");
    };
    const QString before = codes();
    Screen form = show("FO-2");
    form.type("Text1", "FO-8").enter("Text2");
    desk.run("INSERT INTO PECAS (CODIGO, NOME) VALUES ('FO-8', 'DA OUTRA MESA')");
    form.click(save);
    EXPECT_EQ(desk.messages().last(), "CODIGO JÁ EXISTENTE, TENTE NOVAMENTE!: 3022");
    EXPECT_EQ(codes(), before);
    form.type("Text1", "FO-9").enter("Text2").click(save);
    EXPECT_EQ(codes(), "FO-9,FO-2,FO-1 FO-9,FO-2,FO-1 FO-1,FO-9 FO-9 FO-9");
}

TEST_F(Parts, ANameNeverStandsBesideTheCodeOfAnother)
{
    const struct {
        QString box, typed, columns, expected;
    } cases[] = {{"Combo3", "alfa", "CODFAB NOMFAB", "2|ALFA"},
                 {"Combo3", "GAMA", "CODFAB NOMFAB", "0|GAMA"},
                 {"Combo4", "", "CODLIN NOMLIN", "0|-"},
                 {"Text43", "s2", "CODSER NOMSER", "S2|REVISAO"},
                 {"Text43", "", "CODSER NOMSER", "0|-"},
                 {"Text43", "0", "CODSER NOMSER", "0|-"},
                 {"Combo5", "troca de óleo", "CODSER NOMSER", "S1|TROCA DE OLEO"},
                 {"Text2", "", "MODELO CODSER", "GOL 1.6|S1"}};
    Screen form = desk.open("Form9");
    for (const auto &one : cases) {
        form.click(first).type(one.box, one.typed).click(save);
        EXPECT_EQ(stored("FO-1", one.columns), one.expected);
    }
    form.click(first);
    auto *makers = form.find<ComboBox>("Combo3");
    makers->pick(makers->entriesHolding("ALFA").last());
    EXPECT_EQ(form.text("Text29"), QString("3"));
    form.choose("Combo2", "PASTILHA SEM FILTRO").click("Command6").click(save);
    EXPECT_EQ(stored("FO-1", "CODFAB NOMFAB SIM1 SIM2"), QString("3|ALFA|FO-2|PF-1"));
    EXPECT_TEXT(form.click(first).type("Text43", "S9").click(save).focus(), "Text43");
    EXPECT_EQ(desk.messages(), QStringList("ATENÇÃO!: SERVIÇO NÃO ENCONTRADO"));
}

TEST_F(Parts, RightsGuardEveryButton)
{
    const struct {
        QString flag, button;
    } cases[] = {{"ACN", save},          {"ECN", discard},       {"CCN", next},
                 {"CCN", "Command3D1"},  {"CCN", "Command3D4"},  {"CCN", "Command1"},
                 {"PCN", "Command3D16"}, {"PCN", "Command3D25"}, {"PCN", "Command3D5"}};
    Screen form = show("FO-1");
    for (const auto &one : cases) {
        desk.brumela.PERMISSOES[one.flag] = "N";
        form.click(one.button);
        EXPECT_EQ(desk.messages(), QStringList(refusedFlag)) << one.button.toStdString();
        EXPECT_EQ(form.text("Text1"), QString("FO-1"));
        desk.brumela.PERMISSOES[one.flag] = "S";
    }
    desk.brumela.PERMISSOES["CCN"] = "N";
    form.click(clear).type("Text1", "FO-2").enter("Text30");
    EXPECT_EQ(form.text("Text30"), QString());
    desk.brumela.NIVELACESSO = "LORD";
    form.click(save);
    EXPECT_EQ(desk.messages(), QStringList(onlyConsults));
}

TEST_F(Parts, ASearchListsEveryMatchAndShowsThePickedOne)
{
    Screen form = desk.open("Form9");
    auto *grid = form.find<Grid>("MSFlexGrid1");
    EXPECT_EQ(form.type("Text30", "filtro").click("Command3D13").focus(), QString("MSFlexGrid1"));
    EXPECT_EQ(grid->rowCount(), 2);
    EXPECT_EQ(grid->text(0, 5), QString("1.234,50"));
    form.press(Qt::Key_Return);
    EXPECT_EQ(form.text("Text1"), QString("FO-1"));
    EXPECT_FALSE(grid->isVisible());

    desk.run("WITH RECURSIVE N(I) AS (SELECT 1 UNION ALL SELECT I + 1 FROM N WHERE I < 500) "
             "INSERT INTO PECAS (CODIGO, NOME) SELECT 'X' || I, 'PRE-FILTRO' FROM N");
    form.type("Text30", "filtro").click("Command3D1").press(Qt::Key_End, Qt::ControlModifier);
    EXPECT_EQ(grid->text(502, 0), QString("X500"));
    form.click("Command3D1").choose("MSFlexGrid1", "FO-2");
    EXPECT_EQ(form.text("Text3"), QString("3"));

    form.click("Command3D1").press(Qt::Key_Escape);
    EXPECT_FALSE(grid->isVisible());

    form.type("Text30", "nada").click("Command3D1");
    EXPECT_EQ(desk.messages(), QStringList("ATENÇÃO!: PECAS NÃO ENCONTRADAS"));
    EXPECT_FALSE(grid->isVisible());
}

TEST_F(Parts, AnNcmIsCheckedOrPickedAmongNamesakes)
{
    desk.brumela.BDFISCAL->execute(
        "INSERT INTO NCM (CODIGO_NCM, DESCRICAO_NCM) VALUES ('1', 'XIS'), ('2', 'XIS')");
    Screen form = show("FO-1");
    form.type("Text44", "3").press(Qt::Key_Tab).press(Qt::Key_Tab);
    EXPECT_EQ(desk.messages(), QStringList(2, "ATENÇÃO!: NCM NÃO ENCONTRADO"));
    form.type("Text44", "1").press(Qt::Key_Tab);
    EXPECT_EQ(form.text("Text45"), QString("XIS"));
    form.click("SSCommand1").press(Qt::Key_End).press(Qt::Key_Return);
    EXPECT_EQ(form.text("Text44"), QString("2"));
    EXPECT_EQ(form.focus(), QString("Text11"));
    for (const QString piece : {"X", "QUALQUER"}) {
        form.type("Text45", piece).click("SSCommand1").press(Qt::Key_Escape);
        EXPECT_EQ(form.text("Text45"), QString("XIS"));
    }
}

TEST_F(Parts, ThePricePaidReachesEveryLevelAsTheUserTabsOn)
{
    const QString columns = "PRCUSTO VICV PRVENDA NV2 NV3";
    Screen form = show("PF-1");
    form.type("MaskEdBox7", "100");
    const QList<std::pair<int, int>> percentages = {{22, 18}, {13, 10}, {14, 5},  {15, 2}, {16, 18},
                                                    {18, 10}, {19, 30}, {24, 10}, {25, 20}};
    for (const auto &[box, percent] : percentages) {
        tabTo(form, "MaskEdBox" + QString::number(box));
        form.type(form.focus(), QString::number(percent));
    }
    form.click(save);
    EXPECT_EQ(stored("PF-1", columns), QString("135|24.3|213.3|234.63|255.96"));

    form.type("Text1", "PF-1").enter("Text30").type("MaskEdBox7", "200");
    tabTo(form, "MaskEdBox34");
    form.click(save);
    EXPECT_EQ(stored("PF-1", columns), QString("270|48.6|426.6|469.26|511.92"));
}

TEST_F(Parts, TabbingThroughTheWorksheetKeepsWhatWasStoredOrTyped)
{
    const QString columns = "PRCUSTO VLUV PRVENDA NV2 NV3 VFRC";
    Screen form = show("FO-1");
    tabTo(form.enter("MaskEdBox7"), "MaskEdBox34");
    form.click(save);
    EXPECT_EQ(stored("FO-1", columns), QString("25|8|1234.5|45|-|-"));

    form.click(first).type("MaskEdBox4", "1-").click(save);
    EXPECT_EQ(desk.messages(), QStringList("ATENÇÃO!: VALOR INVALIDO"));
    tabTo(form.type("MaskEdBox4", "10"), "MaskEdBox2");
    EXPECT_EQ(form.text("MaskEdBox2"), QString("42"));
    form.type("MaskEdBox2", "40");
    tabTo(form.enter("MaskEdBox7"), "MaskEdBox34");
    form.click(save);
    EXPECT_EQ(stored("FO-1", columns), QString("30|12|40|44|40|10"));
}

TEST_F(Parts, AnAmountTypedByHandHoldsUntilItsBaseChangesAgain)
{
    Screen form = show("PF-1");
    tabTo(form.type("MaskEdBox7", "100").type("MaskEdBox4", "15"), "MaskEdBox2");
    form.type("MaskEdBox24", "10").type("MaskEdBox2", "150").type("MaskEdBox20", "160");
    tabTo(form.enter("MaskEdBox7"), "MaskEdBox34");
    form.click(save);
    EXPECT_EQ(stored("PF-1", "VFRC PRCUSTO PRVENDA NV2"), QString("15|115|150|160"));
}

TEST_F(Parts, AnEmptyBoxThatBecomesZeroReplacesNoTypedPrice)
{
    Screen form = show("PF-1").click(clear).type("MaskEdBox2", "150").type("MaskEdBox1", "100");
    tabTo(form, "MaskEdBox34");
    EXPECT_EQ(texts(form, {"MaskEdBox1", "MaskEdBox2", "MaskEdBox20"}), "100|150|150");
    tabTo(form.type("MaskEdBox9", "0"), "MaskEdBox34");
    EXPECT_EQ(texts(form, {"MaskEdBox1", "MaskEdBox2", "MaskEdBox20"}), "100|150|150");

    tabTo(form.click(clear).type("MaskEdBox20", "45").enter("MaskEdBox7"), "MaskEdBox34");
    EXPECT_EQ(texts(form, {"MaskEdBox1", "MaskEdBox2", "MaskEdBox20"}), "0|0|45");

    // A 0 over a price is a change.
    tabTo(form.click(clear).type("MaskEdBox7", "80"), "MaskEdBox34");
    tabTo(form.type("MaskEdBox7", "0"), "MaskEdBox34");
    EXPECT_EQ(texts(form, {"MaskEdBox1", "MaskEdBox2", "MaskEdBox20"}), "0|0|0");
}

TEST_F(Parts, TheLevelsKeepTheirDiscountsBesideANewSalePrice)
{
    const QString columns = "PRVENDA NV2 NV3";
    desk.run("UPDATE PECAS SET PRVENDA = 160, PN2 = -10, NV2 = 144, NV3 = 150 WHERE CODIGO = 'PF-1'");
    desk.run("UPDATE PECAS SET PRVENDA = 160, NV2 = 160, NV3 = 0 WHERE CODIGO = 'FO-2'");
    Screen form = show("PF-1");
    form.type("MaskEdBox2", "200").type("MaskEdBox21", "500").click(save);
    EXPECT_EQ(stored("PF-1", columns), "200|180|150");
    form.type("Text1", "FO-2").enter("Text2").type("MaskEdBox2", "200").click(save).closeFrame();
    EXPECT_EQ(stored("FO-2", columns), "200|200|200"); // these levels never had a price of their own

    const auto raise = [&] {
        desk.open("Form26")
            .click("Option1")
            .type("Combo3", "ALFA")
            .click("Option4")
            .type("MaskEdBox2", "50")
            .click("Command3D2")
            .closeFrame();
    };
    desk.run(
        "UPDATE PECAS SET NV2 = 200.00000000000003 WHERE CODIGO = 'FO-2'"); // as a readjustment leaves it
    raise();
    EXPECT_EQ(stored("PF-1", columns), "300|270|150");
    EXPECT_EQ(stored("FO-2", columns), "300|300|300");
    desk.run("UPDATE PECAS SET PRVENDA = NULL, PN2 = 5 WHERE CODIGO = 'FO-2'");
    raise();
    EXPECT_EQ(stored("FO-2", columns), "-|300|300");
}

TEST_F(Parts, EachListingPrintsItsOwnTemplate)
{
    const QList<std::pair<QString, QString>> listings = {{"Command3D25", "VENDAS EFETUADAS PARA ESTA PEÇA"},
                                                         {"Command3D16", "PEÇAS POR NOME"},
                                                         {"Command3D15", "PEÇAS POR CÓDIGO"},
                                                         {"Command3D14", "PEÇAS - BALCÃO"},
                                                         {"Command3D24", "PEÇAS POR LINHA"},
                                                         {"Command3D3", "PEÇAS COM LIMITE ULTRAPASSADO"}};
    Screen form = show("FO-1");
    for (const auto &[button, title] : listings) {
        form.click(button);
        EXPECT_EQ(desk.printouts().value(0).section(':', 0, 0), title);
    }
}

TEST_F(Parts, AListingShowsTheAbbreviationOfTheUnit)
{
    desk.run("UPDATE PECAS SET MEDIDA = iif(CODIGO = 'FO-1', 'Miligrama - mg', 'JG')");
    Screen form = desk.open("Form9");
    for (const QString button : {"Command3D16", "Command3D15", "Command3D14", "Command3D24"}) {
        form.click(button);
        const QString paper = desk.printouts().value(0);
        EXPECT_TRUE(paper.contains("mg") && paper.contains("JG") && !paper.contains("Mili"))
            << qPrintable(paper);
    }
}

TEST_F(Parts, ALabelIsThatOfTheStoredPartAtThePickedPlace)
{
    const QString scratch =
        "SELECT group_concat(OK, '') || max(NOME || '|' || ENDERECO || '|' || CIDADE) FROM TMPETI";
    Screen form = show("FO-1");
    form.type("Text30", "OUTRO").click("Command3D5").click("Command3D9").click("Command3D6");
    EXPECT_EQ(desk.messages(), QStringList("ATENÇÃO: CLIQUE EM UM NÚMERO DO INTERVALO!"));
    form.click("Label72").click("Command3D6");
    EXPECT_EQ(desk.messages(), QStringList("ATENÇÃO: HÁ ALTERAÇÕES NÃO GRAVADAS, QUE O PAPEL NÃO TERÁ. "
                                           "IMPRIMIR ASSIM MESMO?"));
    EXPECT_EQ(desk.value(scratch), QString("LLSCODIGO:   FO-1|PRODUTO:   FILTRO DE OLEO|VALOR:   1.234,50"));
    EXPECT_TRUE(desk.printouts().value(0).contains("FILTROS"));
    form.click("Label95").click("Command3D10").click("Command3D8").click("Command3D10");
    EXPECT_EQ(desk.value(scratch), QString("LSCODIGO: FO-1|FILTRO DE OLEO|VALOR: 1.234,50"));
    EXPECT_EQ(desk.printouts().size(), 2);

    desk.messages();
    form.click(clear).click("Command3D10");
    EXPECT_EQ(form.text("Text41"), QString("2"));
    EXPECT_EQ(desk.messages(), QStringList("ATENÇÃO: SELECIONE PRIMEIRO UMA PEÇA!"));
    EXPECT_EQ(desk.printouts(), QStringList());
}

TEST_F(Parts, AReadjustmentTouchesOnlyTheChosenParts)
{
    Screen form = desk.open("Form26");
    form.click("Option1")
        .type("Combo3", "alfa")
        .click("Option4")
        .type("MaskEdBox2", "10")
        .click("Command3D2");
    EXPECT_EQ(prices(), QString("1234.5 55 88"));
    form.click("Option3").choose("Combo2", "ALFA").choose("Combo1", "FREIOS");
    form.click("Option5").type("MaskEdBox1", "50").click("Command3D2");
    EXPECT_EQ(prices(), QString("1234.5 55 44"));
    form.click("Option2")
        .choose("Combo4", "FILTROS")
        .click("Option4")
        .type("MaskEdBox2", "100")
        .click("Command3D2");
    EXPECT_EQ(prices(), QString("2469 110 44"));
    EXPECT_EQ(desk.messages(), QStringList(3, "ATENÇÃO: REAJUSTE DE PREÇOS REALIZADO COM SUCESSO!"));
}

TEST_F(Parts, AReadjustmentFindsAMakerWhoWasTypedBeforeHeWasRegistered)
{
    desk.run("UPDATE PECAS SET CODFAB = 0, NOMFAB = 'GAMA', CODLIN = NULL, NOMLIN = 'Suspensão' WHERE CODIGO "
             "<> 'FO-1'");
    desk.run("INSERT INTO CREDOR (NOME, FAB) VALUES ('GAMA', 'S')");
    desk.run("INSERT INTO LINHA (NOME) VALUES ('SUSPENSAO')");
    Screen form = desk.open("Form26").click("Option3").choose("Combo2", "GAMA").choose("Combo1", "SUSPENSAO");
    form.click("Option4").type("MaskEdBox2", "10").click("Command3D2");
    EXPECT_EQ(prices(), QString("1234.5 55 88"));
}

TEST_F(Parts, ARefusedReadjustmentChangesNoPrice)
{
    Screen form = desk.open("Form26");
    form.click("Option5").click("Option1").type("Combo3", "GAMA").click("Command3D2");
    form.type("Combo3", "BETA").click("Command3D2").type("MaskEdBox1", "101").click("Command3D2");
    form.type("MaskEdBox1", "1-1").click("Command3D2").type("MaskEdBox1", "5");
    Database otherDesk(desk.brumela.BDGERAL->file());
    {
        Transaction busy(otherDesk);
        form.click("Command3D2");
    }
    EXPECT_EQ(desk.messages(),
              QStringList({"ATENÇÃO: ESCOLHA UM TIPO DE REAJUSTE!", "ATENÇÃO: ESCOLHA O FABRICANTE!",
                           "ATENÇÃO: DIGITE UM FATOR DE REAJUSTE!",
                           "ATENÇÃO: COM ESTE PERCENTUAL OS PREÇOS FICARIAM NEGATIVOS!",
                           "ATENÇÃO!: VALOR INVALIDO", locked}));
    EXPECT_EQ(prices(), QString("1234.5 50 80"));
    EXPECT_EQ(form.text("MaskEdBox1"), QString("5"));
}

TEST_F(Parts, AWithdrawalIsTakenOnceFromTheStockOfThatMoment)
{
    const QString note = " BAIXA AVULSA EM " + QDate::currentDate().toString("dd/MM/yyyy");
    Screen form = desk.open("Form32");
    form.type("Text10", "fo-2").type("Text1", "0,5").enter("Combo5").enter("Text1").enter("Text10");
    EXPECT_EQ(form.text("Text11"), QString("2,5"));
    desk.run("UPDATE PECAS SET ESTOQUE = 40000 WHERE CODIGO = 'FO-2'");
    form.click("Command3D2");
    EXPECT_EQ(stored("FO-2", "ESTOQUE ULTIMAS"), "39999.5|" + note);
    EXPECT_EQ(stored("FO-1", "ESTOQUE"), QString("10"));

    form.choose("Combo5", "PASTILHA SEM FILTRO").type("Text1", "1/2").click("Command3D2");
    form.type("Text1", "5").type("Text10", "X").click("Command3D2");
    EXPECT_EQ(desk.messages(),
              QStringList({"ATENÇÃO: NÃO HÁ QUANTIDADE PARA SER DIMINUÍDA!", "ATENÇÃO!: VALOR INVALIDO",
                           "ATENÇÃO!: PEÇA/PRODUTOR NÃO ENCONTRADO"}));
    form.type("Text10", "PF-1").click("Command3D2");
    EXPECT_EQ(stored("PF-1", "ESTOQUE"), QString("-5"));
}

TEST_F(Parts, ANameMeansARetiredPartOnlyWhereNoOtherHasIt)
{
    desk.run("UPDATE PECAS SET ATIVO = 'N' WHERE CODIGO <> 'FO-2'");
    Screen form = desk.open("Form32").type("Combo5", "FILTRO DE OLEO").press(Qt::Key_Tab);
    EXPECT_EQ(form.text("Text10"), "FO-2");
    form.type("Combo5", "PASTILHA SEM FILTRO").press(Qt::Key_Tab);
    EXPECT_EQ(form.text("Text10"), "PF-1");
}

TEST_F(Parts, AWithdrawalTakesFromThePartInBothBoxes)
{
    Screen form = desk.open("Form32").type("Text10", "PF-1").type("Text1", "2").type("Combo5", "NADA");
    form.click("Command3D2").click("Command3D2");
    EXPECT_TEXT(texts(form, {"Text10", "Combo5", "Text11"}), "|NADA|0");
    EXPECT_EQ(desk.messages(), QStringList(2, "ATENÇÃO: NÃO HÁ QUANTIDADE PARA SER DIMINUÍDA!"));
    form.type("Text10", "FO-1").click("Command3D2");
    EXPECT_EQ(stored("PF-1", "ESTOQUE") + stored("FO-1", "ESTOQUE"), QString("-8"));
}

TEST_F(Parts, AttachedPathsAreStoredWhenTheWindowIsLeft)
{
    desk.run("UPDATE PECAS SET ANEXO2 = '/b.pdf' WHERE CODIGO = 'FO-2'");
    Screen files = show("FO-2").click("Command3D2").opened();
    EXPECT_EQ(files.click("Text2").text("Text11"), QString("/b.pdf"));
    files.type("Text12", "/a.pdf").click("Command4").click("Command4");
    files.type("Text12", QString(201, u'x')).click("Command4");
    desk.run("UPDATE PECAS SET ANEXO2 = '/c.pdf' WHERE CODIGO = 'FO-2'");
    desk.answer = false;
    Database otherDesk(desk.brumela.BDGERAL->file());
    {
        Transaction busy(otherDesk);
        EXPECT_TRUE(files.click("Command2").isOpen());
    }
    EXPECT_EQ(desk.messages(), QStringList({"ATENÇÃO: VOCÊ JÁ INCLUIU ESTE ANEXO... VEJA O ÍTEM 1!",
                                            "ATENÇÃO!: O CAMINHO DO ANEXO NÃO PODE PASSAR DE 200 CARACTERES!",
                                            locked, "ATENÇÃO!: SAIR SEM GRAVAR OS ANEXOS?"}));
    EXPECT_FALSE(files.closeFrame().isOpen());
    EXPECT_EQ(stored("FO-2", "ANEXO1 ANEXO2 ANEXO3"), QString("/a.pdf|/c.pdf|-"));
}

TEST_F(Parts, FilesThatTwoDesksAttachBothStay)
{
    Screen files = show("FO-1").click("Command3D2").opened();
    desk.run("UPDATE PECAS SET ANEXO1 = '/b.pdf' WHERE CODIGO = 'FO-1'");
    desk.answer = false; // do not leave without storing the paths
    files.type("Text12", "/a.pdf").click("Command4").click("Command2");
    ASSERT_TRUE(files.isOpen());
    EXPECT_FALSE(files.click("Command2").isOpen());
    EXPECT_EQ(stored("FO-1", "ANEXO1 ANEXO2"), QString("/b.pdf|/a.pdf"));
}

TEST_F(Parts, AnOrderTakesFilesOnlyFromWhoMayAlterIt)
{
    desk.run("INSERT INTO OS (CODIGO) VALUES (7)");
    const auto attach = [this](const QString &order) {
        desk.open("Form28", {.MODO = 2, .CODANEXO = order})
            .type("Text5", "/typed.txt")
            .type("Text12", "/a.jpg")
            .click("Command4")
            .click("Command2");
        return desk.value("SELECT coalesce(ANEXO1, '') || coalesce(ANEXO5, '') FROM OS");
    };
    EXPECT_EQ(attach("8"), QString());
    desk.brumela.PERMISSOES["ACD"] = "N";
    EXPECT_EQ(attach("7"), QString());
    EXPECT_EQ(desk.messages(), QStringList({"ATENÇÃO!: REGISTRO NÃO ENCONTRADO!", refusedFlag}));
    desk.brumela.PERMISSOES["ACD"] = "S";
    EXPECT_EQ(attach("7"), QString("/a.jpg/typed.txt"));
}

TEST_F(Parts, AFileIsChosenInTheListsByKeyboard)
{
    const QString before = QDir::currentPath();
    QDir(desk.brumela.folder).mkdir("fotos");
    QFile::copy(desk.brumela.settings.file(), desk.brumela.folder + "/fotos/a b.jpg");
    QDir::setCurrent(desk.brumela.folder);
    Screen files = desk.open("Form28", {.MODO = 1, .CODANEXO = "FO-1"});
    QDir::setCurrent(before);
    files.press(Qt::Key_Down)
        .press(Qt::Key_Return)
        .press(Qt::Key_Tab)
        .press(Qt::Key_Return)
        .click("Command4");
    EXPECT_EQ(files.text("Text1"), desk.brumela.folder + "/fotos/a b.jpg");
    files.type("Text12", "/planta.DWG").click("Command3");
    EXPECT_EQ(desk.messages(), QStringList("ATENÇÃO!: ESTE TIPO DE ARQUIVO FALTA EM [anexos], NO ARQUIVO " +
                                           desk.brumela.settings.file()));
}

TEST_F(Parts, WhoMayOnlyConsultChangesNoPriceStockOrAttachment)
{
    desk.brumela.NIVELACESSO = "LORD";
    Screen readjustment = desk.open("Form26");
    readjustment.click("Option1").type("Combo3", "BETA").click("Option4").type("MaskEdBox2", "10");
    readjustment.click("Command3D2").closeFrame();
    desk.open("Form32").type("Text10", "FO-1").type("Text1", "1").click("Command3D2").closeFrame();
    Screen files = show("FO-1").click(discard).click("Command3D2").opened();
    files.type("Text2", "/typed.txt").type("Text12", "/a.pdf").click("Command4").click("Command2");
    EXPECT_EQ(desk.messages(), QStringList(4, onlyConsults));
    EXPECT_EQ(stored("FO-1", "PRVENDA ESTOQUE ANEXO1 ANEXO2"), QString("1234.5|10|-|-"));
}
