#pragma once

#include "orders/itemboxes.h"
#include "platform/controls/grid.h"

#include <functional>

class Button;

// The frame "Peças e Serviços": its buttons move among the lines of the shown order, list them, and add,
// change or take out the one in its boxes.
class ItemPanel : public OrderPanel
{
public:
    explicit ItemPanel(OrderWindow &window);

    void showLastLine();
    void awaitFirstLine(); // of an order that was just added

    bool hasLines() const; // excluded lines don't count
    // Throws ChangedElsewhere when another desk has changed the lines since the order was shown here.
    void requireSeen() const;
    void catchUp(); // shows the lines anew if another desk has changed them
    bool isPending() const { return m_boxes->isPending(); } // an item was typed, but not included or changed
    bool mayDropTyped(); // false when the user wants to go back to such an item

    void cleared() override;
    void shown(Recordset &) override;

protected:
    bool eventFilter(QObject *object, QEvent *event) override;

private:
    enum class Move { First, Previous, Next, Last };
    bool showLine(Move move);
    void show(Recordset &line);
    void pickFromList(int row);
    void setItem(int item);
    QVariantList storedLines(const Condition &which = {}) const;
    QVariantList storedLine() const { return storedLines(equals("ITEM", m_item)); }
    void setUpNewItemButton(Button *button);
    void LISTAITENS();
    void fillList();

    bool mayChange(bool adding);
    bool findNamedLine(bool overShown);
    bool store(const std::function<void(OrderLines &)> &step);
    // `again` tells what the button does when it is pressed again after another desk has changed the line.
    bool storeShownLine(const QString &again, const std::function<void(OrderLines &)> &step);
    bool add(const OrderLine &line);
    void INCLUIITEM();
    void offerService(const QString &code);
    void ALTERAITEM();
    void EXCLUIITEM();
    void REMOVEITEM();

    ItemBoxes *const m_boxes = new ItemBoxes(window);
    TextBox *const Text12 = control<TextBox>("Text12");
    Grid *const MSFlexGrid2 = control<Grid>("MSFlexGrid2");
    int m_item = 0;                     // the line last shown or stored
    QVariantList m_seenLine;            // its values, as far as the user knows
    std::optional<QVariantList> m_seen; // the lines as they were shown, with what was done to them here
};
