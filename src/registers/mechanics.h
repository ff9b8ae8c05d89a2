#pragma once

#include "registers/staff.h"
#include "registers/ui_mechanics.h"

// Mechanics, with their commissions on labour and on parts.
class Form6 : public StaffRegister, private Ui::Form6
{
public:
    Form6(BRUMELA &brumela, const Handover &given);
};
