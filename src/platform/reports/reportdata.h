#pragma once

#include "platform/database/condition.h"
#include "platform/reports/keptrows.h"
#include "platform/reports/template.h"

#include <QDateTime>

// Where a text stands: the row it reads, and the rows that its sums run over.
struct Place {
    int record = -1;
    int first = 0;
    int end = 0; // behind the last row of the sums
    int page = 0;
    int pages = 0;
    bool again = false; // repeats a head of an earlier page: without amounts, or a reader adds them twice

    bool operator==(const Place &) const = default;
};

// What a print shows: its rows, read once and kept, the formulas and the workshop's own data.
class ReportData
{
public:
    ReportData(Database &database, const Template &shape, const QMap<QString, QVariant> &formulas,
               const Condition &selection);

    int count() const { return m_rows.count(); }
    bool hasValue(int name, int record) const; // neither Null, blank nor 0
    // Texts are the same whatever their case, as they are when the query sorts them.
    bool sameValue(int name, int record, int other) const;

    // The text with its values; empty when it has places for values and all of them are empty. Values that
    // may be shortened keep no more than `letters` letters.
    QString text(const Text &text, const Place &place, qsizetype letters = -1) const;

private:
    struct Source {
        int column = -1;
        QVariant fixed;
    };

    void readRows(Database &database, const Template &shape, const Condition &selection);
    Source sourceOf(const Name &name, const Template &shape, const QMap<QString, QVariant> &workshop) const;
    QVariant value(int name, int record) const;
    QString valueText(const Piece &piece, int record) const;
    // Null when there is nothing to add up. Money is added in whole cents, as a reader adds what is printed.
    QVariant sum(const Piece &piece, const Place &place) const;
    QString period() const;

    QMap<QString, QVariant> m_formulas;
    QStringList m_columns;
    KeptRows m_rows;
    QList<Source> m_sources; // one for each of the template's names
    QDateTime m_now = QDateTime::currentDateTime();
};
