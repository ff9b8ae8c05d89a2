#include "desk.h"

#include "login/exitwindow.h"
#include "mainwindow/help.h"
#include "mainwindow/helptopics.h"
#include "mainwindow/mainwindow.h"
#include "mainwindow/reminders.h"
#include "registers/customers.h"

#include <QAction>
#include <QApplication>
#include <QDate>
#include <QFile>
#include <QMenu>
#include <QTest>

#include <gtest/gtest.h>

namespace
{

class MainWindow : public testing::Test
{
protected:
    // Picks a menu item or clicks a button. Its gates hold also while the window that it opens isn't built.
    void pick(const QString &name)
    {
        if (auto *item = hub.window()->findChild<QAction *>(name)) {
            item->setEnabled(true);
            item->trigger();
        } else {
            hub.find(name)->setEnabled(true);
            hub.click(name);
        }
        QApplication::processEvents();
    }

    Desk desk;
    Screen hub = desk.open<Form2>();
};

const QString flag = "DESCULPE, SUA SENHA NÃO PERMITE ACESSO A ESTE MÓDULO!";
const QString level = "ATENÇÃO!: DESCULPE, SUA SENHA NÃO PERMITE ACESSAR ESTE MÓDULO";
const QString denied = "ATENÇÃO: ACESSO NEGADO!";

} // namespace

TEST_F(MainWindow, RefusesWhatAUserMayNotDo)
{
    const struct {
        QString item, level, missingFlag, answer;
    } cases[] = {
        {"menu131", "MENTOR", "PRA", flag}, // below a submenu that is refused
        {"menu131", "MANTRA", "", level},
        {"menu133", "LORD", "", level},
        {"menum", "LORD", "PCD", flag}, // the flag comes first, and alone
        {"menum", "LORD", "", level},
        {"menum2", "LORD", "PRA", level}, // this one follows another flag
        {"menu1030", "LORD", "PRA", flag},
        {"menu352", "MENTOR", "PRF", flag},
        {"menu354", "MANTRA", "", level},
        {"menu1020", "MENTOR", "PRA", flag},
        {"menu27", "MANTRA", "PRM", flag},
        {"menu27", "MANTRA", "", denied},
        {"menu34", "LORD", "", denied},
        {"menu61", "MENTOR", "CGE", flag},
        {"menuativ", "MANTRA", "", "ATENÇÃO!: DESCULPE, SUA SENHA NÃO PERMITE IMPRESSÃO DESTE RELATÓRIO"},
        {"armor1", "LORD", "", level},
        {"menu41", "MANTRA", "", "ATENÇÃO: NÃO MEXE AÍ...!"},
        {"menu44", "LORD", "", denied},
        {"menu441", "ROOKIE", "", denied},
        {"Command3D9", "MENTOR", "PEM", flag},
        {"Command3D1", "LORD", "", level},
        {"Command3D13", "MANTRA", "", denied},
    };
    for (const auto &test : cases) {
        desk.brumela.NIVELACESSO = test.level;
        desk.brumela.PERMISSOES[test.missingFlag] = "N";
        pick(test.item);
        EXPECT_EQ(desk.messages(), QStringList{test.answer}) << test.item.toStdString();
        EXPECT_FALSE(hub.window()->isBlocked());
        desk.brumela.PERMISSOES[test.missingFlag] = "S";
    }
    EXPECT_EQ(desk.printouts(), QStringList());
}

TEST_F(MainWindow, TellsTheRefusalWhenASubmenuOpens)
{
    auto *submenu = hub.window()->findChild<QMenu *>("menu113");
    for (const QString allowed : {"S", "N"}) {
        desk.brumela.PERMISSOES["PRA"] = allowed;
        submenu->popup({});
        QApplication::processEvents();
        submenu->close();
        EXPECT_EQ(desk.messages(), allowed == "S" ? QStringList() : QStringList{flag});
    }
}

