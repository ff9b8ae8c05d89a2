#pragma once

#include <QWidget>

#include <memory>

class PageView;
class QHBoxLayout;
class QLabel;
class Report;

// Shows a printout and puts it on paper or into a PDF file. It lives by itself, whatever becomes of the
// window that printed, and deletes itself when it is closed.
class PreviewWindow : public QWidget
{
    Q_OBJECT

public:
    PreviewWindow(std::unique_ptr<const Report> report, const QString &title);
    ~PreviewWindow() override;

    const Report &report() const { return *m_report; }
    void showAt(const QPoint &corner);

protected:
    void closeEvent(QCloseEvent *event) override;

private:
    void addButtons(QHBoxLayout *bar);
    void print();
    void save();
    void showPageNumber();

    std::unique_ptr<const Report> m_report;
    PageView *m_view;
    QLabel *m_page;
    bool m_inDialog = false;
};
