#pragma once

#include "platform/database/condition.h"

#include <QAbstractListModel>

// What a drop-down lists.
class Entries : public QAbstractListModel
{
public:
    struct Entry {
        qint64 key = 0; // of its row in a table, or its place in a fixed list
        QString text;
    };

    using QAbstractListModel::QAbstractListModel;

    virtual Entry at(int row) const = 0;
    // The first entries that hold a typed piece, whatever its case and accents; those that begin with it
    // lead.
    virtual QList<Entry> holding(const QString &piece, int most) const = 0;
    virtual int rowOf(const Entry &entry) const = 0;
    // Before the user looks at the list.
    virtual void refresh() {}

    QVariant data(const QModelIndex &index, int role) const override;
};

// Texts in the order given.
Entries *fixedEntries(const QStringList &texts, QObject *parent);
// The names in a column, sorted. Only those that somebody looks at are read, and none before refresh().
Entries *tableEntries(Database &database, const QString &table, const QString &column, const Condition &where,
                      QObject *parent);
