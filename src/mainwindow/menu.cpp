/*
 * Describes the main window's menus and toolbar as two constant tables. Small helpers build the
 * halves of a row: gates, which ask BRUMELA at the moment they are called whether the user may go
 * on, and actions, which only record a window, a list or a task. Building the tables opens and
 * prints nothing. Each table is built on the first call of its function and stays the same
 * afterwards, so what depends on the user belongs in a gate, not in an action.
 */
#include "mainwindow/menu.h"

#include "common/modes.h"
#include "mainwindow/mainwindow.h"
#include "platform/windows/brumela.h"

namespace
{

// Makes a gate from the name of a right. The right is looked up at each call of the gate, not
// here, so a table that is built once still follows the BRUMELA it is asked about.
Gate flag(const QString &name)
{
    // The name is captured by value, since the gate outlives the parameter.
    return [name](const BRUMELA &brumela) { return brumela.allows(name); };
}

// Makes a gate that turns away the listed levels. refusesLevels() answers true for a refusal and a
// gate answers false for one, hence the negation.
Gate refuse(const QStringList &levels, const QString &text, const QString &title)
{
    // Copies all three arguments: the callers below pass temporaries, which are gone long before
    // the gate is called.
    return [=](const BRUMELA &brumela) { return !brumela.refusesLevels(levels, text, title); };
}

// These gates are built during static initialisation, and the tables copy them. So menuItems() and
// tools() must not be called from another file's static initialiser: a gate could still be empty
// there, and calling it would throw std::bad_function_call.
const Gate PCD = flag("PCD");
// Guards purchases in two places, menu22 and the button Command3D9.
const Gate PEM = flag("PEM");
const Gate PRM = flag("PRM");
const Gate PRA = flag("PRA");
// Guards the financial reports under menu35. The same lists stand under menu8 with PRA instead, so
// a user with PRA but not PRF still reaches them there.
const Gate PRF = flag("PRF");
const Gate CGE = flag("CGE");
// A pointer to a member serves as a gate as it is: std::function applies it to the BRUMELA that it
// is given. flag() is needed only where a name has to be bound.
const Gate reports = &BRUMELA::allowsReports;
const Gate changes = &BRUMELA::allowsChanges;
// Names two levels, while parameters below names ROOKIE as well. The lists can't be merged without
// changing who reaches the accounts or the system's parameters.
const Gate finance = refuse({"MANTRA", "LORD"}, "ACESSO NEGADO!", "ATENÇÃO");
const Gate parameters = refuse({"MANTRA", "LORD", "ROOKIE"}, "ACESSO NEGADO!", "ATENÇÃO");
// Stands beside finance on menu41 and menu44. As finance names MANTRA too, this gate bars no
// further level there, but it brings a text of its own.
const Gate barsMantra = refuse({"MANTRA"}, "NÃO MEXE AÍ...!", "ATENÇÃO");
const Gate partsUpdate =
    refuse({"MANTRA"}, "DESCULPE, SUA SENHA NÃO PERMITE IMPRESSÃO DESTE RELATÓRIO", "ATENÇÃO!");

// The window is a plain string that has to match a key of allModules(); the compiler can't catch a
// misspelt one. The mode tells apart rows that share a window: menu23 and menu24 both open Form11,
// one with Mode::budgets and the other with Mode::serviceOrders.
Action opens(const QString &window, int mode = 0)
{
    // Members that aren't named keep the defaults of Action, so blocks stays true and the main
    // window waits.
    return {.window = window, .mode = mode};
}

// Like opens(), but the main window doesn't wait. This is a choice of the row and not of the
// window: Form29 is opened beside the main window for OfPeriod::closedOrders, yet blocks it for
// OfPeriod::toPay.
Action opensBeside(const QString &window, int mode = 0)
{
    // Designated initialisers must follow the order of the members in Action, so a member that is
    // moved there has to move here too.
    return {.window = window, .mode = mode, .blocks = false};
}

// For a list that needs neither a title nor a selection from its row. A template may serve several
// rows: RELCLI.RPT is printed by menu131 and by menu1000.
Action prints(const QString &list)
{
    // Each of these helpers sets just one of window, list and task, so an action never asks for
    // two things at once.
    return {.list = list};
}

// Selects the entries of one type that have no payment yet. The condition is put together when the
// table is built and is then reused for every printing. That works because it holds no date; a
// selection by today's date would stay at the day of the first call.
Action printsPending(const QString &list, const QString &title, const QString &type)
{
    return {.list = list,
            .title = title,
            .selection = isNull("CTASPAGAR.PAGAMENTO") && equals("CTASPAGAR.TIPO", type)};
}

// Keeps a member pointer without an object, so the caller supplies the Form2. The task must take
// no arguments and return nothing, and it must be public, as this code is outside the class.
Action runs(void (Form2::*task)())
{
    return {.task = task};
}

// Shared by menu352 and menu1020, whose gates differ, so a change here reaches both. Type "D"
// marks what is to be paid.
Action pendingPayables()
{
    return printsPending("RELAP1.RPT", "LANÇAMENTOS PENDENTES A PAGAR", "D");
}

// The counterpart for type "C", money to receive, with a template of its own. menu353 and menu1021
// share it.
Action pendingReceivables()
{
    return printsPending("RELAR1.RPT", "LANÇAMENTOS PENDENTES A RECEBER", "C");
}

} // namespace

