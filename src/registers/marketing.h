#pragma once

#include "platform/database/condition.h"
#include "platform/windows/window.h"
#include "registers/ui_marketing.h"

// Labels, envelopes and mailings for customers or suppliers, in three steps: what, for whom, chosen how. The
// last step shows the frame of one filter, whose "OK" does the work.
class Form21 : public Window, private Ui::Form21
{
public:
    Form21(BRUMELA &brumela, const Handover &given);

private:
    // The steps
    void advanceToTarget();
    void advanceToFilter();
    void returnToKind();
    void returnToTarget();
    QGroupBox *chosenFilter() const;
    void showFilter();

    // What "OK" does
    void confirmFilter(QGroupBox *filter);
    QString targetTable() const; // empty while no target is chosen
    QString tableOf(const QGroupBox *filter) const;
    Condition peopleOf(const QGroupBox *filter, const QString &table) const;
    bool print(const QGroupBox *filter);
    bool GERAMALADIRETA(const QGroupBox *filter);
};
