/*
 * Drives the schedule window as a user would and checks what it lists, says and stores. A test
 * fills the AGENDA table, opens the form, picks a day in the calendar, chooses a job from the
 * grid, types into the boxes and saves. The outcome is read from the fields, from the table and
 * from the messages. Asking for the messages also clears them, so each check sees those that came
 * since the one before.
 */
#include "desk.h"

#include "platform/controls/datebox.h"
#include "platform/controls/grid.h"
#include "platform/database/values.h"

#include <QCalendarWidget>

#include <gtest/gtest.h>

namespace
{

const QString save = "Command3D6", jobs = "MSFlexGrid1", customer = "Combo2", telephone = "Text17";

QStringList pickDay(Screen &form, const QDate &day)
{
    // Selecting the day makes the form fill the grid, so the rows can be read right after. Each is
    // returned as vehicle and planned end, such as "GOL 09/05/2024".
    form.find<QCalendarWidget>("Calendar1")->setSelectedDate(day);
    const Grid *grid = form.find<Grid>(jobs);
    QStringList listed;
    for (int row = 0; row < grid->rowCount(); ++row)
        listed.append(grid->text(row, 1) + ' ' + grid->text(row, 2));
    return listed;
}

} // namespace

TEST(Schedule, ADayListsTheOpenJobsAndTheLoadedOneIsChanged)
{
    Desk desk;
    Database &schedule = *desk.brumela.BDAGENDA;
    // On 07/05 the list takes jobs that are not finished and whose planned end is that day or
    // later: GOL and UNO. The others fall out for having no end, an unreadable one, one already
    // past, or a finishing date.
    schedule.execute("INSERT INTO AGENDA (VEICULO, DTTERPROV, DTTERMINO) VALUES ('GOL', '2024-05-09', NULL), "
                     "('SEM DATA', NULL, NULL), ('ERRADA', 'amanhã', NULL), ('ONTEM', '2024-05-06', NULL), "
                     "('PRONTO', '2024-05-08', '2024-05-07'), ('UNO', '2024-05-07', NULL)");
    schedule.execute("UPDATE AGENDA SET DTAGENDA = '2024-05-01', DTINICIO = '2024-05-02', CLIENTE = 'ANA', "
                     "PLACA = 'AAA1111'");
    Screen form = desk.open("Form34"); // without any customer
    EXPECT_EQ(pickDay(form, {2024, 5, 7}), QStringList({"GOL 09/05/2024", "UNO 07/05/2024"}));

    // The Down key moves from GOL to the next row and loads that job as a click would.
    EXPECT_EQ(form.choose(jobs, "GOL").press(Qt::Key_Down).text("Text16"), "UNO"); // the marked job
    // Entering the box must keep the job's stored date, 01/05/2024. For a new job the same box is
    // filled with today's.
    form.enter("MaskEdBox38");
    EXPECT_EQ(form.text("Text1") + ' ' + form.text("MaskEdBox38"), QString("07/05/2024 01/05/2024"));
    EXPECT_EQ(pickDay(form, {2024, 5, 8}), QStringList("GOL 09/05/2024"));
    // April has 30 days, so the first date is refused and nothing is saved. The second click saves
    // 08/05 as the day the job was finished.
    form.type("MaskEdBox3", "31042024").click(save).type("MaskEdBox3", "08052024").click(save);
    EXPECT_EQ(desk.messages(),
              QStringList({"ATENÇÃO!: DATA INVALIDA", "ATENÇÃO: AGENDAMENTO ATUALIZADO COM SUCESSO!"}));
    // UNO was planned to end on this very day, but it now has a finishing date and is no longer
    // open.
    EXPECT_EQ(pickDay(form, {2024, 5, 7}), QStringList("GOL 09/05/2024"));

    form.choose(jobs, "GOL").click("Command3D3").choose(jobs, "GOL");
    EXPECT_EQ(form.text("Text2"), QString());
    EXPECT_EQ(desk.messages(), QStringList("ATENÇÃO: Você tem certeza que deseja excluir?"));
    // GOL, planned until 09/05, would be listed on this day too if it had not been deleted.
    EXPECT_EQ(pickDay(form, {2024, 5, 6}), QStringList("ONTEM 06/05/2024"));
}

