#pragma once

#include "platform/database/error.h"

class Settings;

// For a module whose table cannot be read: says so, and whom to ask.
Refusal unavailableModule(const Settings &settings);
