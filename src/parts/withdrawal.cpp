#include "parts/withdrawal.h"

#include "common/namelist.h"
#include "parts/stock.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"

Form32::Form32(BRUMELA &brumela, const Handover &given)
    : Window(brumela, given), m_parts(*brumela.BDGERAL, "PECAS")
{
    setupUi(this);
    ready();
    Combo5->setSource(*brumela.BDGERAL, "PECAS", "NOME");
    onLeave(Combo5, [this] { findName(); });
    onLeave(Text10, [this] { findCode(); });
    onLeave(Text1, [this] { showRemainder(); });
    onWrite(Command3D2, [this] { withdraw(); });
    onClick(Command3D3, [this] { close(); });
    Combo5->setFocus();
}

void Form32::findName()
{
    if (isBlank(Combo5->text()) || (!Combo5->isChanged() && !isBlank(Text10->text())))
        return;
    const bool found = findNamedRow(m_parts, *Combo5);
    Combo5->settle();
    if (found)
        return showPart();
    if (!isBlank(Text10->text()))
        holdBackWrite(); // the withdrawal would take from the part found before
    if (isBlank(Text11->text()))
        sayNoStock();
}

void Form32::findCode()
{
    if (isBlank(Text10->text()) || (!Text10->isChanged() && !isBlank(Combo5->text())))
        return;
    if (m_parts.findFirst(equals("CODIGO", Text10->text()))) {
        Combo5->setText(m_parts.text("NOME"));
        return showPart();
    }
    message("PEÇA/PRODUTOR NÃO ENCONTRADO", "ATENÇÃO!");
    stayIn(Text10);
}

void Form32::showPart()
{
    m_found = {m_parts.key(), m_parts.text("CODIGO"), m_parts.value("ESTOQUE").toDouble()};
    Text10->setText(m_found->code);
    if (m_parts.isNull("ESTOQUE"))
        sayNoStock();
    showRemainder();
}

void Form32::sayNoStock()
{
    Text11->setText("0");
    message("NÃO HÁ QUANTIDADE PARA SER DIMINUÍDA!", "ATENÇÃO");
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
    if (!m_found || Text10->text() != m_found->code)
        return message("PEÇA/PRODUTOR NÃO ENCONTRADO", "ATENÇÃO!");
    try {
        takeFromStock(*brumela.BDGERAL, m_found->key, Text1->number());
    } catch (const Error &error) {
        return showRefusedWrite(error);
    }
    m_found.reset();
    clearFields(this);
    Combo5->setFocus();
}
