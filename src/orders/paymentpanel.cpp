/*
 * Keeps the payment part of an order: its totals, the form of payment and the plan of instalments.
 * The boxes are the working copy, which bill() reads together with m_totals; m_stored is the bill
 * last read from the database and m_shown the one to compare the boxes with. A change in a box
 * usually makes a new bill from bill(), works out what follows and puts it back with showTotals()
 * or showPlan(). Saving compares the three bills, so that changes from another desk are noticed,
 * and catchUp() merges them. The window must call cleared() before another order is shown.
 */
#include "orders/paymentpanel.h"

#include "platform/database/recordset.h"
#include "platform/database/values.h"

#include <algorithm>

namespace
{

const QString countIsMissing = "ATRIBUA PRIMEIRAMENTE UMA QUANTIDADE DE PARCELAS!";

// Whether an amount lies between 0 and a whole that may be negative.
bool isPartOf(double whole, double amount)
{
    return inCents(amount) >= std::min(whole, 0.0) && inCents(amount) <= std::max(whole, 0.0);
}

// Whether the order was closed once. Its reopening empties the marks of the paid instalments, which are Null
// on a new order.
bool isReopened(Recordset &order)
{
    return order.isNull("FECHAMENTO") && !order.isNull("STA1") && order.text("STA1").isEmpty();
}

} // namespace

PaymentPanel::PaymentPanel(OrderWindow &window) : OrderPanel(window)
{
    // The boxes are looked up first, because the loops below connect the columns that this call
    // fills.
    findBoxes();
    Combo4->setEntries(profile.paymentForms);

    if (profile.proposesDates)
        window.onLeave(MaskEdBox6, [this] {
            if (MaskEdBox6->date() && !MaskEdBox5->isReadOnly())
                MaskEdBox5->proposeToday();
            followClosingDate();
        });
    window.onLeave(MaskEdBox5, [this] { followClosingDate(); });
    window.onChange(MaskEdBox5, [this] {
        // followClosingDate() does nothing for a closed order. Marking the count as changed makes
        // GERAPARCELAS() run when the user leaves that box, which works the dates out anew.
        if (this->window.OSFECHADA())
            Text8->markChanged(); // a closed order's plan is agreed, and only tried out on the screen
    });

    window.onChange(MaskEdBox13, [this] {
        if (this->window.brumela.isRestricted() && MaskEdBox13->number() > 5)
            refuse(MaskEdBox13, "LIMITE MÁXIMO DE DESCONTO É 5%");
    });
    onAmount(MaskEdBox14,
             [](OrderTotals &totals, double extras) { totals.setSum(totals.labour, totals.parts, extras); });
    onAmount(MaskEdBox13, &OrderTotals::setPercent);
    onAmount(MaskEdBox39, &OrderTotals::setDiscount);
    // An emptied total changes nothing in the totals, and showTotals() writes the number back into
    // the box.
    onAmount(MaskEdBox12, [this](OrderTotals &totals, double total) {
        if (!isBlank(MaskEdBox12->text()))
            totals.total = total;
    });
    onAmount(MaskEdBox58, [](OrderTotals &totals, double deductible) { totals.deductible = deductible; });

    window.onChange(Combo4, [this] { followClosingDate(); }); // a cheque may be swapped for cash
    if (profile.looksUpRate)
        window.onChange(Combo4, [this] {
            // Without a form, or while both the count and the rate are blank, there is nothing to
            // look up yet, and CATAJURO() would only complain.
            if (isBlank(Combo4->text()) || (isBlank(Text8->text()) && isBlank(MaskEdBox60->text())))
                return;
            if (!MaskEdBox60->isTyped())
                MaskEdBox60->bring({}); // the rate of the form before
            CATAJURO();
        });
    window.onLeave(Text8, [this] {
        // An unchanged count still makes a plan if an open order lacks one. Entries typed without
        // a count are left alone, since a new plan would overwrite them.
        const bool lacksPlan = !bill().isPlanned() && !hasEntryBeyondCount();
        if (Text8->isChanged() || (lacksPlan && !this->window.OSFECHADA()))
            GERAPARCELAS();
    });
    window.onChange(MaskEdBox22, [this] { firstChanged(); });
    if (profile.firstAsShare)
        window.onLeave(MaskEdBox22, [this] {
            if (isBlank(Text8->text()) && !this->window.OSFECHADA())
                firstChanged();
        });
    window.onChange(MaskEdBox15, [this] { restChanged(); });
    for (const InstalmentBoxes &column : m_columns)
        window.onChange(column.value, [this] {
            // A value typed by hand replaces the plan that followed from the typed first
            // instalment, so a later change of the count must not return to that amount.
            m_typedFirst.reset();
            showShares(bill());
        });
    for (const InstalmentBoxes &column : m_columns)
        window.onChange(column.cheque, [this] { followClosingDate(); });
}

