/*
 * Deals the lines of an order out to invoices in one pass, counting the parts and services on the
 * last one.
 */
#include "invoice/chain.h"

#include "platform/database/values.h"

double InvoiceSheet::total() const
{
    double sum = 0;
    for (const InvoiceLine &line : lines)
        sum += inCents(line.VLRTOT.toDouble()); // as the paper shows it
    return inCents(sum);
}

QList<InvoiceSheet> chainOf(const InvoiceLines &order)
{
    QList<InvoiceSheet> chain;
    int NPECNF = 0, NSERVNF = 0; // on the last invoice so far
    for (const InvoiceLine &line : order) {
        const bool isPart = line.TIPO == "P";
        if (!isPart && line.TIPO != "S")
            continue;
        // Only a part can open a further invoice; a service met when the parts are full still goes
        // to the current one.
        if (chain.isEmpty() || (isPart && NPECNF == invoiceParts)) {
            chain.emplaceBack();
            NPECNF = NSERVNF = 0;
        }
        ++(isPart ? NPECNF : NSERVNF);
        if (isPart || NSERVNF <= invoiceServices)
            chain.last().lines.append(line);
        else
            ++chain.last().servicesLeftOut;
    }
    return chain;
}
