/*
 * Registers warranties for parts and prints them. Coverage handles the number, the customer and
 * the searches; this window adds the part, whose details bringDetails() fetches when its code or
 * name changes, and the three reports. m_part links the steps: it is set on entering a part box
 * and compared once the part has been looked up.
 */
#include "vehiclecare/warranties.h"

#include "common/codeandname.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"

#include <utility>

namespace
{

const QString numberMissing = "PREENCHIMENTO OBRIGATORIO - Nº.SERIE";

} // namespace

Form18::Form18(BRUMELA &brumela, const Handover &given) : Coverage(brumela, given)
{
    // Has to come first, since it creates the boxes whose pointers go into the frame and the
    // profile.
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
           .numberMissing = numberMissing,
           .numberNotFound = "GARANTIA NAO ENCONTRADA",
           .noneOfCustomer = "GARANTIAS NÃO ENCONTRADO"});
    // Remembers which part the boxes hold before the user changes them, so that bringDetails() can
    // tell a new part from the old one. A row just shown may have brought in another part.
    for (QWidget *box : std::initializer_list<QWidget *>{Text11, Combo1})
        onEnter(box, [this] {
            Recordset part(rows().database(), "PECAS");
            m_part = part.findFirst(equals("CODIGO", Text11->text())) ? part.key() : 0;
        });
    CodeAndName{.code = Text11,
                .name = Combo1,
                .table = "PECAS",
                .onUnknownCode = CodeAndName::Passes,
                .then = [this](Recordset *part) { bringDetails(part); }}
        .start(*this, *brumela.BDGERAL);
    onClick(Command3D2, [this] { printCertificate(); });
    onClick(Command3D14, [this] { printAll(); });
    onClick(Command3D1, [this] { printOfCustomer(); });
}

// NUMSERIE is no unique key, since older files may hold a row for each closing of an order. So a new number
// is checked here.
void Form18::GRAVACADASTRO()
{
    // Only an added row is checked; a changed one would find itself. The refusal is thrown before
    // anything is stored.
    if (rows().isAdding() &&
        select(rows().database(), "1", "GARANTIAS", equals("NUMSERIE", Text12->text())).next())
        throw Refusal("Já existe garantia com este número de série", "Atenção");
    Coverage::GRAVACADASTRO();
}

// The details belong to the part. What the user types for a part stays where the register says nothing.
void Form18::bringDetails(Recordset *part)
{
    // If the same part is named again, its key equals the former one and the details stay, even
    // those typed over. Two unregistered parts in a row both count as 0 and are treated alike.
    const Recordset::Key before = std::exchange(m_part, part ? part->key() : 0);
    if (m_part == before)
        return; // the same part, or another wording for one that no register has
    // Reached only when a registered part gives way to an unknown one; leaving the box again with
    // the unknown part returns above.
    if (!part)
        holdBackWrite();
    const std::pair<TextBox *, QString> details[] = {{Text10, "MODELO"}, {Text7, "DESCR"}};
    for (const auto &[box, column] : details) {
        const QString text = part ? part->text(column) : QString();
        // An empty text is brought too, which clears what came from the former part; only typed
        // text is spared.
        if (!text.isEmpty() || !box->isTyped())
            box->bring(text);
    }
}

void Form18::printCertificate()
{
    // The tests run from left to right and the first that fails ends the printing, so a blank
    // number is reported before acceptsPaper() is asked.
    if (!brumela.allowsPapers() || !isFilled(Text12, numberMissing) ||
        !acceptsPaper(isCorrected(this, {Text12})))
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
    if (!brumela.allows("CCR") || !isFilled(Text1, "PREENCHIMENTO OBRIGATORIO - CLIENTE"))
        return;
    ReportControl report = brumela.report("RELHGAR.RPT");
    // Selects by the code, not the name, so customers who share a name stay apart.
    report.setSelection(equals("GARANTIAS.CODCLIENTE", Text1->text()));
    report.print();
}
