/*
 * Runs all tests, or, when called with --station and two more arguments, acts as a station and
 * returns before any test is set up.
 */
#include "platform/windows/application.h"
#include "station.h"

#include <QApplication>

#include <gtest/gtest.h>

int main(int argc, char **argv)
{
    if (argc == 4 && qstrcmp(argv[1], "--station") == 0)
        return runStation({argv[2], argv[3]});
    // Has to come before QApplication, which chooses its platform when constructed.
    if (qEnvironmentVariableIsEmpty("QT_QPA_PLATFORM"))
        qputenv("QT_QPA_PLATFORM", "offscreen");
    testing::InitGoogleTest(&argc, argv);
    QApplication application(argc, argv);
    QApplication::setQuitOnLastWindowClosed(false);
    setUpApplication(application);
    return RUN_ALL_TESTS();
}
