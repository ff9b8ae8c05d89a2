#include "platform/database/error.h"
#include "platform/reports/cellreader.h"
#include "platform/reports/template.h"
#include "platform/reports/templatesource.h"

#include <QFileInfo>
#include <QSet>

#include <algorithm>
#include <utility>

namespace
{

class TemplateReader
{
public:
    explicit TemplateReader(const QString &path) : m_statements(readStatements(path)), m_cells(m_template)
    {
        m_template.file = QFileInfo(path).fileName();
    }

    Template read();

private:
    // One function for each statement of the language.
    void kind(const Statement &statement);
    void labels(const Statement &statement);
    void titleWidth(const Statement &statement);
    void subtitle(const Statement &statement);
    void page(const Statement &statement);
    void formula(const Statement &statement);
    void query(const Statement &statement);
    void columns(const Statement &statement);
    void detail(const Statement &statement);
    void group(const Statement &statement);
    void foot(const Statement &statement);
    void total(const Statement &statement);
    void end(const Statement &statement);
    void at(const Statement &statement);
    void empty(const Statement &statement);

    void addPageHeadAndFoot();
    Row totals(const QString &label, int line);
    Band builtInBand(const QStringList &lines, int line);
    QString onlyText(const Statement &statement) const;
    [[noreturn]] void refuse(int line, const QString &text) const
    {
        throw templateFault(m_template.file, line, text);
    }
    double length(const Statement &statement, qsizetype word) const;

