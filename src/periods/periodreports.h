#pragma once

#include "periods/period.h"

#include <optional>

struct BRUMELA;

// One printout of a period.
struct PeriodPaper {
    QString templateName;
    QString date; // the column that lies in the period; none where the scratch table is printed
    Condition rows;
    QString title; // for a template that serves several reports
    QString windowTitle;
    std::optional<int> windowPosition;

    void print(const BRUMELA &brumela, const Period &period) const;
};

// What a mode of the period dialog stands for.
struct PeriodReport {
    QString caption;
    QList<PeriodPaper> papers;
    void (*fillScratchTable)(Database &, const Period &) = nullptr;
};

// `party` is the code of the creditor or customer, for the modes that list one party's entries.
PeriodReport periodReport(int mode, const QString &party);
