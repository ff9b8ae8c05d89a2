/*
 * Checks how the plan of preventive maintenance projects its dates and how its two windows, Form24
 * and Form33, store it. The projection divides the km still to run by the monthly average and adds
 * the months to the opening date. Form24 is opened with the data of an order, while Form33 finds
 * its plan by the plate typed into it. Fields are worked on when the focus leaves them, so many
 * checks enter another field first. Reading the messages empties them, so each check covers only
 * what came since the last.
 */
#include "desk.h"
#include "refusals.h"

#include "platform/database/values.h"
#include "vehiclecare/planitems.h"
#include "vehiclecare/projection.h"

#include <QApplication>
#include <QMouseEvent>

#include <gtest/gtest.h>

namespace
{

const QString save = "Command3D6", plate = "Text14";
const QString plateTaken = "ATENÇÃO: JÁ EXISTE MANUTENÇÃO PREVENTIVA PARA ESTA PLACA!";
// The notice and the question that follow when an unknown plate is left, in this order.
const QStringList noPlan = {
    "ATENÇÃO: NÃO FOI CRIADA MANUTENÇÃO PREVENTIVA PARA ESTE VEÍCULO A PARTIR DE UMA OS!",
    "ATENÇÃO: Você deseja incluir uma Manutenção Preventiva?"};

// Begins each test with two plans: AAA1111 has km, dates and an opening, while most columns of
// BBB2222 are NULL, so that leftovers of the first would show in the second.
class Plans : public testing::Test
{
protected:
    Plans()
    {
        desk.run(
            "INSERT INTO MANUT (PLACA, VEICULO, CLIENTE, FONE, EMAIL, KMMEDIA, ABERTURA, AR, TROCAKM, "
            "TROCADT, FILTROOKM) VALUES "
            "('AAA1111', 'GOL', 'ANA', '3222', 'ana@a.br', 1000, '2024-03-10', 'S', 45000, '2024-01-01', "
            "50000), ('BBB2222', 'UNO', 'BETO', '3333', NULL, 500, NULL, 'N', NULL, NULL, NULL)");
    }
    QString plans() { return desk.value("SELECT group_concat(PLACA || ' ' || CLIENTE, ', ') FROM MANUT"); }
    // Fills the client, the phone and the monthly average. An order without the last two is
    // refused in the first test of the windows.
    static Screen &typeOwner(Screen &form)
    {
        return form.type("Text18", "CAIO").type("Text6", "3444").type("Text2", "2000");
    }

    Desk desk;
    const QString today = dateText(QDate::currentDate());
};

} // namespace

TEST(Projection, CountsWholeMonthsFromTheOpening)
{
    // In the first row (45000 - 40000) / 1000 gives 5 months, from March to August. 2.5 months
    // become 2, 3.5 become 4 and -2.5 become -2, which leads back to November. From 31 January,
    // one month ends on 29 February, the last day there is. An empty day means that no date may
    // come out.
    const struct {
        QString current, due, average, opening, day;
    } cases[] = {
        {"40000", "45000", "1000", "10/03/2024", "10/08/2024"},
        {" 40.000", "45000", "1000", "10/03/2024", "10/08/2024"},
        {"10000", "15000", "2000", "15/01/2025", "15/03/2025"}, // halves go to the even month
        {"10000", "17000", "2000", "15/01/2025", "15/05/2025"},
        {"10000", "5000", "2000", "15/01/2025", "15/11/2024"},
        {"10000", "12000", "2000", "31/01/2024", "29/02/2024"},
        {"", "12000", "2000", "31/01/2024", ""},
        {"40 mil", "12000", "2000", "31/01/2024", ""},
        {"10000", "000", "2000", "31/01/2024", ""},
        {"10000", "12000", "0,4", "31/01/2024", ""},
        {"1", "100000", "1", "31/01/2024", ""},
        {"100000", "1", "1", "31/01/2024", ""},
        {"1", "99999999999999999999", "1", "31/01/2024", ""},
    };
    for (const auto &[current, due, average, opening, day] : cases) {
        const auto months = monthsToRun(current, due, average);
        // Either step may give nothing: the months, or the date if it lies too far away. The
        // opening is taken without a check, so each row needs a valid one.
        const auto projected = months ? monthsLater(*parseDate(opening), *months) : std::nullopt;
        EXPECT_EQ(projected ? dateText(*projected) : QString(), day) << qPrintable(current + ' ' + due);
    }
}

