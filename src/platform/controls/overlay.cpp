/*
 * Lays a widget over an area of its window and keeps it in place while that area moves or changes
 * its size. An Overlay, a child of the covering widget, filters the events of both and deletes
 * itself once the cover is hidden. Its giveUp also marks a list that waits for a pick:
 * awaitsPick() and uncover() find it among the list's children.
 */
#include "platform/controls/overlay.h"

#include "platform/controls/field.h"

#include <QAbstractItemView>
#include <QEvent>
#include <QGraphicsDropShadowEffect>
#include <QStyle>

#include <algorithm>
#include <utility>

namespace
{

class Overlay : public QObject
{
public:
    Overlay(QWidget *cover, QWidget *area, bool whole, std::function<void()> giveUp = {})
        : QObject(cover), giveUp(std::move(giveUp)), m_cover(*cover), m_area(*area), m_whole(whole)
    {
        area->installEventFilter(this);
        cover->installEventFilter(this);
        place();
        cover->raise();
        cover->show();
    }

    std::function<void()> giveUp; // empty once the cover is gone

protected:
    bool eventFilter(QObject *object, QEvent *event) override
    {
        if (object == &m_area && (event->type() == QEvent::Resize || event->type() == QEvent::Move))
            place();
        if (object == &m_cover && event->type() == QEvent::HideToParent) { // not with a minimised window
            // deleteLater() leaves this object among the cover's children for a while; without a
            // giveUp, coverOf() passes it over.
            giveUp = {};
            deleteLater();
        }
        return false;
    }

private:
    void place()
    {
        // setGeometry() counts from the cover's parent, which must therefore be an ancestor of the
        // area. A frame of 300 by 200 in an area of 800 by 600 starts 250 to the right and 200
        // down.
        const QRect area(m_area.mapTo(m_cover.parentWidget(), QPoint(0, 0)), m_area.size());
        const QSize size = m_whole ? area.size() : m_cover.sizeHint();
        m_cover.setGeometry(QStyle::alignedRect(Qt::LeftToRight, Qt::AlignCenter, size, area));
    }

    QWidget &m_cover;
    QWidget &m_area;
    const bool m_whole;
};

Overlay *coverOf(const QAbstractItemView *list)
{
    for (QObject *child : list->children())
        if (auto *overlay = dynamic_cast<Overlay *>(child); overlay && overlay->giveUp)
            return overlay;
    return nullptr;
}

} // namespace

void showOver(QWidget *list, QWidget *area, std::function<void()> giveUp)
{
    // Ends the Overlay of an earlier call, if the list is still shown; otherwise two of them would
    // place it.
    list->hide();
    new Overlay(list, area, true, std::move(giveUp));
}

bool awaitsPick(const QWidget *window)
{
    return std::ranges::any_of(controlsOf<QAbstractItemView>(window), [](const QAbstractItemView *list) {
        return coverOf(list) && list->selectionMode() != QAbstractItemView::NoSelection;
    });
}

void uncover(const QWidget *window)
{
    // The function is taken out before it runs: when it hides the list, the event filter clears
    // giveUp, which would destroy a function still running from there.
    for (const QAbstractItemView *list : controlsOf<QAbstractItemView>(window))
        if (Overlay *cover = coverOf(list))
            std::exchange(cover->giveUp, {})();
}

void showAmid(QWidget *frame, QWidget *area)
{
    frame->hide();
    // A child widget paints no background of its own by default, and the controls beneath would
    // show through.
    frame->setAutoFillBackground(true);
    auto *shadow = new QGraphicsDropShadowEffect(frame);
    shadow->setBlurRadius(30);
    shadow->setOffset(0, 4);
    // Qt deletes the effect of an earlier call here, so a frame shown again does not gather them.
    frame->setGraphicsEffect(shadow);
    new Overlay(frame, area, false);
}
