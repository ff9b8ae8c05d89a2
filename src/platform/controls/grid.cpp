/*
 * Shows rows that are filled at once by addRow(), or on demand after setRows(), which takes keys
 * and a function that supplies the texts. Scrolling runs fillRowsInSight(), which fills the rows
 * near the top of the view that are still bare. Clicks and Enter both end in picked(). Headings
 * belong before rows, since new cells take their alignment from them, and onGiveUp() before
 * layOver(), which passes its action on.
 */
#include "platform/controls/grid.h"

#include "platform/controls/doubleclick.h"
#include "platform/controls/message.h"
#include "platform/controls/overlay.h"

#include <QHeaderView>
#include <QKeyEvent>
#include <QScrollBar>
#include <QShortcut>

#include <algorithm>

Grid::Grid(QWidget *parent) : QTableWidget(parent)
{
    setEditTriggers(NoEditTriggers);
    setSelectionBehavior(SelectRows);
    setSelectionMode(SingleSelection);
    setAlternatingRowColors(true);
    setTabKeyNavigation(false);
    setWordWrap(false);
    verticalHeader()->hide();
    verticalHeader()->setDefaultSectionSize(fontMetrics().height() + 6);
    horizontalHeader()->setHighlightSections(false);
    connect(this, &QTableWidget::cellClicked, this, [this](int row, int column) {
        // Installed before picked() is emitted, because a receiver may hide the grid or close its
        // window.
        dropRestOfDoubleClick(this);
        emit picked(row, column);
    });
    connect(verticalScrollBar(), &QScrollBar::valueChanged, this,
            [this] { guarded([this] { fillRowsInSight(); }); });
}

void Grid::setHeadings(const QList<Heading> &headings)
{
    m_headings = headings;
    setColumnCount(int(headings.size()));
    // Undoes the stretching of an earlier call, so that one column stretches in the end.
    horizontalHeader()->setSectionResizeMode(QHeaderView::Interactive);
    for (int i = 0; i < headings.size(); ++i) {
        auto *item = new QTableWidgetItem(headings[i].text);
        item->setTextAlignment(headings[i].alignment | Qt::AlignVCenter);
        setHorizontalHeaderItem(i, item);
        setColumnWidth(i, headings[i].width);
    }
    const auto widest = std::ranges::max_element(headings, {}, &Heading::width);
    // Among equally wide columns the first one stretches: widths of 60, 200, 200 give column 1.
    horizontalHeader()->setSectionResizeMode(int(widest - headings.begin()), QHeaderView::Stretch);
}

void Grid::addRow(const QStringList &texts, qint64 key)
{
    const int row = rowCount();
    insertRow(row);
    fillRow(row, texts, key);
}

void Grid::setRows(const QList<qint64> &keys, std::function<QStringList(qint64)> textsOf)
{
    clearRows();
    setRowCount(int(keys.size()));
    scrollToTop();
    // Set only after the resizing and scrolling: those can move the scroll bar, and its signal
    // then finds no keys and asks for no texts.
    m_keys = keys;
    m_textsOf = std::move(textsOf);
    fillRowsInSight();
}

void Grid::layOver(QWidget *area)
{
    showOver(this, area, m_giveUp);
    if (isView())
        scrollToTop();
    else
        setCurrentCell(0, 0);
    setFocus();
}

void Grid::onGiveUp(std::function<void()> giveUp, Qt::ShortcutContext escape)
{
    // Copied here because the next statement moves the original into the shortcut.
    m_giveUp = giveUp;
    new QShortcut(Qt::Key_Escape, this, std::move(giveUp), escape);
}

void Grid::clearRows()
{
    m_keys.clear();
    setRowCount(0);
}

void Grid::fillRowsInSight()
{
    constexpr int tallestScreen = 100; // rows
    const int top = verticalScrollBar()->value();
    // The bar's value is taken as the top row: with 280 keys and top = 250, rows 250 to 279 are
    // tried. A cell in column 0 marks a row as filled, so a row that got no texts is asked for
    // again.
    for (int row = top; row < qMin<qsizetype>(top + tallestScreen, m_keys.size()); ++row)
        if (!item(row, 0))
            fillRow(row, m_textsOf(m_keys[row]), m_keys[row]);
}

void Grid::fillRow(int row, const QStringList &texts, qint64 key)
{
    for (int i = 0; i < texts.size(); ++i)
        setText(row, i, texts[i]);
    if (item(row, 0))
        item(row, 0)->setData(Qt::UserRole, key);
}

QString Grid::text(int row, int column) const
{
    return item(row, column) ? item(row, column)->text() : QString();
}

void Grid::setText(int row, int column, const QString &text)
{
    if (!item(row, column)) {
        auto *cell = new QTableWidgetItem;
        cell->setTextAlignment(m_headings.value(column).alignment | Qt::AlignVCenter);
        setItem(row, column, cell);
    }
    item(row, column)->setText(text);
}

qint64 Grid::key(int row) const
{
    // Gives 0 also for a row from setRows() that has not been filled yet.
    return item(row, 0) ? item(row, 0)->data(Qt::UserRole).toLongLong() : 0;
}

void Grid::focusInEvent(QFocusEvent *event)
{
    if (!isView()) // Qt would frame the first cell
        QTableWidget::focusInEvent(event);
}

void Grid::keyPressEvent(QKeyEvent *event)
{
    // Without a current cell currentRow() is -1, and Enter picks row 0. A mere view passes over
    // the table's own key handling, so that the arrows scroll.
    if ((event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter) && rowCount() > 0)
        emit picked(qMax(0, currentRow()), qMax(0, currentColumn()));
    else if (isView())
        QAbstractScrollArea::keyPressEvent(event);
    else
        QTableWidget::keyPressEvent(event);
}
