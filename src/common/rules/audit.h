#pragma once

#include <QString>

class Database;

// Adds a line to the workshop's log (LOGUI): what was done now, for whom, and to which order.
void logEvent(Database &general, const QString &event, const QString &name, const QString &code = {});
