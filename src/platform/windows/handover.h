#pragma once

#include <QStringList>

// What a window is told when it is opened, and what it gives back when it is left. Both travel with the
// opening and the return, so no other window can change them meanwhile.
struct Handover {
    int MODO = 0;     // the variant that the opener wants
    QString CODSEL;   // customer, supplier or check list: its code
    QString NOMESEL;  // the name that goes with CODSEL
    int NIVELCLI = 0; // the customer's price level
    QString CODPECA;  // part to show
    QString CODFORN;  // supplier to show
    QString CODANEXO; // the part or order whose attached files are listed

    // Whose entries a report lists.
    QString CODMECREL;  // mechanic or salesperson
    double RETOREL = 0; // the return value of the mechanic or salesperson
    bool salesperson = false;
    QString CODCREDREL; // creditor or customer

    // An order's vehicle, for its maintenance plan.
    QString PLACAMP, KMMP, CLIENTEMP, VEICULOMP;
    QStringList EQUIPMP; // "S" or "N" for AR, Dir, VIDROS, Abs, CAMBIO, PORTAS, GAS, ALC, GASO, DIE, FLEX

    QString SERIEVIST; // the inspection job whose sheet is opened

    bool operator==(const Handover &) const = default;
};
