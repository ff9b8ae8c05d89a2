/*
 * Books the goods of a stored requisition: payables first, then the stock and purchase history of
 * the parts. postDelivery() places one Recordset on the requisition's row, and the helpers read
 * from it while they write to CTASPAGAR and PECAS. The commit comes last, so a Refusal from a late
 * line leaves before it, with the payables and the earlier lines uncommitted. Nothing here
 * recognises an earlier posting; the caller must see to it that a delivery is posted once.
 */
#include "purchasing/delivery.h"

#include "common/rules/shares.h"
#include "platform/database/values.h"
#include "purchasing/requisition.h"

namespace
{

// Without a first due date, the first payable is due on delivery: no list has what is never due.
QVariantList dueDatesOf(Recordset &requisition)
{
    const QString first = dueDateColumn(1);
    QVariantList dates = {requisition.value(requisition.isNull(first) ? "DATENT" : first)};
    // Gaps are skipped: with the second date empty and the third filled, the amount is split in
    // two. The list has at least one entry, so the split does too.
    for (int number = 2; number <= requisitionDueDates; ++number)
        if (!requisition.isNull(dueDateColumn(number)))
            dates.append(requisition.value(dueDateColumn(number)));
    return dates;
}

QList<Recordset::Key> addPayables(Recordset &requisition)
{
    const QVariantList dates = dueDatesOf(requisition);
    // The total changes its sign: a requisition of 300 is split from -300. The loop below needs
    // one amount for each date.
    const QList<double> amounts = sharesOf(-requisition.value("VALOR").toDouble(), int(dates.size()));
    Recordset payable(requisition.database(), "CTASPAGAR");
    QList<Recordset::Key> codes;
    for (qsizetype i = 0; i < dates.size(); ++i) {
        payable.addNew();
        payable.set("TIPO", "D");
        payable.set("CENTRO", 4);
        payable.set("NOMECENTRO", "PAGTO DE PEÇAS/SERVIÇOS");
        payable.set("CREDOR", requisition.value("CODCRE"));
        payable.set("NOMECREDOR", requisition.value("NOMCRE"));
        payable.set("FATURA", requisition.value("FATURA"));
        payable.set("BANCO", "P");
        payable.set("CONTA", "1");
        payable.set("DESCRICAO", "FORNECIMENTO DE PEÇAS - REQUISIÇÃO: " + requisition.text("REQUISICAO"));
        payable.set("VENCIMENTO", dates[i]);
        payable.set("VALORR", amounts[i]);
        payable.set("DOLAR", 1);
        payable.set("VALORU", amounts[i]);
        codes.append(payable.update());
    }
    return codes;
}

// The history has four groups of columns: MAX, MIN, ANT (the last but one) and ULT (the last).
void GRAVACOMPRA(Recordset &part, Recordset &requisition, double PRECOCOMPRA)
{
    const auto record = [&](const QString &group) {
        part.set('I' + group, requisition.key());
        part.set('F' + group, requisition.text("NOMCRE"));
        part.set('P' + group, PRECOCOMPRA);
        part.set('D' + group, requisition.value("DATREQ"));
    };
    // An empty FMAX marks a part without history, whose first purchase fills the four groups
    // alike.
    const bool first = part.isNull("FMAX");
    if (first || part.isNull("PMAX") || part.value("PMAX").toDouble() < PRECOCOMPRA)
        record("MAX");
    if (first || part.isNull("PMIN") || part.value("PMIN").toDouble() > PRECOCOMPRA)
        record("MIN");
    // ULT must move to ANT before it is overwritten below. With PMAX 12, PMIN 9 and PULT 10, a
    // price of 13 gives PMAX 13, PANT 10 and PULT 13, while PMIN stays 9.
    if (first)
        record("ANT");
    else
        for (const QChar what : QString("IFPD"))
            if (const QVariant last = part.value(what + QString("ULT")); !last.isNull())
                part.set(what + QString("ANT"), last);
    record("ULT");
    part.set("PRCUSTO", PRECOCOMPRA);
}

// The stock is raised inside the database, from the value in the table, so two lines with the same
// part add up. An empty stock or quantity counts as 0.
void takeIntoStock(Recordset &requisition, const QString &line)
{
    const QString code = requisition.text("CODPEC" + line);
    if (isBlank(code))
        return;
    Recordset part(requisition.database(), "PECAS");
    if (!part.findFirst(equals("CODIGO", code)))
        throw Refusal("PEÇA NÃO ENCONTRADA: " + code + " (LINHA " + line + "). NADA FOI GRAVADO!");
    // A line without a price leaves history and cost price alone, but still adds to the stock.
    if (const QVariant price = requisition.value("VLU" + line); !price.isNull()) {
        part.edit();
        GRAVACOMPRA(part, requisition, price.toDouble());
        part.update();
    }
    // The rounding keeps fractions of a litre from leaving a floating-point error in the stock.
    part.database().execute("UPDATE PECAS SET ESTOQUE = round(coalesce(ESTOQUE, 0) + ?, 9) WHERE IDLINHA = ?",
                            {requisition.value("QTD" + line).toDouble(), part.key()});
}

} // namespace

QList<Recordset::Key> postDelivery(Database &database, Recordset::Key INDICE)
{
    Transaction transaction(database);
    Recordset requisition(database, "REQUISICAO");
    if (!requisition.moveTo(INDICE))
        throw Error(ErrorNumber::RowGone, {});
    const QList<Recordset::Key> payables = addPayables(requisition);
    for (int line = 1; line <= requisitionLines; ++line)
        takeIntoStock(requisition, QString::number(line));
    transaction.commit();
    return payables;
}
