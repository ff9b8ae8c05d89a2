/*
 * Keeps the maintenance plan of a vehicle and projects a due day for each item from the current
 * km, the km due and the monthly average. Changes in the boxes run through workOut(), which first
 * passes km on between related items and then calls projectDueDate(), while follow() decides
 * whether a result may enter its box. Form24 opens the plan of an order's plate or begins one;
 * Form33 looks up the typed plate and asks before beginning one. Both save through the checks in
 * maySave() and GRAVACADASTRO().
 */
#include "vehiclecare/maintenanceplan.h"

#include "common/support.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"
#include "vehiclecare/planitems.h"
#include "vehiclecare/projection.h"

namespace
{

// Puts in what follows from other boxes, or takes it away when nothing does any more. What the user typed
// stays.
void follow(Field &box, const QString &text)
{
    // Only a value that was brought is taken away, and a typed one gives way only when it is
    // blank. A box that already holds the text is left alone.
    if (text.isEmpty() && box.isBrought())
        box.takeBack();
    else if (!text.isEmpty() && box.fieldText() != text && (!box.isTyped() || isBlank(box.fieldText())))
        box.bring(text);
}

} // namespace

MaintenancePlan::MaintenancePlan(BRUMELA &brumela, const Handover &given) : Register(brumela, given)
{
    // Comes before start(), which works on MANUT, so that a database without the table ends in the
    // error for an unavailable module.
    requirePlanTable();
    setupUi(this);
    QStringList groups = {"CLIENTE FONE EMAIL"};
    // Each km is grouped with its own day, for example "CORREIAKM CORREIADT".
    for (const PlanItem &item : planItems())
        groups.append(item.kmColumn() + ' ' + item.dateColumn());
    start({.table = "MANUT", .first = Text14, .together = {.groups = groups}});
    MaskEdBox6->setDate(QDate::currentDate());

    for (const PlanItem &item : planItems()) {
        // The boxes are found by their column names, so the form needs one box for each column
        // that planItems() yields.
        auto *km = fieldOf<TextBox>(this, item.kmColumn());
        auto *date = fieldOf<DateBox>(this, item.dateColumn());
        onLeave(km, [this, km, date] { projectDueDate(km, date); });
        m_items.append({km, date});
    }
    for (TextBox *copied : {Text4, Text5})
        onChange(copied, [this] { workOut(false); });

    onEnter(MaskEdBox6, [this] {
        MaskEdBox6->setDate(QDate::currentDate());
        workOut(false);
    });
    // The opening day, the monthly average and the current km enter into every projection, so all
    // items are worked out again, not just the touched ones.
    for (QWidget *basis : std::initializer_list<QWidget *>{MaskEdBox6, Text2, Text12})
        onChange(basis, [this] { workOut(true); });
}

void MaintenancePlan::requirePlanTable()
try {
    brumela.BDGERAL->table("MANUT");
} catch (const Error &) {
    throw unavailableModule(brumela.settings);
}

// The plate and the current km stay: the user typed them to look a plan up.
void MaintenancePlan::LIMPACADASTRO()
{
    const QString plate = Text14->text();
    const QString currentKm = Text12->text();
    Register::LIMPACADASTRO();
    Text14->setText(plate);
    Text12->setText(currentKm);
    MaskEdBox6->setDate(QDate::currentDate());
}

void MaintenancePlan::MOSTRACADASTRO()
{
    Register::MOSTRACADASTRO();
    MaskEdBox6->proposeToday();
}

// The km on the screen is that of today, and the dates count from here unless the user has typed another day.
void MaintenancePlan::projectDueDate(const TextBox *km, DateBox *date)
{
    // With 50000 km now, 60000 due and 1500 a month, 6.67 rounds to 7 months, so an opening on 10
    // March gives 10 October. If a figure or the opening day is lacking, follow() gets an empty
    // text and takes back a day brought earlier.
    const auto months = monthsToRun(Text12->text(), km->text(), Text2->text());
    if (months && (!MaskEdBox6->isTyped() || MaskEdBox6->text().isEmpty()))
        MaskEdBox6->setDate(QDate::currentDate());
    const auto opening = MaskEdBox6->date();
    const auto day = months && opening ? monthsLater(*opening, *months) : std::nullopt;
    follow(*date, day ? dateText(*day) : QString());
}

void MaintenancePlan::copyKm(TextBox *from, TextBox *to)
{
    // A km is passed on only if its source was touched and a due day can be projected from it;
    // otherwise a copy brought earlier is withdrawn.
    const bool follows =
        from->isTouched() && monthsToRun(Text12->text(), from->text(), Text2->text()).has_value();
    follow(*to, follows ? from->text() : QString());
}

// Works out what follows from the boxes: for every item, or for those that are being changed.
void MaintenancePlan::workOut(bool everyItem)
{
    // The order matters: Text5 has to be filled before it is copied to Text7, and both before the
    // loop projects their days.
    copyKm(Text4, Text5); // the oil filter is changed with the oil
    copyKm(Text5, Text7); // and the air filter with both
    for (const auto &[km, date] : m_items)
        if (everyItem || km->isTouched() || date->isTouched())
            projectDueDate(km, date);
}

