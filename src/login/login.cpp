#include "login/login.h"

#include "login/endprogram.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"
#include "platform/system/mail.h"
#include "platform/system/password.h"
#include "platform/windows/brumela.h"

#include <QDesktopServices>
#include <QUrl>

namespace
{

constexpr int mostWrongPasswords = 10;

const QStringList levels = {"MAGICA", "MANTRA", "LORD", "ROOKIE", "MENTOR"};

} // namespace

Form1::Form1(BRUMELA &brumela, const QStringList &passwords, std::function<void()> userIsIn)
    : Window(brumela), m_passwords(passwords), m_userIsIn(std::move(userIsIn))
{
    setupUi(this);
    ready();
    Image1->setPixmap(QIcon::fromTheme("car").pixmap(64));
    // A missing support address is told, but keeps nobody from logging in.
    guarded([this] { showSupport(); });

    onClick(Command3D2, [this] { logIn(); });
    onClick(Command3D1, [this] { close(); });
    onLeave(Text1, [this] {
        if (!isBlank(Text1->text()))
            Text1->setText(Text1->text().toUpper());
    });
    connect(Text1, &QLineEdit::textChanged, Label5, &QWidget::hide);

    // Enter goes to the box that is still empty, and logs in when there is none.
    const auto onEnterKey = [this](TextBox *box, TextBox *other) {
        connect(box, &QLineEdit::returnPressed, this, [this, other] {
            if (other->text().isEmpty())
                return other->setFocus();
            Command3D2->setFocus();
            Command3D2->click();
        });
    };
    onEnterKey(Text1, Text2);
    onEnterKey(Text2, Text1);
    Text1->setFocus();
}

void Form1::showSupport()
{
    const QString page = brumela.settings.value("suporte/pagina");
    const QString address = brumela.settings.value("suporte/email");
    Label2->setText(page);
    Picture2->setText(address);
    Picture2->setPicture("mail-message-new");
    onClick(Label2, [page] { QDesktopServices::openUrl(QUrl::fromUserInput(page)); });
    onClick(Picture2, [address] { writeMail(address, "Mecânico TARVIK - Suporte"); });
}

void Form1::logIn()
{
    if (m_loggedIn || isBlank(Text1->text()) || !LEUSUARIO())
        return;
    const QString level = levelOf(Text1->text());
    if (!level.isEmpty()) {
        brumela.NIVELACESSO = level;
        m_userIsIn();
        m_loggedIn = true;
        close();
        return;
    }
    Text1->setFocus();
    Text1->selectAll();
    Label5->show();
    if (++m_wrongPasswords == mostWrongPasswords) {
        Label5->hide();
        endProgram();
    }
}

// Loads the flags of the user whose name was typed; false after the message when there is no such user.
bool Form1::LEUSUARIO()
{
    brumela.IDUSUARIO = 0;
    brumela.PERMISSOES.clear();
    Recordset users(*brumela.BDGERAL, "USUARIOS");
    const QString name = Text2->text(); // masked, so nobody sees a blank behind it
    if (!users.findFirst(equals("NOME", name)) && !users.findFirst(equals("NOME", name.trimmed()))) {
        message("Desculpe, mas sua identificação não está correta ou foi alterada.", "Liberação de Acesso");
        Text2->setFocus();
        Text2->selectAll(); // the name is masked, so it is typed anew and not corrected
        return false;
    }
    QHash<QString, QString> flags;
    for (const Column &column : users.table().columns)
        if (column.kind == ColumnKind::Text && column.name != "NOME")
            flags[column.name] = users.text(column.name);
    brumela.IDUSUARIO = users.value("IDENT").toInt();
    brumela.PERMISSOES = flags;
    return true;
}

// The highest level is tried first, so it wins when levels have the same password.
QString Form1::levelOf(const QString &password) const
{
    QString level;
    QApplication::setOverrideCursor(Qt::WaitCursor);
    for (qsizetype i = levels.size() - 1; i >= 0 && level.isEmpty(); --i)
        if (isPassword(m_passwords[i], password))
            level = levels[i];
    QApplication::restoreOverrideCursor();
    return level;
}

void Form1::closeEvent(QCloseEvent *event)
{
    Window::closeEvent(event);
    if (!m_loggedIn)
        endProgram();
}
