/*
 * Ties each panel to its window, which owns it as QObject parent, and gives panels shared handling
 * of focus and of lists laid over the window.
 */
#include "orders/orderpanel.h"

#include "platform/controls/field.h"
#include "platform/controls/grid.h"
#include "platform/controls/keyboard.h"

#include <QShortcut>

OrderPanel::OrderPanel(OrderWindow &window)
    : QObject(&window), window(window), profile(window.profile), general(*window.brumela.BDGERAL)
{
    window.m_panels.append(this);
}

void OrderPanel::moveOn(QWidget *accepted, QWidget *next)
{
    if (next->hasFocus())
        return;
    window.stayIn(next);
    // The window takes stayIn() for a refusal, and would run the accepted box's rule again.
    afterEvent(accepted, [accepted] { dynamic_cast<Field &>(*accepted).settle(); });
}

void OrderPanel::layOver(Grid *grid)
{
    if (!grid->findChild<QShortcut *>())
        grid->onGiveUp([this, grid] { putAway(grid); });
    // A list that is laid over again while focused keeps the widget noted before; otherwise
    // putAway() would return the focus to the list itself.
    if (!grid->hasFocus())
        window.m_beforeGrid = window.focusWidget();
    grid->layOver(window.listArea());
}

void OrderPanel::putAway(Grid *grid)
{
    if (window.focusWidget() == grid && window.m_beforeGrid)
        window.m_beforeGrid->setFocus();
    grid->hide();
    grid->clearRows();
}
