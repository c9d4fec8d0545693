#include "returnforms/core/return_pages.h"
#include "returnforms/panels/capital_gains.h"
#include "returnforms/panels/self_assessment.h"

// The last page up to 2003, which is page 18 from 2002 on: self-assessment and capital gains.

namespace {

const BoxPanels kBoxes{
    SelfAssessment(),
    Disposals(),
    ConnectedParties(),
    GainsAndLossesClaimed(),
    Until(2002, GainsOfYear()),
    From(2003, GainsOfInitialPeriod()),
    From(2003, GainsOfLaterPeriod()),
    RolledOverGains(),
    CapitalGainsReliefs(),
    From(2003, CapitalGainsRefund()),
};

ReturnPage LastPage(int page, const char* year) {
  return IfSwitchedOn(Form11Page(page, year, "Self-assessment, capital gains", AmountsAs(Fmt::None2, kBoxes)));
}

const RegisterPages kRegistered{LastPage(10, "2001"), LastPage(18, "2002"), LastPage(18, "2003")};

}  // namespace
