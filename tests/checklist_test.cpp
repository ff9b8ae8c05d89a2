/*
 * Drives Form25, which stores, shows, searches and prints check lists, and compares its messages
 * and boxes with the table CHECK. The fixture stores three lists with the codes 1 to 3, so the
 * first one saved by a test gets 4. The number box decides what saving does: with the number of a
 * stored list nothing is overwritten, and with an empty or unknown one a new list is stored.
 * Reading the messages or the printouts comes after the steps that they belong to.
 */
#include "desk.h"

#include "platform/controls/button.h"
#include "platform/controls/grid.h"
#include "platform/database/values.h"

#include <gtest/gtest.h>

namespace
{

const QString save = "Command3D17", clear = "Command3D12", print = "Command3D14", number = "Text42",
              customer = "Text22", day = "MaskEdBox4", results = "MSFlexGrid1";

class CheckLists : public testing::Test
{
protected:
    CheckLists()
    {
        // The word CHECK is reserved in SQL, hence the quotes around the table's name. The names
        // have an apostrophe, an accent and mixed case for the searches.
        desk.run("INSERT INTO \"CHECK\" (DATACHE, CLIENTE, VEICULO, PLACA, COMB, LATARIA, TLATARIA) VALUES "
                 "('2024-05-07', 'ANA D''ÁVILA', 'GOL', 'AAA1111', '2', 'S', 'RISCO'), "
                 "(NULL, 'BETO', 'UNO', 'BBB2222', NULL, 'N', NULL), "
                 "('2024-05-09', 'Fernando', 'GOLF', 'CCC3333', NULL, 'N', NULL)");
    }
    QString count() { return desk.value("SELECT count(*) FROM \"CHECK\""); }

    Desk desk;
};

} // namespace

TEST_F(CheckLists, ANewOneIsStoredAndPrinted)
{
    desk.run("INSERT INTO REGISTRO (NOME, ENDERECO, NUMERO, CIDADE, UF, FONE1) "
             "VALUES ('OFICINA MODELO LTDA', 'RUA DAS FLORES', '10', 'SANTOS', 'SP', '3222-1000')");
    Screen form = desk.open("Form25");
    // Each press stops at the first thing that is lacking, so the four presses, with one more box
    // filled between them, give four different messages.
    form.click(print).click(save).type(customer, "JOSÉ DA SILVA").click(save);
    form.type("Text23", "PALIO 1.4").click(save);
    EXPECT_EQ(desk.messages(),
              QStringList({"ATENÇÃO: DIGITE O NÚMERO DO CHECK LIST", "ATENÇÃO: DIGITE O NOME DO CLIENTE",
                           "ATENÇÃO: DIGITE O MODELO DO VEICULO", "ATENÇÃO: DIGITE A PLACA DO VEICULO"}));
    EXPECT_EQ(form.text(day), dateText(QDate::currentDate()));
    EXPECT_EQ(form.enter(customer).press(Qt::Key_Tab).focus(),
              QString("Text39")); // a button here would swallow the typed phone

    form.type("Text40", "DDD4444").type("Text41", "45.000").type(day, "10052024");
    form.type(customer, "JOSÉ DA SILVA");
    for (const QString &choice : QStringList({"Option3D4", "Option3D2", "Check3D11", "Check3D36"}))
        form.enter(choice).press(Qt::Key_Space);
    form.type("Text11", "AMASSADA DO LADO ESQUERDO, PERTO DA LANTERNA").type("Text1", "  ");
    form.type("Text20", "CLIENTE DEIXOU O MANUAL").type(number, "77").click(save); // nobody has that number
    EXPECT_EQ(desk.messages(), QStringList("ATENÇÃO: CHECK LIST GRAVADO COM CODIGO: 4"));
    // Joining with a null would make the whole text null, so quote() turns the last column into
    // the word NULL. It shows that the blanks typed into Text1 were not stored. The 45.000 has
    // lost its point.
    EXPECT_EQ(desk.value("SELECT DATACHE || KM || COMB || SOM || CACAMBA || LATARIA || quote(TLATARIA) "
                         "FROM \"CHECK\" WHERE CODIGO = 4"),
              QString("2024-05-1045000V2SNNULL"));
    // Saving empties the window. The texts are joined, so the day alone proves that the other
    // three boxes are empty.
    EXPECT_EQ(form.text(number) + form.text(customer) + form.text("fuel") + form.text(day),
              QString("10/05/2024"));

    form.type(number, "4").click(print);
    const QString paper = desk.printouts().value(0);
    for (const QString &text :
         QStringList({"CHECK LIST Nº 4", "JOSÉ DA SILVA", "1/2", "CD", "AMASSADA", "Assinatura"}))
        EXPECT_TRUE(paper.contains(text)) << qPrintable(text);
}

