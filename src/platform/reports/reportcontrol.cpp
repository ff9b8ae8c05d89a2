/*
 * Collects the settings of one print and turns them into a preview window. The setters only store,
 * so they may come in any order before print(); a later call for the same formula replaces the
 * earlier value. print() builds the report completely before it creates the window, which then
 * takes it over.
 */
#include "platform/reports/reportcontrol.h"

#include "platform/database/error.h"
#include "platform/reports/previewwindow.h"
#include "platform/reports/report.h"

#include <QGuiApplication>
#include <QScopeGuard>

ReportControl::ReportControl(Database &database, const QString &templateFile)
    : m_database(database), m_template(templateFile)
{
}

void ReportControl::setFormula(const QString &name, const QVariant &value)
{
    m_formulas[name.toUpper()] = value;
}

void ReportControl::setPeriod(const QDate &first, const QDate &last)
{
    for (const auto &[end, day] : {std::pair('1', first), std::pair('2', last)}) {
        setFormula(QString("D") + end, day.day());
        setFormula(QString("M") + end, day.month());
        setFormula(QString("A") + end, day.year());
    }
}

void ReportControl::setMonth(const QDate &day)
{
    // The null day makes ReportData::period() write a month, such as 03/2024, and ignore D2, M2
    // and A2, which keep what an earlier setPeriod() gave them.
    setFormula("D1", {});
    setFormula("M1", day.month());
    setFormula("A1", day.year());
}

void ReportControl::setSelection(const Condition &selection)
{
    m_selection = selection;
}

void ReportControl::setWindowTitle(const QString &title)
{
    m_title = title;
}

void ReportControl::setWindowPosition(int leftAndTop)
{
    m_position = leftAndTop;
}

PreviewWindow *ReportControl::print() const
{
    QGuiApplication::setOverrideCursor(Qt::WaitCursor); // thousands of pages take seconds
    // The guard gives the cursor back on each way out, also when the template, the query or the
    // refusal below throws.
    const auto restore = qScopeGuard(QGuiApplication::restoreOverrideCursor);
    auto report =
        std::make_unique<const Report>(m_database, readTemplate(m_template), m_formulas, m_selection);
    if (report->lacksItsRecord())
        throw Refusal("ESTE REGISTRO NÃO ESTÁ GRAVADO, OU FOI EXCLUÍDO POR OUTRA ESTAÇÃO!");
    QString title = m_title.isEmpty() ? report->title() : m_title;
    if (title.isEmpty())
        title = "Impressão";
    auto *window = new PreviewWindow(std::move(report), title);
    const int corner = m_position.value_or(10);
    window->showAt({corner, corner});
    return window;
}
