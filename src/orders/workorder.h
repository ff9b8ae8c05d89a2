#pragma once

#include "orders/orderwindow.h"
#include "orders/ui_workorder.h"

// The full screen of a workshop order, with its searches, papers and links. The archive is shown on it too.
class WorkOrderWindow : public OrderWindow, protected Ui::Form11
{
public:
    WorkOrderWindow(BRUMELA &brumela, const Handover &given, const OrderProfile &profile);

    QWidget *listArea() override { return Frame3D1; }

private:
    void offerHistories();
    void linkOtherWindows();
    void findFiscalCodes();
};
