/*
 * Checks report printing from template to finished page, using a small SQLite file and a template
 * written to a temporary folder. A test stores rows, writes the template, sets formulas or a
 * selection on the control, and then prints. The template is read at each print, so one control
 * can print several in turn. The resulting window gives up its pages as text, with tabs between
 * cells and newlines between lines, or draws them into images where position and ink matter. Line
 * breaking, bar codes and the store of read rows are tested directly, without a template.
 */
#include "desk.h"
#include "platform/database/error.h"
#include "platform/reports/barcode.h"
#include "platform/reports/lettering.h"
#include "platform/reports/previewwindow.h"
#include "platform/reports/printing.h"
#include "platform/reports/report.h"
#include "platform/reports/reportcontrol.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <gtest/gtest.h>

#include <QAbstractScrollArea>
#include <QApplication>
#include <QImage>
#include <QLabel>
#include <QPainter>
#include <QPointer>
#include <QRegularExpression>
#include <QTemporaryDir>
#include <QTest>
#include <QTimer>

namespace
{

// A folder with a small database and templates written by the test.
class Reporting : public testing::Test
{
protected:
    void SetUp() override
    {
        const QString file = folder.filePath("VELMO.MDB");
        // The connection is a temporary that ends with this statement, so the file is complete and
        // closed before Database opens it.
        SQLite::Database(file.toStdString(), SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE).exec(R"(
                PRAGMA synchronous = OFF;
                CREATE TABLE REGISTRO (NOME, ENDERECO, NUMERO, BAIRRO, CEP, CIDADE, UF, CNPJ, FONE1);
                INSERT INTO REGISTRO (NOME) VALUES ('Oficina D''Ávila');
                CREATE TABLE CONTAS (DIA DATE, NOME TEXT, VALOR DOUBLE, OBS TEXT);
            )");
        database = std::make_unique<Database>(file);
        // SQLite keeps this setting per connection, so the one made above ended with the
        // connection that created the file.
        database->execute("PRAGMA synchronous = OFF");
        begin("X.RPT");
    }

    // Replaces the control, and with it any formulas, selection and window settings made so far.
    // The template need not exist yet: SetUp calls this before a test has written one.
    void begin(const QString &name)
    {
        control = std::make_unique<ReportControl>(*database, folder.filePath(name));
    }

    // The values are bound, so names with apostrophes need no quoting. The day is ISO text, and an
    // amount of {} is stored as NULL.
    void add(const QString &day, const QString &name, const QVariant &amount, const QString &remark = {})
    {
        database->execute("INSERT INTO CONTAS VALUES (?, ?, ?, ?)", {day, name, amount, remark});
    }

    void write(const QString &source)
    {
        // Writes X.RPT whatever name begin() was given, and replaces what was there. The file is
        // flushed and closed when this object goes at the end of the method, before a print reads
        // it. A failed ASSERT leaves this method but not the test that called it.
        QFile file(folder.filePath("X.RPT"));
        ASSERT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(source.toUtf8());
    }

    // The pages of a print, each as the text that can be read on it.
    QStringList pages()
    {
        // A preview deletes itself when it is closed. This one is not closed, so the pointer has
        // to delete it.
        const std::unique_ptr<PreviewWindow> window(control->print());
        QStringList texts;
        for (int page = 0; page < window->report().pageCount(); ++page)
            texts.append(window->report().text(page));
        return texts;
    }

    // Members are destroyed from last to first: the control before the database it refers to, and
    // the database before the folder that holds its file.
    QTemporaryDir folder;
    std::unique_ptr<Database> database;
    std::unique_ptr<ReportControl> control;
};

// Ends with a newline so that tests can append a group, detail or empty section. Sorting by rowid
// after DIA keeps rows of the same day in the order they were added, which the expected texts rely
// on.
const char *const plainList = R"(list "{TITULO}"
subtitle "{period}"
formula TITULO "CONTAS"
query
    SELECT DIA, NOME, VALOR, OBS FROM CONTAS WHERE {selection} ORDER BY DIA, rowid
columns
    20 "Dia" DIA:date
    * "Nome" NOME wrap
    30 "Valor" VALOR:money sum
total "Total"
)";

} // namespace

