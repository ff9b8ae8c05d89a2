/*
 * Builds a page of numbered lines in code, fills it from the stored row and stores it again
 * together with the job's totals. Each box of a line carries the name of its column, which ties
 * the table on the screen to the row. Command3D1 runs advance(), which checks the boxes, has
 * GRAVAFICHA write in one transaction and then closes the window. After that, m_finished keeps
 * closeEvent from asking its question.
 */
#include "inspections/sheet.h"

#include "common/modes.h"
#include "inspections/pages.h"
#include "platform/controls/choices.h"
#include "platform/controls/moneybox.h"
#include "platform/windows/brumela.h"

#include <QCloseEvent>

namespace
{

// The numbers in the names of each line's boxes, which follow no rule.
constexpr struct {
    // Text and MaskEdBox boxes are numbered apart, so one number may stand twice in an entry.
    int code, description, insurerAmount, supplierAmount, supplier, hours;
} boxNumbers[linesOfPage] = {
    {10, 3, 16, 23, 5, 7},    {6, 4, 2, 1, 1, 2},       {12, 11, 4, 3, 8, 9},     {16, 15, 6, 5, 13, 14},
    {20, 19, 8, 7, 17, 18},   {24, 23, 10, 9, 21, 22},  {28, 27, 12, 11, 25, 26}, {32, 31, 14, 13, 29, 30},
    {36, 35, 17, 15, 33, 34}, {40, 39, 19, 18, 37, 38}, {44, 43, 21, 20, 41, 42}, {48, 47, 24, 22, 45, 46},
    {52, 51, 26, 25, 49, 50}, {56, 55, 28, 27, 53, 54}, {60, 59, 30, 29, 57, 58}, {64, 63, 32, 31, 61, 62}};

template <class Control> Control *namedControl(const QString &kind, int number)
{
    auto *control = new Control;
    control->setObjectName(kind + QString::number(number));
    // The heading gives the column its width.
    control->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Fixed);
    return control;
}

TextBox *textBox(int number, int length, const QString &keys = {})
{
    auto *box = namedControl<TextBox>("Text", number);
    box->setMaxLength(length);
    box->setProperty("keys", keys);
    return box;
}

MoneyBox *moneyBox(int number)
{
    auto *box = namedControl<MoneyBox>("MaskEdBox", number);
    box->setProperty("keys", QString("Amount"));
    return box;
}

ComboBox *sectorBox(int number)
{
    auto *box = namedControl<ComboBox>("Combo", number);
    box->setEditable(true);
    box->setEntries({"Funilaria", "Mecânica", "Pintura", "Tapeçaria", "Acabamento", "Elétrica", "Terceiros"});
    return box;
}

} // namespace

Sheet::Sheet(BRUMELA &brumela, const Handover &given, int page)
    : Window(brumela, given), m_page(*brumela.BDGERAL, tableOfPage(page))
{
    setupUi(this);
    setWindowTitle(QString("Descrição de Peças e Serviços (%1)").arg(page));
    JobNumber->setText("Vistoria: " + given.SERIEVIST);
    for (int line = 1; line <= linesOfPage; ++line)
        addLine(line);
    ready();
    onClick(Command3D1, [this] { advance(); });
    MOSTRAFICHA();
}

void Sheet::addLine(int line)
{
    const auto &numbers = boxNumbers[line - 1];
    const std::pair<QString, QWidget *> cells[] = {{"CODIGO", textBox(numbers.code, 15)},
                                                   {"DESC", textBox(numbers.description, 15)},
                                                   {"VLCIA", moneyBox(numbers.insurerAmount)},
                                                   {"VLFOR", moneyBox(numbers.supplierAmount)},
                                                   {"FORN", textBox(numbers.supplier, 15)},
                                                   {"HORAS", textBox(numbers.hours, 3, "Amount")},
                                                   {"SETOR", sectorBox(line)},
                                                   {"PAGO", namedControl<CheckBox>("Check3D", line)}};
    for (int place = 0; const auto &[column, control] : cells) {
        control->setProperty("column", column + QString::number(line));
        control->setProperty("rule", QString("null"));
        Table->addWidget(control, line, place++);
    }
}

SharedRow Sheet::sharedRow()
{
    return {this, {.lines = numbered("CODIGO# DESC# VLCIA# VLFOR# FORN# HORAS# SETOR# PAGO#", linesOfPage)}};
}

bool Sheet::findPage()
{
    return m_page.findFirst(equals("NUMSERIE", given.SERIEVIST));
}

void Sheet::MOSTRAFICHA()
{
    if (findPage())
        showFields(this, m_page);
    else
        clearFields(this);
}

bool Sheet::GRAVAFICHA()
{
    Transaction transaction(*brumela.BDGERAL);
    Recordset job(*brumela.BDGERAL, "VISTORIAS");
    if (!job.findFirst(equals("NUMSERIE", given.SERIEVIST)))
        return false;
    // A job that was closed just before its sheet opened must still take its pages, so this mode
    // alone passes by the check.
    if (given.MODO != Mode::sheetOfJobJustClosed)
        refuseWhenClosed(job);
    if (findPage()) {
        // Must come before the boxes are written over the row, which another desk may have changed
        // since it was shown.
        sharedRow().check(m_page);
        m_page.edit();
    } else {
        m_page.addNew();
    }
    m_page.set("NUMSERIE", given.SERIEVIST);
    writeFields(this, m_page);
    m_page.update();
    // Only now, since it reads both pages back from the database; the commit then covers page and
    // totals alike.
    storeTotals(job);
    transaction.commit();
    return true;
}

void Sheet::advance()
try {
    if (!checkBoxes())
        return;
    if (GRAVAFICHA())
        handBack(given);
    else
        message("VISTORIA NÃO ENCONTRADA", "ATENÇÃO!");
    // Set before close(), as closeEvent would otherwise ask about boxes that still count as
    // changed.
    m_finished = true;
    close();
} catch (const Overtaken &) {
    // The window stays open here, with m_finished still false, so the user can press the button
    // again.
    sharedRow().merge([this] { MOSTRAFICHA(); });
} catch (const Error &error) {
    // GRAVAFICHA may have left an edit or a new row begun.
    m_page.cancelUpdate();
    showRefusedWrite(error);
}

bool Sheet::isChanged() const
{
    // Widgets that are no Field do not count.
    return std::ranges::any_of(controlsOf(this), [](const QWidget *control) {
        const auto *field = dynamic_cast<const Field *>(control);
        return field && field->isChanged();
    });
}

void Sheet::closeEvent(QCloseEvent *event)
{
    if (!m_finished && isChanged() && !confirm("SAIR SEM GRAVAR ESTA PÁGINA?", "ATENÇÃO!"))
        return event->ignore();
    Window::closeEvent(event);
}

Form15::Form15(BRUMELA &brumela, const Handover &given) : Sheet(brumela, given, 1)
{
    controlOf(this, "CODIGO1")->setFocus();
}

Form16::Form16(BRUMELA &brumela, const Handover &given) : Sheet(brumela, given, 2)
{
    Command3D1->setFocus(); // most jobs fit on one page
}
