/*
 * Reads the receipt waiting in CUPON into a Coupon, with the workshop's details from REGISTRO and
 * the present time. Each row gives an item, while buyer and payment are taken from the first row
 * alone. A bad amount or an empty table ends in a Refusal, so no partial Coupon is returned.
 */
#include "qex/coupon.h"

#include "platform/database/database.h"
#include "platform/database/values.h"

namespace
{

double amount(const QString &text)
{
    const std::optional<double> number = parseNumber(text);
    if (!number)
        throw Refusal("O CUPOM TEM UM VALOR INCORRETO! GERE-O DE NOVO NA TELA DA OS.");
    return *number;
}

QStringList workshopOf(Database &database)
{
    // An empty CNPJ becomes null, and joining text to null gives null, so the last column is blank
    // and removeIf drops it, label included.
    Query row(database,
              "SELECT NOME, ENDERECO, NUMERO, CIDADE, UF, 'CNPJ ' || nullif(CNPJ, '') FROM REGISTRO");
    if (!row.next())
        return {};
    QStringList lines = {row.text(0), (row.text(1) + ' ' + row.text(2)).trimmed(),
                         (row.text(3) + ' ' + row.text(4)).trimmed(), row.text(5)};
    lines.removeIf(isBlank);
    return lines;
}

} // namespace

Coupon readCoupon(Database &database)
{
    Coupon coupon{.head = {.workshop = workshopOf(database), .time = QDateTime::currentDateTime()}};
    // One query, so that no other desk refills the table between two of its rows.
    Query row(database,
              "SELECT txtCodigo, txtDescricao, txtQtde, txtValorUnitario, CPF, AcrescimoDesconto, "
              "ValorAcrescimoDesconto, FormaPagamento, ValorPago, Mensagem FROM CUPON ORDER BY IDLINHA");
    while (row.next()) {
        if (coupon.items.isEmpty()) {
            coupon.head.buyer = row.text(4);
            // With D an amount of 10 becomes -10; with anything else it stays a surcharge.
            coupon.payment = {amount(row.text(6)) * (row.text(5) == "D" ? -1 : 1), row.text(7),
                              amount(row.text(8)), row.text(9)};
        }
        coupon.items.append({row.text(0), row.text(1), int(row.whole(2)), amount(row.text(3))});
    }
    if (coupon.items.isEmpty())
        throw Refusal("NÃO HÁ CUPOM PARA IMPRIMIR! GERE-O PRIMEIRO NA TELA DA OS.");
    return coupon;
}
