/*
 * Runs the requisition screen, from typing an order to posting its delivery. The overrides hook
 * into the saving of Register: maySave asks the user, GRAVACADASTRO checks the stored row,
 * storeBelongings posts the delivery, and m_payables carries the new codes from there to stored.
 * JAENTREGUE and m_postedTexts describe the requisition as it was shown, and the boxes are held
 * against them to tell a first delivery from a later correction. The part picker fills m_lines and
 * can list a part's purchases, from which another requisition is opened.
 */
#include "purchasing/requisitions.h"

#include "common/codeandname.h"
#include "common/modes.h"
#include "common/rules/makers.h"
#include "common/rules/namedparts.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"
#include "purchasing/delivery.h"
#include "purchasing/requisition.h"

namespace
{

const QString notFound = "REQUISIÇÃO NÃO ENCONTRADA!";
const QString partNotFound = "PEÇA NÃO ENCONTRADA";
const QString postingStays = "ESTA ENTREGA JÁ FOI LANÇADA! O ESTOQUE E AS CONTAS A PAGAR FICAM COMO ESTÃO. "
                             "SE FOR O CASO, CORRIJA-OS À PARTE.";

// All columns that a delivery posts form one group, which two desks can't change at once.
Together postedTogether()
{
    const QString supplier = "CODCRE NOMCRE";
    const QStringList lines = numbered("CODPEC# NOMPEC# QTD# VLU# VLT#", requisitionLines);
    QStringList posted = lines + QStringList{supplier, "VALOR", "DATENT", "FATURA"};
    for (int number = 1; number <= requisitionDueDates; ++number)
        posted.append(dueDateColumn(number));
    // One string joined by blanks is one group. postedTexts splits it at the same blanks, so no
    // column name may contain any.
    return {.groups = {posted.join(' ')},
            .pairs = numbered("CODPEC# NOMPEC#", requisitionLines) << supplier,
            .lines = lines};
}

} // namespace

Form17::Form17(BRUMELA &brumela, const Handover &given) : Register(brumela, given)
{
    setupUi(this);
    start({.table = "REQUISICAO",
           .key = "INDICE",
           .required = {{MaskEdBox1, "PREENCHIMENTO OBRIGATORIO - DATA DA REQUISICAO"},
                        {Text18, "PREENCHIMENTO OBRIGATORIO - FORNECEDOR", Combo2},
                        {Text17, "PREENCHIMENTO OBRIGATORIO - REQUISIÇÃO"},
                        {Text3, "PREENCHIMENTO OBRIGATORIO - FATURA"}},
           .first = Text1,
           .afterSave = Text17,
           .together = postedTogether()});
    onKey(Text1, notFound);
    onChange(Text17, [this] { warnOfSameNumber(); });
    CodeAndName{.code = Text18, .name = Combo2, .table = "CREDOR"}.start(*this, *brumela.BDGERAL);
    Combo2->setSource(*brumela.BDGERAL, "CREDOR", "NOME", makers()); // any other creditor can be typed
    m_dueDates.start(*this,
                     {Text9, Text10, Text11, Text22, Text13, Text14, Text15, Text21, Text16, Text19, Text20},
                     [this] { return !showsRow(); });
    onChange(MaskEdBox4, [this] { leaveShownDueDates(); });
    m_lines.start(*this);
    startPartPicker();

    MSFlexGrid1->setHeadings({{"Índice", 65, Qt::AlignRight},
                              {"Pedido", 110},
                              {"Fornecedor", 320},
                              {"Data do Pedido", 110},
                              {"Quantidade", 90, Qt::AlignRight},
                              {"Vlr.Unitário", 110, Qt::AlignRight},
                              {"Vlr.Total", 110, Qt::AlignRight}});
    m_purchases.start(*this, {.grid = MSFlexGrid1,
                              .area = lineArea,
                              .cursor = Text12,
                              .resting = {Command3D22, Command3D17, Command3D16},
                              .pick = [this](qint64 key) { pickPurchase(key); }});
    onClick(Command3D16, [this] { listPurchases(); });
    onClick(Command3D15, [this] { printOrder(); });
    onClick(Command3D12, [this] { printPending(); });
    onClick(Picture2, [this] { openSupplier(); });
}

void Form17::MOSTRACADASTRO()
{
    m_dueDates.keepDaysWhile([this] { Register::MOSTRACADASTRO(); });
    // hadBoth follows the boxes, so it is refreshed after Register has filled them.
    m_lines.shown();
    JAENTREGUE = !rows().isNull("DATENT");
    // Taken once the boxes are filled, since maySave compares their later texts with these.
    m_postedTexts = postedTexts();
}

