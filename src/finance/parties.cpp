/*
 * Presents suppliers and customers as one list and finds a party by code or by name. PartyEntries
 * joins two table sources, suppliers before customers, and negates the customers' keys so that
 * equal codes stay apart. The lookups do not use that list: they query the tables through
 * firstIn(), in an order that depends on the kind of entry.
 */
#include "finance/parties.h"

#include "common/rules/typedcode.h"

namespace
{

class PartyEntries : public Entries
{
public:
    PartyEntries(Database &database, QObject *parent)
        : Entries(parent), m_suppliers(*tableEntries(database, "CREDOR", "NOME", {}, this)),
          m_customers(*tableEntries(database, "CLIENTES", "NOME", {}, this))
    {
    }

    int rowCount(const QModelIndex &parent) const override
    {
        return m_suppliers.rowCount(parent) + m_customers.rowCount(parent);
    }

    void refresh() override
    {
        m_suppliers.refresh();
        m_customers.refresh();
        beginResetModel();
        endResetModel();
    }

    Entry at(int row) const override
    {
        const int suppliers = m_suppliers.rowCount();
        // With 3 suppliers, row 2 is the last of them and row 3 is the customers' row 0. A
        // customer with code 7 comes out with key -7.
        return row < suppliers ? m_suppliers.at(row) : negated(m_customers.at(row - suppliers));
    }

    QList<Entry> holding(const QString &piece, int most) const override
    {
        // Suppliers get at most half the places and customers whatever is left. With most = 20, 4
        // suppliers leave room for 16 customers, and 10 leave room for 10.
        QList<Entry> found = m_suppliers.holding(piece, most / 2);
        for (const Entry &customer : m_customers.holding(piece, most - int(found.size())))
            found.append(negated(customer));
        return found;
    }

    int rowOf(const Entry &entry) const override
    {
        if (entry.key >= 0) {
            const int row = m_suppliers.rowOf(entry);
            // A text that differs from the supplier's means the key alone cannot settle it, so the
            // search goes on among the customers.
            if (entry.text.isEmpty() || m_suppliers.at(row).text == entry.text)
                return row;
        }
        return m_suppliers.rowCount() + m_customers.rowOf(negated(entry));
    }

private:
    // Undoes itself, so it serves both for handing customers out and for looking them up again.
    static Entry negated(const Entry &entry) { return {-entry.key, entry.text}; }

    Entries &m_suppliers;
    Entries &m_customers;
};

// The first party that meets one of the conditions, of which the earlier ones count more.
std::optional<Party> firstIn(Database &database, const QStringList &tables, const QList<Condition> &wanted)
{
    // The table weighs more than the condition: a match on the last condition in the first table
    // beats a match on the first condition in the second.
    for (const QString &table : tables)
        for (const Condition &condition : wanted)
            if (Query found = select(database, "CODIGO, NOME", table, condition, "ORDER BY CODIGO");
                found.next())
                return Party{found.text(0), found.text(1)};
    return {};
}

const QStringList customersFirst = {"CLIENTES", "CREDOR"};

} // namespace

Entries *partyEntries(Database &database, QObject *parent)
{
    return new PartyEntries(database, parent);
}

std::optional<Party> partyByCode(Database &database, const QString &kind, const QString &code)
{
    return firstIn(database, kind == "C" ? customersFirst : QStringList{"CREDOR"}, {equals("CODIGO", code)});
}

std::optional<Party> partyByName(Database &database, const QString &kind, const QString &name,
                                 const QStringList &codes)
{
    const QStringList tables = kind == "C" ? customersFirst : QStringList{"CREDOR", "CLIENTES"};
    for (const Condition &named : spellings("NOME", name)) {
        QList<Condition> wanted;
        for (const QString &code : codes)
            wanted.append(named && equals("CODIGO", code));
        // The bare name comes last. With codes 5 and 9 the order is name with 5, name with 9, name
        // alone, and both tables are tried before the next spelling.
        if (auto party = firstIn(database, tables, wanted << named))
            return party;
    }
    return {};
}
