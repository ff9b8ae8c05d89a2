#include "application.h"
#include "brumela.h"
#include "mainwindow.h"
#include "message.h"
#include "startup.h"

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
    dress(program);
    BRUMELA brumela(Program::applicationDirPath());
    // Only a running program can be ended.
    QTimer::singleShot(0, &program, [&] { startUp(brumela, [&brumela] { (new Form2(brumela))->show(); }); });
    return Program::exec();
}
