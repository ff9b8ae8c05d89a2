/*
 * Plays whole sessions in the installed programs and checks what they show and leave behind. Each
 * test has an Installation of its own, and its steps run in order, each waiting until its control
 * can be reached. A see step thus holds back the next ones until a window or a text is there.
 * Between sessions the tests change the files and the database directly.
 */
#include "fiscal/receipt.h"
#include "installation.h"
#include "platform/database/database.h"
#include "platform/system/settings.h"

#include <QFile>

#include <filesystem>

TEST(Programs, TheFirstRunsFromTheLoginToItsOwnEnd)
{
    const Installation folder;
    const Settings settings(folder.file(""));
    EXPECT_TRUE(folder.play("TARVIK14M", {"see REGISTRAR OS DADOS", "click OK", "type Text16 AUTO CENTER",
                                          "type Text7 01001000", "click Command3D1", "see Form1",
                                          "type Text2 " + settings.value("primeiro_acesso/usuario"),
                                          "type Text1 " + settings.value("primeiro_acesso/senha_mentor"),
                                          "click Command3D2", "see Form2", "pick menu71", "see Form27"}));
}

TEST(Programs, QexPrintsAReceiptAndEnds)
{
    const Installation folder;
    EXPECT_TRUE(folder.play("QEX", {"see NÃO HÁ CUPOM", "click OK", "click Sair"}));
    {
        Database database(folder.file("VELMO.MDB"));
        // The one item makes 4 x 25 = 100 against a total of 90, so the receipt has to show a
        // discount of 10.
        database.execute("INSERT INTO OS (CODIGO, FECHAMENTO, TOTAL) VALUES (1, '2024-05-07', 90)");
        database.execute(
            "INSERT INTO ITEMOS (CODIGO, ITEM, DESCRICAO, QTD, VLRUNI) VALUES (1, 1, 'VELA', 4, 25)");
        handOverReceipt(database, 1, "0", InvoiceCustomer::Zero);
    }
    EXPECT_TRUE(folder.play("QEX", {"click Imprimir"}));
    QFile paper(folder.file("CUPONS.TXT"));
    ASSERT_TRUE(paper.open(QIODevice::ReadOnly));
    // Runs of spaces and line ends shrink to one space, so column widths do not matter below.
    const QByteArray text = paper.readAll().simplified();
    EXPECT_TRUE(text.contains("VELA 4 x 25,00 100,00") && text.contains("DESCONTO -10,00 TOTAL R$ 90,00"))
        << text.toStdString();

    // Without its database the program must say so, and must not create an empty one in its place.
    QFile::remove(folder.file("VELMO.MDB"));
    EXPECT_TRUE(folder.play("QEX", {"see ABRIR O BANCO DE DADOS", "click OK"}, 1));
    EXPECT_FALSE(QFile::exists(folder.file("VELMO.MDB")));
}

TEST(Programs, AnUpdateKeepsWhatIsTheWorkshopsOwn)
{
    const Installation folder;
    // A size of one byte marks the old file: those listed must keep it through the update, while
    // RELCLI.RPT must be replaced.
    const QStringList own = {"TARVIK14M.ini", "NOTA.RPT", "NOTA2.RPT", "NOTA2I.RPT"};
    for (const QString &name : own + QStringList("RELCLI.RPT")) {
        ASSERT_TRUE(QFile::resize(folder.file(name), 1)) << name.toStdString();
    }
    const auto shared = std::filesystem::perms(02775); // for desks under other accounts
    const std::filesystem::path place = folder.file("").toStdString();
    permissions(place, shared);
    folder.update();
    EXPECT_EQ(status(place).permissions(), shared);
    for (const QString &name : own)
        EXPECT_EQ(QFile(folder.file(name)).size(), 1) << name.toStdString();
    EXPECT_GT(QFile(folder.file("RELCLI.RPT")).size(), 1);
}
