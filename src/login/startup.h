#pragma once

#include <functional>

struct BRUMELA;

// The program's start: opens the databases and shows the login window, or on the very first start the window
// that registers the workshop. What keeps anybody from logging in is told, and the program ends.
//
// `userIsIn` runs when a user has logged in, while the login window is still there.
void startUp(BRUMELA &brumela, const std::function<void()> &userIsIn);
