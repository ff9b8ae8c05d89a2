#include "platform/system/mail.h"

#include <QDesktopServices>
#include <QUrl>

void writeMail(const QString &address, const QString &subject)
{
    const auto encoded = [](const QString &text) { return QUrl::toPercentEncoding(text, "@"); };
    QDesktopServices::openUrl(QUrl::fromEncoded("mailto:" + encoded(address.trimmed()) +
                                                "?subject=" + encoded(subject) + "&body=%20"));
}
