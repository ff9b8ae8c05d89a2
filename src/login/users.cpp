/*
 * Adds to the general register window what is special about users: a date stamp on saving, the
 * permissions for each operation, unique names, and the rule that one user must remain. The base
 * class is set up through start() and reaches the rest through the overridden methods.
 */
#include "login/users.h"

#include "platform/windows/brumela.h"

#include <QDateTime>

Form95::Form95(BRUMELA &brumela, const Handover &given) : Register(brumela, given)
{
    setupUi(this);
    start({.table = "USUARIOS",
           .key = "IDENT",
           .added = "Conta Cadastrada com Codigo: ",
           .addedTitle = "Inclusao",
           .required = {{Text2, "PREENCHIMENTO OBRIGATORIO - CONTA"}},
           .first = Text2,
           .consult = "CCU"});
}

void Form95::MOSTRACADASTRO()
{
    Command3D2->setEnabled(true);
    Register::MOSTRACADASTRO();
}

void Form95::GRAVACADASTRO()
{
    Register::GRAVACADASTRO();
    rows().set("DTIDENT", QDateTime::currentDateTime());
}

bool Form95::maySave(bool change)
{
    // The order decides which refusal comes first: a change asks for the right before checking the
    // fields, a new user the other way round. The name is looked up last in both cases.
    return (change ? brumela.allows("ACU") && VALIDACADASTRO() : VALIDACADASTRO() && brumela.allows("ICU")) &&
           isNameFree();
}

// The login knows only the first user of a name, with that one's rights.
bool Form95::isNameFree()
{
    Recordset users(rows().database(), "USUARIOS");
    // Finding the shown row itself is no clash, so a user can be saved again under an unchanged
    // name.
    if (!users.findFirst(equals("NOME", Text2->text().trimmed())) || users.key() == shownRow())
        return true;
    message("JÁ EXISTE UM USUÁRIO COM ESTE NOME!", "ATENÇÃO");
    Text2->setFocus();
    return false;
}

bool Form95::mayDelete()
{
    if (!brumela.allows("ECU"))
        return false;
    if (brumela.BDGERAL->value("SELECT count(*) FROM USUARIOS").toInt() > 1)
        return true;
    message("O ÚLTIMO USUÁRIO NÃO PODE SER EXCLUÍDO!", "ATENÇÃO"); // nobody could log in again
    return false;
}
