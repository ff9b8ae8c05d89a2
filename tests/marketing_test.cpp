/*
 * Drives Form21 as a user would and checks which people come out, on paper or as rows of TMPETI.
 * The fixture gives three customers and two suppliers a short contact mark, and printed() and
 * mailed() join the marks found into one string. wizard() stops once the filter's button is
 * clicked, so the tests fill in the value and press OK themselves.
 */
#include "desk.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <gtest/gtest.h>

namespace
{

const QString labels = "Option3D1", mailing = "Option3D2", envelopes = "Option3D3";
const QString customers = "Option3D10", suppliers = "Option3D9";
const QString range = "Option3D6", birthday = "Option3D5", byName = "Option3D7", city = "Option3D4";

class Marketing : public testing::Test
{
protected:
    Marketing()
    {
        desk.run("INSERT INTO REGISTRO (NOME, ENDERECO, NUMERO, BAIRRO, CIDADE, UF, CEP) VALUES "
                 "('OFICINA DO PORTO LTDA', 'RUA DO CAIS', '8', 'CENTRO', 'NATAL', 'RN', '59010000')");
        // ANA is also part of MARIANA, two birthdays fall on the 05th but not in May, and D'ALHO
        // brings an apostrophe into the search.
        desk.run("INSERT INTO CLIENTES (NOME, CIDADE, NASC) VALUES ('ANA', 'SÃO PAULO', '1980-05-07'), "
                 "('MARIANA', 'SAO CARLOS', '1990-11-05'), ('ANA', 'PAU D''ALHO', '1970-01-05')");
        desk.run("UPDATE CLIENTES SET CONTATO = 'c' || CODIGO || '.', ENDERECO = 'AVENIDA BRIGADEIRO FARIA "
                 "LIMA', NUMERO = '1500', BAIRRO = 'JARDIM PAULISTANO', UF = 'SP', CEP = '01452001'");
        desk.run("INSERT INTO CREDOR (NOME, CONTATO, CIDADE) VALUES ('ALFA', 'f1.', 'SAO PAULO'), "
                 "('ALFA SUL', 'f2.', NULL)");
    }

    Screen wizard(const QString &kind, const QString &target, const QString &filter)
    {
        Screen form = desk.open("Form21");
        form.enter(kind).press(Qt::Key_Space).click("Command1");
        form.enter(target).press(Qt::Key_Space).click("Command2");
        return form.enter(filter).press(Qt::Key_Space).click("Command4");
    }

    // The main. prefix rules out a temporary table, which other connections could not see.
    QString mailed() { return desk.value("SELECT group_concat(CONTATO, '') FROM main.TMPETI"); }

    QString printed()
    {
        const QString paper = desk.printouts().join('\n');
        QString people;
        // The fixed order of the marks makes the result independent of the order of printing.
        for (const QString contact : {"c1.", "c2.", "c3.", "f1.", "f2."})
            if (paper.contains("A/C " + contact))
                people += contact;
        return people;
    }

    Desk desk;
};

} // namespace

TEST_F(Marketing, FiltersChooseThePeople)
{
    // A birthday is sought by month: 05 finds 1980-05-07 but not 1990-11-05, and 1 finds January
    // but not November. For typed text, labels want the whole city or name while the mailing also
    // takes a part, so ANA brings MARIANA too.
    const struct {
        QString target, filter, box, typed, ok, labelled, mailed;
    } cases[] = {
        {customers, city, "Text3", "sao paulo", "Command8", "c1.", "c1."},
        {customers, city, "Text3", "SAO", "Command8", "", "c1.c2."},
        {customers, city, "Text3", "PAU D'ALHO", "Command8", "c3.", "c3."},
        {customers, birthday, "Text4", "05", "Command11", "c1.", "c1."},
        {customers, birthday, "Text4", "1", "Command11", "c3.", "c3."},
        {customers, byName, "Combo1", "ANA", "Command9", "c1.c3.", "c1.c2.c3."},
        {suppliers, byName, "Combo2", "ALFA", "Command10", "f1.", "f1.f2."},
        {suppliers, city, "Text3", "SAO PAULO", "Command8", "f1.", "f1."},
    };
    for (const auto &each : cases) {
        SCOPED_TRACE(qPrintable(each.typed));
        wizard(labels, each.target, each.filter).type(each.box, each.typed).click(each.ok).closeFrame();
        EXPECT_EQ(printed(), each.labelled);
        wizard(mailing, each.target, each.filter).type(each.box, each.typed).click(each.ok).closeFrame();
        EXPECT_EQ(mailed(), each.mailed);
    }
    // A name picked from the list must match whole even for the mailing, so c2. drops out.
    wizard(mailing, customers, byName).choose("Combo1", "ANA").click("Command9");
    EXPECT_EQ(mailed(), "c1.c3.");
    EXPECT_TRUE(desk.messages().isEmpty());
}

TEST_F(Marketing, OkFollowsItsOwnFrame)
{
    Screen form = wizard(envelopes, customers, range);
    EXPECT_EQ(form.focus(), "Text2");
    // Text2 is the first code and Text1 the last; while the last is empty, nothing may print.
    form.type("Text2", "2").click("Command7");
    EXPECT_TRUE(desk.printouts().isEmpty());
    form.type("Text1", "2").click("Command7");
    EXPECT_EQ(printed(), "c2.");
    EXPECT_FALSE(form.isVisible("Frame3D4"));

    // Kind and filter change while the range frame is open. Its own button still applies the
    // range, now 2 to 10, but the output follows the new kind.
    form.click("Command4").type("Text1", "10").enter(mailing).press(Qt::Key_Space);
    form.enter(city).press(Qt::Key_Space).click("Command7");
    EXPECT_EQ(mailed(), "c2.c3.");
}

TEST_F(Marketing, StepsOpenOneAfterTheOther)
{
    Screen form = desk.open("Form21");
    EXPECT_FALSE(form.click("Command1").isEnabled("Frame3D3"));
    form.closeFrame();
    form = wizard(labels, suppliers, city);
    EXPECT_FALSE(form.isEnabled(birthday));
    // This city finds f1. in the table of filters above, but after Command5 and Command3 the OK
    // must print nothing and leave its frame open.
    form.click("Command5").click("Command3").type("Text3", "SAO PAULO").click("Command8");
    EXPECT_FALSE(form.isEnabled("Frame3D2") || form.isEnabled("Frame3D3"));
    EXPECT_TRUE(desk.printouts().isEmpty()); // the filter chose nobody
    EXPECT_TRUE(form.isVisible("Frame3D5"));
}

TEST_F(Marketing, AnotherProgramCanSortTheMailing)
{
    wizard(mailing, customers, range).type("Text2", "1").type("Text1", "3").click("Command7");
    // A second connection sees only what is committed to the database file.
    SQLite::Database other(
        desk.value("SELECT file FROM pragma_database_list WHERE name = 'main'").toStdString());
    EXPECT_EQ(other.execAndGet("SELECT NOME || ENDERECO FROM TMPETI WHERE UF = 'SP' ORDER BY NOME DESC")
                  .getString(),
              "MARIANAAVENIDA BRIGADEIRO FARIA LIMA, 1500");
}
