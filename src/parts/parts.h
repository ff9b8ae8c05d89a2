#pragma once

#include "parts/foundparts.h"
#include "parts/priceworksheet.h"
#include "parts/shelflabels.h"
#include "parts/similarparts.h"
#include "parts/ui_parts.h"
#include "platform/windows/register.h"

// The parts that the workshop stocks and sells. An order and a requisition open it on CODPECA.
class Form9 : public Register, private Ui::Form9
{
public:
    Form9(BRUMELA &brumela, const Handover &given);

protected:
    void MOSTRACADASTRO() override { MOSTRAPECA(); }
    void LIMPACADASTRO() override { LIMPAPECA(); }
    void GRAVACADASTRO() override;
    void stored(bool change) override;
    void workOutAgain() override;
    bool maySave(bool change) override;
    bool mayDelete() override;
    void move(bool (Recordset::*step)(), bool quiet) override;

private:
    void addPanels();
    void addListings();

    void MOSTRAPECA();
    void LIMPAPECA();
    bool VALIDAPECA() { return VALIDACADASTRO(); }

    bool showPart(const Condition &wanted, const QString &notFound);
    void showGivenPart();
    void findTypedCode();
    void findSupplierCode();
    void openSimilar(const QString &code);
    void searchName(const QString &pattern);

    void describeNcm();

    void printSales();
    void openAttachments();

    QString m_storedCode; // of the part on the screen, whatever has been typed over it
    Recordset m_ncm;
    std::optional<PriceWorksheet> m_prices;
    std::optional<SimilarParts> m_similar;
    std::optional<FoundParts> m_found;
    std::optional<ShelfLabels> m_labels;
};