TEST_F(Reporting, PrintsSelectedRowsAndTextsAsTyped)
{
    // Holds what could end an SQL string, start an SQL comment, or be taken for a placeholder. It
    // has to come out unchanged both in the condition and on the page.
    const QString name = "D'Ávila \"100%\" {NOME} O'Brien; --";
    add("2024-05-07", name, 1234.5);
    add("2024-05-08", "OUTRO", 1);
    write(plainList);
    // The condition takes the place of {selection}. It leaves OUTRO out, so the total below is
    // 1.234,50 and not 1.235,50.
    control->setSelection(equals("CONTAS.NOME", name));
    control->setFormula("TITULO", "Conta d'água: 50% {NOME}");
    // The template has no such formula; setting it must not stop the print.
    control->setFormula("DESCONHECIDA", 1);
    // Pairs each name with the number at the same place: D1, M1, A1 become 1, 5, 2024 and D2, M2,
    // A2 become 31, 5, 2024, which {period} prints as 01/05/2024 a 31/05/2024.
    int i = 0;
    for (const char *formula : {"D1", "M1", "A1", "D2", "M2", "A2"})
        control->setFormula(formula, QList<int>{1, 5, 2024, 31, 5, 2024}[i++]);

    // The six lines are the workshop's name from REGISTRO, the title, the period, the headings,
    // the one selected row and the total.
    const QStringList lines = pages().join('\n').split('\n');
    EXPECT_EQ(lines.mid(0, 6).join('|'),
              "Oficina D'Ávila|Conta d'água: 50% {NOME}|01/05/2024 a 31/05/2024|Dia\tNome\tValor|"
              "07/05/2024\t" +
                  name + "\t1.234,50|Total\t1.234,50");
    EXPECT_TRUE(lines.last().endsWith("Página 1 de 1"));

    // Without settings, the template's defaults hold.
    begin("X.RPT");
    // The headings follow the title at once: a subtitle that comes out empty, as {period} does
    // without its dates, leaves no blank line behind.
    EXPECT_TRUE(pages()[0].contains("\nCONTAS\nDia")) << qPrintable(pages()[0]);
    // The new control has no selection either, so the row that was left out before is printed now.
    EXPECT_TRUE(pages()[0].contains("OUTRO"));
}

TEST_F(Reporting, BindsFormulasInTheQuery)
{
    add("2024-05-07", "D'ÁVILA", 1);
    add("2024-05-07", "OUTRO", 2);
    // QUEM stands here twice. Inside the SQL quotes it is plain text and must be printed as :QUEM;
    // outside them it is a parameter that gets the formula's value.
    write("list \"X\"\nformula QUEM \"OUTRO\"\nquery\n    SELECT NOME, ':QUEM' AS COMO FROM CONTAS WHERE "
          "NOME = :QUEM\n"
          "columns\n    \"Nome\" NOME\n    \"Como\" COMO\n");
    EXPECT_TRUE(pages()[0].contains("\nOUTRO\t:QUEM\n"));
    // A value set on the control wins over the template's own "OUTRO". Its apostrophe does no harm
    // because it is bound and not pasted into the SQL.
    control->setFormula("QUEM", "D'ÁVILA");
    EXPECT_TRUE(pages()[0].contains("\nD'ÁVILA\t:QUEM\n"));
}

TEST_F(Reporting, AddsUpGroupsAndReport)
{
    add("2024-05-07", "A", 0.62);
    add("2024-05-07", "B", -1234.5);
    add("2024-05-08", "C", 3);
    add("2024-05-09", "D", {}); // nothing to add up: no total
    // Amounts are rounded to cents before they are added: each 1.005 prints as 1,01 and the two
    // make 2,02, where adding first would give 2,01. The report's total follows from this:
    // -1.233,88 + 3,00 + 2,02 = -1.228,86.
    add("2024-05-10", "E", 1.005);
    add("2024-05-10", "F", 1.005);
    // The heading shows its group's sum above the rows that make it up, so the sum must be known
    // before the first row is printed. Where a group has no amount, as on 09/05, both its heading
    // and its total line are left out.
    write(QString(plainList) +
          "group DIA total \"Dia {DIA:date}, {count} contas\"\n    \"Head {sum VALOR:money}\"\n");
    EXPECT_TRUE(pages()[0].contains("\nHead -1.233,88\n07/05/2024\tA\t0,62\n07/05/2024\tB\t-1.234,50\n"
                                    "Dia 07/05/2024, 2 contas\t-1.233,88\nHead 3,00\n08/05/2024\tC\t3,00\n"
                                    "Dia 08/05/2024, 1 contas\t3,00\n09/05/2024\tD\t\n"
                                    "Head 2,02\n10/05/2024\tE\t1,01\n10/05/2024\tF\t1,01\n"
                                    "Dia 10/05/2024, 2 contas\t2,02\nTotal\t-1.228,86\n"))
        << qPrintable(pages()[0]);
}

