#pragma once

#include "orders/orderpanel.h"
#include "platform/controls/choices.h"
#include "platform/controls/textbox.h"

#include <QLabel>

class SearchGrid;

// The long header of a workshop order: its kind, and the vehicle, which a plate, a chassis, a warranty or a
// check list brings.
class VehicleHeader : public OrderPanel
{
public:
    explicit VehicleHeader(OrderWindow &window);

    void cleared() override;
    void shown(Recordset &order) override;
    void write(Recordset &order) override;

private:
    bool eventFilter(QObject *, QEvent *event) override;
    void proposeTimes();
    void kindChanged();
    void BUSCAPLACA();
    std::optional<Recordset> lastVisit();
    QString blockOfPlate();
    void copyInto(QWidget *box, const QString &text);
    void takeCustomer(Recordset &order);
    void completeVehicle();
    void takeBackCompleted();
    void blockVehicle();
    void offerOrderOfChassis();
    void checkAuthorisation();
    void BUSCAGARANTIA();
    void searchCheckLists();
    bool LECHECK(qint64 code);
    void ABREMANUT();

    QWidget *const Frame3D1 = control<QWidget>("Frame3D1");
    QLabel *const Label85 = control<QLabel>("Label85");
    ComboBox *const Combo6 = control<ComboBox>("Combo6");   // kind
    TextBox *const Text35 = control<TextBox>("Text35");     // check list
    TextBox *const Text50 = control<TextBox>("Text50");     // authorisation
    TextBox *const Text14 = control<TextBox>("Text14");     // plate
    TextBox *const Text17 = control<TextBox>("Text17");     // chassis
    TextBox *const Text15 = control<TextBox>("Text15");     // warranty
    CheckBox *const Check13 = control<CheckBox>("Check13"); // blocked
    TextBox *const Text16 = control<TextBox>("Text16");     // vehicle
    TextBox *const Text6 = control<TextBox>("Text6");       // km
    TextBox *const Text4 = control<TextBox>("Text4");       // customer's code
    ComboBox *const Combo2 = control<ComboBox>("Combo2");   // customer's name
    MemoBox *const Text7 = control<MemoBox>("Text7");       // complaint
    SearchGrid *const m_checkLists;
    QString m_listedPlate;               // of the check list whose car is in the boxes
    QHash<QString, QString> m_completed; // by column: what a check list's plate has put into empty boxes
    bool m_blockStored = false;          // "Bloqueado" has gone into the stored row ahead of its save
};
