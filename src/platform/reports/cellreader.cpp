/*
 * Reads the rows of a report template from its source lines. band() unfolds repeats and conditions
 * and splits lines into words, cells() divides these at the bars, cell() reads one cell, and
 * text() and piece() take its content apart. Names go into the shared template through name(), and
 * pieces and conditions keep only their places in that list. Faults are thrown as an Error that
 * carries the file and line.
 */
#include "platform/reports/cellreader.h"

#include "platform/database/error.h"

#include <QRegularExpression>

#include <algorithm>

namespace
{

// Names begin with a capital letter, the words of the template language with a small one.
bool isName(const Word &word)
{
    return !word.quoted && !word.text.isEmpty() && word.text[0].isUpper();
}

bool isWidth(const Word &word)
{
    return !word.quoted && (word.text == "*" || word.text[0].isDigit());
}

// {TOTAL:money} alone stands right; with other text beside it there is more than one piece, and it
// does not.
bool showsOneFigure(const Text &text)
{
    return text.size() == 1 && (text[0].kind == Piece::Value || text[0].kind == Piece::Sum) &&
           isFigure(text[0].format);
}

} // namespace

// The number takes a decimal point, not a comma, whatever the machine's settings; zero is allowed,
// and quoted words are refused.
double lengthFrom(const QString &file, int line, const Word &word)
{
    bool isNumber = false;
    const double length = word.quoted ? 0 : word.text.toDouble(&isNumber);
    if (!isNumber || length < 0)
        throw templateFault(file, line, "esperada uma medida em milímetros, não " + word.text);
    return length * millimetre;
}

Error CellReader::fault(int line, const QString &text) const
{
    return templateFault(m_template.file, line, text);
}

Band CellReader::band(const QList<SourceLine> &lines, double width)
{
    static const QRegularExpression repeated("^(\\d+)\\.\\.(\\d+):(.*)$");
    static const QRegularExpression conditional("^if\\s+([^\\s:]+(?: or [^\\s:]+)*):\\s*(\\S.*)$");
    Band band;
    for (const SourceLine &line : lines) {
        // 1..3: ITEM# is read as three lines, ITEM1, ITEM2 and ITEM3. The rest goes through band()
        // again, so it may hold a condition or another repeat; 3..1 gives no rows.
        if (const auto match = repeated.match(line.text); match.hasMatch()) {
            for (int i = match.captured(1).toInt(); i <= match.captured(2).toInt(); ++i)
                band += this->band(
                    {{line.number, match.captured(3).replace('#', QString::number(i)).trimmed()}}, width);
            continue;
        }
        // if A or B: NOME reads NOME as a line of its own and notes the places of A and B in each
        // row it gives.
        if (const auto match = conditional.match(line.text); match.hasMatch()) {
            for (Row &row : this->band({{line.number, match.captured(2)}}, width)) {
                for (const QString &needed : match.captured(1).split(" or "))
                    row.needs.append(name(needed, line.number));
                band.append(row);
            }
            continue;
        }
        const QList<Word> words = splitWords(m_template.file, line);
        Row row;
        row.width = width;
        if (words[0].text == "rule" && !words[0].quoted && words.size() == 1)
            row.rule = true;
        else if (words[0].text == "space" && !words[0].quoted && words.size() == 2)
            row.space = lengthFrom(m_template.file, line.number, words[1]);
        else
            row.cells = cells(line, words, width);
        // cells() accepts the word sum, so the rows of a band must be checked here.
        if (std::any_of(row.cells.begin(), row.cells.end(), [](const Cell &cell) { return cell.sum; }))
            throw fault(line.number, "sum só existe em columns; em outros lugares, {sum NOME}");
        band.append(row);
    }
    return band;
}

QList<Cell> CellReader::cells(const SourceLine &line, const QList<Word> &words, double width)
{
    QList<Cell> cells;
    QList<Word> part;
    for (const Word &word : words) {
        if (word.quoted || word.text != "|") {
            part.append(word);
            continue;
        }
        cells.append(cell(part, line.number));
        part.clear();
    }
    // The last cell has no bar behind it. An empty part, as after a bar at the end of the line, is
    // refused by cell().
    cells.append(cell(part, line.number));

    // A width of zero means a share of what is left: with 190 mm, cells of 30, * and * leave 160,
    // so 80 each.
    int shares = 0;
    for (const Cell &cell : cells) {
        width -= cell.width;
        shares += cell.width == 0;
    }
    // An overrun of up to one unit passes; sharing cells need at least one millimetre left between
    // them.
    if (width < -1 || (shares && width < millimetre))
        throw fault(line.number,
                    QString("as células passam da largura do papel em %1 mm").arg(-width / millimetre));
    for (Cell &cell : cells)
        if (cell.width == 0)
            cell.width = width / shares;
    return cells;
}

