/*
 * Runs a window that shows one row of one table and finds, adds, changes and deletes such rows.
 * m_shown ties the steps together: 0 means that a new row is being typed, another value is the key
 * of the row on the screen, and save() adds or changes accordingly. A row to be shown is first
 * made current in the recordset; then MOSTRACADASTRO() fills the screen and sets m_shown. Look-ups
 * can move the recordset away from that row, so store() and remove() return to it first. start()
 * makes the recordset and must run before all this.
 */
#include "platform/windows/register.h"

#include "platform/controls/button.h"
#include "platform/controls/field.h"
#include "platform/controls/keyboard.h"
#include "platform/controls/resultlist.h"
#include "platform/database/values.h"
#include "platform/windows/brumela.h"

#include <QScopedValueRollback>

namespace
{

// The rows that meet `wanted`, as a condition on their keys. A piece of a text is thus looked for once, and
// in the column's index: to give rows in the order of their keys, the database would read the whole table.
Condition byKeys(Database &database, const QString &table, const Condition &wanted)
{
    // The aggregate gives one line even when nothing matches. Keys 4 and 9 arrive as "[4,9]", no
    // match as "[]", and the condition then holds for no row.
    Query keys = select(database, "json_group_array(rowid)", table, wanted);
    keys.next();
    return Condition::fromSql("rowid IN (SELECT value FROM json_each(?))", {keys.text(0)});
}

} // namespace

Button *Register::button(const QString &role) const
{
    for (Button *button : controlsOf<Button>(this))
        if (button->role() == role)
            return button;
    return nullptr;
}

void Register::start(const Frame &frame)
{
    ready();
    m_frame = frame;
    m_rows = std::make_unique<Recordset>(frame.database ? *frame.database : *brumela.BDGERAL, frame.table);

    const auto onRole = [this](const QString &role, std::function<void()> action) {
        if (Button *found = button(role))
            onClick(found, std::move(action));
    };
    // Lets save() and remove() notice a code typed over the shown one even in a window without a
    // search by code. An onSearch() with a code box replaces this.
    m_byCode.codeColumn = frame.key;
    for (QWidget *box : controlsOf(this))
        if (columnOf(*box) == frame.key && box->property("rule") == "show")
            m_byCode.code = box;
    if (Button *saves = button("save"))
        onWrite(saves, [this] { save(); });
    if (Button *deletes = button("delete"))
        onWrite(deletes, [this] { remove(); });
    onRole("clear", [this] { clear(); });
    onRole("exit", [this] { close(); });
    onRole("first", [this] { move(&Recordset::moveFirst, false); });
    onRole("previous", [this] { move(&Recordset::movePrevious, m_frame.quietAtEnds); });
    onRole("next", [this] { move(&Recordset::moveNext, m_frame.quietAtEnds); });
    onRole("last", [this] { move(&Recordset::moveLast, false); });
    setShown(0);
    m_frame.first->setFocus();
}

void Register::onSearch(QAbstractButton *button, const Search &wanted)
{
    // The last search set up with a code box decides how asksForAnotherCode() looks up a retyped
    // code.
    if (wanted.code) {
        m_byCode = wanted;
        wanted.code->setProperty("typeOver", true); // a 2 typed over a 1 means 2, not 12
    }
    onClick(button, [this, wanted] { search(wanted); });
    connect(wanted.list, &ResultList::picked, this, [this, wanted](Recordset::Key key) {
        guarded([&] { showRow(key); });
        wanted.text->setFocus();
    });
    connect(wanted.list, &ResultList::givenUp, wanted.text, [this, wanted] {
        // The piece that was searched for is still in the box, unless the search has shown a row or the user
        // has typed on beside the list.
        if (!wanted.showsLast && dynamic_cast<Field &>(*wanted.text).isBrought())
            giveTextBack(wanted.text);
        wanted.text->setFocus();
    });
    if (wanted.besideBoxes) {
        wanted.list->setBesideBoxes();
        followMark(wanted.list);
    }
}

