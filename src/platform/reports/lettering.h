#pragma once

#include "platform/reports/template.h"

#include <QFont>
#include <QFontMetricsF>

#include <vector>

// The few fonts that every printout uses, in hundredths of a millimetre, so that a text takes the same room
// on the screen, in a PDF and on paper.
class Lettering
{
public:
    Lettering();

    const QFont &font(LetterSize size, bool bold) const { return m_fonts[index(size, bold)]; }
    const QFontMetricsF &metrics(LetterSize size, bool bold) const { return m_metrics[index(size, bold)]; }
    double lineHeight(LetterSize size) const;

    // The lines of a text in a width. They break at blanks; a word that is too long, at a hyphen or anywhere.
    QStringList wrapped(const QString &text, LetterSize size, bool bold, double width) const;
    // How many lines wrapped() would give; 0 for an empty text.
    qsizetype lineCount(const QString &text, LetterSize size, bool bold, double width) const;

private:
    static std::size_t index(LetterSize size, bool bold) { return std::size_t(size) * 2 + bold; }
    double widthOf(QChar letter, std::size_t font) const;
    double measure(QChar letter, std::size_t font) const; // asks the font, once for each letter

    std::vector<QFont> m_fonts;
    std::vector<QFontMetricsF> m_metrics;
    mutable std::vector<std::vector<double>> m_letterWidths;
};
