#pragma once

#include "mainwindow/ui_help.h"
#include "platform/windows/window.h"

// Short texts on everyday tasks, beside the work.
class Form20 : public Window, private Ui::Form20
{
public:
    Form20(BRUMELA &brumela, const Handover &given);
};
