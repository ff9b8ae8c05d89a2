/*
 * Builds the four sets of rules by which the order windows differ. Each builder starts from the
 * defaults of OrderProfile or from a related builder and overwrites what differs. A change to a
 * shared builder therefore reaches those based on it: plainOrders() feeds quickOrders() and
 * archivedOrders(), and quickOrders() feeds counterSales(). The functions at the end build each
 * profile once, on the first call, and then hand out the same constant object.
 */
#include "orders/rules/profile.h"

namespace
{

QStringList plainPaymentForms()
{
    return {"BOLETO BANCÁRIO", "C.CRÉDITO", "C.DÉBITO", "CADERNETA",
            "CARNET",          "CHEQUES",   "CORTESIA", "DINHEIRO"};
}

OrderProfile serviceOrders()
{
    OrderProfile profile;
    profile.paymentForms = plainPaymentForms();
    profile.paymentForms +=
        {"DINHEIRO + C.CRÉDITO", "DINHEIRO + C.DÉBITO", "DINHEIRO + CHEQUES", "TRANSF.BANCÁRIA"};
    return profile;
}

// What quick orders, counter sales and the archive have in common.
OrderProfile plainOrders()
{
    OrderProfile profile;
    profile.fiscalLines = false;
    profile.paymentForms = plainPaymentForms();
    profile.looksUpRate = false;
    profile.firstAsShare = true;
    return profile;
}

OrderProfile quickOrders()
{
    OrderProfile profile = plainOrders();
    profile.writeFailed.clear();
    profile.numbersAtCreation = true;
    // This assignment replaces the whole map, so it has to stand before the loops that add the
    // vehicle flags and the blank texts.
    profile.fixedValues = {{"TIPO", "VENDA OS"}, {"CHECK", 0}, {"DESCP", 0}, {"DESCS", 0}};
    for (const QString &flag : vehicleEquipment)
        profile.fixedValues[flag] = "N";
    for (const QString &text :
         QStringList{"MOTORISTA", "PRISMA", "CONVENIO", "KM", "ANOMOD", "QUEIXA2", "CHASSIS", "COR"})
        profile.fixedValues[text] = " ";
    profile.staff = "VENDEDOR";
    profile.staffUnknown = "VENDEDOR NÃO ENCONTRADO";
    profile.checksCustomers = false;
    profile.proposesDates = true;
    // Without a table to search, VehicleHeader::lastOrder() finds nothing, so a typed plate brings
    // no car or customer from earlier orders.
    profile.plateTables = {};
    profile.returnsToOwnOrder = true;
    profile.tellsOfOpenSale = true;
    profile.lineMechanic = OrderProfile::Mechanic::ForServices;
    profile.lineMechanicUnknown = "MONTADOR NÃO ENCONTRADO";
    profile.filtersItemNames = false;
    profile.discountsPrices = false;
    profile.warnsOfStock = false;
    profile.addsTypedCost = true;
    profile.recostsChanges = true;
    profile.keepsExcludedLines = false;
    profile.lineGone = "ITEM JÁ EXCLUÍDO! MOVIMENT ATRAVÉS DAS SETAS PARA UM PRÓXIMO ITEM.";
    profile.needsPaymentForm = false;
    profile.costCentre = 8;
    profile.namesVehicle = false;
    profile.namesCustomerCode = false;
    profile.announcesWarranty = false;
    return profile;
}

OrderProfile counterSales()
{
    OrderProfile profile = quickOrders();
    // Inserting a map replaces the values of keys that are already there: TIPO changes from "VENDA
    // OS" to counterSaleKind, while CHECK, the discounts and the "N" flags of quick orders stay.
    profile.fixedValues.insert(
        {{"TIPO", counterSaleKind}, {"VEICULO", " "}, {"PLACA", " "}, {"CUSMAO", 0}, {"CUSPECAS", 0}});
    profile.lineMechanic = OrderProfile::Mechanic::None;
    profile.costsOfCounterSales = false;
    profile.reopens = false;
    return profile;
}

OrderProfile archivedOrders()
{
    OrderProfile profile = plainOrders();
    profile.orders = "OSM";
    profile.lines = "ITEMOSM";
    profile.archived = true;
    // Plates are looked up in the archive alone, where the default would search the working orders
    // too.
    profile.plateTables = {"OSM"};
    profile.reopens = false;
    return profile;
}

} // namespace

const OrderProfile &serviceOrderProfile()
{
    static const OrderProfile profile = serviceOrders();
    return profile;
}

const OrderProfile &quickOrderProfile()
{
    static const OrderProfile profile = quickOrders();
    return profile;
}

const OrderProfile &counterSaleProfile()
{
    static const OrderProfile profile = counterSales();
    return profile;
}

const OrderProfile &archivedOrderProfile()
{
    static const OrderProfile profile = archivedOrders();
    return profile;
}
