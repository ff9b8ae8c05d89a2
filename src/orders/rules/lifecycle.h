#pragma once

#include "orders/rules/instalments.h"
#include "orders/rules/lines.h"
#include "platform/database/error.h"

#include <functional>

// The life of an order: a budget has no number (OS), an order has one, and a closed one has FECHAMENTO. Its
// state lies in the stored row, so every step here is one transaction that first reads the row again. A step
// that the row does not allow throws a Refusal and changes nothing.
//
// While an order is closed, and only then, its parts are out of stock and its receivables are in the ledger.
class OrderBook
{
public:
    // Sets the columns that a window has boxes for, in the row being added or changed.
    using Boxes = std::function<void(Recordset &)>;

    OrderBook(Database &general, Database &fiscal, const OrderProfile &profile);

    qint64 create(const Boxes &boxes); // gives the code
    void save(qint64 order, const Boxes &boxes);
    void changeLines(qint64 order, const Boxes &boxes, const std::function<void(OrderLines &)> &step);
    // Gives a budget its number. A closed budget gets only the number and its opening date, and the boxes are
    // not stored.
    void validate(qint64 order, const Boxes &boxes);
    // `bill` is the one that the user has seen: when the lines add up to something else, nothing is closed.
    // `agreement` names the cost centre of the receivables, in the place of the order's CONVENIO.
    void close(qint64 order, const Boxes &boxes, OrderBill bill, const QDate &date,
               const std::optional<QString> &agreement = {});

    enum class Reopening { Done, NotPossible, HasPaidReceivables };
    Reopening reopen(qint64 order, bool evenIfPaid);

    void remove(qint64 order); // its lines stay

    // Whether a step has set the discount to 0, because the order came to less than the discount.
    bool hasDroppedDiscount() const { return m_droppedDiscount; }

private:
    Recordset stored(qint64 order);
    Recordset storedOpen(qint64 order);
    void SOMAITENS(Recordset &row);
    void storeCostsHoursAndTaxes(Recordset &row, const LineSums &sums);

    Database &m_general;
    Database &m_fiscal;
    const OrderProfile &m_profile;
    bool m_droppedDiscount = false;
};

// Another desk has changed what this desk was about to store or bill. The user is to see the change first.
struct ChangedElsewhere : Refusal {
    explicit ChangedElsewhere(const QString &what)
        : Refusal(what + " EM OUTRA ESTAÇÃO! CONFIRA OS VALORES E TORNE A GRAVAR.", "ATENÇÃO")
    {
    }
};
inline const QString linesChanged = "OS ÍTENS DESTA O.S FORAM ALTERADOS";
inline const QString billChanged = "O PAGAMENTO DESTA O.S FOI ALTERADO";

inline const QString orderIsClosed = "ESTA O.S JÁ ESTÁ FECHADA!";
inline const QString orderNotFound = "ORÇAMENTO NÃO ENCONTRADO";
inline const QString orderIsValidated = "ORÇAMENTO JÁ VALIDADO!";
