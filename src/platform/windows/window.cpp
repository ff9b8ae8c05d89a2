#include "platform/windows/window.h"

#include "platform/controls/button.h"
#include "platform/controls/field.h"
#include "platform/controls/keyboard.h"
#include "platform/controls/overlay.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"

#include <QAbstractButton>
#include <QApplication>
#include <QCloseEvent>
#include <QComboBox>
#include <QLabel>
#include <QLineEdit>
#include <QScreen>
#include <QShortcut>
#include <QTimer>

#include <utility>

namespace
{

bool canTakeFocus(const QWidget *control)
{
    return control->isVisible() && control->isEnabled();
}

void selectText(QWidget *control)
{
    const auto *list = qobject_cast<QComboBox *>(control);
    if (QLineEdit *line = list ? list->lineEdit() : qobject_cast<QLineEdit *>(control))
        line->selectAll();
}

} // namespace

Window::Window(BRUMELA &brumela, const Handover &given) : brumela(brumela), given(given)
{
    setAttribute(Qt::WA_DeleteOnClose);
    setMouseTracking(true);
    connect(qApp, &QApplication::focusChanged, this, [this](QWidget *, QWidget *now) { focusMoved(now); });
}

Window::~Window()
{
    qApp->disconnect(this); // the controls lose the focus after ~Window() has run
}

Window *Window::make(const QString &name, const Handover &given)
{
    const auto maker = brumela.modules.value(name);
    if (!maker)
        throw std::logic_error("no window has the name " + name.toStdString());
    Window *window = maker(brumela, given);
    window->m_module = name;
    return window;
}

Window *Window::open(const QString &name, const Handover &given, Return whenDone)
{
    if (isBlocked())
        return nullptr;
    Window *window = make(name, given);
    waitFor(window, std::move(whenDone));
    return window;
}

void Window::waitFor(Window *window, Return whenDone)
{
    window->m_whenDone = std::move(whenDone);
    // As a dialog the window stays in front of its opener. Otherwise a click on the opener would hide it, and
    // a blocked opener looks as if the program hung. Once one button of the frame is named, Qt shows only the
    // named ones.
    window->setParent(this, Qt::Dialog | Qt::WindowMaximizeButtonHint | Qt::WindowCloseButtonHint);
    // A window-modal child blocks its opener for exactly as long as it is there.
    window->setWindowModality(Qt::WindowModal);
    window->present();
}

Window *Window::openBeside(const QString &name, const Handover &given)
{
    const bool showsRecord = given != Handover{.MODO = given.MODO};
    for (QWidget *widget : QApplication::topLevelWidgets()) {
        auto *there = qobject_cast<Window *>(widget);
        if (there && !showsRecord && there->m_module == name && there->given == given && there->isVisible()) {
            there->present();
            return there;
        }
    }
    // The window gets no parent, or it would be blocked along with that parent.
    Window *window = make(name, given);
    // Left to itself the window would lie in the screen's corner, over the menus.
    if (!window->testAttribute(Qt::WA_Resized))
        window->adjustSize();
    window->move(screen()->availableGeometry().center() - window->rect().center());
    window->present();
    return window;
}

void Window::present()
{
    setWindowState(windowState() & ~Qt::WindowMinimized); // openbox leaves a minimised window where it is
    show();
    raise();
    activateWindow();
}

QWidget *Window::blocker() const
{
    for (QWidget *child : findChildren<QWidget *>(Qt::FindDirectChildrenOnly))
        if (child->isWindow() && child->isVisible() && child->windowModality() == Qt::WindowModal)
            return child;
    return nullptr;
}

// On X11 a blocked window gets the keyboard by a click, and from xfwm4 whenever a message or another window
// closes. It has to pass the keyboard on: if it refused it, no window would have it.
void Window::changeEvent(QEvent *event)
{
    constexpr int moment = 30; // milliseconds; asked at once, X11 takes the request for an outdated one
    if (event->type() == QEvent::ActivationChange && isBlocked())
        QTimer::singleShot(moment, this, [this] {
            if (QGuiApplication::focusWindow() == windowHandle() && isBlocked() && !dialogInFront())
                blocker()->activateWindow();
        });
    QWidget::changeEvent(event);
}

