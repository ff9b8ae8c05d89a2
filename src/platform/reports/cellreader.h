#pragma once

#include "platform/reports/template.h"
#include "platform/reports/templatesource.h"

// Reads the printed rows of a template.
class CellReader
{
public:
    explicit CellReader(Template &target) : m_template(target) {}

    // `width` is what the rows may fill.
    Band band(const QList<SourceLine> &lines, double width);
    QList<Cell> cells(const SourceLine &line, const QList<Word> &words, double width);
    // "{CODIGO} - {NOME}"
    Text text(const QString &source, int line);
    int name(const QString &text, int line);

private:
    Cell cell(const QList<Word> &words, int line);
    Piece piece(const QString &source, int line);
    Error fault(int line, const QString &text) const;

    Template &m_template;
};

// Takes a number out of a word, or throws an Error.
double lengthFrom(const QString &file, int line, const Word &word);
