// Plays the user inside a real program, which knows nothing of it: Qt loads this plugin when the environment
// asks for it. The steps are those of installation.h.

#include <QAbstractButton>
#include <QAction>
#include <QApplication>
#include <QGenericPlugin>
#include <QLabel>
#include <QTest>
#include <QTimer>

#include <cstdio>
#include <functional>

namespace
{

// The first control that the user can reach and that passes a test.
template <class Control> Control *reachable(const std::function<bool(Control &)> &passes)
{
    const QWidget *modal = QApplication::activeModalWidget();
    for (QWidget *widget : QApplication::allWidgets()) {
        auto *control = qobject_cast<Control *>(widget);
        if (control && control->isVisible() && control->isEnabled() &&
            (!modal || control->window() == modal) && passes(*control))
            return control;
    }
    return nullptr;
}

QWidget *named(const QString &name)
{
    return reachable<QWidget>([&](QWidget &control) { return control.objectName() == name; });
}

// What a step does; nothing while its control is not there.
std::function<void()> actionOf(const QString &step)
{
    const QString verb = step.section(' ', 0, 0);
    const QString rest = step.section(' ', 1);
    if (verb == "see" &&
        (named(rest) || reachable<QLabel>([&](QLabel &l) { return l.text().contains(rest); })))
        return [] {};
    if (QWidget *box = verb == "type" ? named(rest.section(' ', 0, 0)) : nullptr)
        return [=] {
            box->setFocus();
            QTest::keyClicks(box, rest.section(' ', 1));
        };
    const auto isMeant = [&](QAbstractButton &button) {
        return button.objectName() == rest || button.text().remove('&') == rest;
    };
    if (QWidget *button = verb == "click" ? reachable<QAbstractButton>(isMeant) : nullptr)
        return [=] { QTest::mouseClick(button, Qt::LeftButton); };
    const auto hasItem = [&](QWidget &window) { return window.findChild<QAction *>(rest) != nullptr; };
    if (QWidget *window = verb == "pick" ? reachable<QWidget>(hasItem) : nullptr)
        return [=] { window->findChild<QAction *>(rest)->trigger(); };
    return {};
}

class Player : public QObject
{
public:
    Player() { goOnSoon(); }

private:
    // A timer of its own for each step, since a click that opens a message lasts until the message is
    // answered.
    void goOnSoon()
    {
        QTimer::singleShot(20, this, [this] { play(); });
    }

    void play()
    {
        if (m_steps.isEmpty())
            return;
        goOnSoon();
        if (const auto action = actionOf(m_steps.first())) {
            std::puts(m_steps.takeFirst().toUtf8().constData());
            std::fflush(stdout);
            action();
        }
    }

    QStringList m_steps = QString::fromUtf8(qgetenv("PLAYER_STEPS")).split('\n', Qt::SkipEmptyParts);
};

} // namespace

class PlayerPlugin : public QGenericPlugin
{
    Q_OBJECT
    Q_PLUGIN_METADATA(IID QGenericPluginFactoryInterface_iid FILE "player.json")

public:
    QObject *create(const QString &, const QString &) override { return new Player; }
};

#include "player.moc"