TEST_F(Reporting, BreaksPages)
{
    write(plainList);
    // One transaction for all the inserts spares a commit for each row. The report reads through
    // the same database object, so it sees the rows before any commit.
    const Transaction transaction(*database);
    // Whatever their number, the rows are printed once each, under the headings, and the total never stands
    // alone on a page.
    int printed = 0;
    // Counts that grow by one shift the last row and the total line by line against the foot of
    // the page; 500 tries a long list.
    for (const int count : {45, 46, 47, 48, 49, 50, 51, 52, 53, 54, 55, 56, 500}) {
        // Rows stay from one count to the next, so just the difference is added: 45 at first, then
        // one at a time, then 444.
        while (printed < count)
            add("2024-05-07", QStringLiteral("N%1.").arg(++printed), 1);
        const QStringList texts = pages();
        const QString all = texts.join('\n');
        int at = 0;
        for (int i = 1; i <= count; ++i) {
            // The search goes on from the previous find, so rows out of order fail as well as
            // missing ones. The dot keeps N1 from being found in N10.
            at = int(all.indexOf(QStringLiteral("\tN%1.\t").arg(i), at));
            ASSERT_GE(at, 0) << i << " of " << count;
        }
        // Each row holds one such text and each page adds one by its headings, so a row printed
        // twice would make the count too high.
        EXPECT_EQ(all.count("\tN"), count + texts.size()) << count; // the headings say "Nome"
        // The date right after the headings shows that a row comes first. A page with nothing but
        // the total would have "Total" there.
        for (const QString &text : texts)
            EXPECT_TRUE(text.contains("Dia\tNome\tValor\n07/05/2024")) << count;
    }
}

TEST_F(Reporting, SaysOnEachPageWhoseRowsFollow)
{
    const Transaction transaction(*database);
    // Sixty rows a day are more than one page takes, so each day runs on to a further page. At 1
    // apiece, each day's sum is 60,00.
    for (int i = 0; i < 120; ++i)
        add(i < 60 ? "2024-05-07" : "2024-05-08", "N", 1);
    // The order differs by case: a plain group puts the column headings above the group's heading,
    // newpage puts them below it. The %1 stands for the day and is filled in at each place where
    // it occurs.
    const struct {
        QString source, nextPage;
    } cases[] = {
        {QString(plainList) + "group DIA", "\nDia\tNome\tValor\nDIA %1\t\n%1\tN\t"},
        {QString(plainList) + "group DIA newpage", "\nDIA %1\t\nDia\tNome\tValor\n%1\tN\t"},
        // A document says in its title whose rows follow.
        {QString(plainList).replace("list", "document") + "group DIA newpage",
         "CONTAS\nDia\tNome\tValor\n%1\tN\t"},
    };
    for (const auto &test : cases) {
        write(test.source + "\n    \"DIA {DIA:date}\" | \"{sum VALOR:money}\"\n");
        const QStringList texts = pages();
        // The sum stands where the group begins. On the pages that carry the group on, the heading
        // is repeated with an empty cell in its place, as the tab before the newline in nextPage
        // shows.
        EXPECT_TRUE(texts[0].contains("\nDIA 07/05/2024\t60,00\n")) << qPrintable(texts[0]);
        EXPECT_TRUE(texts[1].contains(test.nextPage.arg("07/05/2024"))) << qPrintable(texts[1]);
        EXPECT_TRUE(texts.last().contains(test.nextPage.arg("08/05/2024"))) << qPrintable(texts.last());
    }
}

