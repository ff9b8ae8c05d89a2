#pragma once

#include "platform/database/error.h"

#include <QStringList>

class Database;

// A table as a text file: semicolons between the cells, the column names in the first line, and quotes around
// a text that holds a semicolon or a quote. Each row is one line.
class CsvFile
{
public:
    explicit CsvFile(const QString &file);

    const QStringList &columns() const { return m_columns; }
    bool next(); // false after the last row
    const QStringList &row() const { return m_row; }
    QString cell(const QString &column) const;

    // What is wrong with the current line.
    Error fault(const QString &text, ErrorNumber number = ErrorNumber::Damaged) const;

private:
    bool read();

    QString m_name;
    QString m_text;
    qsizetype m_position = 0;
    int m_line = 0;
    QStringList m_columns;
    QStringList m_row;
};

// Adds the file's rows to a table, an empty cell as Null, and returns how many there were.
int addRows(Database &database, const QString &table, CsvFile &rows);
