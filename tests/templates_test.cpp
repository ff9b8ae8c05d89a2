/*
 * Prints the program's report templates from a fresh SQLite database and checks the text of the
 * papers. Each test gets its own temporary folder and database, stores the rows that matter to it
 * by plain SQL, and calls print() or pages(), which build a Report and return its text. Tabs part
 * the cells of a line there, and the expected strings count on it: "\t5\t75,00\n" is two
 * neighbouring cells at the end of a line.
 */
#include "desk.h"
#include "platform/reports/printing.h"
#include "platform/reports/report.h"

#include <gtest/gtest.h>

#include <QDir>
#include <QRegularExpression>
#include <QTemporaryDir>

namespace
{

// Fresh databases, and the papers that the program's templates make of them.
class ReportTemplates : public testing::Test
{
protected:
    ReportTemplates()
    {
        layProgramFolder(folder.path());
        database = std::make_unique<Database>(folder.filePath("VELMO.MDB"));
        database->execute("PRAGMA synchronous = OFF");
    }

    // The line break at the end lets a pattern that ends in "\n" match on the last line too.
    QString print(const QString &name, const Condition &selection = {})
    {
        return pages(name, selection).join('\n') + '\n';
    }

    QStringList pages(const QString &name, const Condition &selection = {})
    {
        const Report report(*database, readTemplate(folder.filePath(name)), {}, selection);
        // With PICTURES set to a folder, the printed papers are also saved there as PDF, to be
        // looked at.
        if (const QString pictures = qEnvironmentVariable("PICTURES");
            !pictures.isEmpty() && QDir().mkpath(pictures))
            savePdf(report, name, pictures + '/' + name + ".pdf");
        QStringList texts;
        for (int page = 0; page < report.pageCount(); ++page)
            texts.append(report.text(page));
        return texts;
    }

    // In each table a row with nothing but its key, and one with something in every column.
    void fillTables()
    {
        Transaction transaction(*database);
        QStringList names;
        // The names are gathered first, so that the query on the schema is closed before rows are
        // written.
        for (Query tables(*database,
                          "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite%'");
             tables.next();)
            names.append(tables.text(0));
        for (const QString &name : names) {
            addRow(name, "1", true);
            addRow(name, "2", false);
        }
        transaction.commit();
    }

    // Declared before the database and so destroyed after it: the file is closed before its folder
    // is removed.
    QTemporaryDir folder;
    std::unique_ptr<Database> database;

private:
    // Adds a row by the table's own description. The key is left out, so SQLite numbers an integer
    // key itself. With onlyDemanded the second bound value is false, and just the NOT NULL columns
    // remain; otherwise the rest come through as well. Where no column remains, DEFAULT VALUES is
    // needed, because SQLite takes no empty column list.
    void addRow(const QString &table, const QString &value, bool onlyDemanded)
    {
        QStringList columns, values;
        for (Query info(*database,
                        "SELECT name, type LIKE 'DATE%' FROM pragma_table_info(?) WHERE NOT pk AND (? OR "
                        "\"notnull\")",
                        {table, !onlyDemanded});
             info.next();) {
            columns.append(quoted(info.text(0)));
            values.append(info.whole(1) ? "date('now', 'localtime')" : value);
        }
        database->execute("INSERT INTO " + quoted(table) +
                          (columns.isEmpty()
                               ? " DEFAULT VALUES"
                               : '(' + columns.join(',') + ") VALUES (" + values.join(',') + ')'));
    }
};

} // namespace

// Each template names columns that there are, and takes empty tables and empty columns.
TEST_F(ReportTemplates, FitTheTables)
{
    // The empty round has to come first: the rows of fillTables() stay in the database.
    for (const bool filled : {false, true}) {
        if (filled)
            fillTables();
        for (const QString &name : QDir(folder.path()).entryList({"*.RPT"}))
            EXPECT_NO_THROW(print(name)) << qPrintable(name);
    }
}

