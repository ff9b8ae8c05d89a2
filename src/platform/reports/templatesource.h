#pragma once

#include <QList>
#include <QString>

// A template cut into statements, lines and words, before anything is understood.

struct Word {
    QString text;
    bool quoted = false;
};

struct SourceLine {
    int number = 0;
    QString text;
};

// A line at the left edge, with the indented lines below it.
struct Statement {
    int line = 0;
    QString name;
    QList<Word> words; // after the name
    QList<SourceLine> block;
};

// Both throw an Error that names the file and the line.
QList<Statement> readStatements(const QString &path);
QList<Word> splitWords(const QString &file, const SourceLine &line);
