#pragma once

#include "vehiclecare/coverage.h"
#include "vehiclecare/ui_contracts.h"

// Service contracts. Saving one marks its customer; only the customer register takes the mark away.
class Form19 : public Coverage, private Ui::Form19
{
public:
    Form19(BRUMELA &brumela, const Handover &given);

protected:
    void storeBelongings(bool change) override;
};
