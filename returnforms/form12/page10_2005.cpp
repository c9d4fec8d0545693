/*
 * Describes page 10 from 2005 on, mixing an adapted annuity panel with panels of its own. Yes/no
 * questions are tied to the amount they concern, so that a person without that claim gives no
 * answer. The home carer panel depends on the credit as a whole, and its four ticks combine the
 * kind of dependant entered in the claim with facts found elsewhere in the client's data.
 */
#include "computation/allowances.h"
#include "facts/children.h"
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/pension_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/pensions.h"

// Retirement annuities, the home loan, and the home carer.

namespace {

// The pointer is kept and compared later, so the argument should be a literal. It must match the
// stored word exactly.
BoxFigure CaresFor(const char* dependant) {
  return [dependant] { return GetDependentRelativeClaimFor() == dependant; };
}
// ReturnParam is read at the call, so the answer follows the client whose return is being made.
bool HasChild() { return HasChildNotIncapacitated(ReturnParam.MarStat, ReturnParam.DataPath); }
/// Relatives who were entered before 2005 lack what the boxes ask for.
bool CaresForOtherRelative() {
  // This is the last resort for the dependent relative box. It holds when there is neither a child
  // nor an incapacitated one and the claim names no kind of dependant, yet a relative in care is
  // found. A claim that says "Over65" thus ticks that box and not this one too.
  return !HasChild() && !TickIncapacitatedChild() && GetDependentRelativeClaimFor().isEmpty() &&
         HasRelativeInCare(ReturnParam.MarStat, ReturnParam.DataPath);
}

// Plus serves two ends here. For the migrant member it adds amounts, so 1000 paid in the year and
// 400 after it give a total of 1400. For the ticks it works as an "or": a child is ticked if the
// claim says so or if one is on record, and both together still make one tick. More than one of
// the four can be ticked.
const BoxPanels kBoxes{
    With(Without("S12", RetirementAnnuities()),
         {{"Relieved under a net pay arrangement", "NETPAY", "NETPAYS", Fmt::BlankRaised, SumRetirementAnnuityNetPay},
          {"Claimed already", "PREV", "PREVS", Fmt::BlankRaised, SumRetirementAnnuityClaimed},
          OnlyIf(CalcAnnuityReliefInWholeEuro,
                 {"A sportsperson who has retired", "S1/S2", "S3/S4", Fmt::YesNoIf, HasSportspersonPermanentCessation}),
          Blanks("P1 P2 P3 P4")}),
    {.heading = "Pension contributions of a migrant member",
     .boxes = {{"Paid in the year", "MIG1", "MIG1S", Fmt::BlankRaised, SumMigrantPensionPremiums},
               {"Paid after the year and claimed in it", "MIG2", "MIG2S", Fmt::BlankRaised,
                SumMigrantPensionPaidNextYear},
               {"Total claimed", "MIGTOT", "MIGTOTS", Fmt::BlankRaised,
                Plus(SumMigrantPensionPremiums, SumMigrantPensionPaidNextYear)}}},
    {.heading = "Home loan",
     .boxes = {{"Amount borrowed", "MORT", "MORTSP", Fmt::BlankRaised, SumHomeLoanAmount},
               {"Date of the loan", "MORTD", "MORTD_SP", Stands::Centre, GetHomeLoanDateWithoutTrs},
               OnlyIf(SumLoanInterestWithoutTrs,
                      {"First-time buyer", "BUY1/BUY2", "BUY1S/BUY2S", Fmt::YesNoIf, IsFirstTimeBuyerWithoutTrs}),
               {"A joint loan", "JOINT", "JOINTS", Fmt::TickIf, IsJointHomeLoanWithoutTrs},
               {"Number of account holders", "NUM", "NUMS", Stands::Right, GetLoanAccountHolders},
               {"Interest paid without relief at source", "INT", "INTS", Fmt::BlankRaised, SumLoanInterestWithoutTrs}}},
    {.heading = "Bridging loan",
     .boxes = {{"Date of the loan", "BRDATE", "BRDATESP", Stands::Centre, GetBridgingLoanDate},
               {"Interest paid", "BRINT", "BRINTS", Fmt::BlankRaised, SumBridgingLoanInterestPaid}}},
    OnlyIf(GetHomeCarerCredit,
           BoxPanel{.heading = "Home carer",
                    .boxes = {{"Cares for a child", "HC1", "", Fmt::TickIf, Plus(CaresFor("Child"), HasChild)},
                              {"Cares for a permanently incapacitated person", "HC2", "", Fmt::TickIf,
                               Plus(CaresFor("PermIncap"), TickIncapacitatedChild)},
                              {"Cares for a person aged 65 or over", "HC3", "", Fmt::TickIf, CaresFor("Over65")},
                              {"Cares for a dependent relative", "HC4", "", Fmt::TickIf,
                               Plus(CaresFor("DepRel"), CaresForOtherRelative)}},
                    .columns = ""}),
};

const RegisterPages kRegistered{AndLater(Form12Page(10, "2005", "Annuities, home loan, home carer", kBoxes))};

}  // namespace
