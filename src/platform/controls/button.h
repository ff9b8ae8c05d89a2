#pragma once

#include <QPushButton>

// A button, with a text or only a picture. A picture button shows its caption beside it while the mouse is
// over it (see Window). `picture` is a standard icon name; `role` tells its window what the button does.
class Button : public QPushButton
{
    Q_OBJECT
    Q_PROPERTY(QString picture READ picture WRITE setPicture)
    Q_PROPERTY(QString caption READ caption WRITE setCaption)
    Q_PROPERTY(QString role MEMBER m_role)

public:
    explicit Button(QWidget *parent = nullptr);

    QString picture() const { return m_picture; }
    void setPicture(const QString &iconName);
    QString caption() const { return m_caption; }
    void setCaption(const QString &caption);
    QString role() const { return m_role; }

signals:
    void pointedAt(); // the mouse came over the button, or the keyboard reached it

protected:
    void enterEvent(QEnterEvent *event) override;
    void focusInEvent(QFocusEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;

private:
    QString m_picture;
    QString m_caption;
    QString m_role;
};
