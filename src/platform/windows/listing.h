#pragma once

#include <QList>

#include <functional>

class Grid;
class QWidget;
class Window;

// The answer of a search as a grid, laid over a part of the window. A user who wants none of its rows presses
// Esc or goes to another control, and finds the window as he left it.
class Listing
{
public:
    struct Frame {
        Grid *grid;
        QWidget *area;                    // the part of the window that the grid covers
        QWidget *cursor;                  // gets the cursor when the grid is put away
        QList<QWidget *> resting;         // buttons that are disabled while there are rows to pick
        std::function<void(qint64)> pick; // gets the key of the row; the grid stays until it is put away
    };

    void start(Window &window, const Frame &frame);
    void show(); // once the grid is filled
    void putAway();

private:
    Frame m_frame = {};
    QList<QWidget *> m_disabled;
};
