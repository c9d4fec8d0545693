/*
 * Describes page 9 of the 2001 return, with remaining allowances, other claims, directorships and
 * personal details, and registers it. Ticks and dates come mostly from pairs of members in the
 * marital status record, the client's first and the spouse's second. Functions that need the
 * schedule flags are called through the run instead of being named as plain figures.
 */
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/core/trade_boxes.h"
#include "returnforms/panels/family.h"
#include "returnforms/panels/investments.h"
#include "returnforms/panels/reliefs.h"

// Other allowances and reliefs, and the circumstances on which PRSI and levies depend.

namespace {

// The text must cover the same two claims that are added up for N51 and N52. Buildings of 800 and
// a deduction of 1,200 give "Significant Buildings and FED" beside 2,000.
QString KindsOfOtherClaims(Who who) {
  const bool hasBuildings = SumSignificantBuildingExpenditure(who) > 0;
  // Only an amount above zero counts as a claim. The short form "FED" is used just where both
  // kinds share the box; alone, the deduction is written in full.
  if (CalcForeignEarningsDeductionForPerson(who) > 0)
    return hasBuildings ? "Significant Buildings and FED" : "Foreign Earnings Deduction";
  // Reached without a foreign earnings deduction, so buildings stand alone or there is no claim.
  return hasBuildings ? "Significant Buildings" : "None";
}

// Directorships are counted for the couple. With none the shareholding box is left out, with one
// it shows the share, and one each already makes two and gives "See Att..". The reason for the
// PRSI exemption and its two dates depend on the type of exemption being known, while the tick in
// N20 and N24 reads the record directly and can stand without them.
const BoxPanels kBoxes{
    {.heading = "Allowances",
     .boxes = {{"PAYE allowance", "N8", "N9", Fmt::Tick, TickPayeAllowance},
               {"Permanent health insurance", "N1", "N2", Fmt::None2, SumPermanentHealthInsurancePremiums},
               {"Its insurer", "N3", "", Stands::Left,
                [](PageRun& run) { run.Set("N3", GetPermanentHealthInsurer(run.flags, "BOTH")); }},
               {"Home alarm, blind person's and rent allowances", "N10", "", Fmt::None2,
                SumHomeAlarmBlindAndRentAllowances},
               {"Their details", "N11", "", Stands::Left,
                [](PageRun& run) { run.Set("N11", GetSchedule1143Note(run.flags)); }}}},
    AmountsAs(Fmt::None2, InvestmentsAndGifts()),
    {.heading = "Other claims",
     .boxes = {{"Kind of claim", "N50", "", Stands::Left, KindsOfOtherClaims},
               {"Amount", "N51", "N52", Fmt::None2,
                Plus(SumSignificantBuildingExpenditure, CalcForeignEarningsDeductionForPerson)}}},
    {.heading = "Directorship",
     .boxes = {{"Company", "N12", "", Stands::Left,
                [](PageRun& run) { run.Set("N12", GetDirectorshipEmployer(run.flags)); }},
               OnlyIf(For("BOTH", CountDirectorships), {"Per cent of its shares held", "N13", "N14", Stands::Centre,
                                                        Either(For("BOTH", IsOne(CountDirectorships)),
                                                               GetFirstDirectorShareholding, Always("See Att.."))})}},
    {.heading = "Personal details",
     .boxes =
         {{"Farmer", "N15", "N16", Fmt::Tick, TickFarmer},
          {"Exempt from PRSI", "N20", "N24", Fmt::TickIf, Status(&TMarStatRec::SECLAIMEXE, &TMarStatRec::SPCLAIMEXE)},
          OnlyIf(GetPrsiExemptionType, {"Reason for the exemption", "N17", "N21", Stands::Left, GetPrsiExemptionType}),
          OnlyIf(GetPrsiExemptionType, {"Exempt from", "N18", "N22", Stands::Centre,
                                        Status(&TMarStatRec::SEEXEMFROM, &TMarStatRec::SPEXEMFROM)}),
          OnlyIf(GetPrsiExemptionType,
                 {"Exempt to", "N19", "N23", Stands::Centre, Status(&TMarStatRec::SEEXEMTO, &TMarStatRec::SPEXEMTO)}),
          {"Medical card holder", "N29", "N30", Fmt::TickIf, Status(&TMarStatRec::S_MEDHOLD, &TMarStatRec::SP_MEDHOLD)},
          {"Not domiciled in the State", "N25", "N26", Fmt::TickIf,
           Status(&TMarStatRec::S_INSTATE, &TMarStatRec::SP_INSTATE)},
          {"Irish citizen, not ordinarily resident in the State", "N27", "N28", Fmt::TickIf,
           Status(&TMarStatRec::S_NSTAT, &TMarStatRec::SP_NSTAT)}}},
    SavingsIncentiveAccount(),
};

// Amounts are not given a common format for the whole page here; the table does it for the
// investments panel and sets the others box by box.
const RegisterPages kRegistered{Form11Page(9, "2001", "Reliefs and personal details", kBoxes)};

}  // namespace
