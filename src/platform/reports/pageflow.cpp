#include "platform/reports/pageflow.h"

namespace
{

constexpr double footGap = 3 * millimetre;

// Whether `placed` is the same template row as `above`, for the next record.
bool continues(const PlacedRow &above, const PlacedRow &placed)
{
    Place next = above.place;
    next.record += above.records;
    return placed.row == above.row && placed.place == next && above.lines < 0 && placed.lines < 0;
}

} // namespace

PageFlow::PageFlow(const Template &shape, const ReportData &data, const RowPainter &painter)
    : m_shape(shape), m_data(data), m_painter(painter),
      m_bottom(shape.paper.height() - shape.bottom - height(shape.pageFoot, {}) - footGap),
      m_groups(shape.groups.size())
{
}

QList<Page> PageFlow::pages()
{
    startPage(m_data.count() ? 0 : -1);
    if (m_data.count() == 0) {
        put(m_shape.columnHeads, {});
        put(m_shape.empty, {});
    }
    for (int record = 0; record < m_data.count(); ++record) {
        openGroups(record);
        // A total does not stand alone on the next page.
        place(m_shape.record, inWholeReport(record), heightOfClosing(record));
        closeGroups(record);
    }
    if (m_data.count())
        place(m_shape.end, inWholeReport(m_data.count() - 1));
    endPage();
    return m_pages;
}

void PageFlow::startPage(int record)
{
    if (!m_pages.isEmpty())
        endPage();
    m_pages.append(Page());
    m_y = m_shape.top;
    put(m_shape.pageHead, inWholeReport(record));
    m_top = m_y;
    m_headingsDue = !m_shape.columnHeads.isEmpty();
    repeatGroupHeads();
}

// A new page repeats the heads of the open groups, to say whose rows follow. In a document the title says so.
void PageFlow::repeatGroupHeads()
{
    for (int level = 0; level < m_openGroups; ++level) {
        const RowGroup &group = m_shape.groups[level];
        Place place = m_groups[level];
        place.again = true;
        const bool isDocument = m_shape.kind == Template::Document && group.newPage;
        if (!isDocument && isSmall(height(group.head, place)))
            put(group.head, place);
    }
    m_top = m_y;
}

void PageFlow::endPage()
{
    double y = m_bottom + footGap;
    for (const Row &row : m_shape.pageFoot) {
        m_pages.last().append({&row, {m_shape.left, y}, inWholeReport(-1)});
        y += height(row, inWholeReport(-1));
    }
}

void PageFlow::openGroups(int record)
{
    const int levels = int(m_groups.size());
    if (m_openGroups == levels)
        return;
    bool newPage = false;
    double below = 0; // what a head keeps below it: the heads within its group and the first row
    for (int level = m_openGroups; level < levels; ++level) {
        const RowGroup &group = m_shape.groups[level];
        const int last = level > 0 ? m_groups[level - 1].end : m_data.count();
        int end = record + 1;
        while (end < last && m_data.sameValue(group.name, record, end))
            ++end;
        m_groups[level] = {record, record, end};
        newPage = newPage || group.newPage;
        below += height(group.head, m_groups[level]);
    }
    below += height(m_shape.record, inWholeReport(record)) + heightOfClosing(record);

    if (newPage && m_y > m_top)
        startPage(record);
    for (; m_openGroups < levels; ++m_openGroups) {
        const RowGroup &group = m_shape.groups[m_openGroups];
        const Place &place = m_groups[m_openGroups];
        below -= height(group.head, place);
        this->place(group.head, place, below);
        if (group.newPage)
            m_headingsDue = !m_shape.columnHeads.isEmpty();
    }
}

void PageFlow::closeGroups(int record)
{
    for (; m_openGroups > 0 && m_groups[m_openGroups - 1].end == record + 1; --m_openGroups)
        place(m_shape.groups[m_openGroups - 1].foot, endOfGroup(m_openGroups - 1));
}

