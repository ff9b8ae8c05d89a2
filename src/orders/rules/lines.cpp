/*
 * Builds order lines from priced items or stored rows, and writes them to the profile's table of
 * lines. Adding and changing share write() for the common columns, and each then sets CUSTOT by
 * its own rule. Taxes are stored as amounts and turned back into rates when a line is read. The
 * order's totals are not touched here, so the methods have to run inside OrderBook::changeLines(),
 * which recalculates them and holds the transaction.
 */
#include "orders/rules/lines.h"

#include "platform/database/recordset.h"
#include "platform/database/values.h"

namespace
{

constexpr int longestName = 50;

// A blank text leaves the column as it is, so a change cannot empty such a column by passing a
// blank.
void setIfFilled(Recordset &row, const QString &column, const QString &text)
{
    if (!isBlank(text))
        row.set(column, text);
}

} // namespace

// No total is typed yet, so the line's total follows quantity times price until the user enters
// one.
OrderLine OrderLine::of(const PricedItem &item, const PriceTerms &terms)
{
    return {.TIPO = item.kind,
            .CODDESC = item.code,
            .DESCRICAO = item.name,
            .QTD = item.quantity,
            .VLRUNI = item.price(terms),
            .CUSUNI = item.cost,
            .CUSTOT = item.quantity * item.cost,
            .COMISS = item.commission,
            .rates = item.rates,
            .TER = item.outsourced,
            .NCM = item.NCM,
            .DESCNCM = item.DESCNCM,
            .CFOP = item.CFOP};
}

OrderLine OrderLine::of(Recordset &stored)
{
    const auto number = [&](const QString &column) { return stored.value(column).toDouble(); };
    // A total of 200 with a tax of 10 gives back 5 per cent. A total of 0 gives a rate of 0
    // instead of a division by zero.
    const auto rate = [&](const QString &tax) {
        return number("VLRTOT") == 0 ? 0 : number(tax) / number("VLRTOT") * 100;
    };
    // A stored total counts as typed only if it differs in cents from quantity times price: 3 at
    // 10.00 stored as 28.00 is typed, stored as 30.00 it is not and goes on following the
    // quantity.
    const bool typed =
        !stored.isNull("VLRTOT") && inCents(number("VLRTOT")) != inCents(number("QTD") * number("VLRUNI"));
    return {.TIPO = stored.text("TIPO"),
            .CODDESC = stored.text("CODDESC"),
            .DESCRICAO = stored.text("DESCRICAO"),
            .QTD = number("QTD"),
            .VLRUNI = number("VLRUNI"),
            .typedTotal = typed ? std::optional(number("VLRTOT")) : std::nullopt,
            .CUSUNI = number("CUSUNI"),
            .CUSTOT = number("CUSTOT"),
            .COMISS = number("COMISS"),
            .rates = {rate("ISS"), rate("ICM"), rate("IPI")},
            .TER = stored.text("TER"),
            .CODMEC = stored.text("CODMEC"),
            .NOMMEC = stored.text("NOMMEC"),
            .COMPRADO = stored.text("COMPRADO"),
            .NF = stored.text("NF"),
            .NCM = stored.text("NCM"),
            .DESCNCM = stored.text("DESCNCM"),
            .CFOP = stored.text("CFOP")};
}

OrderLines::OrderLines(Recordset &order, Database &fiscal, const OrderProfile &profile)
    : m_order(order), m_fiscal(fiscal), m_profile(profile)
{
}

int OrderLines::add(const OrderLine &line)
{
    Database &general = m_order.database();
    const QString last = "SELECT MAX(ITEM) FROM " + quoted(m_profile.lines) + " WHERE CODIGO = ?";
    const int item = general.value(last, {m_order.key()}).toInt() + 1;
    Recordset row(general, m_profile.lines);
    row.addNew();
    row.set("CODIGO", m_order.key());
    row.set("ITEM", item);
    write(row, item, line);
    row.set("CUSTOT", line.typedCost.value_or(line.cost()));
    if (m_profile.fiscalLines)
        row.set("SIT", "X");
    // write() skips the mechanic's columns under this profile, so a new row gets its neutral
    // values here.
    if (m_profile.lineMechanic == OrderProfile::Mechanic::None) {
        row.set("NOMMEC", " ");
        row.set("CODMEC", 0);
    }
    row.update();
    return item;
}

void OrderLines::change(int item, const OrderLine &line)
{
    Recordset row = storedLine(item);
    // A blank code does not count as another item, because write() then keeps the stored code.
    const bool otherItem = !isBlank(line.CODDESC) && line.CODDESC != row.text("CODDESC");
    row.edit();
    if (otherItem) // the new item must not be invoiced under the old item's fiscal codes
        for (const QString &column : QStringList{"NCM", "DESCNCM", "IMPMUN", "IMPEST", "IMPFED", "IMPIMP"})
            row.set(column, {});
    // This has to follow the clearing, so that the new item's own codes and taxes are not wiped.
    write(row, item, line);
    // With recostsChanges, outsourced work costs what it is sold for: 2 at 50 gives 100. Parts and
    // services cost quantity times unit cost. Without it, the cost in the line is stored as given.
    if (m_profile.recostsChanges)
        row.set("CUSTOT", line.TIPO == "T" ? line.total() : line.cost());
    else
        row.set("CUSTOT", line.CUSTOT);
    row.update();
}

