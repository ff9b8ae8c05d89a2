#pragma once

#include "mainwindow/menu.h"
#include "mainwindow/ui_mainwindow.h"
#include "platform/windows/window.h"

// The hub: menus and toolbar from which every other window is opened. What they hold is in menu.cpp.
class Form2 : public Window, private Ui::Form2
{
public:
    explicit Form2(BRUMELA &brumela, const Handover &given = {});

    // The tasks of the menu items and buttons that neither open a window nor print a list.
    void updateParts();
    void askArchiveCode();
    void remind();
    void setUpPrinter();
    void leave();

protected:
    void mouseMoveEvent(QMouseEvent *event) override;
    void closeEvent(QCloseEvent *event) override;
    QPoint captionPlace(const QWidget *button, const QSize &caption) const override;

private:
    void buildMenus();
    void buildToolbar();
    bool passes(const QList<Gate> &gates) const;
    void choose(const QList<Gate> &gates, const Action &action);
    void print(const Action &action);
    void answerArchiveCode();
};
