/*
 * Prints the day's reminders one after another, each as a report with its own title and window
 * position. Every list is prepared and printed inside its own guarded call, so the lists share
 * nothing but BRUMELA and the date.
 */
#include "mainwindow/reminders.h"

#include "platform/controls/message.h"
#include "platform/windows/brumela.h"
#include "vehiclecare/duelist.h"

#include <QDate>

namespace
{

void printBirthdays(BRUMELA &brumela, const QDate &day, const QString &title, int position)
{
    ReportControl print = brumela.report("RELCLIA.RPT");
    print.setWindowPosition(position);
    print.setWindowTitle(title);
    // Only day and month are passed on, so the year of birth plays no part.
    print.setSelection(onDayOfYear("CLIENTES.NASC", day.day(), day.month()));
    print.print();
}

// Puts the title both on the window and in the report's formula TITULO, and narrows the period to
// the single day.
void setUpListOfDay(ReportControl &print, const QDate &today, const QString &title, int position)
{
    print.setWindowPosition(position);
    print.setWindowTitle(title);
    print.setFormula("TITULO", title);
    print.setPeriod(today, today);
}

void printMaintenance(BRUMELA &brumela, const QDate &today)
{
    listMaintenanceDue(*brumela.BDGERAL, today, today);
    ReportControl print = brumela.report("RELMP.RPT");
    setUpListOfDay(print, today, "MANUTENÇÕES PREVENTIVAS", 210);
    print.print();
}

void printAccounts(BRUMELA &brumela, const QDate &today, const QString &type, const QString &title,
                   int position)
{
    ReportControl print = brumela.report("RELAR.RPT");
    setUpListOfDay(print, today, title, position);
    // Due today and still without a payment: an account that was settled early is left out.
    print.setSelection(equals("CTASPAGAR.VENCIMENTO", today) && equals("CTASPAGAR.TIPO", type) &&
                       isNull("CTASPAGAR.PAGAMENTO"));
    print.print();
}

} // namespace

void printReminders(BRUMELA &brumela, const QDate &today)
{
    guarded([&] { printBirthdays(brumela, today, "ANIVERSARIANTES", 110); });
    // On Monday the 9th this adds the 8th and then the 7th.
    if (today.dayOfWeek() == Qt::Monday) {
        guarded([&] { printBirthdays(brumela, today.addDays(-1), "ANIVERSARIANTES DO DOMINGO", 150); });
        guarded([&] { printBirthdays(brumela, today.addDays(-2), "ANIVERSARIANTES DO SÁBADO", 190); });
    }
    guarded([&] { printMaintenance(brumela, today); });
    guarded([&] { printAccounts(brumela, today, "C", "CONTAS A RECEBER NO PERÍODO", 310); });
    guarded([&] { printAccounts(brumela, today, "D", "CONTAS A PAGAR NO PERÍODO", 410); });
}
