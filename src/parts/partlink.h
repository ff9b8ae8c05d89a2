#pragma once

#include "platform/database/recordset.h"

#include <QObject>

class ComboBox;
class TextBox;

// The maker, the line or the service of a part: a code and a name that are only stored as a pair.
class PartLink : public QObject
{
public:
    PartLink(TextBox *code, ComboBox *name, Database &database, const QString &table,
             const Condition &listed = {});

    void takeAsStored(); // after the boxes were filled or emptied
    void write(Recordset &part);

private:
    struct Pair {
        QString code, name;
        bool operator==(const Pair &) const = default;
    };

    void pick();
    Pair onScreen() const;
    Pair resolved();

    TextBox &m_code;
    ComboBox &m_name;
    Recordset m_rows;
    const Condition m_listed;
    Pair m_stored;
    Pair m_matching; // what was last shown or picked, and so is known to belong together
};
