/*
 * Plays a person at a desk who starts the program, registers the workshop, logs in and then edits
 * users, level passwords and the workshop's data. Input goes through the widgets, and results are
 * read back from the windows, the messages and the database. Reading the messages also empties
 * them, so a check sees just what came since the one before, and the order of the checks matters.
 * A login fills the BRUMELA of Start, while windows opened through desk.open follow the rights in
 * desk.brumela. Both use one folder, so they meet in the same database files.
 */
#include "desk.h"
#include "refusals.h"

#include "login/endprogram.h"
#include "login/firstrun.h"
#include "login/levelpasswords.h"
#include "login/login.h"
#include "login/startup.h"
#include "login/users.h"
#include "login/workshop.h"

#include <QApplication>
#include <QDesktopServices>

#include <gtest/gtest.h>

namespace
{

// The place holder is filled by the cases below, because one of the messages spells the word
// without its accents.
const QString corrupt =
    "ATENÇÃO: SEU BANCO DE DADOS ESTÁ CORROMPIDO! EFETUE A %1 DE REPARAÇÃO E COMPACTAÇÃO. "
    "SE NÃO RESOLVER SERÁ NECESSÁRIO RESTAURAR O BACKUP.";

// Somebody starts the program at a desk. The desk's own connection shows what is stored.
struct Start {
    // endProgram outlives this object, and the function put there captures this. The destructor
    // therefore has to put the usual one back.
    Start()
    {
        endProgram = [this] { ended = true; };
    }
    ~Start()
    {
        // Closing the frame of either window calls endProgram, as ClosingTheFrameEndsTheProgram
        // shows. The windows are closed while the replacement is still in place, since otherwise
        // the usual function would run in the middle of the tests.
        for (Screen form : {window<Form1>(), window<Form92>()})
            if (form.isOpen())
                form.closeFrame();
        endProgram = usual;
    }

    // With a row in REGISTRO the start goes straight to Form1. Without one it shows Form92 first.
    void registerWorkshop() { desk.run("INSERT INTO REGISTRO (NOME, CIDADE) VALUES ('OFICINA', 'SANTOS')"); }
    void run()
    {
        // Entering is counted instead of noted as a yes or no, so that a login which enters twice
        // would fail the tests too.
        startUp(brumela, [this] { ++entered; });
    }
    template <class Form> Screen window()
    {
        // Hidden windows are passed over, so a form that was closed but not yet deleted isn't
        // taken for an open one. If none is found, the empty Screen answers isOpen with false.
        for (QWidget *widget : QApplication::topLevelWidgets())
            if (auto *form = dynamic_cast<Form *>(widget); form && form->isVisible())
                return Screen(form);
        return Screen(nullptr);
    }
    Screen logIn(const QString &user, const QString &password)
    {
        // Text1 takes the password and Text2 the user, the reverse of the parameters. The window
        // is looked up anew on each call, so the login must still be open.
        return window<Form1>().type("Text1", password).type("Text2", user).click("Command3D2");
    }

    // Initialized before the body of the constructor runs, so it still gets the function that was
    // there before the replacement.
    const std::function<void()> usual = endProgram;
    Desk desk;
    // Must stay below desk, because members are initialized in the order of their declaration and
    // this one reads the desk's folder.
    BRUMELA brumela{desk.brumela.folder, {}};
    int entered = 0;
    bool ended = false;
};

// What the desk's browser and mail program would be asked to open.
class Browser : public QObject
{
    Q_OBJECT

public:
    QStringList opened;

public slots:
    // QDesktopServices calls this slot by its name, so a new name must also go into setUrlHandler.
    // The full encoding keeps the percent signs visible to the comparison.
    void open(const QUrl &url) { opened.append(url.toString(QUrl::FullyEncoded)); }
};

} // namespace

