#pragma once

#include "platform/windows/register.h"
#include "registers/ui_costcentres.h"

// Cost centres: a code that the database gives, and a name.
class Form91 : public Register, protected Ui::Form91
{
public:
    Form91(BRUMELA &brumela, const Handover &given);

protected:
    // Where the windows of cost centres and of part lines differ.
    struct Profile {
        QString title, table, codeColumn, nameColumn, nameLabel, added, nameMissing;
    };
    Form91(BRUMELA &brumela, const Handover &given, const Profile &profile);
};

// Part lines: the same window over another table.
class Form93 : public Form91
{
public:
    Form93(BRUMELA &brumela, const Handover &given);
};
