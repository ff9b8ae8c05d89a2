#pragma once

#include "login/ui_firstrun.h"
#include "platform/windows/window.h"

// Registers the workshop on the very first start.
class Form92 : public Window, private Ui::Form92
{
public:
    Form92(BRUMELA &brumela, std::function<void()> registered);

protected:
    void closeEvent(QCloseEvent *event) override;

private:
    void save();

    const std::function<void()> m_registered;
    bool m_saved = false; // closing then leads to the login window and does not end the program
};
