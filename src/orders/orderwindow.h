#pragma once

#include "orders/rules/lifecycle.h"
#include "platform/windows/brumela.h"
#include "platform/windows/window.h"

#include <stdexcept>

class ItemPanel;
class OrderKeys;
class OrderPanel;
class OrderSearch;
class PaymentPanel;
class PeoplePanel;
class ReceiptPrompt;

// What all order windows share: the order that is shown, and its saving, closing, reopening and deletion. A
// window brings its .ui file and its profile, and adds its own buttons:
//
//     Form82::Form82(BRUMELA &brumela, const Handover &given)
//         : OrderWindow(brumela, given, quickOrderProfile())
//     {
//         setupUi(this);
//         assemble();
//         printsShown(Command3D1, printQuickOrder);
//     }
//
// A box with a `column` shows that column of the order; those of the item panel have none.
class OrderWindow : public Window
{
public:
    const OrderProfile &profile;
    using Window::brumela;

    qint64 shownOrder() const { return m_order; } // its CODIGO; 0 when there is none
    bool OSFECHADA() const { return m_closed; }   // whether the order was closed when it was shown

    void MOSTRAOS(Recordset &order);
    void LIMPATELA();

    bool isOpen();                         // false after the message that the order is closed
    bool isStored(const QString &purpose); // false after the message that it has to be, for this purpose

    // Checks the boxes, lets `step` store them with whatever else it does, and shows what was stored. False
    // after a message when nothing was; the screen then stays as typed.
    using Step = std::function<void(OrderBook &, const OrderBook::Boxes &)>;
    bool store(const Step &step);
    OrderBook book();

    // Find a control by the name that it has in all order windows. control() throws when the window lacks it;
    // optional() makes a hidden stand-in.
    template <class Control> Control *control(const QString &name) const;
    template <class Control> Control *optional(const QString &name) const;

    OrderKeys &keys() { return *m_keys; }
    OrderSearch &searches() { return *m_searches; }
    PeoplePanel &people() { return *m_people; }
    ItemPanel &items() { return *m_items; }
    // The area that the grids of searches and lines cover.
    virtual QWidget *listArea();

protected:
    OrderWindow(BRUMELA &brumela, const Handover &given, const OrderProfile &profile);

    // After setupUi(): makes the panels that every window has, and clears the screen.
    void assemble();
    // Makes the button print a paper of the shown order, if the user may print.
    void printsShown(QAbstractButton *button, void (*paper)(BRUMELA &, qint64));
    // Whether the screen holds all that an order needs to be saved.
    virtual bool VALIDAORC();

    bool eventFilter(QObject *object, QEvent *event) override;

private:
    friend class OrderPanel;
    void showCosts(bool visible);

    void showStored(Recordset &order);
    void showStored(qint64 order);
    bool GRAVAOS(const Step &step);
    void FECHAOS();
    void addOrder();
    bool saveOrder();
    bool closeOrder(const QDate &date);
    void reopenOrder();
    void EXCLUIOS();
    void startAfresh();

    qint64 m_order = 0;
    bool m_closed = false;
    QList<OrderPanel *> m_panels;
    OrderKeys *m_keys = nullptr;
    OrderSearch *m_searches = nullptr;
    PeoplePanel *m_people = nullptr;
    ItemPanel *m_items = nullptr;
    PaymentPanel *m_payment = nullptr;
    ReceiptPrompt *m_receipt = nullptr;
    QWidget *m_standIns;
    QPointer<QWidget> m_beforeGrid; // the control that had the cursor before a grid was shown
};

template <class Control> Control *OrderWindow::control(const QString &name) const
{
    if (auto *found = findChild<Control *>(name))
        return found;
    throw std::logic_error("the window has no " + name.toStdString());
}

template <class Control> Control *OrderWindow::optional(const QString &name) const
{
    if (auto *found = findChild<Control *>(name))
        return found;
    auto *standIn = new Control(m_standIns);
    standIn->setObjectName(name);
    return standIn;
}
