/*
 * Leads the user through three steps, the kind of output, the target and the filter, and then
 * prints for the people found or writes them to TMPETI as a mailing. Each step enables the frame
 * of the next, and going back clears the choice and disables that frame again. confirmFilter()
 * starts the work, and both kinds of output get their condition from peopleOf(). The choices are
 * read from the option buttons whenever they are needed; no member holds a copy.
 */
#include "registers/marketing.h"

#include "platform/database/values.h"
#include "platform/windows/brumela.h"

namespace
{

const QString customers = "CLIENTES", suppliers = "CREDOR";

QList<QWidget *> boxesOf(const QGroupBox *filter)
{
    QList<QWidget *> boxes = filter->findChildren<QWidget *>(Qt::FindDirectChildrenOnly);
    // Keeps the direct children that are a Field. showFilter() relies on at least one, as it puts
    // the focus on the first.
    boxes.removeIf([](QWidget *control) { return !dynamic_cast<Field *>(control); });
    return boxes;
}

bool isComplete(const QGroupBox *filter)
{
    return std::ranges::none_of(
        boxesOf(filter), [](QWidget *box) { return isBlank(dynamic_cast<Field &>(*box).fieldText()); });
}

} // namespace

Form21::Form21(BRUMELA &brumela, const Handover &given) : Window(brumela, given)
{
    setupUi(this);
    ready();
    Combo1->setSource(*brumela.BDGERAL, customers, "NOME");
    Combo2->setSource(*brumela.BDGERAL, suppliers, "NOME");

    onClick(Command1, [this] { advanceToTarget(); });
    onClick(Command2, [this] { advanceToFilter(); });
    onClick(Command3, [this] { returnToKind(); });
    onClick(Command4, [this] { showFilter(); });
    onClick(Command5, [this] { returnToTarget(); });
    onClick(Command6, [this] { close(); });
    for (QGroupBox *filter : Filters->findChildren<QGroupBox *>())
        onClick(filter->findChild<Button *>(), [this, filter] { confirmFilter(filter); });
    Command1->setFocus();
}

void Form21::advanceToTarget()
{
    if (!Kind->fieldText().isEmpty())
        Frame3D3->setEnabled(true);
}

void Form21::advanceToFilter()
{
    if (Target->fieldText().isEmpty())
        return;
    Frame3D2->setEnabled(true);
    if (targetTable() == suppliers)
        Option3D5->setEnabled(false); // suppliers have no birthdays
}

void Form21::returnToKind()
{
    Target->setFieldText({});
    // The focus moves before the frame is disabled, since Qt would pass it on from a disabled
    // widget to the next one in the tab order.
    Command1->setFocus();
    Frame3D3->setEnabled(false);
}

void Form21::returnToTarget()
{
    // Undoes what advanceToFilter() did for suppliers, as the next target may be the customers.
    Option3D5->setEnabled(true);
    Filter->setFieldText({});
    (Command2->isEnabled() ? Command2 : Command1)->setFocus();
    Frame3D2->setEnabled(false);
}

QGroupBox *Form21::chosenFilter() const
{
    if (Option3D6->isChecked())
        return Frame3D4;
    if (Option3D4->isChecked())
        return Frame3D5;
    if (Option3D5->isChecked())
        return Frame3D8;
    // The name filter has a frame for each target, because each has its own list of names; without
    // a target neither fits.
    if (Option3D7->isChecked() && !targetTable().isEmpty())
        return targetTable() == customers ? Frame3D6 : Frame3D7;
    return nullptr;
}

void Form21::showFilter()
{
    const QGroupBox *chosen = chosenFilter();
    if (!chosen)
        return;
    for (QGroupBox *filter : Filters->findChildren<QGroupBox *>())
        filter->setVisible(filter == chosen);
    boxesOf(chosen).first()->setFocus();
}

