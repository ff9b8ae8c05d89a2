/*
 * Turns an order into paper invoices, and looks up, cancels and prints the stored ones. loadOrder
 * splits the order's lines into m_chain, whose first entry is the invoice in preparation; save()
 * stores that entry, and CONTINUANF moves on to the next while the other boxes stay. m_orders
 * stands on the order last found by findOrder, and CODOSNF tells which order the chain came from,
 * so that a change of order drops the loaded lines. Printing first puts rows() on the invoice
 * through findPrintable, because the reports select by its key.
 */
#include "invoice/invoices.h"

#include "common/codeandname.h"
#include "common/rules/typedcode.h"
#include "platform/controls/overlay.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"

#include <QHeaderView>

namespace
{

const QString numberTaken = "JÁ EXISTE NF COM ESTE NÚMERO!";
const QString noOrder = "ORÇAMENTO NÃO ENCONTRADO";
const QString restFollows = "SERÁ GERADA OUTRA NOTA FISCAL COM OS ÍTENS RESTANTES!";

// The texts of one line in the list of found invoices, in the order of its headings; empty when
// the row is gone.
QStringList resultTexts(Database &database, qint64 key)
{
    Query found = select(database, "strftime('%d/%m/%Y', EMISSAO), NUMERO, NOMCLI, OS, VALORTOTAL, EXCLUIDA",
                         "NF", equals("IDLINHA", key));
    if (!found.next())
        return {};
    return {found.text(0), found.text(1), found.text(2), found.text(3), groupedOrEmpty(found.value(4)),
            found.text(5)};
}

} // namespace

Form7::Form7(BRUMELA &brumela, const Handover &given)
    : Register(brumela, given), m_orders(*brumela.BDGERAL, "OS")
{
    setupUi(this);
    start({.table = "NF",
           .required = {{Text1, "PREENCHIMENTO OBRIGATORIO - NUMERO"},
                        {Text5, "PREENCHIMENTO OBRIGATORIO - CLIENTE"},
                        {MaskEdBox1, "PREENCHIMENTO OBRIGATORIO - EMISSAO"}},
           .first = Text1});
    startGrids();
    onChange(Text1, [this] { findNumber(); });
    CodeAndName{.code = Text5,
                .name = Text4,
                .table = "CLIENTES",
                .onUnknownCode = CodeAndName::Passes,
                .isClosed = [this] { return showsRow(); }}
        .start(*this, *brumela.BDGERAL);
    onChange(Text51, [this] { takeOrder(); });
    onClick(Command3D6, [this] { loadOrder(); });
    onWrite(Command3D3, [this] { remove(); });
    onClick(Command3D15, [this] { listByCustomer(); });
    onClick(Command3D4, [this] { printWithInstalments(); });
    onClick(Command3D14, [this] {
        if (findPrintable())
            reportOfInvoice("NOTA.RPT").print();
    });
    onClick(Command3D2, [this] {
        showAmid(Frame1, MSFlexGrid2);
        Text61->setFocus();
    });
    onClick(Command1, [this] {
        Command3D2->setFocus();
        Frame1->hide();
    });
}

void Form7::startGrids()
{
    MSFlexGrid2->setHeadings({{"Ítem", 50, Qt::AlignRight},
                              {"Qtd.", 70, Qt::AlignRight},
                              {"Peça/Serviço", 500},
                              {"Tipo", 50, Qt::AlignHCenter},
                              {"Unitário", 110, Qt::AlignRight},
                              {"Total", 110, Qt::AlignRight}});
    MSFlexGrid1->setHeadings({{"Emissão", 90},
                              {"Número", 100},
                              {"Cliente", 400},
                              {"OS", 120},
                              {"Valor", 110, Qt::AlignRight},
                              {"Excluída", 70, Qt::AlignHCenter}});
    // Low rows, so that the services at the end are seen without scrolling.
    MSFlexGrid2->verticalHeader()->setMinimumSectionSize(0);
    MSFlexGrid2->verticalHeader()->setDefaultSectionSize(fontMetrics().height() + 1);
    m_found.start(*this,
                  {.grid = MSFlexGrid1, .area = MSFlexGrid2, .cursor = Text4, .pick = [this](qint64 key) {
                       showRow(key);
                   }});
    followMark(MSFlexGrid1);
}

void Form7::MOSTRACADASTRO()
{
    Register::MOSTRACADASTRO();
    // Text that is no number stays as it is stored.
    if (const std::optional<double> weight = parseNumber(Text39->text()))
        Text39->setText(groupedText(*weight));
    // Follows the regrouping, which is no correction by the user; save() goes by isCorrected().
    Text39->takeAsShown();
    LISTAITENSNF();
    if (rows().text("EXCLUIDA") == "S" && !isFollowingMark()) // the marked line says so itself
        message("NF EXCLUÍDA!", "ATENÇÃO");
}

