#pragma once

#include <QString>

#include <optional>

class Database;

// The hand-off of a closed order to QEX, which prints its receipt. `order` is its CODIGO. Both steps go by
// the stored order, and throw a Refusal for one that can have no receipt.

// The CPF or CNPJ of the order's customer, which may be empty; none when he is not registered.
std::optional<QString> buyerTaxNumber(Database &database, qint64 order);

// What the invoice record of a receipt holds as CODCLI.
enum class InvoiceCustomer { OfTheOrder, Zero };

// Replaces the rows of CUPON by the order's and, the first time, files the invoice "CF" + code: all or
// nothing.
void handOverReceipt(Database &database, qint64 order, const QString &buyer, InvoiceCustomer customer);
