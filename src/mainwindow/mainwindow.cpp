/*
 * Builds the main window's menus and toolbar from tables and carries out what the user picks. Menu
 * entries and buttons both end in choose(), which asks the gates first and then runs a task,
 * prints a list or opens a window. The archive is the exception: its window opens only through the
 * code typed in the frame that askArchiveCode() shows.
 */
#include "mainwindow/mainwindow.h"

#include "login/exitwindow.h"
#include "mainwindow/reminders.h"
#include "platform/controls/message.h"
#include "platform/database/values.h"
#include "platform/reports/printing.h"
#include "platform/windows/brumela.h"

#include <QDate>
#include <QMenuBar>

#include <algorithm>

Form2::Form2(BRUMELA &brumela, const Handover &given) : Window(brumela, given)
{
    // The resources are registered before anything that may load a picture from them.
    Q_INIT_RESOURCE(mainwindow);
    setupUi(this);
    setWindowTitle("MECÂNICO TARVIK 2017.04 - " + brumela.NOMEREG);
    setWindowState(Qt::WindowMaximized);
    Frame3D2->hide();
    buildMenus();
    buildToolbar();
    ready();
    setFocus(); // no button looks chosen before the user chooses

    onLeave(Text12, [this] { Command1->setFocus(); });
    onClick(Command1, [this] { answerArchiveCode(); });
    connect(Text12, &QLineEdit::returnPressed, Command1, &QAbstractButton::click);
}

void Form2::buildMenus()
{
    auto *bar = new QMenuBar(this);
    layout()->setMenuBar(bar);
    QList<QWidget *> above = {bar}; // the menu that holds the items of each level
    const QList<MenuItem> &items = menuItems();
    for (int i = 0; i < items.size(); ++i) {
        const MenuItem &item = items[i];
        // Cuts the path back to the item's parent. With levels 0, 1, 2, 1 the first two items
        // become menus, the third goes into the second menu, and the fourth lands in the first
        // menu again. Levels must start at 0 and rise by one at most, or the path would end in a
        // null pointer.
        above.resize(item.level + 1);
        if (i + 1 < items.size() && items[i + 1].level > item.level) {
            auto *menu = new QMenu(item.caption, above.last());
            menu->setObjectName(item.name);
            above.last()->addAction(menu->menuAction());
            above.append(menu);
            // The refusal waits until the submenu has dropped down; its message then closes the menus.
            connect(
                menu, &QMenu::aboutToShow, this, [this, gates = item.gates] { passes(gates); },
                Qt::QueuedConnection);
            continue;
        }
        auto *entry = new QAction(item.caption, this);
        entry->setObjectName(item.name);
        entry->setEnabled(item.action.doesSomething());
        above.last()->addAction(entry);
        connect(entry, &QAction::triggered, this,
                [this, item] { guarded([&] { choose(item.gates, item.action); }); });
    }
}

void Form2::buildToolbar()
{
    for (const Tool &tool : tools()) {
        auto *button = new Button(Frame3D1);
        button->setObjectName(tool.name);
        button->setCaption(tool.caption);
        button->setPicture(tool.picture);
        button->setIconSize({32, 32});
        button->setMinimumSize(48, 36);
        button->setMaximumSize(48, 58);
        Frame3D1->layout()->addWidget(button);
        onClick(button, [this, tool] { choose(tool.gates, tool.action); });
    }
}

bool Form2::passes(const QList<Gate> &gates) const
{
    // Stops at the first gate that refuses, so later ones are not asked. An empty list passes.
    return std::all_of(gates.begin(), gates.end(), [this](const Gate &gate) { return gate(brumela); });
}

void Form2::choose(const QList<Gate> &gates, const Action &action)
{
    if (!passes(gates))
        return;
    // The order matters when an action fills several fields: a task wins over a list, and a list
    // over a window.
    if (action.task)
        (this->*action.task)();
    else if (!action.list.isEmpty())
        print(action);
    else if (action.blocks)
        open(action.window, {.MODO = action.mode});
    else
        openBeside(action.window, {.MODO = action.mode});
}

void Form2::print(const Action &action)
{
    ReportControl report = brumela.report(action.list);
    if (!action.title.isEmpty())
        report.setFormula("TITULO", action.title);
    report.setSelection(action.selection);
    report.print();
}

void Form2::updateParts()
{
    warn("Esta rotina poderá levar alguns minutos, aguarde o término por favor.");
    // Only a part with neither stock nor minimum gets 'N'; stock 0 with minimum 5 still gives 'S'.
    // A null counts as zero. IS NOT also catches rows where ATIVO is null, and skips rows that are
    // already right.
    const QString state = "iif(ifnull(ESTOQUE, 0) = 0 AND ifnull(ESTMIN, 0) = 0, 'N', 'S')";
    brumela.BDGERAL->execute(QString("UPDATE PECAS SET ATIVO = %1 WHERE ATIVO IS NOT %1").arg(state));
    message("TAREFA ENCERRADA!", "ATENÇÃO");
}

void Form2::askArchiveCode()
{
    Frame3D2->show();
    Text12->setFocus();
    Text12->selectAll();
}

void Form2::answerArchiveCode()
{
    const QString code = Text12->text();
    if (!isBlank(code)) {
        if (code == brumela.settings.value("arquivo_morto/senha"))
            openBeside("Form62");
        else
            message("ARQUIVAMENTO NÃO DISPONÍVEL!", "ATENÇÃO");
        Text12->clear();
    }
    // The window takes the focus before the frame vanishes, otherwise Qt would pass it on to
    // another control.
    setFocus();
    Frame3D2->hide();
}

void Form2::remind()
{
    printReminders(brumela, QDate::currentDate());
}

void Form2::setUpPrinter()
{
    choosePrinter(this);
}

void Form2::leave()
{
    close();
}

void Form2::closeEvent(QCloseEvent *event)
{
    Window::closeEvent(event);
    // The base class may refuse to close, so the exit window appears only once the closing is
    // accepted.
    if (event->isAccepted())
        (new Form27)->show();
}

void Form2::mouseMoveEvent(QMouseEvent *event)
{
    hideCaption(); // the mouse is over no button
    Window::mouseMoveEvent(event);
}

QPoint Form2::captionPlace(const QWidget *button, const QSize &caption) const
{
    // The caption ends 8 pixels left of the button and is centred on its height: size 100 by 20
    // beside a button 40 high gives the offset (-108, 10), then mapped to the window.
    return button->mapTo(this, QPoint(-caption.width() - 8, (button->height() - caption.height()) / 2));
}
