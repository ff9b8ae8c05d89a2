#pragma once

#include <QString>

// What a window is told when it is opened, and what it gives back when it is left. Both travel with the
// opening and the return, so no other window can change them meanwhile.
struct Handover {
    int MODO = 0;     // the variant that the opener wants
    QString CODSEL;   // customer, supplier or check list: its code
    QString NOMESEL;  // and its name
    int NIVELCLI = 0; // the customer's price level
    QString CODPECA;  // part to show
    QString CODFORN;  // supplier to show
    QString CODANEXO; // whose attached files are listed
};
