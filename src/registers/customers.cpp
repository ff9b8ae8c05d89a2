/*
 * Keeps the customers in the table CLIENTES and helps with their addresses. Leaving the postal
 * code box runs completeAddress(), which fills in state, street, city and district, lets the
 * billing address follow and looks up the city's IBGE code. The boxes tell typed text from text
 * that the program brought, and this decides what may be overwritten. m_address and m_place hold
 * the address as last seen. Whatever shows or clears a customer must renew them through
 * rememberAddress(), or the next comparison would use another customer's address.
 */
#include "registers/customers.h"

#include "common/modes.h"
#include "common/rules/cities.h"
#include "common/rules/taxnumber.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"
#include "registers/maillink.h"
#include "vehiclecare/duelist.h"

#include <utility>

Form4::Form4(BRUMELA &brumela, const Handover &given) : Register(brumela, given)
{
    setupUi(this);
    Combo1->setEntries({"Conveniadas", "Revendas", "Final", "Taxista", "Frota", "Mecânicos", "Agência",
                        "Contrato", "Estado"});
    Combo2->setEntries({"Jurídica", "Física"});
    Combo3->setEntries(states());
    Combo4->setEntries(states());
    start({.table = "CLIENTES",
           .added = "Cliente Cadastrado com Código: ",
           .required = {{Frame1, "PREENCHIMENTO OBRIGATORIO - TIPO DE CONTRIBUINTE", Option3},
                        {Text2, "PREENCHIMENTO OBRIGATORIO - NOME"},
                        {Text20, "PREENCHIMENTO OBRIGATORIO - NÚMERO"},
                        {Text21, "PREENCHIMENTO OBRIGATORIO - CÓDIGO IBGE", Combo5},
                        {Text4, "PREENCHIMENTO OBRIGATORIO - ENDEREÇO"},
                        {Text4, " PARA EMISSÃO DE NF PREENCHIMENTO OBRIGATORIO - ENDEREÇO", Text4,
                         "PREENCHIMENTO PROVISÓRIO"},
                        {Text5, "PREENCHIMENTO OBRIGATORIO - CIDADE"},
                        {Combo3, "PREENCHIMENTO OBRIGATORIO - UF"},
                        {Combo1, "PREENCHIMENTO OBRIGATORIO - TIPO"},
                        {Combo2, "PREENCHIMENTO OBRIGATORIO - PESSOA"},
                        {Text7, "PREENCHIMENTO OBRIGATORIO - CEP"},
                        {Text8, "PREENCHIMENTO OBRIGATORIO - TELEFONE"},
                        {Text17, "PREENCHIMENTO OBRIGATORIO - CPF/CGC"}},
           .first = Text1,
           .afterSave = Text2,
           .include = "ICC",
           .alter = "ACC",
           .remove = "ECC",
           .together = {.groups = {"CEP ENDERECO NUMERO BAIRRO CIDADE UF CODIBGE",
                                   "CEPCOB ENDCOB BAICOB CIDCOB UFCOB", "PESSOA CPF IE"},
                        .pairs = {"CIDADE UF CODIBGE"}},
           .name = Text2,
           .number = Text17,
           .address = {Text4, Text8}});
    onSearch(Command3D15, {.code = Text1,
                           .codeNotFound = "CLIENTE NAO ENCONTRADO",
                           .text = Text2,
                           .textNotFound = "CLIENTE NÃO ENCONTRADO",
                           .list = List1,
                           .area = ListArea,
                           .flag = "CCC"});
    onSearch(Command3D3, {.text = Text6,
                          .textColumn = "CONTATO",
                          .textNotFound = "CLIENTE NÃO ENCONTRADO",
                          .nothingTyped = "DIGITE ALGUNS PEDAÇOS DO NOME CONTATO",
                          .list = List2,
                          .area = ListArea,
                          .flag = "CCC",
                          .showsLast = false});

    onLeave(Text7, [this] { completeAddress(); });
    // The street has to stay first, since billToOwnAddress() takes the first line for it.
    m_address = {{Text4, Text15}, {Text9, Text14}, {Text8, Text16}, {Text5, Text19}, {Combo3, Combo4}};
    for (const Line &line : m_address)
        onLeave(dynamic_cast<QWidget *>(line.own), [this, own = line.own, billing = line.billing] {
            // An empty billing box takes the own text as brought, not as typed, so it can still
            // follow later changes.
            if (isBlank(billing->fieldText()) && !isBlank(own->fieldText()))
                billing->bring(own->fieldText());
            billToOwnAddress();
        });
    for (QWidget *box : std::initializer_list<QWidget *>{Text5, Combo3})
        onLeave(box, [this] { findCity(); });
    // However the state came into its box, the list offers its cities.
    connect(Combo3, &QComboBox::currentTextChanged, this, [this] { guarded([this] { CARRIER(); }); });
    needsFirst(Combo5, Combo3, "DEFINA O UF ANTES!");
    onLeave(Combo5, [this] { findPickedCity(); });
    onClick(Check3D3, [this] { fillWalkInCustomer(); });

    onLeave(Combo2, [this] { labelIdentityBox(); });
    onLeave(Text17, [this] { checkTaxNumber(); });
    linkToMail(*this, Text13, Text2);

    onClick(Command3D1, [this] { printPayments(); });
    onClick(Command3D12, [this] { printServices(); });
    onClick(Command3D14, [this] { printCustomers(); });
    onClick(Command3D2, [this] { printMaintenance(); });

    ABRECEP();
    if (given.MODO == Mode::newCustomerForOrder || given.MODO == Mode::customerOfOrder)
        Command3D11->setCaption("Retornar");
    // This comes after m_address is filled, because showing the customer runs rememberAddress().
    if (given.MODO == Mode::customerOfOrder)
        showGivenCustomer();
}

