#pragma once

#include "platform/controls/field.h"

#include <QLineEdit>

#include <QDate>
#include <optional>

// A date typed as dd/mm/yyyy, or with `monthOnly` a month as mm/yyyy; typing starts afresh whenever the
// cursor comes. Its text is empty while no digit is in it. The user can leave it empty or with a real date,
// not in between.
class DateBox : public QLineEdit, public Field
{
    Q_OBJECT
    Q_PROPERTY(bool monthOnly READ isMonthOnly WRITE setMonthOnly)

public:
    explicit DateBox(QWidget *parent = nullptr);

    bool isMonthOnly() const { return m_monthOnly; }
    void setMonthOnly(bool monthOnly);

    QString text() const;
    void setText(const QString &text);
    std::optional<QDate> date() const; // with `monthOnly`, the month's first day
    void setDate(const QDate &date);
    void proposeToday(); // fills only an empty box
    void keepToday();    // puts in today's date unless the user has typed here

    QString fieldText() const override { return text(); }
    void setFieldText(const QString &text) override { setText(text); }
    QString complaint() const override;

protected:
    void mouseReleaseEvent(QMouseEvent *event) override;

private:
    bool m_monthOnly = false;
};
