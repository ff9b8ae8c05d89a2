#pragma once

#include "orders/orderpanel.h"
#include "orders/rules/lines.h"
#include "platform/controls/choices.h"
#include "platform/controls/textbox.h"

#include <QRadioButton>

// The boxes of the one line that the item panel holds: looked up in the registers, shown from the order, or
// typed. Nothing here is stored. What the program puts into a box is brought (see Field), so that it can be
// told from what the user has typed.
class ItemBoxes : public OrderPanel
{
public:
    explicit ItemBoxes(OrderWindow &window);

    OrderLine line() const;
    QString linkedService() const; // of the part that was looked up, while the boxes still name it
    void giveOrdersMechanic(OrderLine &line) const;

    void MOSTRAITEM(Recordset &stored);
    void empty(); // for the next line
    // To be called before the shown line is changed. If the user has typed another name or code over it, the
    // boxes were emptied for a new line; those that he has not filled since get the shown line's values
    // again. False when that gives another total than he has seen.
    bool returnToShownLine();
    // The item that the boxes name while they show no line of the order; none while they show one, or are
    // empty. Over a shown line another item counts only with `overShown`.
    std::optional<Condition> namedItem(bool overShown) const;
    void standOn(Recordset &stored); // the line that has that item
    bool isPending() const;          // whether something was typed that is not on the order
    void proposeMechanic();          // the order's mechanic, where a line needs one and has none
    // Whether the line has what it needs to be added or changed; false after a message.
    bool isComplete(bool adding);
    void focusName() { Combo5->setFocus(); }

    void cleared() override { empty(); }

protected:
    bool eventFilter(QObject *object, QEvent *event) override;

private:
    using Lookup = std::optional<PricedItem> (*)(Database &, const QString &);
    void BUSCAITEM(TextBox *box, Lookup lookup, const QString &notFound);
    void BUSCAITEMNOME();
    void take(const PricedItem &item);
    void leaveShownLine(const QString &kind = {});
    void priceForOrder();
    void fill(OrderLine line);
    void fillEmpty(const QString &kind = {});
    void forgetTyping(const QList<QWidget *> &but = {});
    bool hasTypedMechanic() const;
    void keepMechanic(const OrderLine &of);
    void takeOrdersMechanic();
    void acceptTypedAmounts();
    void recompute();
    void showAmounts();
    void warnOfStock();

    OptionFrame *const m_kind = control<OptionFrame>("ItemKind");
    TextBox *const Text10 = control<TextBox>("Text10");
    TextBox *const Text36 = control<TextBox>("Text36");
    ComboBox *const Combo5 = control<ComboBox>("Combo5");
    TextBox *const Text11 = control<TextBox>("Text11");
    TextBox *const MaskEdBox16 = control<TextBox>("MaskEdBox16");
    TextBox *const MaskEdBox17 = control<TextBox>("MaskEdBox17");
    TextBox *const MaskEdBox18 = control<TextBox>("MaskEdBox18");
    TextBox *const MaskEdBox19 = control<TextBox>("MaskEdBox19");
    TextBox *const MaskEdBox20 = control<TextBox>("MaskEdBox20");
    TextBox *const MaskEdBox21 = control<TextBox>("MaskEdBox21");
    TextBox *const MaskEdBox59 = control<TextBox>("MaskEdBox59");
    TextBox *const Text37 = control<TextBox>("Text37");
    ComboBox *const Combo3 = control<ComboBox>("Combo3");
    TextBox *const Text19 = optional<TextBox>("Text19");
    TextBox *const Text48 = optional<TextBox>("Text48");
    TextBox *const Text52 = optional<TextBox>("Text52");
    TextBox *const Text51 = optional<TextBox>("Text51");
    TextBox *const Text53 = optional<TextBox>("Text53");
    const std::array<std::pair<TextBox *, double TaxRates::*>, 3> m_taxes = {
        {{MaskEdBox21, &TaxRates::ISS}, {MaskEdBox20, &TaxRates::ICM}, {MaskEdBox19, &TaxRates::IPI}}};
    // Boxes of the order's header.
    TextBox *const Text2 = control<TextBox>("Text2");
    TextBox *const Text3 = control<TextBox>("Text3");
    ComboBox *const Combo1 = control<ComboBox>("Combo1");
    TextBox *const Text47 = optional<TextBox>("Text47");

    OrderLine m_line; // the line as looked up or shown; its rates, unit cost and TER have no box
    std::optional<OrderLine> m_shown; // the order's line, as the boxes showed it
    bool m_isNew = true;              // another line has taken its place there, or there was none
    std::optional<PricedItem> m_item; // what was looked up; its price follows the customer
    QString m_typedFirst;             // the quantity that was typed before it
};
