#pragma once

#include <QString>

#include <optional>

class Database;

// Where a postal code (CEP) is.
struct PostalAddress {
    QString street;
    QString city;
    QString district;
};

// Throws when the table of a state is missing.
void checkStateTables(Database &postalCodes);

// The state of a complete postal code; empty when it belongs to none.
QString stateOfPostalCode(const QString &code);

// The address as it is written on papers, in capitals. Parts that the database doesn't know are empty.
std::optional<PostalAddress> findPostalCode(Database &postalCodes, const QString &code);
