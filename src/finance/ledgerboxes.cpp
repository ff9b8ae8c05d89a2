#include "finance/ledgerboxes.h"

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

} // namespace

void LedgerBoxes::start()
{
    ui.Combo3->setEntries({"DINHEIRO", "CHEQUES", "BOLETO BANCÁRIO", "CARNET", "C.CRÉDITO", "C.DÉBITO",
                           "CORTESIA", "CADERNETA", "TRANSF.BANCÁRIA", "DINHEIRO + CHEQUES",
                           "DINHEIRO + C.DÉBITO", "DINHEIRO + C.CRÉDITO"});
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
    m_partyByCode = false;
    m_divided = false;
}

void LedgerBoxes::shown()
{
    m_divided = ui.Text5->number() > 1;
}

// A user who came to `from` by the keyboard is taken on to `to`; one who clicked there stays.
void LedgerBoxes::tabOn(QWidget *from, QWidget *to)
{
    if (window.focusWidget() == from && !QApplication::mouseButtons())
        to->setFocus(Qt::TabFocusReason);
}

void LedgerBoxes::startCentre()
{
    ui.Combo1->setSource(*brumela.BDGERAL, "CUSTOS", "XCONTA");
    QObject::connect(ui.Combo1, &QComboBox::activated, &window, [this] {
        ui.Text12->setText(QString::number(ui.Combo1->pickedKey()));
        ui.Combo1->settle();
        goOnAfterPick(ui.Text18);
    });
    window.onChange(ui.Combo1, [this] {
        if (!showCentre(sameName("XCONTA", ui.Combo1->text())) && !isBlank(ui.Combo1->text()) &&
            ui.Text12->number() != 0)
            window.holdBackWrite(); // the code is still that of another centre
    });
    window.onChange(ui.Text12, [this] {
        if (isBlank(ui.Text12->text()) || showCentre(equals("XCONPG", ui.Text12->text())))
            return;
        message("CUSTO NAO ENCONTRADO", "ATENÇÃO!");
        window.stayIn(ui.Text12);
    });
}

bool LedgerBoxes::showCentre(const Condition &wanted)
{
    Query centre = select(*brumela.BDGERAL, "XCONPG, XCONTA", "CUSTOS", wanted, "ORDER BY XCONPG");
    if (!centre.next())
        return false;
    ui.Text12->setText(centre.text(0));
    ui.Combo1->setText(centre.text(1));
    return true;
}

void LedgerBoxes::startParty()
{
    ui.Combo2->setSource(partyEntries(*brumela.BDGERAL, ui.Combo2));
    QObject::connect(ui.Combo2, &QComboBox::activated, &window, [this] {
        showParty(QString::number(qAbs(ui.Combo2->pickedKey())), ui.Combo2->text());
        goOnAfterPick(ui.Text3);
    });
    window.onChange(ui.Combo2, [this] {
        m_partyByCode = false;
        if (const auto party = partyByName(*brumela.BDGERAL, ui.Text10->text(), ui.Combo2->text()))
            ui.Text18->setText(party->code);
        else if (!isBlank(ui.Combo2->text()) &&
                 partyByCode(*brumela.BDGERAL, ui.Text10->text(), ui.Text18->text()))
            window.holdBackWrite(); // the code is still somebody else's
    });
    window.onChange(ui.Text18, [this] { findPartyByCode(); });
    window.onChange(ui.Text10, [this] {
        if (m_partyByCode)
            findPartyByCode();
    });
    window.onClick(ui.Command3D2, [this] { registerParty(); });
}

void LedgerBoxes::findPartyByCode()
{
    if (isBlank(ui.Text18->text()))
        return;
    const auto party = partyByCode(*brumela.BDGERAL, ui.Text10->text(), ui.Text18->text());
    ui.Combo2->setText(party ? party->name : QString());
    m_partyByCode = true;
    if (party)
        tabOn(ui.Combo2, ui.Text3);
}

void LedgerBoxes::registerParty()
{
    const QString kind = ui.Text10->text();
    const auto take = [this](const Handover &added) { showParty(added.CODSEL, added.NOMESEL); };
    if (isBlank(kind))
        message("DEFINA SE QUER INCLUIR UM CLIENTE COLOCANDO 'C' NO TIPO DO LANÇAMENTO OU FORNECEDOR "
                "COLOCANDO TIPO 'D'",
                "ATENÇÃO");
    else if (kind == "C")
        window.open("Form4", {.MODO = Mode::newCustomerForLedger}, take);
    else if (kind == "D")
        window.open("Form5", {.MODO = Mode::newSupplierForLedger}, take);
}

void LedgerBoxes::showParty(const QString &code, const QString &name)
{
    ui.Text18->setText(code);
    ui.Combo2->setText(name);
    m_partyByCode = false;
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
    if (account().showName() || isBlank(ui.Text7->text()))
        return true;
    message("CONTA NAO ENCONTRADA", "ATENÇÃO!");
    return false;
}

void LedgerBoxes::startAmounts()
{
    ui.MaskEdBox3->setThousands(false); // a rate of 5.432 is five and a bit
    window.onChange(ui.Text5, [this] { divideAmount(); });
    window.onChange(ui.MaskEdBox15, [this] { m_divided = false; });
    for (MoneyBox *box : {ui.MaskEdBox15, ui.MaskEdBox3}) {
        window.onChange(box, [this] { convertToDollars(); });
        window.onLeave(box, [this] { fillEmptyAmounts(); });
    }
    window.onLeave(ui.MaskEdBox4, [this] {
        if (ui.MaskEdBox4->text().isEmpty())
            ui.MaskEdBox4->setNumber(0);
    });
}

void LedgerBoxes::divideAmount()
{
    if (ui.Text5->number() == 0)
        ui.Text5->setText("1");
    if (m_divided || ui.MaskEdBox15->text().isEmpty() || ui.Text5->number() == 1)
        return;
    m_divided = true;
    ui.MaskEdBox15->setNumber(ui.MaskEdBox15->number() / ui.Text5->number());
    convertToDollars();
}

void LedgerBoxes::convertToDollars()
{
    ui.MaskEdBox4->setText({});
    fillEmptyAmounts();
}

void LedgerBoxes::fillEmptyAmounts()
{
    const auto fill = [](MoneyBox *box, double number) {
        box->setNumber(number);
        box->takeAsShown();
    };
    if (ui.MaskEdBox3->number() == 0)
        fill(ui.MaskEdBox3, 1);
    if (ui.MaskEdBox15->text().isEmpty())
        fill(ui.MaskEdBox15, 0);
    if (ui.MaskEdBox4->text().isEmpty())
        fill(ui.MaskEdBox4, ui.MaskEdBox15->number() / ui.MaskEdBox3->number());
}

void LedgerBoxes::workOutAgain()
{
    if ((ui.MaskEdBox15->isTouched() || ui.MaskEdBox3->isTouched()) && !ui.MaskEdBox4->isTyped())
        convertToDollars();
    m_divided = ui.Text5->number() > 1;
    account().showName();
}
