#pragma once

#include <QPixmap>
#include <QWidget>

// A drawing that stays sharp at every size. It fills its place, cut at the sides and the top where the shapes
// differ; `whole` shows the whole drawing instead.
class Picture : public QWidget
{
    Q_OBJECT
    Q_PROPERTY(QString source MEMBER m_source)
    Q_PROPERTY(bool whole MEMBER m_whole)

public:
    using QWidget::QWidget;

protected:
    void paintEvent(QPaintEvent *event) override;

private:
    QString m_source;
    bool m_whole = false;
    QPixmap m_drawn; // in the size of the widget
};
