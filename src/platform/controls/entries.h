#pragma once

#include "platform/database/condition.h"

#include <QAbstractListModel>

// What a drop-down lists.
class Entries : public QAbstractListModel
{
public:
    struct Entry {
        qint64 key = 0; // the key of the entry's row in a table, or its place in a fixed list
        QString text;
    };

    using QAbstractListModel::QAbstractListModel;

    virtual Entry at(int row) const = 0;
    // The first entries that hold a typed piece, whatever its case and accents. Entries that begin with the
    // piece come first.
    virtual QList<Entry> holding(const QString &piece, int most) const = 0;
    virtual int rowOf(const Entry &entry) const = 0;
    // Brings the entries up to date; called before the user looks at the list.
    virtual void refresh() {}

    QVariant data(const QModelIndex &index, int role) const override;
};

// Texts in the order given.
Entries *fixedEntries(const QStringList &texts, QObject *parent);
// The names in a column, sorted. Only the names that somebody looks at are read, and none before refresh().
Entries *tableEntries(Database &database, const QString &table, const QString &column, const Condition &where,
                      QObject *parent);
