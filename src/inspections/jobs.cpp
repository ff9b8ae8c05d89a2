/*
 * Registers inspection jobs in VISTORIAS and finds, lists, deletes and prints them. The
 * constructor gives Register the table, the key and the required boxes, and ties other boxes to
 * lookups; the overrides add this window's own rules to what Register does when it shows, clears,
 * stores or deletes a row. A stored job leads on to its sheet, Form15, and from there to Form16.
 * The month of the closing date is kept in brumela, where printClosedJobs() picks it up.
 */
#include "inspections/jobs.h"

#include "common/modes.h"
#include "common/rules/audit.h"
#include "common/rules/typedcode.h"
#include "inspections/pages.h"
#include "inspections/sheet.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"

Form14::Form14(BRUMELA &brumela, const Handover &given) : Register(brumela, given)
{
    setupUi(this);
    start({.table = "VISTORIAS",
           .key = "NUMSERIE",
           .added = "Vistoria Cadastrada com Código: ",
           .required = {{Text15, "PREENCHIMENTO OBRIGATORIO - VISTORIA"},
                        {Text4, "PREENCHIMENTO OBRIGATORIO - NOME"},
                        {Combo3, "PREENCHIMENTO OBRIGATORIO - VEÍCULO"},
                        {Text14, "PREENCHIMENTO OBRIGATORIO - PLACA"}},
           .first = Text15,
           .together = {.groups = {"NOMCLIENTE CPF RG", "VEICULO PLACA CHASSIS", "DSAIDA HSAIDA"},
                        .lines = numbered("BANCO# AGENCIA# CONTA# VALOR# VENCTO#", 4)},
           .name = Text4,
           .number = Text14});
    MaskEdBox6->setDate(QDate::currentDate());
    CARREGAVEICULOS();
    onLeave(MaskEdBox5, [this] { rememberClosingMonth(); });

    onChange(Text15, [this] { lookUpNumber(); });
    for (TextBox *box : {Text13, Text14})
        onChange(box, [this, box] {
            offerEarlierJob(box, "JÁ EXISTE VISTORIA PARA ESTE VEÍCULO! DESEJA CONSULTAR?");
        });
    for (TextBox *box : {Text1, Text2})
        onChange(box, [this, box] {
            offerEarlierJob(box, "JÁ EXISTE VISTORIA PARA ESTE CLIENTE! DESEJA CONSULTAR?");
        });

    MSFlexGrid1->setHeadings({{"Abertura", 85},
                              {"Saída", 85},
                              {"Vistoria", 150},
                              {"Seguradora", 160},
                              {"Cliente", 270},
                              {"Veículo", 200},
                              {"Placa", 80}});
    onClick(Command3D15, [this] { consult(); });
    // Shared by picking a row and by giving up: both hide the grid, switch the buttons on again
    // and return to the name.
    const auto backToName = [this] {
        setConsulting(false);
        Text4->setFocus();
    };
    connect(MSFlexGrid1, &Grid::picked, this, [this, backToName](int row) {
        guarded([&] { showRow(MSFlexGrid1->key(row)); });
        backToName();
    });
    MSFlexGrid1->onGiveUp(backToName, Qt::WindowShortcut); // while the grid shows, wherever the cursor is

    onClick(Command3D14, [this] { printClosedJobs(); });
    onClick(Command3D2, [this] { printPendingJobs(); });
    onClick(Command3D3, [this] { printJob(); });
}

void Form14::CARREGAVEICULOS()
{
    // Rows whose CODIGO is not above 0 are kept out of both lists.
    Combo3->setSource(*brumela.BDGERAL, "VEICULOS", "NOME", above("CODIGO", 0));
    Combo6->setSource(*brumela.BDGERAL, "CIAS", "NOME", above("CODIGO", 0));
}

void Form14::MOSTRACADASTRO()
{
    Register::MOSTRACADASTRO();
    Text15->setReadOnly(true); // the sheet's pages are stored under this number
}

