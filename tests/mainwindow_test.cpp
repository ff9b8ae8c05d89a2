/*
 * Works through the main window: where each menu item and button leads, whom it refuses, and the
 * tasks that the window does itself. A test picks an item by its name and then gathers the
 * messages, printouts and windows that came up. The gates of an item are also called directly,
 * with one right or level changed at a time. Messages and printouts are emptied when they are
 * read, so what an earlier pick brought up must be collected before the next. Smaller tests cover
 * the windows opened beside others, the reminders, the farewell and the help.
 */
#include "desk.h"

#include "login/exitwindow.h"
#include "mainwindow/help.h"
#include "mainwindow/helptopics.h"
#include "mainwindow/mainwindow.h"
#include "mainwindow/menu.h"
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
    // Picks a menu item or clicks a button.
    void pick(const QString &name)
    {
        // Menu items are actions and buttons are widgets, so a name without an action is clicked
        // as a button.
        if (auto *item = hub.window()->findChild<QAction *>(name))
            item->trigger();
        else
            hub.click(name);
        // Lets work that the pick left in the event queue run before anybody looks at the outcome.
        QApplication::processEvents();
    }

    // What a pick has brought up, which is put away again: "Title (mode)", "... beside" or "list TITLE".
    QString outcome()
    {
        // Opens a way to the protected member given. The using makes its name public here, but the
        // pointer formed from it still belongs to Window, so it can be used on any window without
        // a cast.
        struct Opened : Window {
            using Window::given;
        };
        QStringList found = desk.messages();
        for (const QString &printout : desk.printouts())
            found.append("list " + printout.section(": ", 0, 0));
        for (QWidget *widget : QApplication::topLevelWidgets()) {
            auto *window = qobject_cast<Window *>(widget);
            // Both hubs stay open throughout and aren't the outcome of a pick.
            if (!window || !window->isVisible() || window == hub.window() || window == desk.hub.get())
                continue;
            const int mode = (window->*&Opened::given).MODO;
            // Whether the hub is blocked tells a window that it waits for from one beside it. This
            // has to be read before the close below, which frees the hub again.
            found.append(window->windowTitle() + (mode ? QString(" (%1)").arg(mode) : QString()) +
                         (hub.window()->isBlocked() ? "" : " beside"));
            window->close();
        }
        // Deletes the closed windows that wait for their deletion, so that the next pick doesn't
        // come upon them.
        QApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        return found.join(" + ");
    }

    // The flags that the gates ask for, and the levels that they refuse.
    QString barred(const QList<Gate> &gates)
    {
        QStringList found;
        // Changes one setting, asks the gates and puts the old value back, so that a name is noted
        // only if this setting alone makes a gate refuse. all_of stops at the first refusal.
        const auto tryWith = [&](QString &setting, const QString &value, const QString &name) {
            const QString before = std::exchange(setting, value);
            if (!std::ranges::all_of(gates, [this](const Gate &gate) { return gate(desk.brumela); }))
                found.append(name);
            setting = before;
        };
        // Goes through a copy of the names, because the map itself is changed inside the loop.
        for (const QString &name : desk.brumela.PERMISSOES.keys())
            tryWith(desk.brumela.PERMISSOES[name], "N", name);
        // Only the flags are sorted. The levels follow in the order of their list, which gives PCD
        // PRA LORD MANTRA for menum.
        found.sort();
        for (const QString &name : QStringList{"LORD", "MANTRA", "ROOKIE", "MAGICA", "MENTOR"})
            tryWith(desk.brumela.NIVELACESSO, name, name);
        // Throws away the refusals that the gates have just told, which would otherwise be counted
        // as the outcome of the next pick.
        desk.messages();
        return found.join(' ');
    }

    Desk desk;
    // Must stay below desk, which opens it.
    Screen hub = desk.open<Form2>();
};

// The three refusals that most rows below expect: for a flag, for a level, and the short one that
// some items use for a level.
const QString flag = "DESCULPE, SUA SENHA NÃO PERMITE ACESSO A ESTE MÓDULO!";
const QString level = "ATENÇÃO!: DESCULPE, SUA SENHA NÃO PERMITE ACESSAR ESTE MÓDULO";
const QString denied = "ATENÇÃO: ACESSO NEGADO!";

} // namespace

