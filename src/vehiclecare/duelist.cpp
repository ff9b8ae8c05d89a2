#include "vehiclecare/duelist.h"

#include "common/rules/scratchlist.h"
#include "platform/database/database.h"
#include "vehiclecare/planitems.h"

void listMaintenanceDue(Database &database, const QDate &first, const QDate &last, const QString &customer)
{
    beginScratchList(database);

    QStringList tests;
    QStringList lines;
    for (const PlanItem &item : customer.isEmpty() ? planItems() : planItems().first(itemsForCustomers)) {
        // With the plus the database does not try to read each date as a number first.
        tests.append('+' + item.dateColumn() + " BETWEEN ?1 AND ?2");
        lines.append(QString("SELECT IDLINHA, %1 AS ITEM, CLIENTE, VEICULO, FONE, PLACA, '%2' AS NOME, "
                             "%3 AS DIA, %4 AS KM FROM PLANS WHERE %5")
                         .arg(lines.size())
                         .arg(item.text, item.dateColumn(), item.kmColumn(), tests.last()));
    }
    // All plans are read once; only the few with something due are read again for each item.
    database.execute(
        "WITH PLANS AS MATERIALIZED (SELECT * FROM MANUT WHERE (?3 IS NULL OR CLIENTE = ?3) AND (" +
            tests.join(" OR ") +
            ")) INSERT INTO TMPETI (CONTATO, NOME, BAIRRO, CEP, CIDADE, VIGENCIA, CODIGO) "
            "SELECT CLIENTE, substr(VEICULO, 1, 50), FONE, PLACA, NOME, DIA, KM FROM (" +
            lines.join(" UNION ALL ") + ") ORDER BY IDLINHA, ITEM",
        {first, last, customer.isEmpty() ? QVariant() : customer});
}
