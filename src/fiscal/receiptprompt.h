#pragma once

#include "fiscal/receipt.h"
#include "fiscal/ui_receiptprompt.h"

#include <functional>

struct BRUMELA;
class Window;

// The receipt button of an order window, with the prompt for the buyer's CPF or CNPJ that it lays over the
// window. "Avançar" hands the order over and starts QEX; Esc puts the prompt away. The window owns the
// prompt:
//
//     m_receipt = new ReceiptPrompt(*this, brumela, Command3D37, [this] { return m_shown; },
//                                   InvoiceCustomer::Zero);
//
// and calls m_receipt->hide() when it shows another order or is cleared.
class ReceiptPrompt : public QFrame, private Ui::Frame2
{
public:
    // `shownOrder` gives the CODIGO of the order on the screen, or 0.
    ReceiptPrompt(Window &window, BRUMELA &brumela, QAbstractButton *button,
                  std::function<qint64()> shownOrder, InvoiceCustomer customer);

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    bool isAllowed() const;
    void PREPARACUPOM();
    void GERACUPOM();
    void putAway();

    BRUMELA &m_brumela;
    QAbstractButton *const m_button;
    const std::function<qint64()> m_shownOrder;
    const InvoiceCustomer m_customer;
    qint64 m_order = 0; // the order whose buyer the prompt asks for
};
