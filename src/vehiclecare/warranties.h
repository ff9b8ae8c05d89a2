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
    void findPart();
    void printCertificate();
    void printAll();
    void printOfCustomer();

    Recordset m_parts;
};
