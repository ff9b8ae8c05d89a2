#include "orders/peoplepanel.h"

#include "common/codeandname.h"
#include "common/namelist.h"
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
    Combo2->setSource(general, "CLIENTES", "NOME", listedPeople());
    window.onChange(Combo2, [this] { customerByName(); });
    window.onChange(Text4, [this] { customerByCode(); });
    // Fills a missing code, also for a customer who was registered only after his budget.
    window.onLeave(Combo2, [this] {
        Recordset customer(general, "CLIENTES");
        if (Text4->text().isEmpty() && !this->window.OSFECHADA() && findNamed(customer) && !refuses(customer))
            take(customer);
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
    setCustomer({}, {});
}

void PeoplePanel::shown(Recordset &order)
{
    m_broughtName.clear();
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

void PeoplePanel::setCustomer(const QString &name, const QString &code)
{
    Combo2->setText(name);
    Text4->setText(code);
    m_broughtName.clear();
    if (!isBlank(name)) { // empty boxes leave the stored customer in the order
        Combo2->bring(name);
        Text4->bring(code);
    }
    setLevel(isBlank(name) ? m_shownLevel : 1);
}

void PeoplePanel::bringCustomer(const QString &name, const QString &code)
{
    if (isBlank(name))
        return;
    const QString known = code.toLongLong() > 0 ? code : QString();
    holdBackIfReplaced(name, known);
    setCustomer(name, known);
    m_broughtName = name;
    Combo2->markChanged();
    Text4->markChanged();
    Recordset customer(general, "CLIENTES");
    if (findNamed(customer))
        setLevel(customer.value("NIVEL").toInt());
}

bool PeoplePanel::acceptsCustomer()
{
    if (m_broughtName.isEmpty())
        return true;
    Recordset customer(general, "CLIENTES");
    if (!findNamed(customer))
        return true;
    if (refuses(customer))
        return false;
    if (Text4->text().isEmpty())
        take(customer);
    return true;
}

// Finds the customer in the name box. Among namesakes the code beside the name decides; a brought customer is
// found by that code even if he has been renamed since.
bool PeoplePanel::findNamed(Recordset &customer)
{
    const QString name = Combo2->text();
    if (isBlank(name))
        return false;
    const Condition beside = equals("CODIGO", Text4->text());
    if (!Combo2->pickedKey() &&
        customer.findFirst(name == m_broughtName ? beside : beside && sameName("NOME", name)))
        return true;
    return findNamedRow(customer, *Combo2) ||
           (!Combo2->pickedKey() && customer.findFirst(like("NOME", name)));
}

void PeoplePanel::customerByName()
{
    Recordset customer(general, "CLIENTES");
    if (!findNamed(customer))
        return setCustomer(Combo2->text(), {});
    if (!refuses(customer))
        take(customer);
}

void PeoplePanel::customerByCode()
{
    if (Text4->number() == 0)
        return;
    Recordset customer(general, "CLIENTES");
    if (!customer.findFirst(equals("CODIGO", Text4->text()))) {
        message("CLIENTE NÃO ENCONTRADO", "ATENÇÃO!");
        Combo2->markChanged(); // leaving the name box puts the code right again
        return window.stayIn(Combo2);
    }
    if (refuses(customer))
        return;
    holdBackIfReplaced(customer.text("NOME"), {});
    take(customer);
}

// When another customer replaces the one in the boxes, nothing is stored before the user has seen him.
void PeoplePanel::holdBackIfReplaced(const QString &name, const QString &code)
{
    const bool otherName = !isBlank(Combo2->text()) && !isSameName(Combo2->text(), name);
    const bool otherCode = Text4->number() != 0 && !code.isEmpty() && Text4->text() != code;
    if (otherName || otherCode)
        window.holdBackWrite();
}

bool PeoplePanel::refuses(Recordset &customer)
{
    if (!profile.checksCustomers || customer.text("BLOQUEIO") != "S")
        return false;
    message("DADOS DE CLIENTE DEVEM SER CONFIRMADOS!", "ATENÇÃO");
    setCustomer({}, {});
    return true;
}

void PeoplePanel::take(Recordset &customer)
{
    setCustomer(customer.text("NOME"), customer.text("CODIGO"));
    setLevel(customer.value("NIVEL").toInt());
}
