/*
 * Turns a row of the parts register PECAS or the services register SERVIÇOS into a PricedItem, so
 * that callers can handle both alike. The look-ups of typed text try several conditions in turn
 * and return the first hit, while those by key or service code search one register. Where nothing
 * matches, the optional comes back empty. The price for an order is worked out later, by price(),
 * from the item's levels and the order's terms.
 */
#include "orders/rules/pricing.h"

#include "common/rules/typedcode.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"

namespace
{

// A level without a price has that of the first.
QList<double> pricesOf(Recordset &row, const QStringList &columns)
{
    // Only a null counts as no price; a stored 0 stays 0. With PRVENDA 100, NV2 null and NV3 80
    // the list is 100, 100, 80.
    QList<double> prices;
    for (const QString &column : columns)
        prices.append(row.value(row.isNull(column) ? columns.first() : column).toDouble());
    return prices;
}

// A retired part is meant only where there is no other.
std::optional<PricedItem> part(Database &general, const Condition &which)
{
    Recordset row(general, "PECAS");
    // IS NOT lets a row with a null ATIVO pass as active, where <> would leave it out.
    if (!row.findFirst(which && Condition::fromSql("ATIVO IS NOT 'N'")) && !row.findFirst(which))
        return {};
    // A CODSER that reads as the number 0 names no service, so linkedService then stays empty.
    const QString service = row.text("CODSER").trimmed();
    return PricedItem{
        .kind = "P",
        .isRetired = row.text("ATIVO") == "N",
        .code = row.text("CODIGO"),
        .factoryCode = row.text("CODFOR"),
        .name = row.text("NOME"),
        .NCM = row.text("NCM"),
        .DESCNCM = row.text("DESCNCM"),
        .CFOP = isBlank(row.text("SIT")) ? usualCFOP : row.text("SIT"),
        .prices = pricesOf(row, {"PRVENDA", "NV2", "NV3"}),
        .cost = row.value("PRCUSTO").toDouble(),
        .commission = row.value("COMISS").toDouble(),
        .rates = {.ICM = row.value("ICM").toDouble(), .IPI = row.value("IPI").toDouble()},
        .linkedService = parseNumber(service) == 0 ? QString() : service,
    };
}

std::optional<PricedItem> service(Database &general, const Condition &which)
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
        .prices = pricesOf(row, {"VALOR", "NIVEL2", "NIVEL3"}),
        .cost = row.value("CUSTO").toDouble(),
        .commission = row.value("COMISS").toDouble(),
        .rates = {.ISS = row.value("ISS").toDouble()},
        .outsourced = row.text("TER"),
    };
}

std::optional<PricedItem> byCode(Database &general, const QString &partColumn, const QString &typed)
{
    // Exact matches in both registers come before either wildcard, so a pattern cannot hide a part
    // whose code was typed in full. partColumn affects the part searches alone; a service is
    // matched by its CODIGO even when a factory code was asked for.
    if (auto found = serviceByCode(general, typed))
        return found;
    if (auto found = part(general, equals(partColumn, typed)))
        return found;
    if (auto found = service(general, like("CODIGO", typed)))
        return found;
    return part(general, like(partColumn, typed));
}

} // namespace

double PricedItem::price(const PriceTerms &terms) const
{
    // Levels count from 1 and the list from 0; a level outside the list gets the first price. A
    // price of 200 with a discount of 10 gives 200 * 0.9 = 180. The list must not be empty,
    // because first() is evaluated even when the level exists.
    const double discount = kind == "S" ? terms.servicesDiscount : terms.partsDiscount;
    return prices.value(terms.level - 1, prices.first()) * (1 - discount / 100);
}

std::optional<PricedItem> itemByCode(Database &general, const QString &typed)
{
    return byCode(general, "CODIGO", typed);
}

std::optional<PricedItem> itemByFactoryCode(Database &general, const QString &typed)
{
    return byCode(general, "CODFOR", typed);
}

std::optional<PricedItem> itemByName(Database &general, const QString &typed)
{
    // A retired part does not end the search. The first one met is kept, and returned only if no
    // later condition finds an active part or a service.
    std::optional<PricedItem> retired;
    for (const Condition &named : spellings("NOME", typed) + QList{like("NOME", typed)}) {
        const auto foundPart = part(general, named);
        if (foundPart && !foundPart->isRetired)
            return foundPart;
        if (auto found = service(general, named))
            return found;
        if (!retired)
            retired = foundPart;
    }
    return retired;
}

std::optional<PricedItem> partByKey(Database &general, qint64 key)
{
    return part(general, equals("IDLINHA", key));
}

std::optional<PricedItem> serviceByKey(Database &general, qint64 key)
{
    return service(general, equals("IDLINHA", key));
}

std::optional<PricedItem> serviceByCode(Database &general, const QString &code)
{
    return service(general, equals("CODIGO", code));
}
