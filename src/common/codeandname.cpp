#include "common/codeandname.h"

#include "common/rules/typedcode.h"
#include "platform/controls/choices.h"
#include "platform/controls/textbox.h"
#include "platform/database/recordset.h"
#include "platform/database/values.h"
#include "platform/windows/window.h"

namespace
{

// Whether a code says that nobody is meant.
bool isNobodys(const QString &code)
{
    return isBlank(code) || parseNumber(code) == 0;
}

Field &fieldOf(QWidget *box)
{
    return dynamic_cast<Field &>(*box);
}

} // namespace

void CodeAndName::start(Window &window, Database &database) const
{
    code->setTypeOver(true); // as the list beside it, and after the message that a code is unknown
    const auto rows = [&database, table = table] { return Recordset(database, table); };
    // After a look-up that failed, nothing of the former row may stay beside what was typed.
    const auto lookUp = [=, *this, &window](auto changed, QWidget *other) {
        try {
            (this->*changed)(window, rows());
        } catch (...) {
            fieldOf(other).bring({});
            throw;
        }
    };
    const auto lookUpName = [=, *this] { lookUp(&CodeAndName::nameChanged, code); };
    const auto giveCodeBack = keptCode(window, code, name);
    window.onChange(name, [=] {
        giveCodeBack();
        lookUpName();
    });
    window.onChange(code, [=, *this] { lookUp(&CodeAndName::codeChanged, name); });
    // A user who goes from one emptied box to the other may want to empty that one too.
    for (const auto &[box, other] : {std::pair<QWidget *, QWidget *>(code, name), {name, code}})
        window.onLeave(box, [=, *this, &window, other = other] {
            if ((window.focusWidget() != other || !isBlank(fieldOf(box).fieldText())) && !giveCodeBack())
                fillEmptied(rows());
        });
    if (auto *list = qobject_cast<ComboBox *>(name)) {
        list->setSource(database, table, nameColumn, listed);
        QObject::connect(list, &QComboBox::activated, &window, [=] {
            guarded([=] {
                lookUpName();
                list->settle();
            });
        });
    }
}

bool CodeAndName::findNamed(Recordset &rows) const
{
    const auto *list = qobject_cast<ComboBox *>(name);
    if (list && list->pickedKey())
        return rows.moveTo(list->pickedKey());
    const QString typed = fieldOf(name).fieldText();
    return findName(rows, nameColumn, typed,
                    {equals(codeColumn, code->text()), equals(codeColumn, code->untouchedText()), listed}) ||
           (findsPatterns && !isBlank(typed) && rows.findFirst(like(nameColumn, typed) && listed));
}

void CodeAndName::nameChanged(Window &window, Recordset rows) const
{
    if (isBlank(fieldOf(name).fieldText()))
        return emptied(*code);
    if (findNamed(rows)) {
        code->bring(rows.text(codeColumn));
        if (fieldOf(name).fieldText() != rows.text(nameColumn))
            fieldOf(name).setFieldText(rows.text(nameColumn));
        return then(&rows);
    }
    const bool hadCode = !isNobodys(code->text()) &&
                         (onUnknownCode != Passes || rows.findFirst(equals(codeColumn, code->text())));
    if (hadCode)
        code->bring({});
    then(nullptr);
    if (nameUnknown.isEmpty())
        return;
    if (hadCode)
        window.holdBackWrite();
    message(nameUnknown, "ATENÇÃO!");
}

void CodeAndName::codeChanged(Window &window, Recordset rows) const
{
    if (isNobodys(code->text()))
        return emptied(fieldOf(name));
    if (findCodeOrPattern(rows, codeColumn, code->text())) {
        code->setText(rows.text(codeColumn));
        fieldOf(name).bring(rows.text(nameColumn));
        return then(&rows);
    }
    if (!codeUnknown.isEmpty())
        message(codeUnknown, "ATENÇÃO!");
    if (onUnknownCode == Stays)
        return window.stayIn(code);
    if (onUnknownCode == GoesToName) {
        fieldOf(name).markChanged(); // leaving the name puts the code right
        return window.stayIn(name);
    }
    if (findNamed(rows)) { // the code may stand there, but not beside somebody's name
        fieldOf(name).bring({});
        if (codeUnknown.isEmpty())
            window.holdBackWrite();
    }
    then(nullptr);
}

// When the emptied box had taken away what stood in the other one, that says again what the row holds.
void CodeAndName::emptied(Field &other) const
{
    if (emptiesBoth) {
        code->bring({});
        fieldOf(name).bring({});
        then(nullptr);
    } else if (other.isBrought() && isBlank(other.fieldText())) {
        other.takeBack();
        then(nullptr);
    }
}

void CodeAndName::fillEmptied(Recordset rows) const
{
    Field &named = fieldOf(name);
    const bool noCode = isBlank(code->text());
    const bool noName = isBlank(named.fieldText());
    if (noCode == noName || (isClosed() && !(noCode ? *code : named).isTyped()))
        return;
    if (noCode ? !findNamed(rows)
               : isNobodys(code->text()) || !rows.findFirst(equals(codeColumn, code->text()))) {
        if (noCode && named.isTouched())
            code->bring({}); // the emptied box would keep the stored code
        return;
    }
    // The other half stays the user's own if he typed it, and else is stored again with this one.
    if (noCode || !code->isTouched())
        code->bring(rows.text(codeColumn));
    if (noName || !named.isTouched())
        named.bring(rows.text(nameColumn));
    then(&rows);
}

std::function<bool()> keptCode(Window &window, TextBox *code, QWidget *name)
{
    struct Pair {
        QString code, name;
    };
    const auto kept = std::make_shared<Pair>();
    window.onEnter(code, [=] {
        // Not a code that the user has typed in vain: it was refused, or brought no name.
        if (!code->isTyped() || (!code->isChanged() && fieldOf(name).isBrought()))
            *kept = {code->text(), fieldOf(name).fieldText()};
    });
    return [=] {
        // The user has emptied the code (when a rule does that, no text is typed), or it was refused, which
        // leaves it changed.
        const bool isGone = code->isTyped() && (isBlank(code->text()) || code->isChanged());
        if (!isGone || isBlank(kept->code) || isBlank(kept->name) || fieldOf(name).fieldText() != kept->name)
            return false;
        code->takeBack(); // nothing to store, most often
        if (code->text() != kept->code)
            code->bring(kept->code);
        return true;
    };
}
