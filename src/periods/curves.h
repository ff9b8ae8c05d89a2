#pragma once

#include "periods/period.h"

// Fill the scratch table TMPETI for an ABC curve: one row for each line of the orders closed in the period.
// The templates add them up and rank them.
void GERACURVAP(Database &database, const Period &period); // parts
void GERACURVAS(Database &database, const Period &period); // services
