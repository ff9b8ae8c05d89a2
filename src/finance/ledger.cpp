#include "finance/ledger.h"

#include "finance/entries.h"
#include "platform/controls/overlay.h"
#include "platform/database/values.h"
#include "platform/system/programs.h"
#include "platform/windows/brumela.h"

#include <QRegularExpression>

namespace
{

const QString accountMissing = "PREENCHIMENTO OBRIGATORIO - CONTA";
const QString kindMissing = "PREENCHIMENTO OBRIGATORIO - TIPO (C ou D) ";
const QString added = "Lançamento Cadastrado com Código: ";

// An entry as the search lists it: the code alone would tell nobody which one to pick.
const QString entryLine =
    "printf('%d   -   %s   -   %s/%s/%s   -   %s', CODIGO, NOMECREDOR, substr(VENCIMENTO, 9, 2), "
    "substr(VENCIMENTO, 6, 2), substr(VENCIMENTO, 1, 4), "
    "iif(PAGAMENTO IS NULL, 'em aberto', 'pago'))";

// "S/N" is no number: the bill gets its own later.
bool isNumbered(const QString &invoice)
{
    static const QRegularExpression figure("[1-9]");
    return invoice.contains(figure);
}

} // namespace

Form13::Form13(BRUMELA &brumela, const Handover &given) : Register(brumela, given)
{
    setupUi(this);
    start({.table = "CTASPAGAR",
           .required = {{Text7, accountMissing},
                        {Text10, kindMissing},
                        {Text11, "PREENCHIMENTO OBRIGATORIO - TIPO (P ou B) "},
                        {MaskEdBox1, "PREENCHIMENTO OBRIGATORIO - VENCIMENTO"},
                        {MaskEdBox15, "PREENCHIMENTO OBRIGATORIO - VALOR"}},
           .first = Text1,
           .consult = "CCP",
           .include = "ICP",
           .alter = "ACP",
           .remove = "ECP",
           .together = {.groups = {"TIPO PARCELAS VALORR DOLAR VALORU", "TIPO CREDOR NOMECREDOR",
                                   "PAGAMENTO CONTA FORMA CHEQUE"},
                        .pairs = {"CREDOR NOMECREDOR", "CENTRO NOMECENTRO"}}});
    m_boxes.start();
    m_papers.start();
    setUpSearches();
    setUpSeries();
    onClick(Command3D1, [this] { startProgram(this->brumela.settings, "programas/calculadora"); });
    LIMPALANC();
}

void Form13::MOSTRALANC()
{
    Register::MOSTRACADASTRO();
    if (!showsRow())
        return;
    if (Text5->text().isEmpty())
        Text5->setText("1");
    if (!rows().isNull("VALORR"))
        MaskEdBox15->setNumber(withSignOf(Text10->text(), rows().value("VALORR").toDouble()));
    Text5->takeAsShown();
    MaskEdBox15->takeAsShown();
    m_shownAmount = amount();
    m_shownWithoutCode = rows().isNull("CREDOR");
    m_boxes.shown();
    if (!m_boxes.showAccount())
        Command3D11->setFocus();
}

void Form13::LIMPALANC()
{
    const QString count = Text2->text();
    Register::LIMPACADASTRO();
    Text2->setText(count);
    MSFlexGrid1->hide();
    m_boxes.reset();
    m_shownWithoutCode = false;
}

bool Form13::VALIDALANC()
{
    if (!Register::VALIDACADASTRO())
        return false;
    if (!m_shownWithoutCode && !isFilled(Text18, "PREENCHIMENTO OBRIGATORIO - CREDOR"))
        return false;
    if (!checkBoxes())
        return false;
    if (Text10->text() != "C" && Text10->text() != "D") { // no report would list the entry
        message(kindMissing, "ATENÇÃO!");
        Text10->setFocus();
        return false;
    }
    if (Text7->isTouched() && !m_boxes.showAccount()) { // a stored one may have been deleted since
        Command3D11->setFocus();
        return false;
    }
    m_boxes.fillEmptyAmounts();
    return true;
}

// The next bill is another party's, with another due date or else another invoice and amount. Or it is the
// same party's, with all three of them, or another month's over one that is paid.
bool Form13::isTypedOver()
{
    if (!showsRow())
        return false;
    const bool hasOtherDueDate = MaskEdBox1->isCorrected();
    if (isOtherParty())
        return hasOtherDueDate || (Text3->isCorrected() && MaskEdBox15->isCorrected());
    const bool hasOtherInvoice =
        isNumbered(Text3->untouchedText()) && !isBlank(Text3->text()) && Text3->namesAnother();
    const bool hasOtherAmount = MaskEdBox15->isCorrected() && inCents(amount()) != inCents(m_shownAmount);
    const auto monthOf = [](const QString &date) { return date.mid(3); };
    const bool isPaid = !MaskEdBox2->untouchedText().isEmpty();
    return hasOtherDueDate &&
           ((hasOtherInvoice && hasOtherAmount) ||
            (isPaid && monthOf(MaskEdBox1->text()) != monthOf(MaskEdBox1->untouchedText())));
}

