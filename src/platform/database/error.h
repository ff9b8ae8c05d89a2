#pragma once

#include <QString>

#include <stdexcept>

// The error numbers that messages show and that code tells apart. People at the desks and whoever helps them
// know these numbers, so a number never changes its meaning.
enum class ErrorNumber {
    TooLarge = 6,
    OutOfMemory = 7,
    WrongValue = 13, // a text that is no number or no date
    Other = 3001,
    NoCurrentRow = 3021,
    DuplicateKey = 3022,
    FileMissing = 3024,
    DiskFull = 3026,
    ReadOnly = 3027,
    ReadFailed = 3040,
    NewerVersion = 3041, // made by a later version of the program
    WriteFailed = 3043,
    Damaged = 3049,
    CannotOpen = 3051,
    TableMissing = 3078,
    ReportRefused = 3120,
    RowGone = 3167,
    Locked = 3260,
    ColumnMissing = 3265,
};

// Every failure of the database and of the reports. what() says in Portuguese what happened.
class Error : public std::runtime_error
{
public:
    Error(ErrorNumber number, const QString &text) : std::runtime_error(text.toStdString()), m_number(number)
    {
    }

    ErrorNumber number() const { return m_number; }
    QString text() const { return QString::fromUtf8(what()); }

private:
    ErrorNumber m_number;
};

// A rule of the workshop that a step finds broken, often inside a transaction, where no message may open. The
// step is undone, and whoever shows errors shows just this text.
class Refusal : public std::runtime_error
{
public:
    explicit Refusal(const QString &text, const QString &title = "ATENÇÃO!")
        : std::runtime_error(text.toStdString()), title(title)
    {
    }

    const QString title;
};

// The number of any exception, as the messages show it.
inline int errorNumber(const std::exception &error)
{
    const auto *known = dynamic_cast<const Error *>(&error);
    return int(known ? known->number() : ErrorNumber::Other);
}
