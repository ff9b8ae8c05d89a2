/*
 * Prints receipts on a device or into a file, and keeps in an ini file which day was opened and
 * whether a receipt is open. print runs the steps in the order a receipt needs: day, head, items,
 * foot. After a failure halfway the open mark stays, and print refuses until the receipt is
 * cancelled.
 */
#include "qex/printer.h"

#include "platform/database/error.h"
#include "platform/system/settings.h"

#include <QDir>
#include <QSettings>
#include <QSysInfo>

#include <algorithm>

namespace
{

const QString feed(5, '\n'); // brings the last line past the edge where the paper is torn off

} // namespace

Roll rollOf(const Settings &settings)
{
    const int columns = settings.has("cupom/colunas") ? settings.value("cupom/colunas").toInt() : 0;
    // A setting of 100 gives 80 columns and 10 gives 24. A missing line, 0 or text that is no
    // number gives 48.
    return Roll(columns > 0 ? std::clamp(columns, 24, 80) : 48);
}

Printer::Printer(const Settings &settings) : m_roll(rollOf(settings))
{
    const QString line = "cupom/impressora";
    if (!settings.has(line) || settings.value(line).isEmpty())
        throw Refusal(
            "A IMPRESSORA DE CUPOM NÃO ESTÁ CONFIGURADA! FALTA A LINHA \"impressora=\" DO GRUPO [cupom] EM " +
            settings.file());
    const QDir folder = QFileInfo(settings.file()).dir();
    // A relative name counts from the folder of the settings, and an absolute path stays as it is.
    m_device.setFileName(folder.filePath(settings.value(line)));
    m_stateFile = folder.filePath("QEX-" + QSysInfo::machineHostName() + ".ini");
}

QString Printer::device() const
{
    return QDir::toNativeSeparators(m_device.fileName());
}

Printer::State Printer::state() const
{
    // Without the file the day is invalid and no receipt is open, so the first print opens the
    // day.
    const QSettings kept(m_stateFile, QSettings::IniFormat);
    return {QDate::fromString(kept.value("dia").toString(), Qt::ISODate),
            kept.value("cupom_aberto").toBool()};
}

void Printer::openDay()
{
    // The day is kept only after the notice went out, so when the printer fails here, the next
    // print opens the day again.
    write(m_roll.notice("ABERTURA DO DIA") + feed);
    remember("dia", QDate::currentDate().toString(Qt::ISODate));
}

void Printer::openReceipt(const Coupon::Head &head)
{
    connect(); // a printer that is off begins no receipt
    // Marked before the first byte, so that even a head that breaks off counts as open.
    // closeReceipt clears the mark only after the foot was written.
    remember("cupom_aberto", true);
    write(m_roll.head(head));
}

void Printer::sell(const Coupon::Item &item)
{
    write(m_roll.item(item));
}

void Printer::closeReceipt(const Coupon::Payment &payment)
{
    write(m_roll.foot(payment) + feed);
    remember("cupom_aberto", false);
}

void Printer::cancelReceipt()
{
    write(m_roll.notice("CUPOM CANCELADO") + feed);
    remember("cupom_aberto", false);
}

void Printer::connect()
{
    // An unplugged printer must not become a file of its name.
    const bool isFile =
        QFileInfo(m_device).isFile() || m_device.fileName().endsWith(".txt", Qt::CaseInsensitive);
    // ExistingOnly makes open fail on a missing device, where WriteOnly alone would create a file.
    // Append keeps the earlier receipts in a file.
    const QIODevice::OpenMode mode = isFile ? QIODevice::Append : QIODevice::ExistingOnly;
    if (!m_device.isOpen() &&
        !m_device.open(mode | QIODevice::WriteOnly | QIODevice::Text | QIODevice::Unbuffered))
        throw Refusal("IMPRESSORA DESLIGADA OU NÃO ENCONTRADA: " + device() + '\n' + m_device.errorString());
}

void Printer::write(const QString &text)
{
    connect();
    const QByteArray bytes = text.toLatin1();
    if (m_device.write(bytes) != bytes.size())
        throw Refusal("A IMPRESSORA NÃO ACEITOU O TEXTO! VERIFIQUE O PAPEL E O CABO: " + device() + '\n' +
                      m_device.errorString());
}

void Printer::remember(const QString &name, const QVariant &value)
{
    QSettings kept(m_stateFile, QSettings::IniFormat);
    kept.setValue(name, value);
    // setValue may only change memory. sync writes the file now, so that status can report a
    // failure.
    kept.sync();
    if (kept.status() == QSettings::AccessError)
        throw Refusal("NÃO FOI POSSÍVEL GRAVAR " + QDir::toNativeSeparators(m_stateFile));
}

void print(Printer &printer, const Coupon &coupon)
{
    const Printer::State state = printer.state();
    if (state.isReceiptOpen)
        throw Refusal("HÁ UM CUPOM ABERTO NA IMPRESSORA! CANCELE-O PRIMEIRO.");
    if (state.day != QDate::currentDate())
        printer.openDay();
    printer.openReceipt(coupon.head);
    for (const Coupon::Item &item : coupon.items)
        printer.sell(item);
    printer.closeReceipt(coupon.payment);
}
