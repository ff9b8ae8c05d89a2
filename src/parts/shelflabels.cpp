/*
 * Prints a label for the part on the screen at a chosen place of the sheet. choose() opens one of
 * two panels, a click on a place puts its number into the position box, and print() checks that
 * number and reads the part's row. writeLabel() then fills TMPETI, and the template that belongs
 * to the kind is printed.
 */
#include "parts/shelflabels.h"

#include "parts/ui_parts.h"
#include "platform/controls/boxes.h"
#include "platform/controls/overlay.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"
#include "platform/windows/window.h"

ShelfLabels::ShelfLabels(Window &window, Ui::Form9 &ui, BRUMELA &brumela,
                         std::function<Recordset::Key()> shownPart)
    : brumela(brumela), m_code(*ui.Text1),
      m_shownPart(std::move(shownPart)), m_wide{ui.Frame1, ui.PriceArea,  ui.Frame1Sheet,
                                                ui.Text40, ui.Command3D6, ui.Command3D7,
                                                Full},
      m_narrow{ui.Frame2, ui.Frame3D4, ui.Frame2Sheet, ui.Text41, ui.Command3D10, ui.Command3D11, Simple}
{
    window.onClick(ui.Command3D5, [this] { choose(m_wide, Full); });
    window.onClick(ui.Command3D8, [this] { choose(m_narrow, Simple); });
    window.onClick(ui.Command3D9, [this] { choose(m_narrow, WithBarCode); });
    // The handlers keep this object's address and those of its two sheets, so it must stay where
    // it was built. Through the pointer, print() sees the kind that choose() set last; the narrow
    // sheet serves two kinds.
    for (const Sheet *sheet : {&m_wide, &m_narrow}) {
        giveBoxColours(sheet->position);
        window.onClick(sheet->print, [this, sheet] { print(*sheet); });
        window.onClick(sheet->close, [sheet] { sheet->frame->hide(); });
        for (Button *place : controlsOf<Button>(sheet->places))
            window.onClick(place, [sheet, place] {
                sheet->position->setText(place->text());
                sheet->print->setFocus();
            });
    }
}

void ShelfLabels::choose(Sheet &sheet, Kind kind)
{
    if (!brumela.allows("PCN") || isBlank(m_code.text()) || !brumela.allowsPapers())
        return;
    sheet.kind = kind;
    showAmid(sheet.frame, sheet.area);
    // The picture must contain at least one button, because findChild() returns null when there is
    // none.
    sheet.places->findChild<Button *>()->setFocus();
}

void ShelfLabels::print(const Sheet &sheet)
{
    // toInt() gives 0 for an empty text, so a sheet on which no place was clicked is refused
    // below.
    const int position = sheet.position->text().toInt();
    if (position < 1)
        return message("CLIQUE EM UM NÚMERO DO INTERVALO!", "ATENÇÃO");
    // The label is made from the row in the table, not from the boxes on the screen.
    Recordset part(*brumela.BDGERAL, "PECAS");
    if (!part.moveTo(m_shownPart()))
        return message("SELECIONE PRIMEIRO UMA PEÇA!", "ATENÇÃO");
    if (!acceptsPaper(isCorrected(m_code.window())))
        return;
    writeLabel(part, sheet.kind, position);
    const QMap<Kind, QString> templates = {
        {Full, "ETIQPEC.RPT"}, {Simple, "ETIQPEC2.RPT"}, {WithBarCode, "ETIQPEC3.RPT"}};
    brumela.report(templates[sheet.kind]).print();
}

void ShelfLabels::writeLabel(Recordset &part, Kind kind, int position)
{
    Database &database = part.database();
    const QString gap(kind == Full ? 3 : 1, u' ');
    const QString price = groupedOrEmpty(part.value("PRVENDA"));
    // Emptying the table and filling it again are committed together.
    Transaction transaction(database);
    database.execute("DELETE FROM TMPETI");
    // One filler row for each place before the chosen one: position 4 gives three rows with 'L',
    // and the label follows as the fourth with 'S'.
    for (int used = 1; used < position; ++used)
        database.execute("INSERT INTO TMPETI (OK) VALUES ('L')");
    // The order matches the five columns of the INSERT below. Another line needs another column
    // and placeholder there.
    const QStringList lines = {"CODIGO:" + gap + part.text("CODIGO"), "LINHA:   " + part.text("NOMLIN"),
                               (kind == Full ? QString("PRODUTO:   ") : QString()) + part.text("NOME"),
                               "LOCAL:   " + part.text("LOCAL"), "VALOR:" + gap + price};
    database.execute(
        "INSERT INTO TMPETI (NOME, CONTATO, ENDERECO, BAIRRO, CIDADE, OK) VALUES (?, ?, ?, ?, ?, 'S')",
        QVariantList(lines.begin(), lines.end()));
    transaction.commit();
}
