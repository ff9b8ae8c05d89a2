#pragma once

#include "platform/windows/listing.h"
#include "platform/windows/register.h"
#include "purchasing/ui_quotations.h"

// Quotations: what up to four suppliers ask for a part, beside what was paid for it until then.
class Form31 : public Register, private Ui::Form31
{
public:
    Form31(BRUMELA &brumela, const Handover &given);

protected:
    void LIMPACADASTRO() override;
    void save() override;

private:
    void findPart();
    void MOSTRAPECA(bool found);
    bool isForAnotherPart();
    void beginForAnotherPart();
    void listQuotations();
    bool fillListing(); // false after the message that the part has no quotation
    void ESCOLHECOTACAO(Recordset::Key key);
    void print();

    Recordset m_parts;
    Listing m_listing;
};
