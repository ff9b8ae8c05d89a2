/*
 * Measures rows and draws them, with one source for both: the contents of cells come from
 * textOf(), which fills in the values and shortens them where allowed, and linesOf() picks the
 * lines that belong to the placed part. A row can be split, with `firstLine` telling how many
 * lines stand in earlier parts and `lines` how many this part holds, -1 for all the rest. A height
 * of 0 means that the row has nothing to show. Whatever changes the room for text in drawCell()
 * has to change in height() and insideWidth() too.
 */
#include "platform/reports/rowpainter.h"

#include "platform/reports/barcode.h"

#include <QPainter>

#include <algorithm>

namespace
{

constexpr double gapBetweenCells = 2 * millimetre;
constexpr double framePadding = 1 * millimetre;
constexpr double tablePadding = 0.55 * millimetre; // above and below the texts of a table's row
constexpr double signatureGap = 0.6 * millimetre;
constexpr double barCodeHeight = 10 * millimetre;
constexpr double ruleHeight = 1 * millimetre;
constexpr double thin = 0.12 * millimetre;

const QColor ink(0x1a, 0x1a, 0x1a);
const QColor softInk(0x44, 0x44, 0x44);
const QColor faintLine(0xd8, 0xd8, 0xd8);

double paddingOf(const Row &row)
{
    // height() adds this twice and drawCell() takes it off above and below, so both have to ask
    // here.
    return row.ofTable || row.lineBelow ? tablePadding : 0;
}

double insideWidth(const Row &row, const Cell &cell)
{
    if (cell.box)
        return cell.width - 2 * framePadding;
    // The last cell has no neighbour to keep away from. It is recognised by its address, so
    // callers must pass a reference into row.cells, not a copy.
    return &cell == &row.cells.last() ? cell.width : cell.width - gapBetweenCells;
}

bool showsSum(const Cell &cell)
{
    return std::any_of(cell.content.begin(), cell.content.end(),
                       [](const Piece &piece) { return piece.kind == Piece::Sum; });
}

bool mayBeShortened(const Cell &cell)
{
    return std::ranges::any_of(cell.content,
                               [](const Piece &piece) { return piece.format == Format::Short; });
}

} // namespace

// Where the text lacks room, its values of Format::Short are cut as far as needed.
QString RowPainter::textOf(const Cell &cell, const PlacedRow &placed, double width) const
{
    const auto keeping = [&](qsizetype letters) {
        QString text = m_data.text(cell.content, placed.place, letters);
        // Such a cell has one line only, so breaks become blanks. Removing '\r' first keeps "\r\n"
        // from leaving more than one.
        if (!cell.wrap)
            text.remove('\r').replace('\n', ' ');
        return text;
    };
    // For a wrapped cell, a room of 0 means that there is no limit.
    const int room = cell.wrap ? placed.room : 1;
    const auto fits = [&](const QString &text) {
        return m_letters.lineCount(text, cell.size, cell.bold, width) <= room;
    };
    const QString whole = keeping(-1);
    if (room == 0 || !mayBeShortened(cell) || fits(whole))
        return whole;
    // Halves the range between a length taken as fitting and one known to be too long. With 20
    // letters of which 7 fit, it tries 10, 5, 7 and 8 and ends at 7. If not even 1 fits, 0 is
    // left, and the value shrinks to the sign for the cut.
    qsizetype letters = 0;
    for (qsizetype tooMany = whole.size(); letters + 1 < tooMany;) {
        const qsizetype middle = (letters + tooMany) / 2;
        (fits(keeping(middle)) ? letters : tooMany) = middle;
    }
    return keeping(letters);
}

QStringList RowPainter::linesOf(const Cell &cell, const PlacedRow &placed, double width) const
{
    // An amount that stood on each page of a long row would be added up each time.
    if (!cell.wrap && placed.firstLine > 0)
        return {};
    const QString text = textOf(cell, placed, width);
    if (text.isEmpty())
        return {};
    // Returned whole even if it is too wide, because drawLine() squeezes it into the cell.
    if (!cell.wrap)
        return {text};
    return m_letters.wrapped(text, cell.size, cell.bold, width).mid(placed.firstLine, placed.lines);
}

