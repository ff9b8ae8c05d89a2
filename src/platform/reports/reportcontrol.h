#pragma once

#include "platform/database/condition.h"
#include "platform/database/database.h"

#include <QDate>
#include <QMap>
#include <QString>

#include <optional>

class PreviewWindow;

// The settings of one print: a template, and what it is to be filled with.
class ReportControl
{
public:
    ReportControl(Database &database, const QString &templateFile);

    // A formula that the template doesn't know does no harm; a formula that nobody sets has the template's
    // default.
    void setFormula(const QString &name, const QVariant &value);
    void setPeriod(const QDate &first, const QDate &last); // the formulas D1, M1, A1, D2, M2, A2
    void setMonth(const QDate &day);                       // the period as a month: only M1 and A1
    void setSelection(const Condition &selection);         // columns carry their table: "CTASPAGAR.TIPO"
    void setWindowTitle(const QString &title);
    void setWindowPosition(int leftAndTop);

    // Opens a new preview window and returns. A template that can't be printed is error 3120, with file and
    // line.
    PreviewWindow *print() const;

private:
    Database &m_database;
    QString m_template;
    QMap<QString, QVariant> m_formulas;
    Condition m_selection;
    QString m_title;
    std::optional<int> m_position;
};
