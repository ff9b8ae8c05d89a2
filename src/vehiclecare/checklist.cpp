/*
 * Stores, finds and prints the check lists of the table CHECK. The number in Text42 steers the
 * window: a number entered there brings up its row, and wiping it out turns the shown row into the
 * pattern for a new one. Saving goes by the same two facts, whether a row is shown and whether the
 * number is blank, so that a stored one is not written over. The searches by customer or vehicle
 * fill a grid, and picking a line there shows its row.
 */
#include "vehiclecare/checklist.h"

#include "common/modes.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"

namespace
{

constexpr int numberColumn = 1; // of the results

QStringList resultTexts(Database &database, qint64 key)
{
    QStringList texts;
    // The order of these columns must be that of the headings in setUpResults, with CODIGO at
    // numberColumn, counted from 0.
    Query row = select(database, "strftime('%d/%m/%Y', DATACHE), CODIGO, CLIENTE, VEICULO, PLACA, KM",
                       "CHECK", equals("CODIGO", key));
    if (row.next())
        for (int column = 0; column < row.columns(); ++column)
            texts.append(row.text(column));
    return texts;
}

} // namespace

Form25::Form25(BRUMELA &brumela, const Handover &given) : Register(brumela, given)
{
    setupUi(this);
    start({.table = "CHECK",
           .added = "CHECK LIST GRAVADO COM CODIGO: ",
           .addedTitle = "ATENÇÃO",
           .required = {{Text22, "DIGITE O NOME DO CLIENTE"},
                        {Text23, "DIGITE O MODELO DO VEICULO"},
                        {Text40, "DIGITE A PLACA DO VEICULO"}},
           .requiredTitle = "ATENÇÃO",
           .first = Text22,
           .quietAtEnds = true});
    setUpResults();
    onClick(Command3D14, [this] { print(); });
    onClick(Picture1, [this] { BUSCACHECK(Text22, "CLIENTE", "CLIENTE NÃO ENCONTRADO"); });
    onClick(Picture2, [this] { BUSCACHECK(Text23, "VEICULO", "VEÍCULO NÃO ENCONTRADO"); });
    onChange(Text42, [this] {
        if (!isBlank(Text42->text())) {
            if (!MOSTRACHECK(Text42->text()))
                foundNothing();
        } else if (showsRow()) { // now it is the pattern for a new one
            MaskEdBox4->keepToday();
        }
    });
    onChange(Text22, [this] { MaskEdBox4->keepToday(); });
    onLeave(Text22, [this] {
        if (!showsRow())
            MaskEdBox4->proposeToday();
    });

    if (given.MODO != Mode::checkListOfOrder)
        return;
    Command3D1->setCaption("Retornar");
    if (!MOSTRACHECK(given.CODSEL))
        message("CHECK LIST EXCLUÍDO!", "ATENÇÃO");
}

// The day stays for the next vehicle, unless it is that of a stored check list.
void Form25::LIMPACHECK()
{
    // Read before the fields are cleared, as the day would be lost afterwards; a stored row or a
    // missing date gives an empty text.
    const QString day = !showsRow() && MaskEdBox4->date() ? MaskEdBox4->text() : QString();
    // Named with its class, because a plain call would reach the override, which calls this method
    // again without end.
    Register::LIMPACADASTRO();
    MaskEdBox4->setText(day);
    m_results.putAway();
}

bool Form25::MOSTRACHECK(const QString &number)
{
    if (!rows().findFirst(equals("CODIGO", number)))
        return false;
    MOSTRACADASTRO();
    return true;
}

void Form25::save()
{
    if (!showsRow() || isBlank(Text42->text()))
        GRAVACHECK();
    else if (isCorrected(this))
        message("UM CHECK LIST GRAVADO NÃO PODE SER ALTERADO! PARA GRAVAR OUTRO, APAGUE O NÚMERO.",
                "ATENÇÃO");
    else
        clear();
}

// A stored check list whose number was wiped out is the pattern for a new one.
void Form25::GRAVACHECK()
{
    // With no row shown, the save of the base class adds a new one instead of changing the stored
    // row.
    setShown(0);
    Register::save();
}

void Form25::print()
{
    if (isBlank(Text42->text()))
        return message("DIGITE O NÚMERO DO CHECK LIST", "ATENÇÃO");
    ReportControl report = brumela.report("CHECKL.RPT");
    report.setSelection(equals("CHECK.CODIGO", Text42->text()));
    report.print();
}

void Form25::setUpResults()
{
    MSFlexGrid1->setHeadings({{"Data", 90},
                              {"Check-List", 85, Qt::AlignRight},
                              {"Cliente", 340},
                              {"Veículo", 300},
                              {"Placa", 90},
                              {"Km", 80, Qt::AlignRight}});
    m_results.start(*this, {.grid = MSFlexGrid1,
                            .area = items,
                            .cursor = Text22,
                            .resting = {Command3D17},
                            .pick = [this](qint64 key) { showRow(key); }});
}

// Searches for the text anywhere in the column, so SIL is enough to find SILVA. The results of an
// earlier search go first, even when the box turns out to be blank; when nothing matches, the
// cursor returns to the box and the grid stays away.
void Form25::BUSCACHECK(TextBox *box, const QString &column, const QString &notFound)
{
    m_results.putAway();
    if (!isFilled(box, "DIGITE AO MENOS UMA PARTE DO NOME"))
        return;
    MSFlexGrid1->setRows(keysOf(rows().database(), "CHECK", like(column, contains(box->text()))),
                         [this](qint64 key) { return resultTexts(rows().database(), key); });
    if (MSFlexGrid1->rowCount() == 0) {
        message(notFound, "ATENÇÃO!");
        return box->setFocus();
    }
    m_results.show();
    MSFlexGrid1->setCurrentCell(0, numberColumn); // Enter picks no empty cell, and the day may be missing
}
