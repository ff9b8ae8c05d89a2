#pragma once

#include "periods/ui_monthdialog.h"
#include "platform/windows/window.h"

// Asks for a month and prints the report that its mode stands for.
class Form23 : public Window, private Ui::Form23
{
public:
    Form23(BRUMELA &brumela, const Handover &given);

private:
    void print();
};
