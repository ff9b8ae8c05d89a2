#include "platform/reports/keptrows.h"

void KeptRows::read(Query &rows)
{
    // `seen` has for each hash the last value with that hash. A value that was pushed out is merely kept
    // twice. A large `seen` is slower, and worth it only for a very long list.
    constexpr int manyRows = 60000;
    struct Seen {
        quint32 hash, place;
    };
    std::vector<Seen> seen(1021);
    m_columns = rows.columns();
    for (; rows.next(); ++m_count) {
        if (m_count == manyRows)
            seen.assign(524287, {});
        for (int column = 0; column < m_columns; ++column) {
            const RawValue value = rows.raw(column);
            const auto hash = quint32(std::hash<RawValue>()(value));
            Seen &last = seen[hash % quint32(seen.size())];
            if (last.hash != hash || m_values[last.place] != value) {
                last = {hash, quint32(m_values.size())};
                m_values.push_back(copied(value));
            }
            m_cells.push_back(last.place);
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
