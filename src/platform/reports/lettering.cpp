#include "platform/reports/lettering.h"

#include <cmath>

namespace
{

constexpr double point = 25.4 / 72 * millimetre;
constexpr double pointSizes[] = {7.5, 9, 14, 20}; // Small, Normal, Large, Huge

} // namespace

Lettering::Lettering()
{
    for (const double size : pointSizes) {
        for (const bool bold : {false, true}) {
            QFont font(QStringList{"Liberation Sans", "Arial"});
            font.setPixelSize(int(std::lround(size * point)));
            font.setBold(bold);
            // Hinted letters change their width with the zoom.
            font.setHintingPreference(QFont::PreferNoHinting);
            m_fonts.push_back(font);
            m_metrics.emplace_back(font);
        }
    }
    m_letterWidths.resize(m_fonts.size());
}

double Lettering::lineHeight(LetterSize size) const
{
    return std::ceil(pointSizes[std::size_t(size)] * point * 1.2);
}

inline double Lettering::widthOf(QChar letter, std::size_t font) const
{
    const std::vector<double> &widths = m_letterWidths[font];
    const bool known = letter.unicode() < widths.size() && widths[letter.unicode()] > 0;
    return known ? widths[letter.unicode()] : measure(letter, font);
}

double Lettering::measure(QChar letter, std::size_t font) const
{
    std::vector<double> &widths = m_letterWidths[font];
    if (letter.unicode() >= widths.size())
        widths.resize(letter.unicode() + 1);
    return widths[letter.unicode()] = m_metrics[font].horizontalAdvance(letter);
}

// Wraps a text only when it has to. A list of many thousand rows is laid out before its first page shows, and
// nearly all its texts fit a line.
qsizetype Lettering::lineCount(const QString &text, LetterSize size, bool bold, double width) const
{
    double sum = 0;
    for (const QChar letter : text) {
        sum += widthOf(letter, index(size, bold));
        if (sum > width || letter < ' ')
            return wrapped(text, size, bold, width).size();
    }
    return text.isEmpty() ? 0 : 1;
}

// Adds up the widths of the letters, which is much quicker than measuring texts.
QStringList Lettering::wrapped(const QString &text, LetterSize size, bool bold, double width) const
{
    QStringList lines;
    for (QString paragraph : text.trimmed().split('\n')) {
        paragraph.remove('\r').replace('\t', ' ');
        qsizetype start = 0;
        qsizetype gap = 0;    // where the line may end
        qsizetype hyphen = 0; // where it ends when it has no blank: telephones stay in one piece
        double sum = 0;
        for (qsizetype i = 0; i < paragraph.size(); ++i) {
            const QChar letter = paragraph[i];
            sum += widthOf(letter, index(size, bold));
            if (letter == ' ') {
                gap = i + 1; // a blank may stand over the edge
            } else if (sum > width && i > start) {
                const qsizetype end = gap > start ? gap : hyphen > start ? hyphen : i;
                lines.append(paragraph.mid(start, end - start).trimmed());
                start = end;
                sum = 0;
                i = end - 1;
            } else if (letter == '-') {
                hyphen = i + 1;
            }
        }
        lines.append(paragraph.mid(start).trimmed());
    }
    return lines;
}
