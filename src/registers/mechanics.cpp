/*
 * Sets up the window over the table MECANICO. The constructor hands boxes, texts and buttons to
 * the base classes, which react to the user from then on, and adds two report buttons of its own.
 */
#include "registers/mechanics.h"

#include "common/rules/cities.h"
#include "platform/windows/brumela.h"

Form6::Form6(BRUMELA &brumela, const Handover &given) : StaffRegister(brumela, given)
{
    // Creates the boxes whose pointers go into the structures below, so it has to stay first.
    setupUi(this);
    Combo3->setEntries(statesByName());
    start({.table = "MECANICO",
           .added = "Mecânico Cadastrado com Código: ",
           .code = Text1,
           .name = Text2,
           .telephone = Text11,
           .returnValue = MaskEdBox11,
           .attendance = Command3D1,
           .together = {.groups = {"CEP ENDE BAI CID UF"}, .pairs = {"CID UF"}},
           .taxNumber = Text17,
           .address = {Text4, Text11}});
    onSearch(Command3D15, {.code = Text1,
                           .codeNotFound = "MECANICO NAO ENCONTRADO",
                           .text = Text2,
                           .textNotFound = "MECANICO NÃO ENCONTRADO",
                           .list = List1,
                           .area = Frame3D1});
    onClick(Command3D14, [&brumela] { brumela.report("RELCDPRO.RPT").print(); });
    onClick(Command3D5, [&brumela] { brumela.report("ETIQMEC.RPT").print(); });
}
