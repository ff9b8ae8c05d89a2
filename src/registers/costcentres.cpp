/*
 * Runs one window over two tables, CUSTOS for Form91 and LINHA for Form93. Both public
 * constructors just fill a Profile and hand it to the protected one, which takes the texts, the
 * columns and the register's settings from it.
 */
#include "registers/costcentres.h"

Form91::Form91(BRUMELA &brumela, const Handover &given)
    : Form91(brumela, given,
             {.title = "Cadastro de Centros de Custo",
              .table = "CUSTOS",
              .codeColumn = "XCONPG",
              .nameColumn = "XCONTA",
              .nameLabel = "Centro de Custo:",
              .added = "Centro de Custo Cadastrado com Código: ",
              .nameMissing = "PREENCHIMENTO OBRIGATORIO - CENTRO DE CUSTO"})
{
}

Form93::Form93(BRUMELA &brumela, const Handover &given)
    : Form91(brumela, given,
             {.title = "Cadastro de Linha de Peças / Produtos",
              .table = "LINHA",
              .codeColumn = "CODIGO",
              .nameColumn = "NOME",
              .nameLabel = "Nome da Linha:",
              .added = "Linha Cadastrada com Código: ",
              .nameMissing = "PREENCHIMENTO OBRIGATORIO - NOME"})
{
}

Form91::Form91(BRUMELA &brumela, const Handover &given, const Profile &profile) : Register(brumela, given)
{
    setupUi(this);
    setWindowTitle(profile.title);
    Label2->setText(profile.nameLabel);
    // The two tables name their columns differently, so the boxes learn them here, before start(),
    // whose key is the same code column as that of Text1.
    Text1->setProperty("column", profile.codeColumn);
    Text2->setProperty("column", profile.nameColumn);
    start({.table = profile.table,
           .key = profile.codeColumn,
           .added = profile.added,
           .required = {{Text2, profile.nameMissing}},
           .first = Text2});
}
