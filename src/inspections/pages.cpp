/*
 * Reads and writes the stored rows of a job's sheet, tied to the job by NUMSERIE. The totals are
 * worked out anew from both page tables, so a page must be stored before storeTotals runs.
 */
#include "inspections/pages.h"

#include "platform/database/recordset.h"
#include "platform/database/values.h"

namespace
{

// Amounts are stored as they were typed.
double SOMAFICHA(Recordset &page, const QString &column)
{
    double sum = 0;
    // Line numbers are part of the column names: VLCIA1, VLCIA2 and so on. Text that gives no
    // number adds 0.
    for (int line = 1; line <= linesOfPage; ++line)
        sum += parseNumber(page.text(column + QString::number(line))).value_or(0);
    return sum;
}

} // namespace

QString tableOfPage(int page)
{
    return "VISTO" + QString::number(page);
}

void refuseWhenClosed(Recordset &job)
{
    if (!job.isNull("FECHAMENTO"))
        throw Refusal("ESTA VISTORIA JÁ ESTÁ FECHADA!", "ATENÇÃO");
}

void storeTotals(Recordset &job)
{
    double insurer = 0, suppliers = 0;
    bool hasPage = false;
    for (const int number : {1, 2}) {
        Recordset page(job.database(), tableOfPage(number));
        if (!page.findFirst(equals("NUMSERIE", job.text("NUMSERIE"))))
            continue;
        hasPage = true;
        insurer += SOMAFICHA(page, "VLCIA");
        suppliers += SOMAFICHA(page, "VLFOR");
    }
    // A job without pages keeps the totals it has.
    if (!hasPage)
        return;
    job.edit();
    job.set("TOTSEG", insurer);
    job.set("TOTFOR", suppliers);
    job.update();
}

void removePages(Database &general, const QString &number)
{
    for (const int page : {1, 2})
        general.execute("DELETE FROM " + tableOfPage(page) + " WHERE NUMSERIE = ?", {number});
}
