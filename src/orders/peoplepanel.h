#pragma once

#include "orders/orderpanel.h"
#include "orders/rules/pricing.h"
#include "platform/controls/choices.h"
#include "platform/controls/datebox.h"
#include "platform/controls/textbox.h"

// The customer of an order with his price level, and its mechanic or salesperson. A name brings the code and
// a code the name.
class PeoplePanel : public OrderPanel
{
public:
    explicit PeoplePanel(OrderWindow &window);

    PriceTerms priceTerms() const;
    std::function<void()> termsChanged = [] {}; // for whoever shows a price
    void setLevel(int level);

    void setCustomer(const QString &name, const QString &code, int level = 1);
    // Puts in the customer that an earlier order, a warranty or a check list names, as he is registered now.
    // Whether he is blocked is tested when the user passes through his boxes, and before the order is stored
    // at the latest.
    void bringCustomer(const QString &name, const QString &code = {});
    bool hasBroughtCustomer() const;
    void takeBackCustomer(); // the order has its own again, and a new one has none
    bool acceptsCustomer();  // false after the message for a blocked customer
    // Asks whether another customer is meant to take over the shown order. False when he is to get his own.
    bool mayReplaceCustomer();

    void cleared() override;
    void shown(Recordset &order) override;
    void write(Recordset &order) override;

private:
    void customerFound(Recordset *customer);
    bool refuses(Recordset &customer);

    TextBox *const Text4 = control<TextBox>("Text4");
    ComboBox *const Combo2 = control<ComboBox>("Combo2");
    TextBox *const Text14 = control<TextBox>("Text14"); // plate
    TextBox *const Text16 = control<TextBox>("Text16"); // car
    TextBox *const Text20 = optional<TextBox>("Text20");
    TextBox *const Text3 = control<TextBox>("Text3");
    ComboBox *const Combo1 = control<ComboBox>("Combo1");
    TextBox *const Text47 = optional<TextBox>("Text47");
    TextBox *const MaskEdBox23 = optional<TextBox>("MaskEdBox23");
    TextBox *const MaskEdBox24 = optional<TextBox>("MaskEdBox24");
    DateBox *const MaskEdBox6 = control<DateBox>("MaskEdBox6");

    int NIVELPRECO = 1;
    int m_shownLevel = 1;
    QString m_broughtName; // by a plate, a warranty or a check list
};

// Lets the two boxes hold one person of a table (see CodeAndName).
void listStaff(OrderWindow &window, ComboBox *name, TextBox *code, const QString &table,
               const QString &unknown);
