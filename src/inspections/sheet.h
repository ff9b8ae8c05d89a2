#pragma once

#include "inspections/ui_sheet.h"
#include "platform/controls/sharedrow.h"
#include "platform/database/recordset.h"
#include "platform/windows/window.h"

// One page of the parts and services of the inspection job in SERIEVIST. "Avançar" stores the page with the
// job's totals and hands the job back, so that the opener can go on; the close box stores nothing, and asks
// before it drops what was typed.
class Sheet : public Window, protected Ui::Sheet
{
protected:
    Sheet(BRUMELA &brumela, const Handover &given, int page);

    void closeEvent(QCloseEvent *event) override;

private:
    void addLine(int line);
    SharedRow sharedRow();
    bool findPage();
    void MOSTRAFICHA();
    bool GRAVAFICHA(); // false when the job is gone
    void advance();
    bool isChanged() const;

    Recordset m_page;
    bool m_finished = false;
};

// The first page of an inspection job.
class Form15 : public Sheet
{
public:
    Form15(BRUMELA &brumela, const Handover &given);
};

// The second page of an inspection job.
class Form16 : public Sheet
{
public:
    Form16(BRUMELA &brumela, const Handover &given);
};
