/*
 * Filters and limits what a user enters into boxes of one or several lines; what the program sets
 * itself is let through. In TextBox a validator compares the new text with m_before and strips the
 * inserted piece of what the box refuses; the textChanged slot then keeps the result as the next
 * m_before. setText() raises m_byProgram to switch that check off. MemoBox lets an insertion
 * happen first and then cuts the surplus, measured against m_length.
 */
#include "platform/controls/textbox.h"

#include "platform/controls/boxes.h"
#include "platform/database/values.h"

#include <QApplication>
#include <QKeyEvent>
#include <QValidator>

#include <map>
#include <utility>

bool keyFilterAccepts(const QString &keys, QChar character)
{
    static const std::map<QString, QString> signs = {
        {"Digits", ""},    {"Name", " ,-./"}, {"Email", "@-._"}, {"Amount", ",-."},   {"Capitals", ""},
        {"DateKeys", "/"}, {"Account", "-"},  {"TaxNumber", ""}, {"Figures", " ,-./"}};
    const auto known = signs.find(keys);
    // Names without an entry, among them the empty one and Plate, take every character; validate()
    // treats Plate itself.
    if (known == signs.end())
        return true;
    const char16_t c = character.unicode();
    if (c >= 'A' && c <= 'Z')
        return keys == "Name" || keys == "Email" || keys == "Capitals" || keys == "TaxNumber";
    if (c >= 'a' && c <= 'z')
        return keys == "Name" || keys == "Email";
    if (c >= '0' && c <= '9')
        return keys != "Capitals";
    return known->second.contains(character);
}

// Qt asks a validator after every change, however it came about. What was inserted is found by comparing with
// the text before, so the rest of the text, which the program may have put there, stays untouched.
class TextBox::TypingRule : public QValidator
{
public:
    explicit TypingRule(TextBox *box) : QValidator(box), m_box(*box) {}

    // Acceptable is the answer in every case, because refused characters are taken out of `input`
    // instead of rejecting the edit. With Digits and 123 before, 1a23 gives head 1 and tail 2: the
    // a is dropped, input is 123 again and the cursor goes to 1.
    State validate(QString &input, int &cursor) const override
    {
        const QString &before = m_box.m_before;
        if (m_box.m_byProgram || input == before)
            return Acceptable;
        qsizetype head = 0;
        while (head < input.size() && head < before.size() && input[head] == before[head])
            ++head;
        qsizetype tail = 0;
        // The tail stops where the head ends, so no character counts twice: aa turned into aaa has
        // head 2, tail 0 and one inserted a.
        while (tail < input.size() - head && tail < before.size() - head &&
               input[input.size() - 1 - tail] == before[before.size() - 1 - tail])
            ++tail;
        QString accepted;
        // A stored text may be longer than m_maxLength. The room is then 0, but deleting still
        // works because nothing is inserted.
        const qsizetype room = qMax<qsizetype>(0, m_box.m_maxLength - head - tail);
        const QString inserted = input.mid(head, input.size() - head - tail);
        QString plain = m_box.m_keys.isEmpty() ? inserted : withoutAccents(inserted);
        if (m_box.m_keys == "Plate") { // without a beep; "0 KM" is no plate
            plain.remove('-');
            if (const QString typed = input.trimmed(); typed.isEmpty() || typed[0].isLetter())
                plain.remove(' ');
        }
        for (const QChar c : m_box.m_keys == "TaxNumber" ? plain.toUpper() : plain)
            if (keyFilterAccepts(m_box.m_keys, c) && accepted.size() < room)
                accepted += c;
        if (accepted.size() < plain.size())
            QApplication::beep();
        if (accepted != inserted) {
            input = input.left(head) + accepted + input.right(tail);
            cursor = int(head + accepted.size());
        }
        return Acceptable;
    }

private:
    TextBox &m_box;
};

TextBox::TextBox(QWidget *parent) : QLineEdit(parent)
{
    giveBoxColours(this);
    setValidator(new TypingRule(this));
    connect(this, &QLineEdit::textChanged, this, [this](const QString &text) { m_before = text; });
    connect(this, &QLineEdit::textEdited, this, [this] { noteTyping(); });
}

void TextBox::setText(const QString &text)
{
    m_byProgram = true;
    QLineEdit::setText(text);
    m_byProgram = false;
    setCursorPosition(0);
    settle();
}

QString TextBox::text() const
{
    QString text = m_thousands ? withoutThousandsDots(QLineEdit::text()) : QLineEdit::text();
    // 12.5 is returned as 12,5, while 1.234,50 and 1.234.567 are left alone here.
    if (m_keys == "Amount" && text.count('.') == 1 && !text.contains(','))
        text.replace('.', ','); // some amounts are stored as their text
    return text;
}

QString TextBox::complaint() const
{
    return m_numeric && !isBlank(text()) && !parseNumber(text()) ? QString("VALOR INVALIDO") : QString();
}

void TextBox::setTypeOver(bool typeOver)
{
    if (typeOver && !m_typeOver)
        selectOnEntry(this);
    m_typeOver = typeOver;
}

double TextBox::number() const
{
    return parseNumber(text()).value_or(0);
}

void TextBox::setNumber(double number)
{
    setText(numberText(number));
}

void TextBox::focusOutEvent(QFocusEvent *event)
{
    // Done before the base handler, which emits editingFinished, so that slots on that signal run
    // after the cut.
    if (!isInterruption(*event) && echoMode() == Normal) // a password is taken as it is
        cutBlanksBehind();
    QLineEdit::focusOutEvent(event);
}

void TextBox::keyPressEvent(QKeyEvent *event)
{
    // Enter ends here in a box with a filter: returnPressed is not emitted, and the event stays
    // accepted, so a dialog's default button is not pressed.
    if (!m_keys.isEmpty() && (event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter))
        return QApplication::beep();
    QLineEdit::keyPressEvent(event);
}

void TextBox::mouseDoubleClickEvent(QMouseEvent *event)
{
    QLineEdit::mouseDoubleClickEvent(event);
    emit doubleClicked();
}

MemoBox::MemoBox(QWidget *parent) : QPlainTextEdit(parent)
{
    giveBoxColours(this);
    setTabChangesFocus(true);
    connect(this, &QPlainTextEdit::textChanged, this, [this] {
        cutSurplus();
        noteTyping();
    });
}

void MemoBox::setText(const QString &text)
{
    // With textChanged blocked, m_length has to be set by hand; an old, smaller value would make
    // the next key look like a large insertion.
    const QSignalBlocker byProgram(this);
    setPlainText(text);
    m_length = int(this->text().size());
    settle();
}

void MemoBox::cutSurplus()
{
    // With a limit of 10, a paste that takes 8 characters to 13 has a surplus of 3. A stored text
    // of 20 may keep its 20, so one more key has a surplus of 1.
    const int before = std::exchange(m_length, int(text().size()));
    const int surplus = m_length - qMax(m_maxLength, before);
    if (m_maxLength == 0 || surplus <= 0)
        return;
    QApplication::beep();
    QTextCursor added = textCursor(); // stands behind the inserted text
    added.movePosition(QTextCursor::Left, QTextCursor::KeepAnchor, surplus);
    // This emits textChanged again; the nested call finds the text shorter than m_length and
    // returns.
    added.removeSelectedText();
}
