/*
 * Lays a report out by the kind of its template. Lists and documents go to PageFlow; labels and
 * forms are stacked here, row by row from fixed corners, with the heights asked of the painter.
 * The result holds pointers to the template's rows, so the template has to outlive the pages.
 */
#include "platform/reports/pages.h"

#include "platform/reports/pageflow.h"

namespace
{

// Rows below one another from a corner on, no lower than `bottom`. Long names give up lines before a row is
// left out.
void stack(Page &page, const Band &band, const RowPainter &painter, const Place &place, QPointF corner,
           double bottom, double step = 0)
{
    const qsizetype before = page.size();
    // Each trial first drops the rows of the one before; what stood on the page earlier stays. A
    // trial that fails leaves the rows that did fit, and after the last trial these remain.
    const auto fitWith = [&](int room) {
        page.resize(before);
        QPointF at = corner;
        for (const Row &row : band) {
            const PlacedRow placed{.row = &row, .corner = at, .place = place, .room = room};
            const double height = painter.height(placed);
            if (at.y() + height > bottom)
                return false;
            if (height > 0)
                page.append(placed);
            at.ry() += step > 0 ? step : height;
        }
        return true;
    };
    if (fitWith(0))
        return;
    // Allows one line less at each trial: if the longest row has 3 lines, 2 are tried and then 1.
    int room = 0;
    for (const Row &row : band)
        room = std::max(room, painter.lines({&row, {}, place}));
    while (--room > 0 && !fitWith(room)) {
    }
}

QList<Page> labelSheets(const Template &shape, const ReportData &data, const RowPainter &painter)
{
    const double width = (shape.width() - (shape.across - 1) * shape.gapAcross) / shape.across;
    const double room = shape.paper.height() - shape.top - shape.bottom;
    const double height = (room - (shape.down - 1) * shape.gapDown) / shape.down;
    QList<Page> pages;
    for (int record = 0; record < data.count(); ++record) {
        const int position = record % (shape.across * shape.down);
        if (position == 0)
            pages.append(Page());
        const QPointF corner(shape.left + position % shape.across * (width + shape.gapAcross) + labelPadding,
                             shape.top + position / shape.across * (height + shape.gapDown) + labelPadding);
        stack(pages.last(), shape.record, painter, {record, 0, data.count()}, corner,
              corner.y() + height - 2 * labelPadding);
    }
    return pages;
}

QList<Page> formPages(const Template &shape, const ReportData &data, const RowPainter &painter)
{
    QList<Page> pages;
    for (int record = 0; record < data.count(); ++record) {
        pages.append(Page());
        for (const Block &block : shape.blocks)
            stack(pages.last(), block.rows, painter, {record, 0, data.count()}, {block.left, block.top},
                  shape.paper.height(), block.step);
    }
    return pages;
}

} // namespace

QList<Page> layOut(const Template &shape, const ReportData &data, const RowPainter &painter)
{
    if (shape.kind == Template::List || shape.kind == Template::Document)
        return PageFlow(shape, data, painter).pages();
    // Labels and forms get their pages from the records, so without records there would be no page
    // to show.
    if (data.count() == 0) {
        Page page;
        stack(page, shape.empty, painter, {}, {15 * millimetre, 15 * millimetre}, shape.paper.height());
        return {page};
    }
    return shape.kind == Template::Labels ? labelSheets(shape, data, painter)
                                          : formPages(shape, data, painter);
}
