#include "orders/peoplepanel.h"

#include "common/codeandname.h"
#include "common/rules/typedcode.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"

namespace
{

// Code 0 is nobody's.
Condition listedPeople()
{
    return Condition::fromSql("+CODIGO > 0");
}

} // namespace

void listStaff(OrderWindow &window, ComboBox *name, TextBox *code, const QString &table,
               const QString &unknown)
{
    CodeAndName{.code = code,
                .name = name,
                .table = table,
                .listed = listedPeople(),
                .codeUnknown = unknown,
                .nameUnknown = unknown,
                .findsPatterns = true,
                .isClosed = [&window] { return window.OSFECHADA(); }}
        .start(window, *window.brumela.BDGERAL);
}

PeoplePanel::PeoplePanel(OrderWindow &window) : OrderPanel(window)
{
    // Another customer than the one on the screen is not stored before the user has seen his name.
    window.onChange(Text4, [this] {
        const Condition shown = equals("CODIGO", Text4->text()) && sameName("NOME", Combo2->text());
        if (Text4->number() != 0 && !isBlank(Combo2->text()) &&
            !Recordset(general, "CLIENTES").findFirst(shown))
            this->window.holdBackWrite();
    });
    CodeAndName{.code = Text4,
                .name = Combo2,
                .table = "CLIENTES",
                .listed = listedPeople(),
                .codeUnknown = "CLIENTE NÃO ENCONTRADO",
                // Where every customer is tested, the user goes on at the name.
                .onUnknownCode = profile.checksCustomers ? CodeAndName::GoesToName : CodeAndName::Stays,
                .findsPatterns = true,
                .then = [this](Recordset *customer) { customerFound(customer); },
                .isClosed = [&window] { return window.OSFECHADA(); }}
        .start(window, general);
    for (QWidget *box : std::initializer_list<QWidget *>{Text4, Combo2})
        window.onLeave(box, [this] {
            if (isBlank(Text4->text()) && isBlank(Combo2->text())) // the order keeps its own customer
                setLevel(m_shownLevel);
        });

    for (TextBox *discount : {MaskEdBox23, MaskEdBox24})
        window.onChange(discount, [this] { termsChanged(); });

    listStaff(window, Combo1, Text3, profile.staff, profile.staffUnknown);
    if (profile.proposesDates)
        window.onLeave(Combo1, [this] {
            if (!isBlank(Combo1->text()) && !this->window.OSFECHADA())
                MaskEdBox6->proposeToday();
        });
}

PriceTerms PeoplePanel::priceTerms() const
{
    if (!profile.discountsPrices)
        return {NIVELPRECO};
    return {NIVELPRECO, MaskEdBox23->number(), MaskEdBox24->number()};
}

void PeoplePanel::setLevel(int level)
{
    NIVELPRECO = level > 0 ? level : 1;
    Text20->setNumber(NIVELPRECO);
    termsChanged();
}

void PeoplePanel::cleared()
{
    m_shownLevel = 1;
    setLevel(1);
}

void PeoplePanel::shown(Recordset &order)
{
    setLevel(order.value("NIVEL").toInt());
    m_shownLevel = NIVELPRECO;
}

void PeoplePanel::write(Recordset &order)
{
    // Where the driver is a lone blank, CODMEC is a salesperson.
    const bool staffEntered = !isBlank(Combo1->text()) && (Combo1->isTouched() || Text3->isTouched());
    if (staffEntered && !order.isAdding() && isBlank(order.text("MOTORISTA")) && !Text47->isTouched())
        order.set("MOTORISTA", profile.fixedValues.value("MOTORISTA"));
    const bool customerEntered = !isBlank(Combo2->text()) && (Combo2->isTouched() || Text4->isTouched());
    // An unchanged level is not written: it would replace that of a customer whom another desk has put in.
    if (order.isAdding() || order.isNull("NIVEL") || NIVELPRECO != m_shownLevel || customerEntered)
        order.set("NIVEL", NIVELPRECO);
}

void PeoplePanel::setCustomer(const QString &name, const QString &code, int level)
{
    Combo2->setText(name);
    Text4->setText(code);
    setLevel(level);
}

void PeoplePanel::bringCustomer(const QString &name, const QString &code)
{
    Recordset customer(general, "CLIENTES");
    const bool registered =
        customer.findFirst(equals("CODIGO", code) && listedPeople()) ||
        findName(customer, "NOME", name, {equals("CODIGO", Text4->text()), listedPeople()});
    const QString presentName = registered ? customer.text("NOME") : name;
    const QString presentCode = registered ? customer.text("CODIGO") : QString();
    if (isBlank(presentName) || (isSameName(Combo2->text(), presentName) && Text4->text() == presentCode))
        return;
    if (!isBlank(Combo2->text()) && !hasBroughtCustomer())
        window.holdBackWrite();
    m_broughtName = presentName;
    Combo2->bring(presentName);
    Text4->bring(presentCode);
    setLevel(registered ? customer.value("NIVEL").toInt() : 1);
    Combo2->markChanged(); // so that he is tested
    Text4->markChanged();
}

bool PeoplePanel::hasBroughtCustomer() const
{
    // A box that was emptied has been filled by the other one, which the user may have typed.
    return Combo2->text() == m_broughtName && Combo2->isBrought() && Text4->isBrought();
}

void PeoplePanel::takeBackCustomer()
{
    Combo2->takeBack();
    Text4->takeBack();
    setLevel(m_shownLevel);
}

bool PeoplePanel::acceptsCustomer()
{
    if (isBlank(Combo2->text()))
        Text4->takeBack(); // a code that nobody has
    Recordset customer(general, "CLIENTES");
    return !Combo2->isChanged() || !customer.findFirst(equals("CODIGO", Text4->text())) || !refuses(customer);
}

// The next customer is often typed over the order that is still on the screen. But a walk-in may give his
// name later, and his car's plate.
bool PeoplePanel::mayReplaceCustomer()
{
    const QString code = Text4->untouchedText(), name = Combo2->untouchedText();
    const bool isRegistered = parseNumber(code).value_or(0) != 0;
    const bool isSame = isRegistered ? Text4->text() == code : extendsName(Combo2->text(), name);
    const bool isAnother = !isSame && !isBlank(Combo2->text()) && Combo2->namesAnother();
    const QString car = Text16->untouchedText();
    const bool isAnotherCar =
        !isBlank(car) && !extendsName(Text16->text() + ' ', car + ' '); // a GOLF is no GOL
    if (!window.shownOrder() || !isAnother ||
        !(isBlank(Text14->untouchedText()) ? isRegistered || isAnotherCar : Text14->namesAnother()))
        return true;
    return confirm("ESTE É O ORÇAMENTO " + QString::number(window.shownOrder()) + ", DE " + name +
                       "! TROCAR O CLIENTE? PARA OUTRO ORÇAMENTO, LIMPE ANTES A TELA.",
                   "ATENÇÃO");
}

void PeoplePanel::customerFound(Recordset *customer)
{
    if (!customer)
        setLevel(1);
    else if (!refuses(*customer))
        setLevel(customer->value("NIVEL").toInt());
}

bool PeoplePanel::refuses(Recordset &customer)
{
    if (!profile.checksCustomers || customer.text("BLOQUEIO") != "S")
        return false;
    message("DADOS DE CLIENTE DEVEM SER CONFIRMADOS!", "ATENÇÃO");
    takeBackCustomer();
    Combo2->setText({}); // empty boxes leave the stored customer in the order
    Text4->setText({});
    return true;
}
