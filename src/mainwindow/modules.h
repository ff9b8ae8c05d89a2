#pragma once

#include <QString>

class Window;

// The windows that the menus and the toolbar open, by name ("Form4"). An item whose window isn't here is
// grey.
bool hasModule(const QString &window);
// `blocks`: the opener has to wait until the window is left.
void openModule(Window &opener, const QString &window, int mode, bool blocks);
