#pragma once

#include <QString>

class QWidget;
class Report;

// Lets the user choose and set up the printer for everything that is printed from now on.
void choosePrinter(QWidget *parent);

// Asks for printer, pages and copies, and prints. The printer chosen last is proposed.
void printOnPaper(const Report &report, const QString &title, QWidget *parent);

// Writes a PDF file, whole or not at all.
void savePdf(const Report &report, const QString &title, const QString &file);
