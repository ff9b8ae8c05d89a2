/*
 * Shows the parts that match a condition in a grid and reports the one the user picks. list keeps
 * the condition and calls read, which collects the keys in the wanted order; textsOf then supplies
 * the cells for one key. Both ways out, a pick and giving up, go through finish.
 */
#include "parts/foundparts.h"

#include "platform/controls/grid.h"
#include "platform/controls/message.h"
#include "platform/database/values.h"

#include <QHeaderView>

namespace
{

// The order must match the headings set in the constructor, since a clicked heading's number is
// used as an index into this list.
const QStringList columns = {"CODIGO", "NOME", "MODELO", "DESCR", "ESTOQUE", "PRVENDA", "NV2", "NV3"};
constexpr int stockColumn = 4; // the prices follow it

QString cellText(const Query &part, int column)
{
    // Columns 0 to 3 are plain text, and an empty number takes this way too. Of the rest, 4 is the
    // stock and 5 to 7 are prices, shown grouped.
    if (column < stockColumn || part.isNull(column))
        return part.text(column);
    return column == stockColumn ? numberText(part.number(column)) : groupedText(part.number(column));
}

} // namespace

FoundParts::FoundParts(Grid *grid, QWidget *area, Database &database,
                       std::function<void(Recordset::Key)> done)
    : m_grid(*grid), m_area(*area), m_database(database), m_done(std::move(done))
{
    grid->setHeadings({{"Código", 140},
                       {"Nome da Peça", 370},
                       {"Modelo", 125},
                       {"Descrição", 260},
                       {"Estoque", 70, Qt::AlignRight},
                       {"Preço 1", 85, Qt::AlignRight},
                       {"Preço 2", 85, Qt::AlignRight},
                       {"Preço 3", 85, Qt::AlignRight}});
    grid->onGiveUp([this] { finish(0); });
    connect(grid, &Grid::picked, this, [this](int row) { finish(m_grid.key(row)); });
    connect(grid->horizontalHeader(), &QHeaderView::sectionClicked, this,
            [this](int column) { guarded([&] { read(columns[column]); }); });
}

bool FoundParts::list(const Condition &wanted)
{
    // Kept because a click on a heading runs the same search again in another order.
    m_wanted = wanted;
    read("IDLINHA");
    if (m_grid.rowCount() == 0) {
        m_grid.hide();
        return false;
    }
    m_grid.layOver(&m_area);
    return true;
}

void FoundParts::read(const QString &order)
{
    QList<Recordset::Key> keys;
    // IDLINHA settles ties, so parts with the same name or price keep a fixed order.
    Query found = select(m_database, "IDLINHA", "PECAS", m_wanted, "ORDER BY " + order + ", IDLINHA");
    while (found.next())
        keys.append(found.whole(0));
    m_grid.setRows(keys, [this](qint64 key) { return textsOf(key); });
    m_grid.setCurrentCell(0, 0); // so that Enter picks the first part
}

QStringList FoundParts::textsOf(Recordset::Key key) const
{
    QStringList texts;
    // A part deleted since the keys were read gives an empty list.
    if (Query part = select(m_database, columns.join(", "), "PECAS", equals("IDLINHA", key)); part.next())
        for (int column = 0; column < columns.size(); ++column)
            texts.append(cellText(part, column));
    return texts;
}

void FoundParts::finish(Recordset::Key key)
{
    // The grid goes first, because the callback may move the focus, as the one in Form9 does.
    m_grid.hide();
    guarded([&] { m_done(key); });
}
