#pragma once

#include "periods/periodreports.h"
#include "periods/ui_perioddialog.h"
#include "platform/windows/window.h"

// Asks for a first and a last day and prints the reports that its mode stands for, or runs the state export.
class Form29 : public Window, private Ui::Form29
{
public:
    Form29(BRUMELA &brumela, const Handover &given);

private:
    void print();
    void exportInvoices(const Period &period);

    const PeriodReport m_report;
};
