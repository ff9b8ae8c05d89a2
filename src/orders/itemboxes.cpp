#include "orders/itemboxes.h"

#include "orders/peoplepanel.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"

#include <QApplication>
#include <QKeyEvent>

namespace
{

// What an order offers by name: the active parts, and the services, whose keys are told apart by a minus. The
// view is this program's own, since the files of a workshop may be older than it.
QString offeredItems(Database &database)
{
    database.execute(R"sql(CREATE TEMP VIEW IF NOT EXISTS ITENS AS
        SELECT IDLINHA AS "rowid", NOME FROM PECAS WHERE ATIVO IS NOT 'N'
        UNION ALL SELECT -IDLINHA, NOME FROM "SERVIÇOS")sql");
    return "ITENS";
}

} // namespace

ItemBoxes::ItemBoxes(OrderWindow &window) : OrderPanel(window)
{
    MaskEdBox16->setEnabled(window.brumela.NIVELACESSO == "MAGICA");
    Combo5->setSource(general, offeredItems(general), "NOME");
    if (profile.filtersItemNames) {
        Combo5->installEventFilter(this);
        Combo5->lineEdit()->installEventFilter(this);
    }
    listStaff(window, Combo3, Text37, "MECANICO", profile.lineMechanicUnknown);

    window.onChange(Text10, [this] { BUSCAITEM(Text10, itemByCode, "PEÇA OU SERVÇO NÃO ENCONTRADO"); });
    window.onChange(Text36, [this] {
        if (!isBlank(Text36->text()) && Text36->text().trimmed() != "0")
            BUSCAITEM(Text36, itemByFactoryCode, "PEÇA OU SERVIÇO NÃO ENCONTRADO");
    });
    window.onEnter(Combo5, [this] { proposeMechanic(); });
    window.onChange(Combo5, [this] { BUSCAITEMNOME(); });
    window.onLeave(Option2, [this] {
        if (Option2->isChecked() && std::exchange(m_line.TIPO, "S") != "S")
            takeOrdersMechanic();
    });
    window.onChange(Text11, [this] {
        if (MaskEdBox16->number() != 0) // without a price, a typed total is all that the line has
            m_line.typedTotal.reset();
        m_line.typedCost.reset();
        showAmounts();
        warnOfStock();
    });
    window.onChange(MaskEdBox16, [this] { recompute(); });
    for (TextBox *box : {Text11, MaskEdBox16})
        window.onLeave(box, [this] {
            if (MaskEdBox17->text().isEmpty() && !this->window.OSFECHADA())
                recompute();
        });
    window.onChange(MaskEdBox18, [this] {
        if (profile.addsTypedCost)
            m_line.typedCost = parseNumber(MaskEdBox18->text());
        MaskEdBox18->setNumber(MaskEdBox18->number());
    });
    acceptTypedAmounts();
}

// For the windows that let a line's total and taxes be typed over. A typed tax is kept as a rate, like the
// taxes of a stored line.
void ItemBoxes::acceptTypedAmounts()
{
    window.onChange(MaskEdBox17, [this] {
        m_line.typedTotal = parseNumber(MaskEdBox17->text());
        showAmounts();
    });
    for (const auto &[box, rate] :
         {std::pair(MaskEdBox21, &TaxRates::ISS), std::pair(MaskEdBox20, &TaxRates::ICM),
          std::pair(MaskEdBox19, &TaxRates::IPI)})
        window.onChange(box, [this, box, rate] {
            if (const double total = line().total(); total != 0)
                m_line.rates.*rate = box->number() / total * 100;
            showAmounts();
        });
}

// The name box takes the keys that the registers take for a name.
bool ItemBoxes::eventFilter(QObject *, QEvent *event)
{
    if (event->type() != QEvent::KeyPress)
        return false;
    const auto *key = static_cast<QKeyEvent *>(event);
    const QString plain = withoutAccents(key->text());
    if (plain.isEmpty() || !plain.front().isPrint() || key->modifiers() == Qt::ControlModifier)
        return false;
    if (!keyFilterAccepts("Name", plain.front()))
        QApplication::beep();
    else if (plain != key->text())
        Combo5->lineEdit()->insert(plain);
    else
        return false;
    return true;
}

