#include "vehiclecare/duelist.h"

#include "platform/database/database.h"

namespace
{

// What the papers call an item, and the beginning of its columns in MANUT: CORREIADT is due by date,
// CORREIAKM by km.
struct Item {
    QString text;
    QString column;
};

const QList<Item> items = {
    {"CORREIA DENTADA", "CORREIA"},
    {"FILTRO DE COMBUSTÍVEL", "FILTROC"},
    {"FILTRO DE ÓLEO", "FILTROO"},
    {"FILTRO DE AR", "FILTROA"},
    {"PASTILHAS DE FREIO", "PASTILHAS"},
    {"AMORTECEDORES", "AMORTECEDORES"},
    {"ALINHAMENTO / BALANCEAMENTO", "ALINHAMENTO"},
    {"TROCA DE ÓLEO", "TROCA"},
    {"FLUÍDO DE FREIO", "FLUIDO"},
    {"TROCA DE LONAS", "LONAS"},
    {"TROCA DE MOLAS", "MOLAS"},
    {"TROCA DE ROLAMENTOS", "ROLAM"},
    {"RODIZIO DE PNEUS", "PNEU"},
    {"CAIXA DE DIREÇÃO", "CAIXADIR"},
    {"REGULAGEM DO MOTOR", "REGMOT"},
    {"REGULAGEM DA INJEÇÃO", "REGINJ"},
    {"LIMPEZA DE BICOS INJETORES", "BICOS"},
    {"TROCA DE VELAS", "VELAS"},
    {"ADITIVO DO RADIADOR", "RADIADOR"},
    {"ESCAPAMENTO", "ESCAPA"},
    {"NÍVEL DE BATERIA", "BATERIA"},
    {"FARÓIS E LÂMPADAS", "FAROL"},
    {"LIMPADOR PARABRISA", "LIMPA"},
    {"EXTINTOR", "EXTINTOR"},
    {"FILTRO AR CONDICIONADO", "FILTROAC"},
    {"HIGIEN.AR.COND", "HIGI"},
};
constexpr int itemsForCustomers = 8;

} // namespace

void listMaintenanceDue(Database &database, const QDate &first, const QDate &last, const QString &customer)
{
    // The scratch table is this program's own, so no other station has to wait for a transaction.
    database.execute("DELETE FROM TMPETI");
    // The printout leaves this row out, but a list with nothing due still has something to print.
    database.execute("INSERT INTO TMPETI (CONTATO) VALUES ('_')");

    QStringList due;
    for (const Item &item : items.first(customer.isEmpty() ? items.size() : itemsForCustomers))
        due.append(
            QString("SELECT IDLINHA, %1 AS ITEM, CLIENTE, substr(VEICULO, 1, 50) AS VEICULO, FONE, PLACA, "
                    "'%2' AS NOME, %3DT AS DIA, %3KM AS KM FROM MANUT")
                .arg(due.size())
                .arg(item.text, item.column));
    database.execute(
        "INSERT INTO TMPETI (CONTATO, NOME, BAIRRO, CEP, CIDADE, VIGENCIA, CODIGO) "
        "SELECT CLIENTE, VEICULO, FONE, PLACA, NOME, DIA, KM FROM (" +
            due.join(" UNION ALL ") +
            ") WHERE DIA BETWEEN ?1 AND ?2 AND (?3 IS NULL OR CLIENTE = ?3) ORDER BY IDLINHA, ITEM",
        {first, last, customer.isEmpty() ? QVariant() : customer});
}
