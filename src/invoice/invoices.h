#pragma once

#include "invoice/chain.h"
#include "invoice/ui_invoices.h"
#include "platform/windows/listing.h"
#include "platform/windows/register.h"

class ReportControl;

// Paper invoices, with the lines of an order. A stored invoice is never changed or deleted, only cancelled.
class Form7 : public Register, private Ui::Form7
{
public:
    Form7(BRUMELA &brumela, const Handover &given);

protected:
    void MOSTRACADASTRO() override;
    void LIMPACADASTRO() override;
    void GRAVACADASTRO() override;
    void save() override;
    void remove() override;

private:
    void startGrids();
    void LISTAITENSNF();
    void findNumber();
    void listByCustomer();

    bool findOrder(); // the order whose number is in Text51
    void takeOrder();
    void loadOrder();
    void CONTINUANF();
    void showLoaded(const QString &ofNextInvoice, const QString &loaded);
    void LIMPANF();

    bool findPrintable();
    void printWithInstalments();
    ReportControl reportOfInvoice(const QString &templateName);

    Recordset m_orders;
    Recordset::Key CODOSNF = 0;  // the order whose lines are loaded
    QList<InvoiceSheet> m_chain; // the lines of the invoice being prepared, and of those that follow it
    Listing m_found;
};