TEST(Login, FirstStartRegistersTheWorkshopAndLogsIn)
{
    Start start;
    start.run();
    EXPECT_EQ(start.desk.messages(),
              QStringList{"ATENÇÃO: O SISTEMA AGORA IRÁ REGISTRAR OS DADOS DA EMPRESA."});
    EXPECT_FALSE(start.window<Form1>().isOpen());

    Screen form = start.window<Form92>();
    EXPECT_EQ(form.focus(), "Text16");
    // Two blanks count as no name, which gives the first message. The second click has a name but
    // no CEP and gives the other one, so the form reports one fault at a time.
    form.type("Text16", "  ").click("Command3D1");
    form.type("Text16", "AUTO D'OESTE").click("Command3D1");
    EXPECT_EQ(start.desk.messages(),
              (QStringList{"ATENÇÃO: É NECESSÁRIO QUE SE DIGITE O NOME DA EMPRESA/FILIAL!",
                           "ATENÇÃO: É NECESSÁRIO QUE SE DIGITE O CEP DA EMPRESA/FILIAL!"}));
    form.type("Text7", "11010-150")
        .choose("Combo3", "SP")
        .type("Text2", "Auto@Oeste.COM")
        .click("Command3D1");
    // The parts are 1, AUTO D'OESTE, an empty BAIRRO, SP, the CEP and the mail address. A NULL in
    // any of these columns would make the whole value NULL, so this also shows that BAIRRO is
    // stored as an empty text.
    EXPECT_EQ(start.desk.value("SELECT FILIAL || NOME || BAIRRO || UF || CEP || FONE2 FROM REGISTRO"),
              "1AUTO D'OESTESP11010150auto@oeste.com");
    EXPECT_FALSE(form.isOpen());

    Screen login = start.window<Form1>();
    // Checks three things at once: the focus is on Text1, and both fields are empty.
    EXPECT_EQ(login.focus() + login.text("Text1") + login.text("Text2"), "Text1");
    // Return in the password field only moves on to the user, and Return there logs in. Both are
    // typed in small letters and still match.
    login.type("Text1", "gustof").press(Qt::Key_Return);
    EXPECT_EQ(login.focus(), "Text2");
    login.type("Text2", "gjzbhu").press(Qt::Key_Return);
    EXPECT_EQ(start.entered, 1);
    EXPECT_FALSE(login.isOpen());
    EXPECT_FALSE(start.ended);
    EXPECT_EQ(start.brumela.NIVELACESSO, "MENTOR");
    EXPECT_EQ(start.brumela.NOMEREG + start.brumela.UFREG, "AUTO D'OESTESP");
    EXPECT_EQ(start.brumela.IDUSUARIO, 1);
    EXPECT_EQ(start.brumela.PERMISSOES.value("PRF"), "S");
    EXPECT_TRUE(start.desk.messages().isEmpty());
}

TEST(Login, TwoDesksRegisterOneWorkshop)
{
    Start start;
    start.run();
    // The other desk registers FILIAL 1 while Form92 is open here. Saving has to take over that
    // row, because a second one would add another name to the concatenated value.
    start.desk.run("INSERT INTO REGISTRO (FILIAL, NOME) VALUES (1, 'OFICINA')");
    start.window<Form92>().type("Text16", "OFICINA MODELO").type("Text7", "11010150").click("Command3D1");
    EXPECT_EQ(start.desk.value("SELECT group_concat(NOME || CEP) FROM REGISTRO"), "OFICINA MODELO11010150");
    EXPECT_TRUE(start.window<Form1>().isOpen());
}

TEST(Login, ClosingTheFrameEndsTheProgram)
{
    Start first;
    first.run();
    first.window<Form92>().closeFrame();
    EXPECT_TRUE(first.ended);
    // Reset, because the second close must set it again by itself.
    first.ended = false;
    first.registerWorkshop();
    first.run();
    first.window<Form1>().closeFrame();
    EXPECT_TRUE(first.ended);
}

TEST(Login, TheTenthWrongPasswordEndsTheProgram)
{
    Start start;
    start.registerWorkshop();
    // GUSTOF opens the login in other tests, but with these four columns emptied it is a wrong
    // password. The mix of NULL and empty text also gives a blank password something that it could
    // wrongly match.
    start.desk.run("UPDATE DAMUS SET NOTRE2 = NULL, NOTRE3 = '', NOTRE4 = NULL, NOTRE5 = NULL");
    start.run();
    // Neither a blank password nor an unknown user counts.
    start.logIn("GJZBHU", "  ");
    // Only the unknown user is answered with this message. The blank password before it is passed
    // over in silence.
    start.logIn("NINGUE", "VOLTRA");
    EXPECT_EQ(start.desk.messages(), QStringList{"Liberação de Acesso: Desculpe, mas sua identificação não "
                                                 "está correta ou foi alterada."});
    Screen form = start.window<Form1>();
    EXPECT_EQ(form.focus(), "Text2");
    EXPECT_EQ(form.find<QLineEdit>("Text2")->selectedText().size(), 6); // the next name takes its place
    // Nine wrong passwords leave the program running, and the tenth, below, ends it. If the blank
    // password or the unknown user counted, the end would come within this loop.
    for (int i = 0; i < 9; ++i)
        start.logIn("GJZBHU", "GUSTOF");
    EXPECT_TRUE(form.isVisible("Label5"));
    // Label5 shows after a wrong password and goes away with the next typing.
    form.type("Text1", "X");
    EXPECT_FALSE(form.isVisible("Label5"));
    EXPECT_FALSE(start.ended);
    start.logIn("GJZBHU", "GUSTOF");
    EXPECT_TRUE(start.ended);
    EXPECT_EQ(start.entered, 0);
}

