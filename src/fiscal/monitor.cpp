#include "fiscal/monitor.h"

#include "common/rules/taxnumber.h"
#include "platform/database/error.h"
#include "platform/system/settings.h"

#include <QDateTime>
#include <QDir>
#include <QRegularExpression>
#include <QTemporaryFile>
#include <QUuid>

namespace
{

const QString filePlace = "{arquivo}";
const QString keyPlace = "{chave}";

QString setting(const Settings &settings, const QString &name)
{
    const QString line = "monitor_fiscal/" + name;
    if (!settings.has(line) || settings.value(line).isEmpty())
        throw Refusal(QString("O MONITOR FISCAL NÃO ESTÁ CONFIGURADO! FALTA A LINHA \"%1=\" DO GRUPO "
                              "[monitor_fiscal] EM %2")
                          .arg(name, settings.file()));
    return settings.value(line);
}

// The access key inside the document goes before the one in its file's name, which anybody may have changed.
QString keyOf(const QString &document)
{
    // A key holds the CNPJ, which may have letters.
    static const QString shape = "([0-9]{6}[0-9A-Z]{12}[0-9]{26})";
    static const QRegularExpression inside(R"(\bId\s*=\s*["'][NC]Fe)" + shape + R"(["'])");
    static const QRegularExpression inName("(?<![0-9])" + shape + "(?![0-9])");
    constexpr qint64 head = 64 * 1024; // the key stands in one of the first elements
    QFile file(document);
    if (!QFileInfo(file).isFile() || !file.open(QIODevice::ReadOnly))
        throw Refusal("ARQUIVO NÃO ENCONTRADO OU ILEGÍVEL!");
    const QString key = inside.match(QString::fromLatin1(file.read(head))).captured(1);
    return key.isEmpty() ? inName.match(QFileInfo(file).fileName()).captured(1) : key;
}

// Whether the path would break out of its place in the command. Between quotes only a quote or a new line
// ends a file name; without quotes, any sign may.
bool breaksCommand(const QString &wording, const QString &path)
{
    static const QRegularExpression endsQuoted(R"(["\p{Cc}\p{Zl}\p{Zp}])");
    static const QRegularExpression endsBare(R"([^\p{L}\p{M}0-9/\\:._-])");
    if (!wording.contains(filePlace))
        return false;
    const bool isQuoted = wording.count('"' + filePlace + '"') == wording.count(filePlace);
    return path.contains(isQuoted ? endsQuoted : endsBare);
}

// The file is made beside its folder and gets its name only when it is whole, and only if the name is free.
bool writeWholeFile(const QByteArray &content, const QString &folder, const QString &name)
{
    QTemporaryFile file(QFileInfo(folder).path() + "/XXXXXX.tmp");
    if (!QDir().mkpath(folder) || !file.open() || file.write(content) != content.size() || !file.flush())
        return false;
    // The monitor may run as another user.
    file.setPermissions(file.permissions() | QFile::ReadGroup | QFile::ReadOther);
    if (!file.rename(folder + '/' + name))
        return false;
    file.setAutoRemove(false);
    return true;
}

} // namespace

MonitorCommand monitorCommand(const Settings &settings, const QString &name, const QString &document)
{
    QString wording = setting(settings, name);
    const QString key = keyOf(document);
    const QString path = QDir::toNativeSeparators(QFileInfo(document).absoluteFilePath());
    if (wording.contains(keyPlace) && key.isEmpty())
        throw Refusal("ESTE ARQUIVO NÃO TRAZ A CHAVE DE 44 NÚMEROS DO DOCUMENTO!");
    if (breaksCommand(wording, path))
        throw Refusal(
            "O NOME DESTE ARQUIVO, OU DE SUA PASTA, TEM SINAIS QUE O COMANDO NÃO ACEITA! RENOMEIE-O.");
    return {name, wording.replace(keyPlace, key).replace(filePlace, path), key};
}

QString monitorFolder(const Settings &settings, const QString &cnpj)
{
    const QString name = taxNumberOf(cnpj);
    if (name.isEmpty())
        throw Refusal("FALTA O CNPJ NO CADASTRO DA EMPRESA!");
    const QString monitor =
        QDir::cleanPath(QFileInfo(settings.file()).dir().filePath(setting(settings, "pasta")));
    // The monitor's folder is never made here: nobody would poll it when the network is down or the setting
    // mistyped.
    if (!QFileInfo(monitor).isDir())
        throw Refusal("PASTA DO MONITOR FISCAL NÃO ENCONTRADA: " + QDir::toNativeSeparators(monitor));
    return monitor + '/' + name;
}

void sendToMonitor(const MonitorCommand &command, const QString &folder)
{
    const QString name = QString("%1-%2-%3.txt")
                             .arg(QDateTime::currentDateTime().toString("yyyyMMdd-hhmmss"), command.name,
                                  QUuid::createUuid().toString(QUuid::Id128).left(8));
    const QByteArray content = command.text.toUtf8() + "\r\n";
    const QString copies = folder + "/Arqs/Bkp_Enviar";
    if (writeWholeFile(content, copies, name)) {
        if (writeWholeFile(content, folder + "/Arqs/Enviar", name))
            return;
        QFile::remove(copies + '/' + name); // the copy would tell of a command that never went out
    }
    throw Refusal("O COMANDO NÃO FOI ENVIADO! NÃO FOI POSSÍVEL GRAVAR EM " +
                  QDir::toNativeSeparators(folder + "/Arqs"));
}