TEST_F(Reporting, CarriesLongTextsOverPages)
{
    // Numbered words make a lost, repeated or swapped piece visible at the page breaks.
    QStringList words;
    for (int i = 0; i < 4000; ++i)
        words.append(QStringLiteral("palavra%1").arg(i));
    add("2024-05-07", "A", 1, words.join(' '));
    write(QString(plainList) + "detail\n    OBS wrap | 30 \"{VALOR:money} reais\"\n");
    const QStringList texts = pages();
    EXPECT_GT(texts.size(), 2);
    // The short cell beside the long text belongs to the row's start and must not come back on the
    // pages that follow.
    EXPECT_EQ(texts.join(' ').count("1,00 reais"), 1);
    // Line, cell and page breaks all become blanks, so that splitting gives whole words. Titles
    // and headings drop out below because they don't begin with "palavra".
    QString all = texts.join(' ').replace('\n', ' ').replace('\t', ' ');
    QStringList found;
    for (const QString &word : all.split(' '))
        if (word.startsWith("palavra"))
            found.append(word);
    EXPECT_EQ(found, words);
}

TEST_F(Reporting, PutsLabelsInTheirPlaces)
{
    // A row with nothing to print still uses up its label. With the five that follow, six labels
    // fill one sheet of four and half of the next.
    add("", "", {});
    for (int i = 0; i < 5; ++i)
        add("", "ETIQUETA", 1);
    write("labels 2 x 2\nquery\n    SELECT NOME FROM CONTAS ORDER BY rowid\ndetail\n    NOME\n    NOME "
          "barcode\n");
    const std::unique_ptr<PreviewWindow> window(control->print());
    ASSERT_EQ(window->report().pageCount(), 2);

    QString inked; // one letter for each place of the two sheets
    for (int page = 0; page < 2; ++page) {
        // One pixel stands for one millimetre of an A4 sheet. The scale below turns the report's
        // own units into that size.
        QImage sheet(210, 297, QImage::Format_Grayscale8);
        // A new QImage has undefined content, so without this the places could not be compared
        // with white.
        sheet.fill(Qt::white);
        QPainter painter(&sheet);
        painter.scale(1 / millimetre, 1 / millimetre);
        window->report().draw(painter, page);
        // Painting must be finished before the image is copied and compared.
        painter.end();
        // Places are read from left to right and then downwards. The first sheet should give -XXX,
        // with the empty row in front, and the second XX--.
        for (const QPoint corner : {QPoint(0, 0), QPoint(105, 0), QPoint(0, 148), QPoint(105, 148)}) {
            const QImage place = sheet.copy(QRect(corner, QSize(105, 148)));
            QImage empty = place;
            empty.fill(Qt::white);
            inked += place == empty ? '-' : 'X';
        }
    }
    EXPECT_EQ(inked, "-XXXXX--");
}

TEST_F(Reporting, ShortensOnlyWhatIsMarked)
{
    const QString street = "AVENIDA PROFESSOR DOUTOR JOAQUIM DE ALMEIDA";
    add("2024-05-07", street, 1, "12345-B");
    add("2024-05-08", "RUA A", 1, "7");
    write("list \"X\"\nquery\n    SELECT * FROM CONTAS\ndetail\n"
          "    40 \"{NOME:short} {OBS}\" | 40 NOME | 5 OBS\n");
    const QString page = pages()[0];
    // Just the part marked short gives way: the street is cut to an ellipsis while the code in the
    // same cell stays whole. The unmarked cells keep their full text, even the code in a column
    // only 5 wide.
    EXPECT_TRUE(page.contains(QRegularExpression("\nAVENIDA P[A-Z]*… 12345-B\t" + street + "\t12345-B\n")))
        << qPrintable(page);
    // A name that fits is not shortened, marked or not.
    EXPECT_TRUE(page.contains("\nRUA A 7\t")) << qPrintable(page);
}

// What the tests read is what is drawn, and it stays in its cell.
TEST_F(Reporting, DrawsALongCodeWholeWithinItsCell)
{
    write("form\npage 40 x 10\nquery\n    SELECT NOME FROM CONTAS\nat 0 0\n    20 NOME\n");
    // The two codes differ in their last character alone. If the end were cut off in drawing, both
    // sheets would look the same.
    add("", "ALINHAMENTO00001", 1);
    add("", "ALINHAMENTO00002", 1);
    const std::unique_ptr<PreviewWindow> window(control->print());
    // Ten pixels to the millimetre: 400 x 100 for a page of 40 x 10.
    QImage blank(400, 100, QImage::Format_Grayscale8);
    blank.fill(Qt::white);
    QImage sheets[] = {blank, blank};
    for (int page = 0; page < 2; ++page) {
        QPainter painter(&sheets[page]);
        painter.scale(10 / millimetre, 10 / millimetre);
        window->report().draw(painter, page);
    }
    EXPECT_NE(sheets[0], sheets[1]);
    // The cell is 20 wide and so ends at pixel 200. Two pixels are allowed for soft edges; from
    // 202 to the right border the sheet must be blank.
    const QRect beside(202, 0, 198, 100);
    EXPECT_EQ(sheets[0].copy(beside), blank.copy(beside));
}