TEST(Login, UserNamesMatchWhole)
{
    Start start;
    start.registerWorkshop();
    start.desk.run("UPDATE DAMUS SET NOTRE5 = NOTRE1"); // the higher level wins
    // 70000 doesn't fit into 16 bits, where it would turn into 4464, so the check of IDUSUARIO
    // below shows that the number is kept whole. The doubled quote is SQL for the single one in
    // D'ÁVIL.
    start.desk.run("INSERT INTO USUARIOS (IDENT, NOME, ICC) VALUES (70000, 'D''ÁVIL', 'S'), (7, 'ANA', 'S')");
    start.run();
    // Wildcards, the beginning of a name, a piece of SQL and an empty name must each find nobody,
    // although the password is right. Each try gives one message, five in all.
    for (const char *name : {"*", "D*", "D'ÁVI", "' OR '", ""})
        start.logIn(name, "VOLTRA");
    EXPECT_EQ(start.desk.messages().size(), 5);

    // A user's rights never stay for the next one, whatever the password was.
    start.logIn("GJZBHU", "ERRADA");
    // The rights are already loaded when the password turns out to be wrong, which is why the next
    // user must replace them completely.
    EXPECT_EQ(start.brumela.PERMISSOES.value("ACC"), "S");
    // Small letters and a blank at the end still find ANA.
    start.logIn("ana ", "ERRADA");
    EXPECT_EQ(start.brumela.IDUSUARIO, 7);
    start.logIn("d'ávil", "VOLTRA");
    EXPECT_EQ(start.entered, 1);
    EXPECT_EQ(start.brumela.IDUSUARIO, 70000);
    // D'ÁVIL was stored with ICC but without ACC, so the sum is a single S. An ACC left over from
    // GJZBHU would make it SS.
    EXPECT_EQ(start.brumela.PERMISSOES.value("ICC") + start.brumela.PERMISSOES.value("ACC"), "S");
    EXPECT_EQ(start.brumela.NIVELACESSO, "MENTOR");
}

TEST(Login, AFailingLookUpGrantsNothing)
{
    Start start;
    start.registerWorkshop();
    start.run();
    // Dropped only after the start, so that the look-up of the user fails and not the start
    // itself.
    start.desk.run("DROP TABLE USUARIOS");
    start.logIn("GJZBHU", "GUSTOF");
    EXPECT_TRUE(start.desk.messages().value(0).startsWith("ERRO DETECTADO 3"));
    EXPECT_EQ(start.entered, 0);
    EXPECT_TRUE(start.brumela.PERMISSOES.isEmpty());
}

