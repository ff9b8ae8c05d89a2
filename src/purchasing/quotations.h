#pragma once

#include "platform/windows/listing.h"
#include "platform/windows/register.h"
#include "purchasing/supplierchoice.h"
#include "purchasing/ui_quotations.h"

#include <QSet>

// Quotations: what up to four suppliers ask for a part, beside what was paid for it until then.
class Form31 : public Register, private Ui::Form31
{
public:
    Form31(BRUMELA &brumela, const Handover &given);

protected:
    void LIMPACADASTRO() override;
    void GRAVACADASTRO() override;

private:
    void supplierLookedUp(const SupplierChoice &offer);
    void findPart();
    void MOSTRAPECA();
    void listQuotations();
    bool fillListing(); // false after the message that the part has no quotation
    void ESCOLHECOTACAO(Recordset::Key key);
    void print();

    Recordset m_parts;
    // The boxes that a look-up has emptied. Saving empties their columns, while a box that the user empties
    // leaves its column as it is.
    QSet<QWidget *> m_emptied;
    Listing m_listing;
};
