/*
 * Checks that listMaintenanceDue puts one row into TMPETI for each service due between two dates,
 * for every customer or for one.
 */
#include "desk.h"

#include "vehiclecare/duelist.h"

#include <gtest/gtest.h>

TEST(DueList, ListsWhatFallsDueInThePeriod)
{
    Desk desk;
    // The dates sit on the edges of May: the 1st and the 31st are listed, 30 April and 1 June are
    // not.
    desk.run("INSERT INTO MANUT (PLACA, CLIENTE, VEICULO, TROCADT, TROCAKM, VELASDT, CORREIADT) VALUES "
             "('AAA1', 'D''AVILA', ?1, '2024-05-01', 9000, '2024-05-31', '2024-04-30'), "
             "('BBB2', 'OUTRO', 'GOL', '2024-06-01', NULL, NULL, '2024-05-15')",
             {QString(49, 'X') + "YZ"});
    // Without a CEP the joined text is NULL, so the row shows its CONTATO.
    const QString rows =
        "SELECT group_concat(ifnull(CEP || ' ' || CIDADE || ifnull(' ' || CODIGO, ''), CONTATO), '; ') "
        "FROM TMPETI";
    Database &database = *desk.brumela.BDGERAL;
    for (int run = 0; run < 2; ++run) // the second list replaces the first
        listMaintenanceDue(database, {2024, 5, 1}, {2024, 5, 31});
    EXPECT_EQ(desk.value(rows), "_; AAA1 TROCA DE ÓLEO 9000.0; AAA1 TROCA DE VELAS; BBB2 CORREIA DENTADA");
    // Of 51 characters NOME keeps 50.
    EXPECT_EQ(desk.value("SELECT NOME FROM TMPETI WHERE CEP = 'AAA1'"), QString(49, 'X') + "Y");

    listMaintenanceDue(database, {2024, 5, 1}, {2024, 5, 31}, "D'AVILA");
    EXPECT_EQ(desk.value(rows), "_; AAA1 TROCA DE ÓLEO 9000.0");
    // A reversed period leaves only the "_" row.
    listMaintenanceDue(database, {2024, 5, 31}, {2024, 5, 1});
    EXPECT_EQ(desk.value(rows), "_");
}
