#include "platform/controls/keyboard.h"

#include <QApplication>
#include <QDialog>
#include <QElapsedTimer>
#include <QInputMethodEvent>
#include <QPointer>
#include <QWindow>

// Qt's queue of the system's events. No event filter sees the keys for a blocked window, or can add a key to
// the queue.
#include <qpa/qwindowsysteminterface_p.h>

namespace
{

class Keyboard : public QObject, public QWindowSystemEventHandler
{
public:
    struct Action {
        QPointer<QObject> context;
        std::function<void()> run;
    };
    QList<Action> waiting;
    QElapsedTimer sinceLetter;
    QPointer<QWidget> lastActive; // dialogs, and what the desktop does meanwhile, don't count

    void runWaitingActions()
    {
        while (!waiting.isEmpty())
            if (const Action action = waiting.takeFirst(); action.context)
                action.run();
    }

    bool sendEvent(QWindowSystemInterfacePrivate::WindowSystemEvent *event) override
    {
        if (event->type == QWindowSystemInterfacePrivate::Key) {
            auto &key = *static_cast<QWindowSystemInterfacePrivate::KeyEvent *>(event);
            if (key.keyType == QEvent::KeyPress && !key.unicode.isEmpty() &&
                key.unicode[0].isLetterOrNumber())
                sinceLetter.start();
            key.window = receiverOf(key.window);
        }
        if (event->type == QWindowSystemInterfacePrivate::Key ||
            event->type == QWindowSystemInterfacePrivate::Mouse)
            runWaitingActions();
        const QPointer dialog = dialogInFront();
        const bool sent = QWindowSystemEventHandler::sendEvent(event);
        if (dialog && dialog->isHidden())
            putOffWaitingEvents();
        return sent;
    }

protected:
    bool eventFilter(QObject *object, QEvent *event) override
    {
        if (event->type() == QEvent::WindowActivate && object == QApplication::activeWindow() &&
            !qobject_cast<QDialog *>(object) && !dialogInFront())
            lastActive = QApplication::activeWindow();
        // A letter with an accent is put together from its two keys at once, and would overtake the keys that
        // wait: JOÃO became ÃJOO.
        if (event->type() != QEvent::InputMethod || QWindowSystemInterface::windowSystemEventsQueued() == 0)
            return false;
        auto &composed = *static_cast<QInputMethodEvent *>(event);
        if (composed.commitString().isEmpty() || composed.replacementLength() > 0)
            return false;
        QWindowSystemInterface::handleKeyEvent<QWindowSystemInterface::AsynchronousDelivery>(
            QGuiApplication::focusWindow(), QEvent::KeyPress, Qt::Key_unknown, {}, composed.commitString());
        composed.setCommitString({});
        return false;
    }

private:
    // An answered message box would deliver all waiting keys before it returns to its caller: a second Enter
    // would press "Gravar" again while the first save has yet to empty the screen.
    void putOffWaitingEvents()
    {
        QList<QWindowSystemInterfacePrivate::WindowSystemEvent *> lastFirst;
        while (auto *event = QWindowSystemInterfacePrivate::getWindowSystemEvent()) {
            if (event->type == QWindowSystemInterfacePrivate::Key) { // the box will be gone by then
                auto &key = *static_cast<QWindowSystemInterfacePrivate::KeyEvent *>(event);
                key.window = shownOwnerOf(key.window);
            }
            lastFirst.prepend(event);
        }
        const auto resume = [lastFirst] {
            for (auto *event : lastFirst)
                QWindowSystemInterfacePrivate::windowSystemEventQueue.prepend(event);
            QWindowSystemInterface::sendWindowSystemEvents(QEventLoop::AllEvents);
        };
        QMetaObject::invokeMethod(this, resume, Qt::QueuedConnection);
    }

    // The window that a key is for. The system learns only later that an earlier key has opened or closed a
    // window.
    static QWindow *receiverOf(QWindow *addressed)
    {
        if (dialogInFront())
            return addressed;
        QWindow *receiver = shownOwnerOf(addressed);
        if (const QWidget *front = QApplication::activeModalWidget();
            front && (!receiver || receiver->isAncestorOf(front->windowHandle())))
            receiver = front->windowHandle();
        if (receiver && (receiver != addressed || !QApplication::activeWindow()))
            QApplication::setActiveWindow(QWidget::find(receiver->winId()));
        return receiver;
    }

    // The window itself, or the one that a closed drop-down or dialog belonged to.
    static QWindow *shownOwnerOf(QWindow *window)
    {
        while (window && !window->isVisible())
            window = window->transientParent();
        return window;
    }
};

Keyboard &keyboard()
{
    static Keyboard instance;
    return instance;
}

} // namespace

void keepKeysInOrder()
{
    QWindowSystemInterfacePrivate::installWindowSystemEventHandler(&keyboard());
    qApp->installEventFilter(&keyboard());
}

void afterEvent(QObject *context, std::function<void()> action)
{
    keyboard().waiting.append({context, std::move(action)});
    QMetaObject::invokeMethod(
        qApp, [] { keyboard().runWaitingActions(); }, Qt::QueuedConnection);
}

QDialog *dialogInFront()
{
    return qobject_cast<QDialog *>(QApplication::activeModalWidget());
}

QWidget *windowAtWork()
{
    QWidget *window =
        QApplication::activeWindow() ? QApplication::activeWindow() : keyboard().lastActive.data();
    return window && window->isVisible() ? window : QApplication::activeModalWidget();
}

bool typedWithin(int milliseconds)
{
    return keyboard().sinceLetter.isValid() && keyboard().sinceLetter.elapsed() < milliseconds;
}
