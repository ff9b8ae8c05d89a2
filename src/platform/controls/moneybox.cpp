/*
 * Paints a typed number as a formatted amount while the box is without the focus, and leaves
 * text() as it was typed. Whatever changes the thousands rule, the sign or an explicit call,
 * passes the outcome on to TextBox at once.
 */
#include "platform/controls/moneybox.h"

#include "platform/database/values.h"

#include <QPainter>
#include <QStyleOptionFrame>

MoneyBox::MoneyBox(QWidget *parent) : TextBox(parent)
{
    setMaxLength(64);
    setTypeOver(true);
    setNumeric(true);
    TextBox::setThousands(hasThousands());
    setAlignment(Qt::AlignRight);
}

void MoneyBox::setSign(const QString &sign)
{
    m_sign = sign;
    // The sign decides only until setThousands() is called: after setThousands(false), even "$"
    // passes false here.
    TextBox::setThousands(hasThousands());
}

void MoneyBox::setThousands(bool thousands)
{
    m_givenThousands = thousands;
    TextBox::setThousands(thousands);
}

QString MoneyBox::shownText() const
{
    const std::optional<double> number = parseNumber(text());
    // A text that is no number is shown as it was typed.
    return number ? moneyText(*number, m_sign) : text();
}

void MoneyBox::paintEvent(QPaintEvent *event)
{
    if (hasFocus() || text().isEmpty())
        return TextBox::paintEvent(event);
    QStyleOptionFrame option;
    initStyleOption(&option);
    QPainter painter(this);
    style()->drawPrimitive(QStyle::PE_PanelLineEdit, &option, &painter, this);
    const QRect inside =
        style()->subElementRect(QStyle::SE_LineEditContents, &option, this).adjusted(2, 0, -2, 0);
    painter.setPen(palette().color(QPalette::Text));
    painter.drawText(inside, int(Qt::AlignVCenter | alignment()), shownText());
}
