#include "returnforms/core/foreign_account_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form11/moved_panels.h"

// Foreign life policies, and offshore funds in the EU.

namespace {

/// In 2004 the box says who took out a policy, from 2005 on which one.
void FillNewLifePolicies(PageRun& run) {
  for (const auto& [field, who] : {std::pair("TE9_S", "SELF"), std::pair("TE9_SP", "SPOUSE")}) {
    if (ReturnParam.TaxYear != "2004")
      run.Set(field, GetNewForeignLifePolicyNameAndAddress(who));
    else if (CountNewForeignLifePolicies(who) > 0)
      run.Set(field, who);
  }
}

const BoxPanels kBoxes{
    {.heading = "Offshore funds in the EU",
     .boxes = {{"Income", "SX9", "SX10", Fmt::Blank2, SumEuOffshoreFundIncomeInEuro},
               {"Foreign tax", "SX11", "SX12", Fmt::Blank2, SumEuOffshoreFundForeignTaxInEuro},
               {"Irish tax", "SX13", "SX14", Fmt::Blank2, SumEuOffshoreFundIrishTaxInEuro}}},
    {.heading = "Foreign life policies",
     .boxes = {{"Income", "SX20", "SX21", Fmt::Blank2, SumForeignLifePolicyIncomeInEuro},
               {"Foreign tax", "SX18", "SX19", Fmt::Blank2, SumForeignLifePolicyForeignTaxInEuro},
               {"Irish tax", "SX22", "SX23", Fmt::Blank2, SumForeignLifePolicyIrishTaxInEuro},
               {"Income that is not relevant income", "TE20", "TE21", Fmt::Blank2,
                SumForeignLifePolicyNonRelevantIncomeInEuro, 2005},
               {"Gains", "TE22", "TE23", Fmt::Blank2, SumForeignLifePolicyGainsInEuro, 2005},
               {"Terms of the policy", "TH2", "TH3", Fmt::Text, GetForeignLifePolicyTerms, 2005}}},
    {.heading = "Foreign life policies taken out in the year",
     .boxes = {{"Taken out by", "TE9_S", "TE9_SP", Fmt::Short, BoxRule(FillNewLifePolicies), 0, 2004},
               {"Name and address", "TE9_S", "TE9_SP", Fmt::Text, BoxRule(FillNewLifePolicies), 2005},
               {"Initial amount", "TE10", "TE11", Fmt::Blank2, SumNewForeignLifePolicyInitialAmount},
               {"Intermediary", "TE24_S", "TE24_SP", Fmt::Text, GetNewForeignLifePolicyIntermediary}}},
    OnlyIn(2005, NewEuOffshoreFunds()),
};

void FillF11Page142004(PageRun& run) { FillBoxes(kBoxes, run); }
void FillF11Page142005(PageRun& run) { FillBoxes(kBoxes, run); }

constexpr const char* kTitle = "Foreign life policies and offshore funds";
const RegisterPages kRegistered{
    Form11Page(14, "2004", kTitle,
               "W REFNO TAXNO BCODE SX20 SX21 SX18 SX19 SX22 SX23 SX9 SX10 SX11 SX12 SX13 SX14 TE9_S TE9_SP TE10 "
               "TE11 TE12 TE24_S TE24_SP",
               FillF11Page142004, kBoxes),
    Form11Page(14, "2005", kTitle,
               "W REFNO TAXNO BCODE SX20 SX21 SX18 SX19 SX22 SX23 SX9 SX10 SX11 SX12 SX13 SX14 TE9_S TE9_SP TE10 "
               "TE11 TE12 TE24_S TE24_SP TE13_S TE13_SP TE14 TE15 TE16 TE17 TE18_S TE18_SP TE20 TE21 TE22 TE23 TH2 "
               "TH3",
               FillF11Page142005, kBoxes),
};

}  // namespace