// What keeps everybody from logging in is told once, and the program ends without a login window.
TEST(Login, BrokenDatabasesEndTheStart)
{
    // Each case damages the files of a fresh desk before the start and names the one message that
    // must follow.
    struct Case {
        const char *name;
        std::function<void(Desk &, const QString &folder)> breakIt;
        QString told;
    };
    // Declared outside the loop because its transaction must stay open while the start runs. The
    // connection is made only when its case is reached.
    std::optional<Database> other;
    // Opening for writing cuts the file to nothing first, so an empty content leaves a file of
    // zero bytes. ASSERT_TRUE only leaves this lambda, not the test.
    const auto overwrite = [](const QString &file, const QByteArray &content) {
        QFile broken(file);
        ASSERT_TRUE(broken.open(QIODevice::WriteOnly));
        broken.write(content);
    };
    const Case cases[] = {
        {"missing", [](Desk &, const QString &folder) { QFile::remove(folder + "/AGENDAM.MDB"); },
         "ATENÇÃO: ARQUIVO NAO ENCONTRADO NO DIRETÓRIO! RESTAURE O BACKUP!"},
        {"damaged", [&](Desk &, const QString &folder) { overwrite(folder + "/NCMCFOP.MDB", "lixo"); },
         corrupt.arg("OPERAÇÃO")},
        {"empty", [&](Desk &, const QString &folder) { overwrite(folder + "/NCMCFOP.MDB", ""); },
         corrupt.arg("OPERAÇÃO")},
        {"newer", [](Desk &desk, const QString &) { desk.run("PRAGMA user_version = 2"); },
         corrupt.arg("OPERACAO")},
        {"no passwords", [](Desk &desk, const QString &) { desk.run("DELETE FROM DAMUS"); },
         corrupt.arg("OPERAÇÃO")},
        {"no table", [](Desk &desk, const QString &) { desk.run("DROP TABLE DAMUS"); },
         "ERRO DETECTADO 3078\nVELMO.MDB: tabela DAMUS inexistente"},
        {"locked",
         [&](Desk &, const QString &folder) {
             other.emplace(folder + "/VELMO.MDB").execute("BEGIN EXCLUSIVE");
         },
         "ATENÇÃO: O ARQUIVO ESTÁ COM ACESSO EXCLUSIVO EM OUTRA ESTAÇÃO! VERIFIQUE TODOS OS TERMINAIS! CASO "
         "ESTE TERMINAL SEJA DESLIGADO SEM O CORRETO FECHAMENTO DO ARQUIVO, SEU BANCO DE DADOS PODE SE "
         "CORROMPER E DADOS SERÃO PERDIDOS!"},
    };
    for (const Case &broken : cases) {
        SCOPED_TRACE(broken.name);
        // A new desk for each case, so that the damage of one can't cause the message of the next.
        Start start;
        broken.breakIt(start.desk, start.brumela.folder);
        start.run();
        EXPECT_EQ(start.desk.messages(), QStringList{broken.told});
        EXPECT_TRUE(start.ended);
        EXPECT_FALSE(start.window<Form1>().isOpen() || start.window<Form92>().isOpen());
    }
}

TEST(Login, SupportLinksOpenEncoded)
{
    Browser browser;
    Start start;
    start.registerWorkshop();
    start.run();
    // Registered before the clicks, so that the addresses reach this object and not the real
    // browser or mail program. They are taken back afterwards because the object ends with the
    // test.
    for (const char *scheme : {"https", "mailto"})
        QDesktopServices::setUrlHandler(scheme, &browser, "open");
    start.window<Form1>().click("Label2").click("Picture2");
    for (const char *scheme : {"https", "mailto"})
        QDesktopServices::unsetUrlHandler(scheme);
    // In the subject the letter â becomes its two UTF-8 bytes C3 and A2, and each blank becomes
    // %20.
    EXPECT_EQ(
        browser.opened,
        (QStringList{"https://www.exemplo.com.br/suporte",
                     "mailto:suporte@exemplo.com.br?subject=Mec%C3%A2nico%20TARVIK%20-%20Suporte&body=%20"}));
}

TEST(Login, NeedsNoSupportAddress)
{
    Start start;
    start.registerWorkshop();
    // Without the settings file the start tells one message, but the login goes on as usual.
    QFile::remove(start.brumela.folder + "/TARVIK14M.ini");
    start.run();
    EXPECT_EQ(start.desk.messages().size(), 1);
    start.logIn("GJZBHU", "GUSTOF");
    EXPECT_EQ(start.entered, 1);
}

