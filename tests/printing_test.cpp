/*
 * Prints and exports a report, and checks which dialog settings outlive one print and that a
 * failed write reaches the caller as an Error. Since choosePrinter and printOnPaper wait for a
 * dialog, a test first queues the user's answer with inDialog and only then calls them. The
 * lambdas may refer to the test's locals, which are still alive while that call runs.
 */
#include "platform/reports/printing.h"

#include "desk.h"
#include "platform/database/error.h"
#include "platform/reports/report.h"

#include <QFileInfo>
#include <QPrintDialog>
#include <QPrinter>
#include <QTimer>

#include <gtest/gtest.h>

#include <csignal>
#include <sys/resource.h>

namespace
{

// Stands for what the user does in the next print dialog, which differs from system to system.
void inDialog(const std::function<void(QPrinter &)> &look, QDialog::DialogCode result)
{
    // A delay of zero still waits for an event loop to turn, and the next one to do so is the
    // dialog's own.
    QTimer::singleShot(0, [=] {
        auto *dialog = qobject_cast<QPrintDialog *>(QApplication::activeModalWidget());
        look(*dialog->printer());
        dialog->done(result);
    });
}

} // namespace

TEST(Printing, TheSetUpHoldsButNotTheCopiesOfOnePrint)
{
    Desk desk;
    const Report report(*desk.brumela.BDGERAL, readTemplate(desk.brumela.folder + "/RELCLI.RPT"), {}, {});
    inDialog([](QPrinter &printer) { printer.setColorMode(QPrinter::GrayScale); }, QDialog::Accepted);
    choosePrinter(nullptr);

    const QString file = desk.brumela.folder + "/clientes.pdf";
    inDialog(
        [&](QPrinter &printer) {
            printer.setCopyCount(3);
            printer.setOutputFileName(file);
        },
        QDialog::Accepted);
    printOnPaper(report, "CLIENTES", nullptr);
    EXPECT_TRUE(QFile::exists(file));

    inDialog(
        [&](QPrinter &printer) {
            EXPECT_EQ(printer.colorMode(), QPrinter::GrayScale);
            EXPECT_EQ(printer.copyCount(), 1);
            EXPECT_NE(printer.outputFileName(), file);
        },
        QDialog::Rejected);
    printOnPaper(report, "CLIENTES", nullptr);
}

TEST(Printing, AFullDiskIsToldAlsoOnTheLastPage)
{
    // This device opens like any file but refuses each write for lack of space.
    const QString fullDisk = "/dev/full";
    if (!QFile::exists(fullDisk))
        GTEST_SKIP();
    Desk desk;
    const Report report(*desk.brumela.BDGERAL, readTemplate(desk.brumela.folder + "/RELCLI.RPT"), {}, {});
    inDialog(
        [&](QPrinter &printer) {
            printer.setOutputFormat(QPrinter::PdfFormat); // a machine with a printer starts with that one
            printer.setOutputFileName(fullDisk);
        },
        QDialog::Accepted);
    EXPECT_THROW(printOnPaper(report, "CLIENTES", nullptr), Error);
}

TEST(Printing, APdfThatFindsNoRoomIsToldAndLeavesTheOldFile)
{
    Desk desk;
    const Report report(*desk.brumela.BDGERAL, readTemplate(desk.brumela.folder + "/RELCLI.RPT"), {}, {});
    const QString file = desk.brumela.folder + "/clientes.pdf";
    savePdf(report, "CLIENTES", file);
    const qint64 whole = QFileInfo(file).size();

    rlimit usual;
    getrlimit(RLIMIT_FSIZE, &usual);
    // The limit lies 100 bytes below the finished PDF, so the second export cannot be written
    // whole. Only the soft limit drops, as a lowered hard one could not be raised again.
    const rlimit tight{rlim_t(whole - 100), usual.rlim_max};
    // Unless ignored, SIGXFSZ would end the process instead of letting the write fail.
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &tight);
    EXPECT_THROW(savePdf(report, "CLIENTES", file), Error);
    setrlimit(RLIMIT_FSIZE, &usual);
    std::signal(SIGXFSZ, handler);
    EXPECT_EQ(QFileInfo(file).size(), whole);
}