bool Form13::isOtherParty() const
{
    return Combo2->namesAnother() && !isBlank(Combo2->untouchedText());
}

// The shown entry keeps its payment and its cheque. Another party has another invoice, another invoice has
// its own instalments, and an order's instalment keeps the order's number: whoever reopens the order deletes
// all that bears it.
void Form13::beginNew()
{
    Register::beginNew();
    m_shownWithoutCode = false;
    clearUntouched({MaskEdBox2, Text17});
    if (isOtherParty() || (Text3->isCorrected() && !Text8->isTouched()) ||
        (Text10->text() == "C" && !isBlank(Text8->text())))
        clearUntouched({Text3, Text5, Text8});
    if (Text5->text().isEmpty())
        Text5->setText("1");
}

void Form13::GRAVALANC()
{
    if (!rows().isAdding())
        markInstalmentPaid(rows(), false); // it may be corrected to another instalment
    m_lacksOthers = Text5->number() > 1 && Text8->number() <= 1 &&
                    (rows().isAdding() || rows().value("PARCELAS").toInt() <= 1);
    writeFields(Frame33, rows());
    if (rows().isAdding() || amount() != m_shownAmount)
        rows().set("VALORR", amount());
}

double Form13::amount() const
{
    return withSignOf(Text10->text(), MaskEdBox15->number());
}

void Form13::storeBelongings(bool)
{
    markInstalmentPaid(rows());
}

void Form13::removeBelongings()
{
    markInstalmentPaid(rows(), false);
}

void Form13::stored(bool change)
{
    QStringList lines;
    if (!change)
        lines.append(added + rows().text("CODIGO"));
    if (m_lacksOthers)
        lines.append("SÓ UMA DAS " + Text5->text() +
                     " PARCELAS FOI GRAVADA! SE AS OUTRAS AINDA NÃO EXISTEM, ENCONTRE-A DE NOVO E USE "
                     "\"Múltiplo\".");
    if (!lines.isEmpty())
        message(lines.join('\n'), change ? QString("ATENÇÃO!") : "Inclusão");
}

void Form13::setUpSearches()
{
    onSearch(Command3D30, {.code = Text1,
                           .codeNotFound = "MOVIMENTO NAO ENCONTRADO",
                           .text = Combo2,
                           .textColumn = "NOMECREDOR",
                           .textNotFound = "MOVIMENTO NÃO ENCONTRADO",
                           .nothingTyped = "INFORME O MOVIMENTO OU PEDAÇOS DO NOME DO CREDOR/PAGADOR",
                           .list = List1,
                           .area = Frame2,
                           .flag = "CCP",
                           .besideBoxes = true,
                           .listed = entryLine});
    onChange(Text3, [this] { findInvoice(); });

    MSFlexGrid1->setHeadings({{"Lançamento", 85},
                              {"Credor", 240},
                              {"Vencimento", 85},
                              {"Pagamento", 85},
                              {"Valor", 85, Qt::AlignRight},
                              {"Cheque", 90},
                              {"OS", 105},
                              {"Parcela", 60}});
    onClick(Command3D7, [this] { findCheques(); });
    connect(MSFlexGrid1, &Grid::picked, this, [this](int row) {
        MaskEdBox2->setFocus(); // a cheque is looked for when it has been paid
        guarded([&] { showRow(MSFlexGrid1->key(row)); });
    });
    MSFlexGrid1->onGiveUp([this] {
        giveTextBack(Text17);
        Text17->setFocus();
        MSFlexGrid1->hide();
    });
}