TEST_F(Reporting, SaysThatNothingWasFound)
{
    write(plainList);
    EXPECT_TRUE(pages()[0].contains("CONTAS\nDia\tNome\tValor\nNenhum registro.\n"))
        << qPrintable(pages()[0]);
    write(QString(plainList) + "empty \"Nada a pagar.\"\n");
    EXPECT_TRUE(pages()[0].contains("Nada a pagar."));
}

TEST_F(Reporting, RefusesBrokenTemplatesWithFileAndLine)
{
    const QString query = "query\n    SELECT NOME, VALOR FROM CONTAS\n";
    const struct {
        QString source;
        const char *place;
        const char *reason;
    } cases[] = {
        {"list \"X\"\n" + query + "columns\n    \"Nome\" NOME blod\n", "X.RPT, linha 5: ", "blod"},
        {"list \"X\"\n" + query + "columns\n    \"Nome\" NOMEX\n", "X.RPT, linha 5: ", "NOMEX"},
        {"list \"X\"\n" + query + "columns\n    \"Nome\" NOME:mony\n", "X.RPT, linha 5: ", "mony"},
        {"list \"X\"\n" + query + "columns\n    \"Nome NOME\n", "X.RPT, linha 5: ", "aspas"},
        {"list \"X\"\n" + query + "columns\n    150 \"A\" NOME\n    50 \"B\" NOME\n",
         "X.RPT, linha 4: ", "14 mm"},
        {"list \"X\"\n" + query + "colums\n    \"Nome\" NOME\n", "X.RPT, linha 4: ", "colums"},
        {"list \"X\"\nquery\n    SELECT NOMEX FROM CONTAS\ncolumns\n    \"A\" NOME\n",
         "X.RPT, linha 2: ", "NOMEX"},
        {"list \"X\"\nquery\n    SELECT NOME FROM CONTAS WHERE NOME = :QUEM\ncolumns\n    \"A\" NOME\n",
         "X.RPT, linha 2: ", "QUEM"},
        {"list \"X\"\n" + query + "total \"T\"\n    NOME\n", "X.RPT, linha 5: ", "total"},
        {"form\n" + query + "detail\n    NOME\n", "X.RPT, linha 4: ", "detail"},
        {"list \"X\"\ncolumns\n    \"Nome\" NOME\n", "X.RPT: ", "query"},
        {"", "X.RPT: ", "list"},
        {QString("list \"X\"\n") + QChar(0) + QChar(0), "X.RPT, linha 2: ", "danificado"},
    };
    for (const auto &test : cases) {
        write(test.source);
        try {
            control->print();
            // Reached when print() accepts the template. An exception of a type other than Error
            // is not caught here and fails the test by itself.
            ADD_FAILURE() << qPrintable(test.source);
        } catch (const Error &error) {
            EXPECT_EQ(error.number(), ErrorNumber::ReportRefused) << error.what();
            EXPECT_TRUE(error.text().startsWith(test.place) && error.text().contains(test.reason))
                << error.what();
        }
    }
    begin("FALTA.RPT");
    EXPECT_THROW(control->print(), Error);
    begin("X.RPT");
    // A selection without a place in the query would print rows that nobody asked for.
    write("list \"X\"\n" + query + "columns\n    \"Nome\" NOME\n");
    control->setSelection(equals("CONTAS.NOME", "A"));
    EXPECT_THROW(control->print(), Error);
}

