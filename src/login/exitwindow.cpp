#include "login/exitwindow.h"

#include "login/endprogram.h"

#include <QIcon>
#include <QTimer>

Form27::Form27()
{
    setupUi(this);
    Picture1->setPixmap(QIcon::fromTheme("document-save-all").pixmap(64));
    // The timer runs on when the user closes this window early: closing only hides it.
    QTimer::singleShot(4000, this, [] { endProgram(); });
}
