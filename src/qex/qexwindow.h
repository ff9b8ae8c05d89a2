#pragma once

#include "platform/windows/window.h"
#include "qex/coupon.h"
#include "qex/ui_qexwindow.h"

// The one window of QEX. It shows the receipt that was handed over and prints what it shows, whatever other
// desks hand over meanwhile.
class QexWindow : public Window, private Ui::QexWindow
{
public:
    QexWindow(BRUMELA &brumela, const Handover &given = {});

private:
    void showCoupon();
    void printCoupon();
    void cancelOpenReceipt();

    Coupon m_coupon;
};
