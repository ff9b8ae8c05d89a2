#include "orders/vehicleheader.h"

#include "common/support.h"
#include "orders/orderkeys.h"
#include "orders/ordersearch.h"
#include "orders/peoplepanel.h"
#include "platform/controls/button.h"
#include "platform/controls/datebox.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"

#include <QEvent>

namespace
{

const QString walkInName = "CLIENTE AVULSO";
const QString walkInComplaint = "VENDA AVULSA";
const QString vehicleIsBlocked = "VEÍCULO BLOQUEADO! DADOS DE CLIENTE DEVEM SER CONFIRMADOS!";

// What the orders of a plate tell of its car.
QStringList carColumns()
{
    return vehicleEquipment + QStringList{"POR4", "VEICULO", "ANOMOD", "KM", "CHASSIS", "COR"};
}

} // namespace

VehicleHeader::VehicleHeader(OrderWindow &window)
    : OrderPanel(window), m_checkLists(new SearchGrid(window, "MSFlexGrid3", "CHECK",
                                                      [this](qint64 code) { return LECHECK(code); }))
{
    Combo6->setEntries({"CORTESIA", "GARANTIA", "INTERNO", "SOCORRO", counterSaleKind, "VENDA OS"});
    control<ComboBox>("Combo7")->setEntries(
        general.texts("SELECT NOMECON FROM CONVENIOS WHERE CODCON > 0 AND NOMECON > '' ORDER BY CODCON"));
    proposeTimes();
    window.onChange(Combo6, [this] { kindChanged(); });
    window.onChange(Text14, [this] { BUSCAPLACA(); });
    Check13->setProperty("rule", "show"); // see write()
    window.onChange(Check13, [this] { blockVehicle(); });
    window.installEventFilter(this);
    window.onChange(Text17, [this] { offerOrderOfChassis(); });
    window.onChange(Text50, [this] { checkAuthorisation(); });
    window.onChange(Text15, [this] { BUSCAGARANTIA(); });
    window.onChange(Text35, [this] { LECHECK(Text35->text().toLongLong()); });
    window.onClick(control<Button>("Command3D28"), [this] { searchCheckLists(); });
    window.onClick(control<Button>("Command3D30"), [this] { ABREMANUT(); });
}

// "Bloqueado" is stored when the cursor leaves it, which does not happen when the window is left by its close
// box.
bool VehicleHeader::eventFilter(QObject *, QEvent *event)
{
    if (event->type() == QEvent::Close && window.focusWidget() == Check13 && Check13->isChanged())
        blockVehicle();
    return false;
}

void VehicleHeader::cleared()
{
    control<Button>("Command3D38")->setEnabled(false);
    m_plate.clear();
    m_blockStored = false;
}

// An "N" would free a car that an earlier order has blocked. So an unticked box is not stored for a plate
// that came after it.
void VehicleHeader::write(Recordset &order)
{
    if (Check13->isTouched() || m_blockStored || (order.isAdding() && !isBlank(Text14->text())))
        order.set("BLOQ", Check13->fieldText());
    else if (Text14->isTouched() && order.text("BLOQ") == "N")
        order.set("BLOQ", {});
    // Papers pass over a text that begins with the note of a deleted line and its two blanks.
    if (Text7->isTouched() && !isBlank(Text7->text()))
        order.set(columnOf(*Text7), Text7->text().trimmed());
}

void VehicleHeader::shown(Recordset &order)
{
    control<Button>("Command3D38")->setEnabled(true);
    m_blockStored = false;
    if (order.isNull("QUEIXA2"))
        Text7->setText(order.text("QUEIXA"));

    const auto badge = [this](const QString &text, const QColor &colour) {
        QPalette colours = Label85->palette();
        colours.setColor(QPalette::WindowText, colour);
        Label85->setPalette(colours);
        Label85->setText(text);
    };
    if (order.text("TIPO") == counterSaleKind)
        badge("VEN", {0, 0, 255});
    else if (isBlank(order.text("OS")))
        badge("ORÇ", {222, 3, 31});
    else
        badge("O.S", {0, 128, 0});
}

void VehicleHeader::proposeTimes()
{
    auto *entry = control<DateBox>("MaskEdBox38");
    auto *entryTime = control<TextBox>("Text33");
    auto *exit = control<DateBox>("MaskEdBox37");
    auto *exitTime = control<TextBox>("Text34");
    const auto proposeNow = [](TextBox *time) {
        if (isBlank(time->text()))
            time->setText(timeText(QTime::currentTime()));
    };
    window.onEnter(entry, [=, this] {
        if (window.OSFECHADA() || !entry->text().isEmpty())
            return;
        entry->setDate(QDate::currentDate());
        proposeNow(entryTime);
    });
    window.onEnter(exitTime, [=, this] {
        if (!window.OSFECHADA() && !exit->text().isEmpty())
            proposeNow(exitTime);
    });
}

