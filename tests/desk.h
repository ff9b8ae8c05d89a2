#pragma once

#include "platform/windows/brumela.h"
#include "platform/windows/window.h"

#include <QPointer>
#include <QTemporaryDir>

#include <memory>
#include <ostream>

// Plays the user on one window. Controls are named as in the .ui file; every step is done with real keys and
// clicks.
//
//     Desk desk;
//     Screen form = desk.open<Form91>();
//     form.type("Text2", "OFICINA").click("Command3D17");
class Screen
{
public:
    explicit Screen(Window *window);

    Screen &enter(const QString &control);                     // puts the cursor there, as Tab does
    Screen &type(const QString &control, const QString &text); // over what the box held
    Screen &click(const QString &control);
    Screen &choose(const QString &list, const QString &entry); // in a drop-down, a result list or a grid
    Screen &press(Qt::Key key, Qt::KeyboardModifiers modifiers = Qt::NoModifier); // where the cursor is
    // Keys that all wait while the program is busy, and come without a rest: "OLEO{Tab}2{F6}".
    Screen &burst(const QString &keys);
    Screen &closeFrame(); // the close box of the frame

    QString text(const QString &control) const;
    bool isEnabled(const QString &control) const;
    bool isVisible(const QString &control) const;
    QString focus() const; // the control with the cursor
    bool isOpen() const { return m_window && m_window->isVisible(); }

    template <class Control = QWidget> Control *find(const QString &name) const
    {
        return qobject_cast<Control *>(control(name));
    }
    Screen opened() const; // the window that this window waits for
    Window *window() const { return m_window; }

private:
    QWidget *control(const QString &name) const;
    QPointer<Window> m_window;
};

// A workshop's desk: the program's folder with fresh databases, and a user logged in who may do everything.
class Desk
{
public:
    explicit Desk(const QString &folder = {}); // a given folder must hold its databases already
    ~Desk();

    template <class Form> Screen open(const Handover &given = {}, Window::Return whenDone = {})
    {
        return Screen(hub->open<Form>(given, std::move(whenDone)));
    }

    Screen open(const QString &name, const Handover &given = {}, Window::Return whenDone = {})
    {
        return Screen(hub->open(name, given, std::move(whenDone)));
    }

    // What the messages said since the last call, as "TITLE: text", and how the next questions are answered.
    QStringList messages();
    bool answer = true;
    // The printouts on the screen, each as "title: text of its first page". Puts them away.
    QStringList printouts();

    // Runs SQL on the main database; gives the first value as text.
    QString value(const QString &sql, const QVariantList &values = {});
    void run(const QString &sql, const QVariantList &values = {});

private:
    QTemporaryDir m_folder;
    QStringList m_messages;

public:
    BRUMELA brumela;
    std::unique_ptr<Window> hub; // stands for the main window
};

// The keys of Screen::burst(), left waiting for any window: a message or a drop-down too.
void queueKeys(const QWidget *window, const QString &keys);

// What some boxes say, separated by bars.
QString texts(const Screen &form, const QStringList &boxes);

// Qt 6.4 finds some equal texts different when one of them is a bare literal with accents.
#define EXPECT_TEXT(found, wanted) EXPECT_EQ(found, QString(wanted))

// How a failed comparison shows a text.
inline void PrintTo(const QString &text, std::ostream *out)
{
    *out << '"' << text.toStdString() << '"';
}

// Copies a fresh set of databases, settings and templates into a folder.
void layProgramFolder(const QString &folder);
