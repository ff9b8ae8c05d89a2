#pragma once

#include "platform/reports/lettering.h"
#include "platform/reports/reportdata.h"

class QPainter;

// A row of cells with its place on a page. A long text may go on over several pages: then each page holds
// some lines.
struct PlacedRow {
    const Row *row = nullptr;
    QPointF corner;
    Place place;
    int firstLine = 0;
    int lines = -1;  // how many lines from firstLine on; -1: all
    int room = 0;    // on a crowded label: the lines to which a text that wraps is shortened, if it may be
    int records = 1; // how many records in a run this entry stands for: a list may have a million rows
};

// Measures and draws rows.
class RowPainter
{
public:
    explicit RowPainter(const ReportData &data) : m_data(data) {}

    // 0 when nothing would be printed.
    double height(const PlacedRow &placed) const;
    // How many lines the longest of a row's wrapped texts takes.
    int lines(const PlacedRow &placed) const;
    void draw(QPainter &painter, const PlacedRow &placed) const;
    // The texts of a row's cells as they are printed, separated by tabs.
    QString text(const PlacedRow &placed) const;

private:
    QString textOf(const Cell &cell, const PlacedRow &placed, double width) const;
    QStringList linesOf(const Cell &cell, const PlacedRow &placed, double width) const;
    qsizetype lineCount(const Cell &cell, const PlacedRow &placed) const; // of a cell that wraps
    bool showsSomething(const PlacedRow &placed) const;
    void drawCell(QPainter &painter, const Cell &cell, const PlacedRow &placed, QRectF area,
                  double gap) const;
    void drawLine(QPainter &painter, const Cell &cell, const QString &line, const QRectF &area) const;

    const ReportData &m_data;
    Lettering m_letters;
};
