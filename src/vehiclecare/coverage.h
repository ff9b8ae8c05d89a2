#pragma once

#include "platform/windows/register.h"

class ComboBox;
class TextBox;

// What warranties and contracts have in common: each covers one customer from one day to another, under a
// typed number that never changes.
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
    // `frame` need not name the number, the customer or the dates: start() adds them.
    void start(Frame frame, const Profile &profile);

    void MOSTRACADASTRO() override;
    void LIMPACADASTRO() override;

private:
    bool mayConsult() const;
    void findNumber();
    void consult();

    Profile m_profile;
    QString m_consultFlag;
};
