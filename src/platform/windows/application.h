#pragma once

class QApplication;

// The look that all windows share: style, font, icons and the Portuguese texts of Qt's own dialogs.
void dress(QApplication &application);

// It goes away as soon as the program attends to the user again.
void showBusyCursor();
