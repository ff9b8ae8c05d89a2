/*
 * Prints RELFLUX2.RPT for a cost centre and a month, both handed over as formulas.
 */
#include "finance/centreflow.h"

#include "platform/windows/brumela.h"

Form56::Form56(BRUMELA &brumela, const Handover &given) : Window(brumela, given)
{
    setupUi(this);
    ready();
    onClick(Command3D1, [this] { print(); });
    onClick(Command3D2, [this] { close(); });
    Text3->setFocus();
}

void Form56::print()
{
    // An empty centre or date ends it here, before the date is dereferenced below.
    if (!checkBoxes() || Text3->text().isEmpty() || !MaskEdBox1->date())
        return;
    ReportControl report = brumela.report("RELFLUX2.RPT");
    report.setFormula("MEX", MaskEdBox1->date()->month());
    report.setFormula("ANOX", MaskEdBox1->date()->year());
    report.setFormula("CENTRO", Text3->number());
    report.print();
}