void Form7::LISTAITENSNF()
{
    // Column names end in the line's number: part 1 is read from QTD1, NOME1, VALORU1 and VALORT1.
    // Empty places get a row too, so the services come after invoiceParts rows of parts.
    const auto list = [this](int count, const QString &kind, const QStringList &columns) {
        for (int line = 1; line <= count; ++line) {
            const auto cell = [&](int i) { return rows().text(columns[i] + QString::number(line)); };
            MSFlexGrid2->addRow(
                {QString::number(MSFlexGrid2->rowCount() + 1), cell(0), cell(1), kind, cell(2), cell(3)});
        }
    };
    list(invoiceParts, "P", {"QTD", "NOME", "VALORU", "VALORT"});
    list(invoiceServices, "S", {"QTS", "NOMS", "VALORUS", "VALORTS"});
}

void Form7::LIMPACADASTRO()
{
    if (!isFollowingMark())
        m_found.putAway();
    Frame1->hide();
    const bool retention = Check3D1->isChecked(); // belongs to the paper in the printer, not to an invoice
    Register::LIMPACADASTRO();
    Check3D1->setChecked(retention);
    MSFlexGrid2->clearRows();
    LIMPANF();
}

void Form7::findNumber()
{
    const QString typed = Text1->text();
    // A user who types the number of a new invoice last, as in a chain, and saves must not lose the other
    // boxes. The save tells him if the number is taken.
    if (isBlank(typed) || (!showsRow() && focusWidget() == Command3D1))
        return;
    if (!findCodeOrPattern(rows(), "NUMERO", typed))
        return foundNothing();
    MOSTRACADASTRO();
}

void Form7::save()
{
    // A shown invoice is not written again: with corrections it is refused, without them the
    // button just clears the screen.
    if (showsRow() && isCorrected(this))
        return message("UMA NF GRAVADA NÃO PODE SER ALTERADA! LIMPE A TELA PARA GERAR OUTRA.", "ATENÇÃO!");
    if (showsRow())
        return clear();
    if (!maySave(false) || !checkBoxes())
        return;
    if (!store(false))
        return Text1->setFocus(); // most often the number is taken
    // The first entry is the invoice just stored, so more than one means that another follows.
    if (m_chain.size() > 1)
        return CONTINUANF();
    clear();
}

void Form7::GRAVACADASTRO()
{
    // Cancelled invoices keep their rows, so their numbers count as taken too.
    if (Recordset(rows().database(), "NF").findFirst(equals("NUMERO", Text1->text())))
        throw Refusal(numberTaken);
    Register::GRAVACADASTRO();
    if (!isBlank(MaskEdBox5->text()))
        rows().set("BASEICM", MaskEdBox5->text());
    rows().set("VALORIPI", 0);
    rows().set("VALORICM", 0);
    // value(0) gives an entry without lines when no order is loaded, where first() would be out of
    // range.
    writeInvoiceLines(rows(), m_chain.value(0).lines);
}

void Form7::remove()
{
    if (!mayDelete())
        return;
    if (!showsRow())
        return message("ENCONTRE PRIMEIRO A NF A SER EXCLUÍDA!", "ATENÇÃO");
    try {
        standOnShownRow(); // its box may hold another number by now
        // Only the mark is set: the row and its number stay, and findPrintable refuses the invoice
        // from then on.
        if (confirm("Você tem certeza que deseja excluir?\nNF Nº " + rows().text("NUMERO"), "ATENÇÃO"))
            rows().database().execute("UPDATE NF SET EXCLUIDA = 'S' WHERE IDLINHA = ?", {shownRow()});
    } catch (const std::exception &error) {
        return showRefusedWrite(error);
    }
    clear();
}

void Form7::listByCustomer()
{
    if (!isFilled(Text4, "DIGITE AO MENOS UMA PARTE DO NOME"))
        return;
    MSFlexGrid1->setRows(keysOf(rows().database(), "NF", like("NOMCLI", contains(Text4->text()))),
                         [this](qint64 key) { return resultTexts(rows().database(), key); });
    if (MSFlexGrid1->rowCount() == 0)
        return message("CLIENTE NÃO ENCONTRADO", "ATENÇÃO!");
    m_found.show();
    MSFlexGrid1->selectionModel()->clear(); // no listed invoice is in the boxes yet
}

// On success m_orders stays on the order's row, and the callers read from it.
bool Form7::findOrder()
{
    return !isBlank(Text51->text()) && m_orders.findFirst(equals("OS", Text51->text()));
}

void Form7::takeOrder()
{
    const bool found = findOrder();
    // The key is looked at only after a find. Finding the order that is already loaded keeps its
    // lines.
    if (!found || m_orders.key() != CODOSNF)
        LIMPANF(); // or this customer would be billed for the lines of another
    if (isBlank(Text51->text()))
        return;
    const bool hasCustomerOfOrder = Text5->isBrought() && Text4->isBrought(); // a typed half brings the other
    if (!found) {
        // The customer in the boxes was not typed and may belong to the order given before.
        if (hasCustomerOfOrder)
            holdBackWrite();
        return message(noOrder, "ATENÇÃO!");
    }
    const QString code = m_orders.text("CLIENTE"), name = m_orders.text("NOMECLIENTE");
    if (code.isEmpty() && name.isEmpty() && !hasCustomerOfOrder)
        return; // a counter sale without a customer
    // An empty box holds no other name or code, so filling it in does not hold back a write. With
    // 12 in the code box and 15 in the order, the write is held back.
    const bool otherName = !isBlank(Text4->text()) && !isSameName(Text4->text(), name);
    if (otherName || (!isBlank(Text5->text()) && Text5->text() != code))
        holdBackWrite();
    // The code decides whose CPF is printed. One that was typed for this customer stays when the order has
    // none.
    if (!code.isEmpty() || otherName)
        Text5->bring(code);
    Text4->bring(name);
}

