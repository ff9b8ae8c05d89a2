/*
 * Joins the data, the painter and the finished pages of one printout. The constructor does all the
 * reading and laying out, in the order of the members' declaration, since each is built from those
 * before it. Drawing and plain text then both go through rowsOn().
 */
#include "platform/reports/report.h"

#include <utility>

Report::Report(Database &database, Template shape, const QMap<QString, QVariant> &formulas,
               const Condition &selection)
    : m_shape(std::move(shape)), m_data(database, m_shape, formulas, selection),
      m_pages(layOut(m_shape, m_data, m_painter))
{
}

QString Report::title() const
{
    return m_data.text(m_shape.title, {m_data.count() ? 0 : -1, 0, m_data.count()});
}

void Report::draw(QPainter &painter, int page) const
{
    for (const PlacedRow &row : rowsOn(page))
        m_painter.draw(painter, row);
}

QString Report::text(int page) const
{
    QStringList lines;
    for (const PlacedRow &row : rowsOn(page))
        if (!row.row->cells.isEmpty())
            lines.append(m_painter.text(row));
    return lines.join('\n');
}

QList<PlacedRow> Report::rowsOn(int page) const
{
    QList<PlacedRow> rows;
    for (PlacedRow row : m_pages[page]) {
        row.place.page = page + 1;
        row.place.pages = pageCount();
        // With 3 records from record 7 on, the row is added for 7, 8 and 9, each lower by the
        // height of the one before.
        for (int left = std::exchange(row.records, 1); left > 0; --left, ++row.place.record) {
            rows.append(row);
            row.corner.ry() += m_painter.height(row);
        }
    }
    return rows;
}
