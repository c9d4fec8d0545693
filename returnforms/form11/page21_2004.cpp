#include "returnforms/core/return_pages.h"
#include "returnforms/panels/capital_gains.h"

// Capital gains tax by part of the year and rate; for 2004 with the reliefs, for 2005 with the gains and losses.

namespace {

const BoxPanels kBoxes2004{CapitalGainsReliefs(), GainsOfInitialPeriod(), GainsOfLaterPeriod(), CapitalGainsRefund()};
const BoxPanels kBoxes2005{GainsAndLosses(), GainsOfInitialPeriod(), GainsOfLaterPeriod(), CapitalGainsRefund()};

const RegisterPages kRegistered{
    IfSwitchedOn(Form11Page(21, "2004", "Capital gains tax", kBoxes2004)),
    AndLater(Form11Page(21, "2005", "Capital gains tax", kBoxes2005)),
};

}  // namespace
