#pragma once

#include "platform/windows/register.h"
#include "registers/ui_cardinterest.h"

// What card payments cost: for each payment form the rate for one to ten instalments.
class Form37 : public Register, private Ui::Form37
{
public:
    Form37(BRUMELA &brumela, const Handover &given);

protected:
    bool VALIDACADASTRO() override;
};
