#pragma once

#include "platform/windows/register.h"
#include "registers/postalcodes.h"
#include "registers/ui_customers.h"

// Customers. Opened to add a customer, the window hands him back; opened from an order, it shows the customer
// in CODSEL.
class Form4 : public Register, private Ui::Form4
{
public:
    Form4(BRUMELA &brumela, const Handover &given);

protected:
    void MOSTRACADASTRO() override;
    void LIMPACADASTRO() override;
    void beginNew() override;
    void GRAVACADASTRO() override;
    void stored(bool change) override;

private:
    void showGivenCustomer();

    // The address
    void ABRECEP();
    void completeAddress(); // from the postal code
    void fillStreet(const PostalAddress &found);
    void billToOwnAddress();
    void CARRIER(); // fills the list with the cities of the state
    QString place() const;
    void rememberAddress();
    void findCity();
    void findPickedCity();
    void fillWalkInCustomer();

    // Other boxes
    void labelIdentityBox();
    void checkTaxNumber();

    // Printouts
    bool mayPrintCustomer() const;
    void printPayments();
    void printServices();
    void printCustomers();
    void printMaintenance();

    QString m_place; // the city and state for which Text21 holds the IBGE code
    struct Line {
        Field *own, *billing;
        QString before; // what the own one said when the billing one was last compared with it
    };
    QList<Line> m_address;
};
