/*
 * Lets the user choose the file of a fiscal document and leaves a command about it for the fiscal
 * monitor. The mode given to the window selects a row of the table, which supplies the title, the
 * button's text and the command name for send(). Text1 carries the path from chooseFile() to
 * send(). The monitor's answer is not awaited.
 */
#include "fiscal/documents.h"

#include "common/modes.h"
#include "fiscal/monitor.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"

#include <QFileDialog>

namespace
{

const struct {
    int MODO;
    QString title, button, command;
} modes[] = {
    {Mode::printNfe, "Impressão de NFe", "Imprimir", "imprimir_nfe"},
    {Mode::printCfe, "Impressão de CFe SAT", "Imprimir", "imprimir_cfe"},
    {Mode::cancelNfe, "Cancelamento de NFe", "Cancelar NFe", "cancelar_nfe"},
};

} // namespace

Form38::Form38(BRUMELA &brumela, const Handover &given) : Window(brumela, given)
{
    setupUi(this);
    ready();
    for (const auto &mode : modes)
        if (mode.MODO == given.MODO) {
            setWindowTitle(mode.title);
            Command3->setText(mode.button);
            onClick(Command3, [this, command = mode.command] { send(command); });
        }
    onClick(Command2, [this] { chooseFile(); });
    onClick(Command1, [this] { close(); });
    // Return does whatever comes next: choose a file while the box is blank, send once it holds
    // one.
    connect(Text1, &QLineEdit::returnPressed, this,
            [this] { (isBlank(Text1->text()) ? Command2 : Command3)->click(); });
    Text1->setFocus();
}

QString Form38::folder() const
{
    return monitorFolder(brumela.settings, brumela.BDGERAL->value("SELECT CNPJ FROM REGISTRO").toString());
}

void Form38::chooseFile()
{
    // A path that does not exist is replaced by the folder above it, so the dialog can still open
    // near the place.
    const QFileInfo start(isBlank(Text1->text()) ? folder() : Text1->text());
    const QString file =
        QFileDialog::getOpenFileName(this, windowTitle(), start.exists() ? start.filePath() : start.path(),
                                     "Documentos fiscais (*.xml *.XML);;Todos os arquivos (*)");
    if (file.isEmpty())
        return;
    Text1->setText(QDir::toNativeSeparators(file));
    Command3->setFocus();
}

void Form38::send(const QString &commandName)
{
    const bool cancels = given.MODO == Mode::cancelNfe;
    if (cancels && !brumela.allowsChanges())
        return;
    Text1->setFocus();
    if (isBlank(Text1->text()))
        return message("ESCOLHA PRIMEIRO O ARQUIVO DO DOCUMENTO!", "ATENÇÃO!");
    // This and the next step throw when a setting, the monitor's folder or the file is missing.
    // They come before the question, so that nobody confirms a cancellation that cannot be put
    // into words.
    const QString target = folder();
    const MonitorCommand command = monitorCommand(brumela.settings, commandName, Text1->text());
    const QString document = command.key.isEmpty() ? Text1->text() : "Chave: " + command.key;
    if (cancels && !confirm("Você tem certeza que deseja cancelar esta NFe?\n" + document, "ATENÇÃO!"))
        return;
    sendToMonitor(command, target);
    // Reached only if sendToMonitor() did not throw; after a failure the box keeps its path for
    // another try.
    Text1->clear();
    message("COMANDO GRAVADO PARA O MONITOR FISCAL. CONFIRA NELE O RESULTADO.", "ATENÇÃO");
}
