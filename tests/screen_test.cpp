// The least screen is 1280 x 768, of which a window's frame takes a little.

#include "desk.h"

#include <QLayout>

#include <gtest/gtest.h>

TEST(LeastScreen, TheWidestWindowsFitWithAllThatTheyShow)
{
    Desk desk;
    for (const QString &table : QStringList{"OS", "OSM"})
        desk.run("INSERT INTO " + table + " (CODIGO, GENERO) VALUES (1, 'O')");
    for (const QString &name : QStringList{"Form11", "Form61", "Form81", "Form82", "Form9"}) {
        SCOPED_TRACE(name.toStdString());
        Screen form = desk.open(name, {.MODO = 1});
        if (name != "Form9" && !form.click("Command3D8").isVisible("MaskEdBox9"))
            form.click("Command3D31"); // the costs
        const QWidget *window = form.window();
        EXPECT_LE(window->width(), 1270);
        EXPECT_LE(window->height(), 700);
        // With less than this, captions are cut and boxes overlap.
        EXPECT_LE(window->layout()->minimumSize().width(), window->width());
        form.closeFrame();
    }
}
