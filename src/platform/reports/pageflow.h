#pragma once

#include "platform/reports/pages.h"

// Lists and documents: rows flow down the page and over to the next.
class PageFlow
{
public:
    PageFlow(const Template &shape, const ReportData &data, const RowPainter &painter);

    QList<Page> pages();

private:
    void startPage(int record);
    void repeatGroupHeads();
    void endPage();
    void openGroups(int record);
    void closeGroups(int record);

    // Place rows on this page, or on a new page where they don't fit.
    void place(const Band &band, const Place &place, double following = 0);
    void place(const Row &row, const Place &place);
    void placeOverPages(const Row &row, const Place &place);
    // Put rows on this page, whether they fit or not.
    void put(const Band &band, const Place &place);
    void put(const PlacedRow &placed, double height);

    Place inWholeReport(int record) const { return {record, 0, m_data.count()}; }
    Place endOfGroup(int level) const;
    double height(const Row &row, const Place &place) const { return m_painter.height({&row, {}, place}); }
    double height(const Band &band, const Place &place) const;
    double heightOfHeadings(const Row &row, const Place &place) const;
    double heightOfClosing(int record) const;
    bool isSmall(double height) const { return height < (m_bottom - m_top) / 3; }

    const Template &m_shape;
    const ReportData &m_data;
    const RowPainter &m_painter;
    QList<Page> m_pages;
    double m_y = 0;
    double m_top = 0; // below what every page repeats
    double m_bottom;
    bool m_headingsDue = false; // the column headings have to stand above the table's next row
    QList<Place> m_groups;      // for each level the rows of its group; `record` is the group's first row
    int m_openGroups = 0;       // how many groups have begun on paper and not ended
};
