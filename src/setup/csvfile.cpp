/*
 * Reads a text file of cells separated by semicolons and adds its rows to a database table. The
 * constructor loads the whole file and takes the first line as column names; each next() then
 * replaces the current row. addRows matches the names with the table's columns and inserts row by
 * row. Errors in a row carry the file's name and the line number, which read() counts.
 */
#include "setup/csvfile.h"

#include "platform/database/condition.h"
#include "platform/database/database.h"

#include <QFile>
#include <QFileInfo>
#include <QStringDecoder>

namespace
{

// Official files, and those that a spreadsheet saves, are often in the older Windows encoding.
QString decoded(const QByteArray &bytes)
{
    // UTF-8 has to be tried first, since it can fail: Latin-1 accepts any bytes. The decoder also
    // drops a byte order mark, which would otherwise become part of the first column's name.
    QStringDecoder utf8(QStringDecoder::Utf8);
    QString text = utf8(bytes);
    if (!utf8.hasError())
        return text;
    // The Windows encoding is Latin-1 but for these signs.
    static constexpr char16_t signs[] = u"€\u0081‚ƒ„…†‡ˆ‰Š‹Œ\u008dŽ\u008f\u0090‘’“”•–—˜™š›œ\u009džŸ";
    text = QString::fromLatin1(bytes);
    // The table has one entry for each code from 0x80 to 0x9f; the codes without a sign stand for
    // themselves.
    for (QChar &letter : text)
        if (letter >= QChar(0x80) && letter < QChar(0xa0))
            letter = signs[letter.unicode() - 0x80];
    return text;
}

} // namespace

CsvFile::CsvFile(const QString &file) : m_name(QFileInfo(file).fileName())
{
    QFile source(file);
    if (!source.exists())
        throw Error(ErrorNumber::FileMissing, m_name + ": arquivo não encontrado");
    if (!source.open(QIODevice::ReadOnly))
        throw Error(ErrorNumber::CannotOpen, m_name + ": o arquivo não pode ser aberto");
    // Without trimming, blank lines at the end would count as rows of one empty cell.
    m_text = decoded(source.readAll()).trimmed();
    read();
    // An empty file leaves no columns, and next() returns false at once.
    m_columns = m_row;
}

bool CsvFile::next()
{
    if (!read())
        return false;
    if (m_row.size() != m_columns.size())
        throw fault(QString("a linha tem %1 campos em vez de %2").arg(m_row.size()).arg(m_columns.size()));
    return true;
}

QString CsvFile::cell(const QString &column) const
{
    // An unknown column gives an empty text, just like an empty cell.
    return m_row.value(m_columns.indexOf(column));
}

Error CsvFile::fault(const QString &text, ErrorNumber number) const
{
    return Error(number, QString("%1, linha %2: %3").arg(m_name, QString::number(m_line), text));
}

bool CsvFile::read()
{
    // Counted before parsing, so that a fault names the line being read.
    ++m_line;
    m_row.clear();
    if (m_position >= m_text.size())
        return false;
    // Lines are cut before quotes are looked at, so a cell can't contain a line break; its open
    // quote is reported below.
    qsizetype end = m_text.indexOf('\n', m_position);
    if (end < 0)
        end = m_text.size();
    QStringView line = QStringView(m_text).mid(m_position, end - m_position);
    m_position = end + 1;
    if (line.endsWith('\r'))
        line.chop(1);

    QString cell;
    bool quoted = false;
    for (qsizetype i = 0; i < line.size(); ++i) {
        const QChar letter = line[i];
        if (letter == '"') {
            // Inside quotes a doubled quote means one: "a ""b"";c";d gives the cells a "b";c and
            // d. The i++ skips the second of the pair.
            const bool doubled = quoted && i + 1 < line.size() && line[i + 1] == '"';
            if (doubled)
                cell += line[i++];
            else
                quoted = !quoted;
        } else if (letter == ';' && !quoted) {
            m_row.append(cell);
            cell.clear();
        } else {
            cell += letter;
        }
    }
    if (quoted)
        throw fault("faltam aspas: o arquivo está danificado ou é de outro tipo");
    // The last cell has no semicolon after it; a line that ends in one gets an empty last cell.
    m_row.append(cell);
    return true;
}

// Returns the number of rows added. It opens no transaction, so a caller who wants all rows or
// none has to provide one.
int addRows(Database &database, const QString &table, CsvFile &rows)
{
    QStringList names;
    QStringList marks;
    QList<ColumnKind> kinds;
    const Table &target = database.table(table);
    for (const QString &name : rows.columns()) {
        const Column &column = target.columns[target.indexOf(name)];
        names.append(quoted(column.name));
        marks.append("?");
        kinds.append(column.kind);
    }
    const QString sql =
        QString("INSERT INTO %1 (%2) VALUES (%3)").arg(quoted(table), names.join(','), marks.join(','));

    int count = 0;
    for (; rows.next(); ++count) {
        QVariantList values;
        for (qsizetype i = 0; i < kinds.size(); ++i) {
            const QString &cell = rows.row()[i];
            const bool isNumber = kinds[i] == ColumnKind::Whole16 || kinds[i] == ColumnKind::Whole32 ||
                                  kinds[i] == ColumnKind::Number;
            bool fits = true;
            // An empty cell is stored as NULL, in text columns too.
            if (cell.isEmpty())
                values.append(QVariant());
            else if (isNumber)
                values.append(cell.toDouble(&fits));
            else
                values.append(cell);
            if (!fits)
                throw rows.fault(QString("%1 não é um número: %2").arg(rows.columns()[i], cell));
        }
        try {
            database.execute(sql, values);
        } catch (const Error &error) {
            // Adds the file and line to the database's text but keeps its error number, so callers
            // can still tell the cases apart.
            throw rows.fault(error.text(), error.number());
        }
    }
    return count;
}
