/*
 * Shows one receipt as a page of monospaced text and sends that same Coupon to the printer on
 * request. The constructor prepares font and buttons, then showCoupon() reads the receipt into
 * m_coupon, from which printCoupon() prints without reading again.
 */
#include "qex/qexwindow.h"

#include "platform/windows/brumela.h"
#include "qex/printer.h"

namespace
{

const QString title = "ATENÇÃO!";

} // namespace

QexWindow::QexWindow(BRUMELA &brumela, const Handover &given) : Window(brumela, given)
{
    setupUi(this);
    ready();
    QFont font({"Liberation Mono", "Courier New"}, 10);
    font.setStyleHint(QFont::Monospace);
    Text1->setFont(font);
    // Room for the roll's columns plus four more digits: a roll of 40 columns makes the box at
    // least 44 zeros wide.
    Text1->setMinimumWidth(
        QFontMetrics(font).horizontalAdvance(QString(rollOf(brumela.settings).columns() + 4, '0')));
    onClick(Command1, [this] { printCoupon(); });
    onClick(Command2, [this] { cancelOpenReceipt(); });
    onClick(Command3, [this] { close(); });
    // Without a receipt to print, an open one can still be cancelled.
    Command1->setEnabled(false);
    Command3->setFocus();
    // showCoupon() enables Command1 only after reading and laying out have succeeded; when either
    // throws, the button stays disabled.
    guarded([this] { showCoupon(); });
}

void QexWindow::showCoupon()
{
    m_coupon = readCoupon(*brumela.BDGERAL);
    Text1->setPlainText(rollOf(brumela.settings).wholeReceipt(m_coupon));
    Label1->setText("Imprime em: " + Printer(brumela.settings).device());
    Command1->setEnabled(true);
    Command1->setFocus();
}

void QexWindow::printCoupon()
{
    try {
        Printer printer(brumela.settings);
        print(printer, m_coupon);
    } catch (const Refusal &refusal) {
        // A refusal leaves the window open with the coupon still held, so printing can be tried
        // again.
        return warn("O CUPOM NÃO FOI IMPRESSO!\n" + QString::fromUtf8(refusal.what()), title);
    }
    close();
}

void QexWindow::cancelOpenReceipt()
{
    Printer printer(brumela.settings);
    if (!printer.state().isReceiptOpen)
        return message("NÃO HÁ CUPOM ABERTO NA IMPRESSORA!", title);
    printer.cancelReceipt();
    message("CUPOM CANCELADO", title);
}
