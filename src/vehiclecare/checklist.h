#pragma once

#include "platform/windows/listing.h"
#include "platform/windows/register.h"
#include "vehiclecare/ui_checklist.h"

// The state in which a vehicle came in. The customer signs it, so a stored check list is never changed or
// deleted. An order opens the window on the check list CODSEL.
class Form25 : public Register, private Ui::Form25
{
public:
    Form25(BRUMELA &brumela, const Handover &given);

protected:
    void LIMPACADASTRO() override { LIMPACHECK(); }
    void save() override;

private:
    void LIMPACHECK();
    bool MOSTRACHECK(const QString &number); // false when no check list has the number
    void GRAVACHECK();
    void BUSCACHECK(TextBox *box, const QString &column, const QString &notFound);
    void setUpResults();
    void print();

    Listing m_results;
};