// Windows choose rows by these columns. A query that gives their table another name refuses the print.
TEST_F(ReportTemplates, TakeTheSelectionsOfWindows)
{
    // A column, and the templates that are printed with a condition on it. No row is stored, so
    // the query alone is on trial: it must know the column by this full name.
    const std::pair<const char *, const char *> chosen[] = {
        {"CLIENTES.NASC", "RELCLIA"},
        {"CTASPAGAR.VENCIMENTO", "RELAP1 RELAR RELAR1 RELARP RELJUR RELPG RELPGR RELPP"},
        {"GARANTIAS.CODCLIENTE", "RELHGAR"},
        {"ITEMOS.TER", "RELCOMEC RELCOME1"},
        {"NF.EMISSAO", "RELNF"},
        {"OS.FECHAMENTO", "RELCOMEC RELCOME1 RELCOME2 RELMRP RELOSF RELPRODV RELVBAL"},
        {"OS.CODMEC", "RELTOS"},
        {"OS.PLACA", "RELTOSP"},
        {"REQUISICAO.CODCRE", "RELTOSF"},
        {"REQUISICAO.DATENT", "RELREQM"},
        {"VISTORIAS.FECHAMENTO", "RELPVIS"},
    };
    for (const auto &[column, names] : chosen)
        for (const QString &name : QString(names).split(' '))
            EXPECT_NO_THROW(print(name + ".RPT", !isNull(column))) << qPrintable(name);
}

TEST_F(ReportTemplates, AGroupTakesItsNameInAnyCase)
{
    // The spellings differ in ã and ç too, which SQLite's own NOCASE does not fold: grouping by it
    // would split them.
    database->execute(
        "INSERT INTO PECAS (CODIGO, NOME, NOMLIN, NOMFAB) VALUES ('1', 'A', 'Suspensão', 'Aço'), "
        "('2', 'B', 'SUSPENSÃO', 'AÇO'), ('3', 'C', 'suspensão', 'aço')");
    EXPECT_TRUE(print("RELPECL.RPT").contains(" - peças: 3"));
    EXPECT_EQ(print("RELPECF.RPT").count("\naço\n", Qt::CaseInsensitive), 1);

    // PIX comes in three spellings at 10 each, with other forms in between, so rows that are not
    // neighbours must still add up to 30,00.
    for (const char *form : {"PIX", "Dinheiro", "Pix", "Cortesia", "pix"}) {
        database->execute("INSERT INTO CTASPAGAR (TIPO, VALORR, FORMA) VALUES ('C', 10, ?)", {form});
        database->execute("INSERT INTO OS (FECHAMENTO, TOTAL, FORMA) VALUES ('2024-05-07', 10, ?)", {form});
        // count(*) without GROUP BY gives one row even from an empty table, so each pass adds one
        // line to order 1, numbered 0 to 4.
        database->execute("INSERT INTO ITEMOS (CODIGO, ITEM, TIPO, DESCRICAO, VLRTOT) SELECT 1, count(*), "
                          "'S', ?, 10 FROM ITEMOS",
                          {form});
    }
    for (const QString &name : QStringList{"RELARP", "RELJUR", "RELMRP", "RELPRODV"}) {
        const QString text = print(name + ".RPT");
        // The dot stops at a line break, so name and sum must share a line, and \b keeps 130,00
        // from passing for 30,00.
        const QRegularExpression sum("pix.*\\b30,00", QRegularExpression::CaseInsensitiveOption);
        EXPECT_TRUE(text.contains(sum)) << qPrintable(name + '\n' + text);
    }
}

