#pragma once

#include "orders/orderpanel.h"
#include "orders/rules/instalmentdates.h"
#include "platform/controls/choices.h"
#include "platform/controls/datebox.h"
#include "platform/controls/textbox.h"

// The frame "Dados de Fechamento": extras, discount, total, payment form and the ten instalments. The sums of
// the lines are only shown here, and the closing date is stored by the closing alone.
class PaymentPanel : public OrderPanel
{
public:
    explicit PaymentPanel(OrderWindow &window);

    OrderBill bill() const;
    bool allowsClosing(const QDate &date); // when false, the cursor is in the box to mend
    // Throws ChangedElsewhere when another desk has changed the bill since it was shown here.
    void requireSeen(Recordset &order) const;
    // Shows what other desks have done to the lines and the bill, beside what was typed here.
    void catchUp();
    bool wasReopened() const { return m_wasReopened; } // and not closed since
    void reopened(); // empties the closing date and the instalments; all else stays as typed

    void cleared() override;
    void shown(Recordset &order) override;
    void write(Recordset &order) override;

private:
    struct InstalmentBoxes {
        TextBox *bank, *cheque, *value;
        DateBox *due;
    };

    void findBoxes();
    OrderBill mergedBill(const OrderBill &stored) const;
    bool hasEntryBeyondCount() const;
    void onAmount(TextBox *box, std::function<void(OrderTotals &, double)> change);
    void showTotals(OrderBill bill, OrderTotals totals);
    void refuse(QWidget *box, const QString &text);
    void GERAPARCELAS();
    void followClosingDate();
    void CATAJURO();
    void firstChanged();
    void restChanged();
    void showPlan(const OrderBill &bill);
    void showShares(const OrderBill &bill);
    void enableColumns(const OrderBill &bill);

    QWidget *const Frame3D2 = control<QWidget>("Frame3D2");
    DateBox *const MaskEdBox6 = control<DateBox>("MaskEdBox6");    // opening
    DateBox *const MaskEdBox5 = control<DateBox>("MaskEdBox5");    // closing
    TextBox *const MaskEdBox10 = control<TextBox>("MaskEdBox10");  // labour
    TextBox *const MaskEdBox11 = control<TextBox>("MaskEdBox11");  // parts
    TextBox *const MaskEdBox14 = control<TextBox>("MaskEdBox14");  // extras
    TextBox *const MaskEdBox13 = control<TextBox>("MaskEdBox13");  // discount in per cent
    TextBox *const MaskEdBox39 = control<TextBox>("MaskEdBox39");  // discount as an amount
    TextBox *const MaskEdBox12 = control<TextBox>("MaskEdBox12");  // total
    TextBox *const MaskEdBox58 = control<TextBox>("MaskEdBox58");  // deductible
    ComboBox *const Combo4 = control<ComboBox>("Combo4");          // payment form
    TextBox *const Text8 = control<TextBox>("Text8");              // number of instalments
    TextBox *const MaskEdBox22 = control<TextBox>("MaskEdBox22");  // first instalment
    TextBox *const MaskEdBox15 = control<TextBox>("MaskEdBox15");  // the balance, or each later instalment
    TextBox *const MaskEdBox60 = optional<TextBox>("MaskEdBox60"); // interest rate
    std::array<InstalmentBoxes, mostInstalments> m_columns;

    OrderTotals m_totals; // as the rules of their boxes have accepted them
    OrderBill m_shown;    // the bill as it was shown; an unchanged bill is not stored
    OrderBill m_stored;   // the bill that the row held when it was shown
    InstalmentDates m_dueDates;
    bool m_wasReopened = false;
    // Which the next closing works out again. Of an order reopened earlier only the terms tell.
    bool m_hadUsualPlan = false;
    int m_plannedCount = 0;
    std::optional<double> m_typedFirst; // the first instalment, also for a count that is given after it
};