void Window::ready()
{
    m_caption = new QLabel(this);
    m_caption->setObjectName("caption");
    m_caption->setStyleSheet(
        "background: #ffff80; color: black; border: 1px solid #a0a000; padding: 1px 4px;");
    m_caption->setAttribute(Qt::WA_TransparentForMouseEvents);
    m_caption->hide();
    for (Button *button : findChildren<Button *>())
        if (!button->caption().isEmpty())
            connect(button, &Button::pointedAt, this, [this, button] { showCaption(button); });
    for (QWidget *control : findChildren<QWidget *>()) {
        control->installEventFilter(this);
        if (const QString key = control->property("key").toString(); !key.isEmpty())
            (new QShortcut(QKeySequence(key), this, [this, control] {
                pressOrFocus(control);
            }))->setAutoRepeat(false);
    }
}

void Window::showCaption(const Button *button)
{
    m_caption->setText(button->caption());
    m_caption->adjustSize();
    const QPoint place = captionPlace(button, m_caption->size());
    m_caption->move(qBound(0, place.x(), qMax(0, width() - m_caption->width())),
                    qMin(place.y(), height() - m_caption->height()));
    m_caption->raise();
    m_caption->show();
}

QPoint Window::captionPlace(const QWidget *button, const QSize &) const
{
    return button->mapTo(this, QPoint(0, button->height() + 2));
}

void Window::hideCaption()
{
    if (m_caption)
        m_caption->hide();
}

void Window::mouseMoveEvent(QMouseEvent *event)
{
    // Movements over a frame or a label arrive here too, but the caption goes away only over the bare window,
    // or over a frame that tracks the mouse for this purpose.
    const QWidget *under = childAt(event->pos());
    if (!under || (under->inherits("QGroupBox") && under->hasMouseTracking()))
        hideCaption();
    QWidget::mouseMoveEvent(event);
}

void Window::onClick(QAbstractButton *button, std::function<void()> action)
{
    connect(button, &QAbstractButton::clicked, this, [action = std::move(action)] {
        // Qt presses a button a moment after its Alt key, and by then the key before may have opened a
        // message.
        if (!dialogInFront())
            guarded(action);
    });
}

void Window::onWrite(QAbstractButton *button, std::function<void()> action)
{
    m_writers.insert(button);
    onClick(button, [this, button, action = std::move(action)] {
        if (awaitsPick(this))
            return refuseWrite(*button);
        uncover(this);
        action();
    });
}

void Window::onEnter(QWidget *control, std::function<void()> rule)
{
    m_enterRules[control].append(std::move(rule));
}

void Window::onLeave(QWidget *control, std::function<void()> rule)
{
    m_leaveRules[control].append(std::move(rule));
}

void Window::onChange(QWidget *box, std::function<void()> rule)
{
    m_changeRules[box].append(std::move(rule));
}

bool Window::checkBoxes(const QWidget *frame)
{
    for (QWidget *control : controlsOf(frame ? frame : this)) {
        const auto *field = dynamic_cast<Field *>(control);
        if (!field || !canTakeFocus(control) || field->complaint().isEmpty())
            continue;
        message(field->complaint(), "ATENÇÃO!");
        control->setFocus();
        return false;
    }
    return true;
}

void Window::focusMoved(QWidget *now)
{
    if (!now || now->window() != this)
        return;
    m_next = now;
    // A message that opened between the press and the release of a button would swallow the click.
    if (now != m_pressed)
        applyRules();
}

// Many people click twice on everything. The second click would save an emptied screen, or open a list again.
// Only on "next" and "previous" is the second click meant.
bool Window::isSurplusClick(QObject *object, QEvent *event) const
{
    const auto *button = qobject_cast<Button *>(object);
    return event->type() == QEvent::MouseButtonDblClick && button && button->role() != "next" &&
           button->role() != "previous";
}

bool Window::eventFilter(QObject *object, QEvent *event)
{
    auto *button = qobject_cast<QAbstractButton *>(object);
    if (event->type() == QEvent::FocusOut) {
        m_lastFocused = qobject_cast<QWidget *>(object);
        hideCaption();
    }
    if (isSurplusClick(object, event)) {
        // The second click has taken the cursor from where the first click had sent it.
        if (m_pressed == button && m_lastFocused)
            m_lastFocused->setFocus();
        return true;
    }
    if (event->type() == QEvent::FocusIn) {
        const Qt::FocusReason reason = static_cast<QFocusEvent *>(event)->reason();
        m_pressed = reason == Qt::MouseFocusReason ? button : nullptr;
        m_cameByKey = reason == Qt::TabFocusReason || reason == Qt::BacktabFocusReason;
    } else if (event->type() == QEvent::MouseButtonRelease && button)
        settleClick(*button, button->rect().contains(static_cast<QMouseEvent *>(event)->pos()));
    else if (event->type() == QEvent::MouseButtonPress && m_keeper)
        return true; // a list would drop down although the user stays where he was
    return QWidget::eventFilter(object, event);
}

