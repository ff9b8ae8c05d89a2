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
    Program program(argc, argv);
    // Windows replace one another; each that may end the program says so itself.
    Program::setQuitOnLastWindowClosed(false);
    setUpApplication(program);
    BRUMELA brumela(Program::applicationDirPath(), allModules());
    // Only a running program can be ended.
    QTimer::singleShot(0, &program, [&] { startUp(brumela, [&brumela] { (new Form2(brumela))->show(); }); });
    return Program::exec();
}
