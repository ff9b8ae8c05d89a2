#pragma once

#include "archive/ui_archiving.h"
#include "platform/windows/window.h"

// Moves the orders that were closed in one month into the archive.
class Form62 : public Window, private Ui::Form62
{
public:
    Form62(BRUMELA &brumela, const Handover &given);

private:
    void archive();
};
