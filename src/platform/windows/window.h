#pragma once

#include "platform/controls/message.h"
#include "platform/windows/handover.h"

#include <QHash>
#include <QPointer>
#include <QSet>
#include <QWidget>

#include <functional>
#include <optional>

struct BRUMELA;
class Button;
class QAbstractButton;
class QLabel;

// Every window of the system. Its controls come from its .ui file; its class says what they do:
//
//     Form91::Form91(BRUMELA &brumela, const Handover &given) : Window(brumela, given)
//     {
//         setupUi(this);
//         ready();
//         onClick(Command3D1, [this] { ... });
//         onLeave(Text7, [this] { ... });
//     }
//
// Opening and leaving: the opener takes no input while the window that it opened is there, and takes it again
// when that window is left, by its exit button or by its frame.
//
// Presses: a button is pressed by a click, or by the function key in its property `key`; any other control
// gets the cursor by its key. The box that is left by a press runs its rules first. When a rule keeps the
// user in the box, the press does not happen; only the buttons to leave and to clear always work. A double
// click on a button counts once, but for "next" and "previous".
class Window : public QWidget
{
    Q_OBJECT

public:
    using Return = std::function<void(const Handover &)>;

    explicit Window(BRUMELA &brumela, const Handover &given = {});
    ~Window() override;

    // Opens a window and waits for it to be left. `whenDone` runs only when it hands something back.
    template <class Form> Form *open(const Handover &given = {}, Return whenDone = {});
    // Opens, and waits for, a window of another folder by its name: "Form4" (see mainwindow/modules.cpp).
    Window *open(const QString &name, const Handover &given = {}, Return whenDone = {});
    // Opens a window that leaves this one usable. If it is open already in the same mode, it comes to the
    // front, unless it is to show a record: the one that is there may show another by now.
    Window *openBeside(const QString &name, const Handover &given = {});

    // True while a window opened from here has to be left first.
    bool isBlocked() const { return blocker(); }

    void onClick(QAbstractButton *button, std::function<void()> action);
    // Like onClick(), for a button that stores or deletes and must act on what the user has seen. A press
    // puts away the lists that cover the boxes, and does no more when one awaited a pick. See also
    // holdBackWrite().
    void onWrite(QAbstractButton *button, std::function<void()> action);
    // The focus came from, or went to, another control of this window. Menus, messages and other programs
    // don't count. The rules of one control run in their order, until one keeps the user.
    void onEnter(QWidget *control, std::function<void()> rule);
    void onLeave(QWidget *control, std::function<void()> rule);
    // A rule for leaving that runs only when the user has typed or picked in the box. It runs again at the
    // next exit after it has failed, or refused the text by stayIn().
    void onChange(QWidget *box, std::function<void()> rule);
    // From a focus rule: the user goes to this control, and the click that was under way does not happen.
    // When the control is disabled or hidden, he goes on as he wanted.
    void stayIn(QWidget *control);
    // From a focus rule that has put something else on the screen than the user meant to write, or has found
    // nothing and left the earlier thing there. When the box was left by pressing a button that writes, that
    // one press does not happen, and the user is back in the box, or in `cursor`.
    void holdBackWrite(QWidget *cursor = nullptr);
    // A user who enters `control` while `other` is still empty gets the message and is sent to `other`.
    void needsFirst(QWidget *control, QWidget *other, const QString &text);
    // Before a write: false after the message for the first box that holds no number or no date, which gets
    // the cursor. Only the boxes in `frame`, when one is given.
    bool checkBoxes(const QWidget *frame = nullptr);

protected:
    BRUMELA &brumela;
    const Handover given;

    // After setupUi(): the captions of the picture buttons and the function keys start to work, and presses
    // wait for the focus rules.
    void ready();

    // Where the caption of a picture button stands.
    virtual QPoint captionPlace(const QWidget *button, const QSize &caption) const;
    void hideCaption();

    // What the opener is told when this window is left.
    void handBack(const Handover &values) { m_handback = values; }

    void changeEvent(QEvent *event) override;
    void closeEvent(QCloseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    bool eventFilter(QObject *object, QEvent *event) override;

private:
    using Rules = QList<std::function<void()>>;

    Window *make(const QString &name, const Handover &given);
    void waitFor(Window *window, Return whenDone);
    void present();
    QWidget *blocker() const;
    void focusMoved(QWidget *now);
    void applyRules();
    void applyLeaveRules(QWidget &control);
    bool runRules(const Rules &rules); // false when a rule failed or kept the user
    void pressOrFocus(QWidget *control);
    bool admitsPress(QAbstractButton &button, bool meant);
    void refuseWrite(const QAbstractButton &button);
    void settleClick(QAbstractButton &button, bool releasedOnIt);
    bool isSurplusClick(QObject *object, QEvent *event) const;
    void showCaption(const Button *button);

    QString m_module; // the name by which this window was opened
    Return m_whenDone;
    std::optional<Handover> m_handback;
    QHash<QWidget *, Rules> m_enterRules;
    QHash<QWidget *, Rules> m_changeRules;
    QHash<QWidget *, Rules> m_leaveRules;
    QPointer<QWidget> m_current;     // the control whose rules have run
    QPointer<QWidget> m_next;        // the control that has the focus and waits for the rules
    QPointer<QWidget> m_pressed;     // the button that took the focus by a click not finished yet
    QPointer<QWidget> m_lastFocused; // had the focus before the control that has it now
    QPointer<QWidget> m_keeper;      // the control that is about to take the focus back
    QPointer<QWidget> m_returnTo;    // where the cursor returns when a write is held back
    QSet<QAbstractButton *> m_writers;
    bool m_keptInBox = false;
    bool m_heldBack = false;
    bool m_cameByKey = false; // Tab brought the cursor to the control that has it now
    QLabel *m_caption = nullptr;
};

template <class Form> Form *Window::open(const Handover &given, Return whenDone)
{
    if (isBlocked())
        return nullptr;
    auto *form = new Form(brumela, given);
    waitFor(form, std::move(whenDone));
    return form;
}
