#include "platform/windows/application.h"

#include "platform/controls/keyboard.h"
#include "platform/database/database.h"

#include <QApplication>
#include <QDialogButtonBox>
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

class Style : public QProxyStyle
{
public:
    Style() : QProxyStyle("Fusion") {}

    int styleHint(StyleHint hint, const QStyleOption *option, const QWidget *widget,
                  QStyleHintReturn *more) const override
    {
        // Fusion opens a pick-only list as a menu as high as the screen, and measures every entry for that.
        if (hint == SH_ComboBox_Popup)
            return 0;
        // Xfce and GNOME would put "Não" first, where Enter takes it.
        if (hint == SH_DialogButtonLayout)
            return QDialogButtonBox::WinLayout;
        return QProxyStyle::styleHint(hint, option, widget, more);
    }
};

// Nothing is left to the desktop, nor to the style, which follows it: a dark one would bring white letters.
QPalette wholePalette()
{
    const QColor button(239, 239, 239), window(236, 239, 243), faded(190, 190, 190);
    QPalette palette(Qt::black, button, Qt::white, button.darker(150), button.darker(130), Qt::black,
                     Qt::white, Qt::white, window);
    palette.setColor(QPalette::Highlight, QColor(38, 95, 155));
    palette.setColor(QPalette::PlaceholderText, Qt::gray);
    palette.setColor(QPalette::Disabled, QPalette::Base, button);
    for (const QPalette::ColorRole letters : {QPalette::WindowText, QPalette::Text, QPalette::ButtonText})
        palette.setColor(QPalette::Disabled, letters, faded);
    palette.setResolveMask(~QPalette::ResolveMask()); // the colours derived from these count as set too
    return palette;
}

} // namespace

void showBusyCursor()
{
    if (QApplication::overrideCursor())
        return;
    QApplication::setOverrideCursor(Qt::WaitCursor);
    QTimer::singleShot(0, qApp, [] { QApplication::restoreOverrideCursor(); });
}

// An input method such as ibus holds the keys back while clicks go ahead. Qt's own composing of accents does
// not, but it fails under a Latin-1 locale.
void chooseInputMethod()
{
#ifdef Q_OS_LINUX
    QByteArray locale;
    for (const char *variable : {"LC_ALL", "LC_CTYPE", "LANG"})
        if (locale.isEmpty())
            locale = qgetenv(variable).toUpper();
    if (locale.contains("UTF") || !locale.contains('_')) // a plain pt_BR is Latin-1 too
        qputenv("QT_IM_MODULE", "compose");
#endif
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
    QApplication::setPalette(wholePalette());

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
