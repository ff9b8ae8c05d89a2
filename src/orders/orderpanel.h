#pragma once

#include "orders/orderwindow.h"

class Grid;

// A part of an order window. It finds its controls by their names, and belongs to the window from its
// construction on.
class OrderPanel : public QObject
{
public:
    explicit OrderPanel(OrderWindow &window);

    // The boxes have been emptied; also before another order is shown.
    virtual void cleared() {}
    // The boxes with a column have been filled from the order; also after each step that stored it.
    virtual void shown(Recordset &) {}
    // Sets the order's columns that no box writes by itself.
    virtual void write(Recordset &) {}

protected:
    template <class Control> Control *control(const QString &name) const
    {
        return window.control<Control>(name);
    }
    template <class Control> Control *optional(const QString &name) const
    {
        return window.optional<Control>(name);
    }

    // From a focus rule that has accepted a box: the user goes on at another control.
    void moveOn(QWidget *accepted, QWidget *next);
    // Lays a grid over the window until it is put away, which Esc does too.
    void layOver(Grid *grid);
    void putAway(Grid *grid);

    OrderWindow &window;
    const OrderProfile &profile;
    Database &general;
};
