#include "returnforms/core/return_pages.h"
#include "returnforms/panels/incentives.h"

// Reliefs for buildings under incentive schemes, of the client and the spouse together.

namespace {

const RegisterPages kRegistered{
    Form11Page(22, "2004", "Property-based incentives", PropertyIncentives()),
    AndLater(Form11Page(22, "2005", "Property-based incentives", PropertyIncentives())),
};

}  // namespace
