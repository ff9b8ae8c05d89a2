#pragma once

#include "finance/ui_breakeven.h"
#include "platform/windows/window.h"

// A calculator for the revenue at which a month pays for itself. It stores nothing.
class Form36 : public Window, private Ui::Form36
{
public:
    Form36(BRUMELA &brumela, const Handover &given);

private:
    void LIMPAR();
    void onInput(MoneyBox *box, const QStringList &withoutSales = {});
    void calculateMargin();
    void CALCULAFIXAS();
    void showLine(MoneyBox *box, MoneyBox *percentage, double amount);
    void showShare(const MoneyBox *box, MoneyBox *percentage);
};