TEST_F(Plans, AnOrderBeginsThePlanOfItsVehicle)
{
    Screen form = desk.open("Form24", {.PLACAMP = "CCC3333",
                                       .KMMP = "40000",
                                       .CLIENTEMP = "CAIO",
                                       .VEICULOMP = "PALIO",
                                       .EQUIPMP = {"N", "S", "N", "N", "N", "N", "S", "N", "N", "N", "N"}});
    EXPECT_EQ(form.text("MaskEdBox6"), today);
    // The faults are told one at a time, first the phone and then, once it is typed, the average.
    form.click(save).type("Text6", "3444").click(save);
    EXPECT_EQ(desk.messages(), QStringList({"ATENÇÃO: TELEFONE DO CLIENTE NÃO PREENCHIDO!",
                                            "ATENÇÃO: KM MÉDIA MENSAL NÃO PREENCHIDO!"}));

    // Tab leads through every km and its date. The oil's km is copied, and each copy gets its date.
    form.type("MaskEdBox6", "10032024").type("Text2", "1000").type("Text4", "45.000");
    // Two stops for each item, its km at even counts and its date at odd ones. Only an empty km is
    // filled, so the copies made from the oil's km stay and can be checked. After the last stop,
    // Tab must reach the save button.
    for (int i = 0; i < 2 * planItems().size(); ++i) {
        if (i % 2 == 0 && form.text(form.focus()).isEmpty())
            form.type(form.focus(), "50000");
        form.press(Qt::Key_Tab);
    }
    EXPECT_EQ(form.focus(), save);
    form.click(save);
    EXPECT_FALSE(form.isOpen());
    // The two S in EQUIPMP come back in Dir and GAS, while AR and ATIVO are N.
    EXPECT_EQ(desk.value("SELECT VEICULO || CLIENTE || AR || Dir || GAS || ATIVO || ABERTURA FROM MANUT "
                         "WHERE PLACA = 'CCC3333'"),
              QString("PALIOCAIONSSN2024-03-10"));
    // The filters FILTROO and FILTROA carry the oil's 45000 and its date, and the other items
    // their own 50000.
    for (const PlanItem &item : planItems())
        EXPECT_EQ(desk.value("SELECT " + item.kmColumn() + " || ' ' || " + item.dateColumn() +
                             " FROM MANUT WHERE PLACA = 'CCC3333'"),
                  QStringList({"TROCA", "FILTROO", "FILTROA"}).contains(item.column)
                      ? QString("45000 2024-08-10")
                      : QString("50000 2025-01-10"))
            << qPrintable(item.column);
}

TEST_F(Plans, PassingThroughProjectsButCopiesNothing)
{
    // The stored plan wins over the order: the client stays ANA, not OUTRO, and the plate is found
    // in small letters.
    Screen form = desk.open("Form24", {.PLACAMP = "aaa1111", .KMMP = "40000", .CLIENTEMP = "OUTRO"});
    EXPECT_EQ(form.text("Text18") + form.text("MaskEdBox2"), QString("ANA01/01/2024"));
    // Leaving Text4 unchanged gives a new date, 5 months from today for the 5000 km left at 1000 a
    // month. The filter keeps its 50000, because a km that wasn't typed isn't copied.
    form.enter("Text4").enter("Text1");
    EXPECT_EQ(texts(form, {"MaskEdBox2", "Text5"}), dateText(QDate::currentDate().addMonths(5)) + "|50000");

    // 31 February is refused, and the focus goes back to the field.
    form.type("MaskEdBox23", "31022024").click(save);
    EXPECT_EQ(desk.messages(), QStringList("ATENÇÃO!: DATA INVALIDA"));
    EXPECT_EQ(form.focus(), QString("MaskEdBox23"));
    form.type("MaskEdBox23", "").type("Text1", "").enter("MaskEdBox6");
    EXPECT_EQ(form.text("MaskEdBox6"), today);
    form.click(save);
    // Text1 was emptied before the save, yet the stored address is still there. The date is the
    // projected one.
    EXPECT_EQ(desk.value("SELECT EMAIL || TROCADT FROM MANUT"),
              "ana@a.br" + QDate::currentDate().addMonths(5).toString(Qt::ISODate));
}

