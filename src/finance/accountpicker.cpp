/*
 * Offers the accounts of XANCOS in a list and turns a code into its name. A pick only writes the
 * code and then goes through showName, the same look-up that serves a typed code.
 */
#include "finance/accountpicker.h"

#include "platform/controls/resultlist.h"
#include "platform/controls/textbox.h"
#include "platform/database/condition.h"
#include "platform/windows/window.h"

#include <QAbstractButton>

void AccountPicker::offerList(Window &window, QAbstractButton *button, ResultList *list, QWidget *area,
                              QWidget *next) const
{
    window.onClick(button, [*this, list, area] {
        // XCONPG is both the key that a pick hands back and the code itself. Accounts with an
        // empty or null XCONTA aren't listed.
        Query accounts(database, "SELECT XCONPG, XCONTA FROM XANCOS WHERE XCONTA <> '' ORDER BY XCONPG");
        if (!list->showRows(accounts, area))
            message("CONTA NÃO ENCONTRADA", "ATENÇÃO!");
    });
    QObject::connect(list, &ResultList::picked, list, [*this, next](qint64 key) {
        code->setText(QString::number(key));
        guarded([this] { showName(); });
        next->setFocus();
    });
    QObject::connect(list, &ResultList::givenUp, code, qOverload<>(&QWidget::setFocus));
}

bool AccountPicker::showName() const
{
    // Emptied before the look-up, so that a code without an account, or a failing query, leaves no
    // former name behind.
    name->setText({});
    Query account = select(database, "XCONPG, XCONTA", "XANCOS", equals("XCONPG", code->text()));
    if (!account.next())
        return false;
    code->setText(account.text(0)); // entries keep the code as text, and reports would miss a "01"
    name->setText(account.text(1));
    return true;
}
