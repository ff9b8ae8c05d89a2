#pragma once

#include "platform/controls/entries.h"

#include <QListWidget>

// The entries that fit what is being typed into a drop-down, laid under it. It is a part of the window and no
// pop-up, which would take the keyboard and lose the accents that are typed with two keys.
class Suggestions : public QListWidget
{
public:
    using Pick = std::function<void(const Entries::Entry &)>;

    Suggestions(QWidget *box, Pick pick);

    void offer(const QList<Entries::Entry> &entries); // without entries the list is put away
    // The arrows mark an entry, Enter and Tab pick it, Esc puts the list away. True when the key is used up.
    bool takeKey(int key);

private:
    void pick(int row);

    QWidget &m_box;
    Pick m_pick;
    QList<Entries::Entry> m_entries;
};
