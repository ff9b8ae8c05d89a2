#pragma once

#include <QDate>
#include <QString>

class Database;

// Fills the scratch table TMPETI with the preventive maintenance that falls due in a period, both days
// included: one row for each item of each vehicle's plan. With a customer's name only his vehicles are
// listed, and of their plans the eight items that customers are called for.
void listMaintenanceDue(Database &database, const QDate &first, const QDate &last,
                        const QString &customer = {});
