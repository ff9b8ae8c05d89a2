#pragma once

class QApplication;

// What all windows share: the order of typed keys, style, font, icons and the Portuguese texts of Qt's own
// dialogs.
void setUpApplication(QApplication &application);

// The cursor goes away as soon as the program attends to the user again.
void showBusyCursor();
