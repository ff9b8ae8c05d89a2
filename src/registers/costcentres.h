#pragma once

#include "register.h"
#include "ui_costcentres.h"

// Cost centres: a code that the database gives, and a name.
class Form91 : public Register, protected Ui::Form91
{
public:
    Form91(BRUMELA &brumela, const Handover &given);

protected:
    // What the part lines have different.
    struct Texts {
        QString window, nameLabel, nameColumn;
        Frame frame;
    };
    Form91(BRUMELA &brumela, const Handover &given, Texts texts);
};

// Part lines: the same window over another table.
class Form93 : public Form91
{
public:
    Form93(BRUMELA &brumela, const Handover &given);
};
