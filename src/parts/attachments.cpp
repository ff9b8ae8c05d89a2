/*
 * Lets the user browse folders and attach up to ten file paths to one part or order. A file
 * clicked in the folder lists goes to Text12, from where add copies it into the first free slot; a
 * file clicked in a slot goes to Text11, ready to be opened. The slots are only boxes on the
 * screen until closeEvent calls store, which writes them to the row that showSlots found.
 */
#include "parts/attachments.h"

#include "common/modes.h"
#include "platform/controls/boxes.h"
#include "platform/database/values.h"
#include "platform/system/programs.h"
#include "platform/windows/brumela.h"

#include <QCloseEvent>

namespace
{

constexpr int slotCount = 10;
constexpr int longestPath = 200;

void checkLength(const QString &path)
{
    // A path of exactly 200 characters passes; 201 are refused.
    if (path.size() > longestPath)
        throw Refusal(QString("O CAMINHO DO ANEXO NÃO PODE PASSAR DE %1 CARACTERES!").arg(longestPath));
}

void fill(QListWidget *list, const QStringList &names, const QString &icon)
{
    const QIcon picture = QIcon::fromTheme(icon);
    list->clear();
    for (const QString &name : names)
        list->addItem(new QListWidgetItem(picture, name));
}

} // namespace

// Only filesOfPart works on PECAS; every other mode means OS. alterFlag and the window title
// follow the same split and have to change with it.
Form28::Form28(BRUMELA &brumela, const Handover &given)
    : Window(brumela, given),
      m_rows(*brumela.BDGERAL, given.MODO == Mode::filesOfPart ? QString("PECAS") : QString("OS"))
{
    setupUi(this);
    ready();
    if (given.MODO != Mode::filesOfPart)
        setWindowTitle("Arquivos Anexos ao Cadastro da OS");
    addFileLists();
    showSlots();
    onClick(Command1, [this] { openPath(Text11->text()); });
    onClick(Command2, [this] { close(); });
    onClick(Command3, [this] { openPath(Text12->text()); });
    onClick(Command4, [this] { add(); });
    Dir1->setFocus();
}

// ACN is also the permission that Form9 asks for before it saves a changed part.
QString Form28::alterFlag() const
{
    return given.MODO == Mode::filesOfPart ? QString("ACN") : QString("ACD");
}

void Form28::addFileLists()
{
    QStringList drives;
    for (const QFileInfo &drive : QDir::drives())
        drives.append(QDir::toNativeSeparators(drive.filePath()));
    Drive1->setEntries(drives);
    // On Windows the current path "C:/work" becomes "C:\work" here, which starts with the entry
    // "C:\", so that drive is preselected.
    for (const QString &drive : drives)
        if (QDir::toNativeSeparators(QDir::currentPath()).startsWith(drive, Qt::CaseInsensitive))
            Drive1->setText(drive);
    for (QListWidget *list : {Dir1, File1})
        giveBoxColours(list);

    // textActivated comes only from a user's choice, so preselecting the drive lists nothing; the
    // call at the end of this method fills the lists for the first time.
    connect(Drive1, &QComboBox::textActivated, this, &Form28::showFolder);
    connect(Dir1, &QListWidget::itemActivated, this,
            [this](const QListWidgetItem *folder) { showFolder(m_folder.filePath(folder->text())); });
    const auto choose = [this](const QListWidgetItem *file) {
        Text12->setText(QDir::toNativeSeparators(m_folder.filePath(file->text())));
    };
    connect(File1, &QListWidget::itemClicked, this, choose);
    connect(File1, &QListWidget::itemActivated, this, choose);
    showFolder(QDir::currentPath());
}

void Form28::showFolder(const QString &path)
{
    // cleanPath resolves the ".." entry: from "C:/a/b" it brings "C:/a/b/..", which becomes
    // "C:/a".
    m_folder.setPath(QDir::cleanPath(path));
    Folder->setText(QDir::toNativeSeparators(m_folder.path()));
    // The parent entry is filtered out here and put back by hand, so that it comes first and is
    // absent at a root.
    QStringList folders = m_folder.entryList(QDir::Dirs | QDir::NoDotAndDotDot);
    if (!m_folder.isRoot())
        folders.prepend(".."); // leads out of an unreadable folder too
    fill(Dir1, folders, "folder");
    fill(File1, m_folder.entryList(QDir::Files), "text-x-generic");
    Dir1->setCurrentRow(0);
}

