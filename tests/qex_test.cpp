/*
 * Checks the receipt window against a real output file and reads back what was printed. The Qex
 * fixture seeds one receipt with two items and changes the settings file between steps, so a test
 * can move from a working printer to a missing or failing one. A receipt that broke off has to be
 * cancelled before the next is printed, even from a window opened later.
 */
#include "desk.h"
#include "qex/qexwindow.h"

#include <QFile>
#include <QSettings>

#include <gtest/gtest.h>

namespace
{

class Qex : public testing::Test
{
protected:
    Qex()
    {
        desk.run("INSERT INTO REGISTRO (NOME, ENDERECO, NUMERO, CIDADE, UF, CNPJ) VALUES "
                 "('AUTO MECÂNICA SÃO JOÃO', 'RUA DAS FLORES', '10', 'CAMPINAS', 'SP', '11222333000181')");
        // The second description contains an escape character, which would be a command to a
        // printer. The test below expects a blank in its place.
        desk.run("INSERT INTO CUPON (txtCodigo, txtDescricao, txtQtde, txtValorUnitario) VALUES "
                 "('1234567890123', 'AMORTECEDOR DIANTEIRO ESQUERD', 2, '1.234,50'), "
                 "(NULL, 'ÓLEO' || char(27) || 'i', 3, '0,50')");
        // The amounts agree: 2 x 1.234,50 + 3 x 0,50 = 2.470,50, and the surcharge of 0,50 gives
        // the 2.471,00 paid.
        desk.run(
            "UPDATE CUPON SET CPF = '52998224725', AcrescimoDesconto = 'A', ValorAcrescimoDesconto = ',50', "
            "FormaPagamento = 'CARTÃO', ValorPago = '2.471,00', Mensagem = 'Obrigado, volte sempre!'");
    }

    // Used as a temporary: its destructor writes the change to the file at the end of the
    // statement, so the window reads the new value afterwards.
    QSettings settings() const { return QSettings(desk.brumela.settings.file(), QSettings::IniFormat); }
    QString paper() const
    {
        // A file that can't be opened gives an empty text, the same as an empty one.
        QFile file(desk.brumela.folder + "/CUPONS.TXT");
        return file.open(QIODevice::ReadOnly | QIODevice::Text) ? QString::fromLatin1(file.readAll())
                                                                : QString();
    }
    QString told() { return desk.messages().join('|'); }

    Desk desk;
};

TEST_F(Qex, PrintsWhatItShows)
{
    // The width must be set before the window opens, as the text is laid out for it. At 32 columns
    // the long description breaks after AMORTECEDOR.
    settings().setValue("cupom/colunas", 32);
    Screen form = desk.open<QexWindow>();
    const QString shown = form.find<QPlainTextEdit>("Text1")->toPlainText();
    EXPECT_EQ(shown.mid(shown.indexOf("CPF")), QString("CPF/CNPJ:            52998224725\n"
                                                       "--------------------------------\n"
                                                       "001 1234567890123 AMORTECEDOR\n"
                                                       "DIANTEIRO ESQUERD\n"
                                                       "    2 x 1.234,50        2.469,00\n"
                                                       "002 OLEO i\n"
                                                       "    3 x 0,50                1,50\n"
                                                       "--------------------------------\n"
                                                       "SUBTOTAL                2.470,50\n"
                                                       "ACRESCIMO                   0,50\n"
                                                       "TOTAL R$                2.471,00\n"
                                                       "CARTAO                  2.471,00\n"
                                                       "--------------------------------\n"
                                                       "    Obrigado, volte sempre!\n"
                                                       "    *** SEM VALOR FISCAL ***\n"));
    // The row changes after the window has shown it. The printout must still be what the user saw,
    // not a fresh reading.
    desk.run("UPDATE CUPON SET txtDescricao = 'DE OUTRA MESA'");
    form.press(Qt::Key_Return);
    EXPECT_FALSE(form.isOpen());
    EXPECT_TRUE(paper().contains(shown));
    EXPECT_FALSE(paper().contains("OUTRA MESA"));

    settings().remove("cupom/colunas");
    desk.open<QexWindow>().click("Command1");
    // Both items now have this name, so one receipt contains it twice. The opening of the day is
    // printed once for the two receipts.
    EXPECT_EQ(paper().count("OUTRA MESA"), 2);
    EXPECT_EQ(paper().count("ABERTURA DO DIA"), 1);
    EXPECT_EQ(told(), "");
}

TEST_F(Qex, CancelsAReceiptThatWasBrokenOff)
{
    desk.open<QexWindow>().click("Command1");
    Screen form = desk.open<QexWindow>();
    // The window is already open, so the new printer must be read at the click. Nothing reached
    // it, and therefore there is nothing to cancel.
    settings().setValue("cupom/impressora", "lp0");
    form.click("Command1");
    EXPECT_TRUE(told().contains("NÃO FOI IMPRESSO!\nIMPRESSORA DESLIGADA"));
    form.click("Command2");
    EXPECT_TRUE(told().contains("NÃO HÁ CUPOM ABERTO"));

    // On Linux this device can be opened but refuses each write for lack of space, which breaks
    // the receipt off after its start.
    settings().setValue("cupom/impressora", "/dev/full");
    form.click("Command1");
    EXPECT_TRUE(told().contains("NÃO FOI IMPRESSO!\nA IMPRESSORA NÃO ACEITOU"));
    form.click("Command2").click("Command3");
    EXPECT_TRUE(told().contains("A IMPRESSORA NÃO ACEITOU"));

    settings().setValue("cupom/impressora", "CUPONS.TXT");
    // A new window still knows of the broken receipt and refuses to print another before it is
    // cancelled.
    form = desk.open<QexWindow>().click("Command1");
    EXPECT_TRUE(told().contains("CANCELE-O PRIMEIRO"));
    form.click("Command2").click("Command1");
    EXPECT_EQ(told(), QString("ATENÇÃO!: CUPOM CANCELADO"));
    // Looks just at the text after the cancellation, since the receipt printed at the start
    // already has a total.
    EXPECT_TRUE(paper().section("CUPOM CANCELADO", 1).contains("TOTAL R$"));
}

TEST_F(Qex, PrintsNothingWithoutAPrinterOrASoundReceipt)
{
    // Collects the messages of opening the window and of the click on Command3 together, after
    // checking that printing is disabled.
    const auto refusal = [this] {
        Screen form = desk.open<QexWindow>();
        EXPECT_FALSE(form.isEnabled("Command1"));
        form.click("Command3");
        return told();
    };
    // The printer stays unset for the rest of the test, so the later refusals must name the fault
    // of the receipt in spite of it.
    settings().remove("cupom");
    EXPECT_TRUE(refusal().contains("FALTA A LINHA \"impressora=\""));
    desk.run("UPDATE CUPON SET txtValorUnitario = NULL WHERE txtQtde = 3");
    EXPECT_TRUE(refusal().contains("VALOR INCORRETO"));
    desk.run("DELETE FROM CUPON");
    EXPECT_TRUE(refusal().contains("NÃO HÁ CUPOM PARA IMPRIMIR"));
}

} // namespace
