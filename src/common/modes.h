#pragma once

// The values of Handover::MODO: the variant of a window that its opener wants. A number means something only
// to the window that gets it.
namespace Mode
{

// Order windows.
constexpr int budgets = 1;
constexpr int serviceOrders = 2; // Form11 saves only the orders of registered customers

constexpr int fromMainWindow = 691; // only then does Form14 print a job

// Form15 and Form16 after the save that closes their job. No other sheet changes a closed job.
constexpr int sheetOfJobJustClosed = 4;

// A register that opens on a given row.
constexpr int partOfOrder = 14;       // Form9 shows CODPECA
constexpr int ofRequisition = 17;     // Form9 shows CODPECA, Form5 shows CODFORN
constexpr int customerOfOrder = 555;  // Form4 shows CODSEL
constexpr int checkListOfOrder = 338; // Form25 shows CODSEL

// Form4 and Form5 hand back the customer or supplier that is added.
constexpr int newCustomerForOrder = 333;
constexpr int newCustomerForLedger = 334;
constexpr int newSupplierForLedger = 335;

// Form28: whether CODANEXO is the code of a part or of an order.
constexpr int filesOfPart = 1;
constexpr int filesOfOrder = 2;

// What Form38 asks of the fiscal monitor.
constexpr int printNfe = 5;
constexpr int printCfe = 6;
constexpr int cancelNfe = 14;

// A month of one account (Form35) or cost centre (Form56).
constexpr int flowOfAccount = 45;
constexpr int chequesOfAccount = 1414;
constexpr int flowOfCentre = 455;

} // namespace Mode

// The modes of Form23, the reports of a month.
namespace OfMonth
{

constexpr int attendances = 34; // of the mechanic or salesperson CODMECREL
constexpr int itemsSold = 341;
constexpr int invoices = 343;
constexpr int counterSales = 344;
constexpr int inspections = 345;
constexpr int requisitions = 346;

} // namespace OfMonth

// The modes of Form29, the reports of a period.
namespace OfPeriod
{

constexpr int toPay = 23;
constexpr int paid = 40;
constexpr int toReceive = 272;
constexpr int received = 401;
constexpr int entriesOfCreditor = 1514; // this mode and the next take the code in CODCREDREL
constexpr int entriesOfCustomer = 1515;
constexpr int pendingByPaymentForm = 1414;
constexpr int interestByPaymentForm = 299;
constexpr int salesByPaymentForm = 3421;
constexpr int maintenanceDue = 34;
constexpr int curveOfParts = 100;
constexpr int curveOfServices = 101;
constexpr int itemsSold = 341;
constexpr int closedOrders = 342;
constexpr int commissionsByItem = 346;
constexpr int commissions = 347;
constexpr int counterSales = 348;
constexpr int stateExport = 500; // prints nothing

} // namespace OfPeriod
