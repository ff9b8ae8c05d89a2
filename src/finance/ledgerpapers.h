#pragma once

#include "platform/database/recordset.h"

#include <optional>

struct BRUMELA;
class Window;
namespace Ui
{
class Form13;
}

// What the ledger prints: the receipt and the boleto of an entry, and the buttons of the frame "Relatórios".
class LedgerPapers
{
public:
    LedgerPapers(Window &window, Ui::Form13 &ui, BRUMELA &brumela) : window(window), ui(ui), brumela(brumela)
    {
    }

    void start(); // once the controls are there

private:
    std::optional<Recordset> entryToPrint() const; // none after the message why
    void printEntry(Recordset &entry, const QString &templateName, const QString &title);
    void printReceipt();
    void printBoleto();
    void printCreditors();
    void printPending();
    void openPartyReport(int mode);
    bool allowsWholeReports() const;

    Window &window;
    Ui::Form13 &ui;
    BRUMELA &brumela;
};
