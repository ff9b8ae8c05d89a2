// A code and a name that are one thing in two boxes never part, however the user comes to them.

#include "desk.h"

#include "platform/controls/button.h"

#include <gtest/gtest.h>

namespace
{

using Typed = QList<std::pair<QString, QString>>;

// Two boxes that say one thing. The tables hold ANA under 1 and 3, BRUNO under 2, JOÃO under 4, JOAO under 5,
// RUI with a blank under 6, and nobody under 77.
struct Pair {
    QString window;
    Typed others; // what else the window needs to store a row
    QString code, name;
    // Gives one text such as "2|BRUNO". A null code becomes an empty text there, since joining
    // with a null would lose the name too.
    QString stored; // SQL: the code and the name, as they were stored last
    // If empty, saveButton() looks for the button.
    QString save = {};
    // If false, the window may refuse such a name, and a row that is not stored is then no
    // failure.
    bool mayBeFree = true; // a name of nobody in the table can be stored
};

// The two places are filled with the names of the columns. The highest code is the order stored
// last.
const QString order = "SELECT coalesce(%1, '') || '|' || %2 FROM OS ORDER BY CODIGO DESC LIMIT 1";
const QString line = "SELECT coalesce(CODMEC, '') || '|' || NOMMEC FROM ITEMOS ORDER BY rowid DESC LIMIT 1";
const QString entry =
    "SELECT coalesce(%1, '') || '|' || coalesce(%2, '') FROM CTASPAGAR ORDER BY CODIGO DESC LIMIT 1";
const QString coverage =
    "SELECT coalesce(CODCLIENTE, '') || '|' || NOMCLIENTE FROM %1 ORDER BY rowid DESC LIMIT 1";
const Typed payable = {
    {"Text10", "C"}, {"Text11", "B"}, {"Text7", "1"}, {"MaskEdBox1", "01022025"}, {"MaskEdBox15", "10"}};
// Order 1, which these lines are added to, comes from fill().
const Typed item = {{"Text1", "1"}, {"Combo5", "OLEO"}};

// A window appears once for each pair of boxes it has. When one pair is tested, the other is among
// the boxes filled beforehand, as with the customer and the mechanic of Form81.
const Pair pairs[] = {
    {"Form81", {{"Combo1", "ANA"}}, "Text4", "Combo2", order.arg("CLIENTE", "NOMECLIENTE")},
    {"Form82", {{"Combo1", "ANA"}}, "Text4", "Combo2", order.arg("CLIENTE", "NOMECLIENTE")},
    {"Form11",
     {{"Combo1", "ANA"}, {"Text7", "PNEU"}, {"Text16", "GOL"}},
     "Text4",
     "Combo2",
     order.arg("CLIENTE", "NOMECLIENTE")},
    {"Form81", {{"Combo2", "ANA"}}, "Text3", "Combo1", order.arg("CODMEC", "MECANICO")},
    {"Form11",
     {{"Combo2", "ANA"}, {"Text7", "PNEU"}, {"Text16", "GOL"}},
     "Text3",
     "Combo1",
     order.arg("CODMEC", "MECANICO"),
     {},
     false},
    {"Form11", item, "Text37", "Combo3", line, "Command3D17", false},
    {"Form82", item, "Text37", "Combo3", line, "Command3D17"},
    {"Form13", payable, "Text18", "Combo2", entry.arg("CREDOR", "NOMECREDOR"), {}, false},
    {"Form13", payable + Typed{{"Text18", "1"}}, "Text12", "Combo1", entry.arg("CENTRO", "NOMECENTRO")},
    {"Form18",
     {{"Combo1", "OLEO"}, {"Text12", "G1"}},
     "Text1",
     "Combo2",
     coverage.arg("GARANTIAS"),
     {},
     false},
    {"Form19", {{"Text12", "C1"}}, "Text1", "Combo2", coverage.arg("CONTRATOS"), {}, false},
    {"Form31",
     {{"Text1", "O1"}},
     "Text29",
     "Combo3",
     "SELECT coalesce(COTCRE1, '') || '|' || COTNRE1 FROM COTACAO ORDER BY COTACAO DESC LIMIT 1"},
    {"Form7",
     {{"Text1", "55"}, {"MaskEdBox1", "01022025"}},
     "Text5",
     "Text4",
     "SELECT coalesce(CODCLI, '') || '|' || NOMCLI FROM NF ORDER BY rowid DESC LIMIT 1",
     {},
     false},
    {"Form9",
     {{"Text1", "X1"}, {"Text30", "VELA"}},
     "Text43",
     "Combo5",
     "SELECT coalesce(CODSER, '') || '|' || coalesce(NOMSER, '') FROM PECAS WHERE CODIGO = 'X1'"},
};

// Puts the same six people into each table that a pair may look in, so that one set of
// expectations serves all the windows.
void fill(Desk &desk)
{
    // The codes 1 to 6 have to be free for the names inserted below.
    desk.run("DELETE FROM CUSTOS");
    const QString names =
        "(%1) VALUES (1, 'ANA'), (2, 'BRUNO'), (3, 'ANA'), (4, 'JOÃO'), (5, 'JOAO'), (6, 'RUI ')";
    for (const QString &table : QStringList{"CLIENTES", "VENDEDOR", "MECANICO", "CREDOR", "\"SERVIÇOS\""})
        desk.run("INSERT INTO " + table + names.arg("CODIGO, NOME"));
    desk.run("INSERT INTO CUSTOS" + names.arg("XCONPG, XCONTA"));
    desk.run("UPDATE CREDOR SET FAB = 'S'");
    for (const QString &sql :
         QStringList{"XANCOS (XCONTA) VALUES ('CAIXA')",
                     "PECAS (CODIGO, NOME, ESTOQUE, PRVENDA, NCM) VALUES ('O1', 'OLEO', 100, 40, '22071090')",
                     "OS (OS, GENERO, CLIENTE, NOMECLIENTE, CODMEC, MECANICO, VEICULO, QUEIXA2, TIPO) VALUES "
                     "('120251', 'O', 1, 'ANA', 1, 'ANA', 'GOL', 'PNEU', 'VENDA OS')"})
        desk.run("INSERT INTO " + sql);
}

// The pair's own button comes first, then one whose role is "save", and last the fixed name for
// windows that have none with that role.
QString saveButton(const Screen &form, const Pair &pair)
{
    if (!pair.save.isEmpty())
        return pair.save;
    for (const Button *button : form.window()->findChildren<Button *>())
        if (button->role() == "save")
            return button->objectName();
    return "Command3D6"; // of the order windows
}

} // namespace

