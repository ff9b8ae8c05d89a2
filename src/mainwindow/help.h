#pragma once

#include "mainwindow/ui_help.h"
#include "platform/windows/window.h"

// The help window: short texts on everyday tasks. The main window stays usable beside it.
class Form20 : public Window, private Ui::Form20
{
public:
    Form20(BRUMELA &brumela, const Handover &given);
};
