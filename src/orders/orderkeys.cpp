#include "orders/orderkeys.h"

#include "platform/controls/button.h"

OrderKeys::OrderKeys(OrderWindow &window) : OrderPanel(window), m_cursor(general, profile.orders)
{
    for (TextBox *box : {Text1, Text2})
        box->setProperty("rule", "show");
    window.onChange(Text1, [this] { ABREOS(Text1, "CODIGO"); });
    window.onChange(Text2, [this] { ABREOS(Text2, "OS"); });

    const QString noMore = "NAO HÁ MAIS REGISTROS CADASTRADOS";
    movesBy(
        "Command3D8", [this] { return m_cursor.moveFirst(); }, "NAO HA MAIS REGISTROS CADASTRADOS");
    movesBy(
        "Command3D9", [this] { return m_cursor.movePrevious(); }, noMore);
    movesBy(
        "Command3D10", [this] { return m_cursor.moveNext(); }, noMore);
    movesBy(
        "Command3D26", [this] { return moveLast(); }, noMore);
}

void OrderKeys::movesBy(const QString &button, std::function<bool()> move, const QString &atTheEnd)
{
    window.onClick(control<Button>(button), [this, move, atTheEnd] {
        if (move())
            window.MOSTRAOS(m_cursor);
        else
            message(atTheEnd, "ATENÇÃO");
    });
}

// "Último" may go to this window's own last sale first: saving clears the screen while the customer still
// waits for his paper, and by then another desk may have begun a newer sale.
bool OrderKeys::moveLast()
{
    if (profile.returnsToOwnOrder && !window.shownOrder() && m_cursor.moveTo(m_ownOrder))
        return true;
    return m_cursor.moveLast();
}

void OrderKeys::shown(Recordset &order)
{
    if (&order != &m_cursor)
        m_cursor.moveTo(order.key());
}

OrderKeys::Opening OrderKeys::open(const Condition &which)
{
    Recordset order(general, profile.orders);
    // With min(+CODIGO) the database matches a wildcard against an index and not against the whole table.
    const QVariant first =
        general.value("SELECT min(+CODIGO) FROM " + profile.orders + " WHERE " + which.sql(),
                      which.values(general, profile.orders));
    if (first.isNull() || !order.moveTo(first.toLongLong())) {
        message(orderNotFound, "ATENÇÃO!");
        return Opening::NotFound;
    }
    if (order.text("GENERO") == "V") {
        goOnFrom(order.key());
        message("ESTE DOCUMENTO É UMA VENDA BALCÃO, NÃO UMA ORDEM DE SERVIÇO / ORÇAMENTO!", "ATENÇÃO");
        return Opening::Refused;
    }
    window.MOSTRAOS(order);
    return Opening::Shown;
}

void OrderKeys::ABREOS(TextBox *box, const QString &column)
{
    const QString typed = box->text();
    if (!typed.isEmpty()) {
        const Opening opening = open(box == Text1 ? equals(column, typed) : like(column, typed));
        if (opening == Opening::NotFound)
            window.stayIn(box);
        if (opening != Opening::Refused)
            return;
        window.holdBackWrite();
    }
    // The order shown before is still the one that would be saved, so the box names it again.
    if (Recordset order(general, profile.orders); order.moveTo(window.shownOrder()))
        box->setText(order.text(column));
}
