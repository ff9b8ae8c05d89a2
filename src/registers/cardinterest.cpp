/*
 * Keeps one row for each payment form in the table JUROS, by letting VALIDACADASTRO() refuse a
 * form that another row already has.
 */
#include "registers/cardinterest.h"

#include "platform/windows/brumela.h"

Form37::Form37(BRUMELA &brumela, const Handover &given) : Register(brumela, given)
{
    setupUi(this);
    Combo4->setEntries({"CHEQUES", "BOLETO BANCÁRIO", "CARNET", "C.CRÉDITO", "C.DÉBITO", "DINHEIRO + CHEQUES",
                        "DINHEIRO + C.DÉBITO", "DINHEIRO + C.CRÉDITO", "TRANSF.BANCÁRIA"});
    start({.table = "JUROS",
           .added = "Forma de Pagamento cadastrada com código: ",
           .required = {{Combo4, "PREENCHIMENTO OBRIGATORIO - FORMA DE PAGAMENTO"}},
           .first = Combo4});
}

bool Form37::VALIDACADASTRO()
{
    if (!Register::VALIDACADASTRO())
        return false;
    // Orders take the rate of the first row with their payment form; a second one would never count.
    const QVariant other = brumela.BDGERAL->value("SELECT CODIGO FROM JUROS WHERE FORMA = ? AND CODIGO <> ?",
                                                  {Combo4->text(), shownRow()});
    // The shown row is left out of the search, so that saving it again does not clash with itself:
    // with CHEQUES in row 3, row 3 passes and row 5 is refused.
    if (other.isNull())
        return true;
    message("VOCÊ JÁ INCLUI ESTÁ FORMA DE PAGAMENTO!", "ATENÇÃO");
    return false;
}
