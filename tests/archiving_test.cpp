/*
 * Types a month into Form62, presses its button and checks which orders and lines have moved from
 * OS and ITEMOS to OSM and ITEMOSM. The rows are compared as one text from places(), before and
 * after. A month moves whole or not at all.
 */
#include "desk.h"

#include <gtest/gtest.h>

namespace
{

class Archiving : public testing::Test
{
protected:
    Archiving()
    {
        // The closing dates sit at the edges of February 2024: orders 5 and 9 on its first and
        // last day, 1 and 3 a day outside, 4 in the February before. Order 2 is open.
        desk.run("INSERT INTO OS (CODIGO, ABERTURA, FECHAMENTO, \"CHECK\", ANEXO10) VALUES "
                 "(1, '2024-01-01', '2024-01-31', 0, ''), (2, '2024-02-01', NULL, 0, ''), "
                 "(3, '2024-02-01', '2024-03-01', 0, ''), (4, '2023-02-01', '2023-02-10', 0, ''), "
                 "(5, '2024-01-01', '2024-02-01', 0, ''), (9, NULL, '2024-02-29', 12, 'foto.jpg')");
        desk.run("INSERT INTO ITEMOS (CODIGO, ITEM, TIPO, VERSAO) VALUES "
                 "(2, 1, 'P', ''), (9, 1, 'P', ''), (9, 4, 'X', '24.1')");
    }

    // The orders and their lines, separated by |: first those at work, then those in the archive.
    QString places()
    {
        QStringList codes;
        for (const QString &table : QStringList{"OS", "ITEMOS", "OSM", "ITEMOSM"})
            codes.append(desk.brumela.BDGERAL->texts("SELECT CODIGO FROM " + table + " ORDER BY 1").join(""));
        return codes.join('|');
    }
    QString archive(const QString &month)
    {
        form.type("MaskEdBox1", month).click("Command3D1");
        return desk.messages().join('|');
    }

    Desk desk;
    // Members are set up before the constructor's body runs, so the window is already open when
    // the orders are inserted.
    Screen form = desk.open("Form62");
    const QString untouched = "123459|299||";
};

TEST_F(Archiving, MovesTheOrdersClosedInAMonthWhole)
{
    const QString told = archive("022024");
    EXPECT_TRUE(told.contains("OS FECHADAS EM 02/2024: 2\n") && told.endsWith("OS ARQUIVADAS DE 02/2024: 2"))
        << told.toStdString();
    EXPECT_EQ(places(), "1234|2|59|99");
    EXPECT_EQ(
        desk.value("SELECT \"CHECK\" || ANEXO10 || I.TIPO || VERSAO FROM OSM JOIN ITEMOSM I USING (CODIGO) "
                   "WHERE ITEM = 4"),
        "12foto.jpgX24.1");
    // Code 9 has left OS, but it must not be given again, as the archive still uses it.
    EXPECT_EQ(desk.value("INSERT INTO OS (OS) VALUES (NULL) RETURNING CODIGO"), "10");
}

TEST_F(Archiving, MovesNothingWithoutAMonthAYesAndTheRight)
{
    EXPECT_TRUE(archive("").contains("DIGITE O MÊS"));
    EXPECT_TRUE(archive("132024").contains("INVALIDA"));
    form.type("MaskEdBox1", "022").press(Qt::Key_Return);
    EXPECT_EQ(desk.messages(), QStringList("ATENÇÃO!: DATA INVALIDA"));
    EXPECT_TRUE(archive("042024").contains("NÃO HÁ OS FECHADAS EM 04/2024"));
    desk.answer = false;
    EXPECT_TRUE(archive("022024").endsWith("DESFEITO."));
    desk.answer = true;
    desk.brumela.NIVELACESSO = "LORD";
    EXPECT_TRUE(archive("022024").endsWith("APENAS CONSULTAS"));
    EXPECT_EQ(places(), untouched);
}

TEST_F(Archiving, ThatFailsAtItsLastStepMovesNothing)
{
    // RAISE(FAIL) keeps what the statement has already changed, so only a rollback of the whole
    // step brings order 5 and the copied rows back.
    desk.run(
        "CREATE TRIGGER BROKEN BEFORE DELETE ON OS WHEN old.CODIGO = 9 BEGIN SELECT RAISE(FAIL, 'x'); END");
    EXPECT_TRUE(archive("022024").contains("NENHUMA OS FOI ARQUIVADA!"));
    EXPECT_EQ(places(), untouched);
}

} // namespace