void Form28::showSlots()
{
    // When no row has this code, m_key stays 0, which makes the slots read-only and lets add
    // refuse.
    if (m_rows.findFirst(equals("CODIGO", given.CODANEXO))) {
        m_key = m_rows.key();
        showFields(Slots, m_rows);
    }
    const bool mayChange = m_key && brumela.NIVELACESSO != "LORD" && brumela.holds(alterFlag());
    for (int number = 1; number <= slotCount; ++number) {
        // The boxes are appended in the order ANEXO1 to ANEXO10, so index i is slot i + 1. The
        // message in add counts on that.
        auto *slot = fieldOf<TextBox>(this, "ANEXO" + QString::number(number));
        slot->setReadOnly(!mayChange);
        // Enter chooses the slot's file, as a click does.
        connect(slot, &QLineEdit::returnPressed, this, [this, slot] {
            Text11->setText(slot->text());
            Command1->setFocus();
        });
        m_slots.append(slot);
    }
}

bool Form28::eventFilter(QObject *object, QEvent *event)
{
    // The cast gives null for anything but a TextBox, and null is never among the slots. The event
    // is passed on afterwards, so the box still gets its click.
    auto *box = qobject_cast<TextBox *>(object);
    if (event->type() == QEvent::MouseButtonRelease && m_slots.contains(box))
        Text11->setText(box->text());
    return Window::eventFilter(object, event);
}

// With its folder in front, no name can pass for an option of the program that opens it.
void Form28::openPath(const QString &path) const
{
    // An empty path would turn into the current folder here, which is why the test below looks at
    // path and not at file.
    const QString file = QDir::toNativeSeparators(QFileInfo(path.trimmed()).absoluteFilePath());
    if (!isBlank(path) && !openFile(brumela.settings, file))
        message("ESTE TIPO DE ARQUIVO FALTA EM [anexos], NO ARQUIVO " + brumela.settings.file(), "ATENÇÃO!");
}

void Form28::add()
{
    const QString path = Text12->text();
    if (!brumela.allowsChanges() || !brumela.allows(alterFlag()) || isBlank(path))
        return;
    if (!m_key)
        throw Refusal("REGISTRO NÃO ENCONTRADO!");
    checkLength(path);
    for (int i = 0; i < slotCount; ++i)
        if (m_slots[i]->text() == path)
            return message(QString("VOCÊ JÁ INCLUIU ESTE ANEXO... VEJA O ÍTEM %1!").arg(i + 1), "ATENÇÃO");
    // With all ten slots filled nothing is added. A slot that gets the path is also marked as
    // changed, because store looks only at isChanged to decide whether there is anything to write.
    const auto free = std::ranges::find_if(m_slots, isBlank, &TextBox::text);
    if (free == m_slots.end())
        return;
    (*free)->setText(path);
    (*free)->markChanged();
}

SharedRow Form28::sharedRow() const
{
    return {Slots, {.lines = numbered("ANEXO#", slotCount)}};
}

// Returns true when nothing was changed, too, so that an untouched window closes without a
// transaction. After a caught failure it returns false, and closeEvent then asks the user.
bool Form28::store()
try {
    QList<TextBox *> changed = m_slots;
    // This filters a copy; m_slots itself must keep its ten boxes in order.
    changed.removeIf([](const TextBox *slot) { return !slot->isChanged(); });
    if (changed.isEmpty())
        return true;
    // Paths can also be typed straight into a slot, past the check in add.
    for (const TextBox *slot : changed)
        checkLength(slot->text());
    Transaction transaction(m_rows.database());
    // The row was found when the window opened and may have been deleted since.
    if (!m_rows.moveTo(m_key))
        throw Error(ErrorNumber::RowGone, {});
    // The check comes before the edit and inside the same transaction as the write.
    sharedRow().check(m_rows);
    m_rows.edit();
    writeFields(Slots, m_rows);
    m_rows.update();
    transaction.commit();
    return true;
} catch (const Overtaken &) {
    sharedRow().merge([this] { showFields(Slots, m_rows); });
    return false;
} catch (const std::exception &error) {
    showRefusedWrite(error);
    return false;
}

void Form28::closeEvent(QCloseEvent *event)
{
    // The question appears only if store returned false. Answering no keeps the window open, with
    // its paths still in the boxes.
    if (store() || confirm("SAIR SEM GRAVAR OS ANEXOS?", "ATENÇÃO!"))
        Window::closeEvent(event);
    else
        event->ignore();
}