// Keeps a band on one page, as far as that doesn't leave much of a page empty. What follows the band, a total
// or a signature, never begins a page where at least the band's last row can go with it.
void PageFlow::place(const Band &band, const Place &place, double following)
{
    if (band.isEmpty())
        return;
    if (band.size() == 1 && following == 0)
        return this->place(band[0], place);
    auto kept = band.begin();
    double together = height(band, place);
    if (!isSmall(together)) {
        while (kept != band.end() && (following == 0 || together - height(*kept, place) > 1)) {
            together -= height(*kept, place);
            this->place(*kept++, place);
        }
        if (kept == band.end())
            return;
    }
    together += following;
    const bool fitsHere = m_y + heightOfHeadings(*kept, place) + together <= m_bottom;
    if (!fitsHere && m_y > m_top && m_top + height(m_shape.columnHeads, place) + together <= m_bottom)
        startPage(place.record);
    for (; kept != band.end(); ++kept)
        this->place(*kept, place);
}

void PageFlow::place(const Row &row, const Place &place)
{
    const double height = this->height(row, place);
    if (height == 0)
        return;
    if (m_y + heightOfHeadings(row, place) + height > m_bottom) {
        if (row.space > 0)
            return; // empty paper isn't carried over
        if (!isSmall(height) && m_painter.lines({&row, {}, place}) > 1)
            return placeOverPages(row, place);
        if (m_y > m_top)
            startPage(place.record);
    }
    put({&row, {}, place}, height);
}

// A text that is longer than what is left of the page, and perhaps than a page.
void PageFlow::placeOverPages(const Row &row, const Place &place)
{
    const int lines = m_painter.lines({&row, {}, place});
    for (int line = 0; line < lines;) {
        const double top = m_y + heightOfHeadings(row, place);
        const auto fits = [&](int count) {
            return top + m_painter.height({&row, {}, place, line, count}) <= m_bottom;
        };
        if (!fits(1) && m_y > m_top) {
            startPage(place.record);
            continue;
        }
        int count = 1;
        for (int tooMany = lines - line + 1; count + 1 < tooMany;) {
            const int middle = (count + tooMany) / 2;
            (fits(middle) ? count : tooMany) = middle;
        }
        const PlacedRow part{&row, {}, place, line, count};
        put(part, m_painter.height(part));
        line += count;
    }
}

void PageFlow::put(const Band &band, const Place &place)
{
    for (const Row &row : band)
        put({&row, {}, place}, height(row, place));
}

void PageFlow::put(const PlacedRow &placed, double height)
{
    if (height == 0)
        return;
    if (placed.row->ofTable && m_headingsDue) {
        m_headingsDue = false;
        put(m_shape.columnHeads, placed.place);
    }
    const bool followsHeadings = !m_pages.last().isEmpty() && m_pages.last().last().row->lineBelow;
    if (placed.row->space > 0 && placed.row->ofTable && followsHeadings)
        return; // a gap between groups; there is none above the first
    Page &page = m_pages.last();
    if (!page.isEmpty() && continues(page.last(), placed)) {
        ++page.last().records;
    } else {
        page.append(placed);
        page.last().corner = {m_shape.left, m_y};
    }
    m_y += height;
}

// A group's foot reads its last row.
Place PageFlow::endOfGroup(int level) const
{
    const Place &group = m_groups[level];
    return {group.end - 1, group.first, group.end};
}

double PageFlow::height(const Band &band, const Place &place) const
{
    double sum = 0;
    for (const Row &row : band)
        sum += height(row, place);
    return sum;
}

double PageFlow::heightOfHeadings(const Row &row, const Place &place) const
{
    return row.ofTable && m_headingsDue ? height(m_shape.columnHeads, place) : 0;
}

// The height of the group feet, and of the report's end, that come right after a record.
double PageFlow::heightOfClosing(int record) const
{
    double sum = 0;
    for (int level = 0; level < m_groups.size(); ++level)
        if (m_groups[level].end == record + 1)
            sum += height(m_shape.groups[level].foot, endOfGroup(level));
    return record + 1 == m_data.count() ? sum + height(m_shape.end, inWholeReport(record)) : sum;
}
