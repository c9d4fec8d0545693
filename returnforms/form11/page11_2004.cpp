/*
 * Lays out page 11 for 2004 and later with the same panels in every year. Benefits and social
 * welfare come as shared panels; pensions and deducted tax are put together here. Their amounts
 * come from functions of the person, except refunds and underpayments, which are read from members
 * of the status record.
 */
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/benefits.h"
#include "returnforms/panels/employments.h"

// Benefits in kind, social welfare, pensions, and the tax deducted.

namespace {

// A payer's box takes a count as well as a getter, because one box must serve for one payer or
// several. Status names two members, the client's and then the spouse's, in the order of the
// boxes.
const BoxPanels kBoxes{
    BenefitsByKind(),
    SocialWelfare(),
    {.heading = "Pensions",
     .boxes = {{"Early farm retirement pension", "P19", "P19_SP", Fmt::BlankCut, SumEarlyFarmRetirementPensionGross},
               {"Other pensions subject to PAYE", "PENSION1_S", "PENSION1_SP", Fmt::BlankCut, SumOtherPayePensionGross},
               OneOrMany("Payer of the pensions subject to PAYE", "PENSION1_N_S", "PENSION1_N_SP",
                         CountOtherPayePensions, GetOtherPayePensionPayer),
               {"Pensions not subject to PAYE", "PENSION2_S", "PENSION2_SP", Fmt::BlankCut, SumNonPayePensionGross},
               OneOrMany("Payer of the pensions not subject to PAYE", "PENSION2_N_S", "PENSION2_N_SP",
                         CountNonPayePensions, GetNonPayePensionPayer)}},
    {.heading = "Tax deducted from employments and pensions",
     .boxes = {{"Tax deducted", "FR21", "FR24", Fmt::BlankRaised, SumEmploymentTax},
               {"Refunded for the year", "REFUND_S", "REFUND_SP", Fmt::BlankCut,
                Status(&TMarStatRec::REPAIDSE, &TMarStatRec::REPAIDSP)},
               {"Underpaid, collected by reducing the tax credits", "UNDER_S", "UNDER_SP", Fmt::BlankCut,
                Status(&TMarStatRec::UNDERPAYSE, &TMarStatRec::UNDERPAYSP)}}},
};

constexpr const char* kTitle = "Benefits, social welfare and pensions";
// The calls differ only in their year; a later year with another layout would need its own entry.
const RegisterPages kRegistered{
    Form11Page(11, "2004", kTitle, kBoxes),
    AndLater(Form11Page(11, "2005", kTitle, kBoxes)),
};

}  // namespace
