/*
 * Adds to the common order window the step that makes a service order of a budget, and the checks
 * of the boxes that must be filled. Command3D5 runs EFETIVAORC(), which passes from permissions
 * and the order's state through these checks to OrderBook::validate().
 */
#include "orders/serviceorders.h"

#include "common/modes.h"
#include "orders/peoplepanel.h"
#include "platform/database/values.h"

Form11::Form11(BRUMELA &brumela, const Handover &given)
    : WorkOrderWindow(brumela, given, serviceOrderProfile())
{
    onWrite(Command3D5, [this] { EFETIVAORC(); });
}

void Form11::EFETIVAORC()
{
    if (!brumela.allows("ACD") || !brumela.allowsChanges())
        return;
    if (!isStored("VALIDAR"))
        return;
    // A filled Text2 marks an order that is validated already, so a second press stops here.
    if (!isBlank(Text2->text()))
        return message(orderIsValidated, "ATENÇÃO");
    if (people().acceptsCustomer() && VALIDAORC() && VALIDAOS())
        store([this](OrderBook &orders, const OrderBook::Boxes &boxes) {
            orders.validate(shownOrder(), boxes);
        });
}

bool Form11::isCounterSale() const
{
    return Combo6->text().trimmed() == counterSaleKind;
}

bool Form11::VALIDAORC()
{
    // Emptied discounts become 0 before anything is checked, so they stay so even if a check then
    // fails.
    for (MoneyBox *discount : {MaskEdBox23, MaskEdBox24})
        if (discount->text().isEmpty())
            discount->setText("0");
    // A counter sale skips the customer, work and vehicle checks, but the mechanic below is still
    // required.
    const bool described =
        isCounterSale() || (OrderWindow::VALIDAORC() &&
                            (given.MODO != Mode::serviceOrders ||
                             isFilled(Text4, "PREENCHIMENTO OBRIGATÓRIO - CLIENTE CADASTRADO")) &&
                            isFilled(Text7, "PREENCHIMENTO OBRIGATÓRIO - O QUE FAZER") &&
                            isFilled(Text16, "PREENCHIMENTO OBRIGATÓRIO - VEÍCULO"));
    const QString noMechanic = "PREENCHIMENTO OBRIGATÓRIO - MECÂNICO";
    return described && isFilled(Combo1, noMechanic) && isFilled(Text3, noMechanic);
}

// What an order needs beyond a budget.
bool Form11::VALIDAOS()
{
    // Text4 is asked for here in every mode, as VALIDAORC() demands it in Mode::serviceOrders
    // alone.
    return isCounterSale() || (isFilled(Text4, "PREENCHIMENTO OBRIGATORIO - CLIENTE") &&
                               isFilled(Text6, "PREENCHIMENTO OBRIGATORIO - KM DO VEÍCULO"));
}
