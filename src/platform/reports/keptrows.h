#pragma once

#include "platform/database/database.h"

#include <deque>
#include <memory_resource>

// The rows of a query, in little memory: a list may have a million rows. Days, names and prices come again
// and again, so a cell only points to its value.
class KeptRows
{
public:
    void read(Query &rows);

    int count() const { return m_count; }
    const RawValue &at(int row, int column) const
    {
        return m_values[m_cells[std::size_t(row) * m_columns + column]];
    }

private:
    RawValue copied(const RawValue &value);

    int m_columns = 0;
    int m_count = 0;
    std::deque<quint32> m_cells; // row after row: places in m_values
    std::deque<RawValue> m_values{RawValue()};
    std::pmr::monotonic_buffer_resource m_letters; // the letters of the texts in m_values
};
