#pragma once

#include "platform/controls/textbox.h"

// An amount or a percentage, typed over as a whole. The text is the plain number as typed; the format is only
// painted while the box is without the focus. `sign` stands before the digits, "$" for money and nothing for
// other numbers; a typed 1.250 is 1250 in money and 1,25 in other numbers, unless `thousands` is set.
class MoneyBox : public TextBox
{
    Q_OBJECT
    Q_PROPERTY(QString sign MEMBER m_sign WRITE setSign)
    Q_PROPERTY(bool thousands READ hasThousands WRITE setThousands)

public:
    explicit MoneyBox(QWidget *parent = nullptr);

    void setSign(const QString &sign);
    bool hasThousands() const { return m_givenThousands.value_or(!m_sign.isEmpty()); }
    void setThousands(bool thousands); // overrides the sign's default, in whichever order the two are set
    QString shownText() const;         // as painted without the focus

protected:
    void paintEvent(QPaintEvent *event) override;

private:
    QString m_sign = "$";
    std::optional<bool> m_givenThousands;
};