TEST_F(CheckLists, AStoredOneIsNeverChanged)
{
    Screen form = desk.open("Form25", {.MODO = 338, .CODSEL = "1"});
    EXPECT_EQ(form.find<Button>("Command3D1")->caption(), QString("Retornar"));
    form.enter("Text23");
    EXPECT_EQ(form.text(day) + form.text("Text1") + form.text("Check3D1"), QString("07/05/2024RISCOS"));
    form.type("Text1", "NADA").click(save);
    EXPECT_EQ(
        desk.messages(),
        QStringList(
            "ATENÇÃO: UM CHECK LIST GRAVADO NÃO PODE SER ALTERADO! PARA GRAVAR OUTRO, APAGUE O NÚMERO."));
    // The refusal leaves the typed text where it is, so that it can still be stored as another
    // list.
    EXPECT_EQ(texts(form, {number, "Text1"}), "1|NADA");
    // The list is read again after an unknown number and saved unchanged. This empties the window
    // without a message; one would turn up in the next check of the messages.
    form.type(number, "77").enter("Text23").type(number, "1").enter("Text23").click(save);
    EXPECT_EQ(form.text(day) + form.text(customer), QString());
    // RISCO is the unchanged text of list 1, and 3 the unchanged count.
    EXPECT_EQ(desk.value("SELECT TLATARIA FROM \"CHECK\"") + count(), QString("RISCO3"));

    form.click("Command3D18");
    EXPECT_EQ(form.text(customer) + form.text(day) + form.text("fuel"), QString("BETO"));
    form.type(number, "").click(save);
    EXPECT_EQ(desk.messages(), QStringList("ATENÇÃO: CHECK LIST GRAVADO COM CODIGO: 4"));

    // Another one after the same pattern is of today, unless a day is typed.
    form.type(number, "1").enter("Text23").type("Text1", "NADA").type(number, "").click(save);
    // List 1 is of 7 May, and neither copy may take over that day: the first gets today's, the
    // second the typed 10 May.
    form.type(number, "1").enter("Text23").type(day, "10052024").type(number, "").click(save);
    EXPECT_EQ(desk.value("SELECT group_concat(DATACHE || TLATARIA, ' ') FROM \"CHECK\" WHERE CODIGO > 4"),
              QDate::currentDate().toString(Qt::ISODate) + "NADA 2024-05-10RISCO");
    desk.messages();

    form.click("Command3D1");
    // As a condition, 1 OR 1 would match each row. Taken as a code it belongs to no list, so the
    // window opens and says that the list was deleted.
    EXPECT_TRUE(desk.open("Form25", {.MODO = 338, .CODSEL = "1 OR 1"}).isOpen());
    EXPECT_EQ(desk.messages(), QStringList("ATENÇÃO: CHECK LIST EXCLUÍDO!"));
}

TEST_F(CheckLists, SearchesListAndGiveTheSaveButtonBack)
{
    Screen form = desk.open("Form25");
    form.click("Picture1").type("Text23", "FUSCA").click("Picture2");
    EXPECT_EQ(desk.messages(), QStringList({"ATENÇÃO!: DIGITE AO MENOS UMA PARTE DO NOME",
                                            "ATENÇÃO!: VEÍCULO NÃO ENCONTRADO"}));
    EXPECT_TRUE(form.isEnabled(save));

    // The letters are found inside a name and in either case: in ANA and in Fernando, not in BETO.
    // The second click must not add the rows again.
    form.type(customer, "an").click("Picture1").click("Picture1");
    EXPECT_EQ(form.find<Grid>(results)->rowCount(), 2);
    EXPECT_EQ(form.find<Grid>(results)->text(1, 0), QString("09/05/2024"));
    // Saving is locked while the results are open. Choosing, Escape and the clear button each have
    // to unlock it, as the checks below show.
    EXPECT_FALSE(form.isEnabled(save));
    form.choose(results, "GOLF");
    EXPECT_EQ(form.text(number), QString("3"));
    EXPECT_TRUE(form.isEnabled(save) && !form.isVisible(results));

    // Finds D'ÁVILA: the accent makes no difference, and the apostrophe is part of the name.
    form.type(customer, "d'avila").click("Picture1").press(Qt::Key_Return);
    EXPECT_EQ(form.text(number), QString("1"));
    form.click("Picture1").press(Qt::Key_Escape);
    EXPECT_TRUE(form.isEnabled(save) && !form.isVisible(results));
    form.click("Picture1").click(clear);
    EXPECT_TRUE(form.isEnabled(save) && !form.isVisible(results));
}

TEST_F(CheckLists, ALongResultIsReadAsFarAsItIsScrolled)
{
    // Adds the numbers 4 to 500, which are also the codes that the rows get. The names run the
    // other way, from FROTA 896 down to FROTA 400, so sorting by name would put 500 first.
    desk.run(
        "WITH RECURSIVE N(I) AS (VALUES (4) UNION ALL SELECT I + 1 FROM N WHERE I < 500) "
        "INSERT INTO \"CHECK\" (CLIENTE, VEICULO, PLACA) SELECT 'FROTA ' || (900 - I), 'KOMBI', I FROM N");
    Screen form = desk.open("Form25");
    const Grid *grid = form.type(customer, "frota").click("Picture1").find<Grid>(results);
    EXPECT_EQ(grid->rowCount(), 497);
    // The last row is counted but still empty, because its text is read when the grid is scrolled
    // to it.
    EXPECT_EQ(grid->text(0, 1) + grid->text(496, 1), QString("4")); // the oldest leads, whatever its name
    // Goes to the last row and chooses it, which works only if the row has been read by then.
    form.press(Qt::Key_End, Qt::ControlModifier).press(Qt::Key_Left).press(Qt::Key_Return);
    EXPECT_EQ(form.text(number), QString("500"));
}
