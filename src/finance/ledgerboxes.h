#pragma once

#include "finance/accountpicker.h"

struct BRUMELA;
class Condition;
class QString;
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

    bool showCentre(const Condition &wanted);
    void findPartyByCode();
    void registerParty();
    void showParty(const QString &code, const QString &name);
    AccountPicker account() const;
    void divideAmount();
    void convertToDollars();
    void tabOn(QWidget *from, QWidget *to);

    Window &window;
    Ui::Form13 &ui;
    BRUMELA &brumela;
    bool m_partyByCode = false; // the party was found by code, so it changes with the entry's kind
    bool m_divided = false;     // the amount is that of one instalment already
};