void Register::onKey(QWidget *box, const QString &notFound)
{
    onChange(box, [this, box, notFound] {
        const QString typed = dynamic_cast<Field &>(*box).fieldText();
        if (isBlank(typed))
            return;
        if (rows().findFirst(equals(m_frame.key, typed)))
            return MOSTRACADASTRO();
        message(notFound, "ATENÇÃO");
        foundNothing();
    });
}

// While a new row is being typed nothing happens, as the screen holds no stored row that could be
// mistaken for the one asked for.
void Register::foundNothing()
{
    if (!showsRow())
        return;
    holdBackWrite();
    showOwnCode();
}

void Register::giveTextBack(QWidget *box)
{
    if (showsRow())
        dynamic_cast<Field &>(*box).takeBack();
}

void Register::keepOnly(QWidget *searched)
{
    if (!showsRow())
        return;
    auto &box = dynamic_cast<Field &>(*searched);
    // Taken before LIMPACADASTRO() empties the boxes, and put back afterwards as the only text
    // that is kept.
    const QString typed = box.fieldText();
    LIMPACADASTRO();
    box.setFieldText(typed);
}

// The row on the screen is still the one that would be written.
void Register::showOwnCode()
{
    // The look-up may have left the recordset on another row, so it returns to the shown one
    // before the code is read.
    if (m_byCode.code && rows().moveTo(m_shown))
        dynamic_cast<Field &>(*m_byCode.code).setFieldText(rows().text(m_byCode.codeColumn));
}

void Register::followMark(QAbstractItemView *list)
{
    const auto follow = [this, list] {
        const QModelIndex marked = list->selectionModel()->selectedRows().value(0);
        const Recordset::Key key = marked.data(Qt::UserRole).toLongLong();
        if (!list->isVisible() || !marked.isValid() || key == m_shown)
            return;
        // While this is set, LIMPACADASTRO() leaves the lists open; otherwise showing the marked
        // row would put away the list that the user is moving through.
        const QScopedValueRollback following(m_followingMark, true);
        guarded([&] { showRow(key); });
        // The row was not shown, for instance because the consult flag was refused. The mark goes,
        // or the list would point at one row and the boxes show another.
        if (key != m_shown)
            list->clearSelection();
    };
    connect(list->selectionModel(), &QItemSelectionModel::selectionChanged, this,
            [this, follow] { afterEvent(this, follow); });
}

// m_shown is changed only here, which keeps the delete button in step with it. The boxes keep
// their text, as beginNew() needs.
void Register::setShown(Recordset::Key key)
{
    m_shown = key;
    if (Button *remove = button("delete"))
        remove->setEnabled(key != 0);
    if (key)
        holdBackWrite();
}

void Register::showRow(Recordset::Key key)
{
    // The key may come from a list filled earlier, and the row may have been deleted since.
    if (!rows().moveTo(key))
        return showRefusedWrite(Error(ErrorNumber::RowGone, {}));
    MOSTRACADASTRO();
}

void Register::MOSTRACADASTRO()
{
    if (!m_frame.consult.isEmpty() && !brumela.allows(m_frame.consult))
        return;
    // Clearing sets m_shown to 0 and the new key is set last, so a failure while the boxes are
    // filled leaves no old key for save() to write to.
    LIMPACADASTRO();
    showFields(this, rows());
    setShown(rows().key());
}

void Register::LIMPACADASTRO()
{
    if (!m_followingMark)
        for (ResultList *list : controlsOf<ResultList>(this))
            list->putAway(); // or the list would go on covering the boxes
    clearFields(this);
    setShown(0);
}

