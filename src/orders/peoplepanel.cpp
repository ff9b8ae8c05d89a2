#include "orders/peoplepanel.h"

#include "common/namelist.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"

namespace
{

void listNames(ComboBox *box, Database &general, const QString &table)
{
    box->setSource(general, table, "NOME", Condition::fromSql("+CODIGO > 0"));
}

bool findPerson(Recordset &people, const ComboBox &name)
{
    return findNamedRow(people, name) || (!name.pickedKey() && people.findFirst(like("NOME", name.text())));
}

// An emptied name is filled again when the user passes through the code, and an emptied code when he passes
// through the name.
void fillEmptied(OrderWindow &window, ComboBox *name, TextBox *code, const QString &table)
{
    window.onLeave(code, [&window, name, code, table] {
        Recordset person(*window.brumela.BDGERAL, table);
        if (isBlank(name->text()) && !window.OSFECHADA() && person.moveTo(code->text().toLongLong()))
            name->setText(person.text("NOME"));
    });
    window.onLeave(name, [&window, name, code, table] {
        Recordset person(*window.brumela.BDGERAL, table);
        if (code->text().isEmpty() && !isBlank(name->text()) && !window.OSFECHADA() &&
            findPerson(person, *name))
            code->setText(person.text("CODIGO"));
    });
}

// Who enters a name means the code beside it too, and the other way round, whatever another desk has stored.
bool writePerson(Recordset &order, const ComboBox &name, const TextBox &code)
{
    if (isBlank(name.text()) || isBlank(code.text()) || !(name.isTouched() || code.isTouched()))
        return false;
    if (!name.isTouched())
        order.set(columnOf(name), name.text());
    if (!code.isTouched())
        order.set(columnOf(code), code.text());
    return true;
}

} // namespace

void listStaff(OrderWindow &window, ComboBox *name, TextBox *code, const QString &table,
               const QString &unknown)
{
    Database &general = *window.brumela.BDGERAL;
    listNames(name, general, table);
    fillEmptied(window, name, code, table);
    window.onChange(name, [&window, &general, name, code, table, unknown] {
        if (isBlank(name->text()))
            return;
        Recordset person(general, table);
        if (!findPerson(person, *name)) {
            if (code->number() != 0) // the code is still somebody else's
                window.holdBackWrite();
            return message(unknown, "ATENÇÃO!");
        }
        code->setText(person.text("CODIGO"));
        name->setText(person.text("NOME"));
    });
}

PeoplePanel::PeoplePanel(OrderWindow &window) : OrderPanel(window)
{
    listNames(Combo2, general, "CLIENTES");
    window.onChange(Combo2, [this] { customerByName(); });
    if (profile.checksCustomers)
        window.onChange(Text4, [this] { customerByCode(); });
    // Fills a missing code, also for a customer who was registered only after his budget.
    window.onLeave(Combo2, [this] {
        Recordset customer(general, "CLIENTES");
        if (Text4->text().isEmpty() && !this->window.OSFECHADA() && findNamed(customer) && !refuses(customer))
            take(customer);
    });

    listStaff(window, Combo1, Text3, profile.staff, profile.staffUnknown);
    window.onChange(Text3, [this] { BUSCAMECANICO(); });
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
}

void PeoplePanel::cleared()
{
    m_shownLevel = 1;
    setCustomer({}, {});
}

void PeoplePanel::shown(Recordset &order)
{
    m_broughtName.clear();
    m_codeDropped = false;
    setLevel(order.value("NIVEL").toInt());
    m_shownLevel = NIVELPRECO;
}

void PeoplePanel::write(Recordset &order)
{
    writePerson(order, *Combo1, *Text3);
    const bool withoutCode = m_codeDropped && isBlank(Text4->text());
    const bool customerEntered = writePerson(order, *Combo2, *Text4) || withoutCode;
    // An unchanged level is not written: it would replace that of a customer whom another desk has put in.
    if (order.isAdding() || order.isNull("NIVEL") || NIVELPRECO != m_shownLevel || customerEntered)
        order.set("NIVEL", NIVELPRECO);
    if (withoutCode)
        order.set("CLIENTE", {});
}

void PeoplePanel::setCustomer(const QString &name, const QString &code)
{
    Combo2->setText(name);
    Text4->setText(code);
    m_broughtName.clear();
    m_codeDropped = !isBlank(name) && code.isEmpty();
    // Empty boxes leave the stored customer in the order.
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
    return findPerson(customer, *Combo2);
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
    if (Text4->text().isEmpty())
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

void PeoplePanel::BUSCAMECANICO()
{
    if (Text3->number() == 0)
        return;
    Recordset person(general, profile.staff);
    if (person.findFirst(equals("CODIGO", Text3->text())))
        return Combo1->setText(person.text("NOME"));
    message(profile.staffUnknown, "ATENÇÃO!");
    window.stayIn(Text3);
}
