#pragma once

#include "parts/ui_readjustment.h"
#include "platform/windows/window.h"

class Condition;

// Raises or lowers the sale price of all parts of a maker, of a line, or of both, by a percentage.
class Form26 : public Window, private Ui::Form26
{
public:
    Form26(BRUMELA &brumela, const Handover &given);

private:
    struct Choice {
        qint64 maker = 0, line = 0;
    };

    void enableChosenBoxes();
    bool requireKind() const;
    std::optional<Choice> chosenParts() const; // none after a message
    std::optional<double> chosenFactor();      // none after a message
    qint64 codeOf(const ComboBox *list, const QString &table, const Condition &listed) const;
    void readjust();
    void LIMPAREAJUSTE();
};
