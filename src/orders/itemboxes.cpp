#include "orders/itemboxes.h"

#include "common/rules/typedcode.h"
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

// Fills a box in which the user has not typed.
void offer(Field *box, const QString &text)
{
    if (box->isBrought())
        box->bring(text);
}

// Shows a number. One that is there already may have been typed, and stays so.
void showNumber(TextBox *box, double number)
{
    const QString text = numberText(number);
    if (parseNumber(box->text()) != number)
        box->bring(text);
    else if (box->text() != text)
        box->setText(text);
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
    for (QRadioButton *option : m_kind->findChildren<QRadioButton *>())
        window.onLeave(option, [this] {
            const QString kind = m_kind->fieldText();
            const bool becomesService = std::exchange(m_line.TIPO, kind) != kind && kind == "S";
            if (becomesService && !hasTypedMechanic())
                takeOrdersMechanic();
            else
                proposeMechanic();
        });
    window.people().termsChanged = [this] { priceForOrder(); };
    for (QWidget *box : std::initializer_list<QWidget *>{Text3, Combo1})
        window.onLeave(box, [this] { proposeMechanic(); });
    window.onChange(Text11, [this] {
        if (!Text11->isBrought()) {
            if (MaskEdBox16->number() != 0) // without a price, a typed total is all that the line has
                m_line.typedTotal.reset();
            m_line.typedCost.reset();
            showAmounts();
        }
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
    for (const auto &[box, rate] : m_taxes)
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

QString ItemBoxes::linkedService() const
{
    const bool isNamed = m_item && Text10->text() == m_item->code && Combo5->text() == m_item->name;
    return isNamed && profile.fiscalLines ? m_item->linkedService : QString();
}

// Fills the boxes with a line, but for those in which the user has typed.
void ItemBoxes::fill(OrderLine line)
{
    if (!MaskEdBox17->isBrought())
        line.typedTotal = m_line.typedTotal;
    for (const auto &[box, rate] : m_taxes)
        if (!box->isBrought())
            line.rates.*rate = m_line.rates.*rate;
    m_line = line;
    m_isNew = true;
    m_item.reset();
    offer(m_kind, line.TIPO);
    offer(Text10, line.CODDESC);
    offer(Text36, {});
    offer(Combo5, line.DESCRICAO);
    offer(Text11, numberText(line.QTD));
    offer(MaskEdBox16, numberText(line.VLRUNI));
    offer(MaskEdBox18, numberText(line.CUSTOT));
    offer(MaskEdBox59, numberText(line.COMISS));
    if (!hasTypedMechanic()) {
        Text37->bring(line.CODMEC);
        Combo3->bring(line.NOMMEC);
    }
    offer(Text19, line.COMPRADO);
    offer(Text48, line.NF);
    offer(Text52, line.NCM);
    offer(Text51, line.DESCNCM);
    offer(Text53, line.CFOP);
}

void ItemBoxes::fillEmpty(const QString &kind)
{
    fill({.TIPO = kind, .CFOP = profile.fiscalLines ? usualCFOP : QString()});
    for (TextBox *box :
         {Text11, MaskEdBox16, MaskEdBox17, MaskEdBox18, MaskEdBox19, MaskEdBox20, MaskEdBox21, MaskEdBox59})
        offer(box, {});
    proposeMechanic();
}

// Lets the program fill the boxes again, whatever was typed there.
void ItemBoxes::forgetTyping(const QList<QWidget *> &but)
{
    forEachField(control<QWidget>("Frame3D3"), [&](Field &field, QWidget &box) {
        if (!but.contains(&box))
            field.bring(field.fieldText());
    });
}

void ItemBoxes::MOSTRAITEM(Recordset &stored)
{
    forgetTyping();
    fill(OrderLine::of(stored));
    m_isNew = false;
    MaskEdBox17->bring(stored.text("VLRTOT"));
    MaskEdBox21->bring(stored.text("ISS"));
    MaskEdBox20->bring(stored.text("ICM"));
    MaskEdBox19->bring(stored.text("IPI"));
    if (profile.fiscalLines && isBlank(Text53->text())) // a line from a window that knows no CFOP
        Text53->bring(usualCFOP);
    m_shown = line();
}

void ItemBoxes::empty()
{
    forgetTyping();
    fillEmpty();
    m_shown.reset();
}

// Another name or code makes a new line, also when no register has it. It takes nothing from the order's line
// that was in the boxes.
void ItemBoxes::leaveShownLine(const QString &kind)
{
    if (m_isNew)
        return;
    fillEmpty(kind);
    if (line().total() != 0)
        showAmounts();
}

bool ItemBoxes::returnToShownLine()
{
    if (!m_isNew || !m_shown)
        return true;
    if (m_item) { // another item, but the mechanic who did the work is the same
        keepMechanic(*m_shown);
        return true;
    }
    const double seen = line().total(); // nothing, unless the user has typed an amount
    fill(*m_shown);
    m_isNew = false;
    if (line().QTD == m_line.QTD) // else the cost follows the quantity
        m_line.typedCost = m_line.CUSTOT;
    showAmounts();
    proposeMechanic();
    return seen == 0 || seen == line().total();
}

std::optional<Condition> ItemBoxes::namedItem(bool overShown) const
{
    const OrderLine now = line();
    const bool isOther = m_shown && m_item && m_item->code != m_shown->CODDESC;
    if (!m_isNew || (m_shown && !(overShown && isOther)) || (isBlank(now.CODDESC) && isBlank(now.DESCRICAO)))
        return {};
    return isBlank(now.CODDESC) ? sameName("DESCRICAO", now.DESCRICAO) : equals("CODDESC", now.CODDESC);
}

void ItemBoxes::standOn(Recordset &stored)
{
    const OrderLine named = OrderLine::of(stored);
    if (m_item) // with m_shown set, another item that is typed next would change this line too
        keepMechanic(named);
    else
        m_shown = named;
}

void ItemBoxes::keepMechanic(const OrderLine &of)
{
    if (hasTypedMechanic() || isBlank(of.NOMMEC))
        return;
    Text37->bring(of.CODMEC);
    Combo3->bring(of.NOMMEC);
}

bool ItemBoxes::isPending() const
{
    OrderLine now = line();
    if (m_isNew)
        return !isBlank(now.DESCRICAO) || !isBlank(now.CODDESC) || now.total() != 0;
    now.CODDESC = m_shown->CODDESC; // an emptied one is kept, and another would have made a new line
    if (isBlank(now.DESCRICAO))     // the line would keep its name
        now.DESCRICAO = m_shown->DESCRICAO;
    if (!hasTypedMechanic())
        std::tie(now.CODMEC, now.NOMMEC) = std::tie(m_shown->CODMEC, m_shown->NOMMEC);
    return now != *m_shown;
}

// An item that is not on the order yet has the price of the order's customer and discounts as they are now.
void ItemBoxes::priceForOrder()
{
    if (!m_item || !MaskEdBox16->isBrought())
        return;
    MaskEdBox16->bring(numberText(m_item->price(window.people().priceTerms())));
    showAmounts();
}

// Gives the line the order's mechanic. An order's salesperson, beside whom the driver is a lone blank, gets a
// mechanic's code only if a mechanic has his name.
void ItemBoxes::giveOrdersMechanic(OrderLine &line) const
{
    line.NOMMEC = Combo1->text();
    line.CODMEC = Text3->text();
    if (profile.staff == "MECANICO" && Text47->text() != " ")
        return;
    Recordset mechanic(general, "MECANICO");
    line.CODMEC = QString::number(findName(mechanic, "NOME", line.NOMMEC) ? mechanic.key() : 0);
}

// One of the two boxes brings the other.
bool ItemBoxes::hasTypedMechanic() const
{
    return !Text37->isBrought() || !Combo3->isBrought();
}

void ItemBoxes::takeOrdersMechanic()
{
    OrderLine line;
    if (profile.lineMechanic == OrderProfile::Mechanic::Required || m_line.TIPO == "S")
        giveOrdersMechanic(line);
    Text37->bring(line.CODMEC);
    Combo3->bring(line.NOMMEC);
}

void ItemBoxes::proposeMechanic()
{
    const bool isMissing =
        profile.lineMechanic == OrderProfile::Mechanic::Required && isBlank(Combo3->text());
    if (!window.OSFECHADA() && (isMissing || (m_isNew && !hasTypedMechanic())))
        takeOrdersMechanic();
}

void ItemBoxes::BUSCAITEM(TextBox *box, Lookup lookup, const QString &notFound)
{
    if (isBlank(box->text()))
        return;
    if (const auto item = lookup(general, box->text()))
        return take(*item);
    leaveShownLine();
    message(notFound, "ATENÇÃO!");
    window.stayIn(Text10);
}

void ItemBoxes::BUSCAITEMNOME()
{
    if (isBlank(Combo5->text()))
        return;
    const qint64 picked = Combo5->pickedKey(); // see offeredItems()
    const auto item = picked > 0   ? partByKey(general, picked)
                      : picked < 0 ? serviceByKey(general, -picked)
                                   : itemByName(general, Combo5->text());
    if (item)
        return take(*item);
    if (!isBlank(m_line.DESCRICAO)) // the boxes held another item
        window.holdBackWrite();
    leaveShownLine(m_kind->fieldText()); // the kind stays, as the user sees it chosen
    m_line.CUSUNI = 0;                   // the cost belonged to the item before
    m_line.TER.clear();
    message("NÃO FOI ENCONTRADA PEÇA OU SERVIÇO COM ESTE NOME!", "ATENÇÃO");
}

void ItemBoxes::take(const PricedItem &item)
{
    // What the registers don't know stays as typed: who does the work, where a part was bought, and how many,
    // when that was typed into empty boxes before the part. But a service brings its own hours.
    if (!m_item)
        m_typedFirst = !m_shown && !Text11->isBrought() ? Text11->text() : QString();
    const bool keepsQuantity = item.kind == "P" && !isBlank(m_typedFirst) && Text11->text() == m_typedFirst;
    QList<QWidget *> kept = {Text37, Combo3, Text19, Text48};
    if (keepsQuantity)
        kept.append(Text11);
    forgetTyping(kept);
    fill(OrderLine::of(item, window.people().priceTerms()));
    m_item = item;
    Text36->bring(item.factoryCode);
    proposeMechanic();
    recompute();
    if (keepsQuantity)
        warnOfStock();
    else
        Text11->markChanged(); // so that leaving the quantity checks the stock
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
    showNumber(Text11, now.QTD);
    showNumber(MaskEdBox16, now.VLRUNI);
    showNumber(MaskEdBox17, now.total());
    for (const auto &[box, rate] : m_taxes)
        showNumber(box, now.tax(now.rates.*rate));
    showNumber(MaskEdBox18, now.typedCost.value_or(now.cost()));
}

void ItemBoxes::warnOfStock()
{
    const bool isTaken = !m_isNew && window.OSFECHADA(); // the closing has taken it from the stock
    Recordset part(general, "PECAS");
    if (profile.warnsOfStock && !isTaken && m_kind->fieldText() == "P" &&
        part.findFirst(equals("CODIGO", Text10->text())) &&
        double(wholeNumber(Text11->number())) >= part.value("ESTOQUE").toDouble())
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