void OrderLines::exclude(int item, const QString &description)
{
    // The line is looked up first, so a missing one is refused before the complaint gets its note.
    Recordset row = storedLine(item);
    // The first note starts from a copy of QUEIXA, which itself stays unchanged; later notes are
    // appended to QUEIXA2. "BARULHO" becomes "BARULHO EXCLUÍDO ÍTEM 3 FILTRO".
    const QString complaint =
        m_order.text(m_order.isNull("QUEIXA2") ? QString("QUEIXA") : QString("QUEIXA2"));
    m_order.edit();
    m_order.set("QUEIXA2",
                QString(complaint + " EXCLUÍDO ÍTEM " + QString::number(item) + ' ' + description));
    m_order.update();
    if (!m_profile.keepsExcludedLines)
        return row.remove();
    row.edit();
    // The kept line holds its item number, while its zero amounts add nothing to the order. As its
    // kind is no longer "P", moveStock() passes it over.
    row.set("TIPO", "X");
    setIfFilled(row, "DESCRICAO", description.left(longestName));
    for (const QString &column : QStringList{"CODDESC", "NOMMEC", "COMPRADO", "NF", "TER"})
        row.set(column, " ");
    for (const QString &column :
         QStringList{"CODMEC", "QTD", "VLRUNI", "VLRTOT", "CUSTOT", "CUSUNI", "ISS", "ICM", "IPI"})
        row.set(column, 0);
    row.update();
}

void OrderLines::remove(int item)
{
    storedLine(item).remove();
}

Recordset OrderLines::storedLine(int item)
{
    Recordset row(m_order.database(), m_profile.lines);
    if (!row.findFirst(equals("CODIGO", m_order.key()) && equals("ITEM", item)))
        throw Refusal(m_profile.lineGone, "ATENÇÃO");
    return row;
}

void OrderLines::write(Recordset &row, int item, const OrderLine &line)
{
    row.set("TIPO", line.TIPO);
    setIfFilled(row, "CODDESC", line.CODDESC);
    setIfFilled(row, "DESCRICAO", line.DESCRICAO.left(longestName));
    row.set("QTD", line.QTD);
    row.set("VLRUNI", line.VLRUNI);
    row.set("VLRTOT", line.total());
    // Outsourced work has no unit cost to store; its cost stands in CUSTOT alone.
    if (line.TIPO != "T")
        row.set("CUSUNI", line.CUSUNI);
    row.set("ISS", line.tax(line.rates.ISS));
    row.set("ICM", line.tax(line.rates.ICM));
    row.set("IPI", line.tax(line.rates.IPI));
    // A blank is written as a space rather than skipped, so that a change can take the mark away.
    row.set("TER", isBlank(line.TER) ? QString(" ") : line.TER);
    if (m_profile.lineMechanic != OrderProfile::Mechanic::None) {
        if (!isBlank(line.NOMMEC)) { // a name that nobody has keeps nobody's code
            row.set("NOMMEC", line.NOMMEC.left(longestName));
            row.set("CODMEC", isBlank(line.CODMEC) ? QVariant() : QVariant(line.CODMEC));
        }
        row.set("COMISS", line.COMISS);
    }
    if (!m_profile.fiscalLines)
        return;
    setIfFilled(row, "COMPRADO", line.COMPRADO);
    setIfFilled(row, "NF", line.NF);
    setIfFilled(row, "NCM", line.NCM);
    setIfFilled(row, "DESCNCM", line.DESCNCM);
    setIfFilled(row, "CFOP", line.CFOP);
    // Only a numbered order gets these taxes; the lines of a budget go without them. If the line
    // brings no NCM, the stored taxes stay as they are.
    if (!isBlank(m_order.text("OS")) && !isBlank(line.NCM))
        writeApproximateTaxes(row, item, line);
}

void OrderLines::writeApproximateTaxes(Recordset &row, int item, const OrderLine &line)
{
    Recordset code(m_fiscal, "NCM");
    if (!code.findFirst(equals("CODIGO_NCM", line.NCM)))
        throw Refusal("NCM/NBS NÃO ENCONTRADO! VERIFIQUE O ITEM: " + QString::number(item));
    // A rate missing from the table leaves the column null, which keeps it apart from a rate of 0.
    const auto tax = [&](const QString &rate) {
        return code.isNull(rate) ? QVariant() : QVariant(line.tax(code.value(rate).toDouble()));
    };
    row.set("IMPMUN", tax("prc_municipal"));
    row.set("IMPEST", tax("prc_estadual"));
    row.set("IMPFED", tax("prc_federal"));
    row.set("IMPIMP", tax("prc_importado_federal"));
    row.set("CHAVE", code.value("CHAVE"));
    row.set("VERSAO", code.value("VERSAO"));
}