void Form7::loadOrder()
{
    if (!findOrder())
        return;
    if (showsRow())
        return message("ESTA NF JÁ ESTÁ GRAVADA! LIMPE A TELA PARA GERAR OUTRA.", "ATENÇÃO!");
    // Text52 holds the first part to take: 1 for the whole chain, or invoiceParts + 1 to go on
    // from the second invoice. Anything else sends the user back to the box.
    const bool fromFirst = Text52->number() == 1;
    if (!fromFirst && Text52->number() != invoiceParts + 1)
        return Text52->setFocus();
    const QList<InvoiceSheet> chain = chainOf(invoiceLinesOf(rows().database(), m_orders.key()));
    // Must come before the new chain is set, since it empties m_chain.
    LIMPANF();
    // Taken from the second invoice on, an order that fills just one leaves an empty chain.
    m_chain = chain.mid(fromFirst ? 0 : 1);
    CODOSNF = m_orders.key();
    if (!m_chain.isEmpty())
        showLoaded(fromFirst ? "SERÁ GERADA OUTRA NOTA FISCAL COM OS ÍTENS A PARTIR DE 23!" : restFollows,
                   "DADOS DA NOTA CARREGADOS");
}

// The boxes of the invoice just saved stay for the next one.
void Form7::CONTINUANF()
{
    // save() comes here only with two or more entries, so first() in showLoaded has one to show.
    m_chain.removeFirst();
    showLoaded(restFollows, "DADOS DA NOTA CARREGADOS! DIGITE O NÚMERO DA NOTA SUBSEQUENTE!!!!");
    Text1->setFocus();
}

void Form7::showLoaded(const QString &ofNextInvoice, const QString &loaded)
{
    // The total is that of this invoice alone, not of the order. GRAVACADASTRO stores it as
    // BASEICM.
    MaskEdBox5->setNumber(m_chain.first().total());
    if (const int leftOut = m_chain.first().servicesLeftOut)
        message(QString("A NOTA COMPORTA %1 SERVIÇOS. SERVIÇOS QUE NÃO COUBERAM: %2")
                    .arg(invoiceServices)
                    .arg(leftOut),
                "ATENÇÃO");
    if (m_chain.size() > 1)
        message(ofNextInvoice, "ATENÇÃO");
    message(loaded, "ATENÇÃO");
}

// Drops the loaded lines, and their total with them.
void Form7::LIMPANF()
{
    // Without loaded lines, an amount in the box did not come from an order and stays.
    if (m_chain.isEmpty())
        return;
    m_chain.clear();
    MaskEdBox5->setText({});
    holdBackWrite();
}

// Makes the invoice to print the current row. During a chain no stored invoice is shown, and the box holds
// the number of the invoice just saved.
bool Form7::findPrintable()
{
    if (!isFilled(Text1, "ENCONTRE PRIMEIRO A NF A SER EMITIDA!"))
        return false;
    // A shown invoice is found by its key, because the number in the box may have been typed over
    // since. Either way rows() ends up on the invoice, which reportOfInvoice relies on.
    if (showsRow() ? !rows().moveTo(shownRow()) : !rows().findFirst(equals("NUMERO", Text1->text()))) {
        message("GRAVE PRIMEIRO A NF A SER EMITIDA!", "ATENÇÃO!");
        return false;
    }
    const bool cancelled = rows().text("EXCLUIDA") == "S";
    if (cancelled)
        message("NF EXCLUÍDA!");
    return !cancelled;
}

void Form7::printWithInstalments()
{
    if (!findPrintable())
        return;
    // The instalments are taken from the order, so its number must still be in Text51.
    if (!findOrder())
        return message(noOrder, "ATENÇÃO!");
    ReportControl report =
        reportOfInvoice(Check3D1->isChecked() ? QString("NOTA2I.RPT") : QString("NOTA2.RPT"));
    // DAT1 and VLR1 of the order go to the formulas DT1 and DT1V, and so on up to 3.
    for (const QString &n : QStringList{"1", "2", "3"}) {
        report.setFormula("DT" + n, m_orders.text("DAT" + n));
        report.setFormula("DT" + n + 'V', groupedOrEmpty(m_orders.value("VLR" + n)));
    }
    report.print();
}

ReportControl Form7::reportOfInvoice(const QString &templateName)
{
    ReportControl report = brumela.report(templateName);
    // Uses the row that findPrintable left current, so that call must come first.
    report.setSelection(equals("NF.IDLINHA", rows().key()));
    return report;
}
