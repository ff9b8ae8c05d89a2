/*
 * Rewrites the tables TIPO10 to TIPO90 for one period inside a single transaction: clear, header,
 * the records of each invoice, trailer. The statements copy from NF within the database, so only
 * an invoice's key and number pass through the program. The order matters at both ends, since the
 * tables must be empty before the inserts and the trailer counts what these have put in.
 */
#include "periods/stateexport.h"

#include "common/rules/invoicelines.h"
#include "platform/database/values.h"

#include <QRegularExpression>

namespace
{

// The key is bound to the statements; the number serves only the message when one of them fails.
struct Invoice {
    qint64 key;
    QString number;
};

// Each of these statements makes one record of the invoice whose key is bound.

const QString document = R"(
    INSERT INTO TIPO20 (TIPO, FUNCAO, X_JUST, NAT_OP, SERIE, N_NF, D_EMI, D_SAI_ENT, TP_NF, CFOP, I_EST, I_MUN,
                        CNPJ_CPF, X_NOME, X_LOGR, NRO, X_CPL, X_BAIRRO, X_MUN, UF, CEP, X_PAIS, FONE, IE)
    SELECT '20', 'I', '', NATUREZA, 0, NF.NUMERO, EMISSAO, EMISSAO, '1', CFOP, '00000000000000', ' ',
           C.CPF, C.NOME, C.ENDERECO, C.NUMERO, iif(C.CODIGO IS NULL, NULL, ' '), C.BAIRRO, C.CIDADE, C.UF,
           C.CEP, iif(C.CODIGO IS NULL, NULL, 'BRASIL'), substr(C.TELEFONE, 1, 10), C.IE
    FROM NF LEFT JOIN CLIENTES AS C ON C.CODIGO = NF.CODCLI
    WHERE NF.IDLINHA = ?)";

// A NULL among the five service values counts as 0, or the whole sum would be NULL. The rate
// stands here twice, as 5 and as 0.05, and both must change together: services of 200 give 10.
const QString totals = R"(
    INSERT INTO TIPO40 (TIPO, N_NF, V_BC, V_ICMS, V_BCST, V_ST, V_PROD, V_FRETE, V_SEG, V_DESC, V_IPI, V_OUTRO,
                        V_NF, V_SERV, P_ISS, V_ISS)
    SELECT '40', NUMERO, BASEICM, VALORICM, BASEICM, VALORICM, VALORTOTAL, VALORFRETE, VALORSEGURO, '0',
           VALORIPI, VALOROUTRAS, VALORTOTAL, SERVICOS, 5, SERVICOS * 0.05
    FROM (SELECT *, ifnull(VALORTS1, 0) + ifnull(VALORTS2, 0) + ifnull(VALORTS3, 0) + ifnull(VALORTS4, 0) +
                    ifnull(VALORTS5, 0) AS SERVICOS
          FROM NF WHERE IDLINHA = ?))";

const QString transport = R"(
    INSERT INTO TIPO50 (TIPO, MOD_FRETE, X_NOME, N_NF, CNPJ_CPF, X_ENDER, X_MUN, UF, PLACA, UF_PL, IE, Q_VOL,
                        ESP, MARCA, N_VOL, PESO_L, PESO_B)
    SELECT '50', CONTA, ' ', NUMERO, '', ' ', ' ', 'SP', ' ', 'SP', '00000000000000', 0, ESPECIE, ' ', ' ', 0, 0
    FROM NF WHERE IDLINHA = ?)";

const QString additionalData = R"(
    INSERT INTO TIPO60 (TIPO, N_NF, FATURA, INF_AD_FIS, INF_CPL)
    SELECT '60', NUMERO, '', '', '' FROM NF WHERE IDLINHA = ?)";

// %1 is the number of the invoice's line. The programme wants an item in every invoice, so the first one
// counts even when empty.
const QString item = R"(
    INSERT INTO TIPO30 (N_NF, TIPO, C_PROD, X_PROD, NCM, U_COM, Q_COM, V_UN_COM, V_PROD, CST, P_ICMS, P_IPI,
                        V_IPI)
    SELECT NUMERO, '30', PEC%1, NOME%1, '00000000', MEDI%1, QTD%1, VALORU%1, VALORT%1, SIT%1, '18', '0', '0'
    FROM NF WHERE IDLINHA = ? AND (%1 = 1 OR NOME%1 <> ''))";

QList<Invoice> salesInvoices(Database &database, const Period &period)
{
    // An invoice without a CFOP counts as a sale; one with a code other than these two is left
    // out.
    const Condition sale = isNull("CFOP") || equals("CFOP", "5102") || equals("CFOP", "5405");
    const Condition valid = differs("CANCELADA", "S") && differs("EXCLUIDA", "S");
    Query rows = select(database, "IDLINHA, NUMERO", "NF", period.holds("EMISSAO") && sale && valid,
                        "ORDER BY IDLINHA");
    // Collected in full before the first insert, so this query is finished when the records are
    // written.
    QList<Invoice> invoices;
    while (rows.next())
        invoices.append({rows.whole(0), rows.text(1)});
    return invoices;
}

void addHeader(Database &database, const Period &period)
{
    QString cnpj = database.value("SELECT CNPJ FROM REGISTRO").toString();
    // Makes "11.222.333/0001-00" into "11222333000100". The hyphen has to stay last in the
    // brackets, where it does not mean a range.
    cnpj.remove(QRegularExpression("[./ -]"));
    database.execute("INSERT INTO TIPO10 (TIPO, VERSAO, CNPJ, INICIO, FIM) VALUES ('10', '1,00', ?, ?, ?)",
                     {cnpj, dateText(period.first), dateText(period.last)});
}

void addInvoice(Database &database, const Invoice &invoice)
try {
    for (const QString &record : {document, totals, transport, additionalData})
        database.execute(record, {invoice.key});
    // In slot 2 the filter reads 2 = 1 OR NOME2 <> '', so a line with an empty or NULL name
    // inserts nothing and needs no test here.
    for (int slot = 1; slot <= invoiceParts; ++slot)
        database.execute(item.arg(slot), {invoice.key});
} catch (const Error &error) {
    // A single arg() call fills the three places at once, so a "%1" inside the error text is not
    // taken for a placeholder.
    throw Refusal(
        QString("A NOTA FISCAL %1 NÃO PÔDE SER EXPORTADA! NADA FOI ALTERADO.\nERRO DETECTADO %2\n%3")
            .arg(invoice.number, QString::number(errorNumber(error)), error.text()));
}

void addTrailer(Database &database)
{
    database.execute(R"(
        INSERT INTO TIPO90 (TIPO, Q_REG_20, Q_REG_30, Q_REG_40, Q_REG_50, Q_REG_60)
        VALUES ('90', (SELECT count(*) FROM TIPO20), (SELECT count(*) FROM TIPO30), (SELECT count(*) FROM TIPO40),
                (SELECT count(*) FROM TIPO50), (SELECT count(*) FROM TIPO60)))");
}

} // namespace

void GERAPAULISTA(Database &database, const Period &period)
{
    // Opened before the deletes, so the old export is given up only when the new one is complete.
    // A period without sales still gets a header, and a trailer with counts of 0.
    Transaction transaction(database);
    for (const int record : {10, 20, 30, 40, 50, 60, 90})
        database.execute("DELETE FROM TIPO" + QString::number(record));
    addHeader(database, period);
    for (const Invoice &invoice : salesInvoices(database, period))
        addInvoice(database, invoice);
    addTrailer(database);
    transaction.commit();
}
