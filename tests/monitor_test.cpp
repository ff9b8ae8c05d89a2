/*
 * Sends commands through Form38 and checks both what the user is told and which files appear under
 * Arqs. document() makes the input file, send() works the form in a given mode, and commands()
 * reads back what was written. In these tests mode 5 prints an NFe, 6 a CFe and 14 cancels, while
 * mode 0 writes nothing and stays silent.
 */
#include "desk.h"

#include <QDir>
#include <QFileDialog>
#include <QSettings>
#include <QTimer>

#include <gtest/gtest.h>

namespace
{

// Has 44 digits, of which the 7th to the 20th are the workshop's CNPJ.
const QString key = "35240511222333000181550010000001231000001234";

class Monitor : public testing::Test
{
protected:
    // The folder in arqs shows that just the digits of this CNPJ may go into the path; the leading
    // dots and slashes must not lead elsewhere.
    Monitor() { desk.run("INSERT INTO REGISTRO (CNPJ) VALUES ('../11.222.333/0001-81')"); }

    QString document(const QString &name, const QString &content = {})
    {
        QFile file(desk.brumela.folder + '/' + name);
        EXPECT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(content.toUtf8());
        return file.fileName();
    }
    // What the user is told.
    QString send(int mode, const QString &file)
    {
        desk.open("Form38", {.MODO = mode}).type("Text1", file).click("Command3").click("Command1");
        return desk.messages().join('|');
    }
    QStringList commands(const QString &folder = "Enviar") const
    {
        QStringList texts;
        // A folder that does not exist gives an empty list, so this also serves tests where
        // nothing was written. Subfolders are not listed.
        for (const QFileInfo &entry : QDir(arqs + folder).entryInfoList(QDir::Files)) {
            QFile file(entry.filePath());
            EXPECT_TRUE(file.open(QIODevice::ReadOnly));
            texts.append(QString::fromUtf8(file.readAll()).trimmed());
        }
        texts.sort();
        return texts;
    }
    // The temporary object writes its changes to disk when it is destroyed, at the end of the
    // calling statement, so the next send() finds them.
    QSettings settings() const { return QSettings(desk.brumela.settings.file(), QSettings::IniFormat); }

    Desk desk;
    const QString arqs = desk.brumela.folder + "/11222333000181/Arqs/";
};

TEST_F(Monitor, GetsEveryCommandInAFileOfItsOwn)
{
    // Spaces, parentheses and braces in the name must reach the command unchanged. Mode 5 runs
    // twice to show that equal commands do not overwrite each other.
    const QString file = document("nota (1) {chave}.xml", "<NFe><infNFe Id=\"NFe" + key + "\">");
    for (const int mode : {5, 5, 6, 14})
        EXPECT_TRUE(send(mode, file).contains("COMANDO GRAVADO"));
    EXPECT_EQ(send(0, file), "");
    const QString print = "IMPRIMIR NFE \"" + file + '"';
    EXPECT_EQ(commands(), (QStringList{"CANCELAR NFE " + key, "IMPRIMIR CFE \"" + file + '"', print, print}));
    EXPECT_EQ(commands("Bkp_Enviar"), commands());
    EXPECT_EQ(commands(""), QStringList());
}

TEST_F(Monitor, LetsTheUserBrowseForTheFile)
{
    const QString file = document("nota.xml");
    Screen form = desk.open("Form38", {.MODO = 5});
    // Queued before the key press, because the dialog then runs its own event loop and press()
    // returns only after it closes.
    QTimer::singleShot(0, form.window(), [&] {
        QDialog *dialog = form.window()->findChild<QFileDialog *>();
        dialog->findChild<QLineEdit *>("fileNameEdit")->setText("nota.xml");
        QTimer::singleShot(0, dialog, &QDialog::reject); // should it not find the file
        dialog->accept();
    });
    form.press(Qt::Key_Return);
    EXPECT_EQ(form.text("Text1"), file);
    EXPECT_EQ(form.focus(), "Command3");
}

TEST_F(Monitor, CancelsOnlyAfterAYesAndNeverForLord)
{
    // The file is empty, so the key can come only from its name.
    const QString file = document(key + "-nfe.xml");
    desk.answer = false;
    EXPECT_TRUE(send(14, file).endsWith("cancelar esta NFe?\nChave: " + key));
    desk.answer = true;
    desk.brumela.NIVELACESSO = "LORD";
    EXPECT_TRUE(send(14, file).endsWith("APENAS CONSULTAS"));
    EXPECT_EQ(commands(), QStringList());
    send(5, file);
    EXPECT_EQ(commands().size(), 1);
}

TEST_F(Monitor, GetsTheKeyOfAWorkshopWhoseCnpjHasLetters)
{
    // The lettered CNPJ is also 14 long, which keeps the key at 44. It is read once from the
    // content and once from the name.
    const QString lettered = QString(key).replace("11222333000181", "12ABC34501DE35");
    send(14, document("nota.xml", "<infNFe Id='NFe" + lettered + "'>"));
    send(14, document(lettered + "-nfe.xml"));
    EXPECT_EQ(commands(), QStringList(2, "CANCELAR NFE " + lettered));
}

TEST_F(Monitor, GetsNothingThatIsBroken)
{
    // This command has no quotes round the file and a comma after it, so a comma in the name would
    // be ambiguous.
    settings().setValue("monitor_fiscal/imprimir_cfe", "IMPRIMIR {arquivo},1");
    const struct {
        int mode;
        QString file, answer;
    } cases[] = {
        {5, "", "ESCOLHA PRIMEIRO"},
        {5, desk.brumela.folder + "/nada.xml", "ARQUIVO NÃO ENCONTRADO"},
        {5, document("a\" b.xml"), "RENOMEIE-O"},
        {6, document("a,2.xml"), "RENOMEIE-O"},
        {14, document(key + "5.xml"), "CHAVE DE 44"},
    };
    for (const auto &test : cases)
        EXPECT_TRUE(send(test.mode, test.file).contains(test.answer)) << test.file.toStdString();
    EXPECT_FALSE(QDir(arqs).exists());
}

TEST_F(Monitor, ThatCannotBeReachedIsTold)
{
    const QString file = document("nota.xml");
    QDir().mkpath(arqs);
    // A command that could not be delivered must leave no copy in Bkp_Enviar either.
    document("11222333000181/Arqs/Enviar"); // a file where the folder should be
    EXPECT_TRUE(send(5, file).contains("O COMANDO NÃO FOI ENVIADO"));
    EXPECT_EQ(commands("Bkp_Enviar"), QStringList());

    settings().setValue("monitor_fiscal/pasta", "rede");
    EXPECT_TRUE(send(5, file).contains("PASTA DO MONITOR FISCAL NÃO ENCONTRADA"));
    settings().remove("monitor_fiscal");
    EXPECT_TRUE(send(5, file).contains("FALTA A LINHA \"pasta=\""));
    // No digit or letter is left to name the folder. The pasta line is still missing here, yet the
    // CNPJ is what must be reported.
    desk.run("UPDATE REGISTRO SET CNPJ = '../'");
    EXPECT_TRUE(send(5, file).contains("FALTA O CNPJ"));
}

} // namespace
