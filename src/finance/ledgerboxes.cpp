/*
 * Keeps the ledger's boxes in step while an entry is typed. start() wires the handlers, and from
 * then on a change in one box flows to the others: the number of instalments divides the amount,
 * amount and rate give the dollars, and a party's code and name fill each other, with the kind
 * taking part in the lookup. Several handlers depend on whether a box was touched by the user or
 * filled from another box. The undivided amount is the only figure kept outside the boxes.
 */
#include "finance/ledgerboxes.h"

#include "common/codeandname.h"
#include "common/modes.h"
#include "finance/parties.h"
#include "finance/ui_ledger.h"
#include "platform/controls/keyboard.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"
#include "platform/windows/window.h"

#include <QApplication>

namespace
{

// A pick may be made with Tab, which has yet to move the cursor and would take it one box too far.
void goOnAfterPick(QWidget *box)
{
    afterEvent(box, [box] { box->setFocus(Qt::TabFocusReason); });
}

// Tells a box that the user has blanked from one that was blank all along.
bool wasEmptied(const Field &box)
{
    return isBlank(box.fieldText()) && box.isTouched();
}

} // namespace

void LedgerBoxes::start()
{
    ui.Combo3->setEntries({"DINHEIRO", "CHEQUES", "BOLETO BANCÁRIO", "CARNET", "C.CRÉDITO", "C.DÉBITO",
                           "CORTESIA", "CADERNETA", "TRANSF.BANCÁRIA", "DINHEIRO + CHEQUES",
                           "DINHEIRO + C.DÉBITO", "DINHEIRO + C.CRÉDITO"});
    // The kind is compared with capital "C" and "D", so a typed "c" has to become "C".
    for (TextBox *kind : {ui.Text10, ui.Text11})
        window.onChange(kind, [kind] { kind->setText(kind->text().toUpper()); });
    startCentre();
    startParty();
    startAccount();
    startAmounts();
}

void LedgerBoxes::reset()
{
    ui.Text5->setText("1");
    m_undivided = 0;
}

void LedgerBoxes::shown()
{
    // A stored instalment is already a share: one of 3 at 100 stays at 100 when the 3 becomes 4. A
    // single one of 300 is still whole, and becomes 100 when the 1 becomes 3.
    m_undivided = ui.Text5->number() > 1 ? 0 : ui.MaskEdBox15->number();
}

// A user who came to `from` by the keyboard is taken on to `to`; one who clicked there stays.
void LedgerBoxes::tabOn(QWidget *from, QWidget *to)
{
    if (window.focusWidget() == from && !QApplication::mouseButtons())
        to->setFocus(Qt::TabFocusReason);
}

void LedgerBoxes::startCentre()
{
    CodeAndName{.code = ui.Text12,
                .name = ui.Combo1,
                .table = "CUSTOS",
                .codeColumn = "XCONPG",
                .nameColumn = "XCONTA",
                .codeUnknown = "CUSTO NAO ENCONTRADO"}
        .start(window, *brumela.BDGERAL);
    QObject::connect(ui.Combo1, &QComboBox::activated, &window, [this] { goOnAfterPick(ui.Text18); });
}

// As a CodeAndName, but suppliers and customers stand in two tables, and the entry's kind tells which of them
// comes first.
void LedgerBoxes::startParty()
{
    ui.Combo2->setSource(partyEntries(*brumela.BDGERAL, ui.Combo2));
    QObject::connect(ui.Combo2, &QComboBox::activated, &window, [this] {
        guarded([this] {
            // The code is the list's key without its sign. It has to be in the box before
            // findPartyByName(), which passes it to the lookup along with the name.
            ui.Text18->setText(QString::number(qAbs(ui.Combo2->pickedKey())));
            findPartyByName();
            ui.Combo2->settle();
        });
        goOnAfterPick(ui.Text3);
    });
    window.onChange(ui.Combo2, [this] {
        // A name that is not found must not keep the code of the party that stood there before.
        if (!findPartyByName() && !isBlank(ui.Combo2->text()) && ui.Text18->number() != 0)
            ui.Text18->bring({}); // code 0 is nobody's, and stays
    });
    window.onChange(ui.Text18, [this] {
        if (findPartyByCode())
            tabOn(ui.Combo2, ui.Text3);
    });
    window.onLeave(ui.Combo2, [this] {
        if (wasEmptied(*ui.Combo2))
            findPartyByCode();
    });
    window.onLeave(ui.Text18, [this, giveCodeBack = keptCode(window, ui.Text18, ui.Combo2)] {
        // The name is used to find a code only when giveCodeBack() returns false.
        if (wasEmptied(*ui.Text18) && !giveCodeBack())
            findPartyByName();
    });
    window.onChange(ui.Text10, [this] {
        // A new kind can lead to another party. If the name was itself brought by a code, the code
        // leads and the name is looked up again; otherwise the name leads.
        if (ui.Combo2->isBrought())
            findPartyByCode();
        else
            findPartyByName();
    });
    window.onClick(ui.Command3D2, [this] { registerParty(); });
}

bool LedgerBoxes::findPartyByCode()
{
    // Returning before the name is touched lets a name without a registered code stand. An unknown
    // code other than 0 does blank the name.
    if (ui.Text18->number() == 0)
        return false;
    const auto party = partyByCode(*brumela.BDGERAL, ui.Text10->text(), ui.Text18->text());
    ui.Combo2->bring(party ? party->name : QString());
    return party.has_value();
}

