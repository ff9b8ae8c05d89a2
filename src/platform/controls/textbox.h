#pragma once

#include "platform/controls/field.h"

#include <QLineEdit>
#include <QPlainTextEdit>

// Which characters a box takes from the keyboard, the clipboard or a drag. Backspace always works; an
// accented letter becomes its plain one, and a refused character beeps and never reaches the box. What the
// program itself puts into the box is not filtered.
//
//     Digits   0 to 9
//     Name     unaccented letters, digits, blank , - . /
//     Email    unaccented letters, digits, @ - . _
//     Amount   digits , - and the full stop, which is the decimal comma unless it parts `thousands`
//     Figures  digits, blank , - . /
//     Capitals A to Z
//     DateKeys digits /
//     Account  digits -
//     TaxNumber digits and letters, which become capitals: a CPF or CNPJ without its punctuation
//     Plate    everything but the hyphen, which many people type and which makes no other car
bool keyFilterAccepts(const QString &keys, QChar character);

// A line of text. `maxLength` is for typing: a longer stored text is shown, and saved, whole. With `typeOver`
// the text is selected whenever the cursor comes, by a click too, so that typing replaces it. A `numeric` box
// can't be left with what is no number. With `thousands` (money, km) a typed 45.000 is the text 45000.
class TextBox : public QLineEdit, public Field
{
    Q_OBJECT
    Q_PROPERTY(QString keys MEMBER m_keys)
    Q_PROPERTY(int maxLength MEMBER m_maxLength)
    Q_PROPERTY(bool typeOver READ isTypeOver WRITE setTypeOver)
    Q_PROPERTY(bool numeric MEMBER m_numeric WRITE setNumeric)
    Q_PROPERTY(bool thousands MEMBER m_thousands WRITE setThousands)

public:
    explicit TextBox(QWidget *parent = nullptr);

    QString text() const;
    void setText(const QString &text);
    void setMaxLength(int length) { m_maxLength = length; }
    bool isTypeOver() const { return m_typeOver; }
    void setTypeOver(bool typeOver);
    void setNumeric(bool numeric) { m_numeric = numeric; }
    void setThousands(bool thousands) { m_thousands = thousands; }

    double number() const; // 0 when the text is no number
    void setNumber(double number);

    QString fieldText() const override { return text(); }
    void setFieldText(const QString &text) override { setText(text); }
    QString complaint() const override;

signals:
    void doubleClicked();

protected:
    void focusOutEvent(QFocusEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;
    void mouseDoubleClickEvent(QMouseEvent *event) override;

private:
    class TypingRule;
    QString m_keys;
    int m_maxLength = 32767;
    bool m_typeOver = false;
    bool m_numeric = false;
    bool m_thousands = false;
    QString m_before; // the text before the edit under way
    bool m_byProgram = false;
};

// Several lines of text. `maxLength` limits only typing, as in TextBox.
class MemoBox : public QPlainTextEdit, public Field
{
    Q_OBJECT

public:
    explicit MemoBox(QWidget *parent = nullptr);

    QString text() const { return toPlainText(); }
    void setText(const QString &text);
    void setMaxLength(int length) { m_maxLength = length; }

    QString fieldText() const override { return text(); }
    void setFieldText(const QString &text) override { setText(text); }

private:
    void cutSurplus();
    int m_maxLength = 0; // 0: no limit
    int m_length = 0;    // the text's length before the edit under way
};
