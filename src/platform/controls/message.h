#pragma once

#include <QString>

#include <exception>
#include <functional>

// Every message to the user goes through here. A message without a title carries the program's name.
void message(const QString &text, const QString &title = {});
// A message with an exclamation mark beside it.
void warn(const QString &text, const QString &title = {});
// A question; true for yes.
bool ask(const QString &text, const QString &title = {});
// A question before something is lost: no is the default, so a second Enter does no harm.
bool confirm(const QString &text, const QString &title = {});

// Runs what an event asks for. An error that it does not handle is shown with its number, a Refusal with
// its own words, and the program goes on.
void guarded(const std::function<void()> &action);
// The message of guarded(), for code that catches an error itself and has no better words for it.
void showError(const std::exception &error);
// The message of a row that could not be stored or deleted.
void showRefusedWrite(const std::exception &error);
// The usual words for a failed write blame the typing or another desk. withCause() adds a line with the cause
// when it was neither.
QString withCause(const QString &text, const std::exception &error);

// Who answers instead of the user: tests read the messages and answer them without a window.
struct Messages {
    std::function<bool(const QString &text, const QString &title, bool question)> answer;
};
Messages &messages();
