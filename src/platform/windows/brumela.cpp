/*
 * Decides what the logged-in user may do and shows the refusal itself, so a caller only has to
 * stop. allows() looks for one flag; the gates for changes, reports and papers turn round the
 * answer of refusesLevels(), which looks for NIVELACESSO in a list of barred levels.
 */
#include "platform/windows/brumela.h"

#include "platform/controls/message.h"

bool BRUMELA::allows(const QString &flag) const
{
    if (holds(flag))
        return true;
    message("DESCULPE, SUA SENHA NÃO PERMITE ACESSO A ESTE MÓDULO!");
    return false;
}

bool BRUMELA::refusesLevels(const QStringList &levels, const QString &text, const QString &title) const
{
    if (!levels.contains(NIVELACESSO))
        return false;
    message(text, title);
    return true;
}

bool BRUMELA::allowsChanges() const
{
    return !refusesLevels({"LORD"}, "DESCULPE, SUA SENHA PERMITE APENAS CONSULTAS", "ATENÇÃO!");
}

bool BRUMELA::allowsReports() const
{
    return !refusesLevels({"LORD", "MANTRA"}, "DESCULPE, SUA SENHA NÃO PERMITE ACESSAR ESTE MÓDULO",
                          "ATENÇÃO!");
}

bool BRUMELA::allowsPapers() const
{
    return !refusesLevels({"LORD"}, "DESCULPE, SUA SENHA NÃO PERMITE ACESSAR ESTE MÓDULO", "ATENÇÃO!");
}
