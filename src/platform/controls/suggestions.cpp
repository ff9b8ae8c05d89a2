#include "platform/controls/suggestions.h"

#include <algorithm>

Suggestions::Suggestions(QWidget *box, Pick pick)
    : QListWidget(box->window()), m_box(*box), m_pick(std::move(pick))
{
    setFocusPolicy(Qt::NoFocus);
    setUniformItemSizes(true);
    setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    connect(this, &QListWidget::clicked, this, [this](const QModelIndex &index) { this->pick(index.row()); });
    hide();
}

void Suggestions::offer(const QList<Entries::Entry> &entries)
{
    m_entries = entries;
    clear();
    if (entries.isEmpty())
        return hide();
    for (const Entries::Entry &entry : entries)
        addItem(entry.text);

    constexpr int mostLines = 10;
    const QRect box(m_box.mapTo(parentWidget(), QPoint(0, 0)), m_box.size());
    const int wanted = std::min(count(), mostLines) * sizeHintForRow(0) + 2 * frameWidth();
    const int below = parentWidget()->height() - box.bottom() - 1;
    const bool drops = below >= wanted || below >= box.top();
    const int height = std::min(wanted, drops ? below : box.top());
    setGeometry(box.left(), drops ? box.bottom() + 1 : box.top() - height, box.width(), height);
    raise();
    show();
}

bool Suggestions::takeKey(int key)
{
    if (isHidden())
        return false;
    switch (key) {
    case Qt::Key_Down:
    case Qt::Key_Up:
        setCurrentRow(std::clamp(currentRow() + (key == Qt::Key_Down ? 1 : -1), 0, count() - 1));
        return true;
    case Qt::Key_Return:
    case Qt::Key_Enter:
        pick(count() == 1 ? 0 : currentRow());
        return true;
    case Qt::Key_Tab:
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
    hide();
    if (row >= 0)
        m_pick(m_entries.value(row));
}
