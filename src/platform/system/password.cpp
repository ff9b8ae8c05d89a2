#include "platform/system/password.h"

#include "platform/database/error.h"

#include <sodium.h>

// A login checks up to five levels, one after the other, so each hash has the cost meant for logins.
QString hashedPassword(const QString &plain)
{
    const QByteArray bytes = plain.toUtf8();
    char hash[crypto_pwhash_STRBYTES];
    if (sodium_init() < 0 ||
        crypto_pwhash_str(hash, bytes.data(), bytes.size(), crypto_pwhash_OPSLIMIT_INTERACTIVE,
                          crypto_pwhash_MEMLIMIT_INTERACTIVE) != 0)
        throw Error(ErrorNumber::OutOfMemory, "memória insuficiente para guardar a senha");
    return QString::fromLatin1(hash);
}

bool isPassword(const QString &hash, const QString &plain)
{
    const QByteArray bytes = plain.toUtf8();
    return sodium_init() >= 0 &&
           crypto_pwhash_str_verify(hash.toLatin1().constData(), bytes.data(), bytes.size()) == 0;
}
