#pragma once

#include <functional>

class QWidget;

// What is laid over a part of the window for a while: the answer of a search, a list of lines, a prompt. Such
// a widget stands outside the window's layout and is hidden at first; hide() puts it away again.

// Shows a list or a grid in the place of `area`, also while the window changes its size. For a list that
// hides boxes from the user, `giveUp` says how it is put away without a pick.
void showOver(QWidget *list, QWidget *area, std::function<void()> giveUp = {});
// Whether a list with a `giveUp` lies over the window, other than a mere view, in which nothing is marked.
bool awaitsPick(const QWidget *window);
// Puts all lists with a `giveUp` away.
void uncover(const QWidget *window);
// Shows a frame in the middle of `area`, in its own size. The rest of the window stays usable.
void showAmid(QWidget *frame, QWidget *area);
