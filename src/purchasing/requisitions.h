#pragma once

#include "platform/windows/listing.h"
#include "platform/windows/register.h"
#include "purchasing/duedates.h"
#include "purchasing/requisitionlines.h"
#include "purchasing/ui_requisitions.h"

// Requisitions: what is ordered from a supplier. The save that first stores the delivery date posts the
// delivery (see delivery.h).
class Form17 : public Register, private Ui::Form17
{
public:
    Form17(BRUMELA &brumela, const Handover &given);

protected:
    void MOSTRACADASTRO() override;
    void LIMPACADASTRO() override;
    bool isTypedOver() override;
    void beginNew() override;
    void GRAVACADASTRO() override;
    bool maySave(bool change) override;
    bool mayDelete() override;
    void storeBelongings(bool change) override;
    void stored(bool change) override;
    void workOutAgain() override { m_lines.workOutAgain(); }

private:
    bool isToBePosted() const;
    QStringList postedTexts();
    void warnOfSameNumber();
    void leaveShownDueDates();

    void startPartPicker();
    void addPart();

    void listPurchases();
    void pickPurchase(Recordset::Key key);
    void printOrder();
    void printPending();
    void openPart();
    void openSupplier();

    bool JAENTREGUE = false;          // the requisition had its delivery date when it was shown
    QStringList m_postedTexts;        // as they were shown
    QList<Recordset::Key> m_payables; // the payables that the save under way has made
    DueDates m_dueDates;
    RequisitionLines m_lines;
    Listing m_purchases;
};