bool Register::VALIDACADASTRO()
{
    for (const Required &required : m_frame.required) {
        // With the empty placeholder a box of blanks counts as missing. With the placeholder "0",
        // " 0 " is missing but an empty box passes.
        if (dynamic_cast<Field &>(*required.box).fieldText().trimmed() != required.placeholder)
            continue;
        message(required.text, m_frame.requiredTitle);
        (required.cursor ? required.cursor : required.box)->setFocus();
        return false;
    }
    return true;
}

void Register::GRAVACADASTRO()
{
    writeFields(this, rows());
}

void Register::move(bool (Recordset::*step)(), bool quiet)
{
    // Steps from the recordset's current place, not from m_shown.
    if ((rows().*step)())
        return MOSTRACADASTRO();
    // `quiet` silences only the end of a table that has rows; an empty table is always told about.
    const bool empty =
        rows().database().value("SELECT 1 FROM " + quoted(m_frame.table) + " LIMIT 1").isNull();
    if (!quiet || empty)
        message("NAO HA REGISTROS CADASTRADOS", "ATENÇÃO");
}

void Register::clear()
{
    LIMPACADASTRO();
    m_frame.first->setFocus();
}

bool Register::maySave(bool change)
{
    const QString &flag = change ? m_frame.alter : m_frame.include;
    // The first refusal ends the test, so the user gets one message and not several.
    return brumela.allowsChanges() && (flag.isEmpty() || brumela.allows(flag)) && VALIDACADASTRO();
}

bool Register::mayDelete()
{
    return brumela.allowsChanges() && (m_frame.remove.isEmpty() || brumela.allows(m_frame.remove));
}

void Register::standOnShownRow()
{
    if (!rows().moveTo(m_shown))
        throw Error(ErrorNumber::RowGone, {});
}

// A user who types another code over that of the shown row means the other row. He gets to see it, or is told
// that there is none, and nothing is written. With another name beside it, a code that no row has means a new
// one.
bool Register::asksForAnotherCode(bool saves)
{
    auto *box = dynamic_cast<Field *>(m_byCode.code);
    if (!showsRow() || !box || !box->isTouched() || isBlank(box->fieldText()))
        return false;
    // This moves the recordset even when the answer turns out to be false, so whoever writes
    // afterwards must call standOnShownRow().
    const bool found = rows().findFirst(equals(m_byCode.codeColumn, box->fieldText().trimmed()));
    const bool storesCode = m_byCode.code->property("rule") != "show";
    // With row 7 on the screen, its own code typed again finds key 7, and the action goes on. A
    // code that no row has lets only a save go on: when the box is itself stored, or when it is
    // the number of an entry typed over the shown one.
    if (found ? rows().key() == m_shown
              : saves && (storesCode || (m_frame.number == m_byCode.code && isTypedOver())))
        return false;
    // A refusal stops the save or deletion too, since the code on the screen isn't that of the
    // shown row.
    if (!m_byCode.flag.isEmpty() && !brumela.allows(m_byCode.flag))
        return true;
    if (found) {
        MOSTRACADASTRO();
    } else if (m_byCode.codeNotFound.isEmpty()) {
        // With no text to tell, the shown row gets its code back in the box. Otherwise the typed
        // code stays there to be corrected.
        showOwnCode();
    } else {
        message(m_byCode.codeNotFound, "ATENÇÃO!");
        m_byCode.code->setFocus();
    }
    return true;
}

