#include "measure.h"

#include <QProcess>

// Qt's log tells when the login window is painted, so the program needs no code for this measurement.
static const Group login("login", [](Bench &bench) {
    QProcess program;
    QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
    environment.insert("QT_LOGGING_RULES", "qt.widgets.painting=true");
    program.setProcessEnvironment(environment);
    program.setProcessChannelMode(QProcess::MergedChannels);
    const auto start = [&] {
        program.start(bench.brumela.folder + "/TARVIK14M", QStringList());
        // A message about a failed start is painted too.
        for (QByteArray told; !told.contains("Form1\"") || !told.contains("Flushing");
             told += program.readAll())
            if (!program.waitForReadyRead(10000))
                throw std::runtime_error("The program did not show its login window");
    };
    bench.step("Start the program, to the login window", start);
    program.kill();
    program.waitForFinished();
});
