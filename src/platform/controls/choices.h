#pragma once

#include "platform/controls/field.h"

#include <QCheckBox>
#include <QComboBox>
#include <QFrame>

// A drop-down list. An editable one takes any text; a pick-only one still shows a stored text that is not
// among its entries. Only the user's pick is signalled by QComboBox::activated, never what the program sets.
class ComboBox : public QComboBox, public Field
{
    Q_OBJECT

public:
    explicit ComboBox(QWidget *parent = nullptr);

    void setEntries(const QStringList &entries); // replaces the list, keeps the text
    QString text() const;
    void setText(const QString &text);

    QString fieldText() const override { return text(); }
    void setFieldText(const QString &text) override { setText(text); }

protected:
    void showEvent(QShowEvent *event) override;
    void wheelEvent(QWheelEvent *event) override;
};

// A tick box: "S" or "N". A grey one, which a `tristate` box can be, has no text and is not stored.
class CheckBox : public QCheckBox, public Field
{
    Q_OBJECT

public:
    using QCheckBox::QCheckBox;

    QString fieldText() const override;
    void setFieldText(const QString &text) override { setChecked(text == "S"); }
};

// A frame around option buttons, each with a `value`. Nothing may be chosen, at first and again later. Tab
// comes to the chosen option, or else to the first; the arrow keys choose.
class OptionFrame : public QFrame, public Field
{
    Q_OBJECT

public:
    using QFrame::QFrame;

    QString fieldText() const override;
    void setFieldText(const QString &text) override;

protected:
    void childEvent(QChildEvent *event) override;
    bool eventFilter(QObject *child, QEvent *event) override;
};
