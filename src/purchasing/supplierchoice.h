#pragma once

#include <functional>

class ComboBox;
class Database;
class TextBox;
class Window;

// A list of the parts suppliers, and the box that holds the code of the one chosen.
struct SupplierChoice {
    ComboBox *name;
    TextBox *code;

    // Fills the list and looks up every name that is picked or typed; `then` runs after each look-up.
    void CARREGAFAB(
        Window &window, Database &database, const std::function<void()> &then = [] {}) const;
    // A name that matches nobody empties the code.
    void lookUp(Database &database) const;
};
