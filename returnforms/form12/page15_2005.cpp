#include "returnforms/core/return_pages.h"
#include "returnforms/panels/capital_gains.h"

// Chargeable gains, from the year's summary.

namespace {

const BoxPanels kBoxes{GainsAndLosses(), GainsOfInitialPeriod(), GainsOfLaterPeriod(), CapitalGainsRefund()};

const RegisterPages kRegistered{AndLater(Form12Page(15, "2005", "Chargeable gains", kBoxes, "REFNO"))};

}  // namespace
