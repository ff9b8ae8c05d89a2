#pragma once

#include "platform/windows/register.h"
#include "registers/ui_insurers.h"

// Insurance companies under their SUSEP code.
class Form10 : public Register, private Ui::Form10
{
public:
    Form10(BRUMELA &brumela, const Handover &given);

protected:
    bool mayDelete() override;
};
