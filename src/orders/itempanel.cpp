/*
 * Moves among the item lines of the order on the screen, lists them, and adds, changes, excludes
 * or removes one. The writing handlers first check mayChange(), then settle which line is meant
 * where one must exist already, and hand a step on OrderLines to store(), which runs it inside
 * window.store(). Two snapshots reveal what other desks do: m_seen has the values of the order's
 * lines, m_seenLine those of line m_item. A successful store() empties the boxes, so whatever a
 * handler needs from them must be read before that.
 */
#include "orders/itempanel.h"

#include "orders/peoplepanel.h"
#include "platform/controls/button.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"

#include <QApplication>
#include <QHeaderView>
#include <QMouseEvent>

namespace
{

const QString excludesAgain = "EXCLUIR NOVAMENTE RETIRA O ÍTEM.";

} // namespace

ItemPanel::ItemPanel(OrderWindow &window) : OrderPanel(window)
{
    const auto onButton = [&](const QString &name, std::function<void()> action) {
        window.onClick(control<Button>(name), std::move(action));
    };
    onButton("Command3D12", [this] { showLine(Move::First); });
    onButton("Command3D13", [this] { showLine(Move::Previous); });
    onButton("Command3D14", [this] { showLine(Move::Next); });
    onButton("Command3D16", [this] { showLine(Move::Last); });
    onButton("Command3D21", [this] { LISTAITENS(); });
    window.onWrite(control<Button>("Command3D17"), [this] { INCLUIITEM(); });
    window.onWrite(control<Button>("Command3D18"), [this] { ALTERAITEM(); });
    window.onWrite(control<Button>("Command3D19"), [this] { EXCLUIITEM(); });
    window.onWrite(optional<Button>("Command3D35"), [this] { REMOVEITEM(); });
    setUpNewItemButton(optional<Button>("SSCommand3"));

    MSFlexGrid2->setHeadings({{"Ítem", 60, Qt::AlignRight},
                              {"Qtd.", 80, Qt::AlignRight},
                              {"Peça/Serviço", 520},
                              {"Preço", 120, Qt::AlignRight}});
    MSFlexGrid2->setSelectionMode(Grid::NoSelection);
    MSFlexGrid2->viewport()->installEventFilter(this);
    connect(MSFlexGrid2, &Grid::picked, this, [this](int row) { guarded([&] { pickFromList(row); }); });
    connect(MSFlexGrid2->horizontalHeader(), &QHeaderView::sectionClicked, this,
            [this] { putAway(MSFlexGrid2); });
}

// The new-item button clears the item's boxes, so it may be pressed while one of them is refused. A refused
// box outside the item frame still stops it, or the next step would store the refused text.
void ItemPanel::setUpNewItemButton(Button *button)
{
    window.onClick(button, [this] {
        m_boxes->empty();
        m_boxes->focusName();
    });
    connect(qApp, &QApplication::focusChanged, button,
            [button, frame = control<QWidget>("Frame3D3")](const QWidget *left, const QWidget *entered) {
                // The role is set anew whenever the button gets the focus, from the widget that
                // lost it. If no widget had the focus, isAncestorOf() gets null and gives false,
                // so the role is empty.
                if (entered == button)
                    button->setProperty("role", frame->isAncestorOf(left) ? "clear" : "");
            });
}

// A click on the bare part of the list closes it as well.
bool ItemPanel::eventFilter(QObject *, QEvent *event)
{
    if (event->type() == QEvent::MouseButtonRelease &&
        !MSFlexGrid2->indexAt(static_cast<QMouseEvent *>(event)->pos()).isValid())
        putAway(MSFlexGrid2);
    // The grid still gets the event, so a click on a row goes on to be handled there.
    return false;
}

void ItemPanel::cleared()
{
    m_item = 0;
    m_seen.reset();
    putAway(MSFlexGrid2);
}

void ItemPanel::shown(Recordset &)
{
    // Taken only once per order, since this also runs after each step that stored it. Reading the
    // lines again then would take another desk's change for one already seen; cleared() makes room
    // for the next order's lines.
    if (!m_seen)
        m_seen = storedLines();
}

QVariantList ItemPanel::storedLines(const Condition &which) const
{
    // The rows go into one flat list, so two lines of five columns give ten values and a single
    // comparison finds a changed, added or missing line. The sorting by ITEM keeps the row order
    // from counting as a difference.
    QVariantList values;
    Query line =
        select(general, "*", profile.lines, equals("CODIGO", window.shownOrder()) && which, "ORDER BY ITEM");
    while (line.next())
        for (int i = 0; i < line.columns(); ++i)
            values.append(line.value(i));
    return values;
}

bool ItemPanel::hasLines() const
{
    return select(general, "1", profile.lines, equals("CODIGO", window.shownOrder()) && differs("TIPO", "X"))
        .next();
}

