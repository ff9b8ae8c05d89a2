#include "registers/services.h"

#include "common/rules/typedcode.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"

#include <utility>

Form3::Form3(BRUMELA &brumela, const Handover &given)
    : Register(brumela, given), m_codes(*brumela.BDFISCAL, "NCM")
{
    setupUi(this);
    start({.table = "SERVIÇOS",
           .added = "Serviço Cadastrado com Código: ",
           .required = {{Text1, "PREENCHIMENTO OBRIGATORIO - CÓDIGO"},
                        {Text4, "PREENCHIMENTO OBRIGATORIO - NCS"},
                        {Text13, "PREENCHIMENTO OBRIGATORIO - NOME DO SERVIÇO"}},
           .first = Text1,
           .afterSave = Text13,
           .include = "ICS",
           .alter = "ACS",
           .together = {.pairs = {"NCS DESCNCS"}},
           .name = Text13,
           .number = Text1});
    onSearch(Command3D15, {.text = Text13,
                           .textNotFound = "SERVIÇO NÃO ENCONTRADO",
                           .nothingTyped = "INFORME O CÓDIGO OU PEDAÇOS DO NOME",
                           .findsBlanks = false,
                           .list = List1,
                           .area = Frame3D2,
                           .flag = "CCS",
                           .showsLast = false});
    onClick(Command3D1, [this] { printList(); });
    onChange(Text1, [this] { findService(); });
    onLeave(Text4, [this] { findDescription(); });
    onLeave(Combo2, [this] { findCode(); });
    CARRIER();
}

void Form3::CARRIER()
{
    Combo2->setEntries(brumela.BDFISCAL->texts(
        "SELECT DESCRICAO_NCM FROM NCM WHERE TABELA <> 0 AND DESCRICAO_NCM IS NOT NULL ORDER BY IDLINHA"));
}

void Form3::LIMPACADASTRO()
{
    Register::LIMPACADASTRO();
    m_piece.clear();
}

void Form3::GRAVACADASTRO()
{
    MaskEdBox1->setDate(QDate::currentDate());
    Register::GRAVACADASTRO();
}

bool Form3::mayDelete()
{
    return brumela.allows("ECS") && brumela.allowsChanges();
}

// Who types 12, which shows service 120, and then another name means a new service 12, or he corrects 120.
void Form3::save()
{
    if (!m_piece.isEmpty() && !Text1->isTouched() && isNamedAnew() && isMeantAsNew())
        Text1->setText(std::exchange(m_piece, {}));
    Register::save();
}

bool Form3::isNamedAnew() const
{
    return !isBlank(Text13->text()) && (!showsRow() || Text13->isCorrected());
}

// A typed code, or a piece of one, shows its service.
void Form3::findService()
{
    const QString typed = Text1->text();
    if (isBlank(typed))
        return;
    const bool whole = rows().findFirst(equals("CODIGO", typed));
    if (!whole && !rows().findFirst(like("CODIGO", contains(typed)))) {
        message("SERVIÇO NÃO ENCONTRADO", "ATENÇÃO!");
        foundNothing();
        return Text13->setFocus();
    }
    // A user who types the code of a new service last must not lose what he has typed in the other boxes. A
    // name that was only searched for is no such thing.
    if (isNamedAnew() && !(whole && (showsRow() || !isCorrected(this, {Text1}))))
        return;
    MOSTRACADASTRO();
    if (!whole)
        m_piece = typed;
}

// Many NBS codes share one description, and one code may have several.
bool Form3::codeHasDescription()
{
    return m_codes.findFirst(equals("CODIGO_NCM", Text4->text()) && equals("DESCRICAO_NCM", Combo2->text()));
}

void Form3::findDescription()
{
    const QString typed = Text4->text();
    if (isBlank(typed) || codeHasDescription())
        return;
    if (findCodeOrPiece(m_codes, "CODIGO_NCM", typed))
        return Combo2->setText(m_codes.text("DESCRICAO_NCM"));
    message("NCS NÃO ENCONTRADO", "ATENÇÃO!");
    stayIn(Text4);
}

void Form3::findCode()
{
    if (codeHasDescription())
        return;
    // A piece of a code chooses among the codes of one description.
    const Condition described = equals("DESCRICAO_NCM", Combo2->text());
    if (m_codes.findFirst(described && like("CODIGO_NCM", contains(Text4->text()))) ||
        m_codes.findFirst(described))
        return Text4->setText(m_codes.text("CODIGO_NCM"));
    message("NCS NÃO ENCONTRADO", "ATENÇÃO!");
}

void Form3::printList()
{
    if (brumela.allows("PCS") && brumela.allowsReports())
        brumela.report("RELSER.RPT").print();
}
