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
    TextBox *description; // holds the piece, too
    ResultList *list;
    QWidget *area; // that the list covers
    QWidget *next; // gets the cursor after a pick
};

void offerNcmSearch(Window &window, Database &fiscal, const NcmSearch &controls);
