#pragma once

// The values of Handover::MODO by which a window asks one of another folder for a row.
namespace Mode
{

constexpr int partOfOrder = 14;       // Form9 shows CODPECA
constexpr int ofRequisition = 17;     // Form9 shows CODPECA, Form5 shows CODFORN
constexpr int customerOfOrder = 555;  // Form4 shows CODSEL
constexpr int checkListOfOrder = 338; // Form25 shows CODSEL

// Form4 and Form5 hand back whoever is added.
constexpr int newCustomerForOrder = 333;
constexpr int newCustomerForLedger = 334;
constexpr int newSupplierForLedger = 335;

// Whose code CODANEXO is, for Form28.
constexpr int filesOfPart = 1;
constexpr int filesOfOrder = 2;

} // namespace Mode
