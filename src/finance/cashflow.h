#pragma once

#include "finance/accountpicker.h"
#include "finance/ui_cashflow.h"
#include "platform/windows/window.h"

// Asks for an account and a month, and prints its cash flow or its cheques, as its mode says.
class Form35 : public Window, private Ui::Form35
{
public:
    Form35(BRUMELA &brumela, const Handover &given);

private:
    AccountPicker account() const;
    void print();
};