void VehicleHeader::kindChanged()
{
    if (window.shownOrder())
        return;
    if (Combo6->text() == counterSaleKind) {
        window.people().setCustomer(walkInName, "0");
        Text7->setText(walkInComplaint);
        return moveOn(Combo6, control<Button>("Command3D6"));
    }
    if (Combo2->text() == walkInName)
        window.people().setCustomer({}, {});
    if (Text7->text() == walkInComplaint)
        Text7->setText({});
}

// On a new order a plate brings its car, and whoever came with it last, into the boxes in which nothing was
// typed: the car may have been sold. A check list in the order knows better, unless it names another car.
void VehicleHeader::BUSCAPLACA()
{
    if (window.shownOrder() || (isSameName(Text14->text(), m_plate) && !isBlank(Combo2->text())))
        return;
    Recordset list(general, "CHECK");
    if (list.moveTo(Text35->text().toLongLong()) &&
        (isBlank(list.text("PLACA")) || isSameName(list.text("PLACA"), Text14->text()))) {
        LECHECK(list.key(), false);
        return;
    }
    if (!m_plate.isEmpty())
        takeBack();
    bringCar();
}

void VehicleHeader::bringCar()
{
    m_plate.clear();
    if (window.shownOrder() || isBlank(Text14->text()))
        return;
    auto visit = lastOrder(like("PLACA", Text14->text()));
    if (!visit)
        return;
    window.keys().goOnFrom(visit->key());
    const QString plate = visit->text("PLACA");
    if (!profile.archived && !isSameName(Text14->text(), plate)) { // found by a pattern
        Text14->setText(plate);
        window.holdBackWrite();
    }
    if (!hasTypedCustomer())
        window.people().bringCustomer(visit->text("NOMECLIENTE"), visit->text("CLIENTE"));
    // A quick order knows only the plate and the name of its car.
    const Condition knowsCar =
        above("ANOMOD", " ") || above("KM", " ") || above("CHASSIS", " ") || above("COR", " ");
    if (auto known = lastOrder(equals("PLACA", plate) && knowsCar))
        for (const QString &column : carColumns())
            bring(column, known->text(column), false);

    bring("VEICULO", visit->text("VEICULO"), false);
    m_plate = Text14->text();

    // Only working orders tell of a block, since the archive does not learn of a later one.
    Recordset order(general, profile.orders);
    if (!order.findLast(equals("PLACA", plate) && (equals("BLOQ", "S") || equals("BLOQ", "N"))))
        return;
    const bool blocked = order.text("BLOQ") == "S";
    bring("BLOQ", order.text("BLOQ"), blocked);
    if (blocked)
        message(vehicleIsBlocked, "ATENÇÃO");
}

std::optional<Recordset> VehicleHeader::lastOrder(const Condition &which)
{
    std::optional<Recordset> latest;
    for (const QString &table : profile.plateTables)
        if (Recordset order(general, table);
            order.findLast(which) && (!latest || order.key() > latest->key()))
            latest.emplace(order);
    return latest;
}

// Puts a text of another row into the box of a column. Nothing that the user typed there is replaced under a
// press that writes.
void VehicleHeader::bring(const QString &column, const QString &text, bool overTyped)
{
    auto &box = dynamic_cast<Field &>(*controlOf(Frame3D1, column));
    const bool typed = box.isTyped() && !isBlank(box.fieldText());
    if (isBlank(text) || isSameName(box.fieldText(), text) || (typed && !overTyped))
        return;
    if (typed)
        window.holdBackWrite();
    box.bring(text);
}

bool VehicleHeader::hasTypedCustomer() const
{
    return !isBlank(Combo2->text()) && Combo2->text() != walkInName && !window.people().hasBroughtCustomer();
}

// Another car: what came with the one before goes, and what the user typed stays.
void VehicleHeader::takeBack()
{
    for (const QString &column : carColumns() + QStringList{"PLACA", "BLOQ"})
        if (auto &box = dynamic_cast<Field &>(*controlOf(Frame3D1, column)); box.isBrought())
            box.takeBack();
    if (window.people().hasBroughtCustomer())
        window.people().takeBackCustomer();
}

void VehicleHeader::blockVehicle()
try {
    if (!Check13->isChecked() || isBlank(Text14->text()))
        return;
    if (!window.brumela.allowsChanges())
        return Check13->setChecked(false);
    const int marked = general.execute("UPDATE " + quoted(profile.orders) + " SET BLOQ = 'S' WHERE PLACA = ?",
                                       {Text14->text()});
    m_blockStored = true;
    // A working order that is not saved yet will still carry the mark.
    if (marked > 0 || !profile.archived)
        message("VEÍCULO MARCADO COM STATUS BLOQUEADO!", "ATENÇÃO");
} catch (const Error &error) {
    showRefusedWrite(error);
    window.stayIn(Check13); // leaving the box tries again
}