// One item, one line.
// clang-format off

const QList<MenuItem> &menuItems()
{
    // The order of the rows makes the tree, so a row can't be moved on its own. menu19 has level 2
    // after menu1111 with level 1 and lands in its submenu; menu113, again at level 1, leaves it.
    // A row without an action is a submenu only if a deeper row follows: menu62 has none, so it is
    // switched off, and a level 2 row put below it would turn it into a submenu. Reports that
    // appear twice are separate rows, each with its own gates.
    static const QList<MenuItem> items = {
        {0, "menu1", "Cadastros"},
        {1, "menu11", "Clientes", {}, opens("Form4")},
        {1, "menu12", "Fornecedores e Credores", {}, opens("Form5")},
        {1, "menu13", "Mecânicos", {}, opens("Form6")},
        {1, "menu111", "Vendedores", {}, opens("Form8")},
        {1, "menu14", "Serviços", {}, opens("Form3")},
        {1, "menu15", "Linha de Peças", {}, opens("Form93")},
        {1, "menu16", "Peças em Estoque", {}, opens("Form9")},
        {1, "menu1111", "Cadastros Adicionais"},
        {2, "menu19", "Garantias", {}, opens("Form18")},
        {2, "menu17", "Seguradoras", {}, opens("Form10")},
        {2, "menu18", "Convênios", {}, opens("Form22")},
        {2, "menu110", "Contratos", {}, opens("Form19")},
        {1, "menu113", "Relatórios Cadastrais", {PRA}},
        {2, "menu131", "Listagem de Clientes", {PRA, reports}, prints("RELCLI.RPT")},
        {2, "menu132", "Listagem de Fornecedores", {PRA, reports}, prints("RELCRE.RPT")},
        {2, "menu133", "Listagem de Peças - Ordem Alfabética", {PRA, reports}, prints("RELPECZ.RPT")},
        {2, "menu138", "Listagem de Peças - Ordem de Código", {PRA, reports}, prints("RELPEC.RPT")},
        {2, "menu139", "Listagem de Peças - Por Linha", {PRA, reports}, prints("RELPECL.RPT")},
        {2, "menu140", "Listagem de Peças - Por Fabricante", {PRA, reports}, prints("RELPECF.RPT")},
        {2, "menu137", "Listagem de Peças - Balcão", {PRA, reports}, prints("RELBAL.RPT")},
        {2, "menu136", "Listagem de Serviços", {PRA, reports}, prints("RELSER.RPT")},
        {2, "menu135", "Garantias Vencidas", {PRA, reports}, prints("RELGV.RPT")},
        {2, "menu134", "Garantias a Vencer", {PRA, reports}, prints("RELGAV.RPT")},

        {0, "menu5", "Dia a Dia"},
        {1, "menu72", "Marketing", {}, opens("Form21")},
        {1, "menu21", "Check List", {}, opens("Form25")},
        {1, "menu23", "Orçamentos", {}, opens("Form11", Mode::budgets)},
        {1, "menu24", "Ordens de Serviço", {}, opens("Form11", Mode::serviceOrders)},
        {1, "menu26", "Vendas Balcão", {}, opens("Form81")},

        {0, "menu2", "Operacional"},
        {1, "menuativ", "Atualizar Peças Ativas e Inativas", {partsUpdate, changes}, runs(&Form2::updateParts)},
        {1, "bxav", "Baixa Avulsa no Estoque", {}, opens("Form32")},
        {1, "armor", "Arquivo Morto"},
        {2, "armor1", "Arquivar", {reports}, runs(&Form2::askArchiveCode)},
        {2, "armor2", "Consultar", {}, opens("Form61", Mode::budgets)},
        {1, "menu25", "Cotações", {reports}, opens("Form31")},
        {1, "menu22", "Compras de Peças", {PEM}, opens("Form17")},
        {1, "menu27", "Reajuste de Preços", {PRM, finance}, opens("Form26")},
        {1, "menu28", "Vistorias", {}, opens("Form14", Mode::fromMainWindow)},
        {1, "menu29", "Relatórios Operacionais", {PRA}},
        {2, "menu291", "Requisições no Período", {PRA, reports}, opensBeside("Form23", OfMonth::requisitions)},
        {2, "menu292", "Requisições Pendentes", {PRA, reports}, prints("RELREQ.RPT")},
        {2, "menu293", "Vistorias Pendentes", {PRA, reports}, prints("RELVIS.RPT")},
        {2, "menu294", "Vistorias Realizadas", {PRA, reports}, opensBeside("Form23", OfMonth::inspections)},
        {2, "menu295", "Orçamentos Pendentes", {PRA, reports}, prints("RELOS.RPT")},
        {2, "menu296", "Ordens de Serviço Executadas", {PRA, reports}, opensBeside("Form29", OfPeriod::closedOrders)},
        {2, "menum", "Ordens de Serviço no mês", {PRA, PCD, reports}, opensBeside("Form23", OfMonth::itemsSold)},
        {2, "menu297", "Vendas Balcão no Período", {PRA, reports}, opensBeside("Form23", OfMonth::counterSales)},
        {2, "menu298", "Ítens comercializados no Período", {PRA, reports}, opensBeside("Form29", OfPeriod::itemsSold)},

        {0, "menu3", "Financeiro"},
        {1, "menu34", "Contas Bancárias", {finance}, opens("Form12")},
        {1, "menu31", "Centros de Custo", {finance}, opens("Form91")},
        {1, "menu32", "Contas a Pagar / Receber", {finance}, opens("Form13")},
        {1, "menucart", "Cadastro de Juros de Cartões", {finance}, opens("Form37")},
        {1, "menunf", "Emissão de Nota Fiscal", {}, opens("Form7")},
        {1, "menu33", "Emitir NFe", {}, opens("Form38", Mode::printNfe)},
        {1, "menu33v", "Emitir CFe SAT", {}, opens("Form38", Mode::printCfe)},
        {1, "menu33a", "Gerar Nota Fiscal Paulista - Eletrônica", {}, opensBeside("Form29", OfPeriod::stateExport)},
        {1, "menucannfe", "Cancelar NFe", {}, opens("Form38", Mode::cancelNfe)},
        {1, "menu35", "Relatórios Financeiros", {PRF}},
        {2, "menu351", "Notas Fiscais Emitidas no Mês"},
        {2, "menu352", "Pendências a Pagar", {PRF, reports}, pendingPayables()},
        {2, "menu353", "Pendências a Receber", {PRF, reports}, pendingReceivables()},
        {2, "menu354", "Contas a Pagar no Período", {PRF, reports}, opens("Form29", OfPeriod::toPay)},
        {2, "menu356", "Contas Pagas no Período", {PRF, reports}, opens("Form29", OfPeriod::paid)},
        {2, "menu357", "Contas a Receber no Período", {PRF, reports}, opens("Form29", OfPeriod::toReceive)},
        {2, "menu359", "Contas Recebidas no Período", {PRF, reports}, opens("Form29", OfPeriod::received)},

        {0, "menu6", "Estatística"},
        {1, "menu61", "Ponto de Equilíbrio", {CGE}, opens("Form36")},
        {1, "menu62", "Análise das Vendas"},
        {1, "menu63", "Curva ABC - Serviços", {CGE}, opens("Form29", OfPeriod::curveOfServices)},
        {1, "menu64", "Curva ABC - Peças", {CGE}, opens("Form29", OfPeriod::curveOfParts)},
        {1, "menu65", "Resultados e Lucratividade"},

        {0, "menu8", "Relatórios"},
        {1, "menu1000", "Listagem de Clientes", {PRA, reports}, prints("RELCLI.RPT")},
        {1, "menu1001", "Listagem de Fornecedores", {PRA, reports}, prints("RELCRE.RPT")},
        {1, "menu1002", "Listagem de Peças - Ordem Alfabética", {PRA, reports}, prints("RELPECZ.RPT")},
        {1, "menu1003", "Listagem de Peças - Ordem de Código", {PRA, reports}, prints("RELPEC.RPT")},
        {1, "menu1004", "Listagem de Peças - Por Linha", {PRA, reports}, prints("RELPECL.RPT")},
        {1, "menu1005", "Listagem de Peças - Por Fabricante", {PRA, reports}, prints("RELPECF.RPT")},
        {1, "menu1007", "Listagem de Peças - Balcão", {PRA, reports}, prints("RELBAL.RPT")},
        {1, "menu1008", "Listagem de Serviços", {PRA, reports}, prints("RELSER.RPT")},
        {1, "menu1030", "Manutenções Preventivas", {PRA}, opensBeside("Form29", OfPeriod::maintenanceDue)},
        {1, "menu1009", "Garantias Vencidas", {PRA, reports}, prints("RELGV.RPT")},
        {1, "menu1010", "Garantias a Vencer", {PRA, reports}, prints("RELGAV.RPT")},
        {1, "menu1011", "Requisições no Período", {PRA, reports}, opensBeside("Form23", OfMonth::requisitions)},
        {1, "menu1012", "Requisições Pendentes", {PRA, reports}, prints("RELREQ.RPT")},
        {1, "menu1013", "Vistorias Pendentes", {PRA, reports}, prints("RELVIS.RPT")},
        {1, "menu1014", "Vistorias Realizadas", {PRA, reports}, opensBeside("Form23", OfMonth::inspections)},
        {1, "menu1015", "Orçamentos Pendentes", {PRA, reports}, prints("RELOS.RPT")},
        {1, "menu1016", "Ordens de Serviço Executadas", {PRA, reports}, opensBeside("Form29", OfPeriod::closedOrders)},
        {1, "menum2", "Ordens de Serviço no mês", {PCD, reports}, opensBeside("Form23", OfMonth::itemsSold)},
        {1, "menuforma", "Movimentação / Forma de Pagamento", {PRA, reports}, opensBeside("Form29", OfPeriod::salesByPaymentForm)},
        {1, "menujur", "Movimentação / Forma de Pagamento / Juros", {PRA, reports}, opensBeside("Form29", OfPeriod::interestByPaymentForm)},
        {1, "menu1017", "Vendas Balcão no Período", {PRA, reports}, opensBeside("Form29", OfPeriod::counterSales)},
        {1, "menu1018", "Ítens comercializados no Período", {PRA, reports}, opensBeside("Form29", OfPeriod::itemsSold)},
        {1, "menu1019", "Notas Fiscais Emitidas no Mês", {PRA, reports}, opensBeside("Form23", OfMonth::invoices)},
        {1, "menu1028", "Comissão de Mecânicos", {PRA, reports}, opensBeside("Form29", OfPeriod::commissions)},
        {1, "menucomit", "Comissão de Mecânicos - Ítem", {PRA, reports}, opensBeside("Form29", OfPeriod::commissionsByItem)},
        {1, "menu1020", "Pendências a Pagar", {PRA, reports}, pendingPayables()},
        {1, "menu1021", "Pendências a Receber", {PRA, reports}, pendingReceivables()},
        {1, "menu1022", "Contas a Pagar no Período", {PRA, reports}, opens("Form29", OfPeriod::toPay)},
        {1, "menu1024", "Contas Pagas no Período", {PRA, reports}, opens("Form29", OfPeriod::paid)},
        {1, "menu1025", "Contas a Receber no Período", {PRA, reports}, opens("Form29", OfPeriod::toReceive)},
        {1, "menu1027", "Contas Recebidas no Período", {PRA, reports}, opens("Form29", OfPeriod::received)},

        {0, "menu4", "Funções Especiais"},
        {1, "menuag", "Agenda", {}, opens("Form34")},
        {1, "menu41", "Senhas", {barsMantra, finance}, opens("Form53")},
        {1, "menu44", "Usuários", {barsMantra, finance}, opens("Form95")},
        {1, "menu42", "Help", {}, opensBeside("Form20")},
        {1, "menu441", "Parâmetros do Sistema", {parameters}, opens("Form42")},
        {1, "menu43", "Configurar Impressora", {}, runs(&Form2::setUpPrinter)},

        {0, "menu7", "Sair"},
        {1, "menu71", "Tem Certeza?", {}, runs(&Form2::leave)},
    };
    // The list lives until the program ends and never changes, so references to its rows stay
    // valid.
    return items;
}

