/*
 * Runs an order window: it shows one order at a time and saves, closes, reopens or deletes it
 * through an OrderBook. The panels share m_order and m_closed through the window; LIMPATELA()
 * resets both, and showStored() sets them from the stored row. Writing goes through GRAVAOS(),
 * which checks the boxes, hands the step a function that fills the row from the boxes and the
 * panels, and turns errors into messages. After a failure the screen stays, so that the user can
 * go on from what was typed. assemble() has to run after setupUi(), as it finds the controls by
 * name.
 */
#include "orders/orderwindow.h"

#include "fiscal/receiptprompt.h"
#include "orders/itempanel.h"
#include "orders/orderkeys.h"
#include "orders/ordersearch.h"
#include "orders/papers.h"
#include "orders/paymentpanel.h"
#include "orders/peoplepanel.h"
#include "platform/controls/button.h"

#include <QKeyEvent>
#include <QLabel>
#include <QScreen>

OrderWindow::OrderWindow(BRUMELA &brumela, const Handover &given, const OrderProfile &profile)
    : Window(brumela, given), profile(profile), m_standIns(new QWidget(this))
{
    m_standIns->setObjectName("standIns");
    m_standIns->hide();
}

void OrderWindow::assemble()
{
    ready();
    m_keys = new OrderKeys(*this);
    m_searches = new OrderSearch(*this);
    m_people = new PeoplePanel(*this);
    m_items = new ItemPanel(*this);
    m_payment = new PaymentPanel(*this);
    // The receipt prompt asks for the order through a function, as m_order changes with each order
    // shown while the prompt stays the same.
    m_receipt = new ReceiptPrompt(
        *this, brumela, control<Button>("Command3D37"), [this] { return m_order; },
        profile.namesCustomerCode ? InvoiceCustomer::OfTheOrder : InvoiceCustomer::Zero);

    onWrite(control<Button>("Command3D6"), [this] { FECHAOS(); });
    onClick(control<Button>("Command3D2"), [this] { startAfresh(); });
    onWrite(control<Button>("Command3D3"), [this] { EXCLUIOS(); });
    onWrite(control<Button>("Command3D27"), [this] { reopenOrder(); });
    onClick(control<Button>("Command3D11"), [this] { close(); });
    onClick(control<Button>("Command3D22"), [this] {
        if (brumela.allows("PCD") && brumela.allowsReports())
            printPendingOrders(brumela);
    });
    printsShown(control<Button>("Command3D23"), printOrderLabel);
    onClick(control<Button>("Command3D31"), [this] {
        if (brumela.allows("PRF"))
            showCosts(control<QWidget>("MaskEdBox9")->isHidden());
    });
    showCosts(profile.archived && !brumela.isRestricted());
    // This comes after the panels and the prompt have been made, because clearing the screen uses
    // them.
    startAfresh();
    // As wide as the screen allows: the names of parts often differ only at their ends.
    constexpr int widest = 1500, frame = 10;
    resize(qMin(screen()->availableGeometry().width() - frame, widest), minimumHeight());
}

// The conditions run from left to right and stop at the first that fails, so the user gets no
// question about pending items when there is no stored order or no permission. An archived order
// is printed without that question.
void OrderWindow::printsShown(QAbstractButton *button, void (*paper)(BRUMELA &, qint64))
{
    onClick(button, [this, paper] {
        if (brumela.allows("PCD") && isStored("IMPRIMIR") && brumela.allowsPapers() &&
            (this->profile.archived || acceptsPaper(m_items->isPending() || isCorrected(this))))
            paper(brumela, m_order);
    });
}

