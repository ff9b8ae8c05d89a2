#pragma once

class Database;
class QAbstractButton;
class QWidget;
class ResultList;
class TextBox;
class Window;

// The controls with which a window finds an NCM or NBS code by a piece of its description.
struct NcmSearch {
    QAbstractButton *button;
    TextBox *code;
    TextBox *description; // where the piece is typed and the picked description is shown
    ResultList *list;
    QWidget *area; // the part of the window that the list covers
    QWidget *next; // gets the cursor after a pick
};

void offerNcmSearch(Window &window, Database &fiscal, const NcmSearch &controls);
