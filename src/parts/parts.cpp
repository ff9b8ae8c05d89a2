/*
 * Runs the register of parts on top of Register, adding prices, similar parts, labels, name search
 * and attachments. The look-ups by code, supplier code and similar part go through showPart to
 * MOSTRAPECA, which fills the screen and notes the code as stored in m_storedCode. That code, not
 * the one in the box, later decides whether a save changes the code, whether it is handed back and
 * whose attachments open.
 */
#include "parts/parts.h"

#include "common/codeandname.h"
#include "common/modes.h"
#include "common/ncmsearch.h"
#include "common/rules/makers.h"
#include "common/rules/taxnumber.h"
#include "parts/attachments.h"
#include "parts/stock.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"

Form9::Form9(BRUMELA &brumela, const Handover &given)
    : Register(brumela, given), m_ncm(*brumela.BDFISCAL, "NCM")
{
    setupUi(this);
    Combo1->setEntries({"Caixa - cx", "Grama - gr", "Kilo - kg", "Lata - la", "Litro - lt", "Metro - m¹",
                        "Metro - m²", "Metro - m³", "Miligrama - mg", "Militro - ml", "Peça - pç",
                        "Produto Feito - pf", "Unidade - un"});
    start({.table = "PECAS",
           .added = "Peça/Produto Cadastrado com Código: ",
           .required = {{Text30, "PREENCHIMENTO OBRIGATORIO - NOME"},
                        {Text1, "PREENCHIMENTO OBRIGATORIO - CODIGO"}},
           .first = Text1,
           .together = {.groups = {"PRAQUISICAO ICC VICC IPC VIPC FRC VFRC SGC VSGC PRCUSTO ICV VICV IPV "
                                   "VIPV CSV VCSV LUV VLUV PRVENDA PN2 NV2 PN3 NV3"},
                        .pairs = {"NCM DESCNCM", "CODFAB NOMFAB", "CODLIN NOMLIN", "CODSER NOMSER"},
                        .lines = numbered("SIM#", 5)}});
    // The panels are created here, and LIMPAPECA, called below, already uses m_prices, so this has
    // to come first.
    addPanels();
    addListings();

    onChange(Text1, [this] { findTypedCode(); });
    onClick(Command3D4, [this] { findSupplierCode(); });
    // This button finds the text anywhere in the name, the next one only at its start: "PARAF"
    // becomes "PARAF*".
    onClick(Command3D1, [this] { searchName(contains(Text30->text())); });
    onClick(Command3D13, [this] { searchName(Text30->text() + '*'); });
    onClick(Command3D2, [this] { openAttachments(); });
    onClick(Command3D25, [this] { printSales(); });

    // Reacts to leaving rather than to a change, so that a stored code without a description gets
    // one as well.
    onLeave(Text44, [this] { describeNcm(); });
    offerNcmSearch(*this, *brumela.BDFISCAL, {SSCommand1, Text44, Text45, List2, ListArea, Text11});

    LIMPAPECA();
    showGivenPart();
}

void Form9::addPanels()
{
    Database &database = *brumela.BDGERAL;
    const auto link = [&](TextBox *code, ComboBox *name, const QString &table, const Condition &listed = {}) {
        CodeAndName{.code = code,
                    .name = name,
                    .table = table,
                    .listed = listed,
                    .codeUnknown = "SERVIÇO NÃO ENCONTRADO", // the other codes can't be typed
                    .emptiesBoth = true}
            .start(*this, database);
    };
    // Only suppliers with FAB equal to "S" are offered as makers; the other two lists take their
    // whole table.
    link(Text29, Combo3, "CREDOR", makers());
    link(Text27, Combo4, "LINHA");
    link(Text43, Combo5, "SERVIÇOS");
    Ui::Form9 &ui = *this;
    m_prices.emplace(*this, ui);
    m_similar.emplace(*this, ui, database, [this](const QString &code) { openSimilar(code); });
    m_labels.emplace(*this, ui, brumela, [this] { return shownRow(); });
    // Key 0 means that the user gave the list up. searchName marks the text as brought when the
    // list opens, so if it still is, nothing was typed in the meantime.
    m_found.emplace(MSFlexGrid1, ListArea, database, [this](Recordset::Key picked) {
        if (picked)
            showRow(picked);
        else if (Text30->isBrought()) // no new name was typed beside the list
            giveTextBack(Text30);
        Text30->setFocus();
    });
}