bool LedgerBoxes::findPartyByName()
{
    const QString name = ui.Combo2->text();
    // Both the code now in the box and the one it held before the user's change go into the
    // lookup.
    const auto party = partyByName(*brumela.BDGERAL, ui.Text10->text(), name,
                                   {ui.Text18->text(), ui.Text18->untouchedText()});
    // Both boxes stay as they are when nothing is found. On a match the register's spelling
    // replaces the typed one.
    if (isBlank(name) || !party)
        return false;
    ui.Text18->bring(party->code);
    ui.Combo2->setText(party->name);
    return true;
}

void LedgerBoxes::registerParty()
{
    const QString kind = ui.Text10->text();
    // Takes over the code and name handed back by the opened window, with no lookup of its own.
    const auto take = [this](const Handover &added) {
        ui.Text18->bring(added.CODSEL);
        ui.Combo2->setText(added.NOMESEL);
    };
    if (isBlank(kind))
        message("DEFINA SE QUER INCLUIR UM CLIENTE COLOCANDO 'C' NO TIPO DO LANÇAMENTO OU FORNECEDOR "
                "COLOCANDO TIPO 'D'",
                "ATENÇÃO");
    else if (kind == "C")
        window.open("Form4", {.MODO = Mode::newCustomerForLedger}, take);
    else if (kind == "D")
        window.open("Form5", {.MODO = Mode::newSupplierForLedger}, take);
}

void LedgerBoxes::startAccount()
{
    account().offerList(window, ui.Command3D11, ui.List3, ui.Frame2, ui.MaskEdBox15);
    window.onChange(ui.Text7, [this] {
        if (!showAccount())
            window.stayIn(ui.Command3D11);
        else if (!isBlank(ui.Text7->text()))
            tabOn(ui.Text17, ui.MaskEdBox15);
    });
}

AccountPicker LedgerBoxes::account() const
{
    return {*brumela.BDGERAL, ui.Text7, ui.Text9};
}

bool LedgerBoxes::showAccount()
{
    // showName() runs even for a blank code. A blank one passes without a message here, since the
    // form lists the account among its required boxes.
    if (account().showName() || isBlank(ui.Text7->text()))
        return true;
    message("CONTA NAO ENCONTRADA", "ATENÇÃO!");
    return false;
}

void LedgerBoxes::startAmounts()
{
    ui.MaskEdBox3->setThousands(false); // a rate of 5.432 is five and a bit
    window.onChange(ui.Text5, [this] { divideAmount(); });
    window.onChange(ui.MaskEdBox15, [this] { m_undivided = ui.MaskEdBox15->number(); });
    for (MoneyBox *box : {ui.MaskEdBox15, ui.MaskEdBox3}) {
        window.onChange(box, [this] { convertToDollars(); });
        window.onLeave(box, [this] { fillEmptyAmounts(); });
    }
    // An emptied dollar box becomes 0, because fillEmptyAmounts() would take an empty one as a
    // request to convert.
    window.onLeave(ui.MaskEdBox4, [this] {
        if (ui.MaskEdBox4->text().isEmpty())
            ui.MaskEdBox4->setNumber(0);
    });
}

void LedgerBoxes::divideAmount()
{
    // No instalments count as one, which also keeps the division below from dividing by zero.
    if (ui.Text5->number() == 0)
        ui.Text5->setText("1");
    // The whole is divided, not the figure in the box: 300 over 3 gives 100, and a later 2 gives
    // 150 rather than 50.
    const double amount = m_undivided / ui.Text5->number();
    // With no whole to divide, or with the share already in place, the amount and its dollars are
    // left alone.
    if (m_undivided == 0 || qFuzzyCompare(amount, ui.MaskEdBox15->number()))
        return;
    ui.MaskEdBox15->setNumber(amount);
    convertToDollars();
}

void LedgerBoxes::convertToDollars()
{
    // fillEmptyAmounts() fills only what is empty, so the old dollars have to go first.
    ui.MaskEdBox4->setText({});
    fillEmptyAmounts();
}

void LedgerBoxes::fillEmptyAmounts()
{
    const auto fill = [](MoneyBox *box, double number) {
        box->setNumber(number);
        box->takeAsShown();
    };
    // The rate has to be settled before the division below. An empty or zero rate becomes 1, which
    // makes the dollars equal to the amount; 543.20 at 5.432 gives 100.
    if (ui.MaskEdBox3->number() == 0)
        fill(ui.MaskEdBox3, 1);
    if (ui.MaskEdBox15->text().isEmpty())
        fill(ui.MaskEdBox15, 0);
    if (ui.MaskEdBox4->text().isEmpty())
        fill(ui.MaskEdBox4, ui.MaskEdBox15->number() / ui.MaskEdBox3->number());
}

void LedgerBoxes::workOutAgain()
{
    // Dollars that the user typed are kept even if the amount or the rate was changed too.
    if ((ui.MaskEdBox15->isTouched() || ui.MaskEdBox3->isTouched()) && !ui.MaskEdBox4->isTyped())
        convertToDollars();
    if (ui.Text10->isTouched() || ui.Combo2->isTouched())
        findPartyByName();
    // The whole is taken again from the boxes as they now stand.
    shown();
    // Unlike showAccount(), this gives no message if the account is not found.
    account().showName();
}
