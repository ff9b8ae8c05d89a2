#include "application.h"
#include "brumela.h"
#include "mainwindow.h"

#include <QApplication>

int main(int argc, char **argv)
{
    QApplication application(argc, argv);
    dress(application);
    BRUMELA brumela(QApplication::applicationDirPath());
    Form2 window(brumela);
    window.show();
    return QApplication::exec();
}
