/*
 * Drives the registers of customers, suppliers, mechanics and salespeople as a user would. Each
 * test seeds tables by SQL through the shared desk, opens a window, fills and clicks controls by
 * name, and compares messages, printouts and stored rows. Reading the messages uses them up, so a
 * check sees only what came since the one before, and the order of the reads matters. Two tests
 * pin down when a record that was typed over is stored as a new person.
 */
#include "desk.h"
#include "mailprogram.h"
#include "refusals.h"

#include "platform/controls/textbox.h"

#include <gtest/gtest.h>

namespace
{

// The register windows share these button names, so one loop can drive several of them. A click on
// discard takes the shown record out of its register, not just off the screen.
const QString save = "Command3D17", discard = "Command3D16", search = "Command3D15", first = "Command3D19";

class People : public testing::Test
{
protected:
    // CODIGO is left to the database, so the first supplier of a test gets 1 and the next one 2;
    // several tests count on these codes. The address is complete because a save stops at an empty
    // obligatory box.
    void addSupplier(const QString &name)
    {
        desk.run("INSERT INTO CREDOR (NOME, CPF, ENDERECO, CIDADE, UF, CEP, TELEFONE, FAB) VALUES (?, '123', "
                 "'RUA A, 1', 'SANTOS', 'SP', '11010000', '3222', 'S')",
                 {name});
    }

    Desk desk;
};

} // namespace

TEST_F(People, ANewSupplierIsHandedToTheOpener)
{
    addSupplier("OUTRO");
    QString handed;
    Screen form = desk.open("Form5", {.MODO = 335},
                            [&](const Handover &back) { handed = back.CODSEL + ' ' + back.NOMESEL; });
    // The rows stand in the order in which save checks the boxes. A refused save names one empty
    // box and moves the focus there, so filling it lets the next round reach the next row.
    const struct {
        QString box, name, typed;
    } required[] = {{"Text2", "NOME", "Peças D'Oeste"}, {"Text4", "ENDEREÇO", "RUA B, 2"},
                    {"Text5", "CIDADE", "NATAL"},       {"Combo3", "UF", "RN"},
                    {"Text7", "CEP", "59000000"},       {"Text8", "TELEFONE", "3333-1111"}};
    for (const auto &[box, name, typed] : required) {
        form.click(save);
        EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - " + name});
        EXPECT_EQ(form.focus(), box);
        box == "Combo3" ? form.choose(box, typed) : form.type(box, typed);
    }
    form.type("Text18", "Vendas@Oeste.com.br").click(save);
    EXPECT_EQ(desk.messages(), QStringList{"Inclusão: Credor Cadastrado com Código: 2"});
    EXPECT_EQ(desk.value("SELECT UF || FAB || E2 || (E1 IS NULL) FROM CREDOR WHERE CODIGO = 2"),
              "RNNvendas@oeste.com.br1");
    // OUTRO is the first record. Had its change been handed back, the callback would have
    // overwritten the text with "1 OUTRO".
    form.click(first).click(save).click("Command3D11"); // a change hands nothing back
    EXPECT_EQ(handed, QString("2 Peças D'Oeste"));
}