void VehicleHeader::offerOrderOfChassis()
{
    Recordset order(general, profile.orders);
    if (isBlank(Text17->text()) || window.shownOrder() || !order.findLast(like("CHASSIS", Text17->text())))
        return;
    window.keys().goOnFrom(order.key());
    if (ask("JÁ EXISTE ORÇAMENTO PARA ESTE VEÍCULO! DESEJA CONSULTAR?", "ATENÇÃO"))
        window.MOSTRAOS(order);
}

void VehicleHeader::checkAuthorisation()
{
    Recordset other(general, profile.orders);
    if (Text50->text().isEmpty() ||
        !other.findFirst(equals("AUTORIZ", Text50->text()) && differs("CODIGO", window.shownOrder())))
        return;
    if (!window.shownOrder())
        window.keys().goOnFrom(other.key());
    message("AUTORIZAÇÃO JÁ CONCEDIDA PARA ORÇAMENTO: " + other.text("CODIGO"), "ATENÇÃO!");
    Text50->setText({});
    window.stayIn(Text50);
}

void VehicleHeader::BUSCAGARANTIA()
{
    if (isBlank(Text15->text()))
        return;
    Recordset warranty(general, "GARANTIAS");
    if (!warranty.findFirst(like("NUMSERIE", Text15->text())))
        return message("GARANTIA NAO ENCONTRADA", "ATENÇÃO!");
    window.people().bringCustomer(warranty.text("NOMCLIENTE"), warranty.text("CODCLIENTE"));
    if (isBlank(Text16->text()))
        bring("VEICULO", warranty.text("NOMPECA"));
    const QDate last = warranty.value("ATE").toDate();
    if (const qint64 days = last.daysTo(QDate::currentDate()); days > 0)
        return message("GARANTIA VENCIDA EM: " + dateText(last) + " HÁ " + QString::number(days) + " DIAS",
                       "ATENÇÃO");
    moveOn(Text15, Text16);
}

// Searches by the first of plate, customer and vehicle that is filled in.
void VehicleHeader::searchCheckLists()
{
    const struct {
        QWidget *box;
        QString column, notFound;
    } searches[] = {{Text14, "PLACA", "VEÍCULO NÃO ENCONTRADO"},
                    {Combo2, "CLIENTE", "CLIENTE NÃO ENCONTRADO"},
                    {Text16, "VEICULO", "VEÍCULO NÃO ENCONTRADO"}};
    const QList<SearchGrid::Column> columns = {
        {"DATACHE", {"Data", 85}},     {"CODIGO", {"Check-List", 85, Qt::AlignRight}},
        {"CLIENTE", {"Cliente", 340}}, {"VEICULO", {"Veículo", 340}},
        {"PLACA", {"Placa", 90}},      {"KM", {"Km", 80}},
    };
    for (const auto &[box, column, notFound] : searches) {
        if (isBlank(dynamic_cast<Field &>(*box).fieldText()))
            continue;
        if (!m_checkLists->list(like(column, contains(window.searches().searchedText(box))), columns))
            message(notFound, "ATENÇÃO!");
        return;
    }
    message(typePartOfName, "ATENÇÃO!");
}

// A check list knows better than the car's last order who has come today, and with how many km.
bool VehicleHeader::LECHECK(qint64 code, bool overTyped)
{
    takeBack();
    Recordset list(general, "CHECK");
    if (!list.moveTo(code)) {
        bringCar();
        return true;
    }
    Text35->setText(list.text("CODIGO"));
    bring("PLACA", list.text("PLACA"));
    bringCar();
    if (overTyped || !hasTypedCustomer())
        window.people().bringCustomer(list.text("CLIENTE"));
    bring("VEICULO", list.text("VEICULO"), overTyped);
    bring("KM", list.text("KM"), overTyped);
    m_plate = Text14->text();
    return true;
}

void VehicleHeader::ABREMANUT()
try {
    if (isBlank(Text14->text()))
        return message("NECESSÁRIA A PLACA DO VEÍCULO", "ATENÇÃO");
    Handover vehicle{.PLACAMP = Text14->text(), .KMMP = Text6->text()};
    if (!Recordset(general, "MANUT").findFirst(equals("PLACA", Text14->text()))) {
        if (!ask("Você deseja incluir Manutenção Preventiva?", "ATENÇÃO"))
            return;
        vehicle.CLIENTEMP = Combo2->text();
        vehicle.VEICULOMP = Text16->text();
        for (const QString &column : vehicleEquipment)
            vehicle.EQUIPMP.append(fieldOf<CheckBox>(Frame3D1, column)->fieldText());
    }
    window.open("Form24", vehicle);
} catch (const Error &) {
    throw unavailableModule(window.brumela.settings);
}
