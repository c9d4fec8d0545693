#include "returnforms/core/return_pages.h"
#include "returnforms/panels/accounts_abroad.h"

// Foreign life policies, and offshore funds in the EU.

namespace {

const BoxPanels kBoxes{
    EuOffshoreFunds(),
    ForeignLifePolicies(),
    NewLifePolicies(),
    From(2005, NewEuOffshoreFunds()),
};

constexpr const char* kTitle = "Foreign life policies and offshore funds";
const RegisterPages kRegistered{
    Form11Page(14, "2004", kTitle, kBoxes, "TE12"),
    AndLater(Form11Page(14, "2005", kTitle, kBoxes, "TE12")),
};

}  // namespace
