#pragma once

#include <QString>

class Settings;

// Commands for the fiscal monitor, the outside program that prints and cancels electronic documents. It polls
// a folder for text files. The settings say where that is and how it wants each command worded. What can't be
// done is a Refusal.

struct MonitorCommand {
    QString name; // its line in the settings: imprimir_nfe, imprimir_cfe or cancelar_nfe
    QString text;
    QString key; // the document's access key of 44 characters; empty when it has none
};

// The command `name` for the file `document`, worded as the settings say.
MonitorCommand monitorCommand(const Settings &settings, const QString &name, const QString &document);

// The workshop's own folder below the monitor's, which need not be there yet.
QString monitorFolder(const Settings &settings, const QString &cnpj);

// Keeps a copy in Arqs/Bkp_Enviar of that folder, and then lays the command into Arqs/Enviar.
void sendToMonitor(const MonitorCommand &command, const QString &folder);
