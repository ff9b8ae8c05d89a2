#include "login/startup.h"
#include "mainwindow/mainwindow.h"
#include "mainwindow/modules.h"
#include "platform/controls/message.h"
#include "platform/windows/application.h"
#include "platform/windows/brumela.h"

#include <QApplication>
#include <QTimer>

namespace
{

class Program : public QApplication
{
public:
    using QApplication::QApplication;

    // An error that nothing else caught is shown, and the program goes on.
    bool notify(QObject *receiver, QEvent *event) override
    {
        try {
            return QApplication::notify(receiver, event);
        } catch (const std::exception &error) {
            showError(error);
            return false;
        }
    }
};

} // namespace

int main(int argc, char **argv)
{
    chooseInputMethod();
    Program program(argc, argv);
    // Windows replace one another, so the last one to close must not end the program: endProgram() does.
    Program::setQuitOnLastWindowClosed(false);
    setUpApplication(program);
    BRUMELA brumela(Program::applicationDirPath(), allModules());
    // The start-up runs inside the event loop, because endProgram() has no effect before the loop runs.
    QTimer::singleShot(0, &program, [&] { startUp(brumela, [&brumela] { (new Form2(brumela))->show(); }); });
    return Program::exec();
}
