#pragma once

#include <QString>

class Settings;

// Other programs of the desk, as the settings file names them. They run on their own, and nothing happens
// when one is missing.

// `line` names the setting that holds the command: "programas/calculadora".
void startProgram(const Settings &settings, const QString &line);
// Opens a file by its kind, the letters behind the last full stop. False for a kind that the settings lack.
bool openFile(const Settings &settings, const QString &file);
