#include "platform/reports/templatesource.h"

#include "platform/database/error.h"
#include "platform/reports/template.h"

#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QStringDecoder>

#include <algorithm>

namespace
{

QList<Statement> ownStatements(const QString &path)
{
    const QString name = QFileInfo(path).fileName();
    QFile file(path);
    if (!file.exists())
        throw templateFault(name, 0, "modelo de relatório não encontrado");
    if (!file.open(QIODevice::ReadOnly))
        throw templateFault(name, 0, "o modelo de relatório não pode ser lido");

    QList<Statement> statements;
    int number = 0;
    while (!file.atEnd()) {
        ++number;
        const QByteArray bytes = file.readLine();
        QStringDecoder decode(QStringDecoder::Utf8);
        const QString text = QString(decode(bytes)).trimmed();
        if (decode.hasError() || bytes.contains('\0'))
            throw templateFault(name, number, "o arquivo está danificado ou não é um modelo de relatório");
        if (text.isEmpty() || text.startsWith('#'))
            continue;
        if (bytes.startsWith(' ') || bytes.startsWith('\t')) {
            if (statements.isEmpty())
                throw templateFault(name, number, "linha recuada sem comando acima dela");
            statements.last().block.append({number, text});
            continue;
        }
        Statement statement{number, {}, splitWords(name, {number, text}), {}};
        statement.name = statement.words.takeFirst().text;
        statements.append(statement);
    }
    return statements;
}

// What a statement replaces in the template named by `like`. A template may have several formulas, groups and
// feet, told apart by their first word.
QString subjectOf(const Statement &statement)
{
    const bool several = statement.name == "formula" || statement.name == "group" || statement.name == "foot";
    return several ? statement.name + ' ' + statement.words.value(0).text : statement.name;
}

} // namespace

QList<Statement> readStatements(const QString &path)
{
    QList<Statement> own = ownStatements(path);
    if (own.isEmpty() || own[0].name != "like")
        return own;
    const QFileInfo file(path);
    const Statement like = own.takeFirst();
    if (like.words.size() != 1 || !like.block.isEmpty())
        throw templateFault(file.fileName(), like.line, "esperado: like \"MODELO.RPT\"");
    QList<Statement> statements = ownStatements(file.dir().filePath(like.words[0].text));
    for (const Statement &statement : own) {
        const auto same = std::ranges::find(statements, subjectOf(statement), subjectOf);
        if (same == statements.end())
            statements.append(statement);
        else
            *same = statement;
    }
    return statements;
}

QList<Word> splitWords(const QString &file, const SourceLine &line)
{
    QList<Word> words;
    const QString &text = line.text;
    for (qsizetype at = 0; at < text.size();) {
        if (text[at].isSpace()) {
            ++at;
        } else if (text[at] == '"') {
            const qsizetype end = text.indexOf('"', at + 1);
            if (end < 0)
                throw templateFault(file, line.number, "falta fechar as aspas");
            words.append({text.mid(at + 1, end - at - 1), true});
            at = end + 1;
        } else if (text[at] == '|') {
            words.append({"|", false});
            ++at;
        } else {
            qsizetype end = at;
            while (end < text.size() && !text[end].isSpace() && text[end] != '"' && text[end] != '|')
                ++end;
            words.append({text.mid(at, end - at), false});
            at = end;
        }
    }
    return words;
}
