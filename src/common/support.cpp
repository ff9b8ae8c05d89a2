/*
 * Builds the refusal without throwing it; the address is read from the settings at each call.
 */
#include "common/support.h"

#include "platform/system/settings.h"

Refusal unavailableModule(const Settings &settings)
{
    return Refusal("O MÓDULO NÃO ESTÁ DISPONÍVEL. ENTRE EM CONTATO COM O SUPORTE: " +
                       settings.value("suporte/email"),
                   "ATENÇÃO");
}
