/*
 * Carries the closing of an order into other tables: the stock of its parts, a warranty and the
 * receivables in CTASPAGAR. Stock and receivables can be taken back, while the warranty stays and
 * is updated at the next closing. The order's row must already hold its closing date when the
 * warranty and receivables are written. No transaction is opened here, so the caller's must
 * enclose the calls. receivablesOf() finds entries by what write() has put into them, so the two
 * must change together.
 */
#include "orders/rules/postings.h"

#include "common/rules/typedcode.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"

#include <QRegularExpression>

namespace
{

// The rounding keeps a fraction like 0,1, taken and given back, from leaving a floating-point error in the
// stock.
void moveStock(Recordset &order, int direction)
{
    // The direction is -1 to take parts out and +1 to put them back. Quantities are added up per
    // part first, so a part on two lines with 2 and 3 moves by 5. A stock that is null counts as
    // 0.
    order.database().execute(
        "UPDATE PECAS SET ESTOQUE = ROUND(IFNULL(ESTOQUE, 0) + ?2 * (SELECT TOTAL(QTD) FROM ITEMOS"
        "    WHERE ITEMOS.CODIGO = ?1 AND TIPO = 'P' AND PECAS.CODIGO = CODDESC), 9)"
        " WHERE CODIGO IN (SELECT CODDESC FROM ITEMOS WHERE CODIGO = ?1 AND TIPO = 'P')",
        {order.key(), direction});
}

struct Receivable {
    QString payer; // names the cost centre when nothing else does
    // The order's number, or its code for the insurer's entry and for a budget without a number.
    QString FATURA;
    int PARCELA;
    QDate due;
    double value;
    QString cheque;
};

// The profile's own centre comes first, then the agreement, and the payer's name if the agreement
// is blank. An agreement found in CUSTOS gives its key and its name as stored there; one not found
// is kept as a name only, with CENTRO at 0.
void setCostCentre(Recordset &entry, const QString &agreement, const QString &payer,
                   const OrderProfile &profile)
{
    entry.set("CENTRO", profile.costCentre);
    if (profile.costCentre != 0 || isBlank(agreement))
        return entry.set("NOMECENTRO", payer);
    Recordset centre(entry.database(), "CUSTOS");
    if (!findName(centre, "XCONTA", agreement))
        return entry.set("NOMECENTRO", agreement);
    entry.set("CENTRO", centre.key());
    entry.set("NOMECENTRO", centre.value("XCONTA"));
}

void write(Recordset &order, const Receivable &receivable, const QString &agreement,
           const OrderProfile &profile)
{
    // receivablesOf() recognises entries filed under the code by this beginning, so changing it
    // would leave them behind on reopening.
    QString description = "REF.: ";
    if (profile.namesVehicle)
        description += "PLACA: " + order.text("PLACA") + " - VEÍCULO: " + order.text("VEICULO") + " - ";
    description += "PARC.: " + QString::number(receivable.PARCELA);

    Recordset entry(order.database(), "CTASPAGAR");
    entry.addNew();
    entry.set("TIPO", "C");
    entry.set("BANCO", "B");
    setCostCentre(entry, agreement, receivable.payer, profile);
    entry.set("CREDOR", order.value("CLIENTE"));
    entry.set("NOMECREDOR", order.value("NOMECLIENTE"));
    entry.set("FORMA", order.value("FORMA"));
    entry.set("CONTA", 1);
    entry.set("DOLAR", 1);
    entry.set("FATURA", receivable.FATURA);
    entry.set("PARCELA", receivable.PARCELA);
    // An instalment without a valid date is posted with no due date.
    if (receivable.due.isValid())
        entry.set("VENCIMENTO", receivable.due);
    entry.set("VALORR", inCents(receivable.value));
    entry.set("VALORU", inCents(receivable.value));
    if (!isBlank(receivable.cheque))
        entry.set("CHEQUE", receivable.cheque);
    entry.set("DESCRICAO", description);
    entry.update();
}

bool isAnOrdersNumber(Database &general, const QString &text)
{
    return general.value("SELECT 1 FROM OS WHERE OS = ?1 UNION ALL SELECT 1 FROM OSM WHERE OS = ?1", {text})
        .isValid();
}

// An order's receivables carry its number in FATURA. The insurer's receivable carries the order's code
// instead, as do those of a budget that was closed before its validation. But a code may also be the number
// of another order, or of an invoice that was entered by hand.
Condition receivablesOf(Recordset &order)
{
    // Order 57 with number 3202457 owns the entries under "3202457". Those under "57" are added
    // only if no order has 57 as its number, and only where the description starts with "REF.:".
    // OS has to be filled, which reopen() checks before it comes here.
    const QString code = order.text("CODIGO");
    Condition own = equals("FATURA", order.text("OS"));
    if (!isAnOrdersNumber(order.database(), code))
        own = own || (equals("FATURA", code) && like("DESCRICAO", "REF.:*"));
    return equals("TIPO", "C") && own;
}

} // namespace

