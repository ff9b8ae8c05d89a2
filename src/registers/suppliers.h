#pragma once

#include "platform/windows/register.h"
#include "registers/ui_suppliers.h"

// Suppliers and everybody else whom the workshop pays. The window hands back the supplier added last; opened
// from a requisition, it shows the supplier in CODFORN.
class Form5 : public Register, private Ui::Form5
{
public:
    Form5(BRUMELA &brumela, const Handover &given);

protected:
    void stored(bool change) override;

private:
    void showGivenSupplier();
    void printPurchases();
    void printSuppliers();
};
