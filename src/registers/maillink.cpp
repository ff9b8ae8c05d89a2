/*
 * Ties three reactions to one box: the small letters hang on the window's onChange(), the
 * underline and the letter on the box's own signals.
 */
#include "registers/maillink.h"

#include "platform/controls/textbox.h"
#include "platform/database/values.h"
#include "platform/system/mail.h"
#include "platform/windows/window.h"

void linkToMail(Window &window, TextBox *address, const TextBox *name)
{
    window.onChange(address, [address] { address->setText(address->text().toLower()); });
    // textChanged also comes for text set by the program, so the underline is right when another
    // record is shown.
    QObject::connect(address, &QLineEdit::textChanged, address, [address](const QString &text) {
        QFont font = address->font();
        font.setUnderline(!isBlank(text));
        address->setFont(font);
    });
    // The name is read at the double click, so the greeting is current; `name` must live as long
    // as `address`.
    QObject::connect(address, &TextBox::doubleClicked, address, [address, name] {
        if (!isBlank(address->text()))
            writeMail(address->text(), "Olá, " + name->text());
    });
}