// The next person is often typed over the one who is still on the screen.
TEST_F(People, WhoReplacesNameAndNumberIsAskedForANewOne)
{
    const struct {
        QString window, table, telephone, others;
    } registers[] = {
        {"Form4", "CLIENTES", "Text8",
         "PESSOA = 'Física', TIPO = 'Final', TIPOC = 3, CEP = '11010000', ENDERECO = 'R', NUMERO = '1', "
         "CIDADE = 'SANTOS', UF = 'SP', CODIBGE = '3548500'"},
        {"Form5", "CREDOR", "Text8", "CEP = '11010000', ENDERECO = 'R', CIDADE = 'SANTOS', UF = 'SP'"},
        {"Form6", "MECANICO", "Text11", "RG = '1'"}};
    // The question is due when both name and number are replaced. A number of "0" counts as none,
    // so ANA growing into ANA SILVA while a first number is added is still the same person, but
    // BRUNO is not. An emptied number or an untouched name raises no question.
    const struct {
        QString cpfBefore, name, cpf;
        bool asks;
    } cases[] = {{"529.982.247-25", "BRUNO", "111.444.777-35", true},
                 {"529.982.247-25", "ANA SILVA", "11144477735", true},
                 {"0", "BRUNO", "11144477735", true},
                 {"0", "ANA SILVA", "11144477735", false}, // only her name had been known
                 {"529.982.247-25", "BRUNO", "", false},
                 {"529.982.247-25", "", "11144477735", false}};
    for (const auto &[window, table, telephone, others] : registers)
        for (const auto &[cpfBefore, name, cpf, asks] : cases)
            for (const bool isNew : {false, true}) {
                SCOPED_TRACE((window + ' ' + cpfBefore + ' ' + name + ' ' + cpf).toStdString());
                desk.run("DELETE FROM " + table);
                desk.run("INSERT INTO " + table + " (CODIGO, NOME, CPF) VALUES (1, 'ANA', ?)", {cpfBefore});
                desk.run("UPDATE " + table + " SET " + others);
                Screen form = desk.open(window);
                form.type("Text1", "1").click(search).type(telephone, "99").enter("Text17").enter("Text2");
                if (!name.isEmpty())
                    form.type("Text2", name);
                if (!cpf.isEmpty())
                    form.type("Text17", cpf);
                // Must be set before the save, because the question comes up during that click.
                desk.answer = isNew;
                form.click(save).closeFrame();
                EXPECT_EQ(desk.messages().filter("INCLUIR COMO NOVO REGISTRO?").size(), asks);
                // With yes, ANA's row stays and a second one is added: "ANA,BRUNO". With no, the
                // save is an ordinary change and only "BRUNO" is left. Where nothing is asked, the
                // prepared answer must make no difference.
                EXPECT_EQ(desk.value("SELECT group_concat(NOME, ',') FROM " + table),
                          asks && isNew    ? "ANA," + name
                          : name.isEmpty() ? "ANA"
                                           : name);
                EXPECT_EQ(desk.value("SELECT TELEFONE FROM " + table + " ORDER BY CODIGO DESC"), "99");
            }
}