void Form9::addListings()
{
    const QList<std::pair<Button *, QString>> listings = {{Command3D16, "RELPECZ.RPT"},
                                                          {Command3D15, "RELPEC.RPT"},
                                                          {Command3D14, "RELBAL.RPT"},
                                                          {Command3D24, "RELLINN.RPT"},
                                                          {Command3D3, "RELLIM.RPT"}};
    // The report's name is copied into the lambda, because the list is gone by the time a button
    // is clicked.
    for (const auto &listing : listings)
        onClick(listing.first, [this, name = listing.second] {
            if (brumela.allows("PCN") && brumela.allowsReports())
                brumela.report(name).print();
        });
}

void Form9::MOSTRAPECA()
{
    Register::MOSTRACADASTRO();
    m_storedCode = rows().text("CODIGO");
    // Anything but "N" counts as active, an empty column included.
    Check3D3->setChecked(rows().text("ATIVO") != "N");
    Text4->setText(digitsOf(Text4->text()));
    // The two boxes were just set by code, so their present content becomes the starting point;
    // otherwise the adjustment could pass for a user's change.
    Check3D3->takeAsShown();
    Text4->takeAsShown();
    m_prices->takeAsStored();
    m_similar->MOSTRASIMILARES();
}

void Form9::LIMPAPECA()
{
    Register::LIMPACADASTRO();
    // A new part starts out active.
    Check3D3->setChecked(true);
    m_prices->takeAsStored();
}

void Form9::GRAVACADASTRO()
{
    Register::GRAVACADASTRO();
    // Changing the code of an existing part takes more than writing the field: renamePart gets the
    // old code from the row and the new one from the box. A part being added has no old code to
    // replace.
    if (!rows().isAdding() && Text1->isTouched())
        renamePart(rows().database(), rows().text("CODIGO"), Text1->text());
}

// The order that opened the window goes on with the part's new code.
void Form9::stored(bool change)
{
    // m_storedCode is the code as last shown, not the one just saved. If an order opened A1 and
    // the part was renamed to B2, A1 matches and B2 is handed back. An added part hands nothing
    // back.
    if (change && m_storedCode == given.CODPECA)
        handBack({.CODPECA = rows().text("CODIGO")});
}

void Form9::workOutAgain()
{
    m_prices->workOutAgain();
    m_similar->MOSTRASIMILARES();
}

bool Form9::maySave(bool change)
{
    if (!brumela.allowsChanges())
        return false;
    // A new part needs ICN and a change needs ACN. The question about the code comes last, so it
    // is put only to a user who may save and whose entries are valid.
    if (!change)
        return VALIDAPECA() && brumela.allows("ICN");
    // A user who typed an unknown code over a part may well believe that he is adding a new part.
    return brumela.allows("ACN") && VALIDAPECA() &&
           (Text1->text() == m_storedCode || confirm("ALTERAR O CÓDIGO DESTA PEÇA?", "ATENÇÃO!"));
}

bool Form9::mayDelete()
{
    return brumela.allows("ECN") && brumela.allowsChanges();
}

void Form9::move(bool (Recordset::*step)(), bool quiet)
{
    if (brumela.allows("CCN"))
        Register::move(step, quiet);
}

bool Form9::showPart(const Condition &wanted, const QString &notFound)
{
    // On failure the screen is left as it was, and the caller decides what happens to the text
    // that found nothing.
    if (!rows().findFirst(wanted)) {
        message(notFound, "ATENÇÃO");
        return false;
    }
    MOSTRAPECA();
    return true;
}

