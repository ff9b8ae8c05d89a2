/*
 * Puts a PageView into a window with a bar of buttons for printing, saving, turning pages and
 * zooming. The window owns the report and the view reads it through a reference, which fixes the
 * order of building and destroying them. A button and its shortcut end in the same click, which
 * runs the action through guarded(). Printing and saving hold m_inDialog while they run, and
 * closeEvent() refuses to close for that time.
 */
#include "platform/reports/previewwindow.h"

#include "platform/controls/message.h"
#include "platform/reports/pageview.h"
#include "platform/reports/printing.h"
#include "platform/reports/report.h"

#include <QCloseEvent>
#include <QFileDialog>
#include <QLabel>
#include <QRegularExpression>
#include <QScopedValueRollback>
#include <QScreen>
#include <QShortcut>
#include <QStandardPaths>
#include <QToolButton>
#include <QVBoxLayout>

PreviewWindow::PreviewWindow(std::unique_ptr<const Report> report, const QString &title)
    : m_report(std::move(report)), m_view(new PageView(*m_report, this)), m_page(new QLabel(this))
{
    // The window deletes itself, so it has to be created with new.
    setAttribute(Qt::WA_DeleteOnClose);
    setAttribute(Qt::WA_QuitOnClose, false); // a forgotten preview doesn't keep the program running
    setWindowTitle(title);

    auto *bar = new QHBoxLayout;
    bar->setContentsMargins(6, 6, 6, 6);
    bar->setSpacing(4);
    addButtons(bar);
    auto *whole = new QVBoxLayout(this);
    whole->setContentsMargins(0, 0, 0, 0);
    whole->setSpacing(0);
    whole->addLayout(bar);
    whole->addWidget(m_view);

    connect(m_view, &PageView::moved, this, &PreviewWindow::showPageNumber);
    // The view tells only of later moves, so the first number is set here.
    showPageNumber();
    m_view->setFocus();
}

// QWidget deletes its children after the members of this class are gone, which is too late for the
// view.
PreviewWindow::~PreviewWindow()
{
    delete m_view; // the view uses m_report, so it has to go first
}

// The corner counts from the free area of the screen. On a free area 1040 high, a corner 50 down
// leaves 1040 - 50 - 40 = 950, less than the wanted 1000.
void PreviewWindow::showAt(const QPoint &corner)
{
    const QRect desk = screen()->availableGeometry();
    constexpr int frame = 40; // the title bar, and a little air
    resize(qMin(920, desk.width() - corner.x() - frame), qMin(1000, desk.height() - corner.y() - frame));
    move(desk.topLeft() + corner);
    show();
}

void PreviewWindow::addButtons(QHBoxLayout *bar)
{
    const auto add = [&](const QString &icon, const QString &text, const QKeySequence &key,
                         std::function<void()> action) {
        auto *button = new QToolButton(this);
        button->setIcon(QIcon::fromTheme(icon));
        button->setText(text);
        button->setToolButtonStyle(Qt::ToolButtonTextBesideIcon);
        button->setAutoRaise(true);
        // The keyboard stays with the view, whose keys turn and scroll the pages.
        button->setFocusPolicy(Qt::NoFocus);
        button->setToolTip(text +
                           (key.isEmpty() ? QString() : " (" + key.toString(QKeySequence::NativeText) + ')'));
        // The action is captured by value, since the click comes after this function has returned.
        connect(button, &QToolButton::clicked, this, [action] { guarded(action); });
        // A button's own shortcut clicks a moment later, when the next key has been taken already.
        new QShortcut(key, button, button, &QToolButton::click);
        bar->addWidget(button);
        return button;
    };
    const auto addSmall = [&](const QString &icon, const QString &text, const QKeySequence &key,
                              std::function<void()> action) {
        QToolButton *button = add(icon, text, key, action);
        // Without an icon in the theme the text stays, or the button would be blank.
        if (!button->icon().isNull())
            button->setToolButtonStyle(Qt::ToolButtonIconOnly);
    };
    add("document-print", "Imprimir", QKeySequence::Print, [this] { print(); });
    add("document-save", "Salvar PDF", QKeySequence::Save, [this] { save(); });
    bar->addStretch();
    addSmall("go-previous", "Página anterior", {}, [this] { m_view->goToPage(m_view->currentPage() - 1); });
    bar->addWidget(m_page);
    addSmall("go-next", "Próxima página", {}, [this] { m_view->goToPage(m_view->currentPage() + 1); });
    bar->addStretch();
    addSmall("list-remove", "Diminuir", QKeySequence::ZoomOut, [this] { m_view->zoomOut(); });
    addSmall("list-add", "Aumentar", QKeySequence::ZoomIn, [this] { m_view->zoomIn(); });
    addSmall("zoom-fit-width", "Largura da página", QKeySequence("Ctrl+0"), [this] { m_view->fitWidth(); });
    add("window-close", "Fechar", QKeySequence(Qt::Key_Escape), [this] { close(); });
}

// Closing deletes the window, and with it a dialog that is still running.
void PreviewWindow::closeEvent(QCloseEvent *event)
{
    event->setAccepted(!m_inDialog);
}

void PreviewWindow::print()
{
    // The flag falls back even when printOnPaper() throws; otherwise the window could not be
    // closed any more.
    const QScopedValueRollback stayOpen(m_inDialog, true);
    printOnPaper(*m_report, windowTitle(), this);
}

void PreviewWindow::save()
{
    const QScopedValueRollback stayOpen(m_inDialog, true);
    const QString folder = QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation);
    // windowTitle() gives a copy, so the title itself stays as it is. The title "Vendas 1/2"
    // suggests the name "Vendas 1-2.pdf".
    const QString name = windowTitle().replace(QRegularExpression("[\\\\/:*?\"<>|]"), "-") + ".pdf";
    QFileDialog dialog(this, "Salvar PDF", folder, "PDF (*.pdf)");
    dialog.setAcceptMode(QFileDialog::AcceptSave);
    dialog.setDefaultSuffix("pdf");
    dialog.selectFile(name);
    if (dialog.exec() == QDialog::Accepted)
        savePdf(*m_report, windowTitle(), dialog.selectedFiles().constFirst());
}

void PreviewWindow::showPageNumber()
{
    m_page->setText(QString("Página %1 de %2").arg(m_view->currentPage() + 1).arg(m_report->pageCount()));
}
