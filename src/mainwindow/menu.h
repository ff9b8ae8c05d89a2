#pragma once

#include "platform/database/condition.h"

#include <functional>

struct BRUMELA;
class Form2;

// Refuses an item to some users: false after its message.
using Gate = std::function<bool(const BRUMELA &)>;

// What an item does: it opens a window, prints a list, or runs a task of the main window.
struct Action {
    QString window;      // "Form4", as modules.cpp names it
    int mode = 0;        // the variant of the window
    bool blocks = true;  // the main window waits until that window is left
    QString list;        // the template of the list to print
    QString title;       // the list's title, where its template serves several lists
    Condition selection; // the rows that the list prints
    void (Form2::*task)() = nullptr;

    bool doesSomething() const { return !window.isEmpty() || !list.isEmpty() || task; }
};

struct MenuItem {
    int level; // 0: in the menu bar; an item deeper than the one before is in that one's submenu
    QString name;
    QString caption;
    QList<Gate> gates; // a submenu's gates refuse when the submenu opens
    Action action;     // none: a menu, or an item that is switched off
};

struct Tool {
    QString name;
    QString caption;
    QString picture;
    QList<Gate> gates;
    Action action;
};

// Everything that the main window offers, in its order.
const QList<MenuItem> &menuItems();
const QList<Tool> &tools();