void Form4::showGivenCustomer()
{
    if (rows().moveTo(given.CODSEL.toLongLong()))
        MOSTRACADASTRO();
    else
        message("CLIENTE EXCLUÍDO!", "ATENÇÃO");
}

void Form4::MOSTRACADASTRO()
{
    Register::MOSTRACADASTRO();
    labelIdentityBox();
    // The shown address becomes the base of comparison; otherwise leaving a box would look like a
    // move from the previous customer's address.
    rememberAddress();
}

void Form4::LIMPACADASTRO()
{
    Register::LIMPACADASTRO();
    rememberAddress();
}

// A new customer may live in the same city, but has neither the price level nor the block of the shown one.
void Form4::beginNew()
{
    Register::beginNew();
    clearUntouched({NIVEL, Check3D1, Check3D2, Text3, Text6, MaskEdBox6, Text10, Text11, Text12, Text13});
}

void Form4::GRAVACADASTRO()
{
    Register::GRAVACADASTRO();
    // The default follows the base class's own work, so nothing written there can replace the 1.
    if (NIVEL->fieldText().isEmpty())
        rows().set("NIVEL", 1);
}

void Form4::stored(bool change)
{
    // Only a new customer is handed back. The values come from the row and not from the boxes, so
    // the level is the default 1 when its box was empty.
    if (!change)
        handBack({.CODSEL = rows().text("CODIGO"),
                  .NOMESEL = rows().text("NOME"),
                  .NIVELCLI = rows().value("NIVEL").toInt()});
}

void Form4::ABRECEP()
{
    try {
        // The database belongs to `brumela`, so a later window finds it open. If opening fails,
        // the pointer stays null and completeAddress() skips the search.
        if (!brumela.BDCEP)
            brumela.BDCEP = std::make_unique<Database>(brumela.folder + "/CEPVELMO.MDB");
        checkStateTables(*brumela.BDCEP);
    } catch (const Error &) {
        message("SEU BANCO DE CEPs ESTÁ COM PROBLEMAS OU NÃO ESTÁ NO DIRETÓRIO DO PROGRAMA.", "ATENÇÃO");
    }
}

