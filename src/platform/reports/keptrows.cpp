#include "platform/reports/keptrows.h"

void KeptRows::read(Query &rows)
{
    // For each hash the last value that had it. One that was pushed out is merely kept twice.
    constexpr std::size_t hashes = 131071;
    std::vector<quint32> seen(hashes);
    m_columns = rows.columns();
    for (; rows.next(); ++m_count) {
        for (int column = 0; column < m_columns; ++column) {
            const RawValue value = rows.raw(column);
            quint32 &place = seen[std::hash<RawValue>()(value) % hashes];
            if (m_values[place] != value) {
                place = quint32(m_values.size());
                m_values.push_back(copied(value));
            }
            m_cells.push_back(place);
        }
    }
}

RawValue KeptRows::copied(const RawValue &value)
{
    const auto *text = std::get_if<std::string_view>(&value);
    if (!text)
        return value;
    auto *letters = static_cast<char *>(m_letters.allocate(text->size() + 1, 1));
    return std::string_view(letters, text->copy(letters, text->size()));
}