qsizetype RowPainter::lineCount(const Cell &cell, const PlacedRow &placed) const
{
    const double width = insideWidth(*placed.row, cell);
    const qsizetype all = m_letters.lineCount(textOf(cell, placed, width), cell.size, cell.bold, width);
    // Of 10 lines with firstLine 4, a part with `lines` 3 counts 3 and one with -1 counts 6. A
    // part that begins behind the end counts 0.
    return std::clamp<qsizetype>(all - placed.firstLine, 0, placed.lines < 0 ? all : placed.lines);
}

bool RowPainter::showsSomething(const PlacedRow &placed) const
{
    const Row &row = *placed.row;
    // In a row of totals that has sums, a word such as "Total" doesn't keep the row when the sums
    // are empty. Captions, boxes and overlines still do.
    const bool onlySumsCount = row.totals && std::ranges::any_of(row.cells, showsSum);
    return std::ranges::any_of(row.cells, [&](const Cell &cell) {
        return !cell.caption.isEmpty() || cell.box || cell.overline ||
               ((!onlySumsCount || showsSum(cell)) &&
                !linesOf(cell, placed, insideWidth(row, cell)).isEmpty());
    });
}

int RowPainter::lines(const PlacedRow &placed) const
{
    qsizetype most = 0;
    for (const Cell &cell : placed.row->cells)
        if (cell.wrap)
            most = std::max(most, lineCount(cell, placed));
    return int(most);
}

double RowPainter::height(const PlacedRow &placed) const
{
    const Row &row = *placed.row;
    const auto hasValue = [&](int name) { return m_data.hasValue(name, placed.place.record); };
    // One needed name with a value is enough. The test comes first, so it can also drop rules and
    // blank space.
    if (!row.needs.isEmpty() && std::ranges::none_of(row.needs, hasValue))
        return 0;
    if (row.rule)
        return ruleHeight;
    if (row.cells.isEmpty())
        return row.space;
    double highest = 0;
    bool hasLines = false; // saves formatting the row's figures in showsSomething()
    for (const Cell &cell : row.cells) {
        const qsizetype lines = cell.wrap ? lineCount(cell, placed) : 0;
        // Rows of totals are left out, since there a filled line need not be a reason to show the
        // row.
        hasLines = hasLines || (lines > 0 && !row.totals);
        // An empty cell still takes one line, so a row that is shown is never flatter than that.
        double height = std::max<qsizetype>(1, lines) * m_letters.lineHeight(cell.size);
        if (cell.kind == Cell::BarCode)
            height = cell.height > 0 ? cell.height : barCodeHeight;
        if (!cell.caption.isEmpty() && placed.firstLine == 0)
            height += m_letters.lineHeight(LetterSize::Small);
        if (cell.box)
            height += 2 * framePadding;
        // For texts, the cell's own height is a minimum for the first part only; a continued part
        // is as high as its lines need.
        highest = std::max({highest, height, placed.firstLine == 0 ? cell.height : 0});
    }
    return hasLines || showsSomething(placed) ? highest + 2 * paddingOf(row) : 0;
}

void RowPainter::draw(QPainter &painter, const PlacedRow &placed) const
{
    const Row &row = *placed.row;
    const double height = this->height(placed);
    const double left = placed.corner.x(), top = placed.corner.y();
    double x = left;
    for (const Cell &cell : row.cells) {
        // Each cell gets the height of the whole row, so that boxes side by side end at the same
        // depth.
        drawCell(painter, cell, placed, QRectF(x, top, cell.width, height),
                 cell.width - insideWidth(row, cell));
        x += cell.width;
    }
    const auto line = [&](double y, const QColor &colour) {
        painter.setPen(QPen(colour, thin));
        painter.drawLine(QPointF(left, y), QPointF(left + row.width, y));
    };
    if (row.rule)
        line(top + height / 2, ink);
    if (row.totals)
        line(top, ink);
    if (row.lineBelow)
        line(top + height, ink);
    if (row.faintBelow)
        line(top + height, faintLine);
}