// The bill is stored as a whole, by its values, so no box of it writes itself.
void PaymentPanel::findBoxes()
{
    QHash<QString, QWidget *> byColumn;
    for (QWidget *box : controlsOf(Frame3D2)) {
        const QString column = columnOf(*box);
        byColumn[column] = box;
        if (!column.isEmpty() && column != "ABERTURA" && column != "TAXA" && column != "RESSALVAS")
            box->setProperty("rule", "show");
    }
    for (int i = 0; i < mostInstalments; ++i) {
        const auto box = [&](const QString &row) { return byColumn.value(row + QString::number(i + 1)); };
        m_columns[i] = {qobject_cast<TextBox *>(box("BCO")), qobject_cast<TextBox *>(box("CHQ")),
                        qobject_cast<TextBox *>(box("VLR")), qobject_cast<DateBox *>(box("DAT"))};
    }
}

// The totals come from m_totals, not from their boxes, so an amount counts only once its change
// has been accepted. An unreadable value stays empty instead of becoming 0, and a missing due date
// becomes a null date.
OrderBill PaymentPanel::bill() const
{
    OrderBill bill{.totals = m_totals, .form = Combo4->text(), .count = int(Text8->number())};
    for (int i = 0; i < mostInstalments; ++i) {
        const auto &[bank, cheque, value, due] = m_columns[i];
        bill.plan[i] = {bank->text(), cheque->text(), parseNumber(value->text()),
                        due->date().value_or(QDate())};
    }
    return bill;
}

void PaymentPanel::cleared()
{
    m_totals = {};
    m_shown = m_stored = {};
    m_wasReopened = m_hadUsualPlan = false;
    m_plannedCount = 0;
    m_typedFirst.reset();
    m_dueDates = {};
    enableColumns({});
}

void PaymentPanel::shown(Recordset &order)
{
    m_stored = OrderBill::of(order);
    m_wasReopened = isReopened(order);
    // The typed first instalment was meant for the amount owed before, so it is forgotten if that
    // amount differs. The comparison has to come before m_totals is replaced.
    if (m_stored.totals.owedByCustomer() != m_totals.owedByCustomer())
        m_typedFirst.reset();
    m_totals = m_stored.totals;
    // Read back from the boxes, so that a difference between the stored bill and its display is
    // not taken for something the user typed.
    m_shown = bill();
    m_plannedCount = m_shown.count;
    // Unknown dates mean that the screen was cleared and the order has been called up. Otherwise
    // this is the same order after a store, and its dates count as agreed on.
    if (!m_dueDates.areKnown()) {
        m_dueDates.callUp(m_stored);
        m_hadUsualPlan = m_stored.count <= 1 && !m_stored.isPaidLater();
    } else {
        m_dueDates.noteAgreed(m_stored);
    }
    MaskEdBox58->setNumber(m_totals.deductible);
    if (m_shown.count > 0)
        showShares(m_shown);
    enableColumns(m_shown);
}

void PaymentPanel::write(Recordset &order)
{
    // An untouched bill is not written, so it can't overwrite one changed at another desk. A
    // changed one is written only over the bill the user has seen; a new order has none to
    // compare.
    if (bill() == m_shown)
        return;
    if (!order.isAdding())
        requireSeen(order);
    bill().storeIn(order, profile);
}

OrderBill PaymentPanel::mergedBill(const OrderBill &stored) const
{
    return stored == m_stored ? bill() : bill().mergedWith(m_shown, stored);
}

