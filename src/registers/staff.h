#pragma once

#include "platform/windows/register.h"

class MoneyBox;
class TextBox;

// What the registers of mechanics and of salespeople have in common.
class StaffRegister : public Register
{
protected:
    using Register::Register;

    struct Staff {
        QString table;
        QString added;
        TextBox *code;
        TextBox *name;
        TextBox *telephone;
        MoneyBox *returnValue;
        QAbstractButton *attendance; // asks for the month, then lists the person's orders
        bool salespeople = false;
        Together together;
        TextBox *taxNumber = nullptr;
        QList<QWidget *> address;
    };
    void start(const Staff &staff);

private:
    void reportAttendance(const Staff &staff);
};