TEST_F(MainWindow, EveryItemAndButtonLeadsWhereItSays)
{
    // Items in one row share their gates and their outcome. The flags and levels in barred each
    // refuse on their own. The outcome is written as outcome() builds it, with the mode in
    // brackets.
    const struct {
        QString items, barred, outcome;
    } cases[] = {
        {"menu11 Command3D7", "", "Cadastro de Clientes"},
        {"menu12 Command3D12", "", "Cadastro de Fornecedores / Credores"},
        {"menu13", "", "Mecânicos"},
        {"menu111", "", "Vendedores / Atendentes"},
        {"menu14 Command3D8", "", "Cadastro de Serviços"},
        {"menu15", "", "Cadastro de Linha de Peças / Produtos"},
        {"menu16 Command3D10", "", "Cadastro de Peças"},
        {"menu19 Command3D3", "", "Cadastro de Garantias"},
        {"menu17", "", "Cadastro de Seguradoras"},
        {"menu18", "", "Convênios"},
        {"menu110", "", "Cadastro de Contratos"},
        {"menu131 menu1000", "PRA LORD MANTRA", "list CLIENTES"},
        {"menu132 menu1001", "PRA LORD MANTRA", "list FORNECEDORES E CREDORES"},
        {"menu133 menu1002", "PRA LORD MANTRA", "list PEÇAS POR NOME"},
        {"menu138 menu1003", "PRA LORD MANTRA", "list PEÇAS POR CÓDIGO"},
        {"menu139 menu1004", "PRA LORD MANTRA", "list PEÇAS POR LINHA - CUSTO DO ESTOQUE"},
        {"menu140 menu1005", "PRA LORD MANTRA", "list PEÇAS POR FABRICANTE"},
        {"menu137 menu1007", "PRA LORD MANTRA", "list PEÇAS - BALCÃO"},
        {"menu136 menu1008", "PRA LORD MANTRA", "list SERVIÇOS"},
        {"menu135 menu1009", "PRA LORD MANTRA", "list GARANTIAS VENCIDAS"},
        {"menu134 menu1010", "PRA LORD MANTRA", "list GARANTIAS A VENCER"},
        {"menu72", "", "Marketing"},
        {"menu21 Command3D6", "", "Check List"},
        {"menu23 Command3D11", "", "Orçamento / Ordem de Serviço (1)"},
        {"menu24", "", "Orçamento / Ordem de Serviço (2)"},
        {"menu26", "", "Venda Balcão"},
        {"Command3D4", "", "Venda Balcão (1)"},
        {"Command3D15", "", "OS Rápida (1)"},
        {"Command3D2", "", "Manutenções Preventivas (691)"},
        {"bxav", "", "Baixa Avulsa no Estoque"},
        {"armor2", "", "Arquivo Morto (1)"},
        {"menu25 Command3D1", "LORD MANTRA", "Cotações"},
        {"menu22 Command3D9", "PEM", "Compras de Peças"},
        {"menu27", "PRM LORD MANTRA", "Reajustar Preços"},
        {"menu28", "", "VISTORIAS (691)"},
        {"menu291 menu1011", "PRA LORD MANTRA", "Requisições do Mês (346) beside"},
        {"menu292 menu1012", "PRA LORD MANTRA", "list REQUISIÇÕES PENDENTES"},
        {"menu293 menu1013", "PRA LORD MANTRA", "list VISTORIAS PENDENTES"},
        {"menu294 menu1014", "PRA LORD MANTRA", "Vistorias Realizadas no Mês (345) beside"},
        {"menu295 menu1015", "PRA LORD MANTRA", "list ORÇAMENTOS PENDENTES"},
        {"menu296 menu1016", "PRA LORD MANTRA", "Orçamentos Executados por Período (342) beside"},
        {"menum", "PCD PRA LORD MANTRA", "Ìtens comercializados no Mês (341) beside"},
        {"menum2", "PCD LORD MANTRA", "Ìtens comercializados no Mês (341) beside"},
        {"menu297", "PRA LORD MANTRA", "Vendas Balcão no Mês (344) beside"},
        {"menu298 menu1018", "PRA LORD MANTRA", "Ítens Comercializados por Período (341) beside"},
        {"menu34", "LORD MANTRA", "Cadastro de Contas Bancárias / Caixa"},
        {"menu31", "LORD MANTRA", "Cadastro de Centros de Custo"},
        {"menu32 Command3D13", "LORD MANTRA", "Movimentação em Contas"},
        {"menucart", "LORD MANTRA", "Cadastro de Juros de Cartões"},
        {"menunf", "", "Emissão de Nota Fiscal"},
        {"menu33", "", "Impressão de NFe (5)"},
        {"menu33v", "", "Impressão de CFe SAT (6)"},
        {"menu33a", "", "Arquivo para NF Paulista (500) beside"},
        {"menucannfe", "", "Cancelamento de NFe (14)"},
        {"menu352", "PRF LORD MANTRA", "list LANÇAMENTOS PENDENTES A PAGAR"},
        {"menu1020", "PRA LORD MANTRA", "list LANÇAMENTOS PENDENTES A PAGAR"},
        {"menu353", "PRF LORD MANTRA", "list LANÇAMENTOS PENDENTES A RECEBER"},
        {"menu1021", "PRA LORD MANTRA", "list LANÇAMENTOS PENDENTES A RECEBER"},
        {"menu354", "PRF LORD MANTRA", "Contas a Pagar por Período (23)"},
        {"menu1022", "PRA LORD MANTRA", "Contas a Pagar por Período (23)"},
        {"menu356", "PRF LORD MANTRA", "Contas Pagas por Período (40)"},
        {"menu1024", "PRA LORD MANTRA", "Contas Pagas por Período (40)"},
        {"menu357", "PRF LORD MANTRA", "Contas a Receber por Período (272)"},
        {"menu1025", "PRA LORD MANTRA", "Contas a Receber por Período (272)"},
        {"menu359", "PRF LORD MANTRA", "Contas Recebidas por Período (401)"},
        {"menu1027", "PRA LORD MANTRA", "Contas Recebidas por Período (401)"},
        {"menu61", "CGE", "Ponto de Equilibrio"},
        {"menu63", "CGE", "CURVA ABC - SERVIÇOS (101)"},
        {"menu64", "CGE", "CURVA ABC - PEÇAS (100)"},
        {"menu1030", "PRA", "Manutenções Preventivas (34) beside"},
        {"menuforma", "PRA LORD MANTRA", "Movimentação / Forma de Pagamento (3421) beside"},
        {"menujur", "PRA LORD MANTRA", "Movimento por Formas de Pagamento (299) beside"},
        {"menu1017", "PRA LORD MANTRA", "Apuração de Venda Balcão (348) beside"},
        {"menu1019", "PRA LORD MANTRA", "Notas Fiscais do Mês (343) beside"},
        {"menu1028", "PRA LORD MANTRA", "Comissão dos Mecânicos (347) beside"},
        {"menucomit", "PRA LORD MANTRA", "Comissão dos Mecânicos - por Ítem (346) beside"},
        {"menuag SSCommand1", "", "Agenda do Mecânico"},
        {"menu41", "LORD MANTRA", "Senhas"},
        {"menu44", "LORD MANTRA", "Cadastro de Usuários"},
        {"menu42", "", "Help! beside"},
        {"menu441", "LORD MANTRA ROOKIE", "Registro e Parâmetros do Sistema"},
    };
    desk.run("INSERT INTO REGISTRO (NOME) VALUES ('OFICINA')");
    // Collects the gates of each item that can be picked. The loop over the cases takes out what
    // it tries, so the rest is what no row covers.
    QMap<QString, QList<Gate>> untried;
    QStringList grey;
    for (const MenuItem &item : menuItems()) {
        const auto *entry = hub.window()->findChild<QAction *>(item.name);
        // Disabled items are listed apart, since they can't be picked. Items of the table without
        // an action in this window are passed over.
        if (entry && entry->isEnabled())
            untried[item.name] = item.gates;
        else if (entry)
            grey.append(item.name);
    }
    for (const Tool &tool : tools())
        untried[tool.name] = tool.gates;
    EXPECT_EQ(grey.join(' '), "menu351 menu62 menu65");

    for (const auto &test : cases)
        for (const QString &item : test.items.split(' ')) {
            // take() also removes the item. A name that isn't in the map gives an empty list of
            // gates, and so nothing barred.
            EXPECT_EQ(barred(untried.take(item)), test.barred) << item.toStdString();
            pick(item);
            EXPECT_EQ(outcome(), test.outcome) << item.toStdString();
        }
    // The main window's own tasks.
    EXPECT_EQ(untried.keys().join(' '), "Command3D14 Command3D5 armor1 menu43 menu71 menuativ");
}

