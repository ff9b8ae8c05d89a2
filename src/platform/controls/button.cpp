#include "platform/controls/button.h"

#include <QFocusEvent>
#include <QKeyEvent>

Button::Button(QWidget *parent) : QPushButton(parent)
{
    setAutoDefault(false);
}

void Button::setPicture(const QString &iconName)
{
    m_picture = iconName;
    setIcon(QIcon::fromTheme(iconName));
    if (maximumWidth() < QWIDGETSIZE_MAX)
        return; // a small button beside a box brings its own size
    setIconSize(QSize(24, 24));
    if (text().isEmpty())
        setFixedSize(41, 41);
}

void Button::setCaption(const QString &caption)
{
    m_caption = caption;
    setAccessibleName(caption);
}

void Button::enterEvent(QEnterEvent *event)
{
    QPushButton::enterEvent(event);
    emit pointedAt();
}

void Button::focusInEvent(QFocusEvent *event)
{
    QPushButton::focusInEvent(event);
    if (event->reason() == Qt::TabFocusReason || event->reason() == Qt::BacktabFocusReason)
        emit pointedAt();
}

void Button::keyPressEvent(QKeyEvent *event)
{
    // A picture button is pressed by Enter as well as by the space bar.
    if (event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter)
        return click();
    QPushButton::keyPressEvent(event);
}
