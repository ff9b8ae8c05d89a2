// Printing through a real queue: a CUPS server of the test's own, whose one printer is stopped and keeps its
// jobs.

#include "desk.h"
#include "files.h"
#include "platform/database/error.h"
#include "platform/reports/printing.h"
#include "platform/reports/report.h"

#include <QDialog>
#include <QProcess>
#include <QRadioButton>
#include <QRegularExpression>
#include <QStandardPaths>
#include <QTimer>

#include <gtest/gtest.h>

namespace
{

// As most drivers, it has margins and no custom sizes.
const char driver[] = R"(*PPD-Adobe: "4.3"
*LanguageEncoding: ISOLatin1
*NickName: "Laser"
*cupsFilter: "application/pdf 0 -"
*OpenUI *PageSize: PickOne
*DefaultPageSize: A4
*PageSize A4: "<</PageSize[595 842]>>setpagedevice"
*CloseUI: *PageSize
*DefaultImageableArea: A4
*ImageableArea A4: "18 36 577 806"
*DefaultPaperDimension: A4
*PaperDimension A4: "595 842"
)";

void layServer(const QDir &folder)
{
    // What the server reads or writes stays in the given folder, whose path replaces each %1.
    const QString settings = "ServerRoot %1\nRequestRoot %1/jobs\nCacheDir %1\nStateDir %1\nTempDir %1\n"
                             "ErrorLog %1/log\nAccessLog %1/log\nPageLog %1/log\nPrintcap %1/printcap\n";
    // The socket in the folder spares the test a network port. An interval of 0 makes cupsd write
    // its job files promptly, as the test reads them while the server still runs.
    const QList<std::pair<QString, QString>> files = {
        {"cups-files.conf", settings.arg(folder.path())},
        {"cupsd.conf", "Listen " + folder.filePath("socket") + "\nBrowsing No\nDirtyCleanInterval 0\n"},
        {"printers.conf", "<DefaultPrinter laser>\nDeviceURI file:///dev/null\nState Stopped\nAccepting Yes\n"
                          "</DefaultPrinter>\n"},
        {"ppd/laser.ppd", driver}};
    folder.mkdir("ppd");
    folder.mkdir("jobs");
    for (const auto &[name, text] : files)
        write(folder.filePath(name), text.toUtf8());
}

// For each page of a PDF that Qt has written: its size, where its corner lies, and how many letters it has.
QStringList pagesOf(const QByteArray &pdf)
{
    // Latin-1 turns each byte into one character, so a match's position in the text is also its
    // position in the PDF.
    const QString text = QString::fromLatin1(pdf);
    const auto first = [](const QString &pattern, const QString &within) {
        return QRegularExpression(pattern).match(within).captured();
    };
    QStringList pages;
    // What is compressed begins with an x.
    for (const auto &stream : QRegularExpression("\nstream\n(?=x)").globalMatch(text)) {
        // qUncompress wants the expected size in four bytes before the data, here 65536, which is
        // only a first guess. The zlib stream marks its own end, so the rest of the file may
        // follow it.
        const QString drawn = qUncompress(QByteArray("\0\1\0\0", 4) + pdf.mid(stream.capturedEnd()));
        // Only streams that show text count as pages, which leaves out fonts but also a page
        // without text. The MediaBox is the first of the whole file, while the matrix and the
        // letters are the page's own.
        if (drawn.contains(" Tj"))
            pages.append(first("MediaBox.*", text) + first(".* cm", drawn) +
                         QString::number(drawn.count(" Tj")));
    }
    return pages;
}

enum PageSet { AllPages, OddPages, EvenPages }; // as in the dialog's list

void typeInNextDialog(const QString &pageList, PageSet pageSet = AllPages)
{
    // The timer fires in the loop of the dialog that the next call opens, so it holds copies of
    // the arguments and must be set before that call.
    QTimer::singleShot(0, [=] {
        auto *dialog = qobject_cast<QDialog *>(QApplication::activeModalWidget());
        EXPECT_TRUE(dialog->findChild<QWidget *>("reverse")->isHidden());
        dialog->findChild<QRadioButton *>("pagesRadioButton")->setChecked(!pageList.isEmpty());
        dialog->findChild<QLineEdit *>("pagesLineEdit")->setText(pageList);
        dialog->findChild<QComboBox *>("pageSetCombo")->setCurrentIndex(pageSet);
        dialog->accept();
    });
}