void RowPainter::drawCell(QPainter &painter, const Cell &cell, const PlacedRow &placed, QRectF area,
                          double gap) const
{
    if (cell.box) {
        painter.setPen(QPen(softInk, thin));
        painter.drawRect(area);
        // Takes framePadding off each side, which makes up the two that insideWidth() subtracts;
        // otherwise the text would wrap differently here than it was measured. The gap is not used
        // for boxes.
        area.adjust(framePadding, framePadding, -framePadding, -framePadding);
    } else {
        area.setWidth(area.width() - gap);
    }
    if (cell.overline) {
        const double y = area.top() - signatureGap; // the tilde of a capital letter reaches the top
        painter.setPen(QPen(ink, thin));
        painter.drawLine(QPointF(area.left(), y), QPointF(area.right(), y));
    }
    const double padding = paddingOf(*placed.row);
    area.adjust(0, padding, 0, -padding);

    // The same condition as in height(): a continued part neither reserves room for the caption
    // nor repeats it.
    if (!cell.caption.isEmpty() && placed.firstLine == 0) {
        Cell caption;
        caption.align = cell.align;
        caption.size = LetterSize::Small;
        painter.setPen(softInk);
        drawLine(painter, caption, m_data.text(cell.caption, placed.place), area);
        area.setTop(area.top() + m_letters.lineHeight(LetterSize::Small));
    }

    const QStringList lines = linesOf(cell, placed, area.width());
    if (lines.isEmpty())
        return;
    if (cell.kind == Cell::BarCode) {
        // A higher neighbour may stretch the row, but not the bar code beyond the height set for
        // it.
        if (cell.height > 0)
            area.setHeight(std::min(area.height(), cell.height));
        drawBarCode(painter, area, lines[0]);
        return;
    }
    if (cell.kind == Cell::Tick) {
        const double side = 0.65 * m_letters.lineHeight(cell.size);
        const QRectF box(area.left(), area.top() + 0.15 * m_letters.lineHeight(cell.size), side, side);
        painter.setPen(QPen(ink, thin));
        painter.drawRect(box);
        // Any other text leaves the box unticked, while an empty value has returned above and
        // draws no box at all.
        if (lines[0] == "S") {
            painter.drawLine(box.topLeft(), box.bottomRight());
            painter.drawLine(box.bottomLeft(), box.topRight());
        }
        return;
    }
    painter.setPen(cell.size == LetterSize::Small && !cell.bold ? softInk : ink);
    for (const QString &line : lines) {
        drawLine(painter, cell, line, area);
        area.setTop(area.top() + m_letters.lineHeight(cell.size));
    }
}

void RowPainter::drawLine(QPainter &painter, const Cell &cell, const QString &line, const QRectF &area) const
{
    const QFontMetricsF &metrics = m_letters.metrics(cell.size, cell.bold);
    const double width = metrics.horizontalAdvance(line);
    // A line that is too wide is squeezed, not cut: a code or a figure without its end would be a wrong one.
    const double squeeze = width > area.width() + 1 ? area.width() / width : 1;
    const double room = area.width() - width * squeeze;
    const double x = area.left() + (cell.align == Qt::AlignRight     ? room
                                    : cell.align == Qt::AlignHCenter ? room / 2
                                                                     : 0);
    // Centres the letters in the line: with a line height of 500, an ascent of 300 and a descent
    // of 100, the baseline lies 350 below the top, with 50 free above and below.
    const double baseline =
        area.top() + (m_letters.lineHeight(cell.size) + metrics.ascent() - metrics.descent()) / 2;
    painter.setFont(m_letters.font(cell.size, cell.bold));
    if (squeeze == 1) {
        painter.drawText(QPointF(x, baseline), line);
        return;
    }
    // Saved and restored so that the shift and the scale don't reach whatever is drawn next.
    painter.save();
    painter.translate(x, baseline);
    painter.scale(squeeze, 1);
    painter.drawText(QPointF(0, 0), line);
    painter.restore();
}

QString RowPainter::text(const PlacedRow &placed) const
{
    QStringList texts;
    for (const Cell &cell : placed.row->cells) {
        const QString caption = m_data.text(cell.caption, placed.place);
        const QString content = linesOf(cell, placed, insideWidth(*placed.row, cell)).join(' ');
        // An empty cell still adds its entry, so that the tabs keep the columns in place.
        texts.append(caption.isEmpty() ? content : caption + ' ' + content);
    }
    return texts.join('\t');
}
