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

// What a plate brings from its last order, beside the customer.
QStringList vehicleColumns()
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
    m_listedPlate.clear();
    m_completed.clear();
    m_blockStored = false;
}

// An empty BLOQ shows as an unticked box too, and stays empty: an "N" would free the car of an earlier block.
void VehicleHeader::write(Recordset &order)
{
    if (order.isAdding() || Check13->isTouched() || m_blockStored)
        order.set("BLOQ", Check13->fieldText());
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

void VehicleHeader::BUSCAPLACA()
{
    if (isBlank(Text14->text()) || window.shownOrder())
        return;
    if (isSameName(Text14->text(), m_listedPlate))
        return completeVehicle();
    if (auto visit = lastVisit()) {
        m_listedPlate.clear();
        takeCustomer(*visit);
        for (const QString &column : vehicleColumns())
            copyInto(controlOf(Frame3D1, column), visit->text(column));
    }
    const QString blocked = blockOfPlate();
    if (!blocked.isEmpty())
        Check13->setFieldText(blocked);
    if (blocked == "S")
        message(vehicleIsBlocked, "ATENÇÃO");
}

// Looks up the plate that a check list has brought, but fills only empty boxes: the check list knows better
// than the last order who has come today and with how many km. He pays the prices of his own level.
void VehicleHeader::completeVehicle()
{
    m_listedPlate = Text14->text();
    const auto complete = [this](const QString &column, const QString &text) {
        auto &box = dynamic_cast<Field &>(*controlOf(Frame3D1, column));
        const bool empty = dynamic_cast<CheckBox *>(&box) ? box.fieldText() != "S" : isBlank(box.fieldText());
        if (!empty || isBlank(text))
            return;
        box.setFieldText(text);
        m_completed[column] = text;
    };
    if (auto visit = lastVisit()) {
        if (isBlank(Combo2->text()) ||
            (isBlank(Text4->text()) && Combo2->text() == visit->text("NOMECLIENTE")))
            window.people().bringCustomer(visit->text("NOMECLIENTE"), visit->text("CLIENTE"));
        for (const QString &column : vehicleColumns())
            complete(column, visit->text(column));
    }
    if (blockOfPlate() != "S")
        return;
    complete("BLOQ", "S");
    message(vehicleIsBlocked, "ATENÇÃO");
}

// Empties the boxes that completeVehicle() has filled: another check list is another car.
void VehicleHeader::takeBackCompleted()
{
    for (const auto &[column, text] : m_completed.asKeyValueRange())
        if (auto &box = dynamic_cast<Field &>(*controlOf(Frame3D1, column)); box.fieldText() == text)
            box.setFieldText({});
    m_completed.clear();
}

std::optional<Recordset> VehicleHeader::lastVisit()
{
    std::optional<Recordset> latest;
    for (const QString &table : profile.plateTables) {
        Recordset order(general, table);
        if (!order.findLast(like("PLACA", Text14->text())))
            continue;
        if (table == profile.orders)
            window.keys().goOnFrom(order.key());
        if (!latest || order.key() > latest->key())
            latest.emplace(order);
    }
    return latest;
}

// The last BLOQ stored for the plate: "S", "N" or nothing. Only working orders count, since the archive does
// not learn of a later block; quick orders have no BLOQ.
QString VehicleHeader::blockOfPlate()
{
    Recordset order(general, profile.orders);
    const Condition knows = equals("BLOQ", "S") || equals("BLOQ", "N");
    return order.findLast(like("PLACA", Text14->text()) && knows) ? order.text("BLOQ") : QString();
}

// Copies a text of another row into a box. A blank text leaves the box as it is.
void VehicleHeader::copyInto(QWidget *box, const QString &text)
{
    auto &field = dynamic_cast<Field &>(*box);
    if (isBlank(text))
        return;
    if (field.isChanged() && !isBlank(field.fieldText()) &&
        field.fieldText().compare(text, Qt::CaseInsensitive) != 0)
        window.holdBackWrite(); // or today's km, say, would be stored as those of the last visit
    field.setFieldText(text);
}

void VehicleHeader::takeCustomer(Recordset &order)
{
    if (isBlank(order.text("NOMECLIENTE")))
        return;
    window.people().bringCustomer(order.text("NOMECLIENTE"), order.text("CLIENTE"));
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
    copyInto(Text16, warranty.text("NOMPECA"));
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
        QString column, typed, notFound;
    } searches[] = {{"PLACA", Text14->text(), "VEÍCULO NÃO ENCONTRADO"},
                    {"CLIENTE", Combo2->text(), "CLIENTE NÃO ENCONTRADO"},
                    {"VEICULO", Text16->text(), "VEÍCULO NÃO ENCONTRADO"}};
    const QList<SearchGrid::Column> columns = {
        {"DATACHE", {"Data", 85}},     {"CODIGO", {"Check-List", 85, Qt::AlignRight}},
        {"CLIENTE", {"Cliente", 340}}, {"VEICULO", {"Veículo", 340}},
        {"PLACA", {"Placa", 90}},      {"KM", {"Km", 80}},
    };
    for (const auto &[column, typed, notFound] : searches) {
        if (isBlank(typed))
            continue;
        if (!m_checkLists->list(like(column, contains(typed)), columns))
            message(notFound, "ATENÇÃO!");
        return;
    }
    message(typePartOfName, "ATENÇÃO!");
}

bool VehicleHeader::LECHECK(qint64 code)
{
    if (Recordset list(general, "CHECK"); list.moveTo(code)) {
        const bool bringsCar = !window.shownOrder() && !isBlank(list.text("PLACA"));
        if (bringsCar)
            takeBackCompleted();
        Text35->setText(list.text("CODIGO"));
        // The same customer keeps his code, which a check list lacks.
        if (list.text("CLIENTE") != Combo2->text())
            window.people().bringCustomer(list.text("CLIENTE"));
        else if (bringsCar) // the plate may have brought him at the level of his last visit
            window.people().bringCustomer(Combo2->text(), Text4->text());
        copyInto(Text16, list.text("VEICULO"));
        copyInto(Text14, list.text("PLACA"));
        copyInto(Text6, list.text("KM"));
        if (bringsCar)
            completeVehicle();
    }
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
