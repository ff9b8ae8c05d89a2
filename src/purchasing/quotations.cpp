/*
 * Runs the screen for price quotations, where one part is offered by several suppliers. The code
 * in Text1 drives it: findPart() looks it up in PECAS, fills the part's boxes and decides what
 * becomes of the suppliers' answers. Register keeps the shown row of COTACAO, and a pick from the
 * listing changes that row through ESCOLHECOTACAO(). The screen may show one quotation's row while
 * Text1 already names another part, so saving, listing and printing first call
 * beginForAnotherPart().
 */
#include "purchasing/quotations.h"

#include "common/codeandname.h"
#include "common/rules/makers.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"

#include <QHeaderView>

namespace
{

// Boxes and table columns are found by names that end in 1 to this number, so a higher value needs
// more of both.
constexpr int offers = 4;
const QString partColumns = "CODIGO NOMEPEC NOMLIN MODELO DESCR PRVENDA PMAX DMAX IMAX FMAX PMIN DMIN IMIN "
                            "FMIN PANT DANT IANT FANT PULT DULT IULT FULT";
// What belongs to one quotation for one part. findPart() finds the boxes by these column names,
// and empties them when the part changes.
const QStringList answers =
    QString("DATCOT RESCOT " + numbered("COTPRE# COTDAT#", offers).join(' ')).split(' ');
const QString notFound = "NÃO EXISTE COTAÇÃO COM ESTE CÓDIGO";

} // namespace

Form31::Form31(BRUMELA &brumela, const Handover &given)
    : Register(brumela, given), m_parts(*brumela.BDGERAL, "PECAS")
{
    setupUi(this);
    start({.table = "COTACAO",
           .key = "COTACAO",
           .added = "Cotação Cadastrada com Código: ",
           .required = {{Combo3, "PREENCHIMENTO OBRIGATORIO - FORNCEDOR"},
                        {Text1, "PREENCHIMENTO OBRIGATORIO - CODIGO DA PEÇA"}},
           .first = Text6,
           .together = {.groups = numbered("CODIGO COTNRE# COTPRE#", offers),
                        .pairs = numbered("COTCRE# COTNRE#", offers) << partColumns,
                        .lines = numbered("COTNRE# COTPRE# COTDAT# COTCRE#", offers)}});
    onKey(Text6, notFound);
    onEnter(MaskEdBox9, [this] { MaskEdBox9->proposeToday(); });
    onChange(Text1, [this] { findPart(); });

    QList<Grid::Heading> headings = {{"Cotação", 62, Qt::AlignRight}, {"Data", 82}};
    for (int i = 1; i <= offers; ++i) {
        const QString number = QString::number(i);
        auto *supplier = fieldOf<ComboBox>(this, "COTNRE" + number);
        CodeAndName{.code = fieldOf<TextBox>(this, "COTCRE" + number),
                    .name = supplier,
                    .table = "CREDOR",
                    .codeUnknown = "FORNECEDOR/CREDOR NÃO ENCONTRADO"}
            .start(*this, *brumela.BDGERAL);
        supplier->setSource(*brumela.BDGERAL, "CREDOR", "NOME", makers()); // any other creditor can be typed
        headings += {{"Fornec." + number, 130}, {"Preço " + number, 72, Qt::AlignRight}};
    }
    MSFlexGrid1->setHeadings(headings);
    // Columns 0 and 1 hold number and date, then name and price alternate. The names are therefore
    // columns 2, 4, 6 and 8, and they share the spare width.
    for (int offer = 1; offer <= offers; ++offer)
        MSFlexGrid1->horizontalHeader()->setSectionResizeMode(2 * offer, QHeaderView::Stretch);
    m_listing.start(*this, {.grid = MSFlexGrid1,
                            .area = priceArea,
                            .cursor = Text1,
                            .resting = {Command3D21, Command3D17, Command3D2},
                            .pick = [this](qint64 key) { ESCOLHECOTACAO(key); }});
    onClick(Command3D2, [this] { listQuotations(); });
    onClick(Command3D16, [this] { print(); });
}

void Form31::LIMPACADASTRO()
{
    // The list goes first, so that it does not stay over an emptied screen.
    m_listing.putAway();
    Register::LIMPACADASTRO();
}