void Form9::showGivenPart()
{
    // In other modes, or without a code, the window stays as LIMPAPECA left it.
    if ((given.MODO != Mode::partOfOrder && given.MODO != Mode::ofRequisition) || isBlank(given.CODPECA))
        return;
    const QString hint = given.MODO == Mode::partOfOrder
                             ? QString("NÃO EXISTE PEÇA COM ESTE CÓDIGO! VERIFIQUE A DATA DA OS!")
                             : QString("NÃO EXISTE PEÇA COM ESTE CÓDIGO! VERIFIQUE A DATA DA REQUISIÇÃO");
    showPart(equals("CODIGO", given.CODPECA), hint + "\r\nE UMA POSSÍVEL EXCLUSÃO DA PEÇA DO ESTOQUE!");
}

void Form9::findTypedCode()
{
    // Somebody who may add but not consult has to get past this box.
    if (isBlank(Text1->text()) || !brumela.holds("CCN"))
        return;
    if (!showPart(equals("CODIGO", Text1->text()), "NÃO EXISTE PEÇA COM ESTE CÓDIGO"))
        foundNothing();
}

void Form9::findSupplierCode()
{
    // The search uses like, so a pattern typed here can match, whereas findTypedCode wants the
    // exact code. The permission is asked for only when there is something to search.
    if (!isBlank(Text39->text()) && brumela.allows("CCN") &&
        !showPart(like("CODFOR", Text39->text()), "NÃO EXISTE PEÇA COM ESTE CÓDIGO"))
        keepOnly(Text39);
}

void Form9::openSimilar(const QString &code)
{
    if (!isBlank(code) && brumela.allows("CCN"))
        showPart(equals("CODIGO", code), "NÃO EXITE PEÇA COM ESTE CÓDIGO");
}

void Form9::searchName(const QString &pattern)
{
    // The box must not be blank, since the pattern would then shrink to "*" and list every named
    // part.
    if (!brumela.allows("CCN") ||
        !isFilled(Text30, "DIGITE PRIMEIRO UM PEDAÇO DO NOME DA PEÇA A SER PESQUISADA!"))
        return;
    // Brings the box its own text again, which lets the callback in addPanels tell later whether a
    // new name was typed over it.
    if (m_found->list(like("NOME", pattern)))
        return Text30->bring(Text30->text());
    message("PECAS NÃO ENCONTRADAS", "ATENÇÃO!");
    keepOnly(Text30);
    Text30->setFocus();
}

// A stored code may have left the official table since, and must not hold up a user who only passes through
// its box.
void Form9::describeNcm()
{
    const bool typed = Text44->isChanged();
    // An untouched code that already has its description is left alone. An untouched one without a
    // description is looked up, but quietly: only a typed code gives the message and holds the
    // user in the box.
    if (isBlank(Text44->text()) || (!typed && !isBlank(Text45->text())))
        return;
    if (m_ncm.findFirst(equals("CODIGO_NCM", Text44->text()))) {
        Text45->setText(m_ncm.text("DESCRICAO_NCM"));
        Text44->settle();
    } else if (typed) {
        message("NCM NÃO ENCONTRADO", "ATENÇÃO!");
        stayIn(Text44);
    }
}

void Form9::printSales()
{
    if (!brumela.allows("PCN") || isBlank(Text1->text()))
        return;
    ReportControl print = brumela.report("RELVENP.RPT");
    print.setWindowTitle("VENDAS EFETUADAS PARA ESTA PEÇA");
    // Both formulas have to be set before print() runs the report.
    print.setFormula("COD", Text1->text());
    print.setFormula("NOM", Text30->text());
    print.print();
}

void Form9::openAttachments()
{
    // Form28 finds the part by its code in PECAS, so it gets the stored one; a code typed but not
    // yet saved would find no row, or another part's.
    if (showsRow())
        open<Form28>({.MODO = Mode::filesOfPart, .CODANEXO = m_storedCode});
}
