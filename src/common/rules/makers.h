#pragma once

#include "platform/database/condition.h"

// The suppliers that make parts.
inline Condition makers()
{
    return equals("FAB", "S");
}