// Shows or hides the cost boxes with their labels. The separate costs of labour and of parts appear only in
// the archive.
void OrderWindow::showCosts(bool visible)
{
    const QList<QWidget *> totals = {control<QWidget>("MaskEdBox9"), control<QWidget>("MaskEdBox18")};
    const QList<QWidget *> separate = {optional<QWidget>("MaskEdBox7"), optional<QWidget>("MaskEdBox8")};
    for (QLabel *label : controlsOf<QLabel>(this)) {
        // Boxes are reached through their labels' buddies, so that both change together. A label
        // without a buddy gives null, which is in neither list, and is skipped.
        QWidget *box = label->buddy();
        if (!totals.contains(box) && !separate.contains(box))
            continue;
        label->setVisible(visible && (totals.contains(box) || profile.archived));
        // isHidden() tells what was set for the label itself. isVisible() would still be false
        // here while the window has not been shown, as when assemble() calls this.
        box->setVisible(!label->isHidden());
    }
}

bool OrderWindow::eventFilter(QObject *object, QEvent *event)
{
    // These windows are all frames, so the mouse would never find the bare spot that takes a caption away.
    if (event->type() == QEvent::Leave && qobject_cast<Button *>(object))
        hideCaption();
    // Who may not close an order that was called up again is told so where he would type the date.
    if (const auto *date = qobject_cast<DateBox *>(object);
        date && date->isReadOnly() && event->type() == QEvent::KeyPress &&
        static_cast<QKeyEvent *>(event)->text().contains(QRegularExpression("\\w"))) {
        message("ACESSO NEGADO!", "ATENÇÃO");
        return true;
    }
    // Nobody is to type under a grid.
    if (event->type() == QEvent::FocusIn && listArea()->isAncestorOf(qobject_cast<QWidget *>(object)))
        for (Grid *grid : findChildren<Grid *>(Qt::FindDirectChildrenOnly))
            grid->hide();
    return Window::eventFilter(object, event);
}

QWidget *OrderWindow::listArea()
{
    return control<QWidget>("Frame3D2");
}

// The number and the closed mark go first, so that whatever asks for the shown order during the
// clearing finds none. Today's date is set after clearFields(), which would empty it again.
void OrderWindow::LIMPATELA()
{
    m_order = 0;
    m_closed = false;
    clearFields(this);
    control<DateBox>("MaskEdBox4")->setDate(QDate::currentDate());
    control<DateBox>("MaskEdBox5")->setReadOnly(false);
    control<Button>("Command3D3")->setEnabled(false);
    control<QLabel>("Label85")->hide();
    m_receipt->hide();
    for (OrderPanel *panel : m_panels)
        panel->cleared();
}

void OrderWindow::startAfresh()
{
    LIMPATELA();
    control<QWidget>("Text1")->setFocus();
}

void OrderWindow::MOSTRAOS(Recordset &order)
{
    // Clearing first makes the panels forget the order before. The payment panel then takes the
    // due dates as called up, whereas showStored() alone, as after store(), treats them as newly
    // agreed.
    LIMPATELA();
    showStored(order);
    control<DateBox>("MaskEdBox5")->setReadOnly(brumela.isRestricted());
    m_items->showLastLine();
    holdBackWrite();
}

// A closing date that was typed is not stored before the closing, and stays in its box until then.
void OrderWindow::showStored(Recordset &order)
{
    auto *closing = control<DateBox>("MaskEdBox5");
    // The typed date is kept aside because showFields() overwrites the box with the stored one,
    // which is Null for an open order.
    const QString typed = closing->text();
    m_order = order.key();
    m_closed = !order.isNull("FECHAMENTO");
    showFields(this, order);
    if (!m_closed)
        closing->setText(typed);
    if (order.isNull("COTACAO"))
        control<DateBox>("MaskEdBox4")->setDate(QDate::currentDate());
    // Deletion is possible only from here until the next LIMPATELA(). EXCLUIOS() depends on it, as
    // it removes m_order without looking whether there is one.
    control<Button>("Command3D3")->setEnabled(true);
    control<QLabel>("Label85")->show();
    for (OrderPanel *panel : m_panels)
        panel->shown(order);
}

