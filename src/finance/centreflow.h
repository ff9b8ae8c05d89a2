#pragma once

#include "finance/ui_centreflow.h"
#include "platform/windows/window.h"

// Asks for a cost centre and a month, and prints its cash flow.
class Form56 : public Window, private Ui::Form56
{
public:
    Form56(BRUMELA &brumela, const Handover &given);

private:
    void print();
};