OrderLine ItemBoxes::line() const
{
    OrderLine line = m_line;
    line.TIPO = m_kind->fieldText();
    line.CODDESC = Text10->text();
    line.DESCRICAO = Combo5->text();
    line.QTD = isBlank(Text11->text()) ? 1 : Text11->number();
    line.VLRUNI = MaskEdBox16->number();
    line.CUSTOT = MaskEdBox18->number();
    line.COMISS = MaskEdBox59->number();
    line.CODMEC = Text37->text();
    line.NOMMEC = Combo3->text();
    line.COMPRADO = Text19->text();
    line.NF = Text48->text();
    line.NCM = Text52->text();
    line.DESCNCM = Text51->text();
    line.CFOP = Text53->text();
    return line;
}

void ItemBoxes::show(const OrderLine &line)
{
    m_line = line;
    forgetLookup();
    m_kind->setFieldText(line.TIPO);
    Text10->setText(line.CODDESC);
    Text36->setText({});
    Combo5->setText(line.DESCRICAO);
    Text11->setNumber(line.QTD);
    MaskEdBox16->setNumber(line.VLRUNI);
    MaskEdBox18->setNumber(line.CUSTOT);
    MaskEdBox59->setNumber(line.COMISS);
    Text37->setText(line.CODMEC);
    Combo3->setText(line.NOMMEC);
    Text19->setText(line.COMPRADO);
    Text48->setText(line.NF);
    Text52->setText(line.NCM);
    Text51->setText(line.DESCNCM);
    Text53->setText(line.CFOP);
}

void ItemBoxes::MOSTRAITEM(Recordset &stored)
{
    show(OrderLine::of(stored));
    MaskEdBox17->setText(stored.text("VLRTOT"));
    MaskEdBox21->setText(stored.text("ISS"));
    MaskEdBox20->setText(stored.text("ICM"));
    MaskEdBox19->setText(stored.text("IPI"));
    if (profile.fiscalLines && isBlank(Text53->text())) // a line from a window that knows no CFOP
        Text53->setText(usualCFOP);
    Recordset part(general, "PECAS");
    if (profile.warnsOfStock && !window.OSFECHADA() && part.findFirst(equals("CODIGO", m_line.CODDESC)))
        m_stock = part.value("ESTOQUE").toDouble();
}

void ItemBoxes::empty()
{
    show({.CFOP = profile.fiscalLines ? usualCFOP : QString()});
    for (TextBox *box :
         {Text11, MaskEdBox16, MaskEdBox17, MaskEdBox18, MaskEdBox19, MaskEdBox20, MaskEdBox21, MaskEdBox59})
        box->setText({});
    proposeMechanic();
}

void ItemBoxes::forgetLookup()
{
    m_linkedService.clear();
    m_stock.reset();
}

// Gives the line the order's mechanic. An order's salesperson gets a mechanic's code only if a mechanic has
// his name.
void ItemBoxes::giveOrdersMechanic(OrderLine &line) const
{
    line.NOMMEC = Combo1->text();
    line.CODMEC = Text3->text();
    if (profile.staff == "MECANICO")
        return;
    Recordset mechanic(general, "MECANICO");
    line.CODMEC = QString::number(mechanic.findFirst(sameName("NOME", line.NOMMEC)) ? mechanic.key() : 0);
}

void ItemBoxes::takeOrdersMechanic()
{
    OrderLine line;
    giveOrdersMechanic(line);
    Text37->setText(line.CODMEC);
    Combo3->setText(line.NOMMEC);
}

void ItemBoxes::proposeMechanic()
{
    if (profile.lineMechanic == OrderProfile::Mechanic::Required && isBlank(Combo3->text()) &&
        !window.OSFECHADA())
        takeOrdersMechanic();
}

void ItemBoxes::BUSCAITEM(TextBox *box, Lookup lookup, const QString &notFound)
{
    forgetLookup();
    if (isBlank(box->text()))
        return;
    if (const auto item = lookup(general, box->text(), window.people().priceTerms()))
        return take(*item, item->kind == "S");
    message(notFound, "ATENÇÃO!");
    window.stayIn(Text10);
}

