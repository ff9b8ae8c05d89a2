#include "costcentres.h"

Form91::Form91(BRUMELA &brumela, const Handover &given)
    : Form91(brumela, given,
             {.window = "Cadastro de Centros de Custo",
              .nameLabel = "Centro de Custo:",
              .nameColumn = "XCONTA",
              .frame = {.table = "CUSTOS",
                        .key = "XCONPG",
                        .added = "Centro de Custo Cadastrado com Código: ",
                        .required = {{nullptr, "PREENCHIMENTO OBRIGATORIO - CENTRO DE CUSTO"}}}})
{
}

Form93::Form93(BRUMELA &brumela, const Handover &given)
    : Form91(brumela, given,
             {.window = "Cadastro de Linha de Peças / Produtos",
              .nameLabel = "Nome da Linha:",
              .nameColumn = "NOME",
              .frame = {.table = "LINHA",
                        .key = "CODIGO",
                        .added = "Linha Cadastrada com Código: ",
                        .required = {{nullptr, "PREENCHIMENTO OBRIGATORIO - NOME"}}}})
{
}

Form91::Form91(BRUMELA &brumela, const Handover &given, Texts texts) : Register(brumela, given)
{
    setupUi(this);
    setWindowTitle(texts.window);
    Label2->setText(texts.nameLabel);
    Text1->setProperty("column", texts.frame.key);
    Text2->setProperty("column", texts.nameColumn);
    texts.frame.required.first().box = Text2;
    texts.frame.first = Text2;
    start(texts.frame);
}
