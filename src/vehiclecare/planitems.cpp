/*
 * Holds the fixed list of maintenance items and derives from each one the names of its two columns
 * in MANUT. The plan window finds its boxes by these names, and the list of due maintenance builds
 * its query from them.
 */
#include "vehiclecare/planitems.h"

const QList<PlanItem> &planItems()
{
    // The order carries meaning: the first eight, up to "TROCA DE ÓLEO", are those for customers,
    // and the due list numbers its items by position. Built once, at the first call.
    static const QList<PlanItem> items = {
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
    return items;
}

QString PlanItem::kmColumn() const
{
    // "CORREIA" gives "CORREIAKM".
    return column + "KM";
}

QString PlanItem::dateColumn() const
{
    return column + "DT";
}
