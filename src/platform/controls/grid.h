#pragma once

#include <QTableWidget>

#include <functional>

// Rows and columns under a heading row. A row may carry the key of what it shows; a click or Enter picks it.
// With the selection mode NoSelection the grid is a mere view: nothing is marked, and the keys scroll it.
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

    void setHeadings(const QList<Heading> &headings); // the widest column takes the free room too
    void addRow(const QStringList &texts, qint64 key = 0);
    // One letter may find thirty thousand rows, of which nobody looks at more than a few screens. So a search
    // gives only their keys, and is asked for the texts of a row when it comes in sight: none if the row is
    // gone.
    void setRows(const QList<qint64> &keys, std::function<QStringList(qint64)> textsOf);
    void clearRows();

    // Shows the grid over a part of the window until hide(), with the cursor on its first row, which Enter
    // picks.
    void layOver(QWidget *area);
    // How the grid is put away without a pick: by Esc, and by a button that would write what the grid hides.
    void onGiveUp(std::function<void()> giveUp, Qt::ShortcutContext escape = Qt::WidgetShortcut);

    QString text(int row, int column) const;
    void setText(int row, int column, const QString &text);
    qint64 key(int row) const;

signals:
    void picked(int row, int column);

protected:
    void focusInEvent(QFocusEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;

private:
    bool isView() const { return selectionMode() == NoSelection; }
    void fillRow(int row, const QStringList &texts, qint64 key);
    void fillRowsInSight();

    std::function<void()> m_giveUp;
    QList<Heading> m_headings;
    QList<qint64> m_keys; // the keys given to setRows()
    std::function<QStringList(qint64)> m_textsOf;
};
