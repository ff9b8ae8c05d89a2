#pragma once

#include "platform/controls/sharedrow.h"
#include "platform/database/recordset.h"
#include "platform/windows/window.h"

#include <memory>

class Button;
class QAbstractItemView;
class ResultList;

// The pattern of every register: one row of one table on the screen, buttons to move, search, clear, delete
// and save. A register hands over its Frame and writes by hand only what is special about it:
//
//     Form91::Form91(BRUMELA &brumela, const Handover &given) : Register(brumela, given)
//     {
//         setupUi(this);
//         start({.table = "CUSTOS", .key = "XCONPG", .added = "Centro de Custo Cadastrado com Código: ",
//                .required = {{Text2, "PREENCHIMENTO OBRIGATORIO - CENTRO DE CUSTO"}}, .first = Text2});
//     }
//
// The buttons are found by their role: save, delete, clear, exit, first, previous, next, last; a window may
// lack some. The boxes are found by their column (see Field). "Excluir" is enabled exactly while the screen
// shows a stored row; saving then changes that row, and otherwise adds one.
class Register : public Window
{
    Q_OBJECT

protected:
    struct Required {
        QWidget *box;
        QString text;
        QWidget *cursor = nullptr; // gets the cursor instead of the box, when given
        QString placeholder = {};  // the text that counts as missing, when not the empty one
    };
    struct Frame {
        QString table;
        Database *database = nullptr; // when the table isn't in the main database
        QString key = "CODIGO";       // the column shown after `added`
        QString added;                // the message after an addition; empty: no message
        QString addedTitle = "Inclusão";
        QList<Required> required;
        QString requiredTitle = "ATENÇÃO!";
        QWidget *first = nullptr;     // has the cursor at first, after clearing and deleting
        QWidget *afterSave = nullptr; // gets the cursor after saving; `first` when not given
        // Permission flags; empty: everyone may.
        QString consult, include, alter, remove;
        bool quietAtEnds = false; // no message when there is no next or previous row
        bool asksToDelete = true;
        Together together; // the columns that two desks must not mix
        // Tell one entry from another: who replaces both on a shown row is typing a new one. The number is
        // the code that the user gives, or somebody's CPF or plate.
        QWidget *name = nullptr;
        QWidget *number = nullptr;
        QList<QWidget *> address; // tells people without a number apart: nothing of it is left then
    };
    // A search by a piece of a text, or by the code when one is typed.
    struct Search {
        QWidget *code = nullptr;
        QString codeColumn = "CODIGO";
        QString codeNotFound;
        QWidget *text = nullptr;
        QString textColumn = "NOME";
        QString textNotFound;
        QString nothingTyped = "INFORME O CODIGO OU PEDAÇOS DO NOME";
        bool findsBlanks = true; // a text of blanks only is searched for, too
        ResultList *list = nullptr;
        QWidget *area = nullptr;  // the part of the window that the list covers
        QString flag;             // the permission to search; empty: everyone may
        bool showsLast = true;    // the last row found is on the screen while the user chooses
        bool besideBoxes = false; // the list hides no box: the last row is marked, and can be saved at once
        QString listed;           // SQL for an entry that says more than the text column; oldest row first
    };

    using Window::Window;
    void start(const Frame &frame);
    // The button searches, and a pick in the list shows the row that was picked.
    void onSearch(QAbstractButton *button, const Search &search);
    // A key typed into the box shows its row when the box is left.
    void onKey(QWidget *box, const QString &notFound);

    // The steps on the screen that every register has.
    virtual void MOSTRACADASTRO(); // shows the current row
    virtual void LIMPACADASTRO();  // empties the screen for a new row
    virtual bool VALIDACADASTRO(); // false after the message of the first missing field
    virtual void GRAVACADASTRO();  // writes the screen into the row being changed or added

    // Gates. The default tests the level, then the flag, then the required fields.
    virtual bool maySave(bool change);
    virtual bool mayDelete();
    // What is stored and deleted together with the current row, in the same transaction: after the row is
    // written and before it is removed. No message may open here; a broken rule throws a Refusal.
    virtual void storeBelongings(bool change) { Q_UNUSED(change) }
    virtual void removeBelongings() {}
    // After all was stored and told, before the screen is emptied.
    virtual void stored(bool change) { Q_UNUSED(change) }
    // The screen has the user's changes over those of another desk: computes what follows from both.
    virtual void workOutAgain() {}
    // Tells why a save failed.
    virtual void notStored(const std::exception &error) { showRefusedWrite(error); }

    // What the buttons do.
    virtual void save();
    virtual void remove();
    void clear();
    virtual void move(bool (Recordset::*step)(), bool quiet);
    bool store(bool change); // the transaction of a save; false after the message of its failure
    virtual void showRow(Recordset::Key key);
    void standOnShownRow(); // makes it the current row, or throws RowGone
    void setShown(Recordset::Key key);
    // For a list that leaves the boxes visible: they show the row of whichever line the user marks. The list
    // must not be put away while isFollowingMark().
    void followMark(QAbstractItemView *list);
    bool isFollowingMark() const { return m_followingMark; }
    // After a look-up that found nothing: a row that is still shown is not the one that the user asked for.
    void foundNothing();
    virtual bool isTypedOver(); // whether the user has typed the next entry over the shown one
    static bool isMeantAsNew(); // asks him
    virtual void beginNew();    // what the screen says becomes a new row
    static void clearUntouched(const QList<QWidget *> &boxes); // what is only the shown row's own
    // After a search by the text in a box was given up: a shown row keeps its own text.
    void giveTextBack(QWidget *box);
    // After a search that found nothing: the shown row leaves the screen, or what was searched for would be
    // stored as its own. A new row that the user had begun stays.
    void keepOnly(QWidget *searched);

    Recordset &rows() { return *m_rows; }
    bool showsRow() const { return m_shown != 0; }
    Recordset::Key shownRow() const { return m_shown; } // 0: a new row is being typed

private:
    void search(const Search &search);
    bool asksForAnother(const Search &search, const QString &code, const QString &text);
    bool asksForAnotherCode(bool saves);
    void showOwnCode();
    Button *button(const QString &role) const; // none when the window lacks it

    Frame m_frame;
    Search m_byCode; // how the box that names the shown row finds another one
    std::unique_ptr<Recordset> m_rows;
    Recordset::Key m_shown = 0;
    bool m_followingMark = false;
};