// Lists for which no window chooses the rows, and sums that depend on a sign.
TEST_F(ReportTemplates, ChooseAndCountTheRightRows)
{
    // A row that belongs in a list often stands beside one that nearly does. A warranty that ends
    // today still holds; one that ended yesterday has passed. FALTA has 1 of the 2 it needs and a
    // null in ATIVO, while BASTA has just its 2 and is marked N. ÁGUA is paid, so it is no longer
    // owed. Order 1 is open, so its 9 parts are not sold yet.
    const char *const rows[] = {
        "INSERT INTO OS (CODIGO, NOMECLIENTE, FECHAMENTO) VALUES (1, 'ABERTA', NULL), (2, 'FECHADA', "
        "'2024-05-07')",
        "INSERT INTO REQUISICAO (NOMCRE, DATENT) VALUES ('ABERTA', NULL), ('FECHADA', '2024-05-07')",
        "INSERT INTO VISTORIAS (NUMSERIE, NOMCLIENTE, FECHAMENTO) VALUES ('1', 'ABERTA', NULL), ('2', "
        "'FECHADA', '2024-05-07')",
        "INSERT INTO GARANTIAS (NOMCLIENTE, ATE) VALUES ('VALE', date('now', 'localtime')), ('PASSOU', "
        "date('now', 'localtime', '-1 day'))",
        "INSERT INTO PECAS (CODIGO, NOME, ESTOQUE, ESTMIN, ESTMAX, ATIVO) VALUES ('1', 'FALTA', 1, 2, 0, "
        "NULL), ('2', 'BASTA', 2, 2, 0, 'N')",
        "INSERT INTO CTASPAGAR (TIPO, NOMECREDOR, VALORR, PAGAMENTO) VALUES ('D', 'LUZ', -150, NULL), "
        "('D', 'ÁGUA', -70, '2024-05-07'), ('C', 'CLIENTE', 200, NULL)",
        "INSERT INTO ITEMOS (CODIGO, ITEM, TIPO, CODDESC, QTD, VLRTOT) VALUES (1, 1, 'P', '1', 9, 9), "
        "(2, 1, 'P', '1', 2, 30), (2, 2, 'P', '1', 3, 45), (2, 3, 'X', ' ', 0, 0)",
        "INSERT INTO TMPETI (CONTATO, NOME, PREMIO) VALUES ('_', NULL, NULL), ('1', 'ÓLEO', 50), "
        "('2', 'VELA', 10), ('1', 'ÓLEO', 30), ('', 'Solda', 3), (NULL, 'SOLDA', 3), ('3', 'FILTRO', 4)",
    };
    for (const char *row : rows)
        database->execute(row);

    // RELPP: 200 to receive less 150 to pay leaves 50. RELPRODV: order 2 sells 2 + 3 = 5 parts for
    // 30 + 45 = 75. In CURVAP1 the values add up to 100, so each is its own percentage: ÓLEO joins
    // 50 and 30 under code 1 and reaches 80, still class A; VELA brings the running share to 90;
    // Solda and SOLDA, with an empty and a null code, join by name to 6 and bring it to 96.
    const struct {
        const char *name, *shown, *hidden;
    } cases[] = {
        {"RELOS", "ABERTA", "FECHADA"},
        {"RELREQ", "ABERTA", "FECHADA"},
        {"RELVIS", "ABERTA", "FECHADA"},
        {"RELGAV", "VALE", "PASSOU"},
        {"RELGV", "PASSOU", "VALE"},
        {"RELLIM", "FALTA", "BASTA"},
        {"RELBAL", "FALTA", "BASTA"},
        {"RELAP1", "Total\t150,00", "CLIENTE"},
        {"RELAR1", "Total\t200,00", "LUZ"},
        {"RELPP", "a pagar\t50,00", "ÁGUA"},
        {"RELPRODV", "\t5\t75,00\n", "SERVIÇOS"},
        {"CURVAP1",
         "CLASSE A\n1\t1\tÓLEO\t80\t80,00\t80,00\nClasse A - peças: 1\t80\t80,00\t\n"
         "CLASSE B\n2\t2\tVELA\t10\t10,00\t90,00\n3\t\tSolda\t6\t6,00\t96,00\n",
         "_"},
    };
    for (const auto &[name, shown, hidden] : cases) {
        const QString text = print(QString(name) + ".RPT");
        EXPECT_TRUE(text.contains(shown)) << name << '\n' << qPrintable(text);
        EXPECT_FALSE(text.contains(hidden)) << name << '\n' << qPrintable(text);
    }
}

