#pragma once

#include "platform/database/database.h"

// What rows must meet, built from parts. Values travel beside the SQL, never in it, so nothing that a user
// types can change what is asked. A column may carry its table: "CLIENTES.NASC".
//
//     equals("CODIGO", code) && like("NOME", contains(typed))
class Condition
{
public:
    Condition() = default; // every row

    bool isEmpty() const { return m_sql.isEmpty(); }
    QString sql() const { return m_sql.isEmpty() ? QString("1") : m_sql; }
    // Texts of boxes become what their columns hold: 07/05/2024 a date, 12,5 a number; a text that does not
    // convert matches nothing. `table` is the table of the columns that don't carry one.
    QVariantList values(Database &database, const QString &table = {}) const;

    friend Condition operator&&(const Condition &a, const Condition &b);
    friend Condition operator||(const Condition &a, const Condition &b);
    friend Condition operator!(const Condition &a);

    // For conditions that the functions below cannot say; `sql` is fixed text with one ? for each value.
    static Condition fromSql(const QString &sql, const QVariantList &values = {});
    // Like fromSql(), for values that are compared with one column: `test` is what follows the column's name.
    static Condition on(const QString &column, const QString &test, const QVariantList &values = {});

private:
    Condition joined(const QString &word, const Condition &other) const;

    struct Value {
        QString column;
        QVariant value;
    };
    QString m_sql;
    QList<Value> m_values;
};

// Texts are equal whatever the case of their letters; accents count: JOÃO is joão and not JOAO.
Condition equals(const QString &column, const QVariant &value);
// Names stand in the tables with and without their accents, so here JOÃO is JOAO too.
Condition sameName(const QString &column, const QString &name);
// True for Null too: what is not known to be equal differs.
Condition differs(const QString &column, const QVariant &value);
Condition above(const QString &column, const QVariant &value);
Condition between(const QString &column, const QVariant &first, const QVariant &last);
Condition isNull(const QString &column);

// The whole text against a pattern: * any run, ? one character, # one digit, [a-c] one of these. A wildcard
// also stands for itself, so a text that holds one is found as typed. Without a wildcard like() is
// sameName(). Accents never count.
Condition like(const QString &column, const QString &pattern);
// The pattern of every text that holds the typed piece.
QString contains(const QString &typed);

// Parts of a date column.
Condition inMonth(const QString &column, int month, int year);
Condition inMonth(const QString &column, int month); // of any year
Condition onDayOfYear(const QString &column, int day, int month);

// The rows of one table that meet a condition. `columns` and `rest` are fixed SQL:
//
//     Query found = select(db, "CODIGO, NOME", "CLIENTES", like("NOME", contains(typed)), "ORDER BY NOME");
Query select(Database &database, const QString &columns, const QString &table, const Condition &where,
             const QString &rest = {});

// The keys of the rows that meet a condition, oldest first. A piece of a text is looked for in the index of
// its column, where there is one, and the wide rows themselves are not read.
QList<qint64> keysOf(Database &database, const QString &table, const Condition &where);

// "TABLE"."COLUMN", ready for SQL.
QString quoted(const QString &name);
