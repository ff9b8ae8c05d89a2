#pragma once

#include "orders/orderpanel.h"
#include "platform/controls/button.h"

// The frame "Andamento do Serviço": the dates of the ten stages of a repair, each only after the one before.
class StagesPanel : public OrderPanel
{
public:
    explicit StagesPanel(OrderWindow &window);

private:
    void GRAVAANDAMENTO();

    QWidget *const Frame1 = control<QWidget>("Frame1");
    Button *const Command3D32 = control<Button>("Command3D32");
};
