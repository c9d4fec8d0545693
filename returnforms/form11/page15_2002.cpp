/*
 * Lays out page 15 for 2002 and 2003 from one list, passed on without AmountsAs, so the rows keep
 * their own formats.
 */
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/family.h"

// Credits for carers, employees, the blind, relatives and children.

namespace {

// The employer's premiums end here in 2002 because page 10 has boxes E37 and E38 from 2003 on.
const BoxPanels kBoxes{
    HomeCarerClaim(),
    {.heading = "Employees",
     .boxes = {{"PAYE credit", "N8", "N9", Fmt::Tick, TickPayeAllowance},
               {"Medical insurance premiums paid by the employer", "E37", "E38", Fmt::None2,
                SumMedicalInsuranceEmployerPremiums, 0, 2002}}},
    Blindness(),
    DependentRelatives(),
    ChildCredits(),
    ChildrenClaimedFor(),
    EmployedCarer(),
};

const RegisterPages kRegistered{
    Form11Page(15, "2002", "Personal credits", kBoxes),
    Form11Page(15, "2003", "Personal credits", kBoxes),
};

}  // namespace