TEST(CodeAndName, TheyAreStoredTogetherWhicheverWasTypedLast)
{
    // Each road is a way of filling the two boxes, with the row that must come of it. The two
    // ANAs, 1 and 3, show whether a code once chosen survives: a look-up by name alone would turn
    // 3 into 1.
    const struct {
        const char *road;
        Typed typed; // "code" and "name" stand for the pair's boxes; "pick" picks the name from its list
        QString stored;
    } roads[] = {
        {"the code, and the press", {{"code", "1"}, {"code", "2"}}, "2|BRUNO"},
        {"the code, and through the name", {{"code", "1"}, {"code", "2"}, {"name", {}}}, "2|BRUNO"},
        {"the name, and the press", {{"name", "ANA"}, {"name", "BRUNO"}}, "2|BRUNO"},
        {"a pick, then another code", {{"pick", "ANA"}, {"code", "2"}}, "2|BRUNO"},
        {"a code, then a pick", {{"code", "2"}, {"pick", "ANA"}}, "1|ANA"},
        {"the name with a blank behind it", {{"name", "ANA"}, {"name", "BRUNO "}}, "2|BRUNO"},
        {"a name that differs from another in its accent", {{"name", "JOAO"}}, "5|JOAO"},
        {"a namesake's emptied code", {{"code", "3"}, {"name", {}}, {"code", ""}}, "3|ANA"},
        {"a name stored with a blank behind it", {{"name", "RUI"}}, "6|RUI "},
        {"a name of nobody", {{"name", "ANA"}, {"name", "NINGUEM"}}, "|NINGUEM"},
        {"a code of nobody, emptied again",
         {{"name", "NINGUEM"}, {"code", "77"}, {"name", {}}, {"code", ""}},
         "|NINGUEM"},
        {"a code of nobody", {{"name", "ANA"}, {"code", "77"}}, "1|ANA"},
        {"a code of nobody beside a namesake", {{"code", "3"}, {"name", {}}, {"code", "77"}}, "3|ANA"},
    };
    // Each pair goes each road with a database of its own, so that the row stored last is from
    // this road.
    for (const Pair &pair : pairs)
        for (const auto &[road, typed, stored] : roads) {
            if (pair.window == "Form9" && typed.last() == std::pair<QString, QString>("code", ""))
                continue; // a part without a code has no service
            SCOPED_TRACE((pair.window + ' ' + pair.code + ", " + road).toStdString());
            Desk desk;
            fill(desk);
            Screen form = desk.open(pair.window, {.MODO = 1});
            for (const auto &[box, text] : pair.others)
                form.type(box, text);
            for (const auto &[what, text] : typed) {
                const QString box = what == "code" ? pair.code : pair.name;
                // A null text, written {}, enters the box without typing, whereas "" empties it.
                // The two must not be mixed up: entering the name after a code starts the look-up
                // of that code.
                if (text.isNull())
                    form.enter(box);
                else if (what == "pick" && form.find<QComboBox>(box))
                    form.choose(box, text);
                else
                    form.type(box, text);
            }
            desk.answer = false; // no items yet
            // SQLite's total_changes() counts the rows written through the connection, so a higher
            // number after a press means that something was stored.
            const QString before = desk.value("SELECT total_changes()");
            // A look-up may hold one press back, for the user to see what it brought.
            for (int press = 0; press < 2 && desk.value("SELECT total_changes()") == before; ++press)
                form.click(saveButton(form, pair));
            const bool isStored = desk.value("SELECT total_changes()") != before;
            // Storing may be refused in two cases: the name is of nobody and the window takes no
            // free names, or the code 77 was typed last. For a pair that takes free names the
            // comparison is with "", which no road expects, so it holds.
            const bool mustBeStored =
                stored != (pair.mayBeFree ? "" : "|NINGUEM") && typed.last().second != "77";
            // A road that need not store may still do so; what it stores is then checked like the
            // rest.
            EXPECT_TRUE(isStored || !mustBeStored) << desk.messages().join('/').toStdString();
            if (isStored) {
                // Besides the expected row two others pass: one with a 0 before it, as "0|NINGUEM"
                // for a code of zero, and the unknown code 77 with no name beside it.
                EXPECT_TRUE(QStringList({stored, '0' + stored, "77|"}).contains(desk.value(pair.stored)))
                    << desk.value(pair.stored).toStdString();
            }
        }
}

