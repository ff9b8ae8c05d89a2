#include "platform/controls/choices.h"

#include "platform/controls/boxes.h"
#include "platform/controls/message.h"
#include "platform/controls/suggestions.h"
#include "platform/database/values.h"

#include <QKeyEvent>
#include <QLineEdit>
#include <QListView>
#include <QRadioButton>
#include <QScopeGuard>
#include <QWheelEvent>

ComboBox::ComboBox(QWidget *parent) : QComboBox(parent)
{
    giveBoxColours(this);
    QPalette colours = palette();
    colours.setBrush(QPalette::PlaceholderText, colours.buttonText()); // see setText()
    setPalette(colours);
    setInsertPolicy(NoInsert);
    // A list of thousands must not be measured entry by entry.
    setSizeAdjustPolicy(AdjustToMinimumContentsLengthWithIcon);
    setMaxVisibleItems(20);
    static_cast<QListView *>(view())->setUniformItemSizes(true);
    setEntries({});
    connect(this, &QComboBox::activated, this, [this](int row) {
        m_picked = m_entries->at(row);
        noteTyping();
    });
}

void ComboBox::setEditable(bool editable)
{
    QComboBox::setEditable(editable);
    if (!editable)
        return;
    // Qt's own completion would store "DINHEIRO + CHEQUES" when the user types DINHEIRO and goes on, and
    // would pick the first namesake when he only passes through.
    setCompleter(nullptr);
    disconnect(lineEdit(), &QLineEdit::editingFinished, this, nullptr);
    disconnect(lineEdit(), &QLineEdit::returnPressed, this, nullptr);
    selectOnEntry(lineEdit(), this);
    connect(lineEdit(), &QLineEdit::textEdited, this, [this] {
        noteTyping();
        guarded([this] { suggest(); });
    });
}

void ComboBox::setEntries(const QStringList &entries)
{
    replaceEntries(fixedEntries(entries, this), false);
}

void ComboBox::setSource(Database &database, const QString &table, const QString &column,
                         const Condition &where)
{
    replaceEntries(tableEntries(database, table, column, where, this), true);
}

void ComboBox::replaceEntries(Entries *entries, bool fromTable)
{
    const QString kept = text();
    m_entries = entries;
    m_fromTable = fromTable;
    m_picked = {};
    setModel(entries);
    view()->setMinimumWidth(fromTable ? 420 : 0); // long names often differ only at their ends
    showText(kept, findText(kept));
}

QString ComboBox::text() const
{
    return currentIndex() < 0 && !isEditable() ? placeholderText() : currentText();
}

void ComboBox::setText(const QString &text)
{
    m_picked = {};
    hideSuggestions();
    showText(text, m_fromTable ? -1 : findText(text));
    settle();
}

void ComboBox::showText(const QString &text, int row)
{
    if (!isEditable())
        setPlaceholderText(text); // shown while no entry is chosen
    setCurrentIndex(text.isEmpty() ? -1 : row);
    if (isEditable()) {
        setEditText(text);
        lineEdit()->setCursorPosition(0);
    }
}

qint64 ComboBox::pickedKey() const
{
    return m_fromTable && m_picked.text == text() ? m_picked.key : 0;
}

QList<Entries::Entry> ComboBox::entriesHolding(const QString &piece) const
{
    constexpr int most = 100;
    return m_entries->holding(piece, most);
}

void ComboBox::pick(const Entries::Entry &entry)
{
    refreshEntries();
    const int row = m_entries->rowOf(entry);
    // Another desk has removed or renamed the entry since it was offered. A namesake may stand in its place.
    if (m_entries->at(row).key != entry.key)
        throw Refusal("ESTE REGISTRO FOI ALTERADO POR OUTRA ESTAÇÃO! ESCOLHA NOVAMENTE.");
    showText(entry.text, row);
    emit activated(currentIndex());
    emit textActivated(entry.text);
}

// Reads a table's entries again, since other desks add names while the window is open. The name in the box
// becomes the current entry.
void ComboBox::refreshEntries()
{
    if (!m_fromTable)
        return;
    const Entries::Entry shown = {pickedKey(), text()};
    const QSignalBlocker unchanged(this);
    // Qt puts the first entry into the box of a list that is renewed, and a locked file would leave it there.
    auto restore = qScopeGuard([&] { showText(shown.text, -1); });
    m_entries->refresh();
    const int row = m_entries->rowOf(shown);
    restore.dismiss();
    showText(shown.text, m_entries->at(row).text == shown.text ? row : -1);
}

