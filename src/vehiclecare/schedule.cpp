#include "vehiclecare/schedule.h"

#include "common/namelist.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"

#include <utility>

Form34::Form34(BRUMELA &brumela, const Handover &given)
    : Register(brumela, given), m_customers(*brumela.BDGERAL, "CLIENTES")
{
    setupUi(this);
    QWidget::move(2, 27);
    start({.table = "AGENDA",
           .database = brumela.BDAGENDA.get(),
           .required = {{MaskEdBox38, "É NECESSÁRIA A DATA DO AGENDAMENTO"},
                        {MaskEdBox1, "É NECESSÁRIA A DATA DO INÍCIO DO SERVIÇO"},
                        {MaskEdBox2, "É NECESSÁRIA A DATA DO PROVÁVEL TÉRMINO DO SERVIÇO"},
                        {Combo2, "É NECESSÁRIA O NOME DO CLIENTE"},
                        {Text16, "É NECESSÁRIO O MODELO DO VEÍCULO DO CLIENTE"},
                        {Text14, "É NECESSÁRIA A PLACA DO VEÍCULO DO CLIENTE"}},
           .requiredTitle = "ATENÇÃO",
           .first = Calendar1,
           .together = {.groups = {"CLIENTE TELEFONE", "VEICULO PLACA", "DTINICIO DTTERPROV"}},
           .name = Combo2,
           .number = Text14});

    MSFlexGrid1->setHeadings({{"Código", 70, Qt::AlignRight}, {"Veículo", 250}, {"Término", 95}});
    connect(MSFlexGrid1, &Grid::picked, this,
            [this](int row, int column) { guarded([&] { loadJob(row, column); }); });
    followMark(MSFlexGrid1);
    const auto pickDay = [this] {
        Text1->setText(dateText(Calendar1->selectedDate()));
        guarded([this] { CATASERVICO(); });
    };
    // The arrow keys change the day; a click or Enter also picks the one that is marked already.
    connect(Calendar1, &QCalendarWidget::selectionChanged, this, pickDay);
    connect(Calendar1, &QCalendarWidget::clicked, this, pickDay);
    connect(Calendar1, &QCalendarWidget::activated, this, pickDay);

    onEnter(MaskEdBox38, [this] { MaskEdBox38->proposeToday(); });
    Combo2->setSource(*brumela.BDGERAL, "CLIENTES", "NOME");
    onEnter(Combo2, [this] {
        if (!showsRow())
            MaskEdBox38->proposeToday();
        m_customer = findNamedRow(m_customers, *Combo2) ? m_customers.key() : 0;
    });
    onName(*this, Combo2, [this] { findTelephone(); });
    onLeave(Combo2, [this] {
        if (isBlank(Text17->text()))
            findTelephone();
    });
}

void Form34::LIMPAR()
{
    const QString day = Text1->text();
    Register::LIMPACADASTRO();
    Text1->setText(day);
    if (!isFollowingMark())
        MSFlexGrid1->clearSelection();
}

void Form34::CATASERVICO()
{
    MSFlexGrid1->clearRows();
    const Condition open = isNull("DTTERMINO") && Condition::on("DTTERPROV", ">= ?", {Text1->text()});
    Query jobs = select(rows().database(), "CODIGO, VEICULO, strftime('%d/%m/%Y', DTTERPROV)", "AGENDA", open,
                        "ORDER BY +CODIGO"); // the plus lets the index of the open jobs serve
    while (jobs.next())
        if (!jobs.isNull(2)) // Null when the probable end is no date
            MSFlexGrid1->addRow({jobs.text(0), jobs.text(1), jobs.text(2)}, jobs.whole(0));
}

// A deleted job stays in the list until a day is picked. It must not leave another one on the screen, which
// would be taken for it.
void Form34::showRow(Recordset::Key key)
{
    const bool isThere = rows().moveTo(key);
    if (!isThere && showsRow())
        LIMPAR();
    if (isThere || !m_deletedHere.contains(key))
        Register::showRow(key);
}

void Form34::loadJob(int row, int column)
{
    if (isBlank(MSFlexGrid1->text(row, column)))
        return;
    showRow(MSFlexGrid1->key(row));
    if (showsRow())
        MSFlexGrid1->selectRow(row);
    else
        MSFlexGrid1->clearSelection();
}

// The list of a day shows the jobs that end then or later.
bool Form34::VALIDACADASTRO()
{
    if (!Register::VALIDACADASTRO())
        return false;
    if (MaskEdBox2->date() >= MaskEdBox1->date() || !(MaskEdBox1->isTouched() || MaskEdBox2->isTouched()))
        return true;
    message("A DATA FINAL É ANTERIOR À INICIAL!", "ATENÇÃO");
    MaskEdBox2->setFocus();
    return false;
}

// The next job isn't done yet.
void Form34::beginNew()
{
    Register::beginNew();
    clearUntouched({MaskEdBox3});
}

// A new job is entered today, whatever day was proposed, or was that of the job which it was typed over.
void Form34::GRAVACADASTRO()
{
    if (rows().isAdding())
        MaskEdBox38->keepToday();
    Register::GRAVACADASTRO();
}

// The telephone belongs to the customer. What the user types for one stays where the register says nothing.
void Form34::findTelephone()
{
    const bool registered = findNamedRow(m_customers, *Combo2);
    const Recordset::Key before = std::exchange(m_customer, registered ? m_customers.key() : 0);
    if (m_customer == before && !isBlank(Text17->text()))
        return; // the same customer, or another wording for one who isn't registered
    const QString telephone = registered ? m_customers.text("TELEFONE") : QString();
    if (!telephone.isEmpty() || !Text17->isTyped())
        Text17->bring(telephone);
}

void Form34::stored(bool change)
{
    message(change ? QString("AGENDAMENTO ATUALIZADO COM SUCESSO!")
                   : QString("AGENDAMENTO GRAVADO COM SUCESSO!"),
            "ATENÇÃO");
}
