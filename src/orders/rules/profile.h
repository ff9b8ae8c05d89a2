#pragma once

#include <QStringList>
#include <QVariantMap>

// Four windows work on orders by one set of rules. This is where they differ; the values written here are
// those of the order screen.
struct OrderProfile {
    QString orders = "OS";
    QString lines = "ITEMOS";
    bool archived = false; // read only; the costs are shown to all but MANTRA and LORD
    QString writeFailed = "PREENCHIMENTO INCORRETO! VERIFIQUE!"; // empty: the registers' message

    // Header.
    bool numbersAtCreation = false; // else a budget gets its number when it is validated
    QVariantMap fixedValues;        // of a new row, for the columns that the window has no box for
    QString staff = "MECANICO";     // the table of whoever stands in CODMEC
    QString staffUnknown = "MECÂNICO NÃO ENCONTRADO";
    bool checksCustomers = true; // refuses blocked ones
    bool proposesDates = false;  // today as the opening date, and then as the closing date
    QStringList plateTables = {"OS", "OSM"};
    bool returnsToOwnOrder = false; // "Último" on an empty screen: the order last sold in this window
    bool tellsOfOpenSale = false;   // warns when an order with lines is saved without being closed

    // Lines.
    enum class Mechanic { Required, ForServices, None };
    Mechanic lineMechanic = Mechanic::Required;
    QString lineMechanicUnknown = "MECÂNICO NÃO ENCONTRADO";
    bool filtersItemNames = true; // the name box takes only the keys that the registers take
    bool discountsPrices = true;  // by the order's DESCP and DESCS
    bool warnsOfStock = true;
    bool fiscalLines = true;         // NCM, CFOP, approximate taxes, and the offer of a part's service
    bool addsTypedCost = false;      // else a new part's or service's cost follows from its quantity
    bool recostsChanges = false;     // else a changed line keeps the cost as it is shown
    bool keepsExcludedLines = true;  // as TIPO "X"
    bool costsOfCounterSales = true; // else the costs of a "VENDA BALCÃO" are 0
    QString lineGone = "ITEM JÁ EXCLUÍDO! MOVIMENTE ATRAVÉS DAS SETAS PARA UM PRÓXIMO ITEM.";

    // Payment.
    QStringList paymentForms;
    bool needsPaymentForm = true; // before an order can be closed
    bool looksUpRate = true;
    // False: the first instalment is typed as an amount, with the balance beside it. True: it is typed in per
    // cent, with the value of each later instalment beside it.
    bool firstAsShare = false;

    // Closing.
    int costCentre = 0;            // of the receivables; 0: the centre named like the order's agreement
    bool namesVehicle = true;      // in receivables and warranty
    bool namesCustomerCode = true; // in warranty and invoice record; else 0
    bool announcesWarranty = true;
    bool reopens = true;
};

const OrderProfile &serviceOrderProfile();  // Form11
const OrderProfile &quickOrderProfile();    // Form82
const OrderProfile &counterSaleProfile();   // Form81
const OrderProfile &archivedOrderProfile(); // Form61

// The TIPO of a sale over the counter.
inline const QString counterSaleKind = "VENDA BALCÃO";

// The flags of an order's vehicle, in the order in which a maintenance plan takes them.
inline const QStringList vehicleEquipment = {"AR",  "Dir", "VIDROS", "Abs", "CAMBIO", "PORTAS",
                                             "GAS", "ALC", "GASO",   "DIE", "FLEX"};
