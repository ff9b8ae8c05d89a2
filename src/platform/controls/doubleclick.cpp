/*
 * Swallows the second press of a double click and the release after it, through an event filter on
 * the whole application that removes itself afterwards.
 */
#include "platform/controls/doubleclick.h"

#include <QApplication>
#include <QWidget>

namespace
{

class RestOfDoubleClick : public QObject
{
public:
    explicit RestOfDoubleClick(QObject *parent) : QObject(parent) { qApp->installEventFilter(this); }

protected:
    bool eventFilter(QObject *object, QEvent *event) override
    {
        if (event->type() == QEvent::MouseButtonDblClick) {
            m_dropped = true;
            return true;
        }
        const bool endsIt = m_dropped && event->type() == QEvent::MouseButtonRelease;
        // A plain press means that no double click followed, so the filter goes and lets it
        // through.
        if (!object->isWidgetType() || !(endsIt || event->type() == QEvent::MouseButtonPress))
            return false;
        qApp->removeEventFilter(this);
        deleteLater();
        return endsIt;
    }

private:
    bool m_dropped = false;
};

} // namespace

void dropRestOfDoubleClick(QWidget *list)
{
    // The outermost ancestor owns the filter, which so outlives a closing inner window.
    QWidget *firstOpener = list;
    while (firstOpener->parentWidget())
        firstOpener = firstOpener->parentWidget();
    new RestOfDoubleClick(firstOpener);
}
