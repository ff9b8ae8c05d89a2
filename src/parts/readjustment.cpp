/*
 * Multiplies the sale prices of a maker's parts, a line's parts or the parts that belong to both
 * by one factor. The option buttons decide which boxes are enabled and which of them are read.
 * readjust() asks chosenParts() and then chosenFactor(); each shows its own message and returns
 * nothing when a choice is missing, and only with both results are prices written.
 */
#include "parts/readjustment.h"

#include "common/namelist.h"
#include "common/rules/makers.h"
#include "parts/prices.h"
#include "platform/windows/brumela.h"

namespace
{

// Returning nullopt lets a function with any optional result show the message and give up in one
// statement.
std::nullopt_t refuse(const QString &text)
{
    message(text, "ATENÇÃO");
    return std::nullopt;
}

} // namespace

Form26::Form26(BRUMELA &brumela, const Handover &given) : Window(brumela, given)
{
    setupUi(this);
    ready();
    for (ComboBox *list : {Combo3, Combo2})
        list->setSource(*brumela.BDGERAL, "CREDOR", "NOME", makers());
    for (ComboBox *list : {Combo4, Combo1})
        list->setSource(*brumela.BDGERAL, "LINHA", "NOME");
    // A button also sends toggled when it goes off, so only the one that was switched on is acted
    // upon.
    for (QRadioButton *option : {Option1, Option2, Option3, Option4, Option5})
        connect(option, &QRadioButton::toggled, this, [this](bool chosen) {
            if (chosen && requireKind())
                enableChosenBoxes();
        });
    for (MoneyBox *percent : {MaskEdBox2, MaskEdBox1}) {
        percent->setText("0");
        onLeave(percent, [percent] {
            if (percent->text().isEmpty())
                percent->setText("0");
        });
    }
    onWrite(Command3D2, [this] { readjust(); });
    onClick(Command3D3, [this] { close(); });
    Option1->setFocus();
}

// The choice of both has its own pair of lists, Combo2 and Combo1. Until raising or lowering is
// chosen, neither percentage is disabled.
void Form26::enableChosenBoxes()
{
    Combo3->setEnabled(Option1->isChecked());
    Combo4->setEnabled(Option2->isChecked());
    Combo2->setEnabled(Option3->isChecked());
    Combo1->setEnabled(Option3->isChecked());
    MaskEdBox2->setEnabled(!Option5->isChecked());
    MaskEdBox1->setEnabled(!Option4->isChecked());
}

bool Form26::requireKind() const
{
    if (Frame1->fieldText().isEmpty())
        refuse("ESCOLHA UM TIPO DE REAJUSTE!");
    return !Frame1->fieldText().isEmpty();
}

qint64 Form26::codeOf(const ComboBox *list, const QString &table, const Condition &listed) const
{
    Recordset rows(*brumela.BDGERAL, table);
    return findNamedRow(rows, *list, listed) ? rows.key() : 0;
}

// A maker or line that is not found is refused: code 0 would readjust the parts that have no maker or no
// line.
std::optional<Form26::Choice> Form26::chosenParts() const
{
    if (!requireKind())
        return {};
    const bool both = Option3->isChecked();
    // With a single kind chosen the other code may be 0. It isn't checked, and readjust() doesn't
    // pass it on.
    const Choice choice = {codeOf(both ? Combo2 : Combo3, "CREDOR", makers()),
                           codeOf(both ? Combo1 : Combo4, "LINHA", {})};
    if (Option1->isChecked() && !choice.maker)
        return refuse("ESCOLHA O FABRICANTE!");
    if (Option2->isChecked() && !choice.line)
        return refuse("ESCOLHA A LINHA DA PEÇA/PRODUTOR!");
    if (both && (!choice.maker || !choice.line))
        return refuse("ESCOLHA O FABRICANTE E A LINHA!");
    return choice;
}

std::optional<double> Form26::chosenFactor()
{
    if (Frame2->fieldText().isEmpty())
        return refuse("ESCOLHA SE IRÁ AUMENTAR OU ABAIXAR OS PREÇOS!");
    if (!checkBoxes())
        return {};
    // A reduction is typed as a positive number and negated here: 10 in MaskEdBox1 becomes -10 and
    // the factor 0.9, while 25 in MaskEdBox2 gives 1.25.
    const double percent = Option4->isChecked() ? MaskEdBox2->number() : -MaskEdBox1->number();
    if (percent == 0)
        return refuse("DIGITE UM FATOR DE REAJUSTE!");
    // Exactly 100 per cent down still passes and gives the factor 0.
    if (percent < -100)
        return refuse("COM ESTE PERCENTUAL OS PREÇOS FICARIAM NEGATIVOS!");
    return raisedBy(1, percent);
}

void Form26::readjust()
{
    if (!brumela.allowsChanges())
        return;
    const std::optional<Choice> parts = chosenParts();
    // The factor is asked for only once the parts are known, so the user gets one message at a
    // time.
    const std::optional<double> factor = parts ? chosenFactor() : std::nullopt;
    if (!factor)
        return;
    try {
        if (Option1->isChecked())
            REAJUSTAFAB(*brumela.BDGERAL, parts->maker, *factor);
        else if (Option2->isChecked())
            REAJUSTALINHA(*brumela.BDGERAL, parts->line, *factor);
        else
            REAJUSTAFABLINHA(*brumela.BDGERAL, parts->maker, parts->line, *factor);
    } catch (const Error &error) {
        // Leaves before the success message and before the form is emptied, so the choices are
        // still there for another try.
        return showRefusedWrite(error);
    }
    message("REAJUSTE DE PREÇOS REALIZADO COM SUCESSO!", "ATENÇÃO");
    LIMPAREAJUSTE();
}

void Form26::LIMPAREAJUSTE()
{
    clearFields(this);
    Option1->setFocus();
}