void OrderWindow::showStored(qint64 order)
{
    Recordset row(*brumela.BDGERAL, profile.orders);
    if (row.moveTo(order))
        showStored(row);
}

bool OrderWindow::isOpen()
{
    if (m_closed)
        message(orderIsClosed, "ATENÇÃO");
    return !m_closed;
}

// For an archived window the answer is false without a message when no order is shown.
bool OrderWindow::isStored(const QString &purpose)
{
    if (!m_order && !profile.archived)
        message("GRAVE OU ENCONTRE O ORÇAMENTO ANTES DE " + purpose + '!', "ATENÇÃO");
    return m_order;
}

bool OrderWindow::VALIDAORC()
{
    return isFilled(control<QWidget>("Combo2"), "PREENCHIMENTO OBRIGATORIO - NOME");
}

OrderBook OrderWindow::book()
{
    return {*brumela.BDGERAL, *brumela.BDFISCAL, profile};
}

// The step decides what happens to the order and passes the inner function on to the book, which
// calls it with the row to fill. When somebody else has changed the order, the payment panel is
// brought up to date before the error is shown, so the next attempt starts from what is stored
// now.
bool OrderWindow::GRAVAOS(const Step &step)
{
    if (!checkBoxes() || !m_people->acceptsCustomer() || !m_people->mayReplaceCustomer())
        return false;
    try {
        OrderBook orders = book();
        step(orders, [this](Recordset &row) {
            writeFields(this, row);
            for (OrderPanel *panel : m_panels)
                panel->write(row);
        });
        if (orders.hasDroppedDiscount())
            message(discountDropped, "ATENÇÃO");
        return true;
    } catch (const ChangedElsewhere &change) {
        m_payment->catchUp();
        showError(change);
    } catch (const Refusal &refusal) {
        showError(refusal);
    } catch (const Error &error) {
        if (profile.writeFailed.isEmpty())
            showRefusedWrite(error);
        else
            message(withCause(profile.writeFailed, error), "ATENÇÃO");
    }
    return false;
}

bool OrderWindow::store(const Step &step)
{
    if (!GRAVAOS(step))
        return false;
    guarded([this] { showStored(m_order); }); // the order is stored, even if it can't be read now
    return true;
}

// A number of 0 means a new order, which needs another permission than a change. A stored order is
// closed if the box holds a closing date and is only saved otherwise. The screen is cleared after
// success alone.
void OrderWindow::FECHAOS()
{
    if (!brumela.allowsChanges() || !brumela.allows(m_order ? QString("ACD") : QString("ICD")))
        return;
    if (m_closed)
        return message("ESTA O.S JÁ ESTÁ FECHADA! VOCÊ NÃO PODE FAZER ALTERAÇÕES", "ATENÇÃO");
    if (!m_people->acceptsCustomer() || !VALIDAORC())
        return;
    if (!m_order)
        return addOrder();
    if (!m_items->mayDropTyped())
        return;
    const std::optional<QDate> closing = control<DateBox>("MaskEdBox5")->date();
    if (closing ? closeOrder(*closing) : saveOrder())
        startAfresh();
}

void OrderWindow::addOrder()
{
    control<DateBox>("MaskEdBox4")->keepToday(); // the window may have been left open since another day
    // The step itself sets m_order, since store() reads the order again by that number. If
    // create() throws, it stays 0 and the order still counts as new.
    if (!store([this](OrderBook &orders, const OrderBook::Boxes &boxes) { m_order = orders.create(boxes); }))
        return;
    m_keys->setOwnOrder(m_order);
    message("Orçamento Cadastrado com Código: " + QString::number(m_order), "Inclusão");
    // Whoever declines is asked about a half-typed line only then. If that line may not be
    // dropped, the window waits for it as if the answer had been yes.
    if (ask("Você deseja incluir Ítens?", "ATENÇÃO") || !m_items->mayDropTyped())
        m_items->awaitFirstLine();
    else
        startAfresh();
}

