#pragma once

#include "login/ui_workshop.h"
#include "platform/database/recordset.h"
#include "platform/windows/window.h"

// The workshop's own record: name, address, fiscal identity, last invoice, signature of its SAT receipts.
class Form42 : public Window, private Ui::Form42
{
public:
    Form42(BRUMELA &brumela, const Handover &given);

    void CARRIER(); // fills the city list with the cities of the state

private:
    void save();
    void findCity();
    void fillSignature();

    Recordset m_row;
};
