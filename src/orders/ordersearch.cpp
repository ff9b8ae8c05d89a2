#include "orders/ordersearch.h"

#include "orders/orderkeys.h"
#include "orders/orderwindow.h"
#include "platform/controls/button.h"
#include "platform/database/values.h"

#include <QHeaderView>
#include <QScrollBar>

SearchGrid::SearchGrid(OrderWindow &window, const QString &grid, const QString &table,
                       std::function<bool(qint64)> take)
    : OrderPanel(window), m_grid(control<Grid>(grid)), m_table(table)
{
    m_grid->horizontalHeader()->setStretchLastSection(true);
    connect(m_grid, &Grid::picked, this, [this, take = std::move(take)](int row) {
        guarded([&] {
            if (take(m_grid->key(row)))
                putAway(m_grid);
        });
    });
    connect(m_grid->verticalScrollBar(), &QScrollBar::valueChanged, this, [this](int position) {
        if (position > 0 && position == m_grid->verticalScrollBar()->maximum())
            guarded([this] { readMore(); });
    });
}

qint64 SearchGrid::list(const Condition &which, const QList<Column> &columns)
{
    m_unread.clear();
    putAway(m_grid);
    // Asked for no order, the database looks through an index and not through the whole table.
    for (Query found = select(general, "CODIGO", m_table, which); found.next();)
        m_unread.append(found.whole(0));
    if (m_unread.isEmpty())
        return 0;
    std::sort(m_unread.begin(), m_unread.end());
    const qint64 last = m_unread.last();

    m_columns = columns;
    QList<Grid::Heading> headings;
    for (const Column &column : columns)
        headings.append(column.heading);
    m_grid->setHeadings(headings);
    readMore();
    layOver(m_grid);
    return last;
}

void SearchGrid::readMore()
{
    constexpr int page = 60;
    Recordset row(general, m_table);
    for (int read = 0; read < page && !m_unread.isEmpty(); ++read) {
        if (!row.moveTo(m_unread.takeFirst()))
            continue;
        QStringList cells;
        for (const Column &column : m_columns) {
            const QVariant value = row.value(column.name);
            cells.append(value.typeId() == QMetaType::Double ? groupedText(value.toDouble())
                                                             : row.text(column.name));
        }
        m_grid->addRow(cells, row.key());
    }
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

void OrderSearch::BUSCAORC(QWidget *box, const QString &whenBlank)
{
    if (!window.isFilled(box, whenBlank))
        return;
    const QString column = box->property("column").toString();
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
    const QString typed = dynamic_cast<Field &>(*box).fieldText();
    if (const qint64 last = m_found->list(like(column, contains(typed)), columns))
        return window.keys().goOnFrom(last);
    message(orderNotFound, "ATENÇÃO!");
}
