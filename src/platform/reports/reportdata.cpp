/*
 * Reads the rows of a template's query once and works out the words of each text on the printout.
 * The constructor merges the formulas, runs the query with them as bound values, reads one row of
 * REGISTRO and resolves each name of the template to a column or a fixed value. After that, text()
 * needs only these sources and the kept rows, not the database. Names are handed around as indexes
 * into m_sources, which therefore has to keep the order of the template's names.
 */
#include "platform/reports/reportdata.h"

#include "platform/database/error.h"
#include "platform/database/values.h"

#include <QRegularExpression>

namespace
{

// The order matters: period() finds month and year 1 and 2 places behind their day.
const QStringList periodNames = {"D1", "M1", "A1", "D2", "M2", "A2"};

// The template's query with a ? for each value, and the values in their order.
struct BoundQuery {
    QString sql;
    QVariantList values;
};

BoundQuery boundQuery(Database &database, const Template &shape, const QMap<QString, QVariant> &formulas,
                      const Condition &selection)
{
    // Quoted texts and remarks come first, so that what looks like a formula in them stays as it is.
    static const QRegularExpression places("'[^']*'|\"[^\"]*\"|--[^\\n]*|\\{selection\\}|:(\\w+)",
                                           QRegularExpression::UseUnicodePropertiesOption);
    BoundQuery query;
    // Everything before `done` is already copied or replaced. So "ANO = :a1 AND {selection}"
    // becomes "ANO = ? AND (...)", with the value of A1 first in the list and those of the
    // selection behind it.
    qsizetype done = 0;
    bool selects = false;
    for (auto match = places.globalMatch(shape.query); match.hasNext();) {
        const auto place = match.next();
        const bool isSelection = place.captured() == "{selection}";
        // A quoted text or a remark: `done` stays where it is, so the next copy takes it along
        // unchanged.
        if (!isSelection && place.captured(1).isEmpty())
            continue;
        query.sql += shape.query.mid(done, place.capturedStart() - done);
        done = place.capturedEnd();
        if (isSelection) {
            selects = true;
            // The brackets keep an OR within the selection from mixing with the conditions around
            // it.
            query.sql += '(' + selection.sql() + ')';
            query.values += selection.values(database);
            continue;
        }
        const auto formula = formulas.find(place.captured(1).toUpper());
        if (formula == formulas.end())
            throw templateFault(shape.file, shape.queryLine, "fórmula desconhecida: " + place.captured());
        query.sql += '?';
        query.values += *formula;
    }
    query.sql += shape.query.mid(done);
    // Printing every row where some were asked for would be a wrong paper.
    if (!selects && !selection.isEmpty())
        throw templateFault(shape.file, shape.queryLine,
                            "a consulta não tem lugar para a seleção: {selection}");
    return query;
}

// Adds the lines TIMBRE.*. A column that the workshop has left empty leaves no separator and no label behind.
void addLetterhead(QMap<QString, QVariant> &workshop)
{
    const auto own = [&](const QString &column, Format format = Format::Plain, const QString &word = {}) {
        const QString text = written(workshop.value("REGISTRO." + column), format).trimmed();
        return text.isEmpty() ? text : QString(word + text);
    };
    const auto joined = [](QStringList parts, const QString &sign) {
        // An empty part takes its separator with it: a street without a number is followed
        // directly by " - " and the district, without a comma. QString() equals any empty text,
        // null or not.
        parts.removeAll(QString());
        return parts.join(sign);
    };
    workshop["TIMBRE.RUA"] = joined({joined({own("ENDERECO"), own("NUMERO")}, ", "), own("BAIRRO")}, " - ");
    workshop["TIMBRE.CIDADE"] = joined({own("CIDADE"), own("UF"), own("CEP", Format::PostalCode)}, " ");
    workshop["TIMBRE.CONTATO"] =
        joined({own("CNPJ", Format::TaxNumber, "CNPJ "), own("FONE1", Format::Plain, "Fone ")}, "   ");
}

} // namespace

ReportData::ReportData(Database &database, const Template &shape, const QMap<QString, QVariant> &formulas,
                       const Condition &selection)
    : m_formulas(shape.formulas)
{
    // The period belongs to every template; other formulas are known only where they are declared.
    for (const QString &name : periodNames)
        m_formulas.insert(name, shape.formulas.value(name));
    for (auto formula = formulas.begin(); formula != formulas.end(); ++formula)
        if (m_formulas.contains(formula.key()))
            m_formulas[formula.key()] = formula.value();

    // Needs the merged formulas, and has to run before sourceOf(), which looks names up in the
    // columns found here.
    readRows(database, shape, selection);

    QMap<QString, QVariant> workshop;
    Query rows(database, "SELECT * FROM REGISTRO LIMIT 1");
    const bool hasRow = rows.next();
    // When REGISTRO has no row, its columns are still entered, with null values, so that a
    // template naming them isn't refused by sourceOf().
    for (int i = 0; i < rows.columns(); ++i)
        workshop.insert("REGISTRO." + rows.name(i).toUpper(), hasRow ? rows.value(i) : QVariant());
    addLetterhead(workshop);
    for (const Name &name : shape.names)
        m_sources.append(sourceOf(name, shape, workshop));
}

void ReportData::readRows(Database &database, const Template &shape, const Condition &selection)
{
    const BoundQuery query = boundQuery(database, shape, m_formulas, selection);
    try {
        Query rows(database, query.sql, query.values);
        for (int i = 0; i < rows.columns(); ++i)
            m_columns.append(rows.name(i).toUpper());
        m_rows.read(rows);
    } catch (const Error &error) {
        // These errors are reported as a fault at the template's query; any other, which says
        // nothing about the template, goes on unchanged.
        const bool templateIsWrong = error.number() == ErrorNumber::TableMissing ||
                                     error.number() == ErrorNumber::ColumnMissing ||
                                     error.number() == ErrorNumber::Other;
        if (!templateIsWrong)
            throw;
        throw templateFault(shape.file, shape.queryLine, error.text());
    }
}

