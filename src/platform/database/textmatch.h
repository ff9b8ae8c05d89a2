#pragma once

#include <optional>
#include <string>
#include <string_view>

// Portuguese texts compared without regard to the case of their letters. Everything here works on UTF-8.

// Order of a dictionary: É stands beside E, and the two are equal only when their accents are.
int compareTexts(std::string_view a, std::string_view b);

// A pattern of * ? # and [ ] (see like()), prepared once for many texts. Accents do not count.
class TextPattern
{
public:
    explicit TextPattern(std::string_view pattern);
    bool matches(std::string_view text) const;

private:
    std::string m_pattern; // in capitals, without accents
    std::string m_piece;   // the piece of a pattern that is only "*piece*"; empty for other patterns
    // The last result is kept, since an index gives equal texts one after the other: a customer's name once
    // for each of his bills.
    mutable std::optional<std::string> m_lastText;
    mutable bool m_lastMatched = false;
};
