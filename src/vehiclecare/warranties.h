#pragma once

#include "vehiclecare/coverage.h"
#include "vehiclecare/ui_warranties.h"

// Warranties: those typed here for a part, and the one that the closing of every order adds.
class Form18 : public Coverage, private Ui::Form18
{
public:
    Form18(BRUMELA &brumela, const Handover &given);

protected:
    void GRAVACADASTRO() override;

private:
    void bringDetails(Recordset *part);
    void printCertificate();
    void printAll();
    void printOfCustomer();

    Recordset::Key m_part = 0; // the part in the boxes; 0: none that the register has
};
