/*
 * Keeps a code box and a name list together, so that both are written from one row where one can
 * be found. pick fills in the code of a chosen name, and write lets resolved settle whatever was
 * typed since. takeAsStored has to follow each filling of the boxes, as later changes are measured
 * against it.
 */
#include "parts/partlink.h"

#include "common/namelist.h"
#include "platform/controls/choices.h"
#include "platform/controls/message.h"
#include "platform/controls/textbox.h"
#include "platform/database/values.h"

PartLink::PartLink(TextBox *code, ComboBox *name, Database &database, const QString &table,
                   const Condition &listed)
    : m_code(*code), m_name(*name), m_rows(database, table), m_listed(listed)
{
    name->setSource(database, table, "NOME", listed);
    connect(name, &QComboBox::activated, this, [this] { guarded([this] { pick(); }); });
}

PartLink::Pair PartLink::onScreen() const
{
    return {m_code.text(), m_name.text()};
}

void PartLink::takeAsStored()
{
    m_stored = m_matching = onScreen();
}

void PartLink::pick()
{
    if (!findNamedRow(m_rows, m_name, m_listed))
        return;
    m_code.setText(m_rows.text("CODIGO"));
    m_matching = onScreen();
}

PartLink::Pair PartLink::resolved()
{
    const Pair typed = onScreen();
    if (typed == m_matching)
        return typed;
    const bool newCode = typed.code != m_matching.code;
    const bool newName = typed.name != m_matching.name && !isBlank(typed.name);
    // A changed code is tried before a changed name. If 7 and ACME belong together and only the
    // name is emptied, neither look-up runs and the result is "0" with no name.
    if ((newCode && m_rows.findFirst(equals("CODIGO", typed.code))) ||
        (newName && findNamedRow(m_rows, m_name, m_listed)))
        return {m_rows.text("CODIGO"), m_rows.text("NOME")};
    return {"0", newName ? typed.name : QString()};
}

void PartLink::write(Recordset &part)
{
    if (onScreen() == m_stored && m_matching == m_stored)
        return;
    const auto [code, name] = resolved();
    part.set(columnOf(m_code), code);
    part.set(columnOf(m_name), name.isEmpty() ? QVariant() : QVariant(name));
}
