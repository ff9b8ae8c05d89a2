#pragma once

#include "finance/ledgerboxes.h"
#include "finance/ledgerpapers.h"
#include "finance/ui_ledger.h"
#include "platform/windows/register.h"

// The ledger: what the workshop has to pay and to receive, one instalment at a time. An entry is settled by
// saving it with a payment date.
class Form13 : public Register, private Ui::Form13
{
public:
    Form13(BRUMELA &brumela, const Handover &given);

protected:
    void MOSTRACADASTRO() override { MOSTRALANC(); }
    void LIMPACADASTRO() override { LIMPALANC(); }
    bool VALIDACADASTRO() override { return VALIDALANC(); }
    void GRAVACADASTRO() override { GRAVALANC(); }
    bool isTypedOver() override;
    void beginNew() override;
    void storeBelongings(bool change) override;
    void removeBelongings() override;
    void stored(bool change) override;
    void workOutAgain() override { m_boxes.workOutAgain(); }

private:
    void MOSTRALANC();
    void LIMPALANC();
    bool VALIDALANC();
    void GRAVALANC();
    bool isOtherParty() const;
    double amount() const; // with its sign, which the box lacks

    void setUpSearches();
    void findCheques();
    void findInvoice();
    bool holdsMoreThanInvoice() const;

    void setUpSeries();
    void askForSeries();
    void createSeries();
    void closeSeries();

    LedgerBoxes m_boxes{*this, *this, brumela};
    LedgerPapers m_papers{*this, *this, brumela};
    double m_shownAmount = 0;
    bool m_lacksOthers = false; // only one of several instalments was stored
    // A sale to a customer who is not registered has only his name, and must be settled all the same.
    bool m_shownWithoutCode = false;
};
