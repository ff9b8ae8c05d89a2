#pragma once

#include "platform/database/condition.h"

#include <functional>

class Database;
class Field;
class QWidget;
class Recordset;
class TextBox;
class Window;

// A code and a name that are one thing in two boxes, such as a customer's. Whichever the user changes brings
// the other from the table:
//
//     CodeAndName{.code = Text3, .name = Combo1, .table = "VENDEDOR", .codeUnknown = notFound}
//         .start(*this, *brumela.BDGERAL);
//
// Among namesakes the code beside the name decides, or else that of the shown row. A name that the table
// lacks keeps nobody's code. Code 0 is nobody's either, and never unknown. To pass through the boxes changes
// nothing, but an emptied one is filled again from the other, and beside an untouched name by the code that
// stood there.
struct CodeAndName {
    TextBox *code;
    QWidget *name; // a ComboBox, which lists the names of the table, or a TextBox
    QString table;
    Condition listed = {}; // the rows that a name may mean; a code may mean every row
    QString codeColumn = "CODIGO", nameColumn = "NOME";
    QString codeUnknown;                                      // said when the table lacks the code,
    enum { Stays, GoesToName, Passes } onUnknownCode = Stays; // and where the user is then
    QString nameUnknown;        // said where only a name of the table will do; else any may be typed
    bool findsPatterns = false; // "AN*" is ANA
    bool emptiesBoth = false;   // an emptied box, or code 0, empties the other one too
    // Runs after each look-up, with the row whose code and name are in the boxes now, or with none.
    std::function<void(Recordset *)> then = [](Recordset *) {};
    // While true, a box that the row shows empty stays so; one that the user has emptied is filled.
    std::function<bool()> isClosed = [] { return false; };

    void start(Window &window, Database &database) const;

private:
    bool findNamed(Recordset &rows) const;
    void codeChanged(Window &window, Recordset rows) const;
    void nameChanged(Window &window, Recordset rows) const;
    void emptied(Field &other) const;
    void fillEmptied(Recordset rows) const;
};

// What gives an emptied or refused code back as long as the name beside it is the same, and says whether it
// did. A namesake's code would be another person's.
std::function<bool()> keptCode(Window &window, TextBox *code, QWidget *name);
