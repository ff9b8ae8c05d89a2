/*
 * Lets a combo box and a frame of option buttons be set by text, as the fields of a record are. An
 * empty text clears either of them; a text that matches nothing is kept by the combo box, whereas
 * the frame is left without a choice.
 */
#include "choices.h"

#include "textbox.h"

#include <QCompleter>
#include <QLineEdit>
#include <QRadioButton>
#include <QStringListModel>
#include <QWheelEvent>

ComboBox::ComboBox(QWidget *parent) : QComboBox(parent)
{
    giveBoxColours(this);
    setInsertPolicy(NoInsert);
    // A list of thousands must not be measured entry by entry.
    setSizeAdjustPolicy(AdjustToMinimumContentsLengthWithIcon);
    setMaxVisibleItems(20);
}

void ComboBox::setEntries(const QStringList &entries)
{
    // A new model makes Qt change the current entry, so the text is saved and put back.
    const QString kept = text();
    setModel(new QStringListModel(entries, this));
    setText(kept);
}

void ComboBox::setText(const QString &text)
{
    int index = text.isEmpty() ? -1 : findText(text, Qt::MatchFixedString | Qt::MatchCaseSensitive);
    // A box without free typing can show only its entries, so an unlisted stored text is added as
    // one; otherwise the box would look empty.
    if (index < 0 && !isEditable() && !text.isEmpty()) {
        addItem(text);
        index = count() - 1;
    }
    setCurrentIndex(index);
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
        // Done at the show because the completer comes with setEditable(), after the constructor.
        // The mode test above keeps later shows from repeating it.
        completer()->setCompletionMode(QCompleter::PopupCompletion);
        completer()->setFilterMode(Qt::MatchContains);
        completer()->setCaseSensitivity(Qt::CaseInsensitive);
    }
}

void ComboBox::wheelEvent(QWheelEvent *event)
{
    event->ignore(); // scrolling past a box must not change what it says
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
        // Qt does not let the chosen button of an exclusive group be unchecked, so without this
        // the frame could not be cleared.
        option->setAutoExclusive(false);
        option->setChecked(!text.isEmpty() && option->property("value").toString() == text);
        option->setAutoExclusive(true);
    }
}

const QStringList &states()
{
    static const QStringList list = {"AC", "AM", "AP", "RR", "RO", "PA", "TO", "MT", "MS", "GO",
                                     "DF", "MG", "SP", "RJ", "ES", "PR", "PB", "SC", "RS", "BA",
                                     "SE", "AL", "RN", "CE", "MA", "PI", "FN", "PE"};
    return list;
}
