#pragma once

#include "platform/windows/brumela.h"

// The one place where the windows of all folders meet: the menus, and a window that opens one of another
// folder, ask for it by its name ("Form4").
Modules allModules();
