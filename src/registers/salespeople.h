/*
 * Declares the window over StaffRegister; its constructor does the setting up.
 */
#pragma once

#include "registers/staff.h"
#include "registers/ui_salespeople.h"

// Salespeople and counter attendants.
class Form8 : public StaffRegister, private Ui::Form8
{
public:
    Form8(BRUMELA &brumela, const Handover &given);
};