    QList<Statement> m_statements;
    Template m_template;
    CellReader m_cells;
    QList<Cell> m_columns;
    QString m_title;
    double m_titleWidth = 80; // of a document, in mm
    QString m_subtitle;
    int m_kindLine = 0;
};

Template TemplateReader::read()
{
    // The statements are read in the order in which they need one another, wherever they stand in the file.
    using Reader = void (TemplateReader::*)(const Statement &);
    static const QList<std::pair<QString, Reader>> readers = {
        {"list", &TemplateReader::kind},
        {"document", &TemplateReader::kind},
        {"labels", &TemplateReader::kind},
        {"form", &TemplateReader::kind},
        {"titlewidth", &TemplateReader::titleWidth},
        {"subtitle", &TemplateReader::subtitle},
        {"page", &TemplateReader::page},
        {"formula", &TemplateReader::formula},
        {"query", &TemplateReader::query},
        {"columns", &TemplateReader::columns},
        {"detail", &TemplateReader::detail},
        {"group", &TemplateReader::group},
        {"foot", &TemplateReader::foot},
        {"total", &TemplateReader::total},
        {"end", &TemplateReader::end},
        {"at", &TemplateReader::at},
        {"empty", &TemplateReader::empty},
    };
    static const QSet<QString> repeatable = {"formula", "group", "foot", "at"};
    static const QSet<QString> withBlock = {"query", "columns", "detail", "group", "foot", "end", "at"};
    static const QSet<QString> ofPages = {"subtitle", "columns", "group", "foot", "total", "end"};

    for (const Statement &statement : m_statements)
        if (std::none_of(readers.begin(), readers.end(),
                         [&](const auto &known) { return known.first == statement.name; }))
            refuse(statement.line, "comando desconhecido: " + statement.name);
    for (const auto &[name, reader] : readers) {
        bool seen = false;
        for (const Statement &statement : m_statements) {
            if (statement.name != name)
                continue;
            if (std::exchange(seen, true) && !repeatable.contains(name))
                refuse(statement.line, "comando repetido: " + name);
            if (!withBlock.contains(name) && !statement.block.isEmpty())
                refuse(statement.block[0].number, name + " não tem linhas recuadas");
            const bool flows = m_template.kind == Template::List || m_template.kind == Template::Document;
            if ((!flows && ofPages.contains(name)) || (m_template.kind == Template::Form && name == "detail"))
                refuse(statement.line, name + " não existe neste tipo de papel");
            (this->*reader)(statement);
        }
    }
    if (!m_kindLine)
        refuse(0, "falta o comando list, document, labels ou form");
    if (m_template.query.isEmpty())
        refuse(0, "falta o comando query");
    if (m_template.record.isEmpty() && m_template.groups.isEmpty() && m_template.blocks.isEmpty())
        refuse(0, "falta o comando columns, detail, group ou at: nada seria impresso");
    addPageHeadAndFoot();
    if (m_template.empty.isEmpty() && m_template.kind != Template::Document)
        m_template.empty = builtInBand({"space 2", "\"Nenhum registro.\""}, 0);
    return m_template;
}

void TemplateReader::kind(const Statement &statement)
{
    if (m_kindLine)
        refuse(statement.line, "o papel já é definido na linha " + QString::number(m_kindLine));
    m_kindLine = statement.line;
    if (statement.name == "labels")
        return labels(statement);
    if (statement.name == "form") {
        m_template.kind = Template::Form;
        return;
    }
    m_template.kind = statement.name == "list" ? Template::List : Template::Document;
    m_title = onlyText(statement);
    m_template.title = m_cells.text(m_title, statement.line);
    m_template.left = m_template.right = 12 * millimetre;
    m_template.top = m_template.bottom = 13 * millimetre; // many printers leave half an inch blank there
}

// labels 4 x 5 gap 2 0
void TemplateReader::labels(const Statement &statement)
{
    const QList<Word> &words = statement.words;
    const bool hasGap = words.size() == 6 && words[3].text == "gap";
    if (!(words.size() == 3 || hasGap) || words[1].text != "x")
        refuse(statement.line, "esperado: labels COLUNAS x LINHAS gap MM MM");
    m_template.kind = Template::Labels;
    m_template.across = int(length(statement, 0) / millimetre);
    m_template.down = int(length(statement, 2) / millimetre);
    if (m_template.across < 1 || m_template.down < 1)
        refuse(statement.line, "uma folha de etiquetas tem ao menos uma coluna e uma linha");
    if (hasGap) {
        m_template.gapAcross = length(statement, 4);
        m_template.gapDown = length(statement, 5);
    }
}

void TemplateReader::titleWidth(const Statement &statement)
{
    m_titleWidth = length(statement, 0) / millimetre;
}

void TemplateReader::subtitle(const Statement &statement)
{
    m_subtitle = onlyText(statement);
}

// page A4 landscape margins 10 12 10 12
void TemplateReader::page(const Statement &statement)
{
    const QList<Word> &words = statement.words;
    bool landscape = false;
    for (qsizetype i = 0; i < words.size(); ++i) {
        const QString &word = words[i].text;
        if (word == "A4") {
            m_template.paper = {210 * millimetre, 297 * millimetre};
        } else if (i + 2 < words.size() && words[i + 1].text == "x") {
            m_template.paper = {length(statement, i), length(statement, i + 2)};
            i += 2;
        } else if (word == "landscape") {
            landscape = true;
        } else if (word == "margins" && i + 4 < words.size()) {
            m_template.top = length(statement, i + 1);
            m_template.right = length(statement, i + 2);
            m_template.bottom = length(statement, i + 3);
            m_template.left = length(statement, i + 4);
            i += 4;
        } else {
            refuse(statement.line, "palavra desconhecida ou incompleta: " + word);
        }
    }
    if (landscape)
        m_template.paper.transpose();
    if (m_template.width() < 10 * millimetre ||
        m_template.paper.height() - m_template.top - m_template.bottom < 10 * millimetre)
        refuse(statement.line, "as margens não deixam lugar no papel");
}

void TemplateReader::formula(const Statement &statement)
{
    if (statement.words.isEmpty() || statement.words.size() > 2)
        refuse(statement.line, "esperado: formula NOME \"valor\"");
    QVariant value;
    if (statement.words.size() == 2) {
        const Word &word = statement.words[1];
        bool isNumber = false;
        const double number = word.text.toDouble(&isNumber);
        if (!word.quoted && !isNumber)
            refuse(statement.line, "o valor de uma fórmula é um número ou um texto entre aspas");
        value = word.quoted ? QVariant(word.text) : QVariant(number);
    }
    m_template.formulas.insert(statement.words[0].text.toUpper(), value);
}

void TemplateReader::query(const Statement &statement)
{
    for (const SourceLine &line : statement.block)
        m_template.query += line.text + '\n';
    m_template.queryLine = statement.line;
    if (!m_template.query.startsWith("SELECT", Qt::CaseInsensitive) &&
        !m_template.query.startsWith("WITH", Qt::CaseInsensitive))
        refuse(statement.line, "uma consulta começa com SELECT ou WITH");
}

void TemplateReader::columns(const Statement &statement)
{
    // One line for each column; together they share the width as the cells of a row do.
    QList<Word> words;
    for (const SourceLine &line : statement.block) {
        if (!words.isEmpty())
            words.append({"|", false});
        const QList<Word> more = splitWords(m_template.file, line);
        // Only to report a fault with the number of its own line.
        m_cells.cells(line, more, m_template.width());
        words += more;
    }
    m_columns = m_cells.cells({statement.line, {}}, words, m_template.width());

    Row heads, row;
    heads.width = row.width = m_template.width();
    for (const Cell &column : m_columns) {
        Cell head;
        head.width = column.width;
        head.align = column.align;
        head.content = column.caption;
        head.size = LetterSize::Small;
        head.bold = true;
        head.wrap = true;
        heads.cells.append(head);
        row.cells.append(column);
        row.cells.last().caption.clear();
    }
    heads.lineBelow = true;
    row.faintBelow = true;
    row.ofTable = true;
    m_template.columnHeads = {heads};
    m_template.record = {row};
}

void TemplateReader::detail(const Statement &statement)
{
    double width = m_template.width();
    if (m_template.kind == Template::Labels)
        width =
            (width - (m_template.across - 1) * m_template.gapAcross) / m_template.across - 2 * labelPadding;
    m_template.record += m_cells.band(statement.block, width);
}

// group CODMEC newpage total "Total de {NOMMEC}"
void TemplateReader::group(const Statement &statement)
{
    const QList<Word> &words = statement.words;
    if (words.isEmpty())
        refuse(statement.line, "esperado: group COLUNA");
    RowGroup group;
    group.name = m_cells.name(words[0].text, statement.line);
    group.head = m_cells.band(statement.block, m_template.width());
    for (qsizetype i = 1; i < words.size(); ++i) {
        if (words[i].text == "newpage" && !words[i].quoted)
            group.newPage = true;
        else if (words[i].text == "total" && i + 1 < words.size() && words[i + 1].quoted)
            group.foot +=
                Band{totals(words[++i].text, statement.line)} + builtInBand({"space 2.5"}, statement.line);
        else
            refuse(statement.line, "palavra desconhecida ou incompleta: " + words[i].text);
    }
    // A record on a page of its own has its headings below; other groups are parts of the table.
    if (!group.newPage)
        for (Row &row : group.head)
            row.ofTable = !m_columns.isEmpty();
    m_template.groups.append(group);
}

void TemplateReader::foot(const Statement &statement)
{
    if (statement.words.size() != 1)
        refuse(statement.line, "esperado: foot COLUNA");
    const int name = m_cells.name(statement.words[0].text, statement.line);
    for (RowGroup &group : m_template.groups) {
        if (group.name != name)
            continue;
        group.foot += m_cells.band(statement.block, m_template.width());
        return;
    }
    refuse(statement.line, "não há group " + statement.words[0].text);
}

void TemplateReader::total(const Statement &statement)
{
    m_template.end.append(totals(onlyText(statement), statement.line));
}

void TemplateReader::end(const Statement &statement)
{
    m_template.end += m_cells.band(statement.block, m_template.width());
}

// at 12 40 step 4.2
void TemplateReader::at(const Statement &statement)
{
    const QList<Word> &words = statement.words;
    if (m_template.kind != Template::Form)
        refuse(statement.line, "at só existe em form");
    if (words.size() != 2 && !(words.size() == 4 && words[2].text == "step"))
        refuse(statement.line, "esperado: at ESQUERDA TOPO step ALTURA");
    Block block{length(statement, 0), length(statement, 1), 0, {}};
    if (words.size() == 4)
        block.step = length(statement, 3);
    block.rows = m_cells.band(statement.block, m_template.paper.width() - block.left);
    m_template.blocks.append(block);
}

void TemplateReader::empty(const Statement &statement)
{
    m_template.empty = builtInBand({"space 2", '"' + onlyText(statement) + '"'}, statement.line);
}

void TemplateReader::addPageHeadAndFoot()
{
    if (m_template.kind == Template::Labels || m_template.kind == Template::Form)
        return;
    const QString title = '"' + m_title + '"';
    QStringList head;
    if (m_template.kind == Template::List) {
        head = {"\"{REGISTRO.NOME}\" small", title + " large bold wrap"};
        if (!m_subtitle.isEmpty())
            head.append('"' + m_subtitle + '"');
    } else {
        head = {"\"{REGISTRO.NOME}\" large bold wrap | " + QString::number(m_titleWidth) + ' ' + title +
                    " large bold right wrap",
                "TIMBRE.RUA small | 80 \"" + m_subtitle + "\" bold right wrap", "TIMBRE.CIDADE small",
                "TIMBRE.CONTATO small", "rule"};
    }
    m_template.pageHead = builtInBand(head + QStringList("space 2"), m_kindLine);
    m_template.pageFoot =
        builtInBand({"\"{now:datetime}\" small | 60 \"Página {page} de {pages}\" small right"}, 0);
}

// The label stands in the room before the first sum.
Row TemplateReader::totals(const QString &label, int line)
{
    Row row;
    row.width = m_template.width();
    row.totals = true;
    row.ofTable = !m_columns.isEmpty();
    Cell first;
    first.content = m_cells.text(label, line);
    first.bold = true;
    for (const Cell &column : m_columns) {
        if (!column.sum && row.cells.isEmpty()) {
            first.width += column.width;
            continue;
        }
        if (row.cells.isEmpty() && first.width > 0)
            row.cells.append(first);
        Cell cell = column;
        cell.caption.clear();
        cell.content.clear();
        cell.bold = true;
        cell.wrap = false;
        if (column.sum) {
            if (column.content.size() != 1 || column.content[0].kind != Piece::Value)
                refuse(line, "só uma coluna simples pode ser somada");
            cell.content = column.content;
            cell.content[0].kind = Piece::Sum;
        }
        row.cells.append(cell);
    }
    if (row.cells.isEmpty()) {
        first.width = m_template.width();
        row.cells.append(first);
    }
    return row;
}

Band TemplateReader::builtInBand(const QStringList &lines, int line)
{
    QList<SourceLine> source;
    for (const QString &text : lines)
        source.append({line, text});
    return m_cells.band(source, m_template.width());
}

QString TemplateReader::onlyText(const Statement &statement) const
{
    if (statement.words.size() != 1 || !statement.words[0].quoted)
        refuse(statement.line, "esperado: " + statement.name + " \"texto\"");
    return statement.words[0].text;
}

double TemplateReader::length(const Statement &statement, qsizetype word) const
{
    return lengthFrom(m_template.file, statement.line, statement.words[word]);
}

} // namespace

Template readTemplate(const QString &path)
{
    return TemplateReader(path).read();
}

Error templateFault(const QString &file, int line, const QString &text)
{
    const QString place = line ? QString("%1, linha %2: ").arg(file).arg(line) : file + ": ";
    return Error(ErrorNumber::ReportRefused, place + text);
}
