#include "platform/windows/application.h"

#include "platform/controls/keyboard.h"
#include "platform/database/database.h"

#include <QApplication>
#include <QFont>
#include <QIcon>
#include <QLibraryInfo>
#include <QLocale>
#include <QPalette>
#include <QProxyStyle>
#include <QTimer>
#include <QTranslator>

namespace
{

// Fusion opens a pick-only list as a menu as high as the screen, and measures every entry for that.
class Style : public QProxyStyle
{
public:
    Style() : QProxyStyle("Fusion") {}

    int styleHint(StyleHint hint, const QStyleOption *option, const QWidget *widget,
                  QStyleHintReturn *more) const override
    {
        return hint == SH_ComboBox_Popup ? 0 : QProxyStyle::styleHint(hint, option, widget, more);
    }
};

} // namespace

void showBusyCursor()
{
    if (QApplication::overrideCursor())
        return;
    QApplication::setOverrideCursor(Qt::WaitCursor);
    QTimer::singleShot(0, qApp, [] { QApplication::restoreOverrideCursor(); });
}

void setUpApplication(QApplication &application)
{
    keepKeysInOrder();
    Database::whileWaiting = showBusyCursor;
    QLocale::setDefault(QLocale(QLocale::Portuguese, QLocale::Brazil));
    auto *translator = new QTranslator(&application);
    if (translator->load("qtbase_pt_BR", QLibraryInfo::path(QLibraryInfo::TranslationsPath)))
        QApplication::installTranslator(translator);

    QApplication::setStyle(new Style);
    QPalette palette = QApplication::style()->standardPalette();
    palette.setColor(QPalette::Window, QColor(236, 239, 243));
    palette.setColor(QPalette::Highlight, QColor(38, 95, 155));
    QApplication::setPalette(palette);

    QFont font;
    font.setFamilies({"Liberation Sans", "Arial"});
    font.setPointSizeF(10);
    QApplication::setFont(font);

    // Without the theme's name and path Qt finds no icon, except on a desktop that has a theme of its own.
    // Our own pictures go before the theme's.
    Q_INIT_RESOURCE(platform);
    QIcon::setThemeSearchPaths(
        {":/platform/icons", "/usr/share/icons", QApplication::applicationDirPath() + "/icones"});
    QIcon::setThemeName("breeze");
    QApplication::setWindowIcon(QIcon(":/platform/icon.svg"));
}
