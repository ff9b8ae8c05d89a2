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
    if (change)
        return brumela.allows("ACU") && VALIDACADASTRO();
    return VALIDACADASTRO() && brumela.allows("ICU");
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
