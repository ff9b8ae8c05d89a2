#pragma once

#include "platform/windows/register.h"
#include "vehiclecare/ui_schedule.h"

// The mechanics' schedule: a day picked in the calendar lists the jobs that are still to be finished then,
// and the frame below holds one job.
class Form34 : public Register, private Ui::Form34
{
public:
    Form34(BRUMELA &brumela, const Handover &given);

protected:
    void LIMPACADASTRO() override { LIMPAR(); }
    bool VALIDACADASTRO() override;
    void beginNew() override;
    void GRAVACADASTRO() override;
    void removeBelongings() override { m_deletedHere.insert(shownRow()); }
    void stored(bool change) override;
    void showRow(Recordset::Key key) override;

private:
    void LIMPAR();      // empties the frame
    void CATASERVICO(); // lists the jobs for the day in Text1
    void loadJob(int row, int column);
    void findTelephone();

    Recordset m_customers;
    Recordset::Key m_customer = 0; // the one in the boxes; 0: none that the register has
    QSet<Recordset::Key> m_deletedHere;
};
