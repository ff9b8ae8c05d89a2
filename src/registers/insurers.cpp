/*
 * Keeps insurers in the table CIAS, with a register and a search by code or name. Text1 is
 * required and also guards deletion: asksToDelete switches the question off, and mayDelete()
 * checks the box in its place.
 */
#include "registers/insurers.h"

#include "platform/database/values.h"

Form10::Form10(BRUMELA &brumela, const Handover &given) : Register(brumela, given)
{
    setupUi(this);
    start({.table = "CIAS",
           .required = {{Text2, "PREENCHIMENTO OBRIGATORIO - NOME"},
                        {Text1, "PREENCHIMENTO OBRIGATORIO - CÓDIGO DA SUSEP"}},
           .first = Text1,
           .quietAtEnds = true,
           .asksToDelete = false,
           .name = Text2,
           .number = Text1});
    onSearch(Command3D15, {.code = Text1,
                           .codeNotFound = "CIA NAO ENCONTRADA",
                           .text = Text2,
                           .textNotFound = "CIA NÃO ENCONTRADA",
                           .list = List1,
                           .area = Frame3D2});
}

// There is no question before an insurer is deleted, but an emptied code box stops it.
bool Form10::mayDelete()
{
    // The box is tested first, so with an empty one the base class is not asked at all.
    return !isBlank(Text1->text()) && Register::mayDelete();
}
