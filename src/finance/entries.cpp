/*
 * Applies the rules that tie CTASPAGAR entries to their sign, to the orders in OS and to the
 * entries that follow them month by month.
 */
#include "finance/entries.h"

#include "platform/database/values.h"

double withSignOf(const QString &kind, double amount)
{
    // Zero is left alone, as negating it would give -0.0.
    return kind == "D" && amount != 0 ? -amount : amount;
}

void markInstalmentPaid(Recordset &entry, bool paid)
{
    const int parcel = entry.value("PARCELA").toInt();
    const QString number = entry.text("FATURA");
    // The range has to be checked before the number becomes part of a column name below: 3 gives
    // STA3.
    if (entry.text("TIPO") != "C" || entry.isNull("PAGAMENTO") || isBlank(number) || parcel < 1 || parcel > 6)
        return;
    const Condition another = equals("FATURA", number) && equals("PARCELA", parcel) && equals("TIPO", "C") &&
                              !isNull("PAGAMENTO") && differs("CODIGO", entry.key());
    if (paid || !select(entry.database(), "1", "CTASPAGAR", another).next())
        entry.database().execute(QString("UPDATE OS SET STA%1 = ? WHERE OS = ?").arg(parcel),
                                 {paid ? "1" : "0", number});
}

void addSeries(Recordset &entries, Series series, const std::function<void()> &writeModel)
{
    Transaction transaction(entries.database());
    for (int copy = 0; copy < series.count; ++copy) {
        // From 31 January the series runs to 28 February, then 28 March.
        series.due = series.due.addMonths(1); // a day that a short month has cut stays cut
        entries.addNew();
        writeModel();
        entries.set("VENCIMENTO", series.due);
        // The model may bring a payment date along, so it is cleared after writeModel().
        entries.set("PAGAMENTO", QVariant());
        if (series.parcel)
            entries.set("PARCELA", QString::number(++*series.parcel));
        entries.update();
    }
    transaction.commit();
}