// No day would list it.
TEST(Schedule, AJobEndsNoEarlierThanItBegins)
{
    Desk desk;
    Database &schedule = *desk.brumela.BDAGENDA;
    schedule.execute("INSERT INTO AGENDA (DTAGENDA, DTINICIO, DTTERPROV, CLIENTE, VEICULO, PLACA) VALUES "
                     "('2024-05-01', '2024-05-10', '2024-05-09', 'ANA', 'GOL', 'AAA1111')");
    Screen form = desk.open("Form34");
    pickDay(form, {2024, 5, 7});
    // The new start, 11/05, is later than the planned end, 09/05, so saving is refused.
    form.choose(jobs, "GOL").type("MaskEdBox1", "11052024").click(save);
    EXPECT_EQ(desk.messages(), QStringList("ATENÇÃO: A DATA FINAL É ANTERIOR À INICIAL!"));
    // Choosing the job again brings back its stored dates in place of the refused one. The start
    // of 10/05 is still after the end of 09/05, but an unchanged pair must not keep the job from
    // being finished.
    form.choose(jobs, "GOL").type("MaskEdBox3", "10052024").click(save); // as it was stored, it can end
    EXPECT_EQ(desk.messages(), QStringList("ATENÇÃO: AGENDAMENTO ATUALIZADO COM SUCESSO!"));
}

TEST(Schedule, ANewJobTakesTodayAndTheCustomersTelephone)
{
    Desk desk;
    desk.run("INSERT INTO CLIENTES (NOME, TELEFONE) VALUES ('ANA D''ÁVILA', '3222'), ('BETO', NULL)");
    Screen form = desk.open("Form34");
    form.press(Qt::Key_Return);
    EXPECT_EQ(form.text("Text1"), dateText(QDate::currentDate()));

    // The customer is found without regard to case or accent, and the telephone is filled in on
    // leaving the box.
    EXPECT_EQ(form.type(customer, "ana d'avila").enter("Text16").text(telephone), QString("3222"));
    EXPECT_EQ(form.text("MaskEdBox38"), dateText(QDate::currentDate()));
    // BETO has no telephone, so the one filled in for ANA must go.
    EXPECT_EQ(form.type(customer, "BETO").enter("Text16").text(telephone), QString());
    // A telephone typed by hand has to survive another visit to the customer box; the stored 9999
    // below proves it. The save is refused for want of a start date.
    form.choose(customer, "ANA D'ÁVILA").type(telephone, "9999").enter(customer).click(save);
    form.type("MaskEdBox1", "07052024").type("MaskEdBox2", "09052024").type("Text16", "GOL").click(save);
    EXPECT_EQ(form.focus(), QString("Text14"));
    form.type("Text14", "AAA1111").type("Text7", "TROCAR A EMBREAGEM").click(save);
    EXPECT_EQ(desk.messages(), QStringList({"ATENÇÃO: É NECESSÁRIA A DATA DO INÍCIO DO SERVIÇO",
                                            "ATENÇÃO: É NECESSÁRIA A PLACA DO VEÍCULO DO CLIENTE",
                                            "ATENÇÃO: AGENDAMENTO GRAVADO COM SUCESSO!"}));
    // In SQL, joining a NULL makes the whole text NULL. quote() turns it into the word NULL, so an
    // unset finishing date can be seen in the result.
    EXPECT_EQ(desk.brumela.BDAGENDA->value("SELECT TELEFONE || DTTERPROV || quote(DTTERMINO) FROM AGENDA")
                  .toString(),
              QString("99992024-05-09NULL"));
    EXPECT_EQ(form.text(customer) + form.text("MaskEdBox38"), QString());
}

TEST(Schedule, AJobThatAnotherDeskDeletedLeavesNoOtherInItsPlace)
{
    Desk desk;
    Database &schedule = *desk.brumela.BDAGENDA;
    schedule.execute(
        "INSERT INTO AGENDA (VEICULO, DTTERPROV) VALUES ('GOL', '2024-05-09'), ('UNO', '2024-05-09')");
    Screen form = desk.open("Form34");
    pickDay(form, {2024, 5, 9});
    // The grid was filled before this and still shows UNO, so the form finds out only when it
    // tries to load the job.
    schedule.execute("DELETE FROM AGENDA WHERE VEICULO = 'UNO'");
    const QStringList gone = {"ATENÇÃO!: ESTE REGISTRO FOI EXCLUÍDO POR OUTRA ESTAÇÃO!"};
    for (const bool byKey : {false, true}) {
        form.choose(jobs, "GOL");
        // Shows that the button was on for GOL, so that finding it off below means something.
        EXPECT_TRUE(form.isEnabled("Command3D3"));
        if (byKey)
            form.press(Qt::Key_Down);
        else
            form.choose(jobs, "UNO");
        EXPECT_EQ(desk.messages(), gone);
        // GOL must not stay on display under the mark of another job, where saving or deleting
        // would hit the wrong one.
        EXPECT_EQ(form.text("Text16"), QString());
        EXPECT_FALSE(form.isEnabled("Command3D3"));
    }
}

