#include "platform/database/textmatch.h"

#include <algorithm>

namespace
{

using Byte = unsigned char;

// In UTF-8 the letters À to Þ and à to þ are the byte C3 and a second byte that differs by 20 hex, as A and a
// do.
constexpr Byte latinLead = 0xC3;

inline Byte fold(Byte byte, Byte before)
{
    if (byte >= 'a' && byte <= 'z')
        return byte - 0x20;
    if (before == latinLead && byte >= 0xA0 && byte <= 0xBE && byte != 0xB7)
        return byte - 0x20;
    return byte;
}

// The plain letter under the accent, by the second byte 80 to 9F of a folded letter.
constexpr char plainLetters[] = "AAAAAAACEEEEIIIIDNOOOOO*OUUUUYPS";

struct Letter {
    int plain = -1; // where it stands in the alphabet; -1: end of the text
    int exact = -1; // with its accent
};

inline Letter nextLetter(const Byte *&at, const Byte *end)
{
    if (at == end)
        return {};
    const Byte byte = *at++;
    if (byte == latinLead && at != end) {
        const Byte second = fold(*at++, latinLead);
        if (second >= 0x80 && second <= 0x9F)
            return {plainLetters[second - 0x80], 0x100 + second};
        return {0x100 + second, 0x100 + second};
    }
    const Byte letter = fold(byte, 0);
    return {letter, letter};
}

// The text in plain capitals. Every letter becomes one byte, so the result fits into a copy of the text.
std::string folded(std::string_view text)
{
    std::string result(text);
    std::size_t length = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const Byte second =
            Byte(text[i]) == latinLead && i + 1 < text.size() ? fold(Byte(text[i + 1]), latinLead) : 0;
        const bool accented = second >= 0x80 && second <= 0x9F && plainLetters[second - 0x80] != '*';
        result[length++] = accented ? plainLetters[second - 0x80] : char(fold(Byte(text[i]), 0));
        i += accented;
    }
    result.resize(length);
    return result;
}

inline std::size_t characterLength(std::string_view text, std::size_t at)
{
    std::size_t length = 1;
    while (at + length < text.size() && (Byte(text[at + length]) & 0xC0) == 0x80)
        ++length;
    return length;
}

// [a-cx] at `at` of the pattern against one character; `after` is where the pattern goes on.
bool matchesSet(std::string_view pattern, std::size_t at, std::string_view character, std::size_t &after)
{
    const std::size_t close = pattern.find(']', at + 2);
    if (close == std::string_view::npos)
        return false;
    after = close + 1;
    std::string_view set = pattern.substr(at + 1, close - at - 1);
    const bool negated = set.size() > 1 && set.front() == '!';
    if (negated)
        set.remove_prefix(1);
    bool found = false;
    for (std::size_t i = 0; i < set.size();) {
        const std::string_view first = set.substr(i, characterLength(set, i));
        i += first.size();
        std::string_view last = first;
        if (i + 1 < set.size() && set[i] == '-') {
            last = set.substr(i + 1, characterLength(set, i + 1));
            i += 1 + last.size();
        }
        found = found || (character >= first && character <= last);
    }
    return found != negated;
}

// TooShort: no later start can match either, because the text ends before the pattern does. Without TooShort
// a pattern of several * would take for ever.
enum class Match { Yes, No, TooShort };

Match matchFrom(std::string_view pattern, std::size_t p, std::string_view text, std::size_t t)
{
    while (p < pattern.size()) {
        const char sign = pattern[p];
        if (sign == '*') {
            while (p < pattern.size() && pattern[p] == '*')
                ++p;
            if (p == pattern.size())
                return Match::Yes;
            for (; t < text.size(); t += characterLength(text, t))
                if (const Match rest = matchFrom(pattern, p, text, t); rest != Match::No)
                    return rest;
            return Match::TooShort;
        }
        if (t >= text.size())
            return Match::TooShort;
        const std::size_t length = characterLength(text, t);
        if (sign == '[') {
            std::size_t after = 0;
            const bool fits = (matchesSet(pattern, p, text.substr(t, length), after) &&
                               matchFrom(pattern, after, text, t + length) == Match::Yes) ||
                              (text[t] == sign && matchFrom(pattern, p + 1, text, t + 1) == Match::Yes);
            return fits ? Match::Yes : Match::No;
        }
        if (sign == '?') {
            t += length;
            ++p;
            continue;
        }
        const bool digit = sign == '#' && text[t] >= '0' && text[t] <= '9';
        if (!digit && text[t] != sign)
            return Match::No;
        ++t;
        ++p;
    }
    return t == text.size() ? Match::Yes : Match::No;
}

} // namespace

int compareTexts(std::string_view a, std::string_view b)
{
    if (a == b) // the usual case when a list is sorted into groups
        return 0;
    // Neighbours in a sorted list begin alike. The common beginning that is skipped must not end within a
    // letter.
    std::size_t same = std::size_t(std::ranges::mismatch(a, b).in1 - a.begin());
    while (same > 0 && Byte(a[same - 1]) == latinLead)
        --same;
    a.remove_prefix(same);
    b.remove_prefix(same);
    const Byte *atA = reinterpret_cast<const Byte *>(a.data());
    const Byte *atB = reinterpret_cast<const Byte *>(b.data());
    const Byte *endA = atA + a.size();
    const Byte *endB = atB + b.size();
    int accents = 0;
    for (;;) {
        const Letter inA = nextLetter(atA, endA);
        const Letter inB = nextLetter(atB, endB);
        if (inA.plain != inB.plain)
            return inA.plain - inB.plain;
        if (inA.plain < 0)
            return accents;
        if (accents == 0)
            accents = inA.exact - inB.exact;
    }
}

TextPattern::TextPattern(std::string_view pattern) : m_pattern(folded(pattern))
{
    if (m_pattern.size() < 3 || m_pattern.front() != '*' || m_pattern.back() != '*')
        return;
    const std::string inside = m_pattern.substr(1, m_pattern.size() - 2);
    if (inside.find_first_of("*?#[") == std::string::npos)
        m_piece = inside;
}

bool TextPattern::matches(std::string_view text) const
{
    if (m_lastText == text)
        return m_lastMatched;
    const std::string plain = folded(text);
    m_lastText = text;
    m_lastMatched = m_piece.empty() ? matchFrom(m_pattern, 0, plain, 0) == Match::Yes
                                    : plain.find(m_piece) != std::string::npos; // the usual search
    return m_lastMatched;
}