void Form14::LIMPACADASTRO()
{
    Register::LIMPACADASTRO();
    // The cleared boxes belong to no stored job, so a number may be typed again, to find a job or
    // to add one.
    Text15->setReadOnly(false);
    setConsulting(false);
}

// The shown one keeps its number, its customer's papers and its money. The model and the insurer may be the
// same.
void Form14::beginNew()
{
    Register::beginNew();
    Text15->setReadOnly(false);
    QList<QWidget *> own = controlsOf(this);
    own.removeIf([this](const QWidget *box) { return box == Combo3 || box == Combo6; });
    clearUntouched(own);
}

// Takes the given step through the rows and shows the one it reaches. When the step finds none,
// the boxes stay as they are and only a message appears.
void Form14::move(bool (Recordset::*step)(), bool)
{
    if ((rows().*step)())
        MOSTRACADASTRO();
    else if (step == &Recordset::moveFirst)
        message("NAO HA MAIS REGISTROS CADASTRADOS", "ATENÇÃO");
    else
        message("NAO HÁ MAIS REGISTROS CADASTRADOS", "ATENÇÃO");
}

void Form14::GRAVACADASTRO()
{
    // A stored job must still be open to be changed. This is settled before
    // Register::GRAVACADASTRO() writes anything.
    if (!rows().isAdding())
        refuseWhenClosed(rows());
    else if (MaskEdBox6->isTouched() || MaskEdBox6->text().isEmpty()) // proposed, or one of several in a row
        MaskEdBox6->keepToday();
    Register::GRAVACADASTRO();
}

void Form14::storeBelongings(bool change)
{
    storeTotals(rows()); // the sheet may be left without being stored
    logEvent(*brumela.BDGERAL, change ? QString("ALTERAÇÂO DE VISTORIA") : QString("INCLUSÂO DE VISTORIA"),
             Text4->text());
}

void Form14::stored(bool)
{
    // A job without FECHAMENTO opens its sheet with mode 0; one saved with it opens the sheet in
    // the mode for a job just closed. The function passed along lets the sheet open Form16 for the
    // job it hands back.
    open<Form15>({.MODO = rows().isNull("FECHAMENTO") ? 0 : Mode::sheetOfJobJustClosed,
                  .SERIEVIST = rows().text("NUMSERIE")},
                 [this](const Handover &job) { open<Form16>(job); });
}

void Form14::notStored(const std::exception &error)
{
    // A Refusal already says what is wrong and is shown as it is. Other errors get a general text
    // with their cause, and after a duplicate key the cursor goes to the number so that another
    // can be typed.
    if (dynamic_cast<const Refusal *>(&error))
        return showError(error);
    message(withCause("PREENCHIMENTO INCORRETO! VERIFIQUE!", error), "ATENÇÃO");
    if (errorNumber(error) == int(ErrorNumber::DuplicateKey))
        Text15->setFocus();
}

bool Form14::mayDelete()
{
    if (!Register::mayDelete())
        return false;
    // Moves to the job on the screen first, so that the test reads that row and not the one where
    // the recordset last stood.
    if (rows().moveTo(shownRow()))
        refuseWhenClosed(rows());
    return true;
}

void Form14::removeBelongings()
{
    // Tested once more on the row itself before its pages go. They are found by NUMSERIE, so the
    // number has to be read while the row is still there.
    refuseWhenClosed(rows());
    removePages(*brumela.BDGERAL, rows().text("NUMSERIE"));
}

void Form14::rememberClosingMonth()
{
    // Leaving the box with 31/05/2024 stores 5 and 2024. Without a date the month remembered
    // before stays.
    if (const std::optional<QDate> closing = MaskEdBox5->date()) {
        brumela.MESVIST = closing->month();
        brumela.ANOVIST = closing->year();
    }
}

void Form14::lookUpNumber()
{
    // A user who goes straight on to save wants to add what he typed, and so does one who types the number
    // last. The save tells him if it is taken.
    if (isBlank(Text15->text()) || focusWidget() == Command3D17 ||
        (Text4->isCorrected() && Text14->isCorrected()))
        return;
    // Accepts a whole number or a pattern; a hit replaces what the boxes show by the stored job.
    if (findCodeOrPattern(rows(), "NUMSERIE", Text15->text()))
        return MOSTRACADASTRO();
    message("VISTORIA NÃO ENCONTRADA", "ATENÇÃO!");
}