TEST_F(MainWindow, WaitsForTheWindowThatItOpened)
{
    for (const char *item : {"Command3D7", "menu11"}) {
        pick(item);
        auto *customers = hub.window()->findChild<Form4 *>();
        ASSERT_TRUE(customers && hub.window()->isBlocked());
        hub.closeFrame();
        EXPECT_TRUE(hub.isOpen());
        Screen(customers).closeFrame();
        EXPECT_FALSE(hub.window()->isBlocked());
    }
}

// The same window for two purposes: neither takes the place of the other.
TEST(Windows, StayInTheirModeBesideOthers)
{
    Desk desk;
    Window *first = desk.hub->openBeside("Form20", {.MODO = 345});
    Window *second = desk.hub->openBeside("Form20", {.MODO = 346});
    EXPECT_NE(first, second);
    EXPECT_EQ(first, desk.hub->openBeside("Form20", {.MODO = 345}));
    EXPECT_FALSE(desk.hub->isBlocked());
    first->close();
    second->close();
}

TEST_F(MainWindow, MarksPartsByTheirStock)
{
    desk.run("INSERT INTO PECAS (CODIGO, ESTOQUE, ESTMIN, ATIVO) VALUES "
             "('A', 0, NULL, 'S'), ('B', NULL, 5, 'N'), ('C', -2, 0, NULL), ('D', NULL, NULL, 'S')");
    desk.run("CREATE TEMP TRIGGER BROKEN BEFORE UPDATE ON PECAS WHEN NEW.CODIGO = 'C' "
             "BEGIN SELECT RAISE(ABORT, 'disco'); END");
    const QString all = "SELECT group_concat(CODIGO || ifnull(ATIVO, '-'), ' ') FROM PECAS";
    pick("menuativ");
    EXPECT_FALSE(desk.messages().last().contains("TAREFA ENCERRADA!"));
    EXPECT_EQ(desk.value(all), "AS BN C- DS");

    desk.run("DROP TRIGGER BROKEN");
    pick("menuativ");
    EXPECT_EQ(desk.messages().mid(1), QStringList{"ATENÇÃO: TAREFA ENCERRADA!"});
    EXPECT_EQ(desk.value(all), "AN BS CS DN");
}

TEST_F(MainWindow, AsksForTheArchiveCode)
{
    const QStringList refused = {"ATENÇÃO: ARQUIVAMENTO NÃO DISPONÍVEL!"};
    const struct {
        QString code;
        QStringList answer;
    } cases[] = {{"tolvaq", refused}, {"TOLVAQ ", refused}, {"TOLVAQS", refused}, {"", {}},
                 {"  ", {}},          {"TOLVAQ", {}}};
    for (const auto &test : cases) {
        pick("armor1");
        EXPECT_EQ(hub.focus(), "Text12");
        hub.type("Text12", test.code).press(Qt::Key_Tab);
        EXPECT_EQ(hub.focus(), "Command1");
        hub.click("Command1");
        EXPECT_EQ(desk.messages(), test.answer) << test.code.toStdString();
        EXPECT_FALSE(hub.isVisible("Frame3D2"));
    }
}

