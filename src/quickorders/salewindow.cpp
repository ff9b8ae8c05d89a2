/*
 * Builds the sale screen in two stages. SaleWindow creates the boxes, assembles the order window
 * and connects what both forms share. The constructors of Form82 and Form81 run after that, so
 * they can add their own printout and, in Form81, change labels and hide boxes. The OrderProfile
 * that each passes down carries the remaining differences.
 */
#include "quickorders/salewindow.h"

#include "common/modes.h"
#include "orders/papers.h"
#include "platform/database/values.h"

SaleWindow::SaleWindow(BRUMELA &brumela, const Handover &given, const OrderProfile &profile)
    : OrderWindow(brumela, given, profile)
{
    setupUi(this);
    assemble();

    onEnter(MaskEdBox4, [this] { MaskEdBox4->proposeToday(); });
    onClick(Command3D24, [this, &brumela] {
        if (brumela.allows("PCD") && brumela.allowsReports())
            openBeside("Form23", {.MODO = OfMonth::itemsSold});
    });
}

Form82::Form82(BRUMELA &brumela, const Handover &given) : SaleWindow(brumela, given, quickOrderProfile())
{
    printsShown(Command3D1, printQuickOrder);
    onClick(Command3D7, [this, &brumela] {
        if (brumela.allows("PCD") && !isBlank(Text14->text()))
            printPlateHistory(brumela, Text14->text());
    });
}

Form81::Form81(BRUMELA &brumela, const Handover &given) : SaleWindow(brumela, given, counterSaleProfile())
{
    setWindowTitle("Venda Balcão");
    Label3->setText("Atendente:");
    Label30->setText("Quantidade/Horas:");
    // This works only while the form's style sheet spells the colour "purple"; with another
    // spelling there it changes nothing.
    ItemKind->setStyleSheet(ItemKind->styleSheet().replace("purple", "#c00000"));
    // The boxes are hidden and not removed, so shared code can still reach them.
    for (QWidget *control :
         std::initializer_list<QWidget *>{Label5, Text14, Command3D7, Label6, Text16, Label94, Text37, Combo3,
                                          Label9, MaskEdBox59, Command3D27})
        control->hide();
    printsShown(Command3D1, printCounterSale);
}
