/*
 * Searches orders by a piece of text from one box and lists the finds in a grid to pick from. A
 * button leads to BUSCAORC(), which makes a condition from the box's column and text;
 * SearchGrid::list() fills the grid, and the last key found goes on to the window's order keys. A
 * picked row comes back through `take`, which opens that order, and the grid is put away only if
 * the order was shown.
 */
#include "orders/ordersearch.h"

#include "orders/orderkeys.h"
#include "orders/peoplepanel.h"
#include "platform/controls/button.h"
#include "platform/database/values.h"

SearchGrid::SearchGrid(OrderWindow &window, const QString &grid, const QString &table,
                       std::function<bool(qint64)> take)
    : OrderPanel(window), m_grid(control<Grid>(grid)), m_table(table)
{
    connect(m_grid, &Grid::picked, this, [this, take = std::move(take)](int row) {
        guarded([&] {
            if (take(m_grid->key(row)))
                putAway(m_grid);
        });
    });
}

qint64 SearchGrid::list(const Condition &which, const QList<Column> &columns)
{
    // The former result goes first, so a search that finds nothing leaves no old rows to be
    // picked.
    putAway(m_grid);
    const QList<qint64> keys = keysOf(general, m_table, which);
    if (keys.isEmpty())
        return 0;

    QList<Grid::Heading> headings;
    for (const Column &column : columns)
        headings.append(column.heading);
    m_grid->setHeadings(headings);
    // BUSCAORC() builds the columns in a local variable, so the function holds its own copy for as
    // long as the grid keeps it.
    m_grid->setRows(keys, [this, columns](qint64 key) { return textsOf(key, columns); });
    layOver(m_grid);
    return keys.last();
}

QStringList SearchGrid::textsOf(qint64 key, const QList<Column> &columns) const
{
    QStringList texts;
    // When the row can't be found any more, the list of texts stays empty.
    if (Recordset row(general, m_table); row.moveTo(key))
        for (const Column &column : columns) {
            const QVariant value = row.value(column.name);
            texts.append(value.typeId() == QMetaType::Double ? groupedText(value.toDouble())
                                                             : row.text(column.name));
        }
    return texts;
}

OrderSearch::OrderSearch(OrderWindow &window)
    : OrderPanel(window),
      m_found(new SearchGrid(window, "MSFlexGrid1", profile.orders, [&window](qint64 order) {
          return window.keys().open(equals("CODIGO", order)) == OrderKeys::Opening::Shown;
      }))
{
    window.onClick(control<Button>("Command3D4"), [this, name = control<QWidget>("Combo2")] {
        if (this->window.brumela.allows("CCD"))
            BUSCAORC(name, typePartOfName);
    });
}

void OrderSearch::searchesBy(QAbstractButton *button, QWidget *box, const QString &whenBlank)
{
    window.onClick(button, [this, box, whenBlank] { BUSCAORC(box, whenBlank); });
}

// The column is taken from the box, so one method serves name, plate and vehicle alike. Finding
// nothing gives 0 from list(), which ends in the message.
void OrderSearch::BUSCAORC(QWidget *box, const QString &whenBlank)
{
    if (!isFilled(box, whenBlank))
        return;
    const QString column = columnOf(*box);
    QList<SearchGrid::Column> columns = {
        {"ABERTURA", {"Abertura", 85}},
        {"FECHAMENTO", {"Fechamento", 90}},
        {"CODIGO", {"Orçamento", 85, Qt::AlignRight}},
        {"TOTAL", {"Total", 95, Qt::AlignRight}},
        {"NOMECLIENTE", {"Cliente", 300}},
        {"VEICULO", {"Veículo", 250}},
        {"PLACA", {"Placa", 80}},
        {"COR", {"Cor", 90}},
        {"KM", {"Km", 70}},
    };
    if (column == "NOMECLIENTE")
        columns.prepend({"GENERO", {"Gênero", 60}});
    if (const qint64 last = m_found->list(like(column, contains(searchedText(box))), columns))
        return window.keys().goOnFrom(last);
    message(orderNotFound, "ATENÇÃO!");
}

// The text is read first, because taking back the shown order's value overwrites the box. A second
// call would therefore no longer get what was typed. The box has to be a Field, or the cast
// throws.
QString OrderSearch::searchedText(QWidget *box)
{
    auto &field = dynamic_cast<Field &>(*box);
    const QString typed = field.fieldText();
    if (window.shownOrder() && columnOf(*box) == "NOMECLIENTE")
        window.people().takeBackCustomer();
    else if (window.shownOrder())
        field.takeBack();
    return typed;
}
