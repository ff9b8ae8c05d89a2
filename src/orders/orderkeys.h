#pragma once

#include "orders/orderpanel.h"
#include "platform/controls/textbox.h"
#include "platform/database/recordset.h"

#include <functional>

// How an order comes onto the screen: by its code, by its number, or by the arrows of the toolbar, which go
// on from the last order that was shown or found.
class OrderKeys : public OrderPanel
{
public:
    explicit OrderKeys(OrderWindow &window);

    // Shows the first order that meets the condition, or says why not.
    enum class Opening { Shown, NotFound, Refused };
    Opening open(const Condition &which);
    void goOnFrom(qint64 order) { m_cursor.moveTo(order); } // an order that was found but not shown
    void setOwnOrder(qint64 order) { m_ownOrder = order; }  // the order last sold in this window

    void shown(Recordset &order) override;

private:
    void ABREOS(TextBox *box, const QString &column);
    void movesBy(const QString &button, std::function<bool()> move, const QString &atTheEnd);
    bool moveLast();

    TextBox *const Text1 = control<TextBox>("Text1");
    TextBox *const Text2 = control<TextBox>("Text2");
    Recordset m_cursor;
    qint64 m_ownOrder = 0;
};
