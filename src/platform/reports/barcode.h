#pragma once

#include <QString>

class QPainter;
class QRectF;

// Code 128. The widths of bars and spaces in turn, in modules; empty for a text that holds more than plain
// ASCII.
QByteArray code128(const QString &text);
void drawBarCode(QPainter &painter, const QRectF &area, const QString &text);
