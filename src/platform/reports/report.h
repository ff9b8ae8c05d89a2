#pragma once

#include "platform/reports/pages.h"

// A printout, ready to be shown: its pages with everything that stands on them. It needs no database any
// more.
class Report
{
public:
    Report(Database &database, Template shape, const QMap<QString, QVariant> &formulas,
           const Condition &selection);
    Report(const Report &) = delete;
    Report &operator=(const Report &) = delete;

    QString title() const; // empty for labels and forms
    // A document whose record was not found, and whose template has no words for that.
    bool lacksItsRecord() const { return m_data.count() == 0 && m_shape.empty.isEmpty(); }
    int pageCount() const { return int(m_pages.size()); }
    QSizeF paper() const { return m_shape.paper; } // hundredths of a millimetre
    // Draws a page in hundredths of a millimetre.
    void draw(QPainter &painter, int page) const;
    // What can be read on a page: a line for each row, its cells separated by tabs.
    QString text(int page) const;

private:
    QList<PlacedRow> rowsOn(int page) const; // a row that stands for several records comes once for each

    const Template m_shape;
    const ReportData m_data;
    const RowPainter m_painter{m_data};
    const QList<Page> m_pages;
};
