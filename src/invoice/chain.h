#pragma once

#include "common/rules/invoicelines.h"

// What one invoice takes of an order.
struct InvoiceSheet {
    InvoiceLines lines;
    int servicesLeftOut = 0; // services that did not fit; no later invoice takes them

    double total() const;
};

// The invoices that the parts and services of an order fill. Each begins at the first part that did not fit
// on the one before, so every part is on exactly one. None for an order without such lines.
QList<InvoiceSheet> chainOf(const InvoiceLines &order);