void Form21::confirmFilter(QGroupBox *filter)
{
    if (!isComplete(filter) || Kind->fieldText().isEmpty())
        return;
    // When no output was made, the filter stays on the screen.
    if (!(Option3D2->isChecked() ? GERAMALADIRETA(filter) : print(filter)))
        return;
    (Command4->isEnabled() ? Command4 : Command1)->setFocus();
    filter->hide();
}

QString Form21::targetTable() const
{
    if (Option3D10->isChecked())
        return customers;
    return Option3D9->isChecked() ? suppliers : QString();
}

// The target's table, or empty when the filter does not suit the target, which may have been changed since
// the filter's frame was shown.
QString Form21::tableOf(const QGroupBox *filter) const
{
    const bool onlyCustomers = filter == Frame3D6 || filter == Frame3D8;
    if ((onlyCustomers && targetTable() != customers) || (filter == Frame3D7 && targetTable() != suppliers))
        return {};
    return targetTable();
}

// A printout takes a city or a name whole; a mailing takes a piece, unless the name was picked.
Condition Form21::peopleOf(const QGroupBox *filter, const QString &table) const
{
    const auto matching = [](const QString &column, const QString &text, bool piece) {
        return piece ? like(column, contains(text)) : sameName(column, text);
    };
    const bool mailing = Option3D2->isChecked();
    if (filter == Frame3D4)
        return between(table + ".CODIGO", Text2->text(), Text1->text());
    if (filter == Frame3D5)
        return matching(table + ".CIDADE", Text3->text(), mailing);
    if (filter == Frame3D8)
        return inMonth(table + ".NASC", Text4->text().toInt());
    const ComboBox *names = filter == Frame3D6 ? Combo1 : Combo2;
    // In a mailing a typed "SILVA" finds the names that contain it, while a picked name must match
    // whole, as on paper.
    return matching(table + ".NOME", names->text(), mailing && names->pickedKey() == 0);
}

bool Form21::print(const QGroupBox *filter)
{
    // The birthday filter prints customers whatever the target says; another filter prints nothing
    // if it does not suit the target.
    const QString table = filter == Frame3D8 ? customers : tableOf(filter);
    if (table.isEmpty())
        return false;
    const QString labels = table == customers ? QString("ETIQC.RPT") : QString("ETIQF.RPT");
    const QString envelopes = table == customers ? QString("ENV1C.RPT") : QString("ENV1F.RPT");
    ReportControl report = brumela.report(Option3D1->isChecked() ? labels : envelopes);
    report.setSelection(peopleOf(filter, table));
    report.print();
    return true;
}

// Another program reads the mailing, so it goes into the TMPETI of the file and not into our private one.
bool Form21::GERAMALADIRETA(const QGroupBox *filter)
{
    if (!brumela.allowsChanges())
        return false;
    Database &general = *brumela.BDGERAL;
    // The old rows go and the new ones come in one transaction, so that no reader finds the table
    // half filled.
    Transaction transaction(general);
    general.execute("DELETE FROM main.TMPETI");
    // A filter that does not suit the target leaves the mailing empty instead of keeping the
    // previous one.
    if (const QString table = tableOf(filter); !table.isEmpty()) {
        const Condition people = peopleOf(filter, table);
        // Suppliers have the number of the house in their street.
        const QString street =
            table == customers ? QString("ENDERECO || ifnull(', ' || nullif(nullif(NUMERO, ''), '0'), '')")
                               : QString("ENDERECO");
        // A NUMERO of "12" gives "RUA A, 12". An empty one or "0" becomes NULL, which makes the
        // joined text NULL as well, and ifnull() turns that into nothing. The single arg() call
        // puts in all three parts at once, so a percent sign inside one of them is not taken for a
        // place to fill.
        general.execute(
            QString("INSERT INTO main.TMPETI (NOME, CONTATO, ENDERECO, BAIRRO, CIDADE, UF, CEP) "
                    "SELECT NOME, CONTATO, %1, BAIRRO, CIDADE, UF, CEP FROM %2 WHERE %3 ORDER BY CODIGO")
                .arg(street, table, people.sql()),
            people.values(general));
    }
    transaction.commit();
    return true;
}
