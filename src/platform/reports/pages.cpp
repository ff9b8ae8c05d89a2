#include "platform/reports/pages.h"

#include "platform/reports/pageflow.h"

namespace
{

// Rows below one another from a corner on, no lower than `bottom`.
void stack(Page &page, const Band &band, const RowPainter &painter, const Place &place, QPointF corner,
           double bottom, double step = 0)
{
    for (const Row &row : band) {
        const PlacedRow placed{&row, corner, place};
        const double height = painter.height(placed);
        if (corner.y() + height > bottom)
            return;
        if (height > 0)
            page.append(placed);
        corner.ry() += step > 0 ? step : height;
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
    if (data.count() == 0) {
        Page page;
        stack(page, shape.empty, painter, {}, {15 * millimetre, 15 * millimetre}, shape.paper.height());
        return {page};
    }
    return shape.kind == Template::Labels ? labelSheets(shape, data, painter)
                                          : formPages(shape, data, painter);
}
