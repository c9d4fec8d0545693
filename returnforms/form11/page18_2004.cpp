/*
 * Lays out page 18 for 2004 and for 2005 on from one list of panels. FillRent writes the whole
 * rent panel in one go. Significant buildings change place in 2005: SharedBuildingExpenditure
 * drops to 0 by the return year while SIG_S and SIG_SP take over, so the expenditure is not
 * counted in both places.
 */
#include "computation/allowances.h"
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/incentive_boxes.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/reliefs.h"

// Reliefs and tax credits.

namespace {

// Named in the address row alone, yet it serves the five rows of the rent panel; the others have
// no function and depend on this one.
void FillRent(PageRun& run) {
  const TMarStatRec& status = ReturnParam.MarStat;
  QStringList address;
  for (const QString& line : {status.RENT_AD1, status.RENT_AD2, status.RENT_AD3}) address << line.trimmed();
  // Without a first line the address counts as missing, even if later lines hold text. The test
  // must precede removeAll, which would move a later line into first place. Otherwise "1 Main
  // Street", "", "Cork" becomes "1 Main Street, Cork".
  if (address[0].isEmpty()) address.clear();
  address.removeAll("");
  run.Set("S5", address.join(", "));
  run.Set("S7", status.LNAME);
  run.Set("S9", status.LLTAXNO);
  // The rent goes into one box of the two; one person past the age limit, client or spouse, is
  // enough for S13.
  run.Set(IsOlderThan("SELF", 55) || IsOlderThan("SPOUSE", 55) ? "S13" : "S11",
          FormatAmountOrBlank(3, status.PREVIOUS));
}

/// Up to 2004 significant buildings share the boxes of other credits.
double SharedBuildingExpenditure(Who who) { return ReturnYear() < 2005 ? SumSignificantBuildingExpenditure(who) : 0; }
QString KindsOfOtherCredits(Who who) {
  const bool hasOthers = SumOtherCredits(who) > 0;
  // The wording follows the two parts of the amount in N51 and N52. Buildings of 500 and no others
  // read "Significant Buildings"; from 2005 the shared part is 0 and this branch is passed over.
  if (SharedBuildingExpenditure(who) > 0) return hasOthers ? "Sig Bldgs & Other Credits" : "Significant Buildings";
  return hasOthers ? "Other Credits" : "";
}

// Trade union subscriptions are an amount in S1 and S2 up to 2004 and a mere tick in S22 and S22SP
// from 2005, hence two rows with one caption.
const BoxPanels kBoxes{
    OnlyIn(2004, InvestmentsAndGifts()),
    {.heading = "Work",
     .boxes = {{"Trade union subscriptions", "S1", "S2", Fmt::BlankRaised, SumTradeUnionSubscriptions, 0, 2004},
               {"Trade union subscriptions", "S22", "S22SP", Fmt::TickIf,
                [](Who who) { return SumTradeUnionSubscriptions(who) > 0; }, 2005},
               {"Revenue Job Assist", "S3", "S4", Fmt::BlankRaised, CalcRevenueJobAssistAllowance},
               {"Seafarer allowance", "SEA_S", "SEA_SP", Fmt::BlankRaised,
                [](Who who) { return SumSeafarerAllowance(ALLOWANCQuery, who, ReturnParam.AllSched.SEA_LIMIT); }}}},
    {.heading = "Rent paid for a private residence",
     .boxes = {{"Address of the residence", "S5", "", Stands::Left, FillRent},
               {"Landlord", "S7", "", Stands::Left},
               {"Landlord’s tax number", "S9", "", Stands::Centre},
               {"Rent paid, both under 55", "S11", "", Stands::Right},
               {"Rent paid, one aged 55 or over", "S13", "", Stands::Right}},
     .columns = ""},
    {.heading = "Medical insurance",
     .boxes = {{"Premiums paid, the employer’s included", "MED", "MED_SP", Fmt::BlankRaised,
                SumMedicalInsurancePremiumsIncludingEmployer}}},
    Sportspersons(),
    {.heading = "Investments and other credits",
     .boxes = {{"Property-based incentives of an owner-occupier", "DES_S_X", "DES_SP_X", Fmt::TickIf,
                [](Who who) { return SumOwnerOccupierRelief(who) > 0; }, 2005},
               {"Amount of the property-based incentives", "DES_S", "DES_SP", Fmt::BlankRaised, SumOwnerOccupierRelief},
               {"New shares in a company", "SH_S", "SH_SP", Fmt::BlankRaised,
                [](Who who) { return SumNewSharesRelief(ALLOWANCQuery, who, ReturnParam.AllSched.NEWSHARES); }},
               {"Significant buildings", "SIG_S", "SIG_SP", Fmt::BlankRaised, SumSignificantBuildingExpenditure, 2005},
               {"Kind of other credits", "N11", "N11SP", Stands::Left, KindsOfOtherCredits},
               {"Amount of other credits", "N51", "N52", Fmt::BlankRaised,
                [](Who who) { return SharedBuildingExpenditure(who) + SumOtherCredits(who); }}}},
};

constexpr const char* kTitle = "Reliefs and tax credits";
const RegisterPages kRegistered{
    Form11Page(18, "2004", kTitle, kBoxes, "N36 N57"),
    AndLater(Form11Page(18, "2005", kTitle, kBoxes, "S1 S2")),
};

}  // namespace
