#pragma once

#include "finance/ui_accounts.h"
#include "platform/windows/register.h"

// The bank and cash accounts that the ledger's money goes through.
class Form12 : public Register, private Ui::Form12
{
public:
    Form12(BRUMELA &brumela, const Handover &given);

protected:
    void MOSTRACADASTRO() override;
    void save() override;
};
