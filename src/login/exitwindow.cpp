#include "login/exitwindow.h"

#include "login/endprogram.h"

#include <QIcon>
#include <QTimer>

Form27::Form27()
{
    setupUi(this);
    Picture1->setPixmap(QIcon::fromTheme("document-save-all").pixmap(64));
    // Also when the user closes this window before: it is hidden then, not gone.
    QTimer::singleShot(4000, this, [] { endProgram(); });
}
