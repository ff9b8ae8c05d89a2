/*
 * Works out a month's result and its break-even revenue anew whenever a typed box changes.
 * MaskEdBox18 holds the revenue, and each line's amount is paired with a box showing its share of
 * that revenue. calculateMargin() has to run before CALCULAFIXAS(), which reads the margin's
 * amount and percentage back from the boxes. The boxes are the only state between the two.
 */
#include "finance/breakeven.h"

Form36::Form36(BRUMELA &brumela, const Handover &given) : Window(brumela, given)
{
    setupUi(this);
    ready();
    LIMPAR();
    onInput(MaskEdBox1, {"NÃO PODE HAVER CUSTO SE NÃO HOUVER VENDA"});
    onInput(MaskEdBox2, {"NÃO PODE HAVER IMPOSTO SE NÃO HOUVER VENDA"});
    onInput(MaskEdBox3, {"NÃO PODE HAVER COMISSÃO SE NÃO HOUVER VENDA",
                         "NÃO PODE HAVER MARGEM DE CONTRIBUIÇÃO SE NÃO HOUVER VENDA"});
    for (MoneyBox *box : {MaskEdBox18, MaskEdBox6, MaskEdBox7, MaskEdBox9, MaskEdBox10})
        onInput(box);
    onClick(Command3D3, [this] { close(); });
    MaskEdBox18->setFocus();
}

void Form36::LIMPAR()
{
    // The loop zeroes MaskEdBox13 too, so its fixed 100 has to be set afterwards.
    for (MoneyBox *box : controlsOf<MoneyBox>(this))
        box->setNumber(0);
    MaskEdBox13->setNumber(100);
}

// `withoutSales` is what the box says while there is no revenue.
void Form36::onInput(MoneyBox *box, const QStringList &withoutSales)
{
    onChange(box, [this, box, withoutSales] {
        // An emptied box counts as 0 in the sums.
        if (box->text().isEmpty())
            box->setNumber(0);
        calculateMargin();
        CALCULAFIXAS();
        // The sums are already refreshed when the warnings appear, and the typed amount is left in
        // its box.
        if (MaskEdBox18->number() > 0 || withoutSales.isEmpty())
            return;
        for (const QString &text : withoutSales)
            message(text, "ATENÇÃO");
        stayIn(MaskEdBox18);
    });
}

void Form36::calculateMargin()
{
    showShare(MaskEdBox1, MaskEdBox14);
    showShare(MaskEdBox2, MaskEdBox15);
    showShare(MaskEdBox3, MaskEdBox16);
    // This has to come first, as the next line reads MaskEdBox4 back. Revenue 10,000, cost 4,000,
    // tax 1,000 and commission 500 give 1,500 here and a margin of 4,500, or 45 %, below.
    showLine(MaskEdBox4, MaskEdBox17, MaskEdBox2->number() + MaskEdBox3->number());
    showLine(MaskEdBox5, MaskEdBox19, MaskEdBox18->number() - MaskEdBox1->number() - MaskEdBox4->number());
}

void Form36::CALCULAFIXAS()
{
    showShare(MaskEdBox6, MaskEdBox20);
    showShare(MaskEdBox7, MaskEdBox21);
    showShare(MaskEdBox9, MaskEdBox23);
    showShare(MaskEdBox10, MaskEdBox24);
    const double fixed =
        MaskEdBox6->number() + MaskEdBox7->number() + MaskEdBox9->number() + MaskEdBox10->number();
    showLine(MaskEdBox8, MaskEdBox22, fixed);
    showLine(MaskEdBox11, MaskEdBox25, MaskEdBox5->number() - fixed);
    const double margin = MaskEdBox19->number() / 100;
    // Fixed costs of 1,800 at a margin of 45 % need a revenue of 1,800 / 0.45 = 4,000. Without a
    // positive margin nothing is divided, and the box shows the fixed costs themselves.
    MaskEdBox12->setNumber(margin > 0 ? fixed / margin : fixed);
}

void Form36::showLine(MoneyBox *box, MoneyBox *percentage, double amount)
{
    box->setNumber(amount);
    showShare(box, percentage);
}

void Form36::showShare(const MoneyBox *box, MoneyBox *percentage)
{
    const double revenue = MaskEdBox18->number();
    // Without a positive revenue the share is 0, which avoids a division by zero.
    percentage->setNumber(revenue > 0 ? box->number() / revenue * 100 : 0);
}
