#include "platform/controls/boxes.h"

#include "platform/controls/keyboard.h"

#include <QFocusEvent>
#include <QLineEdit>

#include <utility>

namespace
{

class EntrySelector : public QObject
{
public:
    EntrySelector(QLineEdit *box, QWidget *focused) : QObject(box), m_box(*box), m_focused(*focused)
    {
        box->installEventFilter(this);
        if (focused != box)
            focused->installEventFilter(this);
    }

protected:
    bool eventFilter(QObject *, QEvent *event) override
    {
        if (event->type() == QEvent::FocusIn) {
            const Qt::FocusReason reason = static_cast<QFocusEvent *>(event)->reason();
            // A click on a list's arrow is released over the list.
            const bool hasSeenList = reason == Qt::PopupFocusReason && m_byMouse && &m_focused != &m_box;
            m_byMouse = reason == Qt::MouseFocusReason;
            // When a message has sent the cursor here, the focus comes with the window's activation, and the
            // text is selected. A user who was only interrupted in the box must find it as he left it.
            if (reason == Qt::TabFocusReason || reason == Qt::BacktabFocusReason ||
                reason == Qt::OtherFocusReason || hasSeenList ||
                (reason == Qt::ActiveWindowFocusReason && !m_interrupted))
                selectLater();
        } else if (event->type() == QEvent::FocusOut) {
            m_interrupted = isInterruption(*static_cast<QFocusEvent *>(event));
        } else if (event->type() == QEvent::MouseButtonRelease && std::exchange(m_byMouse, false)) {
            if (!m_box.hasSelectedText()) // a selection made by dragging stays
                selectLater();
        }
        return false;
    }

private:
    // The box itself places the cursor while it handles the event.
    void selectLater()
    {
        afterEvent(this, [this] {
            // The focus may have moved on already.
            if (m_box.window()->focusWidget() == &m_focused || m_focused.hasFocus())
                m_box.selectAll();
        });
    }

    QLineEdit &m_box;
    QWidget &m_focused;
    bool m_byMouse = false;
    bool m_interrupted = false;
};

} // namespace

void selectOnEntry(QLineEdit *box, QWidget *focused)
{
    new EntrySelector(box, focused ? focused : box);
}

bool isInterruption(const QFocusEvent &focusOut)
{
    return focusOut.reason() == Qt::ActiveWindowFocusReason || focusOut.reason() == Qt::PopupFocusReason;
}

void giveBoxColours(QWidget *box)
{
    QPalette palette = box->palette();
    palette.setColor(QPalette::Base, QColor(255, 255, 224));
    palette.setColor(QPalette::Text, QColor(0, 0, 160));
    palette.setColor(QPalette::Disabled, QPalette::Base, QColor(244, 244, 236));
    palette.setColor(QPalette::Disabled, QPalette::Text, QColor(70, 70, 130));
    box->setPalette(palette);
}
