#include "platform/windows/application.h"

#include "platform/database/database.h"

#include <QApplication>
#include <QFont>
#include <QIcon>
#include <QLibraryInfo>
#include <QLocale>
#include <QPalette>
#include <QStyle>
#include <QStyleFactory>
#include <QTimer>
#include <QTranslator>

namespace
{

// It goes away as soon as the program attends to the user again.
void showBusyCursor()
{
    if (QApplication::overrideCursor())
        return;
    QApplication::setOverrideCursor(Qt::WaitCursor);
    QTimer::singleShot(0, qApp, [] { QApplication::restoreOverrideCursor(); });
}

} // namespace

void dress(QApplication &application)
{
    Database::whileWaiting = showBusyCursor;
    QLocale::setDefault(QLocale(QLocale::Portuguese, QLocale::Brazil));
    auto *translator = new QTranslator(&application);
    if (translator->load("qtbase_pt_BR", QLibraryInfo::path(QLibraryInfo::TranslationsPath)))
        QApplication::installTranslator(translator);

    QApplication::setStyle(QStyleFactory::create("Fusion"));
    QPalette palette = QApplication::style()->standardPalette();
    palette.setColor(QPalette::Window, QColor(236, 239, 243));
    palette.setColor(QPalette::Highlight, QColor(38, 95, 155));
    QApplication::setPalette(palette);

    QFont font;
    font.setFamilies({"Liberation Sans", "Arial"});
    font.setPointSizeF(10);
    QApplication::setFont(font);

    // Without its name and its place Qt finds no icon outside a desktop that has a theme of its own.
    // Pictures of our own go before those of the theme.
    Q_INIT_RESOURCE(platform);
    QIcon::setThemeSearchPaths(
        {":/platform/icons", "/usr/share/icons", QApplication::applicationDirPath() + "/icones"});
    QIcon::setThemeName("breeze");
    QApplication::setWindowIcon(QIcon(":/platform/icon.svg"));
}