void Form4::completeAddress()
{
    if (!Text7->isChanged() && !isBlank(Text4->text()))
        return; // passing through a stored address must neither change it nor complain
    const QString code = digitsOf(Text7->text());
    const QString state = stateOfPostalCode(code);
    // A state known from the code replaces even a typed one. An unknown state empties the box only
    // if its text had been brought.
    if (!state.isEmpty() || Combo3->isBrought())
        Combo3->bring(state);
    try {
        if (brumela.BDCEP) {
            const auto found = findPostalCode(*brumela.BDCEP, code);
            // A code that is not found passes an empty address, which clears what an earlier code
            // had brought.
            fillStreet(found.value_or(PostalAddress()));
            if (!found && !state.isEmpty())
                message("CEP NÃO ENCONTRADO", "ATENÇÃO");
        }
        Text7->settle();
    } catch (const Error &) {
        // The address is typed by hand, as without the database, or found when the box is next left.
    }
    billToOwnAddress();
    findCity();
}

// A postal code fills an address that has no street yet, and a corrected one replaces what the first one had
// filled in. What the user has typed stays.
void Form4::fillStreet(const PostalAddress &found)
{
    // Taken before the loop, whose first turn may already write to the street box.
    const bool isOpen = isBlank(Text4->text()) || Text4->isBrought();
    for (const auto &[box, text] :
         {std::pair(Text4, found.street), {Text5, found.city}, {Text9, found.district}}) {
        const bool yields = isBlank(box->text()) || (!box->isTyped() && !text.isEmpty());
        // A brought box takes the new text even when that is blank, so nothing of a mistyped code
        // remains. Other boxes take it only while the street is open, and keep their text if it
        // was typed or the new one is blank. With a brought street and a typed city, a corrected
        // code changes the street and leaves the city.
        if (box->isBrought() || (isOpen && yields))
            box->bring(text);
    }
}

// The bill goes to the customer's own address unless another one is given. Another street stays in its city
// when the customer moves.
void Form4::billToOwnAddress()
{
    // Taken before the loop, whose first turn overwrites the earlier street. If both streets are
    // "RUA A", a move to "RUA B" takes the billing street along. If the bill goes to "RUA C", its
    // city stays when the customer's changes, unless that city was only brought.
    const bool toOtherStreet = !isBlank(Text15->text()) && Text15->text() != m_address.first().before;
    for (Line &line : m_address) {
        const QString before = std::exchange(line.before, line.own->fieldText());
        // The telephone is judged by itself, as another street for the bill does not mean another
        // number.
        const bool isOwn = !isBlank(before) && (!toOtherStreet || line.own == Text8);
        const bool follows = isOwn || line.billing->isBrought(); // else none was given yet
        if (before != line.before && follows && line.billing->fieldText() == before &&
            !line.billing->isTyped())
            line.billing->bring(line.before);
    }
}

void Form4::CARRIER()
{
    Combo5->setEntries(citiesOf(*brumela.BDFISCAL, Combo3->text()));
}

QString Form4::place() const
{
    return Text5->text() + '/' + Combo3->text();
}

void Form4::rememberAddress()
{
    m_place = place();
    for (Line &line : m_address)
        line.before = line.own->fieldText();
}

// Invoices carry the city's code, so an empty code is better than that of another city.
void Form4::findCity()
{
    const QString code = ibgeCode(*brumela.BDFISCAL, Text5->text(), Combo3->text());
    const bool moved = std::exchange(m_place, place()) != place();
    // When no code is found, the present one stays as long as the place is the same; after a move
    // it is emptied.
    if (code.isEmpty() && !moved)
        return;
    Text21->setText(code);
    Combo5->setText({});
}

