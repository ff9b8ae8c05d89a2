/*
 * Paints the pages of a report in one scrolling column and turns keys and the wheel into page
 * turns and zooming. Where a page stands follows from m_scale and the scroll bars alone; painting,
 * page turns and the current page work it out anew each time. After construction the scale changes
 * only in setScale(), which sets the ranges of the bars before their values. While m_fits holds, a
 * resize fits the page width again. Scrolling and zooming emit moved(), so that an owner can
 * follow the current page.
 */
#include "platform/reports/pageview.h"

#include "platform/reports/report.h"

#include <QKeyEvent>
#include <QPainter>
#include <QScrollBar>

#include <algorithm>
#include <cmath>

namespace
{

constexpr double gap = 14; // around the pages, in pixels
constexpr double zoomStep = 1.2;

} // namespace

// Keeps only a reference to the report, which has to outlive the view. The scroll bars get their
// ranges with the first resize event.
PageView::PageView(const Report &report, QWidget *parent) : QAbstractScrollArea(parent), m_report(report)
{
    setFrameShape(QFrame::NoFrame);
    setFocusPolicy(Qt::StrongFocus);
    setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOn); // or a page that just fits would jump
    viewport()->setBackgroundRole(QPalette::Mid);
    m_scale = fittingScale();
}

QSizeF PageView::pageSize() const
{
    return m_report.paper() * m_scale;
}

double PageView::pageTop(int page) const
{
    return gap + page * (pageSize().height() + gap);
}

double PageView::fittingScale() const
{
    // The floor of 50 pixels keeps the scale above zero in a very narrow window.
    return std::max(50.0, viewport()->width() - 2 * gap) / m_report.paper().width();
}

int PageView::currentPage() const
{
    // The page in the middle of the window is the one that is being read; of short pages, the uppermost.
    const double middle =
        verticalScrollBar()->value() + std::min<double>(viewport()->height(), pageSize().height()) / 2;
    // Half a gap is taken off so that the page changes in the middle of the gap between two pages.
    return std::clamp(int((middle - gap / 2) / (pageSize().height() + gap)), 0, m_report.pageCount() - 1);
}

void PageView::goToPage(int page)
{
    // The clamp lets callers ask for the page before the first or after the last.
    verticalScrollBar()->setValue(int(pageTop(std::clamp(page, 0, m_report.pageCount() - 1)) - gap));
}

void PageView::fitWidth()
{
    setScale(fittingScale(), {});
    // setScale() clears the flag, so it is set afterwards.
    m_fits = true;
}

void PageView::zoomIn()
{
    zoomBy(zoomStep);
}

void PageView::zoomOut()
{
    zoomBy(1 / zoomStep);
}

void PageView::zoomBy(double factor)
{
    setScale(m_scale * factor, QPointF(viewport()->width(), viewport()->height()) / 2);
}

// The spot under `fixed` stays where it is.
void PageView::setScale(double scale, QPointF fixed)
{
    const double natural = logicalDpiX() / 25.4 / millimetre;
    const double before = m_scale;
    // The spot is measured within its page, because the gaps between the pages don't grow.
    const double spot = verticalScrollBar()->value() + fixed.y();
    const int page = std::clamp(int(spot / (pageSize().height() + gap)), 0, m_report.pageCount() - 1);
    // A spot in the gap above the page gives a negative distance, which isn't scaled. With pages
    // 1000 pixels high, spot 2500 is 458 below the top of page 2 at 2042; at 1.2 times the scale
    // that top is at 2442 and the spot at 2991.6.
    const double below = spot - pageTop(page);
    m_scale = std::clamp(scale, natural / 5, natural * 6);
    m_fits = false;
    const double x = (horizontalScrollBar()->value() + fixed.x()) * m_scale / before - fixed.x();
    const double y = pageTop(page) + (below > 0 ? below * m_scale / before : below) - fixed.y();
    // The new ranges come first, since a scroll bar cuts a value to its range.
    updateScrollBars();
    horizontalScrollBar()->setValue(int(std::lround(x)));
    verticalScrollBar()->setValue(int(std::lround(y)));
    // The scale may change while the scroll bars keep their values, and then scrollContentsBy()
    // isn't called.
    viewport()->update();
    emit moved();
}

void PageView::updateScrollBars()
{
    const QSize view = viewport()->size();
    horizontalScrollBar()->setPageStep(view.width());
    horizontalScrollBar()->setRange(0, std::max(0, int(pageSize().width() + 2 * gap) - view.width()));
    horizontalScrollBar()->setSingleStep(40);
    verticalScrollBar()->setPageStep(view.height());
    // Also the last page can be turned to, however short it is.
    const int pages = m_report.pageCount();
    verticalScrollBar()->setRange(0, int(std::max(pageTop(pages - 1) - gap, pageTop(pages) - view.height())));
    verticalScrollBar()->setSingleStep(40);
}

void PageView::paintEvent(QPaintEvent *event)
{
    QPainter painter(viewport());
    painter.setRenderHints(QPainter::Antialiasing | QPainter::TextAntialiasing);
    const QSizeF size = pageSize();
    const double left = horizontalScrollBar()->maximum() > 0
                            ? gap - horizontalScrollBar()->value()
                            : std::floor((viewport()->width() - size.width()) / 2);
    for (int page = 0; page < m_report.pageCount(); ++page) {
        const QRectF sheet(QPointF(left, std::round(pageTop(page) - verticalScrollBar()->value())), size);
        // Pages come from top to bottom, so none after this one can need painting.
        if (sheet.top() > event->rect().bottom())
            break;
        if (sheet.bottom() < event->rect().top())
            continue;
        painter.fillRect(sheet, Qt::white);
        painter.save();
        painter.setClipRect(sheet);
        painter.translate(sheet.topLeft());
        painter.scale(m_scale, m_scale);
        m_report.draw(painter, page);
        painter.restore();
    }
}

void PageView::resizeEvent(QResizeEvent *)
{
    if (m_fits)
        fitWidth();
    else
        updateScrollBars();
}

void PageView::wheelEvent(QWheelEvent *event)
{
    if (!event->modifiers().testFlag(Qt::ControlModifier))
        return QAbstractScrollArea::wheelEvent(event);
    // A notch of the wheel is 120, so half a notch zooms by the root of 1.2, about 1.095.
    setScale(m_scale * std::pow(zoomStep, event->angleDelta().y() / 120.0), event->position());
    event->accept();
}

void PageView::keyPressEvent(QKeyEvent *event)
{
    switch (event->key()) {
    case Qt::Key_Right:
        return goToPage(currentPage() + 1);
    case Qt::Key_Left:
        return goToPage(currentPage() - 1);
    case Qt::Key_Home:
        return goToPage(0);
    case Qt::Key_End:
        return goToPage(m_report.pageCount() - 1);
    case Qt::Key_Plus:
    case Qt::Key_Equal:
        return zoomIn();
    case Qt::Key_Minus:
        return zoomOut();
    default:
        QAbstractScrollArea::keyPressEvent(event); // Page Up and Page Down, arrows
    }
}

// Nothing is shifted here, since paintEvent() reads the scroll bars itself.
void PageView::scrollContentsBy(int, int)
{
    viewport()->update();
    emit moved();
}
