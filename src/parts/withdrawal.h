#pragma once

#include "parts/ui_withdrawal.h"
#include "platform/database/recordset.h"
#include "platform/windows/window.h"

// Takes a quantity of one part out of the stock, outside any order or sale.
class Form32 : public Window, private Ui::Form32
{
public:
    Form32(BRUMELA &brumela, const Handover &given);

private:
    void showStock(Recordset *part);
    void showRemainder();
    void withdraw();

    struct Part {
        Recordset::Key key;
        QString code;
        double stock;
    };
    std::optional<Part> m_found; // the part in the boxes
};