void Form17::LIMPACADASTRO()
{
    m_purchases.putAway();
    m_dueDates.keepDaysWhile([this] { Register::LIMPACADASTRO(); });
    m_lines.shown();
    // An empty form has no delivery behind it, so a date typed into it will be posted.
    JAENTREGUE = false;
}

// The next purchase has another number, and another date, supplier or invoice.
bool Form17::isTypedOver()
{
    // Correcting the number alone is still a change of the shown row. Number 101 made into 102
    // together with a new date counts as the next purchase.
    return showsRow() && Text17->isCorrected() &&
           (MaskEdBox1->isCorrected() || Text3->isCorrected() || Combo2->namesAnother());
}

// It is still to be delivered.
void Form17::beginNew()
{
    Register::beginNew();
    // The flag and the old date have to go together. With the flag left true, the new purchase's
    // delivery would not be posted; with the old date left in MaskEdBox3, it would be posted by
    // the first save.
    JAENTREGUE = false;
    clearUntouched({MaskEdBox3});
    leaveShownDueDates();
}

// The purchase that a new one was typed over keeps its later due dates when the new one is first due on
// another day.
void Form17::leaveShownDueDates()
{
    // While a stored row is shown, another first date is only a correction, and its later dates
    // must survive that.
    if (showsRow() || !MaskEdBox4->isCorrected())
        return;
    for (int number = 2; number <= requisitionDueDates; ++number)
        clearUntouched({controlOf(this, dueDateColumn(number))});
}

// What the boxes say of the columns that a delivery posts.
QStringList Form17::postedTexts()
{
    QStringList texts;
    // The texts come in the order in which the fields are visited, so two lists from the same form
    // can be compared as wholes.
    forEachField(this,
                 [&, columns = postedTogether().groups.first().split(' ')](Field &field, QWidget &control) {
                     if (columns.contains(columnOf(control)))
                         texts.append(field.fieldText());
                 });
    return texts;
}

bool Form17::maySave(bool change)
{
    if (!Register::maySave(change))
        return false;
    // Asked only when a posted column differs. Other corrections of a delivered requisition pass
    // without this question.
    if (change && JAENTREGUE && postedTexts() != m_postedTexts &&
        !confirm(postingStays + " GRAVAR ASSIM MESMO?", "ATENÇÃO!"))
        return false;
    // Lines without a code matter only in the save that posts, so an order still awaited passes
    // without the question.
    const QStringList names = m_lines.withoutCode();
    return !isToBePosted() || names.isEmpty() ||
           confirm("SEM O CÓDIGO DA PEÇA, NÃO ENTRA NO ESTOQUE: " + names.join(", ") +
                       ". LANÇAR A ENTREGA ASSIM MESMO?",
                   "ATENÇÃO!");
}

bool Form17::mayDelete()
{
    if (!Register::mayDelete())
        return false;
    // Asks the row itself, since JAENTREGUE is out of date when another desk has posted the
    // delivery meanwhile. The message only informs, and the deletion goes on.
    if (rows().moveTo(shownRow()) && !rows().isNull("DATENT"))
        message(postingStays, "ATENÇÃO!");
    return true;
}

// Holds for a delivery date typed into a requisition that was shown without one. Once it is shown
// with its date, saving it again posts nothing more.
bool Form17::isToBePosted() const
{
    return !JAENTREGUE && !MaskEdBox3->text().isEmpty();
}

void Form17::GRAVACADASTRO()
{
    if (isToBePosted() && showsRow()) {
        // Two desks may both have shown the requisition as undelivered. The first to save fills
        // DATENT, and a second posting from here would count goods and payables twice.
        if (!rows().isNull("DATENT"))
            throw Refusal("ESTA ENTREGA JÁ FOI LANÇADA POR OUTRA ESTAÇÃO! NADA FOI GRAVADO.");
        SharedRow(this).checkAll(rows()); // nothing takes a delivery back
    }
    Register::GRAVACADASTRO();
}

void Form17::storeBelongings(bool)
{
    // isToBePosted still holds here, because JAENTREGUE changes when a row is shown, cleared or
    // begun, not when DATENT is stored. Without a delivery the list is emptied, so that stored
    // doesn't announce the codes of an earlier save.
    m_payables = isToBePosted() ? postDelivery(rows().database(), rows().key()) : QList<Recordset::Key>();
}

