#pragma once

#include "login/ui_users.h"
#include "platform/windows/register.h"

// The users: the name that they log in with, and what each of them may do.
class Form95 : public Register, private Ui::Form95
{
public:
    Form95(BRUMELA &brumela, const Handover &given);

protected:
    void MOSTRACADASTRO() override;
    void GRAVACADASTRO() override;
    bool maySave(bool change) override;
    bool mayDelete() override;

private:
    bool isNameFree();
};