TEST_F(People, WithoutANumberPeopleAreToldApartByTheirAddress)
{
    const struct {
        QString window, table;
        // The name has to come first, since the expected rows are built from the first entry. The
        // telephone box is Text8 in Form4 and Form5 but Text11 in Form6 and Form8.
        QList<std::pair<QString, QString>> typed;
        bool asks;
    } cases[] = {
        {"Form5", "CREDOR", {{"Text2", "BRUNO"}, {"Text4", "RUA B"}, {"Text8", "99"}}, true},
        {"Form5", "CREDOR", {{"Text2", "AMA"}, {"Text8", "99"}}, false}, // corrected, with a new telephone
        {"Form5", "CREDOR", {{"Text2", "ANA SILVA"}, {"Text4", "RUA B"}, {"Text8", "99"}}, false},
        {"Form4", "CLIENTES", {{"Text2", "BRUNO"}, {"Text8", "99"}}, true}, // of a walk-in no street is known
        {"Form6", "MECANICO", {{"Text2", "BRUNO"}, {"Text11", "99"}}, true}, // nor of this one
        {"Form8", "VENDEDOR", {{"Text2", "BRUNO"}, {"Text11", "99"}}, true},
        {"Form8", "VENDEDOR", {{"Text2", "BRUNO"}}, false},
    };
    for (const auto &[window, table, typed, asks] : cases) {
        SCOPED_TRACE((window + typed.value(1).second).toStdString());
        desk.run("DELETE FROM " + table);
        if (table == "CREDOR")
            addSupplier("ANA");
        else
            desk.run("INSERT INTO " + table + " (NOME, TELEFONE) VALUES ('ANA', '3222')");
        desk.run("UPDATE CREDOR SET CPF = '0'");
        // A street of '0' counts as unknown, so for a customer a new name and a new telephone are
        // enough to raise the question.
        desk.run(
            "UPDATE CLIENTES SET CPF = '0', PESSOA = 'Física', TIPO = 'Final', TIPOC = 3, CEP = '0', "
            "ENDERECO = '0', NUMERO = '0', CIDADE = 'SANTOS', UF = 'SP', CODIBGE = '3548500', NIVEL = 3, "
            "BLOQUEIO = 'S'");
        Screen form = desk.open(window).click(first);
        for (const auto &[box, text] : typed)
            form.type(box, text);
        form.click(save).closeFrame();
        EXPECT_EQ(desk.messages().filter("INCLUIR COMO NOVO REGISTRO?").size(), asks);
        EXPECT_EQ(desk.value("SELECT group_concat(NOME) FROM " + table),
                  (asks ? "ANA," : "") + typed.first().second);
        if (table == "CLIENTES") { // his price level and his block are his own
            // ANA keeps the 3 and S given above. The new row starts with 1 and N instead of
            // inheriting them from the screen.
            EXPECT_EQ(desk.value("SELECT group_concat(NIVEL || BLOQUEIO) FROM CLIENTES"), "3S,1N");
        }
    }

    // An emptied number is none. But who keeps hers has married and moved.
    desk.run("DELETE FROM CREDOR");
    addSupplier("ANA");
    // The first round empties ANA's 123, so BRUNO becomes a second row with a Null number. The
    // second round finds ANA still in the first row; CARLA keeps 123 and therefore replaces her,
    // in spite of the new name, street and telephone.
    for (const auto &[name, number] : {std::pair("BRUNO", ""), {"CARLA", "123"}}) {
        Screen form =
            desk.open("Form5").click(first).type("Text2", name).type("Text4", name).type("Text8", name);
        form.type("Text17", number).click(save).closeFrame();
    }
    EXPECT_EQ(desk.value("SELECT group_concat(NOME || ifnull(CPF, '-')) FROM CREDOR"), "CARLA123,BRUNO-");
}

TEST_F(People, PurchasingSeesItsSupplier)
{
    addSupplier("ALFA");
    addSupplier("BETA & CIA");
    desk.run("UPDATE CREDOR SET E3 = 'Compras@beta.com.br'");
    desk.run("INSERT INTO REQUISICAO (CODCRE, FATURA) VALUES (1, 'ALHEIA'), (2, 'MINHA')");
    Screen form = desk.open("Form5", {.MODO = 17, .CODFORN = "2"});
    MailProgram mail;
    emit form.find<TextBox>("Text19")->doubleClicked();
    // The & of the name must arrive as %26, or a mail program would end the subject there.
    EXPECT_EQ(mail.asked, "mailto:Compras@beta.com.br?subject=Ol%C3%A1%2C%20BETA%20%26%20CIA&body=%20");
    form.click("Command3D12");
    const QString paper = desk.printouts().join('\n');
    EXPECT_TRUE(paper.contains("MINHA") && !paper.contains("ALHEIA")) << qPrintable(paper);
    form.click("Command3D14"); // the selection of the print before must be gone
    EXPECT_TRUE(desk.printouts().join('\n').contains("ALFA"));

    // With supplier 2 gone from the register, the print finds nobody selected, and the handover
    // that opened the window before now leads to an empty one.
    form.click(discard).click("Command3D12").closeFrame();
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO: SELECIONE PRIMEIRO UM CLIENTE!"});
    EXPECT_EQ(desk.open("Form5", {.MODO = 17, .CODFORN = "2"}).text("Text2"), "");
    EXPECT_TRUE(desk.messages().value(0).startsWith(QString("ATENÇÃO: NÃO EXISTE FABRICANTE")));
}