// The buttons repeat many menu items, and their gates are written out again here. A change of
// rights has to be made in both tables: Form17 asks for PEM in menu22 and in Command3D9, Form13
// for finance in menu32 and in Command3D13. Form33, Form82 and the task remind are offered only
// here.
const QList<Tool> &tools()
{
    // A picture that begins with ":/" is a path into Qt's resources; the others are bare names, as
    // icon themes use them.
    static const QList<Tool> buttons = {
        {"Command3D2", "Manutenções Preventivas", "applications-utilities", {}, opens("Form33", Mode::fromMainWindow)},
        {"Command3D15", "Ordens de Serviços Rápidas", ":/mainwindow/quickorder.svg", {}, opens("Form82", Mode::budgets)},
        {"Command3D11", "Orçamentos / Ordens de Serviços", ":/mainwindow/order.svg", {}, opens("Form11", Mode::budgets)},
        {"Command3D4", "Venda Balcão", ":/mainwindow/counter.svg", {}, opens("Form81", Mode::budgets)},
        {"Command3D10", "Estoque / Peças", ":/mainwindow/parts.svg", {}, opens("Form9")},
        {"Command3D8", "Serviços", ":/mainwindow/services.svg", {}, opens("Form3")},
        {"Command3D9", "Compras", ":/mainwindow/purchases.svg", {PEM}, opens("Form17")},
        {"Command3D1", "Cotações", "tag", {reports}, opens("Form31")},
        {"Command3D3", "Garantias", "preferences-security", {}, opens("Form18")},
        {"Command3D7", "Clientes", "system-users", {}, opens("Form4")},
        {"Command3D6", "Check List", ":/mainwindow/checklist.svg", {}, opens("Form25")},
        {"SSCommand1", "Agenda", "office-calendar", {}, opens("Form34")},
        {"Command3D12", "Fornecedores", "office-address-book", {}, opens("Form5")},
        {"Command3D13", "Contas a Pagar / Receber", "financial-account", {finance}, opens("Form13")},
        {"Command3D14", "O que acontece Hoje ?", "preferences-desktop-notification-bell", {}, runs(&Form2::remind)},
        {"Command3D5", "Sair", "application-exit", {}, runs(&Form2::leave)},
    };
    return buttons;
}

// clang-format on
