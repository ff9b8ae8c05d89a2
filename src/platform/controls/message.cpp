#include "platform/controls/message.h"

#include "platform/controls/keyboard.h"
#include "platform/database/error.h"

#include <QApplication>
#include <QElapsedTimer>
#include <QGridLayout>
#include <QKeyEvent>
#include <QMessageBox>
#include <QPushButton>

#include <utility>

namespace
{

const QString programName = "TARVIK14M";

// A user who types on with his eyes on a paper must not answer what he has not seen. A message takes no
// letters and blanks until the typing pauses. Enter is ignored on the heels of a letter or a digit: it
// ends a code, as a bar-code reader sends one; and once after a dropped move to a question's other button,
// since it was meant for that one. Esc always works.
class UntilTypingPauses : public QObject
{
public:
    explicit UntilTypingPauses(const QMessageBox &box) : m_isQuestion(box.buttons().size() > 1)
    {
        for (QAbstractButton *button : box.buttons())
            button->installEventFilter(this);
        m_sinceKey.start();
    }

protected:
    bool eventFilter(QObject *, QEvent *event) override
    {
        if (event->type() != QEvent::KeyPress)
            return false;
        const int key = static_cast<QKeyEvent *>(event)->key();
        constexpr int pause = 500; // milliseconds
        if (key == Qt::Key_Escape)
            return false;
        if (key == Qt::Key_Return || key == Qt::Key_Enter)
            return std::exchange(m_droppedMove, false) || typedWithin(pause);
        const bool dropped = (key == Qt::Key_Space ? m_sinceKey.elapsed() : m_sinceKey.restart()) < pause;
        if (key == Qt::Key_Tab || key == Qt::Key_Backtab || (key >= Qt::Key_Left && key <= Qt::Key_Down))
            m_droppedMove = dropped && m_isQuestion;
        return dropped;
    }

private:
    const bool m_isQuestion;
    bool m_droppedMove = false;
    // Restarts when the message opens and with each key but the blank, which an impatient user may hit again
    // and again.
    QElapsedTimer m_sinceKey;
};

// The title shares its bar with the frame's buttons, and is often bold.
void makeRoomForTitle(QMessageBox &box)
{
    constexpr int frameButtons = 130;
    QFont font = box.font();
    font.setBold(true);
    auto *grid = static_cast<QGridLayout *>(box.layout());
    grid->addItem(new QSpacerItem(QFontMetrics(font).horizontalAdvance(box.windowTitle()) + frameButtons, 0,
                                  QSizePolicy::Minimum),
                  grid->rowCount(), 0, 1, grid->columnCount());
}

enum class Kind { Note, Warning, Question, Confirmation };

bool show(const QString &text, const QString &title, Kind kind)
{
    const bool question = kind == Kind::Question || kind == Kind::Confirmation;
    if (messages().answer)
        return messages().answer(text, title, question);
    QMessageBox box(windowAtWork()); // without a parent it could hide behind its window
    box.setWindowTitle(title.isEmpty() ? programName : title);
    box.setTextFormat(Qt::PlainText);
    box.setText(text);
    box.setIcon(kind == Kind::Warning ? QMessageBox::Warning : QMessageBox::NoIcon);
    makeRoomForTitle(box);
    if (!question) {
        box.addButton("OK", QMessageBox::AcceptRole);
        const UntilTypingPauses guard(box);
        box.exec();
        return true;
    }
    QAbstractButton *yes = box.addButton("&Sim", QMessageBox::YesRole);
    QPushButton *no = box.addButton("&Não", QMessageBox::NoRole);
    box.setEscapeButton(no);
    if (kind == Kind::Confirmation)
        box.setDefaultButton(no);
    const UntilTypingPauses guard(box);
    box.exec();
    return box.clickedButton() == yes;
}

} // namespace

Messages &messages()
{
    static Messages instance;
    return instance;
}

void message(const QString &text, const QString &title)
{
    show(text, title, Kind::Note);
}

void warn(const QString &text, const QString &title)
{
    show(text, title, Kind::Warning);
}

bool ask(const QString &text, const QString &title)
{
    return show(text, title, Kind::Question);
}

bool confirm(const QString &text, const QString &title)
{
    return show(text, title, Kind::Confirmation);
}

void showError(const std::exception &error)
{
    const QString reason = QString::fromUtf8(error.what());
    if (const auto *refusal = dynamic_cast<const Refusal *>(&error))
        return message(reason, refusal->title);
    message("ERRO DETECTADO " + QString::number(errorNumber(error)) +
            (reason.isEmpty() ? QString() : "\n" + reason));
}

void showRefusedWrite(const std::exception &error)
{
    const int number = errorNumber(error);
    if (dynamic_cast<const Refusal *>(&error))
        return showError(error);
    if (number == int(ErrorNumber::RowGone))
        return message("ESTE REGISTRO FOI EXCLUÍDO POR OUTRA ESTAÇÃO!", "ATENÇÃO!");
    const QString reason = number == int(ErrorNumber::DuplicateKey)
                               ? QString("CODIGO JÁ EXISTENTE, TENTE NOVAMENTE!: ")
                               : QString("REGISTRO BLOQUEADO, TENTE NOVAMENTE!: ");
    message(withCause(reason + QString::number(number), error));
}

QString withCause(const QString &text, const std::exception &error)
{
    switch (ErrorNumber(errorNumber(error))) {
    case ErrorNumber::TooLarge:
    case ErrorNumber::WrongValue:
    case ErrorNumber::DuplicateKey:
    case ErrorNumber::Locked:
        return text;
    case ErrorNumber::DiskFull:
        return text + "\nO DISCO ESTÁ CHEIO.";
    case ErrorNumber::ReadOnly:
        return text + "\nO BANCO DE DADOS, OU A PASTA DELE, ESTÁ SOMENTE PARA LEITURA.";
    case ErrorNumber::FileMissing:
    case ErrorNumber::CannotOpen:
    case ErrorNumber::ReadFailed:
    case ErrorNumber::WriteFailed:
        return text + "\nO DISCO OU A REDE FALHOU, OU NÃO ACEITA GRAVAÇÕES.";
    case ErrorNumber::Damaged:
        return text +
               "\nO BANCO DE DADOS ESTÁ DANIFICADO. FECHE TODAS AS ESTAÇÕES E EXECUTE \"bancos reparar\".";
    case ErrorNumber::OutOfMemory:
        return text + "\nFALTA MEMÓRIA NO COMPUTADOR.";
    case ErrorNumber::NoCurrentRow:
    case ErrorNumber::RowGone:
        return text + "\nO REGISTRO NÃO EXISTE MAIS.";
    default:
        return text + "\nHOUVE UMA FALHA NO PROGRAMA OU NO BANCO DE DADOS. AVISE O SUPORTE.";
    }
}

void guarded(const std::function<void()> &action)
{
    try {
        action();
    } catch (const std::exception &error) {
        showError(error);
    }
}
