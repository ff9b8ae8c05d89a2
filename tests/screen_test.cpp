// The least screen is 1280 x 768, of which a window's frame takes a little. On a large one, a maximised
// window has room to spare, which goes to its lists and remarks, or below the last row.

#include "desk.h"

#include "mainwindow/menu.h"
#include "platform/controls/field.h"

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

// How far each box is from what stands above it.
static QHash<const QWidget *, int> gapsAbove(const QList<QLineEdit *> &boxes)
{
    QHash<const QWidget *, int> gaps;
    for (QLineEdit *box : boxes) {
        int above = 0;
        for (const QWidget *other : box->parentWidget()->findChildren<QWidget *>(Qt::FindDirectChildrenOnly))
            if (other->isVisible() && other->geometry().bottom() < box->y())
                above = qMax(above, other->geometry().bottom());
        gaps[box] = box->y() - above;
    }
    return gaps;
}

TEST(AnyScreen, TheWindowsFitAndTheirRowsStayTogether)
{
    Desk desk;
    desk.run("INSERT INTO REGISTRO (NOME) VALUES ('OFICINA')");
    for (const MenuItem &item : menuItems()) {
        if (item.action.window.isEmpty())
            continue;
        SCOPED_TRACE(item.action.window.toStdString());
        Screen form = desk.open(item.action.window, {.MODO = item.action.mode});
        QWidget *window = form.window();
        EXPECT_LE(window->layout()->minimumSize().width(), 1270);
        EXPECT_LE(window->layout()->minimumSize().height(), 700);

        const QList<QLineEdit *> boxes = controlsOf<QLineEdit>(window);
        const QHash<const QWidget *, int> before = gapsAbove(boxes);
        window->resize(1900, 1000);
        QApplication::processEvents();
        const QHash<const QWidget *, int> after = gapsAbove(boxes);
        for (const QLineEdit *box : boxes)
            EXPECT_LE(after[box], before[box] + 3) << box->objectName().toStdString();
        form.closeFrame();
    }
}