// Runs when the user has changed the part's code. An empty code leaves the screen as it is. For an
// unknown code over another part's data, the write button that was pressed to leave the box does
// nothing that once, so the user sees the changed screen before he stores it.
void Form31::findPart()
{
    if (isBlank(Text1->text()))
        return;
    const bool found = m_parts.findFirst(equals("CODIGO", Text1->text()));
    if (!found) {
        message("NÃO EXISTE PEÇA COM ESTE CÓDIGO", "ATENÇÃO");
        if (showsRow() || (!isBlank(Text30->text()) && !Text30->isTyped())) // another part was there
            holdBackWrite();
    }
    MOSTRAPECA(found);
    if (!showsRow())
        return;
    // What the suppliers said of the shown quotation's own part, they did not say of another one.
    const bool another = isForAnotherPart();
    // With a quotation for part A on the screen, entering B empties the answers that the user has
    // not touched, and those he has touched stay. Entering A again makes the emptied boxes take
    // back what they held.
    for (const QString &column : answers) {
        auto &box = dynamic_cast<Field &>(*controlOf(this, column));
        if (another && !box.isTouched())
            box.bring({});
        else if (!another && box.isBrought())
            box.takeBack();
    }
}

// A quotation's columns for the part are named as in PECAS, except for the part's name. Beside the code of an
// unknown part stays only what the user has typed.
void Form31::MOSTRAPECA(bool found)
{
    // A known part overwrites the boxes, even those the user has typed in.
    for (const QString &column : partColumns.split(' ')) {
        auto &box = dynamic_cast<Field &>(*controlOf(this, column));
        if (found)
            box.bring(m_parts.text(column == "NOMEPEC" ? QString("NOME") : column));
        else if (!box.isTyped())
            box.bring({});
    }
}

// Compares with the stored row, not with the screen, and leaves rows() standing on that row. Case
// does not count: "ab1" and "AB1" are the same part. An empty code or a row that is gone gives
// false.
bool Form31::isForAnotherPart()
{
    return showsRow() && !isBlank(Text1->text()) && rows().moveTo(shownRow()) &&
           rows().text("CODIGO").compare(Text1->text(), Qt::CaseInsensitive) != 0;
}

// A screen that is about another part than the shown quotation is the draft of a new one.
void Form31::beginForAnotherPart()
{
    if (!isForAnotherPart())
        return;
    // The emptied Text6 also makes print() refuse until the draft is stored.
    setShown(0);
    Text6->setText({});
    MaskEdBox9->proposeToday();
}

void Form31::save()
{
    // Must come before the base class stores, or the new part would be written into the quotation
    // that is still shown.
    beginForAnotherPart();
    Register::save();
}

void Form31::listQuotations()
{
    beginForAnotherPart();
    if (isFilled(Text1, "ENCONTRE PRIMEIRO A PEÇA A SER PESQUISADA!") && fillListing())
        m_listing.show();
}

bool Form31::fillListing()
{
    QString columns = "COTACAO, strftime('%d/%m/%Y', DATCOT)";
    for (int offer = 1; offer <= offers; ++offer)
        columns += QString(", COTNRE%1, COTPRE%1").arg(offer);
    // The code of a registered part lists that part's quotations alone. Otherwise the text is
    // searched for within the codes, so an unregistered "12" finds both "A12" and "1234".
    const Condition thisPart = equals("CODIGO", Text1->text());
    const bool registered = m_parts.findFirst(thisPart); // else it is a piece of a code
    Query found = select(*brumela.BDGERAL, columns, "COTACAO",
                         registered ? thisPart : like("CODIGO", contains(Text1->text())), "ORDER BY COTACAO");
    MSFlexGrid1->clearRows();
    while (found.next()) {
        QStringList cells = {found.text(0), found.text(1)};
        // From column 2 on, a supplier's name is followed by his price, hence the step of two.
        for (int name = 2; name < found.columns(); name += 2)
            cells << found.text(name) << groupedOrEmpty(found.value(name + 1));
        // The number stored with the line is the key that the listing hands to ESCOLHECOTACAO().
        MSFlexGrid1->addRow(cells, found.whole(0));
    }
    if (MSFlexGrid1->rowCount() == 0)
        message("COTAÇÃO NÃO ENCONTRADA", "ATENÇÃO!");
    return MSFlexGrid1->rowCount() > 0;
}

void Form31::ESCOLHECOTACAO(Recordset::Key key)
{
    // The quotation may have been deleted since the list was filled; the screen then stays as it
    // was.
    if (!rows().moveTo(key))
        return message(notFound, "ATENÇÃO");
    MOSTRACADASTRO();
}

void Form31::print()
{
    // Otherwise Text6 would still name the earlier quotation, and the paper would show another
    // part than the screen. The report is told that number and nothing else from the boxes.
    beginForAnotherPart();
    if (!isFilled(Text6, "GRAVE OU ENCONTRE PRIMEIRO A COTAÇÃO A SER IMPRESSA!") ||
        !acceptsPaper(isCorrected(this, {Text6})))
        return;
    ReportControl report = brumela.report("COTACAO.RPT");
    report.setSelection(equals("COTACAO.COTACAO", Text6->text()));
    report.print();
}