void ItemPanel::requireSeen() const
{
    // Without a snapshot m_seen is an empty optional, which differs from even an empty list, so
    // this throws then too.
    if (m_seen != storedLines())
        throw ChangedElsewhere(linesChanged);
}

void ItemPanel::catchUp()
{
    // The new state is remembered in the same step that compares it with the old one, so a change
    // is caught up with once.
    if (const QVariantList lines = storedLines(); std::exchange(m_seen, lines) == lines)
        return;
    m_boxes->empty();
    showLastLine();
}

void ItemPanel::setItem(int item)
{
    m_item = item;
    // storedLine() looks for m_item, so the number has to be set before this.
    m_seenLine = storedLine();
    Text12->setNumber(item);
}

void ItemPanel::showLastLine()
{
    if (!showLine(Move::Last))
        setItem(0);
}

void ItemPanel::awaitFirstLine()
{
    setItem(0);
    m_boxes->focusName();
}

bool ItemPanel::showLine(Move move)
{
    // With m_item 3, Previous takes the last line below 3 and Next the first one above it, so gaps
    // in the numbers do no harm. First and Last search the whole order.
    Condition which = equals("CODIGO", window.shownOrder());
    if (move == Move::Previous)
        which = which && Condition::on("ITEM", "< ?", {m_item});
    if (move == Move::Next)
        which = which && above("ITEM", m_item);
    Recordset line(general, profile.lines);
    const auto find = [&] {
        return move == Move::First || move == Move::Next ? line.findFirst(which) : line.findLast(which);
    };
    if (!find() || !mayDropTyped() || !find()) // again, since the question may have stood for long
        return false;
    show(line);
    return true;
}

void ItemPanel::show(Recordset &line)
{
    setItem(line.value("ITEM").toInt());
    m_boxes->MOSTRAITEM(line);
}

// The line that was clicked is the one that the next press means, unless an item waits in the boxes.
void ItemPanel::pickFromList(int row)
{
    Recordset line(general, profile.lines);
    // The key must be read before putAway(), which clears the rows. The line may have been removed
    // since the list was filled; then nothing is shown.
    const bool isThere = line.moveTo(MSFlexGrid2->key(row));
    putAway(MSFlexGrid2);
    if (isThere && !isPending())
        show(line);
}

bool ItemPanel::mayDropTyped()
{
    if (window.OSFECHADA() || !isPending() ||
        confirm("O ÍTEM DIGITADO NÃO FOI INCLUÍDO! CONTINUAR ASSIM MESMO?", "ATENÇÃO"))
        return true;
    m_boxes->focusName();
    return false;
}

void ItemPanel::LISTAITENS()
{
    if (!window.shownOrder())
        return;
    fillList();
    if (MSFlexGrid2->rowCount() > 0)
        return layOver(MSFlexGrid2);
    // The list may still be open from an earlier press, now without rows.
    putAway(MSFlexGrid2);
    message("ÍTENS NÃO ENCONTRADOS", "ATENÇÃO!");
}

void ItemPanel::fillList()
{
    MSFlexGrid2->clearRows();
    Query line = select(general, "ITEM, QTD, DESCRICAO, VLRTOT, rowid", profile.lines,
                        equals("CODIGO", window.shownOrder()), "ORDER BY ITEM");
    // The rowid goes in as the row's key, by which pickFromList() finds the line again.
    while (line.next())
        MSFlexGrid2->addRow(
            {line.text(0), numberText(line.number(1)), line.text(2), groupedText(line.number(3))},
            line.value(4).toLongLong());
}

bool ItemPanel::mayChange(bool adding)
{
    const BRUMELA &brumela = window.brumela;
    if (!window.isOpen())
        return false;
    // For adding, "ICD" will do in place of "ACD"; changing, excluding and removing need "ACD".
    if (!brumela.holds("ACD") && !(adding && brumela.holds("ICD"))) {
        message("DESCULPE, SUA SENHA NÃO PERMITE ALTERAÇÕES!");
        return false;
    }
    return brumela.allowsChanges() && window.isStored("INCLUIR ÍTENS");
}

// While the boxes show no line, a press means the line that has the item in them.
bool ItemPanel::findNamedLine(bool overShown)
{
    const std::optional<Condition> item = m_boxes->namedItem(overShown);
    if (!item)
        return true;
    const Condition which = equals("CODIGO", window.shownOrder()) && differs("TIPO", "X") && *item;
    Recordset line(general, profile.lines), last(line);
    if (!line.findFirst(which) || !last.findLast(which) || line.key() != last.key()) {
        message("MOSTRE PRIMEIRO, ATRAVÉS DAS SETAS, QUAL ÍTEM DEVE SER ALTERADO OU EXCLUÍDO!", "ATENÇÃO");
        return false;
    }
    setItem(line.value("ITEM").toInt());
    m_boxes->standOn(line);
    return true;
}

