/*
 * Lays a grid of found rows over a part of the window and clears it away again. start() connects
 * the grid; once it is filled, show() covers the area and disables the resting buttons, and
 * putAway() undoes both.
 */
#include "platform/windows/listing.h"

#include "platform/controls/grid.h"
#include "platform/database/values.h"
#include "platform/windows/window.h"

#include <utility>

void Listing::start(Window &window, const Frame &frame)
{
    m_frame = frame;
    Grid *grid = frame.grid;
    QObject::connect(grid, &Grid::picked, grid, [this, grid](int row, int column) {
        if (!isBlank(grid->text(row, column)))
            guarded([&] { m_frame.pick(grid->key(row)); });
    });
    grid->onGiveUp([this] { putAway(); });
    window.onLeave(grid, [this, &window] {
        putAway();
        window.holdBackWrite(m_frame.cursor);
    });
}

void Listing::show()
{
    m_frame.grid->layOver(m_frame.area);
    if (m_frame.grid->rowCount() == 0)
        return;
    // Only buttons that are enabled now are noted, so putAway() leaves alone those that were
    // disabled for another reason.
    for (QWidget *button : m_frame.resting)
        if (button->isEnabled()) {
            button->setEnabled(false);
            m_disabled.append(button);
        }
}

void Listing::putAway()
{
    // Before hiding, since Qt moves the focus of a hidden widget to a control of its own choice.
    if (m_frame.grid->hasFocus())
        m_frame.cursor->setFocus();
    m_frame.grid->hide();
    m_frame.grid->clearRows();
    for (QWidget *button : std::exchange(m_disabled, {}))
        button->setEnabled(true);
}
