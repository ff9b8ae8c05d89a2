/*
 * Holds the Portuguese help texts and the list of titles offered for them. The texts sit in a hash
 * keyed by title, which has no order of its own, so a separate list fixes what the help window
 * offers and in which sequence. The window fills its box from helpTopics() and hands the title
 * back to helpText(), so a title is the only link between the two and must be spelled alike in
 * both. Two small templates build the entries that differ only in a few words.
 */
#include "mainwindow/helptopics.h"

#include <QHash>

namespace
{

// Builds the text on finding a record by name or by the arrows. The pieces must fit the sentences
// around them: `shown` follows "Serão" and so brings participle, article and noun together,
// because these change with gender; `record` follows "o cadastro" and brings its own preposition.
// For example, "Peças", "exibidas as peças" and "da peça escolhida" give "clique no ícone Peças",
// "Serão exibidas as peças que possuírem nomes coincidentes" and "o cadastro da peça escolhida".
QString searching(const QString &icon, const QString &shown, const QString &record)
{
    // The literals are joined without anything between them, so each piece that ends inside a
    // sentence needs its trailing space. All three values are put in by one arg() call, which
    // means that a percent sign inside a value is not taken for a placeholder. A new percent sign
    // followed by a digit in the template itself would be.
    return QString(
               "No menu inicial, clique no ícone %1. Digite um pedaço do nome e clique no botão com "
               "reticências ao lado. Serão %2 que possuírem nomes coincidentes ao digitado. Clique no nome "
               "que desejar e será exibido em tela o cadastro %3. Ou ao entrar na tela de cadastro, clique "
               "nas setas azuis no canto superior direito, a seta mais à esquerda trará o primeiro cadastro, "
               "à mais à direito o último cadastro, e as duas do meio trazem os cadastros um a um.")
        .arg(icon, shown, record);
}

// Builds the text on printing a list from a register window. `icon` is the caption as the user
// reads it, without a full stop, since the template adds one: "Peças" gives "clique no ícone
// Peças. Agora clique no botão listar."
QString listing(const QString &icon)
{
    return QString("No menu inicial, clique no ícone %1. Agora clique no botão listar.").arg(icon);
}

// The hash is a local static, so it is built at the first call, when a help text is first asked
// for, and not at program start. Later calls return the same object, and the reference stays valid
// until the program exits.
const QHash<QString, QString> &texts()
{
    // Each key is a title exactly as the user sees it. If a key is entered twice, the later entry
    // replaces the earlier one without notice. Some texts send the reader to another topic by
    // name, such as "veja Consultar Mecânicos", so renaming a title means searching the texts for
    // it as well.
    static const QHash<QString, QString> texts = {
        {"Consultar Mecânicos", searching("Mecânico", "exibidas os mecânicos", "daquele mecânico escolhido")},
        {"Consultar Clientes", searching("Cliente", "exibidos os clientes", "do cliente escolhido")},
        {"Consultar Peças", searching("Peças", "exibidas as peças", "da peça escolhida")},
        {"Consultar Serviços", searching("Serviços", "exibidas os serviços", "do serviço escolhido")},
        {"Consultar Fornecedores",
         searching("Fornecedores", "exibidas os fornecedores", "do serviço escolhido")},
        {"Consultar Seguradoras",
         searching("Seguradoras conveniadas", "exibidas as Seguradoras", "a Seguradora escolhida")},

        {"Cadastrar Mecânicos",
         "Para cadastrar os mecânicos que trabalham em sua  EMPRESA, por quem os serviços em veículos serão "
         "executados, clique no ícone Mecânico, o código é gerado automaticamente, coloca o nome e aperta a "
         "tecla TAB, digita fone, dá TAB e clica em incluir."},
        {"Cadastrar Orçamento",
         "Preencha os dados do orçamento  e clique em incluir, o sistema perguntará se deseja incluir itens, "
         "responda sim. Escolha as peças e os serviços um a um, informe a quantidade de cada item e "
         "clique em Incluir Ítem (F6). Quando o cliente aprovar o orçamento, localize-o e clique em Validar "
         "Orçamento em OS: ele passa a ser uma Ordem de Serviço."},
        {"Cadastrar Peças",
         "No menu inicial, clique no ícone Peças. O código é fornecido pelo usuário (você), complete sempre "
         "todos os campos usando a tecla tab, para mudar de campo. Ao terminar clique em incluir"},
        {"Cadastrar Clientes",
         "No menu inicial, clique no ícone Clientes. O código é gerado automaticamente pelo sistema. "
         "Complete os campos usando a tecla tab, para mudar de campo. Se faltar um campo obrigatório, como "
         "nome, endereço, telefone ou CPF/CGC, o sistema avisará qual é. Ao terminar clique em gravar. "
         "Em Contas a Pagar / Receber e no Arquivo Morto há um botão que abre este cadastro: grave o cliente "
         "e saia, e ele aparecerá naquela tela. Nos orçamentos, cadastre o cliente antes."},
        {"Cadastrar Serviços",
         "No menu inicial, clique no ícone Serviços. O código é fornecido pelo usuário (você), complete os "
         "campos usando a tecla tab, para mudar de campo. Ao terminar clique em gravar. Para ver os serviços "
         "já cadastrados, clique nas setas azuis no canto superior direito; para imprimir todos, clique no "
         "botão listar. Para alterar um serviço, traga o cadastro para a tela, mude o que desejar e clique "
         "em gravar."},
        {"Cadastrar Fornecedores",
         "No menu inicial, clique no ícone Fornecedores. O código é gerado automaticamente pelo sistema. "
         "Complete todos os campos usando a tecla tab, para mudar de campo. Ao terminar clique em incluir."},
        {"Cadastrar Requisições",
         "O índice é gerado automaticamente, para obter a peça  clique no botão com reticências aparecerá "
         "uma listagem com as peças cadastradas, escolha a peça  desejada clicando sobre o nome. Quando o "
         "material chegar, complete a data de entrega, fatura, C.P., vencimento, e seu estoque será "
         "alimentado."},
        {"Cadastrar Seguradoras", "No menu inicial lique em Seguradoras. Preencha o código e o nome da "
                                  "Seguradora. Clique em Incluir."},
        {"Cadastrar Ordem de Serviços",
         "Após a validação do orçamento, localize a OS pelo número ou pelas setas azuis no canto superior "
         "direito. Para completar os dados faltantes ou fazer alterações clique em Ordem de Serviço. O ícone "
         "<Pendente> mostrará os itens pendentes. Ao término do serviço, complete a data de fechamento e "
         "clique em alterar."},

        {"Excluir um Mecânico",
         "No menu inicial, clique no ícone Mecânico,  Consulte o Mecânico (veja Consultar Mecânicos) e "
         "clique no botão Excluir. Porém desaconselhamos tal prática, uma vez que Mecânicos vão e voltam... "
         "além disso toda informação deve ser preservada e não descartada."},
        {"Excluir um Cliente",
         "No menu inicial, clique no ícone Cliente. Consulte o Cliente (veja como consultar Clientes) e "
         "clique no botão excluir. Desaconselhamos veementemente esta prática, salvo por erro no cadastro."},
        {"Excluir uma Peça",
         "No menu inicial, clique no ícone Peças. Consulte a peça (veja como consultar Peças) e clique no "
         "botão excluir. Desaconselhamos veementemente esta prática, salvo por erro no cadastro."},
        {"Excluir um Serviço",
         "No menu inicial, clique no ícone Serviços. Consulte o serviço (veja como consultar Serviços) e "
         "clique no botão excluir. Desaconselhamos veementemente esta prática, salvo por erro no cadastro."},
        {"Excluir um Fornecedor", "No menu inicial, clique no ícone Fornecedor. Consulte o fornecedor (veja "
                                  "como consultar Fornecedor) e clique no botão excluir. Desaconselhamos "
                                  "veementemente esta prática, salvo por erro no cadastro."},
        {"Excluir uma Seguradora",
         "No menu Cadastros, em Cadastros Adicionais, clique em Seguradoras. Consulte a seguradora e clique "
         "no botão excluir. Ela é excluída na hora, sem pedido de confirmação."},

        {"Obter listagem de peças cadastradas", listing("Peças")},
        {"Obter listagem de mecânicos cadastrados", listing("Mecânicos")},
        {"Obter listagem de clientes cadastrados", listing("Clientes")},
        {"Obter listagem de fornecedores cadastrados", listing("Fornecedores")},
        {"Obter listagem de serviços cadastrados", listing("Serviços")},

        {"Fazer o Backup", "Primeiro, sempre antes de fazer cada Backup, formate os disquetes a serem "
                           "utilizados, depois feche o VELMO, e vá para o ícone Util (uma bola azul com uma "
                           "cruz branca), opte por Fazer o Backup e siga as instruções de tela."},
        {"Restaurar o Backup",
         "Esteja ciente que ao se restaurar um Backup, os dados serão substituídos pelos que estão no "
         "disquete, o que pode acarretar em uma volumosa perda de informação. vá para o ícone Util (uma bola "
         "azul com uma cruz branca), opte por Restaurar Backup e siga as instruções de tela."},
        {"Trocar as Senhas",
         "Vá para o Menu Operações e clique em Troca de Senhas. Só terá acesso a este módulo que abrir o "
         "sistema com a senha principal. E só poderá sair desta tela, quando as três senhas forem "
         "preenchidas. Caso se digite as três senhas iguais, o sistema não permitirá mais o acesso."},
        {"Gerar Nota Fiscal",
         "Coloque o nr. da OS., clique na tecla TAB, e aparecerão os dados da OS com os serviços executados. "
         "Complete os dados, espécie (granel, litros, etc.) nº da NF, data de vencimento e emissão, etc. e "
         "os outros dados que faltam e será gerada a Nota fiscal correspondente ao serviço."},
    };
    return texts;
}

} // namespace