TEST_F(MainWindow, RemindsOfTheDayAndTheWeekendBefore)
{
    const QDate monday(2032, 3, 1); // in a leap year
    desk.run("INSERT INTO CLIENTES (NOME, NASC) VALUES ('HOJE', '1980-03-01'), ('DOMINGO', '1980-02-29'), "
             "('SABADO', '1981-02-28'), ('SEXTA', '1981-02-27')");
    desk.run("INSERT INTO MANUT (PLACA, CLIENTE, TROCADT, VELASDT) VALUES "
             "('AAA1234', 'FROTA', '2032-03-01', '2032-03-02')");
    desk.run("INSERT INTO CTASPAGAR (TIPO, NOMECREDOR, VENCIMENTO, PAGAMENTO, VALORR) VALUES "
             "('C', 'RECEBER', '2032-03-01', NULL, 10), ('D', 'PAGAR', '2032-03-01', NULL, -10), "
             "('C', 'RECEBIDA', '2032-03-01', '2032-03-01', 10), ('D', 'VENCIDA', '2032-02-29', NULL, -10)");
    const struct {
        QString title, listed;
    } lists[] = {{"ANIVERSARIANTES DO DOMINGO", "DOMINGO"},
                 {"ANIVERSARIANTES DO SÁBADO", "SABADO"},
                 {"ANIVERSARIANTES", "HOJE"},
                 {"CONTAS A PAGAR NO PERÍODO", "PAGAR"},
                 {"CONTAS A RECEBER NO PERÍODO", "RECEBER"},
                 {"MANUTENÇÕES PREVENTIVAS", "FROTA"}};
    printReminders(desk.brumela, monday);
    const QStringList found = desk.printouts();
    ASSERT_EQ(found.size(), std::size(lists));
    for (int i = 0; i < found.size(); ++i) {
        EXPECT_TRUE(found[i].startsWith(lists[i].title + ": ")) << found[i].toStdString();
        const QString text = found[i].mid(lists[i].title.size() + 2).remove(lists[i].title);
        for (const char *name : {"HOJE", "DOMINGO", "SABADO", "SEXTA", "PAGAR", "VENCIDA", "RECEBER",
                                 "RECEBIDA", "FROTA", "TROCA DE VELAS"})
            EXPECT_EQ(text.contains(name), name == lists[i].listed) << found[i].toStdString();
    }
    EXPECT_TRUE(desk.messages().isEmpty());

    // A list of the menu doesn't open under the title of the last one.
    pick("menu131");
    EXPECT_TRUE(desk.printouts().value(0).startsWith("CLIENTES: "));

    // A double click opens them once.
    hub.click("Command3D14");
    const qsizetype once = desk.printouts().size();
    hub.click("Command3D14");
    QTest::mouseDClick(hub.find("Command3D14"), Qt::LeftButton);
    QTest::mouseRelease(hub.find("Command3D14"), Qt::LeftButton);
    EXPECT_EQ(desk.printouts().size(), once);

    // One that can't be printed says why, and the others follow.
    QFile::remove(desk.brumela.folder + "/RELMP.RPT");
    printReminders(desk.brumela, monday.addDays(1));
    EXPECT_EQ(desk.printouts().size(), 3);
    EXPECT_TRUE(desk.messages().value(0).contains("RELMP.RPT"));
}

TEST_F(MainWindow, EndsInTheFarewell)
{
    for (const char *way : {"Command3D5", "menu71", "frame"}) {
        auto *window = new Form2(desk.brumela);
        window->show();
        hub = Screen(window);
        if (qstrcmp(way, "frame") == 0)
            hub.closeFrame();
        else
            pick(way);
        EXPECT_FALSE(hub.isOpen()) << way;
        int farewells = 0;
        for (QWidget *widget : QApplication::topLevelWidgets())
            if (auto *farewell = dynamic_cast<Form27 *>(widget)) {
                farewells += farewell->isVisible();
                delete farewell;
            }
        EXPECT_EQ(farewells, 1) << way;
    }
    EXPECT_TRUE(desk.messages().isEmpty());
}

TEST(Help, ShowsTheTextOfATitle)
{
    for (const QString &topic : helpTopics())
        EXPECT_EQ(helpText(topic).isEmpty(), topic == QString("Excluir uma Seguradora"))
            << topic.toStdString();

    Desk desk;
    Screen help(desk.hub->openBeside("Form20"));
    help.choose("Combo1", "Consultar Peças");
    EXPECT_EQ(help.text("Text1"), "");
    help.click("Command3D2");
    EXPECT_TRUE(help.text("Text1").contains("exibidas as peças"));
    help.type("Combo1", "Fazer o Backup").click("Command3D2");
    EXPECT_TRUE(help.text("Text1").startsWith("Primeiro, "));
    help.type("Combo1", "fazer o backup").click("Command3D2");
    EXPECT_EQ(help.text("Text1"), "");
    help.click("Command3D1");
    EXPECT_FALSE(help.isOpen());
}
