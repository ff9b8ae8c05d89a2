#pragma once

#include "login/ui_levelpasswords.h"
#include "platform/windows/window.h"

// New passwords for the levels MAGICA, MANTRA and LORD, always all three. They hold from the next start.
class Form53 : public Window, private Ui::Form53
{
public:
    Form53(BRUMELA &brumela, const Handover &given);

private:
    void save();
    bool CONFERESENHAS();
};
