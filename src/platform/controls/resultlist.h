#pragma once

#include <QListView>

class Query;

// The answer of a search, laid over the window. Every entry carries the key of its row, so a pick shows that
// row and no namesake. The arrow keys and Enter pick as a click does; Esc puts the list away.
class ResultList : public QListView
{
    Q_OBJECT

public:
    explicit ResultList(QWidget *parent = nullptr);

    // Replaces the entries by the rows of a query of key and text, and lays the list over `area`. False, and
    // hidden, when nothing was found.
    bool showRows(Query &rows, QWidget *area);
    void putAway();
    // Says that the list hides no box. Otherwise nothing is written while the list is shown.
    void setBesideBoxes() { m_covers = false; }

    int count() const;
    QString text(int row) const;
    qint64 key(int row) const;

signals:
    void picked(qint64 key);
    void givenUp();

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    class Rows;
    void pick(const QModelIndex &index);
    void giveUp();
    Rows *m_rows;
    bool m_covers = true;
};
