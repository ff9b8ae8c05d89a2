/*
 * Finds a part by code or name, shows what would be left of its stock, and books the withdrawal.
 * showStock() keeps the key, code and stock of the part found in m_found, and showRemainder()
 * computes from that copy. withdraw() passes on only the key and the quantity, so the stock is
 * read afresh when it is written.
 */
#include "parts/withdrawal.h"

#include "common/codeandname.h"
#include "common/rules/namedparts.h"
#include "parts/stock.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"

namespace
{

const QString unknownPart = "PEÇA/PRODUTOR NÃO ENCONTRADO";

} // namespace

Form32::Form32(BRUMELA &brumela, const Handover &given) : Window(brumela, given)
{
    setupUi(this);
    ready();
    CodeAndName{.code = Text10,
                .name = Combo5,
                .table = "PECAS",
                .listed = namedParts(),
                .codeUnknown = unknownPart,
                .then = [this](Recordset *part) { showStock(part); }}
        .start(*this, *brumela.BDGERAL);
    onLeave(Text1, [this] { showRemainder(); });
    onWrite(Command3D2, [this] { withdraw(); });
    onClick(Command3D3, [this] { close(); });
    Combo5->setFocus();
}

void Form32::showStock(Recordset *part)
{
    // Comes first, so that after a failed search the part found before can't be withdrawn by
    // mistake.
    m_found.reset();
    if (part)
        m_found = {part->key(), part->text("CODIGO"), part->value("ESTOQUE").toDouble()};
    if (!part || part->isNull("ESTOQUE")) {
        Text11->setText("0");
        message("NÃO HÁ QUANTIDADE PARA SER DIMINUÍDA!", "ATENÇÃO");
    }
    showRemainder();
}

void Form32::showRemainder()
{
    if (m_found)
        Text11->setNumber(remainingStock(m_found->stock, Text1->number()));
}

void Form32::withdraw()
{
    if (!brumela.allowsChanges() || isBlank(Text10->text()) || isBlank(Text1->text()) ||
        isBlank(Combo5->text()) || !checkBoxes())
        return;
    // A code that was typed over since the search no longer matches, and nothing is taken from the
    // earlier part.
    if (!m_found || Text10->text() != m_found->code)
        return message(unknownPart, "ATENÇÃO!");
    try {
        takeFromStock(*brumela.BDGERAL, m_found->key, Text1->number());
    } catch (const Error &error) {
        return showRefusedWrite(error);
    }
    m_found.reset();
    clearFields(this);
    Combo5->setFocus();
}
