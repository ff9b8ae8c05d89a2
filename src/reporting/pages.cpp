/*
 * Places the rows of a template on pages; the painter measures them. layOut chooses by kind: Flow
 * for lists and documents, labelSheets for labels, formPages for the rest. In Flow the bands go
 * through place(), which decides on page breaks, and on to put(), which sets a row at m_y and
 * moves m_y down. Page feet follow when the pages are complete. Placed rows point to the rows of
 * the template, so the template has to outlive the pages.
 */
#include "pages.h"

#include <algorithm>

namespace {

// Taken off m_bottom in Flow's constructor and added again in pages(), where the foot is placed.
constexpr double footGap = 3 * millimetre;

// Rows below one another from a corner on, no lower than `bottom`.
void stack(Page &page, const Band &band, const RowPainter &painter, const Place &place, QPointF corner, double bottom,
           double step = 0)
{
    for (const Row &row : band) {
        const PlacedRow placed{&row, corner, place};
        const double height = painter.height(placed);
        // The first row that doesn't fit ends the stack; the rows after it are left out too, even
        // lower ones.
        if (corner.y() + height > bottom)
            return;
        if (height > 0)
            page.append(placed);
        // With a step, an empty row still takes its line: for heights 4, 0, 4 and step 10 the
        // corners lie at 0, 10 and 20, without a step at 0, 4 and 4.
        corner.ry() += step > 0 ? step : height;
    }
}

// Lists and documents: rows flow down the page and over to the next.
class Flow
{
public:
    // The group ends start at 0, so that record 0 opens a group on every level.
    Flow(const Template &shape, const ReportData &data, const RowPainter &painter)
        : m_shape(shape), m_data(data), m_painter(painter), m_groupEnds(shape.groups.size(), 0),
          m_groupStarts(shape.groups.size(), 0)
    {
        m_bottom = shape.paper.height() - shape.bottom;
        if (!shape.pageFoot.isEmpty())
            m_bottom -= height(shape.pageFoot, {}) + footGap;
    }

    QList<Page> pages();

private:
    double height(const Row &row, const Place &place) const { return m_painter.height({&row, {}, place}); }
    double height(const Band &band, const Place &place) const;
    // For bands outside the groups: the span reaches over all records.
    Place everything(int record) const { return {record, 0, m_data.count()}; }

    void startPage(int record);
    void openGroups(int record);
    void closeGroups(int record);
    double heightOfClosing(int record) const;
    void place(const Band &band, const Place &place, double following = 0);
    void place(const Row &row, const Place &place);
    void placeOverPages(const Row &row, const Place &place);
    void put(const PlacedRow &placed, double height);

