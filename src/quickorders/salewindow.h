#pragma once

#include "orders/orderwindow.h"
#include "quickorders/ui_salewindow.h"

// The short screen of an order that is sold on the spot: a customer, an attendant, the items and the payment.
// It opens orders of every kind, and leaves alone what it has no box for.
class SaleWindow : public OrderWindow, protected Ui::Form82
{
protected:
    SaleWindow(BRUMELA &brumela, const Handover &given, const OrderProfile &profile);
};

// Quick service orders, with a vehicle and a fitter for each service.
class Form82 : public SaleWindow
{
public:
    Form82(BRUMELA &brumela, const Handover &given);
};

// Sales over the counter.
class Form81 : public SaleWindow
{
public:
    Form81(BRUMELA &brumela, const Handover &given);
};
