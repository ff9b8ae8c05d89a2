/*
 * Keeps the line totals and the sum in VALOR in step with the quantities and prices on the screen.
 * start binds the boxes and their signals, and the handlers then find a line by its index in
 * m_lines. Edits of quantity or price run through compute, which ends in FAZCONTA. hadBoth
 * remembers whether a total was a product, so code that fills the boxes from elsewhere has to call
 * shown afterwards.
 */
#include "purchasing/requisitionlines.h"

#include "platform/controls/textbox.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"
#include "platform/windows/window.h"
#include "purchasing/requisition.h"

#include <algorithm>

bool RequisitionLines::Line::hasBoth() const
{
    return parseNumber(quantity->text()) && parseNumber(price->text());
}

void RequisitionLines::start(Window &window)
{
    m_sum = fieldOf<TextBox>(&window, "VALOR");
    for (int i = 0; i < requisitionLines; ++i) {
        const auto box = [&](const QString &column) {
            return fieldOf<TextBox>(&window, column + QString::number(i + 1));
        };
        const Line line = {box("CODPEC"), box("NOMPEC"), box("QTD"), box("VLU"), box("VLT")};
        m_lines.append(line);
        // The index is captured, not a reference, because a later append may move the lines in
        // memory.
        QObject::connect(line.quantity, &QLineEdit::textEdited, &window, [this, i] { compute(m_lines[i]); });
        window.onChange(line.price, [this, i] {
            Line &changed = m_lines[i];
            changed.hasNextPrice = isBlank(changed.code->text()) && isBlank(changed.name->text());
            compute(changed);
        });
        window.onChange(line.total, [this] { FAZCONTA(); });
        for (TextBox *factor : {line.quantity, line.price})
            window.onLeave(factor, [this, i] { fillMissingTotal(m_lines[i]); });
    }
}

void RequisitionLines::shown()
{
    for (Line &line : m_lines)
        line.hadBoth = line.hasBoth();
}

void RequisitionLines::workOutAgain()
{
    shown();
    bool sumIsDue = m_sum->isTouched();
    for (const Line &line : m_lines) {
        // A total that the user typed wins over the product. Otherwise a touched quantity of 3 at
        // a price of 20 makes it 60.
        if ((line.quantity->isTouched() || line.price->isTouched()) && !line.total->isTyped()) {
            if (line.hasBoth())
                line.total->setNumber(line.quantity->number() * line.price->number());
            else if (line.total->isTouched()) // computed from a factor that the other desk has emptied
                line.total->setText({});
        }
        sumIsDue |= line.total->isTouched();
    }
    if (sumIsDue && !m_sum->isTyped())
        FAZCONTA();
}

bool RequisitionLines::add(Recordset &part)
{
    // Quantity and price may have been typed first. But freight has only a total.
    const auto free = std::ranges::find_if(m_lines, [](const Line &line) {
        // An empty line is free, and so is one with quantity 2 and no code yet. A line without
        // code or quantity but with a total of 50 is freight and is passed over.
        return isBlank(line.code->text()) && (line.quantity->number() != 0 || line.total->number() == 0);
    });
    if (free == m_lines.end())
        return false;
    const bool awaitsPart = free->quantity->number() != 0 || free->hasNextPrice;
    // A price typed in advance survives only where the line was waiting for a part. With a name
    // already beside it, or a price of 0, PRCUSTO replaces it.
    const bool hasOwnPrice =
        awaitsPart && isBlank(free->name->text()) && free->price->isTyped() && free->price->number() != 0;
    if (!hasOwnPrice)
        free->price->setText(part.text("PRCUSTO"));
    free->code->setText(part.text("CODIGO"));
    free->name->setText(part.text("NOME"));
    compute(*free);
    free->quantity->setFocus();
    return true;
}

QStringList RequisitionLines::withoutCode() const
{
    QStringList names;
    for (const Line &line : m_lines) {
        const bool hasName = !isBlank(line.name->text());
        if (isBlank(line.code->text()) && line.quantity->number() != 0 &&
            (hasName || line.total->number() != 0))
            names.append(hasName ? line.name->text() : "R$ " + paperText(line.total->number()));
    }
    return names;
}

// A total that was typed for a line without quantity or price, freight for instance, stays.
void RequisitionLines::compute(Line &line)
{
    // Quantity 2 and price 5 give 10. Emptying the price then empties the total, since hadBoth
    // says it was that product. hadBoth is renewed afterwards, so a total typed next isn't wiped
    // by another edit.
    if (line.hasBoth())
        line.total->setNumber(line.quantity->number() * line.price->number());
    else if (line.hadBoth)
        line.total->setText({});
    line.hadBoth = line.hasBoth();
    FAZCONTA();
}

void RequisitionLines::fillMissingTotal(Line &line)
{
    // On leaving quantity or price, an emptied total comes back as their product, unless that is
    // 0.
    if (isBlank(line.total->text()) && line.quantity->number() * line.price->number() != 0)
        compute(line);
}

void RequisitionLines::FAZCONTA()
{
    double sum = 0;
    for (const Line &line : m_lines) {
        sum += line.total->number();
        // A total of 0 adds nothing, so its box is emptied after it was counted.
        if (line.total->text() == "0")
            line.total->setText({});
    }
    m_sum->setNumber(sum);
}
