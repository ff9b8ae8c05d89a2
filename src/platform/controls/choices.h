#pragma once

#include "platform/controls/entries.h"
#include "platform/controls/field.h"

#include <QCheckBox>
#include <QComboBox>
#include <QFrame>

class Suggestions;

// A drop-down list. An editable one takes any text and suggests the entries that hold it; a pick-only one
// still shows a stored text that is not among its entries. Only the user's pick is signalled by
// QComboBox::activated, never what the program sets.
class ComboBox : public QComboBox, public Field
{
    Q_OBJECT

public:
    explicit ComboBox(QWidget *parent = nullptr);

    void setEditable(bool editable);
    // setEntries() and setSource() replace the list and keep the text.
    void setEntries(const QStringList &entries);
    // The names in a column of a table, sorted, as they are whenever the user looks. Nothing is read before.
    void setSource(Database &database, const QString &table, const QString &column,
                   const Condition &where = {});
    // A source of names that come from several tables. The box becomes the owner of `entries`.
    void setSource(Entries *entries) { replaceEntries(entries, true); }

    QString text() const;
    void setText(const QString &text);
    // The row of the source that the user picked, among namesakes too; 0 for a text that was typed or set.
    qint64 pickedKey() const;

    // The entries that hold a piece, and the pick of an entry as the user would make it.
    QList<Entries::Entry> entriesHolding(const QString &piece) const;
    void pick(const Entries::Entry &entry);

    QString fieldText() const override { return text(); }
    void setFieldText(const QString &text) override { setText(text); }
    void showPopup() override;

protected:
    bool event(QEvent *event) override;
    void focusOutEvent(QFocusEvent *event) override;
    void wheelEvent(QWheelEvent *event) override;

private:
    void replaceEntries(Entries *entries, bool fromTable);
    void showText(const QString &text, int row);
    void refreshEntries();
    void suggest();
    void hideSuggestions();
    void takeSpellingOfList();

    Entries *m_entries = nullptr;
    bool m_fromTable = false;
    Entries::Entry m_picked;
    Suggestions *m_suggestions = nullptr;
};

// A tick box: "S" or "N". The grey state of a `tristate` box has no text and is not stored.
class CheckBox : public QCheckBox, public Field
{
    Q_OBJECT

public:
    explicit CheckBox(QWidget *parent = nullptr);

    QString fieldText() const override;
    void setFieldText(const QString &text) override;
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
