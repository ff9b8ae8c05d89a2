#pragma once

#include <QDesktopServices>
#include <QObject>
#include <QUrl>

// What a double click on the e-mail address hands to the desktop.
class MailProgram : public QObject
{
    Q_OBJECT

public:
    MailProgram() { QDesktopServices::setUrlHandler("mailto", this, "write"); }
    ~MailProgram() override { QDesktopServices::unsetUrlHandler("mailto"); }
    QByteArray asked;

public slots:
    void write(const QUrl &url) { asked = url.toEncoded(); }
};
