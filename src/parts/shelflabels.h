#pragma once

#include "platform/database/recordset.h"

struct BRUMELA;
class Button;
class QLineEdit;
class QWidget;
class TextBox;
class Window;
namespace Ui
{
class Form9;
}

// One label at a time, on a sheet that may be partly used: the user picks the first free place on a picture
// of the sheet.
class ShelfLabels
{
public:
    ShelfLabels(Window &window, Ui::Form9 &ui, BRUMELA &brumela, std::function<Recordset::Key()> shownPart);

private:
    enum Kind { Full, Simple, WithBarCode };
    struct Sheet {
        QWidget *frame, *area, *places;
        QLineEdit *position;
        Button *print, *close;
        Kind kind;
    };

    void choose(Sheet &sheet, Kind kind);
    void print(const Sheet &sheet);
    void writeLabel(Recordset &part, Kind kind, int position);

    BRUMELA &brumela;
    TextBox &m_code;
    const std::function<Recordset::Key()> m_shownPart;
    Sheet m_wide, m_narrow;
};
