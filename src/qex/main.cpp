/*
 * Starts the receipt program: it opens the database and shows one centred window, or warns and
 * ends with code 1.
 */
#include "platform/windows/application.h"
#include "platform/windows/brumela.h"
#include "qex/qexwindow.h"

#include <QApplication>
#include <QScreen>

int main(int argc, char **argv)
{
    chooseInputMethod();
    QApplication program(argc, argv);
    setUpApplication(program);
    BRUMELA brumela(QApplication::applicationDirPath(), {});
    try {
        brumela.BDGERAL = std::make_unique<Database>(brumela.folder + "/VELMO.MDB");
    } catch (const Error &error) {
        warn("NÃO FOI POSSÍVEL ABRIR O BANCO DE DADOS!\n" + error.text(), "ATENÇÃO!");
        return 1;
    }
    auto *window = new QexWindow(brumela);
    // On a free area of 1920 by 1080 a window of 400 by 300 goes to 959 - 199 = 760 and 539 - 149
    // = 390.
    window->move(window->screen()->availableGeometry().center() - window->rect().center());
    window->show();
    return QApplication::exec();
}