TEST(Users, AreKeptUnderTheirRights)
{
    Desk desk;
    Screen form = desk.open<Form95>();
    EXPECT_FALSE(form.isEnabled("Command3D2"));
    form.type("Text2", "MARIANA").click("Check3D1").click("Check3D70").click("Command3D1");
    EXPECT_EQ(desk.messages(), QStringList{"Inclusao: Conta Cadastrada com Codigo: 2"});
    // MARIANA is cut to the six letters MARIAN. Check3D1 and Check3D70 set ICC and PRF, while ACC
    // and OCU stay N. The final 1 says that DTIDENT holds something that sorts after '2', as a
    // date beginning with its year does.
    EXPECT_EQ(desk.value(
                  "SELECT NOME || ICC || ACC || PRF || OCU || (DTIDENT > '2') FROM USUARIOS WHERE IDENT = 2"),
              "MARIANSNSN1");

    // A second click on Check3D1 takes ICC away again, Check3D2 grants ACC, and PRF stays as
    // stored.
    form.click("Command3D7").click("Check3D1").click("Check3D2").click("Command3D1");
    EXPECT_EQ(desk.value("SELECT ICC || ACC || PRF FROM USUARIOS WHERE IDENT = 2"), "NSS");

    // The login knows only the first one of a name, with that one's rights.
    form.click("Command3D2").type("Text2", "MARIAN").click("Command3D1");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO: JÁ EXISTE UM USUÁRIO COM ESTE NOME!"});
    EXPECT_EQ(desk.value("SELECT count(*) FROM USUARIOS"), "2");
    desk.run("INSERT INTO USUARIOS (NOME) VALUES ('MARIAN')"); // by an older program
    // The row shown is the later one of the two MARIAN, so even an unchanged save is refused. The
    // earlier one may be saved.
    form.click("Command3D7").click("Command3D1");
    EXPECT_EQ(desk.messages().size(), 1);
    form.click("Command3D7").click("Command3D9").click("Command3D1"); // the one before it
    EXPECT_EQ(desk.messages(), QStringList());
    desk.run("DELETE FROM USUARIOS WHERE IDENT = 3");

    // An addition is checked for its name first, a change for its right first.
    desk.brumela.PERMISSOES["ICU"] = "N";
    desk.brumela.PERMISSOES["ACU"] = "N";
    // The first click finds both an empty name and no right to add, and names the empty field.
    // With a name typed, the refusal follows.
    form.click("Command3D1").type("Text2", "JOAO").click("Command3D1");
    EXPECT_EQ(desk.messages(), (QStringList{"ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - CONTA", refusedFlag}));
    // The same two faults in a change give only the refusal.
    form.click("Command3D7").type("Text2", "").click("Command3D1");
    EXPECT_EQ(desk.messages(), QStringList{refusedFlag});

    // Somebody must be left who can log in.
    form.click("Command3D7").click("Command3D3").click("Command3D8").click("Command3D3");
    EXPECT_EQ(desk.messages(), (QStringList{"ATENÇÃO: Você tem certeza que deseja excluir?",
                                            "ATENÇÃO: O ÚLTIMO USUÁRIO NÃO PODE SER EXCLUÍDO!"}));
    EXPECT_EQ(desk.value("SELECT group_concat(NOME) FROM USUARIOS"), "GJZBHU");

    desk.brumela.PERMISSOES["CCU"] = "N";
    // Without CCU, Command3D8 brings up no stored user. The typed name stays, and there is nothing
    // to delete.
    form.click("Command3D2").type("Text2", "NOVO").click("Command3D8");
    EXPECT_EQ(form.text("Text2"), "NOVO");
    EXPECT_FALSE(form.isEnabled("Command3D3"));
}

TEST(LevelPasswords, AreChangedTogetherAndLogIn)
{
    Start start;
    start.registerWorkshop();
    Desk &desk = start.desk;
    const QString before = desk.value("SELECT NOTRE1 || NOTRE2 || NOTRE3 FROM DAMUS");
    const QString six = "ATENÇÃO!: A SENHA DEVE CONTER 6 (SEIS) LETRAS!";
    Screen form = desk.open<Form53>();
    // Text2 is empty and the other two are equal, and the length is what gets reported. Once Text2
    // has six letters, the repetition is.
    form.type("Text1", "AAAAAA").type("Text3", "AAAAAA").click("Command3D1");
    form.type("Text2", "BBBbBB").click("Command3D1");
    EXPECT_EQ(desk.messages(), (QStringList{six, "ATENÇÃO!: A SENHA NÃO DEVE SER REPETIDA!"}));
    form.type("Text3", "CCCCCC").click("Command3D1");
    EXPECT_EQ(desk.messages(), QStringList{six});
    // The refusal for the length has emptied all three fields and put the focus on Text2, so the
    // sum is just that name.
    EXPECT_EQ(form.focus() + form.text("Text1") + form.text("Text2") + form.text("Text3"), "Text2");

    // With the password of MENTOR, a clerk would enter as MENTOR.
    form.type("Text1", "AAAAAA").type("Text2", "BBBBBB").type("Text3", "GUSTOF").click("Command3D1");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: A SENHA NÃO DEVE SER REPETIDA!"});

    // Only Text3 is typed again, since the refusal of a repeated password keeps the others. The
    // refusal for the right keeps all three, so the click after ACW is back saves them as they
    // stand.
    form.type("Text3", "CCCCCC");
    desk.brumela.PERMISSOES["ACW"] = "N";
    form.click("Command3D1");
    EXPECT_EQ(desk.messages(), QStringList{refusedFlag});
    EXPECT_EQ(desk.value("SELECT NOTRE1 || NOTRE2 || NOTRE3 FROM DAMUS"), before);
    desk.brumela.PERMISSOES["ACW"] = "S";
    form.click("Command3D1");
    EXPECT_FALSE(form.isOpen());

    start.run();
    // PIRDEM no longer enters after the change, while BBBBBB, typed into Text2 above, gives
    // MANTRA.
    start.logIn("GJZBHU", "PIRDEM");
    EXPECT_EQ(start.entered, 0);
    start.logIn("GJZBHU", "BBBBBB");
    EXPECT_EQ(start.brumela.NIVELACESSO, "MANTRA");
}