// With names as long and as wide as the windows take them.
TEST_F(ReportTemplates, KeepEveryNumberBesideLongNames)
{
    // W and M are the widest letters of common proportional fonts, so this name needs the most
    // room.
    const QString name = "WWWWWWWWW MMMMMMMMMM WWWWWWWWW MMMMMMMMMM WWWWWWWW";
    const char *const rows[] = {
        "INSERT INTO REGISTRO (NOME, CNPJ) VALUES (?1, '12ABC34501DE35')",
        "INSERT INTO CLIENTES (NOME, CONTATO, ENDERECO, NUMERO, BAIRRO, CIDADE, UF, CEP, CPF) "
        "VALUES (?1, ?1, ?1, '12345-B', 'CENTRO', substr(?1, 31), 'SP', '13010100', '12ABC34501DE35')",
        "INSERT INTO CREDOR (NOME, CONTATO, ENDERECO, BAIRRO, CIDADE, UF, CEP) "
        "VALUES (?1, ?1, ?1, 'CENTRO', substr(?1, 31), 'SP', '13010100')",
        "INSERT INTO NF (NUMERO, CODCLI, NOMCLI, CFOP, TXA, TXB, TX7) VALUES ('1', 1, ?1, '5102/5405/5933', "
        "?1 || ?1 || ?1, ?1 || ?1 || ?1, 'PEDIDO 77')",
        "INSERT INTO \"SERVIÇOS\" (CODIGO, NOME) VALUES ('ALINHAM01', ?1)",
        "INSERT INTO MECANICO (CODIGO, NOME, FUNCAO, ADMISSAO) VALUES (12345, ?1, ?1, '2024-05-07')",
        "INSERT INTO OS (CODIGO, OS, NOMECLIENTE, VEICULO, PLACA, KM, PRISMA, ABERTURA, FECHAMENTO) VALUES "
        "(300004, '122024300004', ?1, ?1, 'WWW0W00', '1234567', '88888', '2024-05-07', '2024-05-07')",
        "INSERT INTO ITEMOS (CODIGO, ITEM, TIPO, CODDESC, DESCRICAO) VALUES (300004, 1, 'P', "
        "'WM1234567890123', ?1)",
        "INSERT INTO CTASPAGAR (TIPO, NOMECREDOR, FATURA) VALUES ('C', ?1, 'NF 1220243000045')",
        "INSERT INTO TMPETI (NOME, CONTATO, ENDERECO, BAIRRO, CIDADE, OK) VALUES ('CODIGO: WM1234567890123', "
        "'LINHA: ' || ?1, 'PRODUTO: ' || ?1, 'LOCAL: ' || ?1, 'VALOR: 123.456,78', 'S')",
    };
    for (const char *row : rows)
        database->execute(row, {name});

    // A name may be cut, which shows as "…", but a number must come out whole; RELTOS is asked for
    // both. Numbers are sought in their printed form: 12ABC34501DE35 becomes 12.ABC.345/01DE-35,
    // and 13010100 becomes 13010-100.
    const std::pair<QString, QStringList> cases[] = {
        {"NOTA2", {"12345-B", "5102/5405/5933", "PEDIDO 77"}},
        {"RELCLI", {"12.ABC.345/01DE-35"}},
        {"RELSER", {"ALINHAM01"}},
        {"RELPRODV", {"WM1234567890123"}},
        {"RELOSF", {"WWW0W00"}},
        {"RELTOS", {"122024300004", "WWW0W00 W", "…"}},
        {"RELARP", {"NF 1220243000045"}},
        {"RELTOSP", {"O.S. 122024300004", "km 1234567"}},
        {"ETIQOS", {"O.S. 122024300004", "Prisma 88888", "Código 300004"}},
        {"ETIQMEC", {"12.ABC.345/01DE-35", "12345", "07/05/2024"}},
        {"ETIQC", {"12345-B", "13010-100", "SP"}},
        {"ETIQF", {"13010-100", "SP"}},
        {"ENV1C", {"12345-B", "13010-100", "SP"}},
        {"ENV1F", {"13010-100", "SP"}},
        {"ETIQPEC", {"WM1234567890123", "123.456,78"}},
        {"ETIQPEC2", {"WM1234567890123", "123.456,78"}},
        {"ETIQPEC3", {"…\nLINHA", "123.456,78\nWM1234567890123\nCODIGO: WM1234567890123"}},
    };
    for (const auto &[paper, numbers] : cases) {
        const QString text = print(paper + ".RPT");
        for (const QString &number : numbers)
            EXPECT_TRUE(text.contains(number)) << qPrintable(paper + " lacks " + number + '\n' + text);
    }
}

TEST_F(ReportTemplates, TellTheInsurersShareFromTheCustomers)
{
    // Both entries bear the same name and differ in NOMECENTRO. A count of exactly 1 asks that the
    // insurer's is marked and that the customer's is not.
    database->execute(
        "INSERT INTO CTASPAGAR (TIPO, NOMECREDOR, NOMECENTRO, VALORR) VALUES "
        "('C', 'ANA', 'RECEBIMENTO DE SEGURADORA', 700), ('C', 'ANA', 'RECEBIMENTO DE CLIENTES', 300)");
    for (const QString &name :
         QStringList{"RELPP", "RELARP", "RELAR", "RELAR1", "RELPGR", "FICHACLI", "BOLETO", "RECPAG1"})
        EXPECT_EQ(print(name + ".RPT").count("(SEGURADORA)"), 1) << qPrintable(name);
    database->execute("UPDATE CTASPAGAR SET PAGAMENTO = '2024-05-07'");
    EXPECT_EQ(print("RELFLUX.RPT").count("ANA (SEGURADORA)"), 1);
}

