/*
 * Takes the workshop's details and stores them in the one row of REGISTRO. Closing the window ends
 * the program unless the details were saved; after a save, the callback given to the constructor
 * takes over.
 */
#include "login/firstrun.h"

#include "common/rules/cities.h"
#include "login/endprogram.h"
#include "platform/database/recordset.h"
#include "platform/windows/brumela.h"

Form92::Form92(BRUMELA &brumela, std::function<void()> registered)
    : Window(brumela), m_registered(std::move(registered))
{
    setupUi(this);
    ready();
    Combo3->setEntries(states());
    onLeave(Text2, [this] { Text2->setText(Text2->text().toLower()); });
    onClick(Command3D1, [this] { save(); });
    Text16->setFocus();
}

void Form92::save()
{
    // A second click after a save must not call m_registered again.
    if (m_saved || !isFilled(Text16, "É NECESSÁRIO QUE SE DIGITE O NOME DA EMPRESA/FILIAL!", "ATENÇÃO") ||
        !isFilled(Text7, "É NECESSÁRIO QUE SE DIGITE O CEP DA EMPRESA/FILIAL!", "ATENÇÃO"))
        return;
    try {
        Recordset workshop(*brumela.BDGERAL, "REGISTRO");
        if (workshop.moveFirst())
            workshop.edit(); // another desk has registered the workshop meanwhile, and there is one row only
        else
            workshop.addNew();
        workshop.set("FILIAL", 1);
        writeFields(this, workshop);
        workshop.update();
    } catch (const Error &error) {
        return showRefusedWrite(error);
    }
    // Set before close(): closeEvent reads it and would end the program otherwise.
    m_saved = true;
    close();
    m_registered();
}

void Form92::closeEvent(QCloseEvent *event)
{
    Window::closeEvent(event);
    if (!m_saved)
        endProgram();
}
