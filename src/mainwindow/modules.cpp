#include "mainwindow/modules.h"

#include "archive/archiving.h"
#include "archive/viewer.h"
#include "finance/accounts.h"
#include "finance/breakeven.h"
#include "finance/cashflow.h"
#include "finance/centreflow.h"
#include "finance/ledger.h"
#include "fiscal/documents.h"
#include "inspections/jobs.h"
#include "invoice/invoices.h"
#include "login/levelpasswords.h"
#include "login/users.h"
#include "login/workshop.h"
#include "mainwindow/help.h"
#include "orders/serviceorders.h"
#include "parts/attachments.h"
#include "parts/parts.h"
#include "parts/readjustment.h"
#include "parts/withdrawal.h"
#include "periods/monthdialog.h"
#include "periods/perioddialog.h"
#include "purchasing/quotations.h"
#include "purchasing/requisitions.h"
#include "quickorders/salewindow.h"
#include "registers/agreements.h"
#include "registers/cardinterest.h"
#include "registers/costcentres.h"
#include "registers/customers.h"
#include "registers/insurers.h"
#include "registers/marketing.h"
#include "registers/mechanics.h"
#include "registers/salespeople.h"
#include "registers/services.h"
#include "registers/suppliers.h"
#include "vehiclecare/checklist.h"
#include "vehiclecare/contracts.h"
#include "vehiclecare/maintenanceplan.h"
#include "vehiclecare/schedule.h"
#include "vehiclecare/warranties.h"

namespace
{

template <class Form> Window *make(BRUMELA &brumela, const Handover &given)
{
    return new Form(brumela, given);
}

} // namespace

Modules allModules()
{
    return {
        {"Form3", make<Form3>},   // services
        {"Form4", make<Form4>},   // customers
        {"Form5", make<Form5>},   // suppliers and creditors
        {"Form6", make<Form6>},   // mechanics
        {"Form8", make<Form8>},   // salespeople
        {"Form7", make<Form7>},   // paper invoices
        {"Form9", make<Form9>},   // parts
        {"Form10", make<Form10>}, // insurers
        {"Form12", make<Form12>}, // bank and cash accounts
        {"Form13", make<Form13>}, // ledger
        {"Form14", make<Form14>}, // insurance inspections
        {"Form18", make<Form18>}, // warranties
        {"Form19", make<Form19>}, // contracts
        {"Form17", make<Form17>}, // requisitions
        {"Form11", make<Form11>}, // budgets and service orders
        {"Form20", make<Form20>}, // help
        {"Form21", make<Form21>}, // marketing
        {"Form22", make<Form22>}, // agreements
        {"Form23", make<Form23>}, // reports of a month
        {"Form24", make<Form24>}, // maintenance plan of an order's vehicle
        {"Form25", make<Form25>}, // check list
        {"Form29", make<Form29>}, // reports of a period
        {"Form33", make<Form33>}, // maintenance plans
        {"Form34", make<Form34>}, // schedule
        {"Form31", make<Form31>}, // quotations
        {"Form26", make<Form26>}, // price readjustment
        {"Form28", make<Form28>}, // attached files
        {"Form32", make<Form32>}, // withdrawal from stock
        {"Form35", make<Form35>}, // cash flow and cheques of an account
        {"Form36", make<Form36>}, // break-even point
        {"Form37", make<Form37>}, // card interest
        {"Form38", make<Form38>}, // prints and cancels electronic documents
        {"Form42", make<Form42>}, // workshop's record
        {"Form53", make<Form53>}, // level passwords
        {"Form61", make<Form61>}, // archive
        {"Form62", make<Form62>}, // archiving
        {"Form56", make<Form56>}, // cash flow of a cost centre
        {"Form81", make<Form81>}, // counter sales
        {"Form82", make<Form82>}, // quick orders
        {"Form91", make<Form91>}, // cost centres
        {"Form93", make<Form93>}, // part lines
        {"Form95", make<Form95>}, // users
    };
}
