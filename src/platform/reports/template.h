#pragma once

#include "platform/reports/formats.h"

#include <QList>
#include <QMap>
#include <QSizeF>
#include <QString>
#include <QVariant>

// A report template: a text file that says which rows a printout shows and how they stand on paper. The kind
// of paper comes first; indented lines belong to the statement above them; lines with # in front are remarks.
//
//     list "CONTAS DO PERÍODO"            or document "…", labels 4 x 5, form
//     query
//         SELECT VENCIMENTO, NOMECREDOR, VALORR FROM CTASPAGAR WHERE {selection} ORDER BY VENCIMENTO
//     columns
//         22 "Vencimento" VENCIMENTO:date
//         *  "Nome"       NOMECREDOR wrap
//         26 "Valor"      VALORR:money sum
//     total "Total"
//
// A cell is [width in mm or *] ["caption"] content [words]. Its content is a name, or a text with names in
// braces: "{CODIGO} - {NOME}". templates/README.md tells the rest.

// A text with places for values.
struct Piece {
    enum Kind { Plain, Value, Sum, Count, Page, Pages, Period, Now };
    Kind kind = Plain;
    QString plain;
    int name = -1; // Value and Sum: index in Template::names
    Format format = Format::Plain;
};
using Text = QList<Piece>;

enum class LetterSize { Small, Normal, Large, Huge };

// All lengths are hundredths of a millimetre.
constexpr double millimetre = 100;
constexpr double labelPadding = 2 * millimetre;

struct Cell {
    enum Kind { Letters, BarCode, Tick };
    Kind kind = Letters;
    double width = 0; // 0 while reading: a share of what is left
    Text caption;     // small, above the content
    Text content;
    Qt::Alignment align = Qt::AlignLeft;
    LetterSize size = LetterSize::Normal;
    bool bold = false;
    bool wrap = false;     // else one line
    bool box = false;      // a frame around the cell
    bool overline = false; // a line to sign on
    bool sum = false;
    double height = 0; // the least height
};

struct Row {
    QList<Cell> cells;
    double width = 0;
    QList<int> needs;        // names: where none of them has a value, the row is left out
    double space = 0;        // empty paper instead of cells
    bool rule = false;       // a thin line instead of cells
    bool totals = false;     // a row of totals: it has a line above, and is left out without a sum
    bool lineBelow = false;  // column headings
    bool faintBelow = false; // between the rows of a table
    bool ofTable = false;    // stands under the column headings
};
using Band = QList<Row>;

struct RowGroup {
    int name = -1;
    bool newPage = false;
    Band head;
    Band foot;
};

// Rows at a fixed place of a printed form.
struct Block {
    double left = 0;
    double top = 0;
    double step = 0; // from row to row; 0: each row's own height
    Band rows;
};

struct Name {
    QString text;
    int line = 0;
};

struct Template {
    enum Kind { List, Document, Labels, Form };
    QString file; // without its folder
    Kind kind = List;
    Text title;

    QSizeF paper{210 * millimetre, 297 * millimetre};
    double left = 0, top = 0, right = 0, bottom = 0; // margins
    int across = 1, down = 1;                        // labels
    double gapAcross = 0, gapDown = 0;

    QString query;
    int queryLine = 0;
    QMap<QString, QVariant> formulas; // with their defaults
    QList<Name> names;                // every name that a cell shows: a column, a formula or REGISTRO.column

    Band pageHead;
    Band pageFoot;
    Band columnHeads;
    Band record; // for each row of the query
    QList<RowGroup> groups;
    Band end;
    Band empty; // instead of rows where there are none
    QList<Block> blocks;

    double width() const { return paper.width() - left - right; }
};

// Reads a template whole, or throws an Error that names the file and the line.
Template readTemplate(const QString &path);

class Error;
Error templateFault(const QString &file, int line, const QString &text);
