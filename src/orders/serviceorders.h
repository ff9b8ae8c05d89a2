#pragma once

#include "orders/workorder.h"

// Budgets and service orders. In Mode::serviceOrders it saves only the orders of registered customers.
class Form11 : public WorkOrderWindow
{
public:
    Form11(BRUMELA &brumela, const Handover &given);

private:
    void EFETIVAORC();
    bool VALIDAORC() override;
    bool VALIDAOS();
    bool isCounterSale() const;
};
