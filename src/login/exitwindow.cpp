#include "exitwindow.h"

Form27::Form27() = default;
