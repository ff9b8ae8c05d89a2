#pragma once

#include <QFile>

#include <gtest/gtest.h>

inline void write(const QString &file, const QByteArray &content)
{
    QFile target(file);
    ASSERT_TRUE(target.open(QIODevice::WriteOnly));
    target.write(content);
}

// Nothing for a file that can't be opened.
inline QByteArray read(const QString &file)
{
    QFile source(file);
    return source.open(QIODevice::ReadOnly) ? source.readAll() : QByteArray();
}
