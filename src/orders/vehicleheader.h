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
    void bringCar();
    std::optional<Recordset> lastOrder(const Condition &which);
    void bring(const QString &column, const QString &text, bool overTyped = true);
    bool hasTypedCustomer() const;
    void takeBack();
    void blockVehicle();
    void offerOrderOfChassis();
    void checkAuthorisation();
    void BUSCAGARANTIA();
    void searchCheckLists();
    bool LECHECK(qint64 code, bool overTyped = true);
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
    ComboBox *const Combo2 = control<ComboBox>("Combo2");   // customer's name
    MemoBox *const Text7 = control<MemoBox>("Text7");       // complaint
    SearchGrid *const m_checkLists;
    QString m_plate;            // whose car a look-up has put into the boxes
    bool m_blockStored = false; // "Bloqueado" has gone into the stored row ahead of its save
};