void ComboBox::showPopup()
{
    hideSuggestions();
    guarded([this] {
        refreshEntries();
        QComboBox::showPopup();
    });
}

void ComboBox::suggest()
{
    if (!m_suggestions)
        m_suggestions =
            new Suggestions(this, [this](const Entries::Entry &entry) { guarded([&] { pick(entry); }); });
    m_suggestions->offer(isBlank(text()) ? QList<Entries::Entry>() : entriesHolding(text()));
}

void ComboBox::hideSuggestions()
{
    if (m_suggestions)
        m_suggestions->hide();
}

bool ComboBox::event(QEvent *event)
{
    // A function key picks the marked suggestion, as Tab does.
    if (event->type() == QEvent::ShortcutOverride && m_suggestions) {
        const int key = static_cast<QKeyEvent *>(event)->key();
        if (key >= Qt::Key_F1 && key <= Qt::Key_F12)
            m_suggestions->takeKey(Qt::Key_Tab);
    }
    if (event->type() == QEvent::KeyPress) {
        const int key = static_cast<QKeyEvent *>(event)->key();
        if (m_suggestions && m_suggestions->takeKey(key))
            return true;
        const bool walks =
            key == Qt::Key_Up || key == Qt::Key_Down || key == Qt::Key_PageUp || key == Qt::Key_PageDown;
        const QString typed = static_cast<QKeyEvent *>(event)->text();
        const bool seeks = !isEditable() && !typed.isEmpty() && typed[0].isPrint();
        try {
            if (walks || seeks)
                refreshEntries();
        } catch (const std::exception &error) {
            showError(error);
            return true; // the key would go to an entry that can't be read
        }
    }
    return QComboBox::event(event);
}

void ComboBox::focusOutEvent(QFocusEvent *event)
{
    hideSuggestions();
    if (!isInterruption(*event)) {
        if (m_picked.text != text())
            cutBlanksBehind();
        takeSpellingOfList();
    }
    QComboBox::focusOutEvent(event);
}

// A typed "fisica" becomes the entry "Física".
void ComboBox::takeSpellingOfList()
{
    if (m_fromTable || !isEditable() || !isChanged() || isBlank(text()) || text() == itemText(currentIndex()))
        return;
    if (const int row = findText(text(), Qt::MatchFixedString); row >= 0) // another one may lack its accent
        return pick(m_entries->at(row));
    for (const Entries::Entry &entry : entriesHolding(text()))
        if (isSameName(entry.text, text()))
            return pick(entry);
}

void ComboBox::wheelEvent(QWheelEvent *event)
{
    event->ignore(); // scrolling past a box must not change what it says
}

CheckBox::CheckBox(QWidget *parent) : QCheckBox(parent)
{
    settle();
}

void CheckBox::setFieldText(const QString &text)
{
    setChecked(text == "S");
    settle();
}

QString CheckBox::fieldText() const
{
    if (checkState() == Qt::PartiallyChecked)
        return {};
    return isChecked() ? QString("S") : QString("N");
}

QString OptionFrame::fieldText() const
{
    for (const QRadioButton *option : findChildren<QRadioButton *>())
        if (option->isChecked())
            return option->property("value").toString();
    return {};
}

void OptionFrame::setFieldText(const QString &text)
{
    for (QRadioButton *option : findChildren<QRadioButton *>()) {
        option->setAutoExclusive(false);
        option->setChecked(!text.isEmpty() && option->property("value").toString() == text);
        option->setAutoExclusive(true);
    }
    // Qt would leave the Tab key at the option that the user had before.
    const bool none = fieldText().isEmpty();
    for (QRadioButton *option : findChildren<QRadioButton *>())
        option->setFocusPolicy(none || option->isChecked() ? Qt::StrongFocus : Qt::ClickFocus);
    settle();
}

void OptionFrame::childEvent(QChildEvent *event)
{
    if (event->added())
        event->child()->installEventFilter(this);
    QFrame::childEvent(event);
}

// An arrow key on an unchecked option makes Qt move the focus without checking the next option, which then
// only looks chosen. Checking the option first avoids that.
bool OptionFrame::eventFilter(QObject *child, QEvent *event)
{
    auto *option = qobject_cast<QRadioButton *>(child);
    if (option && event->type() == QEvent::KeyPress) {
        const int key = static_cast<QKeyEvent *>(event)->key();
        if (key == Qt::Key_Left || key == Qt::Key_Right || key == Qt::Key_Up || key == Qt::Key_Down)
            option->setChecked(true);
    }
    return QFrame::eventFilter(child, event);
}