void printSomeJobs(const QDir &jobs)
{
    Desk desk;
    // Row i gets a name of i / 10 + 1 letters, from 1 in the first row to 31 in row 300, so that
    // pages differ in their letters and a wrong page shows.
    desk.run("WITH n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 300) "
             "INSERT INTO CLIENTES (NOME) SELECT printf('%.*c', i / 10 + 1, 'A') FROM n");
    desk.run("INSERT INTO VISTORIAS (NUMSERIE) VALUES ('7')");
    // The pages in printed are what the page set leaves of the list: 1,3,4 with OddPages gives 1
    // and 3.
    const struct {
        QString paper, pageList;
        QList<int> printed; // none: all
        PageSet pageSet = AllPages;
    } cases[] = {{"RELCLI.RPT", "2", {2}},
                 {"RELCLI.RPT", "3,5", {3, 5}},
                 {"RELCLI.RPT", "1,3,4", {1, 3}, OddPages},
                 {"RELCLI.RPT", "2,3,5", {3, 5}, OddPages},
                 {"RELCLI.RPT", "2,3,5", {2}, EvenPages},
                 {"RELCLI.RPT", "", {}, OddPages}, // left to CUPS
                 {"RELPVIS.RPT"},
                 {"RELCLI.RPT"}};
    // CUPS numbers its jobs from 1. The refused print must not use up a number, or d00001-001 and
    // c00001 would belong to another case.
    int job = 0;
    for (const auto &[paper, pageList, printed, pageSet] : cases) {
        SCOPED_TRACE((paper + ' ' + pageList).toStdString());
        const Report report(*desk.brumela.BDGERAL, readTemplate(desk.brumela.folder + '/' + paper), {}, {});
        savePdf(report, paper, desk.brumela.folder + "/whole.pdf");
        const QStringList whole = pagesOf(read(desk.brumela.folder + "/whole.pdf"));
        ASSERT_EQ(whole.size(), report.pageCount());
        QStringList wanted = printed.isEmpty() ? whole : QStringList();
        // Pages count from 1 but the list from 0. A page out of range gives an empty string, which
        // then fails the comparison.
        for (const int page : printed)
            wanted.append(whole.value(page - 1));

        typeInNextDialog("99");
        EXPECT_THROW(printOnPaper(report, paper, nullptr), Refusal);
        typeInNextDialog(pageList, pageSet);
        printOnPaper(report, paper, nullptr);
        EXPECT_EQ(pagesOf(read(jobs.filePath(QString::asprintf("d%05d-001", ++job)))), wanted);
        const QByteArray options = read(jobs.filePath(QString::asprintf("c%05d", job)));
        // The document already holds only the chosen sheets, so page-ranges would choose twice:
        // for 3,5 it has two sheets, and none is numbered 3 or 5.
        EXPECT_TRUE(options.contains("job-name") && !options.contains("page-ranges"));
        EXPECT_EQ(options.contains("page-set"), pageSet != AllPages && printed.isEmpty());
    }
}

} // namespace

// A process keeps the printers that it has found once, so the test starts itself anew to print.
TEST(PrintQueue, GetsTheSheetsOfThePreviewAndThePagesAskedFor)
{
    if (const QString jobs = qEnvironmentVariable("PRINT_JOBS"); !jobs.isEmpty())
        return printSomeJobs(jobs);
    const QString cupsd = QStandardPaths::findExecutable("cupsd", {"/usr/sbin"});
    if (cupsd.isEmpty())
        GTEST_SKIP() << "the package cups-daemon is missing";

    // Declared before the processes, the folder is removed after them.
    const QTemporaryDir folder;
    layServer(folder.path());
    QProcess server, client;
    server.start(cupsd,
                 {"-f", "-c", folder.filePath("cupsd.conf"), "-s", folder.filePath("cups-files.conf")});
    EXPECT_TRUE(QTest::qWaitFor([&] { return QFile::exists(folder.filePath("socket")); }, 10000));

    QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
    // Inherited GoogleTest settings, such as shards or an output file, could make the child skip
    // its test or write over the parent's results.
    for (const QString &name : environment.keys().filter(QString("GTEST_")))
        environment.remove(name);
    environment.insert("CUPS_SERVER", folder.filePath("socket"));
    environment.insert("PRINT_JOBS", folder.filePath("jobs"));
    client.setProcessEnvironment(environment);
    client.setProcessChannelMode(QProcess::MergedChannels);
    client.start(QApplication::applicationFilePath(), {"--gtest_filter=PrintQueue.*"});
    EXPECT_TRUE(client.waitForFinished(120000) && client.exitStatus() == QProcess::NormalExit &&
                client.exitCode() == 0)
        << client.readAll().toStdString() << read(folder.filePath("log")).toStdString();
    server.terminate();
    server.waitForFinished();
}
