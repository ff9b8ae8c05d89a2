#pragma once

#include "platform/database/database.h"
#include "platform/reports/reportcontrol.h"
#include "platform/system/settings.h"

#include <QHash>

#include <memory>

struct BRUMELA;
struct Handover;
class Window;

// How each window is made, by its name.
using Modules = QHash<QString, Window *(*)(BRUMELA &, const Handover &)>;

// The login context: what start-up and login find out, for every window. Made once, when the program starts.
struct BRUMELA {
    BRUMELA(const QString &folder, const Modules &modules)
        : folder(folder), settings(folder), modules(modules)
    {
    }

    const QString folder; // the program's folder: databases, templates, settings
    const Settings settings;
    Modules modules;

    std::unique_ptr<Database> BDGERAL;  // VELMO.MDB: the workshop's records
    std::unique_ptr<Database> BDFISCAL; // NCMCFOP.MDB: cities, goods and service codes
    std::unique_ptr<Database> BDAGENDA; // AGENDAM.MDB: the mechanics' schedule
    std::unique_ptr<Database> BDCEP;    // CEPVELMO.MDB: postal codes, opened on first use

    int IDUSUARIO = 0;
    QHash<QString, QString> PERMISSOES; // by the flag's column in USUARIOS; only "S" allows
    QString NIVELACESSO;                // MAGICA, MANTRA, LORD, ROOKIE or MENTOR

    QString NOMEREG; // the workshop's own name, city, state and the city's IBGE code
    QString CIDADEREG;
    QString UFREG;
    QString IBGEREG;

    int MESVIST = 0, ANOVIST = 0; // the month of the closing date last entered in an inspection job

    ReportControl report(const QString &templateName) const
    {
        return {*BDGERAL, folder + '/' + templateName};
    }

    bool holds(const QString &flag) const { return PERMISSOES.value(flag) == "S"; } // shows no message
    bool isRestricted() const { return NIVELACESSO == "MANTRA" || NIVELACESSO == "LORD"; }

    // Gates show a message when they refuse. Then allows…() is false, and refusesLevels() is true.
    bool allows(const QString &flag) const;
    bool refusesLevels(const QStringList &levels, const QString &text, const QString &title) const;
    bool allowsChanges() const; // LORD may only consult
    bool allowsReports() const; // LORD and MANTRA may not
    bool allowsPapers() const;  // the papers of one order, part, job or warranty: LORD may not
};
