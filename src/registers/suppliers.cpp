/*
 * Sets up the window over the table CREDOR and adds what is special to suppliers: mail links, two
 * reports and the exchange with the window that opened it. The constructor describes the boxes to
 * Register, whose row set the other methods then use. A requisition's supplier is shown on
 * opening, and a newly added one is handed back from stored().
 */
#include "registers/suppliers.h"

#include "common/modes.h"
#include "common/rules/cities.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"
#include "registers/maillink.h"

Form5::Form5(BRUMELA &brumela, const Handover &given) : Register(brumela, given)
{
    setupUi(this);
    Combo3->setEntries(statesByName());
    start({.table = "CREDOR",
           .added = "Credor Cadastrado com Código: ",
           .required = {{Text2, "PREENCHIMENTO OBRIGATORIO - NOME"},
                        {Text4, "PREENCHIMENTO OBRIGATORIO - ENDEREÇO"},
                        {Text5, "PREENCHIMENTO OBRIGATORIO - CIDADE"},
                        {Combo3, "PREENCHIMENTO OBRIGATORIO - UF"},
                        {Text7, "PREENCHIMENTO OBRIGATORIO - CEP"},
                        {Text8, "PREENCHIMENTO OBRIGATORIO - TELEFONE"}},
           .first = Text1,
           .afterSave = Text2,
           .asksToDelete = false,
           .together = {.groups = {"CEP ENDERECO BAIRRO CIDADE UF", "CPF IE", "CONTATO F1 E1", "C2 F2 E2",
                                   "C3 F3 E3"},
                        .pairs = {"CIDADE UF"}},
           .name = Text2,
           .number = Text17,
           .address = {Text4, Text8}});
    onSearch(Command3D15, {.code = Text1,
                           .codeNotFound = "FORNECEDOR/CREDOR NÃO ENCONTRADO",
                           .text = Text2,
                           .textNotFound = "FORNECEDOR/CREDOR NÃO ENCONTRADO",
                           .list = List1,
                           .area = Frame3D1});
    // Each of the three contacts' mail boxes is linked together with the supplier's name.
    for (TextBox *address : {Text16, Text18, Text19})
        linkToMail(*this, address, Text2);
    onClick(Command3D12, [this] { printPurchases(); });
    onClick(Command3D14, [this] { printSuppliers(); });

    // Comes last, because showing a row needs the table and the boxes that start() was given.
    if (given.MODO == Mode::ofRequisition)
        showGivenSupplier();
}

void Form5::showGivenSupplier()
{
    // findFirst moves to the row and MOSTRACADASTRO shows the row found. Without a match there is
    // just the message, and the window stays open.
    if (rows().findFirst(equals("CODIGO", given.CODFORN)))
        return MOSTRACADASTRO();
    message("NÃO EXISTE FABRICANTE COM ESTE CÓDIGO! VERIFIQUE A DATA DA REQUISIÇÃO\n"
            "E UMA POSSÍVEL EXCLUSÃO DO FABRICANTE!",
            "ATENÇÃO");
}

void Form5::stored(bool change)
{
    // Only an added supplier is handed back; after a change to an existing one nothing is. Code
    // and name are read from the stored row, not from the boxes.
    if (!change)
        handBack({.CODSEL = rows().text("CODIGO"), .NOMESEL = rows().text("NOME")});
}

void Form5::printPurchases()
{
    // The report is narrowed down by this code, so it can't do without one.
    if (isBlank(Text1->text()))
        return message("SELECIONE PRIMEIRO UM CLIENTE!", "ATENÇÃO");
    ReportControl print = brumela.report("RELTOSF.RPT");
    print.setSelection(equals("REQUISICAO.CODCRE", Text1->text()));
    print.print();
}

void Form5::printSuppliers()
{
    if (brumela.allowsReports())
        brumela.report("RELCRE.RPT").print();
}
