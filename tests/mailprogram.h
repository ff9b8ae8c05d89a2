#pragma once

#include <QDesktopServices>
#include <QObject>
#include <QUrl>

// Stands for the desk's mail program, and keeps the address that it was asked to open.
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
