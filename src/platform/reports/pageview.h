#pragma once

#include <QAbstractScrollArea>

class Report;

// The pages of a report below one another, as large as the user wants them.
class PageView : public QAbstractScrollArea
{
    Q_OBJECT

public:
    explicit PageView(const Report &report, QWidget *parent = nullptr);

    int currentPage() const;
    void goToPage(int page);

    void fitWidth();
    void zoomIn();
    void zoomOut();

signals:
    void moved();

protected:
    void paintEvent(QPaintEvent *event) override;
    void resizeEvent(QResizeEvent *event) override;
    void wheelEvent(QWheelEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;
    void scrollContentsBy(int dx, int dy) override;

private:
    QSizeF pageSize() const; // in pixels
    double pageTop(int page) const;
    double fittingScale() const;
    void zoomBy(double factor);
    void setScale(double scale, QPointF fixed);
    void updateScrollBars();

    const Report &m_report;
    double m_scale = 0; // pixels for a hundredth of a millimetre
    bool m_fits = true;
};