TEST_F(Plans, DatesFollowTheKmTheAverageAndTheOpening)
{
    const auto inMonths = [](int months) { return dateText(QDate::currentDate().addMonths(months)); };
    const QStringList oilAndFilters = {"Text4", "MaskEdBox2", "Text5", "MaskEdBox3", "Text7", "MaskEdBox4"};
    Screen form = desk.open("Form33").type(plate, "CCC3333");
    // Without the current km nothing can be projected, and the oil's km isn't copied to the
    // filters yet.
    form.type("Text4", "45000").type("Text23", "50000").type("Text2", "1000").enter("Text1");
    EXPECT_EQ(texts(form, oilAndFilters), "45000|||||");
    // Now 5 months can be counted, and both filters take over the km and its date.
    form.type("Text12", "40.000").enter("Text1");
    EXPECT_EQ(texts(form, oilAndFilters), QStringList(3, "45000|" + inMonths(5)).join('|'));
    EXPECT_EQ(form.type("Text12", "151.000").text("Text12"), "151000");
    form.type("Text12", "40000").enter("Text1");

    // Text7 gets a km of its own, so the new 46000 goes only to Text5. The three dates lie 6, 6
    // and 20 months ahead.
    form.type("Text7", "60000").type("MaskEdBox17", "01062030").type("Text4", "46000").enter("Text1");
    EXPECT_EQ(texts(form, oilAndFilters),
              "46000|" + inMonths(6) + "|46000|" + inMonths(6) + "|60000|" + inMonths(20));
    // At 2000 a month, 6000 km take 3 months and 20000 km take 10, counted from the new opening of
    // 10/03/2024. The date typed by hand in MaskEdBox17 isn't recalculated.
    form.type("Text2", "2000").type("MaskEdBox6", "10032024").enter("Text1");
    EXPECT_EQ(texts(form, oilAndFilters), "46000|10/06/2024|46000|10/06/2024|60000|10/01/2025");
    EXPECT_EQ(form.text("MaskEdBox17"), "01/06/2030");
    // Emptying the oil's km takes away its date and the copy in Text5, but not the 60000 that was
    // typed.
    form.type("Text4", "").enter("Text1"); // the km was meant for another line
    EXPECT_EQ(texts(form, oilAndFilters), "||||60000|10/01/2025");
    form.closeFrame();

    // A stored plan shows again what it holds. Its dates count from today, as the km does.
    form = desk.open("Form24", {.PLACAMP = "AAA1111", .KMMP = "40000"});
    // Once the km is emptied, the oil shows its stored date again and the filter its stored 50000,
    // due in 10000 / 1000 = 10 months. A copy of 46000 must not remain there.
    form.type("Text4", "46000").enter("Text1").type("Text4", "").enter("Text1");
    EXPECT_EQ(texts(form, oilAndFilters), "|01/01/2024|50000|" + inMonths(10) + "||");
    // At 500 a month the 5000 km left take 10 months. The save also moves the stored opening to
    // today.
    form.type("Text4", "45000").type("Text2", "500").click(save);
    EXPECT_EQ(desk.value("SELECT TROCADT || ABERTURA FROM MANUT"),
              QDate::currentDate().addMonths(10).toString(Qt::ISODate) +
                  QDate::currentDate().toString(Qt::ISODate));
}

