/*
 * Shows notices, yes-or-no questions and errors. They all pass through show(), which asks the
 * answer hook of the one shared Messages object first and opens a modal box only when no hook is
 * set.
 */
#include "message.h"

#include "error.h"

#include <QApplication>
#include <QMessageBox>
#include <QPushButton>

namespace
{

const QString programName = QStringLiteral("TARVIK14M");

bool show(const QString &text, const QString &title, bool question)
{
    if (messages().answer)
        return messages().answer(text, title, question);
    QMessageBox box(QApplication::activeWindow());
    box.setWindowTitle(title.isEmpty() ? programName : title);
    box.setTextFormat(Qt::PlainText);
    box.setText(text);
    if (!question) {
        box.addButton(QStringLiteral("OK"), QMessageBox::AcceptRole);
        box.exec();
        return true;
    }
    QAbstractButton *yes = box.addButton(QStringLiteral("&Sim"), QMessageBox::YesRole);
    QPushButton *no = box.addButton(QStringLiteral("&Não"), QMessageBox::NoRole);
    // Escape and closing the window count as Não, so only Sim gives true.
    box.setEscapeButton(no);
    box.exec();
    return box.clickedButton() == yes;
}

} // namespace

Messages &messages()
{
    static Messages instance;
    return instance;
}

void message(const QString &text, const QString &title)
{
    show(text, title, false);
}

bool ask(const QString &text, const QString &title)
{
    return show(text, title, true);
}

void showError(const std::exception &error)
{
    const QString reason = QString::fromUtf8(error.what());
    message("ERRO DETECTADO " + QString::number(errorNumber(error)) +
            (reason.isEmpty() ? QString() : "\n" + reason));
}

// The first exception ends the action and becomes a box; nothing is undone, and whatever does not
// derive from std::exception passes on to the caller.
void guarded(const std::function<void()> &action)
{
    try {
        action();
    } catch (const std::exception &error) {
        showError(error);
    }
}
