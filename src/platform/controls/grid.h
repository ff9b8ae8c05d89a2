#pragma once

#include <QTableWidget>

// Rows and columns under a heading row. A row may carry the key of what it shows; a click or Enter picks it.
// A search lays its grid over the window with showOver() (see overlay.h).
class Grid : public QTableWidget
{
    Q_OBJECT

public:
    struct Heading {
        QString text;
        int width; // in pixels
        Qt::Alignment alignment = Qt::AlignLeft;
    };

    explicit Grid(QWidget *parent = nullptr);

    void setHeadings(const QList<Heading> &headings);
    void addRow(const QStringList &texts, qint64 key = 0);
    void clearRows() { setRowCount(0); }

    QString text(int row, int column) const;
    void setText(int row, int column, const QString &text);
    qint64 key(int row) const;

signals:
    void picked(int row, int column);

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    QList<Heading> m_headings;
};
