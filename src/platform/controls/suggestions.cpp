/*
 * Offers entries in a list beside a box while the keyboard stays with the box. offer() fills and
 * places the list. As the list takes no focus, keys reach it through takeKey(), whose result tells
 * the caller whether to go on with the key. A click, Enter or Tab leads to pick(), which hides the
 * list and hands the entry to m_pick.
 */
#include "platform/controls/suggestions.h"

#include "platform/controls/doubleclick.h"

#include <QScrollBar>

#include <algorithm>

namespace
{

constexpr int mostLines = 10;

} // namespace

Suggestions::Suggestions(QWidget *box, Pick pick)
    : QListWidget(box->window()), m_box(*box), m_pick(std::move(pick))
{
    setFocusPolicy(Qt::NoFocus);
    setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    connect(this, &QListWidget::clicked, this, [this](const QModelIndex &index) {
        dropRestOfDoubleClick(this);
        this->pick(index.row());
    });
    hide();
}

void Suggestions::offer(const QList<Entries::Entry> &entries)
{
    // Kept in the order of the lines, so that the number of a line finds its entry.
    m_entries = entries;
    clear();
    if (entries.isEmpty())
        return hide();
    for (const Entries::Entry &entry : entries)
        addItem(entry.text);

    const QRect box(m_box.mapTo(parentWidget(), QPoint(0, 0)), m_box.size());
    const int wanted = std::min(count(), mostLines) * sizeHintForRow(0) + 2 * frameWidth();
    const int below = parentWidget()->height() - box.bottom() - 1;
    // In a window 600 high, a box from 500 to 529 leaves 70 below. Ten lines of 20 and a frame of
    // 1 want 202, so the list goes above, from 298 to the box. If neither side has room enough,
    // the larger one is taken and the height cut.
    const bool drops = below >= wanted || below >= box.top();
    const int height = std::min(wanted, drops ? below : box.top());
    // Long names often differ only at their ends.
    const int longest = sizeHintForColumn(0) + 2 * frameWidth() + verticalScrollBar()->sizeHint().width();
    const int width = std::min(std::max(box.width(), longest), parentWidget()->width());
    // A list wider than its box moves left rather than past the window's edge.
    const int left = std::min(box.left(), parentWidget()->width() - width);
    setGeometry(left, drops ? box.bottom() + 1 : box.top() - height, width, height);
    raise();
    show();
}

bool Suggestions::takeKey(int key)
{
    if (isHidden())
        return false;
    // With nothing marked the current row is -1: Down and Up both lead to row 0, PageDown to row 9
    // or the last one.
    const auto mark = [this](int lines) { setCurrentRow(std::clamp(currentRow() + lines, 0, count() - 1)); };
    switch (key) {
    case Qt::Key_Down:
    case Qt::Key_Up:
        mark(key == Qt::Key_Down ? 1 : -1);
        return true;
    case Qt::Key_PageDown:
    case Qt::Key_PageUp:
        mark(key == Qt::Key_PageDown ? mostLines : -mostLines);
        return true;
    case Qt::Key_Return:
    case Qt::Key_Enter:
        if (currentRow() < 0 && count() > 1)
            mark(1); // for the next Enter: a guess among several must be seen first
        else
            pick(std::max(currentRow(), 0));
        return true;
    case Qt::Key_Tab:
        // Tab picks only a marked entry; at row -1 the list is just hidden. False leaves the key
        // to its usual work.
        pick(currentRow());
        return false;
    case Qt::Key_Escape:
        hide();
        return true;
    default:
        return false;
    }
}

void Suggestions::pick(int row)
{
    // Hidden first, so that a list which m_pick offers anew stays up.
    hide();
    if (row >= 0)
        m_pick(m_entries.value(row));
}