bool OrderWindow::saveOrder()
{
    bool unbilled = false;
    const bool saved = GRAVAOS([&](OrderBook &orders, const OrderBook::Boxes &boxes) {
        unbilled = (profile.tellsOfOpenSale && m_items->hasLines()) || m_payment->wasReopened();
        orders.save(m_order, boxes);
    });
    if (saved && unbilled) {
        m_keys->setOwnOrder(m_order);
        message("GRAVADA EM ABERTO: FALTA A DATA DE FECHAMENTO", "ATENÇÃO");
    }
    return saved;
}

bool OrderWindow::closeOrder(const QDate &date)
{
    if (!m_payment->allowsClosing(date))
        return false;
    // The box decides, as an emptied one leaves CONVENIO as it is. An untouched one may be out of date.
    const auto *box = optional<ComboBox>("Combo7");
    const auto agreement = box->isTouched() ? std::optional(box->text()) : std::nullopt;
    const bool closed = GRAVAOS([&](OrderBook &orders, const OrderBook::Boxes &boxes) {
        // Both checks come before the boxes are written and throw if the lines or the bill differ
        // from what the user has seen. The items catch up here, and the exception goes on to
        // GRAVAOS(), where the payment panel does the same.
        const auto boxesIfSeen = [&](Recordset &row) {
            m_items->requireSeen();
            m_payment->requireSeen(row);
            boxes(row);
        };
        try {
            orders.close(m_order, boxesIfSeen, m_payment->bill(), date, agreement);
        } catch (const ChangedElsewhere &) {
            m_items->catchUp();
            throw;
        }
    });
    if (!closed)
        return false;
    m_keys->setOwnOrder(m_order);
    if (profile.announcesWarranty)
        message("GARANTIA PARA ORDEM DE SERVIÇO GERADA E FECHADA.", "ATENÇÃO");
    return true;
}

// The first attempt passes false, and paid instalments make it come back with HasPaidReceivables.
// Only a confirmed question leads to the second attempt with true. NotPossible on an order that is
// closed on the screen goes on to the row below, which shows whether it is open by now.
void OrderWindow::reopenOrder()
{
    if (!brumela.allowsChanges() || !brumela.allows("ACD") || !m_order)
        return;
    using enum OrderBook::Reopening;
    try {
        OrderBook::Reopening outcome = book().reopen(m_order, false);
        if (outcome == HasPaidReceivables && confirm("ESTA O.S TEM PARCELAS JÁ PAGAS, E O REGISTRO DESSES "
                                                     "PAGAMENTOS SERÁ EXCLUÍDO. DESEJA DESTRAVAR?",
                                                     "ATENÇÃO"))
            outcome = book().reopen(m_order, true);
        if (outcome == HasPaidReceivables || (outcome == NotPossible && !m_closed))
            return;
    } catch (const Error &error) {
        return showRefusedWrite(error);
    }
    // What was typed on the closed order stays. Another desk may have reopened it first.
    Recordset order(*brumela.BDGERAL, profile.orders);
    if (!order.moveTo(m_order))
        return;
    if (!order.isNull("FECHAMENTO"))
        return message("ESTE ORÇAMENTO FOI FECHADO SEM VALIDAÇÃO! VALIDE-O ANTES DE DESTRAVAR.", "ATENÇÃO");
    // The mark is cleared before the panels catch up, as the payment panel leaves the dates of a
    // closed order alone.
    m_closed = false;
    m_receipt->hide();
    m_items->catchUp();
    m_payment->reopened();
}

void OrderWindow::EXCLUIOS()
{
    if (!brumela.allows("ECD") || !brumela.allowsChanges() || !isOpen())
        return;
    try {
        if (confirm("Você tem certeza que deseja excluir?", "ATENÇÃO"))
            book().remove(m_order);
    } catch (const Error &error) {
        return showRefusedWrite(error);
    }
    startAfresh();
}
