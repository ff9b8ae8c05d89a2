/*
 * Runs the frame in which the dates of a repair's stages are typed and saved. The table sets their
 * order, and the constructor ties each date box to the one before it. Command3D32 opens the frame
 * if an order is shown; Command1 writes its fields in one save.
 */
#include "orders/stages.h"

#include "platform/controls/datebox.h"
#include "platform/controls/overlay.h"

namespace
{

// The order of the entries is that of the stages, and each column must have a date box in Frame1.
// The last entry needs no text, as no stage follows it.
const struct {
    QString column;
    QString missing; // said when the next stage is typed before this one
} stages[] = {
    {"PREV", "PREVISÃO ENTREGA NÃO EFETUADA!"}, {"VIST", "VISTORIA NÃO EFETUADA!"},
    {"APRO", "APROVAÇÃO NÃO REALIZADA!"},       {"DESM", "DESMONTAGEM NÃO TERMINADA!"},
    {"FUNI", "FUNILARIA NÃO TERMINADA!"},       {"PINT", "PINTURA NÃO TERMINADA!"},
    {"POLI", "POLIMENTO NÃO TERMINADO!"},       {"MONM", "MONTAGEM MECÂNICA NÃO TERMINADA!"},
    {"MONF", "MONTAGEM FINAL NÃO TERMINADA!"},  {"ACAB", {}},
};

} // namespace

StagesPanel::StagesPanel(OrderWindow &window) : OrderPanel(window)
{
    // Starts at 1 because the first stage has none before it. A date typed in VIST while PREV is
    // empty brings up PREV's text and is cleared again.
    for (std::size_t i = 1; i < std::size(stages); ++i) {
        auto *before = fieldOf<DateBox>(Frame1, stages[i - 1].column);
        auto *box = fieldOf<DateBox>(Frame1, stages[i].column);
        window.onChange(box, [before, box, missing = stages[i - 1].missing] {
            if (box->text().isEmpty() || !before->text().isEmpty())
                return;
            message(missing, "ATENÇÃO");
            box->setText({});
        });
    }
    window.onClick(Command3D32, [this, &window] {
        if (!window.shownOrder())
            return;
        showAmid(Frame1, &window);
        controlOf(Frame1, stages[0].column)->setFocus();
    });
    window.onWrite(control<Button>("Command1"), [this] { GRAVAANDAMENTO(); });
}

void StagesPanel::GRAVAANDAMENTO()
{
    try {
        // Without a shown, open order and the right to change it, nothing is saved and the frame
        // simply closes.
        if (window.shownOrder() && window.isOpen() && window.brumela.allowsChanges())
            window.book().save(window.shownOrder(), [this](Recordset &order) { writeFields(Frame1, order); });
    } catch (const Error &error) {
        return showRefusedWrite(error); // the frame stays open, for another try
    } catch (const Refusal &refusal) {
        // Unlike an Error, a Refusal goes on to the lines below, so the frame closes after the
        // message.
        showError(refusal);
    }
    Command3D32->setFocus();
    Frame1->hide();
}
