#pragma once

#include "platform/controls/entries.h"

#include <optional>

// The other side of an entry: a supplier or a customer. The two are numbered apart, and an entry does not say
// which it means.
struct Party {
    QString code;
    QString name;
};

// For a drop-down: all suppliers, then all customers. A key is the code, a customer's below zero.
Entries *partyEntries(Database &database, QObject *parent);

// For a receivable the customer with this code, or else the supplier; for other entries only the supplier.
std::optional<Party> partyByCode(Database &database, const QString &kind, const QString &code);
// The party with this name; among namesakes the one with the first of the codes. Customers come first for a
// receivable, suppliers otherwise.
std::optional<Party> partyByName(Database &database, const QString &kind, const QString &name,
                                 const QStringList &codes);
