/*
 * Offers the help titles with none chosen at first, and shows the text of the title in Combo1 when
 * Command3D2 is clicked.
 */
#include "mainwindow/help.h"

#include "mainwindow/helptopics.h"
#include "platform/windows/brumela.h"

Form20::Form20(BRUMELA &brumela, const Handover &given) : Window(brumela, given)
{
    setupUi(this);
    ready();
    Combo1->setEntries(helpTopics());
    Combo1->setText({});
    Label8->setText("Visite nosso site na Internet: " + brumela.settings.value("suporte/produto"));

    onClick(Command3D2, [this] { Text1->setText(helpText(Combo1->text())); });
    onClick(Command3D1, [this] { close(); });
}