    const Template &m_shape;
    const ReportData &m_data;
    const RowPainter &m_painter;
    QList<Page> m_pages;
    double m_y = 0;
    double m_top = 0; // below the page head
    double m_bottom = 0;
    bool m_headsDue = false; // the column headings have to stand above the table's next row
    // By level, the first record after the open group. m_groupStarts has the group's own first
    // record.
    QList<int> m_groupEnds;
    QList<int> m_groupStarts;
};

QList<Page> Flow::pages()
{
    // -1 stands for no record.
    startPage(m_data.count() ? 0 : -1);
    if (m_data.count() == 0) {
        for (const Row &row : m_shape.columnHeads)
            place(row, {});
        place(m_shape.empty, {});
    }
    for (int record = 0; record < m_data.count(); ++record) {
        openGroups(record);
        // A total does not stand alone on the next page.
        place(m_shape.record, everything(record), heightOfClosing(record));
        closeGroups(record);
    }
    if (m_data.count())
        place(m_shape.end, everything(m_data.count() - 1));

    // The feet lie below m_bottom, in the room that the constructor kept free, so here the paper's
    // edge is the limit.
    for (Page &page : m_pages)
        stack(page, m_shape.pageFoot, m_painter, everything(-1), {m_shape.left, m_bottom + footGap}, m_shape.paper.height());
    return m_pages;
}

double Flow::height(const Band &band, const Place &place) const
{
    double sum = 0;
    for (const Row &row : band)
        sum += height(row, place);
    return sum;
}

void Flow::startPage(int record)
{
    m_pages.append(Page());
    m_y = m_shape.top;
    // The head goes straight to put(), because place() could start a page again. m_top then marks
    // a page that has nothing below its head yet.
    for (const Row &row : m_shape.pageHead)
        put({&row, {}, everything(record)}, height(row, everything(record)));
    m_top = m_y;
    m_headsDue = !m_shape.columnHeads.isEmpty();
}

void Flow::openGroups(int record)
{
    int parentEnd = m_data.count();
    for (int level = 0; level < m_shape.groups.size(); ++level) {
        const Group &group = m_shape.groups[level];
        // True when the previous group of this level ended just before this record.
        if (m_groupEnds[level] == record) {
            int end = record + 1;
            // An inner group ends with its outer one, even if its own value goes on. With outer
            // values A A B and inner values x x x, the inner group ends at 2 and a new one opens
            // there.
            while (end < parentEnd && m_data.sameValue(group.name, record, end))
                ++end;
            m_groupStarts[level] = record;
            m_groupEnds[level] = end;
            const Place place{record, record, end};
            // Record 0 already has the page that pages() started.
            if (group.newPage && record > 0)
                startPage(record);
            // A group's head keeps its first row below it.
            this->place(group.head, place, height(m_shape.record, everything(record)) + heightOfClosing(record));
            // The headings are to stand below the group's head, even if a row of the head has
            // already called for them.
            if (group.newPage)
                m_headsDue = !m_shape.columnHeads.isEmpty();
        }
        parentEnd = m_groupEnds[level];
    }
}

void Flow::closeGroups(int record)
{
    // Inner groups close before the outer ones around them. Each foot gets the span of its whole
    // group.
    for (int level = int(m_shape.groups.size()) - 1; level >= 0; --level)
        if (m_groupEnds[level] == record + 1)
            place(m_shape.groups[level].foot, {record, m_groupStarts[level], record + 1});
}

// The height of what follows this record directly: the feet of the groups that end with it and,
// after the last record, the end band.
double Flow::heightOfClosing(int record) const
{
    double sum = 0;
    for (int level = 0; level < m_shape.groups.size(); ++level)
        if (m_groupEnds[level] == record + 1)
            sum += height(m_shape.groups[level].foot, {record, m_groupStarts[level], record + 1});
    return record + 1 == m_data.count() ? sum + height(m_shape.end, everything(record)) : sum;
}

// Keeps what belongs together on one page, as far as that doesn't leave much of a page empty.
void Flow::place(const Band &band, const Place &place, double following)
{
    if (band.isEmpty())
        return;
    if (band.size() > 1 || following > 0) {
        const double together = height(band, place) + following;
        // With 240 of room the limit is 80: a block of 70 moves to a new page when 50 are left,
        // while one of 90 starts here and breaks between its rows. `following` only reserves room;
        // the caller places those rows.
        const bool isSmall = together < (m_bottom - m_top) / 3;
        if (isSmall && m_y + together > m_bottom)
            startPage(place.record);
    }
    for (const Row &row : band)
        this->place(row, place);
}

void Flow::place(const Row &row, const Place &place)
{
    const double height = this->height(row, place);
    // Has to come before the headings, or an empty row would bring them out.
    if (height == 0)
        return;
    // A lambda, because the answer changes: startPage below makes the headings due again.
    const auto heads = [&] {
        return row.ofTable && m_headsDue ? this->height(m_shape.columnHeads, place) : 0;
    };
    if (m_y + heads() + height > m_bottom) {
        // A high text of several lines is split instead of moved, which would leave much of the
        // page empty.
        if (height > (m_bottom - m_top) / 3 && m_painter.lines({&row, {}, place}) > 1)
            return placeOverPages(row, place);
        // On a page with nothing below its head a new page would give no more room, so the row is
        // put there although it is too high.
        if (m_y > m_top)
            startPage(place.record);
        if (row.space > 0)
            return; // empty paper isn't carried over
    }
    if (heads() > 0) {
        m_headsDue = false;
        for (const Row &head : m_shape.columnHeads)
            put({&head, {}, place}, this->height(head, place));
    }
    put({&row, {}, place}, height);
}

// A text that is longer than what is left of the page, and perhaps than a page.
void Flow::placeOverPages(const Row &row, const Place &place)
{
    const int lines = m_painter.lines({&row, {}, place});
    for (int line = 0; line < lines;) {
        PlacedRow part{&row, {}, place, line, 1};
        while (line + part.lines < lines && m_y + m_painter.height({&row, {}, place, line, part.lines + 1}) <= m_bottom)
            ++part.lines;
        const double height = m_painter.height(part);
        // Not even one line fits: the same line is tried again on a new page. There it is put in
        // any case, so the loop comes to an end.
        if (m_y + height > m_bottom && m_y > m_top) {
            startPage(place.record);
            continue;
        }
        put(part, height);
        line += part.lines;
    }
}

void Flow::put(const PlacedRow &placed, double height)
{
    if (height == 0)
        return;
    m_pages.last().append(placed);
    // The corner is set here, which is why callers leave it empty.
    m_pages.last().last().corner = {m_shape.left, m_y};
    m_y += height;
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
        // The corner already lies one padding inside the label, so two are taken off the height to
        // keep one at the bottom. Rows beyond that are left out.
        stack(pages.last(), shape.record, painter, {record, 0, data.count()}, corner,
              corner.y() + height - 2 * labelPadding);
    }
    return pages;
}

// One page for each record, with blocks at fixed places. A block's step keeps its rows on
// preprinted-like lines, whatever their heights.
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
        return Flow(shape, data, painter).pages();
    // Labels and forms make their pages from records, so without any the `empty` band gets a page
    // of its own.
    if (data.count() == 0) {
        Page page;
        stack(page, shape.empty, painter, {}, {15 * millimetre, 15 * millimetre}, shape.paper.height());
        return {page};
    }
    return shape.kind == Template::Labels ? labelSheets(shape, data, painter) : formPages(shape, data, painter);
}
