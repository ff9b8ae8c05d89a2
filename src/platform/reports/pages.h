#pragma once

#include "platform/reports/rowpainter.h"

// The rows that stand on one page.
using Page = QList<PlacedRow>;

// Gives every row of a report its place on a page.
QList<Page> layOut(const Template &shape, const ReportData &data, const RowPainter &painter);
