#include "platform/reports/printing.h"

#include "platform/database/error.h"
#include "platform/reports/report.h"

#include <QCoreApplication>
#include <QDialogButtonBox>
#include <QFile>
#include <QPainter>
#include <QPdfWriter>
#include <QPrintDialog>
#include <QPrintEngine>
#include <QPrinter>
#include <QPushButton>
#include <QSaveFile>
#include <QScopeGuard>

#include <memory>

namespace
{

// One QPrinter for the whole run, since only the printer itself knows all that its driver lets the user set.
QPrinter &thePrinter()
{
    static std::unique_ptr<QPrinter> printer;
    if (!printer) {
        printer = std::make_unique<QPrinter>(QPrinter::HighResolution);
        qAddPostRoutine([] { printer.reset(); });
    }
    return *printer;
}

bool askForPrinter(QPrinter &printer, QWidget *parent, QAbstractPrintDialog::PrintDialogOptions options,
                   bool willPrint = true)
{
    QPrintDialog dialog(&printer, parent);
    dialog.setOptions(options);
    if (auto *reverse = dialog.findChild<QWidget *>("reverse")) // pages are always drawn in their order
        reverse->hide();
    if (auto *buttons = dialog.findChild<QDialogButtonBox *>(); buttons && !willPrint) {
        dialog.setWindowTitle("Configurar Impressora");
        buttons->button(QDialogButtonBox::Ok)->setText("OK");
    }
    return dialog.exec() == QDialog::Accepted;
}

// The whole sheet belongs to the report, which has its own margins.
QPageLayout sheet(const Report &report)
{
    const QSizeF paper = report.paper() / millimetre;
    const bool isWide = paper.width() > paper.height();
    const QPageSize size(isWide ? paper.transposed() : paper, QPageSize::Millimeter);
    QPageLayout layout(size, isWide ? QPageLayout::Landscape : QPageLayout::Portrait, {});
    layout.setMode(QPageLayout::FullPageMode);
    return layout;
}

// A driver that has margins and no custom sizes refuses the layout as a whole, but takes its parts.
void takeSheet(QPrinter &printer, const Report &report)
{
    printer.setFullPage(true);
    printer.setPageSize(sheet(report).pageSize());
    printer.setPageOrientation(sheet(report).orientation());
}

// Counted from 0. Without ranges, all pages.
QList<int> pagesOf(const Report &report, const QPageRanges &ranges = {})
{
    QList<int> pages;
    for (int page = 0; page < report.pageCount(); ++page)
        if (ranges.isEmpty() || ranges.contains(page + 1))
            pages.append(page);
    return pages;
}

// Takes back one of the options that the dialog hands to CUPS.
QString takeFromQueue(QPrinter &printer, const QString &option)
{
    const auto cupsOptions = QPrintEngine::PrintEnginePropertyKey(0xfe00); // names and values in turn
    QStringList options = printer.printEngine()->property(cupsOptions).toStringList();
    const qsizetype at = options.indexOf(option);
    if (at < 0)
        return {};
    const QString value = options.value(at + 1);
    options.remove(at, 2);
    printer.printEngine()->setProperty(cupsOptions, options);
    return value;
}

// The pages that the user has asked for in the dialog. CUPS would pick once more among those that it gets.
QList<int> pagesAskedFor(QPrinter &printer, const Report &report)
{
    takeFromQueue(printer, "page-ranges");
    if (printer.printRange() != QPrinter::PageRange)
        return pagesOf(report);
    QList<int> pages = pagesOf(report, printer.pageRanges());
    const bool hasGap = !pages.isEmpty() && pages.last() - pages.first() >= pages.size();
    if (!hasGap)
        return pages;
    // CUPS takes the first page that it gets as odd, the next as even, and the dialog has turned the option
    // to suit that. Over a gap it goes wrong.
    const QString wanted = takeFromQueue(printer, "page-set");
    pages.removeIf([&wanted, first = pages.first()](int page) {
        const bool odd = (page - first) % 2 == 0;
        return odd ? wanted == "even" : wanted == "odd";
    });
    return pages;
}

void drawPages(QPainter &painter, QPagedPaintDevice &device, int resolution, const Report &report,
               const QList<int> &pages)
{
    for (const int page : pages) {
        if (page != pages.first() && !device.newPage())
            throw Error(ErrorNumber::WriteFailed, "a impressão foi interrompida");
        painter.save();
        painter.scale(resolution / 25.4 / millimetre, resolution / 25.4 / millimetre);
        report.draw(painter, page);
        painter.restore();
    }
}

// A printer that writes a file tells of a full disk only when another page follows.
bool isWholePdf(const QString &name)
{
    QFile file(name);
    return file.open(QIODevice::ReadOnly) && file.size() > 8 && file.seek(file.size() - 8) &&
           file.read(8).contains("%%EOF");
}

} // namespace

void choosePrinter(QWidget *parent)
{
    askForPrinter(thePrinter(), parent, {}, false);
}

void printOnPaper(const Report &report, const QString &title, QWidget *parent)
{
    QPrinter &printer = thePrinter();
    // Copies, pages and a file are asked for one print only.
    const auto forget = qScopeGuard([&, copies = printer.copyCount(), name = printer.printerName()] {
        if (!printer.outputFileName().isEmpty()) {
            printer.setOutputFileName({});
            printer.setPrinterName(name);
        }
        printer.setCopyCount(copies);
        printer.setPrintRange(QPrinter::AllPages);
    });
    printer.setDocName(title);
    printer.setFromTo(1, report.pageCount());
    takeSheet(printer, report);
    if (!askForPrinter(printer, parent,
                       QAbstractPrintDialog::PrintPageRange | QAbstractPrintDialog::PrintToFile))
        return;
    takeSheet(printer, report); // another printer may have brought its own paper
    const QList<int> pages = pagesAskedFor(printer, report);
    if (pages.isEmpty())
        throw Refusal("NADA FOI IMPRESSO: CONFIRA AS PÁGINAS PEDIDAS. A ÚLTIMA É A " +
                      QString::number(report.pageCount()) + '.');
    QPainter painter;
    if (!painter.begin(&printer))
        throw Error(ErrorNumber::WriteFailed, "a impressora não aceita a impressão");
    drawPages(painter, printer, printer.resolution(), report, pages);
    const QString file = printer.outputFormat() == QPrinter::PdfFormat ? printer.outputFileName() : QString();
    if (!painter.end() || printer.printerState() == QPrinter::Error || (!file.isEmpty() && !isWholePdf(file)))
        throw Error(ErrorNumber::WriteFailed, "a impressão foi interrompida");
}

void savePdf(const Report &report, const QString &title, const QString &file)
{
    QSaveFile target(file);
    if (!target.open(QIODevice::WriteOnly))
        throw Error(ErrorNumber::WriteFailed, file + ": o arquivo não pode ser gravado");
    {
        QPdfWriter writer(&target);
        writer.setTitle(title);
        writer.setResolution(1200);
        writer.setPageLayout(sheet(report));
        QPainter painter;
        if (!painter.begin(&writer))
            throw Error(ErrorNumber::WriteFailed, file + ": o arquivo não pode ser gravado");
        drawPages(painter, writer, writer.resolution(), report, pagesOf(report));
    }
    // commit() overlooks a failure to write what is still in the buffer.
    if (!target.flush() || !target.commit())
        throw Error(ErrorNumber::WriteFailed, file + ": o arquivo não pode ser gravado");
}