void Form4::findPickedCity()
{
    // The pick sets the code alone and leaves Text5 and m_place as they are. A city whose spelling
    // yields no code thus keeps the picked one when its box is left again unchanged.
    if (!isBlank(Combo5->text()))
        Text21->setText(ibgeCode(*brumela.BDFISCAL, Combo5->text(), Combo3->text()));
}

// Fills the required boxes with stand-ins, for a customer of whom only the name matters.
void Form4::fillWalkInCustomer()
{
    // A customer already stored keeps his data; this is for a new one alone.
    if (showsRow())
        return;
    for (TextBox *box : {Text4, Text9, Text7, Text15, Text14, Text20, Text18, Text17, Text3})
        box->setText("0");
    for (TextBox *city : {Text5, Text19})
        city->setText(brumela.CIDADEREG);
    for (ComboBox *state : {Combo3, Combo4})
        state->setText(brumela.UFREG);
    Text21->setText(brumela.IBGEREG);
    Combo1->setText("Final");
    Combo2->setText("Física");
    NIVEL->setFieldText("1");
    Frame1->setFieldText("3");
    // Makes the filled-in place the known one, so that leaving the city box later is not taken for
    // a move, which could empty the code.
    rememberAddress();
    if (isBlank(brumela.IBGEREG))
        findCity(); // the workshop's record may still lack the code
}

void Form4::labelIdentityBox()
{
    // Any other text, also an empty one, leaves the label as it was.
    if (Combo2->text() == "Jurídica")
        Label3->setText("I.E.:");
    else if (Combo2->text() == "Física")
        Label3->setText("R.G.:");
}

void Form4::checkTaxNumber()
{
    if (isBlank(Text17->text()))
        return;
    const QString number = taxNumberOf(Text17->text());
    const QString fault = taxNumberFault(number);
    if (fault.isEmpty()) {
        // Asked before setText(), which could make the box count as touched. takeAsShown() then
        // makes the tidied number the shown one, so that merely passing through a stored number is
        // no change.
        const bool isStored = !Text17->isTouched();
        Text17->setText(number);
        if (isStored)
            Text17->takeAsShown();
        return;
    }
    message(fault, "ATENÇÃO");
    stayIn(Text17);
}

bool Form4::mayPrintCustomer() const
{
    if (!brumela.allows("PCC"))
        return false;
    if (isBlank(Text1->text()))
        message("SELECIONE PRIMEIRO UM CLIENTE!", "ATENÇÃO");
    return !isBlank(Text1->text());
}

void Form4::printPayments()
{
    if (!mayPrintCustomer())
        return;
    ReportControl print = brumela.report("FICHACLI.RPT");
    print.setFormula("TITULO", "SITUAÇÃO DE PAGAMENTOS DO CLIENTE");
    print.setSelection(equals("CTASPAGAR.CREDOR", Text1->text().toLongLong()) &&
                       equals("CTASPAGAR.TIPO", "C"));
    print.print();
}

void Form4::printServices()
{
    if (!mayPrintCustomer())
        return;
    ReportControl print = brumela.report("RELTOSC.RPT");
    print.setSelection(equals("OS.CLIENTE", Text1->text().toLongLong()));
    print.print();
}

void Form4::printCustomers()
{
    if (brumela.allows("PCC") && brumela.allowsReports())
        brumela.report("RELCLI.RPT").print();
}

void Form4::printMaintenance()
{
    const QString customer = Text2->text();
    // The printout finds its rows by name and not by code, so a blank name stops it too.
    if (!mayPrintCustomer() || isBlank(customer))
        return;
    // Has to run before the report, which selects this customer's rows from TMPETI.
    listMaintenanceDue(*brumela.BDGERAL, QDate::currentDate(), QDate(2090, 12, 31), customer);
    ReportControl print = brumela.report("RELMP1.RPT");
    print.setFormula("TITULO", "MANUTENÇÕES PREVENTIVAS");
    print.setFormula("CRIENTE", customer);
    print.setSelection(equals("TMPETI.CONTATO", customer));
    print.print();
}
