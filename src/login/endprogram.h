#pragma once

#include <QCoreApplication>

#include <functional>

// Ends the program at once, without a question. Tests put something else in its place.
inline std::function<void()> endProgram = [] { QCoreApplication::exit(); };
