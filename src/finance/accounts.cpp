/*
 * Describes the table XANCOS to Register, which does the showing and saving, and adds a step to
 * each: a shown account also brings the latest ULTNUM, and a blank code is dealt with before the
 * save.
 */
#include "finance/accounts.h"

#include "platform/database/values.h"

Form12::Form12(BRUMELA &brumela, const Handover &given) : Register(brumela, given)
{
    setupUi(this);
    start({.table = "XANCOS",
           .key = "XCONPG",
           .added = "Conta Cadastrada com Codigo: ",
           .addedTitle = "Inclusao",
           .required = {{Text2, "PREENCHIMENTO OBRIGATORIO - CONTA"}},
           .first = Text2,
           .together = {.groups = {"XCONTA XCCDIG XAGENC XAGDIG"}},
           .name = Text2,
           .number = Text1});
}

void Form12::MOSTRACADASTRO()
{
    Register::MOSTRACADASTRO();
    // Takes the row of CTASPAGAR with the highest CODIGO, passing over blank texts but not nulls:
    // if the newest such row holds null, the box is emptied.
    const QVariant lastNumber = rows().database().value("SELECT ULTNUM FROM CTASPAGAR WHERE ULTNUM IS NULL "
                                                        "OR trim(ULTNUM) <> '' ORDER BY CODIGO DESC LIMIT 1");
    Text7->setText(lastNumber.toString());
}

// A shown account whose code was wiped out is the pattern for a new one.
void Form12::save()
{
    // Has to come before Register::save, which would otherwise still have the old account as the
    // shown one.
    if (isBlank(Text1->text()))
        setShown(0);
    Register::save();
}
