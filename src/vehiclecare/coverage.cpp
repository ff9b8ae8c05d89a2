/*
 * Ties a typed number, a customer and a result list to one row of the derived window's table. A
 * typed number leads straight to its row through findNumber(), while a piece of a customer's name
 * fills the list through consult(), and picking there shows the row. Both ways ask mayConsult()
 * first. A derived window has to create its boxes before it calls start(), since the handlers and
 * both overrides work on the pointers kept in m_profile.
 */
#include "vehiclecare/coverage.h"

#include "common/codeandname.h"
#include "common/rules/typedcode.h"
#include "platform/controls/choices.h"
#include "platform/controls/resultlist.h"
#include "platform/controls/textbox.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"

Coverage::Coverage(BRUMELA &brumela, const Handover &given) : Register(brumela, given) {}

void Coverage::start(Frame frame, const Profile &profile)
{
    // Kept before Register::start() runs, because MOSTRACADASTRO() and LIMPACADASTRO() dereference
    // the number box.
    m_profile = profile;
    m_consultFlag = frame.consult;
    const QString noCustomer = "PREENCHIMENTO OBRIGATORIO - CLIENTE";
    frame.required.append({{profile.customerName, noCustomer},
                           {profile.customerCode, noCustomer, profile.customerName},
                           {profile.number, profile.numberMissing}});
    frame.key = "NUMSERIE";
    frame.afterSave = profile.number;
    frame.together.groups.append("DE ATE");
    frame.together.pairs.append("CODCLIENTE NOMCLIENTE");
    Register::start(frame);

    CodeAndName{.code = profile.customerCode,
                .name = profile.customerName,
                .table = "CLIENTES",
                .onUnknownCode = CodeAndName::Passes}
        .start(*this, *brumela.BDGERAL);
    onChange(profile.number, [this] { findNumber(); });
    onClick(profile.consult, [this] { consult(); });
    connect(profile.list, &ResultList::picked, this, [this](Recordset::Key key) {
        guarded([&] { showRow(key); });
        m_profile.customerName->setFocus();
    });
    connect(profile.list, &ResultList::givenUp, this, [this] { m_profile.customerName->setFocus(); });
    followMark(profile.list);
}

void Coverage::MOSTRACADASTRO()
{
    Register::MOSTRACADASTRO();
    // Locked while a row is shown, so that its number can't be changed; LIMPACADASTRO() opens the
    // box again for the next one.
    m_profile.number->setEnabled(!showsRow());
}

void Coverage::LIMPACADASTRO()
{
    Register::LIMPACADASTRO();
    m_profile.number->setEnabled(true);
}

bool Coverage::mayConsult() const
{
    // A window that names no consult flag lets everybody search.
    return m_consultFlag.isEmpty() || brumela.allows(m_consultFlag);
}

void Coverage::findNumber()
{
    const QString typed = m_profile.number->text();
    if (isBlank(typed) || !mayConsult())
        return;
    // A number that isn't found leaves the boxes as they are, so the user can go on and enter a
    // new row under it.
    if (!findCodeOrPattern(rows(), "NUMSERIE", typed)) {
        if (!m_profile.numberNotFound.isEmpty())
            message(m_profile.numberNotFound, "ATENÇÃO!");
        return;
    }
    MOSTRACADASTRO();
    holdBackWrite(m_profile.customerName); // the number's own box is locked then
}

void Coverage::consult()
{
    if (!mayConsult())
        return;
    if (!isFilled(m_profile.customerName,
                  "DIGITE UM PEDAÇO DO NOME DO CLIENTE OU O ENCONTRE NA LISTA PRIMEIRO!", "ATENÇÃO"))
        return;
    const QString piece = m_profile.customerName->text();
    // With the plus the database looks through the index of the names, not through the whole table.
    Query found = select(rows().database(), "rowid, NUMSERIE", rows().table().name,
                         like("NOMCLIENTE", contains(piece)), "ORDER BY +rowid");
    // False means that nothing was found: the list then gives way to the message below, and the
    // row on the screen is let go.
    if (m_profile.list->showRows(found, m_profile.area)) {
        m_profile.list->selectionModel()->clear(); // no listed row is in the boxes yet
        if (showsRow()) {
            // It keeps its customer, whoever was searched for.
            m_profile.customerCode->takeBack();
            m_profile.customerName->takeBack();
        }
        return;
    }
    message(m_profile.noneOfCustomer, "ATENÇÃO!");
    setShown(0); // the name box holds a search text now, which must not be saved over the customer
    m_profile.customerName->setFocus();
}
