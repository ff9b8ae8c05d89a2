/*
 * Asks for a month, tells how many orders were closed in it and, once the user agrees, moves them
 * into the archive. The window only handles the dialogue; counting and moving are left to
 * countClosedOrders and archiveMonth.
 */
#include "archive/archiving.h"

#include "archive/archive.h"
#include "platform/windows/application.h"
#include "platform/windows/brumela.h"

Form62::Form62(BRUMELA &brumela, const Handover &given) : Window(brumela, given)
{
    setupUi(this);
    ready();
    onClick(Command3D1, [this] { archive(); });
    onClick(Command3D5, [this] { close(); });
    connect(MaskEdBox1, &QLineEdit::returnPressed, Command3D1, &QAbstractButton::click);
    MaskEdBox1->setFocus();
}

void Form62::archive()
{
    const QString title = "ATENÇÃO";
    if (!brumela.allowsChanges() || !checkBoxes())
        return;
    // Each way out below leaves the cursor in the month box, ready for a correction or the next
    // month.
    MaskEdBox1->setFocus();
    const std::optional<QDate> month = MaskEdBox1->date();
    if (!month)
        return message("DIGITE O MÊS E O ANO A ARQUIVAR!", title);
    const QString name = MaskEdBox1->text();
    // Counted before the question, so that the user sees the extent of a step that cannot be
    // undone.
    const int closed = countClosedOrders(*brumela.BDGERAL, *month);
    if (closed == 0)
        return message("NÃO HÁ OS FECHADAS EM " + name + " PARA ARQUIVAR!", title);
    if (!confirm(QString("OS FECHADAS EM %1: %2\nDESEJA ARQUIVAR ESTE MÊS? ISTO NÃO PODE SER DESFEITO.")
                     .arg(name)
                     .arg(closed),
                 title))
        return;
    showBusyCursor();
    try {
        // Reports what was really moved, which can differ from the earlier count if orders changed
        // while the question was open.
        const int archived = archiveMonth(*brumela.BDGERAL, *month);
        message(QString("OS ARQUIVADAS DE %1: %2").arg(name).arg(archived), title);
    } catch (const Error &error) {
        // The move is a single transaction, so after an error it holds that no order was archived.
        warn("NENHUMA OS FOI ARQUIVADA!\nERRO DETECTADO " + QString::number(errorNumber(error)) + '\n' +
                 error.text(),
             title);
    }
}