void Form17::stored(bool change)
{
    for (const Recordset::Key code : m_payables)
        message("LANÇAMENTO CADASTRADO COM CÓDIGO: " + QString::number(code));
    if (!change)
        message("Requisição Cadastrada com Código: " + QString::number(rows().key()), "Inclusão");
}

void Form17::warnOfSameNumber()
{
    // findLast also moves rows() to the row it finds, and that is the one MOSTRACADASTRO then
    // shows. A row already on the screen is left out, for it could find itself.
    if (showsRow() || isBlank(Text17->text()) || !rows().findLast(equals("REQUISICAO", Text17->text())))
        return;
    if (ask("JÁ EXISTE REQUSIÇÃO PARA ESTE PEDIDO! DESEJA CONSULTAR?", "ATENÇÃO"))
        MOSTRACADASTRO();
}

void Form17::startPartPicker()
{
    CodeAndName{.code = Text12,
                .name = Combo1,
                .table = "PECAS",
                .listed = namedParts(),
                .codeUnknown = partNotFound,
                .onUnknownCode = CodeAndName::Passes}
        .start(*this, *brumela.BDGERAL);
    onClick(Command3D1, [this] { addPart(); });
    onClick(Picture1, [this] { openPart(); });
}

void Form17::addPart()
{
    if (!isFilled(Text12, partNotFound)) // no part has the name beside it
        return;
    Recordset part(*brumela.BDGERAL, "PECAS");
    // The code is looked up afresh, since the picker lets an unknown one stay in the box.
    if (!part.findFirst(equals("CODIGO", Text12->text()))) {
        Text12->markChanged(); // leaving it said so, and will say so again
        Text12->setFocus();
    } else if (!m_lines.add(part)) {
        message("NÃO HÁ LINHA LIVRE! GRAVE, E CONTINUE EM OUTRA REQUISIÇÃO DO MESMO PEDIDO.", "ATENÇÃO!");
    }
}

void Form17::listPurchases()
{
    if (!isFilled(Text12, "ENCONTRE PRIMEIRO A PEÇA A SER PESQUISADA!"))
        return;
    Query found = purchasesOf(*brumela.BDGERAL, Text12->text());
    // A null quantity, price or total leaves its cell empty instead of showing a figure. The query
    // is captured by reference, so each call reads the row that next has reached.
    const auto cell = [&](int column, QString (*format)(double)) {
        return found.isNull(column) ? QString() : format(found.number(column));
    };
    MSFlexGrid1->clearRows();
    while (found.next())
        MSFlexGrid1->addRow({found.text(0), found.text(1), found.text(2), found.text(3), cell(4, numberText),
                             cell(5, groupedText), cell(6, groupedText)},
                            found.whole(0));
    m_purchases.show();
}

// The key is the INDICE that listPurchases gave the row. Another desk may have deleted that
// requisition since the list was filled, hence the message.
void Form17::pickPurchase(Recordset::Key key)
{
    if (!rows().moveTo(key))
        return message(notFound, "ATENÇÃO");
    MOSTRACADASTRO();
}

// One order may have several requisitions, when it has more than fifteen lines: all of them are printed.
void Form17::printOrder()
{
    if (!showsRow())
        return message("GRAVE OU ENCONTRE PRIMEIRO A REQUISIÇÃO A SER IMPRESSA!", "ATENÇÃO!");
    if (!acceptsPaper(isCorrected(this)))
        return;
    if (!MaskEdBox3->text().isEmpty())
        message("Requisição já entregue!", "ATENÇÃO");
    ReportControl report = brumela.report("PEDIDOEX.RPT");
    // Text17 holds the order number, which the requisitions of one order share; INDICE would pick
    // just one of them.
    report.setSelection(equals("REQUISICAO.REQUISICAO", Text17->text()));
    report.print();
}

void Form17::printPending()
{
    if (brumela.allowsReports())
        brumela.report("RELREQ.RPT").print();
}

void Form17::openPart()
{
    // Without a code there is no part to hand over, so the click does nothing.
    if (!isBlank(Text12->text()))
        open("Form9", {.MODO = Mode::ofRequisition, .CODPECA = Text12->text()});
}

void Form17::openSupplier()
{
    if (!isBlank(Text18->text()))
        openBeside("Form5", {.MODO = Mode::ofRequisition, .CODFORN = Text18->text()});
}