TEST(Schedule, ANewJobIsOfTheDayOnWhichItIsEntered)
{
    Desk desk;
    Database &schedule = *desk.brumela.BDAGENDA;
    schedule.execute("INSERT INTO AGENDA (VEICULO, DTAGENDA, DTINICIO, DTTERPROV, CLIENTE, PLACA) VALUES "
                     "('GOL', '2024-05-01', '2024-05-09', '2024-05-09', 'ANA', 'AAA1111')");
    const QString today = QDate::currentDate().toString(Qt::ISODate);
    Screen form = desk.open("Form34");
    // Stands for a date left over from an earlier day. Saving the new job must put today's in its
    // place.
    form.enter(customer).find<DateBox>("MaskEdBox38")->setDate({2024, 5, 3}); // the window was left open
    form.type("MaskEdBox1", "07052024").type("MaskEdBox2", "09052024").type(customer, "BETO");
    form.type("Text16", "UNO").type("Text14", "BBB2222").click(save);

    // The next one is typed over the one that is shown.
    pickDay(form, {2024, 5, 9});
    // Another customer and plate typed over a loaded job raise the question whether to add a new
    // record. GOL's own row stays as it was.
    form.choose(jobs, "GOL").type(customer, "CAIO").type("Text14", "CCC3333").click(save);
    EXPECT_EQ(desk.messages().mid(1), QStringList({"ATENÇÃO!: INCLUIR COMO NOVO REGISTRO?",
                                                   "ATENÇÃO: AGENDAMENTO GRAVADO COM SUCESSO!"}));
    // Here the customer stays the same, so the job is updated in place and takes the booking date
    // that was typed.
    form.choose(jobs, "GOL").type("MaskEdBox38", "02052024").type("Text14", "AAA1112").click(save);
    EXPECT_EQ(schedule.value("SELECT group_concat(CLIENTE || PLACA || DTAGENDA, ' ') FROM AGENDA").toString(),
              "ANAAAA11122024-05-02 BETOBBB2222" + today + " CAIOCCC3333" + today);
}

TEST(Schedule, AJobsTelephoneGoesWithItsCustomer)
{
    Desk desk;
    desk.run("INSERT INTO CLIENTES (NOME, TELEFONE) VALUES ('ANA', '3222'), ('BETO', NULL)");
    desk.brumela.BDAGENDA->execute("INSERT INTO AGENDA (VEICULO, CLIENTE, TELEFONE, DTTERPROV) VALUES "
                                   "('GOL', 'ANA', '3222', '2024-05-09'), ('UNO', 'CAIO', '9999', "
                                   "'2024-05-09')");
    // A telephone stays while the name is still the same customer: "ana" differs in case only, and
    // "CAIO REIS" merely adds to CAIO. DAVI, who is not in CLIENTES, and BETO, who has no number,
    // leave the box empty.
    const struct {
        QString job, name, telephone;
    } cases[] = {{"GOL", "DAVI", ""},
                 {"GOL", "BETO", ""},
                 {"GOL", "ana", "3222"},
                 {"UNO", "BETO", ""},
                 {"UNO", "CAIO REIS", "9999"}};
    Screen form = desk.open("Form34");
    pickDay(form, {2024, 5, 9});
    for (const auto &[job, name, wanted] : cases) {
        form.choose(jobs, job).type(customer, name);
        EXPECT_EQ(form.enter("Text16").text(telephone), wanted) << job.toStdString() << name.toStdString();
    }
    // A number typed by hand is not the old customer's, so it stays when the name changes.
    form.type(telephone, "8888").type(customer, "BETO");
    EXPECT_TEXT(form.enter("Text16").text(telephone), "8888");
}
