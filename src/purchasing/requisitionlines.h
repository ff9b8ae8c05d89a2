#pragma once

#include <QStringList>

class Recordset;
class TextBox;
class Window;

// The lines of a requisition on the screen, and their sum.
class RequisitionLines
{
public:
    void start(Window &window);
    // After the program has filled or emptied the boxes.
    void shown();
    // After the user's changes were laid over another desk's. A total or a sum that the user has typed stays.
    void workOutAgain();
    // Puts a part into the first line without a code, and the cursor to its quantity. False when none is
    // free.
    bool add(Recordset &part);
    // What has a quantity, but no part's code, and so can't come into stock: by its name, or else its total.
    QStringList withoutCode() const;

private:
    struct Line {
        TextBox *code, *name, *quantity, *price, *total;
        bool hadBoth = false;      // the line had quantity and price, so its total was their product
        bool hasNextPrice = false; // typed while no part was here; it is that of the next one

        bool hasBoth() const;
    };
    void compute(Line &line);
    void fillMissingTotal(Line &line);
    void FAZCONTA();

    QList<Line> m_lines;
    TextBox *m_sum = nullptr;
};