TEST_F(People, AMechanicKeepsWhatIsEmptiedButHisCommissions)
{
    desk.run("INSERT INTO REGISTRO (NOME, CNPJ) VALUES ('OFICINA DO PORTO LTDA', '11222333000181')");
    Screen form = desk.open("Form6");
    form.type("Text2", "ANTONIO CARLOS DE ALBUQUERQUE FIGUEIREDO").type("Text11", "3222");
    form.type("MaskEdBox16", "12,5").type("MaskEdBox11", "1.500").type("Text17", "529");
    form.type("MaskEdBox1", "01022020").type("Text6", "Funileiro").click(save);
    EXPECT_EQ(desk.messages(), QStringList{"Inclusão: Mecânico Cadastrado com Código: 1"});
    // SQLite's printf shows a Null number as 0, so a 0 here does not tell the two apart.
    const QString row = "SELECT printf('%g|%g|%g|%s|%s', CSS, CSSP, RETORNO, CPF, ADMISSAO) FROM MECANICO";
    EXPECT_EQ(desk.value(row), "12.5|0|1500|529|2020-02-01");

    form.click(first).click("Command3D5").click("Command3D14");
    EXPECT_EQ(desk.printouts().filter("Funileiro").size(), 2);
    form.type("MaskEdBox16", "").type("MaskEdBox11", "").type("Text17", "").click(save);
    // Of the emptied boxes only the commission falls to 0; the 1500 and the 529 stay as they were.
    EXPECT_EQ(desk.value(row), "0|0|1500|529|2020-02-01");
    // Text1 is emptied so that the second search goes by name. The two searches word their
    // refusals differently, NAO and NÃO.
    form.type("Text1", "7").click(search).type("Text1", "").type("Text2", "ZE").click(search);
    EXPECT_EQ(desk.messages(),
              QStringList({"ATENÇÃO!: MECANICO NAO ENCONTRADO", "ATENÇÃO!: MECANICO NÃO ENCONTRADO"}));
}

TEST_F(People, TheAttendanceReportKnowsAMechanicFromASalesperson)
{
    // The customers are named after the window whose paper must show them. Both registers use code
    // 3, and the order of code 4 would bring a second "Form" onto the paper if the code were
    // ignored.
    desk.run(
        "INSERT INTO OS (MOTORISTA, CODMEC, ABERTURA, NOMECLIENTE) VALUES (NULL, 3, '2024-05-01', 'Form6'), "
        "(' ', 3, '2024-05-02', 'Form8'), (NULL, 4, '2024-05-03', 'Form6')");
    for (const QString name : {"Form6", "Form8"}) {
        Screen form = desk.open(name);
        form.click("Command3D1"); // nobody is named
        form.type("Text1", "3").type("MaskEdBox11", "muito").click("Command3D1");
        EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: VALOR INVALIDO"});
        Screen month = form.type("MaskEdBox11", "12,5").click("Command3D1").opened();
        month.type("MaskEdBox1", "052024").click("Command3D2").closeFrame();
        const QString paper = desk.printouts().join('\n');
        EXPECT_TRUE(paper.contains(name) && paper.count("Form") == 1 && paper.contains("Retorno: 12,50"))
            << qPrintable(paper);
        form.click("Command3D2");
        EXPECT_FALSE(form.isOpen());
    }
}

TEST_F(People, WhoOnlyConsultsChangesNobody)
{
    addSupplier("ALFA");
    desk.run("INSERT INTO MECANICO (NOME, TELEFONE) VALUES ('ALFA', '1')");
    desk.run("INSERT INTO VENDEDOR (NOME, TELEFONE) VALUES ('ALFA', '1')");
    desk.brumela.NIVELACESSO = "LORD";
    for (const QString name : {"Form5", "Form6", "Form8"}) {
        Screen form = desk.open(name);
        // Searching and choosing stay open to this level. The refusals must come in the order of
        // the clicks: save, discard, then the print.
        form.type("Text2", "lf").click(search).choose("List1", "ALFA").click(save).click(discard);
        form.click(name == "Form5" ? QString("Command3D14") : QString("Command3D1")).closeFrame();
        EXPECT_EQ(desk.messages(), QStringList({onlyConsults, onlyConsults, refusedLevel}));
    }
}