TEST_F(Reporting, TurnsPagesByKey)
{
    const Transaction transaction(*database);
    for (int i = 0; i < 300; ++i)
        add("2024-05-07", QString::number(i), 1);
    // The names are all different, so each row is a group of its own and gets its own page: 300 in
    // all.
    write(QString(plainList) + "group NOME newpage\n");
    const std::unique_ptr<PreviewWindow> window(control->print());
    auto *view = window->findChild<QAbstractScrollArea *>();
    const auto pageAfter = [&](Qt::Key key) {
        QTest::keyClick(view, key);
        return window->findChild<QLabel *>()->text();
    };
    EXPECT_EQ(pageAfter(Qt::Key_Right), "Página 2 de 300");
    EXPECT_EQ(pageAfter(Qt::Key_End), "Página 300 de 300");
    EXPECT_EQ(pageAfter(Qt::Key_Left), "Página 299 de 300");
    // Zooming stays on the page, however many pages there are above it.
    for (const Qt::Key key : {Qt::Key_Plus, Qt::Key_Plus, Qt::Key_Plus, Qt::Key_Minus, Qt::Key_Minus,
                              Qt::Key_Minus, Qt::Key_Minus})
        EXPECT_EQ(pageAfter(key), "Página 299 de 300");
    // Three steps in and four out leave the view smaller than it was at the start, and Home must
    // still find the first page.
    EXPECT_EQ(pageAfter(Qt::Key_Home), "Página 1 de 300");
}

TEST_F(Reporting, TurnsShortPagesOneByOne)
{
    for (int i = 0; i < 6; ++i)
        add("2024-05-07", "A", 1);
    write("form\npage 229 x 40\nquery\n    SELECT NOME FROM CONTAS\nat 10 10\n    NOME\n");
    const std::unique_ptr<PreviewWindow> window(control->print());
    const auto *number = window->findChild<QLabel *>();
    // The second word of "Página 1 de 6" is the page number.
    QString seen = number->text().section(' ', 1, 1);
    for (const Qt::Key key : {Qt::Key_Right, Qt::Key_Left})
        for (int turn = 0; turn < 6; ++turn) {
            QTest::keyClick(window->findChild<QAbstractScrollArea *>(), key);
            seen += number->text().section(' ', 1, 1);
        }
    // The first 1 is read before any key. Six turns forward give 234566 and six back 543211: at
    // either end a further key changes nothing.
    EXPECT_EQ(seen, "1234566543211");
}

TEST_F(Reporting, PreviewsLiveByThemselves)
{
    add("2024-05-07", "ANTES", 1);
    write(plainList);
    control->setWindowTitle("PRIMEIRA");
    control->setWindowPosition(110);
    // Printed before the rows are replaced. The window has to keep what it read, whatever later
    // happens to the table or the control.
    const QPointer<PreviewWindow> first = control->print();
    database->execute("DELETE FROM CONTAS");
    add("2024-05-07", "DEPOIS", 1);
    control->setWindowTitle("SEGUNDA");
    const QPointer<PreviewWindow> second = control->print();
    // Both windows must go on without the control that made them.
    control.reset();

    EXPECT_TRUE(first->isVisible() && second->isVisible());
    EXPECT_EQ(first->windowTitle(), "PRIMEIRA");
    EXPECT_EQ(first->pos(), QPoint(110, 110));
    const QString file = folder.filePath("primeira.pdf");
    savePdf(first->report(), first->windowTitle(), file);
    EXPECT_GT(QFileInfo(file).size(), 1000);
    // The folder "falta" does not exist; a file that can't be written must be reported by an
    // Error.
    EXPECT_THROW(savePdf(first->report(), "X", folder.filePath("falta/x.pdf")), Error);
    EXPECT_TRUE(first->report().text(0).contains("ANTES"));
    EXPECT_TRUE(second->report().text(0).contains("DEPOIS"));
    first->close();
    second->close();
    // Closing leaves the deletion to the event loop, which is not running here, so the pending
    // deletions are sent by hand. After that the QPointers turn null.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    EXPECT_TRUE(first.isNull() && second.isNull());
}

