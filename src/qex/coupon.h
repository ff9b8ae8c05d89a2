#pragma once

#include <QDateTime>
#include <QStringList>

class Database;

// The receipt that was handed over in CUPON, as it was at one moment.
struct Coupon {
    struct Head {
        QStringList workshop; // name, address, CNPJ
        QString buyer;
        QDateTime time;
    };
    struct Item {
        QString code, description;
        int quantity = 0;
        double price = 0;
    };
    struct Payment {
        double surcharge = 0; // a discount is negative
        QString form;
        double paid = 0;
        QString farewell;
    };

    Head head;
    QList<Item> items;
    Payment payment;
};

// Throws a Refusal when the table is empty or one of its amounts is no number.
Coupon readCoupon(Database &database);
