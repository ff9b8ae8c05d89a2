#pragma once

#include "fiscal/ui_documents.h"
#include "platform/windows/window.h"

// Has the fiscal monitor print an NFe or a CF-e, or cancel an NFe, as its mode says.
class Form38 : public Window, private Ui::Form38
{
public:
    Form38(BRUMELA &brumela, const Handover &given);

private:
    QString folder() const;
    void chooseFile();
    void send(const QString &commandName);
};
