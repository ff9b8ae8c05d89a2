/*
 * Renders an SVG into a pixmap of the widget's size and reuses it until that size changes, so
 * ordinary repaints only copy pixels.
 */
#include "mainwindow/picture.h"

#include <QPainter>
#include <QSvgRenderer>

void Picture::paintEvent(QPaintEvent *)
{
    // Physical pixels: at a ratio of 2, a 100 x 50 widget gets a 200 x 100 pixmap.
    const QSize pixels = size() * devicePixelRatio();
    if (m_drawn.size() != pixels) {
        m_drawn = QPixmap(pixels);
        m_drawn.fill(Qt::transparent);
        QSvgRenderer drawing(m_source);
        const QSizeF size =
            QSizeF(drawing.defaultSize())
                .scaled(pixels, m_whole ? Qt::KeepAspectRatio : Qt::KeepAspectRatioByExpanding);
        // Negative when the drawing is wider: 300 in 200 pixels gives -50, cutting both sides
        // equally.
        const double left = m_whole ? 0 : (pixels.width() - size.width()) / 2;
        QPainter painter(&m_drawn);
        painter.setRenderHint(QPainter::Antialiasing);
        drawing.render(&painter, QRectF(QPointF(left, pixels.height() - size.height()), size));
    }
    QPainter(this).drawPixmap(rect(), m_drawn);
}
