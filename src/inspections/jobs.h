#pragma once

#include "inspections/ui_jobs.h"
#include "platform/windows/register.h"

// Inspection jobs for insurers, under the number that the user gives them. Saving one leads through the two
// pages of its sheet. A job with a closing date can be neither changed nor deleted.
class Form14 : public Register, private Ui::Form14
{
public:
    Form14(BRUMELA &brumela, const Handover &given);

protected:
    void MOSTRACADASTRO() override;
    void LIMPACADASTRO() override;
    void beginNew() override;
    void GRAVACADASTRO() override;
    bool mayDelete() override;
    void storeBelongings(bool change) override;
    void removeBelongings() override;
    void stored(bool change) override;
    void notStored(const std::exception &error) override;
    void move(bool (Recordset::*step)(), bool quiet) override;

private:
    void CARREGAVEICULOS();
    void rememberClosingMonth();

    // Finding a job
    void lookUpNumber();
    void offerEarlierJob(TextBox *box, const QString &question);
    void consult();
    bool listJobs(const QString &piece);
    void setConsulting(bool consulting);

    // Printouts
    void printClosedJobs();
    void printPendingJobs();
    void printJob();
};
