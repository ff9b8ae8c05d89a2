#pragma once

#include "orders/workorder.h"

// The order screen over the archive. Its boxes look up and compute as on the order screen, but all that is
// stored is the mark of a blocked vehicle: an archived order is closed for good.
class Form61 : public WorkOrderWindow
{
public:
    Form61(BRUMELA &brumela, const Handover &given);

private:
    void onlyConsult();
    void relabel();
    void registerCustomer();
};