TEST_F(MainWindow, RefusesWhatAUserMayNotDo)
{
    // Each row sets a level and may take one flag away. With LORD and without PCD, menum could
    // refuse for either reason, and the answer shows that the flag is tested first.
    const struct {
        QString item, level, missingFlag, answer;
    } cases[] = {
        {"menu131", "MENTOR", "PRA", flag}, // below a submenu that is refused
        {"menu131", "MANTRA", "", level},
        {"menu133", "LORD", "", level},
        {"menum", "LORD", "PCD", flag}, // the flag comes first, and alone
        {"menum", "LORD", "", level},
        {"menum2", "LORD", "PRA", level}, // this item does not ask for PRA
        {"menu1030", "LORD", "PRA", flag},
        {"menu352", "MENTOR", "PRF", flag},
        {"menu354", "MANTRA", "", level},
        {"menu1020", "MENTOR", "PRA", flag},
        {"menu27", "MANTRA", "PRM", flag},
        {"menu27", "MANTRA", "", denied},
        {"menu34", "LORD", "", denied},
        {"menu61", "MENTOR", "CGE", flag},
        {"menuativ", "MANTRA", "", "ATENÇÃO!: DESCULPE, SUA SENHA NÃO PERMITE IMPRESSÃO DESTE RELATÓRIO"},
        {"menuativ", "LORD", "", "ATENÇÃO!: DESCULPE, SUA SENHA PERMITE APENAS CONSULTAS"},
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
        // Exactly one answer: after the first refusal the other gates stay silent.
        EXPECT_EQ(desk.messages(), QStringList{test.answer}) << test.item.toStdString();
        EXPECT_FALSE(hub.window()->isBlocked());
        // Given back, because the next row counts on having all flags but its own.
        desk.brumela.PERMISSOES[test.missingFlag] = "S";
    }
    // Checked once at the end, as a refused list that was printed in any of the rows would still
    // be there.
    EXPECT_EQ(desk.printouts(), QStringList());
}