// The plan is first compared with the one that would follow by itself from the closing date. This
// needs the old date and the old m_stored, so it comes before the box is emptied and catchUp()
// runs. followClosingDate() uses the result to decide whether writing is held back.
void PaymentPanel::reopened()
{
    OrderBill usual = m_stored;
    usual.plan = {};
    usual.fillIn(MaskEdBox5->date().value_or(QDate()));
    m_hadUsualPlan = usual.plan == m_stored.plan;
    MaskEdBox5->setText({});
    catchUp();
    OrderBill now = bill();
    // m_shown loses its plan too, or the emptied columns would look like a change by the user.
    now.plan = m_shown.plan = {};
    showPlan(now);
    enableColumns({});
    m_dueDates.callUp({});
}

bool PaymentPanel::allowsClosing(const QDate &date)
{
    if (hasEntryBeyondCount()) {
        message(countIsMissing, "ATENÇÃO");
        Text8->setFocus();
        return false;
    }
    // The missing parts are completed in a copy, so a refusal leaves the boxes as they were.
    OrderBill completed = bill();
    completed.complete(date);
    if (const auto fault = completed.fault(profile)) {
        message(fault->text, fault->title);
        controlOf(Frame3D2, fault->column)->setFocus();
        return false;
    }
    // The instalments may differ from the amount owed on purpose, as interest.
    const double owed = m_totals.owedByCustomer();
    // Any difference leads to the question: three instalments of 33.33 make 99.99, so an owed
    // 100.00 has to be confirmed.
    if (completed.planned() == owed ||
        confirm("AS PARCELAS SOMAM R$ " + paperText(completed.planned()) + ", MAS O CLIENTE DEVE R$ " +
                    paperText(owed) + ". DESEJA FECHAR ASSIM MESMO?",
                "ATENÇÃO"))
        return true;
    m_columns.front().value->setFocus();
    return false;
}

// What is typed beyond the count would never be billed. What was there already, beside a count, is left from
// a longer plan.
bool PaymentPanel::hasEntryBeyondCount() const
{
    const OrderBill now = bill();
    // With a count of 2, something new in the third column gives true, while what m_shown already
    // had there does not. Without a count, old entries matter as well.
    for (int i = 0; i < mostInstalments; ++i)
        if (!now.bills(i) && !now.plan[i].isEmpty() && (now.count == 0 || now.plan[i] != m_shown.plan[i]))
            return true;
    return false;
}

void PaymentPanel::requireSeen(Recordset &order) const
{
    // A stored bill equal to the one on the screen passes even if it was changed elsewhere, as
    // nothing would be lost.
    if (const OrderBill stored = OrderBill::of(order); stored != m_stored && stored != bill())
        throw ChangedElsewhere(billChanged);
}

void PaymentPanel::catchUp()
{
    Recordset order(general, profile.orders);
    if (!order.moveTo(window.shownOrder()))
        return;
    const OrderBill stored = OrderBill::of(order);
    // The merge compares with the old m_shown and m_stored, so it comes before both are replaced.
    // The lines may have changed as well, so their sums are taken again if the totals don't agree
    // with them.
    const OrderBill now = mergedBill(stored);
    m_dueDates.noteAgreed(now);
    m_shown = m_stored = stored;
    m_wasReopened = isReopened(order);
    OrderTotals totals = now.totals;
    if (const LineSums sums = sumLines(general, profile, order.key()); !totals.agreesWith(sums))
        totals.setSum(sums.labour, sums.parts, totals.extras);
    // This compares with the form still in the box, so it comes before the box is set. A form
    // taken over from the stored order brings its rate along.
    if (now.form != Combo4->text())
        MaskEdBox60->setText(order.text("TAXA"));
    Combo4->setText(now.form);
    MaskEdBox14->setNumber(totals.extras);
    MaskEdBox13->setNumber(totals.percent);
    MaskEdBox58->setNumber(totals.deductible);
    showTotals(now, totals);
}

