/*
 * Turns a closed order into the rows of CUPON and an invoice record in NF. handOverReceipt() does
 * both inside one transaction: it reads the stored order and its lines, lets fillReceipt() replace
 * the rows and then GRAVANF() file the invoice. buyerTaxNumber() serves the step before, when the
 * buyer's number is still to be settled. Both entry points go through closedOrder(), which refuses
 * an order that is still open.
 */
#include "fiscal/receipt.h"

#include "common/rules/invoicelines.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"

#include <cmath>
#include <limits>

namespace
{

// One row as the receipt counts it: a whole quantity, or null when the line has none, and a price
// rounded by inCents().
struct Sale {
    QVariant quantity;
    double price;
};

Recordset closedOrder(Database &database, qint64 code)
{
    Recordset order(database, "OS");
    // An order that cannot be found and one without FECHAMENTO get the same refusal.
    if (!order.moveTo(code) || order.isNull("FECHAMENTO"))
        throw Refusal("OS NÃO FECHADA!", "ATENÇÃO");
    return order;
}

// A receipt counts whole pieces only, so an hour and a half is sold as one piece at the line's total. So
// is work that has a total and no price.
Sale saleOf(const InvoiceLine &line)
{
    // Only a missing price is refused. A price of 0 passes, and the line's total may stand in for
    // it below.
    if (line.VLRUNI.isNull())
        throw Refusal("VALOR UNITÁRIO DE PEÇA INCORRETO!!", "VERIFIQUE");
    const double quantity = line.QTD.toDouble();
    const double price = line.VLRUNI.toDouble();
    const bool onlyTotal = price == 0 && line.VLRTOT.toDouble() != 0;
    // QTD 1.5 at 80.00 without a stored total becomes 1 at 120.00, and price 0 with total 50.00
    // becomes 1 at 50.00. QTD 3 at 10.00 stays as it is. A quantity beyond 32767 either way also
    // goes as one piece.
    if (onlyTotal || quantity != std::trunc(quantity) ||
        std::fabs(quantity) > std::numeric_limits<qint16>::max())
        return {1, inCents(line.VLRTOT.isNull() ? quantity * price : line.VLRTOT.toDouble())};
    // A missing quantity stays null in the row instead of turning into 0; in the sum of
    // fillReceipt() it counts as 0.
    return {line.QTD.isNull() ? QVariant() : QVariant(int(quantity)), inCents(price)};
}

QVariant cut(const QVariant &text, int length)
{
    return text.isNull() ? text : QVariant(text.toString().left(length));
}

void fillReceipt(Recordset &order, const InvoiceLines &lines, const QString &buyer)
{
    // Extras, discount and roundings: whatever lies between the lines and what the customer pays.
    const double total = inCents(order.value("TOTAL").toDouble());
    // What is left of the total after the lines. A total of 100.00 with lines of 2 at 30.00 and 1
    // at 45.00 goes to 40.00 and then to -5.00. Rounding at each step keeps tiny binary fractions
    // from spoiling the later test for 0. The sum must be finished before the first row is
    // written, as each row carries the whole rest.
    double rest = total;
    for (const InvoiceLine &line : lines) {
        const Sale sale = saleOf(line);
        rest = inCents(rest - sale.quantity.toInt() * sale.price);
    }

    // The rows of whatever order came before go too, so that CUPON holds a single receipt.
    order.database().execute("DELETE FROM CUPON");
    Recordset row(order.database(), "CUPON");
    for (const InvoiceLine &line : lines) {
        const Sale sale = saleOf(line);
        row.addNew();
        row.set("CPF", buyer);
        row.set("txtCodigo", cut(line.CODDESC, 13));
        row.set("txtDescricao", cut(line.DESCRICAO, 29));
        row.set("txtAliquota", "1800");
        row.set("TipoQuantidade", "I");
        row.set("txtQtde", sale.quantity);
        row.set("CasasDecimais", 2);
        row.set("txtValorUnitario", paperText(sale.price));
        row.set("TipoDesconto", "%");
        row.set("txtDesconto", "0000");
        row.set("FormaPagamento", order.isNull("FORMA") ? QString("") : order.text("FORMA"));
        // The direction stands here and the amount below has no sign: a rest of -5.00 is written
        // as "D" with 5.00, and a rest of 0 as "A" with "0000".
        row.set("AcrescimoDesconto", rest < 0 ? "D" : "A");
        row.set("TipoAcrescimoDesconto", "$");
        row.set("ValorAcrescimoDesconto", rest == 0 ? QString("0000") : groupedText(std::fabs(rest)));
        row.set("ValorPago", groupedText(total));
        row.set("Mensagem", "Obrigado, volte sempre!");
        row.update();
    }
}

// Once for each order: a second receipt leaves the record of the first as it is.
void GRAVANF(Recordset &order, const InvoiceLines &lines, InvoiceCustomer customer)
{
    // Order 1234 gives "CF1234". This number is also how a repeated hand-over recognises that the
    // invoice is already filed.
    const QString number = "CF" + QString::number(order.key());
    Recordset invoice(order.database(), "NF");
    if (invoice.findFirst(equals("NUMERO", number)))
        return;
    invoice.addNew();
    invoice.set("NUMERO", number);
    invoice.set("NATUREZA", "VENDA");
    invoice.set("CFOP", "0");
    if (!isBlank(order.text("NOMECLIENTE")))
        invoice.set("NOMCLI", order.text("NOMECLIENTE"));
    // Zero writes "0" whatever the order says. Otherwise the order's customer is written, and
    // CODCLI is left unset when that is 0 or missing.
    if (customer == InvoiceCustomer::Zero)
        invoice.set("CODCLI", "0");
    else if (order.value("CLIENTE").toLongLong() != 0)
        invoice.set("CODCLI", order.text("CLIENTE"));
    invoice.set("CONTA", "1");
    invoice.set("PLACA", "AC");
    invoice.set("ESPECIE", "AVULSO");
    invoice.set("PESO", "0");
    invoice.set("QTD", "1");
    invoice.set("TXA", "CUPOM FISCAL");
    for (const QString &column :
         QStringList{"VALORFRETE", "VALORSEGURO", "VALOROUTRAS", "BASEICM", "VALORIPI", "VALORICM"})
        invoice.set(column, 0);
    invoice.set("VALORTOTAL", order.value("TOTAL").toDouble());
    invoice.set("EMISSAO", order.text("FECHAMENTO"));
    invoice.set("VENCTO", order.text("FECHAMENTO"));
    if (!isBlank(order.text("OS")))
        invoice.set("OS", order.text("OS"));
    writeInvoiceLines(invoice, lines);
    invoice.update();
}

} // namespace

std::optional<QString> buyerTaxNumber(Database &database, qint64 order)
{
    const qint64 code = closedOrder(database, order).value("CLIENTE").toLongLong();
    Recordset customer(database, "CLIENTES");
    if (!customer.moveTo(code))
        return std::nullopt;
    return customer.text("CPF");
}

void handOverReceipt(Database &database, qint64 order, const QString &buyer, InvoiceCustomer customer)
{
    // Opened before the order is read; a Refusal from any step below leaves before commit(), and
    // then neither CUPON nor NF is changed.
    Transaction transaction(database);
    Recordset stored = closedOrder(database, order);
    const InvoiceLines lines = invoiceLinesOf(database, order);
    if (lines.isEmpty())
        throw Refusal("NÃO HÁ ÍTENS NESTA OS!", "ATENÇÃO");
    fillReceipt(stored, lines, buyer);
    GRAVANF(stored, lines, customer);
    transaction.commit();
}
