#pragma once

#include "platform/database/condition.h"

#include <functional>

class Database;
class QWidget;
class Recordset;
class TextBox;
class Window;

// A code and a name that are one thing in two boxes, such as a customer's. Whichever the user changes brings
// the other from the table:
//
//     CodeAndName{.code = Text1, .name = Combo2, .table = "CLIENTES", .codeUnknown = "CLIENTE NÃO
//     ENCONTRADO"}
//         .start(*this, *brumela.BDGERAL);
//
// Among namesakes the code beside the name decides. A name that the table lacks keeps nobody's code. Code 0
// is nobody's either, and never unknown. To pass through the boxes changes nothing, but an emptied one is
// filled again from the other.
struct CodeAndName {
    TextBox *code;
    QWidget *name; // a ComboBox, which lists the names of the table, or a TextBox
    QString table;
    Condition listed = {}; // the rows that a name may mean; a code may mean every row
    QString codeColumn = "CODIGO", nameColumn = "NOME";
    // The user is told, and stays in the code's box. Without a message such a code may stand there, but not
    // beside somebody's name.
    QString codeUnknown;
    QString nameUnknown; // told where only a name of the table will do; else any name may be typed
    // A button that searches for a piece of the name: on the way there a typed "ANA*" stays as it is.
    QWidget *search = nullptr;
    // Runs after each look-up, with the row whose code and name are in the boxes now, or with none.
    std::function<void(Recordset *)> then = [](Recordset *) {};
    std::function<bool()> isClosed = [] { return false; }; // while true, no emptied box is filled

    void start(Window &window, Database &database) const;

private:
    bool findNamed(Recordset &rows) const;
    void codeChanged(Window &window, Recordset rows) const;
    void nameChanged(Window &window, Recordset rows) const;
    void fillEmptied(Recordset rows) const;
};