void PaymentPanel::onAmount(TextBox *box, std::function<void(OrderTotals &, double)> change)
{
    window.onChange(box, [this, box, change = std::move(change)] {
        // The change is tried on a copy, so a refused discount leaves m_totals and the other boxes
        // as they were.
        OrderTotals totals = m_totals;
        change(totals, box->number());
        if ((box == MaskEdBox13 || box == MaskEdBox39) && totals.isDiscountTooLarge())
            return refuse(box, discountTooLarge);
        showTotals(bill(), totals);
    });
    window.onLeave(box, [this, box] {
        if (box->text().isEmpty() && !window.OSFECHADA())
            box->setText("0");
    });
}

// Shows new totals, and the bill's instalments as they follow from them.
void PaymentPanel::showTotals(OrderBill bill, OrderTotals totals)
{
    const bool dropped = totals.dropExcessDiscount();
    const OrderBill before = bill;
    bill.setTotals(totals);
    if (dropped || bill.replacesAgreed(before))
        window.holdBackWrite();
    m_totals = totals;
    m_typedFirst.reset();
    MaskEdBox10->setNumber(m_totals.labour);
    MaskEdBox11->setNumber(m_totals.parts);
    MaskEdBox39->setNumber(m_totals.discount);
    MaskEdBox12->setNumber(m_totals.total);
    showPlan(bill);
    if (!dropped)
        return;
    MaskEdBox13->setNumber(m_totals.percent);
    message(discountDropped, "ATENÇÃO");
}

void PaymentPanel::refuse(QWidget *box, const QString &text)
{
    message(text, "ATENÇÃO");
    window.stayIn(box);
}

void PaymentPanel::GERAPARCELAS()
{
    if (Text8->number() > mostInstalments)
        return refuse(Text8, tooManyInstalments);
    OrderBill before = bill(), now = before;
    // The box already holds the new count, so the old one is put back for the comparison below. If
    // 2 were planned and 3 is typed, `before` has 2 and `now` has 3, and the plan is refitted
    // around a typed first instalment.
    before.count = m_plannedCount;
    now.count = now.inUse();
    const bool otherCount = now.count != m_plannedCount;
    if (otherCount)
        now.refit(m_typedFirst);
    else
        m_typedFirst.reset(); // the same count again means equal instalments
    const std::optional<QDate> closing = MaskEdBox5->date();
    if (closing) {
        if (Text8->isChanged() && !otherCount)
            m_dueDates.schedule(now, *closing);
        else
            m_dueDates.fillIn(now, *closing); // what the user has typed stays
    } else if (otherCount) {
        m_dueDates.awaitClosingDate();
    }
    if (now.replacesAgreed(before, closing.value_or(QDate())))
        window.holdBackWrite();
    showPlan(now);
    if (profile.looksUpRate)
        CATAJURO();
    // The missing closing date comes last, since CATAJURO() may send the cursor elsewhere and the
    // date is needed first.
    if (closing)
        return;
    if (MaskEdBox5->isReadOnly())
        return message("ACESSO NEGADO!", "ATENÇÃO");
    message("A DATA DE FECHAMENTO NÃO FOI DIGITADA!", "ATENÇÃO");
    window.stayIn(MaskEdBox5);
}

// Due dates follow the closing date unless they were agreed on. Those that are still missing come with it.
void PaymentPanel::followClosingDate()
{
    const std::optional<QDate> closing = MaskEdBox5->date();
    if (window.OSFECHADA())
        return;
    OrderBill now = bill();
    const bool hadSchedule = m_dueDates.follow(now, closing);
    // Typed dates stay in their boxes. Reading the bill again afterwards brings them into `now`,
    // so that filling in and showing the plan doesn't lose them.
    for (int i = 0; i < mostInstalments; ++i)
        if (DateBox *due = m_columns[i].due; !due->isTyped())
            due->setText(dateText(now.plan[i].due));
    now = bill(); // with the typed dates
    // A date that the user has emptied stays empty.
    if (!closing || now.count == 0 || (hadSchedule && now.isPlanned()))
        return;
    m_dueDates.fillIn(now, *closing);
    if (m_wasReopened && !m_hadUsualPlan) // another plan had been agreed on
        window.holdBackWrite();
    showPlan(now);
}

