#pragma once

#include "qex/roll.h"

#include <QFile>

class Settings;

// The receipt printer: the device or file that the settings name. A step that fails throws a Refusal with the
// reason. Such a printer remembers nothing, so its state is kept in a file, one for each computer.
class Printer
{
public:
    struct State {
        QDate day;                  // the day that was opened last
        bool isReceiptOpen = false; // begun and not ended, perhaps by an earlier run
    };

    explicit Printer(const Settings &settings);

    QString device() const; // with the separators of this system
    State state() const;

    void openDay();
    void openReceipt(const Coupon::Head &head);
    void sell(const Coupon::Item &item);
    void closeReceipt(const Coupon::Payment &payment);
    void cancelReceipt();

private:
    void connect();
    void write(const QString &text);
    void remember(const QString &name, const QVariant &value);

    QFile m_device;
    QString m_stateFile;
    Roll m_roll;
};

// The paper roll, as wide as the settings say.
Roll rollOf(const Settings &settings);

// Prints a whole receipt, or throws a Refusal.
void print(Printer &printer, const Coupon &coupon);
