/*
 * Adds one LOGUI row per call, with date and time from a single clock reading, so that midnight
 * can't fall between them.
 */
#include "common/rules/audit.h"

#include "platform/database/recordset.h"
#include "platform/database/values.h"

void logEvent(Database &general, const QString &event, const QString &name, const QString &code)
{
    const QDateTime now = QDateTime::currentDateTime();
    Recordset log(general, "LOGUI");
    log.addNew();
    // Without an order code CLIENTE is left unset, not set to an empty text.
    if (!code.isEmpty())
        log.set("CLIENTE", code);
    log.set("NOME", name);
    log.set("REMARKS", event);
    log.set("DATALOGUI", dateText(now.date()));
    log.set("HORALOGUI", timeText(now.time()));
    log.set("LIQUI", "S");
    log.update();
}