TEST_F(Plans, AChangedPlateRenamesTheOrdersPlanButTakesNoOthers)
{
    Screen form = desk.open("Form24", {.PLACAMP = "AAA1111"});
    // A blank plate and the plate of another plan are both refused. The free one, typed
    // afterwards, renames the plan and adds no second row.
    form.type(plate, " ").click(save).type(plate, "bbb2222").click(save);
    EXPECT_EQ(desk.messages(), QStringList({"ATENÇÃO: NECESSÁRIA A PLACA DO VEÍCULO", plateTaken}));
    form.type(plate, "AAA1B11").click(save);
    EXPECT_EQ(plans(), QString("AAA1B11 ANA, BBB2222 BETO"));
}

TEST_F(Plans, ATypedPlateShowsItsPlanAndNothingOfTheOneBefore)
{
    Screen form = desk.open("Form33");
    // The asterisk stands for the rest of the plate. Entering the field again without a change
    // must not load the plan anew, or the typed 9999 would be lost.
    form.type("Text12", "40000").type(plate, "aaa*").type("Text6", "9999").enter(plate).enter("Text16");
    EXPECT_EQ(form.text(plate) + form.text("Check1") + form.text("Text6"), QString("AAA1111S9999"));

    form.type(plate, "BBB2222").click(save); // only shows that plan, and saves nothing
    EXPECT_TRUE(form.isOpen());
    // BBB2222 has no values for these fields, so anything shown would come from AAA1111. The
    // current km typed at the start stays.
    EXPECT_EQ(form.text("Text1") + form.text("Text4") + form.text("MaskEdBox2"), QString());
    EXPECT_EQ(form.text("MaskEdBox6") + form.text("Text12"), today + "40000");
    form.type("Text18", "BETO LIMA").type("Text3", "99999999999").click(save);
    EXPECT_EQ(desk.messages(), QStringList("ATENÇÃO!: VALOR INVALIDO"));
    form.type("Text3", "1200000").click(save);
    EXPECT_EQ(plans(), QString("AAA1111 ANA, BBB2222 BETO LIMA"));
}

TEST_F(Plans, ANewPlateIsAddedOnlyAfterAYes)
{
    Screen form = desk.open("Form33");
    desk.answer = false;
    // The plan of AAA1111 is shown first, so that the fields must be cleared for CCC3333 although
    // the answer is no.
    form.type(plate, "AAA1111").enter("Text16").type(plate, "CCC3333").enter("Text16");
    EXPECT_EQ(desk.messages(), noPlan);
    EXPECT_EQ(form.text("Text16") + form.text("Text4") + form.text("Check1"), QString("N"));
    // After a no, saving asks again and stores nothing. What was typed stays in the form, so the
    // later yes can save it.
    typeOwner(form).click(save);
    EXPECT_EQ(desk.messages(), noPlan);
    EXPECT_EQ(plans(), QString("AAA1111 ANA, BBB2222 BETO"));
    desk.answer = true;
    form.click(save);
    EXPECT_EQ(plans(), QString("AAA1111 ANA, BBB2222 BETO, CCC3333 CAIO"));
}

TEST_F(Plans, APlanThatAnotherDeskAddedMeanwhileStays)
{
    Screen form = desk.open("Form33");
    typeOwner(form.type(plate, "CCC3333"));
    // The plate was free when the question was answered, so the save itself has to notice the row
    // that came in between. CAIO stays in the form and DORA in the table.
    desk.run("INSERT INTO MANUT (PLACA, CLIENTE) VALUES ('CCC3333', 'DORA')");
    EXPECT_EQ(form.click(save).text("Text18"), QString("CAIO"));
    EXPECT_EQ(desk.messages(), noPlan + QStringList(plateTaken));
    EXPECT_TRUE(plans().endsWith("CCC3333 DORA"));
}

