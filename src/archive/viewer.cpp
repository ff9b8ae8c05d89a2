/*
 * Turns the work order window into a viewer of archived orders. The base class does the showing,
 * guided by archivedOrderProfile(); this class hides the buttons that don't belong here, changes
 * the texts and lets a customer be registered. The constructor does this after the base has built
 * its widgets, since it works on those.
 */
#include "archive/viewer.h"

#include "common/modes.h"
#include "orders/peoplepanel.h"

Form61::Form61(BRUMELA &brumela, const Handover &given)
    : WorkOrderWindow(brumela, given, archivedOrderProfile())
{
    onlyConsult();
    relabel();
    lineTaxes->show(); // in the place of the buttons that change a line
    Command3D15->show();
    onClick(Command3D15, [this] { registerCustomer(); });
}

void Form61::onlyConsult()
{
    // These buttons are hidden one by one, so a new button in the base window that changes an
    // order must be added here too.
    for (Button *button : {Command3D6, Command3D3, Command3D5, Command3D22, Command3D23, Command3D27,
                           Command3D37, Command3D38, SSCommand1, SSCommand2, SSCommand3, Command3D17,
                           Command3D18, Command3D19, Command3D35, Command3D31, Picture1})
        button->hide();
    // Fiscal codes, commission and card rate enter nothing that is computed here.
    for (QWidget *box : std::initializer_list<QWidget *>{Text51, Text52, Text53, MaskEdBox59, MaskEdBox60})
        box->setEnabled(false);
}

void Form61::relabel()
{
    setWindowTitle("Arquivo Morto");
    keysHint->setText("Somente consulta: apenas “Bloqueado” é gravado.\n"
                      "F3 Placa    F4 Cliente    F8 Último\n"
                      "F9 Emissão    F12 Limpar");
    labelTotal->setText("Valor Total:");
    labelForm->setText("Forma de Pagto:");
    labelFirst->setText("1ª (%):");
    labelRest->setText("Demais:");
    // In this window the box holds a plain amount, so the sign and the column link that the base
    // window may have given it are taken off.
    MaskEdBox22->setSign({});
    MaskEdBox22->setProperty("column", {}); // VALORPAR1 is an amount

    Command3D1->setCaption("Imprimir");
    Command3D8->setCaption("Primeiro");
    Command3D9->setCaption("Anterior");
    Command3D10->setCaption("Próximo");
    Command3D26->setCaption("Último");
}

void Form61::registerCustomer()
{
    // With an order on the screen nothing happens, so a newly registered customer can't replace
    // the one of an archived order.
    if (shownOrder())
        return;
    // The function runs later, when Form4 hands the new customer back. It puts name, code and
    // level into the people panel and moves the cursor on to Text35.
    open("Form4", {.MODO = Mode::newCustomerForOrder}, [this](const Handover &added) {
        people().setCustomer(added.NOMESEL, added.CODSEL, added.NIVELCLI);
        Text35->setFocus();
    });
}