void Form13::findCheques()
{
    if (!brumela.allows("CCP"))
        return;
    MSFlexGrid1->clearRows();
    if (isBlank(Text17->text()))
        return message("DIGITE AO MENOS UMA PARTE DO NUMERO DO CHEQUE", "ATENÇÃO!");
    // Few entries have a cheque. With above() and the + in the ORDER BY, only the index of the cheques is
    // read.
    const Condition wanted = above("CHEQUE", "") && like("CHEQUE", contains(Text17->text()));
    Query found = select(rows().database(),
                         "CODIGO, NOMECREDOR, VENCIMENTO, PAGAMENTO, VALORR, CHEQUE, FATURA, PARCELA",
                         "CTASPAGAR", wanted, "ORDER BY +CODIGO");
    const auto day = [&](int column) { return dateText(QDate::fromString(found.text(column), Qt::ISODate)); };
    while (found.next())
        MSFlexGrid1->addRow({found.text(0), found.text(1), day(2), day(3), groupedOrEmpty(found.value(4)),
                             found.text(5), found.text(6), found.text(7)},
                            found.whole(0));
    if (MSFlexGrid1->rowCount() > 0)
        return MSFlexGrid1->layOver(Frame33);
    message("CHEQUE NÃO ENCONTRADO", "ATENÇÃO!");
    if (!isCorrected(this, {Text17})) // else it is the cheque of the payment that is being typed
        keepOnly(Text17);
}

// Typing an order's or an invoice's number is the quick way to its entry, and to the next one to be paid.
// Typed over the number of a shown entry, it may also be a correction: the question tells.
void Form13::findInvoice()
{
    const bool findsByCode = !isBlank(Text1->text()) && Text1->isCorrected();
    const bool isAnother = !showsRow() || (isNumbered(Text3->text()) && Text3->namesAnother());
    if (findsByCode || !isAnother || isBlank(Text3->text()) || !brumela.holds("CCP"))
        return;
    Recordset known(rows().database(), "CTASPAGAR");
    const Condition wanted = equals("FATURA", Text3->text());
    if (!known.findFirst(wanted && isNull("PAGAMENTO")) && !known.findFirst(wanted))
        return;
    if (holdsMoreThanInvoice() &&
        !confirm(
            "JÁ EXISTE UM LANÇAMENTO COM ESTA FATURA! DESEJA EXIBI-LO NO LUGAR DO QUE ESTÁ SENDO DIGITADO?",
            "ATENÇÃO!"))
        return;
    showRow(known.key());
}

bool Form13::holdsMoreThanInvoice() const
{
    return std::ranges::any_of(controlsOf(Frame33), [this](QWidget *control) {
        const auto *field = dynamic_cast<Field *>(control);
        return field && control != Text3 && control != Text5 && !isBlank(field->fieldText());
    });
}

void Form13::setUpSeries()
{
    onClick(Command3D10, [this] { askForSeries(); });
    onWrite(Command3D12, [this] { createSeries(); });
    onClick(Command3D19, [this] { closeSeries(); });
}

void Form13::askForSeries()
{
    if (!brumela.allowsChanges() || !brumela.allows("ICP") || !isFilled(Text7, accountMissing) ||
        !m_boxes.showAccount())
        return;
    if (const double missing = Text5->number() - std::max(1.0, Text8->number()); missing > 0)
        Text2->setNumber(missing);
    showAmid(Frame1, Frame2);
    Text2->setFocus();
}

// The entry on the screen is the model for the series. A new one is stored with it, as its first; a stored
// one stays as it is.
void Form13::createSeries()
{
    if (!VALIDALANC())
        return;
    if (showsRow() && MaskEdBox2->isCorrected() && !MaskEdBox2->text().isEmpty()) // no copy takes it
        return message("GRAVE PRIMEIRO O PAGAMENTO DESTE LANÇAMENTO!", "ATENÇÃO!");
    Series series = {.due = *MaskEdBox1->date(), .count = Text2->text().toInt()};
    if (!series.isPossible()) {
        message("VALOR INVALIDO", "ATENÇÃO!");
        return Text2->setFocus();
    }
    if (!isBlank(Text8->text()))
        series.parcel = Text8->text().toInt();
    const auto writeModel = [this] {
        GRAVALANC();
        if (Text10->text() == "D")
            rows().set("VALORR", withSignOf("D", qAbs(MaskEdBox15->number())));
    };
    QString words = "O LANÇAMENTO " + QString::number(shownRow()) + " FICOU COMO ESTAVA.";
    try {
        Transaction transaction(rows().database());
        if (!showsRow()) {
            rows().addNew();
            writeModel();
            rows().update();
            markInstalmentPaid(rows());
            words = added + rows().text("CODIGO") + '.';
        }
        addSeries(rows(), series, writeModel);
        transaction.commit();
    } catch (const std::exception &error) {
        rows().cancelUpdate();
        return showRefusedWrite(error);
    }
    message(words + "\nMAIS " + QString::number(series.count) + ", UM POR MÊS, DE " +
                dateText(series.due.addMonths(1)) + " ATÉ " + rows().text("VENCIMENTO") + '.',
            "Inclusão");
    LIMPALANC();
    closeSeries();
}

void Form13::closeSeries()
{
    Text1->setFocus();
    Frame1->hide();
}