TEST_F(Plans, BothWindowsTestTheRights)
{
    for (const QString &window : QStringList({"Form24", "Form33"})) {
        // A new plate asks for ICA and a stored one for ACA, and both windows must test both. The
        // flag is given back after each round, so that only one is withheld at a time.
        for (const auto &[flag, typed] :
             {std::pair<QString, QString>("ICA", "CCC3333"), {"ACA", "AAA1111"}}) {
            desk.brumela.PERMISSOES[flag] = "N";
            Screen form = desk.open(window, {.PLACAMP = typed});
            typeOwner(form.type(plate, typed)).click(save).closeFrame();
            EXPECT_EQ(desk.messages().last(), refusedFlag);
            desk.brumela.PERMISSOES[flag] = "S";
        }
    }
    desk.brumela.NIVELACESSO = "LORD";
    desk.open("Form24", {.PLACAMP = "AAA1111"}).type("Text18", "CAIO").click(save).closeFrame();
    EXPECT_EQ(desk.messages(), QStringList(onlyConsults));
    EXPECT_EQ(plans(), QString("AAA1111 ANA, BBB2222 BETO"));

    desk.brumela.PERMISSOES["CCA"] = "N";
    // Without CCA, Form24 doesn't open at all. Form33 does, but shows nothing of the plan. Each
    // gives one refusal.
    EXPECT_FALSE(desk.open("Form24", {.PLACAMP = "AAA1111"}).isOpen());
    EXPECT_EQ(desk.open("Form33").type(plate, "AAA1111").enter("Text16").text("Text18"), QString());
    EXPECT_EQ(desk.messages(), QStringList(2, refusedFlag));
}

TEST_F(Plans, WithoutTheTableNoWindowOpens)
{
    desk.run("DROP TABLE MANUT");
    // The failed opening must not leave the hub blocked, and neither may the order's button below
    // block its own window.
    guarded([&] { desk.open("Form33"); });
    EXPECT_FALSE(desk.hub->isBlocked());
    Screen order = desk.open("Form11", {.MODO = 2});
    EXPECT_FALSE(order.type(plate, "AAA1111").click("Command3D30").window()->isBlocked());
    // One message for each of the two ways, ending in the address from the settings.
    EXPECT_EQ(desk.messages().filter("MÓDULO"),
              QStringList(2, "ATENÇÃO: O MÓDULO NÃO ESTÁ DISPONÍVEL. ENTRE EM CONTATO COM O SUPORTE: " +
                                 desk.brumela.settings.value("suporte/email")));
}

TEST_F(Plans, TheFrameTakesTheCaptionAway)
{
    Screen form = desk.open("Form33");
    ASSERT_EQ(form.enter("Text21").enter(save).text("caption"), QString("Gravar"));
    QWidget *frame = form.find("Frame3");
    const QPoint place(3, frame->height() / 2);
    // The move is sent straight to the frame, so the test doesn't depend on where a real pointer
    // is.
    QMouseEvent move(QEvent::MouseMove, place, frame->mapToGlobal(place), Qt::NoButton, {}, {});
    QApplication::sendEvent(frame, &move);
    EXPECT_FALSE(form.isVisible("caption"));
}

TEST_F(Plans, TheOrderScreenReachesPlanAndCheckList)
{
    // CHECK is a keyword of SQL, so the table's name needs quotes.
    desk.run(
        "INSERT INTO \"CHECK\" (CLIENTE, VEICULO, PLACA, KM) VALUES ('CAIO', 'PALIO', 'CCC3333', '40000')");
    Screen order = desk.open("Form11", {.MODO = 2});
    Screen list = order.type("Text35", "1").click("Command3D29").opened();
    EXPECT_EQ(list.text("Text40"), QString("CCC3333"));
    list.click("Command3D1");

    // The order has taken the plate, the km and the vehicle from the check list and hands them on
    // to the plan.
    Screen plan = order.click("Command3D30").opened();
    EXPECT_EQ(desk.messages().last(), QString("ATENÇÃO: Você deseja incluir Manutenção Preventiva?"));
    EXPECT_EQ(plan.text("Text12") + plan.text("Text16"), QString("40000PALIO"));
    plan.type("Text6", "3444").type("Text2", "1000").click(save);
    EXPECT_TRUE(plans().endsWith("CCC3333 CAIO"));
    // The plan is stored by now, so the same button opens it without a question.
    EXPECT_EQ(order.click("Command3D30").opened().text("Text6"), QString("3444"));
    EXPECT_EQ(desk.messages(), QStringList());
}
