#pragma once

#include "platform/windows/register.h"
#include "registers/ui_services.h"

// Services: what the workshop charges for its work, with a price for each customer level.
class Form3 : public Register, private Ui::Form3
{
public:
    Form3(BRUMELA &brumela, const Handover &given);

protected:
    void LIMPACADASTRO() override;
    void GRAVACADASTRO() override;
    void save() override;
    bool mayDelete() override;

private:
    void CARRIER(); // fills the list of NBS descriptions
    void findService();
    bool isNamedAnew() const;
    void findDescription();
    void findCode();
    bool codeHasDescription();
    void printList();

    Recordset m_codes; // NBS
    QString m_piece;   // of a code, by which the shown service was found
};
