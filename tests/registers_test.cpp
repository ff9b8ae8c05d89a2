#include "desk.h"

#include "costcentres.h"

#include <gtest/gtest.h>

namespace
{

const QStringList noRow = {"ATENÇÃO: NAO HA REGISTROS CADASTRADOS"};

} // namespace

// The whole life of the smallest register: what holds here holds for all of them.
TEST(Registers, CostCentresAreKept)
{
    Desk desk;
    Screen form = desk.open<Form91>();
    EXPECT_TRUE(desk.hub->isBlocked());
    EXPECT_EQ(form.focus(), "Text2");

    form.click("Command3D13");
    EXPECT_EQ(desk.messages(), noRow);
    form.type("Text2", "  ").click("Command3D17");
    EXPECT_EQ(desk.messages(), QStringList{"ATENÇÃO!: PREENCHIMENTO OBRIGATORIO - CENTRO DE CUSTO"});

    for (const char *name : {"OFICINA", "PINTURA", "FROTA"})
        form.type("Text2", name).click("Command3D17");
    EXPECT_EQ(desk.messages().last(), "Inclusão: Centro de Custo Cadastrado com Código: 3");
    EXPECT_EQ(form.text("Text2"), "");

    // After an addition the new row is the current one.
    form.click("Command3D13");
    EXPECT_EQ(desk.messages(), noRow);
    form.click("Command3D10");
    EXPECT_EQ(form.text("Text1") + form.text("Text2"), "2PINTURA");

    form.type("Text2", "FUNILARIA").click("Command3D17");
    EXPECT_EQ(desk.value("SELECT group_concat(XCONTA) FROM CUSTOS"), "OFICINA,FUNILARIA,FROTA");
    EXPECT_TRUE(desk.messages().isEmpty());

    // A row deleted leaves a gap from which the moves go on.
    form.click("Command3D11").click("Command3D13");
    EXPECT_TRUE(form.isEnabled("Command3D16"));
    desk.answer = false;
    form.click("Command3D16");
    EXPECT_FALSE(form.isEnabled("Command3D16"));
    EXPECT_EQ(desk.value("SELECT count(*) FROM CUSTOS"), "3");
    desk.answer = true;
    form.click("Command3D11").click("Command3D13").click("Command3D16").click("Command3D13");
    EXPECT_EQ(form.text("Text2"), "FROTA");

    form.click("Command3D14");
    EXPECT_FALSE(form.isOpen());
    EXPECT_FALSE(desk.hub->isBlocked());
}