TEST_F(MainWindow, TellsTheRefusalWhenASubmenuOpens)
{
    auto *submenu = hub.window()->findChild<QMenu *>("menu113");
    for (const QString allowed : {"S", "N"}) {
        desk.brumela.PERMISSOES["PRA"] = allowed;
        // Opening the submenu is enough to bring the refusal, without picking an item in it. With
        // PRA set to S it opens silently.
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
        // The window is looked for among the hub's children, so this also checks who owns it.
        auto *customers = hub.window()->findChild<Form4 *>();
        ASSERT_TRUE(customers && hub.window()->isBlocked());
        // While it is blocked, the hub must not close, or it would take the open window with it.
        // Closing the customers frees it.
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
    // Asking again for the same mode must bring back the window that is there, even from the task
    // bar, and not make a third.
    first->showMinimized();
    EXPECT_EQ(first, desk.hub->openBeside("Form20", {.MODO = 345}));
    EXPECT_FALSE(first->isMinimized());
    EXPECT_FALSE(desk.hub->isBlocked());
    first->close();
    second->close();
}

TEST_F(MainWindow, MarksPartsByTheirStock)
{
    // The results below fit a NULL counted as zero. A with 0 and D without any numbers aren't
    // under their minimum and get N, while B with 0 of 5 and C with -2 of 0 get S. Each part
    // starts with another mark, so that every row has to change.
    desk.run("INSERT INTO PECAS (CODIGO, ESTOQUE, ESTMIN, ATIVO) VALUES "
             "('A', 0, NULL, 'S'), ('B', NULL, 5, 'N'), ('C', -2, 0, NULL), ('D', NULL, NULL, 'S')");
    // Makes the update of C fail halfway. A temporary trigger lives in the connection that created
    // it and isn't stored in the database file.
    desk.run("CREATE TEMP TRIGGER BROKEN BEFORE UPDATE ON PECAS WHEN NEW.CODIGO = 'C' "
             "BEGIN SELECT RAISE(ABORT, 'disco'); END");
    // A missing mark is shown as a hyphen, because joining a NULL would drop the part from the
    // list.
    const QString all = "SELECT group_concat(CODIGO || ifnull(ATIVO, '-'), ' ') FROM PECAS";
    pick("menuativ");
    EXPECT_FALSE(desk.messages().last().contains("TAREFA ENCERRADA!"));
    // All marks are as before, so nothing of the failed run was kept, and no message claimed that
    // the task was finished.
    EXPECT_EQ(desk.value(all), "AS BN C- DS");

    desk.run("DROP TRIGGER BROKEN");
    pick("menuativ");
    // The first message is skipped, and the end of the task must be the only one after it.
    EXPECT_EQ(desk.messages().mid(1), QStringList{"ATENÇÃO: TAREFA ENCERRADA!"});
    EXPECT_EQ(desk.value(all), "AN BS CS DN");
}

TEST_F(MainWindow, AsksForTheArchiveCode)
{
    const QStringList refused = {"ATENÇÃO: ARQUIVAMENTO NÃO DISPONÍVEL!"};
    // The code has to match exactly: small letters, a blank at the end or one more letter are
    // refused. Nothing typed, or only blanks, gives no message at all.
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
        // The frame for the code goes away after each try, also a refused one, so the next round
        // has to bring it up again.
        EXPECT_FALSE(hub.isVisible("Frame3D2"));
        EXPECT_EQ(outcome(),
                  test.code == "TOLVAQ" ? QString("Arquivando Ordens de Serviço beside") : QString());
    }
}