void Window::settleClick(QAbstractButton &button, bool releasedOnIt)
{
    const bool meant = button.isDown() && releasedOnIt; // sliding off the button is no click
    button.setDown(admitsPress(button, meant));         // a rule that moved the focus has lifted the button
}

void Window::pressOrFocus(QWidget *control)
{
    if (!canTakeFocus(control))
        return;
    if (auto *button = qobject_cast<QAbstractButton *>(control)) {
        button->setFocus(Qt::MouseFocusReason); // so that the rules wait, as for a click
        if (admitsPress(*button, true))
            button->click();
        return;
    }
    control->setFocus();
    if (focusWidget() == control)
        selectText(control);
}

// Runs the rules of the box that is left for the button, and says whether the press may happen.
bool Window::admitsPress(QAbstractButton &button, bool meant)
{
    m_pressed = nullptr;
    m_keptInBox = m_heldBack = false;
    applyRules();
    if (!meant || !button.isEnabled())
        return false;
    if (const QString role = button.property("role").toString(); role == "exit" || role == "clear") {
        m_keeper = nullptr;
        return true;
    }
    if (m_keptInBox)
        return false;
    if (!m_heldBack || !m_writers.contains(&button))
        return true;
    refuseWrite(button);
    return false;
}

void Window::refuseWrite(const QAbstractButton &button)
{
    QApplication::beep();
    // Left on the button, the cursor would turn the next typed blank into a press.
    if (focusWidget() == &button && m_returnTo && canTakeFocus(m_returnTo))
        m_returnTo->setFocus();
    uncover(this); // so that the next press counts
}

void Window::applyRules()
{
    if (m_next == m_current)
        return;
    const QPointer<QWidget> left = m_current;
    const QPointer<QWidget> entered = m_next;
    const bool cameByKey = m_cameByKey;
    m_current = m_next;
    m_keptInBox = false;
    m_returnTo = left;
    if (left && canTakeFocus(left)) // else the program has moved the cursor, not the user
        applyLeaveRules(*left);
    if (entered && m_current == entered)
        runRules(m_enterRules.value(entered));
    if (cameByKey && entered && m_current == entered)
        selectText(entered); // again, since a rule may have filled the box
}

void Window::applyLeaveRules(QWidget &control)
{
    auto *field = dynamic_cast<Field *>(&control);
    if (field && !field->complaint().isEmpty()) {
        message(field->complaint(), "ATENÇÃO!");
        return stayIn(&control);
    }
    if (field && field->isChanged() && m_changeRules.contains(&control)) {
        if (!runRules(m_changeRules.value(&control)))
            return field->markChanged();
        field->settle();
    }
    runRules(m_leaveRules.value(&control));
}

bool Window::runRules(const Rules &rules)
{
    try {
        for (const auto &rule : rules)
            if (!m_keptInBox)
                rule();
    } catch (const std::exception &error) {
        showError(error);
        holdBackWrite(); // the boxes may still hold what a look-up was to replace
        return false;
    }
    return !m_keptInBox;
}

void Window::stayIn(QWidget *control)
{
    if (!canTakeFocus(control))
        return;
    m_keptInBox = true;
    m_keeper = control;
    m_current = nullptr; // the control left in passing has no rule to run
    // The focus can only be given once the event that moves it has ended.
    afterEvent(control, [this, control] {
        if (m_keeper != control)
            return;
        m_keeper = nullptr;
        if (m_next == control)
            m_current = control; // the control has the focus already, so no focus change will come
        control->setFocus(Qt::OtherFocusReason);
    });
}

void Window::holdBackWrite(QWidget *cursor)
{
    m_heldBack = true;
    if (cursor)
        m_returnTo = cursor;
}

void Window::needsFirst(QWidget *control, QWidget *other, const QString &text)
{
    onEnter(control, [this, other, text] {
        if (!isBlank(dynamic_cast<Field &>(*other).fieldText()))
            return;
        message(text, "ATENÇÃO");
        stayIn(other);
    });
}

void Window::closeEvent(QCloseEvent *event)
{
    // Closing would delete the window while the code that opened the dialog still runs.
    if (isBlocked() || dialogInFront())
        return event->ignore();
    event->accept();
    hide(); // so that what the opener does now may open the next window
    // Right after a message, the desktop would give the keyboard to no window.
    if (windowModality() == Qt::WindowModal)
        parentWidget()->activateWindow();
    if (m_whenDone && m_handback)
        guarded([this] { std::exchange(m_whenDone, {})(*m_handback); });
}
