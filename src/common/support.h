#pragma once

#include "platform/database/error.h"

class Settings;

// The refusal for a module whose table cannot be read. It names the support's address.
Refusal unavailableModule(const Settings &settings);
