#pragma once

#include "login/ui_login.h"
#include "platform/windows/window.h"

// The login: the user's name brings the permission flags, the password brings the level.
class Form1 : public Window, private Ui::Form1
{
public:
    // `passwords` are the stored hashes, from MAGICA to MENTOR.
    Form1(BRUMELA &brumela, const QStringList &passwords, std::function<void()> userIsIn);

protected:
    void closeEvent(QCloseEvent *event) override;

private:
    void logIn();
    bool LEUSUARIO();
    QString levelOf(const QString &password) const;
    void showSupport();

    const QStringList m_passwords;
    const std::function<void()> m_userIsIn;
    int m_wrongPasswords = 0;
    bool m_loggedIn = false; // closing then leads to the main window and does not end the program
};
