/*
 * Turns a coupon into lines of text for a roll of fixed width. head(), item() and foot() belong in
 * this order: head() resets the count and the sum, item() adds to both, and foot() prints the sum.
 * They return text and print nothing themselves, so a caller can take the pieces one by one or all
 * together from wholeReceipt().
 */
#include "qex/roll.h"

#include "platform/database/values.h"

#include <QRegularExpression>

namespace
{

const QString noFiscalValue = "*** SEM VALOR FISCAL ***";

QString plain(const QString &text)
{
    // Accents go first, so that a letter can survive without its accent. Whatever is still outside
    // printable ASCII, line breaks included, becomes a blank.
    static const QRegularExpression unprintable("[^ -~]");
    return withoutAccents(text).replace(unprintable, " ");
}

QString dateAndTimeText(const QDateTime &time)
{
    return dateText(time.date()) + ' ' + timeText(time.time());
}

QStringList wrapped(QString text, int columns)
{
    QStringList lines;
    while (text.size() > columns) {
        // The search starts at index `columns`, one past the line, so a word that just fits stays
        // whole: "ABCDE FGH" at 5 columns gives "ABCDE" and "FGH". Without a blank to break at,
        // the text is cut at the full width.
        const qsizetype blank = text.lastIndexOf(' ', columns);
        lines.append(text.left(blank > 0 ? blank : columns));
        text = text.mid(lines.last().size()).trimmed();
    }
    return lines << text;
}

} // namespace

QString Roll::head(const Coupon::Head &head)
{
    m_items = 0;
    m_sum = 0;
    QString text;
    for (const QString &line : head.workshop)
        text += centred(line);
    return text + rule() + centred(noFiscalValue) + centred(dateAndTimeText(head.time)) +
           leftAndRight("CPF/CNPJ:", head.buyer) + rule();
}

QString Roll::item(const Coupon::Item &item)
{
    // inCents() comes before the adding, so the sum is made of the same amounts that the lines
    // show.
    const double total = inCents(item.quantity * item.price);
    m_sum += total;
    const QString number = QString::number(++m_items).rightJustified(3, '0');
    return leftAndRight(QStringList{number, item.code, item.description}.join(' ').simplified()) +
           leftAndRight(QString("    %1 x %2").arg(item.quantity).arg(paperText(item.price)),
                        paperText(total));
}

QString Roll::foot(const Coupon::Payment &payment) const
{
    QString text = rule();
    // With a sum of 100 and a surcharge of -10 the foot has a subtotal, a DESCONTO line and a
    // total of 90; with a surcharge of 0 it starts at the total.
    if (payment.surcharge != 0)
        text += leftAndRight("SUBTOTAL", paperText(m_sum)) +
                leftAndRight(payment.surcharge < 0 ? QString("DESCONTO") : QString("ACRESCIMO"),
                             paperText(payment.surcharge));
    return text + leftAndRight("TOTAL R$", paperText(m_sum + payment.surcharge)) +
           leftAndRight(isBlank(payment.form) ? QString("VALOR PAGO") : payment.form,
                        paperText(payment.paid)) +
           rule() + centred(payment.farewell) + centred(noFiscalValue);
}

QString Roll::wholeReceipt(const Coupon &coupon)
{
    QString text = head(coupon.head);
    for (const Coupon::Item &sold : coupon.items)
        text += item(sold);
    return text + foot(coupon.payment);
}

QString Roll::notice(const QString &text) const
{
    return '\n' + centred(text) + centred(dateAndTimeText(QDateTime::currentDateTime())) +
           centred(noFiscalValue);
}

QString Roll::centred(const QString &text) const
{
    QString lines;
    for (const QString &line : wrapped(plain(text), m_columns))
        lines += QString((m_columns - line.size()) / 2, ' ') + line + '\n';
    return lines;
}

// What has no room beside the left text goes below it.
QString Roll::leftAndRight(const QString &left, const QString &right) const
{
    QStringList lines = wrapped(plain(left), m_columns);
    if (!right.isEmpty()) {
        // At least one blank must part the two texts: on 40 columns, 34 and 5 characters share a
        // line, while 35 and 5 send the right text to the next one.
        if (lines.last().size() + right.size() >= m_columns)
            lines.append(QString());
        lines.last() += plain(right).rightJustified(m_columns - lines.last().size());
    }
    return lines.join('\n') + '\n';
}

QString Roll::rule() const
{
    return QString(m_columns, '-') + '\n';
}
