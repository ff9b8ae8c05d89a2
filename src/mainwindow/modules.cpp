#include "modules.h"

#include "agreements.h"
#include "cardinterest.h"
#include "costcentres.h"
#include "customers.h"
#include "help.h"
#include "insurers.h"
#include "levelpasswords.h"
#include "services.h"
#include "users.h"
#include "workshop.h"

namespace
{

using Opener = void (*)(Window &opener, int mode, bool blocks);

template <class Form> void openForm(Window &opener, int mode, bool blocks)
{
    if (blocks)
        opener.open<Form>({.MODO = mode});
    else
        opener.openBeside<Form>({.MODO = mode});
}

// One line makes every item that opens the window come alive.
const QHash<QString, Opener> modules = {
    {"Form3", openForm<Form3>},   // services
    {"Form4", openForm<Form4>},   // customers
    {"Form10", openForm<Form10>}, // insurers
    {"Form20", openForm<Form20>}, // help
    {"Form22", openForm<Form22>}, // agreements
    {"Form37", openForm<Form37>}, // card interest
    {"Form42", openForm<Form42>}, // workshop's record
    {"Form53", openForm<Form53>}, // level passwords
    {"Form91", openForm<Form91>}, // cost centres
    {"Form93", openForm<Form93>}, // part lines
    {"Form95", openForm<Form95>}, // users
};

} // namespace

bool hasModule(const QString &window)
{
    return modules.contains(window);
}

void openModule(Window &opener, const QString &window, int mode, bool blocks)
{
    if (const Opener open = modules.value(window))
        open(opener, mode, blocks);
}