void BAIXAESTOQUE(Recordset &order)
{
    moveStock(order, -1);
}

void VOLTAESTOQUE(Recordset &order)
{
    moveStock(order, +1);
}

// The serial is made from the order's code, so closing an order again updates its warranty instead
// of adding a second one.
void GERAGARANTIA(Recordset &order, const OrderProfile &profile)
{
    // What was added behind the car stays.
    static const QRegularExpression carOfClosing("^.*? PLACA:( (?=[A-Z-]*\\d)[A-Z][A-Z0-9-]+)?",
                                                 QRegularExpression::CaseInsensitiveOption);
    // This text must keep the form that the pattern looks for, or the next closing could not
    // replace it. In "GOL PLACA: ABC1234 TROCA" the match ends behind the plate and " TROCA"
    // stays. A word without a digit behind "PLACA:" is not taken for a plate, so it stays too.
    const QString car = order.text("VEICULO") + " PLACA: " + order.text("PLACA");
    const QString serial = "OS" + order.text("CODIGO");
    Recordset warranty(order.database(), "GARANTIAS");
    if (warranty.findFirst(equals("NUMSERIE", serial))) {
        warranty.edit();
        QString notes = warranty.text("OCORRENCIA");
        if (const auto named = carOfClosing.match(notes);
            named.hasMatch()) // the order may have been put right
            warranty.set("OCORRENCIA", notes.replace(0, named.capturedLength(), car));
    } else {
        warranty.addNew();
        warranty.set("CODPECA", "CJ1");
        warranty.set("NOMPECA", "CONJUNTO DE SERVIÇOS DA OS");
        warranty.set("MODPECA", "PEÇAS POSSUEM GARANTIAS ESPECÍFICAS");
        warranty.set("DESPECA", "PEÇAS IMPORTADAS NECESSITAM DE 4ª VIA");
        warranty.set("NUMSERIE", serial);
        warranty.set("OCORRENCIA",
                     profile.namesVehicle ? car : QString("GARANTIA PARA ORDEM DE SERVIÇO GERADA E FECHADA"));
    }
    warranty.set("DE", order.value("ABERTURA"));
    // The warranty runs for one calendar month; a closing on 31 January ends on the last day of
    // February.
    warranty.set("ATE", order.value("FECHAMENTO").toDate().addMonths(1));
    warranty.set("CODCLIENTE", profile.namesCustomerCode ? order.value("CLIENTE") : QVariant(0));
    warranty.set("NOMCLIENTE", order.value("NOMECLIENTE"));
    warranty.update();
}

void writeOrderReceivables(Recordset &order, const OrderBill &bill, const QString &agreement,
                           const OrderProfile &profile)
{
    const QString code = order.text("CODIGO");
    // The insurer's share is one entry due on the closing date. It is filed under the code, so it
    // stays apart from the customer's entries under the number. The bank typed in the insurer's
    // column goes into CHEQUE.
    if (const double rest = bill.totals.owedByInsurer(); rest > 0) {
        const QString bank = bill.hasInsurersColumn() ? bill.plan.back().bank : QString();
        write(order, {"RECEBIMENTO DE SEGURADORA", code, 1, order.value("FECHAMENTO").toDate(), rest, bank},
              agreement, profile);
    }
    const QString number = isBlank(order.text("OS")) ? code : order.text("OS");
    // Every instalment in use must have a value, since it is read without a check; close() passes
    // a bill that has been through complete() and fault(). The insurer's column lies outside
    // inUse(), so it is not posted twice.
    for (int i = 0; i < bill.inUse(); ++i) {
        const OrderInstalment &one = bill.plan[i];
        write(order, {"RECEBIMENTO DE CLIENTES", number, i + 1, one.due, *one.value, one.cheque}, agreement,
              profile);
    }
}

bool hasPaidReceivables(Recordset &order)
{
    // One entry with a payment date is enough, the insurer's included.
    return select(order.database(), "1", "CTASPAGAR", receivablesOf(order) && !isNull("PAGAMENTO")).next();
}

void deleteOrderReceivables(Recordset &order)
{
    // Paid entries match as well, so the caller has to ask hasPaidReceivables() beforehand if they
    // are to be spared.
    const Condition own = receivablesOf(order);
    order.database().execute("DELETE FROM CTASPAGAR WHERE " + own.sql(),
                             own.values(order.database(), "CTASPAGAR"));
}
