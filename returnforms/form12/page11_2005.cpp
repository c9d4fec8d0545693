/*
 * Describes page 11 from 2005 on. Shared panels are cut down or extended where the form differs,
 * and the blind person's panel hangs on a condition that also feeds one of its boxes.
 */
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/pension_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form12/relief_panels.h"
#include "returnforms/panels/employments.h"

// Expenses of employees, and credits for the blind, relatives and children.

namespace {

// Both the claim in the marital record and the person's certificate are needed, so the spouse of a
// blind client gets no tick of their own.
bool ClaimsAsBlind(Who who) { return ReturnParam.MarStat.BLIND && IsCertifiedBlind(who); }

// The total adds pension premiums that the employer didn't deduct to the expenses paid: 200 and
// 300 give 500.
const BoxPanels kBoxes{
    PayeCredit(),
    With(Only("EMPLOY1S P419EXP_S P419SUP_S", EmploymentExpenses()),
         {{"Total", "ALLOWDEDUCSTOT_S", "ALLOWDEDUCSTOT_SP", Fmt::BlankRaised,
           TotalOf{{SumEmploymentExpensesPaid, SumPensionPremiumsNotDeductedByEmployer}}}}),
    OnlyIf(ClaimsAsBlind,
           BoxPanel{.heading = "Blind person",
                    .boxes = {{"The credit is claimed", "BLIND_S", "BLIND_SP", Fmt::TickIf, ClaimsAsBlind},
                              {"Number of guide dogs", "DOG_S", "DOG_SP", Fmt::CountIf, KeepsGuideDog}}}),
    {.heading = "Dependent relatives",
     .boxes = {{"Number of relatives", "E17", "", Fmt::CountBlank, CountDependentRelatives}, Blanks("E17S")},
     .columns = ""},
    ChildCreditsAndChild(),
};

const RegisterPages kRegistered{AndLater(Form12Page(11, "2005", "Expenses and personal credits", kBoxes, "E41"))};

}  // namespace