void PaymentPanel::CATAJURO()
{
    if (isBlank(Combo4->text()))
        return refuse(Combo4, "ATRIBUA PRIMEIRAMENTE UMA FORMA DE PAGAMENTO!");
    if (isBlank(Text8->text())) {
        message(countIsMissing, "ATENÇÃO");
        return moveOn(Combo4, Text8);
    }
    // The number of instalments takes part in the lookup, so GERAPARCELAS() repeats it after each
    // new plan. If no rate is found, the box keeps what it has.
    if (const auto rate = interestRate(general, Combo4->text(), int(Text8->number())))
        return MaskEdBox60->setNumber(*rate);
    // The user is told that the payment form has no rates, but may use it.
    message("FORMA DE PAGAMENTO NÃO ENCONTRADA!", "ATENÇÃO");
    moveOn(Combo4, Combo4);
}

void PaymentPanel::firstChanged()
{
    OrderBill now = bill();
    const double owed = m_totals.owedByCustomer();
    const double typed = MaskEdBox22->number();
    if (profile.firstAsShare && (typed < 0 || typed > 100))
        return refuse(MaskEdBox22, "A 1ª PARCELA DEVE FICAR ENTRE 0 E 100%!");
    if (!profile.firstAsShare && now.inUse() > 1 && !isPartOf(owed, typed))
        return refuse(MaskEdBox22, "A 1ª PARCELA DEVE FICAR ENTRE 0 E O VALOR A PAGAR!");
    const double first = profile.firstAsShare ? owed * typed / 100 : typed;
    now.setFirstValue(first);
    showPlan(now);
    if (profile.firstAsShare && now.count > 1)
        MaskEdBox22->setNumber(typed); // the typed percentage, not that of the rounded amount
    m_typedFirst = inCents(first);
}

void PaymentPanel::restChanged()
{
    OrderBill now = bill();
    const double owed = m_totals.owedByCustomer();
    const double typed = MaskEdBox15->number();
    if (!profile.firstAsShare) { // the balance follows from the first instalment, whatever is typed
        now.setFirstValue(now.firstValue());
        return showPlan(now);
    }
    if (now.inUse() == 1 && inCents(typed) < owed)
        message("VALOR DE PARCELA UNICA NÃO PODE SER INFERIOR AO VALOR TOTAL!", "ATENÇÃO");
    m_typedFirst.reset();
    now.setLaterValues(typed);
    // Both sides of the split must fit. If 300 is owed in several instalments, 350 for the rest is
    // refused before the plan reaches the boxes.
    if (now.count > 1 && !(isPartOf(owed, typed) && isPartOf(owed, now.firstValue())))
        return refuse(MaskEdBox15, "AS DEMAIS PARCELAS DEVEM SOMAR ENTRE 0 E O VALOR A PAGAR!");
    showPlan(now);
}

void PaymentPanel::showPlan(const OrderBill &bill)
{
    // GERAPARCELAS() compares the next typed count with this one. A count of 0 leaves the count
    // box as it is.
    m_plannedCount = bill.count;
    if (bill.count > 0)
        Text8->setNumber(bill.count);
    for (int i = 0; i < mostInstalments; ++i) {
        const OrderInstalment &one = bill.plan[i];
        m_columns[i].bank->setText(one.bank);
        m_columns[i].cheque->setText(one.cheque);
        m_columns[i].value->setText(one.value ? numberText(*one.value) : QString());
        m_columns[i].due->setText(dateText(one.due));
    }
    showShares(bill);
    enableColumns(bill);
}

void PaymentPanel::showShares(const OrderBill &bill)
{
    // Without a count the first box is left alone, so a share typed before the count isn't lost.
    if (bill.count > 0)
        MaskEdBox22->setNumber(profile.firstAsShare ? bill.firstShare() : bill.firstValue());
    MaskEdBox15->setNumber(bill.rest(profile));
}

// All columns are enabled until a count is given. What stands beyond the count can still be taken out.
void PaymentPanel::enableColumns(const OrderBill &bill)
{
    for (int i = 0; i < mostInstalments; ++i) {
        const auto &[bank, cheque, value, due] = m_columns[i];
        // With a count of 2, an empty third column is disabled, but one that still holds a value
        // can be edited.
        const bool enabled = bill.count == 0 || bill.bills(i) || !bill.plan[i].isEmpty();
        for (QWidget *box : std::initializer_list<QWidget *>{bank, cheque, value, due})
            box->setEnabled(enabled);
    }
}
