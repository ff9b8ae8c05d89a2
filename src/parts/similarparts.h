#pragma once

#include "platform/database/recordset.h"

class Button;
class ComboBox;
class TextBox;
class Window;
namespace Ui
{
class Form9;
}

// Up to five parts that can stand in for the one on the screen. Only their codes are stored.
class SimilarParts
{
public:
    using Open = std::function<void(const QString &code)>;

    SimilarParts(Window &window, Ui::Form9 &ui, Database &database, const Open &open);

    void MOSTRASIMILARES(); // shows the similar parts' stock and name, as they are now

private:
    struct Slot {
        TextBox *code, *stock, *name;
        Button *open;
    };

    void describe(const Slot &slot);
    void add();

    Recordset m_parts;
    ComboBox &m_names;
    const QList<Slot> m_slots;
};
