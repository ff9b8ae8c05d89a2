/*
 * Hands Coverage the table, fields and messages for service contracts, and adds the printed report
 * and the mark on the customer.
 */
#include "vehiclecare/contracts.h"

#include "platform/windows/brumela.h"

Form19::Form19(BRUMELA &brumela, const Handover &given) : Coverage(brumela, given)
{
    setupUi(this);
    start({.table = "CONTRATOS", .added = "Contrato Cadastrado com Código: ", .first = Text12},
          {.number = Text12,
           .customerCode = Text1,
           .customerName = Combo2,
           .consult = Command3D15,
           .list = List1,
           .area = notes,
           .numberMissing = "PREENCHIMENTO OBRIGATORIO - Nº.CONTRATO",
           .noneOfCustomer = "CONTRATOS NÃO ENCONTRADO"});
    onClick(Command3D14, [&brumela] { brumela.report("RELCON.RPT").print(); });
}

void Form19::storeBelongings(bool)
{
    // The mark is set whether the contract is new or changed, so the parameter goes unused;
    // setting it twice makes no difference.
    rows().database().execute("UPDATE CLIENTES SET CONTRATO = 'S' WHERE CODIGO = ?",
                              {rows().value("CODCLIENTE")});
}
