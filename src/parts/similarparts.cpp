/*
 * Manages five slots, each with the code, stock and name of a part. MOSTRASIMILARES() looks up the
 * codes already there, and add() puts the part picked by name into the first blank slot. Both move
 * m_parts to the row wanted before they call describe(), which reads whatever row is current.
 */
#include "parts/similarparts.h"

#include "common/namelist.h"
#include "parts/ui_parts.h"
#include "platform/database/values.h"
#include "platform/windows/window.h"

SimilarParts::SimilarParts(Window &window, Ui::Form9 &ui, Database &database, const Open &open)
    : m_parts(database, "PECAS"), m_names(*ui.Combo2), m_slots{{ui.Text8, ui.Text17, ui.Text24, ui.Command1},
                                                               {ui.Text10, ui.Text13, ui.Text14, ui.Command2},
                                                               {ui.Text15, ui.Text16, ui.Text18, ui.Command3},
                                                               {ui.Text19, ui.Text20, ui.Text21, ui.Command4},
                                                               {ui.Text23, ui.Text25, ui.Text26, ui.Command5}}
{
    m_names.setSource(database, "PECAS", "NOME");
    window.onClick(ui.Command6, [this] { add(); });
    for (const Slot &slot : m_slots) {
        window.onClick(slot.open, [open, slot] { open(slot.code->text()); });
        // Stock and name would still be those of the part that stood in the slot before.
        window.onChange(slot.code, [slot] {
            slot.stock->setText({});
            slot.name->setText({});
        });
    }
}

void SimilarParts::MOSTRASIMILARES()
{
    // A code that has no row in PECAS is passed over, and nothing is written beside it.
    for (const Slot &slot : m_slots)
        if (!isBlank(slot.code->text()) && m_parts.findFirst(equals("CODIGO", slot.code->text())))
            describe(slot);
}

void SimilarParts::describe(const Slot &slot)
{
    slot.stock->setText(m_parts.text("ESTOQUE"));
    slot.name->setText(m_parts.text("NOME"));
}

void SimilarParts::add()
{
    const auto free =
        std::ranges::find_if(m_slots, [](const Slot &slot) { return isBlank(slot.code->text()); });
    // With all slots taken, or no part by that name, nothing is changed.
    if (free == m_slots.end() || !findNamedRow(m_parts, m_names))
        return;
    // The code goes in first, because a change to it empties the two boxes that describe() fills.
    free->code->setText(m_parts.text("CODIGO"));
    describe(*free);
}
