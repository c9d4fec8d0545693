#include "computation/allowances.h"
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/incentive_boxes.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/form11/moved_panels.h"

// Reliefs and tax credits.

namespace {

void FillRent(PageRun& run) {
  const TMarStatRec& status = ReturnParam.MarStat;
  QStringList address;
  for (const QString& line : {status.RENT_AD1, status.RENT_AD2, status.RENT_AD3}) address << line.trimmed();
  if (address[0].isEmpty()) address.clear();
  address.removeAll("");
  run.Set("S5", address.join(", "));
  run.Set("S7", status.LNAME);
  run.Set("S9", status.LLTAXNO);
  run.Set(IsOlderThan("SELF", 55) || IsOlderThan("SPOUSE", 55) ? "S13" : "S11",
          FormatAmountOrBlank(3, status.PREVIOUS));
}

double HomeIncentives(Who who) {
  double sum = 0;
  for (const IncentiveScheme& scheme :
       {SumPropertyIncentiveUrbanRenewal, SumPropertyIncentiveTownRenewal, SumPropertyIncentiveRuralRenewal,
        SumPropertyIncentiveLivingOverTheShop, SumPropertyIncentiveParkAndRide})
    sum += scheme(who, ClaimedBy::Owner, Building::Residential);
  return sum;
}

/// Up to 2004 significant buildings share the boxes of other credits.
double SharedBuildingExpenditure(Who who) {
  return ReturnParam.TaxYear == "2004" ? SumSignificantBuildingExpenditure(who) : 0;
}
QString KindsOfOtherCredits(Who who) {
  const bool hasOthers = SumOtherCredits(who) > 0;
  if (SharedBuildingExpenditure(who) > 0) return hasOthers ? "Sig Bldgs & Other Credits" : "Significant Buildings";
  return hasOthers ? "Other Credits" : "";
}

const BoxPanels kBoxes{
    OnlyIn(2004, InvestmentsAndGifts()),
    {.heading = "Work",
     .boxes = {{"Trade union subscriptions", "S1", "S2", Fmt::Blank3, SumTradeUnionSubscriptions, 0, 2004},
               {"Trade union subscriptions", "S22", "S22SP", Fmt::TickIf,
                [](Who who) { return SumTradeUnionSubscriptions(who) > 0; }, 2005},
               {"Revenue Job Assist", "S3", "S4", Fmt::Blank3, CalcRevenueJobAssistAllowance},
               {"Seafarer allowance", "SEA_S", "SEA_SP", Fmt::Blank3,
                [](Who who) { return SumSeafarerAllowance(ALLOWANCQuery, who, ReturnParam.AllSched.SEA_LIMIT); }}}},
    {.heading = "Rent paid for a private residence",
     .boxes = {{"Address of the residence", "S5", "", Fmt::Text, BoxRule(FillRent)},
               {"Landlord", "S7", "", Fmt::Text},
               {"Landlord’s tax number", "S9", "", Fmt::Short},
               {"Rent paid, both under 55", "S11", "", Fmt::Blank3},
               {"Rent paid, one aged 55 or over", "S13", "", Fmt::Blank3}},
     .columns = ""},
    {.heading = "Medical insurance",
     .boxes = {{"Premiums paid, the employer’s included", "MED", "MED_SP", Fmt::Blank3,
                SumMedicalInsurancePremiumsIncludingEmployer}}},
    {.heading = "Relief for sportspersons who retire",
     .boxes = {{"Permanently retired", "N58", "N60", Fmt::TickIf, HasSportspersonPermanentCessation},
               {"Date of retirement", "N62", "N63", Fmt::Short, GetSportspersonCessationDate},
               {"Relief is claimed", "N64", "N66", Fmt::TickIf, HasSportspersonReliefClaim},
               {"Amount claimed", "N68", "N69", Fmt::Blank3, SumSportspersonReliefClaimed}}},
    {.heading = "Investments and other credits",
     .boxes = {{"Property-based incentives of an owner-occupier", "DES_S_X", "DES_SP_X", Fmt::TickIf,
                [](Who who) { return HomeIncentives(who) > 0; }, 2005},
               {"Amount of the property-based incentives", "DES_S", "DES_SP", Fmt::Blank3, HomeIncentives},
               {"New shares in a company", "SH_S", "SH_SP", Fmt::Blank3,
                [](Who who) { return SumNewSharesRelief(ALLOWANCQuery, who, ReturnParam.AllSched.NEWSHARES); }},
               {"Significant buildings", "SIG_S", "SIG_SP", Fmt::Blank3, SumSignificantBuildingExpenditure, 2005},
               {"Kind of other credits", "N11", "N11SP", Fmt::Text, KindsOfOtherCredits},
               {"Amount of other credits", "N51", "N52", Fmt::Blank3,
                [](Who who) { return SharedBuildingExpenditure(who) + SumOtherCredits(who); }}}},
};

void FillF11Page182004(PageRun& run) { FillBoxes(kBoxes, run); }
void FillF11Page182005(PageRun& run) { FillBoxes(kBoxes, run); }

constexpr const char* kTitle = "Reliefs and tax credits";
const RegisterPages kRegistered{
    Form11Page(18, "2004", kTitle,
               "W REFNO TAXNO BCODE N31 N32 N33 N34 N4 N5 N6 N7 N35 N36 N11 N51 N52 N53 N54 N56 N57 N58 N60 N62 N63 "
               "N64 N66 N68 N69 N11SP S1 S2 S3 S4 S5 S7 S9 S11 S13 MED MED_SP DES_S DES_SP SH_S SH_SP SEA_S SEA_SP",
               FillF11Page182004, kBoxes),
    Form11Page(18, "2005", kTitle,
               "W REFNO TAXNO BCODE N11 N51 N52 N58 N60 N62 N63 N64 N66 N68 N69 N11SP S1 S2 S3 S4 S5 S7 S9 S11 S13 "
               "MED MED_SP DES_S DES_SP DES_S_X DES_SP_X S22 S22SP SH_S SH_SP SEA_S SEA_SP SIG_S SIG_SP",
               FillF11Page182005, kBoxes),
};

}  // namespace