Cell CellReader::cell(const QList<Word> &words, int line)
{
    Cell cell;
    qsizetype at = 0;
    if (at < words.size() && isWidth(words[at])) {
        if (words[at].text != "*")
            cell.width = lengthFrom(m_template.file, line, words[at]);
        ++at;
    }
    // A quoted text is a caption only when content follows: "Nome" NOME has one, while in "Nome"
    // bold the text itself is the content.
    if (at + 1 < words.size() && words[at].quoted && (words[at + 1].quoted || isName(words[at + 1])))
        cell.caption = text(words[at++].text, line);
    if (at == words.size() || !(words[at].quoted || isName(words[at])))
        throw fault(line, "falta o conteúdo de uma célula" +
                              (at < words.size() ? " antes de " + words[at].text : QString()));
    // A bare name gets braces, so that TOTAL:money is read just as "{TOTAL:money}" would be.
    cell.content = words[at].quoted ? text(words[at].text, line) : text('{' + words[at].text + '}', line);
    // Set before the style words are read, so that left or center can still override it.
    if (showsOneFigure(cell.content))
        cell.align = Qt::AlignRight;

    while (++at < words.size()) {
        // Quotes are put back so that a quoted "bold" matches no style word and is refused.
        const QString word = words[at].quoted ? '"' + words[at].text + '"' : words[at].text;
        if (word == "left")
            cell.align = Qt::AlignLeft;
        else if (word == "center")
            cell.align = Qt::AlignHCenter;
        else if (word == "right")
            cell.align = Qt::AlignRight;
        else if (word == "small")
            cell.size = LetterSize::Small;
        else if (word == "large")
            cell.size = LetterSize::Large;
        else if (word == "huge")
            cell.size = LetterSize::Huge;
        else if (word == "bold")
            cell.bold = true;
        else if (word == "wrap")
            cell.wrap = true;
        else if (word == "box")
            cell.box = true;
        else if (word == "overline")
            cell.overline = true;
        else if (word == "sum")
            cell.sum = true;
        else if (word == "barcode")
            cell.kind = Cell::BarCode;
        else if (word == "tick")
            cell.kind = Cell::Tick;
        else if (word == "height" && at + 1 < words.size())
            cell.height = lengthFrom(m_template.file, line, words[++at]);
        else
            throw fault(line, "palavra desconhecida: " + word);
    }
    return cell;
}

Text CellReader::text(const QString &source, int line)
{
    Text text;
    // {CODIGO} - {NOME} gives three pieces: a value, the plain " - " and another value.
    for (qsizetype at = 0; at < source.size();) {
        const qsizetype open = source.indexOf('{', at);
        const qsizetype end = open < 0 ? source.size() : open;
        if (end > at)
            text.append({Piece::Plain, source.mid(at, end - at)});
        if (open < 0)
            break;
        const qsizetype close = source.indexOf('}', open);
        if (close < 0)
            throw fault(line, "falta fechar a chave em " + source);
        text.append(piece(source.mid(open + 1, close - open - 1).trimmed(), line));
        at = close + 1;
    }
    return text;
}

Piece CellReader::piece(const QString &source, int line)
{
    static const QMap<QString, Piece::Kind> known = {{"count", Piece::Count},
                                                     {"page", Piece::Page},
                                                     {"pages", Piece::Pages},
                                                     {"now", Piece::Now},
                                                     {"period", Piece::Period}};
    // For sum TOTAL:money this is first "sum TOTAL" and then TOTAL; the format is what follows the
    // first colon.
    QString shown = source.section(':', 0, 0);
    Piece piece{known.value(shown, Piece::Value), {}};
    if (shown.startsWith("sum ")) {
        piece.kind = Piece::Sum;
        shown = shown.mid(4).trimmed();
    }
    if (piece.kind == Piece::Value || piece.kind == Piece::Sum) {
        if (!isName({shown}))
            throw fault(line, "esperado um nome em maiúsculas, não {" + source + '}');
        piece.name = name(shown, line);
    }
    if (source.contains(':')) {
        const auto format = formatNamed(source.section(':', 1));
        if (!format)
            throw fault(line, "formato desconhecido: " + source.section(':', 1));
        piece.format = *format;
    }
    return piece;
}

// Case is ignored, so Nome and NOME share a place, and the first spelling and line are kept.
// Places are handed out as plain numbers, so the list may only grow at its end.
int CellReader::name(const QString &text, int line)
{
    for (qsizetype i = 0; i < m_template.names.size(); ++i)
        if (m_template.names[i].text.compare(text, Qt::CaseInsensitive) == 0)
            return int(i);
    m_template.names.append({text, line});
    return int(m_template.names.size()) - 1;
}
