#pragma once

#include <QList>
#include <QVariant>

class Database;
class Recordset;

// How many parts and how many services of an order fit into one row of NF.
constexpr int invoiceParts = 22;
constexpr int invoiceServices = 5;

// The default values are what an unused line of an invoice holds.
struct InvoiceLine {
    QString TIPO;
    QVariant CODDESC, DESCRICAO = QString(""), QTD = 0, VLRUNI = 0, VLRTOT = 0, SIT, MEDI;
};
using InvoiceLines = QList<InvoiceLine>;

// The lines of an order, by its CODIGO, but for the excluded ones.
InvoiceLines invoiceLinesOf(Database &database, qint64 order);
// Fills every line of the invoice being added, with the first parts and services that fit.
void writeInvoiceLines(Recordset &invoice, const InvoiceLines &lines);
