#pragma once

class QFocusEvent;
class QLineEdit;
class QWidget;

// The look of every box that takes text: dark blue on light yellow.
void giveBoxColours(QWidget *box);

// Selects the text whenever the cursor comes, by a click too, so that typing replaces it. A second click
// places the cursor. `focused` is the control that has the focus, when it is not the box itself.
void selectOnEntry(QLineEdit *box, QWidget *focused = nullptr);

// Whether a menu, a message or another program has taken the cursor from a box in which the user goes on
// typing afterwards.
bool isInterruption(const QFocusEvent &focusOut);
