#include "exitwindow.h"

#include "endprogram.h"

#include <QIcon>
#include <QTimer>

Form27::Form27()
{
    setupUi(this);
    Picture1->setPixmap(QIcon::fromTheme("document-save-all").pixmap(64));
    // Also when the user closes this window before.
    QTimer::singleShot(4000, [] { endProgram(); });
}
