#pragma once

#include "platform/windows/register.h"
#include "registers/ui_agreements.h"

// Agreements with companies whose vehicles the workshop looks after.
class Form22 : public Register, private Ui::Form22
{
public:
    Form22(BRUMELA &brumela, const Handover &given);
};
