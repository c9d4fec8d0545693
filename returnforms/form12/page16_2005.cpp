#include "returnforms/core/return_pages.h"
#include "returnforms/panels/incentives.h"

// Reliefs for buildings under incentive schemes, of the client and the spouse together.

namespace {

const BoxPanels kBoxes = PropertyIncentives("HH", "GUEST");

const RegisterPages kRegistered{AndLater(Form12Page(16, "2005", "Property-based incentives", kBoxes, "REFNO BCODE"))};

}  // namespace