TEST_F(MainWindow, RemindsOfTheDayAndTheWeekendBefore)
{
    // The day before is 29 February, and Saturday is the 28th. SEXTA, born on the 27th, must not
    // appear. The years of birth differ from this one, so only day and month may count.
    const QDate monday(2032, 3, 1); // in a leap year
    desk.run("INSERT INTO CLIENTES (NOME, NASC) VALUES ('HOJE', '1980-03-01'), ('DOMINGO', '1980-02-29'), "
             "('SABADO', '1981-02-28'), ('SEXTA', '1981-02-27')");
    // The oil change falls on the Monday and the spark plugs on the day after, so TROCA DE VELAS
    // must not be listed.
    desk.run("INSERT INTO MANUT (PLACA, CLIENTE, TROCADT, VELASDT) VALUES "
             "('AAA1234', 'FROTA', '2032-03-01', '2032-03-02')");
    // C marks what is to be received and D what is to be paid. The account already paid and the
    // one due the day before belong in neither list.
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
    // An assertion that ends the test, because the loop below uses the same index for both lists.
    ASSERT_EQ(found.size(), std::size(lists));
    for (int i = 0; i < found.size(); ++i) {
        EXPECT_TRUE(found[i].startsWith(lists[i].title + ": ")) << found[i].toStdString();
        // The title is taken out first, since it can hold one of the names itself, such as DOMINGO
        // or PAGAR, and would be mistaken for a listed row.
        const QString text = found[i].mid(lists[i].title.size() + 2).remove(lists[i].title);
        for (const char *name : {"HOJE", "DOMINGO", "SABADO", "SEXTA", "PAGAR", "VENCIDA", "RECEBER",
                                 "RECEBIDA", "FROTA", "TROCA DE VELAS"})
            EXPECT_EQ(text.contains(name), name == lists[i].listed) << found[i].toStdString();
    }
    EXPECT_TRUE(desk.messages().isEmpty());

    // A list of the menu doesn't open under the title of the last reminder.
    pick("menu131");
    EXPECT_TRUE(desk.printouts().value(0).startsWith("CLIENTES: "));

    // A double click opens the reminders once.
    hub.click("Command3D14");
    // The number of lists depends on today's date, so it is measured with a single click and then
    // compared.
    const qsizetype once = desk.printouts().size();
    hub.click("Command3D14");
    // Together with the click above, these events make up a double click. The second press must
    // not print the lists again.
    QTest::mouseDClick(hub.find("Command3D14"), Qt::LeftButton);
    QTest::mouseRelease(hub.find("Command3D14"), Qt::LeftButton);
    EXPECT_EQ(desk.printouts().size(), once);

    // A reminder that can't be printed says why, and the others follow.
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
        // The fixture's hub is pointed at the new window, because pick() works on whatever hub
        // holds.
        hub = Screen(window);
        if (qstrcmp(way, "frame") == 0)
            hub.closeFrame();
        else
            pick(way);
        EXPECT_FALSE(hub.isOpen()) << way;
        int farewells = 0;
        for (QWidget *widget : QApplication::topLevelWidgets())
            if (auto *farewell = dynamic_cast<Form27 *>(widget)) {
                // Counts only the visible ones, and deletes each, so that the next way of leaving
                // starts again from zero.
                farewells += farewell->isVisible();
                delete farewell;
            }
        EXPECT_EQ(farewells, 1) << way;
    }
    EXPECT_TRUE(desk.messages().isEmpty());
}

TEST(Help, ShowsTheTextOfATitle)
{
    // Each title offered must have a text, so a new topic without one fails here.
    for (const QString &topic : helpTopics())
        EXPECT_FALSE(helpText(topic).isEmpty()) << topic.toStdString();

    Desk desk;
    Screen help(desk.hub->openBeside("Form20"));
    help.choose("Combo1", "Consultar Peças");
    // Choosing a title alone shows nothing. The text comes with the button.
    EXPECT_EQ(help.text("Text1"), "");
    help.click("Command3D2");
    EXPECT_TRUE(help.text("Text1").contains("exibidas as peças"));
    help.type("Combo1", "Fazer o Backup").click("Command3D2");
    EXPECT_TRUE(help.text("Text1").startsWith("Primeiro, "));
    // Titles are matched with their capitals, and a title that isn't found clears the text of the
    // one before.
    help.type("Combo1", "fazer o backup").click("Command3D2");
    EXPECT_EQ(help.text("Text1"), "");
    help.click("Command3D1");
    EXPECT_FALSE(help.isOpen());
}