// The keys come in one burst, with no pause after the message about 77. The 2 must replace the
// unknown code; added to it, it would give another unknown one, a second message and no BRUNO.
TEST(CodeAndName, TheRightCodeIsTypedOverAnUnknownOne)
{
    Desk desk;
    fill(desk);
    for (const auto &[window, code, name] : {std::tuple("Form31", "Text29", "Combo3"),
                                             {"Form13", "Text12", "Combo1"},
                                             {"Form81", "Text4", "Combo2"},
                                             {"Form82", "Text4", "Combo2"}}) {
        Screen form = desk.open(window).enter(code).burst("77{Tab}2{Tab}");
        EXPECT_EQ(desk.messages().size(), 1);
        EXPECT_EQ(form.text(name), "BRUNO");
        form.closeFrame();
    }
}

// The stored rows belong to the second ANA, code 3. After a wrong entry is taken back, the code
// must be 3 again, although a look-up of the name alone would find 1.
TEST(CodeAndName, ACorrectedMistakeMakesNoNamesakeOfWhoeverIsStored)
{
    const struct {
        QString window, key, number, code, name, stored;
    } pairs[] = {
        {"Form81", "Text1", "2", "Text4", "Combo2", order.arg("CLIENTE", "NOMECLIENTE")},
        {"Form11", "Text1", "2", "Text4", "Combo2", order.arg("CLIENTE", "NOMECLIENTE")},
        {"Form13", "Text1", "1", "Text18", "Combo2", entry.arg("CREDOR", "NOMECREDOR")},
        {"Form18", "Text12", "G1", "Text1", "Combo2", coverage.arg("GARANTIAS")},
    };
    // The first mistake is in the name, which is typed back; the second is in the code, which is
    // emptied and has to be restored from the stored row.
    const Typed mistakes[] = {{{"name", "BRUNO"}, {"name", "ANA"}}, {{"code", "77"}, {"code", ""}}};
    Desk desk;
    fill(desk);
    // Becomes order 2, after the one from fill(), and is opened below by that number.
    desk.run("INSERT INTO OS (OS, GENERO, CLIENTE, NOMECLIENTE, CODMEC, MECANICO, VEICULO, QUEIXA2) VALUES "
             "('120252', 'O', 3, 'ANA', 1, 'ANA', 'GOL', 'PNEU')");
    desk.run("INSERT INTO CTASPAGAR (TIPO, BANCO, CONTA, CREDOR, NOMECREDOR, VENCIMENTO, VALORR) VALUES "
             "('C', 'B', 1, 3, 'ANA', '2025-02-01', 10)");
    desk.run("INSERT INTO GARANTIAS (NUMSERIE, CODCLIENTE, NOMCLIENTE, CODPECA, NOMPECA) VALUES "
             "('G1', 3, 'ANA', 'O1', 'OLEO')");
    // The database is shared by all the passes, so each one must leave its row at 3|ANA for the
    // next to start from.
    for (const auto &[window, key, number, code, name, stored] : pairs)
        for (const Typed &mistake : mistakes) {
            Screen form = desk.open(window, {.MODO = 1}).type(key, number).press(Qt::Key_Tab);
            for (const auto &[what, text] : mistake)
                form.type(what == "code" ? code : name, text).press(Qt::Key_Tab);
            const QString save = saveButton(form, {});
            // Pressed twice, since a look-up may hold the first press back. A second save of the
            // same row does no harm to the check.
            form.click(save).click(save).closeFrame();
            EXPECT_EQ(desk.value(stored), "3|ANA") << (window + ' ' + mistake.first().second).toStdString();
        }
}
