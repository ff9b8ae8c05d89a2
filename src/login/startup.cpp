/*
 * Opens the three databases, reads the level passwords and the workshop's data, and then shows the
 * login window or the window that registers the workshop. Shared results go into `brumela`, which
 * the later windows read; the password hashes go straight to the login window. The helpers report
 * failure by throwing, and startUp() alone catches, tells the reason and ends the program. After a
 * registration startUp() runs again from the top.
 */
#include "login/startup.h"

#include "login/endprogram.h"
#include "login/firstrun.h"
#include "login/login.h"
#include "platform/controls/message.h"
#include "platform/database/recordset.h"
#include "platform/windows/brumela.h"

#include <map>

namespace
{

constexpr int databaseVersion = 1;

const QString title = "ATENÇÃO";

std::unique_ptr<Database> openDatabase(const QString &folder, const QString &name)
{
    auto database = std::make_unique<Database>(folder + '/' + name);
    // A file with a lower or equal number passes: 0 and 1 are accepted, 2 is refused before
    // anything else reads it.
    if (database->value("PRAGMA user_version").toInt() > databaseVersion)
        throw Error(ErrorNumber::NewerVersion, name + ": feito por uma versão mais nova do programa");
    return database;
}

// Only the first row counts. The order of the columns is a rule: the login pairs entry 0 with
// MAGICA and entry 4 with MENTOR, so a swapped column would give users the wrong level.
QStringList levelPasswords(Database &general)
{
    Recordset stored(general, "DAMUS");
    if (!stored.moveFirst())
        throw Error(ErrorNumber::Damaged, "DAMUS: não há senhas");
    QStringList passwords;
    for (const QString &column : QStringList{"NOTRE1", "NOTRE2", "NOTRE3", "NOTRE4", "NOTRE5"})
        passwords.append(stored.text(column));
    return passwords;
}

// False when no workshop is registered yet.
bool readWorkshop(BRUMELA &brumela)
{
    Recordset workshop(*brumela.BDGERAL, "REGISTRO");
    if (!workshop.moveFirst())
        return false;
    brumela.NOMEREG = workshop.text("NOME");
    brumela.CIDADEREG = workshop.text("CIDADE");
    brumela.UFREG = workshop.text("UF");
    brumela.IBGEREG = workshop.text("CODIBGE");
    return true;
}

void showReason(const std::exception &error)
{
    static const std::map<ErrorNumber, QString> reasons = {
        {ErrorNumber::OutOfMemory,
         "NÃO HÁ MEMÓRIA SUFICIENTE EM SEU COMPUTADOR PARA RODAR O APLICATIVO! DESLIGUE E RELIGUE O "
         "COMPUTADOR, CASO PERMANEÇA O ERRO, VERIFIQUE A EXISTÊNCIA DE VÍRUS, OU ENCERRE APLICATIVOS QUE "
         "ESTEJAM RODANDO SIMULTANEAMENTE."},
        {ErrorNumber::WrongValue, "PREENCHIMENTO DE CAMPOS INCORRETO! VERIFIQUE!"},
        {ErrorNumber::Locked,
         "O ARQUIVO ESTÁ COM ACESSO EXCLUSIVO EM OUTRA ESTAÇÃO! VERIFIQUE TODOS OS TERMINAIS! CASO ESTE "
         "TERMINAL SEJA DESLIGADO SEM O CORRETO FECHAMENTO DO ARQUIVO, SEU BANCO DE DADOS PODE SE "
         "CORROMPER E DADOS SERÃO PERDIDOS!"},
        {ErrorNumber::FileMissing, "ARQUIVO NAO ENCONTRADO NO DIRETÓRIO! RESTAURE O BACKUP!"},
        {ErrorNumber::DiskFull, "DISCO CHEIO! ELIMINE ARQUIVOS E DIRETÓRIOS DESNECESSÁRIOS!"},
        {ErrorNumber::ReadFailed, "UMA FALHA FOI DETECTADA EM SEU HD. VERIFIQUE-O!"},
        {ErrorNumber::NewerVersion,
         "SEU BANCO DE DADOS ESTÁ CORROMPIDO! EFETUE A OPERACAO DE REPARAÇÃO E COMPACTAÇÃO. SE NÃO "
         "RESOLVER SERÁ NECESSÁRIO RESTAURAR O BACKUP."},
        {ErrorNumber::WriteFailed, "SEU HD OU REDE ESTÃO COM PROBLEMAS! VERIFIQUE-OS!"},
        {ErrorNumber::Damaged,
         "SEU BANCO DE DADOS ESTÁ CORROMPIDO! EFETUE A OPERAÇÃO DE REPARAÇÃO E COMPACTAÇÃO. SE NÃO "
         "RESOLVER SERÁ NECESSÁRIO RESTAURAR O BACKUP."},
    };
    // A number that the table lacks goes to showError(). For a listed one the user sees the
    // table's text, not the text carried by the exception.
    const auto reason = reasons.find(ErrorNumber(errorNumber(error)));
    if (reason == reasons.end())
        return showError(error);
    warn(reason->second, title);
}

} // namespace

void startUp(BRUMELA &brumela, const std::function<void()> &userIsIn)
{
    try {
        brumela.BDGERAL = openDatabase(brumela.folder, "VELMO.MDB");
        brumela.BDFISCAL = openDatabase(brumela.folder, "NCMCFOP.MDB");
        brumela.BDAGENDA = openDatabase(brumela.folder, "AGENDAM.MDB");
        brumela.BDGERAL->makePrivate("TMPETI");
        // This is read before the workshop, so a missing password row stops even the very first
        // start.
        const QStringList passwords = levelPasswords(*brumela.BDGERAL);
        if (readWorkshop(brumela))
            return (new Form1(brumela, passwords, userIsIn))->show();
        // The callback keeps its own copy of `userIsIn`, because startUp() has returned by the
        // time the registration is done. `brumela` is kept by reference and must outlive the
        // window.
        warn("O SISTEMA AGORA IRÁ REGISTRAR OS DADOS DA EMPRESA.", title);
        (new Form92(brumela, [&brumela, userIsIn] { startUp(brumela, userIsIn); }))->show();
    } catch (const std::exception &error) {
        showReason(error);
        endProgram();
    }
}
