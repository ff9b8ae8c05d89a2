#include "platform/controls/choices.h"

#include "platform/controls/boxes.h"

#include <QCompleter>
#include <QKeyEvent>
#include <QLineEdit>
#include <QRadioButton>
#include <QStringListModel>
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
}

void ComboBox::setEntries(const QStringList &entries)
{
    const QString kept = text();
    setModel(new QStringListModel(entries, this));
    setText(kept);
}

QString ComboBox::text() const
{
    return currentIndex() < 0 && !isEditable() ? placeholderText() : currentText();
}

void ComboBox::setText(const QString &text)
{
    if (!isEditable())
        setPlaceholderText(text); // shown while no entry is chosen
    setCurrentIndex(text.isEmpty() ? -1 : findText(text, Qt::MatchFixedString | Qt::MatchCaseSensitive));
    if (isEditable()) {
        setEditText(text);
        lineEdit()->setCursorPosition(0);
    }
}

void ComboBox::showEvent(QShowEvent *event)
{
    QComboBox::showEvent(event);
    // Completing inside the box would store "DINHEIRO + CHEQUES" for whom types DINHEIRO and goes on.
    if (isEditable() && completer() && completer()->completionMode() != QCompleter::PopupCompletion) {
        completer()->setCompletionMode(QCompleter::PopupCompletion);
        completer()->setFilterMode(Qt::MatchContains);
        completer()->setCaseSensitivity(Qt::CaseInsensitive);
    }
}

void ComboBox::wheelEvent(QWheelEvent *event)
{
    event->ignore(); // scrolling past a box must not change what it says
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
}

void OptionFrame::childEvent(QChildEvent *event)
{
    if (event->added())
        event->child()->installEventFilter(this);
    QFrame::childEvent(event);
}

// Qt moves on from an option that is not chosen without choosing the next, though it looks chosen.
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
