/*
 * Edits the single REGISTRO row that the window holds in `m_row` for its whole life. The state
 * decides which cities are offered, and city and state together give the city's code in Text11.
 * Saving checks first whether somebody else has changed the row meanwhile, and merges if so.
 */
#include "login/workshop.h"

#include "common/rules/cities.h"
#include "platform/controls/sharedrow.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"

Form42::Form42(BRUMELA &brumela, const Handover &given)
    : Window(brumela, given), m_row(*brumela.BDGERAL, "REGISTRO")
{
    setupUi(this);
    ready();
    Combo3->setEntries(states());
    showFields(this, m_row);
    // The city list depends on the state in Combo3, so it is filled after the fields are shown.
    CARRIER();
    if (brumela.NIVELACESSO == "MAGICA")
        for (QWidget *control :
             std::initializer_list<QWidget *>{Text2, Text9, Text12, Text1, Text5, Text3, Text4, Combo3, Text8,
                                              Text6, Text7, Text10, Option1, Option2, Text14})
            control->setEnabled(false);

    onLeave(Combo3, [this] { CARRIER(); });
    for (QWidget *place : std::initializer_list<QWidget *>{Text4, Combo3})
        onChange(place, [this] { findCity(); });
    needsFirst(Combo2, Combo3, "DEFINA O UF ANTES!");
    onLeave(Combo2, [this] {
        // The parameter `brumela` hides the member of that name here, and only `this` is captured,
        // hence `this->`. An unknown city leaves the code as it is, unlike in findCity().
        const QString code = ibgeCode(*this->brumela.BDFISCAL, Combo2->text(), Combo3->text());
        if (!code.isEmpty())
            Text11->setText(code);
    });
    onClick(SSCommand1, [this] { fillSignature(); });
    onClick(Command3D2, [this] { save(); });
    onClick(Command3D5, [this] { close(); });
}

void Form42::CARRIER()
{
    Combo2->setEntries(citiesOf(*brumela.BDFISCAL, Combo3->text()));
}

// Invoices carry the city's code, so none is better than that of another city.
void Form42::findCity()
{
    if (isBlank(Text4->text()))
        return;
    Text11->bring(ibgeCode(*brumela.BDFISCAL, Text4->text(), Combo3->text()));
    Combo2->setText({});
}

void Form42::fillSignature()
{
    // The number goes between the two settings: with 123 in Text9 the result is the first setting,
    // 123, then the second. An empty number leaves Text14 alone.
    const QString number = Text9->text().trimmed();
    if (!number.isEmpty())
        Text14->setText(brumela.settings.value("fiscal/cnpj_software_house") + number +
                        brumela.settings.value("fiscal/assinatura_sat"));
}

void Form42::save()
{
    // It stands outside the try block because the handler below still needs it for the merge.
    const SharedRow shared(this, {.groups = {"CEP ENDERECO NUMERO BAIRRO CIDADE UF CODIBGE", "CNPJ IE ASSAC"},
                                  .pairs = {"CIDADE UF CODIBGE"}});
    try {
        Transaction transaction(m_row.database());
        m_row.edit();
        shared.check(m_row);
        writeFields(this, m_row);
        m_row.update();
        transaction.commit();
    } catch (const Overtaken &) {
        // The transaction is already destroyed when a handler runs, but `m_row` is a member and
        // would stay in edit mode without this.
        m_row.cancelUpdate();
        return shared.merge([this] { showFields(this, m_row); }, [this] { CARRIER(); });
    } catch (const Error &error) {
        m_row.cancelUpdate();
        return showRefusedWrite(error);
    }
    // The screen says what is stored now, so that the next save writes only what is changed after this one.
    showFields(this, m_row);
    message("REGISTRO GRAVADO!", "ATENÇÃO");
}
