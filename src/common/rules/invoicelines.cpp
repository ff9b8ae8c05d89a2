/*
 * Reads an order's lines in ITEM order and spreads them over the numbered columns of one invoice
 * row, parts (P) and services (S) in separate series. Both writers go through ofKind, so every
 * numbered column gets a value, and lines beyond the limit are dropped without a message. Saving
 * the row is left to the caller.
 */
#include "common/rules/invoicelines.h"

#include "platform/database/recordset.h"

namespace
{

// CODDESC, SIT and MEDI are null in an unused line and may be null in ITEMOS; the invoice gets an
// empty text instead.
QVariant orEmpty(const QVariant &text)
{
    return text.isNull() ? QVariant(QString("")) : text;
}

// Exactly `count` lines: the first ones of a kind, filled up with unused lines.
InvoiceLines ofKind(InvoiceLines lines, const QString &kind, int count)
{
    // Works on its own copy, so the caller's list keeps both kinds. With 22 places, 3 parts are
    // followed by 19 default lines, and of 25 parts the last 3 are cut.
    lines.removeIf([&](const InvoiceLine &line) { return line.TIPO != kind; });
    lines.resize(count);
    return lines;
}

void LEITENSNF(Recordset &invoice, const InvoiceLines &lines)
{
    int place = 0;
    for (const InvoiceLine &line : ofKind(lines, "P", invoiceParts)) {
        const QString n = QString::number(++place);
        invoice.set("PEC" + n, orEmpty(line.CODDESC));
        invoice.set("NOME" + n, line.DESCRICAO);
        invoice.set("QTD" + n, line.QTD);
        invoice.set("VALORU" + n, line.VLRUNI);
        invoice.set("VALORT" + n, line.VLRTOT);
        invoice.set("SIT" + n, orEmpty(line.SIT));
        invoice.set("MEDI" + n, orEmpty(line.MEDI));
    }
}

void LESERVNF(Recordset &invoice, const InvoiceLines &lines)
{
    int place = 0;
    for (const InvoiceLine &line : ofKind(lines, "S", invoiceServices)) {
        const QString n = QString::number(++place);
        invoice.set("NOMS" + n, line.DESCRICAO);
        invoice.set("QTS" + n, line.QTD);
        invoice.set("VALORUS" + n, line.VLRUNI);
        invoice.set("VALORTS" + n, line.VLRTOT);
    }
}

} // namespace

InvoiceLines invoiceLinesOf(Database &database, qint64 order)
{
    InvoiceLines lines;
    // The columns stand in the order of InvoiceLine's members, which are filled by position below.
    Query rows = select(database, "TIPO, CODDESC, DESCRICAO, QTD, VLRUNI, VLRTOT, SIT, MEDI", "ITEMOS",
                        equals("CODIGO", order) && differs("TIPO", "X"), "ORDER BY ITEM");
    while (rows.next())
        lines.append({rows.text(0), rows.value(1), rows.value(2), rows.value(3), rows.value(4), rows.value(5),
                      rows.value(6), rows.value(7)});
    return lines;
}

void writeInvoiceLines(Recordset &invoice, const InvoiceLines &lines)
{
    LEITENSNF(invoice, lines);
    LESERVNF(invoice, lines);
}