bool Register::isTypedOver()
{
    if (!m_frame.name || !showsRow())
        return false;
    const auto fieldOf = [](QWidget *box) -> const Field & { return dynamic_cast<const Field &>(*box); };
    // A "0" counts as nothing known, like a blank.
    const auto isKnown = [&](QWidget *box) {
        return !isBlank(fieldOf(box).untouchedText()) && fieldOf(box).untouchedText() != "0";
    };
    const auto isReplaced = [&](QWidget *box) {
        return fieldOf(box).namesAnother() && !isBlank(fieldOf(box).fieldText());
    };
    if (!isReplaced(m_frame.name))
        return false;
    // Whoever has a number is told by it, whatever else is new.
    const bool hasOtherNumber = m_frame.number && isReplaced(m_frame.number);
    // A known number decides alone while its box is filled: another name beside the kept number
    // corrects the row, beside a replaced number it begins a new one.
    if (m_frame.number && isKnown(m_frame.number) && !isBlank(fieldOf(m_frame.number).fieldText()))
        return hasOtherNumber;
    // ANA, of whom only the name was known, may get her CPF and be ANA SILVA now.
    if (extendsName(fieldOf(m_frame.name).fieldText(), fieldOf(m_frame.name).untouchedText()))
        return false;
    const auto isKept = [&](QWidget *box) { return isKnown(box) && !fieldOf(box).namesAnother(); };
    // Also reached when a known number was wiped out, since a blank box replaces nothing. The
    // address then decides; if none of it was known, another name alone makes no new entry.
    return hasOtherNumber ||
           (std::ranges::any_of(m_frame.address, isKnown) && std::ranges::none_of(m_frame.address, isKept));
}

void Register::beginNew()
{
    // With m_shown at 0, save() adds a row. The old code must go unless the user typed it, or the
    // screen would still name the old row.
    setShown(0);
    clearUntouched({m_byCode.code});
}

void Register::clearUntouched(const QList<QWidget *> &boxes)
{
    // A null box, such as m_byCode.code in a window that has none, fails the cast and is skipped.
    for (QWidget *box : boxes)
        if (auto *field = dynamic_cast<Field *>(box); field && !field->isTouched())
            field->setFieldText({});
}

bool Register::isMeantAsNew()
{
    return ask("INCLUIR COMO NOVO REGISTRO?", "ATENÇÃO!");
}

void Register::save()
{
    if (asksForAnotherCode(true))
        return;
    // Another number that is the table's key means another row without asking. In other cases the
    // user decides, and a no goes on as a change of the shown row.
    if (isTypedOver() && ((m_frame.number && columnOf(*m_frame.number) == m_frame.key) || isMeantAsNew()))
        beginNew();
    // Read only now, because beginNew() may just have set m_shown to 0.
    const bool change = showsRow();
    // store() comes last, so that the questions and messages of the gates are over before its
    // transaction begins.
    if (!maySave(change) || !checkBoxes() || !store(change))
        return;
    if (!change && !m_frame.added.isEmpty())
        message(m_frame.added + rows().text(m_frame.key), m_frame.addedTitle);
    guarded([&] { stored(change); }); // whatever fails here, the row must not be typed in again
    LIMPACADASTRO();
    (m_frame.afterSave ? m_frame.afterSave : m_frame.first)->setFocus();
}

// After a failure the screen stays as typed, so that the user can try again.
bool Register::store(bool change)
{
    // Once the row is found, a RowGone is about one of its belongings.
    bool found = !change;
    try {
        Transaction transaction(rows().database());
        if (change) {
            standOnShownRow();
            found = true;
            rows().edit();
        } else {
            rows().addNew();
        }
        GRAVACADASTRO();
        if (change) // only now, since a window's own refusals say more
            SharedRow(this, m_frame.together).check(rows());
        rows().update();
        storeBelongings(change);
        transaction.commit();
        return true;
    } catch (const Overtaken &) {
        // The result is false, so save() doesn't empty the screen, and what merge() leaves there
        // can be looked at and saved again.
        rows().cancelUpdate();
        standOnShownRow();
        SharedRow(this, m_frame.together).merge([this] { MOSTRACADASTRO(); }, [this] { workOutAgain(); });
        return false;
    } catch (const std::exception &error) {
        rows().cancelUpdate();
        // In a change, `found` is still false only if standOnShownRow() failed, so this RowGone is
        // about the row itself.
        if (found || errorNumber(error) != int(ErrorNumber::RowGone)) {
            notStored(error);
        } else if (confirm("ESTE REGISTRO FOI EXCLUÍDO POR OUTRA ESTAÇÃO! DESEJA INCLUÍ-LO NOVAMENTE?",
                           "ATENÇÃO!")) {
            // The second run adds: maySave() now tests the include flag, and `found` starts as
            // true, so this question can't come again. The outer run still returns false and
            // leaves the screen to the inner one.
            setShown(0);
            Register::save();
        }
        return false;
    }
}

