/*
 * Asks for the buyer's tax number and hands the order over to QEX. The window's button leads to
 * PREPARACUPOM(), which notes the shown order in m_order and proposes its customer's number.
 * Command3D39 leads to GERACUPOM(), which goes on only while that order is still the one shown,
 * stores the hand-over and starts QEX.
 */
#include "fiscal/receiptprompt.h"

#include "platform/controls/overlay.h"
#include "platform/windows/brumela.h"
#include "platform/windows/window.h"

#include <QDir>
#include <QKeyEvent>
#include <QProcess>
#include <QShortcut>

namespace
{

const QString title = "ATENÇÃO";
const QString notPrinted = "O CUPOM NÃO FOI IMPRESSO: ";

void startQex(const QString &folder)
{
    const QString program = folder + "/QEX";
    // Detached, so QEX outlives this program. If it does not start, the user is warned but the
    // stored hand-over remains.
    if (!QProcess::startDetached(program, {}, folder))
        warn(notPrinted + "NÃO FOI POSSÍVEL INICIAR O PROGRAMA " + QDir::toNativeSeparators(program), title);
}

} // namespace

ReceiptPrompt::ReceiptPrompt(Window &window, BRUMELA &brumela, QAbstractButton *button,
                             std::function<qint64()> shownOrder, InvoiceCustomer customer)
    : QFrame(&window), m_brumela(brumela), m_button(button), m_shownOrder(std::move(shownOrder)),
      m_customer(customer)
{
    setupUi(this);
    hide();
    // The window watches the clicks on its controls, and may be ready already.
    Text49->installEventFilter(&window);
    Command3D39->installEventFilter(&window);
    window.onClick(button, [this] { PREPARACUPOM(); });
    window.onWrite(Command3D39, [this] { GERACUPOM(); });
    for (const Qt::Key key : {Qt::Key_Return, Qt::Key_Enter}) // the box's filter would swallow these keys
        new QShortcut(
            key, this, [this] { Command3D39->click(); }, Qt::WidgetWithChildrenShortcut);
}

bool ReceiptPrompt::isAllowed() const
{
    return m_brumela.allows("ACD") && m_brumela.allowsChanges();
}

void ReceiptPrompt::PREPARACUPOM()
{
    // Hidden first, so that a missing right or an error from the lookup does not leave the prompt
    // standing with another order's number.
    hide();
    if (!isAllowed())
        return;
    m_order = m_shownOrder();
    const std::optional<QString> buyer = buyerTaxNumber(*m_brumela.BDGERAL, m_order);
    if (!buyer)
        message("CLIENTE NÃO CADASTRADO!", title);
    // Only an unregistered customer gets the zeros. A registered one without a number leaves the
    // box empty, and GERACUPOM() then insists on an entry.
    Text49->setText(buyer.value_or("00000000000000"));
    showAmid(this, parentWidget());
    Text49->setFocus();
}

void ReceiptPrompt::GERACUPOM()
{
    if (m_shownOrder() != m_order)
        return PREPARACUPOM(); // the box holds another order's buyer
    if (!isAllowed())
        return;
    if (!isFilled(Text49, "NÃO PODE ESTAR VAZIO. PREECHA COM ZEROS", title))
        return;
    const auto handOver = [this] {
        handOverReceipt(*m_brumela.BDGERAL, m_order, Text49->text(), m_customer);
    };
    try {
        handOver();
    } catch (const Error &error) {
        // The prompt stays open with the typed number, ready for another try.
        return showRefusedWrite(error);
    }
    putAway();
    message("CUPOM GRAVADO", title);
    try {
        // Writes the rows of CUPON again; the invoice filed by the first call is found and left
        // alone. If this fails, QEX is not started, since it could print another desk's rows.
        handOver(); // all desks share CUPON, and another may have filled it while the message stood
    } catch (const Error &error) {
        return warn(notPrinted + error.text(), title);
    }
    startQex(m_brumela.folder);
}

void ReceiptPrompt::putAway()
{
    // The focus moves before the prompt hides, or Qt would pass it to some other control.
    m_button->setFocus();
    hide();
}

void ReceiptPrompt::keyPressEvent(QKeyEvent *event)
{
    if (event->key() == Qt::Key_Escape)
        putAway();
    else
        QFrame::keyPressEvent(event);
}