void Form14::offerEarlierJob(TextBox *box, const QString &question)
{
    if (isBlank(box->text()))
        return;
    Recordset jobs(*brumela.BDGERAL, "VISTORIAS");
    const Condition same = like(columnOf(*box), box->text());
    // Takes the last other job with the same value in the box's column. Leaving out the shown row
    // keeps a job from being offered as its own predecessor, and the question is asked only when
    // there is one to show.
    if (!jobs.findLast(same && differs("IDLINHA", shownRow())) || !confirm(question, "ATENÇÃO"))
        return;
    showRow(jobs.key());
}

void Form14::consult()
{
    keepOnly(Text4);
    if (!isFilled(Text4, "DIGITE AO MENOS UMA PARTE DO NOME"))
        return;
    // The grid is filled before it is shown, so a search without result never covers the form.
    if (listJobs(Text4->text()))
        return setConsulting(true);
    message("VISTORIA NÃO ENCONTRADA", "ATENÇÃO!");
    Text4->setFocus();
}

bool Form14::listJobs(const QString &piece)
{
    MSFlexGrid1->clearRows();
    // Column 0, IDLINHA, becomes the key by which a picked row is shown. Columns 1 to 7 fill the
    // grid's seven headings in order, so this list and setHeadings() have to change together.
    Query jobs =
        select(*brumela.BDGERAL,
               "IDLINHA, strftime('%d/%m/%Y', ABERTURA), strftime('%d/%m/%Y', DSAIDA), NUMSERIE, CIA, "
               "NOMCLIENTE, VEICULO, PLACA",
               "VISTORIAS", like("NOMCLIENTE", contains(piece)), "ORDER BY IDLINHA");
    while (jobs.next()) {
        QStringList cells;
        for (int column = 1; column < jobs.columns(); ++column)
            cells.append(jobs.text(column));
        MSFlexGrid1->addRow(cells, jobs.whole(0));
    }
    return MSFlexGrid1->rowCount() > 0;
}

void Form14::setConsulting(bool consulting)
{
    if (consulting)
        MSFlexGrid1->layOver(Frame3D1);
    else
        MSFlexGrid1->hide();
    // Saving and searching are off while the grid lies over the boxes, and come back when it is
    // hidden.
    Command3D17->setEnabled(!consulting);
    Command3D15->setEnabled(!consulting);
}

void Form14::printClosedJobs()
{
    ReportControl print = brumela.report("RELPVIS.RPT");
    // Year 0 means that no closing date has been remembered, and the report then runs without a
    // month. With 5 and 2024 it is headed by May 2024 and limited to jobs whose FECHAMENTO falls
    // in that month.
    if (brumela.ANOVIST != 0) {
        print.setMonth({brumela.ANOVIST, brumela.MESVIST, 1});
        print.setSelection(inMonth("VISTORIAS.FECHAMENTO", brumela.MESVIST, brumela.ANOVIST));
    }
    print.print();
}

void Form14::printPendingJobs()
{
    if (brumela.allowsReports())
        brumela.report("RELVIS.RPT").print();
}

void Form14::printJob()
{
    if (isBlank(Text15->text()))
        return message("ENCONTRE PRIMEIRO A VISTORIA DESEJADA!", "ATENÇÃO!");
    // The user is asked to accept the paper only after the right to papers and the way the window
    // was opened have been checked.
    if (!brumela.allowsPapers() || given.MODO != Mode::fromMainWindow ||
        !acceptsPaper(isCorrected(this, {Text15})))
        return;
    ReportControl print = brumela.report("VISTORIA.RPT");
    // The report reads the stored job by its number, so changes not yet saved do not appear on the
    // paper.
    print.setSelection(equals("VISTORIAS.NUMSERIE", Text15->text()));
    print.print();
}
