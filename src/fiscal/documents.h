#pragma once

#include "fiscal/ui_documents.h"
#include "platform/windows/window.h"

// Has the fiscal monitor print an NFe (MODO 5) or a CF-e (6), or cancel an NFe (14).
class Form38 : public Window, private Ui::Form38
{
public:
    Form38(BRUMELA &brumela, const Handover &given);

private:
    QString folder() const;
    void chooseFile();
    void send(const QString &commandName);
};
