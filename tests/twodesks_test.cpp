// Two desks on one row: what belongs together is stored from one screen, and other changes of both stay.

#include "desk.h"

#include <gtest/gtest.h>

namespace
{

// Plays two desks that change the same row, once for each entry of cases. fill() stores the rows,
// showFirstRow() brings the first to the screen, plain SQL changes it in the other desk's name,
// and then this desk types and saves. Where the two changes touch what belongs together, the first
// save must store nothing and show both merged, and the next one must store that; otherwise a
// single save keeps both. The message here is compared word for word.
const QString overtaken = "ATENÇÃO!: ESTE REGISTRO FOI ALTERADO POR OUTRA ESTAÇÃO! NADA FOI GRAVADO.\n"
                          "A TELA MOSTRA OS DADOS ATUAIS COM AS SUAS ALTERAÇÕES. CONFIRA E GRAVE NOVAMENTE.";

// The first row of each table is the one that both desks work on, and the order of the rows makes
// the codes that the cases count on. BETA is supplier 2 but customer 3, so in PartyAndKind the
// typed name has to give 3 once the other desk has turned the entry into kind C.
void fill(Desk &desk)
{
    for (const QString &sql : QStringList{
             "CLIENTES (NOME, PESSOA, CPF, TIPO, TIPOC, CEP, ENDERECO, NUMERO, CIDADE, UF, CODIBGE, "
             "TELEFONE) "
             "VALUES ('ANA', 'Física', '52998224725', 'Final', '3', '13010000', 'RUA A', '1', 'CAMPINAS', "
             "'SP', '3509502', '3222')",
             "CLIENTES (NOME) VALUES ('BRUNO'), ('BETA')",
             "CREDOR (NOME, FAB, ENDERECO, CIDADE, UF, CEP, TELEFONE) VALUES ('ALFA', 'S', 'RUA A', "
             "'CAMPINAS', "
             "'SP', '13010000', '3222')",
             "CREDOR (NOME, FAB) VALUES ('BETA', 'S'), ('GAMA', 'S')",
             "MECANICO (NOME, TELEFONE, CID, UF) VALUES ('BETO', '3222', 'CAMPINAS', 'SP')",
             "CONVENIOS (NOMECON, CIDADECON, ESTADOCON) VALUES ('FROTA', 'CAMPINAS', 'SP')",
             "REGISTRO (NOME, CIDADE, UF) VALUES ('OFICINA', 'CAMPINAS', 'SP')",
             "XANCOS (XCONTA) VALUES ('CAIXA'), ('BANCO')",
             "PECAS (CODIGO, NOME, ESTOQUE, PRAQUISICAO, PRCUSTO, LUV, VLUV, PRVENDA) VALUES "
             "('F1', 'FILTRO', 10, 100, 100, 50, 50, 150)",
             "PECAS (CODIGO, NOME, ESTOQUE, PRCUSTO) VALUES ('O1', 'OLEO', 0, 20), ('V1', 'VELA', 0, 100)",
             "REQUISICAO (REQUISICAO, CODCRE, NOMCRE, FATURA, DATREQ, VALOR, CODPEC1, QTD1, VLU1, VLT1) "
             "VALUES "
             "('P1', 1, 'ALFA', '7', '2025-01-02', 20, 'F1', 2, 10, 20)",
             "CTASPAGAR (TIPO, BANCO, CONTA, CREDOR, NOMECREDOR, VENCIMENTO, VALORR) VALUES "
             "('D', 'P', '1', 1, 'ALFA', '2025-02-01', -100)",
             "COTACAO (CODIGO, NOMEPEC, COTCRE1, COTNRE1, COTPRE1) VALUES ('F1', 'FILTRO', 1, 'ALFA', 10)",
             "GARANTIAS (NUMSERIE, CODCLIENTE, NOMCLIENTE, CODPECA, NOMPECA) VALUES ('G1', 1, 'ANA', 'F1', "
             "'FILTRO')",
             "MANUT (PLACA, CLIENTE, FONE, KMMEDIA, ABERTURA) VALUES ('ABC1D23', 'ANA', '3222', 1000, "
             "'2025-01-02')",
             "VISTORIAS (NUMSERIE, NOMCLIENTE, VEICULO, PLACA) VALUES ('7', 'ANA', 'GOL', 'ABC1D23')"})
        desk.run("INSERT INTO " + sql);
}

// In "stored" stands a column list for a SELECT, which may hold subqueries. The answer in "wanted"
// is joined by "|", with nothing in place of an empty value: "PORTA||CAPO|5|305" has an empty
// second one.
struct Case {
    const char *name;
    QString window, table;
    QString otherDesk; // the columns that the other desk sets in the first row, while this desk shows it
    QStringList typed; // box=text
    QString seen;      // box=text of the screen after a save that is held back; empty: the save goes through
    QString stored;    // what is asked of the row in the end
    QString wanted;
    QString more = {}; // what the message says besides
};

// GoogleTest finds this function by its name, and PrintToStringParamName makes the test's name
// from what it writes. So the names of the cases must differ and hold letters, digits and
// underscores alone.
void PrintTo(const Case &given, std::ostream *out)
{
    *out << given.name;
}

// Finds a button by its role, so that the cases need not know its object name in each window;
// where no control has the role, the caller's own answer comes back.
QString buttonOf(const Screen &form, const QString &role, const QString &otherwise)
{
    for (const QWidget *control : form.window()->findChildren<QWidget *>())
        if (control->property("role") == role)
            return control->objectName();
    return otherwise;
}

// Form15 is reached through the buttons of Form14. The others open directly, with the plate of the
// row in MANUT, and go to the first row if they have a button for it; if not, they stay as they
// opened.
Screen showFirstRow(Desk &desk, const QString &window)
{
    if (window == "Form15")
        return desk.open("Form14").click("Command3D19").click("Command3D17").opened();
    Screen form = desk.open(window, {.MODO = 1, .PLACAMP = "ABC1D23"});
    const QString first = buttonOf(form, "first", {});
    return first.isEmpty() ? form : form.click(first);
}

// The other desk adds a second line of 3 x 100 = 300, which lifts the total from 20 to 320.
const QString secondLine = "CODPEC2 = 'V1', QTD2 = 3, VLU2 = 100, VLT2 = 300, VALOR = 320";
// fill() has stored entry 1, so the one that a delivery adds gets code 2. Its amount is negative,
// as money owed.
const QString payable = "(SELECT VALORR FROM CTASPAGAR WHERE CODIGO = 2)";
const QString moved = "CIDADE = 'CURITIBA', UF = 'PR'";

// DeliveryWithAnUnseenLine: 2 x 11 = 22 and the other desk's 300 make 322, owed as -322.
// CostAndProfit: 60 % of the cost 110 is 66, so the price is 176. ProfitAndCost: 200 with 10 % and
// 50 % on it is 200 + 20 + 100 = 320. RateAndAmount: 200 at a rate of 5 is 40. A price typed
// outright stays, such as the 199 in ATypedPriceStays. In NoLineIsFree the typed offer takes the
// place of BETA's, whose day goes too, and the message tells what stood there.
const Case cases[] = {
    {"DeliveryWithAnUnseenLine",
     "Form17",
     "REQUISICAO",
     secondLine,
     {"MaskEdBox23=11", "MaskEdBox3=07032025"},
     "Text49=V1 MaskEdBox22=22 Text4=322",
     "VALOR, " + payable,
     "322|-322"},
    {"DeliveryAfterAnyChange",
     "Form17",
     "REQUISICAO",
     "FATURA = '8'",
     {"MaskEdBox3=07032025"},
     "Text3=8 MaskEdBox3=07/03/2025",
     "FATURA, " + payable,
     "8|-20"},
    {"DeliveryKeepsTheOtherDesksSum",
     "Form17",
     "REQUISICAO",
     "VALOR = 18",
     {"MaskEdBox3=07032025"},
     "Text4=18",
     payable,
     "-18"},
    {"BothAddALine",
     "Form17",
     "REQUISICAO",
     secondLine,
     {"Text49=O1", "Text6=1", "MaskEdBox10=20"},
     "Text49=V1 Text6=3 Text50=O1 Text24=1 Text4=340",
     "CODPEC2, VLT2, CODPEC3, VLT3, VALOR",
     "V1|300|O1|20|340"},
    {"QuantityAndPrice",
     "Form17",
     "REQUISICAO",
     "QTD1 = 5, VLT1 = 50, VALOR = 50",
     {"MaskEdBox23=11"},
     "MaskEdBox22=55 Text4=55",
     "QTD1, VLU1, VLT1, VALOR",
     "5|11|55|55"},
    {"PriceOfAnEmptiedLine",
     "Form17",
     "REQUISICAO",
     "CODPEC1 = NULL, QTD1 = NULL, VLU1 = NULL, VLT1 = NULL, CODPEC2 = 'V1', QTD2 = 3, VLU2 = 10, VLT2 = 30, "
     "VALOR = 30",
     {"MaskEdBox23=11", "MaskEdBox3=07032025"},
     "MaskEdBox22= Text4=30",
     payable,
     "-30"},
    {"SupplierTypedAgain",
     "Form17",
     "REQUISICAO",
     "CODCRE = 2, NOMCRE = 'BETA'",
     {"Combo2=ALFA"},
     "Text18=1 Combo2=ALFA",
     "CODCRE, NOMCRE",
     "1|ALFA"},
    {"ExpectedDayAndPrice",
     "Form17",
     "REQUISICAO",
     "DATESP = '2025-03-01'",
     {"MaskEdBox23=11"},
     "",
     "DATESP, VALOR",
     "01/03/2025|22"},

    {"KindAndAmount",
     "Form13",
     "CTASPAGAR",
     "TIPO = 'C', VALORR = 100",
     {"MaskEdBox15=200"},
     "Text10=C MaskEdBox15=200",
     "TIPO, VALORR",
     "C|200"},
    {"AmountAndKind",
     "Form13",
     "CTASPAGAR",
     "VALORR = -200",
     {"Text10=C"},
     "Text10=C MaskEdBox15=200",
     "TIPO, VALORR",
     "C|200"},
    {"PartyAndKind",
     "Form13",
     "CTASPAGAR",
     "TIPO = 'C', VALORR = 100",
     {"Combo2=BETA"},
     "Text10=C Text18=3 Combo2=BETA",
     "TIPO, CREDOR, NOMECREDOR, VALORR",
     "C|3|BETA|100"},
    {"RateAndAmount",
     "Form13",
     "CTASPAGAR",
     "DOLAR = 5, VALORU = 20",
     {"Text7=2", "MaskEdBox15=200"},
     "MaskEdBox3=5 MaskEdBox4=40 Text9=BANCO",
     "VALORR, DOLAR, VALORU",
     "-200|5|40"},
    {"BothPay",
     "Form13",
     "CTASPAGAR",
     "PAGAMENTO = '2025-02-03', CONTA = '2'",
     {"MaskEdBox2=07032025", "Text17=881"},
     "MaskEdBox2=07/03/2025 Text7=2 Text9=BANCO Text17=881",
     "PAGAMENTO, CONTA, CHEQUE",
     "07/03/2025|2|881"},
    {"AmountAndPayment",
     "Form13",
     "CTASPAGAR",
     "VALORR = -200, DOLAR = 1, VALORU = 200",
     {"MaskEdBox2=07032025"},
     "",
     "VALORR, VALORU, PAGAMENTO",
     "-200|200|07/03/2025"},

    {"CostAndProfit",
     "Form9",
     "PECAS",
     "FRC = 10, VFRC = 10, PRCUSTO = 110, VLUV = 55, PRVENDA = 165",
     {"MaskEdBox19=60", "MaskEdBox2"},
     "MaskEdBox8=110 MaskEdBox12=66 MaskEdBox2=176",
     "PRCUSTO, LUV, VLUV, PRVENDA",
     "110|60|66|176"},
    {"ProfitAndCost",
     "Form9",
     "PECAS",
     "ICV = 10, VICV = 10, PRVENDA = 160",
     {"MaskEdBox7=200", "MaskEdBox1", "MaskEdBox19", "MaskEdBox2"},
     "MaskEdBox16=10 MaskEdBox2=320",
     "PRCUSTO, VICV, VLUV, PRVENDA",
     "200|20|100|320"},
    {"ATypedPriceStays",
     "Form9",
     "PECAS",
     "PRCUSTO = 110, ESTOQUE = 12",
     {"MaskEdBox2=199"},
     "MaskEdBox1=110 MaskEdBox2=199 Text3=12",
     "PRCUSTO, PRVENDA, ESTOQUE",
     "110|199|12"},
    {"StockMoved",
     "Form9",
     "PECAS",
     "ESTOQUE = 7, ATIVO = 'N'",
     {"MaskEdBox2=199"},
     "",
     "ESTOQUE, ATIVO, PRVENDA",
     "7|N|199"},

    {"MakerOfAPart",
     "Form9",
     "PECAS",
     "CODFAB = 2, NOMFAB = 'BETA'",
     {"Combo3=GAMA"},
     "Text29=3 Combo3=GAMA",
     "CODFAB, NOMFAB",
     "3|GAMA"},

    {"BothAddAnOffer",
     "Form31",
     "COTACAO",
     "COTCRE2 = 2, COTNRE2 = 'BETA', COTPRE2 = 12",
     {"Combo1=GAMA", "MaskEdBox3=9"},
     "Combo1=BETA Combo2=GAMA",
     "COTNRE2, COTPRE2, COTCRE3, COTNRE3, COTPRE3",
     "BETA|12|3|GAMA|9"},
    {"NoLineIsFree",
     "Form31",
     "COTACAO",
     "COTNRE2 = 'BETA', COTPRE2 = 12, COTDAT2 = '2025-03-07', COTNRE3 = 'X', COTNRE4 = 'Y'",
     {"Combo1=GAMA", "MaskEdBox3=9"},
     "Combo1=GAMA",
     "COTNRE2, COTPRE2, COTDAT2",
     "GAMA|9|",
     "\nNÃO HÁ LINHA LIVRE. A SUA ESTÁ NO LUGAR DE: BETA 12 07/03/2025"},
    {"SupplierAndPrice",
     "Form31",
     "COTACAO",
     "COTCRE1 = 2, COTNRE1 = 'BETA'",
     {"MaskEdBox1=9"},
     "Combo3=BETA",
     "COTPRE1",
     "9"},
    {"DifferentOffers",
     "Form31",
     "COTACAO",
     "COTNRE2 = 'BETA', COTPRE2 = 12",
     {"MaskEdBox1=9"},
     "",
     "COTPRE1, COTPRE2",
     "9|12"},

    {"BothFillASheetLine",
     "Form15",
     "VISTO1",
     "DESC1 = 'PORTA', VLCIA1 = '300'",
     {"Text3=CAPO", "MaskEdBox23=5"},
     "Text3=PORTA Text4=CAPO",
     "DESC1, VLFOR1, DESC2, VLFOR2, (SELECT TOTSEG + TOTFOR FROM VISTORIAS)",
     "PORTA||CAPO|5|305"},
    {"DifferentSheetLines",
     "Form15",
     "VISTO1",
     "DESC1 = 'PORTA', PAGO1 = 'S', PAGO2 = 'N'",
     {"Text4=CAPO"},
     "",
     "DESC1, PAGO1, DESC2",
     "PORTA|S|CAPO"},

    {"CustomersPlace",
     "Form4",
     "CLIENTES",
     moved + ", CODIBGE = '4106902'",
     {"Text20=5"},
     "Text5=CURITIBA Combo3=PR Text20=5",
     "CIDADE, UF, CODIBGE, NUMERO",
     "CURITIBA|PR|4106902|5"},
    {"ACityKeepsItsState",
     "Form4",
     "CLIENTES",
     moved + ", CODIBGE = '4106902'",
     {"Text5=SANTOS"},
     "Text5=SANTOS Combo3=SP",
     "CIDADE, UF, CODIBGE",
     "SANTOS|SP|3548500"},
    {"AddressAndTelephone",
     "Form4",
     "CLIENTES",
     moved + ", BLOQUEIO = 'S'",
     {"Text8=3333"},
     "",
     "CIDADE, BLOQUEIO, TELEFONE",
     "CURITIBA|S|3333"},
    {"AnEmptyDistrictPassedThrough",
     "Form4",
     "CLIENTES",
     "BAICOB = 'CENTRO'",
     {"Text9", "Text13=ana@a.br"},
     "",
     "BAICOB, EMAIL",
     "CENTRO|ana@a.br"},
    {"SuppliersPlace",
     "Form5",
     "CREDOR",
     moved,
     {"Text5=SANTOS"},
     "Text5=SANTOS Combo3=SP",
     "CIDADE",
     "SANTOS"},
    {"MechanicsPlace", "Form6", "MECANICO", "UF = 'PR'", {"Text5=SANTOS"}, "Combo3=SP", "CID", "SANTOS"},
    {"AgreementsPlace",
     "Form22",
     "CONVENIOS",
     "ESTADOCON = 'PR'",
     {"Text10=SANTOS"},
     "Combo3=SP",
     "CIDADECON",
     "SANTOS"},
    {"WorkshopsPlace", "Form42", "REGISTRO", moved, {"Text4=SANTOS"}, "Combo3=SP", "CIDADE", "SANTOS"},
    {"WarrantysPart",
     "Form18",
     "GARANTIAS",
     "CODPECA = 'O1', NOMPECA = 'OLEO'",
     {"Text10=GOL"},
     "Combo1=OLEO",
     "CODPECA, MODPECA",
     "O1|GOL"},
    {"WarrantysCustomerTypedAgain",
     "Form18",
     "GARANTIAS",
     "CODCLIENTE = 2, NOMCLIENTE = 'BRUNO'",
     {"Text1=1"},
     "Text1=1 Combo2=ANA",
     "CODCLIENTE, NOMCLIENTE",
     "1|ANA"},
    {"PlansKmAndDay",
     "Form24",
     "MANUT",
     "VELASKM = 9000, VELASDT = '2025-09-01'",
     {"MaskEdBox17=01062025"},
     "Text23=9000 MaskEdBox17=01/06/2025",
     "VELASKM, VELASDT",
     "9000|01/06/2025"},
    {"BothAddAPayment",
     "Form14",
     "VISTORIAS",
     "BANCO1 = 'SUL', VALOR1 = 80",
     {"MaskEdBox2=50"},
     "MaskEdBox2=80 MaskEdBox7=50",
     "BANCO1, VALOR1, VALOR2",
     "SUL|80|50"},
};

// Each case gets a new Desk. The fixed codes and rowid 1 count on tables that fill() is the first
// to fill.
class TwoDesks : public testing::TestWithParam<Case>
{
protected:
    // Asks the database itself, past the windows. Days take the form of the screen, 2025-03-07
    // becoming 07/03/2025, and a real number loses a needless fraction, so that 320.0 reads 320.
    // If there is no row, the answer is empty.
    QString stored(const QString &columns)
    {
        Query row(*desk.brumela.BDGERAL,
                  "SELECT " + columns + " FROM " + GetParam().table + " WHERE rowid = 1");
        QStringList texts;
        if (row.next())
            for (int column = 0; column < row.columns(); ++column) {
                const QDate day = QDate::fromString(row.text(column), Qt::ISODate);
                const bool real = row.value(column).typeId() == QMetaType::Double;
                texts << (day.isValid() ? day.toString("dd/MM/yyyy")
                          : real        ? QString::number(row.number(column))
                                        : row.text(column));
            }
        return texts.join('|');
    }

