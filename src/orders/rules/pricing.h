#pragma once

#include <QList>
#include <QString>

#include <optional>

class Database;

// What the order contributes to a price.
struct PriceTerms {
    int level = 1;
    double partsDiscount = 0; // per cent
    double servicesDiscount = 0;
};

// The taxes, in per cent of a line's total.
struct TaxRates {
    double ISS = 0, ICM = 0, IPI = 0;
    bool operator==(const TaxRates &) const = default;
};

// A part or a service as the registers offer it.
struct PricedItem {
    QString kind; // "P" or "S"
    bool isRetired = false;
    QString code, factoryCode, name;
    QString NCM, DESCNCM, CFOP;
    double quantity = 1;  // for a service, its hours
    QList<double> prices; // of the levels 1 to 3
    double cost = 0;
    double commission = 0;
    TaxRates rates;
    QString outsourced;    // a service's TER: "S" when it is outsourced
    QString linkedService; // the code of the service that goes with a part

    double price(const PriceTerms &terms) const;
};

// Look-ups of what a user has typed: what is written exactly so comes before what a wildcard finds.
// By a code, services come before parts; by a name, parts before services.
std::optional<PricedItem> itemByCode(Database &general, const QString &typed);
std::optional<PricedItem> itemByFactoryCode(Database &general, const QString &typed);
std::optional<PricedItem> itemByName(Database &general, const QString &typed);

// The part or service that was picked from a list, and the service that a part names.
std::optional<PricedItem> partByKey(Database &general, qint64 key);
std::optional<PricedItem> serviceByKey(Database &general, qint64 key);
std::optional<PricedItem> serviceByCode(Database &general, const QString &code);

// The CFOP of a line that has none of its own.
inline const QString usualCFOP = "5102";