TEST(Workshop, OnlyWhatWasChangedIsStored)
{
    Desk desk;
    desk.run(
        "INSERT INTO REGISTRO (NOME, CNPJ, FONE1, UF, ULTNF) VALUES ('OFICINA', '123', '3222', 'SP', 10)");
    // While CODIBGE is NULL, ifnull drops its slash as well, so the value ends with TIPO.
    const auto stored = [&] {
        return desk.value("SELECT NOME || '/' || FANTA || '/' || FONE1 || '/' || ULTNF || '/' || TIPO || "
                          "ifnull('/' || CODIBGE, '') FROM REGISTRO");
    };
    Screen form = desk.open<Form42>();
    form.type("Text13", "DO ZÉ").type("Text6", "").click("Option2");
    // The form was filled when ULTNF was 10. Saving must leave the 11 alone, because writing every
    // field back would give out an invoice number twice.
    desk.run("UPDATE REGISTRO SET ULTNF = 11"); // another desk issues an invoice
    form.click("Command3D2");
    EXPECT_EQ(stored(), "OFICINA/DO ZÉ/3222/11/P");
    // The emptied phone isn't stored, and the field shows the old one again.
    EXPECT_EQ(form.text("Text6"), "3222");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO: REGISTRO GRAVADO!"});

    // This time ULTNF is changed in the form itself. After the save, the 20 counts as stored, so
    // the later save of the city must not write it over the 21.
    form.type("Text10", "20").click("Command3D2");
    desk.run("UPDATE REGISTRO SET ULTNF = 21");
    form.type("Combo2", "santa bárbara d'oeste").click("Command3D2");
    EXPECT_EQ(stored(), "OFICINA/DO ZÉ/3222/21/P/3545803");

    // Points, slash and hyphen are dropped and the letters turned into capitals, which leaves 14
    // characters.
    form.type("Text9", "12.abc.345/01DE-35").click("SSCommand1").click("Command3D2");
    EXPECT_EQ(desk.value("SELECT CNPJ FROM REGISTRO"), "12ABC34501DE35");
    EXPECT_EQ(form.text("Text14").size(), 14 + 14 + 316);
}

TEST(Workshop, CitiesFollowTheState)
{
    Desk desk;
    desk.run("INSERT INTO REGISTRO (NOME, UF) VALUES ('OFICINA', '')");
    Screen form = desk.open<Form42>();
    form.enter("Combo2");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO: DEFINA O UF ANTES!"});
    EXPECT_EQ(form.focus(), "Combo3");
    // The list of cities is filled anew for each state. With DF a single entry remains, so nothing
    // of SP is left in it.
    form.choose("Combo3", "SP").enter("Combo2").choose("Combo3", "DF").enter("Combo2");
    EXPECT_EQ(form.find<QComboBox>("Combo2")->count(), 1);

    // The city's code follows the city and the state.
    form.type("Text4", "SANTOS").choose("Combo3", "SP").enter("Text8");
    EXPECT_EQ(form.text("Text11"), "3548500");
    // No such city is known in SP, so the code of Santos must go and not stay beside the wrong
    // name.
    form.type("Text4", "VILA DO PORTO").enter("Text8");
    EXPECT_EQ(form.text("Text11"), "");
    form.closeFrame();

    // MAGICA may set the trade name and the city's code.
    desk.run("UPDATE REGISTRO SET UF = 'SP'");
    desk.brumela.NIVELACESSO = "MAGICA";
    form = desk.open<Form42>();
    EXPECT_FALSE(form.isEnabled("Text2") || form.isEnabled("Option1") || form.isEnabled("Combo3"));
    form.choose("Combo2", "Santos").click("Command3D2");
    EXPECT_EQ(desk.value("SELECT CODIBGE FROM REGISTRO"), "3548500");
}

#include "login_test.moc"
