#pragma once

#include "orders/profile.h"

#include <QWidget>

#include <stdexcept>

class Database;
class Grid;
class OrderWindow;
class Recordset;

// A part of an order window. It finds its controls by their names, which are the same in the .ui files of
// all these windows, and belongs to the window from its construction on.
class OrderPanel : public QObject
{
public:
    explicit OrderPanel(OrderWindow &window);

    // The boxes have been emptied; also before another order is shown.
    virtual void cleared() {}
    // The boxes with a column have been filled from the order; also after each step that stored it.
    virtual void shown(Recordset &) {}
    // What the boxes with a column don't write by themselves.
    virtual void write(Recordset &) {}

protected:
    // A control that the window must have, and one that it may lack: a hidden one then stands in.
    template <class Control> Control *control(const QString &name) const;
    template <class Control> Control *optional(const QString &name) const;

    // From a focus rule that has accepted a box: the user goes on at another control.
    void moveOn(QWidget *accepted, QWidget *next);
    // Lays a grid over the window until it is put away, which Esc does too.
    void layOver(Grid *grid);
    void putAway(Grid *grid);

    OrderWindow &window;
    const OrderProfile &profile;
    Database &general;

private:
    QWidget *standIns() const;
};

template <class Control> Control *OrderPanel::control(const QString &name) const
{
    if (auto *found = parent()->findChild<Control *>(name))
        return found;
    throw std::logic_error("the window has no " + name.toStdString());
}

template <class Control> Control *OrderPanel::optional(const QString &name) const
{
    if (auto *found = parent()->findChild<Control *>(name))
        return found;
    auto *standIn = new Control(standIns());
    standIn->setObjectName(name);
    return standIn;
}
