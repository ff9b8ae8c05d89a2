#pragma once

#include <functional>

class QDialog;
class QObject;
class QWidget;

// Keys that wait while the program is busy have the effect of keys typed slowly: they come in their order, to
// the window that is in front by then, and each finds the work of the one before it done. Only a message that
// has opened meanwhile gets none of them, since nobody has read it.
void keepKeysInOrder();

// Runs an action when the event under way has ended, and before any key or click that waits. A queued call
// of Qt's would come after them. Nothing runs when `context` is gone by then.
void afterEvent(QObject *context, std::function<void()> action);

// The message or other dialog that has the keyboard; none while one of our windows has it.
QDialog *dialogInFront();

// The active window. Right after a dialog has closed none is active yet: then the one that was.
QWidget *windowAtWork();

// Whether a letter or a digit was typed within so many milliseconds, wherever it went.
bool typedWithin(int milliseconds);