ReportData::Source ReportData::sourceOf(const Name &name, const Template &shape,
                                        const QMap<QString, QVariant> &workshop) const
{
    // Capitals make the lookup independent of case. A column hides a formula of the same name, and
    // a formula hides the workshop's data.
    const QString key = name.text.toUpper();
    if (const qsizetype column = m_columns.indexOf(key); column >= 0)
        return {int(column), {}};
    if (m_formulas.contains(key))
        return {-1, m_formulas[key]};
    if (workshop.contains(key))
        return {-1, workshop[key]};
    throw templateFault(shape.file, name.line, "nem coluna da consulta nem fórmula: " + name.text);
}

QVariant ReportData::value(int name, int record) const
{
    const Source &source = m_sources[name];
    if (source.column < 0)
        return source.fixed;
    // A record below 0 stands for no row, as in the title of an empty report: columns are null
    // then, while fixed values are still there.
    return record < 0 ? QVariant() : variantOf(m_rows.at(record, source.column));
}

QString ReportData::valueText(const Piece &piece, int record) const
{
    // A short cut for plain texts, which are most of what is measured to lay out a long list.
    const int column = m_sources[piece.name].column;
    // Only a column that holds a text in this row is answered here; numbers, nulls and fixed
    // values take the longer way through written().
    if ((piece.format == Format::Plain || piece.format == Format::Short) && column >= 0 && record >= 0)
        if (const auto *text = std::get_if<std::string_view>(&m_rows.at(record, column)))
            return QString::fromUtf8(text->data(), qsizetype(text->size()));
    return written(value(piece.name, record), piece.format);
}

bool ReportData::hasValue(int name, int record) const
{
    const QVariant value = this->value(name, record);
    // A text counts as soon as it holds more than blanks, so the text "0" is a value while the
    // number 0 is not. A null that isn't a text becomes 0 and doesn't count.
    return value.typeId() == QMetaType::QString ? !value.toString().trimmed().isEmpty()
                                                : value.toDouble() != 0;
}

bool ReportData::sameValue(int name, int record, int other) const
{
    const int column = m_sources[name].column;
    // Fixed values can't differ between rows, and equal raw values need no conversion. Only values
    // that differ are converted, to find texts that differ in case alone.
    if (column < 0 || m_rows.at(record, column) == m_rows.at(other, column))
        return true;
    const QVariant a = value(name, record), b = value(name, other);
    if (a.typeId() == QMetaType::QString && b.typeId() == QMetaType::QString)
        return a.toString().compare(b.toString(), Qt::CaseInsensitive) == 0;
    return a == b;
}

QVariant ReportData::sum(const Piece &piece, const Place &place) const
{
    double sum = 0;
    bool hasValue = false;
    // The row at place.end no longer belongs to the sum. Null adds nothing, but the result is null
    // only if no row had a value; amounts that cancel out give 0.
    for (int record = place.first; record < place.end; ++record) {
        const QVariant value = this->value(piece.name, record);
        hasValue = hasValue || !value.isNull();
        const double number = value.toDouble();
        sum += piece.format == Format::Money ? inCents(number) : number;
    }
    return hasValue ? QVariant(sum) : QVariant();
}

QString ReportData::text(const Text &text, const Place &place, qsizetype letters) const
{
    QString result;
    bool hasPlaces = false, hasValue = false;
    for (const Piece &piece : text) {
        QString part;
        switch (piece.kind) {
        case Piece::Plain:
            // Plain words bypass the flags below, so they can't keep a text alive by themselves:
            // "Fone " before an empty value vanishes with it, while a text of plain words only
            // always stays.
            result += piece.plain;
            continue;
        case Piece::Value:
            if (!place.again || piece.format != Format::Money)
                part = valueText(piece, place.record);
            // The sign comes on top of the kept letters: with 5 letters, "Parafusos" becomes
            // "Paraf…". A limit of -1 leaves the value whole.
            if (piece.format == Format::Short && letters >= 0 && part.size() > letters)
                part = part.left(letters).trimmed() + u'…';
            break;
        case Piece::Sum:
            if (!place.again)
                part = written(sum(piece, place), piece.format);
            break;
        case Piece::Count:
            // Unlike an empty sum, a count of no rows is "0" and so counts as a value.
            if (!place.again)
                part = QString::number(place.end - place.first);
            break;
        case Piece::Page:
            part = QString::number(place.page);
            break;
        case Piece::Pages:
            part = QString::number(place.pages);
            break;
        case Piece::Period:
            part = period();
            break;
        case Piece::Now:
            // The moment is taken once, when the data is created, so that all pages show the same
            // time.
            part = written(m_now.toString(Qt::ISODate), piece.format);
            break;
        }
        hasPlaces = true;
        hasValue = hasValue || !QStringView(part).trimmed().isEmpty();
        result += part;
    }
    return hasPlaces && !hasValue ? QString() : result;
}

QString ReportData::period() const
{
    if (m_formulas["D1"].isNull())
        return QDate(m_formulas["A1"].toInt(), m_formulas["M1"].toInt(), 1).toString("MM/yyyy");
    const auto day = [this](int from) {
        return dateText(QDate(m_formulas[periodNames[from + 2]].toInt(),
                              m_formulas[periodNames[from + 1]].toInt(),
                              m_formulas[periodNames[from]].toInt()));
    };
    const QString first = day(0), last = day(3);
    // A period of a single day is written once, not as a span.
    return first.isEmpty() || first == last ? first : first + " a " + last;
}
