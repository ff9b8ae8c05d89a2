/*
 * Prints one of two reports for an account and a month. The mode picks the window's title, the
 * report file and the way the choice reaches the report: the cheques take account, month and year
 * as formulas, while the cash flow is filtered by a selection.
 */
#include "finance/cashflow.h"

#include "common/modes.h"
#include "platform/windows/brumela.h"

Form35::Form35(BRUMELA &brumela, const Handover &given) : Window(brumela, given)
{
    setupUi(this);
    ready();
    if (given.MODO == Mode::chequesOfAccount)
        setWindowTitle("CHEQUES NO MÊS");
    account().offerList(*this, Command3D1, List1, Frame1, MaskEdBox1);
    onChange(Text1, [this] { account().showName(); });
    onClick(Command3D2, [this] { print(); });
    onClick(Command3D3, [this] { close(); });
    Text1->setFocus();
}

AccountPicker Form35::account() const
{
    // Text1 takes the code and Text2 the name, which print() passes on as CCO.
    return {*brumela.BDGERAL, Text1, Text2};
}

void Form35::print()
{
    // The test for a date also covers the dereference below.
    if (!checkBoxes() || Text1->text().isEmpty() || !MaskEdBox1->date())
        return;
    account().showName(); // the entries of a deleted account still print, without its name
    const QDate day = *MaskEdBox1->date();
    ReportControl report =
        brumela.report(given.MODO == Mode::chequesOfAccount ? QString("RELCHQ.RPT") : QString("RELFLUX.RPT"));
    report.setFormula("CCO", Text2->text());
    if (given.MODO == Mode::chequesOfAccount) {
        report.setFormula("CTA", Text1->text());
        report.setFormula("MEZ", day.month());
        report.setFormula("ANZ", day.year());
    } else {
        report.setWindowPosition(10);
        report.setMonth(day);
        // The month is matched against the payment date, not the due date.
        report.setSelection(inMonth("CTASPAGAR.PAGAMENTO", day.month(), day.year()) &&
                            equals("CTASPAGAR.CONTA", Text1->text()));
    }
    report.print();
}
