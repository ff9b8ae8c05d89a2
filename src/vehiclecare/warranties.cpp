#include "vehiclecare/warranties.h"

#include "common/namelist.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"

Form18::Form18(BRUMELA &brumela, const Handover &given)
    : Coverage(brumela, given), m_parts(*brumela.BDGERAL, "PECAS")
{
    setupUi(this);
    start({.table = "GARANTIAS",
           .added = "Garantia Cadastrada com Código: ",
           .required = {{Combo1, "PREENCHIMENTO OBRIGATORIO - NOME"}},
           .first = Combo1,
           .consult = "CCR",
           .include = "ICR",
           .alter = "ACR",
           .remove = "ECR",
           .together = {.groups = {"CODPECA NOMPECA MODPECA DESPECA"}, .pairs = {"CODPECA NOMPECA"}}},
          {.number = Text12,
           .customerCode = Text1,
           .customerName = Combo2,
           .consult = Command3D15,
           .list = List1,
           .area = notes,
           .numberMissing = "PREENCHIMENTO OBRIGATORIO - Nº.SERIE",
           .numberNotFound = "GARANTIA NAO ENCONTRADA",
           .noneOfCustomer = "GARANTIAS NÃO ENCONTRADO"});
    Combo1->setSource(*brumela.BDGERAL, "PECAS", "NOME");
    onName(*this, Combo1, [this] { findPart(); });
    onClick(Command3D2, [this] { printCertificate(); });
    onClick(Command3D14, [this] { printAll(); });
    onClick(Command3D1, [this] { printOfCustomer(); });
}

// NUMSERIE is no unique key, since older files may hold a row for each closing of an order. So a new number
// is checked here.
void Form18::GRAVACADASTRO()
{
    if (rows().isAdding() &&
        select(rows().database(), "1", "GARANTIAS", equals("NUMSERIE", Text12->text())).next())
        throw Refusal("Já existe garantia com este número de série", "Atenção");
    Coverage::GRAVACADASTRO();
}

void Form18::findPart()
{
    if (!findNamedRow(m_parts, *Combo1)) {
        if (!isBlank(Text11->text()) && !Text11->isChanged()) // the code of another part
            holdBackWrite();
        return;
    }
    Recordset before(*brumela.BDGERAL, "PECAS");
    const bool hadPart = before.findFirst(equals("CODIGO", Text11->text()));
    Text11->setText(m_parts.text("CODIGO"));
    // Where the part says nothing, a box loses only what the part before had brought.
    const std::pair<TextBox *, QString> details[] = {{Text10, "MODELO"}, {Text7, "DESCR"}};
    for (const auto &[box, column] : details)
        if (!m_parts.isNull(column) || (hadPart && box->text() == before.text(column)))
            box->setText(m_parts.text(column));
}

void Form18::printCertificate()
{
    if (isBlank(Text12->text()) || !brumela.allowsPapers())
        return;
    ReportControl report = brumela.report("EMIGAR.RPT");
    report.setWindowPosition(10);
    report.setWindowTitle("EMISSÃO DE TERMO DE GARANTIA");
    report.setSelection(equals("GARANTIAS.NUMSERIE", Text12->text()));
    report.print();
}

void Form18::printAll()
{
    if (brumela.allows("CCR"))
        brumela.report("RELTGAR.RPT").print();
}

void Form18::printOfCustomer()
{
    if (!brumela.allows("CCR") || isBlank(Text1->text()))
        return;
    ReportControl report = brumela.report("RELHGAR.RPT");
    report.setSelection(equals("GARANTIAS.CODCLIENTE", Text1->text()));
    report.print();
}
