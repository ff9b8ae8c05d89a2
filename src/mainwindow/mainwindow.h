#pragma once

#include "window.h"

// The hub: menus and toolbar from which every other window is opened.
class Form2 : public Window
{
public:
    explicit Form2(BRUMELA &brumela, const Handover &given = {});
};
