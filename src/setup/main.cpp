// The program "bancos": makes and repairs the workshop's databases, and takes in new official tables.

#include "platform/system/settings.h"
#include "setup/setup.h"

#include <QCommandLineParser>
#include <QCoreApplication>
#include <QDir>
#include <QTextStream>

namespace
{

const char usage[] = R"(Uso:
  bancos criar              cria os bancos de dados numa pasta que ainda não os tem
  bancos reparar            com o programa fechado em todas as estações: desfaz alterações interrompidas,
                            confere, reindexa e compacta os bancos de dados
  bancos tributos ARQUIVO   troca a tabela de tributos aproximados (NCM e NBS) pela do arquivo oficial
  bancos ceps ARQUIVO...    troca os CEPs de cada estado pelos do arquivo com a sigla dele: SP.csv
                            (o do Tocantins é TC.csv)

Opções:
  --pasta PASTA   onde ficam os bancos de dados; sem ela, a pasta deste programa
  --dados PASTA   onde ficam as tabelas e linhas iniciais; sem ela, "dados" na pasta deste programa
)";

// Chooses the command by its name and the number of files together, so a surplus or absent file
// leads to the empty text at the end. main takes that text for a call it cannot understand and
// shows the usage; a command that succeeds must therefore return some text.
QString run(const QString &command, const QStringList &files, const QString &folder,
            const QString &dataFolder)
{
    // Databases that exist already are no error: the text says so, and the program ends with 0.
    if (command == "criar" && files.isEmpty())
        return makeDatabases(folder, dataFolder, Settings(folder))
                   ? QString("Bancos de dados criados em %1.").arg(QDir::toNativeSeparators(folder))
                   : QString("Os bancos de dados já existem; nada foi alterado.");
    if (command == "reparar" && files.isEmpty())
        return repairDatabases(folder);
    if (command == "tributos" && files.size() == 1)
        return QString("Tabela de tributos trocada: %1 linhas.").arg(importTaxes(folder, files.first()));
    if (command == "ceps" && !files.isEmpty())
        return QString("CEPs trocados: %1 linhas.").arg(importPostalCodes(folder, files));
    return {};
}

} // namespace

int main(int argc, char **argv)
{
    QCoreApplication application(argc, argv);
    QTextStream out(stdout);
    QTextStream errors(stderr);

    // Needs the application object above; without it Qt cannot tell the program's folder.
    const QString here = QCoreApplication::applicationDirPath();
    QCommandLineParser parser;
    parser.addOption({"pasta", {}, "PASTA", here});
    parser.addOption({"dados", {}, "PASTA", here + "/dados"});
    // parse only reports a wrong option, whereas process would print its own message and end the
    // program.
    const bool understood = parser.parse(application.arguments());
    QStringList arguments = parser.positionalArguments();
    const QString command = arguments.isEmpty() ? QString() : arguments.takeFirst();

    try {
        const QString result =
            understood ? run(command, arguments, parser.value("pasta"), parser.value("dados")) : QString();
        if (result.isEmpty()) {
            errors << QString::fromUtf8(usage);
            return 2;
        }
        out << result << Qt::endl;
        return 0;
    } catch (const std::exception &error) {
        errors << QString::fromUtf8(error.what()) << Qt::endl;
        return 1;
    }
}
