/*
 * Shows a picture button and decides when it clicks: a mouse release first lets the window settle
 * the focus, while Enter clicks at once. Pointing at the button or tabbing to it emits
 * pointedAt().
 */
#include "button.h"

#include "window.h"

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
    setIconSize(QSize(24, 24));
    // The text must be set before the picture, or a button with a text is fixed to the small
    // square.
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
    m_pressed = event->reason() == Qt::MouseFocusReason;
    QPushButton::focusInEvent(event);
    if (event->reason() == Qt::TabFocusReason || event->reason() == Qt::BacktabFocusReason)
        emit pointedAt();
}

void Button::mouseReleaseEvent(QMouseEvent *event)
{
    m_pressed = false;
    auto *owner = qobject_cast<Window *>(window());
    // settleFocus() runs for an exit button too; only its refusal is ignored.
    const bool mayClick = !owner || owner->settleFocus() || m_role == "exit";
    if (mayClick)
        return QPushButton::mouseReleaseEvent(event);
    // The base handler was skipped, so the button would stay drawn as pressed.
    setDown(false);
}

void Button::keyPressEvent(QKeyEvent *event)
{
    // A picture button is pressed by Enter as well as by the space bar.
    if (event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter)
        return click();
    QPushButton::keyPressEvent(event);
}