// The order here is the order in which the titles are handed to the help window. Each title has
// its entry in texts(); one added here without an entry there would be offered but give an empty
// text.
const QStringList &helpTopics()
{
    // This is a selection: 24 of the 30 texts are listed. The two backup topics, for instance,
    // have a text but are left out, so a text added to the hash does not appear in the window
    // until its title is added here too.
    static const QStringList topics = {
        "Consultar Mecânicos",
        "Consultar Clientes",
        "Consultar Peças",
        "Consultar Serviços",
        "Consultar Fornecedores",
        "Cadastrar Mecânicos",
        "Cadastrar Peças",
        "Cadastrar Serviços",
        "Cadastrar Fornecedores",
        "Cadastrar Seguradoras",
        "Cadastrar Ordem de Serviços",
        "Cadastrar Orçamento",
        "Cadastrar Requisições",
        "Excluir um Mecânico",
        "Excluir uma Peça",
        "Excluir um Fornecedor",
        "Excluir uma Seguradora",
        "Obter listagem de peças cadastradas",
        "Obter listagem de mecânicos cadastrados",
        "Obter listagem de clientes cadastrados",
        "Obter listagem de fornecedores cadastrados",
        "Obter listagem de serviços cadastrados",
        "Gerar Nota Fiscal",
        "Trocar as Senhas",
    };
    return topics;
}

// The title must match a key exactly, with capitals and accents: "Consultar Peças" finds its text,
// "consultar peças" does not. The empty title with which the help window starts finds nothing
// either, so a click without a choice shows an empty text.
QString helpText(const QString &title)
{
    // value() returns an empty string for a missing key, so callers need no check of their own.
    return texts().value(title);
}
