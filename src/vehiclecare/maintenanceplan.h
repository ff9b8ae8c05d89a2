#pragma once

#include "platform/windows/register.h"
#include "vehiclecare/ui_maintenanceplan.h"

// The preventive maintenance of one vehicle: for each item the km at which it is due, and the day on which
// the vehicle will probably get there. A plate has one plan at most. Saving leaves the window.
class MaintenancePlan : public Register, protected Ui::MaintenancePlan
{
protected:
    MaintenancePlan(BRUMELA &brumela, const Handover &given);

    void LIMPACADASTRO() override;
    void MOSTRACADASTRO() override;
    bool VALIDACADASTRO() override;
    void GRAVACADASTRO() override;
    bool maySave(bool change) override;
    void stored(bool change) override;
    void workOutAgain() override;

    QList<std::pair<TextBox *, DateBox *>> m_items; // the km at which each one is due, and the day

private:
    void requirePlanTable();
    void projectDueDate(const TextBox *km, DateBox *date);
    void copyKm(TextBox *from, TextBox *to);
    void workOut(bool everyItem);
    bool checkKm();
};

// The plan of an order's vehicle, or a new one that begins with what the order knows. Changing the plate
// renames the plan.
class Form24 : public MaintenancePlan
{
public:
    Form24(BRUMELA &brumela, const Handover &given);

private:
    void beginFromOrder();
};

// The plan of whatever plate the user types.
class Form33 : public MaintenancePlan
{
public:
    Form33(BRUMELA &brumela, const Handover &given);

protected:
    void save() override;

private:
    bool findPlan();

    QString m_plate; // the plate whose plan is shown, or for which the user agreed to begin one
};
