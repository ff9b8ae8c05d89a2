#pragma once

class QApplication;

// Before the QApplication is made.
void chooseInputMethod();

// What all windows share: the order of typed keys, style, colours, font, icons and the Portuguese texts of
// Qt's own dialogs.
void setUpApplication(QApplication &application);

// Shows the busy cursor until the program attends to the user again.
void showBusyCursor();
