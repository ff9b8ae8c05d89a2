#pragma once

class Database;
class QAbstractButton;
class QWidget;
class ResultList;
class TextBox;
class Window;

// The controls by which a window chooses a bank or cash account: by its code, or from the list of all.
struct AccountPicker {
    Database &database;
    TextBox *code;
    TextBox *name;

    // The button lays the list over `area`; after a pick the cursor goes to `next`.
    void offerList(Window &window, QAbstractButton *button, ResultList *list, QWidget *area,
                   QWidget *next) const;
    // Shows the name of the code's account. False, and no name, when there is none.
    bool showName() const;
};