void MaintenancePlan::workOutAgain()
{
    // A changed monthly average moves the days of all items, even of those not touched.
    workOut(Text2->isTouched());
}

bool MaintenancePlan::VALIDACADASTRO()
{
    const std::pair<const Field *, QString> required[] = {{Text18, "NOME DO CLIENTE NÃO PREENCHIDO!"},
                                                          {Text6, "TELEFONE DO CLIENTE NÃO PREENCHIDO!"},
                                                          {Text2, "KM MÉDIA MENSAL NÃO PREENCHIDO!"},
                                                          {MaskEdBox6, "DATA DE ABERTURA NÃO PREENCHIDA!"},
                                                          {Text14, "NECESSÁRIA A PLACA DO VEÍCULO"}};
    // Stops at the first blank box, so the user gets one message at a time.
    for (const auto &[box, text] : required) {
        if (!isBlank(box->fieldText()))
            continue;
        message(text, "ATENÇÃO");
        return false;
    }
    return checkKm();
}

// A km box takes more digits than its column can hold.
bool MaintenancePlan::checkKm()
{
    for (const auto &[box, date] : m_items) {
        // 2147483647 still passes; 2147483648 is refused.
        if (box->number() <= std::numeric_limits<qint32>::max())
            continue;
        message("VALOR INVALIDO", "ATENÇÃO!");
        box->setFocus();
        return false;
    }
    return true;
}

bool MaintenancePlan::maySave(bool change)
{
    return VALIDACADASTRO() && brumela.allowsChanges() && brumela.allows(change ? "ACA" : "ICA");
}

void MaintenancePlan::GRAVACADASTRO()
{
    // The shown row is left out of the search, or a plan saved again under its own plate would be
    // refused as its own duplicate.
    const Condition another = equals("PLACA", Text14->text()) && differs("IDLINHA", shownRow());
    if (select(rows().database(), "1", "MANUT", another).next())
        throw Refusal("JÁ EXISTE MANUTENÇÃO PREVENTIVA PARA ESTA PLACA!", "ATENÇÃO");
    Register::GRAVACADASTRO();
}

void MaintenancePlan::stored(bool)
{
    close();
}

Form24::Form24(BRUMELA &brumela, const Handover &given) : MaintenancePlan(brumela, given)
{
    if (!brumela.allows("CCA")) {
        // The constructor is still running here, so the close is queued until the event loop gets
        // to it.
        QMetaObject::invokeMethod(this, &QWidget::close, Qt::QueuedConnection);
        return;
    }
    // Set before the plan is shown or begun, since the projections read the current km from this
    // box.
    Text12->setText(given.KMMP);
    if (rows().findFirst(equals("PLACA", given.PLACAMP)))
        MOSTRACADASTRO();
    else
        beginFromOrder();
}

void Form24::beginFromOrder()
{
    Text14->setText(given.PLACAMP);
    Text16->setText(given.VEICULOMP);
    Text18->setText(given.CLIENTEMP);
    // The position in this list decides which entry of EQUIPMP a box gets, and it doesn't follow
    // the names: entry 2 goes to Check5 and entry 4 to Check2.
    const QList<CheckBox *> equipment = {Check1,  Check3, Check5, Check4, Check2, Check6,
                                         Check10, Check9, Check8, Check7, Check11};
    for (int i = 0; i < equipment.size(); ++i)
        equipment[i]->setFieldText(given.EQUIPMP.value(i));
}

Form33::Form33(BRUMELA &brumela, const Handover &given) : MaintenancePlan(brumela, given)
{
    setWindowTitle("Manutenções Preventivas");
    currentKmLabel->setText("Km atual:");
    // The length no longer bounds the km here; checkKm() does so before saving.
    for (const auto &[box, date] : m_items)
        box->setMaxLength(std::numeric_limits<short>::max());
    // An answer given for one plate doesn't hold for another, so a change makes findPlan() look
    // again.
    onChange(Text14, [this] { m_plate.clear(); });
    onLeave(Text14, [this] {
        if (!findPlan())
            holdBackWrite();
    });
}

// True when the screen stays as it was typed and may be saved under its plate.
bool Form33::findPlan()
{
    if (!brumela.allows("CCA"))
        return false;
    const QString typed = Text14->text();
    if (isBlank(typed) || typed == m_plate)
        return true;

    // The typed text may be a pattern, so the full plate of the row found replaces it. False keeps
    // save() from storing before the user has seen that plan.
    if (rows().findLast(like("PLACA", typed))) {
        MOSTRACADASTRO();
        m_plate = rows().text("PLACA");
        Text14->setText(m_plate);
        return false;
    }

    m_plate.clear();
    // The row of the former plate has to go, or the new plan would be saved over it.
    if (showsRow())
        LIMPACADASTRO();
    message("NÃO FOI CRIADA MANUTENÇÃO PREVENTIVA PARA ESTE VEÍCULO A PARTIR DE UMA OS!", "ATENÇÃO");
    if (!ask("Você deseja incluir uma Manutenção Preventiva?", "ATENÇÃO"))
        return false;
    m_plate = typed;
    return true;
}

void Form33::save()
{
    // Looks the plate up here too, as the user may save without having left its box.
    if (VALIDACADASTRO() && findPlan())
        MaintenancePlan::save();
}