void Register::remove()
{
    if (asksForAnotherCode(false) || !mayDelete())
        return;
    // A no also empties the screen, but the row stays stored.
    if (m_frame.asksToDelete && !confirm("Você tem certeza que deseja excluir?", "ATENÇÃO"))
        return clear();
    try {
        Transaction transaction(rows().database());
        // asksForAnotherCode() may have moved the recordset, and remove() deletes the current row.
        standOnShownRow();
        removeBelongings();
        rows().remove();
        transaction.commit();
    } catch (const std::exception &error) {
        showRefusedWrite(error);
        // When the row is gone, the screen is emptied after the message, as there is nothing left
        // to show. After another failure it stays.
        if (errorNumber(error) != int(ErrorNumber::RowGone))
            return;
    }
    clear();
}

// A user who types another name over the row on the screen looks for that name. The code beside it is still
// there only because the row was shown.
bool Register::asksForAnother(const Search &search, const QString &code, const QString &text)
{
    // Row 12, ANA, is shown and BIA is typed over the name: the code is still the row's own but
    // the text differs, so BIA is searched for. Had 13 been typed as well, the code would win.
    return !text.isEmpty() && showsRow() && rows().moveTo(m_shown) &&
           rows().text(search.codeColumn) == code && rows().text(search.textColumn) != text;
}

void Register::search(const Search &search)
{
    const auto typedIn = [](QWidget *box) {
        return box ? dynamic_cast<Field &>(*box).fieldText() : QString();
    };
    // Only the code is trimmed; blanks in the text belong to the piece that is looked for.
    const QString code = typedIn(search.code).trimmed();
    const QString text = typedIn(search.text);
    const QString title = "ATENÇÃO!";
    const auto notFound = [&](QWidget *box, const QString &words) {
        search.list->putAway();
        message(words, title);
        keepOnly(box);
        box->setFocus();
    };

    if (!search.flag.isEmpty() && !brumela.allows(search.flag))
        return;
    if (!code.isEmpty() && !asksForAnother(search, code, text)) {
        if (!rows().findFirst(equals(search.codeColumn, code)))
            return notFound(search.code, search.codeNotFound);
        return MOSTRACADASTRO();
    }
    if (text.isEmpty() || (isBlank(text) && !search.findsBlanks)) {
        message(search.nothingTyped, title);
        return search.text->setFocus();
    }

    const bool plain = search.listed.isEmpty();
    const Condition holdsText = like(search.textColumn, contains(text));
    const Condition wanted = plain ? holdsText : byKeys(rows().database(), m_frame.table, holdsText);
    // Must come before the list opens, because MOSTRACADASTRO() puts the lists away through
    // LIMPACADASTRO().
    if (search.showsLast && rows().findLast(wanted))
        MOSTRACADASTRO();
    const QString column = quoted(search.textColumn);
    const QString key = quoted(rows().table().key);
    Query found = select(rows().database(), key + ", " + (plain ? column : search.listed), m_frame.table,
                         wanted, "ORDER BY " + (plain ? column : key));
    if (!search.list->showRows(found, search.area))
        return notFound(search.text, search.textNotFound);
    // Marks the text as the search's own, so that the handler for a list given up can tell it from
    // later typing and restore the row's text.
    if (!search.showsLast)
        dynamic_cast<Field &>(*search.text).bring(text);
    // Marking the last line sets off followMark(), which shows that row while the list stays open.
    if (search.besideBoxes)
        search.list->setCurrentIndex(search.list->model()->index(search.list->count() - 1, 0));
}
