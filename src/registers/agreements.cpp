/*
 * Sets up a register over the table CONVENIOS, with a search by code or name and one report. All
 * of it happens in the constructor, which describes table and search to the base class and leaves
 * the work to it. setupUi() has to come first, because both descriptions hold pointers to the
 * boxes it creates.
 */
#include "registers/agreements.h"

#include "common/rules/cities.h"
#include "platform/windows/brumela.h"

Form22::Form22(BRUMELA &brumela, const Handover &given) : Register(brumela, given)
{
    setupUi(this);
    Combo3->setEntries(states());
    start({.table = "CONVENIOS",
           .key = "CODCON",
           .added = "Convênio Cadastrado com Código: ",
           .required = {{Text2, "PREENCHIMENTO OBRIGATORIO - NOME"}},
           .first = Text1,
           .afterSave = Text2,
           .quietAtEnds = true,
           .together = {.groups = {"CEPCON ENDERECOCON CIDADECON ESTADOCON"},
                        .pairs = {"CIDADECON ESTADOCON"}}});
    onSearch(Command3D15, {.code = Text1,
                           .codeColumn = "CODCON",
                           .codeNotFound = "CONVÊNIO NAO ENCONTRADO",
                           .text = Text2,
                           .textColumn = "NOMECON",
                           .textNotFound = "CONVÊNIO NÃO ENCONTRADO",
                           .list = List1,
                           .area = Frame3D2});
    onClick(Command3D14, [&brumela] { brumela.report("CONVENIO.RPT").print(); });
}