TEST_F(ReportTemplates, ANewNameSplitsNoList)
{
    // Code 1 is now called NOVO, while older rows keep the old name. VELHO is both first and last
    // among the requests, so neither end of the group gives the right name, and the sum must still
    // take in 10 + 5 + 1 = 16.
    for (const char *rows :
         {"CREDOR (NOME) VALUES ('NOVO')", "CLIENTES (NOME) VALUES ('NOVO')",
          "REQUISICAO (CODCRE, NOMCRE, VALOR) VALUES (1, 'VELHO', 10), (1, 'NOVO', 5), (1, 'VELHO', 1)",
          "GARANTIAS (CODCLIENTE, NOMCLIENTE) VALUES (1, 'VELHO'), (1, 'NOVO')"})
        database->execute(QString("INSERT INTO ") + rows);
    EXPECT_TRUE(print("RELTOSF.RPT").contains("Requisições: 3\t16,00"));
    for (const QString &text : {print("RELTOSF.RPT"), print("RELHGAR.RPT")})
        EXPECT_TRUE(text.count("NOVO") == 1 && !text.contains("VELHO")) << qPrintable(text);
}

TEST_F(ReportTemplates, ACustomersPaperLeavesOutTheSupplierWithHisCode)
{
    // Customers and suppliers are both numbered from 1, so a code alone does not tell them apart.
    // Customer 1 gets 1 + 2 = 3, from an unknown name and a missing one; the 100 bears the name of
    // supplier 1, in another case, and stays out. BIA is number 2 in both tables, and her 4
    // counts. LIMA is the name of supplier 3, yet the row with the description counts for customer
    // 3.
    for (const char *rows :
         {"CLIENTES (NOME) VALUES ('ANA'), ('BIA'), ('LIMA LTDA')",
          "CREDOR (NOME) VALUES ('FREIOS LTDA'), ('BIA'), ('LIMA')",
          "CTASPAGAR (TIPO, CREDOR, NOMECREDOR, VALORR, DESCRICAO) VALUES ('C', 1, 'ANA SOLTEIRA', 1, NULL), "
          "('C', 1, NULL, 2, NULL), ('C', 1, 'Freios Ltda', 100, NULL), ('C', 2, 'BIA', 4, NULL), "
          "('C', 3, 'LIMA', 8, 'REF.: PARC.: 1')"})
        database->execute(QString("INSERT INTO ") + rows);
    for (const auto &[customer, total] : {std::pair(1, "3,00"), {2, "4,00"}, {3, "8,00"}}) {
        const QString text = print("FICHACLI.RPT", equals("CTASPAGAR.CREDOR", customer));
        EXPECT_TRUE(text.contains(QString("\nTotal\t") + total)) << qPrintable(text);
    }
}

TEST_F(ReportTemplates, NobodySignsAPageWithoutALine)
{
    // The reports read through the same connection, so they see these rows without a commit.
    const Transaction transaction(*database);
    const auto signs = [&](const QString &name, const QString &line) {
        const QString last = pages(name).last();
        return last.contains(line) && last.contains(QRegularExpression("Assinatura|De acordo"));
    };
    database->execute("INSERT INTO OS (CODIGO, PLACA, FORMA, PARCELAS, RESSALVAS) VALUES (1, 'ABC1D23', "
                      "'CHEQUES', 10, 'RISCO')");
    for (int i = 1; i <= 10; ++i)
        database->execute(QString("UPDATE OS SET VLR%1 = 10").arg(i));
    // Each pass makes the paper one line longer, so that the page break meets the signature at
    // many heights: 24 services first, then 21 parts.
    for (int item = 1; item <= 45; ++item) {
        database->execute(
            "INSERT INTO ITEMOS (CODIGO, ITEM, TIPO, DESCRICAO, VLRTOT) VALUES (1, ?, ?, 'VELA', 1)",
            {item, item < 25 ? "S" : "P"});
        EXPECT_TRUE(signs("EMITOS.RPT", "VELA") && signs("EMITOSSP.RPT", "VELA")) << item;
    }

    database->execute("INSERT INTO \"CHECK\" DEFAULT VALUES");
    database->execute("INSERT INTO REQUISICAO (CODPEC15) VALUES ('ÚLTIMA')");
    // The remark grows by 20 words of 9 characters a pass, from nothing to 3420 characters, and
    // pushes down what follows. "Painel" and "ÚLTIMA", the fifteenth part of the request, must
    // stay on the page that is signed.
    for (int words = 0; words < 400; words += 20) {
        const QString remark = QString("AMASSADO ").repeated(words);
        database->execute("UPDATE \"CHECK\" SET TLATARIA = substr(?1, 1, 400), OBS = ?1", {remark});
        EXPECT_TRUE(signs("CHECKL.RPT", "Painel")) << words;
        database->execute("UPDATE REQUISICAO SET NOMPEC1 = ?", {remark});
        EXPECT_TRUE(signs("PEDIDOEX.RPT", "ÚLTIMA")) << words;
    }
}
