/*
 * Replaces the passwords of three levels, storing their hashes in DAMUS. save() writes only after
 * CONFERESENHAS has passed all three boxes, so a refused entry leaves the stored ones as they
 * were.
 */
#include "login/levelpasswords.h"

#include "platform/database/recordset.h"
#include "platform/system/password.h"
#include "platform/windows/brumela.h"

namespace
{

constexpr int length = 6;

const QString title = "ATENÇÃO!";
const QString tooShort = "A SENHA DEVE CONTER 6 (SEIS) LETRAS!";
const QString repeated = "A SENHA NÃO DEVE SER REPETIDA!";

} // namespace

Form53::Form53(BRUMELA &brumela, const Handover &given) : Window(brumela, given)
{
    setupUi(this);
    ready();
    onClick(Command3D1, [this] { save(); });
    onClick(Command3D2, [this] { close(); });
    Text1->setFocus();
}

void Form53::save()
{
    if (!brumela.allows("ACW") || !CONFERESENHAS())
        return;
    try {
        Recordset passwords(*brumela.BDGERAL, "DAMUS");
        passwords.edit();
        passwords.set("NOTRE1", hashedPassword(Text1->text()));
        passwords.set("NOTRE2", hashedPassword(Text2->text()));
        passwords.set("NOTRE3", hashedPassword(Text3->text()));
        passwords.update();
    } catch (const Error &error) {
        return showRefusedWrite(error);
    }
    close();
}

bool Form53::CONFERESENHAS()
{
    const QList<TextBox *> boxes = {Text1, Text2, Text3};
    QStringList typed;
    for (const TextBox *box : boxes)
        typed.append(box->text());
    // Tested before the duplicates, or two empty boxes would be reported as a repeated password.
    if (typed.contains("")) {
        message(tooShort, title);
        return false;
    }
    // Gives the number of entries taken out: ABCDEF, ABCDEF, GHIJKL gives 1. Past this check the
    // list still holds all three.
    if (typed.removeDuplicates() > 0) {
        message(repeated, title);
        return false;
    }
    for (TextBox *box : boxes) {
        if (box->text().size() == length)
            continue;
        message(tooShort, title);
        // The user starts over with empty boxes, at the first one of wrong length.
        clearFields(this);
        box->setFocus();
        return false;
    }
    // Whoever shares a password with one of the two levels that have no box here would enter at that level.
    Recordset stored(*brumela.BDGERAL, "DAMUS");
    // Only hashes are stored, so isPassword has to test the typed texts against both levels.
    for (const QString &hash : {stored.text("NOTRE4"), stored.text("NOTRE5")})
        for (const QString &password : std::as_const(typed))
            if (isPassword(hash, password)) {
                message(repeated, title);
                return false;
            }
    return true;
}