void ItemBoxes::BUSCAITEMNOME()
{
    forgetLookup();
    if (isBlank(Combo5->text()))
        return;
    const PriceTerms terms = window.people().priceTerms();
    const qint64 picked = Combo5->pickedKey(); // see offeredItems()
    const auto item = picked > 0   ? partByKey(general, picked, terms)
                      : picked < 0 ? serviceByKey(general, -picked, terms)
                                   : itemByName(general, Combo5->text(), terms);
    if (!item) {
        m_line.CUSUNI = 0; // the cost belonged to the item before
        m_line.TER.clear();
        if (!isBlank(m_line.DESCRICAO)) // the item before still has its code and price in the boxes
            window.holdBackWrite();
        return message("NÃO FOI ENCONTRADA PEÇA OU SERVIÇO COM ESTE NOME!", "ATENÇÃO");
    }
    take(*item, item->kind == "S" || profile.lineMechanic == OrderProfile::Mechanic::Required);
}

void ItemBoxes::take(const PricedItem &item, bool withMechanic)
{
    OrderLine found = OrderLine::of(item);
    found.CODMEC = Text37->text();
    found.NOMMEC = Combo3->text();
    // Purchase details that the user has typed stay; those of the line shown before are dropped.
    if (Text19->isChanged())
        found.COMPRADO = Text19->text();
    if (Text48->isChanged())
        found.NF = Text48->text();
    if (withMechanic)
        giveOrdersMechanic(found);
    show(found);
    Text36->setText(item.factoryCode);
    proposeMechanic();
    recompute();
    Text11->markChanged(); // so that leaving the quantity checks the stock
    if (profile.fiscalLines)
        m_linkedService = item.linkedService;
    if (profile.warnsOfStock && item.kind == "P")
        m_stock = item.stock;
}

void ItemBoxes::recompute()
{
    m_line.typedTotal.reset();
    m_line.typedCost.reset();
    showAmounts();
}

void ItemBoxes::showAmounts()
{
    const OrderLine now = line();
    Text11->setNumber(now.QTD);
    MaskEdBox16->setNumber(now.VLRUNI);
    MaskEdBox17->setNumber(now.total());
    MaskEdBox21->setNumber(now.tax(now.rates.ISS));
    MaskEdBox20->setNumber(now.tax(now.rates.ICM));
    MaskEdBox19->setNumber(now.tax(now.rates.IPI));
    MaskEdBox18->setNumber(now.typedCost.value_or(now.cost()));
}

void ItemBoxes::warnOfStock()
{
    if (m_stock && m_kind->fieldText() == "P" && double(wholeNumber(Text11->number())) >= *m_stock)
        message("O ESTOQUE DESTE PRODUTO FICARÁ ZERADO!", "ATENÇÃO");
}

bool ItemBoxes::isComplete(bool adding)
{
    using enum OrderProfile::Mechanic;
    const QString kind = m_kind->fieldText();
    const QString noMechanic = "PREENCHIMENTO OBRIGATÓRIO - MECÂNICO";
    if (profile.lineMechanic == Required && !(isFilled(Combo3, noMechanic) && isFilled(Text37, noMechanic)))
        return false;
    if (profile.lineMechanic == ForServices && adding && kind == "S" && isBlank(Combo3->text())) {
        message("SERVIÇO SEM MECÂNICO!", "ATENÇÃO");
        return false;
    }
    if (isBlank(Text10->text()))
        message("PEÇA/SERVIÇO SEM CODIGO!", "ATENÇÃO");
    if (kind.isEmpty()) {
        message(adding
                    ? QString("DEFINA SE O ÍTEM É PEÇA, SERVIÇO OU TERCEIRO E TORNE A CLICAR PARA INCLUIR!")
                    : QString("DEFINA SE O ÍTEM É PEÇA, SERVIÇO OU TERCEIRO E TORNE A CLICAR PARA ALTERAR!"),
                "ATENÇÃO");
        return false;
    }
    if (!profile.fiscalLines)
        return true;
    const QString noCode = adding ? QString("PREENCHIMENTO OBRIGATÓRIO - NCM/NBS")
                                  : QString("PREENCHIMENTO OBRIGATÓRIO - NCM/NCS");
    return (kind == "T" || isBlank(Text2->text()) || isFilled(Text52, noCode)) &&
           isFilled(Text53, "PREENCHIMENTO OBRIGATÓRIO - CFOP");
}
