#include "orders/rules/pricing.h"

#include "platform/database/recordset.h"
#include "platform/database/values.h"

namespace
{

// `prices` are the columns of the levels 1 to 3. A level without a price has that of the first.
double priceOf(Recordset &row, const QStringList &prices, int level, double discount)
{
    const QVariant ofLevel = row.value(prices.value(level - 1, prices.first()));
    return (ofLevel.isNull() ? row.value(prices.first()) : ofLevel).toDouble() * (1 - discount / 100);
}

std::optional<PricedItem> part(Database &general, const Condition &which, const PriceTerms &terms)
{
    Recordset row(general, "PECAS");
    if (!row.findFirst(which))
        return {};
    const QString service = row.text("CODSER").trimmed();
    return PricedItem{
        .kind = "P",
        .code = row.text("CODIGO"),
        .factoryCode = row.text("CODFOR"),
        .name = row.text("NOME"),
        .NCM = row.text("NCM"),
        .DESCNCM = row.text("DESCNCM"),
        .CFOP = isBlank(row.text("SIT")) ? usualCFOP : row.text("SIT"),
        .price = priceOf(row, {"PRVENDA", "NV2", "NV3"}, terms.level, terms.partsDiscount),
        .cost = row.value("PRCUSTO").toDouble(),
        .commission = row.value("COMISS").toDouble(),
        .rates = {.ICM = row.value("ICM").toDouble(), .IPI = row.value("IPI").toDouble()},
        .linkedService = parseNumber(service) == 0 ? QString() : service,
        .stock = row.value("ESTOQUE").toDouble(),
    };
}

std::optional<PricedItem> service(Database &general, const Condition &which, const PriceTerms &terms)
{
    Recordset row(general, "SERVIÇOS");
    if (!row.findFirst(which))
        return {};
    const double hours = row.value("HORAS").toDouble();
    return PricedItem{
        .kind = "S",
        .code = row.text("CODIGO"),
        .name = row.text("NOME"),
        .NCM = row.text("NCS"),
        .DESCNCM = row.text("DESCNCS"),
        .CFOP = usualCFOP,
        .quantity = hours == 0 ? 1 : hours, // the registers need no hours
        .price = priceOf(row, {"VALOR", "NIVEL2", "NIVEL3"}, terms.level, terms.servicesDiscount),
        .cost = row.value("CUSTO").toDouble(),
        .commission = row.value("COMISS").toDouble(),
        .rates = {.ISS = row.value("ISS").toDouble()},
        .outsourced = row.text("TER"),
    };
}

std::optional<PricedItem> byCode(Database &general, const QString &partColumn, const QString &typed,
                                 const PriceTerms &terms)
{
    if (auto found = serviceByCode(general, typed, terms))
        return found;
    if (auto found = part(general, equals(partColumn, typed), terms))
        return found;
    if (auto found = service(general, like("CODIGO", typed), terms))
        return found;
    return part(general, like(partColumn, typed), terms);
}

} // namespace

std::optional<PricedItem> itemByCode(Database &general, const QString &typed, const PriceTerms &terms)
{
    return byCode(general, "CODIGO", typed, terms);
}

std::optional<PricedItem> itemByFactoryCode(Database &general, const QString &typed, const PriceTerms &terms)
{
    return byCode(general, "CODFOR", typed, terms);
}

std::optional<PricedItem> itemByName(Database &general, const QString &typed, const PriceTerms &terms)
{
    for (const Condition &named : {sameName("NOME", typed), like("NOME", typed)}) {
        if (auto found = part(general, named, terms))
            return found;
        if (auto found = service(general, named, terms))
            return found;
    }
    return {};
}

std::optional<PricedItem> partByKey(Database &general, qint64 key, const PriceTerms &terms)
{
    return part(general, equals("IDLINHA", key), terms);
}

std::optional<PricedItem> serviceByKey(Database &general, qint64 key, const PriceTerms &terms)
{
    return service(general, equals("IDLINHA", key), terms);
}

std::optional<PricedItem> serviceByCode(Database &general, const QString &code, const PriceTerms &terms)
{
    return service(general, equals("CODIGO", code), terms);
}