// Esc, or whatever else closes the preview, comes while the dialog is still on its way.
TEST_F(Reporting, APreviewOutlivesItsDialogs)
{
    write(plainList);
    for (const Qt::Key key : {Qt::Key_P, Qt::Key_S}) {
        const QPointer<PreviewWindow> window = control->print();
        window->activateWindow();
        ASSERT_TRUE(QTest::qWaitForWindowActive(window));
        bool asked = false;
        QTimer user;
        // Runs inside the dialog's own event loop. The first tick that finds a modal dialog closes
        // the preview under it; asked makes later ticks do nothing.
        user.callOnTimeout([&] {
            QWidget *dialog = QApplication::activeModalWidget();
            if (!dialog || std::exchange(asked, true))
                return;
            window->close();
            // The dialog is the timer's context, so the call is dropped if the dialog has gone
            // before the 200 ms are over.
            QTimer::singleShot(200, dialog, &QWidget::close);
        });
        user.start(10);
        QTest::keyClick(window, key, Qt::ControlModifier);
        EXPECT_TRUE(asked) << "the dialog is there before the next key is read";
        ASSERT_TRUE(QTest::qWaitFor([&] { return asked; }));
        // The close that came during the dialog must have left the preview standing. The pointer
        // is tested first because it would be null after a deletion.
        ASSERT_TRUE(window && window->isVisible());

        window->activateWindow();
        ASSERT_TRUE(QTest::qWaitForWindowActive(window));
        // With no dialog open, Esc does close the preview and delete it.
        QTest::keyClick(window->windowHandle(), Qt::Key_Escape);
        EXPECT_TRUE(QTest::qWaitFor([&] { return window.isNull(); }));
    }
}

TEST(Lettering, KeepsTelephonesWhole)
{
    const auto lines = [](const QString &text) {
        return Lettering().wrapped(text, LetterSize::Normal, false, 36 * millimetre).join('|');
    };
    // The line breaks at the blank, which disappears, and not at the hyphen inside a number.
    EXPECT_EQ(lines("(11) 91234-5678 / 3987-6543"), "(11) 91234-5678 /|3987-6543");
    // Other texts may break after a hyphen, which then stays at the end of the upper line.
    EXPECT_EQ(lines("SN-12345678901234-5678"), "SN-12345678901234-|5678");
}

TEST(BarCode, IsCode128)
{
    // Start B, A, check sign, stop; and digits in pairs: start C, 12, 34, check sign, stop.
    EXPECT_EQ(code128("A"), "211214"
                            "111323"
                            "131123"
                            "2331112");
    // The check sign is the start value plus each value times its place, modulo 103: 105 + 12 x 1
    // + 34 x 2 = 185, which leaves 82. For "A" above it is 104 + 33 = 137, which leaves 34.
    EXPECT_EQ(code128("1234"), "211232"
                               "112232"
                               "131123"
                               "121241"
                               "2331112");
    // One letter that can't be coded empties the whole result, so that no bar code with a gap is
    // printed.
    EXPECT_EQ(code128("PEÇA"), "");
}

TEST_F(Reporting, ALetterheadNamesOnlyWhatTheWorkshopHas)
{
    database->execute("UPDATE REGISTRO SET ENDERECO = 'Rua A', NUMERO = '7', BAIRRO = '', FONE1 = '3333'");
    // A query without a table gives exactly one row, enough for the letterhead to be printed.
    write("document \"RECIBO\"\nquery\n    SELECT 1 AS UM\ndetail\n    UM\n");
    const QString page = pages().value(0);
    EXPECT_TRUE(page.contains("Rua A, 7") && page.contains("Fone 3333")) << page.toStdString();
    // BAIRRO is empty and CNPJ was never filled. Neither the dash that would lead to the district
    // nor the CNPJ caption may be left standing alone.
    EXPECT_FALSE(page.contains("7 -") || page.contains("CNPJ")) << page.toStdString();
}

TEST(KeptRows, GiveBackEveryValueOfALongListAsItWasRead)
{
    Desk desk;
    // The same number comes as integer, real and text, and each value returns 14 times in 70000
    // rows. The fourth column differs in each row, and the last alternates between an empty text
    // and NULL.
    const QString sql =
        "WITH RECURSIVE N(I) AS (SELECT 1 UNION ALL SELECT I + 1 FROM N WHERE I < 70000) "
        "SELECT I % 5000, I % 5000 + 0.0, '' || (I % 5000), 'JOÃO ' || I, iif(I % 2, '', NULL) FROM N";
    KeptRows kept;
    Query first(*desk.brumela.BDGERAL, sql);
    kept.read(first);
    ASSERT_EQ(kept.count(), 70000);
    // The query is run afresh and read row by row, as the measure for what was kept.
    Query again(*desk.brumela.BDGERAL, sql);
    for (int row = 0; again.next(); ++row)
        for (int column = 0; column < again.columns(); ++column)
            ASSERT_TRUE(kept.at(row, column) == again.raw(column)) << row << ", " << column;
}
