#pragma once

#include "platform/windows/register.h"

class ComboBox;
class TextBox;

// What warranties and contracts have in common: a row with a typed number, which never changes, by which the
// workshop answers to one customer from one day to another.
class Coverage : public Register
{
protected:
    struct Profile {
        TextBox *number = nullptr;
        TextBox *customerCode = nullptr;
        ComboBox *customerName = nullptr;
        QAbstractButton *consult = nullptr;
        ResultList *list = nullptr;
        QWidget *area = nullptr; // the list is laid over it
        QString numberMissing;
        QString numberNotFound; // nothing is said when empty
        QString noneOfCustomer;
    };

    Coverage(BRUMELA &brumela, const Handover &given);
    // The frame needs to name only what is the window's own.
    void start(Frame frame, const Profile &profile);

    void MOSTRACADASTRO() override;
    void LIMPACADASTRO() override;

private:
    bool mayConsult() const;
    void findCustomer();
    void findNumber();
    void consult();

    Profile m_profile;
    QString m_consultFlag;
    Recordset m_customers;
};
