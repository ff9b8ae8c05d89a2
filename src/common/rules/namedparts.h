#pragma once

#include "platform/database/condition.h"

// The parts that a name means: a retired one only where no active part has its name.
inline Condition namedParts()
{
    return Condition::fromSql("(ATIVO IS NOT 'N' OR NOT EXISTS (SELECT 1 FROM PECAS AS ATIVA WHERE "
                              "ATIVA.NOME = PECAS.NOME AND ATIVA.ATIVO IS NOT 'N'))");
}