    Desk desk;
};

} // namespace

TEST_P(TwoDesks, OnOneRow)
{
    const Case &given = GetParam();
    fill(desk);
    Screen form = showFirstRow(desk, given.window);
    const QString save = buttonOf(form, "save", given.window == "Form15" ? "Command3D1" : "Command3D2");
    // fill() stores no row in VISTO1, and the UPDATE below needs one. It is added once the window
    // is open, so the window opened without it.
    if (given.window == "Form15")
        desk.run("INSERT INTO VISTO1 (NUMSERIE) VALUES ('7')");
    // Goes past this desk's window, which is still showing the row as it was before.
    desk.run("UPDATE " + given.table + " SET " + given.otherDesk + " WHERE rowid = 1");
    // A step without "=" just passes through the box. That alone is no change: in
    // AnEmptyDistrictPassedThrough the other desk's CENTRO has to stay.
    for (const QString &step : given.typed)
        step.contains('=') ? form.type(step.section('=', 0, 0), step.section('=', 1)) : form.enter(step);

    if (!given.seen.isEmpty()) {
        // Beside the whole row this takes the asked columns, as they may look into other tables: a
        // delivery that is held back must not leave its entry in CTASPAGAR behind.
        const QString before = stored("*") + stored(given.stored);
        form.click(save);
        // Exactly one message may have come. ASSERT ends the case here, since the checks below
        // mean nothing if the save was not held back.
        ASSERT_EQ(desk.messages(), QStringList{overtaken + given.more}) << qPrintable(stored(given.stored));
        EXPECT_EQ(stored("*") + stored(given.stored), before);
        // The list is split at blanks, so an expected text can hold none. "MaskEdBox22=" asks for
        // an empty box: a price typed for a line that the other desk has emptied must not stay.
        for (const QString &box : given.seen.split(' '))
            EXPECT_EQ(form.text(box.section('=', 0, 0)), box.section('=', 1)) << qPrintable(box);
    }
    // After a save that was held back, nothing more is typed: the screen already joins both
    // changes, so this one must pass. The filter looks for the other station's words alone and
    // lets other messages be.
    form.click(save);
    EXPECT_EQ(desk.messages().filter(QString("OUTRA ESTAÇÃO")), QStringList());
    EXPECT_EQ(stored(given.stored), given.wanted);
}

// The empty first argument leaves the test names without a prefix.
INSTANTIATE_TEST_SUITE_P(, TwoDesks, testing::ValuesIn(cases), testing::PrintToStringParamName());
