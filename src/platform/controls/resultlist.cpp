/*
 * Shows the rows of a query as a list over the window and reports the key of the one picked.
 * showRows() reads the answer into Rows, lays the list over the area and takes the focus. From
 * there a click or Enter leads to pick() and Esc to giveUp(), which both empty the list before
 * they emit their signal.
 */
#include "platform/controls/resultlist.h"

#include "platform/controls/boxes.h"
#include "platform/controls/doubleclick.h"
#include "platform/controls/overlay.h"
#include "platform/database/database.h"

#include <QAbstractListModel>
#include <QKeyEvent>

// A model without an item for each row, so that fifty thousand names are listed as quickly as five.
class ResultList::Rows : public QAbstractListModel
{
public:
    using QAbstractListModel::QAbstractListModel;

    struct Entry {
        qint64 key;
        QString text;
    };
    QList<Entry> entries;

    void replace(QList<Entry> fresh)
    {
        // The reset makes the view forget its current row, which is why showRows() sets one
        // afterwards.
        beginResetModel();
        entries = std::move(fresh);
        endResetModel();
    }
    int rowCount(const QModelIndex &parent = {}) const override
    {
        return parent.isValid() ? 0 : int(entries.size());
    }
    QVariant data(const QModelIndex &index, int role) const override
    {
        if (role == Qt::UserRole)
            return entries[index.row()].key;
        return role == Qt::DisplayRole ? QVariant(entries[index.row()].text) : QVariant();
    }
};

ResultList::ResultList(QWidget *parent) : QListView(parent), m_rows(new Rows(this))
{
    giveBoxColours(this);
    setModel(m_rows);
    // Spares the view from measuring each row, which would undo the gain of a model without items.
    setUniformItemSizes(true);
    setFrameShape(QFrame::Box);
    hide();
    connect(this, &QListView::clicked, this, [this](const QModelIndex &index) {
        dropRestOfDoubleClick(this);
        pick(index);
    });
}

bool ResultList::showRows(Query &rows, QWidget *area)
{
    QList<Rows::Entry> found;
    while (rows.next())
        found.append({rows.whole(0), rows.text(1)});
    m_rows->replace(std::move(found));
    if (m_rows->entries.isEmpty()) {
        hide();
        return false;
    }
    // With a giveUp the list counts for awaitsPick() and uncover(); beside boxes it gets an empty
    // function, and both pass it over.
    showOver(this, area, m_covers ? [this] { giveUp(); } : std::function<void()>());
    setCurrentIndex(m_rows->index(0, 0)); // so that Enter picks the first row
    setFocus(Qt::OtherFocusReason);
    return true;
}

void ResultList::putAway()
{
    hide();
    m_rows->replace({});
}

int ResultList::count() const
{
    return m_rows->rowCount();
}

QString ResultList::text(int row) const
{
    return m_rows->entries.value(row).text;
}

// A row out of range gives 0, as text() gives an empty text.
qint64 ResultList::key(int row) const
{
    return m_rows->entries.value(row).key;
}

void ResultList::pick(const QModelIndex &index)
{
    if (!index.isValid())
        return;
    // Copied first, since putAway() empties the entries that the index points into.
    const qint64 key = m_rows->entries[index.row()].key;
    putAway();
    emit picked(key);
}

void ResultList::giveUp()
{
    // Put away before the signal, so that a receiver may call showRows() again and its new list
    // stays.
    putAway();
    emit givenUp();
}

void ResultList::keyPressEvent(QKeyEvent *event)
{
    // Without a current row the first one counts. In an empty list that index is invalid too, and
    // pick() does nothing.
    if (event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter)
        return pick(currentIndex().isValid() ? currentIndex() : m_rows->index(0, 0));
    if (event->key() == Qt::Key_Escape)
        return giveUp();
    QListView::keyPressEvent(event);
}
