/*
 * Sets up the window over the table VENDEDOR by handing its boxes and texts to the base classes.
 */
#include "registers/salespeople.h"

#include "platform/windows/brumela.h"

Form8::Form8(BRUMELA &brumela, const Handover &given) : StaffRegister(brumela, given)
{
    setupUi(this);
    // `salespeople` goes on to the attendance window, which is told by it that the code is a
    // salesperson's. No tax number is given, so that pointer stays null.
    start({.table = "VENDEDOR",
           .added = "Vendedor Cadastrado com Código: ",
           .code = Text1,
           .name = Text2,
           .telephone = Text11,
           .returnValue = MaskEdBox11,
           .attendance = Command3D1,
           .salespeople = true,
           .address = {Text11}});
    onSearch(Command3D15, {.code = Text1,
                           .codeNotFound = "VENDEDOR NÃO ENCONTRADO",
                           .text = Text2,
                           .textNotFound = "VENDEDOR NÃO ENCONTRADO",
                           .list = List1,
                           .area = Frame3D1});
    onClick(Command3D14, [&brumela] { brumela.report("RELVDPRO.RPT").print(); });
}