bool ItemPanel::store(const std::function<void(OrderLines &)> &step)
{
    if (!window.store([&](OrderBook &orders, const OrderBook::Boxes &boxes) {
            // A copy is worked on, and m_seen is set only after changeLines() has returned, so a
            // step that throws leaves the snapshot as it was.
            std::optional<QVariantList> seen = m_seen;
            orders.changeLines(window.shownOrder(), boxes, [&](OrderLines &lines) {
                // Must be compared before the step changes the lines. If another desk was there
                // first, the old snapshot stays, so that requireSeen() and catchUp() still notice;
                // otherwise the own change is added to it.
                const bool upToDate = seen == storedLines();
                step(lines);
                if (upToDate)
                    seen = storedLines();
            });
            m_seen = seen;
        }))
        return false;
    m_boxes->empty();
    return true;
}

// Goes by the row's key too: when another desk has removed the last line and added a new one, the new line
// has the same number.
bool ItemPanel::storeShownLine(const QString &again, const std::function<void(OrderLines &)> &step)
{
    QVariantList written;
    const auto onShownLine = [&](OrderLines &lines) {
        const QVariantList stored = storedLine();
        // For a line that is gone the list is empty and value(0) invalid, which differs from the
        // remembered key as well.
        if (stored.value(0) != m_seenLine.value(0)) // IDLINHA
            throw Refusal(profile.lineGone, "ATENÇÃO");
        // The stored values are remembered even though the step is refused. A second press
        // therefore goes through, unless the line has changed yet again.
        if (std::exchange(m_seenLine, stored) != stored)
            throw Refusal("ESTE ÍTEM FOI ALTERADO OU EXCLUÍDO POR OUTRA ESTAÇÃO! NADA FOI GRAVADO.\n"
                          "CONFIRA OS ÍTENS. " +
                          again);
        step(lines);
        written = storedLine();
    };
    if (!m_item || !store(onShownLine))
        return false;
    // Only now is the step known to be stored. After a removal the list is empty.
    m_seenLine = written;
    return true;
}

bool ItemPanel::add(const OrderLine &line)
{
    int item = 0;
    if (!store([&](OrderLines &lines) { item = lines.add(line); }))
        return false;
    setItem(item);
    return true;
}

void ItemPanel::INCLUIITEM()
{
    // Read first, because add() empties the boxes that it comes from.
    const QString service = m_boxes->linkedService();
    if (!mayChange(true) || !m_boxes->isComplete(true) || !add(m_boxes->line()))
        return;
    if (!service.isEmpty())
        offerService(service);
    m_boxes->focusName();
}

void ItemPanel::offerService(const QString &code)
{
    if (!ask("Você acabou de incluir uma Peça que possui Serviço relacionado. Deseja que o sistema já inclua "
             "automaticamente o ítem de serviço referente à essa peça?",
             "ATENÇÃO"))
        return;
    const auto service = serviceByCode(general, code);
    if (!service)
        return message("Apesar de cadastrado na peça, não há registro para este código de serviço",
                       "Atenção");
    OrderLine line = OrderLine::of(*service, window.people().priceTerms());
    line.QTD = 1; // once, whatever its hours
    m_boxes->giveOrdersMechanic(line);
    add(line);
}

void ItemPanel::ALTERAITEM()
{
    if (!mayChange(false) || !findNamedLine(false))
        return;
    // False means that the total now differs from the one the user has seen, so nothing is stored
    // until he presses again.
    if (!m_boxes->returnToShownLine())
        return QApplication::beep();
    // The boxes are read inside the step, before store() empties them.
    if (m_boxes->isComplete(false) &&
        storeShownLine("ALTERAR NOVAMENTE GRAVA O QUE ESTÁ NA SUA TELA.",
                       [this](OrderLines &lines) { lines.change(m_item, m_boxes->line()); }))
        m_boxes->focusName();
}

void ItemPanel::EXCLUIITEM()
{
    if (mayChange(false) && findNamedLine(true) && storeShownLine(excludesAgain, [this](OrderLines &lines) {
            lines.exclude(m_item, m_boxes->line().DESCRICAO);
        }))
        m_boxes->focusName();
}

void ItemPanel::REMOVEITEM()
{
    if (!mayChange(false) || !findNamedLine(true) ||
        !storeShownLine(excludesAgain, [this](OrderLines &lines) { lines.remove(m_item); }))
        return;
    message("ÍTEM REMOVIDO", "ATENÇÃO");
    // The removed number must not stay in m_item. If no line is left, showLastLine() sets it to 0
    // and the user can type a new item.
    showLastLine();
    if (!m_item)
        m_boxes->focusName();
}
