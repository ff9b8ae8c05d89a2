/*
 * Replaces the rows of official tables with those of text files: the taxes go into one table of
 * NCMCFOP.MDB, the postal codes into one table of CEPVELMO.MDB for each file. Both imports read
 * through CsvFile, empty the table and fill it again inside one Transaction, and commit only after
 * the last check. A check that throws on the way therefore leaves the old rows in force, however
 * many new ones were written.
 */
#include "setup/setup.h"

#include "platform/database/condition.h"
#include "platform/database/database.h"
#include "setup/csvfile.h"

#include <QFileInfo>
#include <QRegularExpression>
#include <QSet>

namespace
{

const QString taxColumns = "codigo;ex;tipo;descricao;nacionalfederal;importadosfederal;estadual;"
                           "municipal;vigenciainicio;vigenciafim;chave;versao;fonte";

// In the file the goods come first and the cities' services last. The list of these services, fixed by law,
// ends with item 40.01.
const QString cityServices = "2";
constexpr int lastCityService = 4001;
constexpr int fewestGoods = 9000; // the table has over ten thousand

double percentage(const CsvFile &taxes, const QString &column)
{
    bool isNumber = false;
    const double number = taxes.cell(column).toDouble(&isNumber);
    if (!isNumber || !(number >= 0 && number < 1000))
        throw taxes.fault(QString("%1 não é uma porcentagem: %2").arg(column, taxes.cell(column)));
    return number;
}

void checkCode(const QString &code, const QString &kind, const CsvFile &taxes)
{
    // Goods need exactly eight digits: 01012100 passes, but 1012100, the same code without its
    // zero, does not.
    static const QRegularExpression goods("^\\d{8}$");
    static const QRegularExpression services("^\\d+$");
    if (kind != "0" && kind != "1" && kind != "2")
        throw taxes.fault(QString("tipo desconhecido: %1").arg(kind));
    // A spreadsheet that saved the file cuts leading zeros; such codes would never be found again.
    if (!(kind == "0" ? goods : services).match(code).hasMatch())
        throw taxes.fault(QString("código incorreto: %1").arg(code));
}

} // namespace

int importTaxes(const QString &folder, const QString &file)
{
    CsvFile taxes(file);
    if (taxes.columns().join(';') != taxColumns)
        throw taxes.fault("esta não é a tabela oficial de tributos aproximados");

    Database database(folder + "/NCMCFOP.MDB");
    Transaction transaction(database);
    database.execute("DELETE FROM NCM");
    int count = 0;
    QStringList first;
    bool reachesTheEnd = false;
    QHash<QString, int> rowsOfKind;
    QSet<QStringList> entries;
    for (; taxes.next(); ++count) {
        const QString code = taxes.cell("codigo");
        const QString kind = taxes.cell("tipo");
        checkCode(code, kind, taxes);
        ++rowsOfKind[kind];
        // Once true it stays true, so the last item need not stand in the last row; a code of kind
        // 1 does not count, however large.
        reachesTheEnd = reachesTheEnd || (kind == cityServices && code.toInt() >= lastCityService);
        if (first.isEmpty())
            first = taxes.row();
        // A code may come back with another ex or kind, so only the three together must be unique.
        // The ex is not stored, so NCM can hold several rows with one code.
        const QStringList entry = {code, taxes.cell("ex"), kind};
        if (entries.contains(entry))
            throw taxes.fault(QString("o código %1 está repetido no arquivo").arg(code));
        entries.insert(entry);
        // Key, version and source are the same in every row.
        if (taxes.row().last(3) != first.last(3))
            throw taxes.fault("linha cortada ou de outra versão da tabela");
        database.execute("INSERT INTO NCM (CODIGO_NCM, DESCRICAO_NCM, TABELA, prc_municipal, prc_estadual, "
                         "prc_federal, prc_importado_federal, CHAVE, VERSAO) VALUES (?,?,?,?,?,?,?,?,?)",
                         {code, taxes.cell("descricao").simplified(), kind.toInt(),
                          percentage(taxes, "municipal"), percentage(taxes, "estadual"),
                          percentage(taxes, "nacionalfederal"), percentage(taxes, "importadosfederal"),
                          taxes.cell("chave"), taxes.cell("versao")});
    }
    // checkCode lets in three kinds only, so a smaller size means that a whole kind is absent; a
    // file without rows ends here too.
    if (rowsOfKind.size() < 3 || !reachesTheEnd)
        throw taxes.fault("o arquivo termina antes do fim da tabela");
    if (const int goods = rowsOfKind.value("0"); goods < fewestGoods)
        throw taxes.fault(QString("a tabela está incompleta: tem só %1 mercadorias").arg(goods));
    transaction.commit();
    return count;
}

int importPostalCodes(const QString &folder, const QStringList &files)
{
    Database database(folder + "/CEPVELMO.MDB");
    Transaction transaction(database);
    int count = 0;
    for (const QString &file : files) {
        CsvFile codes(file);
        const QString state = QFileInfo(file).completeBaseName().toUpper();
        if (codes.columns().size() != database.table(state).columns.size() - 1)
            throw codes.fault("as colunas devem ser CEP;ENDEREÇO;Localidade;BAI_INI");
        database.execute("DELETE FROM " + quoted(state));
        const int added = addRows(database, state, codes);
        // A file with nothing but its header would leave the state empty. The throw also takes
        // back the files before it, as all share the transaction.
        if (added == 0)
            throw codes.fault("o arquivo não tem nenhum CEP");
        count += added;
    }
    transaction.commit();
    return count;
}
