#pragma once

#include "finance/accountpicker.h"

struct BRUMELA;
namespace Ui
{
class Form13;
}

// What the ledger's boxes do while an entry is typed: codes find names, names find codes, amounts follow each
// other.
class LedgerBoxes
{
public:
    LedgerBoxes(Window &window, Ui::Form13 &ui, BRUMELA &brumela) : window(window), ui(ui), brumela(brumela)
    {
    }

    void start();       // once the controls are there
    void reset();       // for a new entry, after the boxes were emptied
    void shown();       // after the boxes were filled from a stored entry
    bool showAccount(); // false after the message that the code is no account's
    void fillEmptyAmounts();
    void workOutAgain(); // after the user's changes were laid over another desk's

private:
    void startCentre();
    void startParty();
    void startAccount();
    void startAmounts();

    bool findPartyByCode(); // false when the code is nobody's
    bool findPartyByName(); // false when neither register has the name
    void registerParty();
    AccountPicker account() const;
    void divideAmount();
    void convertToDollars();
    void tabOn(QWidget *from, QWidget *to);

    Window &window;
    Ui::Form13 &ui;
    BRUMELA &brumela;
    // What the number of instalments divides; 0 when the amount is that of a stored instalment.
    double m_undivided = 0;
};
